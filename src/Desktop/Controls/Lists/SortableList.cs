using System.Windows.Input;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.Layout;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>A short list whose rows the player drags into another order, each by what has the class "grip" in it.</summary>
public class SortableList : ItemsControl
{
    public static readonly StyledProperty<ICommand?> MoveProperty = AvaloniaProperty.Register<SortableList, ICommand?>(nameof(Move));

    private int dragged = -1;
    private Control? explained;

    /// <summary>Takes the row's place and its new one.</summary>
    public ICommand? Move { get => GetValue(MoveProperty); set => SetValue(MoveProperty, value); }

    protected override Type StyleKeyOverride => typeof(ItemsControl);

    public SortableList()
    {
        VerticalAlignment = VerticalAlignment.Top;
        // A row would take the press for itself.
        AddHandler(PointerPressedEvent, Take, RoutingStrategies.Tunnel);
    }

    private void Take(object? sender, PointerPressedEventArgs e)
    {
        if (e.Source is not Visual pressed || !pressed.GetSelfAndVisualAncestors().TakeWhile(part => part != this).Any(part => part.Classes.Contains("grip")))
            return;
        dragged = RowAt(e.GetPosition(this).Y);
        // The rows are made anew on their way, so the list itself holds the pointer.
        e.Pointer.Capture(this);
        e.PreventGestureRecognition();
        e.Handled = true;
    }

    protected override void OnPointerMoved(PointerEventArgs e)
    {
        base.OnPointerMoved(e);
        if (dragged < 0 || RowAt(e.GetPosition(this).Y) is var row && row == dragged)
            return;
        var way = (dragged, row);
        dragged = row;
        Loop.Call(() => Move?.Execute(way));
    }

    protected override void OnPointerReleased(PointerReleasedEventArgs e)
    {
        base.OnPointerReleased(e);
        dragged = -1;
        e.Pointer.Capture(null);
    }

    protected override void OnPointerCaptureLost(PointerCaptureLostEventArgs e)
    {
        base.OnPointerCaptureLost(e);
        dragged = -1;
    }

    /// <summary>Alt and an arrow move the row that has the focus.</summary>
    protected override void OnKeyDown(KeyEventArgs e)
    {
        base.OnKeyDown(e);
        if (e is not { Key: Key.Up or Key.Down, KeyModifiers: KeyModifiers.Alt } || e.Source is not Control focused || focused.TranslatePoint(new Point(0, focused.Bounds.Height / 2), this) is not { } place)
            return;
        e.Handled = true;
        var from = RowAt(place.Y);
        var to = Math.Clamp(from + (e.Key == Key.Up ? -1 : 1), 0, ItemCount - 1);
        if (to == from)
            return;
        Loop.Call(() => Move?.Execute((from, to)));
        ShrinkingList.GiveKeys(this, to);
    }

    /// <summary>Who comes by keys reads once what the tip says that a pointer finds.</summary>
    protected override void OnGotFocus(FocusChangedEventArgs e)
    {
        base.OnGotFocus(e);
        if (explained is not null || e.NavigationMethod is not (NavigationMethod.Tab or NavigationMethod.Directional) || e.Source is not Visual focused)
            return;
        explained = GetRealizedContainers().FirstOrDefault(row => row.IsVisualAncestorOf(focused))?.GetVisualDescendants().OfType<Control>()
            .FirstOrDefault(part => part.Classes.Contains("grip"));
        if (explained is null)
            return;
        // Above the row, not below a pointer.
        ToolTip.SetPlacement(explained, PlacementMode.TopEdgeAlignedLeft);
        ToolTip.SetVerticalOffset(explained, 0);
        ToolTip.SetIsOpen(explained, true);
    }

    protected override void OnLostFocus(FocusChangedEventArgs e)
    {
        base.OnLostFocus(e);
        if (explained is not null)
            ToolTip.SetIsOpen(explained, false);
    }

    /// <summary>Whoever takes a row out by keys goes on with the next one.</summary>
    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        var row = change.Property == ItemsSourceProperty ? ShrinkingList.RowWithKeys(this) : -1;
        base.OnPropertyChanged(change);
        if (row >= 0)
            ShrinkingList.GiveKeys(this, row);
    }

    private int RowAt(double y) => Math.Clamp((int)(y / Bounds.Height * ItemCount), 0, ItemCount - 1);
}
