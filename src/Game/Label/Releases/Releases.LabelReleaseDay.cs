/*
 * Brings out the planned records whose day has come. CheckPlayerLabelReleases reads them, groups
 * them by act and passes them one by one to ActivatePlayerLabelRelease, which switches the stored
 * statuses, applies the marketing, puts the disc out, moves the act's popularity and the label's
 * reputation, and writes the news. The number of records an act has due at once decides whether
 * its fame can grow or only fall. TellOfLabelCharts works apart from this and relies on chart
 * places that are already stored.
 */
namespace KEL;

/// <summary>The Friday on which the own label's planned records come out.</summary>
public static partial class Releases
{
    /// <summary>
    /// Filled from firstChartPlaces, so the property names have to match the column names of that
    /// query.
    /// </summary>
    private sealed class ChartEntry
    {
        public string Title { get; set; } = "";
        public string Artist { get; set; } = "";
        public bool IsSingle { get; set; }
        public string Region { get; set; } = "";
        public int Place { get; set; }
    }

    /// <summary>The best place of each of the label's records that has never been on a chart before.</summary>
    private static readonly string firstChartPlaces = $"""
        SELECT Title, Artist, DiscFormat = 'Single' AS IsSingle, Region, MIN(Place) AS Place FROM ({Market.Each(r => $"""
            SELECT DiscID, Title, Artist, DiscFormat, '{r}' AS Region, ChartTW{r} AS Place FROM Discs
            WHERE DiscID IN (SELECT DiscId FROM PlayerLabelReleases WHERE Status = 'Released') AND ChartTW{r} > 0
                AND {Market.SumOf("ChartWk")} = {Market.Sum(other => $"(COALESCE(ChartTW{other}, 0) > 0)")}
            """, " UNION ALL ")})
        GROUP BY DiscID
        """;

    public static void CheckPlayerLabelReleases()
    {
        // Takes overdue records as well as today's. The list is complete before the first record
        // changes its status, so the counts by act below stay the same throughout.
        var due = Db.Query<PlayerLabelReleaseData>("""
            SELECT r.*, d.Artist, d.Title FROM PlayerLabelReleases r JOIN Discs d ON d.DiscID = r.DiscId
            WHERE r.Status = 'Scheduled' AND r.ReleaseDate <= ? ORDER BY r.ReleaseDate, r.DiscId
            """, TurnManager.GetCurrentGameDate());
        foreach (var act in due.GroupBy(release => release.Artist))
        {
            foreach (var release in act)
                TurnTable.Settle("week.labelRelease", () => ActivatePlayerLabelRelease(release, act.Count()));
            // Told once for the act, after all its records, and not once for each of them.
            if (act.Count() >= SpamReleases)
                Item.TellOfTooManyReleases(act.Key);
        }
    }

