using System.Windows.Input;

namespace KEL;

/// <summary>A release as the discography shows it.</summary>
/// <param name="standing">Its best place this week; none while it isn't on any chart.</param>
public abstract class ReleaseModel(DiscographyRow row, ChartStanding? standing) : IHasCover
{
    /// <summary>Said of a remaster that waits for the player to release it.</summary>
    internal const string NoDate = "Not released yet";

    public int DiscID => row.DiscID;
    public string Title { get; } = row.Title ?? "";
    public string Artist { get; } = row.Artist ?? "";
    public string Genre { get; } = row.Genre ?? "";
    public string Format { get; } = row.DiscFormat ?? "";

    /// <summary>The absolute week of the release, by which releases are ordered; what has no date yet is the newest.</summary>
    public int ReleaseDate => HasDate ? row.WkRelease : int.MaxValue;

    public int ReleaseWeek => row.weekRelease;

    /// <summary>A game year.</summary>
    public int ReleaseYear => row.yearRelease;

    public long TotalStreams => row.TotalStreams;
    public long TotalSales => row.TotalSales;
    public ChartStanding? Standing => standing;

    public int Year { get; } = GameCalendar.RealYear(row.yearRelease);
    public string DateText => HasDate ? $"Week {ReleaseWeek}, {Year}" : NoDate;
    public string Place => standing is null ? "" : "#" + standing.Position;
    public string Streams => row.Released ? UIMaster.ConvertNumberToShortFormat(TotalStreams) : "";
    public ICommand Open { get; } = new DelegateCommand(() => ReleaseInfov2.Open(row.Title ?? "", row.DiscFormat == "Single" ? "Single" : "Album", row.DiscID));
    public string Detail => $"{(Artist == GameManager.bandName ? Format : Artist)} • {When}";

    private string When => row.Released ? $"{Year}" : HasDate ? $"out in week {ReleaseWeek}" : "not released yet";
    private bool HasDate => row.Released || row.ReleaseDateUnix > 0;

    protected string CoverPath => GridUtil.GetDiscCoverPath(DiscID);
}

/// <summary>An album, an EP or a deluxe edition, with the singles taken from it.</summary>
public sealed class AlbumModel(DiscographyRow row, ChartStanding? standing, List<SingleModel> singles) : ReleaseModel(row, standing)
{
    private const int ThumbnailCount = 4;

    public string AlbumTitle => Title;
    public IReadOnlyList<SingleModel> Singles => singles;

    /// <summary>The first singles; with too many of them the last place leads to the rest.</summary>
    public IReadOnlyList<SingleModel> Thumbnails => [.. singles.Take(singles.Count > ThumbnailCount ? ThumbnailCount - 1 : ThumbnailCount)];

    public IReadOnlyList<SingleModel> MoreSingles => [.. singles.Skip(Thumbnails.Count)];
    public string MoreSinglesText => "+" + MoreSingles.Count;
}

public sealed class SingleModel(DiscographyRow row, ChartStanding? standing) : ReleaseModel(row, standing)
{
}

/// <summary>One row of the list: an album or a single.</summary>
public record ListItemModel(AlbumModel? Album, SingleModel? Single)
{
    public bool IsAlbum => Album is not null;
    public ReleaseModel Release => (ReleaseModel?)Album ?? Single!;
}

/// <summary>One cell of the grid.</summary>
public sealed record AlbumCellModal(AlbumModel? Album, SingleModel? Single) : ListItemModel(Album, Single)
{
    public bool IsExpandable => Album is { Singles.Count: > 0 };
}

/// <summary>What the discography reads of a disc.</summary>
public sealed class DiscographyRow
{
    public int DiscID { get; set; }
    public int Vers { get; set; }
    public string? Title { get; set; }
    public string? Artist { get; set; }
    public string? Genre { get; set; }
    public string? DiscFormat { get; set; }
    public bool Released { get; set; }
    public int WkRelease { get; set; }
    public int weekRelease { get; set; }
    public int yearRelease { get; set; }
    public long ReleaseDateUnix { get; set; }
    public long TotalStreams { get; set; }
    public long TotalSales { get; set; }
}
