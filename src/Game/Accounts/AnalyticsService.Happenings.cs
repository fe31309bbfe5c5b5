/*
 * Turns the game's happenings into analytics events. AnalyticsFeature.Join hooks a Track method to
 * each kind of happening; that method picks the facts and, for some kinds, a key, and hands them
 * to Tell, which builds the context and passes it to Track. Facts that are null drop out in
 * Context, and the Some helpers make null out of empty values. Charts that come as a batch take
 * their own way through Event and Send.
 */
namespace KEL;

/// <summary>What of each happening counts for a challenge. Facts that say nothing are left out.</summary>
public static partial class AnalyticsService
{
    /// <summary>
    /// Read anew at each use, like Week, so that keys follow the game being played at that moment.
    /// </summary>
    private static string Game => Attributes.gameID;
    private static int Week => GameManager.weekTotal;

    /// <summary>A song for somebody else counts as one of the player's, whoever releases it.</summary>
    public static void TrackSongReleased(SongCreated song) => Tell("song_released", null, ("release_type", song.IsProducerSong ? "produced" : "written"), ("genre", ""));

    /// <summary>
    /// A missing theme becomes 0, which Some then turns into null, so neither reaches the event.
    /// </summary>
    public static void TrackSongReleased(SongReleased disc) => Tell("song_released", null,
        ("release_type", disc.Format), ("genre", disc.Genre), ("disc_id", Some(disc.DiscId)), ("theme_id", Some(disc.ThemeId ?? 0)), ("theme_name", Some(disc.ThemeName)), ("subject", Some(disc.Subject)));

    public static void TrackStreamsUpdated(StreamsUpdated streams)
    {
        // A week without gain, or with a loss, tells nothing.
        if (streams.Gain > 0) Tell("streams_updated", null, ("streams_delta", streams.Gain));
    }

    /// <summary>
    /// rank goes out whatever its value, while an id, streams or sales of zero are left out.
    /// </summary>
    public static void TrackChartFinalized(ChartFinalized place) => Tell("weekly_chart_finalized", null,
        ("rank", place.Rank), ("chart_type", place.ChartType), ("disc_id", Some(place.DiscId)), ("region", Some(place.Region)), ("streams", Some(place.Streams)), ("sales", Some(place.Sales)));

    public static void TrackChartFinalizedBatch(ChartFinalizedBatch chart)
    {
        // Checked first, to spare building events that nobody would get.
        if (!IsHeard) return;
        // The key names game, week, disc and chart, so one disc on two charts gives two keys, and
        // the same batch told again in that week gives the same keys. The query is lazy: events
        // are built as Chunk below asks for them.
        var events = chart.Entries.Select(entry => Event("weekly_chart_finalized", Context("weekly_chart_finalized",
            [("rank", entry.Rank), ("chart_type", entry.ChartType ?? ""), ("disc_id", Some(entry.DiscId)), ("sales", Some(entry.Sales))]),
            $"weekly_chart_finalized-{Game}-{Week}-{entry.DiscId}-{entry.ChartType}"));
        // Splits a long chart into parts of at most MostEvents. The result of Send is dropped, so
        // nothing here learns how a part fared.
        foreach (var part in events.Chunk(MostEvents)) _ = Send(part);
    }

    public static void TrackTourShowCompleted(TourShowCompleted show) => Tell("tour_show_completed", null,
        ("venue", show.Venue), ("attendance", show.Attendance), ("city", Some(show.City)), ("region", Some(show.Region)), ("tour_id", Some(show.TourId)), ("show_number", Some(show.ShowNumber)));

    /// <summary>
    /// Revenue is left out at exactly 0, so a loss is still told, which Some would have dropped.
    /// Empty lists are left out too.
    /// </summary>
    public static void TrackTourCompleted(TourCompleted tour) => Tell("tour_completed", null,
        ("tour_id", Some(tour.TourId)), ("total_shows", tour.Shows), ("total_attendance", tour.Attendance), ("total_revenue", tour.Revenue == 0 ? null : tour.Revenue),
        ("regions", tour.Regions.Count == 0 ? null : tour.Regions), ("cities", tour.Cities.Count == 0 ? null : tour.Cities));

