/*
 * Turns a story's outcome into a song in the player's own genre: it fills in a songwriting form
 * that names no writer, and succeeds when PlayerActions answers with an id above 0.
 */
namespace KEL;

/// <summary>A song that a story leaves behind.</summary>
public static partial class OutcomesManager
{
    internal static bool CreateNewSong(EffectData data)
    {
        var theme = SongIdeas.AnyTheme();
        return PlayerActions.NewSongWrittenFromMetadata(new SongwritingMetadata
        {
            Title = SongIdeas.FreeTitle(Fill(data.textValue ?? "").Trim()),
            Theme = theme,
            Topic = SongIdeas.SelectRandomTopicForTheme(theme),
            Genre = Attributes.genre,
            Songwriter = "",
            SongLength = SongIdeas.LengthFor(Attributes.genre),
            Energy = EnergyLevel.Balanced,
            GenerateLyricsWithAI = false,
            QualityMultiplier = QualityOf(data.outcomeContext!)
        }) > 0;
    }

    private static float QualityOf(Outcome outcome)
    {
        // Only an explicit false switches luck off; null leaves it on. A good outcome with a
        // multiplier of 1.2 gives 1.15 * 1.2 = 1.38.
        var luck = outcome.newSongUseOutcomeMultiplier == false ? 1 : outcome.isPositiveOutcome switch { true => 1.15f, false => 0.85f, null => 1 };
        return luck * (outcome.newSongQualityMultiplier is > 0 and { } quality ? quality : 1);
    }
}
