namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;

/// <summary>
/// Where things stand in a window: the one home of its measures. In a wide window what is read and pressed stands in a
/// column at the right, beside the stage; in a narrow one it has the whole window.
/// </summary>
public class Column : Decorator
{
    public static readonly StyledProperty<bool> IsBroadProperty = AvaloniaProperty.Register<Column, bool>(nameof(IsBroad));

    private const double WideFrom = 1000;
    private const double Edge = 16;

    /// <summary>
    /// How much larger than on a telephone a scene is drawn. With one figure it comes nearer still, and lower, which keeps
    /// the head free of what stands above it.
    /// </summary>
    private const double Near = 1.25, Nearer = 1.34, Lower = 0.018;

    /// <summary>Where people are in the picture of a place.</summary>
    private const double PeopleTop = 190, PeopleHeight = 520;

    static Column() => AffectsMeasure<Column>(IsBroadProperty);

    /// <summary>For what is drawn wide: line charts, tables, boards.</summary>
    public bool IsBroad { get => GetValue(IsBroadProperty); set => SetValue(IsBroadProperty, value); }

    public static bool IsWide(Size window) => window.Width >= WideFrom;

    public static Rect In(Size window, bool isBroad = false)
    {
        if (!IsWide(window))
            return new(window);
        var width = isBroad ? Math.Clamp(window.Width * 0.56, 700, 1120) : Math.Clamp(window.Width * 0.375, 440, 600);
        return new(window.Width - Edge - width, Edge, width, window.Height - 2 * Edge);
    }

    /// <summary>
    /// Where the whole picture of a place lies: its middle is the middle of what the column leaves free. A narrow window
    /// is filled, and the picture may be lifted there for a card that covers its lower part; or the scene takes only the
    /// upper share of it, where its people stay whole.
    /// </summary>
    public static Rect Stage(Size window, double lift = 0, double tall = 1, bool isSet = false)
    {
        var isWide = IsWide(window);
        var middle = isWide ? In(window).Left / 2 : window.Width / 2;
        var (width, height) = ((double)Art.Place.Width, (double)Art.Place.Height);
        if (!isWide && tall < 1)
        {
            var small = Math.Max(window.Height * tall / (PeopleHeight - lift), window.Width / width);
            return new(middle - width * small / 2, -(PeopleTop + lift) * small, width * small, height * small);
        }
        var scale = Math.Max(middle * 2 / width, window.Height / height * (!isWide ? 1 : isSet ? Near : Nearer));
        return new(middle - width * scale / 2, (window.Height - height * scale) / 2 + (!isWide ? -lift * scale : isSet ? 0 : Lower * window.Height), width * scale, height * scale);
    }

    /// <summary>How far the stage moves aside for a broad page.</summary>
    public static double Aside(Size window) => (In(window).Left - In(window, isBroad: true).Left) / 2;

    protected override Size MeasureOverride(Size room)
    {
        Child?.Measure(In(room, IsBroad).Size);
        return Child?.DesiredSize ?? default;
    }

    protected override Size ArrangeOverride(Size size)
    {
        Child?.Arrange(In(size, IsBroad));
        return size;
    }
}