    /// <summary>
    /// The event's name is the whole message, so the argument goes unread.
    /// </summary>
    public static void TrackVedizaPostCreated(VedizaPostCreated _) => Tell("vediza_post_created", null);

    /// <summary>
    /// The key has no week in it: a milestone has one key per game, however often it is passed.
    /// </summary>
    public static void TrackFollowerMilestone(FollowerMilestone passed) => Tell("follower_milestone", $"follower_milestone-{Game}-{passed.Milestone}",
        ("follower_count", passed.Followers), ("milestone", passed.Milestone), ("followers_added", Some(passed.Added)), ("source", Some(passed.Source)));

    /// <summary>
    /// Show and award are both in the key, so several awards in one week keep separate keys.
    /// </summary>
    public static void TrackAwardWon(AwardWon award) => Tell("award_won", $"award_won-{Game}-{Week}-{award.Show}-{award.Award}",
        ("award_name", award.Award), ("award_show", award.Show), ("year", award.Year), ("disc_id", Some(award.DiscId)), ("disc_title", Some(award.DiscTitle)), ("role", Some(award.Role)),
        ("genre", Some(award.Genre)));

    /// <summary>
    /// new_genre_learned is either true or absent; false is not sent.
    /// </summary>
    public static void TrackCollaborationCompleted(CollaborationCompleted song) => Tell("collaboration_completed", null,
        ("collaborator_name", song.Name), ("collaborator_level", Some(song.Level)), ("genre", Some(song.Genre)), ("new_genre_learned", song.HasLearnedGenre ? true : null),
        ("song_quality", Some(song.SongQuality)));

    /// <summary>
    /// Keyed by disc, so a second video for the same disc has the same key as the first.
    /// </summary>
    public static void TrackMusicVideoCreated(MusicVideoCreated video) => Tell("music_video_created", $"music_video_created-{Game}-{video.DiscId}",
        ("disc_id", video.DiscId), ("disc_title", Some(video.DiscTitle)), ("budget", Some(video.Budget)), ("genre", Some(video.Genre)));

    public static void TrackMerchandiseSold(MerchandiseSold goods)
    {
        // Needs at least one unit. The key holds game and week but no product, so all sales told
        // within one week share it.
        if (goods.Units > 0) Tell("merchandise_sold", $"merchandise_sold-{Game}-{Week}", ("units_sold", goods.Units), ("revenue", goods.Revenue), ("product_count", Some(goods.Products)));
    }

    /// <summary>
    /// Keyed by level without the week, so reaching the same level again in a game repeats the key.
    /// </summary>
    public static void TrackCareerLevelIncreased(CareerLevelIncreased level) => Tell("career_level_increased", $"career_level_increased-{Game}-{level.Level}",
        ("new_level", level.Level), ("level_name", level.Name), ("previous_level", Some(level.PreviousLevel)), ("career_type", Some(level.CareerType)));

    public static void TrackRecordLabelContractSigned(RecordLabelContractSigned deal) => Tell("record_label_contract_signed", null,
        ("label_name", deal.Label), ("contract_type", Some(deal.Type)), ("signing_bonus", Some(deal.SigningBonus)));

    /// <summary>
    /// With the week in the key, the same song sold in another week counts separately.
    /// </summary>
    public static void TrackMarketplaceSongSold(MarketplaceSongSold song) => Tell("marketplace_song_sold", $"marketplace_song_sold-{Game}-{song.SongId}-{Week}",
        ("song_id", song.SongId), ("sale_price", song.Price), ("buyer_name", Some(song.Buyer)), ("genre", Some(song.Genre)), ("song_quality", Some(song.SongQuality)));

