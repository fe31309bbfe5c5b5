using System.Globalization;
using System.Text;
using SkiaSharp;

namespace KEL.Art;

/// <summary>A line of text as outlines at type size 1, its baseline at y 0.</summary>
internal sealed record TextLine(SKPath Path, float Width);

internal static class Lettering
{
    /// <summary>Sets a line in a font; letters it lacks come from others, so that none is ever missing.</summary>
    public static TextLine Set(Typeface face, string text, float spacing = 0)
    {
        var path = new SKPath();
        var runs = Runs(face, text);
        if (IsRightToLeft(text))
            runs.Reverse();

        var width = 0f;
        foreach (var (font, run) in runs)
            width += font.Write(run, width, IsRightToLeft(run) ? 0 : spacing, path);
        return new(path, Math.Max(0, width - spacing));
    }

    private static List<(Typeface Face, string Text)> Runs(Typeface wanted, string text)
    {
        List<(Typeface Face, string Text)> runs = [];
        var run = new StringBuilder();
        Typeface? current = null;
        foreach (var letter in text.EnumerateRunes())
        {
            if (letter.Value is 0xFE0F or 0xFE0E || Rune.IsControl(letter))
                continue;
            var face = current is not null && (IsMark(letter) || letter.Value == ' ' && IsRightToLeft(run.ToString())) ? current
                : wanted.Has(letter) ? wanted
                : Typefaces.StandIn(letter);
            if (face is null)
                continue;
            if (face != current && current is not null)
            {
                runs.Add((current, run.ToString()));
                run.Clear();
            }
            current = face;
            run.Append(letter);
        }
        if (current is not null)
            runs.Add((current, run.ToString()));
        return runs;
    }

    /// <summary>Marks stay with the letters before them.</summary>
    private static bool IsMark(Rune letter) => letter.Value is 0x200D or 0x200C || Rune.GetUnicodeCategory(letter)
        is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark or UnicodeCategory.ModifierSymbol;

    /// <summary>Scripts whose letters hang together, from Hebrew and Arabic to Thai and Khmer: no letter stands alone.</summary>
    public static bool AreJoined(string text) => text.Any(c => c is >= '\u0590' and <= '\u109F' or >= '\u1780' and <= '\u17FF');

    /// <summary>By its first letter. These letters are joined, so they are never spaced out either.</summary>
    private static bool IsRightToLeft(string text)
    {
        foreach (var letter in text)
        {
            if (char.IsLetter(letter))
                return letter is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFC';
        }

        return false;
    }
}
