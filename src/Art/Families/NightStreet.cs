/*
 * Draws two night scenes for NightTown, which hands in the dark, haze and lamp colours: a house
 * front with one wakeful window, and a double row of street lamps running into fog. Both paint
 * from back to front and finish with Bloom over the completed picture. Neither writes words; they
 * return the places left for them.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>The town at night seen from below: the house across the street, or lamps that lead away in the fog.</summary>
internal static class NightStreet
{
    /// <summary>Somebody is still awake.</summary>
    public static Words DrawHouse(Sleeve s, SKColor black, SKColor haze, SKColor lamp)
    {
        var (canvas, dice) = (s.Canvas, s.Dice);
        canvas.Paint(Brush.Slope(0, 0, 300, 1000, black.Mix(haze, .38), black.Mix(haze, .12)));
        var (columns, rows) = (dice.Pick(2, 3, 4), dice.Pick(2, 3));
        var (pitchX, pitchY) = (1000f / columns, 730f / rows);
        // One window is chosen beforehand, so at least one is lit and exactly one shows the
        // figure. The others are lit with a chance of .2.
        var awake = dice.Index(columns * rows);
        for (var i = 0; i < columns * rows; i++)
        {
            // The remainder of i gives the column and the whole quotient the row. Four columns and
            // three rows make windows about 140 by 170. The lowest ends near 721 at most, which
            // leaves the wall below free for words.
            var window = SKRect.Create(i % columns * pitchX + pitchX * .22f, 30 + i / columns * pitchY + pitchY * .14f, pitchX * .56f, pitchY * .7f);
            canvas.Box(window.Left - 8, window.Bottom, window.Width + 16, 12, Brush.Fill(black.Mix(haze, .5)));
            var isLit = i == awake || dice.Chance(.2);
            if (!isLit)
            {
                canvas.Box(window.Left, window.Top, window.Width, window.Height,
                    Brush.Slope(window.Left, window.Top, window.Right, window.Bottom, black.Mix(haze, .2), black.Black(.3)));
                DrawBars(canvas, window, black.Mix(haze, .3));
                continue;
            }
            var light = s.Colours.Bright[dice.Index(3)].Mix(lamp, i == awake ? .75 : .45);
            // The glow is wider than the window and spills onto the wall, so it goes down before
            // the pane.
            canvas.Disc(window.MidX, window.MidY, pitchY, Brush.Glow(window.MidX, window.MidY, pitchY, light.Fade(i == awake ? .5 : .22), light.Clear()));
            canvas.Box(window.Left, window.Top, window.Width, window.Height,
                Brush.Slope(0, window.Top, 0, window.Bottom, light.White(.25), light.Mix(black, i == awake ? .1 : .4)));
            if (i == awake)
                DrawSleepless(s, window, black);
            // The bars come last, so that the figure stands behind them.
            DrawBars(canvas, window, black.Mix(haze, .25));
        }
        s.Bloom(22, .4f);
        return "bot botc";
    }

    private static void DrawSleepless(Sleeve s, SKRect window, SKColor black)
    {
        // The tighter side decides the scale: a window of 140 by 170 gives .48 and .50, so .48 is
        // used.
        var scale = Math.Min(window.Width / 290, window.Height / 340);
        using var figure = s.Figure(window.MidX + s.Dice.Around(0, window.Width * .1f), window.Bottom - 120 * scale, scale);
        // The figure itself is never laid down; just its dark outline is, so it reads as someone
        // against the light.
        using var body = Halftone.Silhouette(figure, black);
        s.Canvas.Save();
        // Holds the body inside the pane, and the Restore below frees the canvas for the other
        // windows.
        s.Canvas.ClipRect(window);
        s.Lay(body);
        s.Canvas.Restore();
    }

    private static void DrawBars(SKCanvas canvas, SKRect window, SKColor colour)
    {
        canvas.Box(window.MidX - 4, window.Top, 8, window.Height, Brush.Fill(colour));
        canvas.Box(window.Left, window.Top + window.Height * .36f, window.Width, 7, Brush.Fill(colour));
        canvas.Box(window.Left, window.Top, window.Width, window.Height, Brush.Line(colour, 8));
    }

    public static Words DrawLamps(Sleeve s, SKColor black, SKColor haze, SKColor lamp)
    {
        var (canvas, dice) = (s.Canvas, s.Dice);
        var (x, horizon) = (dice.Pick(300, 500, 700), dice.Between(600, 660));
        canvas.Paint(Brush.Slope(0, 0, 0, horizon, black, black.Mix(haze, .55), haze));
        canvas.Box(0, horizon, 1000, 1000, Brush.Slope(0, horizon, 0, 1000, haze.Mix(black, .35), black));
        // Counts down from the farthest pair, so nearer lamps cover those behind.
        for (var i = 7; i >= 0; i--)
        {
            foreach (var side in new[] { -1, 1 })
            {
                // Perspective: near is 1 for the closest pair and about .19 for the farthest.
                // Sizes and distances from the point (x, horizon) are multiplied by it, so both
                // rows run towards that point. With x at 500 the closest poles stand at -140 and
                // 1140, off the page, and their glow alone reaches in.
                var near = 1 / (1 + i * .62f);
                var (foot, head) = (horizon + 330 * near, horizon - 520 * near);
                var pole = x + side * 640 * near;
                var light = lamp.Mix(s.Colours.Bright[i % 3], .3);
                // Fog grows with distance: the share is 0 for the closest pair and about .61 for
                // the farthest.
                var colour = black.Mix(haze, .75 - .75 * near);
                canvas.Stroke(pole, foot, pole, head, Brush.Line(colour, 16 * near));
                canvas.Stroke(pole, head, pole - side * 90 * near, head - 6 * near, Brush.Line(colour, 11 * near));
                // Subtracting side turns the arm and bulb inwards, over the street.
                var bulb = pole - side * 96 * near;
                canvas.Disc(bulb, head + 8 * near, 240 * near, Brush.Glow(bulb, head + 8 * near, 240 * near, light.Fade(.6), light.Fade(.16), light.Clear()));
                canvas.Disc(bulb, head + 8 * near, 20 * near, Brush.Fill(light.White(.6)));
                using var shine = Brush.Fill(light, .3).Blur(9 * near);
                canvas.DrawOval(bulb, foot + 30 * near, 120 * near, 16 * near, shine);
            }
        }

        if (dice.Chance(.7))
        {
            var height = dice.Between(130, 230);
            SignPainter.DrawFlat(canvas, dice.Pick("singer", "guitarist"), x, horizon + 80 - height * .2f, height, black.Black(.3));
        }
        s.Bloom(24, .4f);
        return "top topc corner small";
    }
}
