/*
 * Leads the player through scheduling a release, in two states that are told apart by whether
 * selectedArtist is set. Picking an act opens the song page, whose callback runs
 * SetSelectedSongsAndFormat and turns this page into the form for platforms, regions, marketing
 * and date. ConfirmRelease checks the form and passes the payment on, and Schedule hands
 * everything to the label manager, then returns to the acts. Most properties are computed from a
 * few fields, so a change has to end in Update for the view to see it.
 */
using System.Windows.Input;
using KEL.LabelMode;

namespace KEL;

/// <summary>The label puts out an act's music: whose, then where, with how much promotion and when. The songs are picked in between.</summary>
public sealed class LabelReleasesViewModel : ViewModelBase
{
    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;

    private readonly MainViewModel? main;
    /// <summary>
    /// Held as a display name because the regions below are compared by name. Without a label,
    /// "Local" is looked up instead.
    /// </summary>
    private readonly string home = Regions.Name(LabelManagerHelper.CurrentLabelFromDatabase?.HeadquartersLocation ?? "Local");
    /// <summary>
    /// Read once, so the rules for regions stay the same for as long as the page lives.
    /// </summary>
    private readonly LabelSize size = Manager.GetCurrentLabelSize();
    private ReadyArtistViewModel? selectedArtist;
    /// <summary>
    /// Outlives the way back to the acts, so that ChooseSongs can offer the same songs again; only
    /// a scheduled release empties it.
    /// </summary>
    private IReadOnlyList<SelectableSongViewModel> selectedSongs = [];
    /// <summary>
    /// The day that was tapped, not the day of release: SelectedReleaseDate moves it to a Friday
    /// whenever it is read.
    /// </summary>
    private DateTime chosenDate;

    public LabelReleasesViewModel(MainViewModel? main)
    {
        this.main = main;
        GoBackCommand = new DelegateCommand(GoBack);
        // The lambda reads the day and the format at the press, so the dialog opens with the
        // current choice.
        SelectReleaseDateCommand = new DelegateCommand(() => Shell.Open(new DatePickerDialogViewModel(chosenDate,
            GetMinimumWeeks(SelectedReleaseFormat), SetDate)));
        ToggleAllRegionsCommand = new DelegateCommand(ToggleAllRegions);
        ConfirmReleaseCommand = new DelegateCommand(ConfirmRelease);
        // Must keep the order of Market.Platforms, because ConfirmRelease pairs the two lists by
        // index.
        StreamingPlatforms = [.. Market.Platforms.Select(platform => new LabelChoice(platform.Title, TogglePlatform) { IsSelected = true })];
        // A regional label gets every region listed, but only its home region is available.
        ReleaseRegions = [.. Regions.Listed.Select(code => new RegionMarketingViewModel(Regions.Name(code),
            size != LabelSize.Regional || Regions.Name(code) == home, ToggleRegion, Update))];
        // Sets the choice directly, since ToggleRegion refuses to change anything for a regional
        // label. First throws if no listed region bears the home's name.
        if (size == LabelSize.Regional)
            ReleaseRegions.First(region => region.IsAvailable).IsSelected = true;
        // Comes last because it has the view read everything, including the lists built above.
        LoadReadyArtists();
    }

    public ICommand GoBackCommand { get; }
    public ICommand ManageArtistsCommand { get; } = new DelegateCommand(XamlManager.NavigateToManageArtists);
    public ICommand SelectReleaseDateCommand { get; }
    public ICommand ToggleAllRegionsCommand { get; }
    public ICommand ConfirmReleaseCommand { get; }

    public bool IsConfiguringRelease => selectedArtist is not null;
    public bool IsSelectingArtist => !IsConfiguringRelease;
    public string Title => IsSelectingArtist ? "Release music" : "New release";

    public IReadOnlyList<ReadyArtistViewModel> ReadyArtists { get; private set; } = [];
    public bool HasArtists => ReadyArtists.Count > 0;
    public bool HasNoArtists => IsSelectingArtist && !HasArtists;

    public string ArtistName => selectedArtist?.ArtistName ?? "";

