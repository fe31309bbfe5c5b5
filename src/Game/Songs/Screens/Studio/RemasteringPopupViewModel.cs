/*
 * Leads through three pages to a remaster order: pick a record, set the faders, book the session.
 * NextPage and GoBack move currentPage, and SetUpMix builds a new Board when the record has
 * changed since the last mix. Changes of the page, the record or the Plan end in StepChanged,
 * which refreshes the computed texts and the commands. Confirm collects the songs, Board and Plan
 * into one order and hands it to the Plan. AlbumSelectionItem wraps a disc and decides whether it
 * may be picked this year.
 */
namespace KEL;

/// <summary>Gives a released album or EP a better sound: which record, how it sounds, where it is made.</summary>
public sealed class RemasteringPopupViewModel : ViewModelBase, IDialog
{
    private int currentPage = 1;

    /// <summary>The record that the faders are set up for.</summary>
    private AlbumSelectionItem? mixed;

    public RemasteringPopupViewModel()
    {
        NextPageCommand = new DelegateCommand(NextPage, () => CanGoToNextPage);
        ConfirmCommand = new DelegateCommand(Confirm, () => CanConfirm);
        BackCommand = new DelegateCommand(GoBack);
        SelectAlbumCommand = new DelegateCommand<AlbumSelectionItem>(album => SelectedAlbum = album);
        // The handler reads Board anew each time, so the bonus reaches the current board even
        // after SetUpMix has replaced it.
        Plan.PropertyChanged += (_, _) =>
        {
            Board.Bonus = Plan.MixBonus;
            StepChanged();
        };
        AvailableAlbums = LoadAlbums();
        // Comes after the commands are made, because the setter runs StepChanged, which calls both
        // of them. When no record can be picked, the selection stays null and the first page can't
        // be left.
        SelectedAlbum = AvailableAlbums.FirstOrDefault(album => album.IsSelectable);
    }

    public event EventHandler? Cancelled;

    public SessionPlan Plan { get; } = new("Remastering", teamFee: null);
    public IReadOnlyList<AlbumSelectionItem> AvailableAlbums { get; }
    public IReadOnlyList<GeneralDiscItemModel> Sleeves =>
        SelectedAlbum is { } album ? [new() { CoverTitle = album.AlbumTitle, Artist = album.ArtistName, Genre = album.Genre, Format = album.Format }] : [];
    public bool HasNoAlbums => AvailableAlbums.Count == 0;

    public AlbumSelectionItem? SelectedAlbum
    {
        get;
        private set
        {
            // A record already remastered this year is refused without notice, whoever sets it;
            // null is let through.
            if (field == value || value is { IsSelectable: false })
                return;
            field?.IsSelected = false;
            field = value;
            field?.IsSelected = true;
            OnPropertyChanged();
            OnPropertyChanged(nameof(Sleeves));
            StepChanged();
        }
    }

    public MixBoard Board { get; private set => SetProperty(ref field, value); } = new("", "", []);

    public int CurrentPage
    {
        get => currentPage;
        private set
        {
            if (SetProperty(ref currentPage, value))
                StepChanged();
        }
    }

    public bool IsPage1Visible => currentPage == 1;
    public bool IsPage2Visible => currentPage == 2;
    public bool IsPage3Visible => currentPage == 3;
    /// <summary>
    /// While one of the Plan's lists is open, its title takes the place of the page's.
    /// </summary>
    public string Heading => Plan.IsChoosing ? Plan.ChoiceTitle : currentPage switch { 1 => "Remaster a record", 2 => "The sound", _ => "The session" };
    public string NextText => currentPage == 1 ? "Polish it" : "Book the studio";
    public string ConfirmText => Plan.PriceOf("Remaster it");

    /// <summary>What the week and the money bring.</summary>
    public string Outlook => !IsPage3Visible ? ""
        : ($"Songs get up to {RemasterManager.Gain(Board.OverallQuality, Plan.Studio.Quality, Plan.Producer.Quality):0} point(s) better, "
            + $"but only {RemasterManager.ReissueReach * 100:0}% of the usual listeners.").WithPlurals();

    /// <summary>
    /// &amp;&amp; binds before ||, so a record is asked for on page 1 only. Page 3 has no next
    /// page.
    /// </summary>
    public bool CanGoToNextPage => currentPage == 2 || currentPage == 1 && SelectedAlbum is not null;
    public bool CanConfirm => IsPage3Visible && SelectedAlbum is not null && Plan.IsAffordable;
    public bool ShowInsufficientFundsWarning => IsPage3Visible && !Plan.IsAffordable;
    public string InsufficientFundsMessage =>
        ShowInsufficientFundsWarning ? $"Insufficient funds. You need {UIMaster.Dollars(Plan.Shortfall)} more to complete this remaster." : "";

    public DelegateCommand NextPageCommand { get; }
    public DelegateCommand ConfirmCommand { get; }

    /// <summary>Closes the open list, or goes back a page; from the first one it leaves.</summary>
    public DelegateCommand BackCommand { get; }

