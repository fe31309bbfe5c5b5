/*
 * Turns happenings in the game into analytics events for the backend. Subscribe hooks the
 * handlers; most go through On, which builds an object of facts and perhaps a key and hands both
 * to Tell. Tell drops them when nobody listens, and otherwise has Context turn the facts into JSON
 * without nulls. Chart results go out as a batch, and merchandise has a condition of its own, so
 * these two hook StatsHooks directly. TryTrackFirstTimeAppOpen stands apart and relies on a stored
 * preference.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>Which deeds the backend hears of, and what it hears. Figures and texts that say nothing are left out.</summary>
internal static class GameplayReports
{
    private const string Chart = "weekly_chart_finalized";

    /// <summary>
    /// Read anew for each event, so a key carries the career and the week that are current when the
    /// deed is told.
    /// </summary>
    private static string Game => Attributes.gameID;
    private static int Week => GameManager.weekTotal;

    public static void Subscribe()
    {
        On<SongReleased>("song_released", song => Release(song.Format, song.Genre, song.DiscId, song.ThemeId, song.ThemeName, song.Subject));
        // Shares its event name with the handler above; release_type tells them apart. Disc 0 and
        // the missing theme drop out, but genre isn't passed through Some and goes along as empty
        // text.
        On<SongCreated>("song_released", song => Release(song.IsProducerSong ? "produced" : "written", "", 0, null, null, null));
        On<StreamsUpdated>("streams_updated", streams => new { streams_delta = streams.Gain });
        StatsHooks.On<ChartFinalizedBatch>(week =>
        {
            if (AnalyticsService.IsHeard)
            {
                // One Send for all places of the week, each with its own key: disc 12 on chart x
                // in week 57 of game g1 gives "weekly_chart_finalized-g1-57-12-x".
                AnalyticsService.Send([.. week.Entries.Select(place => AnalyticsService.Event(Chart,
                    Context(Chart, new { rank = place.Rank, chart_type = place.ChartType, disc_id = Some(place.DiscId), sales = Some(place.Sales) }),
                    $"{Chart}-{Game}-{Week}-{place.DiscId}-{place.ChartType}"))]);
            }
        });
        On<TourShowCompleted>("tour_show_completed", show => new
        {
            venue = show.Venue,
            attendance = show.Attendance,
            city = Some(show.City),
            region = Some(show.Region),
            tour_id = Some(show.TourId),
            show_number = Some(show.ShowNumber),
        });
        // Only a revenue of exactly 0 is left out. Some would also drop a loss, which is sent here
        // as a negative figure.
        On<TourCompleted>("tour_completed", tour => new
        {
            tour_id = Some(tour.TourId),
            total_shows = tour.Shows,
            total_attendance = tour.Attendance,
            total_revenue = tour.Revenue == 0 ? (int?)null : tour.Revenue,
            regions = tour.Regions.Count > 0 ? tour.Regions : null,
            cities = tour.Cities.Count > 0 ? tour.Cities : null,
        });
        On<VedizaPostCreated>("vediza_post_created", _ => new { });
        // The key has no week in it, so a milestone that is reached again in the same career gets
        // the same key.
        On<FollowerMilestone>("follower_milestone",
            fans => new { follower_count = fans.Followers, milestone = fans.Milestone, followers_added = Some(fans.Added), source = Some(fans.Source) },
            fans => $"{Game}-{fans.Milestone}");
        On<AwardWon>("award_won", award => new
        {
            award_name = award.Award,
            award_show = award.Show,
            year = award.Year,
            disc_id = Some(award.DiscId),
            disc_title = Some(award.DiscTitle),
            role = Some(award.Role),
            genre = Some(award.Genre),
        }, award => $"{Game}-{Week}-{award.Show}-{award.Award}");
        // new_genre_learned is either true or absent; false is never sent.
        On<CollaborationCompleted>("collaboration_completed", song => new
        {
            collaborator_name = song.Name,
            collaborator_level = Some(song.Level),
            genre = Some(song.Genre),
            new_genre_learned = song.HasLearnedGenre ? true : (bool?)null,
            song_quality = Some(song.SongQuality),
        });
        // Keyed by disc alone: a second video for the same disc has the key of the first.
        On<MusicVideoCreated>("music_video_created",
            video => new { disc_id = video.DiscId, disc_title = Some(video.DiscTitle), budget = Some(video.Budget), genre = Some(video.Genre) },
            video => $"{Game}-{video.DiscId}");
        // On would tell every happening, and this one counts only with units sold. The key holds
        // just game and week, so reports within one week share it.
        StatsHooks.On<MerchandiseSold>(merch =>
        {
            if (merch.Units > 0)
                Tell("merchandise_sold", new { units_sold = merch.Units, revenue = merch.Revenue, product_count = Some(merch.Products) }, $"{Game}-{Week}");
        });
        On<CareerLevelIncreased>("career_level_increased",
            level => new { new_level = level.Level, level_name = level.Name, previous_level = Some(level.PreviousLevel), career_type = Some(level.CareerType) },
            level => $"{Game}-{level.Level}");
        On<RecordLabelContractSigned>("record_label_contract_signed",
            deal => new { label_name = deal.Label, contract_type = Some(deal.Type), signing_bonus = Some(deal.SigningBonus) });
        // With the week in the key, the same song sold in another week counts as another deed.
        On<MarketplaceSongSold>("marketplace_song_sold", song => new
        {
            song_id = song.SongId,
            sale_price = song.Price,
            buyer_name = Some(song.Buyer),
            genre = Some(song.Genre),
            song_quality = Some(song.SongQuality),
        }, song => $"{Game}-{song.SongId}-{Week}");
        On<SongwriterCampAttended>("songwriter_camp_attended",
            camp => new { camp_genre = Some(camp.Genre), songs_written = Some(camp.SongsWritten), earnings = Some(camp.Earnings) });
        On<FestivalPerformanceCompleted>("festival_performance_completed",
            set => new { festival_name = set.Festival, audience_size = Some(set.Audience), region = Some(set.Region), year = Some(set.Year) },
            set => $"{Game}-{Week}-{set.Festival}");
    }

    /// <summary>The first start of each version of the game.</summary>
    public static void TryTrackFirstTimeAppOpen()
    {
        const string pref = "KEL_FirstTimeAppOpenVersion";
        var (device, before) = (Machine.Device, Prefs.Text(pref));
        // The versions differ when none is stored yet, and then previousVersion is null, and after
        // an update: from 1.0 to 1.1 it is "1.0".
        if (before == device.Version)
            return;
        // Goes straight to Track without Context, so it carries no challenge_event_type.
        AnalyticsService.Track("first_time_app_open", new
        {
            appVersion = device.Version,
            platform = device.Platform,
            deviceModel = device.Model,
            operatingSystem = device.System,
            previousVersion = Some(before),
        }, $"first_time_app_open-{device.Id}-{device.Version}");
        // Stored only after the event is handed over; if Track throws, the next start tries again.
        Prefs.Set(pref, device.Version);
        Prefs.Save();
    }

    /// <param name="key">What tells the deed from others of its kind; without it each counts.</param>
    private static void On<T>(string name, Func<T, object> context, Func<T, string>? key = null) =>
        StatsHooks.On<T>(happening => Tell(name, context(happening), key?.Invoke(happening)));

    /// <summary>
    /// Without a key the text is empty, as for streams_updated. Otherwise the event name goes in
    /// front, so equal keys of different events stay apart: "music_video_created-g1-12".
    /// </summary>
    private static void Tell(string name, object context, string? key)
    {
        if (AnalyticsService.IsHeard)
            AnalyticsService.Track(name, Context(name, context), key is null ? "" : $"{name}-{key}");
    }

    /// <summary>
    /// Serializing lets any anonymous object serve as facts. The type entry is the name in
    /// capitals, such as "TOUR_COMPLETED".
    /// </summary>
    private static JsonObject Context(string name, object facts)
    {
        var context = new JsonObject { ["challenge_event_type"] = name.ToUpperInvariant() };
        // The values are cloned because a JsonNode that already has a parent can't be added to a
        // second object; that would throw.
        foreach (var (fact, value) in JsonSerializer.SerializeToNode(facts, Json.Plain)!.AsObject())
        {
            if (value is not null)
                context[fact] = value.DeepClone();
        }

        return context;
    }

    /// <summary>
    /// A missing theme becomes 0 and then null, so it drops out just as theme 0 does.
    /// </summary>
    private static object Release(string format, string genre, int disc, int? theme, string? themeName, string? subject) =>
        new { release_type = format, genre, disc_id = Some(disc), theme_id = Some(theme ?? 0), theme_name = Some(themeName), subject = Some(subject) };

    /// <summary>
    /// For figures where 0 or less means there is none: 0 gives null, 1 stays 1. Where zero is
    /// worth telling, as with a show's attendance, the number is passed without Some.
    /// </summary>
    private static long? Some(long number) => number < 1 ? null : number;

    private static string? Some(string? text) => text == "" ? null : text;
}