    /// <param name="releaseCount">The act's releases of this day: too many of them tire the public.</param>
    private static void ActivatePlayerLabelRelease(PlayerLabelReleaseData release, int releaseCount)
    {
        var disc = release.DiscId;
        var sold = release.SelectedRegions;
        // Regions where the record isn't sold get hasSales = 0 explicitly. The campaigns must be
        // 'Active' before ApplyMarketingCampaignEffects runs, as it reads no others.
        Db.Execute($"""
            UPDATE Discs SET isChartEligible = 1, isPlayerLabel = 1, extraSales = 0, {Market.Each(r => $"extra{r} = 0, hasSales{r} = {(sold.Contains(r) ? 1 : 0)}")} WHERE DiscID = ?1;
            UPDATE PlayerLabelReleases SET Status = 'Released' WHERE DiscId = ?1;
            UPDATE PlayerMarketingCampaigns SET Status = 'Active' WHERE DiscId = ?1;
            """, disc);
        // Singles and EPs don't count towards the number of releases in the act's contract.
        if (release.DiscFormat == "Album")
            Db.Execute("UPDATE PlayerNPCContracts SET ReleasesCompleted = ReleasesCompleted + 1 WHERE BandID = ? AND Status = 'Active'", release.BandId);
        ApplyMarketingCampaignEffects(disc);

        // Only these four columns are read, so the other properties of the row don't hold the
        // disc's stored values. A step below that needs more has to have its column added here.
        var row = Db.QueryFirstRecord<Discs>("SELECT DiscID, Artist, DiscFormat, Quality FROM Discs WHERE DiscID = ?", disc)!;
        PutOut(row, liftsSingles: true);
        ApplyPopularityChangesForNPCArtist(row, sold, releaseCount, release.Reach);
        if (release.LabelId is { } label)
            PlayerLabelManager.UpdateLabelRegionalReputationOnRelease(disc, label, release.DiscFormat, release.Reach);
        // IsDebut expects to find exactly one released disc, this one, so it is asked after
        // PutOut.
        var (format, isDebut) = (ReleasePlan.InWords(release.DiscFormat), IsDebut(release.Artist));
        TurnNews.TellLine("compact-disc",
            $"{release.Artist.Possessive()} {(isDebut ? $"first record, the {format} \"{release.Title}\"," : $"{format} \"{release.Title}\"")} is out on {LabelManagerHelper.CurrentLabelFromDatabase?.Name}.",
            isDebut || release.DiscFormat == "Album" ? NewsWeight.Lasting : NewsWeight.Day);

        // Only what has really come out counts.
        Db.WhenKept(() =>
        {
            PlayerLabelManager.Instance.AwardReleaseXP(release.DiscFormat, release.Artist, release.Reach);
            if (release.DiscFormat == "Single")
                PlayerLabelManager.UpdateFirstSingleAchievement();
            if (release.DiscFormat == "Album")
                PlayerLabelManager.UpdateFirstAlbumAchievement();
        });
    }

    /// <summary>Nothing else of the act has ever come out.</summary>
    private static bool IsDebut(string act) => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM AllDiscs WHERE Artist = ? AND Released = 1", act) == 1;

    /// <summary>
    /// Adds up the tiers of the disc's active campaigns. Tiers 1 and 3 together give 60 hype and 35
    /// popularity: AlbumHype, taken as 1 when null, rises by 0.6, and the Pop columns rise by 35.
    /// Without a paying tier the disc isn't touched.
    /// </summary>
    private static void ApplyMarketingCampaignEffects(int disc)
    {
        var tiers = Db.Query<int>("SELECT COALESCE(TierLevel, 0) FROM PlayerMarketingCampaigns WHERE DiscId = ? AND Status = 'Active'", disc)
            .ConvertAll(GetMarketingTierEffects);
        var (hype, popularity) = (tiers.Sum(tier => tier.Hype), tiers.Sum(tier => tier.Popularity));
        if (hype > 0)
            Db.Execute($"UPDATE Discs SET AlbumHype = COALESCE(AlbumHype, 1) + ?1, {Market.Each(r => $"Pop{r} = COALESCE(Pop{r}, 0) + ?2")} WHERE DiscID = ?3", hype / 100.0, popularity, disc);
    }

    public static (int Hype, int Popularity) GetMarketingTierEffects(int tierLevel) => tierLevel switch
    {
        1 => (10, 5),
        2 => (25, 15),
        3 => (50, 30),
        4 => (100, 60),
        _ => (0, 0)
    };

    /// <summary>A record moves its act's fame where it is sold, the more often the more people it reaches. Without a region it is hardly noticed, and only at home.</summary>
    private static void ApplyPopularityChangesForNPCArtist(Discs disc, List<string> sold, int releaseCount, float reach)
    {
        var isFlood = releaseCount >= SpamReleases;
        // The most points one region can bring. At quality 95 that is 4 for a single and 7 for
        // anything longer; at 80 it is 3 for both.
        var most = disc.Quality switch { > 90 => disc.DiscFormat == "Single" ? 4 : 7, > 70 => 3, > 60 => 2, > 40 => 3, _ => 1 };
        // Rand.Int leaves out its upper bound. So this happens one time in five, and brings 0 to 2
        // points, or costs 2 to 3 when the act floods the market.
        if (sold.Count == 0 && Rand.Int(0, 5) == 0)
            UpdateNPCBandPopularity(disc.Artist, "Local", isFlood ? Rand.Int(-3, -1) : Rand.Int(0, 3));
        // A flood costs 1 to 10 points in each region where the record is sold, whatever its
        // reach. Otherwise each region is drawn for on its own: at a reach of 0.3 about three in
        // ten respond, with 0 to most points.
        foreach (var region in sold.Where(_ => isFlood || Rand.Real(0, 1) <= reach))
            UpdateNPCBandPopularity(disc.Artist, region, isFlood ? Rand.Int(-10, 0) : Rand.Int(0, most + 1));
    }

    /// <summary>
    /// Popularity stays within 0 and 100: 97 plus 7 gives 100, and null counts as 0. The region
    /// becomes part of a column name, so it must be a region code or "Local".
    /// </summary>
    private static void UpdateNPCBandPopularity(string artistName, string region, int change) =>
        Db.Execute($"UPDATE bands SET {region}Pop = MAX(0, MIN(100, COALESCE({region}Pop, 0) + ?)) WHERE name = ?", change, artistName);

    /// <summary>The owner hears when a record enters its first chart.</summary>
    public static void TellOfLabelCharts()
    {
        // A record is new to the charts when its ChartWk sum equals the number of regions where it
        // has a place now. One week in each of two regions gives 2 = 2; after another week there
        // it is 4 against 2, and it is left out. Grouping by disc leaves one line for each record,
        // with the region of its best place, because SQLite takes the bare columns from the row
        // that holds the minimum.
        foreach (var entry in Db.Query<ChartEntry>(firstChartPlaces))
            TurnNews.TellLine("arrow-trend-up", $"{entry.Artist.Possessive()} \"{entry.Title}\" enters the {Regions.Name(entry.Region)} {(entry.IsSingle ? "singles" : "album")} chart at number {entry.Place}.");
    }
}
