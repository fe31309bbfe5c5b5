namespace KEL;

/// <summary>What the week's charts mean for the player.</summary>
internal static class ChartNews
{
    private const string PlayersSingles = "FROM Discs WHERE Player = true AND Released = true AND DiscFormat = 'Single'";

    private sealed class NewPeak
    {
        public int DiscID { get; set; }
        public string Title { get; set; } = "";
        public bool IsSingle { get; set; }
        public string Region { get; set; } = "";
        public int Place { get; set; }
        public bool HasLed { get; set; }
    }

    private const string FirstPlace = "Chart place", FirstTop = "Number one", HitForOthers = "Hit for others", TopForOthers = "Number one for others";
    private const int TopTen = 10;

    /// <summary>The best place that a record has had anywhere before this week.</summary>
    private static readonly string bestBefore =
        $"MIN({Market.Each(r => $"CASE WHEN ChartPeak{r} > 0 AND (ChartTW{r} IS NOT ChartPeak{r} OR PeakWks{r} > 0) THEN ChartPeak{r} ELSE {ChartPosition.Last} END")})";

    /// <summary>The best of each record's new best places, the latest record first.</summary>
    private static readonly string newPeaks = $"""
        SELECT DiscID, Title, IsSingle, Region, MIN(Place) AS Place, HasLed FROM ({Market.Each(r => $"""
            SELECT DiscID, Title, DiscFormat = 'Single' AS IsSingle, WkRelease, '{r}' AS Region, ChartTW{r} AS Place, {bestBefore} = 1 AS HasLed FROM Discs
            WHERE Player = true AND Released = true AND ChartTW{r} BETWEEN 1 AND {ChartPosition.Last} AND ChartTW{r} = ChartPeak{r} AND PeakWks{r} = 0
            """, " UNION ALL ")})
        GROUP BY DiscID ORDER BY WkRelease DESC, DiscID DESC
        """;

    private sealed class WorkOnChart
    {
        public string Title { get; set; } = "";
        public string Artist { get; set; } = "";
        public string DiscFormat { get; set; } = "";
        public string Song { get; set; } = "";
        public bool IsProduced { get; set; }
        public string Region { get; set; } = "";
        public int Place { get; set; }
        public bool HasLed { get; set; }
    }

    /// <summary>Other acts' records with a song by the player: singles that enter a chart, and all that rise higher than ever in a top ten, or to the top of one more chart.</summary>
    // The region is that of the least place only while the outer query has no second MIN or MAX.
    private static readonly string newHitsOfOthers = $"""
        SELECT d.Title, d.Artist, d.DiscFormat, s.Song, TOTAL(s.ProducerName = ?1) > 0 AS IsProduced, d.Region, MIN(d.Place) AS Place, d.HasLed FROM ({Market.Each(r => $"""
            SELECT DiscID, Title, Artist, DiscFormat, '{r}' AS Region, ChartTW{r} AS Place, {bestBefore} = 1 AS HasLed FROM Discs
            WHERE Player = false AND ChartTW{r} BETWEEN 1 AND {ChartPosition.Last}
                AND (DiscFormat = 'Single' AND {Market.SumOf("ChartWk")} = {Market.Sum(other => $"(COALESCE(ChartTW{other}, 0) > 0)")}
                    OR ChartTW{r} <= {TopTen} AND ChartTW{r} = ChartPeak{r} AND PeakWks{r} = 0 AND (ChartTW{r} = 1 OR ChartTW{r} < {bestBefore}))
            """, " UNION ALL ")}) d
            JOIN songsdiscsNPCs l ON l.DiscID = d.DiscID JOIN Songs s ON s.SongID = l.SongID
        WHERE {WorkForOthers.IsWork} GROUP BY d.DiscID
        """;

    /// <summary>Whether somebody led any chart with a single by the player before this week.</summary>
    private static readonly string hasLedForOthers = $"""
        SELECT EXISTS (SELECT 1 FROM Discs d JOIN songsdiscsNPCs l ON l.DiscID = d.DiscID JOIN Songs s ON s.SongID = l.SongID
            WHERE d.Player = false AND d.DiscFormat = 'Single' AND {WorkForOthers.IsWork} AND ({Market.Each(r => $"d.ChartPeak{r} = 1 AND (d.ChartTW{r} IS NOT 1 OR d.PeakWks{r} > 0)", " OR ")}))
        """;

