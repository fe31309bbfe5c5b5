using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>Left, middle and right: the middle stays centred on the screen, and gives way only before it would be cut.</summary>
public class HeaderPanel : Panel
{
    public static readonly StyledProperty<double> LoweredProperty = AvaloniaProperty.Register<HeaderPanel, double>(nameof(Lowered));

    private const double Gap = 12;

    /// <summary>How much larger the middle is where it is lowered by so much, as far as the width lets it.</summary>
    private const double Larger = 0.3, Far = 100;

    static HeaderPanel() => AffectsArrange<HeaderPanel>(LoweredProperty);

    public double Lowered { get => GetValue(LoweredProperty); set => SetValue(LoweredProperty, value); }

    protected override Size MeasureOverride(Size room)
    {
        var (left, middle, right) = (Children[0], Children[1], Children[2]);
        left.Measure(room);
        right.Measure(room);
        var beside = left.DesiredSize.Width + right.DesiredSize.Width + 2 * Gap;
        middle.Measure(room.WithWidth(Math.Max(room.Width - beside, 0)));
        var height = Children.Max(child => child.DesiredSize.Height);
        return new Size(double.IsInfinity(room.Width) ? middle.DesiredSize.Width + beside : room.Width, height);
    }

    protected override Size ArrangeOverride(Size size)
    {
        var (left, middle, right) = (Children[0], Children[1], Children[2]);
        var (first, width) = (left.DesiredSize.Width + Gap, middle.DesiredSize.Width);
        var last = size.Width - right.DesiredSize.Width - Gap - width;
        left.Arrange(new Rect(0, 0, left.DesiredSize.Width, size.Height));
        right.Arrange(new Rect(size.Width - right.DesiredSize.Width, 0, right.DesiredSize.Width, size.Height));
        middle.Arrange(new Rect(Math.Clamp((size.Width - width) / 2, first, Math.Max(first, last)), Lowered, width, size.Height));
        var scale = 1 + Math.Clamp(size.Width / Math.Max(width, 1) - 1, 0, Larger) * Math.Min(Lowered / Far, 1);
        middle.RenderTransform = scale > 1 ? new ScaleTransform(scale, scale) : null;
        return size;
    }
}
