using System.Text.RegularExpressions;

namespace KEL;

/// <summary>Colours hashtags and mentions in texts of the legacy feed, and leaves other colours as they are.</summary>
public static partial class TextFormatter
{
    public static Rgba HashtagColor { get; } = new(0.11f, 0.61f, 0.94f);
    public static Rgba WhiteColor { get; } = new(1, 1, 1);

    public static string? FormatText(string? text)
    {
        if (string.IsNullOrEmpty(text)) return text;
        var parts = ColourTags().Split(text);
        var result = "";

        // Every other part is a tag. What the player typed may look like one.
        for (var i = 0; i < parts.Length; i++)
        {
            if (i % 2 == 0) result += Colour(parts[i], null);
            else if (parts[i] != "</color>") result += Colour(parts[++i], parts[i - 1][8..14]);
        }
        return result;
    }

    private static string Colour(string part, string? colour) =>
        string.Join('\n', part.Split('\n').Select(line => string.Concat(TagsAndMentions().Split(line).Select(piece => Wrap(piece, colour)))));

    private static string Wrap(string piece, string? colour) =>
        $"<color=#{(piece.StartsWith('#') || piece.StartsWith('@') ? HexColor.Write(HashtagColor) : colour ?? HexColor.Write(WhiteColor))}>{piece}</color>";

    [GeneratedRegex(@"(<color=#[0-9A-Fa-f]{6}>|<\/color>)")]
    private static partial Regex ColourTags();

    [GeneratedRegex("(#[a-zA-Z0-9_]+|@[a-zA-Z0-9_]+)")]
    private static partial Regex TagsAndMentions();
}
