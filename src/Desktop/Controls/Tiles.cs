/*
 * Lays its children out in a grid of equal cells. Measuring and arranging both ask Columns for the
 * count and width, so the two passes agree when given the same width; the tallest child sets the
 * height of all.
 */
namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;

/// <summary>Cards side by side: two on a telephone, more where there is room, all of one size.</summary>
public class Tiles : Panel
{
    public static readonly StyledProperty<double> LeastWidthProperty = AvaloniaProperty.Register<Tiles, double>(nameof(LeastWidth), 150);
    public static readonly StyledProperty<double> SpacingProperty = AvaloniaProperty.Register<Tiles, double>(nameof(Spacing), 12);

    static Tiles() => AffectsMeasure<Tiles>(LeastWidthProperty, SpacingProperty);

    public double LeastWidth { get => GetValue(LeastWidthProperty); set => SetValue(LeastWidthProperty, value); }
    public double Spacing { get => GetValue(SpacingProperty); set => SetValue(SpacingProperty, value); }

    protected override Size MeasureOverride(Size room)
    {
        var (columns, width) = Columns(room.Width);
        var height = 0.0;
        foreach (var child in Children)
        {
            child.Measure(new Size(width, double.PositiveInfinity));
            height = Math.Max(height, child.DesiredSize.Height);
        }
        // Rounds up: 5 children in 2 columns make 3 rows.
        var rows = (Children.Count + columns - 1) / columns;
        // The last column and row have no gap behind them. Without children the height would be
        // below zero, hence the Max.
        return new Size(columns * (width + Spacing) - Spacing, Math.Max(rows * (height + Spacing) - Spacing, 0));
    }

    protected override Size ArrangeOverride(Size size)
    {
        var (columns, width) = Columns(size.Width);
        var height = Children.Count == 0 ? 0 : Children.Max(child => child.DesiredSize.Height);
        for (var i = 0; i < Children.Count; i++)
            Children[i].Arrange(new Rect(i % columns * (width + Spacing), i / columns * (height + Spacing), width, height));
        return size;
    }

    private (int Count, double Width) Columns(double room)
    {
        // Without a limit, as in a sideways scroller, all stand in one row.
        if (double.IsInfinity(room))
            return (Math.Max(Children.Count, 1), LeastWidth);
        var count = Math.Max((int)((room + Spacing) / (LeastWidth + Spacing)), 1);
        // Room 360 with the defaults: 372 / 162 gives 2 columns, each 372 / 2 - 12 = 174 wide. A
        // room below LeastWidth still gets one column, as wide as the room.
        return (count, (room + Spacing) / count - Spacing);
    }
}
