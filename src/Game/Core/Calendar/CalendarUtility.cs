/*
 * Lets callers that hold dates as seconds since 1970 book a day in GameCalendar, and turns a
 * failure into a logged false instead of an exception.
 */
namespace KEL;

/// <summary>Doors to <see cref="GameCalendar"/>.</summary>
public static class CalendarUtility
{
    public static long DateTimeToUnixEpoch(DateTime dateTime) => GameCalendar.ToSeconds(dateTime);

    /// <returns>Whether it stands in the calendar now.</returns>
    public static bool InsertCalendarEvent(long unixEpochDate, string? eventType, int thirdPartyId, string? thirdPartyType, string eventName, string? purpose)
    {
        try
        {
            // Book turns the date back into the same seconds: 86400 becomes 2 January 1970 and is
            // stored as 86400. Seconds beyond DateTime's range throw here and so end in false.
            GameCalendar.Book(GameCalendar.FromSeconds(unixEpochDate), new CalendarEvent
            {
                EventType = eventType, ThirdPartyID = thirdPartyId, ThirdPartyType = thirdPartyType, EventName = eventName, Purpose = purpose
            });
            Log.Info($"[CalendarUtility] Inserted calendar event: {eventName} on {GameCalendar.FromSeconds(unixEpochDate):d}");
            return true;
        }
        catch (Exception e)
        {
            Log.Fault("[CalendarUtility] Error inserting calendar event", e);
            return false;
        }
    }
}
