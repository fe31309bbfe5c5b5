/*
 * Holds the contacts screen's list, filter, search, order and selection. LoadContacts reads the
 * four kinds through ContactRow, makes an item of each row with Show, settles which managers can
 * be hired and ends in ApplyFilter. ApplyFilter rebuilds Contacts, chooses the selection again and
 * announces the computed properties; changes to the search, order or filter lead there, too. A
 * load makes new item objects, so the selection is carried over by kind and ID, not by reference.
 * Selecting a contact also sets SelectedGenreForChange, whose setter can write to the database.
 */
namespace KEL;

/// <summary>The player's contacts: managers, producers, songwriters and acts, found by kind and by search, and one of them in front.</summary>
public sealed partial class RelationshipsViewModel : ViewModelBase
{
    private const string ByName = "By name", ByGenre = "By genre", Closest = "Closest", Distant = "Distant";

    /// <summary>
    /// May be null; the toasts are then left out.
    /// </summary>
    private readonly MainViewModel? main;
    /// <summary>
    /// All that was loaded, whatever the filter and search. Each load replaces the list and its
    /// items, so an item kept from before no longer belongs to it.
    /// </summary>
    private List<ContactItemViewModel> allContacts = [];
    /// <summary>
    /// Null stands for all kinds.
    /// </summary>
    private ContactType? currentFilter;

    public RelationshipsViewModel(MainViewModel? main)
    {
        this.main = main;
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        ClearSearchCommand = new DelegateCommand(() => SearchText = "");
        ClearTypeFilterCommand = new DelegateCommand(() => SetFilter(null));
        FilterByTypeCommand = new DelegateCommand(FilterByType);
        ViewDetailsCommand = new DelegateCommand<ContactItemViewModel>(OpenContactDetails);
        CloseDetailsCommand = new DelegateCommand(() => IsDetailsPanelVisible = false);
        ViewTeamsCommand = new DelegateCommand(() => Shell.Open(new TeamsViewModel(main)));
        FindManagerCommand = new DelegateCommand(FindManager);
        HireFireCommand = new DelegateCommand<ContactItemViewModel>(HireFireContact);
        ToggleFavoriteCommand = new DelegateCommand<ContactItemViewModel>(ToggleFavorite);
        DeleteContactCommand = new DelegateCommand<ContactItemViewModel>(AskToDelete);
        ContactSelectedContactCommand = new DelegateCommand<ContactItemViewModel>(ReachOut);
        // The initial values of SearchText and Order go straight into their backing fields, so
        // this is the first time that ApplyFilter runs.
        LoadContacts();
    }

    public string SearchText
    {
        get;
        set
        {
            // Null becomes empty, because ApplyFilter trims the text without a check. The same
            // text again doesn't filter anew.
            if (SetProperty(ref field, value ?? ""))
                ApplyFilter();
        }
    } = "";

    /// <summary>
    /// "By kind" needs no constant: Ordered lets it fall through to the order of loading, which is
    /// managers, songwriters, producers, then acts.
    /// </summary>
    public static IReadOnlyList<string> Orders { get; } = ["By kind", ByName, ByGenre, Closest, Distant];

    /// <summary>One of <see cref="Orders"/>.</summary>
    public string Order
    {
        get;
        set
        {
            if (SetProperty(ref field, value ?? Orders[0]))
                ApplyFilter();
        }
    } = Orders[0];

    /// <summary>The contacts that the filter and the search leave.</summary>
    public IReadOnlyList<ContactItemViewModel> Contacts { get; private set => SetProperty(ref field, value); } = [];

    /// <summary>
    /// The counts are taken from all contacts, so neither the filter nor the search changes them.
    /// </summary>
    public int TotalCount => allContacts.Count;
    public int ManagersCount => CountOf(ContactType.Manager);
    public int ProducersCount => CountOf(ContactType.Producer);
    public int SongwritersCount => CountOf(ContactType.Songwriter);
    public int ArtistsCount => CountOf(ContactType.Artist);

