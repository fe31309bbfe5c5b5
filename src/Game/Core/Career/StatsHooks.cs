/*
 * Turns what happens in a career into typed events, log lines and, for many kinds, changes to
 * counters held by PlayerStatsService. The public methods shape their arguments and end in Note,
 * directly or through another method here such as Count, which adds one to a single counter. Note
 * runs the counter step first, then hands the event to Tell, which reaches the subscribers of that
 * event's type, and writes the log line last. The class keeps no state of its own beyond fixed
 * tables; progress such as the last follower milestone is read back from the stats.
 */
namespace KEL;

/// <summary>One entry point for each event of note: it keeps the career's named counters and tells of it. A counter that fails stops nobody.</summary>
public static partial class StatsHooks
{
    /// <summary>
    /// Read by CheckFollowerMilestone and written by OnFollowerMilestone; both must use the same
    /// key, or a milestone would be told again at each check.
    /// </summary>
    private const string HighestMilestone = "social.followerMilestoneReached";

    /// <summary>
    /// Must stay in ascending order, since the check takes the last match as the highest.
    /// </summary>
    private static readonly long[] followerMilestones =
        [1_000, 5_000, 10_000, 50_000, 100_000, 500_000, 1_000_000, 5_000_000, 10_000_000, 50_000_000, 100_000_000];

    /// <summary>Notes the highest milestone that was passed since the last one.</summary>
    public static void CheckFollowerMilestone(long currentFollowers, string? source = null)
    {
        Loop.Call(() =>
        {
            // The default of 0 lies below the smallest milestone, so a career without the stat can
            // still reach 1,000.
            var last = PlayerStatsService.GetInt(HighestMilestone, 0);
            // Milestones that were jumped over are skipped, not told one by one: with last at
            // 1,000 and 60,000 followers, 5,000, 10,000 and 50,000 match and only 50,000 is taken.
            // When nothing matches, LastOrDefault gives 0, which the next test reads as no news.
            var passed = followerMilestones.LastOrDefault(milestone => milestone > last && milestone <= currentFollowers);
            if (passed > 0)
                OnFollowerMilestone(currentFollowers, passed, 0, source ?? "weekly_check");
        }, "[StatsHooks] CheckFollowerMilestone failed");
    }

    /// <summary>
    /// Storing the milestone is what keeps the check from telling it again. The stat is an int, and
    /// the highest milestone in the table, 100,000,000, fits into it.
    /// </summary>
    public static void OnFollowerMilestone(long followerCount, long milestone, long followersAdded, string source) =>
        Note($"OnFollowerMilestone: followers={followerCount}, milestone={milestone}, added={followersAdded}, source={source}",
            new FollowerMilestone(followerCount, milestone, followersAdded, source), () => PlayerStatsService.SetStat(HighestMilestone, (int)milestone));

    /// <param name="bandId">The act that the song is for.</param>
    public static void OnSongCreated(int songId, int bandId, bool isOtherArtist, bool isProducerSong)
    {
        // The flag is set for any song, also one for the player's own act; the counters and the
        // event below concern songs for other artists only.
        PlayerStatsService.SetFlag(isProducerSong ? "hasProducedSong" : "hasWrittenSong");
        if (!isOtherArtist)
            return;
        // Producing and writing are counted apart, each with a total, a set of acts and a count of
        // distinct acts. The names are storage keys, so a renamed one would no longer find what
        // was counted under the old name.
        var (count, acts, distinct) = isProducerSong
            ? ("producer.songsProducedForOthers", "set.producer.distinctArtistsProducedFor", "producer.distinctArtistsProducedFor")
            : ("songwriter.songsWrittenForOthers", "set.songwriter.distinctBandsWrittenFor", "songwriter.distinctBandsWrittenForCount");
        // The total rises with each song, the distinct count only when AddToSet reports the act as
        // new: two songs for act 7 and one for act 9 make a total of 3 and a distinct count of 2.
        PlayerStatsService.IncrementStat(count, 1);
        if (PlayerStatsService.AddToSet(acts, bandId))
            PlayerStatsService.IncrementStat(distinct, 1);
        // The counters were handled above, so no counter step is passed here.
        Note($"OnSongCreated: songId={songId}, bandId={bandId}, producer={isProducerSong}", new SongCreated(songId, bandId, isProducerSong));
    }

