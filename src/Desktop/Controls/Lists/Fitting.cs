/*
 * Stacks its children and shows them up to the first that does not fit; all after it are hidden
 * too, even smaller ones.
 */
using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>One below the other, and only those that fit whole.</summary>
public class Fitting : Panel
{
    protected override Size MeasureOverride(Size room)
    {
        double width = 0, height = 0;
        var fits = true;
        foreach (var child in Children)
        {
            child.Measure(room.WithHeight(double.PositiveInfinity));
            // Hidden children count for the width as well.
            width = Math.Max(width, child.DesiredSize.Width);
            fits &= height + child.DesiredSize.Height <= room.Height;
            height += fits ? child.DesiredSize.Height : 0;
        }
        return new Size(width, height);
    }

    protected override Size ArrangeOverride(Size size)
    {
        var top = 0.0;
        foreach (var child in Children)
        {
            var height = child.DesiredSize.Height;
            var fits = top + height <= size.Height + 0.5;
            // Opacity leaves the child in the layout, so hiding it does not change what is
            // measured.
            child.Opacity = fits ? 1 : 0;
            child.Arrange(new Rect(0, top, size.Width, height));
            // Past the foot, no later child can fit, not even one without height. Three of 40 in
            // 100: the third would end at 120, so it is hidden and top becomes 101.
            top = fits ? top + height : size.Height + 1;
        }
        return size;
    }
}