    public bool IsAllFilterSelected => currentFilter is null;
    public bool IsManagersFilterSelected => currentFilter is ContactType.Manager;
    public bool IsProducersFilterSelected => currentFilter is ContactType.Producer;
    public bool IsSongwritersFilterSelected => currentFilter is ContactType.Songwriter;
    public bool IsArtistsFilterSelected => currentFilter is ContactType.Artist;

    /// <summary>How much of the address book is used, of the kinds that it has only so much room for.</summary>
    public string RoomText => currentFilter switch
    {
        ContactType.Songwriter => $"You know {SongwritersCount} songwriter(s), and can know up to {ContactLimitHelper.GetSongwriterLimit()}.".WithPlurals(),
        ContactType.Producer => $"You know {ProducersCount} producer(s), and can know up to {ContactLimitHelper.GetProducerLimit()}.".WithPlurals(),
        _ => ""
    };

    public string WhereToMeet => SearchText != "" ? "" : currentFilter switch
    {
        ContactType.Producer => "You run into producers by chance, as the weeks pass.",
        ContactType.Songwriter => "You can meet songwriters in weeks of writing, and at songwriting camps.",
        _ => ""
    };

    /// <summary>
    /// Differs from KnowsNobody: a search without a match makes this true, while KnowsNobody needs
    /// the whole address book to be empty.
    /// </summary>
    public bool IsEmpty => Contacts.Count == 0;

    /// <summary>The contacts, and above them the way to a manager while there is one to be found.</summary>
    public IReadOnlyList<object> Rows => CanFindManager && !KnowsNobody ? [new ManagerSearch(FindManagerCommand, ManagerToFind), .. Contacts] : Contacts;
    public bool KnowsNobody => TotalCount == 0;

    /// <summary>
    /// The pattern takes "null or Manager" together, so the empty search and the level to find are
    /// required under both filters.
    /// </summary>
    public bool CanFindManager => currentFilter is null or ContactType.Manager && SearchText == "" && ManagerHiring.LevelToFind is not null;

    /// <summary>What the player reads before meeting anybody, or after removing everybody.</summary>
    public string WhoIsMissing => ManagerHiring.Silence
        ?? (AchievementManager.playerStats.IsOnStage ? "A manager gets you into the papers and onto the radio." : "Everybody you meet ends up here.");

    /// <summary>Who would answer.</summary>
    private static string ManagerToFind => ManagerHiring.Silence ?? (ManagerHiring.LevelToFind is > 1 and var level
        ? $"Level {level} managers {(level < 3 ? "do tasks for you" : TeamsViewModel.NeedsManager ? "also handle teams and campaigns" : "also handle campaigns")}. They cost {UIMaster.Dollars(ManagerGenerator.LeastPay(level))} or more every four weeks"
        : "Beginners charge less than others");

    /// <summary>A narrow window shows the details in place of the list.</summary>
    public bool IsDetailsPanelVisible { get; private set => SetProperty(ref field, value); }

    /// <summary>Whom the details show; none only while the player knows nobody.</summary>
    public ContactItemViewModel? SelectedContact
    {
        get;
        private set
        {
            // Cleared before the new one is set, so that selecting the same item again leaves it
            // in front.
            field?.IsInFront = false;
            value?.IsInFront = true;
            if (!SetProperty(ref field, value))
                return;
            // Has to follow the change of contact. Going from a Pop writer to a Rock writer,
            // ChangeGenre then compares Rock with Rock and stops; set any earlier, it would turn
            // the Pop writer to Rock.
            SelectedGenreForChange = value?.Genre;
        }
    }

    /// <summary>The genres that a songwriter or producer can turn to.</summary>
    public IReadOnlyList<string> AvailableGenres { get; } = Catalogue.Query<string>("SELECT genre FROM genres WHERE genre <> '' ORDER BY genre");

    /// <summary>Choosing another one changes the contact's genre.</summary>
    public string? SelectedGenreForChange
    {
        get;
        set
        {
            // Reached by the player's choice and by a new selection alike; ChangeGenre tells them
            // apart by comparing with the contact's genre.
            if (SetProperty(ref field, value))
                ChangeGenre();
        }
    }

    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand ClearSearchCommand { get; }
    public DelegateCommand ClearTypeFilterCommand { get; }

