/*
 * Runs the marketplace screen: it reads the listings, sales figures and notifications from the
 * database, and lets the player search, look, buy, cancel and go on to selling. The Load methods
 * replace whole lists, then Announce refreshes what is computed from them, and Arrange lays out
 * the stall. Pressing a row goes through View to Show, which opens Details; a purchase there comes
 * back through Bought to Refresh. The current tab and the open details together decide what lies
 * on the counter. Notifications are marked as read only on leaving, and only if the player's own
 * listings were opened.
 */
namespace KEL;

/// <summary>The market: songs and samples that others sell, what the player has put there, and the news of it.</summary>
public sealed class MarketplaceViewModel : NotifyPropertyChanged
{
    /// <summary>
    /// Limits the list alone; the unread count is taken from the whole table.
    /// </summary>
    private const int MostNotifications = 50;
    private const int PlacesOnLine = 4;

    /// <summary>For those who sell both.</summary>
    private const string HowToTrade =
        "\n\nBuy and sell songs and samples with other artists!\n\n• Browse quality songs from other creators\n• List your unused songs for sale\n• Trade samples to build your library\n• Earn money from your music catalog";

    private readonly MainViewModel main;
    /// <summary>
    /// Holds the command's text as it came. The tab properties and Arrange compare it with the same
    /// words, so a new tab has to be added in each of them and in SelectTab.
    /// </summary>
    private string currentTab = "Songs";
    /// <summary>
    /// Set when the player's own listings are opened, but written to the database no sooner than
    /// GoBack. Until then the new sales keep their place at the top, even when the list is
    /// reloaded.
    /// </summary>
    private bool hasReadNews;

    public MarketplaceViewModel(MainViewModel main)
    {
        this.main = main;
        GoBackCommand = new DelegateCommand(GoBack);
        ShowInfoCommand = new DelegateCommand(() => UIMaster.ShowPopupNoPause("Song Marketplace", SellHint + (AchievementManager.playerStats.CareerType == CareerKind.TripleThreat ? HowToTrade : "")));
        SelectTabCommand = new DelegateCommand<string>(SelectTab);
        ViewSongListingCommand = new DelegateCommand<MarketplaceSongListingView>(View);
        ViewSampleListingCommand = new DelegateCommand<MarketplaceSampleListingView>(View);
        CancelListingCommand = new DelegateCommand<MarketplaceListingItem>(AskToCancel);
        CloseDetailsCommand = new DelegateCommand(CloseDetails);
        SellCommand = new DelegateCommand(Sell);
        MarketplaceManager.SetUp();
        Load();
        LoadStats();
        LoadNotifications();
    }

    public string SearchText
    {
        get;
        set
        {
            // Null becomes an empty text, as the query takes '' for "show all", while NULL would
            // match no title. Setting the same text again reads nothing.
            if (SetProperty(ref field, value ?? ""))
                LoadSongListings();
        }
    } = "";

    public string SampleSearchText
    {
        get;
        set
        {
            if (SetProperty(ref field, value ?? ""))
                LoadSampleListings();
        }
    } = "";

    /// <summary>
    /// These lists are swapped, not altered, so the setter can announce them. What depends on their
    /// count is left to Announce.
    /// </summary>
    public IReadOnlyList<MarketplaceSongListingView> SongListings { get; private set => SetProperty(ref field, value); } = [];
    public IReadOnlyList<MarketplaceSampleListingView> SampleListings { get; private set => SetProperty(ref field, value); } = [];
    public IReadOnlyList<MarketplaceListingItem> MyListings { get; private set => SetProperty(ref field, value); } = [];

    /// <summary>The last sales of the player, the newest first. Who has read them here has read them.</summary>
    public IReadOnlyList<MarketplaceNotification> Notifications { get; private set => SetProperty(ref field, value); } = [];

    public int ActiveListingsCount { get; private set => SetProperty(ref field, value); }
    public int TotalSalesCount { get; private set => SetProperty(ref field, value); }
    public float TotalEarnings { get; private set => SetProperty(ref field, value); }
    public int UnreadNotificationsCount { get; private set => SetProperty(ref field, value); }