    /// <summary>Who has chosen songs plays them; before that all acts wait in their room.</summary>
    public Lineup? Act { get; private set; }
    public string Place => Act is null ? "team" : "record-stage";
    /// <summary>
    /// Before an act is chosen, those with the most songs ready come first.
    /// </summary>
    public IReadOnlyList<string> People => Act?.People ?? [.. ReadyArtists.OrderByDescending(artist => artist.SongsReady).Select(artist => artist.ArtistName)];
    public string SelectedReleaseFormat { get; private set; } = "Single";
    public string SelectedSongsText => $"{(selectedSongs.Count == 1 ? "1 song" : $"{selectedSongs.Count} songs")} • {SelectedReleaseFormat}";
    /// <summary>
    /// The first song gives its title to the cover, and for a single to the release as well.
    /// </summary>
    public string Cover => selectedSongs.Count > 0 ? selectedSongs[0].Title : "";
    public string TitleText { get; private set; } = "";

    /// <summary>When it comes out: on the Friday then or after the day that was tapped.</summary>
    public DateTime SelectedReleaseDate => GameCalendar.FridayFrom(chosenDate);
    public string ReleaseDateDisplay => GameCalendar.Text(SelectedReleaseDate);

    /// <summary>What an earlier record of the act has to do with the day; empty when that is no longer heard.</summary>
    public string PauseText { get; private set; } = "";

    public IReadOnlyList<LabelChoice> StreamingPlatforms { get; }
    public IReadOnlyList<RegionMarketingViewModel> ReleaseRegions { get; }
    public IReadOnlyList<RegionMarketingViewModel> SelectedRegionsForMarketing => [.. ReleaseRegions.Where(region => region.IsSelected)];
    public bool HasRegions => SelectedRegionsForMarketing.Count > 0;
    /// <summary>
    /// Counts unavailable regions too, so with only its home region selected a regional label gets
    /// false as soon as a second region is listed. FinalNote then warns about the places left out.
    /// </summary>
    public bool HasAllRegions => ReleaseRegions.All(region => region.IsSelected);
    public bool CanChooseRegions => size != LabelSize.Regional;
    public string RegionSelectionHint => size switch
    {
        LabelSize.Regional => $"Regional label - your acts' records come out only in its home region ({home})",
        LabelSize.Global => "Global label - select as many regions as you want for worldwide release",
        _ => "Select regions for release:"
    };

    public string TotalMarketingCost => ShortNumber.Balance(TotalCost);
    public string AvailableFunds => "of " + ShortNumber.Balance(Funds);

    /// <summary>
    /// Two regions at 100,000 and 750,000 cost 850,000; with 600,000 in hand, 250,000 are missing.
    /// </summary>
    public string InsufficientFundsMessage => HasSufficientFunds ? "" : $"You need {ShortNumber.Balance(TotalCost - Funds)} more to complete this release.";

    /// <summary>What still keeps the record from coming out; empty when nothing does.</summary>
    public string Obstacle => !HasSufficientFunds ? InsufficientFundsMessage
        : !HasRegions ? "Choose at least one region."
        : StreamingPlatforms.All(platform => !platform.IsSelected) ? "Choose at least one streaming platform." : "";

    /// <summary>
    /// Follows Obstacle, so a new condition there also blocks the release here. ConfirmRelease
    /// keeps its own checks and needs the condition added as well.
    /// </summary>
    public bool CanRelease => Obstacle == "";

    /// <summary>What the press costs, as that may be out of sight by now, and what it decides for good; so does a song's first release where it can be heard.</summary>
    public string FinalNote => (TotalCost > 0 ? $"Marketing costs {TotalMarketingCost}. " : "") + "You can't change or cancel the release"
        + (HasAllRegions && StreamingPlatforms.All(platform => platform.IsSelected) ? "." : ", and its new songs will never stream anywhere else.");

    /// <summary>
    /// Only selected regions count, and it is added up anew at each read, so it can't lag behind a
    /// tier or a region.
    /// </summary>
    private long TotalCost => SelectedRegionsForMarketing.Sum(region => region.Tier.Cost);
    /// <summary>
    /// The cast drops the cents, so the label never appears to have more than it does while its
    /// balance is positive.
    /// </summary>
    private static long Funds => (long)Manager.GetCurrentBalance();
    /// <summary>
    /// A release without marketing goes through even when the label is in debt.
    /// </summary>
    private bool HasSufficientFunds => TotalCost < 1 || Funds >= TotalCost;

    /// <summary>
    /// While a release is being configured the list of acts isn't needed; ShowArtists loads it anew
    /// on the way back.
    /// </summary>
    public override void ComeBack()
    {
        if (IsSelectingArtist)
            LoadReadyArtists();
    }

