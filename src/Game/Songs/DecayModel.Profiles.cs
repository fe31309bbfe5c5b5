/*
 * Turns a newly released song's genre, quality and traits into the numbers its decay runs on, and
 * stores them in its Songs row. AssignDecayProfiles finds the songs, TraitsAtRelease reads or
 * rolls their traits, and AssignProfile works out half-life, floor and ramp before ApplyMagnitude
 * scales the market ceilings. PostRampDecayFactor doubles as the mark of a profiled song: while it
 * is null, the next call picks the song up again.
 */
namespace KEL;

/// <summary>Every song gets its decay profile once, in the first market week after its release.</summary>
public static partial class DecayModel
{
    /// <summary>The ceilings' columns, without their region.</summary>
    private static readonly string[] MaxColumnPrefixes = Market.Ceilings("");

    /// <summary>
    /// Built from MaxColumnPrefixes, which must stay declared above it, since static fields are set
    /// in the order of the text. The subquery m lets one parameter serve all the columns.
    /// </summary>
    private static readonly string scaleCeilings = "UPDATE Songs SET "
        + string.Join(", ", from prefix in MaxColumnPrefixes
                            from region in Regions.Codes
                            select $"{prefix}{region} = ROUND(COALESCE({prefix}{region}, 0) * m.factor)")
        + " FROM (SELECT ? AS factor) m WHERE SongID = ?";

    public static void AssignDecayProfiles(string? acquiredDateOverride = null)
    {
        try
        {
            var songs = Db.Query<Songs>(
                "SELECT SongID, Genre, Single, RecordedQuality, Player FROM Songs WHERE Released = 1 AND PostRampDecayFactor IS NULL");
            if (songs.Count == 0)
                return;

            foreach (var song in songs)
                AssignProfile(song, TraitsAtRelease(song, acquiredDateOverride));
            Log.Info($"DecayModel: assigned decay profiles to {songs.Count} newly released song(s)");
        }
        catch (Exception e)
        {
            Log.Fault("DecayModel.AssignDecayProfiles failed", e);
        }
    }

    public static bool SongHasVideo(int songId)
    {
        try
        {
            return Db.ExecuteScalar<int>("SELECT COUNT(*) FROM MusicVideos WHERE SongId = ? AND Released = 1", songId) > 0;
        }
        catch (Exception e)
        {
            Log.Fault("DecayModel.SongHasVideo failed", e);
            return false;
        }
    }

    /// <summary>
    /// Multiplies what the columns hold now, so a second call with the same m scales them again. A
    /// factor within 0.0001 of 1 spares the update.
    /// </summary>
    public static void ApplyMagnitude(int songId, double m)
    {
        if (Math.Abs(m - 1) >= 0.0001)
            Db.Execute(scaleCeilings, m, songId);
    }

    private static List<SongTrait> TraitsAtRelease(Songs song, string? acquired)
    {
        try
        {
            var traits = GetSongTraits(song.SongID);
            // Traits the song already has are kept as they are. With the setting off, the player's
            // songs get no new ones, while other acts' songs still roll.
            if (traits.Count > 0 || (song.Player && !GameManagerAdvancedSettings.SongTraitsEnabled))
                return traits;

            var quality = (int)song.RecordedQuality;
            if (RollTrait(quality) is not { } primary)
                return traits;
            GiveTrait(song.SongID, primary, acquired);
            traits.Add(primary);
            if (RollSecondaryTrait(primary, quality) is not { } secondary)
                return traits;
            GiveTrait(song.SongID, secondary, acquired);
            traits.Add(secondary);
            return traits;
        }
        catch (Exception e)
        {
            Log.Fault($"DecayModel: song {song.SongID} gets a profile without traits", e);
            return [];
        }
    }

    private static void AssignProfile(Songs song, List<SongTrait> traits)
    {
        var quality = (int)song.RecordedQuality;
        // Null when no trait brings a half-life, also for an empty list. Only then do the random
        // roll, the cut for Derivative and the floor by quality count.
        var fixedHalfLife = traits.Max(t => t.HalfLifeDays);
        var halfLife = (float?)fixedHalfLife ?? RollHalfLife(song.Genre, quality);
        if (fixedHalfLife is null && traits.Any(t => t.Name == "Derivative"))
            halfLife = Math.Max(MinHalfLifeDays, halfLife * 0.6f);
        var factor = FactorFromHalfLife(halfLife);

        // The floor divides the cap: quality 50 gives 1 + 16 * 0.25 = 5, so FloorCap becomes 50 /
        // 5 = 10. A trait's own modifier counts only where it is higher.
        var floor = fixedHalfLife is null ? SuccessFloorModifier(quality) : 1;
        foreach (var trait in traits)
            floor = Math.Max(floor, trait.FloorModifier);

        // The trait with the longest ramp sets the first factor, if it has one. The usual factor
        // is stored beside it as PostRampDecayFactor, so it isn't lost during the ramp.
        var ramp = traits.MaxBy(t => t.RampWeeks);
        var rampWeeks = Math.Max(ramp?.RampWeeks ?? 0, 0);
        var firstFactor = rampWeeks > 0 ? (float?)ramp!.RampFactor ?? factor : factor;
        Db.Execute("UPDATE Songs SET DecayFactor = ?, FloorCap = ?, RampWeeksLeft = ?, PostRampDecayFactor = ? WHERE SongID = ?",
            firstFactor, DefaultFloorCap / floor, rampWeeks, factor, song.SongID);

        ApplyMagnitude(song.SongID, traits.Aggregate(1.0, (m, trait) => m * MagnitudeOf(trait, song)));
    }

    private static double MagnitudeOf(SongTrait trait, Songs song) => trait switch
    {
        { ConditionAltMagnitude: { } other, ConditionType: "single" } when !song.Single => other,
        { ConditionAltMagnitude: { } other, ConditionType: "video" } when SongHasVideo(song.SongID) => other,
        _ => trait.MagnitudeModifier,
    };
}