    public bool IsSongsTabActive => currentTab == "Songs";
    public bool IsSamplesTabActive => currentTab == "Samples";
    public bool IsMyListingsTabActive => currentTab == "MyListings";

    public bool HasNoSongListings => SongListings.Count == 0;
    public bool HasNoSampleListings => SampleListings.Count == 0;
    public bool HasNoMyListings => MyListings.Count == 0;
    public bool HasNoNotifications => Notifications.Count == 0;
    public bool ShowSongsEmptyState => IsSongsTabActive && HasNoSongListings;
    public bool ShowSamplesEmptyState => IsSamplesTabActive && HasNoSampleListings;
    /// <summary>
    /// The songs tab alone shows this, so Announce has to raise it when the tab changes.
    /// </summary>
    public string Crowd => IsSongsTabActive ? MarketplaceManager.Instance.Crowd : "";
    public string NoSongs => SearchText == "" ? "No songs for sale" : "No song with this title";
    public string NoSamples => SampleSearchText == "" ? "No samples for sale" : "No sample with this name";

    /// <summary>The listing that the player looks at; none until a row is pressed, as looking is counted.</summary>
    public MarketListingDetailsViewModel? Details { get; private set => SetProperty(ref field, value); }

    /// <summary>On the stall's counter, and on the line behind it; the last places may be empty.</summary>
    public IMarketGood? Front { get; private set => SetProperty(ref field, value); }
    /// <summary>
    /// Has PlacesOnLine entries from the start, with null for an empty place, so a reader can count
    /// on the length.
    /// </summary>
    public IMarketGood?[] Line { get; private set => SetProperty(ref field, value); } = new IMarketGood?[PlacesOnLine];

    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand ShowInfoCommand { get; }

    /// <summary>Takes "Songs", "Samples" or "MyListings".</summary>
    public DelegateCommand<string> SelectTabCommand { get; }
    public DelegateCommand<MarketplaceSongListingView> ViewSongListingCommand { get; }
    public DelegateCommand<MarketplaceSampleListingView> ViewSampleListingCommand { get; }
    public DelegateCommand<MarketplaceListingItem> CancelListingCommand { get; }
    public DelegateCommand CloseDetailsCommand { get; }

    /// <summary>What could be sold, too; empty when there is nothing.</summary>
    public string SellText => SongSale.CountDrafts() is > 0 and var drafts ? $"Sell a song ({drafts} not listed)"
        : SampleSale.CountFree() is > 0 and var samples ? $"Sell a sample ({samples} not listed)" : "";

    /// <summary>
    /// The career decides what may be sold. The info popup shows this text too, and adds HowToTrade
    /// for a Triple Threat.
    /// </summary>
    public string SellHint => AchievementManager.playerStats.CareerType switch
    {
        CareerKind.Songwriter => "As a songwriter, you can sell songs, but not samples. To sell a song, open it under Profile, Songs.",
        CareerKind.Producer => "As a producer, you can sell samples, but not songs. To sell a sample, open it under Profile, Songs, Samples.",
        CareerKind.TripleThreat => "To sell a song, open it under Profile, Songs. Samples are under Profile, Songs, Samples.",
        _ => "Songwriters and producers sell here. As an artist, you can only buy.",
    };

    public DelegateCommand SellCommand { get; }

    /// <summary>After a purchase: the sales figures stay as they were.</summary>
    public void Refresh()
    {
        // Closing comes first, because Arrange would otherwise keep the bought good on the counter
        // after the lists are read again.
        CloseDetails();
        Load();
        LoadNotifications();
    }

    /// <summary>The player may have put something up for sale meanwhile.</summary>
    public override void ComeBack()
    {
        LoadMyListings();
        LoadStats();
        // SellText counts in the database at each read and has no setter, so nothing else would
        // tell the screen that a draft is gone.
        OnPropertyChanged(nameof(SellText));
    }

    private static void Sell()
    {
        // Songs go before samples, in the same order as in SellText, so the button opens what it
        // names. With neither to sell, OpenNewest opens nothing.
        if (SongSale.CountDrafts() > 0)
            ListSongDialogViewModel.OpenNewest();
        else
            ListSampleDialogViewModel.OpenNewest();
    }

