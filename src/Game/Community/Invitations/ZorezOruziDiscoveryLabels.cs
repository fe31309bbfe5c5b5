using System.Text;

namespace KEL;

/// <summary>How the feature is called. The server may name it anew, as far as its texts fit.</summary>
public static class ZorezOruziDiscoveryLabels
{
    public const string FeatureName = "ZorezOruzi Discovery", InvitationLabel = "Discover on ZorezOruzi",
        MeterLabel = "Discovery Meter", CreatorRecapTitle = "Your Music Got Noticed";

    private const int MostCharacters = 32;

    public static TastemakerPresentation? Recognized(TastemakerPresentation? presentation) => presentation is { schema_version: 1 } ? presentation : null;

    public static string Invitation(TastemakerPresentation? presentation) => Text(Branding(presentation)?.invitation_label, MostCharacters, InvitationLabel);

    public static string Meter(TastemakerPresentation? presentation) => Text(Branding(presentation)?.meter_label, MostCharacters, MeterLabel);

    /// <returns>The fallback for a text that is empty, broken or too long.</returns>
    public static string Text(string? value, int maximum, string fallback) => IsText(value, maximum) ? value! : fallback;

    public static bool IsText(string? value, int maximum) => !string.IsNullOrWhiteSpace(value) && IsWhole(value) && value.EnumerateRunes().Count() <= maximum;

    private static TastemakerBranding? Branding(TastemakerPresentation? presentation) => Recognized(presentation)?.branding;

    /// <summary>No half of a character stands alone.</summary>
    private static bool IsWhole(string text)
    {
        for (var at = 0; at < text.Length;)
        {
            if (!Rune.TryGetRuneAt(text, at, out var rune))
                return false;
            at += rune.Utf16SequenceLength;
        }
        return true;
    }
}
