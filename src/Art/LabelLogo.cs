/*
 * Draws a logo that depends on the label and the genre alone. Start seeds the dice with the
 * label's name and draws the palette first, so Draw and GroundOf arrive at the same ground. Draw
 * then adds a background shape and puts a sign on it, or the initials when there is none.
 */
using System.Globalization;
using SkiaSharp;

namespace KEL.Art;

/// <summary>A record label's logo: what its name speaks of, or its initials, in two or three colours of its genre.</summary>
internal static class LabelLogo
{
    public static void Draw(SKCanvas canvas, string label, string genre)
    {
        var (dice, colours) = Start(label, genre);
        var ground = colours.Ground;
        canvas.Paint(Brush.Fill(ground));
        switch (dice.Index(4))
        {
            case 0:
                // From here on ground is the disc's colour, so that the sign or the initials
                // contrast with what is directly behind them.
                ground = colours.Against(ground)[dice.Index(2)];
                canvas.Disc(500, 500, 400, Brush.Fill(ground));
                break;
            case 1:
                canvas.Box(0, 730, 1000, 270, Brush.Fill(ground.Mix(colours.Against(ground)[1], .35)));
                break;
            case 2:
                canvas.Disc(500, 500, 415, Brush.Line(colours.Against(ground)[0], 34));
                break;
        }

        var sign = Catalogue.SignOf(label);
        // A sign found for the name comes first. Without one, three in ten labels get a sign of
        // their genre and the rest their initials.
        if (sign is null && dice.Chance(.3))
            sign = dice.Pick(Catalogue.Genre(genre).Signs);
        if (sign is not null)
            SignPainter.Draw(canvas, sign, 500, 500, 560, SignColours.On(ground, colours));
        else
            Write(canvas, label, Catalogue.Genre(genre).Type[0].Title, colours.Against(ground)[0]);
    }

    public static SKColor GroundOf(string label, string genre) => Start(label, genre).Colours.Ground;

    private static (Dice, Palette Colours) Start(string label, string genre)
    {
        var dice = new Dice("label " + label);
        return (dice, dice.Pick(Catalogue.Genre(genre).Palettes));
    }

    private static void Write(SKCanvas canvas, string label, TypeStyle style, SKColor ink)
    {
        // Words that start with a mark are left out, so "Salt & Stone" gives "SS". Without a
        // usable word the label's first whole character stands in, even one made of several chars.
        var words = label.Split(' ', StringSplitOptions.RemoveEmptyEntries).Where(word => char.IsLetterOrDigit(word[0])).ToArray();
        var initials = words.Length == 0 ? StringInfo.GetNextTextElement(label) : string.Concat(words.Take(3).Select(word => word[0])).ToUpperInvariant();
        var text = Fitter.Fit(style with { Case = LetterCase.AsWritten }, initials, 560, 460, 620);
        // Half the height is taken off because At is given the top of the text, which centres it
        // on 500.
        canvas.Shape(text.At(500, 500 - text.Height / 2, .5f), Brush.Fill(ink));
    }
}