    private void Load()
    {
        LoadSongListings();
        LoadSampleListings();
        LoadMyListings();
    }

    private void LoadSongListings()
    {
        // The one search value is used three times as ?1: "love" finds "My Love Song", and an
        // empty text lets each active listing through. The player's own songs appear too, since
        // their copies lie in SongsMarketplace like those of others.
        SongListings = Read<MarketplaceSongListingView>("song listings", """
            SELECT l.ListingID, l.SellerName, l.SellerType, l.ListingType, l.ListPrice, l.ViewCount, l.DateListed, m.SongID, m.Title, m.Genre, m.Subject, m.Theme, m.Topic,
                m.WrittenQuality, m.Lyrics, m.Melody, m.Energy, m.SongLength, m.OriginalCreatorName AS OriginalOwnerName
            FROM MarketplaceSongListings l JOIN SongsMarketplace m ON m.SongID = l.SongID
            WHERE l.Status = 'Active' AND (?1 = '' OR m.Title LIKE '%' || ?1 || '%') ORDER BY l.DateListed DESC, l.ListingID DESC
            """, SearchText);
        Announce();
    }

    private void LoadSampleListings()
    {
        // The player's samples must stay out of this: their SampleID belongs to SampleLibrary, so
        // number 12 could bring up an unrelated sample 12 from SamplesMarketplace.
        SampleListings = Read<MarketplaceSampleListingView>("sample listings", """
            SELECT l.ListingID, l.SellerName, l.SellerType, l.SellerID, l.ListPrice, l.ViewCount, l.DateListed, s.SampleID, s.SampleName, s.SourceSongTitle, s.SourceArtistName AS SourceArtist,
                s.InstrumentType, s.Quality, s.SampleDuration, s.PartType, s.StatBoosted, s.BoostAmount, s.IsLegal
            FROM MarketplaceSampleListings l JOIN SamplesMarketplace s ON s.SampleID = l.SampleID
            WHERE l.Status = 'Active' AND l.SellerType <> 'Player' AND (?1 = '' OR s.SampleName LIKE '%' || ?1 || '%') ORDER BY l.DateListed DESC, l.ListingID DESC
            """, SampleSearchText);
        Announce();
    }

    /// <summary>What was sold since the player last looked comes first, then what is still for sale.</summary>
    private void LoadMyListings()
    {
        // Each sort term is 0 or 1, and 0 comes first. An unread sale gives 0 for NOT IN and so
        // leads; then an active listing with 1, 0 goes before an older sale with 1, 1. The outer
        // SELECT is needed because SQLite doesn't sort a UNION by such expressions. The second
        // half takes its column names from the first, so both must keep the same order of columns.
        MyListings = Read<MarketplaceListingItem>("my listings", """
            SELECT * FROM (SELECT l.ListingID, 'Song' AS ItemType, m.Title AS ItemName, l.ListPrice, l.Status, l.ViewCount, l.DateListed, l.BuyerName, l.BuyerType, l.DateSold, l.SoldPrice,
                m.Title AS GoodTitle, l.SellerName AS GoodAct, m.Genre AS GoodGenre
            FROM MarketplaceSongListings l JOIN SongsMarketplace m ON m.SongID = l.SongID WHERE l.SellerType = 'Player'
            UNION ALL
            SELECT l.ListingID, 'Sample', s.SampleName, l.ListPrice, l.Status, l.ViewCount, l.DateListed, l.BuyerName, l.BuyerType, l.DateSold, l.SoldPrice,
                COALESCE(NULLIF(s.SourceSongTitle, ''), s.SampleName), COALESCE(NULLIF(s.SourceArtistName, ''), l.SellerName), NULL
            FROM MarketplaceSampleListings l JOIN SampleLibrary s ON s.SampleID = l.SampleID WHERE l.SellerType = 'Player')
            ORDER BY (ItemType, ListingID) NOT IN (SELECT ItemType, ListingID FROM MarketplaceNotifications WHERE SellerType = 'Player' AND IsRead = 0),
                Status <> 'Active', DateListed DESC, ListingID DESC
            """);
        Announce();
    }

