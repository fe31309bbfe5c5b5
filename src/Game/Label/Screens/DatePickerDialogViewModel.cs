namespace KEL;

/// <summary>The day from which a record can come out: after the weeks that its format needs, within a year.</summary>
public sealed class DatePickerDialogViewModel : CalendarPopupViewModel
{
    public DatePickerDialogViewModel(DateTime chosen, int minimumWeeks, Action<DateTime> onDateSelected)
    {
        Title = "Select Release Date";
        First = GameCalendar.FridayFrom(GameCalendar.Today.AddDays(Math.Max(1, 7 * minimumWeeks)));
        Last = GameCalendar.Today.AddYears(1);
        Hint = $"Minimum {minimumWeeks} week wait period. Records come out on Fridays.";
        Show(date =>
        {
            Shell.Leave(this);
            onDateSelected(date);
        }, DayOfWeek.Friday, () => Shell.Leave(this));
        SetSelectedDate(chosen >= First && chosen <= Last ? chosen : First);
    }
}
