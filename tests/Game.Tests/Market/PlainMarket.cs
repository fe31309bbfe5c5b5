/*
 * Builds the SQL for the five steps of a market week and runs it on the test career's save, as the
 * yardstick for MarketPassTests. The two stream methods write each song's weekly streams by
 * platform and region, and AddWeek sums these columns up for songs and discs, so it needs them
 * filled first. The statements rely on a rule of SQL: the right side of every SET sees the row as
 * it was before the update. The helpers at the end spread a term over regions and platforms.
 */
namespace KEL.Tests;

/// <summary>The weekly market told plainly: one statement over the whole table for each step, every term written out where it is used. Singles are the talk of the town, new releases aren't, and the act is coming back.</summary>
internal static class PlainMarket
{
    private static readonly string[] regions = ["Local", "USA", "UK", "EU", "CA", "OC", "SK", "JP", "AF"];
    /// <summary>
    /// Name is the stem of a platform's total, max and listing columns, Weekly that of its column
    /// for the week. The two can't be derived from each other: ZizivEzive goes with
    /// StreamsLWRavarPremium.
    /// </summary>
    private static readonly (string Name, string Weekly)[] platforms =
    [
        ("Ruveveriv", "StreamsLWRuveverivPremium"), ("ZizivEzive", "StreamsLWRavarPremium"), ("DozuradIvudo", "StreamsLWDozuradIvudoPremium"),
        ("RevOdari", "StreamsLWRevOdariPremium"), ("ZorezOruzi", "StreamsLWZorezOruzi"), ("Rudido", "StreamsLWRudido"),
        ("RuvozudaDid", "StreamsLWRuvozudaDid"), ("Dudo", "StreamsLWDudo"),
    ];

    private static DataService Save => TestCareer.Save;

    public static void Archive()
    {
        // The condition is evaluated afresh in each statement that uses it, so the discs
        // themselves must be deleted last. A missing chart place counts as 0, which lies outside 1
        // to 100 and doesn't protect a disc.
        const string discs = """
            SELECT DiscID FROM Discs WHERE Wks > 52 AND Player = false AND COALESCE(PlayerAppearsOn, 0) = 0 AND Released = true
            AND NOT (COALESCE(ChartTWGlobal, 0) BETWEEN 1 AND 100 OR COALESCE(ChartTWGlobalExcUSA, 0) BETWEEN 1 AND 100)
            """;
        // Lists the columns of the live table in their own order, which lets SELECT * line up with
        // them even if the archive has further columns.
        string Shared(string table) => string.Join(", ", Save.Query<string>($"SELECT name FROM pragma_table_info('{table}')"));
        Save.Execute($"INSERT INTO DiscsArchive ({Shared("Discs")}) SELECT * FROM Discs WHERE DiscID IN ({discs})");
        // A single's chart record passes to its song. This needs the links between the two, so it
        // comes before they are moved away.
        Save.Execute($"""
            UPDATE Songs SET {Each(r => $"RecurrentStatus{r} = d.RecurrentStatus{r}")},
                {string.Join(", ", regions.Concat(["Global", "GlobalExcUSA"]).Select(s => $"TrackWk{s} = d.ChartWk{s}, TrackPeak{s} = d.ChartPeak{s}, PeakWks{s} = d.PeakWks{s}"))}
            FROM Discs d, songsdiscsNPCs l WHERE d.DiscID IN ({discs}) AND d.DiscFormat = 'Single' AND l.DiscID = d.DiscID AND l.SongID = Songs.SongID
            """);
        Save.Execute($"INSERT INTO ReleaseArchiveMetadata (EntityType, EntityID, ArchivedWeekTotal, ArchivedYear, ArchivedReason) SELECT 'Disc', DiscID, {GameManager.weekTotal}, {GameManager.year}, 'NPC release aged out of active weekly calculations' FROM ({discs})");
        foreach (var links in (string[])["songsdiscs", "songsdiscsNPCs"])
            Save.Execute($"INSERT INTO {links}Archive SELECT * FROM {links} WHERE DiscID IN ({discs}); DELETE FROM {links} WHERE DiscID IN ({discs})");
        Save.Execute($"DELETE FROM Discs WHERE DiscID IN ({discs})");

        // Comes after the discs, because a song may only go when no live disc links to it any
        // more. Songs that were never a single go after 26 weeks, others after 52, unless a chart
        // place, a released video, a remix or a remaster holds them. The archived copy loses its
        // current chart places.
        Save.Execute($"""
            DROP TABLE IF EXISTS old;
            CREATE TEMP TABLE old AS SELECT SongID FROM Songs WHERE (Weeks > 52 OR Single = false AND Weeks > 26) AND Player = false
                AND (Released = true OR SongID IN (SELECT SongID FROM songsdiscsArchive) OR SongID IN (SELECT SongID FROM songsdiscsNPCsArchive))
                AND NOT (COALESCE(TrackTWGlobal, 0) BETWEEN 1 AND 100 OR COALESCE(TrackTWGlobalExcUSA, 0) BETWEEN 1 AND 100)
                AND SongID NOT IN (SELECT SongID FROM songsdiscs) AND SongID NOT IN (SELECT SongID FROM songsdiscsNPCs)
                AND SongID NOT IN (SELECT SongId FROM MusicVideos WHERE Released = true)
                AND SongID NOT IN (SELECT originalSongId FROM SongRemixes UNION SELECT remixSongId FROM SongRemixes UNION SELECT originalSongId FROM SongRemasters UNION SELECT remasteredSongId FROM SongRemasters);
            INSERT INTO SongsArchive SELECT * FROM Songs WHERE SongID IN (SELECT SongID FROM old);
            UPDATE SongsArchive SET {Each(r => $"TrackTW{r} = NULL, ChartTW{r} = NULL")}, TrackTWGlobal = NULL, TrackTWGlobalExcUSA = NULL WHERE SongID IN (SELECT SongID FROM old);
            INSERT INTO ReleaseArchiveMetadata (EntityType, EntityID, ArchivedWeekTotal, ArchivedYear, ArchivedReason)
                SELECT 'Song', SongID, {GameManager.weekTotal}, {GameManager.year}, 'NPC song aged out and has no active release links' FROM old;
            DELETE FROM Songs WHERE SongID IN (SELECT SongID FROM old);
            DROP TABLE old;
            """);
    }

