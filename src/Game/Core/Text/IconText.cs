using System.Globalization;

namespace KEL;

/// <summary>Icons stand in the data as "&amp;#xf001;", the code of a glyph.</summary>
public static class IconText
{
    private const string Note = "\uf001";

    /// <summary>The glyph that the text names, a note when it names none; other texts are glyphs already.</summary>
    public static string Read(string? icon)
    {
        if (string.IsNullOrWhiteSpace(icon))
            return Note;
        if (icon is not ['&', '#', 'x', .. var code, ';'])
            return icon;
        return int.TryParse(code, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var point) && System.Text.Rune.IsValid(point)
            ? char.ConvertFromUtf32(point) : Note;
    }
}
