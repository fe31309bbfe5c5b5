/*
 * Builds a rough black and white copy of the act on a plain ground, then pastes words over it.
 * Draw paints the ground, Copy rewrites the sleeve's pixels from the figure and adds dirt, and
 * PasteTitle sets the title letter by letter. The order matters: Copy treats what is already on
 * the sleeve as ground, and a bar or scrap laid earlier would be dirtied too. The act's name goes
 * to the end of the sleeve that the title leaves free.
 */
using System.Text;
using SkiaSharp;

namespace KEL.Art;

/// <summary>The act in hard black and white, its title in letters cut from papers.</summary>
internal static class Photocopy
{
    private static readonly SKColor black = SKColor.Parse("#141216");
    private static readonly string[] fonts = ["Inter Display Black", "Bebas Neue Bold", "Courier Prime Bold", "Apropal Bold", "GFS Didot Bold", "Cherry Bomb"];

    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        // The ink is nearly black, so a dark sleeve borrows its first bright colour above .3
        // brightness, or Light if there is none.
        var ground = colours.IsDark ? colours.Bright.Where(c => c.Brightness() > .3f).DefaultIfEmpty(colours.Light).First() : colours.Ground;
        canvas.Paint(Brush.Fill(ground));
        var scale = dice.Between(2.9f, 3.7f);
        var y = dice.Between(500, 560);
        using (var figure = s.Figure(dice.Around(500, 40), y, scale))
            Copy(s, figure, dice.Chance(.7) || ground.Brightness() < .5f ? SKColors.White.Mix(colours.Light, .4) : ground);
        if (dice.Chance(.5))
        {
            canvas.Save();
            canvas.RotateDegrees(dice.Around(0, 4), 500, y);
            canvas.Box(500 - 260, y - 28, dice.Between(480, 560), 78, Brush.Fill(dice.Pick(colours.One == ground ? black : colours.One, colours.Two)));
            canvas.Restore();
        }
        var top = dice.Chance(.75);
        if (s.HasWords)
            PasteTitle(s, top, ground);
        Scraps.Typed(s, s.ActName, 34, 940, top ? 916 : 60, 1, 500);
        return Words.Done;
    }

    /// <summary>
    /// Reads the figure's grey and alpha by the same index as the sleeve's pixels, so the bitmaps
    /// must be equal in size. The figure's own colours are dropped; only its tone and outline
    /// count.
    /// </summary>
    private static void Copy(Sleeve s, SKBitmap figure, SKColor paper)
    {
        var grey = Halftone.PrintGrey(figure, s.People[0]);
        var inside = Pixels.Of(figure);
        var noise = new Noise(s.Dice);
        var (ink, white) = (Pixels.Pack(black), Pixels.Pack(paper));
        var pixels = Pixels.Of(s.Picture);
        for (var i = 0; i < pixels.Length; i++)
        {
            int x = i % Sleeve.Side, y = i / Sleeve.Side;
            var fleck = noise.At(x / 1.7f, y / 1.7f);
            if (inside[i] >> 24 > 127)
            {
                var tone = grey[i] * .82f + fleck * .2f;
                // The factor 9 makes a hard threshold with a narrow soft step: tones under about
                // .44 become pure ink, those over about .56 pure paper, and .52 gives .68 of the
                // way to paper.
                pixels[i] = Pixels.Mix(ink, white, Math.Clamp((tone - .5f) * 9 + .5f, 0, 1));
                continue;
            }
            // Runs from 0 at the border to .5 in the middle. With the slow noise at .5, growth is
            // .62 at the border and falls to 0 about .3 of the side inwards, so the dirt gathers
            // along the edges in uneven patches.
            var edge = Math.Min(Math.Min(x, Sleeve.Side - x), Math.Min(y, Sleeve.Side - y)) / (float)Sleeve.Side;
            var growth = .62f - edge * 2.1f + (noise.At(x / 55f, y / 55f, 3) - .5f) * 1.3f;
            pixels[i] = Pixels.Mix(pixels[i], ink, Math.Clamp((growth - fleck) * 8, 0, 1));
        }
        // Upright scratches, one pixel wide, that cross figure and ground alike because they come
        // after the main loop. Dark pixels turn to paper and light ones to ink, so a scratch shows
        // on both. Dividing y by 14 stretches the noise, which breaks the line into long dashes.
        for (var streak = 0; streak < 9; streak++)
        {
            var x = s.Dice.Index(Sleeve.Side);
            var (from, to) = (s.Dice.Index(Sleeve.Side), s.Dice.Index(Sleeve.Side));
            for (var y = Math.Min(from, to); y < Math.Max(from, to); y++)
            {
                if (noise.At(x, y / 14f) > .38f)
                    pixels[y * Sleeve.Side + x] = Pixels.Brightness(pixels[y * Sleeve.Side + x]) < .4f ? white : ink;
            }
        }
    }

    /// <summary>Every letter in another font on its own scrap.</summary>
    private static void PasteTitle(Sleeve s, bool top, SKColor ground)
    {
        // Joined letters would come apart if cut one by one, so such a title is typed whole.
        if (Lettering.AreJoined(s.Title))
        {
            Scraps.Typed(s, s.Title, 92, 66, top ? 70 : 800, 0, 800);
            return;
        }
        var dice = s.Dice;
        var measure = new TypeStyle(Typefaces.Get("Courier Prime Bold"), Spacing: .12f);
        // This fit serves only to find the number of lines; its sizes are not used. An empty
        // result must return here, as Break divides by the count and takes the maximum over the
        // words.
        var block = Fitter.Fit(measure, s.Title, 860, 270, 150);
        if (block.Lines.Length == 0)
            return;
        var lines = Break(s.Title, block.Lines.Length);
        // The smallest of three limits wins: a fixed cap, the width for the longest line and the
        // height for the lines. At the top, with 8 letters in the longest of 2 lines, that is 150,
        // 145 and 135, so 135. Break may give more lines than asked for, so the real count is
        // used.
        var size = Math.Min(top ? 150 : 112, Math.Min(860 / (lines.Max(l => l.EnumerateRunes().Count()) * .74f), 270f / lines.Count));
        var y = top ? 60 : 940 - lines.Count * size * 1.02f;
        foreach (var line in lines)
        {
            var x = 70f;
            foreach (var letter in line.EnumerateRunes())
            {
                if (!Rune.IsWhiteSpace(letter))
                    x += PasteLetter(s, dice.Chance(.5) ? Rune.ToUpperInvariant(letter) : letter, x, y + dice.Around(0, size * .05f), size, ground);
                else
                    x += size * .42f;
            }
            y += size * 1.02f;
        }
    }

    /// <summary>
    /// Returns how far the pen must move on, gap included. A glyph without an outline moves it by 0
    /// and leaves before its empty box is used as a divisor.
    /// </summary>
    private static float PasteLetter(Sleeve s, Rune letter, float x, float y, float size, SKColor ground)
    {
        var (canvas, dice) = (s.Canvas, s.Dice);
        var glyph = Lettering.Set(Typefaces.Get(fonts[dice.Index(fonts.Length)]), letter.ToString());
        if (glyph.Path.IsEmpty)
            return 0;
        // White stands in the list twice, and a third time when One is the ground, so it comes up
        // more often than the rest.
        var scrap = dice.Pick(SKColors.White, black, ground == s.Colours.One ? SKColors.White : s.Colours.One, SKColors.White, ground);
        var box = glyph.Path.TightBounds;
        // Fits the letter by height and width; the last limit keeps a small mark such as a full
        // stop from being blown up to fill its scrap.
        var scale = Math.Min(Math.Min(size * .66f / box.Height, size * .72f / box.Width), size);
        var width = box.Width * scale + size * .16f;
        canvas.Save();
        canvas.RotateDegrees(dice.Around(0, 8), x + width / 2, y + size / 2);
        canvas.Box(x, y + size * .06f, width, size * .88f, Brush.Fill(scrap));
        using var path = new SKPath();
        // Puts the outline .08 of the size in from the scrap's left edge, which matches the .16
        // added to the width, and centres it on the line's height.
        var place = SKMatrix.CreateScaleTranslation(scale, scale, x + size * .08f - box.Left * scale, y + size / 2 - box.MidY * scale);
        path.AddPath(glyph.Path, in place);
        canvas.Shape(path, Brush.Fill(scrap.Brightness() > .5f ? black : SKColors.White));
        canvas.Restore();
        return width + size * .03f;
    }

    /// <summary>
    /// Fills lines greedily and never splits a word: the room is at least the longest word. "The
    /// Long Way Home" in 2 lines has 17 characters, so room 9, and gives "The Long" and "Way Home".
    /// Needs at least one word and a line count above 0.
    /// </summary>
    private static List<string> Break(string title, int lines)
    {
        var words = title.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        var room = Math.Max(words.Max(w => w.Length), title.Length / lines + 1);
        List<string> broken = [];
        foreach (var word in words)
        {
            if (broken.Count > 0 && broken[^1].Length + 1 + word.Length <= room)
                broken[^1] += " " + word;
            else
                broken.Add(word);
        }

        return broken;
    }
}
