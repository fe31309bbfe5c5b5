namespace KEL.Desktop.Tests;

using System.Text;
using Avalonia.Headless.XUnit;
using Avalonia.Media;

public class ScriptTests
{
    [AvaloniaFact]
    public void Letters_of_any_language_have_a_font()
    {
        var missing = "Åя λ 東 サ 서 ส न م ש ქ Հ த বা ქ ☀".EnumerateRunes().Where(letter => letter != new Rune(' ') && !IsKnown(letter)).ToList();
        Assert.Empty(missing);
    }

    private static bool IsKnown(Rune letter) =>
        FontManager.Current.TryMatchCharacter(letter.Value, FontStyle.Normal, FontWeight.Normal, FontStretch.Normal, null, null, out var typeface)
        && typeface.GlyphTypeface.CharacterToGlyphMap.ContainsGlyph(letter.Value);
}
