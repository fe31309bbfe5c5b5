namespace KEL;

/// <summary>Whoever can write or produce, as the lists have them: "⭐ Ana Bell (Songwriter)", "Desk (Team)", a member of the band by the name alone. A choice is remembered and handed on as this text.</summary>
public static class ListedName
{
    private const string Songwriter = " (Songwriter)", Team = " (Team)";

    public static string OfSongwriter(string name, bool isFavorite = false) => (isFavorite ? "⭐ " : "") + name + Songwriter;
    public static string OfTeam(string? name) => name + Team;

    public static bool IsSongwriter(string text) => text.EndsWith(Songwriter, StringComparison.Ordinal);
    public static bool IsTeam(string text) => text.EndsWith(Team, StringComparison.Ordinal);

    /// <summary>Without what they are; a favourite keeps the star.</summary>
    public static string NameIn(string text) => IsSongwriter(text) ? text[..^Songwriter.Length] : IsTeam(text) ? text[..^Team.Length] : text;
}
