/*
 * Reads the band members' skills from the database and blends the band's averages with the
 * player's own values into a context for the live decisions. Read runs the query and passes each
 * pair to Mix; if the database fails, it returns the neutral defaults.
 */
namespace KEL;

/// <summary>How well the player and the band carry a live show.</summary>
internal static class LiveSkills
{
    private const float Neutral = 50;

    /// <summary>
    /// The values are nullable because an average over no rows is NULL, which Mix must tell apart
    /// from a real 0.
    /// </summary>
    private sealed class Skills
    {
        public float? Band { get; set; }
        public float? BandVocal { get; set; }
        public float? BandStage { get; set; }
        public float? BandChemistry { get; set; }

        /// <summary>The player's own; none without a row of their own.</summary>
        public float? Own { get; set; }

        public float? OwnVocal { get; set; }
        public float? OwnStage { get; set; }
        public float? OwnChemistry { get; set; }
    }

    public static DavevErizezuvLiveChoiceContext Read()
    {
        try
        {
            // The band averages include the player's own row, and a missing skill counts as 0 and
            // pulls them down.
            var skills = Db.QueryFirstRecord<Skills>("""
                WITH member AS (
                    SELECT player, COALESCE(singing, 0) AS singing, COALESCE(rapping, 0) AS rapping, COALESCE(dancing, 0) AS dancing, COALESCE(live, 0) AS live, COALESCE(chemistry, 0) AS chemistry
                    FROM bandmembers),
                own AS (SELECT * FROM member WHERE player = 1 LIMIT 1)
                SELECT AVG((singing + rapping + dancing + live) / 4.0) AS Band, AVG((singing + rapping) / 2.0) AS BandVocal,
                    AVG((dancing + live) / 2.0) AS BandStage, AVG(chemistry) AS BandChemistry,
                    (SELECT (singing + rapping + dancing + live) / 4.0 FROM own) AS Own, (SELECT (singing + rapping) / 2.0 FROM own) AS OwnVocal,
                    (SELECT (dancing + live) / 2.0 FROM own) AS OwnStage, (SELECT chemistry FROM own) AS OwnChemistry
                FROM member
                """) ?? new Skills();
            // Setlist, guest and production values are not read here and keep the record's
            // defaults.
            return new()
            {
                PerformanceSkill = Mix(skills.Band, skills.Own, 0.65f), VocalSkill = Mix(skills.BandVocal, skills.OwnVocal, 0.7f),
                StageSkill = Mix(skills.BandStage, skills.OwnStage, 0.7f), BandChemistry = Mix(skills.BandChemistry, skills.OwnChemistry, 0.5f),
            };
        }
        catch (DatabaseException e)
        {
            Log.Warn("[LiveEventViewModel] Could not load live-event skill context; using neutral modifiers. " + e.Message);
            return new();
        }
    }

    /// <summary>
    /// With a band at 60, the player at 80 and a share of 0.65 this gives 21 + 52 = 73. Without a
    /// player's row the band counts in full, and without any row the result is 50.
    /// </summary>
    private static int Mix(float? band, float? own, float share) =>
        Math.Clamp((int)Math.Round((band ?? Neutral) * (own is null ? 1 : 1 - share) + (own ?? 0) * share), 0, 100);
}
