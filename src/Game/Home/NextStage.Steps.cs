namespace KEL;

/// <summary>The steps of each stage, in the order in which they are best done.</summary>
internal static partial class NextStage
{
    private const int WeeksForAnAlbum = 26, TurnsToDoIt = 4;

    private static PlayerStats Stats => AchievementManager.playerStats;

    /// <summary>What takes turns at home does so by activities: who tours for two weeks at a time would only ever see the even ones.</summary>
    private static int Turn => Stats.TurnsTaken;

    private static List<Step> Steps() => Stats.CareerType switch
    {
        "Songwriter" => ForWriters(SongwriterLevelsManager.instance),
        "Producer" => ForProducers(ProducerLevelsManager.instance),
        _ =>
        [
            // Those who don't want to aren't asked every time.
            .. Turn % 2 == 0 ? TakingTurns([.. ToBeHeard(), .. ToBeRemembered()]) : ToBePlayed(),
            .. ToStay(),
            .. LevelsManager.LevelValue switch
            {
                _ when LevelsManager.IsPermanent => [],
                1 => ForNewcomers(),
                2 => ForLocals(),
                3 => ForCelebrities(),
                _ => AskedFor(LevelsManager.Demands(), Known())
            }
        ]
    };

    /// <summary>Whoever never posts is forgotten everywhere.</summary>
    private static IEnumerable<Step> ToBeHeard()
    {
        if (BanFromFeed == "" && PublicOpinionsManager.PostsMissing is var (posts, needed))
        {
            yield return new("feather", $"Post on Vediza: {posts} of {needed} this year", "", XamlManager.NavigateToVedizaHome, posts, needed,
                "People forget you when they never hear from you.");
        }
    }

    /// <summary>What is recorded makes nobody known before it is out, and that takes no week. Newcomers keep their ideas for their EP.</summary>
    private static IEnumerable<Step> ToBePlayed()
    {
        if (LevelsManager.LevelValue > 1 && DoRecordsHelp && ToRelease() is { } release)
            yield return release with { Beside = "New records make you better known." };
    }

    /// <summary>An album takes months: whoever needs one hears of it in time.</summary>
    private static IEnumerable<Step> ToBeRemembered()
    {
        if (CareerTrendManager.IsAlbumDue(WeeksForAnAlbum) && !IsOnItsWay("Album") && !ContractManager.isReleaseBlocked("Album"))
            yield return ToNextAlbum() with { Beside = "Three years without an album cut your sales and streams in half." };
    }

    /// <summary>What a stage's own page lists. A home costs rent every week and counts only on the day when all else is done: until then nobody is sent there.</summary>
    private static IEnumerable<Step> AskedFor(IEnumerable<DemandNow> demands, IEnumerable<Step> known)
    {
        var steps = demands.ToLookup(demand => demand.IsHome, Demanded);
        Step[] others = [.. steps[false], .. known];
        var isTimeToMove = Array.TrueForAll(others, step => step.IsDone);
        return [.. TakingTurns(others), .. steps[true].Where(home => home.IsDone || isTimeToMove)];
    }

    /// <summary>
    /// What takes months hides nothing else. An even number changes places with each round, or half of them would never come when it's
    /// time for gigs.
    /// </summary>
    private static IEnumerable<Step> TakingTurns(params Step[] steps)
    {
        var open = Array.FindAll(steps, step => !step.IsDone);
        if (open.Length == 0)
            return steps;
        var turn = Turn / 2;
        if (open.Length % 2 == 0)
            turn += turn / open.Length;
        var first = open[turn % open.Length];
        return [.. steps.SkipWhile(step => step != first), .. steps.TakeWhile(step => step != first)];
    }

    /// <summary>The first that is possible. One that the player leaves undone for long hides nothing else: every other time all take turns.</summary>
    private static Step? First(List<Step> ready)
    {
        List<Step> possible = [.. ready.Where(step => step.IsPossible).OrderBy(step => !step.TakesNoTime)];
        var career = GameManager.Career;
        var left = possible.Find(step => step.Did != "") is { NeedsRest: false } step ? $"{step.Did} {step.Done}" : "";
        if (career.stepLeft != left)
            (career.stepLeft, career.stepLeftSince) = (left, Turn);
        // A stage that may be lost comes first all the same.
        var isLeft = left != "" && possible[0].Did != "" && Turn >= career.stepLeftSince + TurnsToDoIt && Turn % 2 == 1;
        return isLeft ? TakingTurns([.. possible]).First() : (possible.Count > 0 ? possible : ready).FirstOrDefault();
    }

    /// <summary>Whoever is forgotten for some weeks loses their stage.</summary>
    private static IEnumerable<Step> ToStay()
    {
        var (popularity, floor) = (LevelsManager.ReturnPopularity(), LevelsManager.FallsBelow);
        if (popularity < floor)
        {
            yield return HowToSpread(popularity).For("earth-americas",
                $"{LevelsManager.Percent(popularity, floor)} know you. Below {floor}% you fall back a stage", "", (int)popularity, floor);
        }
    }

    private static IEnumerable<Step> Known() => Known(LevelsManager.RisesAbove, LevelsManager.ReturnPopularity(), LevelsManager.Weeks);

    private static IEnumerable<Step> Known<TLevel>(CareerLadder<TLevel> career) where TLevel : struct, Enum =>
        Known(career.RiseAbove, career.ReturnPopularity(), career.weeks);

    /// <summary>The player has to be known to more people than this share, and for some weeks; at the top to no more.</summary>
    private static IEnumerable<Step> Known(int? above, float popularity, int weeks)
    {
        if (above is not { } share)
            yield break;
        const int needed = LevelsManager.WeeksNeeded;
        var who = Stats.IsOnStage ? "you" + There(Abroad) : $"you as a {Stats.CareerType.ToLowerInvariant()}";
        var how = HowToSpread(popularity);
        yield return how.For("earth-americas", $"{LevelsManager.Percent(popularity, share + 1)} know {who}, {share + 1}% needed",
            $"more than {share}% know you", (int)popularity, share + 1);
        if ((int)popularity <= share)
            yield break;
        yield return how.For("earth-americas", $"Over {share}% know you: {weeks} of {needed} weeks",
            $"over {share}% have known you for {needed} weeks", weeks, needed);
    }
}
