namespace KEL;

/// <summary>What one release or track achieved on one chart.</summary>
public sealed class ChartHistoryEntryViewModel(ChartHistoryRow row)
{
    public string SongTitle { get; } = row.Title ?? "";
    public string ArtistName { get; } = row.Artist ?? "";
    public string Genre { get; } = row.Genre ?? "";
    public string Format { get; } = row.DiscFormat ?? "";
    public int PeakPosition => row.ChartPeak;
    public int WeeksAtPeak => row.PeakWks;
    public int WeeksOnChart => row.ChartWk;
    public long TotalSales => (long)row.tTotal;

    /// <summary>The debut's year is one of the calendar, not of the career.</summary>
    public bool HasRealYear { get; init; }

    /// <summary>The chart comes out every day.</summary>
    public bool IsDaily { get; init; }

    public string DebutDisplay => row.weekRelease < 1 || row.yearRelease < 1 ? "-"
        : $"{row.weekRelease} / {(HasRealYear ? row.yearRelease : GameCalendar.RealYear(row.yearRelease))}";
    public string PeakPositionDisplay => WeeksAtPeak < 1 ? $"{PeakPosition}" : $"{PeakPosition} ({WeeksAtPeak})";
    public string Detail => $"{WeeksOnChart} {(IsDaily ? "d" : "wk")} on the chart" + (DebutDisplay == "-" ? "" : (HasRealYear ? " • first charted in week " : " • out in week ") + DebutDisplay)
        + (ArtistName == GameManager.bandName ? "" : " • " + ArtistName);

    public string SalesDisplay => ShortNumber.Units(TotalSales);
}