    private static void TellOfWorkForOthers()
    {
        foreach (var hit in Db.Query<WorkOnChart>(newHitsOfOthers, GameManager.bandName))
        {
            // One song on somebody else's album isn't the player's own triumph.
            var isSingle = hit.DiscFormat == "Single";
            var record = isSingle ? $"\"{hit.Title}\", which you {(hit.IsProduced ? "produced" : "wrote")},"
                : $"{ReleasePlan.InWords(hit.DiscFormat)} with your \"{hit.Song}\"";
            var text = $"{hit.Artist.Possessive()} {record} " + (hit.Place <= TopTen ? $"is number {(hit.Place == 1 ? "one" : hit.Place)} in {Regions.NameInText(hit.Region)}."
                : $"enters the {Regions.Name(hit.Region)} singles chart at number {hit.Place}.");
            if (isSingle && hit.Place == 1)
            {
                GameManager.Career.firsts?.Add(HitForOthers);
                if (Db.ExecuteScalar<bool>(hasLedForOthers, GameManager.bandName))
                    GameManager.Career.firsts?.Add(TopForOthers);
                TurnNews.TellMoment(TopForOthers, "arrow-trend-up", text, "Number One", "It's your first number one that somebody else sings.", NewsWeight.Great);
            }
            else
            {
                TurnNews.TellMoment(HitForOthers, "arrow-trend-up", text, "On the Chart", "From now on, somebody else has to sing it every night.",
                    hit.Place == 1 ? NewsWeight.Great : NewsWeight.Lasting);
            }
            Play(hit.Place, hit.HasLed || !isSingle);
        }
    }

    /// <summary>Whether a record of the player's led any chart before this week.</summary>
    private static readonly string hasLed = $"""
        SELECT EXISTS (SELECT 1 FROM Discs WHERE Player = true AND ({Market.Each(r => $"ChartPeak{r} = 1 AND (ChartTW{r} IS NOT 1 OR PeakWks{r} > 0)", " OR ")}))
        """;

    /// <summary>A line for each new best place, of the records that the settings ask for. A number one is told whichever record it is.</summary>
    public static void TellOfNewPeaks()
    {
        var asked = AlertOptions.Chart.OrDefault(UIMaster.ChartAlertsSetting);
        if (asked == "None")
            return;
        TellOfWorkForOthers();
        int Latest(string which) =>
            Db.ExecuteScalar<int>($"SELECT DiscID FROM Discs WHERE Player = true AND Released = true AND {which} ORDER BY WkRelease DESC, DiscID DESC LIMIT 1");
        int[]? latest = asked switch
        {
            "All" => null,
            "Latest Only" => [Latest("true")],
            _ => [Latest("DiscFormat = 'Single'"), Latest("DiscFormat <> 'Single'")]
        };
        var peaks = Db.Query<NewPeak>(newPeaks);
        var told = peaks.Where(peak => peak.Place == 1 || latest?.Contains(peak.DiscID) != false).ToList();
        // The first time is told whichever record it is, and never when it was long ago.
        if (Db.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM Discs WHERE Player = true AND ({Market.Each(r => $"ChartWk{r} > 1", " OR ")}))") == 1)
            GameManager.Career.firsts?.Add(FirstPlace);
        else if (told.Count == 0 && GameManager.Career.firsts?.Contains(FirstPlace) == false)
            told = [.. peaks.Take(1)];
        if (told.Exists(peak => peak.Place == 1) && Db.ExecuteScalar<bool>(hasLed))
            GameManager.Career.firsts?.Add(FirstTop);
        told.ForEach(Tell);
    }

    /// <summary>The rise to a top ten is heard; a record's first number one has the great moment's music.</summary>
    private static void Play(int place, bool hasLed)
    {
        if (place == 1 && !hasLed)
            KELSoundManager.PlayWithNews(NewsSound.Triumph);
        else if (place <= TopTen)
            KELSoundManager.PlayWithNews(NewsSound.Rise);
    }

    private static void Tell(NewPeak peak)
    {
        var text = $"\"{peak.Title}\" is number {peak.Place} on the {Regions.Name(peak.Region)} {(peak.IsSingle ? "singles" : "album")} chart.";
        if (peak.Place > 1)
        {
            TurnNews.TellMoment(FirstPlace, "arrow-trend-up", text, "On the Chart", "It's your first time in a top 100.");
        }
        else
        {
            GameManager.Career.firsts?.Add(FirstPlace);
            TurnNews.TellMoment(FirstTop, "arrow-trend-up", text, "Number One", "It's your first number one.", NewsWeight.Great);
        }
        Play(peak.Place, peak.HasLed);
    }

    public static void TellOfPlayersSingles()
    {
        var charted = Db.Query<Discs>($"SELECT DiscID, ChartTWGlobal, SalesLW {PlayersSingles} AND ChartTWGlobal BETWEEN 1 AND {ChartPosition.Last}");
        if (charted.Count > 0)
            StatsHooks.OnChartFinalizedBatch(charted.ConvertAll(disc => (disc.ChartTWGlobal, "singles_120", disc.DiscID, (long)disc.SalesLW)));
        foreach (var region in Regions.Codes)
        {
            foreach (var disc in Db.Query<Discs>($"SELECT DiscID, Title, ChartTW{region} AS ChartTWGlobal {PlayersSingles} AND ChartTW{region} BETWEEN 1 AND {TopTen}"))
                StatsHooks.Tell(new SingleInTopTen(disc.DiscID, disc.Title, region, disc.ChartTWGlobal));
        }
    }
}