    public static void PlayerStreams()
    {
        // Both calls come before the update, which reads the decay and trait columns.
        DecayModel.AssignDecayProfiles();
        DecayModel.CheckTraitReveals();
        // The limits belong to the upper step: a hype of 24 gives 0.75, 25 gives 1, 75 gives 1.25
        // and 90 gives 1.5.
        var boost = Attributes.GetArtistHype() switch { < 25 => 0.75, < 75 => 1, < 90 => 1.25, _ => 1.5 };
        // Since old values are read, the totals must repeat the week's formula instead of using
        // the new column, extra counts in full before it is halved, and AllStreamsLastWk receives
        // the streams of the week before. A total that is still NULL starts at 0 and leaves this
        // week out; the other acts' total starts with the week's streams.
        Save.Execute($"""
            UPDATE Songs SET {Each(r => $"TrackLW{r} = TrackTW{r}, TrackTW{r} = NULL, ChartLW{r} = ChartTW{r}, ChartTW{r} = NULL, extra{r} = extra{r} / 2")},
                {Cells((p, r) => $"{p.Weekly}{r} = {Week(p, r)}, total{p.Name}{r} = CASE WHEN total{p.Name}{r} IS NULL THEN 0 ELSE total{p.Name}{r} + {Week(p, r)} END")},
                {History}, tBoost = false, AllStreamsTwoWeeksAgo = COALESCE(AllStreamsLastWk, 0), AllStreamsLastWk = COALESCE({All}, 0), PreviousWkRevOdariStreams = {Sum("StreamsLWRevOdariPremium")},
                FirstWeekRavar = CASE WHEN Weeks = 1 THEN {Sum("StreamsLWRavarPremium")} ELSE FirstWeekRavar END,
                ThisYearRavar = CASE WHEN ThisYearRavar IS NULL THEN {Sum("StreamsLWRavarPremium")} ELSE ThisYearRavar + {Sum("StreamsLWRavarPremium")} END,
                FirstWeekRuveveriv = CASE WHEN Weeks = 1 THEN {Sum("StreamsLWRuveverivPremium")} ELSE FirstWeekRuveveriv END,
                ThisYearRuveveriv = CASE WHEN ThisYearRuveveriv IS NULL THEN {Sum("StreamsLWRuveverivPremium")} ELSE ThisYearRuveveriv + {Sum("StreamsLWRuveverivPremium")} END
            WHERE Player = 1 AND isChartEligible = true AND Band = '{TestCareer.Band.Replace("'", "''")}'
            """);

        string Week((string Name, string Weekly) p, string r)
        {
            // A smash hit streams as if its popularity were 90, but only when none of the other
            // traits is set.
            var popularity = $"CASE WHEN isNonLegacy = 1 OR isNonPrime = 1 OR isFlop = 1 OR isViral = 1 OR isOneHitWonder = 1 THEN {Popularity(r)} WHEN isSmashHit = 1 THEN 90 ELSE {Popularity(r)} END";
            // The first matching trait decides the factor, so a viral smash hit gets 1.25 and not
            // 2. The last two factors are the opinions that the test sets, 1 + 0.25 and 1 - 0.5; a
            // single in its first 24 weeks gets both, 0.625. They apply after rounding, so the
            // result can be a fraction. FloorCap limits the divisor: with 25, a WeeksModifier of
            // 40 still divides by 25.
            return $"""
                (CASE WHEN IsListedOn{p.Name} = true AND (hasStreaming{r} IS NULL OR hasStreaming{r} = 1) THEN ROUND((Review{r} / 100.0) * (ThemeRating / 100.0) * IFNULL(AlbumHype, 1) * {Number(boost)}
                    * (CASE WHEN COALESCE(DavevErizezuvStreamBoostUntilWeekTotal, 0) >= {GameManager.weekTotal} THEN COALESCE(DavevErizezuvStreamModifier, 1.0) ELSE 1.0 END)
                    * (({popularity}) / 100.0) * IFNULL(max{p.Name}{r}, 0) * (CASE WHEN tBoost = true THEN Hype{r} + 0.5 ELSE Hype{r} END)
                    / MIN(WeeksModifier, FloorCap) + extra{r}) ELSE 0 END
                    * CASE WHEN isNonLegacy = 1 OR isNonPrime = 1 THEN 0.5 WHEN isFlop = 1 THEN 0.25 WHEN isViral = 1 THEN 1.25 WHEN isOneHitWonder = 1 THEN 0.5 WHEN isSmashHit = 1 THEN 2 ELSE 1.25 END
                    * CASE WHEN Single = true AND Weeks <= 24 THEN 1.25 ELSE 1 END * CASE WHEN Weeks <= 24 THEN 0.5 ELSE 1 END)
                """;
        }
    }

