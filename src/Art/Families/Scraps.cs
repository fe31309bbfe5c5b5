/*
 * Makes the paper parts of a collage in sleeve coordinates. Torn only builds an outline, which Lay
 * then paints with shadow, rim and print, while Typed and Tape draw finished pieces by themselves.
 * The drawing methods restore the canvas they turn or shift, so later drawing is not moved.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Torn paper, tape and typed labels.</summary>
internal static class Scraps
{
    private static readonly SKColor label = SKColor.Parse("#FBF6EA"), type = SKColor.Parse("#1B1A20");

    /// <summary>A rectangle with ragged edges, turned about its middle.</summary>
    public static SKPath Torn(Dice dice, float x, float y, float width, float height, float turn, float ragged = 13)
    {
        var noise = new Noise(dice);
        var sheet = new SKPath();
        List<SKPoint> points = [];
        // Sets a point about every 9 units and leaves out the end, which is the next edge's first
        // point. Only the direction across the edge is shifted, so the edges must be exactly level
        // or upright; one shorter than 9 adds nothing.
        void Edge(float x0, float y0, float x1, float y1, float seed)
        {
            var steps = (int)(Math.Max(Math.Abs(x1 - x0), Math.Abs(y1 - y0)) / 9);
            for (var i = 0; i < steps; i++)
            {
                var t = i / (float)steps;
                var off = (noise.At(seed + i * .28f, seed, 3) - .5f) * 2 * ragged;
                points.Add(new(x0 + (x1 - x0) * t + (x0 == x1 ? off : 0), y0 + (y1 - y0) * t + (y0 == y1 ? off : 0)));
            }
        }
        float left = -width / 2, right = width / 2, top = -height / 2, bottom = height / 2;
        Edge(left, top, right, top, 3);
        Edge(right, top, right, bottom, 90);
        Edge(right, bottom, left, bottom, 200);
        Edge(left, bottom, left, top, 330);
        sheet.AddPoly([.. points]);
        // The sheet is built around the origin, so it must be turned first and moved second; x and
        // y then mark its middle.
        var place = SKMatrix.CreateRotationDegrees(turn).PostConcat(SKMatrix.CreateTranslation(x, y));
        sheet.Transform(in place);
        return sheet;
    }

    /// <summary>Lays a torn sheet with its shadow and white rim; what is drawn on it is cut to it.</summary>
    public static void Lay(SKCanvas canvas, SKPath sheet, SKColor colour, float rim, Action? print = null)
    {
        canvas.Save();
        canvas.Translate(4, 7);
        canvas.Shape(sheet, Brush.Fill(SKColors.Black, .35).Blur(7));
        canvas.Restore();
        canvas.Shape(sheet, Brush.Fill(SKColors.White.Mix(colour, .06)));
        canvas.Save();
        // Clipped before the shift, so the cut stays on the sheet while the colour moves right and
        // up, leaving the white rim at the left and bottom. The print runs inside the same shift:
        // with a rim of 10 it lands 7 right and 5 up.
        canvas.ClipPath(sheet, antialias: true);
        canvas.Translate(rim * .7f, -rim * .5f);
        canvas.Shape(sheet, Brush.Fill(colour));
        print?.Invoke();
        canvas.Restore();
    }

    /// <summary>A typed strip of paper; returns where it lies.</summary>
    public static SKRect Typed(Sleeve s, string text, float size, float x, float y, float align, float width = 620)
    {
        var style = new TypeStyle(Typefaces.Get("Courier Prime Bold"));
        var block = Fitter.Fit(style, text.ToLowerInvariant(), width, size * 3, size);
        // Without lines or words nothing is drawn, and the empty rectangle tells the caller so.
        if (block.Lines.Length == 0 || !s.HasWords)
            return SKRect.Empty;
        // Align says which part of the block lies on x: 0 its left edge, .5 its middle, 1 its
        // right edge.
        var left = x - block.Width * align;
        var plate = new SKRect(left - 14, y - 14, left + block.Width + 14, y + block.Height + 16);
        s.Canvas.Save();
        s.Canvas.RotateDegrees(s.Dice.Around(0, 3), plate.MidX, plate.MidY);
        s.Canvas.Box(plate.Left + 3, plate.Top + 5, plate.Width, plate.Height, Brush.Fill(SKColors.Black, .3).Blur(4));
        s.Canvas.Box(plate.Left, plate.Top, plate.Width, plate.Height, Brush.Fill(label));
        s.Write(block.At(left, y), type);
        s.Canvas.Restore();
        // The plate as it was before its slight turn, so the drawn corners may lie a little
        // outside.
        return plate;
    }

    /// <summary>
    /// The strip is 140 by 40, with x and y as its middle, about which it also turns.
    /// </summary>
    public static void Tape(SKCanvas canvas, float x, float y, float turn)
    {
        canvas.Save();
        canvas.RotateDegrees(turn, x, y);
        canvas.Box(x - 70, y - 20, 140, 40, Brush.Fill(SKColor.Parse("#F0E2B0"), .72));
        canvas.Box(x - 70, y - 20, 140, 3, Brush.Fill(SKColors.White, .3));
        canvas.Restore();
    }
}
