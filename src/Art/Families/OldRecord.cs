/*
 * Sets a band of words across the top of a tinted picture. A solo act stands before a landscape,
 * while a band gets its group portrait moved down by 120 to make room. Pixels.Map tints the whole
 * picture, so the band and its words are drawn afterwards and stay in flat colours.
 */
namespace KEL.Art;

/// <summary>A band of words over a tinted portrait, as records looked long ago.</summary>
internal static class OldRecord
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        if (s.IsSolo)
        {
            using (var picture = Scenery.Draw(s, dice.Pick("road", "field")))
                s.Lay(picture, at: new(0, 60));
            using var figure = s.Figure(dice.Pick(330, 650), 570, 2.35f, forPrint: true);
            s.Lay(figure);
        }
        else
        {
            canvas.Save();
            canvas.Translate(0, 120);
            Portrait.Draw(canvas, s.Cover.Act, forPrint: true);
            canvas.Restore();
        }
        Pixels.Map(s.Picture, .8f, colours.Dark, colours.One.Mix(colours.Three, .5), colours.Light);

        var paper = dice.Pick(colours.Light, colours.One, colours.Two);
        // The ink is chosen against the paper just picked, so the two must change together.
        var ink = colours.Against(paper)[0];
        canvas.Box(0, 0, 1000, 300, Brush.Fill(paper));
        canvas.Box(0, 300, 1000, 12, Brush.Fill(ink));
        var bebas = new TypeStyle(Typefaces.Get("Inter Display Bold"), LetterCase.Capitals, .12f);
        s.Write(WordSetter.Line(bebas, s.ActName, 30, 56, 56, 0, 640), ink);
        s.Write(WordSetter.Line(bebas with { Spacing = .3f }, "STEREO", 26, 944, 56, 1), ink);
        canvas.Box(56, 70, 888, 3, Brush.Fill(ink));
        var title = Fitter.Fit(s.Type, s.Title, 888, 186, 170);
        // Centres the title in the 180 below 92: a title 100 high starts at 132.
        s.Write(title.At(56, 92 + (180 - title.Height) / 2), ink);
        return Words.Done;
    }
}
