/*
 * Compares what the band's releases have reached in a market with the level stored on their rows,
 * and records a new level where the two differ. Discs and songs that never became singles take
 * separate paths, but both load CertUnits, ask Certificates.For for the level and pass through
 * Award, which writes the history row and the stored level. Storing the level keeps the next run
 * from awarding it again. News is gathered across the regions and told at the end, so that one
 * line can name several of them. The track path also counts platinum songs that the player wrote
 * for other bands.
 */
namespace KEL;

/// <summary>Gold, platinum and more for the player's releases, in the seven markets that award them.</summary>
public static partial class Releases
{
    /// <summary>One release in one market: what it sold and streamed, and its level so far.</summary>
    private sealed class CertUnits
    {
        /// <summary>
        /// A DiscID or a SongID, depending on the query that filled the object. Award gets an
        /// UPDATE that matches it.
        /// </summary>
        public int ID { get; set; }
        public string Title { get; set; } = "";
        public string DiscFormat { get; set; } = "";
        public long Units { get; set; }
        /// <summary>
        /// The level as last stored on the row, not the one that the present units would earn.
        /// </summary>
        public string? Cert { get; set; }

        /// <summary>The album's singles had earned the award before it came out.</summary>
        public bool IsBySingles { get; set; }
    }

    /// <summary>
    /// Level is reduced by LevelOf, so it can differ from the text stored in Certs. Region is the
    /// name to show, not the code.
    /// </summary>
    private sealed record NewAward(string Title, string Level, string Region, bool IsBySingles);

    public static void calculateCerts()
    {
        if (Db is null)
        {
            Log.Error("PlayerDataService is null in calculateCerts");
            return;
        }
        if (string.IsNullOrEmpty(GameManager.bandName))
        {
            Log.Error("BandName is null or empty in calculateCerts");
            return;
        }

        var news = new List<NewAward>();
        foreach (var r in Certificates.RegionCodes)
        {
            // Column names can't be bound as parameters, so the region's code is written into the
            // SQL, while the band's name is bound. The aliases have to match the properties of
            // CertUnits. An album with Wks = 1 and earlier single streams in this region gets
            // IsBySingles; at Wks = 2 it no longer does.
            var discs = Db.Query<CertUnits>($"""
                SELECT DiscID AS ID, Title, DiscFormat, Cert{r} AS Cert, {UnitsIn(r)} AS Units,
                    DiscFormat <> 'Single' AND Wks < 2 AND (PreSingleStreams{r} > 0 OR PreSingleSales{r} > 0) AS IsBySingles
                FROM Discs WHERE Released = true AND Artist = ?
                """, GameManager.bandName);
            // The filter doesn't depend on the region, so an empty first result means that the
            // other regions have nothing either, and no news is lost by returning.
            if (discs.Count == 0)
            {
                Log.Info("No releases found for certification calculation");
                return;
            }
            foreach (var disc in discs)
            {
                // No level reached in this market: the stored one stays as it is.
                if (Certificates.For(disc.Units, r, disc.DiscFormat) is not { } level)
                    continue;
                if (level != disc.Cert)
                    Award(disc, level, r, $"UPDATE Discs SET Cert{r} = ? WHERE DiscID = ?", news);
                // This stands outside the check for a new level, so a disc that holds a level in
                // the USA is counted and told to the listeners on each run, not just when the
                // level changes.
                if (r != "USA")
                    continue;
                CountInUSA(level, disc.DiscFormat);
                StatsHooks.Tell(new ReleaseCertified(disc.ID, disc.Title, disc.DiscFormat, level));
            }
        }
        Tell(news, NewsWeight.Great);
    }

    public static void calculateCertsforTracks()
    {
        var news = new List<NewAward>();
        foreach (var r in Certificates.RegionCodes)
        {
            // Only streams count for a track, divided as integers. IsBySingles isn't selected and
            // stays false.
            var tracks = Db.Query<CertUnits>($"""
                SELECT SongID AS ID, Song AS Title, 'Track' AS DiscFormat, TrackCert{r} AS Cert, {AsInteger("TotalStreams" + r)} / {Market.StreamsPerSingle} AS Units
                FROM Songs WHERE SingleReleased IS NULL AND Released = true AND Band = ?
                """, GameManager.bandName);
            foreach (var track in tracks)
            {
                if (Certificates.For(track.Units, r, track.DiscFormat) is { } level && level != track.Cert)
                    Award(track, level, r, $"UPDATE Songs SET TrackCert{r} = ? WHERE SongID = ?", news);
            }
        }
        Tell(news, NewsWeight.Lasting);
        if (AchievementManager.playerStats.WritesForOthers)
            CountSongsWrittenForOthers();
    }

    /// <summary>Whether a song's streams alone make platinum in at least one market.</summary>
    public static bool CheckPlatinumByStreams(Songs songData) =>
        Certificates.Takes(Certificates.Platinum).Any(award => songData.StreamsIn(award.Region) / Market.StreamsPerSingle >= award.Copies);

