/*
 * Turns events of the career into named counters and flags in PlayerStatsService and writes a line
 * to the log for them. Hooks with a single counter go through Count, which builds on Note; those
 * with several changes give Note an action of their own. Note catches what the action throws, so
 * the event that called the hook can go on. CheckFollowerMilestone differs in that it compares the
 * present number with a stored one and calls its hook only when a new milestone is passed.
 */
namespace KEL.Services;

/// <summary>One entry point for each event of note: it keeps the career's named counters. A counter that fails stops nobody.</summary>
public static class StatsHooks
{
    /// <summary>
    /// CheckFollowerMilestone reads this key and OnFollowerMilestone writes it. Both must use the
    /// same one, or a milestone would be noted again at each check.
    /// </summary>
    private const string FollowerMilestone = "social.followerMilestoneReached";

    /// <summary>
    /// Must stay in rising order, because the check takes the last match as the highest.
    /// </summary>
    private static readonly long[] FollowerMilestones =
        [1_000, 5_000, 10_000, 50_000, 100_000, 500_000, 1_000_000, 5_000_000, 10_000_000, 50_000_000, 100_000_000];

    /// <summary>Notes the highest milestone that was passed since the last one.</summary>
    public static void CheckFollowerMilestone(long currentFollowers, string? source = null)
    {
        try
        {
            var last = PlayerStatsService.GetInt(FollowerMilestone, 0);
            // With 5,000 stored and 60,000 followers, both 10,000 and 50,000 match and 50,000 is
            // taken; 10,000 is then passed over for good. No match gives 0, which the next line
            // leaves out. Losing followers and gaining them again repeats nothing, since the
            // stored value doesn't fall.
            var passed = FollowerMilestones.LastOrDefault(milestone => milestone > last && milestone <= currentFollowers);
            if (passed > 0) OnFollowerMilestone(currentFollowers, passed, 0, source ?? "weekly_check");
        }
        catch (Exception e)
        {
            Log.Warn("[StatsHooks] CheckFollowerMilestone failed: " + e.Message);
        }
    }

    /// <summary>
    /// Only the milestone is stored; the other values are for the log. The cast to int fits the
    /// listed milestones, the highest being 100,000,000, but one above about 2.1 billion would
    /// overflow.
    /// </summary>
    public static void OnFollowerMilestone(long followerCount, long milestone, long followersAdded, string source) =>
        Note($"OnFollowerMilestone: followers={followerCount}, milestone={milestone}, added={followersAdded}, source={source}",
            () => PlayerStatsService.SetStat(FollowerMilestone, (int)milestone));

    /// <param name="bandId">The act that the song is for.</param>
    public static void OnSongCreated(int songId, int bandId, bool isOtherArtist, bool isProducerSong)
    {
        // Set for the player's own songs too, while the counters below are for songs made for
        // others.
        PlayerStatsService.SetFlag(isProducerSong ? "hasProducedSong" : "hasWrittenSong");
        if (!isOtherArtist) return;
        // The counter, the set of acts and the number of distinct acts are chosen together, so
        // songs written and songs produced never mix.
        var (count, acts, distinct) = isProducerSong
            ? ("producer.songsProducedForOthers", "set.producer.distinctArtistsProducedFor", "producer.distinctArtistsProducedFor")
            : ("songwriter.songsWrittenForOthers", "set.songwriter.distinctBandsWrittenFor", "songwriter.distinctBandsWrittenForCount");
        PlayerStatsService.IncrementStat(count, 1);
        // The number of distinct acts rises only when AddToSet returns true, while each song for
        // another act has already raised the counter above.
        if (PlayerStatsService.AddToSet(acts, bandId)) PlayerStatsService.IncrementStat(distinct, 1);
        Log.Info($"[StatsHooks] OnSongCreated: songId={songId}, bandId={bandId}, producer={isProducerSong}");
    }

