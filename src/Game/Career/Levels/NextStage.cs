/*
 * Chooses the one step that home shows and keeps it in Aim until Look is called again. Look picks
 * a list by career and level and takes its first entry. The lists are iterators, so their order is
 * the order of priority, and the queries behind later steps don't run once one is found. Each step
 * is yielded only while it is undone, and its Open action leads to where it can be done.
 */
namespace KEL;

/// <summary>What leads to the next stage of the career, one thing after another: home shows the first that isn't done.</summary>
internal static class NextStage
{
    /// <summary>
    /// Practices repeats the number in the demands of the Unknown stage and WeeksKnown that of
    /// LevelsManager.WeeksNeeded; they have to change together.
    /// </summary>
    private const int SongsOfEP = 4, Practices = 10, WeeksKnown = 4, FewIdeas = 15;

    /// <param name="Of">How much of it is asked for; 0 where it is done at once.</param>
    /// <param name="Beside">What can be done meanwhile.</param>
    internal sealed record Step(string Icon, string Text, Action Open, int Done = 0, int Of = 0, string Beside = "");

    /// <summary>As home showed it last.</summary>
    public static Step? Aim { get; private set; }

    private static PlayerStats Stats => AchievementManager.playerStats;

    /// <returns>Whether there is anything left.</returns>
    public static bool Look()
    {
        // A lack of ideas comes before every career's own steps. For artists the stage's number
        // decides: 1 gives the newcomers' list, 2 the locals', 3 and up the short one for signing.
        Aim = Attributes.creativity < FewIdeas ? new("lightbulb", "Out of ideas: recordings get worse. Rest a week.", XamlManager.NavigateToActivities) : (Attributes.CareerType switch
        {
            "Songwriter" => ForWriters(),
            "Producer" => ForProducers(),
            _ => LevelsManager.levelValue switch { < 2 => ForNewcomers(), 2 => ForLocals(), _ => ForSigned() },
        }).FirstOrDefault();
        return Aim is not null;
    }

    /// <summary>
    /// Later steps lean on earlier ones: the title to record is looked up only once a song exists,
    /// the one to release only once something is recorded.
    /// </summary>
    private static IEnumerable<Step> ForNewcomers()
    {
        if (Count("1") == 0) yield return new("pen", "Write your first song", XamlManager.NavigateToActivities);
        if (Count("Recorded = 1") == 0) yield return new("microphone", $"Record \"{Newest("1")}\"", () => XamlManager.ShowRecordingPopup());
        if (Count("Released = 1 OR isPendingRelease = 1") == 0) yield return new("compact-disc", $"Release \"{Newest("Recorded = 1")}\"", XamlManager.ShowReleaseWizardPopup);
        if (!Stats.hasCompletedBarsAndClubsTwoWeeks) yield return new("guitar", "Play two weeks of bars", XamlManager.NavigateToActivities);
        // Shown beside the EP step while that is open, and as a step of its own afterwards; empty
        // once practice is done.
        var practice = Stats.TimesPracticed < Practices ? $"Practice: {Stats.TimesPracticed} of {Practices}" : "";
        if (Stats.EPsReleased == 0)
        {
            // Only recorded songs that are on no EP or album count, with NULL taken as 0. The cap
            // keeps the display at 4 of 4: three songs ask for more, six turn the step into the
            // release.
            var songs = Math.Min(Count("Recorded = 1 AND COALESCE(EP, 0) = 0 AND COALESCE(Album, 0) = 0"), SongsOfEP);
            var (text, open) = songs < SongsOfEP ? ($"Songs for an EP: {songs} of {SongsOfEP}", (Action)XamlManager.NavigateToActivities) : ("Release your EP", XamlManager.ShowReleaseWizardPopup);
            yield return new("record-vinyl", text, open, songs, SongsOfEP, practice);
        }
        if (practice != "") yield return new("dumbbell", practice, XamlManager.NavigateToActivities, Stats.TimesPracticed, Practices);
        foreach (var step in Known(LevelsManager.ReturnPopularity(), 10, LevelsManager.Weeks)) yield return step;
    }

