/*
 * Lists the other acts and narrows them by a search text. LoadArtists reads all rows once into
 * allArtists, and ApplyFilters derives the shown Artists from that list, so typing doesn't query
 * the database. Known, HasArtists and IsEmpty are computed from Artists and have to be announced
 * by hand whenever it changes. Opening an act passes on only its name, and the profile loads the
 * rest itself.
 */
namespace KEL;

/// <summary>Every other act of the world, to be searched and looked at.</summary>
public sealed class OtherArtistsDirectoryViewModel : ViewModelBase
{
    /// <summary>
    /// The unfiltered list. Each search starts from it again, so a shorter search text brings acts
    /// back.
    /// </summary>
    private IReadOnlyList<OtherArtistDirectoryItemViewModel> allArtists = [];

    public OtherArtistsDirectoryViewModel()
    {
        BackCommand = new DelegateCommand(() => Shell.Leave(this));
        RefreshCommand = new DelegateCommand(LoadArtists);
        OpenArtistCommand = new DelegateCommand<OtherArtistDirectoryItemViewModel>(artist => Shell.Open(new PublicArtistProfileViewModel(artist.Name)));
        LoadArtists();
    }

    /// <summary>The acts that the search leaves.</summary>
    public IReadOnlyList<OtherArtistDirectoryItemViewModel> Artists { get; private set => SetProperty(ref field, value); } = [];

    /// <summary>The best known of them.</summary>
    public IReadOnlyList<string> Known => [.. Artists.OrderByDescending(artist => artist.Popularity).Take(5).Select(artist => artist.Name)];

    public string SearchText
    {
        get;
        set
        {
            // Null becomes "", so ApplyFilters can trim the text without a check.
            if (SetProperty(ref field, value ?? ""))
                ApplyFilters();
        }
    } = "";

    public bool HasArtists => Artists.Count > 0;
    /// <summary>
    /// A failed load also leaves no artists, but isn't reported as an empty world.
    /// </summary>
    public bool IsEmpty => !HasArtists && !HasFailed;
    public bool HasFailed { get; private set => SetProperty(ref field, value); }

    public DelegateCommand BackCommand { get; }
    public DelegateCommand RefreshCommand { get; }
    public DelegateCommand<OtherArtistDirectoryItemViewModel> OpenArtistCommand { get; }

    private void LoadArtists()
    {
        // Both values are assigned together after the query, so a failure in it changes neither
        // before the catch sets them.
        try
        {
            (allArtists, HasFailed) = (RivalRow.All().ConvertAll(row => new OtherArtistDirectoryItemViewModel(row)), false);
        }
        catch (DatabaseException failure)
        {
            Log.Error("[OtherArtistsDirectoryViewModel] Failed to load artists: " + failure.Message);
            (allArtists, HasFailed) = ([], true);
        }
        // Runs after a failure too, to clear the shown list. HasFailed is already set by then, so
        // IsEmpty is announced with its right value.
        ApplyFilters();
    }

    private void ApplyFilters()
    {
        var search = SearchText.Trim();
        Artists = [.. allArtists.Where(artist => artist.Matches(search))];
        OnPropertyChanged(nameof(Known));
        OnPropertyChanged(nameof(HasArtists));
        OnPropertyChanged(nameof(IsEmpty));
    }
}

public sealed class OtherArtistDirectoryItemViewModel
{
    internal OtherArtistDirectoryItemViewModel(RivalRow row)
    {
        Name = row.Name;
        Genre = string.IsNullOrWhiteSpace(row.Genre) ? "Unknown" : row.Genre;
        LabelName = string.IsNullOrWhiteSpace(row.Company) ? "Independent" : row.Company;
        // Work comes before charts: an act on tour with a charting record shows "On Tour".
        // "Charting" appears only when FormatWorkStatus gives null.
        Status = RivalRow.FormatWorkStatus(row.WorkStatus) ?? (row.IsCharting ? "Charting" : "Active");
        LatestRelease = row.LatestTitle is null ? "No releases yet"
            : $"{(string.IsNullOrWhiteSpace(row.LatestFormat) ? "Release" : row.LatestFormat)}: {row.LatestTitle}";
        Popularity = row.Popularity;
    }

    public string Name { get; }
    public string Genre { get; }
    public string LabelName { get; }

    /// <summary>What the act is busy with, else whether it is on a chart this week.</summary>
    public string Status { get; }

    public string LatestRelease { get; }
    public float Popularity { get; }
    public string PopularityText => $"{Popularity:F0}% pop";

    /// <summary>Told where there is something to tell.</summary>
    public string? News => Status == "Active" ? null : Status;

    public string Detail => $"{Genre} • {LabelName}";

    /// <summary>
    /// One matching text is enough. Status is the shown wording, so "On Tour" is searched, not the
    /// stored "OnTour".
    /// </summary>
    public bool Matches(string search) => ((string[])[Name, Genre, LabelName, Status]).Any(text => text.Holds(search));
}
