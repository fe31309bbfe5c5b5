namespace KEL;

/// <summary>What there is to remix. A remix of a remix goes back to what that one was made of.</summary>
internal sealed class RemixSource
{
    /// <summary>What the best room and the best producer add to a mix.</summary>
    private const double Studio = 0.1, Producer = 0.05;

    private readonly Songs song;

    /// <param name="songID">Any of its versions.</param>
    public RemixSource(int songID)
    {
        song = Db.QueryFirstRecord<Songs>("""
            WITH RECURSIVE sources(SongID) AS (SELECT ?1 UNION SELECT originalSongId FROM SongRemixes JOIN sources ON remixSongId = SongID)
            SELECT SongID, Band, Genre, RecordedQuality FROM AllSongs WHERE SongID IN (SELECT SongID FROM sources) ORDER BY SongID LIMIT 1
            """, songID) ?? new Songs();
        Remixes = Db.ExecuteScalar<int>($"""
            WITH RECURSIVE {SongVersions.Links},
            family(SongID) AS (SELECT ?1 UNION SELECT CASE WHEN Made = SongID THEN Source ELSE Made END FROM family JOIN links ON SongID IN (Made, Source))
            SELECT COUNT(*) FROM family WHERE SongID IN (SELECT remixSongId FROM SongRemixes)
            """, songID);
    }

    /// <summary>How many there are already, whichever version of the song each was made of.</summary>
    public int Remixes { get; }

    /// <summary>What they leave of one more, 0 to 1.</summary>
    public double Freshness => RemixChartingService.CalculatePromotionalReturnMultiplier(Remixes, false);

    public float Quality => song.RecordedQuality;

    /// <summary>How good the song is in the player's hands: nobody gets better than they play by taking somebody else's hit.</summary>
    public float PlayedIn(VersionMix session) => song.Band == GameManager.bandName ? Quality
        : Math.Min(Quality, Performance.Usual([song.Genre ?? ""], session.StudioQuality, session.ProductionSkill).Mixed);

    /// <summary>How good the remix gets in a session, before any samples.</summary>
    public double QualityWith(VersionMix session)
    {
        var share = Math.Min(100, session.OverallQuality + session.StudioQuality * Studio + session.ProductionSkill * Producer) / 100;
        return PlayedIn(session) * share * Freshness;
    }
}
