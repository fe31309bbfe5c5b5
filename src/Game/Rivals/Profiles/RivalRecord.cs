namespace KEL;

/// <summary>A released record of another act, archived or not.</summary>
internal sealed class RivalRecord
{
    public int DiscID { get; set; }
    public string? Title { get; set; }
    public string? DiscFormat { get; set; }
    public string? Genre { get; set; }
    public int? yearRelease { get; set; }

    /// <summary>The best place on any chart; 0 for a record that never charted.</summary>
    public int BestPeak { get; set; }

    public bool IsCharting { get; set; }
    public long Streams { get; set; }
    public long Sales { get; set; }

    /// <summary>The newest first.</summary>
    public static List<RivalRecord> Of(string act) => Db.Query<RivalRecord>($"""
        SELECT DiscID, Title, DiscFormat, Genre, yearRelease, {ChartPosition.BestEver(ChartPosition.OfDisc)} AS BestPeak,
            ({ChartPosition.Each(scope => $"COALESCE(ChartTW{scope}, 0) > 0", " OR ")}) AS IsCharting,
            {Market.SumOf("TotalStreams")} AS Streams, {Market.SumOf("TotalSales", "PhysicalTotal")} AS Sales
        FROM AllDiscs WHERE Artist = ? AND Released = 1 ORDER BY yearRelease DESC, WkRelease DESC, DiscID DESC
        """, act);
}
