namespace KEL;

/// <summary>One choice on an event card.</summary>
public sealed class EventOption
{
    private static readonly (string Word, string Icon)[] careerIcons = [("songwriter", "🎵"), ("producer", "🎚️"), ("artist", "🎤"), ("triple threat", "🎭")];

    public required GameOption OriginalGameOption { get; init; }

    /// <summary>The place on the card, and the one in the card's data, which never changes.</summary>
    public int Index { get; set; }

    public required int OriginalIndex { get; init; }
    public required Action<EventOption> OnSelect { get; init; }
    public required string Text { get; init; }
    public string? CardSubtitle { get; set; }

    /// <summary>The career that the player has already.</summary>
    public bool IsPresentCareer { get; set; }

    public string? CardDescription { get; set; }
    public required Paint CardIconBackground { get; init; }

    /// <summary>An emoji, or empty. A choice that names a career has that career's.</summary>
    public string DecodedCardIcon
    {
        get
        {
            var icon = OriginalGameOption.cardIcon ?? "";
            if (icon != "" && !icon.Contains("&#"))
                return icon;
            return Array.Find(careerIcons, career => Text.Contains(career.Word, StringComparison.OrdinalIgnoreCase)).Icon ?? CharacterReference.Decode(icon);
        }
    }

    public bool IsCardOption => DecodedCardIcon != "";
}
