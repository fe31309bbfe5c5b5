/*
 * Fills the discography half of the profile from the act's released records. LoadReleases runs
 * once, called by LoadProfile during construction, and its properties raise no change notices, so
 * they must be set before a view reads them. The summaries are built from the raw records, the
 * list and the current release from their display versions. Both lists have the same order, so an
 * index into one holds for the other.
 */
namespace KEL;

/// <summary>The act's records, and what they have reached.</summary>
public sealed partial class PublicArtistProfileViewModel
{
    private const string Unavailable = "Release data unavailable";

    /// <summary>The newest first.</summary>
    public IReadOnlyList<PublicArtistReleaseViewModel> Releases { get; private set; } = [];

    public bool HasReleases => Releases.Count > 0;
    public string ReleasesSummaryText { get; private set; } = "No public releases yet";
    public string ChartSummaryText { get; private set; } = "No charting releases yet";
    public string RecentReleaseText { get; private set; } = "No releases yet";
    public string CurrentChartingText { get; private set; } = "No current charting releases";

    /// <summary>What the act is heard with now: the record on the charts, else the newest one.</summary>
    public PublicArtistReleaseViewModel? CurrentRelease { get; private set; }

    /// <summary>
    /// Handles its own database failure, so the rest of the profile stays as LoadProfile has filled
    /// it.
    /// </summary>
    private void LoadReleases()
    {
        try
        {
            var records = RivalRecord.Of(ArtistName);
            // The initial texts already describe an act without records. Going on would fail at
            // Releases[0].
            if (records.Count == 0)
                return;
            Releases = records.ConvertAll(record => new PublicArtistReleaseViewModel(record));
            ReleasesSummaryText = records.Count == 1 ? "1 release" : records.Count + " releases";
            // Takes title and format from the display version, where blanks are already "Untitled"
            // and "Release".
            RecentReleaseText = $"{Releases[0].Title} ({Releases[0].Format})";
            ChartSummaryText = BuildChartSummary(records);
            CurrentChartingText = BuildCurrentChartingText(records);
            // FindIndex gives the newest charting record, or -1 when none charts; Max turns -1
            // into 0, the newest record of all.
            CurrentRelease = Releases[Math.Max(0, records.FindIndex(record => record.IsCharting))];
        }
        catch (DatabaseException failure)
        {
            Log.Warn($"[PublicArtistProfileViewModel] Failed to load releases for '{ArtistName}': {failure.Message}");
            (ReleasesSummaryText, RecentReleaseText, ChartSummaryText, CurrentChartingText) =
                (Unavailable, Unavailable, "Chart data unavailable", "Chart data unavailable");
        }
    }

    private static string BuildChartSummary(List<RivalRecord> records)
    {
        // A peak of 0 means never charted and has to go first, or it would win as the minimum and
        // count as a top 10. Peaks 3, 1, 0 and 12 give "Best peak #1 • 1 #1s • 2 top 10s".
        var peaks = records.Select(record => record.BestPeak).Where(peak => peak > 0).ToList();
        return $"{(peaks.Count == 0 ? "No chart peaks" : "Best peak #" + peaks.Min())} • {peaks.Count(peak => peak == 1)} #1s • {peaks.Count(peak => peak <= 10)} top 10s";
    }

    /// <summary>
    /// With nothing on the charts it returns the property's present value, which is still the
    /// initial text at this point.
    /// </summary>
    private string BuildCurrentChartingText(List<RivalRecord> records) => records.Where(record => record.IsCharting).ToList() switch
    {
        [] => CurrentChartingText,
        [var one] => (string.IsNullOrWhiteSpace(one.Title) ? "A release" : one.Title) + " is charting now",
        var several => several.Count + " releases charting now"
    };
}

/// <summary>
/// Display form of one RivalRecord, with blanks and missing values replaced once in the
/// constructor.
/// </summary>
public sealed class PublicArtistReleaseViewModel
{
    internal PublicArtistReleaseViewModel(RivalRecord record)
    {
        DiscId = record.DiscID;
        Title = string.IsNullOrWhiteSpace(record.Title) ? "Untitled" : record.Title;
        Format = string.IsNullOrWhiteSpace(record.DiscFormat) ? "Release" : record.DiscFormat;
        Genre = record.Genre ?? "";
        // A missing year becomes 0, which ReleaseDate shows as plain "Released".
        Year = record.yearRelease is { } year ? GameCalendar.RealYear(year) : 0;
        PeakText = record.BestPeak < 1 ? "No peak" : "Peak #" + record.BestPeak;
        (StreamsText, SalesText) = (ShortNumber.OnAxis(record.Streams), ShortNumber.OnAxis(record.Sales));
    }

    public int DiscId { get; }
    public string Title { get; }
    public string Format { get; }
    public string Genre { get; }

    /// <summary>0 when nobody remembers.</summary>
    public int Year { get; }

    public string ReleaseDate => Year == 0 ? "Released" : Year.ToString();
    public string PeakText { get; }
    public string StreamsText { get; }
    public string SalesText { get; }
    public string Detail => $"{Format} • {ReleaseDate} • {PeakText}\n{SalesText} sold";
}
