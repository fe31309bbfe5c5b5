using System.Collections;

namespace KEL;

/// <summary>What belongs to a weekday.</summary>
public partial class Item
{
    /// <summary>What the calendar holds for today.</summary>
    public static IEnumerator CheckMediaEvents()
    {
        var today = GameCalendar.Today;
        foreach (var row in GameCalendar.Booked(today, today))
        {
            Log.Info($"Event Occurs: {row.EventName} ({row.EventType}) on {today:d}");
            if (CalendarKinds.Find(row) is not { } happen)
                continue;
            TurnTable.Settle("daily.calendar", () => happen(row));
            yield return null;
        }
    }

    internal static void UpdatePlaylists()
    {
        if (GameManager.week % 4 == 0)
            PlaylistManager.UpdatePlaylists(false, null);
    }

    internal static void CheckSocialMediaEvents() => FeedReports.PostForPlayer();

    /// <summary>
    /// The week's story, if one comes. Each week has another day for it, but never that of a festival, which is far away; on a booked
    /// tour, whose stories are about its shows, one with a show.
    /// </summary>
    public void CheckWednedayEvents()
    {
        var luck = new Random($"{GameManager.bandName} {GameManager.weekTotal}".Seed());
        var days = TourId == 0 ? []
            : Db.Query<int>("SELECT DISTINCT Day FROM shows WHERE tourid = ? AND week = ? AND year = ? AND COALESCE(canceled, false) = false ORDER BY Day",
                TourId, GameManager.week, GameManager.year);
        if (days.Count == 0)
            days = [.. Enumerable.Range(1, 7).Where(day => !FestivalManager.IsOnStage(GameCalendar.DateOf(GameManager.week, GameManager.year, day)))];
        if (GameManager.day != 1 + days[luck.Next(days.Count)])
            return;
        var context = new PlaceholderContext();
        if (ItemTag == "Band Retreat")
            context.SetValue("activity", ItemDescription);
        if (ItemTag == "Holiday")
            TellOfHoliday(context);
        GameEventsManager.PersistentEventCheck(context);
    }

    internal static IEnumerator MediaDay()
    {
        using (TurnProfiler.Measure("daily.sql.mediaevents"))
            Db.Execute("UPDATE mediaevents SET PromoTrigger = PromoTrigger - 1");
        yield return CheckMediaEvents();
        TurnTable.Settle("daily.albumCampaign", AlbumCampaignManager.CheckStrategyEvents);
        using (TurnProfiler.Measure("daily.sql.mediaevents"))
            Db.Execute("DELETE FROM mediaevents WHERE PromoTrigger <= -31");
    }

    internal static void RadioWeek()
    {
        if (IsGuardFree("IntegrityCheck1"))
            Radio.RadioWeekly();
    }

    /// <summary>A million followers make an act's account an official one.</summary>
    internal static void VerifyAccount()
    {
        if (UIMaster.VedizaVerified || Attributes.Followers <= PaidPromotion.FollowersForBadge)
            return;
        UIMaster.VedizaVerified = true;
        TurnNews.TellLine("circle-check", "A million people follow you: Vediza has verified your account.", NewsWeight.Great);
    }

    /// <summary>Saturday's radio round, one operation a frame.</summary>
    public static IEnumerator RunDay6RadioLogic()
    {
        foreach (var (name, work) in radioSteps)
        {
            TurnTable.Settle(name, work);
            yield return null;
        }
    }

    private static readonly (string Name, Action Work)[] radioSteps =
    [
        ("radio.rotation", Radio.RotationScheduleChangesv2), ("radio.payola", Radio.RadioPayolaCheck),
        ("radio.hype", Radio.RadioHypeChanges), ("radio.submissions", Radio.CheckSinglesSentToRadio),
        ("radio.videoThemes", Releases.updateVideoThemes)
    ];
}
