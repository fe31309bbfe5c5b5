/*
 * Prints the first person's head like a cheap one-colour poster. Draw lays a flat ground and a
 * plain shape, then a pale silhouette of the figure as paper, and PrintDots puts the dark ink on
 * top. The ink reads its tones from the figure, not from the sleeve, so the figure bitmap has to
 * last until the end. Silhouette and PrintGrey stand by themselves and keep the bitmap they are
 * given unchanged.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>The act's head in printed dots on a flat ground.</summary>
internal static class Halftone
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        // Dark ink needs a ground it shows on, so a dark palette gives up its own ground for
        // whichever of One and Two stands out more from Dark.
        var ground = !colours.IsDark ? colours.Ground : colours.One.Contrast(colours.Dark) > colours.Two.Contrast(colours.Dark) ? colours.One : colours.Two;
        canvas.Paint(Brush.Fill(ground));
        // The shape must differ from the ground and also carry the ink; if no colour passes, Light
        // is used.
        var choices = colours.Bright.Append(colours.Ground).Where(c => c != ground && c.Contrast(colours.Dark) > 2.2f).ToArray();
        DrawShape(canvas, dice, choices.Length > 0 ? choices[dice.Index(choices.Length)] : colours.Light);

        var scale = dice.Between(2.75f, 3.7f);
        using var figure = s.Figure(dice.Between(430, 570), scale > 3.2f ? 530 : 490, scale);
        // What little looks out from behind much hair would seem a misprint.
        if (SeenBeside(figure, s.Picture, ground) < .05f)
            canvas.Paint(Brush.Fill(ground));
        using (var paper = Silhouette(figure, colours.Light.Mix(colours.Ground, .12)))
            s.Lay(paper);
        PrintDots(s, figure);
        return "corner small bot botc top";
    }

    /// <summary>How much of the picture is neither the figure nor plain ground.</summary>
    private static float SeenBeside(SKBitmap figure, SKBitmap picture, SKColor ground)
    {
        var inside = Pixels.Of(figure);
        var pixels = Pixels.Of(picture);
        var (plain, seen) = (Pixels.Pack(ground), 0);
        for (var i = 0; i < pixels.Length; i++)
        {
            // Both bitmaps are walked by one index, so they must be the same size. This has to run
            // before the figure is laid, while the picture holds just ground and shape.
            if (pixels[i] != plain && inside[i] >> 24 < 128)
                seen++;
        }
        return (float)seen / pixels.Length;
    }

    private static void DrawShape(SKCanvas canvas, Dice dice, SKColor colour)
    {
        switch (dice.Index(5))
        {
            case 0: canvas.Disc(500, 470, 370, Brush.Fill(colour)); break;
            case 1: canvas.Box(0, 0, 500, 1000, Brush.Fill(colour)); break;
            case 2:
                using (var corner = new SKPath())
                {
                    corner.AddPoly([new(1000, 0), new(1000, 1000), new(0, 1000)]);
                    canvas.Shape(corner, Brush.Fill(colour));
                }
                break;
            case 3: Portrait.DrawRays(canvas, 500, 520, 16, dice.Between(0, 22), Brush.Fill(colour)); break;
            default: canvas.Box(90, 90, 820, 820, Brush.Fill(colour)); break;
        }
    }

    /// <summary>A figure's outline in one colour.</summary>
    public static SKBitmap Silhouette(SKBitmap figure, SKColor colour)
    {
        var flat = figure.Copy();
        foreach (ref var pixel in Pixels.Of(flat))
        {
            var alpha = pixel >> 24;
            // Colours are stored multiplied by alpha: red 200 at alpha 128 becomes 100. Alpha
            // itself is kept, so soft edges stay soft. The new bitmap is the caller's to dispose.
            pixel = alpha << 24 | colour.Red * alpha / 255 << 16 | colour.Green * alpha / 255 << 8 | colour.Blue * alpha / 255;
        }
        return flat;
    }

    private static void PrintDots(Sleeve s, SKBitmap figure)
    {
        var grey = PrintGrey(figure, s.People[0]);
        var inside = Pixels.Of(figure).ToArray();
        var (grid, turn) = (s.Dice.Pick(11f, 13f, 15f), s.Dice.Pick(15f, 35f, 45f) * MathF.PI / 180);
        var (cos, sin) = (MathF.Cos(turn), MathF.Sin(turn));
        var shift = new SKPoint(s.Dice.Around(0, 4), s.Dice.Around(0, 4));
        using var ink = Brush.Fill(s.Colours.Dark);
        // The grid is turned, so it must reach the corners, 707 from the middle, at any angle. A
        // pitch of 15 gives 50 steps, or 750.
        var reach = (int)(760 / grid);
        for (var row = -reach; row <= reach; row++)
        {
            for (var column = -reach; column <= reach; column++)
            {
                var x = 500 + (column * cos - row * sin) * grid;
                var y = 500 + (column * sin + row * cos) * grid;
                int px = (int)(x * Sleeve.Unit), py = (int)(y * Sleeve.Unit);
                if (px < 0 || py < 0 || px >= Sleeve.Side || py >= Sleeve.Side || inside[py * Sleeve.Side + px] >> 24 < 128)
                    continue;
                // Grey of .9 and up prints nothing, .1 and below prints full, and the next line
                // eases both ends.
                var darkness = Math.Clamp((1 - grey[py * Sleeve.Side + px] - .10f) / .80f, 0, 1);
                darkness = darkness * darkness * (3 - 2 * darkness);
                if (darkness > .02f)
                    s.Canvas.DrawCircle(x + shift.X, y + shift.Y, grid * .74f * MathF.Sqrt(.9f * darkness), ink);
            }
        }

        var pixels = Pixels.Of(s.Picture);
        var solid = Pixels.Pack(s.Colours.Dark);
        for (var i = 0; i < pixels.Length; i++)
        {
            // The darkest parts are filled in solid, written straight into the picture over the
            // dots. The fill fades in from grey .34 to .26, so .30 gets half ink.
            if (inside[i] >> 24 > 0 && grey[i] < .34f)
                pixels[i] = Pixels.Mix(pixels[i], solid, Math.Min(1, (.34f - grey[i]) / .08f) * (inside[i] >> 24) / 255);
        }
    }

    /// <summary>Brightness for print in one colour. Skin is lifted first, or dark faces would close up.</summary>
    public static float[] PrintGrey(SKBitmap figure, Person person)
    {
        var grey = Pixels.Grey(figure);
        var skin = person.Skin.Brightness();
        var aim = person.PrintBrightness;
        for (var i = 0; i < grey.Length; i++)
            grey[i] = grey[i] < skin ? grey[i] * aim / skin : aim + (grey[i] - skin) * (1 - aim) / (1 - skin);
        return grey;
    }
}
