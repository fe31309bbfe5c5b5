namespace KEL.Desktop.Tests;

using Avalonia.Media;

public class MarkupTests
{
    [Theory]
    [InlineData("plain < text > [x]", "plain < text > [x]")]
    [InlineData("<b>Big</b> <color=#FF0000>red</color>", "Big{b}| |red{#ffff0000}")]
    [InlineData("[color=#4DD6A6]up[/color] <color=white>3</color>", "up{#ff4dd6a6}| |3{#ffffffff}")]
    [InlineData("a <sprite index=0><sprite=0 color=#767E87>", "a |{met}|{first #ff767e87}")]
    [InlineData("<color=#FF0000>one<b>two</color>three", "one{#ffff0000}|two{b #ffff0000}|three")]
    [InlineData("</b>stray <color=rubbish>end", "stray |end")]
    [InlineData("<mspace=0.49em>Location:......Paris</mspace>", "Location: Paris")]
    [InlineData("<link=\"7\">go</link>", "go{->7}")]
    public void ReadsBothDialects(string text, string expected) =>
        Assert.Equal(expected, string.Join('|', Markup.Read(text).Select(Describe)));

    private static string Describe(MarkupPiece piece)
    {
        string?[] look = [piece.Bold ? "b" : null, piece.Sprite, piece.Link is null ? null : "->" + piece.Link, piece.Color is { } c ? "#" + c.ToUInt32().ToString("x8") : null];
        var told = string.Join(' ', look.Where(part => part is not null));
        return piece.Text + (told == "" ? "" : "{" + told + "}");
    }
}
