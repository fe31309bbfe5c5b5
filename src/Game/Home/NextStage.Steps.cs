namespace KEL;

/// <summary>The steps of each stage, in the order in which they are best done.</summary>
internal static partial class NextStage
{
    private const int WeeksForAnAlbum = 26;

    private static List<Step> Steps() => [.. OfStage().Prepend(ToStay()).OfType<Step>()];

    private static IEnumerable<Step?> OfStage() => LevelsManager.LevelOfCareer switch
    {
        _ when Stats.IsOnStage && LevelsManager.IsPermanent => [],
        1 => Stats.CareerType switch
        {
            CareerKind.Songwriter => ForNewWriters(),
            CareerKind.Producer => ForNewProducers(),
            _ => ForNewcomers()
        },
        2 when Stats.IsOnStage => ForLocals(),
        3 when Stats.IsOnStage => ForCelebrities(),
        _ => AskedFor()
    };

    private static IEnumerable<Step?> Needed(params Step?[] steps) => steps.Select(step => step is null ? null : step with { IsNeeded = true });

    /// <summary>Whoever is forgotten for some weeks loses their stage.</summary>
    private static Step? ToStay()
    {
        var (popularity, floor) = (LevelsManager.ReturnPopularity(), LevelsManager.FallsBelow);
        if (!Stats.IsOnStage || popularity >= floor)
            return null;
        var warning = $"{LevelsManager.Percent(popularity, floor)} know you. Below {floor}% you fall back a stage";
        return ToFame().For("earth-americas", warning, "", (int)popularity, floor) with { IsPressing = true };
    }

    /// <summary>What a stage's own page lists. A home costs rent every week and counts only on the day when all else is done: until then nobody is sent there.</summary>
    private static Step?[] AskedFor()
    {
        var steps = LevelsManager.DemandsOfCareer().ToLookup(demand => demand.IsHome, Demanded);
        Step[] others = [.. steps[false], .. Known()];
        var isTimeToMove = Array.TrueForAll(others, step => step.IsDone);
        return [.. others, .. steps[true].Where(home => home.IsDone || isTimeToMove)];
    }

    /// <summary>The player has to be known to so many people, and for some weeks; at the top to no more.</summary>
    private static IEnumerable<Step> Known()
    {
        var (needed, popularity) = (LevelsManager.NeededOfCareer, LevelsManager.PopularityOfCareer);
        if (needed == 0)
            yield break;
        var who = Stats.IsOnStage ? "you" + There : $"you as a {Stats.CareerType.ToLowerInvariant()}";
        var how = ToFame();
        yield return how.For("earth-americas", $"{LevelsManager.Percent(popularity, needed)} know {who}, {needed}% needed",
            $"at least {needed}% know you", (int)popularity, needed);
        if ((int)popularity < needed)
            yield break;
        const int weeks = LevelsManager.WeeksNeeded;
        yield return how.For("earth-americas", $"At least {needed}% know you: {LevelsManager.WeeksOfCareer} of {weeks} weeks",
            $"at least {needed}% have known you for {weeks} weeks", LevelsManager.WeeksOfCareer, weeks);
    }

    /// <summary>What helps at every stage, and is done at once or soon too late.</summary>
    private static IEnumerable<Step> Errands()
    {
        Step?[] always = [ToSaveSalary(), ToStopWaste(), ToSpendPoints()];
        Step?[] onStage = Stats.IsOnStage ? [ToJoinStore(), ToPost(), ToDueAlbum(), ToNewRecord()] : [];
        return always.Concat(onStage).OfType<Step>().Select(step => step with { IsErrand = true });
    }

    /// <summary>What is sold makes far better known than what only streams.</summary>
    private static Step? ToJoinStore() => GameManager.hasVorirOvavo() || !SongsFeature.HasRecordedSong() ? null
        : new("cart-shopping", "Join the free digital store", () => Show.ShowVorirOvavo())
        {
            Beside = "Without it, records only stream and hardly make you known."
        };

    /// <summary>Whoever never posts is forgotten everywhere.</summary>
    private static Step? ToPost() => BanFromFeed != "" || PublicOpinionsManager.PostsMissing is not var (posts, needed) ? null
        : new("feather", $"Post on Vediza: {posts} of {needed} this year", XamlManager.NavigateToVedizaHome)
        {
            Beside = "People forget you when they never hear from you.", Done = posts, Of = needed, Kind = "posts"
        };

    /// <summary>An album takes months: whoever needs one hears of it in time.</summary>
    private static Step? ToDueAlbum() =>
        CareerTrendManager.IsAlbumDue(WeeksForAnAlbum) && !IsOnItsWay("Album") && !ContractManager.isReleaseBlocked("Album")
            ? ToNextAlbum() with { Kind = "album", Beside = "Three years without an album cut your sales and streams in half." } : null;

    /// <summary>What is recorded makes nobody known before it is out.</summary>
    private static Step? ToNewRecord() => ToHelpfulRecord() is { } record ? record with { Beside = "New records make you better known." } : null;
}
