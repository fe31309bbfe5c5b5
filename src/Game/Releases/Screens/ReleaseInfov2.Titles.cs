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
            return Db.ExecuteScalar<int>($"SELECT COUNT(*) {remixOfDisc} AND r.countsTowardOriginal = 1", DiscID) > 0 ? "*" : "";
        }
        catch (DatabaseException failure)
        {
            Log.Warn($"[ReleaseInfov2] Could not load remix chart marker for DiscID={DiscID}: {failure.Message}");
            return "";
        }
    }

    /// <summary>What the star means.</summary>
    public static string GetRemixChartTreatmentTitleLine(int DiscID) =>
        GetRemixChartTitleMarker(DiscID) is { Length: > 0 } marker ? $"\n<size=22>{marker} {RemixChartingService.Note}</size>" : "";

    /// <summary>The title; guests and the edition stand smaller below it.</summary>
    private static string TitleOf(Discs disc, string shownTitle, string format)
    {
        var marker = GetRemixChartTitleMarker(disc.DiscID);
        var guests = format == "Single" ? shownTitle.IndexOf(Guests, StringComparison.Ordinal) : -1;
        var title = guests < 0 ? disc.Title + marker : $"{shownTitle[..guests]}{marker}\n<size=28>{shownTitle[guests..].Trim()}</size>";
        return title.Replace(Deluxe, $"\n<size=42>{Deluxe.Trim()}</size>");
    }

    private static string FactsOf(Discs disc, string format, int year) =>
        $"{disc.Genre} <sprite=0> {format} <sprite=0> {year}{GetRemixChartTreatmentTitleLine(disc.DiscID)}";
}
