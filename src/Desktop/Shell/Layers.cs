using Avalonia;
using Avalonia.Controls;
using Avalonia.Interactivity;
using Avalonia.LogicalTree;
using Avalonia.Media;
using Avalonia.Threading;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>
/// All that a window shows, one above the other, the stage at the back. It knows which page is in front: whoever comes,
/// goes or changes tells it by <see cref="ChangedEvent"/>.
/// </summary>
public class Layers : Panel
{
    public static readonly RoutedEvent<RoutedEventArgs> ChangedEvent = RoutedEvent.Register<Layers, RoutedEventArgs>("Changed", RoutingStrategies.Bubble);

    private bool willFollow;

    /// <summary>Something may have come to the front, or gone from there. Nothing has been pressed since.</summary>
    internal event Action? Followed;

    public Layers()
    {
        Children.Add(Stage);
        AddHandler(ChangedEvent, (_, _) => Change());
    }

    internal StageLayer Stage { get; } = new();

    private Size Room => Column.RoomIn(Bounds.Size);

    /// <summary>Nothing but cards lies over home.</summary>
    internal bool IsHomeInSight => Screens(this).LastOrDefault() is { Holder: { } front } && StageLayer.IsHome(front);

    /// <summary>Follows once, before the next picture, however many things change together.</summary>
    internal void Change()
    {
        if (willFollow)
            return;
        willFollow = true;
        Dispatcher.UIThread.Post(Follow, DispatcherPriority.Normal);
    }

    protected override Size MeasureOverride(Size window)
    {
        var room = Column.RoomIn(window);
        (RenderTransformOrigin, RenderTransform) = (RelativePoint.TopLeft, room == window ? null : new ScaleTransform(window.Width / room.Width, window.Height / room.Height));
        return base.MeasureOverride(room);
    }

    protected override Size ArrangeOverride(Size window)
    {
        base.ArrangeOverride(Column.RoomIn(window));
        return window;
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != BoundsProperty || TopLevel.GetTopLevel(this) is not { } window)
            return;
        window.Classes.Set("low", Column.IsLow(Room));
        if (window.Classes.Contains("wide") == Column.IsWide(Room))
            return;
        var isWide = Column.IsWide(Room);
        window.Classes.Set("wide", isWide);
        (window.Resources["IsWide"], window.Resources["IsNarrow"]) = (isWide, !isWide);
        Change();
    }

    private void Follow()
    {
        willFollow = false;
        var screens = Screens(this).ToArray();
        var isStageOpen = screens is [.., (_, var front)]
            && (front is Page { Stage.TakesPresses: true } || front.GetLogicalDescendants().Any(part => part is Stage { TakesPresses: true }));
        foreach (var (holder, screen) in screens)
        {
            screen.Classes.Set("covered", Column.IsWide(Room) && screen != screens[^1].View);
            // A view in which a page has opened meanwhile was itself the screen before.
            if (holder is Slot { View: { } whole } && whole != screen)
                whole.Classes.Remove("covered");
            // Presses beside a page end there: nothing half done is lost by a stray one.
            if (holder is Slot slot)
                slot.Background = slot.Model is HomeScreen || isStageOpen ? null : Brushes.Transparent;
        }
        Stage.Follow(Column.IsWide(Room), [.. screens.Select(screen => screen.Holder).Distinct()], screens is [.., (_, Page { IsBroad: true })]);
        Followed?.Invoke();
    }

    /// <summary>What fills the screen or its column, the one in front last. A view may hold several pages, one above the other.</summary>
    private static IEnumerable<(Control Holder, Control View)> Screens(Visual within) =>
        within.GetVisualChildren().Where(part => part.IsVisible).SelectMany(part => part switch
        {
            Slot { View: { IsVisible: true } view, IsCard: false } slot => Pages(view).DefaultIfEmpty(view).Select(page => ((Control)slot, page)),
            Page page => [(page, page)],
            Slot or StageLayer => [],
            _ => Screens(part),
        });

    private static IEnumerable<Control> Pages(Control view) => view is Page ? [view]
        : view is Panel panel ? panel.Children.Where(part => part is Page { IsVisible: true })
        : [];
}
