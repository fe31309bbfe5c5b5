/*
 * Lets a row be dragged by the pointer and dropped on a control that has a drop command, all by
 * attached properties. Setting a start command on a row makes a DragSampleBehavior, which listens
 * to the row's pointer and holds the state of one drag. While the pointer moves, it has
 * SampleDragAdornerBehavior write the picture's position to the surrounding surface, and asks
 * DropSampleBehavior which place is under the pointer. On release the place's command gets the
 * row's data context, and then the row's end command hears whether it was taken.
 */
using System.Windows.Input;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>Makes the row of a sample something that can be dragged onto a place of a song.</summary>
public sealed class DragSampleBehavior
{
    /// <summary>
    /// Enough along one axis: a way of (2, 2) is still a press, (3, 0) begins a drag.
    /// </summary>
    private const double Threshold = 3;

    /// <summary>Takes the sample, when a drag begins.</summary>
    public static readonly AttachedProperty<ICommand?> StartDragCommandProperty =
        AvaloniaProperty.RegisterAttached<DragSampleBehavior, Control, ICommand?>("StartDragCommand");

    /// <summary>Takes whether a place took the sample.</summary>
    public static readonly AttachedProperty<ICommand?> EndDragCommandProperty =
        AvaloniaProperty.RegisterAttached<DragSampleBehavior, Control, ICommand?>("EndDragCommand");

    private readonly Control row;
    /// <summary>
    /// Where the pointer went down, in the row's coordinates; null once a drag has been tried or
    /// the pointer released.
    /// </summary>
    private Point? pressed;
    private Point offset;
    private bool isDragging;
    /// <summary>
    /// The place now marked as being under the pointer, or null. Change it through Enter, which
    /// keeps the mark in step.
    /// </summary>
    private Control? over;

    static DragSampleBehavior() => StartDragCommandProperty.Changed.AddClassHandler<Control>((row, change) =>
    {
        // A command that replaces another makes no second behavior, which would handle each move
        // twice. The new one still counts, since Move reads the property when a drag begins.
        if (change.OldValue is null)
            _ = new DragSampleBehavior(row);
    });

    /// <summary>
    /// Nobody keeps the instance: the handlers added here tie its life to the row's.
    /// </summary>
    private DragSampleBehavior(Control row)
    {
        this.row = row;
        // The row is a button and would keep these for itself.
        row.AddHandler(InputElement.PointerPressedEvent, (_, e) => pressed = e.GetPosition(row), RoutingStrategies.Tunnel);
        row.AddHandler(InputElement.PointerMovedEvent, Move, RoutingStrategies.Tunnel);
        row.AddHandler(InputElement.PointerReleasedEvent, Release, RoutingStrategies.Tunnel);
        // Capture lost in the middle of a drag ends it as not taken. After an ordinary release End
        // has already run, and this call does nothing.
        row.PointerCaptureLost += (_, _) => End(false);
    }

    public static ICommand? GetStartDragCommand(Control on) => on.GetValue(StartDragCommandProperty);
    public static void SetStartDragCommand(Control on, ICommand? value) => on.SetValue(StartDragCommandProperty, value);
    public static ICommand? GetEndDragCommand(Control on) => on.GetValue(EndDragCommandProperty);
    public static void SetEndDragCommand(Control on, ICommand? value) => on.SetValue(EndDragCommandProperty, value);

    /// <summary>
    /// Has two stages: a press waits until it has gone far enough, then each move carries the
    /// picture along. A pointer that merely passes over matches neither and is left unhandled.
    /// </summary>
    private void Move(object? sender, PointerEventArgs e)
    {
        if (pressed is { } from && !isDragging)
        {
            var way = e.GetPosition(row) - from;
            if (Math.Abs(way.X) < Threshold && Math.Abs(way.Y) < Threshold)
                return;
            // Cleared before the command is asked, so that a refusal holds until the next press
            // instead of being asked for again at each move.
            pressed = null;
            if (GetStartDragCommand(row) is not { } start || !start.CanExecute(row.DataContext))
                return;
            offset = e.GetPosition(row);
            // From here on the row gets the moves wherever the pointer goes. The flag is set only
            // afterwards, so a loss of capture raised by this call can't end the drag.
            e.Pointer.Capture(row);
            isDragging = true;
            Loop.Call(() => start.Execute(row.DataContext));
        }
        if (!isDragging)
            return;
        SampleDragAdornerBehavior.Follow(row, e, offset);
        Enter(DropSampleBehavior.Under(row, e));
        e.Handled = true;
    }

    private void Release(object? sender, PointerReleasedEventArgs e)
    {
        // A press that never became a drag leaves the event unhandled, so the button still clicks;
        // after a drag it is handled, and the button doesn't.
        pressed = null;
        if (!isDragging)
            return;
        e.Handled = true;
        // The order matters: Drop needs the place that End forgets, and End has to run before the
        // capture is given up, or the loss would report a taken sample as not taken.
        End(over is not null && DropSampleBehavior.Drop(over, row.DataContext));
        e.Pointer.Capture(null);
    }

    /// <summary>
    /// The first call of a drag decides; later ones return at once, so the end command runs at most
    /// once for each drag.
    /// </summary>
    private void End(bool isTaken)
    {
        if (!isDragging)
            return;
        isDragging = false;
        Enter(null);
        if (GetEndDragCommand(row) is { } end && end.CanExecute(isTaken))
            Loop.Call(() => end.Execute(isTaken));
    }

