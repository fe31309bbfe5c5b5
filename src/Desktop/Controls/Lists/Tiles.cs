using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>Cards side by side: two on a telephone, more where there is room; those of one row are equally high.</summary>
public class Tiles : Panel
{
    public static readonly StyledProperty<double> LeastWidthProperty = AvaloniaProperty.Register<Tiles, double>(nameof(LeastWidth), 150);
    public static readonly StyledProperty<double> SpacingProperty = AvaloniaProperty.Register<Tiles, double>(nameof(Spacing), 8);

    /// <summary>How high each is, as a share of its width; 0 leaves it to what is in it.</summary>
    public static readonly StyledProperty<double> TallProperty = AvaloniaProperty.Register<Tiles, double>(nameof(Tall));

    public static readonly StyledProperty<bool> GrowsProperty = AvaloniaProperty.Register<Tiles, bool>(nameof(Grows));

    /// <summary>How much of that height they leave to what may come below them, so that they keep their places then.</summary>
    public static readonly StyledProperty<double> LeavesProperty = AvaloniaProperty.Register<Tiles, double>(nameof(Leaves));

    private const double Highest = 1.5;

    /// <summary>How much higher than by itself each row is.</summary>
    private double more;

    static Tiles() => AffectsMeasure<Tiles>(LeastWidthProperty, SpacingProperty, TallProperty, GrowsProperty, LeavesProperty);

    public Tiles()
    {
        PageFill.Join(this);
        Children.CollectionChanged += (_, _) => PageFill.Renew(this);
    }

    public double LeastWidth { get => GetValue(LeastWidthProperty); set => SetValue(LeastWidthProperty, value); }
    public double Spacing { get => GetValue(SpacingProperty); set => SetValue(SpacingProperty, value); }
    public double Tall { get => GetValue(TallProperty); set => SetValue(TallProperty, value); }

    /// <summary>The cards share the height that a page has left.</summary>
    public bool Grows { get => GetValue(GrowsProperty); set => SetValue(GrowsProperty, value); }
    public double Leaves { get => GetValue(LeavesProperty); set => SetValue(LeavesProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == TallProperty || change.Property == LeastWidthProperty || change.Property == GrowsProperty || change.Property == LeavesProperty)
            PageFill.Renew(this);
    }

    protected override Size MeasureOverride(Size room)
    {
        var (columns, width) = Columns(room.Width);
        foreach (var child in Children)
            child.Measure(new Size(width, Tall > 0 ? width * Tall : double.PositiveInfinity));
        more = 0;
        var rows = Rows(columns).ToArray();
        // A picture that is left over has the line for itself.
        if (rows.Length > 0 && WidthIn(rows[^1], columns, width) is var wider && wider > width)
            rows[^1][0].Measure(new Size(wider, width * Tall));
        var own = new Size(columns * (width + Spacing) - Spacing, Math.Max(rows.Sum(row => HeightOf(row, width) + Spacing) - Spacing, 0));
        if (!Grows || rows.Length == 0)
            return own;
        var filled = PageFill.Fill(this, own, Highest, Leaves);
        more = (filled.Height - own.Height) / rows.Length;
        return filled;
    }

    protected override Size ArrangeOverride(Size size)
    {
        var (columns, width) = Columns(size.Width);
        var top = 0.0;
        foreach (var row in Rows(columns))
        {
            var height = HeightOf(row, width);
            for (var i = 0; i < row.Length; i++)
                row[i].Arrange(new Rect(i * (width + Spacing), top, WidthIn(row, columns, width), height));
            top += height + Spacing;
        }
        return size;
    }

    private double WidthIn(Control[] row, int columns, double width) =>
        Tall > 0 && row.Length == 1 && columns == 2 ? columns * (width + Spacing) - Spacing : width;

    private IEnumerable<Control[]> Rows(int columns) => Children.Where(child => child.IsVisible).Chunk(columns);

    private double HeightOf(Control[] row, double width) => more + (Tall > 0 ? width * Tall : row.Max(child => child.DesiredSize.Height));

    private (int Count, double Width) Columns(double room)
    {
        if (double.IsInfinity(room))
            return (Math.Max(Children.Count, 1), LeastWidth);
        var count = Math.Max((int)((room + Spacing) / (LeastWidth + Spacing)), 1);
        return (count, (room + Spacing) / count - Spacing);
    }
}
