/*
 * Turns picture tokens in a text into emoji: Convert walks the matches of Token, colours the
 * stretches between them through Write, and puts what PictureOf returns in each token's place.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace KEL;

/// <summary>Figures with a small picture before each, as "{img:fire_1f525} +4": the picture is the emoji whose code points end its name.</summary>
public static partial class InlineImageTextConverter
{
    private static readonly Dictionary<string, string> named = new() { ["public"] = "👥" };

    public static string Convert(string? text)
    {
        // Text without a token comes back as it is, uncoloured; null becomes empty.
        if (text is null || !Token().IsMatch(text))
            return text ?? "";
        var (written, at) = (new StringBuilder(), 0);
        foreach (Match token in Token().Matches(text))
        {
            Write(text[at..token.Index]);
            written.Append(PictureOf(token.Groups[1].Value));
            at = token.Index + token.Length;
        }
        Write(text[at..]);
        return written.ToString();

        void Write(string figures)
        {
            if (figures != "")
                written.Append($"<color={Tone.Good}>{figures}</color>");
        }
    }

    private static string PictureOf(string name)
    {
        if (name.LastIndexOf('.') is > 0 and var ending)
            name = name[..ending];
        if (named.TryGetValue(name, out var known))
            return known;
        // The part after the last underscore is read as hexadecimal code points parted by hyphens:
        // "fire_1f525" gives 0x1F525. Without an underscore the index is -1 + 1 = 0, so the whole
        // name is read. A part that doesn't parse becomes -1, which Rune.IsValid rejects, and one
        // such part rejects the name.
        var points = name[(name.LastIndexOf('_') + 1)..].Split('-')
            .Select(digits => int.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var point) ? point : -1).ToList();
        if (points.TrueForAll(Rune.IsValid))
            return string.Concat(points.Select(point => new Rune(point).ToString()));
        Log.Warn("[InlineImageTextConverter] Could not load image: Emojis/" + name);
        return "";
    }

    [GeneratedRegex(@"\{img:([^}]+)\}")]
    private static partial Regex Token();
}
