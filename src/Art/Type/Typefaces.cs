/*
 * Hands out fonts by name, loading each on first use and sharing it afterwards. StandIn searches a
 * fixed list for a font that holds a letter, and loads fonts only as far as the search gets. Load
 * adds the catalogue's measures where there are some.
 */
using System.Collections.Concurrent;
using System.Text;

namespace KEL.Art;

/// <summary>The fonts of the sleeves, and those that stand in for letters they lack.</summary>
internal static class Typefaces
{
    /// <summary>
    /// Under a race GetOrAdd may make more than one Lazy, but only the stored one is asked for its
    /// value, so a font loads once. A failed load is kept too and throws again.
    /// </summary>
    private static readonly ConcurrentDictionary<string, Lazy<Typeface>> loaded = new();

    /// <summary>
    /// Searched from the top, so the order decides who draws a letter that several fonts hold.
    /// </summary>
    private static readonly string[] standIns =
    [
        "Inter Display Bold", "Noto Sans Bold", "Noto Emoji Bold", "Droid Sans Fallback", "Nanum Square Bold",
        "Noto Sans Arabic Bold", "Noto Sans Hebrew Bold", "Noto Sans Thai Bold", "Noto Sans Devanagari Bold",
        "Noto Sans Bengali Bold", "Noto Sans Tamil Bold", "Noto Sans Telugu Bold", "Noto Sans Gujarati Bold",
        "Noto Sans Gurmukhi Bold", "Noto Sans Kannada Bold", "Noto Sans Malayalam Bold", "Noto Sans Sinhala Bold",
        "Noto Sans Georgian Bold", "Noto Sans Armenian Bold", "Noto Sans Ethiopic Bold", "Noto Sans Khmer Bold",
        "Noto Sans Lao Bold", "Noto Sans Myanmar Bold", "Noto Sans Symbols Bold",
    ];

    public static Typeface Get(string name) => loaded.GetOrAdd(name, n => new(() => Load(n))).Value;

    /// <summary>The font that draws a letter when the wanted one can't; null when nobody can.</summary>
    public static Typeface? StandIn(Rune letter)
    {
        foreach (var name in standIns)
        {
            if (Get(name) is var face && face.Has(letter))
                return face;
        }

        return null;
    }

    public static bool HasAll(this Typeface face, string text)
    {
        foreach (var letter in text.EnumerateRunes())
        {
            // White space needs no glyph, and an empty text passes.
            if (!Rune.IsWhiteSpace(letter) && !face.Has(letter))
                return false;
        }

        return true;
    }

    private static Typeface Load(string name)
    {
        // A font without measures in the catalogue keeps the defaults of Typeface.
        if (!Catalogue.Fonts.TryGetValue(name, out var measures))
            return new(name);
        return new(name) { CapHeight = measures.CapHeight, Leading = measures.Leading, CapitalLeading = measures.CapitalLeading };
    }
}
