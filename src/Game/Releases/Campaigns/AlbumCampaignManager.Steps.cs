namespace KEL;

/// <summary>The steps of a campaign that have their day: singles, tours, the launch party.</summary>
public static partial class AlbumCampaignManager
{
    /// <summary>Runs those that have come due, once the record is out that they wait for. Bookings made elsewhere bring their own hype along.</summary>
    public static void CheckStrategyEvents()
    {
        foreach (var step in Db.Query<CampaignEvent>("""
            SELECT * FROM CampaignEvents WHERE Status = 'Scheduled' AND AlbumCampaignID IN (SELECT AlbumCampaignID FROM AlbumCampaigns)
                AND (DiscID IS NULL OR DiscID IN (SELECT DiscID FROM Discs WHERE Released = 1))
            """))
        {
            if (ReadDate(step.ScheduledDate) is not { } date)
                continue;
            var strategy = Catalogue.QueryFirstRecord<CampaignStrategy>("SELECT * FROM CampaignStrategies WHERE StrategyID = ?", step.StrategyID);
            if (strategy?.StrategyHandle == "schedule_tour" && !IsTourBooked(date))
            {
                Db.Execute("UPDATE AlbumCampaigns SET hasTour = 0 WHERE AlbumCampaignID = ?1; DELETE FROM CampaignEvents WHERE CampaignEventID = ?2",
                    step.AlbumCampaignID, step.CampaignEventID);
                continue;
            }
            if (date > GameCalendar.Today)
                continue;
            AddHype(step.AlbumCampaignID, strategy is null ? step.Hype ?? 0 : Rand.Int(strategy.HypeMin, strategy.HypeMax + 1));
            Db.Execute("UPDATE CampaignEvents SET Status = 'Completed' WHERE CampaignEventID = ?", step.CampaignEventID);
            Log.Info($"Event '{step.CampaignEventName}' marked as completed.");
            if (ResultOf(strategy?.StrategyHandle) is { } result)
                TurnNews.TellLine("bullhorn", result);
        }
    }

    /// <summary>A tour that was called off is no part of the campaign any more.</summary>
    private static bool IsTourBooked(DateTime start)
    {
        var (week, year, _) = GameCalendar.DayOf(TourPlan.FirstMonday(start));
        return ToursFeature.IsTourBooked(week, year);
    }

    /// <summary>The record comes out on another day.</summary>
    internal static void Postpone(int disc, DateTime date) =>
        Db.Execute("UPDATE CampaignEvents SET ScheduledDate = ? WHERE DiscID = ? AND Status = 'Scheduled'", StoredDate.Text(date), disc);

    /// <summary>The record won't come out: the campaign may have another one in its place.</summary>
    internal static void TakeBack(int disc) => Db.Execute("""
        UPDATE AlbumCampaigns SET hasLeadSingle = 0 WHERE AlbumCampaignID = (SELECT AlbumCampaignID FROM Discs WHERE DiscID = ?1);
        DELETE FROM CampaignEvents WHERE DiscID = ?1
        """, disc);

    /// <summary>None for appearances, which have their own news.</summary>
    private static string? ResultOf(string? handle) => handle switch
    {
        "album_launch_party" => "The Album Launch Party was a success!",
        "single_from_album" => "The single release generated hype!",
        "leadsingle" => "The lead single was released!",
        "schedule_tour" => "The tour was launched!",
        _ => null
    };
}
