using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>The lit stage behind an occasion: lamps on the top edge, their cones, and light on the floor.</summary>
public class Backdrop : Control
{
    /// <summary>How wide a cone opens, as a share of a full turn.</summary>
    private const double ConeWidth = 0.11;

    private static readonly RelativePoint down = new(0, 1, RelativeUnit.Relative);

    public static readonly StyledProperty<Color> HueProperty = AvaloniaProperty.Register<Backdrop, Color>(nameof(Hue), Color.Parse("#3A1650"));
    public static readonly StyledProperty<Color> MiddleProperty = AvaloniaProperty.Register<Backdrop, Color>(nameof(Middle), Color.Parse("#1B1030"));

    /// <summary>Colours of the lamps from left to right, one to three of them.</summary>
    public static readonly StyledProperty<string> LampsProperty = AvaloniaProperty.Register<Backdrop, string>(nameof(Lamps), "#FFFFFF");

    /// <summary>The colour of the light on the floor.</summary>
    public static readonly StyledProperty<Color> PoolProperty = AvaloniaProperty.Register<Backdrop, Color>(nameof(Pool), Color.Parse("#FF3D9A"));

    /// <summary>Where the floor lies, as a share of the height.</summary>
    public static readonly StyledProperty<double> FloorProperty = AvaloniaProperty.Register<Backdrop, double>(nameof(Floor), 0.75);

    /// <summary>Where the lamps' middle is, as a share of the width.</summary>
    public static readonly StyledProperty<double> CentreProperty = AvaloniaProperty.Register<Backdrop, double>(nameof(Centre), 0.5);

    public static readonly StyledProperty<bool> HasConfettiProperty = AvaloniaProperty.Register<Backdrop, bool>(nameof(HasConfetti));

    private static readonly Color[] paper =
    [
        Color.Parse("#FFC247"), Color.Parse("#FF4F86"), Color.Parse("#6A5CF0"), Color.Parse("#4DD6A6"), Color.Parse("#F5F2FA")
    ];

    static Backdrop() => AffectsRender<Backdrop>(HueProperty, MiddleProperty, LampsProperty, PoolProperty, FloorProperty, CentreProperty, HasConfettiProperty);

    public Color Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }
    public Color Middle { get => GetValue(MiddleProperty); set => SetValue(MiddleProperty, value); }
    public string Lamps { get => GetValue(LampsProperty); set => SetValue(LampsProperty, value); }
    public Color Pool { get => GetValue(PoolProperty); set => SetValue(PoolProperty, value); }
    public double Floor { get => GetValue(FloorProperty); set => SetValue(FloorProperty, value); }
    public double Centre { get => GetValue(CentreProperty); set => SetValue(CentreProperty, value); }

    /// <summary>Paper that stands in the air.</summary>
    public bool HasConfetti { get => GetValue(HasConfettiProperty); set => SetValue(HasConfettiProperty, value); }

    /// <summary>As wide as the lamps reach to both sides of their middle.</summary>
    private double Reach => 2 * Math.Min(Centre, 1 - Centre);

    public override void Render(DrawingContext context)
    {
        var size = Bounds.Size;
        var page = new Rect(size);
        context.FillRectangle(new ImmutableLinearGradientBrush(
            [new(0, Hue), new(0.5, Middle), new(0.92, Look.Color("Ink"))], startPoint: RelativePoint.TopLeft, endPoint: down), page);

        DrawPool(context, size);
        var colors = Lamps.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (var lamp = 0; lamp < colors.Length; lamp++)
        {
            var place = colors.Length == 1 ? 0 : 2.0 * lamp / (colors.Length - 1) - 1;
            DrawLamp(context, size, place, Color.Parse(colors[lamp]));
        }
        if (HasConfetti)
            DrawConfetti(context, size);
    }

    /// <summary>Always the same pieces, farther ones smaller and fainter.</summary>
    private void DrawConfetti(DrawingContext context, Size size)
    {
        var random = new Random(7);
        for (var piece = 0; piece < 70; piece++)
        {
            var (near, turn, x, y) = (random.NextDouble(), random.NextDouble() * Math.PI, random.NextDouble(), 0.04 + 0.76 * random.NextDouble());
            if (IsForWords(x, y, Column.IsWide(size)))
                continue;
            using (context.PushTransform(Matrix.CreateRotation(turn) * Matrix.CreateTranslation(size.Width * x, size.Height * y)))
                context.FillRectangle(new ImmutableSolidColorBrush(Faded(paper[piece % paper.Length], 0.35 + 0.5 * near)), new Rect(0, 0, 6 + 7 * near, 4 + 5 * near));
        }
    }

    /// <summary>A narrow window has words above and below its middle. In a wide one a headline stands above, beside the lamps' middle, where there is more room.</summary>
    private bool IsForWords(double x, double y, bool isWide)
    {
        if (!isWide)
            return y is < 0.36 or > 0.64;
        var isBesideLamps = Math.Abs(x - Centre) > 0.15 || x < 0.5 == Centre >= 0.5;
        return y < 0.36 && isBesideLamps;
    }

    /// <summary>A lamp at -1 (left edge) to 1 (right edge); the outer ones lean inward.</summary>
    private void DrawLamp(DrawingContext context, Size size, double place, Color color)
    {
        var lamp = new Point(size.Width * (Centre + 0.4 * place * Reach), -6);
        var floor = size.Height * Floor;
        var lean = Math.Atan(place * size.Width * Reach * 0.28 / floor) * 180 / Math.PI;
        var cone = new Rect(0, 0, size.Width, floor * 1.05);

        var fade = new ImmutableLinearGradientBrush(
            [new(0, Colors.White), new(0.45, Faded(Colors.White, 0.6)), new(1, Faded(Colors.White, 0))], startPoint: RelativePoint.TopLeft, endPoint: down);
        var beam = Enumerable.Range(-6, 13).Select(i => new ImmutableGradientStop(0.5 + i * ConeWidth / 12, Faded(color, 0.42 * Bell(i / 6.0))));
        using (context.PushOpacityMask(fade, cone))
            context.FillRectangle(new ImmutableConicGradientBrush([.. beam], center: new RelativePoint(lamp, RelativeUnit.Absolute), angle: lean), cone);

        Glow(context, lamp.WithY(0), new Size(38, 24), color, 0.4);
        Glow(context, lamp.WithY(0), new Size(12, 7), Colors.White, 0.8);
    }

    /// <summary>A flat ellipse, one and a half screens wide.</summary>
    private void DrawPool(DrawingContext context, Size size) =>
        Glow(context, new Point(size.Width * Centre, size.Height * Floor), new Size(size.Width * Reach * 0.75, Math.Min(size.Height * 0.15, 150)), Pool, 0.32);

    private static void Glow(DrawingContext context, Point center, Size radius, Color color, double strength)
    {
        var stops = Enumerable.Range(0, 7).Select(i => new ImmutableGradientStop(i / 6.0, Faded(color, strength * Bell(i / 6.0))));
        context.DrawEllipse(new ImmutableRadialGradientBrush([.. stops], radius: 0.5), null, center, radius.Width, radius.Height);
    }

    /// <summary>1 in the middle, 0 at the edge, without a crease at either.</summary>
    private static double Bell(double distance) => Math.Pow(1 - distance * distance, 2);

    private static Color Faded(Color color, double opacity) => new((byte)(opacity * 255), color.R, color.G, color.B);
}
