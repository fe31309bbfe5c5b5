/*
 * Paints a concert in layers from back to front: glowing air, beams, then either the view from the
 * stage into the hall or a band with its crowd. Draw picks one black and one light colour and
 * hands them to the helpers, which use them for silhouettes and glow. The bloom comes after the
 * picture and before the words, which are written over it in white.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Beams, one figure and a crowd, for live records.</summary>
internal static class StageLights
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var black = colours.Dark.Black(.45);
        // The first bright colour that is light enough for a lamp; the palette's Light steps in if
        // there is none.
        var light = colours.Bright.Where(c => c.Brightness() > .3f).DefaultIfEmpty(colours.Light).First();
        canvas.Paint(Brush.Slope(0, 0, 0, 620, black, black.Mix(light, .55)));
        canvas.Disc(500, 620, 560, Brush.Glow(500, 620, 560, light.Fade(.75), light.Clear()));
        DrawBeams(s, light);

        if (dice.Chance(.3))
        {
            DrawFromBehind(s, light, black);
        }
        else
        {
            DrawBand(s, light, black);
            // The stage edge and the floor come after the band because they hide the lower end of
            // its figures.
            canvas.Box(0, 672, 1000, 30, Brush.Fill(black.Black(.6)));
            canvas.Box(0, 702, 1000, 300, Brush.Slope(0, 702, 0, 1000, black.Mix(light, .4), black));
            DrawCrowd(s, light, black);
        }
        s.Bloom(27, .45f);

        var title = Fitter.Fit(s.Type, s.Title, 880, 150, 150);
        s.Write(title.At(500, 60, .5f), SKColors.White);
        s.Write(WordSetter.ActName(s, 40, 58, 946, 0, 640), SKColors.White);
        s.Write(WordSetter.Line(new(Typefaces.Get("Bebas Neue Bold")), "LIVE", 74, 942, 946, 1), SKColors.White);
        return Words.Done;
    }

    /// <summary>As many as they are, the singer in the middle.</summary>
    private static void DrawBand(Sleeve s, SKColor light, SKColor black)
    {
        var (canvas, dice, count) = (s.Canvas, s.Dice, Math.Min(s.People.Length, 5));
        canvas.Disc(500, 560, 170 + count * 40, Brush.Glow(500, 560, 170 + count * 40, light.White(.5).Fade(.6), light.Clear()));
        for (var i = 0; i < count; i++)
        {
            // Fills the stage from the middle outwards: i = 0, 1, 2, 3, 4 gives 0, -1, 1, -2, 2.
            // Height then drops by 9% for each place from the middle.
            var place = (i + 1) / 2 * (i % 2 == 0 ? 1 : -1);
            var figure = i == 0 ? dice.Pick("singer", "guitarist", "arms-up") : dice.Pick("guitarist", "guitarist", "singer");
            var height = (figure == "guitarist" ? 280f : 330) * (1 - Math.Abs(place) * .09f);
            SignPainter.DrawFlat(canvas, figure, 500 + place * dice.Between(165, 190), 674 - height * .38f, height, black.Black(.6));
        }
    }

    /// <summary>What the act sees: a hall full of small lights.</summary>
    private static void DrawFromBehind(Sleeve s, SKColor light, SKColor black)
    {
        var (canvas, dice) = (s.Canvas, s.Dice);
        canvas.Box(0, 520, 1000, 480, Brush.Slope(0, 520, 0, 1000, black.Mix(light, .35), black.Black(.5)));
        for (var i = 0; i < 620; i++)
        {
            // The product of two draws leans towards 0, so small, far lights gather near y = 500
            // and only a few large ones come close.
            var near = dice.Unit() * dice.Unit();
            canvas.Disc(dice.Between(0, 1000), 500 + 420 * near + dice.Around(0, 8), 1.6f + 5 * near,
                Brush.Fill(light.White(dice.Between(.4f, 1)), dice.Between(.35f, 1)));
        }
        var figure = dice.Pick("arms-up", "arms-up", "guitarist");
        SignPainter.DrawFlat(canvas, figure, dice.Between(420, 580), 690, 700, black.Black(.75));
        canvas.Box(0, 940, 1000, 60, Brush.Fill(black.Black(.75)));
    }

    private static void DrawBeams(Sleeve s, SKColor light)
    {
        // Three to six lamps, spread evenly before the dice shift them: four start from 125, 375,
        // 625 and 875.
        var count = 3 + s.Dice.Index(4);
        for (var i = 0; i < count; i++)
        {
            var top = (i + .5f) * 1000 / count + s.Dice.Around(0, 40);
            var foot = top + s.Dice.Around(0, 260);
            using var beam = new SKPath();
            beam.AddPoly([new(top - 9, -10), new(top + 9, -10), new(foot + 120, 800), new(foot - 120, 800)]);
            var colour = light.White(.45);
            // Screen mode only lightens, so beams grow brighter where they cross.
            s.Canvas.Shape(beam, Brush.Slope(top, 0, foot, 760, colour.Fade(.75), colour.Fade(.28), colour.Clear()).Blur(5).Mode(SKBlendMode.Screen));
            s.Canvas.Disc(top, 4, 15, Brush.Fill(SKColors.White));
        }
    }

    private static void DrawCrowd(Sleeve s, SKColor light, SKColor black)
    {
        var dice = s.Dice;
        // Rows go from back to front, with larger heads and a darker shade each time, so near
        // people cover those behind.
        foreach (var (count, radius, y, shade) in new[] { (13, 21f, 742f, .3f), (11, 30, 828, .62f), (9, 40, 914, .92f) })
        {
            using var heads = new SKPath();
            using var arms = new SKPath();
            var colour = black.Mix(light, .3).Mix(black.Black(.75), shade);
            for (var i = 0; i < count; i++)
            {
                // Heads are centred on 500. The spacing is at least 86, which applies to the row
                // of 13 and carries it from -16 to 1016, past both edges.
                var (x, top) = (500 + (i - (count - 1) / 2f) * Math.Max(86, 1080f / count) + dice.Around(0, 16), y + dice.Around(0, 10));
                heads.AddCircle(x, top, radius);
                // Shoulders are 260 high, enough to run off the bottom even in the back row.
                heads.AddRoundRect(SKRect.Create(x - radius * 1.9f, top + radius * 1.05f, radius * 3.8f, 260), radius, radius);
                if (!dice.Chance(.4))
                    continue;
                var side = dice.Pick(-1, 1);
                // Shoulder, elbow and hand of one raised arm. They stay open lines in a path of
                // their own because they are stroked, while the heads are filled.
                arms.MoveTo(x + side * radius * 1.6f, top + radius * 1.6f);
                arms.LineTo(x + side * radius * 1.9f, top - radius * .6f);
                arms.LineTo(x + side * radius * dice.Between(1.2f, 2), top - radius * 2.9f);
            }
            s.Canvas.Shape(arms, Brush.Line(colour, radius * .52f));
            s.Canvas.Shape(heads, Brush.Fill(colour));
        }
    }
}
