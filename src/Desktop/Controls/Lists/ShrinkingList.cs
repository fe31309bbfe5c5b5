using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>A list whose rows go when they are pressed. The keys stay in it, on the row that takes the place.</summary>
public class ShrinkingList : ListBox
{
    protected override Type StyleKeyOverride => typeof(ListBox);

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        var row = change.Property == ItemsSourceProperty ? RowWithKeys(this) : -1;
        base.OnPropertyChanged(change);
        if (row >= 0)
            GiveKeys(this, row);
    }

    /// <returns>-1 when no row has the keys, or the player uses the pointer.</returns>
    internal static int RowWithKeys(ItemsControl list) =>
        TopLevel.GetTopLevel(list)?.FocusManager?.GetFocusedElement() is Control focused && focused.Classes.Contains(":focus-visible")
        && list.GetRealizedContainers().FirstOrDefault(row => row == focused || row.IsVisualAncestorOf(focused)) is { } held ? list.IndexFromContainer(held) : -1;

    /// <summary>Gives the keys to the row, or to the last one of a list that has become too short.</summary>
    internal static void GiveKeys(ItemsControl list, int row)
    {
        if (list.ItemCount == 0)
        {
            MainWindow.Hold(list);
            return;
        }
        row = Math.Min(row, list.ItemCount - 1);
        list.UpdateLayout();
        list.ScrollIntoView(row);
        var place = list.ContainerFromIndex(row);
        (place is ListBoxItem ? place : place?.GetVisualDescendants().OfType<Button>().FirstOrDefault(button => button.Focusable))?.Focus(NavigationMethod.Directional);
    }
}
