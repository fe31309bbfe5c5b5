/*
 * Checks through the toolkit's font manager that sample letters of many scripts have a glyph, and
 * that emoji keep one glyph typeface whatever the weight. The emoji test uses the first family
 * that the machine has and is skipped where there is none.
 */
using System.Text;
using Avalonia.Headless.XUnit;
using Avalonia.Media;

namespace KEL.Desktop.Tests;

public class ScriptTests
{
    [AvaloniaFact]
    public void Letters_of_any_language_have_a_font()
    {
        // Spaces only part the samples. The list keeps the letters without a glyph, so a failure
        // shows which they are.
        var missing = "Åя λ 東 サ 서 ส न م ש ქ Հ த বা ქ ☀".EnumerateRunes().Where(letter => letter != new Rune(' ') && !IsKnown(letter)).ToList();
        Assert.Empty(missing);
    }

    /// <summary>The toolkit would copy the machine's font to embolden it, and crash when memory is cleaned up meanwhile.</summary>
    [AvaloniaFact]
    public void Emoji_in_bold_are_the_font_itself()
    {
        var family = MachineEmoji.Families.FirstOrDefault(family => FontManager.Current.TryGetGlyphTypeface(new Typeface(family), out _));
        Assert.SkipWhen(family is null, "This machine has no coloured emoji.");
        var weights = new[] { FontWeight.Normal, FontWeight.SemiBold, FontWeight.Bold };
        Assert.Single(weights.Select(weight => new Typeface(family, FontStyle.Normal, weight).GlyphTypeface).Distinct());
        Assert.All(weights, weight =>
        {
            // 0x1F600 is the grinning face. No family is given, so the font manager's own choice
            // must be the same object as the family asked for by name.
            Assert.True(FontManager.Current.TryMatchCharacter(0x1F600, FontStyle.Normal, weight, FontStretch.Normal, null, null, out var found));
            Assert.Same(new Typeface(family).GlyphTypeface, found.GlyphTypeface);
        });
    }

    private static bool IsKnown(Rune letter) =>
        FontManager.Current.TryMatchCharacter(letter.Value, FontStyle.Normal, FontWeight.Normal, FontStretch.Normal, null, null, out var typeface)
        && typeface.GlyphTypeface.CharacterToGlyphMap.ContainsGlyph(letter.Value);
}
