/*
 * Keeps the advertising bookings of album campaigns in the save, while the channels themselves
 * come from the catalogue. Book stores a row with its weekly cost and end week, and
 * UpdateAllCampaigns then charges the active rows, adds their hype to the campaign and closes
 * those that have run out. A booking goes from active to completed or cancelled, and only active
 * ones are charged or keep a channel from being booked again.
 */
namespace KEL;

/// <summary>Paid advertising for an album campaign, week by week.</summary>
public static class ActiveAdvertisingManager
{
    public static List<AdvertisingChannel> ChannelsToBook(int albumCampaignID)
    {
        var booked = GetActiveCampaigns(albumCampaignID).Select(booking => booking.ChannelID).ToHashSet();
        return Catalogue.Query<AdvertisingChannel>("SELECT * FROM AdvertisingChannels").Where(channel => !booked.Contains(channel.ChannelID)).ToList();
    }

    public static List<ActiveAdvertising> GetActiveCampaigns(int albumCampaignID) => Db.Query<ActiveAdvertising>(
        "SELECT * FROM ActiveAdvertising WHERE AlbumCampaignID = ? AND Status = 'active' ORDER BY WeekStart", albumCampaignID);

    /// <summary>Nothing is paid at the booking: every week costs its own.</summary>
    public static void Book(int albumCampaignID, AdvertisingChannel channel, int weeks)
    {
        // The cost is copied into the booking, so later charges don't look at the channel's price.
        // Booked in week 10 for 3 weeks, WeekEnd is 13: updates for weeks 10 to 12 charge it, the
        // one for 13 completes it.
        Db.Execute("INSERT INTO ActiveAdvertising (AlbumCampaignID, ChannelID, WeekStart, WeekEnd, WeeklyCost, Status, TotalWeeks) VALUES (?, ?, ?, ?, ?, 'active', ?)",
            albumCampaignID, channel.ChannelID, GameManager.weekTotal, GameManager.weekTotal + weeks, channel.BaseCostPerWeek, weeks);
        Log.Info($"Added advertising channel: {channel.ChannelName} for {weeks} weeks");
    }

    /// <summary>
    /// CampaignID is the key of the booking, not of the album campaign. What was paid and the hype
    /// gained so far stay.
    /// </summary>
    public static void Cancel(ActiveAdvertising booking) =>
        Db.Execute("UPDATE ActiveAdvertising SET Status = 'cancelled' WHERE CampaignID = ?", booking.CampaignID);

    /// <summary>A booking that ends this week costs nothing more, but its posters still hang.</summary>
    public static void UpdateAllCampaigns(int currentWeek)
    {
        // Each campaign is charged its own share in the loop, while the player's money is taken
        // once, as the sum of all bookings.
        var cost = 0;
        foreach (var booking in Db.Query<ActiveAdvertising>("SELECT * FROM ActiveAdvertising WHERE Status = 'active'"))
        {
            if (currentWeek >= booking.WeekEnd)
            {
                Db.Execute("UPDATE ActiveAdvertising SET Status = 'completed' WHERE CampaignID = ?", booking.CampaignID);
            }
            else
            {
                cost += booking.WeeklyCost;
                Db.Execute("UPDATE AlbumCampaigns SET TotalCost = COALESCE(TotalCost, 0) + ? WHERE AlbumCampaignID = ?",
                    booking.WeeklyCost, booking.AlbumCampaignID);
            }

            // A channel that the catalogue no longer has brings no hype, though its booking is
            // still charged from the stored cost.
            var channel = Catalogue.QueryFirstRecord<AdvertisingChannel>("SELECT * FROM AdvertisingChannels WHERE ChannelID = ?", booking.ChannelID);
            var hype = channel is null ? 0 : Rand.Int(channel.BaseHypeMinPerWeek, channel.BaseHypeMaxPerWeek + 1);
            Log.Info("Hype: " + hype);
            Db.Execute("UPDATE AlbumCampaigns SET TotalAdHype = TotalAdHype + ?, RecentAdHype = RecentAdHype + ? WHERE AlbumCampaignID = ?",
                hype, hype, booking.AlbumCampaignID);
        }
        // Without this, a week with no charges would still enter an amount of zero in the
        // finances.
        if (cost == 0)
            return;
        Attributes.AddToMoney(-cost, Finances.Album);
    }

    /// <summary>What is booked for the next so many weeks.</summary>
    internal static float CostOf(int weeks) =>
        Db.ExecuteScalar<float>("SELECT COALESCE(SUM(WeeklyCost * MIN(WeekEnd - ?1, ?2)), 0) FROM ActiveAdvertising WHERE Status = 'active' AND WeekEnd > ?1",
            GameManager.weekTotal, weeks);
}
