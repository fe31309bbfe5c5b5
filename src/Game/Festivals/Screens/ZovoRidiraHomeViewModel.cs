/*
 * Builds the festival home page from the active festivals of the catalogue and the unfinished
 * editions in the game's database. Load joins the two by FestivalID and makes three lists of
 * cards, featured, upcoming and all, where each card pairs a festival with an edition or with
 * none. Tapping a card opens the page of its edition, or that of the festival when it has none.
 */
namespace KEL;

/// <summary>A festival's card: its next edition, or a certain one.</summary>
/// <param name="lineup">Whose names are on the poster; a small one does without.</param>
public sealed class FestivalViewModel(Festival festival, FestivalInstance? edition, IReadOnlyList<FestivalLineupInstance> lineup)
{
    public string FestivalName => festival.FestivalName;
    public string Location => festival.Where;
    public string Date => edition is null ? "TBA" : StoredDate.Show(edition.StartDate);
    public FestivalBill Bill { get; } = FestivalBill.Of(festival, edition, lineup);

    public DelegateCommand FestivalTappedCommand => new(() =>
    {
        if (edition is null)
            XamlManager.NavigateToZovoRidiraFestival(festival.FestivalID);
        else
            XamlManager.NavigateToZovoRidiraEdition(edition.InstanceID);
    });
}

/// <summary>The festivals of the world: a few great ones, the next ones, and all.</summary>
public sealed class ZovoRidiraHomeViewModel : ViewModelBase
{
    private const int Great = 70, MostUpcoming = 10;

    public ZovoRidiraHomeViewModel()
    {
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        OpenProfileCommand = new DelegateCommand(XamlManager.NavigateToZovoRidiraProfile);
        Load();
    }

    /// <summary>Two or three of the most prestigious ones, others at each visit.</summary>
    public IReadOnlyList<FestivalViewModel> FeaturedFestivals { get; private set; } = [];

    public IReadOnlyList<FestivalViewModel> UpcomingFestivals { get; private set; } = [];
    public IReadOnlyList<FestivalViewModel> AllFestivals { get; private set; } = [];
    public bool IsEmpty => AllFestivals.Count == 0;
    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand OpenProfileCommand { get; }

    private void Load()
    {
        var festivals = Catalogue.Query<Festival>("SELECT * FROM Festivals WHERE IsActive = 1 ORDER BY FestivalName")
            .ToDictionary(festival => festival.FestivalID);
        // An edition of an inactive festival is dropped here, because the lookup for the upcoming
        // cards below would throw without its festival.
        var editions = Db.Query<FestivalInstance>("SELECT * FROM FestivalInstances WHERE IsCompleted = 0 AND EndDate >= ? ORDER BY StartDate", StoredDate.Today)
            .FindAll(edition => festivals.ContainsKey(edition.FestivalID));
        // Relies on the query's order by StartDate: grouping keeps it, so First is the earliest
        // edition of each festival.
        var next = editions.GroupBy(edition => edition.FestivalID).ToDictionary(festival => festival.Key, festival => festival.First());
        AllFestivals = [.. festivals.Values.Select(festival => CardOf(festival, next.GetValueOrDefault(festival.FestivalID)))];
        // Takes editions, not festivals, so one with two planned editions can appear twice.
        UpcomingFestivals = [.. editions.Take(MostUpcoming).Select(edition => CardOf(festivals[edition.FestivalID], edition))];
        // Sorting by a random number shuffles the candidates before the first few are taken; fewer
        // are shown when not enough reach the prestige limit.
        FeaturedFestivals =
        [
            .. festivals.Values.Where(festival => festival.Prestige >= Great).OrderBy(_ => Rand.Real(0, 1)).Take(Rand.Int(2, 4))
                .Select(festival => CardOf(festival, next.GetValueOrDefault(festival.FestivalID), hasNames: true))
        ];

        // The lineup is read only for featured cards with an edition, which spares a query for
        // each card in the longer lists.
        static FestivalViewModel CardOf(Festival festival, FestivalInstance? edition, bool hasNames = false) =>
            new(festival, edition, hasNames && edition is not null ? FestivalDatabaseHelper.GetLineup(edition.InstanceID) : []);
    }
}
