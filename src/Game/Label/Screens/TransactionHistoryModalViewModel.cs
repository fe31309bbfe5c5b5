/*
 * Shows the label's transactions narrowed by act, kind, period and search text, with totals over
 * what remains. The chosen act decides which rows are read into allTransactions, while the other
 * three filters only sift that list in memory. Each change ends in ApplyFilters, which marks the
 * selected kind, rebuilds FilteredTransactions and notifies the view. The counts and amounts are
 * computed from the filtered list on each read.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>All that the label has earned and spent.</summary>
public sealed class TransactionHistoryModalViewModel : ViewModelBase
{
    private const string Everyone = "All acts", Always = "Any time", Month = "Last 4 weeks", Year = "This year";

    /// <summary>
    /// Read once per screen; it supplies both the names in Artists and the BandId by which Read
    /// finds an act's rows.
    /// </summary>
    private readonly List<Bands> acts = LabelBooks.Acts();
    private List<TransactionViewModel> allTransactions = TransactionViewModel.Read();
    private string searchText = "", selectedArtist = Everyone, selectedPeriod = Always;
    private TransactionFilterType kind;

    public TransactionHistoryModalViewModel()
    {
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
        ClearFiltersCommand = new DelegateCommand(ClearFilters);
        // The choices stand in the order of the enum's values, because ApplyFilters compares a
        // choice's index with the number of the selected kind.
        Filters = [.. Enum.GetValues<TransactionFilterType>()
            .Select(type => new LabelChoice(type == TransactionFilterType.ArtistPayments ? "Artists" : type.ToString(), _ => Choose(type)))];
        Artists = [Everyone, .. acts.Select(one => one.name)];
        // Has to come after Filters is set, since ApplyFilters walks through that list.
        ApplyFilters();
    }

    public ICommand CloseCommand { get; }
    public ICommand ClearFiltersCommand { get; }
    public IReadOnlyList<LabelChoice> Filters { get; }
    public IReadOnlyList<string> Artists { get; }
    public IReadOnlyList<string> Periods { get; } = [Always, Month, Year];
    public IReadOnlyList<TransactionViewModel> FilteredTransactions { get; private set; } = [];

    public string SearchText
    {
        get => searchText;
        set
        {
            if (SetProperty(ref searchText, value))
                ApplyFilters();
        }
    }

    public string SelectedArtist
    {
        get => selectedArtist;
        set
        {
            if (!SetProperty(ref selectedArtist, value))
                return;
            // SetProperty has already stored the new name, which Read uses to pick the act. "All
            // acts" matches no act and so reads the whole label's rows.
            allTransactions = Read();
            ApplyFilters();
        }
    }

    public string SelectedPeriod
    {
        get => selectedPeriod;
        set
        {
            if (SetProperty(ref selectedPeriod, value))
                ApplyFilters();
        }
    }

    /// <summary>
    /// Judges the rows read for the selected act, before the other filters, so an act without
    /// transactions counts as empty and not as nothing found.
    /// </summary>
    public bool IsEmpty => allTransactions.Count == 0;
    public bool IsNothingFound => !IsEmpty && FilteredTransactions.Count == 0;
    public string TransactionCount => $"{FilteredTransactions.Count:N0}";
    public string TotalAmount => TransactionViewModel.Signed(FilteredTransactions.Sum(row => row.Amount));
    /// <summary>
    /// Average throws on an empty sequence of decimals, hence the separate case. Rows of +300 and
    /// -100 average to +100.
    /// </summary>
    public string AverageAmount => FilteredTransactions.Count == 0 ? "$0" : TransactionViewModel.Signed(FilteredTransactions.Average(row => row.Amount));

    /// <summary>
    /// The default date means no limit. On 29 March the last four weeks begin on 1 March, and that
    /// day is included.
    /// </summary>
    private DateTime StartDate => selectedPeriod switch
    {
        Month => GameCalendar.Today.AddDays(-28),
        Year => new DateTime(GameCalendar.Today.Year, 1, 1),
        _ => default
    };

    /// <summary>Of an act all that concerns it, and its part of what concerns several.</summary>
    private List<TransactionViewModel> Read() => acts.Find(one => one.name == selectedArtist) is { } act
        ? LabelBooks.Of(act.BandId).ConvertAll(row => new TransactionViewModel(row)) : TransactionViewModel.Read();

    private void Choose(TransactionFilterType type)
    {
        kind = type;
        ApplyFilters();
    }

    /// <summary>
    /// Sets the fields directly instead of the properties, so that the rows are read and filtered
    /// once and not after each reset. The reset must precede Read, which depends on the selected
    /// act.
    /// </summary>
    private void ClearFilters()
    {
        (searchText, selectedArtist, selectedPeriod, kind) = ("", Everyone, Always, TransactionFilterType.All);
        allTransactions = Read();
        ApplyFilters();
    }

    private void ApplyFilters()
    {
        for (var i = 0; i < Filters.Count; i++)
            Filters[i].IsSelected = i == (int)kind;
        var start = StartDate;
        // A row without a date fails the comparison with any start, so it appears only while no
        // period is chosen.
        FilteredTransactions = allTransactions.FindAll(row => row.IsOf(kind) && row.Matches(searchText.Trim()) && (start == default || row.Date >= start));
        OnPropertyChanged("");
    }
}
