using Avalonia;
using Avalonia.Controls;
using Avalonia.Data.Converters;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>
/// Where things stand in a window: the one home of its measures. In a wide window what is read and pressed stands in a
/// column at the right, beside the stage; in a narrow one it has the whole window. A larger window has the same column,
/// drawn larger: who sits before it sits further away, and a page is as full there as in a smaller one.
/// </summary>
public class Column : Decorator
{
    public static readonly StyledProperty<bool> IsBroadProperty = AvaloniaProperty.Register<Column, bool>(nameof(IsBroad));

    /// <summary>Screens of 16:9 are just wider, also where <see cref="RoomIn"/> makes up for their height.</summary>
    private const double WideFrom = 990;

    private const double Edge = 16;

    /// <summary>How much larger than by itself a part is seen, for whatever is drawn in pixels.</summary>
    public static readonly AttachedProperty<double> ScaleProperty = AvaloniaProperty.RegisterAttached<Column, Control, double>("Scale", 1, inherits: true);

    /// <summary>As much height as a page needs, and as low as a player can make the window.</summary>
    public const double Lowest = 560;

    private const double LowBelow = 680;

    /// <summary>The column that everything is made for.</summary>
    private const double OwnWidth = 480, OwnHeight = 768;

    /// <summary>A share of a scene that has the whole window, and grows with its shorter side.</summary>
    public static readonly IValueConverter Share = new FuncValueConverter<Rect, string, double>((room, share) =>
        Math.Min(room.Height, room.Width * 0.59) * double.Parse(share!));

    /// <summary>Whether home's cards stand so high that they would cover the round buttons beside the artist.</summary>
    public static readonly IValueConverter ReachTools = new FuncValueConverter<Rect, bool>(cards => cards is { Height: > 0, Top: < 96 });

    /// <summary>What lies behind home's cards in a narrow window: as soon as they reach above the artist's belt, it goes dark there, or the room would shine through each gap.</summary>
    public static readonly IValueConverter UnderCards = new FuncValueConverter<Rect, IBrush?>(cards => cards.Height > 0 && cards.Top < cards.Bottom * Belt
        ? new ImmutableLinearGradientBrush([new(0, Dark(0)), new(0.13, Dark(0.66)), new(0.4, Dark(0.82)), new(1, Dark(0.88))],
            startPoint: new(0, cards.Top - CardGap, RelativeUnit.Absolute), endPoint: new(0, cards.Bottom, RelativeUnit.Absolute))
        : null);

    private const double Belt = 0.45, CardGap = 16;

    /// <summary>How much larger than on a telephone a scene is drawn. With one figure it comes nearer still.</summary>
    private const double Near = 1.1, Nearer = 1.34;

    /// <summary>A lone figure's feet stand at this share of the height, and its head below the career's figures.</summary>
    private const double Feet = 0.92, Head = 182;

    /// <summary>As much as is shown of a place's floor above a page.</summary>
    private const double Floor = 715;

    /// <summary>How far from the left the career's figures reach down over the stage of home.</summary>
    public const double Doors = 190;

    static Column() => AffectsMeasure<Column>(IsBroadProperty);

    /// <summary>For what is drawn wide: line charts, tables, boards.</summary>
    public bool IsBroad { get => GetValue(IsBroadProperty); set => SetValue(IsBroadProperty, value); }

    /// <summary>For what a wide window shows beside the column, on the stage.</summary>
    public bool IsBeside { get; set; }

    public static double GetScale(Control on) => on.GetValue(ScaleProperty);

    public static bool IsWide(Size window) => window.Width >= WideFrom;

    /// <summary>As on a small laptop: what a page is about only has room where the rest takes less.</summary>
    public static bool IsLow(Size window) => IsWide(window) && window.Height < LowBelow;

    /// <summary>The room that a window has for its parts. Where a screen is lower than a page needs, all is drawn smaller.</summary>
    public static Size RoomIn(Size window) => window.Height is > 0 and < Lowest ? window * (Lowest / window.Height) : window;