    /// <summary>Takes the name of a <see cref="ContactType"/>.</summary>
    public DelegateCommand FilterByTypeCommand { get; }

    public DelegateCommand<ContactItemViewModel> ViewDetailsCommand { get; }
    public DelegateCommand CloseDetailsCommand { get; }
    public DelegateCommand ViewTeamsCommand { get; }
    public DelegateCommand FindManagerCommand { get; }
    public DelegateCommand<ContactItemViewModel> HireFireCommand { get; }
    public DelegateCommand<ContactItemViewModel> ToggleFavoriteCommand { get; }
    public DelegateCommand<ContactItemViewModel> DeleteContactCommand { get; }
    public DelegateCommand<ContactItemViewModel> ContactSelectedContactCommand { get; }

    /// <summary>
    /// Other screens may have changed the contacts, so they are read again; ApplyFilter finds the
    /// selected one among the new items.
    /// </summary>
    public override void ComeBack() => LoadContacts();

    /// <summary>Working together has brought somebody closer while this screen is open.</summary>
    public void RefreshContactCloseness(ContactType type, int contactID, float newClosenessValue)
    {
        // The ID alone isn't enough, as each kind is numbered in its own table: manager 3 and
        // producer 3 can both exist. Somebody not in the list yet makes it load again. A known
        // contact's new closeness doesn't sort the list anew.
        if (allContacts.Find(contact => contact.Type == type && contact.Id == contactID) is { } known)
            known.Closeness = Math.Clamp(newClosenessValue, 0, 100);
        else
            LoadContacts();
    }

    private void LoadContacts()
    {
        allContacts = [];
        Load(ContactType.Manager, ContactRow.Managers);
        Load(ContactType.Songwriter, () => ContactRow.Professionals("Songwriter"));
        Load(ContactType.Producer, () => ContactRow.Professionals("Producer"));
        Load(ContactType.Artist, ContactRow.Acts);
        // Needs all managers loaded, since one who is hired disables the others.
        ShowWhoCanBeHired();
        ApplyFilter();
    }

    /// <summary>One kind that can't be read leaves the others.</summary>
    private void Load(ContactType type, Func<List<ContactRow>> read)
    {
        try
        {
            // Show runs while AddRange takes the rows, so a DatabaseException from a manager's pay
            // or traits is caught here as well. Items added before it stay in the list.
            allContacts.AddRange(read().Select(row => Show(type, row)));
        }
        catch (DatabaseException failure)
        {
            Log.Error($"[RelationshipsViewModel] Error loading {type.ToString().ToLowerInvariant()}s: {failure.Message}");
        }
    }

    /// <summary>
    /// Makes one shape of four kinds. An act's level comes from talent, 20 points to a level and at
    /// least 1: 70 gives 3.5 and rounds to 4, 50 gives 2.5 and rounds to the even 2, and 5 gives 0
    /// and is raised to 1. A relation of -12 becomes a closeness of 0, and for an act also fills
    /// Dislike, which is then shown in place of "Stranger".
    /// </summary>
    private static ContactItemViewModel Show(ContactType type, ContactRow row)
    {
        // Acts have a free location, while the others have a region's name or number.
        var region = type == ContactType.Artist ? ContactRow.GetRegionFromLocation(row.Region) : ContactRow.GetRegionName(row.Region);
        var genre = string.IsNullOrEmpty(row.Genre) ? "Unknown" : row.Genre;
        return new ContactItemViewModel
        {
            Id = row.Id, Name = row.Name, Type = type, Gender = row.Gender, Region = region, Closeness = Math.Clamp(row.Relation, 0, 100),
            Dislike = type == ContactType.Artist && row.Relation < 0 ? UIMaster.getRelationshipStatus(row.Relation, false) : "",
            Genre = type == ContactType.Manager ? "" : genre, Subtitle = type == ContactType.Manager ? region : genre,
            Level = type == ContactType.Artist ? Math.Clamp((int)MathF.Round(row.Talent / 20), 1, 5) : row.Level,
            Cost = row.IsPartner ? 0 : row.Cost, CutPercentage = type == ContactType.Manager ? ManagerPay.PartOf(row.Id) : 0, IsHired = row.IsHired,
            IsPartner = row.IsPartner, IsCurrentManager = type == ContactType.Manager && row.IsHired, IsFavorite = row.IsFavorite,
            Traits = type == ContactType.Manager ? ManagerTraits.Of(row.Id).ConvertAll(trait => new TraitButton(trait)) : []
        };
    }

