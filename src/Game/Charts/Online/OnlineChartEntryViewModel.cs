using System.Windows.Input;

namespace KEL;

/// <summary>One row of a chart that all players share.</summary>
public sealed class OnlineChartEntryViewModel : Observable, IPodiumEntry
{
    public bool IsExpanded { get; set => Change(ref field, value); }

    /// <summary>The artist as they look in their own game, once it is drawn.</summary>
    public ImageSource? AvatarSource { get; set => Change(ref field, value); }

    public int CurrentRank { get; init; }

    /// <summary>0 for one that wasn't on the chart before.</summary>
    public int LastWeekRank { get; init; }

    /// <summary>"up", "down", "same", "new" or "re-entry"; anything else tells nothing.</summary>
    public string? Movement { get; init; }

    /// <summary>The artist's name on a chart of artists.</summary>
    public string SongTitle { get; init; } = "";

    /// <summary>The genre on a chart of artists.</summary>
    public string ArtistName { get; init; } = "";

    public string Username { get; init; } = "";
    public string Genre { get; init; } = "";
    public string Format => "";
    public bool IsArtist { get; init; }
    public string? CoverArtUrl { get; init; }

    /// <summary>What the chart goes by.</summary>
    public string SalesDisplay { get; init; } = "";

    /// <summary>How long it has been out, or on the chart.</summary>
    public string TimeDisplay { get; init; } = "";

    /// <summary>What the opened row tells.</summary>
    public IReadOnlyList<ChartFact> Places { get; init; } = [];

    public IReadOnlyList<ChartFact> Figures { get; init; } = [];

    /// <summary>What it was made from.</summary>
    public object? Record { get; init; }

    /// <summary>The entry comes from this career.</summary>
    public bool IsPlayerEntry { get; init; }

    public ICommand? ToggleExpandCommand { get; private set; }

    public string Detail => string.Join(" • ", new[] { ArtistName, Username }.Where(name => name != ""));
    public bool Rises => Movement == "up";
    public bool Falls => Movement == "down";
    public bool IsNew => Movement is "new" or "re-entry";

    public string MovementText => Movement switch
    {
        "up" => "▲ " + Moved,
        "down" => "▼ " + Moved,
        "same" => "━",
        "new" => "NEW",
        "re-entry" => "RE",
        _ => "",
    };

    private string Moved => LastWeekRank < 1 || LastWeekRank == CurrentRank ? "" : $"{Math.Abs(LastWeekRank - CurrentRank)}";

    /// <summary>Pressing a row opens it and closes the one that was open.</summary>
    public static IReadOnlyList<OnlineChartEntryViewModel> Listed(IEnumerable<OnlineChartEntryViewModel> entries)
    {
        var all = entries.ToList();
        foreach (var entry in all)
        {
            entry.ToggleExpandCommand = new DelegateCommand(() =>
        {
            var opens = !entry.IsExpanded;
            foreach (var other in all)
                other.IsExpanded = false;
            entry.IsExpanded = opens;
        });
        }

        return all;
    }

    public static bool IsOwn(string? gameId) => !string.IsNullOrEmpty(gameId) && gameId == Attributes.gameID;

    public static string TitleOf(string? title, bool isDeluxe, string? alias) => isDeluxe && !string.IsNullOrEmpty(alias) ? $"{title} ({alias})" : title ?? "";

    /// <summary>An entry's way on the chart.</summary>
    /// <param name="time">How the chart counts: "Weeks on chart".</param>
    public static IReadOnlyList<ChartFact> PlacesOf(int last, int peak, int periods, string time) =>
        [new(last < 1 ? "-" : $"{last}", "Last"), new(peak < 1 ? "-" : $"{peak}", "Peak"), new($"{periods}", time)];

    /// <summary>None where nothing was counted.</summary>
    public static IReadOnlyList<ChartFact> FiguresOf(long sold, long streamed, long allSold, long allStreamed) =>
        sold == 0 && streamed == 0 && allSold == 0 && allStreamed == 0 ? [] :
        [
            new(ShortNumber.Streams(sold), "Sales"), new(ShortNumber.Streams(streamed), "Streams"),
            new(ShortNumber.Streams(allSold), "All sales"), new(ShortNumber.Streams(allStreamed), "All streams"),
        ];
}