    public DelegateCommand<AlbumSelectionItem> SelectAlbumCommand { get; }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            Cancelled = null;
        base.Dispose(disposing);
    }

    /// <summary>
    /// A failed load is logged and gives an empty list, so HasNoAlbums is then true as well.
    /// </summary>
    private static List<AlbumSelectionItem> LoadAlbums()
    {
        try
        {
            return RemasterManager.GetEligibleAlbumsForRemaster().ConvertAll(disc => new AlbumSelectionItem(disc));
        }
        catch (Exception e)
        {
            Log.Fault("[RemasteringPopup] Error loading albums", e);
            return [];
        }
    }

    private void NextPage()
    {
        if (!CanGoToNextPage)
            return;
        // Whoever goes back to look finds the faders as they left them.
        if (currentPage == 1 && mixed != SelectedAlbum)
            SetUpMix(SelectedAlbum!);
        CurrentPage++;
    }

    private void GoBack()
    {
        if (Plan.IsChoosing)
        {
            Plan.CloseChoices();
        }
        else if (currentPage > 1)
        {
            CurrentPage--;
        }
        else
        {
            Cancelled?.Invoke(this, EventArgs.Empty);
        }
    }

    /// <summary>The first song's levels guide the record, where a remix has found them.</summary>
    private void SetUpMix(AlbumSelectionItem album)
    {
        // Remembering the record is what lets NextPage keep the faders on a second visit. Picking
        // another record and then this one again builds a fresh board.
        mixed = album;
        // Stays null when the record has no songs or no targets are stored for the first one.
        var known = RemasterManager.GetAlbumSongs(album.DiscId) is [var first, ..] ? SongRemixTargets.Find(first.SongID)?.All : null;
        // The targets are matched to the parts by position. ?? binds weaker than +, so without
        // known levels each part gets its own random target around 50, between 35 and 65.
        Board = new MixBoard("REMASTER QUALITY", album.AlbumTitle,
            [.. MixBoard.Parts.Select((part, at) => new MixerTrackItem
            {
                TrackName = part, Tolerance = 5, DesiredValue = known?[at] ?? 50 + Rand.Real(-15, 15)
            })],
            Score)
        {
            Bonus = Plan.MixBonus
        };
    }

    /// <summary>A record that was good already forgives more than a remix does.</summary>
    private static double Score(MixerTrackItem track)
    {
        // With the tolerance of 5 set above, a distance of 5 gives 100, 6 gives 76, 10 gives 60,
        // 12 gives 56, 15 gives 50 and 16 gives 39; from 55 on it is 0. The score drops in a step
        // just past 5 and just past 15, and runs on evenly at 10.
        var (distance, tolerance) = (track.Distance, track.Tolerance);
        return distance <= tolerance ? 100
            : distance <= 2 * tolerance ? 80 - 4 * (distance - tolerance)
            : distance <= 3 * tolerance ? 60 - 2 * (distance - 2 * tolerance)
            : Math.Max(0, 40 - (distance - 3 * tolerance));
    }

    private void Confirm()
    {
        if (!CanConfirm || SelectedAlbum is not { } album)
            return;
        var songs = RemasterManager.GetAlbumSongs(album.DiscId);
        // Has to come before the order is built, as Average throws on an empty list.
        if (songs.Count == 0)
        {
            UIMaster.ShowPopupNoPause("Error", "No songs found in album");
            return;
        }
        var remaster = new RemasterTempData
        {
            OriginalAlbumDiscId = album.DiscId,
            OriginalAlbumTitle = album.AlbumTitle,
            ArtistName = album.ArtistName,
            SongIds = songs.ConvertAll(song => song.SongID),
            AverageOriginalQuality = songs.Average(song => song.RecordedQuality),
        };
        remaster.Take(Board, Plan);
        Plan.Begin(new SessionOrder { Kind = "Remaster", Quality = Plan.Studio.Quality, Remaster = remaster },
            "Remastering album...", "Adjusting mix levels...", "Enhancing audio quality...");
    }

    /// <summary>
    /// These properties are computed and have no setter to announce them. A new one that depends on
    /// the page, the record or the Plan has to be added here, or its old value stays on the screen.
    /// </summary>
    private void StepChanged()
    {
        foreach (var name in (string[])[nameof(IsPage1Visible), nameof(IsPage2Visible), nameof(IsPage3Visible), nameof(Heading),
            nameof(NextText), nameof(ConfirmText), nameof(Outlook), nameof(ShowInsufficientFundsWarning), nameof(InsufficientFundsMessage)])
        {
            OnPropertyChanged(name);
        }

        NextPageCommand.RaiseCanExecuteChanged();
        ConfirmCommand.RaiseCanExecuteChanged();
    }
}

/// <summary>A released record. All its editions together can be remastered once a year.</summary>
public sealed class AlbumSelectionItem(Discs disc) : Observable
{
    /// <summary>
    /// Read once when the item is made, so the badge and IsSelectable don't follow a remaster made
    /// later.
    /// </summary>
    private readonly int? lastYear = RemasterManager.GetMostRecentRemasterYear(disc.DiscID);

    public int DiscId => disc.DiscID;
    public string AlbumTitle => disc.Title ?? "";
    public string ArtistName => disc.Artist ?? "";
    public string Genre => disc.Genre ?? "";
    public string Format => disc.DiscFormat ?? "";
    public int Quality => (int)disc.Quality;
    public string AlbumDetails => $"{disc.DiscFormat} • {GameCalendar.RealYear(disc.yearRelease)}{(RemasterBadgeText == "" ? "" : " • " + RemasterBadgeText)}";
    /// <summary>
    /// A record that was never remastered has null here, which differs from any year, so it can be
    /// picked.
    /// </summary>
    public bool IsSelectable => lastYear != GameManager.year;
    public string RemasterBadgeText => lastYear is not { } year ? "" : IsSelectable ? "Last: " + GameCalendar.RealYear(year) : "✓ Remastered This Year";
    public bool IsSelected { get; set => Change(ref field, value); }
}
