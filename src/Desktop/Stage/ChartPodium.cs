/*
 * Shows the first three entries of a chart on a stage, each with a sleeve and a number. Setting
 * Chart hands the entries to the sleeves and picks the stage's Step by the player's own place.
 */
using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>The first three of a chart, each on their own record. The player looks up from below until they are among them.</summary>
public sealed class ChartPodium : Stage
{
    public static readonly StyledProperty<IReadOnlyList<IPodiumEntry>?> ChartProperty =
        AvaloniaProperty.Register<ChartPodium, IReadOnlyList<IPodiumEntry>?>(nameof(Chart));

    private readonly Part[] sleeves = [Sleeve(), Sleeve(), Sleeve()];

    public ChartPodium()
    {
        (Place, People, Company) = ("chart-podium", [], Company.Together);
        Parts.AddRange([.. sleeves,
            .. sleeves.Select((_, place) => In("numbers", new Scaled { Child = new TextBlock { Classes = { "strong" }, Text = $"{place + 1}" } }))]);
    }

    public IReadOnlyList<IPodiumEntry>? Chart { get => GetValue(ChartProperty); set => SetValue(ChartProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != ChartProperty)
            return;
        // Places that the chart doesn't fill get null, so no earlier entry stays behind.
        for (var place = 0; place < sleeves.Length; place++)
            sleeves[place].Of = Chart?.ElementAtOrDefault(place);
        // Counts the entries before the player's. Second place gives 1 + 1 = 2 and "own.2"; nobody
        // among three gives 4, which is past the limit and leaves Step empty. Without a chart own
        // is null, and the comparison is false.
        var own = Chart?.Take(sleeves.Length).TakeWhile(entry => !entry.IsOwnPlace).Count() + 1;
        Step = own <= Math.Min(sleeves.Length, Chart?.Count ?? 0) ? $"own.{own}" : "";
    }

    private static Part Sleeve() => In("sleeves", new Part { View = "ChartSleeve" });
}
