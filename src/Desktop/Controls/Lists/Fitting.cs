namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;

/// <summary>One below the other, and only those that fit whole.</summary>
public class Fitting : Panel
{
    protected override Size MeasureOverride(Size room)
    {
        double width = 0, height = 0;
        foreach (var child in Children)
        {
            child.Measure(room.WithHeight(double.PositiveInfinity));
            width = Math.Max(width, child.DesiredSize.Width);
            height += child.DesiredSize.Height;
        }
        return new Size(width, Math.Min(height, room.Height));
    }

    protected override Size ArrangeOverride(Size size)
    {
        var top = 0.0;
        foreach (var child in Children)
        {
            var height = child.DesiredSize.Height;
            var fits = top + height <= size.Height + 0.5;
            child.Opacity = fits ? 1 : 0;
            child.Arrange(new Rect(0, top, size.Width, height));
            top = fits ? top + height : size.Height + 1;
        }
        return size;
    }
}