    private int CountOf(ContactType type) => allContacts.Count(contact => contact.Type == type);

    private void FilterByType(object? name)
    {
        // TryParse also accepts numbers, so "7" would parse; IsDefined turns it down. A name that
        // is null, not a string or unknown leaves the filter as it was.
        if (Enum.TryParse<ContactType>(name as string, ignoreCase: true, out var type) && Enum.IsDefined(type))
            SetFilter(type);
    }

    private void SetFilter(ContactType? type)
    {
        currentFilter = type;
        ApplyFilter();
    }

    private void ApplyFilter()
    {
        // A search of nothing but spaces counts as none.
        var search = SearchText.Trim();
        Contacts = [.. Ordered(allContacts.Where(contact => (currentFilter is null || contact.Type == currentFilter) && (search == "" || Matches(contact))))];
        // Keeps the selected contact if it is still listed, then takes the first one listed. If
        // the filter leaves nobody, the selected contact stays in the details, or else the first
        // of all, so the selection is null only when there are no contacts. IsSelected compares
        // with the old selection, as the new one is assigned last.
        SelectedContact = Contacts.FirstOrDefault(IsSelected) ?? Contacts.FirstOrDefault() ?? allContacts.Find(IsSelected) ?? allContacts.FirstOrDefault();
        // All that depends on who is there, and on the filter.
        foreach (var name in (string[])
            [
                nameof(TotalCount), nameof(ManagersCount), nameof(ProducersCount), nameof(SongwritersCount), nameof(ArtistsCount),
                nameof(IsAllFilterSelected), nameof(IsManagersFilterSelected), nameof(IsProducersFilterSelected),
                nameof(IsSongwritersFilterSelected), nameof(IsArtistsFilterSelected), nameof(RoomText), nameof(WhereToMeet), nameof(IsEmpty),
                nameof(KnowsNobody), nameof(WhoIsMissing), nameof(CanFindManager), nameof(Rows)
            ])
        {
            // These properties have no setter to announce them. A new property that depends on the
            // contacts, filter or search has to be added to the list, or its binding keeps the old
            // value.
            OnPropertyChanged(name);
        }

        // One text that holds the search is enough. For managers the subtitle is the region and
        // the genre is empty.
        bool Matches(ContactItemViewModel contact) => ((string[])[contact.Name, contact.Genre, contact.Subtitle, contact.Region])
            .Any(text => text.Holds(search));

        // With nothing selected, the first comparison is with null and fails, so
        // SelectedContact.Id isn't read.
        bool IsSelected(ContactItemViewModel contact) => contact.Type == SelectedContact?.Type && contact.Id == SelectedContact.Id;
    }

    /// <summary>
    /// The sorts are stable, so contacts that tie keep their order of loading. By genre, false
    /// sorts before true, which puts managers, whose genre is empty, at the end.
    /// </summary>
    private IEnumerable<ContactItemViewModel> Ordered(IEnumerable<ContactItemViewModel> contacts) => Order switch
    {
        ByName => contacts.OrderBy(contact => contact.Name, PlainText.Alphabet),
        ByGenre => contacts.OrderBy(contact => contact.Genre == "").ThenBy(contact => contact.Genre, StringComparer.InvariantCulture),
        Closest => contacts.OrderByDescending(contact => contact.Closeness),
        Distant => contacts.OrderBy(contact => contact.Closeness),
        _ => contacts
    };

    /// <summary>
    /// Selecting alone doesn't open the panel, since ApplyFilter also selects; only this does, when
    /// a contact is asked for.
    /// </summary>
    private void OpenContactDetails(ContactItemViewModel contact)
    {
        SelectedContact = contact;
        IsDetailsPanelVisible = true;
    }
}

/// <summary>The row that looks for a manager.</summary>
/// <param name="Detail">Who would answer.</param>
public sealed record ManagerSearch(DelegateCommand Begin, string Detail);
