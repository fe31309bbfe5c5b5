namespace KEL;

/// <summary>Doors to <see cref="GameCalendar"/>.</summary>
public static class CalendarUtility
{
    public static long DateTimeToUnixEpoch(DateTime dateTime) => GameCalendar.Store(dateTime);

    public static DateTime UnixEpochToDateTime(long unixEpoch) => GameCalendar.Read(unixEpoch);

    public static void InsertCalendarEvent(long unixEpochDate, string? eventType, int thirdPartyId, string? thirdPartyType, string eventName, string? purpose)
    {
        try
        {
            GameCalendar.Book(GameCalendar.Read(unixEpochDate), new CalendarEvent
            {
                EventType = eventType, ThirdPartyID = thirdPartyId, ThirdPartyType = thirdPartyType, EventName = eventName, Purpose = purpose
            });
            Log.Info($"[CalendarUtility] Inserted calendar event: {eventName} on {GameCalendar.Read(unixEpochDate):d}");
        }
        catch (Exception e)
        {
            Log.Error("[CalendarUtility] Error inserting calendar event: " + e.Message);
        }
    }
}
