namespace KEL;

/// <summary>Gold, platinum and more for the player's releases, in the seven markets that award them.</summary>
public static partial class Releases
{
    /// <summary>A market's bounds in units; platinum repeats at every multiple from <paramref name="Multi"/> on.</summary>
    private sealed record CertMarket(string Region, int Silver, int Gold, int Platinum, int Multi, int Diamond = int.MaxValue);

    /// <summary>One release in one market: what it sold and streamed, and its level so far.</summary>
    private sealed class CertUnits
    {
        public int ID { get; set; }
        public string Title { get; set; } = "";
        public string DiscFormat { get; set; } = "";
        public long Units { get; set; }
        public string? Cert { get; set; }

        /// <summary>The album's singles had earned the award before it came out.</summary>
        public bool IsBySingles { get; set; }
    }

    private sealed record NewAward(string Title, string Level, string Region, bool IsBySingles);

    private static readonly CertMarket ukAlbums = new("UK", 60_001, 100_000, 300_000, 600_000);
    private static readonly CertMarket oceaniaTracks = new("OC", int.MaxValue, 70_001, 150_000, 600_000);

    private static readonly CertMarket[] certMarkets =
    [
        new("Local", int.MaxValue, 50_001, 100_000, 200_000),
        new("USA", int.MaxValue, 500_001, 1_000_000, 2_000_000, 10_000_000),
        new("UK", 200_001, 400_000, 600_000, 1_200_000),
        new("EU", int.MaxValue, 500_001, 1_000_000, 2_000_000),
        new("CA", int.MaxValue, 40_001, 80_000, 160_000),
        new("JP", int.MaxValue, 200_001, 400_000, 800_000),
        new("OC", int.MaxValue, 70_001, 150_000, 300_000),
    ];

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
        foreach (var market in certMarkets)
        {
            var r = market.Region;
            var discs = Db.Query<CertUnits>($"""
                SELECT DiscID AS ID, Title, DiscFormat, Cert{r} AS Cert,
                    {AsInteger("TotalSales" + r)} + {AsInteger("PhysicalTotal" + r)} + {AsInteger("PreSingleSales" + r)} / {Market.SinglesPerAlbum}
                    + {AsInteger("TotalStreams" + r)} / {Market.StreamsPerDisc}
                    + {AsInteger("PreSingleStreams" + r)} / {Market.StreamsPerDisc} AS Units, DiscFormat <> 'Single' AND Wks < 2 AS IsBySingles
                FROM Discs WHERE Released = true AND Artist = ?
                """, GameManager.bandName);
            if (discs.Count == 0)
            {
                Log.Info("No releases found for certification calculation");
                return;
            }
            foreach (var disc in discs)
            {
                var level = LevelOf(disc.Units, r == "UK" && disc.DiscFormat != "Single" ? ukAlbums : market);
                if (level is null)
                    continue;
                if (level != disc.Cert)
                    Award(disc, level, market, $"UPDATE Discs SET Cert{r} = ? WHERE DiscID = ?", news);
                if (r != "USA")
                    continue;
                CountInUSA(level, disc.DiscFormat);
                StatsHooks.Tell(new ReleaseCertified(disc.ID, disc.Title, disc.DiscFormat, level) { IsNew = level != disc.Cert });
            }
        }
        Tell(news, NewsWeight.Great);
    }

    public static void calculateCertsforTracks()
    {
        var news = new List<NewAward>();
        foreach (var market in certMarkets)
        {
            var r = market.Region;
            var tracks = Db.Query<CertUnits>($"""
                SELECT SongID AS ID, Song AS Title, 'Track' AS DiscFormat, TrackCert{r} AS Cert, {AsInteger("TotalStreams" + r)} / {Market.StreamsPerSingle} AS Units
                FROM Songs WHERE SingleReleased IS NULL AND Released = true AND Band = ?
                """, GameManager.bandName);
            foreach (var track in tracks)
            {
                if (LevelOf(track.Units, r == "OC" ? oceaniaTracks : market) is { } level && level != track.Cert)
                    Award(track, level, market, $"UPDATE Songs SET TrackCert{r} = ? WHERE SongID = ?", news);
            }
        }
        Tell(news, NewsWeight.Lasting);
        if (AchievementManager.playerStats.WritesForOthers)
            CountSongsWrittenForOthers();
    }

    /// <summary>How many copies of a song an award takes, in each region that gives it.</summary>
    internal static IReadOnlyList<(string Region, int Copies)> Takes(string level) =>
    [
        .. from market in certMarkets
            let copies = level switch { "Gold" => market.Gold, "Platinum" => market.Platinum, _ => market.Diamond }
            where copies < int.MaxValue
            select (market.Region, copies)
    ];

    /// <summary>For who wonders how far a record still has to go in a region.</summary>
    internal static string ExplainAwards(string region)
    {
        var steps = Steps(Array.Find(certMarkets, market => market.Region == region)!).Select((step, i) => i == 0 ? $"{step.Level} takes {step.Copies} copies" : $"{step.Level} {step.Copies}");
        var ofAlbum = region == "UK" ? "; for an album " + string.Join(", ", Steps(ukAlbums).Select(step => step.Copies)) : "";
        return $"{string.Join(", ", steps)}{ofAlbum}. {Market.StreamsPerSingle} streams count as one copy of a song, {Market.StreamsPerAlbum:N0} as one copy of an album.";

        static IEnumerable<(string Level, string Copies)> Steps(CertMarket market) =>
            new[] { ("Silver", market.Silver), ("Gold", market.Gold), ("Platinum", market.Platinum), ("Diamond", market.Diamond) }
                .Where(step => step.Item2 < int.MaxValue).Select(step => (step.Item1, ShortNumber.Goal(step.Item2)));
    }

    /// <summary>Whether a song's streams alone make platinum in at least one market.</summary>
    public static bool CheckPlatinumByStreams(Songs songData) =>
        songData.TotalStreamsUSA >= 150_000_000 || songData.TotalStreamsEU >= 150_000_000 || songData.TotalStreamsLocal >= 15_000_000
        || songData.TotalStreamsUK >= 90_000_000 || songData.TotalStreamsCA >= 12_000_000 || songData.TotalStreamsJP >= 60_000_000
        || songData.TotalStreamsOC >= 22_500_000;

    private static string AsInteger(string column) => $"CAST(COALESCE({column}, 0) AS INTEGER)";

    private static string? LevelOf(long units, CertMarket market)
    {
        if (units >= market.Diamond)
            return "Diamond";
        if (units >= market.Multi)
            return "Platinum x" + units / market.Platinum;
        if (units >= market.Platinum)
            return "Platinum";
        if (units >= market.Gold)
            return "Gold";
        return units >= market.Silver ? "Silver" : null;
    }

    private static void Award(CertUnits release, string level, CertMarket market, string store, List<NewAward> news)
    {
        // Another platinum is one more on the wall, and no news; nor is what a song won before it was a single.
        var isKnown = release.DiscFormat == "Single" && Db.ExecuteScalar<bool>(
            "SELECT EXISTS (SELECT 1 FROM Certs WHERE DiscTitle = ? AND DiscFormat = 'Track' AND Cert = ? AND Location = ?)", release.Title, level, Regions.Name(market.Region));
        if (!isKnown && (release.Cert?.StartsWith("Platinum", StringComparison.Ordinal) != true || level == "Diamond"))
            news.Add(new(release.Title, level.Split(' ')[0], Regions.Name(market.Region), release.IsBySingles));
        Db.Execute("INSERT INTO Certs (Year, Week, DiscTitle, DiscFormat, Cert, Location) VALUES (?, ?, ?, ?, ?, ?)",
            GameManager.year, GameManager.week, release.Title, release.DiscFormat, level, Regions.Name(market.Region));
        Db.Execute(store, level, release.ID);
    }

    /// <summary>A line for each release and award, with all regions that gave it.</summary>
    private static void Tell(List<NewAward> news, NewsWeight weight)
    {
        foreach (var award in news.GroupBy(award => (award.Title, award.Level, award.IsBySingles), award => award.Region))
            TurnNews.TellLine("award", $"{award.Key.Level} for \"{award.Key.Title}\": {string.Join(", ", award)}.{(award.Key.IsBySingles ? " What its singles did before counts, too." : "")}", weight);
    }

    private static void CountInUSA(string level, string format)
    {
        var stats = AchievementManager.playerStats;
        var isDiamond = level == "Diamond";
        if (isDiamond)
            stats.hasDiamondRelease = true;
        if (format != "Album" && !isDiamond)
            return;
        if (level != "Silver")
            stats.hasGoldAlbum = true;
        if (level is not ("Silver" or "Gold"))
            stats.hasPlatinumAlbum = true;
    }

    private static void CountSongsWrittenForOthers()
    {
        var songs = Db.Query<Songs>($"""
            SELECT SongID, {Market.Each(r => "TotalStreams" + r)} FROM Songs
            WHERE SingleReleased IS NULL AND Released = true AND PlayerWritten = 1 AND Band != ?
            """, GameManager.bandName);
        foreach (var song in songs.Where(CheckPlatinumByStreams))
        {
            PlayerStatsService.SetFlag("songwriter.hasSongPlatinumWrittenForNPC");
            if (PlayerStatsService.AddToSet("set.songwriter.songsPlatinumWrittenForNPC", song.SongID))
                PlayerStatsService.IncrementStat("songwriter.songsPlatinumWrittenForNPCCount", 1);
        }
    }
}
