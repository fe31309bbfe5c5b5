namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.VisualTree;

/// <summary>A long list whose rows open in place. The pressed one stays where it is, though the list guesses its own length anew.</summary>
public class OpeningList : ListBox
{
    private const int MostCorrections = 6;

    public OpeningList() => AddHandler(Button.ClickEvent, (_, e) =>
    {
        if ((e.Source as Visual)?.FindAncestorOfType<ListBoxItem>() is { } pressed)
            Hold(ItemFromContainer(pressed), PlaceOf(pressed));
    });

    protected override Type StyleKeyOverride => typeof(ListBox);

    /// <summary>Keeps a row at its place while others come and go around it.</summary>
    protected void Hold(object? item, double place)
    {
        if (item is null || Scroll is not { } scroll)
            return;
        var corrections = 0;
        LayoutUpdated += Correct;

        void Correct(object? sender, EventArgs e)
        {
            var moved = ContainerFromItem(item) is { } row ? PlaceOf(row) - place : double.NaN;
            if (Math.Abs(moved) < 0.5 || corrections++ == MostCorrections)
                LayoutUpdated -= Correct;
            else if (double.IsNaN(moved))
                ScrollIntoView(item);
            else
                scroll.Offset += new Vector(0, moved);
        }
    }

    protected double PlaceOf(Control row) => row.TranslatePoint(default, this)?.Y ?? 0;
}
