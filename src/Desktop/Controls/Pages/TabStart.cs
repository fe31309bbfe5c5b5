using Avalonia;
using Avalonia.Controls;
using Avalonia.Threading;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>Begins whatever a page shows by turns (a tab, a playlist) at its top, or where what the artist wears or lives in is in sight.</summary>
public sealed class TabStart : Control
{
    public static readonly StyledProperty<string?> TabProperty = AvaloniaProperty.Register<TabStart, string?>(nameof(Tab));

    /// <summary>How much of a page's foot is dim.</summary>
    internal const double Dim = 48;

    public string? Tab { get => GetValue(TabProperty); set => SetValue(TabProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == TabProperty)
            Dispatcher.UIThread.Post(Begin, DispatcherPriority.Background);
    }

    private void Begin()
    {
        if (this.FindAncestorOfType<ScrollViewer>() is not { } page)
            return;
        page.ScrollToHome();
        // A scene above the list shows the home already, and would be scrolled away.
        if (DataContext is Home && this.FindAncestorOfType<Page>() is { Above: > 0 })
            return;
        if (page.GetVisualDescendants().OfType<Button>().FirstOrDefault(tile => tile.DataContext is DressingOption { IsSelected: true } or HomeRow { IsOn: true }) is { } chosen)
            chosen.BringIntoView(new Rect(chosen.Bounds.Size).Inflate(new Thickness(0, 0, 0, Dim)));
    }
}
