using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>Holds one thing in several sizes, the largest first, and shows the first for which there is room, or the last.</summary>
public sealed class Variants : Panel
{
    private Control? chosen;

    protected override Size MeasureOverride(Size room)
    {
        chosen = null;
        foreach (var child in Children.Where(child => child.IsVisible))
        {
            child.Measure(room.WithHeight(double.PositiveInfinity));
            chosen = child;
            if (child.DesiredSize.Height <= room.Height)
                break;
        }
        return chosen is null ? default : new(chosen.DesiredSize.Width, Math.Min(chosen.DesiredSize.Height, room.Height));
    }

    protected override Size ArrangeOverride(Size size)
    {
        foreach (var child in Children)
        {
            child.Opacity = child == chosen ? 1 : 0;
            child.Arrange(new Rect(size));
        }
        return size;
    }
}
