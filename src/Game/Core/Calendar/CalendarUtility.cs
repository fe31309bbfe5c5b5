namespace KEL;

/// <summary>Game dates as the databases store them: midnight UTC, wherever the machine stands.</summary>
public static class CalendarUtility
{
    public static long DateTimeToUnixEpoch(DateTime dateTime) =>
        (DateTime.SpecifyKind(dateTime, DateTimeKind.Utc).Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    public static DateTime UnixEpochToDateTime(long unixEpoch) =>
        DateTime.SpecifyKind(DateTime.UnixEpoch.AddSeconds(unixEpoch), DateTimeKind.Unspecified);

    public static void InsertCalendarEvent(long unixEpochDate, string? eventType, int thirdPartyId, string? thirdPartyType, string eventName, string? purpose)
    {
        try
        {
            Db.Execute(
                "INSERT INTO CalendarEvents (eventDate, eventType, thirdPartyId, thirdPartyType, eventName, purpose) VALUES (?, ?, ?, ?, ?, ?)",
                unixEpochDate, eventType, thirdPartyId, thirdPartyType, eventName, purpose);
            Log.Info($"[CalendarUtility] Inserted calendar event: {eventName} on {UnixEpochToDateTime(unixEpochDate):d}");
        }
        catch (Exception e)
        {
            Log.Error("[CalendarUtility] Error inserting calendar event: " + e.Message);
        }
    }
}
