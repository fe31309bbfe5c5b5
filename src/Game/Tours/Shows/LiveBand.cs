namespace KEL;

/// <summary>How the band plays in front of people.</summary>
internal static class LiveBand
{
    private const float StageGear = 20;

    /// <summary>The songs that a booked or running tour plays.</summary>
    internal const string SongsOnTour =
        "SELECT l.SongId FROM setlists_songs l JOIN tours t ON t.SetlistId = l.SetlistId WHERE COALESCE(t.PastTour, false) = false AND l.SongId IS NOT NULL";

    /// <summary>The setlists that are long enough with what the player still has of their songs.</summary>
    internal static readonly string PlayableSetlists = $"""
        SELECT * FROM Setlists WHERE RecId IN (
            SELECT l.SetlistId FROM setlists_songs l JOIN Songs s ON s.SongID = l.SongId
            WHERE s.Player = 1 GROUP BY l.SetlistId HAVING COUNT(*) >= {CreateSetlist.FewestSongs})
        """;

    /// <summary>What a microphone, a headset or a bass in the player's hands is worth.</summary>
    internal static float Gear => SaveCharacter.OfPlayer is { StageGear.Length: > 0 } ? StageGear : 0;

    internal static float Playing() => Form(Attributes.Live);

    /// <summary>How fit the band is for a stage.</summary>
    /// <param name="skill">What counts there: how they play live, or their talent.</param>
    internal static float Form(float skill) => Attributes.BandChemistry() *
        (skill * 0.4f + Attributes.health * 0.3f + Attributes.happiness * 0.2f + Attributes.UsableCreativity * 0.1f);

    /// <summary>The average of a setlist's songs, as the public sees them while a trend of the career lasts.</summary>
    internal static float SetlistQuality(int setlist)
    {
        var songs = Db.Query<Songs>("""
            SELECT s.RecordedQuality, s.WrittenQuality, s.isFlop, s.isOneHitWonder FROM Setlists_Songs l JOIN Songs s ON s.SongID = l.SongId
            WHERE l.SetlistId = ? AND s.Player = 1
            """, setlist);
        if (songs.Count == 0)
            return 0;
        var quality = songs.Average(song => Math.Max(song.RecordedQuality, song.WrittenQuality));
        if (CareerTrendManager.currentTrend.Setlist is not { } effect)
            return quality;
        if (effect.IsPerSongAffect)
            quality *= effect.Effect;
        var hasFlop = songs.Any(song => song.isFlop);
        var applies = effect.IsFlopAffect && hasFlop || effect.IsOneHitWonderAffect && songs.TrueForAll(song => song.isOneHitWonder)
            || effect.HasBonusForExcludingFlops && !hasFlop;
        return applies ? quality * effect.Effect : quality;
    }
}
