/*
 * Turns what happens in a career into news for the feed. Subscribe ties handlers to the game's
 * events; each gathers facts into a VedizaEventData and passes it to VedizaTurnService, whose
 * static methods are called here without its name. FireGenerateVedizaEvent asks for the public's
 * reaction, with a chance, and FireGeneratePlayerPost for a post by the player. TellOfRival,
 * PostForPlayer and EndWeek don't hang on an event here and are called directly.
 */
using static KEL.VedizaTurnService;

namespace KEL;

/// <summary>What happens in a career, as it is told to those who post about it.</summary>
internal static class FeedReports
{
    /// <summary>
    /// Goes with each public reaction asked for here, so a change affects all kinds of news at
    /// once.
    /// </summary>
    private const int UsualChance = 33;

    /// <summary>Labels from this level on write the player's announcements.</summary>
    private const int ProfessionalLabel = 3;

    /// <summary>
    /// An act has to be above Star: at exactly 75 it isn't told of.
    /// </summary>
    private const int Star = 75, TellsOneIn = 9;
    /// <summary>
    /// Names the task that a manager can have, and marks its entries in ManagerLogs.
    /// </summary>
    private const string PostingTask = "vedizaposts";

    /// <summary>
    /// Until this has run, none of these events reaches the feed through this class.
    /// </summary>
    public static void Subscribe()
    {
        StatsHooks.On<SongReleased>(OfRelease);
        StatsHooks.On<SinglePlaylisted>(single => Tell("radio_event", new()
        {
            ["serviceProvider"] = "DIvavEdazu", ["discTitle"] = single.Title, ["regions"] = string.Join(", ", single.Regions)
        }));
        StatsHooks.On<MediaAppearance>(show => Tell("media_event", new()
        {
            ["message"] = show.Message, ["mediaAction"] = show.Action, ["eventName"] = show.EventName, ["eventType"] = show.EventType,
            ["mediaOutletName"] = show.Outlet, ["performanceRating"] = show.Rating
        }));
        StatsHooks.On<StoryDecided>(OfStory);
        // Goes straight to VedizaMessages instead of through Tell, so UsualChance plays no part.
        // The title becomes part of the key: "Music" asks for "Music Opinion".
        StatsHooks.On<OpinionHeld>(opinion => VedizaMessages.getVedizaMessage(opinion.Title + " Opinion", VedizaMessages.Fan));
        StatsHooks.On<PresaleOpened>(OfPresale);
        StatsHooks.On<TourBooked>(OfTour);
        StatsHooks.On<FestivalPlayed>(OfFestival);
    }

    /// <summary>A rival that everybody knows has released something.</summary>
    public static void TellOfRival(Bands act, string title, string format, string genre)
    {
        // Nothing is told before the player has a band, with the release alerts set to anything
        // but "Yes", or for an act that isn't popular enough.
        if (GameManager.bandName == "" || AlertOptions.Release.OrDefault(UIMaster.ReleaseAlertsSetting) != "Yes" || act.USAPop <= Star)
            return;
        Rand.Aside(() =>
        {
            // The tag is built from the format, as in "Album Release". A format without a matching
            // text gives null and ends here.
            var text = Catalogue.ExecuteScalar<string>(
                "SELECT eventText FROM randevents WHERE tag = ? AND tag2 = 'AI' ORDER BY RANDOM() LIMIT 1", format + " Release");
            // Only a draw of 0 goes on. Tell then passes UsualChance as well, so such news has to
            // get past two chances.
            if (text is null || Rand.Int(0, TellsOneIn) > 0)
                return;
            Tell("new_notable_release", new()
            {
                ["message"] = text, ["discTitle"] = title, ["discFormat"] = format, ["artist"] = act.name, ["homeCountry"] = act.whereLocation,
                ["genre"] = genre, ["gender"] = act.gender, ["label"] = act.company
            });
        });
    }

    /// <summary>A manager with that task posts for the player every fourth week, unless the feed has banned them.</summary>
    public static void PostForPlayer()
    {
        if (!Attributes.hasTask(PostingTask) || PublicOpinionsManager.opinionData.VedizaBan)
            return;
        // Opens an entry only while none is in progress, so repeated calls don't pile them up. The
        // parameter ?1 is given once and used for both columns.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM ManagerLogs WHERE (TaskType = ?1 OR LogTag = ?1) AND LogStatus = 'In Progress'", PostingTask) == 0)
            CalendarService.CreateManagerLog("Creating content for Vediza", PostingTask);
        // Weeks 4, 8 and 12 go on, week 5 stops here. The content is drawn only in such a week,
        // and an empty table also ends it.
        if (GameManager.week % 4 != 0 || Db.QueryFirstRecord<VedizaContentPosts>("SELECT * FROM VedizaContentPosts ORDER BY RANDOM() LIMIT 1") is not { } post)
            return;
        FireGeneratePlayerPost(VedizaEventData.Now("manager_auto_post", new() { ["title"] = post.PostTitle, ["message"] = post.PostContent }));
        // The finished post gets an entry of its own, which is created and completed in one step.
        CalendarService.OnManagerActionCompleted(CalendarService.CreateManagerLog($"Posted '{post.PostTitle}' on Vediza", null, PostingTask));
    }

    /// <summary>Keeps how the world stands, and has people talk about it: each week where the game writes the posts itself.</summary>
    public static void EndWeek()
    {
        VedizaMessages.PostWaiting();
        // With a service the last argument is true only in weeks 4, 8, 12 and so on; where the
        // game keeps the feed itself, it is true every week.
        WorldStateSaver.SaveCurrentWorldState(false, IsLocal || GameManager.week % 4 == 0);
    }

