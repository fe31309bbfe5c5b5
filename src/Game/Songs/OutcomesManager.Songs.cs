namespace KEL;

/// <summary>A song that a story leaves behind.</summary>
public static partial class OutcomesManager
{
    private static readonly string[] usualThemes = ["Love & Relationships", "Life & Reflection", "Party & Celebration", "Personal Growth", "Social Issues"];
    private static readonly string[] usualTopics = ["Love", "Dreams", "Freedom", "Success", "Life", "Heartbreak", "Hope", "Change"];

    internal static bool CreateNewSong(EffectData data)
    {
        var theme = Catalogue.ExecuteScalar<string>("SELECT ThemeName FROM Themes ORDER BY RANDOM() LIMIT 1") ?? PickFrom(usualThemes);
        return PlayerActions.NewSongWrittenFromMetadata(new SongwritingMetadata
        {
            Title = FreeTitle(Fill(data.textValue ?? "").Trim()),
            Theme = theme,
            Topic = SelectRandomTopicForTheme(theme),
            Genre = Attributes.genre,
            Songwriter = "",
            SongLength = Attributes.genre switch
            {
                "Punk" or "Electronic" => SongLengthOption.Short,
                "Rock" or "Metal" or "Progressive Rock" => SongLengthOption.Long,
                _ => SongLengthOption.Medium
            },
            Energy = EnergyLevel.Balanced,
            GenerateLyricsWithAI = false,
            QualityMultiplier = QualityOf(data.outcomeContext!)
        }) > 0;
    }

    private static string SelectRandomTopicForTheme(string theme) => Catalogue.ExecuteScalar<string>("""
        SELECT s.Subject FROM Subjects s JOIN SubjectsThemes st ON st.SubjectID = s.SubjectID JOIN Themes t ON t.ThemeID = st.ThemeID
        WHERE t.ThemeName = ? ORDER BY RANDOM() LIMIT 1
        """, theme) ?? PickFrom(usualTopics);

    /// <summary>The same story may come again, but no two songs bear one title.</summary>
    private static string FreeTitle(string title)
    {
        var free = title;
        for (var part = 2; Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Songs WHERE Song = ? AND Band = ?", free, GameManager.bandName) > 0; part++)
            free = $"{title} Part {part}";
        return free;
    }

    private static float QualityOf(Outcome outcome)
    {
        var luck = outcome.newSongUseOutcomeMultiplier == false ? 1 : outcome.isPositiveOutcome switch { true => 1.15f, false => 0.85f, null => 1 };
        return luck * (outcome.newSongQualityMultiplier is > 0 and { } quality ? quality : 1);
    }

    private static string PickFrom(string[] words) => words[Rand.Int(0, words.Length)];
}
