using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>Stands at the bottom, one below the other: the first takes the room that it needs, the others have what is left.</summary>
public sealed class Yielding : Panel
{
    protected override Size MeasureOverride(Size room)
    {
        var (width, height) = (0.0, 0.0);
        foreach (var child in Children)
        {
            child.Measure(room.WithHeight(Math.Max(room.Height - height, 0)));
            (width, height) = (Math.Max(width, child.DesiredSize.Width), height + child.DesiredSize.Height);
        }
        return new(width, Math.Min(height, room.Height));
    }

    protected override Size ArrangeOverride(Size size)
    {
        var top = Math.Max(size.Height - Children.Sum(child => child.DesiredSize.Height), 0);
        foreach (var child in Children)
        {
            child.Arrange(new Rect(0, top, size.Width, child.DesiredSize.Height));
            top += child.DesiredSize.Height;
        }
        return size;
    }
}
