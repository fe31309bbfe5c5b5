using SkiaSharp;

namespace KEL.Art;

/// <summary>Lamps in motion on a long exposure, often with the act standing before them.</summary>
static class LightTrails
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var ground = colours.Dark.Black(.5);
        canvas.Paint(Brush.Fill(ground));
        canvas.Disc(500, 500, 700, Brush.Glow(500, 500, 700, colours.One.Mix(ground, .55), ground));

        using (var trails = Trails(s))
        {
            using (var soft = new SKPaint { BlendMode = SKBlendMode.Plus, ImageFilter = SKImageFilter.CreateBlur(20 * Sleeve.Unit, 20 * Sleeve.Unit) })
                s.Lay(trails, soft);
            s.Lay(trails, new SKPaint { BlendMode = SKBlendMode.Plus });
        }
        if (dice.Chance(.6))
            DrawAct(s, ground);
        s.Bloom(20, .4f);
        return "small corner bot top";
    }

    static SKBitmap Trails(Sleeve s) => s.Layer(canvas =>
    {
        var dice = s.Dice;
        var kind = dice.Index(3);
        var (middleX, middleY) = (dice.Around(500, 70), dice.Around(470, 70));
        var (from, to) = (dice.Between(100, 900), dice.Between(100, 900));
        for (var i = 0; i < (kind == 1 ? 70 : 46); i++)
        {
            using var trail = new SKPath();
            if (kind == 0)
            {
                trail.MoveTo(-40, from + (i - 23) * 9 + dice.Around(0, 25));
                trail.CubicTo(380, from + (i - 23) * 3, 560, to + (i - 23) * 14, 1040, to + (i - 23) * 16 + dice.Around(0, 40));
            }
            else if (kind == 1)
            {
                var angle = i * 360 / 70f + dice.Around(0, 2.5f);
                trail.MoveTo(Geometry.On(middleX, middleY, dice.Between(40, 160), angle));
                trail.LineTo(Geometry.On(middleX, middleY, dice.Between(500, 1000), angle));
            }
            else
            {
                var radius = dice.Between(120, 420);
                trail.AddArc(new SKRect(middleX - radius, middleY - radius * .82f, middleX + radius, middleY + radius * .82f), dice.Between(0, 360), dice.Between(60, 260));
            }
            var colour = s.Colours.Bright[dice.Index(3)].White(dice.Between(0, .35f));
            canvas.Shape(trail, Brush.Line(colour, dice.Between(2.5f, 7), .8).Mode(SKBlendMode.Plus));
        }
    });

    static void DrawAct(Sleeve s, SKColor ground)
    {
        using var figure = s.Figure(500, 520, 2.7f);
        using var rim = Halftone.Silhouette(figure, s.Colours.Bright[0].White(.2));
        using var body = Halftone.Silhouette(figure, ground);
        s.Lay(rim);
        s.Lay(body, new SKPaint { Color = SKColors.White.Fade(.97) }, new(0, 7));
    }
}
