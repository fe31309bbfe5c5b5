using System.Windows.Input;

namespace KEL;

/// <summary>Only the UK has silver, below gold.</summary>
public enum AwardLevel { None, Gold, Platinum, Diamond, Silver }

/// <summary>One row of a chart.</summary>
public sealed class ChartEntryViewModel : Observable, IPodiumEntry
{
    /// <summary>The row shows its weekly figures.</summary>
    public bool IsExpanded { get; set => Change(ref field, value); }

    public int CurrentRank { get; init; }

    /// <summary>0 for a new entry.</summary>
    public int LastWeekRank { get; init; }

    public int PeakRank { get; init; }
    public int WeeksAtPeak { get; init; }
    public int WeeksOnChart { get; init; }
    public double Points { get; init; }

    /// <summary>The artist's name on the artists chart.</summary>
    public string SongTitle { get; init; } = "";

    /// <summary>The genre on the artists chart.</summary>
    public string ArtistName { get; init; } = "";

    public string Genre { get; init; } = "";
    public string Format { get; init; } = "";
    public bool IsArtist { get; init; }
    public AwardLevel AwardLevel { get; init; }
    public bool IsPlayerEntry { get; init; }
    public bool IsOwnPlace => (IsArtist ? SongTitle : ArtistName) == GameManager.bandName;

    /// <summary>Of somebody else's with a song by the player.</summary>
    public string Mark { get; set; } = "";

    public string? CoverArtUrl => null;

    public int WeeklySalesChange { get; init; }
    public long WeeklyStreamsChange { get; init; }
    public float WeeklyRadioAudienceChangeMillions { get; init; }
    public long TotalSales { get; init; }

    /// <summary>A chart of streams knows of no copies.</summary>
    public bool HasSales { get; init; } = true;

    public ICommand? ToggleExpandCommand { get; set; }

    public string WeeklySalesDisplay => $"{Math.Abs(WeeklySalesChange):N0} Sales";
    public string WeeklyStreamsDisplay => ShortNumber.Units(Math.Abs(WeeklyStreamsChange)) + " Streams";
    public string WeeklyRadioDisplay => $"{Math.Abs(WeeklyRadioAudienceChangeMillions):0.0}M Radio Audience";
    public bool HasWeeklyRadioAudience => WeeklyRadioAudienceChangeMillions != 0;
    public string TotalSalesDisplay => $"Total Sales: {TotalSales:N0}";

    /// <summary>What the opened row tells: figures, each with its word.</summary>
    public IReadOnlyList<ChartFact> Facts => field ??=
    [
        new(PeakRankDisplay["Peak ".Length..], "Peak"),
        .. HasSales ? [new ChartFact(ShortNumber.Count(Math.Abs(WeeklySalesChange)), "Sales")] : Array.Empty<ChartFact>(),
        new(ShortNumber.Count(Math.Abs(WeeklyStreamsChange)), "Streams"),
        .. HasWeeklyRadioAudience ? [new ChartFact($"{Math.Abs(WeeklyRadioAudienceChangeMillions):0.#}M", "Radio")] : Array.Empty<ChartFact>(),
        .. HasSales ? [new ChartFact(ShortNumber.Count(TotalSales), "All sales")] : Array.Empty<ChartFact>(),
    ];

    public string PointsDisplay => ShortNumber.Points(Points);

    public string WeeksDisplay => WeeksOnChart + " wk";
    public RankMove Move => new(CurrentRank, LastWeekRank);
    public string RankChangeDisplay => Move.ToString();

    public string PeakRankDisplay => WeeksAtPeak < 1 ? $"Peak {PeakRank}" : $"Peak {PeakRank} ({WeeksAtPeak})";
    public bool HasAward => AwardLevel != AwardLevel.None;
}

public sealed record ChartFact(string Figure, string Word);