    /// <summary>The songs have been picked: the rest of the release is decided now.</summary>
    public void SetSelectedSongsAndFormat(IReadOnlyList<SelectableSongViewModel> songs, string format, ReadyArtistViewModel artist)
    {
        (selectedSongs, SelectedReleaseFormat, selectedArtist) = (songs, format, artist);
        Act = new Lineup(artist.ArtistName);
        // Cover reads selectedSongs, so the songs have to be set before this.
        TitleText = format == "Single" ? Cover : Titles.ForRecord(artist.ArtistName);
        // The earliest day that the format allows: an album on day 1 can't come before day 29,
        // four weeks later.
        var first = GameCalendar.Today.AddDays(7 * GetMinimumWeeks(format));
        // Moves the start on to where an earlier record of the act no longer gets in the way.
        // ChooseDate needs the act and format from above.
        ChooseDate(PlayerLabelManager.NextReleaseDate(artist.BandId, first, format));
        // Has to follow ChooseDate, which writes PauseText itself. It explains the delay only if
        // the pause really moved the Friday.
        if (SelectedReleaseDate != GameCalendar.FridayFrom(first))
            PauseText = "Any sooner after the last record, fewer people would hear this one.";
        // Puts all regions back to the free tier and sends the notification for the whole form.
        ResetMarketing();
    }

    /// <summary>
    /// Sets the day and its warning together but doesn't notify, which is left to the caller. It
    /// needs a selected act.
    /// </summary>
    private void ChooseDate(DateTime date)
    {
        chosenDate = date;
        var (act, format) = (selectedArtist!.BandId, SelectedReleaseFormat);
        // A reach of 0.6 gives a warning that names 60% and the day from which it is full; at 1 or
        // more the text is empty.
        PauseText = PlayerLabelManager.ReachOn(act, SelectedReleaseDate, format) is < 1 and var reach
            ? $"Too soon after the last record: this one only reaches {100 * reach:F0}% of its listeners. From {PlayerLabelManager.NextReleaseDate(act, date, format).ToString("MMMM d")} on, it reaches all of them." : "";
    }

    /// <summary>
    /// In weeks from today; a format other than these two takes two.
    /// </summary>
    private static int GetMinimumWeeks(string format) => format switch { "Single" => 1, "Album" => 4, _ => 2 };

    private void LoadReadyArtists()
    {
        ReadyArtists = ReadyArtistViewModel.All();
        // The query creates new objects each time, so every load has to give them their commands
        // again. Each lambda captures its own act.
        foreach (var artist in ReadyArtists)
            artist.SelectCommand = new DelegateCommand(() => ChooseSongs(artist));
        Update();
    }

    /// <summary>What was chosen for an act stays so when the player goes back to the others.</summary>
    private void ChooseSongs(ReadyArtistViewModel artist)
    {
        // The callback carries the act along, because selectedArtist stays null until the songs
        // have been picked.
        var page = new LabelSelectSongsViewModel(main, artist, (songs, format) => SetSelectedSongsAndFormat(songs, format, artist));
        // The list is empty on the first visit and after a scheduled release, so Resume has to
        // accept that.
        page.Resume(selectedSongs, SelectedReleaseFormat);
        Shell.Open(page);
    }

    private void Update() => OnPropertyChanged("");

    private void GoBack()
    {
        // Goes back one step at a time: from the form to the acts, and only from there out of the
        // page.
        if (IsSelectingArtist)
            Shell.Leave(this);
        else
            ShowArtists();
    }

    private void ShowArtists()
    {
        (selectedArtist, Act) = (null, null);
        // Reads the acts again, since a release just scheduled changes how many songs are ready.
        LoadReadyArtists();
    }

    private void TogglePlatform(LabelChoice platform)
    {
        platform.IsSelected = !platform.IsSelected;
        Update();
    }

    private void ToggleRegion(RegionMarketingViewModel region)
    {
        // The home region of a regional label is set in the constructor and mustn't be switched
        // off here.
        if (!CanChooseRegions)
            return;
        region.IsSelected = !region.IsSelected;
        ResetMarketing();
    }

    private void ToggleAllRegions()
    {
        // Taken once before the loop, as HasAllRegions changes while the regions are being set.
        // With three of five selected all five become selected; with all five, none.
        var isChosen = !HasAllRegions;
        foreach (var region in ReleaseRegions)
            region.IsSelected = isChosen;
        ResetMarketing();
    }

