/*
 * Draws three or four coloured bands as a curl, an arch, steps or a target, and sets the words in
 * the space they leave. Draw picks the bands, their width and the ink, then one method lays down
 * the shape. Target and steps fit the title against the geometry of their own bands, so a change
 * to a radius or middle there must be made in the fitting too. The shapes share Flat for their
 * strokes, except the target, which uses whole circles.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Parallel bands that curl, arch, step or close to a target.</summary>
internal static class Ribbons
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        canvas.Paint(Brush.Fill(colours.Ground));
        // Shuffled colours that go with the ground; Take gives fewer if the palette runs short.
        var bands = dice.Shuffled(colours.Against(colours.Ground)).Take(dice.Pick(3, 4)).ToArray();
        var width = dice.Between(48, 66);
        var ink = colours.Against(colours.Ground)[0];
        switch (dice.Index(4))
        {
            case 0:
                DrawCurl(canvas, bands, width);
                Title(404, 190, 540, 56, 1);
                s.Write(WordSetter.ActName(s, 38, 944, 944, 1, 380), ink);
                return Words.Done;
            case 1:
                DrawArch(canvas, bands, width, ink);
                if (dice.Chance(.4))
                    return new("none");
                s.Write(WordSetter.ActName(s, 44, 500, 96, .5f, 860), ink);
                return Words.Done;
            case 2:
                return DrawSteps(s, bands, width, ink);
            default:
                return DrawTarget(s, bands, width * 1.9f, ink);
        }

        // Here x is the left edge of the space, and the anchor moves by the alignment: 540 + 404 *
        // 1 puts a right-aligned title's edge at 944.
        void Title(float width, float height, float x, float y, float align)
        {
            var title = Fitter.Fit(s.Type, s.Title, width, height, 170);
            s.Write(title.At(x + width * align, y, align), ink);
        }
    }

    /// <summary>The title stands in the free corner, as large as the outer ring lets it.</summary>
    private static Words DrawTarget(Sleeve s, SKColor[] bands, float width, SKColor ink)
    {
        const float x = 760, y = 820;
        // Centres the set of bands on radius 360: three bands of 100 reach from 510 in to 210.
        var outer = 360 + bands.Length * width / 2;
        for (var i = 0; i < bands.Length; i++)
            s.Canvas.Disc(x, y, outer - (i + .5f) * width, Brush.Line(bands[i], width + 1));
        // Leaves at least 20 of ground inside the inner band: four bands of 120 end at 120, so the
        // disc shrinks to 100.
        s.Canvas.Disc(x, y, Math.Min(120, outer - bands.Length * width - 20), Brush.Fill(bands[0]));

        var limit = 170f;
        var title = Fitter.Fit(s.Type, s.Title, 700, 330, limit);
        // Takes 8 % off the size limit until the title clears the ring. At 30 or less it stops and
        // the last fit is used as it is.
        while (limit > 30 && Touches(title))
            title = Fitter.Fit(s.Type, s.Title, 700, 330, limit *= .92f);
        s.Write(title.At(56, 60), ink);
        var act = WordSetter.ActName(s, 42, 58, 60 + title.Height + 60, 0, 430);
        // When the lower right corner of the act's name would come within 12 of the ring, the name
        // moves to the upper right.
        if (!act.IsEmpty && SKPoint.Distance(new(act.TightBounds.Right, act.TightBounds.Bottom), new(x, y)) < outer + 12)
            act = WordSetter.ActName(s, 38, 944, 66, 1, 400);
        s.Write(act, ink);
        return Words.Done;

        bool Touches(TextBlock block)
        {
            var bottom = 60 + block.Style.Face.CapHeight * block.Size;
            foreach (var line in block.Lines)
            {
                // Tests the line's lower right corner, the point nearest the ring. Past the ring's
                // middle column the nearest point lies straight above it, so right is capped at x.
                // The .2 added to the bottom allows for descenders.
                var right = Math.Min(56 + line.Width * block.Size, x);
                if (SKPoint.Distance(new(right, bottom + block.Size * .2f), new(x, y)) < outer + 14)
                    return true;
                bottom += block.Style.Leading * block.Size;
            }
            return false;
        }
    }

    private static void DrawCurl(SKCanvas canvas, SKColor[] bands, float width)
    {
        for (var i = 0; i < bands.Length; i++)
        {
            // Spreads the bands evenly about 250: four of width 60 get 340, 280, 220 and 160.
            var radius = 250 - (i - (bands.Length - 1) / 2f) * width;
            using var curl = new SKPath();
            curl.MoveTo(-40, 550 + radius);
            curl.LineTo(400, 550 + radius);
            // Starts at the bottom, where the straight part ends, and runs back through right and
            // top to the left, three quarters of a circle.
            curl.AddArc(new SKRect(400 - radius, 550 - radius, 400 + radius, 550 + radius), 90, -270);
            canvas.Shape(curl, Flat(bands[i], width));
        }
    }

    private static void DrawArch(SKCanvas canvas, SKColor[] bands, float width, SKColor ink)
    {
        for (var i = 0; i < bands.Length; i++)
        {
            var radius = 330 - i * width;
            using var arch = new SKPath();
            // Starts and ends at 1040, below the sleeve, so the cut ends do not show.
            arch.MoveTo(500 - radius, 1040);
            arch.LineTo(500 - radius, 520);
            arch.AddArc(new SKRect(500 - radius, 520 - radius, 500 + radius, 520 + radius), 180, 180);
            arch.LineTo(500 + radius, 1040);
            canvas.Shape(arch, Flat(bands[i], width));
        }
        // Stays 26 inside the inner band's edge: four bands of 60 leave 120, so the disc gets 94.
        // The second band's colour is used if the first equals the ink.
        canvas.Disc(500, 560, Math.Min(150, 330 - bands.Length * width + width / 2 - 26), Brush.Fill(bands[0] == ink ? bands[1] : bands[0]));
    }

    /// <summary>The bands come down on either side; the title is as large as the corner below them lets it.</summary>
    private static Words DrawSteps(Sleeve s, SKColor[] bands, float width, SKColor ink)
    {
        var mirrored = s.Dice.Chance(.5);
        s.Canvas.Save();
        // Flips the bands about the middle. The restore has to come before the text, which would
        // otherwise be mirrored.
        if (mirrored)
            s.Canvas.Scale(-1, 1, 500, 0);
        DrawStep(s.Canvas, bands, width);
        s.Canvas.Restore();

        var off = (bands.Length - 1) / 2f * width;
        // Outer edge of the lowest band's second bend, measured from that bend's middle at 830 -
        // off, 530.
        var reach = 230 + off + width / 2;
        // A lower block has more room beside the bend but less height, so six heights are tried
        // and the largest type wins.
        var title = new[] { 380f, 320, 260, 200, 150, 110 }
            .Select(height => Fitter.Fit(s.Type, s.Title, RoomAt(920 - height), height, 170)).MaxBy(t => t.Size)!;
        s.Write(mirrored ? title.At(944, 920 - title.Height, 1) : title.At(56, 920 - title.Height), ink);
        s.Write(WordSetter.ActName(s, 44, mirrored ? 56 : 944, 98, mirrored ? 0 : 1, 420), ink);
        return Words.Done;

        float RoomAt(float y)
        {
            // Finds the bend's left edge at this height from the circle, then takes off the margin
            // of 56 and a gap of 28. With three bands of 60 the room is 366 at 530 and about 428
            // at 720.
            var down = Math.Clamp(y - 530, 0, reach);
            return 830 - off - MathF.Sqrt(reach * reach - down * down) - 56 - 28;
        }
    }

    private static void DrawStep(SKCanvas canvas, SKColor[] bands, float width)
    {
        for (var i = 0; i < bands.Length; i++)
        {
            var off = (i - (bands.Length - 1) / 2f) * width;
            using var step = new SKPath();
            step.MoveTo(-40, 300 + off);
            step.LineTo(370 - off, 300 + off);
            // The two bends meet at 600 - 2 * off, 530, both running straight down, so the line
            // has no kink. With off 60 the first has radius 170 and ends at 480, where the second
            // starts with radius 290.
            step.ArcTo(new SKRect(370 - off - (230 - off), 300 + off, 370 - off + (230 - off), 300 + off + 2 * (230 - off)), -90, 90, false);
            step.ArcTo(new SKRect(600 - 2 * off, 530 - (230 + off), 600 - 2 * off + 2 * (230 + off), 530 + (230 + off)), 180, -90, false);
            step.LineTo(1040, 760 + off);
            canvas.Shape(step, Flat(bands[i], width));
        }
    }

    /// <summary>A hair wider than the pitch, so that no ground shows between two bands.</summary>
    private static SKPaint Flat(SKColor colour, float width)
    {
        var paint = Brush.Line(colour, width + 1);
        // Butt ends stop exactly at the path's end, so the curl's inner end is cut straight.
        paint.StrokeCap = SKStrokeCap.Butt;
        return paint;
    }
}