    /// <summary>
    /// Platinum is matched as a prefix, so text may follow it, while Diamond must be the whole
    /// value. Case doesn't matter, and null gives false.
    /// </summary>
    public static bool IsPlatinumOrHigher(string? cert) => cert?.StartsWith(Certificates.Platinum, StringComparison.OrdinalIgnoreCase) == true
        || Certificates.Diamond.Equals(cert, StringComparison.OrdinalIgnoreCase);

    /// <summary>What of a record counts towards a region's awards, in SQL.</summary>
    internal static string UnitsIn(string r) => $"""
        {AsInteger("TotalSales" + r)} + {AsInteger("PhysicalTotal" + r)} + {AsInteger("PreSingleSales" + r)} / {Market.SinglesPerAlbum}
            + {AsInteger("TotalStreams" + r)} / {Market.StreamsPerDisc} + {AsInteger("PreSingleStreams" + r)} / {Market.StreamsPerDisc}
        """;

    /// <summary>
    /// A NULL column would make the whole sum NULL, hence the 0. The cast makes the divisions in
    /// the callers' SQL drop their remainder, term by term: 1999 / 1000 adds 1.
    /// </summary>
    private static string AsInteger(string column) => $"CAST(COALESCE({column}, 0) AS INTEGER)";

    /// <summary>
    /// Stores a level in two places: a new row in Certs, and the release's own row through store,
    /// whose placeholders must be the level first and the ID second.
    /// </summary>
    private static void Award(CertUnits release, string level, string region, string store, List<NewAward> news)
    {
        // Another platinum is one more on the wall, and no news; nor is what a song won before it was a single.
        var isKnown = release.DiscFormat == "Single" && Db.ExecuteScalar<bool>(
            "SELECT EXISTS (SELECT 1 FROM Certs WHERE DiscTitle = ? AND DiscFormat = 'Track' AND Cert = ? AND Location = ?)",
            release.Title, level, Regions.Name(region));
        // Gold to platinum is news, and so is platinum to diamond; one platinum level to another
        // is not.
        if (!isKnown && (Certificates.LevelOf(release.Cert) != Certificates.Platinum || Certificates.IsAtLeast(level, Certificates.Diamond)))
            news.Add(new(release.Title, Certificates.LevelOf(level)!, Regions.Name(region), release.IsBySingles));
        // Written even when the news is held back. The rows of tracks are what the check above
        // finds once the song is a single.
        Db.Execute("INSERT INTO Certs (Year, Week, DiscTitle, DiscFormat, Cert, Location) VALUES (?, ?, ?, ?, ?, ?)",
            GameManager.year, GameManager.week, release.Title, release.DiscFormat, level, Regions.Name(region));
        Db.Execute(store, level, release.ID);
    }

    /// <summary>A line for each release and award, with all regions that gave it.</summary>
    private static void Tell(List<NewAward> news, NewsWeight weight)
    {
        // The regions are the grouped values: gold for one title in two markets makes one line
        // with both names, while gold and platinum for it make two.
        foreach (var award in news.GroupBy(award => (award.Title, award.Level, award.IsBySingles), award => award.Region))
            TurnNews.TellLine("award", $"{award.Key.Level} for \"{award.Key.Title}\": {string.Join(", ", award)}.{(award.Key.IsBySingles ? " Earlier sales and streams of its singles count, too." : "")}", weight);
        // One sound for the whole batch, however many awards it holds.
        if (news.Count > 0)
            KELSoundManager.PlayWithNews(NewsSound.Certificate);
    }

    /// <summary>
    /// Sets flags and clears none. A gold EP changes nothing, a gold album sets hasGoldAlbum, and a
    /// diamond release of another format gets past the format check, too.
    /// </summary>
    private static void CountInUSA(string level, string format)
    {
        var stats = AchievementManager.playerStats;
        var isDiamond = Certificates.IsAtLeast(level, Certificates.Diamond);
        if (isDiamond)
            stats.hasDiamondRelease = true;
        if (format != "Album" && !isDiamond)
            return;
        if (Certificates.IsAtLeast(level, Certificates.Gold))
            stats.hasGoldAlbum = true;
        if (Certificates.IsAtLeast(level, Certificates.Platinum))
            stats.hasPlatinumAlbum = true;
    }

    private static void CountSongsWrittenForOthers()
    {
        // Loads only the ID and the stream totals, which are all that CheckPlatinumByStreams and
        // the loop use.
        var songs = Db.Query<Songs>($"""
            SELECT SongID, {Market.Each(r => "TotalStreams" + r)} FROM Songs
            WHERE SingleReleased IS NULL AND Released = true AND PlayerWritten = 1 AND Band != ?
            """, GameManager.bandName);
        foreach (var song in songs.Where(CheckPlatinumByStreams))
        {
            PlayerStatsService.SetFlag("songwriter.hasSongPlatinumWrittenForNPC");
            // The flag is simply set again on later runs, but the count may rise only when
            // AddToSet reports true, or a song would be counted on each run.
            if (PlayerStatsService.AddToSet("set.songwriter.songsPlatinumWrittenForNPC", song.SongID))
                PlayerStatsService.IncrementStat("songwriter.songsPlatinumWrittenForNPCCount", 1);
        }
    }
}
