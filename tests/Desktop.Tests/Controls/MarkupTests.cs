/*
 * Checks how Markup.Read cuts text with tags in angle or square brackets into pieces. Describe
 * writes each piece in a short notation, and the pieces are joined with | so that one string holds
 * the expected result.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Media;

namespace KEL.Desktop.Tests;

public class MarkupTests
{
    /// <summary>
    /// Among the rules held here: unknown tags stay as text, a closing tag without an opening one
    /// vanishes, and closing a colour also ends the bold begun within it, so "three" is plain.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("plain < text > [x]", "plain < text > [x]")]
    [InlineData("<b>Big</b> <color=#FF0000>red</color>", "Big{b}| |red{#ffee3e30}")]
    [InlineData("[color=#4DD6A6]up[/color] <color=white>3</color>", "up{#ff4dd6a6}| |3{#ffffffff}")]
    [InlineData("a <sprite index=0><sprite=0 color=#767E87>", "a |{check Good}|{- #ff767e87}")]
    [InlineData("<color=#FF0000>one<b>two</color>three", "one{#ffee3e30}|two{b #ffee3e30}|three")]
    [InlineData("</b>stray <color=rubbish>end", "stray |end")]
    [InlineData("<mspace=0.49em>Location:......Paris</mspace>", "Location: Paris")]
    [InlineData("🔥 Hot <color=#FF0000>⚠️ 🇺🇸</color>", "{fire Hype}| Hot |{triangle-exclamation Creativity}| 🇺🇸{#ffee3e30}")]
    [InlineData("<link=\"7\">go</link>", "go{->7}")]
    public void Reads_both_dialects(string text, string expected) =>
        Assert.Equal(expected, string.Join('|', Markup.Read(text).Select(Describe)));

    /// <summary>
    /// Writes the text and then its look in braces, in the order bold, sprite, token, link, colour.
    /// A sprite without a name becomes a dash, and colours have their alpha first: "two{b
    /// #ffee3e30}" is bold and opaque red.
    /// </summary>
    private static string Describe(MarkupPiece piece)
    {
        string?[] look =
        [
            piece.Bold ? "b" : null, piece.Sprite == "" ? "-" : piece.Sprite, piece.Token,
            piece.Link is null ? null : "->" + piece.Link, piece.Color is { } c ? "#" + c.ToUInt32().ToString("x8") : null
        ];
        var told = string.Join(' ', look.Where(part => part is not null));
        return piece.Text + (told == "" ? "" : "{" + told + "}");
    }
}
