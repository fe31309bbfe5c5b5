/*
 * Draws flags from coloured vector shapes, laid out on a field of 30 by 20 units that Render
 * scales and centres in the control. Render turns Region into a code and looks it up in a table
 * built once for the class; a code without an entry gets a globe from the icon font. Bars and
 * Stars generate path text for that table while it is built.
 */
using System.Globalization;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>A region's flag, by its name or code. Regions of many countries without one have a globe.</summary>
public sealed class RegionFlag : Control
{
    public static readonly StyledProperty<string?> RegionProperty = AvaloniaProperty.Register<RegionFlag, string?>(nameof(Region));

    /// <summary>
    /// The path texts below have 30 and 20 written into them, so these sizes can't change alone.
    /// </summary>
    private const double Wide = 30, High = 20, Corner = 3;
    private const string White = "#F5F2FA", Red = "#C5354A", Navy = "#27408B", Gold = "#FFCE3A", Ground = "M0 0H30V20H0Z";

    /// <summary>
    /// Has to stand above the flags: static fields are initialised in textual order, and the "UK"
    /// entry would otherwise hold null. Parts are painted in order, later ones over earlier ones,
    /// so the white shapes form the edges of the red ones.
    /// </summary>
    private static readonly (string Hue, string Shape)[] union =
    [
        (Navy, Ground), (White, "M0 0H3.4L30 17.7V20H26.6L0 2.3ZM30 0H26.6L0 17.7V20H3.4L30 2.3Z"),
        (Red, "M0 0H1.2L30 19.2V20H28.8L0 0.8ZM30 0H28.8L0 19.2V20H1.2L30 0.8Z"),
        (White, "M12 0H18V20H12ZM0 7H30V13H0Z"), (Red, "M13.2 0H16.8V20H13.2ZM0 8.2H30V11.8H0Z"),
    ];

    /// <summary>
    /// Keys are matched exactly, upper case included. In the star lambdas "from" is the star's
    /// index: for the nine of "USA", index 4 is column 1, row 1, thus (6.5, 5.4). The twelve of
    /// "EU" stand 30 degrees apart, starting at the top with (15, 3.8).
    /// </summary>
    private static readonly Dictionary<string, (string Hue, string Shape)[]> flags = new()
    {
        ["USA"] =
        [
            (White, Ground),
            (Red, string.Concat(Enumerable.Range(0, 7).Select(stripe => $"M0 {stripe * 3.08}H30V{stripe * 3.08 + 1.54}H0Z"))),
            (Navy, "M0 0H13V10.8H0Z"), (White, Stars(from => (2.6 + from % 3 * 3.9, 2.2 + from / 3 * 3.2), 9, 1.3)),
        ],
        ["CA"] =
        [
            (White, Ground), (Red, "M0 0H7.5V20H0ZM22.5 0H30V20H22.5Z"),
            (Red, "M15 3L16.4 5.6L17.9 4.9L17.3 8.6L19.1 6.9L19.5 8L21.2 7.7L20.4 10.1L21.2 10.7L17.6 13.5L18 14.7L15.3 14.2V17.4H14.7V14.2L12 14.7L12.4 13.5L8.8 10.7L9.6 10.1L8.8 7.7L10.5 8L10.9 6.9L12.7 8.6L12.1 4.9L13.6 5.6Z"),
        ],
        ["UK"] = union,
        ["EU"] = [(Navy, Ground), (Gold, Stars(from => (15 + 6.2 * Math.Sin(from * Math.PI / 6), 10 - 6.2 * Math.Cos(from * Math.PI / 6)), 12, 1.4))],
        ["JP"] = [(White, Ground), (Red, "M15 4A6 6 0 1 0 15 16A6 6 0 1 0 15 4Z")],
        ["SK"] =
        [
            (White, Ground), (Red, "M10.84 7.23A5 5 0 0 1 19.16 12.77A2.5 2.5 0 0 0 15 10A2.5 2.5 0 0 1 10.84 7.23Z"),
            (Navy, "M19.16 12.77A5 5 0 0 1 10.84 7.23A2.5 2.5 0 0 0 15 10A2.5 2.5 0 0 1 19.16 12.77Z"),
            ("#24202E", Bars(-1, -1, "---") + Bars(1, -1, ":-:") + Bars(-1, 1, "-:-") + Bars(1, 1, ":::")),
        ],
        ["OC"] =
        [
            (Navy, Ground), (White, Stars(from => (7.5, 15), 1, 3)),
            (White, Stars(from => new[] { (22.5, 3.8), (26.4, 8.4), (22.5, 16.4), (18.6, 9.4), (24.2, 11.6) }[from], 5, 1.6))
        ],
    };

