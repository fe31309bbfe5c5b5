/*
 * Paints a town at night, and half the time passes the job to one of NightStreet's two scenes.
 * Otherwise Draw lays down the sky, the glow and perhaps a moon, then three rows of blocks from
 * far to near. Mirror reads the finished pixels above the waterline and writes the wet street
 * below it, so it must follow the blocks and precede the drops. The dice are shared throughout, so
 * moving a roll changes what comes after it.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Lit windows under a glowing sky, mirrored in the wet.</summary>
internal static class NightTown
{
    private static readonly SKColor lamp = SKColor.Parse("#FFE6B0");

    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var horizon = dice.Between(600, 690);
        var (black, haze) = (colours.Dark.Black(.45), colours.One.Mix(colours.Two, .45));
        switch (dice.Index(4))
        {
            case 0: return NightStreet.DrawHouse(s, black, haze, lamp);
            case 1: return NightStreet.DrawLamps(s, black, haze, lamp);
        }
        canvas.Paint(Brush.Slope(0, 0, 0, horizon, black, black.Mix(colours.One, .34), haze));
        canvas.Disc(500, horizon, 560, Brush.Glow(500, horizon, 560, haze.White(.15).Fade(.55), haze.Clear()));
        if (dice.Chance(.5))
        {
            var x = dice.Between(200, 800);
            canvas.Disc(x, 190, 150, Brush.Glow(x, 190, 150, colours.Light.Fade(.35), colours.Light.Clear()));
            canvas.Disc(x, 190, 52, Brush.Fill(colours.Light.White(.3)));
        }

        // Row 0 is the farthest: the haze share falls from .36 to 0 and the blackening grows from
        // 0 to .6, so nearer rows are darker.
        for (var row = 0; row < 3; row++)
            DrawBlocks(s, row, horizon, black.Mix(haze, .36 - .18 * row).Black(row * .3));
        // Hides the feet of the blocks, which reach down to horizon + 30.
        canvas.Box(0, horizon + 18, 1000, 1000, Brush.Fill(black));
        Mirror(s, horizon + 20, Pixels.Pack(black));
        DrawDrops(s);
        s.Bloom(25, .5f);
        return "top corner small topc";
    }

    private static void DrawBlocks(Sleeve s, int row, float horizon, SKColor colour)
    {
        var (canvas, dice) = (s.Canvas, s.Dice);
        using var blocks = new SKPath();
        // Windows are collected while the blocks are laid out, because the blocks are filled as
        // one path at the end and would cover windows drawn earlier.
        List<(SKRect Window, SKColor Colour)> windows = [];
        for (var x = dice.Between(-60, 0); x < 1000;)
        {
            var width = dice.Between(46, 180);
            var aside = Math.Abs(x + width / 2 - 500) / 500;
            // Blocks shrink towards the sides and in nearer rows, which keeps the far ones
            // visible: 400 at the page edge in row 2 becomes 400 * .65 * .5 = 130.
            var height = dice.Between(90, 400) * (1 - .35f * aside) * (1 - .25f * row);
            var top = horizon + 20 - height;
            blocks.AddRect(SKRect.Create(x, top, width, height + 10));
            // A mast or a roof box overlaps the block below it, so no gap shows. The box is tried
            // only without a mast, so its real chance is .24.
            if (dice.Chance(.2))
                blocks.AddRect(SKRect.Create(x + width / 2 - 2, top - dice.Between(30, 80), 4, 90));
            else if (dice.Chance(.3))
                blocks.AddRect(SKRect.Create(x + width * .2f, top - 18, width * .35f, 20));

            var size = dice.Between(9, 13);
            for (var wy = top + 16; wy < horizon + 4; wy += size * 1.9f)
            {
                for (var wx = x + 10; wx < x + width - size; wx += size * 1.6f)
                {
                    if (dice.Chance(.25))
                        windows.Add((SKRect.Create(wx, wy, size * .8f, size), s.Colours.Bright[dice.Index(3)].Mix(lamp, dice.Between(.4f, .9f))));
                }
            }

            // Neighbours may overlap by 8 or stand 14 apart. As the width is at least 46, x moves
            // on by 38 or more and the loop ends.
            x += width + dice.Between(-8, 14);
        }
        canvas.Shape(blocks, row == 0 ? Brush.Fill(colour).Blur(3) : Brush.Fill(colour));
        foreach (var (window, light) in windows)
            canvas.Box(window.Left, window.Top, window.Width, window.Height, Brush.Fill(light, .55 + .2 * row));
    }

    private static void Mirror(Sleeve s, float line, uint black)
    {
        var noise = new Noise(s.Dice);
        var pixels = Pixels.Of(s.Picture);
        // Page units become pixel rows here, and the rest of the method counts in pixels.
        var first = (int)(line * Sleeve.Unit);
        for (var y = first; y < Sleeve.Side; y++)
        {
            var depth = (y - first) / (float)(Sleeve.Side - first);
            // Walks up 1.35 rows for each row down, so 100 rows of water show 135 rows of town,
            // and stops at the top row. The source stays above first, so pixels already mirrored
            // are never read again.
            var source = Math.Max(0, first - 1 - (int)((y - first) * 1.35f));
            for (var x = 0; x < Sleeve.Side; x++)
            {
                // The noise changes quickly down the page and slowly across it, so whole stretches
                // of a row slide together like ripples. The sideways reach grows from .4 to nearly
                // 1.4 of 16 units towards the bottom.
                var torn = (noise.At(x / 90f, y / 3.5f, 2) - .5f) * 2 * 16 * Sleeve.Unit * (.4f + depth);
                var from = Math.Clamp(x + (int)torn, 0, Sleeve.Side - 1);
                // The reflection's share falls from .72 at the waterline to about .3 at the
                // bottom.
                pixels[y * Sleeve.Side + x] = Pixels.Mix(black, pixels[source * Sleeve.Side + from], .72f - .42f * depth);
            }
        }
    }

    private static void DrawDrops(Sleeve s)
    {
        for (var i = 0; i < 15; i++)
        {
            var (x, y, radius) = (s.Dice.Between(0, 1000), s.Dice.Between(520, 1000), s.Dice.Between(16, 52));
            var colour = s.Colours.Bright[s.Dice.Index(3)].Mix(lamp, .4);
            // A faint fill under a thin rim makes lights out of focus.
            s.Canvas.Disc(x, y, radius, Brush.Fill(colour, s.Dice.Between(.1f, .3f)));
            s.Canvas.Disc(x, y, radius, Brush.Line(colour, 2, .3));
        }
    }
}
