namespace KEL;

/// <summary>Says of a new song what it lacks most: that is what the player can learn, or choose otherwise.</summary>
internal static class SongAdvice
{
    /// <summary>From here on a writer knows.</summary>
    private const int Good = 85;

    public static string For(SongResultsData song)
    {
        if (song.OverallQuality >= Good || Catalogue.QueryFirstRecord<Genres>("SELECT * FROM genres WHERE genre = ? LIMIT 1", song.Genre) is not { } genre)
            return "";
        var name = PlayerActions.NormalizeSongwriterDisplayName(song.Songwriter);
        if (SongwriterOption.LoadAll().Find(writer => PlayerActions.NormalizeSongwriterDisplayName(writer.Name) == name) is not { } writer)
            return "";
        var gaps = writer.SkillsFor(genre).FindAll(skill => skill.CountsForScore && skill.CurrentValue < skill.RequiredValue);
        // Words and music count for every song.
        var weakest = gaps.Find(skill => skill.SkillName == (song.LyricsQuality < song.MelodyQuality ? "Lyrics" : "Melody")) ?? gaps.MaxBy(skill => skill.RequiredValue - skill.CurrentValue);
        return weakest is null ? "" : $"Held back most by {weakest.SkillName}: {weakest.CurrentValue} of the {weakest.RequiredValue} that {song.Genre} asks for.";
    }
}
