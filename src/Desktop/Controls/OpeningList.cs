namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.VisualTree;

/// <summary>A long list whose rows open in place. The pressed one stays where it is, though the list guesses its own length anew.</summary>
public class OpeningList : ListBox
{
    private const int MostCorrections = 6;

    public OpeningList() => AddHandler(Button.ClickEvent, (_, e) => Hold((e.Source as Visual)?.FindAncestorOfType<ListBoxItem>()));

    protected override Type StyleKeyOverride => typeof(ListBox);

    private void Hold(ListBoxItem? pressed)
    {
        if (pressed is null || Scroll is not { } scroll)
            return;
        var (index, place, corrections) = (IndexFromContainer(pressed), PlaceOf(pressed), 0);
        LayoutUpdated += Correct;

        void Correct(object? sender, EventArgs e)
        {
            var moved = ContainerFromIndex(index) is { } row ? PlaceOf(row) - place : double.NaN;
            if (Math.Abs(moved) < 0.5 || corrections++ == MostCorrections)
                LayoutUpdated -= Correct;
            else if (double.IsNaN(moved))
                ScrollIntoView(index);
            else
                scroll.Offset += new Vector(0, moved);
        }
    }

    private double PlaceOf(Control row) => row.TranslatePoint(default, this)?.Y ?? 0;
}
