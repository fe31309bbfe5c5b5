namespace KEL;

/// <summary>Each answer of an event has its colour, and a lighter one under the pointer.</summary>
public static class ChoiceIndexColorConverter
{
    private static readonly string[] ChoiceColors = ["#2A79F7", "#A855F7", "#EF4444", "#22C55E", "#FB923C", "#EC4899", "#0EA5E9", "#EAB308"];
    private static readonly string[] ChoiceColorsHover = ["#3A89FF", "#B469FF", "#F85858", "#36D972", "#FFA650", "#F65CAD", "#22B9FD", "#F4C71C"];

    /// <param name="style">"background" or "hover".</param>
    public static Paint Convert(int index, string style = "background") => ColorToBrushConverter.Convert(style switch
    {
        "background" => ChoiceColors[Math.Abs(index % ChoiceColors.Length)],
        "hover" => ChoiceColorsHover[Math.Abs(index % ChoiceColorsHover.Length)],
        _ => "#FFFFFF",
    });
}

/// <summary>How a crowd feels, from 0 to 100, as a colour.</summary>
public static class CrowdReactionColorConverter
{
    public static string Convert(float reaction) => reaction switch { < 25 => "#EF4444", < 40 => "#F97316", < 60 => "#FACC15", < 80 => "#10B981", _ => "#22D3EE" };
}

public static class CrowdReactionLevelConverter
{
    public static string Convert(float reaction) => reaction switch { < 25 => "HOSTILE", < 40 => "COLD", < 60 => "NEUTRAL", < 80 => "WARM", _ => "ELECTRIC" };
}

/// <summary>Green for a gain, red for a loss. Less than one whole point is neither.</summary>
public static class ImpactToColorConverter
{
    public static string Convert(float impact) => (int)impact switch { > 0 => "#10B981", < 0 => "#EF4444", _ => "#A0AEC0" };
}

public static class DefaultBannerVisibilityConverter
{
    /// <summary>The banner that every profile begins with isn't shown.</summary>
    public static Visibility Convert(string? banner) => banner is null or "" or "Vediza/DefaultBanner" ? Visibility.Collapsed : Visibility.Visible;
}

/// <summary>Which fields the post composer shows: the acts that are spoken of, or the record.</summary>
public static class PostTypeToVisibilityConverter
{
    /// <param name="field">"ComplimentOrInsult" or "Promote".</param>
    public static Visibility Convert(object? postType, string? field) => (field, postType?.ToString()) switch
    {
        ("ComplimentOrInsult", "Flatter" or "Insult") or ("Promote", "Promote") => Visibility.Visible,
        _ => Visibility.Collapsed
    };
}

/// <summary>The picture of what a songwriting session is about.</summary>
public static class WritingFocusToImageConverter
{
    public static ImageSource? Convert(string? focus, string? flags = null) => focus is null ? null : ResourceImageConverter.Convert(focus switch
    {
        "Lyrics & Storytelling" => "camps/lyrics",
        "Mood & Atmosphere" => "camps/moodatmosphere",
        "Energy & Flow" => "camps/energyflow",
        _ => "camps/hooksmelody",
    }, flags);
}
