/*
 * Settles what a finished job does between player and act: their relationship, how readily the act
 * asks again, and progress in the act's genre. The relationship method writes the closeness that
 * the genre method reads, so the order in which they run can decide whether the act teaches.
 * Popups go through Db.WhenKept instead of being shown directly.
 */
namespace KEL;

/// <summary>What the work does between the player and the act.</summary>
public static partial class WorkRequestManager
{
    private const int WeeksOfImpression = 10;

    /// <summary>From this closeness on an act teaches its genre.</summary>
    private const float TeachingCloseness = 50;

    private static void UpdateRequesterRelationship(Bands requester, bool succeeds, float quality)
    {
        var before = PlayerActions.getRelationship(requester.name);
        int change;
        if (succeeds)
        {
            // From 5 points at quality 0 to 12 at 100; quality 80 gives 5.6 + 5, rounded to 11.
            change = (int)MathF.Round(quality / 100 * 7 + 5);
            // Measured by the closeness before this job, so the job's own gain can't lift the act
            // over 75.
            var isExcellent = quality >= 80 && before >= 75;
            if (isExcellent)
                change += Rand.Int(2, 6);
            if (quality >= 60)
                SetRequestFrequencyModifier(requester.name, isExcellent ? 2 : 1.5f, WeeksOfImpression);
        }
        else
        {
            change = Rand.Int(-5, -2);
            // A failure of quality 40 or more costs closeness but leaves the act's request
            // frequency as it was.
            if (quality < 40)
            {
                if (before < 30)
                    change *= 2;
                SetRequestFrequencyModifier(requester.name, 0.5f, WeeksOfImpression);
            }
        }
        PlayerActions.updateRelationship(change, requester.name);
        Log.Info($"[WorkRequestManager] Relationship with {requester.name}: {before:F1} {change:+0;-0} (quality: {quality:F1})");
    }

    private static void CheckGenreLearningOpportunity(WorkRequestData request, Bands requester, bool succeeds, float quality)
    {
        // An act teaches nothing without a genre, in the player's own genre, in one already
        // learned, or in a week that has already brought a new genre.
        if (request.RequesterGenre is not { Length: > 0 } genre || genre == Attributes.genre || PlayerActions.getGenreProgress(genre) || GameManager.genreLearnedThisWeek)
            return;
        var closeness = PlayerActions.getRelationship(requester.name);
        if (closeness < TeachingCloseness)
        {
            Log.Info($"[WorkRequestManager] Genre learning blocked: Relationship with {requester.name} is {closeness:F1}/50");
            return;
        }
        PlayerActions.updateGenreProgress(genre, LearningPoints(closeness, succeeds, quality));
        // The guard above found the genre unlearned, so a yes here means that these points
        // completed it.
        if (PlayerActions.getGenreProgress(genre))
        {
            PlayerStatsService.IncrementStat("songwriter.genresLearnedViaWorkRequests", 1);
            Tell("New Genre Unlocked", $"Through your work with {requester.name}, you've mastered the {genre} genre!");
            return;
        }
        var progress = Db.ExecuteScalar<float>("SELECT progress FROM learnedgenres WHERE genre = ?", genre);
        Tell("Genre Progress", $"Working in {genre} with {requester.name} increased your understanding ({progress:F0}% mastery)");
    }

    /// <summary>
    /// Closeness 80 and a success of quality 90 give 15 + 24 + 8 = 47. A success below quality 50
    /// subtracts, but never below 15; closeness 100 with quality 100 would be 65 and is cut to 55.
    /// </summary>
    public static int LearningPoints(float closeness, bool succeeds, float quality) =>
        Math.Clamp(15 + (int)MathF.Round((closeness - TeachingCloseness) * 0.8f) + (succeeds ? (int)MathF.Round((quality - 50) * 0.2f) : 0), 15, 55);

    private static void Tell(string title, string message) => Db.WhenKept(() => UIMaster.ShowPopupFromQueue(title, message));
}
