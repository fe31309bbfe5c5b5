using System.Text.RegularExpressions;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>A stretch of text that looks the same throughout, or a sprite, in a token's colour if it has one.</summary>
public sealed record MarkupPiece(string Text, Color? Color = null, bool Bold = false, bool Italic = false, double Size = 1,
    string? Link = null, string? Sprite = null, string? Token = null);

/// <summary>
/// Reads tagged texts. Legacy texts use &lt;color=#RRGGBB&gt;, &lt;b&gt;, &lt;i&gt;, &lt;size=85%&gt;, &lt;link=id&gt; and
/// &lt;sprite=0&gt;; a sprite by index marks a requirement as met (0) or open (1). Markup texts use [color=#RRGGBB].
/// What is no tag stays text.
/// </summary>
public static partial class Markup
{
    /// <summary>Texts give absolute sizes in units of their old screen; here they all mean the smaller second line.</summary>
    private const double SecondLine = 13.0 / 15;

    public static IEnumerable<MarkupPiece> Read(string? text)
    {
        text ??= "";
        var open = new Stack<(string Tag, MarkupPiece Before)>();
        var (look, at, even) = (new MarkupPiece(""), 0, false);
        foreach (Match tag in Tag().Matches(text))
        {
            foreach (var piece in Cut(look, text[at..tag.Index], even))
                yield return piece;
            at = tag.Index + tag.Length;

            var (name, value) = (tag.Groups["name"].Value.ToLowerInvariant(), tag.Groups["value"].Value.Trim('"', ' '));
            if (name == "sprite")
            {
                yield return Sprite(tag.Value, look with { Color = ColorOf(tag.Groups["tint"].Value) ?? look.Color });
            }
            else if (name == "br")
            {
                yield return look with { Text = "\n" };
            }
            else if (tag.Groups["end"].Success)
            {
                if (open.Any(entry => entry.Tag == name))
                {
                    while (open.Peek().Tag != name)
                        open.Pop();
                    look = open.Pop().Before;
                }
                even &= name != "mspace";
            }
            else
            {
                open.Push((name, look));
                even |= name == "mspace";
                look = name switch
                {
                    "b" => look with { Bold = true },
                    "i" => look with { Italic = true },
                    "color" => look with { Color = ColorOf(value) ?? look.Color },
                    "size" => look with { Size = SizeOf(value) },
                    "link" => look with { Link = value },
                    _ => look,
                };
            }
        }
        foreach (var piece in Cut(look, text[at..], even))
            yield return piece;
    }

    /// <summary>Text that has no tags, whatever it looks like.</summary>
    public static IEnumerable<MarkupPiece> ReadPlain(string? text) => Cut(new MarkupPiece(""), text ?? "", even: false);

    private static IEnumerable<MarkupPiece> Cut(MarkupPiece look, string text, bool even) => Emoji.Cut(Plain(text, even))
        .Select(piece => look with { Text = piece.Text, Sprite = piece.Glyph, Token = piece.Token, Color = piece.Token is null ? look.Color : null });

    private static MarkupPiece Sprite(string tag, MarkupPiece look) =>
        tag.Contains("index=0") ? look with { Sprite = "check", Token = "Good" }
        : tag.Contains("index=1") ? look with { Sprite = "xmark", Token = "Bad" }
        : look with { Sprite = "" };

    /// <summary>Rows of dots only line up in letters of one width; a blank says the same.</summary>
    private static string Plain(string text, bool even) => even ? Dots().Replace(text, " ") : text;

    /// <summary>Titles of the player's may look like tags, too.</summary>
    private static double SizeOf(string value) =>
        value.EndsWith('%') && double.TryParse(value[..^1], out var percent) ? Math.Clamp(percent / 100, 0.5, 2) : SecondLine;

    private static Color? ColorOf(string value) => Color.TryParse(value, out var color) ? Calm.Of(color) : null;

    [GeneratedRegex(@"<(?<end>/)?(?<name>color|b|i|u|size|mspace|link|br|sprite)(?:(?:=| name=| index=)(?<value>[^>\s]*|""[^""]*""))?(?: color=(?<tint>[^>\s]+))?\s*/?>|\[(?<end>/)?(?<name>color)(?:=(?<value>[^\]]*))?\]",
        RegexOptions.IgnoreCase)]
    private static partial Regex Tag();

    [GeneratedRegex(@"\.{2,}")]
    private static partial Regex Dots();
}
