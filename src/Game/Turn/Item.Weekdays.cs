using System.Collections;

namespace KEL;

/// <summary>What belongs to a weekday. Each routine tests the day itself.</summary>
public partial class Item
{
    /// <summary>Booked appearances of today.</summary>
    public static IEnumerator CheckMediaEvents()
    {
        var today = UIMaster.ConvertToDateTime(GameManager.week, GameManager.year, GameManager.day);
        var rows = Db.Query<CalendarEvent>("SELECT * FROM CalendarEvents WHERE eventDate = ?", CalendarUtility.DateTimeToUnixEpoch(today));
        foreach (var row in rows)
        {
            if (row.EventType == "Festival Announcement")
            {
                Log.Info($"Festival Announcement: {row.EventName} on {today:d}");
                continue;
            }
            Log.Info($"Event Occurs: {row.EventName} ({row.EventType}) on {today:d}");
            Step("daily.promotion", () => PlayerActions.promoEventV2(row, out _, out _, out _));
            yield return null;
        }
    }

    /// <summary>The week's story, if one comes.</summary>
    public IEnumerator CheckWednedayEvents()
    {
        if (GameManager.day == 3)
        {
            var context = new PlaceholderContext();
            if (ItemTag == "Band Retreat") context.SetValue("activity", ItemDescription);
            if (ItemTag == "Holiday") TellOfHoliday(context);
            GameEventsManager.PersistentEventCheck(context);
        }
        yield return null;
    }

    private static IEnumerator MediaDay()
    {
        var db = Db;
        using (TurnProfiler.Measure("daily.sql.mediaevents")) db.Execute("UPDATE mediaevents SET PromoTrigger = PromoTrigger - 1");
        yield return CheckMediaEvents();
        Step("daily.albumCampaign", AlbumCampaignManager.CheckStrategyEvents);
        using (TurnProfiler.Measure("daily.sql.mediaevents")) db.Execute("DELETE FROM mediaevents WHERE PromoTrigger <= -31");
    }

    private void Thursday()
    {
        if (IsGuardFree("IntegrityCheck1")) Step("week.day4.radioWeekly", Radio.RadioWeekly);
        Step("week.day4.subscribers", Releases.updateSubscribers);
        PayWebstore();
        Step("week.day4.featureRequests", PlayerActions.getFeatureRequests);
    }

    private void PayWebstore()
    {
        if (GameManager.currentWebstoreLevel <= 0) return;
        var upkeep = GameManager.currentWebstoreLevel switch { 2 => -999, 3 => -2499, _ => -99 };
        Attributes.AddToMoney(upkeep, FinanceLabel: "Merch", IsExpense: true);
    }

    /// <summary>A million followers make an act's account an official one.</summary>
    private static IEnumerator Saturday()
    {
        if (Attributes.Followers > 999_999) UIMaster.VedizaVerified = true;
        yield return Step("week.day6.radioLogic", RunDay6RadioLogic());
    }

    /// <summary>Saturday's radio round, one operation a frame.</summary>
    public static IEnumerator RunDay6RadioLogic()
    {
        foreach (var (name, work) in RadioSteps)
        {
            Step(name, () => InTransaction(work));
            yield return null;
        }
    }

    private static readonly (string Name, Action Work)[] RadioSteps =
    [
        ("radio.rotation", Radio.RotationScheduleChangesv2), ("radio.payola", Radio.RadioPayolaCheck),
        ("radio.hype", Radio.RadioHypeChanges), ("radio.submissions", Radio.CheckSinglesSentToRadio),
        ("radio.videoThemes", Releases.updateVideoThemes)
    ];
}
