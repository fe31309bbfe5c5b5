/*
 * Draws named signs from the shared drawing at a given place, size and turn. SignColours gives
 * each part's role a colour that suits the ground; Draw uses those roles, DrawFlat a single
 * colour, and both hand their drawing to Place, which sets up the coordinates and restores the
 * canvas.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>The colours of a sign: its main one, its other one, and that of small things on it.</summary>
internal readonly record struct SignColours(SKColor Ink, SKColor Second, SKColor Detail, SKColor Third, SKColor Fourth)
{
    public static SignColours On(SKColor ground, Palette colours)
    {
        var others = colours.Against(ground);
        return new(others[0], others[1], DetailOn(ground, colours), others[2], others[3]);
    }

    /// <summary>
    /// Dark is kept for small things as long as it stands out; otherwise the detail shares its
    /// colour with Third in On.
    /// </summary>
    public static SKColor DetailOn(SKColor ground, Palette colours) =>
        colours.Dark.Contrast(ground) >= 2 ? colours.Dark : colours.Against(ground)[2];

    public SKColor this[string role] => role switch
    {
        "ink" => Ink,
        "second" => Second,
        "detail" => Detail,
        "third" => Third,
        "fourth" => Fourth,
        _ => SKColors.White,
    };
}

/// <summary>Draws the signs and shapes of signs.svg, each in a box of 100 x 100.</summary>
internal static class SignPainter
{
    public static void Draw(SKCanvas canvas, string sign, float x, float y, float size, SignColours colours, float turn = 0)
    {
        Place(canvas, x, y, size, turn, () =>
        {
            foreach (var part in Drawing.Signs[sign].Children)
            {
                canvas.Shape(part.Path!, part.IsLine
                    ? Brush.Line(colours[part.Role], part.Stroke, part.Opacity)
                    : Brush.Fill(colours[part.Role], part.Opacity));
            }
        });
    }

    /// <summary>The whole sign in one colour: shadows and silhouettes.</summary>
    public static void DrawFlat(SKCanvas canvas, string sign, float x, float y, float size, SKColor colour, float turn = 0)
    {
        Place(canvas, x, y, size, turn, () =>
        {
            // Translucent parts are left out, as the flat brush ignores opacity and would make
            // them solid.
            foreach (var part in Drawing.Signs[sign].Children.Where(p => p.Opacity == 1))
                canvas.Shape(part.Path!, part.IsLine ? Brush.Line(colour, part.Stroke) : Brush.Fill(colour));
        });
    }

    /// <summary>
    /// The calls act on a point in reverse order: the box is centred on the origin, scaled, turned
    /// and then moved to x, y. For size 76 the corner at 0, 0 lands 38 left of and above the
    /// middle, before the turn. Line widths scale as well.
    /// </summary>
    private static void Place(SKCanvas canvas, float x, float y, float size, float turn, Action draw)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        canvas.Scale(size / 100);
        canvas.Translate(-50, -50);
        draw();
        canvas.Restore();
    }
}
