using System.Collections;
using System.Globalization;
using Avalonia.Media;
using Avalonia.Media.Fonts;

namespace KEL.Desktop;

/// <summary>
/// The machine's coloured emoji, which are the same in any weight. Asked for a bold one, the toolkit would copy the whole font, and the file
/// may be closed under it when memory is cleaned up meanwhile: the game was gone without a word.
/// </summary>
public sealed class MachineEmoji : IFontCollection
{
    public static readonly string[] Families = [.. new[] { "Noto Color Emoji", "Segoe UI Emoji", "Apple Color Emoji" }.Select(name => "fonts:Emoji#" + name)];

    public Uri Key { get; } = new("fonts:Emoji");

    public int Count => 0;

    public FontFamily this[int index] => throw new ArgumentOutOfRangeException(nameof(index));

    public bool TryGetGlyphTypeface(string familyName, FontStyle style, FontWeight weight, FontStretch stretch, out GlyphTypeface glyphTypeface) =>
        FontManager.Current.SystemFonts.TryGetGlyphTypeface(familyName, FontStyle.Normal, FontWeight.Normal, FontStretch.Normal, out glyphTypeface!);

    public bool TryGetNearestMatch(string familyName, FontStyle style, FontWeight weight, FontStretch stretch, out GlyphTypeface glyphTypeface) =>
        TryGetGlyphTypeface(familyName, style, weight, stretch, out glyphTypeface);

    public bool TryCreateSyntheticGlyphTypeface(GlyphTypeface glyphTypeface, FontStyle style,
        FontWeight weight, FontStretch stretch, out GlyphTypeface syntheticGlyphTypeface)
    {
        syntheticGlyphTypeface = glyphTypeface;
        return true;
    }

    public bool TryMatchCharacter(int codepoint, FontStyle fontStyle, FontWeight fontWeight,
        FontStretch fontStretch, string? familyName, CultureInfo? culture, out Typeface typeface)
    {
        typeface = default;
        return false;
    }

    public bool TryGetFamilyTypefaces(string familyName, out IReadOnlyList<Typeface> familyTypefaces)
    {
        familyTypefaces = [];
        return false;
    }

    public IEnumerator<FontFamily> GetEnumerator() => Enumerable.Empty<FontFamily>().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void Dispose() { }
}
