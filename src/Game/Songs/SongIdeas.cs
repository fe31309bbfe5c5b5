namespace KEL;

/// <summary>What a song is about that nobody has chosen a subject for.</summary>
internal static class SongIdeas
{
    public const int LongestTitle = 60;

    private static string suggested = "";

    /// <summary>Themes, and their subjects, for where the shipped world has none.</summary>
    internal static readonly string[] UsualThemes = ["Love & Relationships", "Life & Reflection", "Party & Celebration", "Personal Growth", "Social Issues"];
    internal static readonly string[] UsualTopics = ["Love", "Dreams", "Freedom", "Success", "Life", "Heartbreak", "Hope", "Change"];

    /// <summary>Never one whose season is over, or will be soon after the song is out: hardly anybody would hear it.</summary>
    public static string AnyTheme()
    {
        var resting = Db.Query<int>("SELECT ThemeID FROM ThemeTrends WHERE ThemeRating < ?", ThemesManager.LeastOrdinary);
        return Catalogue.ExecuteScalar<string>($"SELECT ThemeName FROM Themes WHERE RequiresOffseason = 0 AND ThemeID NOT IN ({string.Join(", ", resting)}) ORDER BY RANDOM() LIMIT 1")
            ?? PickFrom(UsualThemes);
    }

    /// <summary>A title for a song of the player, by whom there is none of that name.</summary>
    public static string AnyTitle(string? genre) => suggested = Titles.ForSong(GameManager.bandName, genre);

    /// <summary>The game has found this title, not the player, if only as the song's topic.</summary>
    public static bool IsSuggested(string title, string topic) => title == suggested || title.Equals(topic, StringComparison.OrdinalIgnoreCase);

    public static string SelectRandomTopicForTheme(string theme) => Catalogue.ExecuteScalar<string>("""
        SELECT s.Subject FROM Subjects s JOIN SubjectsThemes st ON st.SubjectID = s.SubjectID JOIN Themes t ON t.ThemeID = st.ThemeID
        WHERE t.ThemeName = ? ORDER BY RANDOM() LIMIT 1
        """, theme) ?? PickFrom(UsualTopics);

    /// <summary>The same title may come again, as the next part: no two songs of the player bear one.</summary>
    public static string FreeTitle(string title)
    {
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Songs WHERE Song = ? AND Band = ?", title, GameManager.bandName) == 0)
            return title;
        var last = Db.ExecuteScalar<int>(
            "SELECT COALESCE(MAX(CAST(SUBSTR(Song, LENGTH(?1) + 1) AS INTEGER)), 0) FROM Songs WHERE Band = ?2 AND SUBSTR(Song, 1, LENGTH(?1)) = ?1",
            title + " Part ", GameManager.bandName);
        return $"{title} Part {Math.Max(last, 1) + 1}";
    }

    /// <summary>Why a song of the player can't be called that; nothing when it can.</summary>
    public static string? Refusal(int songId, string title) => title.Length > LongestTitle ? $"Song name is too long (max {LongestTitle} characters)"
        : Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Songs WHERE Band = ? AND Song = ? AND SongID <> ?", GameManager.bandName, title, songId) > 0
            ? "You already have a record with this name."
        : null;

    /// <summary>What makes somebody else's song worth less to the player than it costs others: its theme, and a genre they play worse. Empty where nothing does.</summary>
    /// <param name="rating">How the theme is liked now.</param>
    public static string Drawbacks(string genre, int theme, int rating) =>
        $"{ThemesManager.Loss(theme, rating)} {Performance.Compare(genre)}".Trim();

    /// <summary>How long a genre's songs usually are.</summary>
    public static SongLengthOption LengthFor(string? genre) => genre switch
    {
        "Punk" or "Electronic" => SongLengthOption.Short,
        "Rock" or "Metal" or "Progressive Rock" => SongLengthOption.Long,
        _ => SongLengthOption.Medium
    };

    private static string PickFrom(string[] words) => words[Rand.Int(0, words.Length)];
}