    /// <summary>A campaign is planned for all its regions at once.</summary>
    private void ResetMarketing()
    {
        // Tier 0 is free, so after any change of regions the total is 0 and the player plans the
        // marketing again.
        foreach (var region in ReleaseRegions)
            region.TierLevel = 0;
        Update();
    }

    internal void SetDate(DateTime date)
    {
        ChooseDate(date);
        Update();
    }

    private void ConfirmRelease()
    {
        // The form shows a platform's Title, but the release is made with its Name; the shared
        // index links the two.
        var platforms = Market.Platforms.Where((_, i) => StreamingPlatforms[i].IsSelected).Select(platform => platform.Name).ToArray();
        // A list of its own, built at this moment, which the later payment step still has in hand.
        var regions = SelectedRegionsForMarketing;
        // Gathers every reason for a single message, whereas Obstacle names only the first.
        List<string> reasons = [];
        if (!HasSufficientFunds)
            reasons.Add($"Insufficient funds (Cost: {TotalMarketingCost}, Available: {ShortNumber.Balance(Funds)})");
        if (platforms.Length == 0)
            reasons.Add("No streaming platforms selected");
        if (regions.Count == 0)
            reasons.Add("No regions selected");
        if (reasons.Count > 0)
        {
            main?.ShowErrorToast("Cannot release: " + string.Join(", ", reasons), 3000);
            return;
        }
        var (artist, songs) = (selectedArtist!, selectedSongs.Select(song => song.SongId).ToList());
        // The songs were picked on another page earlier, so they are checked again before the
        // label is asked to pay.
        if (!PlayerLabelManager.AreSongsAvailableForRelease(songs, artist.ArtistName))
        {
            main?.ShowErrorToast("Some selected songs are no longer available. Please refresh and try again.", 3000);
            return;
        }
        // Schedule is handed over as a callback, so nothing placed after this line may count on
        // the release having been made.
        Manager.Purse.AskFirst("Marketing", TotalCost, "Pay", () => Schedule(artist, songs, platforms, regions));
    }

    private void Schedule(ReadyArtistViewModel artist, List<int> songs, string[] platforms, IReadOnlyList<RegionMarketingViewModel> regions)
    {
        // One campaign for each region, free tiers included; their costs add up to the TotalCost
        // passed along below.
        var campaigns = regions.Select(region => new SimpleMarketingTier
        {
            Name = region.Tier.Name, RegionName = region.RegionName, TierLevel = region.TierLevel, Cost = region.Tier.Cost
        }).ToList();
        // Average throws on an empty list, so at least one song must have been picked. A half goes
        // to the even number: 70.5 becomes 70 and 71.5 becomes 72.
        var quality = (int)MathF.Round(selectedSongs.Average(song => song.Quality));
        // When the manager refuses, the page stays on the form with all choices intact, so the
        // player can try again.
        if (!Manager.ReleaseArtistMusic(artist.ArtistName, artist.Genre, quality, artist.BandId, SelectedReleaseFormat, platforms,
            [.. regions.Select(region => region.RegionName)], campaigns, TotalCost, SelectedReleaseDate, songs, TitleText))
        {
            main?.ShowErrorToast("Could not complete the release. Please check your funds and try again.", 3000);
            return;
        }
        main?.ShowSuccessToast($"{artist.ArtistName.Possessive()} {SelectedReleaseFormat} scheduled for {ReleaseDateDisplay} across {platforms.Length} platform(s)!".WithPlurals());
        // Cleared before the acts are shown, or the next visit to the song page would be handed
        // songs that are already scheduled.
        selectedSongs = [];
        ShowArtists();
    }
}

/// <summary>An act of the label, and how much music it has ready.</summary>
public sealed class ReadyArtistViewModel
{
    public int BandId { get; set; }
    public string ArtistName { get; set; } = "";
    public string Genre { get; set; } = "";
    /// <summary>
    /// Songs with a recorded quality that are neither out nor waiting for a release. For an act
    /// that has left, only those under this label's id count.
    /// </summary>
    public int RecordedSongs { get; set; }
    /// <summary>
    /// Songs the act has proposed, whether still pending or already approved.
    /// </summary>
    public int PendingSongs { get; set; }

