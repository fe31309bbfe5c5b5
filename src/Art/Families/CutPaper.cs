/*
 * Builds pictures from closed paths, each laid as paper over the pieces before it, so the order of
 * Lay calls is the order of depth. Draw chooses between a scene, with a vase or a fish, and a grid
 * of sheets that carry one motif each. The path builders return a new path and Lay disposes it, so
 * a path can be laid just once and must not be used afterwards.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Sheets of cut paper with small shadows: a vase, a fish, leaves and stones.</summary>
internal static class CutPaper
{
    public static Words Draw(Sleeve s) => s.Dice.Chance(.5) ? DrawScene(s) : DrawSheets(s);

    private static Words DrawScene(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var ground = dice.Pick(colours.Ground, colours.One, colours.Two, colours.Three);
        // The scene reads others[0] to others[3], so Against must yield at least four colours.
        var others = colours.Against(ground);
        canvas.Paint(Brush.Fill(ground));
        var (x, y) = (dice.Between(240, 760), dice.Between(230, 340));
        Lay(canvas, Circle(x, y, dice.Between(120, 190)), others[1]);

        if (dice.Chance(.5))
        {
            var table = dice.Between(520, 640);
            Lay(canvas, Sheet(dice, -20, table, 1040, 500), others[3]);
            // Five fronds fan out from one foot at (500, 470), from -56 to 56 degrees, close to
            // the top of the vase's box at 720 - 230 = 490.
            for (var i = 0; i < 5; i++)
                Lay(canvas, Shape("paper-frond", 500, 470, dice.Between(300, 420), (i - 2) * 28, fromFoot: true), i % 2 == 0 ? others[0] : others[2]);
            Lay(canvas, Shape("paper-vase", 500, 720, 460, 0), others[0]);
            Lay(canvas, Circle(500, 740, 90), others[1]);
        }
        else
        {
            for (var i = 0; i < 4; i++)
            {
                // The fish is Light unless the ground is, so a wave due to be Light takes the next
                // colour; for i = 3 that wraps round to others[0].
                Lay(canvas, Waves(560 + i * 120, dice.Between(0, 125)), others[i % 4] == colours.Light ? others[(i + 1) % 4] : others[i % 4]);
                // The fish goes in after the first wave, so the later ones, from about y 680 down,
                // lie over its lower part.
                if (i == 0)
                    Lay(canvas, Shape("paper-fish", 500, 575, 470, dice.Between(-8, 8)), colours.Light == ground ? colours.Dark : colours.Light);
            }
        }
        return new("corner small top", .34f);
    }

    private static Words DrawSheets(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        canvas.Paint(Brush.Fill(colours.Ground));
        int columns = dice.Pick(2, 3), rows = dice.Pick(2, 3);
        // Gives count + 1 edges: two columns yield -20, a cut near 500, and 1020. The outer edges
        // lie 20 beyond the picture to leave room for the uneven corners that Sheet cuts.
        float[] Cuts(int count) => [-20, .. Enumerable.Range(1, count - 1).Select(i => i * 1000f / count + dice.Around(0, 90)), 1020];
        var (across, down) = (Cuts(columns), Cuts(rows));
        var sheets = dice.Shuffled(new[] { colours.Ground, colours.One, colours.Two, colours.Three, colours.Ink });
        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < columns; column++)
            {
                // Stepping by one per column and two per row gives touching sheets, even diagonal
                // ones, different places in the five colours. Column 2 of row 0 and column 0 of
                // row 1 share place 2, but lie apart.
                var sheet = sheets[(column + row * 2) % sheets.Length];
                float left = across[column], top = down[row], width = across[column + 1] - left, height = down[row + 1] - top;
                Lay(canvas, Sheet(dice, left, top, width, height), sheet);
                DrawThing(s, left + width / 2, top + height / 2, Math.Min(width, height), sheet);
            }
        }

        if (dice.Chance(.5) && s.HasWords)
            DrawLabel(s);
        return Words.Done;
    }

    private static void DrawThing(Sleeve s, float x, float y, float room, SKColor sheet)
    {
        var (canvas, dice) = (s.Canvas, s.Dice);
        var others = s.Colours.Against(sheet);
        var (one, two) = dice.Chance(.5) ? (others[0], others[1]) : (others[1], others[0]);
        switch (dice.Index(4))
        {
            case 0:
                Lay(canvas, Shape("paper-frond", x, y, room * .78f, dice.Between(-30, 30)), one);
                break;
            case 1:
                Lay(canvas, Leaf(x, y, room * .8f), one);
                // The veins take the sheet's colour, so they look like slits in the leaf. The
                // midrib ends at the lower tip, since half of the leaf's .8 height is .4.
                for (var i = -3; i <= 3; i++)
                {
                    var at = y + i * room * .085f;
                    canvas.Stroke(x, at + room * .06f, x + room * .12f, at - room * .02f, Brush.Line(sheet, 4));
                    canvas.Stroke(x, at + room * .06f, x - room * .12f, at - room * .02f, Brush.Line(sheet, 4));
                }
                canvas.Stroke(x, y - room * .3f, x, y + room * .4f, Brush.Line(sheet, 5));
                break;
            case 2:
                // The frond is cut out of the stone, so the sheet shows through. Op returns a new
                // path for Lay to dispose, while the frond is disposed here.
                using (var frond = Shape("paper-frond", x, y, room * .6f, dice.Between(-40, 40)))
                    Lay(canvas, Stone(dice, x, y, room * .38f).Op(frond, SKPathOp.Difference), one);
                break;
            default:
                Lay(canvas, Circle(x, y, room * .36f), one);
                Lay(canvas, Circle(x, y, room * .15f), two);
                break;
        }
    }

    private static void DrawLabel(Sleeve s)
    {
        var colours = s.Colours;
        var top = s.Dice.Pick(60, 730);
        Lay(s.Canvas, Sheet(s.Dice, 60, top, 600, 200), colours.Light);
        var title = Fitter.Fit(s.Type, s.Title, 540, 108, 92);
        s.Write(title.At(90, top + 32), colours.Dark);
        s.Write(WordSetter.ActName(s, 34, 90, top + 174, 0, 540), colours.Dark);
    }

    /// <summary>A flat piece of paper with its shadow and the pale line of its cut edge.</summary>
    public static void Lay(SKCanvas canvas, SKPath paper, SKColor colour)
    {
        using var cut = paper;
        canvas.Save();
        canvas.Translate(5, 8);
        canvas.Shape(cut, Brush.Fill(new SKColor(20, 10, 20), .32).Blur(7));
        canvas.Restore();
        canvas.Shape(cut, Brush.Fill(colour));
        canvas.Save();
        // The clip hides the outer half of the line, so 1.5 of its 3 units remain, inside the
        // edge, and the paper does not grow.
        canvas.ClipPath(cut, antialias: true);
        canvas.Shape(cut, Brush.Line(colour.White(.35), 3, .7));
        canvas.Restore();
    }

    private static SKPath Sheet(Dice dice, float x, float y, float width, float height)
    {
        var sheet = new SKPath();
        sheet.AddPoly([
            new(x + dice.Around(0, 7), y + dice.Around(0, 7)), new(x + width + dice.Around(0, 7), y + dice.Around(0, 7)),
            new(x + width + dice.Around(0, 7), y + height + dice.Around(0, 7)), new(x + dice.Around(0, 7), y + height + dice.Around(0, 7))]);
        return sheet;
    }

    private static SKPath Circle(float x, float y, float radius)
    {
        var circle = new SKPath();
        circle.AddCircle(x, y, radius);
        return circle;
    }

    private static SKPath Waves(float y, float shift)
    {
        var waves = new SKPath();
        waves.MoveTo(-150 - shift, y);
        // One pass moves 125 to the right and returns to the same height, so a shift of 0 to 125
        // slides the pattern by up to one wave. Starting at -150 or less and ending at 1150 or
        // more keeps the sides out of the picture.
        for (var x = -150 - shift; x < 1150; x += 125)
        {
            waves.RCubicTo(25, -44, 40, -44, 62.5f, -22);
            waves.RCubicTo(22, 22, 38, 22, 62.5f, 22);
        }
        waves.LineTo(1300, 1100);
        waves.LineTo(-300, 1100);
        waves.Close();
        return waves;
    }

    private static SKPath Leaf(float x, float y, float height)
    {
        var leaf = new SKPath();
        leaf.MoveTo(x, y - height / 2);
        leaf.CubicTo(x + height * .38f, y - height * .2f, x + height * .3f, y + height * .3f, x, y + height / 2);
        leaf.CubicTo(x - height * .3f, y + height * .3f, x - height * .38f, y - height * .2f, x, y - height / 2);
        leaf.Close();
        return leaf;
    }

    private static SKPath Stone(Dice dice, float x, float y, float radius)
    {
        var stone = new SKPath();
        var points = Enumerable.Range(0, 7).Select(i => Geometry.On(x, y, radius * dice.Between(.85f, 1.12f), i * 360 / 7f)).ToArray();
        // The seven uneven points are only control points; the curve passes through the middles
        // between them. Each middle lies on the straight line between two controls, so the pieces
        // join without a corner.
        stone.MoveTo(Middle(points[6], points[0]));
        for (var i = 0; i < 7; i++)
            stone.QuadTo(points[i], Middle(points[i], points[(i + 1) % 7]));
        stone.Close();
        return stone;

        static SKPoint Middle(SKPoint a, SKPoint b) => new((a.X + b.X) / 2, (a.Y + b.Y) / 2);
    }

    /// <summary>A shape of signs.svg as one path; its foot or its middle stands at the point.</summary>
    private static SKPath Shape(string name, float x, float y, float size, float turn, bool fromFoot = false)
    {
        var shape = new SKPath();
        // Only direct children are read, and each must have a path. Joined in one path, they get a
        // single shadow and can be cut out together.
        foreach (var part in Drawing.Signs[name].Children)
            shape.AddPath(part.Path!);
        // The anchor goes to the origin first, so that scaling and turning happen around it. With
        // size 460, no turn and the middle as anchor, (50, 100) becomes (0, 50), then (0, 230),
        // and lands 230 below y.
        var place = SKMatrix.CreateTranslation(-50, fromFoot ? -100 : -50)
            .PostConcat(SKMatrix.CreateScale(size / 100, size / 100))
            .PostConcat(SKMatrix.CreateRotationDegrees(turn))
            .PostConcat(SKMatrix.CreateTranslation(x, y));
        shape.Transform(in place);
        return shape;
    }
}
