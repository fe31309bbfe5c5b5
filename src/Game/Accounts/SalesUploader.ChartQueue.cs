namespace KEL;

/// <summary>Keeps the places that the player's releases had, week by week: for their charts, and for the backend.</summary>
public static partial class SalesUploader
{
    private const int LowestPlace = 120;

    private static readonly string positions = string.Join(" UNION ALL ",
        from kind in new[] { (Name: "album_sales", Formats: "'Album', 'EP'"), (Name: "single_streaming", Formats: "'Single'") }
        from scope in ChartPosition.Scopes
        select PositionsOn(ChartPosition.OfDisc(scope), kind.Name, kind.Formats));

    private static DataService Career => Db;

    /// <summary>Notes this week's places. It runs once a week, when the charts are done.</summary>
    public static void QueueChartPositionsForUpload()
    {
        Career.Execute($"""
            INSERT INTO chart_upload_queue (game_id, disc_id, region, chart_type, week, rank, streams, sales, weeks_since_release, game_week_turn, synced) {positions}
            """, Attributes.gameID, GameManager.weekTotal);
        Log.Info("Successfully queued chart positions for upload for week " + GameManager.weekTotal);
    }

    /// <summary>Rows that were sent go after so many weeks; others stay.</summary>
    public static void PruneSyncedChartEntries(int currentWeek, int weeksOld)
    {
        Career.Execute("DELETE FROM chart_upload_queue WHERE synced = 1 AND game_week_turn <= ?", currentWeek - weeksOld);
        Log.Info("Pruned old synced chart entries older than week " + (currentWeek - weeksOld));
    }

    /// <summary>A region counts what was downloaded there; the world counts what was bought in shops too.</summary>
    private static string PositionsOn(ChartPosition chart, string kind, string formats)
    {
        var isWorld = ChartPosition.IsWorld(chart.Scope);
        return $"""
            SELECT ?1, CAST(DiscID AS TEXT), '{chart.Scope}', '{kind}', COALESCE({chart.Weeks}, 1), {chart.ThisWeek}, {ChartPosition.Sum(chart.Scope, r => $"COALESCE(StreamsLW{r}, 0)")},
                {ChartPosition.Sum(chart.Scope, r => $"COALESCE(SalesLW{r}, 0)" + (isWorld ? $" + COALESCE(PhysicalLW{r}, 0)" : ""))}, Wks, ?2, 0
            FROM Discs WHERE Player = 1 AND DiscFormat IN ({formats}) AND {chart.ThisWeek} BETWEEN 1 AND {LowestPlace}
            """;
    }
}
