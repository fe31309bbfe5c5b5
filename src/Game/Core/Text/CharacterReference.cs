using System.Globalization;
using System.Text.RegularExpressions;

namespace KEL;

/// <summary>Letters and emoji that a text names by their number, as "&amp;#128512;" does.</summary>
public static partial class CharacterReference
{
    /// <summary>What names no character stays as it is.</summary>
    public static string Decode(string text) => !text.Contains("&#") ? text : Reference().Replace(text, match =>
    {
        var (digits, style) = match.Groups[1].Success ? (match.Groups[1].Value, NumberStyles.AllowHexSpecifier) : (match.Groups[2].Value, NumberStyles.None);
        var isCharacter = int.TryParse(digits, style, CultureInfo.InvariantCulture, out var point)
            && point is > 0 and <= 0x10FFFF and not (>= 0xD800 and <= 0xDFFF);
        return isCharacter ? char.ConvertFromUtf32(point) : match.Value;
    });

    [GeneratedRegex(@"&#x([0-9A-Fa-f]+);|&#(\d+);")]
    private static partial Regex Reference();
}