    public static void NonPlayerStreams()
    {
        // The 1,000,000 holds the three divisions by 100 for review, theme and popularity.
        // Rounding comes last here, after the platform's modifier.
        string Week((string Name, string Weekly) p, string r) =>
            $"ROUND(((Review{r} * ThemeRating * Pop{r} * Hype{r} * COALESCE(max{p.Name}{r}, 0))/(MIN(WeeksModifier, FloorCap) * 1000000.0)) * streamModifier{p.Name})";
        // Songs marked as the player's but sung by another band belong here; PlayerStreams takes
        // only those of the player's band, so no song is counted in both.
        Save.Execute($"""
            UPDATE Songs SET {Each(r => $"TrackLW{r} = TrackTW{r}, TrackTW{r} = NULL, ChartLW{r} = ChartTW{r}, ChartTW{r} = NULL, extra{r} = extra{r} / 2")},
                {Cells((p, r) => $"{p.Weekly}{r} = {Week(p, r)}, total{p.Name}{r} = IFNULL(total{p.Name}{r}, 0) + {Week(p, r)}")},
                {History}, AllStreamsTwoWeeksAgo = AllStreamsLastWk, AllStreamsLastWk = {All}, PreviousWkRevOdariStreams = {Sum("StreamsLWRevOdariPremium")}
            WHERE Released = true AND (Player = false OR Player = true AND Band != ?) AND isChartEligible = 1
            """, TestCareer.Band);
    }

    public static void AddWeek()
    {
        // Only discs linked through songsdiscsNPCs grow a week older. A song on several discs adds
        // its streams to each of them.
        Save.Execute($"""
            UPDATE Discs SET Wks = Wks + 1,
                {Each(r => $"StreamsLW{r} = COALESCE({Linked(r)}, 0), TotalStreams{r} = COALESCE(TotalStreams{r}, 0) + COALESCE({Linked(r)}, 0)")}
            WHERE isChartEligible = true AND DiscID IN (SELECT DiscID FROM songsdiscsNPCs JOIN Songs USING (SongID))
            """);
        Save.Execute($"""
            UPDATE Songs SET {Each(r => $"StreamsLW{r} = {Region(r)}, TotalStreams{r} = TotalStreams{r} + {Region(r)}")},
                FirstWeekStreams = CASE WHEN Weeks = 1 THEN {All} ELSE FirstWeekStreams END
            WHERE isChartEligible = true
            """);

        string Linked(string r) => $"(SELECT SUM({Region(r)}) FROM songsdiscsNPCs l JOIN Songs USING (SongID) WHERE l.DiscID = Discs.DiscID)";
    }

