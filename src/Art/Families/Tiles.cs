/*
 * Covers the sleeve with a square grid of patterned tiles and sometimes lays a label with title
 * and act over one row. For each cell Draw sets up a unit square, turned by a random quarter, so
 * DrawTile can work in coordinates from 0 to 1 whatever the grid's size. The label comes last
 * because it hides the tiles beneath.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Quarter discs, bars and dots on tiles turned by chance.</summary>
internal static class Tiles
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var count = dice.Pick(3, 4, 4, 5);
        var side = 1000f / count;
        for (var row = 0; row < count; row++)
        {
            for (var column = 0; column < count; column++)
            {
                canvas.Save();
                // These steps act on the drawing from last to first: the unit tile is centred on
                // the origin, scaled, turned, then moved to its cell.
                canvas.Translate((column + .5f) * side, (row + .5f) * side);
                canvas.RotateDegrees(dice.Index(4) * 90);
                // The slight excess, 250.5 for a cell of 250, makes neighbours overlap so no seam
                // shows.
                canvas.Scale(side * 1.002f);
                canvas.Translate(-.5f, -.5f);
                // Without this clip the discs centred on corners and edges would spill into other
                // cells.
                canvas.ClipRect(new SKRect(0, 0, 1, 1));
                DrawTile(canvas, dice, dice.Shuffled(new[] { colours.Ground, colours.Ink, colours.One, colours.Two, colours.Three }));
                canvas.Restore();
            }
        }

        if (dice.Chance(.6) && s.HasWords)
            DrawLabel(s, count, side);
        return Words.Done;
    }

    private static void DrawTile(SKCanvas canvas, Dice dice, SKColor[] colours)
    {
        var (a, b, c) = (colours[0], colours[1], colours[2]);
        canvas.Box(0, 0, 1, 1, Brush.Fill(a));
        switch (dice.Index(8))
        {
            case 0: canvas.Disc(0, 0, 1, Brush.Fill(b)); canvas.Disc(0, 0, .5f, Brush.Fill(c)); break;
            case 1: canvas.Disc(0, .5f, .5f, Brush.Fill(b)); canvas.Disc(1, .5f, .5f, Brush.Fill(c)); break;
            case 2:
                using (var half = new SKPath())
                {
                    half.AddPoly([new(0, 0), new(1, 0), new(0, 1)]);
                    canvas.Shape(half, Brush.Fill(b));
                }
                break;
            case 3:
                for (var i = 0; i < 4; i++)
                    canvas.Box(0, i * .25f, 1, .125f, Brush.Fill(b));
                break;
            case 4: canvas.Disc(.5f, .5f, .42f, Brush.Fill(b)); canvas.Disc(.5f, .5f, .18f, Brush.Fill(c)); break;
            case 5:
                // Largest first, so that smaller discs leave rings: b, a, b, c, b from the outside
                // in.
                for (var i = 5; i > 0; i--)
                    canvas.Disc(0, 0, i * .2f, Brush.Fill(i % 2 == 1 ? b : i == 2 ? c : a));
                break;
            case 6: canvas.Disc(0, 0, 1, Brush.Fill(b)); canvas.Disc(1, 1, .72f, Brush.Fill(c)); break;
            default:
                for (var i = 0; i < 16; i++)
                    canvas.Disc(.125f + i % 4 * .25f, .125f + i / 4 * .25f, .075f, Brush.Fill(b));
                break;
        }
    }

    private static void DrawLabel(Sleeve s, int count, float side)
    {
        // On a grid of 3 both choices give two tiles; on 5 the label spans two or four.
        var width = (s.Dice.Chance(.5) ? 2 : count - 1) * side;
        var top = s.Dice.Chance(.5) ? 0 : (count - 1) * side;
        s.Canvas.Box(0, top, width, side, Brush.Fill(s.Colours.Light));
        // Leaves 36 on either side and room below for the act: a tile of 200 gives the title 90.
        var title = Fitter.Fit(s.Type, s.Title, width - 72, side - 110, 110);
        s.Write(title.At(36, top + 36), s.Colours.Dark);
        s.Write(WordSetter.ActName(s, 34, 36, top + side - 34, 0, width - 72), s.Colours.Dark);
    }
}
