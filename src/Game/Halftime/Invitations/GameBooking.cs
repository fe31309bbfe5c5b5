using static KEL.BigGame;

namespace KEL;

/// <summary>The day of the game in the player's calendar, and what else stands there.</summary>
internal static class GameBooking
{
    private const string OnStage = "Halftime Show", InTheAudience = "Seat at the Game";

    /// <summary>Once for each role that was taken.</summary>
    public static void Book(int inviteRowId, InviteRole? role)
    {
        if (GameHistory.OfInvite(inviteRowId) is not { } history)
        {
            Warn($"Could not add calendar event; no history row found for invite {inviteRowId}.");
            return;
        }
        role ??= InviteRole.Named(history.Role);
        var date = DateOf(history.GameWeek, history.GameYear, history.GameDay, history.EventDateIso);
        Db.Execute("DELETE FROM CalendarEvents WHERE EventType = ? AND ThirdPartyID = ? AND ThirdPartyType = ?", EventPack, history.HistoryID, role.Name);
        GameCalendar.Book(date, new CalendarEvent
        {
            EventType = EventPack, ThirdPartyID = history.HistoryID, ThirdPartyType = role.Name,
            EventName = role.CalendarName, Purpose = "Booked as " + role.Name
        });
        Tell($"Calendar event booked: {role.CalendarName} ({role.Name}) on {date:yyyy-MM-dd} history={history.HistoryID}");
    }

    public static DateTime DateOf(int week, int year, int day, string? eventDateIso) =>
        StoredDate.Read(eventDateIso)?.Date ?? GameCalendar.DateOf(week, year, day);

    public static IEnumerable<Promise> Promised(DateTime from, DateTime to) =>
        GameCalendar.Booked(from, to).Where(row => row.EventType == EventPack).Select(row =>
        {
            var (day, isVisit) = (GameCalendar.FromSeconds(row.EventDate), row.ThirdPartyType == InviteRole.Attendee.Name);
            return new Promise(isVisit ? InTheAudience : OnStage, row.EventName, day, day) { IsBrief = isVisit, IsEvening = true };
        });

    /// <summary>What keeps the player from being on the game's stage; none when they are free.</summary>
    public static Promise? PromisedElsewhere(int gameYear) =>
        DayIn(gameYear) is var day
            ? Promises.Between(day, day).Find(promise => (promise.IsEvening || !promise.IsBrief) && promise.Kind is not (OnStage or InTheAudience)) : null;

    /// <summary>A headliner stays free for the show. One that should have been by now takes place as soon as a week ends, and holds nobody up.</summary>
    public static int? WeeksUntilShow() =>
        ShowPreparation.Active is { } show && GameCalendar.WeeksUntil(DayIn(show.GameYear)) is >= 0 and var weeks ? weeks + 1 : null;
}
