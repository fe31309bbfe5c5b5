/*
 * Holds one choice of an event card with the icon, subtitle and description it shows. The icon
 * comes from the underlying GameOption: ordinary text is used as it stands, while an empty icon or
 * one with numeric entities gives way to the career named in Text, or else is decoded. Changes of
 * subtitle and description raise PropertyChanged.
 */
using System.ComponentModel;
using System.Globalization;
using System.Text.RegularExpressions;

namespace KEL;

/// <summary>One choice on an event card.</summary>
public sealed partial class EventOption : INotifyPropertyChanged
{
    private static readonly (string Word, string Icon)[] careerIcons = [("songwriter", "🎵"), ("producer", "🎚️"), ("artist", "🎤")];

    public event PropertyChangedEventHandler? PropertyChanged;

    public required GameOption OriginalGameOption { get; init; }

    /// <summary>The place on the card, and the one in the card's data, which never changes.</summary>
    public int Index { get; set; }

    public required int OriginalIndex { get; init; }
    public required Action<EventOption> OnSelect { get; init; }
    public required string Text { get; init; }

    /// <summary>An emoji. A choice that names a career has that career's.</summary>
    public string? DecodedCardIcon => IsEntity(OriginalGameOption.cardIcon)
        ? CareerIcon ?? DecodeHtmlEntity(OriginalGameOption.cardIcon ?? "")
        : OriginalGameOption.cardIcon;

    public bool IsCardOption => !string.IsNullOrEmpty(DecodedCardIcon);
    public string? CardSubtitle { get; set => Change(ref field, value, nameof(CardSubtitle)); }
    public string? CardDescription { get; set => Change(ref field, value, nameof(CardDescription)); }
    public required Paint CardIconBackground { get; init; }

    private string? CareerIcon
    {
        get
        {
            var label = Text.ToLowerInvariant();
            // The first match wins, so a label with both songwriter and artist gets the
            // songwriter's icon. Without a match Find returns a default pair, whose Icon is null.
            var icon = Array.Find(careerIcons, career => label.Contains(career.Word)).Icon;
            return icon ?? (label.Contains("triple threat") && !string.IsNullOrEmpty(OriginalGameOption.cardIcon) ? "🎭" : null);
        }
    }

    /// <summary>
    /// Empty counts as an entity so that a career can still supply the icon; without one it decodes
    /// to empty text and IsCardOption is false.
    /// </summary>
    private static bool IsEntity(string? icon) => string.IsNullOrEmpty(icon) || icon.Contains("&#");

    private static string DecodeHtmlEntity(string icon) => Entity().Replace(icon, match =>
    {
        // Group 1 holds hexadecimal digits, group 2 decimal ones: 41 in the first and 65 in the
        // second both give the letter A.
        var (digits, style) = match.Groups[1].Success ? (match.Groups[1].Value, NumberStyles.AllowHexSpecifier) : (match.Groups[2].Value, NumberStyles.None);
        // Zero, surrogates, numbers past 0x10FFFF and those too big for an int leave the entity as
        // written; ConvertFromUtf32 would throw on surrogates and on numbers out of range.
        var isCharacter = int.TryParse(digits, style, CultureInfo.InvariantCulture, out var point) && point is > 0 and <= 0x10FFFF and not (>= 0xD800 and <= 0xDFFF);
        return isCharacter ? char.ConvertFromUtf32(point) : match.Value;
    });

    [GeneratedRegex(@"&#x([0-9A-Fa-f]+);|&#(\d+);")]
    private static partial Regex Entity();

    private void Change(ref string? field, string? value, string name)
    {
        if (field == value) return;
        field = value;
        PropertyChanged?.Invoke(this, new PropertyChangedEventArgs(name));
    }
}
