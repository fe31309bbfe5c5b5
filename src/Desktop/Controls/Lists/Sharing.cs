using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>Lists one below the other: each is as high as what it holds, and a long one has all the room that the others leave.</summary>
public sealed class Sharing : Panel
{
    protected override Size MeasureOverride(Size room)
    {
        foreach (var child in Children)
            child.Measure(room);
        var (left, waiting) = (room.Height, Children.Count);
        // The lowest first: what they don't need is for the others.
        foreach (var child in Children.OrderBy(child => child.DesiredSize.Height).ToArray())
        {
            var height = left / waiting--;
            // One that fits keeps the whole room: held to its own height, it could never say that it has grown.
            if (child.DesiredSize.Height > height)
                child.Measure(room.WithHeight(height));
            left -= child.DesiredSize.Height;
        }
        return new(Children.Max(child => child.DesiredSize.Width), Children.Sum(child => child.DesiredSize.Height));
    }

    protected override Size ArrangeOverride(Size size)
    {
        var top = 0.0;
        foreach (var child in Children)
        {
            child.Arrange(new Rect(0, top, size.Width, child.DesiredSize.Height));
            top += child.DesiredSize.Height;
        }
        return size;
    }
}
