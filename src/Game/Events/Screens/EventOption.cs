using System.Globalization;
using System.Text.RegularExpressions;

namespace KEL;

/// <summary>One choice on an event card.</summary>
public sealed partial class EventOption
{
    private static readonly (string Word, string Icon)[] careerIcons = [("songwriter", "🎵"), ("producer", "🎚️"), ("artist", "🎤"), ("triple threat", "🎭")];

    public required GameOption OriginalGameOption { get; init; }

    /// <summary>The place on the card, and the one in the card's data, which never changes.</summary>
    public int Index { get; set; }

    public required int OriginalIndex { get; init; }
    public required Action<EventOption> OnSelect { get; init; }
    public required string Text { get; init; }
    public string? CardSubtitle { get; set; }
    public string? CardDescription { get; set; }
    public required Paint CardIconBackground { get; init; }

    /// <summary>An emoji, or empty. A choice that names a career has that career's.</summary>
    public string DecodedCardIcon
    {
        get
        {
            var icon = OriginalGameOption.cardIcon ?? "";
            if (icon != "" && !icon.Contains("&#")) return icon;
            return Array.Find(careerIcons, career => Text.Contains(career.Word, StringComparison.OrdinalIgnoreCase)).Icon ?? DecodeHtmlEntity(icon);
        }
    }

    public bool IsCardOption => DecodedCardIcon != "";

    private static string DecodeHtmlEntity(string icon) => Entity().Replace(icon, match =>
    {
        var (digits, style) = match.Groups[1].Success ? (match.Groups[1].Value, NumberStyles.AllowHexSpecifier) : (match.Groups[2].Value, NumberStyles.None);
        var isCharacter = int.TryParse(digits, style, CultureInfo.InvariantCulture, out var point) && point is > 0 and <= 0x10FFFF and not (>= 0xD800 and <= 0xDFFF);
        return isCharacter ? char.ConvertFromUtf32(point) : match.Value;
    });

    [GeneratedRegex(@"&#x([0-9A-Fa-f]+);|&#(\d+);")]
    private static partial Regex Entity();
}