    public static void Sales()
    {
        // Sales fall with the distance from the peak week: with a peak of 5, week 5 divides by 1
        // and week 8 by 4. Unlike with streams, extra is added after rounding. Price, trait and
        // opinion factors touch the player's discs alone, and the price factor stops at 1.55.
        string Week(string r) => $"""
            (CASE WHEN (hasSales{r} IS NULL OR hasSales{r} = 1) AND (Player != 1 OR 1 = 1) THEN ROUND(((Review{r} / 100.0) * IFNULL(AlbumHype, 1)
                * (CASE WHEN Player = 1 THEN {Popularity(r)} ELSE Pop{r} END / 100.0) * max{r}) / (ABS(Peak{r} - Wks) + 1)) + extra{r} ELSE 0 END
                * CASE WHEN Player = 1 AND DigitalPriceModifier IS NOT NULL AND DigitalPriceModifier != 1 THEN MIN(DigitalPriceModifier, 1.55) ELSE 1 END
                * CASE WHEN Player = 1 THEN CASE WHEN IsNonLegacy = 1 OR IsNonPrime = 1 THEN 0.5 WHEN isViral = 1 THEN 1.25 WHEN isOneHitWonder = 1 THEN 0.5 WHEN IsFlop = 1 THEN 0.25 WHEN isSmashHit = 1 THEN 1.5 ELSE 1.25 END ELSE 1 END
                * CASE WHEN Player = 1 AND DiscFormat = 'Single' AND Wks <= 24 THEN 1.25 ELSE 1 END * CASE WHEN Player = 1 AND Wks <= 24 THEN 0.5 ELSE 1 END)
            """;
        Save.Execute($"""
            UPDATE Discs SET {Each(r => $"""
                ChartLW{r} = ChartTW{r}, ChartTW{r} = NULL, SalesLW{r} = {Week(r)}, TotalSales{r} = TotalSales{r} + {Week(r)}, extra{r} = extra{r} / 2,
                PhysicalLW{r} = PhysicalSales{r}, PhysicalTotal{r} = PhysicalTotal{r} + PhysicalSales{r}
                """)} WHERE isChartEligible = true
            """);
        // A statement of its own, because it needs the sales that the update above has just
        // written.
        Save.Execute($"UPDATE Discs SET FirstWeekSales = {string.Join(" + ", regions.Select(r => $"COALESCE(SalesLW{r}, 0) + COALESCE(PhysicalLW{r}, 0)"))} WHERE Wks = 1 AND isChartEligible = true");
    }

    /// <summary>
    /// The divisor of the streams grows by DecayFactor while ramp weeks are left and by the later
    /// factor afterwards, up to 100,000. With one ramp week left, this week still uses DecayFactor
    /// and the next one doesn't. The weekly history moves one place on, and StreamsLastWk takes the
    /// figures from before this update.
    /// </summary>
    private static string History => $"""
        WeeksModifier = MIN(WeeksModifier * CASE WHEN RampWeeksLeft > 0 THEN DecayFactor ELSE COALESCE(PostRampDecayFactor, DecayFactor) END, 100000),
        RampWeeksLeft = MAX(0, RampWeeksLeft - 1), Weeks = Weeks + 1, StreamsFourWksAgo = COALESCE(StreamsThreeWksAgo, 0), StreamsThreeWksAgo = COALESCE(StreamsTwoWksAgo, 0),
        StreamsTwoWksAgo = COALESCE(StreamsLastWk, 0), StreamsLastWk = {string.Join(" + ", regions.Select(r => $"COALESCE(StreamsLWRuveverivPremium{r}, 0)"))}
        """;

    private static string All => string.Join(" + ", regions.Select(Region));
    /// <summary>
    /// Only Dudo may be NULL; a NULL on another platform makes the region's whole sum NULL.
    /// </summary>
    private static string Region(string r) =>
        "(" + string.Join(" + ", platforms.Select(p => p.Name == "Dudo" ? $"COALESCE(StreamsLWDudo{r}, 0)" : p.Weekly + r)) + ")";
    private static string Sum(string stem) => "(" + string.Join(" + ", regions.Select(r => stem + r)) + ")";
    private static string Each(Func<string, string> term) => string.Join(", ", regions.Select(term));
    /// <summary>
    /// Writes the term for each pair of region and platform, 9 × 8 = 72 times.
    /// </summary>
    private static string Cells(Func<(string Name, string Weekly), string, string> term) =>
        string.Join(", ", from r in regions from p in platforms select term(p, r));
    private static string Popularity(string region) => Number(Attributes.GetPopularityForRegion(region));
    private static string Number(double value) => value.ToString();
}
