/*
 * Lays out one month as a grid of cells and hands the day that is picked to a callback. Show
 * stores the callbacks and the weekday filter and goes to the month of today; SetMonth then builds
 * a fresh set of cells, and paging runs through it as well. A cell knows its day number but not
 * its month, so dates are worked out from _month, which must match the cells on show. Select marks
 * a cell and sets SelectedDate, which in turn enables ConfirmCommand.
 */
using System.Globalization;

namespace KEL;

/// <summary>One month of the game world, to pick a day from today on.</summary>
public sealed class CalendarPopupViewModel : ViewModelBase
{
    /// <summary>
    /// Six rows of seven. Five rows are too few for a month of 31 days that begins on a Saturday: 6
    /// blanks and 31 days take 37 cells.
    /// </summary>
    private const int Cells = 42;

    private readonly DateTime _today = UIMaster.ConvertToDateTime(GameManager.week, GameManager.year, GameManager.day);
    private DateTime _month;
    private DateTime? _selectedDate;
    private DayOfWeek? _filterDay;
    private Action<DateTime>? _onDateSelected;
    private Action? _onCancel;

    public CalendarPopupViewModel()
    {
        PreviousMonthCommand = new DelegateCommand(() => Turn(-1));
        NextMonthCommand = new DelegateCommand(() => Turn(1));
        SelectDateCommand = new DelegateCommand<CalendarDay>(Select);
        // The forced SelectedDate!.Value relies on the HasSelectedDate condition beside it, so the
        // two must stay together.
        ConfirmCommand = new DelegateCommand(() => _onDateSelected?.Invoke(SelectedDate!.Value), () => HasSelectedDate);
        CancelCommand = new DelegateCommand(() => _onCancel?.Invoke());
        SetMonth(_today.Year, _today.Month);
    }

    public DelegateCommand PreviousMonthCommand { get; }
    public DelegateCommand NextMonthCommand { get; }
    public DelegateCommand<CalendarDay> SelectDateCommand { get; }
    public DelegateCommand ConfirmCommand { get; }
    public DelegateCommand CancelCommand { get; }

    /// <summary>Six weeks from Sunday to Saturday; days of other months are blank.</summary>
    public IReadOnlyList<CalendarDay> CalendarDays { get; private set => SetProperty(ref field, value); } = [];

    public string CurrentMonthYear => _month.ToString("MMMM yyyy", CultureInfo.InvariantCulture);
    public bool HasSelectedDate => SelectedDate is not null;
    public string Hint => HintFor(FilterDay);

    public DateTime? SelectedDate
    {
        get => _selectedDate;
        private set
        {
            if (!SetProperty(ref _selectedDate, value)) return;
            OnPropertyChanged(nameof(HasSelectedDate));
            ConfirmCommand.RaiseCanExecuteChanged();
        }
    }

    /// <summary>Only this weekday can be picked.</summary>
    public DayOfWeek? FilterDay
    {
        get => _filterDay;
        set
        {
            if (!SetProperty(ref _filterDay, value)) return;
            OnPropertyChanged(nameof(Hint));
            // Whether a day can be picked is fixed when its cell is made, so a new filter needs
            // new cells.
            SetMonth(_month.Year, _month.Month);
        }
    }

    public static string HintFor(DayOfWeek? filterDay) => filterDay is { } day ? $"Records come out on {day}s." : "Choose a day.";

    /// <summary>
    /// The assignments run from left to right, so a changed FilterDay rebuilds the old month while
    /// the old selection still stands. SetMonth must therefore come afterwards, when the filter is
    /// set and the selection is cleared.
    /// </summary>
    public void Show(Action<DateTime>? callback, DayOfWeek? filterDay, Action? onCancel)
    {
        (_onDateSelected, _onCancel, FilterDay, SelectedDate) = (callback, onCancel, filterDay, null);
        SetMonth(_today.Year, _today.Month);

        // The last days of a month may have nothing left to pick.
        if (!CalendarDays.Any(day => day.IsSelectable)) Turn(1);
    }

    public void SetMonth(int year, int month)
    {
        _month = new DateTime(year, month, 1);
        var blanks = (int)_month.DayOfWeek;
        // In a month that begins on a Wednesday, blanks is 3 and the range starts at -2. The
        // values -2, -1 and 0 become blank cells and day 1 lands in the fourth column.
        CalendarDays = [.. Enumerable.Range(1 - blanks, Cells).Select(day => day < 1 || day > DateTime.DaysInMonth(year, month) ? new CalendarDay(0, false, false) : Cell(day))];
        OnPropertyChanged(nameof(CurrentMonthYear));
    }

    public void SetSelectedDate(DateTime date)
    {
        SetMonth(date.Year, date.Month);
        // Blank cells have day 0 and can't match a date. A day that can't be picked still turns
        // the page to its month, but Select leaves the selection as it was.
        Select(CalendarDays.First(cell => cell.Day == date.Day));
    }

    private CalendarDay Cell(int day)
    {
        var date = _month.AddDays(day - 1);
        // The mark is taken from SelectedDate, so it comes back when the player pages away and
        // returns.
        return new CalendarDay(day, date >= _today && (FilterDay is null || date.DayOfWeek == FilterDay), date == _today) { IsSelected = date == SelectedDate };
    }

    private void Turn(int months)
    {
        var month = _month.AddMonths(months);
        SetMonth(month.Year, month.Month);
    }

    private void Select(CalendarDay cell)
    {
        if (!cell.IsSelectable) return;
        // Goes through the whole month, so that the former mark is cleared in the same pass.
        foreach (var other in CalendarDays) other.IsSelected = other == cell;
        SelectedDate = _month.AddDays(cell.Day - 1);
    }
}

public sealed class CalendarDay(int day, bool isSelectable, bool isToday) : WizardRow
{
    private bool isSelected;

    /// <summary>0 for a blank cell.</summary>
    public int Day => day;

    public bool IsBlank => day == 0;
    public bool IsSelectable => isSelectable;
    public bool IsToday => isToday;
    public bool IsSelected { get => isSelected; set => Set(ref isSelected, value); }
}
