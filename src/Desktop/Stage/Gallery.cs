using System.Collections;
using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>A set of whose areas one shows as many of a list as it has places, each by the view of this name.</summary>
public sealed class Gallery : Stage
{
    public static readonly StyledProperty<IEnumerable?> ThingsProperty = AvaloniaProperty.Register<Gallery, IEnumerable?>(nameof(Things));

    private const int MostPlaces = 18;

    private readonly List<Part> hung = [];

    public IEnumerable? Things { get => GetValue(ThingsProperty); set => SetValue(ThingsProperty, value); }

    /// <summary>The file's name; to be written before <see cref="Things"/>, as its area is.</summary>
    public string View { get; set; } = "WallCover";

    public string Area { get; set; } = "covers";

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != ThingsProperty)
            return;
        Parts.RemoveAll(hung);
        hung.Clear();
        hung.AddRange((Things?.Cast<object>() ?? []).Take(MostPlaces).Select(thing => In(Area, new Part { View = View, Of = thing })));
        Parts.AddRange(hung);
    }
}