    /// <summary>The act has left the label, which still has songs of it.</summary>
    public bool HasLeft { get; set; }
    public string Detail => HasLeft ? $"{Genre} • Left, but the songs are yours" : Genre;
    /// <summary>
    /// Two recorded songs and one proposed make three. An act that has left is listed only while
    /// this is above zero.
    /// </summary>
    public int SongsReady => RecordedSongs + PendingSongs;
    public string Unit => SongsReady == 1 ? "NEW SONG" : "NEW SONGS";

    /// <summary>New songs that the label hasn't heard yet.</summary>
    public bool HasPriorityIndicator => PendingSongs > 0;
    /// <summary>
    /// Null until LoadReadyArtists sets it, since the query knows nothing of the page.
    /// </summary>
    public ICommand? SelectCommand { get; set; }

    /// <summary>The label's acts by name, and those that have left songs behind.</summary>
    public static List<ReadyArtistViewModel> All() => Db.Query<ReadyArtistViewModel>($"""
        SELECT b.BandId, b.name AS ArtistName, b.genre AS Genre, COALESCE(b.company, '') <> ?1 AS HasLeft,
            (SELECT COUNT(*) FROM ProposedSongs p WHERE p.BandID = b.BandId AND p.ProposalStatus IN ('Pending', 'Approved')) AS PendingSongs,
            (SELECT COUNT(*) FROM Songs s WHERE s.Band = b.name AND s.Released = 0 AND s.isPendingRelease = 0 AND s.RecordedQuality > 0
                AND (b.company = ?1 OR s.RecordCompanyId = ?2)) AS RecordedSongs
        FROM bands b WHERE b.company = ?1 OR b.BandId IN (SELECT BandID FROM PlayerNPCContracts WHERE LabelID = ?2) ORDER BY b.name COLLATE Alphabet
        """, LabelManagerHelper.CurrentLabelFromDatabase?.Name, LabelManagerHelper.CurrentLabelId).FindAll(act => !act.HasLeft || act.SongsReady > 0);
}

/// <summary>How much a region hears of a release before it comes out.</summary>
public sealed record MarketingTierViewModel(string Name, string Description, long Cost)
{
    /// <summary>
    /// TierLevel is an index into this list. The free tier has to stay first, because a reset goes
    /// to 0, and the costs rise so that each step up is dearer.
    /// </summary>
    public static readonly IReadOnlyList<MarketingTierViewModel> All =
    [
        new("Word of Mouth", "Default, free", 0),
        new("Minor", "Small PR & blogs", 100_000),
        new("National", "Medium TV & Radio", 750_000),
        new("Major", "National TV & press", 2_000_000),
        new("Massive", "Global/viral campaigns", 7_500_000)
    ];
}

/// <summary>A region in which a record can come out, and its promotion there.</summary>
public sealed class RegionMarketingViewModel : ViewModelBase
{
    private bool isSelected;

    public RegionMarketingViewModel(string regionName, bool isAvailable, Action<RegionMarketingViewModel> toggle, Action changed)
    {
        (RegionName, IsAvailable) = (regionName, isAvailable);
        ToggleCommand = new DelegateCommand(() => toggle(this));
        LessCommand = new DelegateCommand(() => Move(-1));
        MoreCommand = new DelegateCommand(() => Move(1));

        void Move(int by)
        {
            // TierLevel has to stay between 0 and 4, or the lookup in Tier throws. CanShrink and
            // CanGrow tell whether there is a step left.
            TierLevel += by;
            OnPropertyChanged("");
            // The notification above covers this region alone; the page needs the call to renew
            // its total, its obstacle and its final note.
            changed();
        }
    }

    public string RegionName { get; }
    public bool IsAvailable { get; }
    public bool IsSelected { get => isSelected; set => SetProperty(ref isSelected, value); }
    public int TierLevel { get; set; }
    public MarketingTierViewModel Tier => MarketingTierViewModel.All[TierLevel];
    /// <summary>
    /// Shows the price only where there is one, so the free tier has just its description.
    /// </summary>
    public string Detail => Tier.Cost == 0 ? Tier.Description : $"{Tier.Description} • {ShortNumber.Balance(Tier.Cost)}";
    public bool CanShrink => TierLevel > 0;
    public bool CanGrow => TierLevel < MarketingTierViewModel.All.Count - 1;
    public ICommand ToggleCommand { get; }
    public ICommand LessCommand { get; }
    public ICommand MoreCommand { get; }
}