    /// <summary>
    /// Render reads Region directly, so a change has to invalidate the visual.
    /// </summary>
    static RegionFlag() => AffectsRender<RegionFlag>(RegionProperty);

    public string? Region { get => GetValue(RegionProperty); set => SetValue(RegionProperty, value); }

    public override void Render(DrawingContext context)
    {
        // A text that Regions.Code doesn't know is taken as the code itself; null or empty draws
        // nothing.
        if (Region is not { } region || (Regions.Code(region) ?? region) is not { Length: > 0 } code)
            return;
        // The smaller ratio keeps the whole flag visible: in 60 by 60 the scale is 2, the flag is
        // 60 by 40, and 10 stay free above and below.
        var scale = Math.Min(Bounds.Width / Wide, Bounds.Height / High);
        using (context.PushTransform(Matrix.CreateScale(scale, scale)
            * Matrix.CreateTranslation((Bounds.Width - Wide * scale) / 2, (Bounds.Height - High * scale) / 2)))
        {
            if (flags.TryGetValue(code, out var parts))
                Draw(context, parts, withUnion: code == "OC");
            else
                DrawGlobe(context, code == "AF" ? "earth-africa" : "earth-americas");
        }
    }

    private static void Draw(DrawingContext context, (string Hue, string Shape)[] parts, bool withUnion)
    {
        using var edge = context.PushClip(new RoundedRect(new Rect(0, 0, Wide, High), Corner));
        // "F1" selects the nonzero fill rule. Under the even-odd rule the place where the two bars
        // of a cross overlap would stay unpainted.
        foreach (var (hue, shape) in parts)
            context.DrawGeometry(Brush.Parse(hue), null, Geometry.Parse("F1 " + shape));
        if (!withUnion)
            return;
        // Half scale puts the union into the upper left 15 by 10 units, over the ground painted
        // before. The nested call passes false, which ends the recursion after one level.
        using (context.PushTransform(Matrix.CreateScale(0.5, 0.5)))
        using (context.PushClip(new Rect(0, 0, Wide, High)))
            Draw(context, union, withUnion: false);
    }

    private static void DrawGlobe(DrawingContext context, string glyph)
    {
        // An unknown glyph becomes empty text, so nothing is seen instead of a failure.
        var drawn = new FormattedText(Glyphs.Of(glyph) ?? "", CultureInfo.InvariantCulture, FlowDirection.LeftToRight,
            new Typeface(Look.IconFont, weight: FontWeight.Black), High, Look.Brush("Muted"));
        context.DrawText(drawn, new Point((Wide - drawn.Width) / 2, (High - drawn.Height) / 2));
    }

    /// <summary>Bars between the middle and a corner, each a whole "-" or a broken ":".</summary>
    private static string Bars(int right, int down, string bars) => string.Concat(bars.SelectMany((bar, at) =>
        (bar == '-' ? new[] { (-2.5, 2.5) } : [(-2.5, -0.3), (0.3, 2.5)]).Select(piece =>
        {
            // Distances from the middle: the three bars begin at 7.1, 8.77 and 10.44, and each is
            // 0.85 thick.
            var (near, far) = (7.1 + at * 1.67, 7.95 + at * 1.67);
            return $"M{At(near, piece.Item1)}L{At(near, piece.Item2)}L{At(far, piece.Item2)}L{At(far, piece.Item1)}Z";

            // (0.832, 0.555) is the unit vector from the middle to a corner of a 3:2 field, and
            // "along" runs at right angles to it. The signs of right and down mirror the result
            // into the four corners: 7.1 away and -2.5 along, with both signs 1, gives 22.29
            // 11.86.
            string At(double away, double along) =>
                $"{15 + right * (away * 0.832 - along * 0.555):F2} {10 + down * (away * 0.555 + along * 0.832):F2}";
        })));

    private static string Stars(Func<int, (double X, double Y)> place, int count, double size) =>
        string.Concat(Enumerable.Range(0, count).Select(place).Select(star =>
            string.Concat(Enumerable.Range(0, 10).Select(point =>
            {
                // Ten points, 36 degrees apart and starting at the top, alternate between tip and
                // notch: at size 1.4 the tips lie 1.4 from the centre and the notches 0.588.
                var (turn, far) = (point * Math.PI / 5, point % 2 == 0 ? size : size * 0.42);
                return $"{(point == 0 ? "M" : "L")}{star.X + far * Math.Sin(turn):F2} {star.Y - far * Math.Cos(turn):F2}";
            })) + "Z"));
}