    public static Rect In(Size window, bool isBroad = false)
    {
        if (!IsWide(window))
            return new(window);
        var width = isBroad ? Math.Clamp(window.Width * 0.56, 700, Math.Max(window.Height * 1.04, 1120))
            : Math.Clamp(window.Width * 0.375, 440, Math.Max(window.Height / 1.8, 600));
        return new(window.Width - Edge - width, Edge, width, window.Height - 2 * Edge);
    }

    /// <summary>How much larger than made texts, buttons and pictures are drawn.</summary>
    public static double Zoom(Size window) => IsWide(window) ? Math.Max(Math.Min(In(window).Width / OwnWidth, In(window).Height / OwnHeight), 1) : 1;

    /// <summary>Where the whole picture of a place lies in a wide window: its middle is the middle of what the column leaves free.</summary>
    /// <param name="near">How much larger than on a telephone, where a set says it itself.</param>
    /// <param name="isWhole">There is no column.</param>
    public static Rect Stage(Size window, bool isSet, double? near = null, bool isWhole = false)
    {
        var (middle, phone) = ((isWhole ? window.Width : In(window).Left) / 2, window.Height / Art.Place.Height);
        var least = middle * 2 / Art.Place.Width;
        if (isSet)
        {
            var size = Math.Max(least, phone * (near ?? Near));
            return Picture(middle, (window.Height - Art.Place.Height * size) / 2, size);
        }
        var feet = window.Height * Feet;
        var scale = Math.Max(least, Math.Min(phone * Nearer, (feet - Head) / Art.Place.FigureHeight));
        return Picture(middle, feet - Art.Place.FigureFeet * scale, scale);
    }

    /// <summary>Where a place is drawn behind everything in a narrow window; lifted where a card covers its lower part.</summary>
    public static Rect Behind(Size window, double lift)
    {
        var scale = Math.Max(window.Width / Art.Place.Width, window.Height / Art.Place.Height);
        return Picture(window.Width / 2, (window.Height - Art.Place.Height * scale) / 2 - lift * scale, scale);
    }

    /// <summary>Where a place is drawn in the upper part of a narrow window, above a page: from the highest head to the floor.</summary>
    public static Rect Above(Size window, double tall, double head, double? floor = null)
    {
        var scale = Math.Max(window.Height * tall / ((floor ?? Floor) - head), window.Width / Art.Place.Width);
        return Picture(window.Width / 2, -head * scale, scale);
    }

    private static Color Dark(double part) => new((byte)(255 * part), Look.Color("Ink").R, Look.Color("Ink").G, Look.Color("Ink").B);

    private static Rect Picture(double middle, double top, double scale) =>
        new(middle - Art.Place.Width * scale / 2, top, Art.Place.Width * scale, Art.Place.Height * scale);

    /// <summary>How far the stage moves aside for a broad page.</summary>
    public static double Aside(Size window) => (In(window).Left - In(window, isBroad: true).Left) / 2;

    /// <summary>For a part that covers the window: all in it is drawn larger.</summary>
    internal static void Enlarge(Control part, double zoom)
    {
        if (GetScale(part) == zoom)
            return;
        part.SetValue(ScaleProperty, zoom);
        (part.RenderTransformOrigin, part.RenderTransform) = (RelativePoint.TopLeft, zoom == 1 ? null : new ScaleTransform(zoom, zoom));
    }

    protected override Size MeasureOverride(Size room)
    {
        Enlarge(this, Zoom(room));
        Child?.Measure(PlaceIn(room).Size / Zoom(room));
        return Child?.DesiredSize ?? default;
    }

    protected override Size ArrangeOverride(Size size)
    {
        var (place, zoom) = (PlaceIn(size), Zoom(size));
        Child?.Arrange(new Rect(place.Position / zoom, place.Size / zoom));
        return size;
    }

    private Rect PlaceIn(Size window) => In(window, IsBroad) is var column && IsBeside && IsWide(window) ? new(window.WithWidth(column.Left)) : column;
}
