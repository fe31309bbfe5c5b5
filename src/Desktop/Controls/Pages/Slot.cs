using Avalonia;
using Avalonia.Animation;
using Avalonia.Animation.Easings;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.Media;
using Avalonia.Styling;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>
/// Shows the view of whatever object it holds; a new one comes in with a short movement.
/// With <see cref="IsDialog"/> a <see cref="DialogCard"/> stands on a scrim; other views fill the screen.
/// </summary>
public class Slot : Panel
{
    public static readonly StyledProperty<object?> ModelProperty = AvaloniaProperty.Register<Slot, object?>(nameof(Model));
    public static readonly StyledProperty<bool> IsDialogProperty = AvaloniaProperty.Register<Slot, bool>(nameof(IsDialog));

    private static readonly Animation appear = Entrance(new KeyFrame { Cue = new Cue(0), Setters = { new Setter(OpacityProperty, 0.0) } });
    private static readonly Animation rise = Entrance(new KeyFrame { Cue = new Cue(0), Setters = { new Setter(TranslateTransform.YProperty, 16.0) } });

    public object? Model { get => GetValue(ModelProperty); set => SetValue(ModelProperty, value); }
    public bool IsDialog { get => GetValue(IsDialogProperty); set => SetValue(IsDialogProperty, value); }

    /// <summary>Between a card and what stands above it.</summary>
    private const double Gap = 12;

    private Control? days, doing, evenings;
    private Control[] dayLines = [];

    internal Control? View { get; private set; }

    /// <summary>The view is a card on a scrim; what lies behind stays in sight.</summary>
    internal bool IsCard { get; private set; }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != ModelProperty)
            return;
        if (change.OldValue is { } left && View is { } old)
            Bookmarks.Leave(left, old);
        Show(change.NewValue is null ? null : ViewFinder.For(change.NewValue));
        if (change.NewValue is { } shown && View is { } view)
            Bookmarks.Return(shown, view);
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        if (IsCard && View is { } card)
            Settle(card);
        FindDayLines();
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        ForgetDayLines();
    }

    private void Show(Control? view)
    {
        View?.PropertyChanged -= Follow;
        Children.Clear();
        Background = null;
        View = view;
        ForgetDayLines();
        RaiseEvent(new RoutedEventArgs(Layers.ChangedEvent));
        if (view is null)
            return;
        view.PropertyChanged += Follow;
        IsCard = IsDialog && view is not Page && Model is not IFullScreenDialog && !view.Classes.Contains("full");
        if (IsCard)
        {
            Children.Add(new Border());
            Settle(view);
        }
        FindDayLines();
        Children.Add(IsCard ? new Column { Child = view } : view);

        // What lies behind can't be reached by keyboard either, so Tab begins anew at the end.
        if (Model is not HomeScreen)
            KeyboardNavigation.SetTabNavigation(view, KeyboardNavigationMode.Cycle);
        if (TopLevel.GetTopLevel(this) is null)
            return;
        _ = appear.RunAsync(this);
        _ = rise.RunAsync(view);
        MainWindow.Hold(view);
    }

    /// <summary>What a running week brings stops its days, which stay in sight above. Over a page it is a question like any other.</summary>
    private void Settle(Control card)
    {
        var isOfWeek = GameManager.currentState == GameManager.State.Loading && this.FindAncestorOfType<Layers>() is not { IsHomeInSight: false };
        ((Border)Children[0]).Background = isOfWeek ? Brushes.Transparent : Look.Brush("Scrim");
        card.Classes.Set("ofWeek", isOfWeek);
        card.Classes.Set("ofPage", !isOfWeek);
    }

    private void ForgetDayLines()
    {
        LayoutUpdated -= LeaveRoom;
        foreach (var list in dayLines)
            list.Opacity = 1;
        days?.Classes.Remove("up");
        evenings?.ClearValue(MarginProperty);
        evenings?.ClearValue(OpacityProperty);
        (days, doing, evenings, dayLines) = (null, null, null, []);
    }

    /// <summary>Below a card stand the week's last lines: those of a tour until it has ended, the week's own from then on.</summary>
    private void FindDayLines()
    {
        ForgetDayLines();
        if (View?.Classes.Contains("ofWeek") != true || TopLevel.GetTopLevel(this) is not { } window)
            return;
        var parts = window.GetVisualDescendants().OfType<Control>().ToArray();
        days = Array.Find(parts, part => part.Classes.Contains("days"));
        days?.Classes.Add("up");
        doing = Array.Find(parts, part => part.Classes.Contains("doing"));
        dayLines = [.. parts.Where(part => part.Classes.Contains("dayLines"))];
        evenings = Array.Find(parts, part => part.Classes.Contains("evenings"));
        LayoutUpdated += LeaveRoom;
        LeaveRoom(this, EventArgs.Empty);
    }

    /// <summary>
    /// The row of days stays above the card. The lines have all the room they need, as long as the card has two thirds of the window;
    /// where they follow the days, the card takes their place. A tour's evenings move up, and the oldest make room; in a narrow window they
    /// would lie across the artist, and wait until the card closes.
    /// </summary>
    private void LeaveRoom(object? sender, EventArgs change)
    {
        if (View is not { } card || days is not { IsEffectivelyVisible: true } || TopLevel.GetTopLevel(this) is not { } window)
            return;
        // Another card that has just closed took the class away.
        if (card.IsVisible)
            days.Classes.Add("up");
        var room = Column.RoomIn(window.ClientSize);
        var zoom = Column.Zoom(room);
        // Nothing is read below the card where what is being done follows the days.
        var (top, foot) =
            (BottomOf(days) + Gap - Column.In(room).Top / zoom, doing is not null && DockPanel.GetDock(doing) == Dock.Top ? 34.0 : 110.0);
        if (evenings is { IsEffectivelyVisible: true } && doing is not null)
        {
            // The tour's evenings end above what is being done.
            var end = BottomOf(doing) - doing.Bounds.Height - doing.Margin.Top;
            evenings.Margin = new Thickness(0, 0, 0, card.IsVisible ? Math.Max(end - card.Bounds.Top + Gap, 0) : 0);
            evenings.Opacity = card.IsVisible && !Column.IsWide(room) ? 0 : 1;
        }
        else if (Array.Find(dayLines, list => list.IsEffectivelyVisible) is { Bounds.Height: > 0 and var height } lines)
        {
            // A tour's end is told beside the artist: there the lines make room.
            var isBelow = DockPanel.GetDock(lines) != Dock.Top && card.DataContext is not TourReport;
            lines.Opacity = isBelow || !card.IsVisible ? 1 : 0;
            foot = isBelow ? 120 + Math.Min(height, room.Height / zoom / 3 - 110) : foot;
        }
        card.Margin = new Thickness(20, top, 20, foot);

        double BottomOf(Control part) => Math.Round((part.TranslatePoint(new Point(0, part.Bounds.Height), this)?.Y ?? 0) / zoom);
    }

    private void Follow(object? sender, AvaloniaPropertyChangedEventArgs change)
    {
        if (change.Property != IsVisibleProperty)
            return;
        Background = null;
        LeaveRoom(this, EventArgs.Empty);
        RaiseEvent(new RoutedEventArgs(Layers.ChangedEvent));
    }

    private static Animation Entrance(KeyFrame from) => new() { Duration = TimeSpan.FromMilliseconds(200), Easing = new CubicEaseOut(), Children = { from } };
}