    /// <summary>
    /// Builds the event from loose values, with a missing genre as empty text, and leaves counting
    /// to the overload that takes the event.
    /// </summary>
    public static void OnSongReleased(string discFormat, string? genre, int discId, int? themeId, string? themeName, string? subject) =>
        OnSongReleased(new SongReleased(discFormat, genre ?? "", discId, themeId, themeName, subject));

    public static void OnSongReleased(SongReleased disc) =>
        Note($"OnSongReleased: discId={disc.DiscId}, format={disc.Format}, genre={disc.Genre}, theme={disc.ThemeId} {disc.ThemeName}, subject={disc.Subject}",
            disc, () =>
            {
                PlayerStatsService.IncrementStat("releases.totalCount", 1);
                // Formats are compared by exact spelling. One that is neither a single, an album
                // nor a deluxe edition raises the total alone.
                if (disc.Format == "Single")
                    PlayerStatsService.IncrementStat("releases.singlesCount", 1);
                if (disc.Format is "Album" or "Deluxe")
                    PlayerStatsService.IncrementStat("releases.albumsCount", 1);
            });

    public static void OnStreamsUpdated(long streamsDelta)
    {
        // A delta of zero or less leaves no event and no log line.
        if (streamsDelta > 0)
            Note($"OnStreamsUpdated: delta={streamsDelta}", new StreamsUpdated(streamsDelta));
    }

    /// <summary>
    /// The whole batch is one event, however many entries it holds, and the log gets only their
    /// number.
    /// </summary>
    public static void OnChartFinalizedBatch(List<(int Rank, string ChartType, int DiscId, long Sales)> entries) =>
        Note($"OnChartFinalizedBatch: entries={entries.Count}", new ChartFinalizedBatch(entries));

    public static void OnTourShowCompleted(string? venue, int attendance, string city, string region, int tourId, int showNumber) =>
        Note($"OnTourShowCompleted: venue={venue}, attendance={attendance}, city={city}, region={region}, tourId={tourId}, show={showNumber}",
            new TourShowCompleted(venue ?? "", attendance, city, region, tourId, showNumber));

    /// <summary>
    /// Adds one tour and its attendance to the counters; shows, revenue, regions and cities travel
    /// only in the event and the log.
    /// </summary>
    public static void OnTourCompleted(int tourId, int totalShows, int totalAttendance, int totalRevenue, List<string> regions, List<string> cities) =>
        Note($"OnTourCompleted: tourId={tourId}, shows={totalShows}, attendance={totalAttendance}, revenue={totalRevenue}, regions={regions.Count}, cities={cities.Count}",
            new TourCompleted(tourId, totalShows, totalAttendance, totalRevenue, regions, cities), () =>
            {
                PlayerStatsService.IncrementStat("tours.completed", 1);
                PlayerStatsService.IncrementStat("tours.totalAttendance", totalAttendance);
            });

    public static void OnVedizaPostCreated() => Count("OnVedizaPostCreated", new VedizaPostCreated(), "social.vedizaPostsCreated");

    public static void OnAwardWon(string awardName, string awardShow, int year, int discId, string discTitle, string role, string? genre) =>
        Count($"OnAwardWon: {awardName}, {awardShow} {year}, disc={discId} {discTitle}, role={role}, genre={genre}",
            new AwardWon(awardName, awardShow, year, discId, discTitle, role, genre ?? ""), "awards.won");

    /// <param name="popularities">Of all guests; the first one's level alone when none are given.</param>
    public static void OnCollaborationCompleted(string collaboratorName, int collaboratorLevel, string? genre, bool newGenreLearned, int songQuality,
        IReadOnlyList<int>? popularities = null) =>
        Count($"OnCollaborationCompleted: {collaboratorName}, level={collaboratorLevel}, genre={genre}, learned={newGenreLearned}, quality={songQuality}",
            new CollaborationCompleted(collaboratorName, collaboratorLevel, genre ?? "", newGenreLearned, songQuality, popularities ?? [collaboratorLevel]),
            "collabs.completed");

