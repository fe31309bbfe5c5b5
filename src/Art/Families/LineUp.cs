/*
 * Paints the act itself: a framed or full-page group for a band, one large figure for a solo act.
 * Draw picks the method and the dice pick the variant. People are laid on the canvas first and
 * Pixels.Map then recolours s.Picture, so anything that must keep its own colour has to come
 * later. The framed variant writes its own words and returns Words.Done, while the others return a
 * list of places.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>The whole act, or half a face.</summary>
internal static class LineUp
{
    public static Words Draw(Sleeve s) => s.IsSolo ? DrawFace(s) : DrawBand(s);

    private static Words DrawBand(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var kind = dice.Index(3);
        if (kind == 0)
        {
            canvas.Paint(Brush.Fill(colours.Light.White(.3)));
            using var portrait = s.Layer(c => Portrait.Draw(c, s.Cover.Act));
            using var image = SKImage.FromBitmap(portrait);
            // The source is in bitmap pixels, hence Unit. It is 1000 by 881 units and the target
            // 840 by 740, both about 1.135 to 1, so the crop doesn't stretch faces.
            canvas.DrawImage(image, new SKRect(0, 61 * Sleeve.Unit, 1000 * Sleeve.Unit, 942 * Sleeve.Unit),
                new SKRect(80, 60, 920, 800), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            var title = Fitter.Fit(s.Type, s.Title, 840, 92, 92);
            s.Write(title.At(80, 836), colours.Dark);
            s.Write(WordSetter.ActName(s, 36, 82, 956, 0, 820), colours.Dark);
            return Words.Done;
        }

        var (upper, lower) = Portrait.GroundsOf(s.Cover.Act);
        canvas.Paint(Brush.Slope(0, 0, 0, 1000, upper, upper.Mix(lower, .75)));
        canvas.Disc(500, 560, 380, Brush.Fill(lower, .8));
        canvas.Save();
        // With the scale below, 0 to 1000 across lands on 130 to 870, and the group starts 300
        // down, which leaves the top free.
        canvas.Translate(130, 300);
        canvas.Scale(.74f);
        Portrait.DrawPeople(canvas, kind == 1 ? [.. s.People.Select(p => p.ForPrint())] : s.People, dice.Chance(.5));
        canvas.Restore();
        if (kind == 1)
            Pixels.Map(s.Picture, .92f, colours.Dark, colours.One, colours.Two, colours.Light);
        else
            Pixels.Map(s.Picture, .35f, colours.Dark, colours.One.Mix(colours.Three, .5), colours.Light);
        return new("topc top", .55f);
    }

    private static Words DrawFace(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        canvas.Paint(Brush.Slope(0, 0, 1000, 1000, colours.Ground, colours.Ground.Mix(colours.Two, .5)));
        if (dice.Chance(.5))
            canvas.Disc(500, 480, 300, Brush.Fill(colours.Two));
        var x = 500 + dice.Between(120, 300) * dice.Pick(-1, 1);
        // One number steers two steps: .9 asks for a print figure and a strong recolouring, .4 a
        // plain figure and a weaker one, and 0 skips the recolouring.
        var part = dice.Pick(.9f, .4f, 0);
        using (var figure = s.Figure(x, dice.Between(470, 540), dice.Between(3.9f, 4.7f), forPrint: part > .5f))
            s.Lay(figure);
        if (part > 0)
            Pixels.Map(s.Picture, part, colours.Dark, colours.One, colours.Two, colours.Light);
        return new("bot small corner top", .36f);
    }
}