    /// <summary>
    /// Null means no place. The old place loses its mark before the new one gets it, so this
    /// behavior marks one at a time.
    /// </summary>
    private void Enter(Control? place)
    {
        if (place == over)
            return;
        over?.SetValue(DropSampleBehavior.IsDragOverProperty, false);
        over = place;
        over?.SetValue(DropSampleBehavior.IsDragOverProperty, true);
    }
}

/// <summary>A place that takes dragged samples.</summary>
public sealed class DropSampleBehavior
{
    public static readonly AttachedProperty<bool> IsDragOverProperty = AvaloniaProperty.RegisterAttached<DropSampleBehavior, Control, bool>("IsDragOver");

    /// <summary>Takes the sample with the place's name.</summary>
    public static readonly AttachedProperty<ICommand?> DropCommandProperty =
        AvaloniaProperty.RegisterAttached<DropSampleBehavior, Control, ICommand?>("DropCommand");
    /// <summary>
    /// Goes with the sample into the command's parameter, so that one command can serve several
    /// places and tell them apart.
    /// </summary>
    public static readonly AttachedProperty<string> SampleSlotProperty =
        AvaloniaProperty.RegisterAttached<DropSampleBehavior, Control, string>("SampleSlot", "");

    /// <summary>
    /// Mirrors the property as the class "over", by which a style can show the place as ready.
    /// </summary>
    static DropSampleBehavior() => IsDragOverProperty.Changed.AddClassHandler<Control>((place, change) => place.Classes.Set("over", change.NewValue is true));

    public static bool GetIsDragOver(Control on) => on.GetValue(IsDragOverProperty);
    public static void SetIsDragOver(Control on, bool value) => on.SetValue(IsDragOverProperty, value);
    public static ICommand? GetDropCommand(Control on) => on.GetValue(DropCommandProperty);
    public static void SetDropCommand(Control on, ICommand? value) => on.SetValue(DropCommandProperty, value);
    public static string GetSampleSlot(Control on) => on.GetValue(SampleSlotProperty);
    public static void SetSampleSlot(Control on, string value) => on.SetValue(SampleSlotProperty, value);

    /// <summary>
    /// The row has captured the pointer, so the event can't tell what lies beneath; the window is
    /// searched instead. From each visual at that point the search climbs through its ancestors, so
    /// a press on a label inside a place finds the place, and of nested places the inner one wins.
    /// </summary>
    internal static Control? Under(Visual from, PointerEventArgs e) => TopLevel.GetTopLevel(from) is { } window
        ? window.GetVisualsAt(e.GetPosition(window)).SelectMany(part => part.GetSelfAndVisualAncestors())
            .OfType<Control>().FirstOrDefault(part => GetDropCommand(part) is not null)
        : null;

    /// <summary>
    /// True means that the command accepted the sample and was handed to Loop.Call, not that its
    /// work succeeded. Without a sample, without a command or when it declines, the drag counts as
    /// not taken.
    /// </summary>
    internal static bool Drop(Control place, object? sample)
    {
        if (sample is null || GetDropCommand(place) is not { } drop)
            return false;
        var dropped = new DropSampleData(sample, GetSampleSlot(place));
        if (!drop.CanExecute(dropped))
            return false;
        Loop.Call(() => drop.Execute(dropped));
        return true;
    }
}

/// <summary>The surface that a sample is dragged over: it knows where the picture under the pointer is drawn.</summary>
public sealed class SampleDragAdornerBehavior
{
    public static readonly AttachedProperty<bool> IsSurfaceProperty = AvaloniaProperty.RegisterAttached<SampleDragAdornerBehavior, Control, bool>("IsSurface");
    /// <summary>
    /// Both coordinates are those of the picture's top left corner within the surface. They keep
    /// their last values when a drag ends.
    /// </summary>
    public static readonly AttachedProperty<double> DraggedItemXProperty =
        AvaloniaProperty.RegisterAttached<SampleDragAdornerBehavior, Control, double>("DraggedItemX");
    public static readonly AttachedProperty<double> DraggedItemYProperty =
        AvaloniaProperty.RegisterAttached<SampleDragAdornerBehavior, Control, double>("DraggedItemY");

    public static bool GetIsSurface(Control on) => on.GetValue(IsSurfaceProperty);
    public static void SetIsSurface(Control on, bool value) => on.SetValue(IsSurfaceProperty, value);
    public static double GetDraggedItemX(Control on) => on.GetValue(DraggedItemXProperty);
    public static void SetDraggedItemX(Control on, double value) => on.SetValue(DraggedItemXProperty, value);
    public static double GetDraggedItemY(Control on) => on.GetValue(DraggedItemYProperty);
    public static void SetDraggedItemY(Control on, double value) => on.SetValue(DraggedItemYProperty, value);

    /// <summary>
    /// Uses the nearest ancestor marked as a surface, so the row has to stand inside it. Without
    /// one the drag still works, but no position is written.
    /// </summary>
    internal static void Follow(Control row, PointerEventArgs e, Point offset)
    {
        if (row.GetVisualAncestors().OfType<Control>().FirstOrDefault(GetIsSurface) is not { } surface)
            return;
        // Keeps the picture held where the row was gripped: with the pointer at (300, 200) on the
        // surface and an offset of (40, 10), its corner comes to (260, 190).
        var at = e.GetPosition(surface) - offset;
        SetDraggedItemX(surface, at.X);
        SetDraggedItemY(surface, at.Y);
    }
}