    /// <summary>
    /// Follows the four demands of the Local Artist stage and its threshold of 20, so a change
    /// there has to be made here too. The prices are plain text and don't follow the game's own.
    /// </summary>
    private static IEnumerable<Step> ForLocals()
    {
        if (Stats.MusicVideosReleased == 0) yield return new("video", "Film a video, from $2,500", XamlManager.NavigateToActivities);
        if (!LevelsManager.MoveIntoApartmentOrHigherResidence()) yield return new("house", "Rent an apartment, $400 a week", UIMaster.ShowCashShop);
        if (!Stats.hasCompletedBarsAndClubsEightWeeks) yield return new("guitar", "Tour bars for eight weeks, $2,000", XamlManager.NavigateToActivities);
        if (!Stats.hasSuccessfulMediaAppearance) yield return new("user-tie", "Hire a manager, who books an interview", UIMaster.ShowLevelsUI);
        foreach (var step in Known(LevelsManager.ReturnPopularity(), 20, LevelsManager.Weeks)) yield return step;
    }

    /// <summary>
    /// Once a deal is or was signed this yields nothing, so Aim becomes null and Look returns
    /// false.
    /// </summary>
    private static IEnumerable<Step> ForSigned()
    {
        if (Attributes.recordLabel == "" && !Stats.hasSignedRecordDealBefore) yield return new("envelope", "Send a demo to labels", XamlManager.NavigateToActivities);
    }

    private static IEnumerable<Step> ForWriters()
    {
        var career = SongwriterLevelsManager.instance;
        // Beyond the first stage there are no steps for writers, nor for producers below.
        if (career.levelValue > 1) yield break;
        if (Count("1") == 0) yield return new("pen", "Write a song", XamlManager.NavigateToActivities);
        // The pattern tests the counter and names it in one go, so it is read once; from 5 on the
        // step is left out.
        if (Made("songwriter.songsWrittenForOthers") is < 5 and var songs) yield return new("handshake", $"Songs for others: {songs} of 5", XamlManager.NavigateToMarketplace, songs, 5);
        foreach (var step in Known(career.ReturnPopularity(), 10, career.weeks)) yield return step;
    }

    private static IEnumerable<Step> ForProducers()
    {
        var career = ProducerLevelsManager.instance;
        if (career.levelValue > 1) yield break;
        if (Made("producer.remixesCreated") == 0) yield return new("sliders", "Remix a song", XamlManager.NavigateToActivities);
        if (Made("producer.samplesCreated") is < 5 and var samples) yield return new("record-vinyl", $"Samples: {samples} of 5", XamlManager.NavigateToActivities, samples, 5);
        if (Made("producer.songsProducedForOthers") is < 10 and var songs) yield return new("sliders", $"Songs produced: {songs} of 10", XamlManager.NavigateToActivities, songs, 10);
        foreach (var step in Known(career.ReturnPopularity(), 10, career.weeks)) yield return step;
    }

    /// <summary>More of the people at home than this, and for some weeks.</summary>
    private static IEnumerable<Step> Known(float popularity, int above, int weeks)
    {
        // Cut to a whole number, as the weekly check does it: with a threshold of 10, a popularity
        // of 10.9 shows as 10 of 11. Once above, the weeks are shown instead, and after four of
        // them nothing is.
        if ((int)popularity <= above) yield return new("earth-americas", $"Known to {(int)popularity} %, {above + 1} % needed", XamlManager.NavigateToPopularity, (int)popularity, above + 1);
        else if (weeks < WeeksKnown) yield return new("earth-americas", $"Above {above} %: {weeks} of {WeeksKnown} weeks", XamlManager.NavigateToPopularity, weeks, WeeksKnown);
    }

    private static int Made(string counter) => PlayerStatsService.GetInt(counter, 0);

    /// <summary>
    /// The condition becomes part of the SQL, so it has to be a fixed text. "1" is true for each
    /// row and counts all songs of the band; the brackets keep an OR from escaping the other
    /// conditions.
    /// </summary>
    private static int Count(string which) => Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM AllSongs WHERE Player = 1 AND Band = ? AND ({which})", GameManager.bandName);

    /// <summary>
    /// The highest SongID is taken as the newest. There are no brackets around the condition here,
    /// so it must not hold a bare OR. Without a match the title is empty.
    /// </summary>
    private static string Newest(string which) => Db.ExecuteScalar<string>($"SELECT Song FROM AllSongs WHERE Player = 1 AND Band = ? AND {which} ORDER BY SongID DESC LIMIT 1", GameManager.bandName) ?? "";
}
