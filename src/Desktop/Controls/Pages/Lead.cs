using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Input;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>
/// A scene that leads into a page of a narrow window. It stands above what the page holds, and gives it its room as soon as that is
/// scrolled: the first of every way down takes the scene away, and whoever pulls on at the top has it back.
/// </summary>
internal sealed class Lead
{
    /// <summary>As far as a list goes with one turn of the wheel.</summary>
    private const double Turn = 50;

    private readonly Page page;
    private Visual? read;
    private double whole, gone;
    private bool isInTheWay, begins;

    public Lead(Page page)
    {
        this.page = page;
        page.AddHandler(ScrollViewer.ScrollChangedEvent, (_, change) => MakeRoom(change.Source));
        page.AddHandler(InputElement.PointerWheelChangedEvent, (_, turn) => turn.Handled = Return(turn.Source, turn.Delta.Y * Turn));
        page.AddHandler(InputElement.ScrollGestureEvent, (_, pull) => pull.Handled = Return(pull.Source, -pull.Delta.Y));
        page.LayoutUpdated += (_, _) => Look();
    }

    private double Left => isInTheWay ? 0 : whole * (1 - gone);

    /// <summary>What is left of the room that the scene takes.</summary>
    public double Of(double room)
    {
        whole = room;
        return Left;
    }

    /// <summary>Another step of the page is seen, or the page again: its scene is there, unless the page stands in the middle of a list.</summary>
    public void Begin()
    {
        begins = true;
        page.InvalidateMeasure();
    }

    /// <summary>For whoever comes back to the middle of a list.</summary>
    public void Leave() => Move(1);

    /// <summary>What has been scrolled stays where it is in the window: the list begins higher up by as much as it goes back.</summary>
    private void MakeRoom(object? source)
    {
        if (source is not ScrollViewer list || !IsOfPage(list) || !IsRead(list) || Math.Min(list.Offset.Y, Left) is not (> 0 and var way))
            return;
        Move(gone + way / whole);
        list.SetCurrentValue(ScrollViewer.OffsetProperty, list.Offset - new Vector(0, way));
    }

    /// <summary>Only what nothing else has scrolled by arrives here.</summary>
    private bool Return(object? source, double way)
    {
        if (way <= 0 || whole == 0 || gone == 0 || !IsOfPage(source) || IsScrolled())
            return false;
        Move(gone - way / whole);
        return true;
    }

    private bool IsScrolled() => page.GetVisualDescendants().OfType<ScrollViewer>().Any(list => list.Offset.Y > 0 && IsRead(list));

    /// <summary>What a choice opens lies over the page, and still tells it all that happens there.</summary>
    private bool IsOfPage(object? source) => source is Visual part && (part == page || page.IsVisualAncestorOf(part));

    private void Move(double to)
    {
        gone = Math.Clamp(to, 0, 1);
        page.InvalidateMeasure();
    }

    /// <summary>Tools that don't scroll need the room themselves. Another step of the page may have come to the front.</summary>
    private void Look()
    {
        if (whole == 0 || !page.IsEffectivelyVisible)
            return;
        if (begins && gone > 0 && !IsScrolled())
            Move(0);
        begins = false;
        if (read is not null && IsRead(read))
            return;
        read = page.GetVisualDescendants().FirstOrDefault(IsRead);
        if (read is ScrollViewer { Offset.Y: > 0 })
            Leave();
        if (isInTheWay == read is null)
            return;
        isInTheWay = read is null;
        page.InvalidateMeasure();
    }

    /// <summary>What another part has taken the place of would still call itself visible.</summary>
    private static bool IsRead(Visual part) =>
        part is Notice or ScrollViewer { TemplatedParent: not TextBox, VerticalScrollBarVisibility: not ScrollBarVisibility.Disabled }
        && part.IsEffectivelyVisible && part.IsAttachedToVisualTree();
}
