using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>The hall of a streaming platform: pillars with numbers, and a wall of records on which only the player's are lit.</summary>
public sealed class HallOfCovers : Stage
{
    public static readonly StyledProperty<PlatformHall?> HallProperty = AvaloniaProperty.Register<HallOfCovers, PlatformHall?>(nameof(Hall));

    private const double Dimmed = 0.35, Side = 200;

    public HallOfCovers() => (Place, Company) = ("hall-of-covers", Company.Together);

    public PlatformHall? Hall { get => GetValue(HallProperty); set => SetValue(HallProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != HallProperty || Hall is not { } hall)
            return;
        Parts.Clear();
        Parts.AddRange([
            .. hall.Others.Select(disc => Cover(disc, "covers", Dimmed)),
            .. hall.Own.Select(disc => Cover(disc, "own", 1)),
            .. hall.Numbers.Select((number, i) => Number(number, isOwn: i == hall.Numbers.Count - 1)),
        ]);
    }

    /// <summary>Seen from the side a cover is narrower, not cut.</summary>
    private static Scaled Cover(GeneralDiscItemModel disc, string area, double light) => In(area, new Scaled
    {
        Stretch = Stretch.Fill, Opacity = light,
        Child = new CoverView { Width = Side, Height = Side, Of = disc },
    });

    /// <summary>In a narrow window the page's title lies over the player's own number.</summary>
    private static Scaled Number(string number, bool isOwn)
    {
        var text = new TextBlock { Classes = { "strong" }, Text = number };
        text.Classes.Set("beside", isOwn);
        return In("numbers", new Scaled { Child = text, Opacity = isOwn ? 1 : 0.6 });
    }
}
