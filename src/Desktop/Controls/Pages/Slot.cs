namespace KEL.Desktop;

using Avalonia;
using Avalonia.Animation;
using Avalonia.Animation.Easings;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.Media;
using Avalonia.Styling;
using Avalonia.VisualTree;

/// <summary>
/// Shows the view of whatever object it holds; a new one comes in with a short movement.
/// With <see cref="IsDialog"/> a <see cref="DialogCard"/> stands on a scrim; other views fill the screen.
/// </summary>
public class Slot : Panel
{
    public static readonly StyledProperty<object?> ModelProperty = AvaloniaProperty.Register<Slot, object?>(nameof(Model));
    public static readonly StyledProperty<bool> IsDialogProperty = AvaloniaProperty.Register<Slot, bool>(nameof(IsDialog));

    private static readonly Animation Appear = Entrance(new KeyFrame { Cue = new Cue(0), Setters = { new Setter(OpacityProperty, 0.0) } });
    private static readonly Animation Rise = Entrance(new KeyFrame { Cue = new Cue(0), Setters = { new Setter(TranslateTransform.YProperty, 16.0) } });

    public object? Model { get => GetValue(ModelProperty); set => SetValue(ModelProperty, value); }
    public bool IsDialog { get => GetValue(IsDialogProperty); set => SetValue(IsDialogProperty, value); }

    private ItemsControl[] dayLines = [];

    internal Control? View { get; private set; }

    /// <summary>It stands on a scrim; what lies behind stays in sight.</summary>
    internal bool IsCard { get; private set; }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == ModelProperty)
            Show(change.NewValue is null ? null : ViewFinder.For(change.NewValue));
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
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
            // What a running week brings stops its days, which stay in sight above.
            var isOfWeek = GameManager.currentState == GameManager.State.Loading;
            Children.Add(new Border { Background = isOfWeek ? Brushes.Transparent : Look.Brush("Scrim") });
            view.Classes.Add(isOfWeek ? "ofWeek" : "ofPage");
        }
        FindDayLines();
        Children.Add(IsCard ? new Column { Child = view } : view);

        // What lies behind a dialog can't be reached by keyboard either.
        if (IsDialog)
            KeyboardNavigation.SetTabNavigation(view, KeyboardNavigationMode.Cycle);
        if (TopLevel.GetTopLevel(this) is null)
            return;
        _ = Appear.RunAsync(this);
        _ = Rise.RunAsync(view);
        MainWindow.Hold(view);
    }

    private void ForgetDayLines()
    {
        LayoutUpdated -= LeaveRoom;
        foreach (var list in dayLines)
            list.Opacity = 1;
        dayLines = [];
    }

    /// <summary>Below a card stand the week's last lines: those of a tour until it has ended, the week's own from then on.</summary>
    private void FindDayLines()
    {
        ForgetDayLines();
        if (View?.Classes.Contains("ofWeek") != true || TopLevel.GetTopLevel(this) is not { } window)
            return;
        dayLines = [.. window.GetVisualDescendants().OfType<ItemsControl>().Where(list => list.Classes.Contains("dayLines"))];
        LayoutUpdated += LeaveRoom;
        LeaveRoom(this, EventArgs.Empty);
    }

    /// <summary>They have all the room they need, as long as the card has two thirds of the window. Where they follow the days, the card takes their place.</summary>
    private void LeaveRoom(object? sender, EventArgs change)
    {
        if (View is null || Array.Find(dayLines, list => list.IsEffectivelyVisible) is not { Bounds.Height: > 0 and var height } lines || TopLevel.GetTopLevel(this) is not { } window)
            return;
        var isBelow = DockPanel.GetDock(lines) != Dock.Top;
        lines.Opacity = isBelow || !View.IsVisible ? 1 : 0;
        View.Margin = new Thickness(20, 52, 20, isBelow ? 120 + Math.Min(height, window.Height / 3 - 110) : 110);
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
