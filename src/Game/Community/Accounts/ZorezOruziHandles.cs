using System.Text.RegularExpressions;

namespace KEL;

/// <summary>The short names with an "@" by which listeners and artists are known.</summary>
public static partial class ZorezOruziHandles
{
    public const string FormatHelp = "Use 3–40 letters, digits or underscores, starting with a letter or digit. No spaces. Generated handles are reserved.";

    public static string Label(string? handle) => string.IsNullOrEmpty(handle) ? "" : "@" + handle;

    public static string ArtistLabel(string? name, string? handle) => (name ?? "Community artist") + (string.IsNullOrEmpty(handle) ? "" : " · @" + handle);

    /// <summary>Whether a player may choose it.</summary>
    /// <param name="normalized">As it is sent.</param>
    public static bool TryCustom(string? value, out string? normalized)
    {
        normalized = value?.ToLowerInvariant();
        return value is not null && Form().IsMatch(value) && !Generated().IsMatch(value);
    }

    /// <summary>Whether somebody can have it.</summary>
    public static bool Lookup(string? value) => value is not null && Form().IsMatch(value);

    [GeneratedRegex(@"^[a-zA-Z0-9][a-zA-Z0-9_]{2,39}\z", RegexOptions.CultureInvariant)] private static partial Regex Form();

    /// <summary>What the server gives those who haven't chosen one.</summary>
    [GeneratedRegex(@"^[al]_[0-9a-f]{32}\z", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)] private static partial Regex Generated();
}
