using Avalonia;
using Avalonia.Controls;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>
/// A long list whose rows open in place. The pressed one stays where it is, though the list guesses its own length anew, unless what it shows wouldn't be seen.
/// One that is selected from the beginning is seen among its neighbours.
/// </summary>
public class OpeningList : ListBox
{
    private const int MostCorrections = 6;

    /// <summary>How much of a list's foot is dim, and how far down a row has to stand to be among its neighbours.</summary>
    private const double Dim = 48, Amid = 0.4;

    private (object Item, double Place)? held;
    private int corrections;
    private bool isPressed;

    public OpeningList() => AddHandler(Button.ClickEvent, (_, e) =>
    {
        if ((e.Source as Visual)?.FindAncestorOfType<ListBoxItem>() is not { } pressed)
            return;
        Hold(ItemFromContainer(pressed), PlaceOf(pressed));
        isPressed = true;
    });

    protected override Type StyleKeyOverride => typeof(ListBox);

    protected bool IsHolding => held is not null;

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == SelectedItemProperty && !IsHolding)
            Hold(change.NewValue, double.NaN);
    }

    /// <summary>Keeps a row at its place while others change around it.</summary>
    protected void Hold(object? item, double place)
    {
        if (item is null)
            return;
        if (!IsHolding)
            LayoutUpdated += Correct;
        (held, corrections, isPressed) = ((item, place), 0, false);
    }

    protected double PlaceOf(Control row) => row.TranslatePoint(default, this)?.Y ?? 0;

    private void Correct(object? sender, EventArgs e)
    {
        var (item, place) = held!.Value;
        if (double.IsNaN(place))
        {
            if (Bounds.Height == 0)
                return;
            place = ContainerFromItem(item) is { } own && PlaceOf(own) is >= 0 and var top && top + own.Bounds.Height <= Bounds.Height - Dim
                ? top : Bounds.Height * Amid;
            held = (item, place);
        }
        var moved = ContainerFromItem(item) is { } row ? PlaceOf(row) - place : double.NaN;
        if (Math.Abs(moved) < 0.5 || corrections++ == MostCorrections || Scroll is null)
        {
            LayoutUpdated -= Correct;
            held = null;
            if (isPressed && ContainerFromItem(item) is { } whole)
                Reveal(whole);
        }
        else if (double.IsNaN(moved))
        {
            ScrollIntoView(item);
        }
        else
        {
            Scroll.Offset += new Vector(0, moved);
        }
    }

    /// <summary>Scrolls until a row is in sight; of one that is too high, its beginning.</summary>
    private void Reveal(Control row)
    {
        var hidden = Math.Min(PlaceOf(row) + row.Bounds.Height - Bounds.Height, PlaceOf(row));
        if (hidden > 0)
            Scroll?.Offset += new Vector(0, hidden);
    }
}
