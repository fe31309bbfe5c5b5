/*
 * Draws the act or a town at full size, then Reduce shrinks the sleeve to 32, 40 or 48 cells a
 * side, matches the cells to a small palette and scales them up again. The words come after
 * Reduce, since text that went through it would be lost in the cells. The drawing methods can
 * therefore be coarse: detail below a cell disappears.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>The act or a town in few colours and few pixels.</summary>
internal static class PixelArt
{
    /// <summary>
    /// Dither thresholds for a 4 by 4 tile, row by row; each of 0 to 15 occurs once, so
    /// neighbouring cells get very different shifts.
    /// </summary>
    private static readonly int[] order = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5];

    public static Words Draw(Sleeve s)
    {
        if (s.Dice.Chance(.65))
            DrawAct(s);
        else
            DrawTown(s);
        Reduce(s, s.Dice.Pick(32, 40, 48));
        if (s.HasWords)
            new WordSetter(s).SetSmallBlock(.1f);
        return Words.Done;
    }

    private static void DrawAct(Sleeve s)
    {
        s.Canvas.Paint(Brush.Slope(0, 0, 0, 1000, s.Colours.One, s.Colours.Two));
        s.Canvas.Disc(s.Dice.Pick(260, 740), 300, 150, Brush.Fill(s.Colours.Light));
        using var figure = s.Figure(500, 490, 2.7f, forPrint: true);
        // Favours much red at a middle brightness: red 230 at .6 scores 220 and beats red 255 at
        // .9, which scores 185.
        var skin = s.Colours.Bright.MaxBy(c => c.Red - Math.Abs(c.Brightness() - .55f) * 200);
        Pixels.Map(figure, .8f, s.Colours.Dark.Black(.3), skin, s.Colours.Light);
        s.Lay(figure);
    }

    private static void DrawTown(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        canvas.Paint(Brush.Slope(0, 0, 0, 700, colours.Dark, colours.Three, colours.One));
        canvas.Disc(500, 430, 200, Brush.Fill(colours.Two));
        for (var i = 0; i < 12; i++)
        {
            // The factor is 1.1 for the outer towers and about .65 for the middle two, so the
            // skyline dips in front of the disc. A pitch of 86 with a width of 84 leaves a thin
            // gap.
            var (x, height) = (i * 86 - 16, dice.Between(110, 330) * (.6f + Math.Abs(i - 5.5f) / 11));
            canvas.Box(x, 700 - height, 84, height, Brush.Fill(colours.Dark.Mix(colours.Three, i % 2 * .22)));
            // Windows sit on a grid of 25, three across. A tower 200 high has 7 rows, the last
            // ending at 691, above the street at 700. Max keeps one row for low towers, and two
            // windows may fall on the same place.
            for (var window = 0; window < 5; window++)
                canvas.Box(x + dice.Index(3) * 25 + 6, 700 - height + 20 + dice.Index(Math.Max(1, (int)height / 25 - 1)) * 25, 21, 21, Brush.Fill(colours.Light));
        }
        canvas.Box(0, 700, 1000, 300, Brush.Fill(colours.Dark.Black(.3)));
        for (var i = -6; i <= 6; i++)
            canvas.Stroke(500 + i * 25, 700, 500 + i * 210, 1000, Brush.Line(colours.One, 12));
        foreach (var y in new[] { 712f, 762, 842, 960 })
            canvas.Stroke(0, y, 1000, y, Brush.Line(colours.One, 12));
    }

    /// <summary>Every cell takes the nearest of twelve colours after an ordered dither.</summary>
    private static void Reduce(Sleeve s, int cells)
    {
        var c = s.Colours;
        SKColor[] palette =
        [
            c.Ground, c.Ink, c.One, c.Two, c.Three, SKColors.White, c.Dark.Black(.7), c.One.Mix(c.Two, .5), c.Two.Mix(c.Three, .5),
            c.One.Mix(c.Dark, .5), c.Light.Mix(c.One, .5), c.Three.Mix(c.Dark, .5),
        ];
        using var small = new SKBitmap(cells, cells, SKColorType.Bgra8888, SKAlphaType.Premul);
        s.Picture.ScalePixels(small, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        for (var y = 0; y < cells; y++)
        {
            for (var x = 0; x < cells; x++)
            {
                // Shifts a cell by about -14 to +14 of 255, by its place in the tile. In an even
                // area between two palette colours some cells tip one way and some the other,
                // which mixes the two to the eye.
                var shift = (order[y % 4 * 4 + x % 4] / 15f - .5f) * .11f * 255;
                var pixel = small.GetPixel(x, y);
                small.SetPixel(x, y, palette.MinBy(p => Far(p, pixel, shift)));
            }
        }

        using var image = SKImage.FromBitmap(small);
        // Nearest sampling keeps the cells as hard squares; a smooth filter would blur them and
        // bring in colours outside the palette.
        s.Canvas.DrawImage(image, new SKRect(0, 0, 1000, 1000), new SKSamplingOptions(SKFilterMode.Nearest));
    }

    /// <summary>
    /// Squared distance with green weighted most and blue least. The root is left out because only
    /// the order counts.
    /// </summary>
    private static float Far(SKColor one, SKColor other, float shift)
    {
        float red = one.Red - other.Red - shift, green = one.Green - other.Green - shift, blue = one.Blue - other.Blue - shift;
        return red * red * .9f + green * green * 1.4f + blue * blue * .7f;
    }
}