    private void LoadStats()
    {
        try
        {
            // Songs and samples are counted apart and added: 2 active songs and 3 active samples
            // make 5.
            ActiveListingsCount = Db.ExecuteScalar<int>("""
                SELECT (SELECT COUNT(*) FROM MarketplaceSongListings WHERE SellerType = 'Player' AND Status = 'Active')
                    + (SELECT COUNT(*) FROM MarketplaceSampleListings WHERE SellerType = 'Player' AND Status = 'Active')
                """);
            TotalSalesCount = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM MarketplaceTransactions WHERE SellerType = 'Player'");
            // SUM over no rows is NULL, which COALESCE turns into 0 for a player without sales.
            // NetProceeds is added up here, not the prices paid.
            TotalEarnings = Db.ExecuteScalar<float>("SELECT COALESCE(SUM(NetProceeds), 0) FROM MarketplaceTransactions WHERE SellerType = 'Player'");
        }
        catch (Exception e)
        {
            // All three figures fall to 0 together, so that new ones are never shown beside old
            // ones.
            Log.Fault("Error loading marketplace stats", e);
            (ActiveListingsCount, TotalSalesCount, TotalEarnings) = (0, 0, 0);
        }
    }

    private void LoadNotifications()
    {
        Notifications = Read<MarketplaceNotification>("marketplace notifications",
            $"SELECT * FROM MarketplaceNotifications WHERE SellerType = 'Player' ORDER BY NotificationID DESC LIMIT {MostNotifications}");
        // With 70 unread notifications, the list holds 50 and this says 70. An empty list, also
        // one left by a failed read, saves the query.
        UnreadNotificationsCount = HasNoNotifications ? 0
            : Db.ExecuteScalar<int>("SELECT COUNT(*) FROM MarketplaceNotifications WHERE SellerType = 'Player' AND IsRead = 0");
        // Announce doesn't cover this property, so it is raised here.
        OnPropertyChanged(nameof(HasNoNotifications));
    }

    /// <summary>
    /// A failed query is logged and gives an empty list, so the other lists still load and the
    /// screen shows this one as empty.
    /// </summary>
    private static IReadOnlyList<T> Read<T>(string what, string sql, params object?[] values)
    {
        try
        {
            return Db.Query<T>(sql, values);
        }
        catch (Exception e)
        {
            Log.Fault($"Error loading {what}", e);
            return [];
        }
    }

    private void SelectTab(string tab)
    {
        // Set before CloseDetails, which may call Arrange and so needs to know the new tab.
        currentTab = tab;
        CloseDetails();
        foreach (var name in (string[])[nameof(IsSongsTabActive), nameof(IsSamplesTabActive), nameof(IsMyListingsTabActive)])
            OnPropertyChanged(name);
        switch (tab)
        {
            // Each tab is read afresh when it is opened, and its Load method calls Announce
            // itself. Only an unknown tab has to call it below.
            case "Songs": LoadSongListings(); break;
            case "Samples": LoadSampleListings(); break;
            case "MyListings":
                hasReadNews = true;
                LoadMyListings();
                LoadStats();
                break;
            default: Announce(); break;
        }
    }

    private void Announce()
    {
        // These properties are computed and have no setter that could announce them. A new one
        // that depends on the lists, the tab or a search text belongs in this list.
        foreach (var name in (string[])[nameof(HasNoSongListings), nameof(HasNoSampleListings), nameof(HasNoMyListings), nameof(ShowSongsEmptyState), nameof(ShowSamplesEmptyState), nameof(NoSongs), nameof(NoSamples), nameof(Crowd)])
            OnPropertyChanged(name);
        Arrange();
    }

    /// <summary>What the player looks at lies on the counter, and the next ones hang on the line. Who sells nothing sees the others' songs there.</summary>
    private void Arrange()
    {
        // Of the player's own listings, only those still for sale can lie on the stall. Sold and
        // cancelled ones stay in the list beside it.
        IReadOnlyList<IMarketGood> goods = currentTab switch
        {
            "Songs" => SongListings,
            "Samples" => SampleListings,
            _ => [.. MyListings.Where(item => item.IsActive)]
        };
        // Also fills the stall when a search for samples finds nothing, so it isn't bare while
        // there are songs.
        if (goods.Count == 0)
            goods = SongListings;
        // An open listing goes before the first of the goods. With no details and no goods, the
        // counter is empty.
        Front = (IMarketGood?)Details?.Good ?? goods.FirstOrDefault();
        // The empty places are added before the second Take, which cuts the line to length: goods
        // A to F with A in front give B, C, D, E, while A and B alone give B and three nulls.
        Line = [.. goods.Where(good => good != Front).Take(PlacesOnLine).Concat(new IMarketGood?[PlacesOnLine]).Take(PlacesOnLine)];
    }

