namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.VisualTree;

/// <summary>A long list whose rows open in place. The pressed one stays where it is, though the list guesses its own length anew.</summary>
public class OpeningList : ListBox
{
    private const int MostCorrections = 6;

    private (object Item, double Place)? held;
    private int corrections;

    public OpeningList() => AddHandler(Button.ClickEvent, (_, e) =>
    {
        if ((e.Source as Visual)?.FindAncestorOfType<ListBoxItem>() is { } pressed)
            Hold(ItemFromContainer(pressed), PlaceOf(pressed));
    });

    protected override Type StyleKeyOverride => typeof(ListBox);

    protected bool IsHolding => held is not null;

    /// <summary>Keeps a row at its place while others change around it.</summary>
    protected void Hold(object? item, double place)
    {
        if (item is null)
            return;
        if (!IsHolding)
            LayoutUpdated += Correct;
        (held, corrections) = ((item, place), 0);
    }

    protected double PlaceOf(Control row) => row.TranslatePoint(default, this)?.Y ?? 0;

    private void Correct(object? sender, EventArgs e)
    {
        var (item, place) = held!.Value;
        var moved = ContainerFromItem(item) is { } row ? PlaceOf(row) - place : double.NaN;
        if (Math.Abs(moved) < 0.5 || corrections++ == MostCorrections || Scroll is null)
        {
            LayoutUpdated -= Correct;
            held = null;
        }
        else if (double.IsNaN(moved))
            ScrollIntoView(item);
        else
            Scroll.Offset += new Vector(0, moved);
    }
}
