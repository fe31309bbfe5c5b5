/*
 * Fills a grid of 54 by 54 cells with thread colours, then sews each filled cell as a cross on a
 * cloth. Border, StitchSign and the tulip loop in Draw write to the same array, and a later step
 * overwrites an earlier one. Only the cloth reaches the canvas before the grid is complete; a cell
 * left null shows bare cloth.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>A sign stitched on cloth, within a border of zigzags.</summary>
internal static class CrossStitch
{
    private const int Cells = 54;
    private const float Cell = 1000f / Cells;

    private static readonly string[] tulip = ["X..X..X", "XX.X.XX", "XXXXXXX", ".XXXXX.", "...G...", "G..G..G", ".GGGGG.", "...G..."];

    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var cloth = colours.Ground.Brightness() > .45f ? colours.Ground : colours.Light;
        DrawCloth(canvas, cloth);
        // DefaultIfEmpty keeps at least one thread in the array, so threads[^1] and the modulo in
        // Border work even when no colour stands out enough.
        var threads = colours.Against(cloth).Where(c => c.Contrast(cloth) > 1.35f).DefaultIfEmpty(colours.Dark).ToArray();
        var cells = new SKColor?[Cells, Cells];

        Border(cells, threads, 3 + dice.Index(3));
        StitchSign(s, cells, cloth);
        for (var i = 0; i < 5; i++)
        {
            for (var row = 0; row < 8; row++)
            {
                for (var column = 0; column < 7; column++)
                {
                    // Tulip i starts at column 7 + 8i, so the five span columns 7 to 45 with one
                    // free column between them. The last thread is kept for the G cells; with a
                    // single thread, Math.Max prevents a modulo by zero.
                    if (tulip[row][column] != '.')
                        cells[7 + i * 8 + column, 37 + row] = tulip[row][column] == 'G' ? threads[^1] : threads[i % Math.Max(1, threads.Length - 1)];
                }
            }
        }

        for (var x = 0; x < Cells; x++)
        {
            for (var y = 0; y < Cells; y++)
            {
                if (cells[x, y] is { } thread)
                    Stitch(canvas, x, y, thread);
            }
        }

        return Words.Done;
    }

    private static void DrawCloth(SKCanvas canvas, SKColor cloth)
    {
        canvas.Paint(Brush.Fill(cloth));
        var holes = new SKPoint[(Cells + 1) * (Cells + 1)];
        for (var i = 0; i < holes.Length; i++)
            holes[i] = new(i % (Cells + 1) * Cell, i / (Cells + 1) * Cell);
        using var hole = Brush.Line(cloth.Black(.3), 4.5f, .8);
        canvas.DrawPoints(SKPointMode.Points, holes, hole);
    }

    private static void Border(SKColor?[,] cells, SKColor[] threads, int inset)
    {
        for (var i = inset; i < Cells - inset; i++)
        {
            // The offsets 0, 1, 2, 1 repeat and are mirrored on the far side: inset 3 swings over
            // rows 2 to 4 and 51 to 49.
            var step = (i - inset) % 4;
            var zigzag = step == 3 ? 1 : step;
            var thread = threads[(i - inset) / 6 % threads.Length];
            cells[i, inset + zigzag - 1] = cells[i, Cells - inset - zigzag] = thread;
            cells[inset + zigzag - 1, i] = cells[Cells - inset - zigzag, i] = thread;
        }
    }

    /// <summary>The sign drawn as small as the cloth has cells: each pixel is a stitch.</summary>
    private static void StitchSign(Sleeve s, SKColor?[,] cells, SKColor cloth)
    {
        using var small = new SKBitmap(Cells * 4, Cells * 4, SKColorType.Bgra8888, SKAlphaType.Premul);
        small.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(small))
        {
            canvas.Scale(Cells * 4 / 1000f);
            SignPainter.Draw(canvas, s.Sign, 500, 385, 480, SignColours.On(cloth, s.Colours));
        }
        for (var x = 0; x < Cells; x++)
        {
            for (var y = 0; y < Cells; y++)
                cells[x, y] = Thread(small, x * 4, y * 4) ?? cells[x, y];
        }
    }

    /// <summary>A cell is stitched when a third of it is covered.</summary>
    private static SKColor? Thread(SKBitmap small, int left, int top)
    {
        // At least 6 of the cell's 16 pixels must pass. Alpha is levelled before grouping, so
        // pixels that differ only in opacity count as one colour, and the commonest colour wins
        // unblended.
        var covered = Enumerable.Range(0, 16).Select(i => small.GetPixel(left + i % 4, top + i / 4)).Where(c => c.Alpha > 150).ToArray();
        return covered.Length < 6 ? null : covered.GroupBy(c => c.WithAlpha(255)).MaxBy(g => g.Count())!.Key;
    }

    private static void Stitch(SKCanvas canvas, int x, int y, SKColor thread)
    {
        float left = x * Cell + 3.2f, top = y * Cell + 3.2f, right = (x + 1) * Cell - 3.2f, bottom = (y + 1) * Cell - 3.2f;
        canvas.Stroke(left, top, right, bottom, Brush.Line(thread.Black(.22), 7.4f));
        // The lighter diagonal goes second, so it lies on top of the darker one.
        canvas.Stroke(left, bottom, right, top, Brush.Line(thread.White(.14), 7.4f));
    }
}
