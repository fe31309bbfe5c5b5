/*
 * Lets the player page through months and pick one day, which goes to the callback given to Show.
 * Show resets the state and SetMonth builds new cells for one month; Cell decides for each day
 * whether it can be picked, from First, Last and FilterDay. A click runs Select, which moves the
 * mark and sets SelectedDate, and that in turn enables ConfirmCommand. The cells are a snapshot,
 * so a change to the filter or the month has to go through SetMonth again.
 */
namespace KEL;

/// <summary>One month of the game world, to pick a day from today on.</summary>
public class CalendarPopupViewModel : ViewModelBase, IDialog
{
    /// <summary>
    /// Five weeks would not do: a month of 31 days that starts on a Saturday needs 6 blanks + 31
    /// days = 37 cells.
    /// </summary>
    private const int Cells = 42;

    private readonly DateTime today = GameCalendar.Today;
    private DateTime month;
    private DateTime? selectedDate;
    private DayOfWeek? filterDay;
    private Action<DateTime>? onDateSelected;
    private Action? onCancel;

    public CalendarPopupViewModel()
    {
        PreviousMonthCommand = new DelegateCommand(() => Turn(-1));
        NextMonthCommand = new DelegateCommand(() => Turn(1));
        SelectDateCommand = new DelegateCommand<CalendarDay>(Select);
        // The value is read without a null check, so this relies on the second lambda to keep the
        // command off until a day is selected.
        ConfirmCommand = new DelegateCommand(() => onDateSelected?.Invoke(SelectedDate!.Value), () => HasSelectedDate);
        CancelCommand = new DelegateCommand(() => onCancel?.Invoke());
        // First and Last still have their defaults here. Limits that a derived class sets show
        // only after the next SetMonth, which Show runs.
        SetMonth(today.Year, today.Month);
    }

    public DelegateCommand PreviousMonthCommand { get; }
    public DelegateCommand NextMonthCommand { get; }
    public DelegateCommand<CalendarDay> SelectDateCommand { get; }
    public DelegateCommand ConfirmCommand { get; }
    public DelegateCommand CancelCommand { get; }

    /// <summary>Six weeks from Sunday to Saturday; days of other months are blank.</summary>
    public IReadOnlyList<CalendarDay> CalendarDays { get; private set => SetProperty(ref field, value); } = [];

    public string Title { get; protected init; } = "Release date";
    public string CurrentMonthYear => month.ToString("MMMM yyyy");
    public bool HasSelectedDate => SelectedDate is not null;
    /// <summary>
    /// A text set at creation wins; otherwise the hint follows FilterDay, whose setter reports the
    /// change.
    /// </summary>
    public string Hint { get => field ?? HintFor(FilterDay); protected init; }

    /// <summary>The days that can be picked, both included.</summary>
    protected DateTime First { get; init; } = GameCalendar.Today;
    protected DateTime Last { get; init; } = DateTime.MaxValue;

    public DateTime? SelectedDate
    {
        get => selectedDate;
        private set
        {
            if (!SetProperty(ref selectedDate, value))
                return;
            OnPropertyChanged(nameof(HasSelectedDate));
            ConfirmCommand.RaiseCanExecuteChanged();
        }
    }

    /// <summary>Only this weekday can be picked.</summary>
    public DayOfWeek? FilterDay
    {
        get => filterDay;
        set
        {
            if (!SetProperty(ref filterDay, value))
                return;
            OnPropertyChanged(nameof(Hint));
            SetMonth(month.Year, month.Month);
        }
    }

    public static string HintFor(DayOfWeek? filterDay) => CustomCalendar.HintFor(filterDay);

    public void Show(Action<DateTime>? callback, DayOfWeek? filterDay, Action? onCancel)
    {
        (onDateSelected, this.onCancel, FilterDay, SelectedDate) = (callback, onCancel, filterDay, null);
        // Needed even if FilterDay has just rebuilt the grid, as that happened before SelectedDate
        // was cleared, and perhaps for another month.
        SetMonth(today.Year, today.Month);

        // The last days of a month may have nothing left to pick.
        if (!CalendarDays.Any(day => day.IsSelectable))
            Turn(1);
    }

    public void SetMonth(int year, int month)
    {
        // Set before the cells are made, because Cell works out its dates from this field.
        this.month = new DateTime(year, month, 1);
        // Sunday counts as 0. A month that starts on a Wednesday has 3 blanks, so the range runs
        // from -2 to 39, and -2, -1 and 0 become blank cells.
        var blanks = (int)this.month.DayOfWeek;
        CalendarDays = [.. Enumerable.Range(1 - blanks, Cells)
            .Select(day => day < 1 || day > DateTime.DaysInMonth(year, month) ? new CalendarDay(0, false, false, false) : Cell(day))];
        OnPropertyChanged(nameof(CurrentMonthYear));
    }

    /// <summary>
    /// Select ignores a day that can't be picked: the month turns, but the earlier selection stays.
    /// </summary>
    public void SetSelectedDate(DateTime date)
    {
        SetMonth(date.Year, date.Month);
        Select(CalendarDays.First(cell => cell.Day == date.Day));
    }

    private CalendarDay Cell(int day)
    {
        var date = month.AddDays(day - 1);
        var canPick = date >= First && date <= Last && (FilterDay is null || date.DayOfWeek == FilterDay);
        return new CalendarDay(day, canPick, date == today, canPick && (FilterDay ?? DayOfWeek.Friday) == date.DayOfWeek) { IsSelected = date == SelectedDate };
    }

    private void Turn(int months)
    {
        var month = this.month.AddMonths(months);
        SetMonth(month.Year, month.Month);
    }

    /// <summary>
    /// The cell has to come from the grid now shown, since its date is its day number counted from
    /// the shown month.
    /// </summary>
    private void Select(CalendarDay cell)
    {
        if (!cell.IsSelectable)
            return;
        foreach (var other in CalendarDays)
            other.IsSelected = other == cell;
        SelectedDate = month.AddDays(cell.Day - 1);
    }
}

/// <param name="isMarked">Records come out on it.</param>
public sealed class CalendarDay(int day, bool isSelectable, bool isToday, bool isMarked) : Observable
{
    private bool isSelected;

    /// <summary>0 for a blank cell.</summary>
    public int Day => day;

    public bool IsBlank => day == 0;
    public bool IsSelectable => isSelectable;
    public bool IsToday => isToday;
    public bool IsMarked => isMarked;
    public bool IsSelected { get => isSelected; set => Change(ref isSelected, value); }
}
