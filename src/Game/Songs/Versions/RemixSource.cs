namespace KEL;

/// <summary>What there is to remix. A remix of a remix goes back to what that one was made of.</summary>
internal sealed class RemixSource
{
    /// <summary>What decides how much of the song the session brings out.</summary>
    private const double Mix = 0.75, Studio = 0.15, Producer = 0.1;

    public static readonly string Parts = $"A perfect mix brings out {Mix * 100:0}% of it, the best room and producer the rest.";

    private readonly Songs song;

    /// <param name="songID">Any of its versions.</param>
    public RemixSource(int songID)
    {
        song = Db.QueryFirstRecord<Songs>("""
            WITH RECURSIVE sources(SongID) AS (SELECT ?1 UNION SELECT originalSongId FROM SongRemixes JOIN sources ON remixSongId = SongID)
            SELECT SongID, Band, Genre, RecordedQuality FROM AllSongs WHERE SongID IN (SELECT SongID FROM sources) ORDER BY SongID LIMIT 1
            """, songID) ?? new Songs();
        Versions = Db.ExecuteScalar<int>($"""
            WITH RECURSIVE {SongVersions.Links},
            family(SongID) AS (SELECT ?1 UNION SELECT CASE WHEN Made = SongID THEN Source ELSE Made END FROM family JOIN links ON SongID IN (Made, Source))
            SELECT COUNT(*) FROM family
            """, songID);
    }

    /// <summary>How many versions of the song there are, itself among them.</summary>
    public int Versions { get; }

    /// <summary>What they leave of one more, 0 to 1.</summary>
    public double Freshness => RemixChartingService.CalculatePromotionalReturnMultiplier(Versions, false);

    public float Quality => song.RecordedQuality;

    /// <summary>How good the song is in the player's hands: nobody gets better than they play by taking somebody else's hit.</summary>
    public float PlayedIn(VersionMix session) => song.Band == GameManager.bandName ? Quality
        : Math.Min(Quality, Performance.Usual([song.Genre ?? ""], session.StudioQuality, session.ProductionSkill).Mixed);

    /// <summary>How good the remix gets in a session, before any samples.</summary>
    public double QualityWith(VersionMix session)
    {
        var share = (session.OverallQuality * Mix + session.StudioQuality * Studio + session.ProductionSkill * Producer) / 100;
        return PlayedIn(session) * share * Freshness;
    }
}
