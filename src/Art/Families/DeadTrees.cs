/*
 * Paints a wood from back to front: fog, a glowing disc, trees, a veil of fog, then the words.
 * DrawFog sets every pixel of the picture directly, so it must run before anything else is drawn.
 * DrawTrees works through three depths and gives each a Branches object, which gathers the strokes
 * of its trees so that they can be drawn a second time as a mirror image.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Bare trees in fog, mirrored, so that shapes appear between them.</summary>
internal static class DeadTrees
{
    public static Words Draw(Sleeve s)
    {
        var (colours, dice) = (s.Colours, s.Dice);
        var sorted = colours.Sorted;
        var reversed = dice.Chance(.3);
        var (middle, edge) = reversed ? (sorted[1].Mix(sorted[0], .5), sorted[0]) : (sorted[3].Mix(sorted[4], .35), sorted[1].Mix(sorted[0], .35));
        var tree = reversed ? sorted[3].Mix(sorted[4], .5) : sorted[0].Black(.4);
        DrawFog(s, middle, edge);

        var (y, radius) = (dice.Between(320, 400), dice.Between(120, 190));
        s.Canvas.Disc(500, y, radius * 1.8f, Brush.Glow(500, y, radius * 1.8f, colours.One.Fade(.4), colours.One.Clear()));
        s.Canvas.Disc(500, y, radius, Brush.Fill(colours.One));
        DrawTrees(s, tree, middle);

        var fog = middle.Mix(edge, .35);
        // The veil thins from .92 at y 170 to clear at 380, where the box ends, so no edge shows.
        // It comes before Ground, which is given the picture to find an ink for the title.
        s.Canvas.Box(0, 0, 1000, 380, Brush.Slope(0, 170, 0, 380, fog.Fade(.92), fog.Clear()));
        var ground = new Ground(s.Picture, new SKRect(110, 62, 890, 200));
        var title = Fitter.Fit(s.Type, s.Title, 780, 150, 150);
        s.Write(title.At(500, 62 + (138 - title.Height) / 2, .5f), ground.Ink(colours));
        if (dice.Chance(.5))
            s.Write(WordSetter.ActName(s, 38, 500, 982, .5f, 800), reversed ? sorted[0].Black(.5) : sorted[4]);
        return Words.Done;
    }

    private static void DrawFog(Sleeve s, SKColor middle, SKColor edge)
    {
        var noise = new Noise(s.Dice);
        var fog = Pixels.Ramp(middle, middle.Mix(edge, .4), edge);
        var pixels = Pixels.Of(s.Picture);
        for (var i = 0; i < pixels.Length; i++)
        {
            // Distance is measured from half the width and 42 % of the height, and noise frays the
            // rings. At x = .5, y = 0 and noise .5, far is .675 and picks entry 172; the clamp
            // keeps the index within 0 to 255.
            float x = i % Sleeve.Side / (float)Sleeve.Side - .5f, y = i / Sleeve.Side / (float)Sleeve.Side - .42f;
            var far = MathF.Sqrt(x * x + y * y) * 1.35f + (noise.At(x * 5 + 20, y * 7 + 20, 4) - .5f) * .7f;
            pixels[i] = fog[(int)(255 * Math.Clamp(far, 0, 1))];
        }
    }

    private static void DrawTrees(Sleeve s, SKColor tree, SKColor fog)
    {
        var (canvas, dice) = (s.Canvas, s.Dice);
        var alone = dice.Chance(.4);
        var depths = new[] { (Strength: .28f, Width: 16f, Height: 190f, Count: 3), (.64f, 26, 160, 2), (1, 44, 230, 1) };
        foreach (var (strength, width, height, count) in depths)
        {
            using var half = new Branches(dice);
            // A lone picture keeps the mirrored far row, leaves the middle depth empty, and grows
            // one unmirrored tree in the full tree colour.
            if (alone && count < 3)
            {
                // One tree before the sun, and nothing near it.
                if (count == 1)
                    half.Grow(dice.Around(500, 130), 960, -90 + dice.Around(0, 5), 215, 52, 9);
                half.Draw(canvas, tree);
                continue;
            }
            for (var i = 0; i < count; i++)
                half.Grow(count == 1 ? dice.Between(120, 220) : dice.Between(0, 460), 960, -90 + dice.Around(0, 7), height * dice.Between(.7f, 1), width, 8);
            var colour = fog.Mix(tree, strength);
            half.Draw(canvas, colour);
            canvas.Save();
            // Flips about x = 500, so a tree at 150 also stands at 850.
            canvas.Scale(-1, 1, 500, 0);
            half.Draw(canvas, colour);
            canvas.Restore();
        }
        // The hill comes last to hide the tree feet at y 960: its upper edge runs between 925 and
        // 937.5.
        using var hill = new SKPath();
        hill.MoveTo(0, 1000);
        hill.LineTo(0, 925);
        hill.QuadTo(500, 950, 1000, 925);
        hill.LineTo(1000, 1000);
        hill.Close();
        canvas.Shape(hill, Brush.Fill(tree));
    }

    /// <summary>A tree as one path for each thickness, which draws faster than branch by branch.</summary>
    private sealed class Branches(Dice dice) : IDisposable
    {
        private readonly Dictionary<int, SKPath> byWidth = [];

        /// <summary>
        /// Adds one curved branch, then calls itself for the forks from its end. The value of more
        /// counts the levels still to come, so 8 gives nine levels and at least 511 branches.
        /// </summary>
        public void Grow(float x, float y, float turn, float length, float width, int more)
        {
            var end = Geometry.On(x, y, length, turn);
            var bend = Geometry.On(x, y, length * .55f, turn + dice.Around(0, 9));
            // Rounding lets branches of similar width share a path, and those thinner than 1 use
            // key 1. A trunk of 16 has children of 8.8 to 11.84, under keys 9 to 12.
            var key = Math.Max(1, (int)MathF.Round(width));
            if (!byWidth.TryGetValue(key, out var path))
                byWidth[key] = path = new();
            path.MoveTo(x, y);
            path.QuadTo(bend, end);
            if (more == 0)
                return;
            var count = dice.Chance(.16) && more < 7 ? 3 : 2;
            for (var i = 0; i < count; i++)
            {
                // The first two children lean to opposite sides by about 6 to 41 degrees; a third
                // stays within about 16 degrees of straight on.
                var aside = dice.Between(.1f, .72f) * 57 * (i == 0 ? -1 : i == 1 ? 1 : dice.Between(-.4f, .4f));
                Grow(end.X, end.Y, turn + aside, length * dice.Between(.66f, .86f), width * dice.Between(.55f, .74f), more - 1);
            }
        }

        public void Draw(SKCanvas canvas, SKColor colour)
        {
            foreach (var (width, path) in byWidth)
                canvas.Shape(path, Brush.Line(colour, width));
        }

        public void Dispose()
        {
            foreach (var path in byWidth.Values)
                path.Dispose();
        }
    }
}