    public static void OnSongReleased(string discFormat, string? genre, int discId, int? themeId, string? themeName, string? subject) =>
        Note($"OnSongReleased: discId={discId}, format={discFormat}, genre={genre}, theme={themeId} {themeName}, subject={subject}", () =>
        {
            PlayerStatsService.IncrementStat("releases.totalCount", 1);
            if (discFormat == "Single") PlayerStatsService.IncrementStat("releases.singlesCount", 1);
            // A deluxe edition counts as an album. A format that is neither this nor a single
            // raises the total alone.
            if (discFormat is "Album" or "Deluxe") PlayerStatsService.IncrementStat("releases.albumsCount", 1);
        });

    /// <summary>
    /// Shows, revenue, regions and cities are only logged; the counters take the finished tour and
    /// its attendance.
    /// </summary>
    public static void OnTourCompleted(int tourId, int totalShows, int totalAttendance, int totalRevenue, List<string> regions, List<string> cities) =>
        Note($"OnTourCompleted: tourId={tourId}, shows={totalShows}, attendance={totalAttendance}, revenue={totalRevenue}, regions={regions.Count}, cities={cities.Count}", () =>
        {
            PlayerStatsService.IncrementStat("tours.completed", 1);
            PlayerStatsService.IncrementStat("tours.totalAttendance", totalAttendance);
        });

    public static void OnVedizaPostCreated() => Count("OnVedizaPostCreated", "social.vedizaPostsCreated");

    public static void OnAwardWon(string awardName, string awardShow, int year, int discId, string discTitle, string role, string? genre) =>
        Count($"OnAwardWon: {awardName}, {awardShow} {year}, disc={discId} {discTitle}, role={role}, genre={genre}", "awards.won");

    public static void OnCollaborationCompleted(string collaboratorName, int collaboratorLevel, string? genre, bool newGenreLearned, int songQuality) =>
        Count($"OnCollaborationCompleted: {collaboratorName}, level={collaboratorLevel}, genre={genre}, learned={newGenreLearned}, quality={songQuality}", "collabs.completed");

    public static void OnMusicVideoCreated(int discId, string discTitle, int budget, string? genre) =>
        Count($"OnMusicVideoCreated: discId={discId}, title={discTitle}, budget={budget}, genre={genre}", "videos.created");

    public static void OnMerchandiseSold(int unitsSold, int revenue, int productCount)
    {
        // Returns only when both are below 1, so revenue of 50 with no units is still recorded.
        if (unitsSold < 1 && revenue < 1) return;
        Note($"OnMerchandiseSold: units={unitsSold}, revenue={revenue}, products={productCount}", () =>
        {
            PlayerStatsService.IncrementStat("merch.totalUnitsSold", unitsSold);
            PlayerStatsService.AddToStat("merch.totalRevenue", revenue);
        });
    }

    public static void OnCareerLevelIncreased(int newLevel, string levelName, int previousLevel, string? careerType = null) =>
        Count($"OnCareerLevelIncreased: {previousLevel} to {newLevel} ({levelName}), career={careerType}", "career.levelUps");

    public static void OnRecordLabelContractSigned(string labelName, string contractType, int signingBonus) =>
        Count($"OnRecordLabelContractSigned: {labelName}, {contractType}, bonus={signingBonus}", "contracts.signed");

    public static void OnFestivalPerformanceCompleted(string festivalName, int audienceSize, string region, int year) =>
        Count($"OnFestivalPerformanceCompleted: {festivalName}, audience={audienceSize}, region={region}, year={year}", "festivals.performancesCompleted");

    /// <summary>
    /// For events that raise one counter by one. The text should start with the hook's name and a
    /// colon if details follow, as Note cuts the name out at the colon.
    /// </summary>
    private static void Count(string what, string counter) => Note(what, () => PlayerStatsService.IncrementStat(counter, 1));

    /// <summary>
    /// Runs the change at once, on the caller's thread. If it throws midway, the changes made
    /// before that stay, and the later ones are skipped.
    /// </summary>
    private static void Note(string what, Action count)
    {
        try
        {
            count();
        }
        catch (Exception e)
        {
            // Keeps just the hook's name: "OnAwardWon: ..." becomes "OnAwardWon", and a text
            // without a colon is used whole.
            Log.Warn($"[StatsHooks] Stats failed in {what.Split(':')[0]}: {e.Message}");
        }
        // Stands after the catch, so the event is logged with its details even when counting it
        // failed.
        Log.Info("[StatsHooks] " + what);
    }
}
