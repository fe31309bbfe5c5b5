/*
 * Lets the player pick one day in a popup and hands it to a callback. Created builds the calendar,
 * texts and buttons; Show stores the callback, applies the weekday filter and opens the popup. A
 * pressed cell reaches SelectDay through DayClicked, which unlocks Confirm. Confirming passes the
 * day on and closes, unless something is booked on it.
 */
namespace KEL;

/// <summary>Asks the legacy screens' questions for a day.</summary>
[PopupTemplate("CalendarModal")]
public sealed class CalendarScreen : SceneComponent
{
    private Action<DateTime>? onDateSelected;

    public CustomCalendar calendar { get; private set; } = null!;

    /// <summary>Only <see cref="filterDay"/> can be picked.</summary>
    public bool enableDayFilter { get; set; } = true;

    public DayOfWeek filterDay { get; set; } = DayOfWeek.Friday;

    /// <summary>What is booked on the day that was pressed.</summary>
    public UiText eventNameDisplay { get; private set; } = null!;

    public UiText SelectedDateDisplay { get; private set; } = null!;
    public UiButton Confirm { get; private set; } = null!;
    public UiButton Cancel { get; private set; } = null!;

    public void Show(Action<DateTime> callback)
    {
        onDateSelected = callback;
        // Must come before RefreshCalendar, which reads the filter only while it builds the cells.
        calendar.Filter = enableDayFilter ? filterDay : null;
        SelectedDateDisplay.Text = CustomCalendar.HintFor(calendar.Filter);
        calendar.RefreshCalendar();
        Object.Get<UiPopup>()?.Show();
    }

    protected override void Created()
    {
        calendar = new UiElement(nameof(calendar), Object).Add<CustomCalendar>();
        calendar.DayClicked.Add(SelectDay);
        eventNameDisplay = new UiText(nameof(eventNameDisplay), Object);
        SelectedDateDisplay = new UiText(nameof(SelectedDateDisplay), Object);
        Cancel = Object.AddButton(nameof(Cancel), "Cancel", Hide);
        Confirm = Object.AddButton(nameof(Confirm), "Choose", OnConfirmButtonPressed);
        Confirm.Enabled = false;
    }

    private void SelectDay(CalendarCell day)
    {
        calendar.Pick(day);
        eventNameDisplay.Text = day.EventName;
        SelectedDateDisplay.Text = "You selected: " + GameCalendar.Text(day.Date);
        Confirm.Enabled = true;
    }

    private void OnConfirmButtonPressed()
    {
        if (calendar.Picked is not { } date)
            return;
        // SelectDay put the day's EventName here, empty for a free day, so the text doubles as the
        // booked check. The popup stays open for another choice.
        if (eventNameDisplay.Text != "")
        {
            UIMaster.ShowPopupNoPause("Not Available", "Date already has an event scheduled");
            return;
        }
        // The callback runs before the popup is left.
        onDateSelected?.Invoke(date);
        Hide();
    }

    private void Hide() => Shell.Leave(this);
}
