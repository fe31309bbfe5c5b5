/*
 * Fills the sleeve with a square grid of signs on coloured cells and, by chance, lays a strip with
 * title and act over its foot. Draw settles the layout before the loop and paints the strip last,
 * because the bottom row runs on beneath it.
 */
namespace KEL.Art;

/// <summary>A grid of small signs, one of them the title's.</summary>
internal static class SignGrid
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        canvas.Paint(Brush.Fill(colours.Ground));
        var strip = dice.Chance(.4) && s.HasWords ? 150f : 0;
        var count = dice.Pick(3, 4, 4, 5);
        var margin = dice.Pick(0f, 60f);
        var cell = (1000 - 2 * margin) / count;
        // Rounded up so that the cells reach behind the strip: 850 / 250 = 3.4 becomes 4 rows.
        var rows = strip > 0 ? (int)Math.Ceiling((1000 - strip - margin) / cell) : count;

        var own = s.Sign;
        var allOwn = count > 3 && dice.Chance(.4);
        var others = s.SignDice.Shuffled(Drawing.Signs.Names("").Take(28).Where(n => n != own));
        var place = dice.Index(count * Math.Min(rows, count));
        var cells = dice.Shuffled(new[] { colours.Ground, colours.One, colours.Two, colours.Three, colours.Ink });
        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < count; column++)
            {
                var index = row * count + column;
                // One step across moves 1 through the five colours and one step down moves 2, so
                // neighbours take different entries unless the plain ground steps in.
                var ground = margin > 0 && dice.Chance(.3) ? colours.Ground : cells[(column + 2 * row) % cells.Length];
                var (x, y) = (margin + column * cell, margin + row * cell);
                // The extra half unit overlaps the next cell and hides seams.
                canvas.Box(x, y, cell + .5f, cell + .5f, Brush.Fill(ground));
                SignPainter.Draw(canvas, allOwn || index == place ? own : others[index % others.Length], x + cell / 2, y + cell / 2,
                    cell * .76f, SignColours.On(ground, colours), index == place ? 18 : 0);
            }
        }

        if (strip > 0)
            DrawStrip(s, strip);
        return Words.Done;
    }

    private static void DrawStrip(Sleeve s, float height)
    {
        var (dark, light) = (s.Colours.Dark, s.Colours.Light);
        s.Canvas.Box(0, 1000 - height, 1000, height, Brush.Fill(dark));
        var act = WordSetter.ActName(s, 36, 950, 940, 1, 330);
        // The act is set first, since the title gets what it leaves of the 900 units, less a gap
        // of 50: an act 300 wide leaves 550.
        var room = 850 - act.TightBounds.Width;
        var title = Fitter.Fit(s.Type, s.Title, room, 96, 80);
        s.Write(title.At(50, 1000 - height / 2 - title.Height / 2), light);
        s.Write(act, light);
    }
}
