/*
 * Lays out exactly three children, taken by their order; with fewer, the indexing throws. Both
 * sides get the same width, that of the wider outer child plus the gap, and this is what centres
 * the middle.
 */
namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;

/// <summary>Left, middle and right: the middle stays centred on the screen whatever stands beside it.</summary>
public class HeaderPanel : Panel
{
    private const double Gap = 12;

    protected override Size MeasureOverride(Size room)
    {
        var (left, middle, right) = (Children[0], Children[1], Children[2]);
        left.Measure(room);
        right.Measure(room);
        // Side reads desired sizes, so left and right must be measured first. With 40 and 100 in a
        // room of 400, a side is 112 and the middle gets 176.
        middle.Measure(room.WithWidth(Math.Max(room.Width - 2 * Side(), 0)));
        var height = Children.Max(child => child.DesiredSize.Height);
        return new Size(double.IsInfinity(room.Width) ? middle.DesiredSize.Width + 2 * Side() : room.Width, height);
    }

    protected override Size ArrangeOverride(Size size)
    {
        var (left, middle, right) = (Children[0], Children[1], Children[2]);
        left.Arrange(new Rect(0, 0, left.DesiredSize.Width, size.Height));
        right.Arrange(new Rect(size.Width - right.DesiredSize.Width, 0, right.DesiredSize.Width, size.Height));
        middle.Arrange(new Rect(Side(), 0, Math.Max(size.Width - 2 * Side(), 0), size.Height));
        return size;
    }

    private double Side() => Math.Max(Children[0].DesiredSize.Width, Children[2].DesiredSize.Width) + Gap;
}
