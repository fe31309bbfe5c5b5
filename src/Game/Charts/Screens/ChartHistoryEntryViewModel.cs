using System.Globalization;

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

    public string DebutDisplay => row.weekRelease < 1 || row.yearRelease < 1 ? "-" : $"{row.weekRelease} / {UIMaster.ConvertGameYearToRealYear(row.yearRelease)}";
    public string PeakPositionDisplay => WeeksAtPeak < 1 ? $"{PeakPosition}" : $"{PeakPosition} ({WeeksAtPeak})";
    public string Detail => $"{WeeksOnChart} wk" + (DebutDisplay == "-" ? "" : " • " + DebutDisplay) + (ArtistName == GameManager.bandName ? "" : " • " + ArtistName);

    public string SalesDisplay => TotalSales switch
    {
        >= 1_000_000_000 => (TotalSales / 1e9).ToString("F2", CultureInfo.InvariantCulture) + "B",
        >= 1_000_000 => (TotalSales / 1e6).ToString("F2", CultureInfo.InvariantCulture) + "M",
        >= 1_000 => (TotalSales / 1e3).ToString("F1", CultureInfo.InvariantCulture) + "K",
        _ => TotalSales.ToString("N0", CultureInfo.InvariantCulture)
    };
}
