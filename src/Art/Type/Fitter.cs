/*
 * Finds the line breaks and the type size that let a title fill a given width and height. Fit cuts
 * the text into words, has Break find the best split for each count of lines, and keeps the
 * largest size that results, up to a limit. Lines then joins the words again for the chosen split.
 * Widths are measured at type size 1, so a size follows by dividing.
 */
using System.Text;

namespace KEL.Art;

/// <summary>Breaks a title so that it stands as large as its place allows. Nothing is ever cut off.</summary>
internal static class Fitter
{
    private const int MostLines = 5;

    public static TextBlock Fit(TypeStyle style, string text, float width, float height, float limit)
    {
        var words = Words(text);
        // A title that is empty or only white space gives a block without lines.
        if (words.Count == 0)
            return new(style, [], limit);

        // Set leaves out the spacing after a last letter; it is added back because these widths
        // are summed into lines.
        var widths = words.Select(w => style.Set(w.Text).Width + style.Spacing).ToArray();
        var blank = style.Set("a a").Width - style.Set("aa").Width;
        // Never more lines than words, so that Break can give each line at least one.
        var mostLines = Math.Min(words.Count, text.Length > 90 ? MostLines * 2 : MostLines);

        var choices = Enumerable.Range(1, mostLines).Select(lines =>
        {
            var breaks = Break(words, widths, blank, lines, out var longest);
            // The tighter of width and height decides. Two lines at a leading of .95 in a height
            // of 210 allow 210 / 1.9, about 110, however narrow the words are.
            var size = Math.Min(width / Math.Max(longest, .01f), height / ((lines - 1) * style.Leading + .95f));
            return (Breaks: breaks, Size: size);
        }).ToArray();

        var best = choices[0];
        foreach (var choice in choices.Skip(1))
        {
            // Another line must gain more than 2 percent in size, so near ties keep fewer lines.
            if (choice.Size > best.Size * 1.02f)
                best = choice;
        }

        // Several splits may reach the limit; the one with the fewest lines is taken and its size
        // cut to the limit.
        if (best.Size > limit)
            best = choices.First(c => c.Size >= limit) with { Size = limit };

        return new(style, [.. Lines(words, best.Breaks).Select(style.Set)], best.Size);
    }

    /// <summary>The break into so many lines whose longest line is shortest.</summary>
    private static int[] Break(List<(string Text, bool Blank)> words, float[] widths, float blank, int lines, out float longest)
    {
        var count = words.Count;
        // best[line, end] is the smallest possible longest line when the first end words fill that
        // many lines, and from holds where the last of those lines starts. MaxValue marks what
        // can't be reached.
        var best = new float[lines + 1, count + 1];
        var from = new int[lines + 1, count + 1];
        for (var line = 0; line <= lines; line++)
        {
            for (var end = 0; end <= count; end++)
                best[line, end] = line == 0 && end == 0 ? 0 : float.MaxValue;
        }

        for (var line = 1; line <= lines; line++)
        {
            for (var end = line; end <= count; end++)
            {
                var width = 0f;
                // Going backwards lets width grow word by word, and stopping at line - 1 leaves a
                // word for each line before. With widths 3, 2, 4 and a blank of 1 in two lines, a
                // start at 2 gives max(6, 4) = 6 and a start at 1 gives max(3, 7) = 7, so 2 wins.
                for (var start = end - 1; start >= line - 1; start--)
                {
                    width += widths[start] + (start < end - 1 && words[start].Blank ? blank : 0);
                    var worst = Math.Max(best[line - 1, start], width);
                    if (worst < best[line, end])
                        (best[line, end], from[line, end]) = (worst, start);
                }
            }
        }

        longest = best[lines, count];
        var breaks = new int[lines];
        // Walks back from the last line; end must be looked up with the current line before line
        // is lowered.
        for (int line = lines, end = count; line > 0; end = from[line, end], line--)
            breaks[line - 1] = from[line, end];
        return breaks;
    }

    private static IEnumerable<string> Lines(List<(string Text, bool Blank)> words, int[] breaks)
    {
        for (var line = 0; line < breaks.Length; line++)
        {
            var end = line + 1 < breaks.Length ? breaks[line + 1] : words.Count;
            var text = new StringBuilder();
            for (var i = breaks[line]; i < end; i++)
                text.Append(words[i].Text).Append(words[i].Blank && i < end - 1 ? " " : "");
            yield return text.ToString();
        }
    }

    /// <summary>Words, each with whether a blank follows; scripts written without blanks may break after every letter.</summary>
    private static List<(string Text, bool Blank)> Words(string text)
    {
        List<(string, bool)> words = [];
        foreach (var word in text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            // Only the last letter of such a word is followed by a blank. Words of up to four
            // letters stay whole.
            if (word.Length > 4 && word.All(c => c is >= '\u3040' and <= '\u30FF' or >= '\u3400' and <= '\u9FFF'))
                words.AddRange(word.Select((c, i) => (c.ToString(), i == word.Length - 1)));
            else
                words.Add((word, true));
        }
        return words;
    }
}
