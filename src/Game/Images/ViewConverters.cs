namespace KEL;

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
