using SkiaSharp;

namespace KEL.Art;

/// <summary>A child's crayon: a cat, a house, a face, flowers or a knot.</summary>
static class Crayon
{
    public static Words Draw(Sleeve s)
    {
        var (colours, dice) = (s.Colours, s.Dice);
        var ground = colours.IsDark && dice.Chance(.75) ? colours.Light : colours.Ground;
        s.Canvas.Paint(Brush.Fill(ground));
        var inks = colours.Against(ground);
        var pen = new CrayonPen(s.Canvas, dice);

        var kind = dice.Index(5);
        if (kind == 4)
        {
            pen.Coil(SKRect.Create(200, 180, 600, 600), 44, 7, inks[0]);
            pen.Coil(SKRect.Create(320, 300, 360, 360), 20, 11, inks[1].Contrast(ground) > 1.8f ? inks[1] : inks[0]);
            return "small bot none corner";
        }
        foreach (var part in Drawing.Signs[dice.Pick("crayon-face", "crayon-cat", "crayon-house", "crayon-flowers")].Children)
        {
            var colour = new SignColours(inks[0], inks[1], inks[0], inks[2], inks[3])[part.Role];
            if (part.Turns > 0)
            {
                var box = part.Path!.Bounds;
                pen.Coil(SKRect.Create(box.Left * 10, box.Top * 10, box.Width * 10, box.Height * 10), part.Turns, part.Stroke * 10, colour);
                continue;
            }
            using var line = new SKPath(part.Path!);
            var place = SKMatrix.CreateScale(10, 10);
            line.Transform(in place);
            pen.Draw(line, part.Stroke * 10, colour);
        }
        return kind is 0 or 1 ? "small corner bot none" : "small none corner";
    }
}

/// <summary>A crayon's line: a few trembling strands that break where the paper is low.</summary>
sealed class CrayonPen(SKCanvas canvas, Dice dice)
{
    readonly Noise noise = new(dice);

    public void Draw(SKPath path, float width, SKColor colour)
    {
        using var measure = new SKPathMeasure(path);
        do
        {
            var length = measure.Length;
            var points = new SKPoint[Math.Max(2, (int)(length / 5))];
            for (var i = 0; i < points.Length; i++)
                points[i] = measure.GetPosition(length * i / (points.Length - 1));
            Draw(points, width, colour);
        }
        while (measure.NextContour());
    }

    /// <summary>A scribble that fills an oval.</summary>
    public void Coil(SKRect oval, int turns, float width, SKColor colour)
    {
        var points = new SKPoint[turns * 26];
        var drift = dice.Between(0, 6.3f);
        for (var i = 0; i < points.Length; i++)
        {
            var angle = i / 26f * MathF.Tau;
            var reach = .32f + .68f * MathF.Abs(MathF.Sin(angle * .37f + drift));
            var lean = angle * .061f + drift;
            var (x, y) = (MathF.Cos(angle) * reach, MathF.Sin(angle) * (.62f + .36f * MathF.Sin(angle * .13f)));
            points[i] = new(oval.MidX + oval.Width / 2 * (x * MathF.Cos(lean) - y * MathF.Sin(lean)),
                oval.MidY + oval.Height / 2 * (x * MathF.Sin(lean) + y * MathF.Cos(lean)));
        }
        Draw(points, width, colour);
    }

    void Draw(SKPoint[] points, float width, SKColor colour)
    {
        for (var strand = 0; strand < Math.Max(2, width / 2); strand++)
        {
            var (aside, across) = (dice.Around(0, .45f * width), dice.Around(0, .45f * width));
            var seed = dice.Between(0, 900);
            using var line = new SKPath();
            var down = false;
            for (var i = 0; i < points.Length; i++)
            {
                if (noise.At(seed + i * .22f, strand * 3) < .24f)
                {
                    down = false;
                    continue;
                }
                var point = new SKPoint(points[i].X + aside + dice.Around(0, 1.6f), points[i].Y + across + dice.Around(0, 1.6f));
                if (down)
                    line.LineTo(point);
                else
                    line.MoveTo(point);
                down = true;
            }
            canvas.Shape(line, Brush.Line(colour, dice.Between(1.6f, 3.4f), dice.Between(.55f, .95f)));
        }
    }
}
