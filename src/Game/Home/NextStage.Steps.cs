namespace KEL;

/// <summary>The steps of each stage, in the order in which they are best done.</summary>
internal static partial class NextStage
{
    private const int WeeksForAnAlbum = 26;

    private static List<Step> Steps() => Stats.CareerType switch
    {
        CareerKind.Songwriter => ForWriters(SongwriterLevelsManager.instance),
        CareerKind.Producer => ForProducers(ProducerLevelsManager.instance),
        _ =>
        [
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

    /// <summary>What helps at every stage, and is done at once or soon too late.</summary>
    private static IEnumerable<Step> Errands()
    {
        Step?[] always = [ToSaveSalary(), ToStopWaste(), ToSpendPoints()];
        Step?[] onStage = Stats.IsOnStage ? [ToBeSold(), ToBeHeard(), ToBeRemembered(), ToBePlayed()] : [];
        return always.Concat(onStage).OfType<Step>().Select(step => step with { IsErrand = true });
    }

    /// <summary>What is sold makes far better known than what only streams.</summary>
    private static Step? ToBeSold() => GameManager.hasVorirOvavo() || !SongsFeature.HasRecordedSong() ? null
        : new("cart-shopping", "Join the free digital store", "", () => Show.ShowVorirOvavo(), isDone: false,
            "Without it, records only stream and hardly make you known.");

    /// <summary>Whoever never posts is forgotten everywhere.</summary>
    private static Step? ToBeHeard()
    {
        if (BanFromFeed != "" || PublicOpinionsManager.PostsMissing is not var (posts, needed))
            return null;
        const string why = "People forget you when they never hear from you.";
        return new("feather", $"Post on Vediza: {posts} of {needed} this year", "", XamlManager.NavigateToVedizaHome, posts, needed, why) { Kind = "posts" };
    }

    /// <summary>What is recorded makes nobody known before it is out.</summary>
    private static Step? ToBePlayed() => DoRecordsHelp && ToRelease() is { } release
        ? release with { Beside = "New records make you better known." } : null;

    /// <summary>An album takes months: whoever needs one hears of it in time.</summary>
    private static Step? ToBeRemembered() =>
        CareerTrendManager.IsAlbumDue(WeeksForAnAlbum) && !IsOnItsWay("Album") && !ContractManager.isReleaseBlocked("Album")
            ? ToNextAlbum() with { Kind = "album", Beside = "Three years without an album cut your sales and streams in half." } : null;

    /// <summary>What a stage's own page lists. A home costs rent every week and counts only on the day when all else is done: until then nobody is sent there.</summary>
    private static IEnumerable<Step> AskedFor(IEnumerable<DemandNow> demands, IEnumerable<Step> known)
    {
        var steps = demands.ToLookup(demand => demand.IsHome, Demanded);
        Step[] others = [.. steps[false], .. known];
        var isTimeToMove = Array.TrueForAll(others, step => step.IsDone);
        return [.. others, .. steps[true].Where(home => home.IsDone || isTimeToMove)];
    }

    /// <summary>Whoever is forgotten for some weeks loses their stage.</summary>
    private static IEnumerable<Step> ToStay()
    {
        var (popularity, floor) = (LevelsManager.ReturnPopularity(), LevelsManager.FallsBelow);
        if (popularity < floor)
        {
            var warning = $"{LevelsManager.Percent(popularity, floor)} know you. Below {floor}% you fall back a stage";
            yield return HowToSpread(popularity).For("earth-americas", warning, "", (int)popularity, floor) with { IsWarning = true };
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