    /// <summary>
    /// The short way for news that needs no id and no post by the player.
    /// </summary>
    private static void Tell(string type, Dictionary<string, object?> facts) => FireGenerateVedizaEvent(VedizaEventData.Now(type, facts), UsualChance);

    /// <summary>
    /// A label that the catalogue doesn't know gives null, which fails the pattern and counts as
    /// no. Level 3 passes, level 2 doesn't.
    /// </summary>
    private static bool HasProfessionals() =>
        Attributes.recordLabel != "" && LabelRows.InCatalogue(Attributes.recordLabel) is { LabelLevel: >= ProfessionalLabel };

    private static void OfRelease(SongReleased disc)
    {
        if (disc.Format is not ("Single" or "Album" or "EP"))
            return;
        // The format makes the event's type: "EP" becomes "ep_release". Both calls below share
        // this one record.
        var news = VedizaEventData.Now(disc.Format.ToLowerInvariant() + "_release", new() { ["title"] = disc.Title, ["quality"] = disc.Quality }, disc.DiscId);
        // The conditions after the pattern hold for singles and albums alike. An EP or a deluxe
        // album gets no post by the player, nor does a disc whose RecordCompanyId differs from the
        // player's current label.
        if (disc is { Format: "Single" } or { Format: "Album", IsDeluxe: false } && RecordDeal.Current().Label is { LabelLevel: >= ProfessionalLabel }
            && Db.ExecuteScalar<int>("SELECT RecordCompanyId FROM Discs WHERE DiscID = ?", disc.DiscId) == Attributes.recordLabelID)
        {
            FireGeneratePlayerPost(news);
        }

        // Outside the condition above: the public may react even if the player announces nothing.
        FireGenerateVedizaEvent(news, UsualChance);
    }

    private static void OfStory(StoryDecided story)
    {
        // A story without a message or without somebody to post it stays out of the feed.
        if (story.Message == "" || story.PostedBy == "")
            return;
        var facts = new Dictionary<string, object?>
        {
            ["CurrentEventName"] = story.Story, ["CurrentEventText"] = story.StoryText, ["message"] = story.Message, ["selectedOptionText"] = story.Choice,
            ["selectedEventOutcome"] = OutcomesManager.mostRecentSelectedOutcome?.FollowUpText
        };
        // For "random" the key is left out altogether, so the facts name no author.
        if (story.PostedBy is not ("random" or "Random"))
            facts["vedizaUserName"] = story.PostedBy;
        Tell("game_event", facts);
    }

    /// <summary>
    /// Unlike a newly booked tour, a presale is announced by the player whatever the label's level.
    /// </summary>
    private static void OfPresale(PresaleOpened tour)
    {
        var news = VedizaEventData.Now("presale_tour", new()
        {
            ["tourName"] = tour.Tour, ["context"] = "Presale Tickets are now available!",
            ["Ticket1"] = tour.Ticket1, ["Ticket2"] = tour.Ticket2, ["Ticket3"] = tour.Ticket3
        }, tour.TourId);
        FireGeneratePlayerPost(news);
        FireGenerateVedizaEvent(news, UsualChance);
    }

    private static void OfTour(TourBooked booked)
    {
        // Needs the stored tour as well as the event, since the venue size, ticket prices and sale
        // weeks are read from its row.
        if (!HasProfessionals() || Tours.Find(booked.TourId) is not { } tour)
            return;
        // The end is the start plus seven days a week: 6 weeks give 42 days. Openers beyond the
        // third aren't passed on, and with fewer the remaining ones are null.
        var news = VedizaEventData.Now("new_tour", new()
        {
            ["tourName"] = booked.Tour, ["tourId"] = $"{booked.TourId}", ["tourLength"] = booked.Weeks,
            ["tourStart"] = StoredDate.Text(booked.Start), ["tourEnd"] = booked.Start.AddDays(7 * booked.Weeks).ToString(),
            ["tourOpener1"] = booked.Openers.ElementAtOrDefault(0),
            ["tourOpener2"] = booked.Openers.ElementAtOrDefault(1), ["tourOpener3"] = booked.Openers.ElementAtOrDefault(2),
            ["tourSetlist"] = Db.ExecuteScalar<string>("SELECT Setlist FROM setlists WHERE RecId = ?", tour.SetlistId),
            ["tourVenueSize"] = tour.VenueSize, ["tourLocation"] = TourNames.Of(TourNames.Places, tour.Location),
            ["tourTicket1"] = tour.Ticket1, ["tourTicket2"] = tour.Ticket2, ["tourTicket3"] = tour.Ticket3,
            ["tourPresaleWeek"] = tour.PresaleWeek, ["tourPresaleYear"] = tour.PresaleYear,
            ["tourGeneralWeek"] = tour.GeneralWeek, ["tourGeneralYear"] = tour.GeneralYear, ["tourSchedule"] = booked.Schedule
        }, booked.TourId);
        FireGeneratePlayerPost(news);
        FireGenerateVedizaEvent(news, UsualChance);
    }

    private static void OfFestival(FestivalPlayed played)
    {
        var (result, festival) = (played.Result, played.Festival);
        Tell("festival_performance_result", new()
        {
            ["festivalName"] = festival.FestivalName, ["attendanceCount"] = result.AttendanceCount,
            ["overallRating"] = Nearest(result.OverallRating),
            ["audioQuality"] = Nearest(result.AudioQuality), ["stagePresence"] = Nearest(result.StagePresence),
            ["audienceEngagement"] = Nearest(result.AudienceEngagement), ["region"] = festival.Region, ["location"] = festival.Location,
            ["instanceId"] = result.InstanceID, ["lineupInstanceId"] = result.LineupInstanceID
        });

        // MathF.Round takes a half to the even neighbour: 72.5 becomes 72, 73.5 becomes 74.
        static int Nearest(float rating) => (int)MathF.Round(rating);
    }
}
