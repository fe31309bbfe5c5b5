namespace KEL;

/// <summary>Who counts on the player, the earliest first: for an hour only in the next weeks, for days as soon as it is booked.</summary>
public sealed class PromisedDays(SceneObject home) : UiElement("Promised", home)
{
    private const int DaysAhead = 28, Most = 3;

    public IReadOnlyList<PromisedDay> Days { get; private set => Change(ref field, value); } = [];

    public void Refresh()
    {
        var today = GameCalendar.Today;
        var ahead = Promises.Between(today, today.AddYears(1))
            .FindAll(promise => promise.From >= today && (!promise.IsBrief || promise.From < today.AddDays(DaysAhead)));
        // The manager's calendar has every interview, but neither tours nor camps.
        var shown = ahead.OrderBy(promise => promise is { IsBrief: true, IsEvening: false }).Take(Most).OrderBy(promise => promise.From).ToList();
        Days = [.. shown.Select((promise, i) => new PromisedDay(promise, i > 0 && shown[i - 1].From == promise.From))];
        Active = Days.Count > 0;
    }
}

/// <param name="IsSameDay">The promise begins when the one before it does.</param>
public sealed record PromisedDay(Promise Promise, bool IsSameDay)
{
    public string Day => IsSameDay ? "Same day" : GameCalendar.ShortText(Promise.From);
    public string Name => Promise.Title;

    /// <summary>Empty where the name tells.</summary>
    public string Kind => Promise.Title.Contains(Promise.Kind, StringComparison.OrdinalIgnoreCase) ? "" : Promise.Kind;
}
