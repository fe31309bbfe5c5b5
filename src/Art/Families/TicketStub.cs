/*
 * Draws a tilted ticket over scattered paper strips, with its shadow, notched edge and print. Draw
 * moves the origin to the ticket's centre and turns the canvas, and both Ticket and Print use
 * coordinates from that centre, so Print must run before the last Restore. It returns Words.Done
 * because title and act are already printed.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>A ticket, torn off, for live records.</summary>
internal static class TicketStub
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        // A light ticket needs a dark ground, so a bright one is replaced.
        var ground = colours.Ground.Brightness() < .35f ? colours.Ground : colours.Dark.Mix(colours.Three, .12);
        canvas.Paint(Brush.Fill(ground));
        for (var i = 0; i < 26; i++)
        {
            var (x, y) = (dice.Between(0, 1000), dice.Between(0, 1000));
            canvas.Save();
            canvas.RotateDegrees(dice.Between(0, 360), x, y);
            canvas.Box(x, y, 18, 52, Brush.Fill(colours.Bright[i % 3], .3));
            canvas.Restore();
        }

        canvas.Save();
        canvas.Translate(500, 500);
        canvas.RotateDegrees(dice.Pick(-11, -8, 9, 12));
        using var ticket = Ticket();
        canvas.Save();
        canvas.Translate(8, 16);
        canvas.Shape(ticket, Brush.Fill(SKColors.Black, .5).Blur(14));
        canvas.Restore();
        canvas.Shape(ticket, Brush.Fill(colours.Light.Mix(SKColor.Parse("#F6E8C8"), .5)));
        Print(s);
        canvas.Restore();
        return Words.Done;
    }

    private static SKPath Ticket()
    {
        using var card = new SKPath();
        card.AddRect(new SKRect(-430, -270, 430, 270));
        using var holes = new SKPath();
        for (var i = 0; i < 13; i++)
        {
            // Thirteen holes run from -252 to 252; the larger notches at x = 210 mark the ends of
            // the tear line.
            holes.AddCircle(-430, -252 + i * 42, 13);
            holes.AddCircle(430, -252 + i * 42, 13);
        }
        holes.AddCircle(210, -270, 24);
        holes.AddCircle(210, 270, 24);
        return card.Op(holes, SKPathOp.Difference);
    }

    private static void Print(Sleeve s)
    {
        var (canvas, colours) = (s.Canvas, s.Colours);
        // Must stay the same mix as the ticket's fill in Draw, as the contrast tests below measure
        // against it.
        var paper = colours.Light.Mix(SKColor.Parse("#F6E8C8"), .5);
        var ink = colours.Dark.Contrast(paper) > 4 ? colours.Dark : SKColor.Parse("#1B1A20");
        var accent = colours.Bright.Where(c => c.Contrast(paper) > 2).DefaultIfEmpty(ink).MaxBy(c => c.Saturation());
        var bebas = new TypeStyle(Typefaces.Get("Bebas Neue Bold"), Spacing: .04f);

        canvas.Box(-392, -236, 570, 92, Brush.Fill(accent));
        s.Write(WordSetter.Line(bebas, "ADMIT ONE", 66, -366, -167), paper);
        s.Write(WordSetter.Line(bebas, "LIVE", 66, 152, -167, 1), paper);
        var title = Fitter.Fit(s.Type, s.Title, 560, 220, 150);
        // Centres the title in a band of 206: a height of 100 starts at -63, and the full 220 at
        // -123, still below the bar's end at -144.
        s.Write(title.At(-388, -116 + (206 - title.Height) / 2), ink);
        s.Write(WordSetter.ActName(s, 44, -388, 156, 0, 560), ink);
        canvas.Box(-388, 180, 566, 3, Brush.Fill(ink));
        var typed = new TypeStyle(Typefaces.Get("Courier Prime Bold"));
        s.Write(WordSetter.Line(typed, "DOORS 7 PM", 30, -388, 224), ink);
        s.Write(WordSetter.Line(typed, s.Cover.Year.ToString(), 30, 176, 224, 1), ink);

        for (var y = -236f; y < 240; y += 17)
            canvas.Disc(208, y, 2.8f, Brush.Fill(ink, .6));
        // Bar and gap heights are rolled, so the loop steps itself; listing 4 twice makes thin
        // bars likelier.
        for (float y = -200; y < 200;)
        {
            var bar = s.Dice.Pick(4f, 4, 8, 12);
            canvas.Box(262, y, 110, bar, Brush.Fill(ink));
            y += bar + s.Dice.Pick(4f, 6, 9);
        }
    }
}
