namespace KEL;

/// <summary>The title of a release, with what the charts make of a remix.</summary>
public sealed partial class ReleaseInfov2
{
    private const string Guests = " feat. ";
    private const string Deluxe = " (Deluxe Edition)";

    private static readonly string remixOfDisc = """
        FROM SongRemixes r JOIN AllDiscs d ON d.DiscID = ? AND d.DiscFormat = 'Single'
        WHERE (r.remixSongId IN (SELECT SongID FROM AllSongsDiscs WHERE DiscID = d.DiscID)
            OR r.remixSongId IN (SELECT SongID FROM AllSongs WHERE Band = d.Artist AND Song = d.Title))
        """;

    /// <summary>A star for a single whose remix counts in the chart entry of its original.</summary>
    public static string GetRemixChartTitleMarker(int DiscID)
    {
        try
        {
            return Career.ExecuteScalar<int>($"SELECT COUNT(*) {remixOfDisc} AND r.countsTowardOriginal = 1", DiscID) > 0 ? "*" : "";
        }
        catch (DatabaseException failure)
        {
            Log.Warn($"[ReleaseInfov2] Could not load remix chart marker for DiscID={DiscID}: {failure.Message}");
            return "";
        }
    }

    public static string GetRemixChartTreatmentTitleLine(int DiscID)
    {
        try
        {
            var remix = Career.QueryFirstRecord<RemixChartTreatmentInfo>($"SELECT r.chartTreatment, r.chartTreatmentReason, r.countsTowardOriginal {remixOfDisc} LIMIT 1", DiscID);
            if (string.IsNullOrWhiteSpace(remix?.chartTreatment))
                return "";
            var figures = remix.countsTowardOriginal == 1 ? "Chart position: Combined • Sales and streams: This version" : "Stats: Tracked as separate chart entry";
            var reason = string.IsNullOrWhiteSpace(remix.chartTreatmentReason) ? "" : $"\n<size=22>Reason: {remix.chartTreatmentReason}</size>";
            return $"\n<size=24>Chart Treatment: {remix.chartTreatment}</size>\n<size=22>{figures}</size>{reason}";
        }
        catch (DatabaseException failure)
        {
            Log.Warn($"[ReleaseInfov2] Could not load remix chart treatment for DiscID={DiscID}: {failure.Message}");
            return "";
        }
    }

    /// <summary>The title; guests and the edition stand smaller below it.</summary>
    private static string TitleOf(Discs disc, string shownTitle, string format)
    {
        var marker = GetRemixChartTitleMarker(disc.DiscID);
        var guests = format == "Single" ? shownTitle.IndexOf(Guests, StringComparison.Ordinal) : -1;
        var title = guests < 0 ? disc.Title + marker : $"{shownTitle[..guests]}{marker}\n<size=28>{shownTitle[guests..].Trim()}</size>";
        return title.Replace(Deluxe, $"\n<size=42>{Deluxe.Trim()}</size>");
    }

    private static string FactsOf(Discs disc, string format, int year) => $"{disc.Genre} <sprite=0> {format} <sprite=0> {year}{GetRemixChartTreatmentTitleLine(disc.DiscID)}";

    private sealed class RemixChartTreatmentInfo
    {
        public string? chartTreatment { get; set; }
        public string? chartTreatmentReason { get; set; }
        public int countsTowardOriginal { get; set; }
    }
}