    /// <summary>
    /// The cost reaches subscribers in the event but isn't part of the log line.
    /// </summary>
    public static void OnMusicVideoCreated(int discId, string discTitle, int budget, string? genre, int cost = 0) =>
        Count($"OnMusicVideoCreated: discId={discId}, title={discTitle}, budget={budget}, genre={genre}",
            new MusicVideoCreated(discId, discTitle, budget, genre ?? "", cost), "videos.created");

    public static void OnMerchandiseSold(int unitsSold, int revenue, int productCount)
    {
        // Both must be below 1 for the call to be dropped: 0 units with a revenue of 50 still
        // counts.
        if (unitsSold < 1 && revenue < 1)
            return;
        Note($"OnMerchandiseSold: units={unitsSold}, revenue={revenue}, products={productCount}", new MerchandiseSold(unitsSold, revenue, productCount), () =>
        {
            PlayerStatsService.IncrementStat("merch.totalUnitsSold", unitsSold);
            PlayerStatsService.AddToStat("merch.totalRevenue", revenue);
        });
    }

    /// <summary>
    /// Counts calls, not levels: a rise from 2 to 4 told in one call adds one.
    /// </summary>
    public static void OnCareerLevelIncreased(int newLevel, string levelName, int previousLevel, string? careerType = null) =>
        Count($"OnCareerLevelIncreased: {previousLevel} to {newLevel} ({levelName}), career={careerType}",
            new CareerLevelIncreased(newLevel, levelName, previousLevel, careerType), "career.levelUps");

    public static void OnRecordLabelContractSigned(string labelName, string contractType, int signingBonus) =>
        Count($"OnRecordLabelContractSigned: {labelName}, {contractType}, bonus={signingBonus}",
            new RecordLabelContractSigned(labelName, contractType, signingBonus), "contracts.signed");

    /// <summary>
    /// Keeps no counter here; whoever needs a tally has to subscribe to the event.
    /// </summary>
    public static void OnMarketplaceSongSold(int songId, int salePrice, string buyerName, string? genre, int songQuality) =>
        Note($"OnMarketplaceSongSold: songId={songId}, price={salePrice}, buyer={buyerName}, genre={genre}, quality={songQuality}",
            new MarketplaceSongSold(songId, salePrice, buyerName, genre ?? "", songQuality));

    public static void OnSongwriterCampAttended(string campGenre, int songsWritten, int earnings) =>
        Note($"OnSongwriterCampAttended: genre={campGenre}, songs={songsWritten}, earnings={earnings}",
            new SongwriterCampAttended(campGenre, songsWritten, earnings));

    public static void OnFestivalPerformanceCompleted(string festivalName, int audienceSize, string region, int year) =>
        Count($"OnFestivalPerformanceCompleted: {festivalName}, audience={audienceSize}, region={region}, year={year}",
            new FestivalPerformanceCompleted(festivalName, audienceSize, region, year), "festivals.performancesCompleted");

    /// <summary>
    /// The shortcut for events that raise exactly one counter by one; anything more passes its own
    /// step to Note.
    /// </summary>
    private static void Count<T>(string what, T happening, string counter) => Note(what, happening, () => PlayerStatsService.IncrementStat(counter, 1));

    /// <summary>
    /// T is inferred from the event that is passed, and it selects the subscriber list, so it must
    /// be the very type that was given to On. Passing a base type or an interface would reach
    /// another list.
    /// </summary>
    private static void Note<T>(string what, T happening, Action? count = null)
    {
        // The step has its own guarded call so that a failing counter doesn't keep the event from
        // being told. The text before the first colon names the event in the error message;
        // without a colon, as in OnVedizaPostCreated, it is the whole text.
        Loop.Call(() => count?.Invoke(), $"[StatsHooks] Stats failed in {what.Split(':')[0]}");
        // Comes after the counters, so a subscriber that reads them finds this event already
        // included.
        Tell(happening);
        // Written at once, even when subscribers only hear of the event after a transaction has
        // ended.
        Log.Info("[StatsHooks] " + what);
    }
}
