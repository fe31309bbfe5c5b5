/*
 * Lights the title as a glowing sign on a dark brick wall. Draw paints the wall, fits the title as
 * a path, adds light with Screen blending, then draws a second tube and the words on a tilted
 * canvas. Glow is built from wide blur to narrow blur to a pale core, and that order makes the
 * tube look lit. The shade at the edges comes before the act's name, which therefore isn't
 * darkened by it.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>The title as a neon sign on a brick wall.</summary>
internal static class Neon
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        DrawBricks(s);

        var own = s.Type.Face.Name is "Blankenburg" or "Cherry Bomb" ? s.Type.Face : Typefaces.Get("Kaushan Script");
        // The script face may lack letters of the title, and then the light text face takes over
        // for the whole title.
        var face = own.HasAll(s.Title) ? own : Typefaces.Get("Inter Display Light");
        var title = Fitter.Fit(new(face), s.Title, 780, 440, 240);
        // Centres the block on 480: a title 200 high starts at 380.
        using var words = title.At(500, 480 - title.Height / 2, .5f);
        var (tube, second) = Tubes(colours);

        canvas.Paint(Brush.Glow(500, 480, 700, tube.Fade(.34), tube.Clear()).Mode(SKBlendMode.Screen));
        canvas.Paint(Brush.Glow(500, 480, 400, tube.Fade(.34), tube.Clear()).Mode(SKBlendMode.Screen));
        canvas.Save();
        // Turns about the point the title is centred on, so the sign tilts without drifting. Words
        // and second tube share the tilt.
        canvas.RotateDegrees(-dice.Between(3, 8), 500, 480);
        DrawSecond(canvas, dice, words, second);
        foreach (var blur in new[] { 34f, 13 })
            canvas.Shape(words, Brush.Fill(tube).Blur(blur).Mode(SKBlendMode.Screen));
        canvas.Shape(words, Brush.Line(tube, 5));
        canvas.Shape(words, Brush.Fill(tube.White(.78)));
        canvas.Restore();

        canvas.Paint(Brush.Glow(500, 500, 760, SKColors.Black.Clear(), SKColors.Black.Clear(), SKColors.Black.Fade(.6)));
        s.Write(WordSetter.ActName(s, 38, 500, 940, .5f, 820), tube.White(.75));
        return Words.Done;
    }

    /// <summary>The most saturated colour that isn't yellow, and another one beside it.</summary>
    private static (SKColor, SKColor) Tubes(Palette colours)
    {
        // The 200 is a penalty, not a ban. At a saturation of 1, yellow (255, 220, 0) scores 55
        // and loses to blue (0, 0, 200) with 200, but it still wins if the rest score lower.
        // Bright must hold at least two colours.
        var bright = colours.Bright.OrderByDescending(c => c.Saturation() * Math.Max(c.Red, Math.Max(c.Green, c.Blue))
            - (c.Red > 200 && c.Green > 170 && c.Blue < 140 ? 200 : 0)).ToArray();
        return (Lift(bright[0]), Lift(bright[1]));

        static SKColor Lift(SKColor colour) => colour.Brightness() < .35f ? colour.White(.3) : colour;
    }

    private static void DrawSecond(SKCanvas canvas, Dice dice, SKPath words, SKColor colour)
    {
        // A title without outlines has no usable bounds, so a fixed box stands in.
        var box = words.IsEmpty ? new SKRect(300, 400, 700, 560) : words.TightBounds;
        using var second = new SKPath();
        var kind = dice.Index(3);
        // The frame reaches 60 beyond the words, so it is drawn only where that stays between 70
        // and 890.
        if (kind == 0 && box is { Top: > 130, Bottom: < 830 })
        {
            second.AddRoundRect(new SKRect(Math.Max(30, box.Left - 60), box.Top - 60, Math.Min(970, box.Right + 60), box.Bottom + 60), 40, 40);
        }
        else if (kind == 1 || box.Top < 260)
        {
            second.MoveTo(box.Left + 20, box.Bottom + 46);
            second.QuadTo(box.MidX, box.Bottom + 20, box.Right - 20, box.Bottom + 42);
        }
        else
        {
            var heart = SKMatrix.CreateScaleTranslation(1.3f, 1.3f, box.MidX - 65, box.Top - 165);
            second.AddPath(Drawing.Signs["heart"].Children[0].Path!, in heart);
        }
        canvas.Shape(second, Brush.Line(colour, 20).Blur(22).Mode(SKBlendMode.Screen));
        canvas.Shape(second, Brush.Line(colour, 14).Blur(8).Mode(SKBlendMode.Screen));
        canvas.Shape(second, Brush.Line(colour.White(.6), 8));
    }

    private static void DrawBricks(Sleeve s)
    {
        var (canvas, dice) = (s.Canvas, s.Dice);
        var wall = s.Colours.Dark.Black(.5);
        canvas.Paint(Brush.Fill(wall.Black(.45)));
        for (var row = 0; row * 46 < 1000; row++)
        {
            // Odd rows start half a pitch to the left, which staggers the joints. Bricks of 106 by
            // 40 on a pitch of 112 by 46 leave 6 of the darker wall showing as mortar.
            for (var x = row % 2 * -56f; x < 1000; x += 112)
                canvas.Box(x, row * 46, 106, 40, Brush.Fill(wall.Mix(s.Colours.One, dice.Between(.05f, .17f))));
        }
    }
}
