namespace KEL;

/// <summary>The steps of each stage, in the order in which they are best done.</summary>
internal static partial class NextStage
{
    private const int ManyPoints = 10;

    private static PlayerStats Stats => AchievementManager.playerStats;

    /// <summary>What takes turns at home does so by activities: who tours for two weeks at a time would only ever see the even ones.</summary>
    private static int Turn => Stats.TurnsTaken;

    private static List<Step> Steps() => Stats.CareerType switch
    {
        "Songwriter" => ForWriters(SongwriterLevelsManager.instance),
        "Producer" => ForProducers(ProducerLevelsManager.instance),
        _ =>
        [
            .. ToBeHeard(),
            .. ToStay(),
            .. LevelsManager.LevelValue switch
            {
                1 => ForNewcomers(),
                2 => ForLocals(),
                3 => ForCelebrities(),
                _ => AskedFor(LevelsManager.Demands(), Known())
            }
        ]
    };

    /// <summary>Whoever never posts is forgotten everywhere. Those who don't want to aren't asked every time.</summary>
    private static IEnumerable<Step> ToBeHeard()
    {
        if (Turn % 2 == 0 && BanFromFeed == "" && PublicOpinionsManager.PostsMissing is var (posts, needed))
        {
            yield return new("feather", $"Post on Vediza: {posts} of {needed} this year", "", XamlManager.NavigateToVedizaHome, posts, needed,
                "People forget you when they never hear from you.");
        }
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

    /// <summary>Points are spent first, then earned.</summary>
    private static Step ToLearn(string why) =>
        new("dumbbell", why, "", PointsPanel.pointsLeft > 0 ? UIMaster.ShowOwnSkills : XamlManager.NavigateToActivities, isDone: false)
        {
            Ideas = PointsPanel.pointsLeft > 0 ? 0 : PlayerActions.WritingEffort
        };

    /// <summary>Those who work for others learn one time and sell the next.</summary>
    private static Step HowToSpread(float popularity) => (Stats.CareerType, Turn % 2) switch
    {
        ("Songwriter", 1) when Learns("songwriting") => ToLearn("XP in Songwriting brings hits."),
        ("Songwriter", _) => Drafts() ?? ToWrite with { Text = "What you sell can be a hit." },
        ("Producer", _) when WorkRequestManager.Waiting() is { } request =>
            new("envelope", "Answer the request: it can bring fame.", "", request.Open, isDone: false),
        ("Producer", 1) when Learns("producing") => ToLearn("XP in Producing helps with requests."),
        ("Producer", _) when HasSampleToSell() || MarketplaceManager.Standing("Sample") == "" =>
            ToSellSample("Until an act asks, sell a sample.", "Until an act asks, make a sample."),
        ("Producer", _) when Learns("producing") => ToLearn("Until an act asks, practice."),
        ("Producer", _) => To("Requests help: acts ask about once a month.", XamlManager.NavigateToActivities) with { Ideas = PlayerActions.WritingEffort },
        _ when PointsPanel.pointsLeft >= ManyPoints && (Learns("lyrics") || Learns("melody")) => ToLearn("XP makes your songs better."),
        _ when DoRecordsHelp && ToRelease() is { } record => record.Because("Records help"),
        _ when IsTimeForGigs && popularity < Gigs.KnownFrom => ToGigs(there => $"Gigs{there} help: play for two weeks."),
        _ when IsTimeForGigs && NextTour is null => ToGigs(there => $"Booked tours{there} help.") with { Open = Way("Go on Tour") },
        _ when Turn % 8 == 2 && DoRecordsHelp && HasSingleToFilm() && !ToFilm.IsDear => ToFilm with { Text = "A video helps." },
        _ => DoRecordsHelp ? ToNextSong(OwnWork.Read()).Because("Records help") : ToNextSong(OwnWork.Read())
    };

    /// <summary>Not with a label that sells them only where fame doesn't count.</summary>
    private static bool DoRecordsHelp => !RecordDeal.Current().IsBesideCareer;

    /// <summary>Every other time the studio comes first, where records help: with a week of rest after each tour that is two turns of four.</summary>
    private static bool IsTimeForGigs => (Turn / 2 % 2 == 0 || !DoRecordsHelp) && !Repertoire.IsWorn && ToPlay.IsPossible;

    private static bool Learns(string skill) => Db.ExecuteScalar<int>($"SELECT {skill} FROM bandmembers WHERE player = true") < 100;
}