    private void View(MarketplaceSongListingView listing)
    {
        // A press without a row leaves the open details as they are.
        if (listing is not null)
            Show(new SongListingDetailsViewModel(listing));
    }

    private void View(MarketplaceSampleListingView listing)
    {
        if (listing is not null)
            Show(new SampleListingDetailsViewModel(listing));
    }

    private void Show(MarketListingDetailsViewModel details)
    {
        // The old details are closed first, as CloseDetails works on whatever Details holds and
        // would otherwise close the new ones.
        CloseDetails();
        details.Bought += Refresh;
        details.IsInFront = true;
        Details = details;
        // Setting Details doesn't move the goods by itself, so the stall is laid out again here.
        Arrange();
    }

    private void CloseDetails()
    {
        // With nothing open, the stall is left as it is, so callers needn't check first.
        if (Details is not { } details)
            return;
        details.IsInFront = false;
        // Cleared before Arrange, which would otherwise put the closed listing back on the
        // counter.
        Details = null;
        Arrange();
    }

    private void AskToCancel(MarketplaceListingItem item)
    {
        // A null, sold or cancelled item asks nothing. The question passes Cancel on as its
        // action, so the listing isn't touched here.
        if (item is { IsActive: true })
            Shell.Question("Cancel Listing", $"Are you sure you want to cancel the listing for \"{item.ItemName}\"?", "Cancel it", "Keep it", () => Cancel(item));
    }

    private void Cancel(MarketplaceListingItem item)
    {
        try
        {
            // The listing's status and the mark on the song or sample change in one transaction,
            // as a mark left behind would make the thing count as listed still.
            Db.InTransaction(() =>
            {
                if (item.ItemType == "Song")
                {
                    Db.Execute("UPDATE MarketplaceSongListings SET Status = 'Cancelled' WHERE ListingID = ?", item.ListingID);
                    // The listing knows only the copy, so the way back to the player's song leads
                    // through SourcePlayerSongID. The copy itself stays, and My Listings still
                    // reads the title from it.
                    Db.Execute("""
                        UPDATE Songs SET IsListedOnMarketplace = 0 WHERE SongID =
                            (SELECT m.SourcePlayerSongID FROM MarketplaceSongListings l JOIN SongsMarketplace m ON m.SongID = l.SongID WHERE l.ListingID = ?)
                        """, item.ListingID);
                    return;
                }
                Db.Execute("UPDATE MarketplaceSampleListings SET Status = 'Cancelled' WHERE ListingID = ?", item.ListingID);
                // No detour is needed for a sample, as its listing holds the SampleLibrary number
                // itself.
                Db.Execute("UPDATE SampleLibrary SET IsListedForSale = 0 WHERE SampleID = (SELECT SampleID FROM MarketplaceSampleListings WHERE ListingID = ?)",
                    item.ListingID);
            });
            main.ShowSuccessToast("Listing cancelled successfully!");
        }
        catch (Exception e)
        {
            Log.Fault("Error cancelling listing", e);
            UIMaster.ShowPopupNoPause("Error", "Failed to cancel listing. Please try again.");
        }
        // Read again after a failure too, so the list and the figures show what the database
        // really holds.
        LoadMyListings();
        LoadStats();
    }

    private void GoBack()
    {
        // Marks every unread notification of the player, including those beyond the 50 on show. A
        // player who never opened their own listings finds them unread next time.
        if (hasReadNews)
            Db.Execute("UPDATE MarketplaceNotifications SET IsRead = 1 WHERE SellerType = 'Player' AND IsRead = 0");
        Shell.Leave(this);
    }
}