    /// <summary>
    /// All three facts may be missing, and then the event carries nothing but its type.
    /// </summary>
    public static void TrackSongwriterCampAttended(SongwriterCampAttended camp) => Tell("songwriter_camp_attended", null,
        ("camp_genre", Some(camp.Genre)), ("songs_written", Some(camp.SongsWritten)), ("earnings", Some(camp.Earnings)));

    /// <summary>
    /// The week keeps two visits to the same festival apart, as long as they fall in different
    /// weeks.
    /// </summary>
    public static void TrackFestivalPerformanceCompleted(FestivalPerformanceCompleted set) => Tell("festival_performance_completed", $"festival_performance_completed-{Game}-{Week}-{set.Festival}",
        ("festival_name", set.Festival), ("audience_size", Some(set.Audience)), ("region", Some(set.Region)), ("year", Some(set.Year)));

    /// <summary>
    /// A null key is passed on as it is, for happenings that have nothing here to tell one from the
    /// next.
    /// </summary>
    private static void Tell(string name, string? key, params (string, object?)[] facts) => Track(name, Context(name, facts), key);

    private static Dictionary<string, object> Context(string name, (string Name, object? Value)[] facts)
    {
        // tour_completed becomes TOUR_COMPLETED. The invariant form matters, as a Turkish system
        // would otherwise turn i into a dotted capital.
        var context = new Dictionary<string, object> { ["challenge_event_type"] = name.ToUpperInvariant() };
        // Null alone is dropped: zero, false and empty text stay unless the caller has passed them
        // through Some.
        foreach (var (fact, value) in facts)
            if (value is not null) context[fact] = value;
        return context;
    }

    /// <summary>
    /// 5 stays 5, while 0 and -3 become null. It therefore suits ids and counts where zero means
    /// unknown, not numbers whose zero or minus is news.
    /// </summary>
    private static object? Some(long number) => number > 0 ? number : null;

    private static string? Some(string? text) => string.IsNullOrEmpty(text) ? null : text;

    /// <summary>Joins the game's own news.</summary>
    private sealed class AnalyticsFeature : Feature
    {
        /// <summary>
        /// The type in On picks the overload where two methods share a name, as the first two lines
        /// do. A new kind of happening needs a line here, or its Track method isn't called by the
        /// game's news.
        /// </summary>
        public override void Join()
        {
            StatsHooks.On<SongCreated>(TrackSongReleased);
            StatsHooks.On<SongReleased>(TrackSongReleased);
            StatsHooks.On<StreamsUpdated>(TrackStreamsUpdated);
            StatsHooks.On<ChartFinalized>(TrackChartFinalized);
            StatsHooks.On<ChartFinalizedBatch>(TrackChartFinalizedBatch);
            StatsHooks.On<TourShowCompleted>(TrackTourShowCompleted);
            StatsHooks.On<TourCompleted>(TrackTourCompleted);
            StatsHooks.On<VedizaPostCreated>(TrackVedizaPostCreated);
            StatsHooks.On<FollowerMilestone>(TrackFollowerMilestone);
            StatsHooks.On<AwardWon>(TrackAwardWon);
            StatsHooks.On<CollaborationCompleted>(TrackCollaborationCompleted);
            StatsHooks.On<MusicVideoCreated>(TrackMusicVideoCreated);
            StatsHooks.On<MerchandiseSold>(TrackMerchandiseSold);
            StatsHooks.On<CareerLevelIncreased>(TrackCareerLevelIncreased);
            StatsHooks.On<RecordLabelContractSigned>(TrackRecordLabelContractSigned);
            StatsHooks.On<MarketplaceSongSold>(TrackMarketplaceSongSold);
            StatsHooks.On<SongwriterCampAttended>(TrackSongwriterCampAttended);
            StatsHooks.On<FestivalPerformanceCompleted>(TrackFestivalPerformanceCompleted);
            // Waits for a sign-in, unlike the hooks above.
            CloudAuthManager.AtSignIn(TryTrackFirstTimeAppOpen);
        }
    }
}
