namespace KEL;

/// <summary>Hits and awards take better records, not only more of them: one thing at a time that is still missing.</summary>
internal static partial class NextStage
{
    /// <summary>One studio, video or manager takes an eighth of the cash at most.</summary>
    private const int Affordable = 8;

    /// <summary>From this popularity on labels make offers that sell in more than one region.</summary>
    private const int KnownToLabels = 50;

    /// <summary>By what home remembers that it has spoken of labels' offers.</summary>
    private const string Labels = "labels";

    /// <summary>What a director and a budget cost who win something within a few years.</summary>
    private const int GoodFilm = 100_000;

    private static bool CanSpare(float price) => Attributes.CanPay(price * Affordable);

    private static Step ToHit() => ToBetterLabel() ?? ToRelease() ?? ToBetterSong();

    private static Step ToBetterSong() => WorthRecording is not { } song ? ToWriteInFashion("Write a new song")
        : BestStudio() is { } studio ? ToRecord(song) with { Text = $"Record at {studio.Name}, {studio.CostText}", Price = studio.Cost, About = studio }
        : ToRecord(song);

    /// <summary>What labels offer is open for a few weeks only: home comes back to it soon.</summary>
    private static Step? ToBetterLabel()
    {
        if (Attributes.recordLabel != "" || LevelsManager.ReturnPopularity() < KnownToLabels)
            return null;
        var offers = ContractOffersItemModel.Open();
        var isWorthALook = offers.Count == 0 || offers.Exists(offer => SellsMore(LabelRows.InCatalogue(offer.companyID)));
        return isWorthALook && ToRecordDeal() is { Awaits: "" } deal
            ? (deal.Because("Big labels help") with { IsErrand = offers.Count > 0 }).AfterPause(Labels, offers.Count > 0 ? 1 : Seldom) : null;
    }

    /// <summary>An act without a label sells half as many copies: one has to reach clearly more than that where the player is known best.</summary>
    private static bool SellsMore(RecordLabels? label) =>
        Releases.GetLabelInfluenceMultiplier(label, Regions.Name(LevelsManager.BestRegion), false) > 0.6f;

    /// <summary>What is watched most, or filmed best, wins. A week's own shoot hardly ever does, and a single has one video only.</summary>
    private static Step ToAward()
    {
        var isWorthAFilm = HasSingleToFilm() && VideoShoot.NextVideo() is null && CanSpare(GoodFilm) && GoalsManager.Objection("FrugalFilm", GoodFilm) is null;
        var film = To($"A {UIMaster.Dollars(GoodFilm)} video by a director can win", UIMaster.ShowVideoEditor) with { Price = GoodFilm, IsErrand = true };
        return (isWorthAFilm ? film.AfterPause("video", Seldom) : null) ?? ToHit();
    }

    /// <summary>Editors hardly listen to somebody without a label, unless a manager rings them.</summary>
    private static Step? ToPitch()
    {
        if (ContractManager.GetCurrentLabelLevel() > 0 || Attributes.hasTask(PlaylistManager.PitchTask))
            return null;
        if (Attributes.GetManager() is { Level: >= ManagerTasks.LeastLevel } manager)
            return ManagerHiring.DoesTasks(manager) ? To("Your manager can pitch your songs to playlists", () => Show.ShowManagerHub("Tasks")) : null;
        return CanSpare(ManagerGenerator.LeastPay(ManagerTasks.LeastLevel))
            ? To($"A level {ManagerTasks.LeastLevel} manager can pitch your songs to playlists", XamlManager.NavigateToRelationships) with
            {
                About = ManagerTasks.LeastLevel
            }
            : null;
    }

    /// <summary>What people want to hear is streamed more, whoever sings it. A season would be over before the song is out.</summary>
    private static Step ToWriteInFashion(string otherwise) =>
        Db.ExecuteScalar<string>("SELECT Theme FROM ThemeTrends WHERE COALESCE(IsSeasonal, 0) = 0 ORDER BY ThemeRating DESC, ThemeID LIMIT 1") is { } theme
            ? ToWrite with { Text = $"Write about \"{theme}\", popular now", About = theme } : ToWrite with { Text = otherwise };

    /// <summary>The best one for rent that the player can spare the money for, and the label doesn't mind; none while that is no better than their own.</summary>
    private static SessionChoice? BestStudio() =>
        SessionChoice.LoadStudios().Where(studio => CanSpare(studio.Cost) && GoalsManager.Objection("FrugalRecord", studio.Cost) is null)
            .MaxBy(studio => studio.Quality) is { IsOwn: false, Quality: > 10 } best ? best : null;
}
