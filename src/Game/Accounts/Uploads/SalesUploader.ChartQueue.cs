using System.Collections;

namespace KEL;

public static partial class SalesUploader
{
    internal const int LowestPlace = 120;

    private static readonly string positions = string.Join(" UNION ALL ",
        from kind in new[] { (Name: "album_sales", Formats: "'Album', 'EP'"), (Name: "single_streaming", Formats: "'Single'") }
        from scope in ChartPosition.Scopes
        select PositionsOn(ChartPosition.OfDisc(scope), kind.Name, kind.Formats));

    /// <summary>Notes this week's places, for the player's own chart history and for the backend. It runs once a week, when the charts are done.</summary>
    public static void QueueChartPositionsForUpload()
    {
        Db.Execute($"""
            INSERT INTO chart_upload_queue
                (game_id, disc_id, region, chart_type, week, rank, streams, sales, weeks_since_release, game_week_turn, synced, physical) {positions}
            """, Attributes.gameID, GameManager.weekTotal);
        Log.Info("Successfully queued chart positions for upload for week " + GameManager.weekTotal);
    }

    /// <summary>Sends the places that the backend doesn't know yet.</summary>
    public static void UploadCharts()
    {
        if (HasAccount)
            Run(UploadWords.Charts, UploadPlayerChartPositions);
    }

    private static IEnumerator UploadPlayerChartPositions(UploadWords words)
    {
        var (career, last) = (Db, Db.ExecuteScalar<int>("SELECT MAX(id) FROM chart_upload_queue"));
        var records = career.Query<ChartData>("""
            SELECT game_id, disc_id, song_id, region, chart_type, week, rank, streams, sales, weeks_since_release, game_week_turn FROM chart_upload_queue
            WHERE synced = 0 ORDER BY game_week_turn, region, chart_type, rank
            """);
        if (records.Count == 0)
        {
            SetProfileStatus("No chart positions to upload");
            yield break;
        }
        yield return Send(words, records, () =>
        {
            // Another week may have ended meanwhile, or another career be open.
            if (career == Db && career.IsOpen)
                career.Execute("UPDATE chart_upload_queue SET synced = 1 WHERE synced = 0 AND id <= ?", last);
        });
    }

    /// <summary>The backend knows a region's digital sales, and all sales of the world.</summary>
    private static string PositionsOn(ChartPosition chart, string kind, string formats)
    {
        string Sum(string figure) => ChartPosition.Sum(chart.Scope, region => $"COALESCE({figure}{region}, 0)");
        var (sales, physical) = (Sum("SalesLW"), Sum("PhysicalLW"));
        if (ChartPosition.IsWorld(chart.Scope))
            (sales, physical) = ($"{sales} + {physical}", "0");
        return $"""
            SELECT ?1, CAST(DiscID AS TEXT), '{chart.Scope}', '{kind}', COALESCE({chart.Weeks}, 1), {chart.ThisWeek},
                {Sum("StreamsLW")}, {sales}, Wks, ?2, 0, {physical}
            FROM Discs WHERE Player = 1 AND DiscFormat IN ({formats}) AND {chart.ThisWeek} BETWEEN 1 AND {LowestPlace}
            """;
    }
}
