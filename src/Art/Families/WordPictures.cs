/*
 * Makes the whole picture out of the title's letter shapes. Draw chooses the ink colours, then one
 * roll and the number of words decide between Stretch, Repeat and Initial; Stretch may still hand
 * a short title on to Repeat. The first two write the act's name themselves and return Words.Done,
 * while Initial returns places for the words to go.
 */
using System.Text;
using SkiaSharp;

namespace KEL.Art;

/// <summary>The title alone: stretched over the sleeve, repeated down it, or its initial, cropped.</summary>
internal static class WordPictures
{
    public static Words Draw(Sleeve s)
    {
        var (colours, dice) = (s.Colours, s.Dice);
        var type = s.Type.Face.IsThin ? new TypeStyle(Typefaces.Get("Bebas Neue Bold"), LetterCase.Capitals) : s.Type;
        // The fallback to Ink keeps this array from being empty, as the methods below read inks[0]
        // and inks[^1].
        var inks = colours.Against(colours.Ground).Where(c => c.Contrast(colours.Ground) > 1.9f).ToArray();
        if (inks.Length == 0)
            inks = [colours.Ink];
        s.Canvas.Paint(Brush.Fill(colours.Ground));

        var choice = dice.Unit();
        var words = s.Title.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Length;
        // Titles over four words go to Stretch whatever the roll; otherwise the split is .4, .2
        // and .4. An empty title skips Repeat, which would have nothing to measure.
        if (choice < .4f || words > 4)
            return Stretch(s, type, inks);
        if (choice < .6f && s.Title.Length > 0)
            return Repeat(s, type, inks);
        return Initial(s, type, inks);
    }

    private static Words Stretch(Sleeve s, TypeStyle type, SKColor[] inks)
    {
        const float gap = 26, width = 888, height = 834;
        var block = Fitter.Fit(type with { Spacing = Math.Min(type.Spacing, 0) }, s.Title, width, height, 2000);
        // Lines without an outline are dropped, since the widths below are divisors.
        var lines = block.Lines.Where(l => !l.Path.IsEmpty).Select(l => (l.Path, Box: l.Path.TightBounds)).ToArray();
        var natural = lines.Sum(l => l.Box.Height * width / l.Box.Width);
        // Natural is the total height once each line is widened to 888. Two lines with 1000 get
        // (834 - 26) / 1000 = .808; the clamp limits how far letters are distorted.
        var factor = Math.Clamp((height - gap * (lines.Length - 1)) / Math.Max(natural, 1), .4f, 2.3f);

        // A long single line stays thin even at full stretch: 100 becomes 230, so it is repeated
        // instead.
        if (lines.Length == 1 && natural * factor < 300)
            return Repeat(s, type, inks);

        var several = s.Dice.Chance(.5) && inks.Length > 1;
        var y = 56f;
        for (var i = 0; i < lines.Length; i++)
        {
            var (path, box) = lines[i];
            var (across, down) = (width / box.Width, width / box.Width * factor);
            using var line = new SKPath();
            // Scales the outline and subtracts its scaled corner, so the visible ink, not the
            // type's origin, starts at 56 and y.
            var place = SKMatrix.CreateScaleTranslation(across, down, 56 - box.Left * across, y - box.Top * down);
            line.AddPath(path, in place);
            s.Canvas.Shape(line, Brush.Fill(inks[several ? i % inks.Length : 0]));
            y += box.Height * down + gap;
        }
        s.Write(WordSetter.ActName(s, 36, 58, 960, 0, 880), inks[0]);
        return Words.Done;
    }

    private static Words Repeat(Sleeve s, TypeStyle type, SKColor[] inks)
    {
        var line = type.Set(s.Title);
        var box = line.Path.TightBounds;
        var size = Math.Min(888 / box.Width, 250 / box.Height);
        var pitch = box.Height * size + 18;
        var count = Math.Clamp((int)(850 / pitch), 3, 9);
        // Spreads the rows over the height: letters 100 high give a pitch of 118 and 7 rows, then
        // 860 / 7 widens it to 122.9.
        pitch = Math.Max(pitch, 860f / count);
        for (var i = 0; i < count; i++)
        {
            using var copy = new SKPath();
            var place = SKMatrix.CreateScaleTranslation(size, size, 56 - box.Left * size, 56 - box.Top * size + i * pitch);
            copy.AddPath(line.Path, in place);
            // Rows reaching 915 are left out to keep the act's line clear. The count is at least
            // 3, so the divisor can't be zero.
            if (56 + i * pitch + box.Height * size < 915)
                s.Canvas.Shape(copy, Brush.Fill(inks[0].Mix(inks[^1], i / (count - 1f))));
        }
        s.Write(WordSetter.ActName(s, 36, 58, 960, 0, 880), inks[0]);
        return Words.Done;
    }

    private static Words Initial(Sleeve s, TypeStyle type, SKColor[] inks)
    {
        var (canvas, dice) = (s.Canvas, s.Dice);
        // Reading runes keeps a character made of two chars whole; a title without letter or digit
        // gives a question mark.
        var letter = s.Title.EnumerateRunes().FirstOrDefault(Rune.IsLetterOrDigit, new Rune('?'));
        var glyph = type.Set(letter.ToString()).Path;
        var box = glyph.TightBounds;
        // The limits exceed the sleeve's 1000, so the letter is cropped at the edges.
        var size = Math.Min(1060 / box.Height, 1300 / box.Width);
        using var initial = new SKPath();
        var place = SKMatrix.CreateScaleTranslation(size, size, 500 - box.MidX * size, 500 - box.MidY * size);
        initial.AddPath(glyph, in place);
        var turn = SKMatrix.CreateRotationDegrees(dice.Pick(0, -12, 8), 500, 500);
        initial.Transform(in turn);

        if (dice.Chance(.5))
        {
            // Copied after the turn, so the shadow falls to the lower right at any angle.
            using var shadow = new SKPath(initial);
            shadow.Offset(26, 26);
            canvas.Shape(shadow, Brush.Fill(inks[^1]));
        }
        canvas.Shape(initial, Brush.Fill(inks[0]));
        s.Stipple(initial, inks.Length > 2 ? inks[1] : s.Colours.Ground, new(500, 1000), new(500, 250), 5000, .6f);

        canvas.Save();
        canvas.ClipPath(initial, antialias: true);
        // With a single ink the disc would vanish in the letter, so it is then mixed towards the
        // ground.
        canvas.Disc(dice.Between(330, 670), dice.Between(300, 700), dice.Between(110, 210),
            Brush.Fill(inks[inks.Length > 1 ? 1 : 0].Mix(s.Colours.Ground, inks.Length > 1 ? 0 : .4)));
        canvas.Restore();
        return "small corner";
    }
}
