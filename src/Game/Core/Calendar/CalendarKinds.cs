namespace KEL;

/// <summary>What happens on the day of a <c>CalendarEvents</c> row. A row whose kind nobody has declared only stands in the calendar.</summary>
public static class CalendarKinds
{
    private static readonly Dictionary<string, Action<CalendarEvent>> kinds = [];
    private static readonly HashSet<string> notes = [];

    /// <summary>Declares, in a feature's <see cref="Feature.Join"/>, what the rows of a kind do when their day has come.</summary>
    /// <param name="kind">The row's <c>EventType</c>, or its <c>ThirdPartyType</c> where types are many, as with appearances in the media.</param>
    public static void OnDay(string kind, Action<CalendarEvent> happen) => kinds.Add(kind, happen);

    /// <summary>Rows of these types only tell of a day, which stays free for bookings.</summary>
    public static void LeaveDayFree(params string[] types) => notes.UnionWith(types);

    internal static bool TakesDay(CalendarEvent row) => !notes.Contains(row.EventType ?? "");

    internal static Action<CalendarEvent>? Find(CalendarEvent row) =>
        kinds.GetValueOrDefault(row.EventType ?? "") ?? kinds.GetValueOrDefault(row.ThirdPartyType ?? "");
}
