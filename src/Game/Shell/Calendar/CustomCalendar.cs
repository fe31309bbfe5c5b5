namespace KEL;

/// <summary>A month of the game world as a grid, with what is booked on its days.</summary>
public sealed class CustomCalendar : SceneComponent
{
    private readonly DateTime today = GameCalendar.Today;
    private DateTime month;
    private DateTime earliest;

    public UiText monthText { get; private set; } = null!;

    /// <summary>Holds a <see cref="CalendarCell"/> for each day, from the Sunday before the first on; those before it are blank.</summary>
    public UiElement calendarGrid { get; private set; } = null!;

    /// <summary>Only this weekday can be picked.</summary>
    public DayOfWeek? Filter { get; set; }

    /// <summary>Stays marked while other months are shown.</summary>
    public DateTime? Picked { get; set; }

    /// <summary>Every day can be pressed, also one that is over: there is nothing to choose, only to look at.</summary>
    public bool IsForReading { get; set; }

    /// <summary>The days of the shown month.</summary>
    public IEnumerable<CalendarCell> Days => calendarGrid.Children.OfType<CalendarCell>().Where(cell => !cell.IsBlank);

    /// <summary>The days of a month have been laid out; who knows more of them says so now.</summary>
    public UiEvent Refreshed { get; } = new();

    /// <summary>A day was pressed.</summary>
    public UiEvent<CalendarCell> DayClicked { get; } = new();

    /// <summary>What stands above it, for whoever may pick only this weekday.</summary>
    internal static string HintFor(DayOfWeek? filterDay) => filterDay is { } day ? $"Records come out on {day}s." : "Choose a day.";

    /// <summary>Shows the month of the first date that can be picked.</summary>
    public void SetStartDate(DateTime date)
    {
        (month, earliest) = (new DateTime(date.Year, date.Month, 1), date);
        RefreshCalendar();
    }

    public void RefreshCalendar()
    {
        monthText.Text = month.ToString("MMMM yyyy");
        var booked = GetBookedDates();
        foreach (var cell in calendarGrid.Children)
            cell.DestroyNow();
        for (var blank = 0; blank < (int)month.DayOfWeek; blank++)
            _ = new CalendarCell(null, calendarGrid) { Enabled = false };
        for (var date = month; date.Month == month.Month; date = date.AddDays(1))
        {
            var cell = new CalendarCell(date, calendarGrid)
            {
                EventName = booked.FindLast(booking => GameCalendar.FromSeconds(booking.EventDate).Date == date)?.EventName ?? "",
                IsPicked = date == Picked,
                IsToday = date == today
            };
            if (cell.IsBooked)
                cell.MarkColor = Tone.Bad;
            if (!IsForReading)
                cell.Offer(date >= today && date >= earliest && (Filter is null || date.DayOfWeek == Filter));
            cell.Clicked.Add(() => DayClicked.Raise(cell));
        }
        Refreshed.Raise();
    }

    /// <summary>Marks a day, and no other.</summary>
    public void Pick(CalendarCell day)
    {
        Picked = day.Date;
        foreach (var cell in Days)
            cell.IsPicked = cell == day;
    }

    public void ShowMonthOf(DateTime date)
    {
        month = new DateTime(date.Year, date.Month, 1);
        RefreshCalendar();
    }

    public void NextMonth() => Turn(1);

    /// <summary>Not into the past, unless there is something to read.</summary>
    public void PreviousMonth()
    {
        if (IsForReading || month > today)
            Turn(-1);
    }

    /// <summary>What is booked in the shown month.</summary>
    public List<CalendarEvent> GetBookedDates() => GameCalendar.Booked(month, month.AddMonths(1).AddDays(-1)).FindAll(CalendarKinds.TakesDay);

    protected override void Created()
    {
        monthText = new UiText(nameof(monthText), Object);
        calendarGrid = new UiElement(nameof(calendarGrid), Object);
        SetStartDate(today);
    }

    private void Turn(int months)
    {
        month = month.AddMonths(months);
        RefreshCalendar();
    }
}

/// <param name="date">None for a blank cell.</param>
public sealed class CalendarCell(DateTime? date, SceneObject grid) : UiButton("Day", grid)
{
    public DateTime Date => date ?? default;
    public bool IsBlank => date is null;
    public int Day => Date.Day;

    /// <summary>What is booked on the day; empty for nothing.</summary>
    public string EventName { get; init; } = "";

    public bool IsBooked => EventName != "";
    public bool IsToday { get; init; }
    public bool IsPicked { get; set => Change(ref field, value); }

    /// <summary>The day can be chosen, not only looked at.</summary>
    public bool IsOffered { get; private set => Change(ref field, value); }

    /// <summary>What the day is good for, where the calendar's owner says it.</summary>
    public string Caption { get; set => Change(ref field, value); } = "";

    /// <summary>The colour of the mark below the day's number; none without a mark.</summary>
    public string MarkColor { get; set => Change(ref field, value); } = "";

    public void Offer(bool isOffered) => Enabled = IsOffered = isOffered;
}
