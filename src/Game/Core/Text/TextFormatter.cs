using System.Text.RegularExpressions;

namespace KEL;

/// <summary>Colours hashtags, mentions and the player's name in the texts of the feed, and leaves other colours as they are.</summary>
public static partial class TextFormatter
{
    private static (string Name, Regex Pieces) known = ("", TagsAndMentions());

    public static Rgba HashtagColor { get; } = new(0.11f, 0.61f, 0.94f);
    public static Rgba WhiteColor { get; } = new(1, 1, 1);

    /// <summary>A post as players read it. One that is a single name is a mention, whatever the name is made of.</summary>
    public static string? FormatPost(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return text;
        text = CharacterReference.Decode(text);
        return text.StartsWith('@') && !text.Any(char.IsWhiteSpace) ? Wrap(text, HashtagColor) : Format(text, GameManager.bandName);
    }

    public static string? FormatText(string? text) => string.IsNullOrEmpty(text) ? text : Format(text, "");

    private static string Format(string text, string name)
    {
        var parts = ColourTags().Split(text);
        var result = "";

        // Every other part is a tag. What the player typed may look like one.
        for (var i = 0; i < parts.Length; i++)
        {
            if (i % 2 == 0)
                result += Colour(parts[i], null, name);
            else if (parts[i] != "</color>")
                result += Colour(parts[++i], parts[i - 1][8..14], name);
        }
        return result;
    }

    /// <param name="name">Whose name stands out in a post, where a colour of its own goes before that of tags and names.</param>
    private static string Colour(string part, string? colour, string name) =>
        name != "" && colour is not null ? Wrap(part, colour)
        : string.Join('\n', part.Split('\n').Select(line => string.Concat(Pieces(name).Split(line).Select(piece =>
            piece.StartsWith('#') || piece.StartsWith('@') || name != "" && piece.Equals(name, StringComparison.OrdinalIgnoreCase) ? Wrap(piece, HashtagColor)
            : colour is null ? Wrap(piece, WhiteColor) : Wrap(piece, colour)))));

    private static string Wrap(string piece, Rgba colour) => Wrap(piece, HexColor.Write(colour));
    private static string Wrap(string piece, string colour) => $"<color=#{colour}>{piece}</color>";

    /// <summary>Cuts a line at tags, mentions and the name, which may end in any character.</summary>
    private static Regex Pieces(string name)
    {
        if (name == "")
            return TagsAndMentions();
        if (known.Name != name)
            known = (name, new Regex($@"(#[a-zA-Z0-9_]+|@[a-zA-Z0-9_]+|(?<!\w){Regex.Escape(name)}(?!\w))", RegexOptions.IgnoreCase));
        return known.Pieces;
    }

    [GeneratedRegex(@"(<color=#[0-9A-Fa-f]{6}>|<\/color>)")]
    private static partial Regex ColourTags();

    [GeneratedRegex("(#[a-zA-Z0-9_]+|@[a-zA-Z0-9_]+)")]
    private static partial Regex TagsAndMentions();
}
