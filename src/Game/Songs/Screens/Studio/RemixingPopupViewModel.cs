/*
 * Leads from a song to a remix order in three pages, or four when samples are offered. The
 * constructor wires up commands and handlers and ends with PreSelect. NextPage and GoBack move
 * currentPage, and changes of the page, the song, the open list, the Plan or the Samples end in
 * StepChanged. BuildRemix puts the current choices into one object, which serves both the
 * forecasts in Outlook and SampleOutlook and the order that Confirm hands to the Plan.
 */
namespace KEL;

/// <summary>Turns a recorded song, the player's own or a friend's, into a remix: which song, how it sounds, where it is made.</summary>
public sealed partial class RemixingPopupViewModel : ViewModelBase, IDialog
{
    private int currentPage = 1;

    /// <param name="songId">The song whose mix it begins with; without it the player chooses one first.</param>
    public RemixingPopupViewModel(int songId = -1)
    {
        NextPageCommand = new DelegateCommand(NextPage, () => CanGoToNextPage);
        ConfirmCommand = new DelegateCommand(Confirm, () => CanConfirm);
        BackCommand = new DelegateCommand(GoBack);
        ResetEnergyCommand = new DelegateCommand(() => RemixEnergy = OriginalEnergy);
        ChooseArtistCommand = new DelegateCommand(() => Choice = new ChoiceList("Whose song?",
            AvailableArtists, SelectedArtist, artist => Choose(() => SelectedArtist = artist)));
        SelectSongCommand = new DelegateCommand<SongSelectionItem>(song => SelectedSong = song);
        // Board is looked up at each change, so the bonus goes to the current one and not to the
        // board that was there at the start.
        Plan.PropertyChanged += (_, _) =>
        {
            Board.Bonus = Plan.MixBonus;
            StepChanged();
        };
        Samples.PropertyChanged += (_, _) => StepChanged();
        // Has to be last: it sets the act and the song and may turn the page, and each of these
        // calls StepChanged, which needs the commands.
        PreSelect(songId);
    }

    public event EventHandler? Cancelled;

    public SessionPlan Plan { get; } = new("Remixing", teamFee: 0);
    public SamplePicker Samples { get; } = new();
    public IReadOnlyList<GeneralDiscItemModel> Sleeves =>
        SelectedSong is { } song ? [new() { CoverTitle = song.SongTitle, Artist = ActName, Genre = song.Genre }] : [];

    /// <summary>
    /// Samples may have changed while another screen was open, so they are read again on return.
    /// </summary>
    public override void ComeBack() => Samples.Refresh();

    /// <summary>A list that lies over the page while one of its entries is chosen.</summary>
    public ChoiceList? Choice
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                StepChanged();
        }
    }

    public int CurrentPage
    {
        get => currentPage;
        private set
        {
            if (SetProperty(ref currentPage, value))
                StepChanged();
        }
    }

    public int TotalPages => Samples.IsOffered ? 4 : 3;
    public bool IsPage1Visible => currentPage == 1 && Choice is null;
    public bool IsPage2Visible => currentPage == 2 && Choice is null;
    public bool IsPage3Visible => currentPage == 3;
    public bool IsPage4Visible => currentPage == 4;
    /// <summary>
    /// With &gt;= the fourth page still counts as the last one if samples stop being offered while
    /// it is open.
    /// </summary>
    public bool IsLastPage => currentPage >= TotalPages;
    /// <summary>
    /// Hidden under an open list of either kind, this class's Choice or one of the Plan's.
    /// </summary>
    public bool HasFoot => Choice is null && !Plan.IsChoosing;
    public string Heading =>
        Choice?.Title ?? (Plan.IsChoosing ? Plan.ChoiceTitle : currentPage switch { 1 => "Remix a song", 2 => "The mix", 3 => "The session", _ => "Samples" });
    public string NextText => currentPage switch { 1 => "Mix it", 2 => "Book the studio", _ => "Add a sample" };
    public string ConfirmText => Plan.PriceOf("Remix it");

    /// <summary>What the session comes to.</summary>
    public string Outlook
    {
        get
        {
            // source is null until SetUpMix has run, and BuildRemix needs a selected song.
            if (!IsPage3Visible || source is null)
                return "";
            var remix = BuildRemix();
            var samples = IsLastPage ? "" : " before any samples";
            var yours = source.PlayedIn(remix);
            // The playing quality is mentioned only when it is below the original's: at 70 against
            // 75 the text adds ", or 70 when you play it".
            var played = yours < source.Quality ? $", or {yours:0} when you play it" : "";
            var worn = source.Freshness < 1 ? " Each remix makes the next one weaker." : "";
            return $"Expect a quality of about {source.QualityWith(remix):0}{samples}. The original has {source.Quality:0}{played}.{worn}";
        }
    }

    /// <summary>Those who know the risk of a sample without a license from writing a song read that there is none.</summary>
    public string SampleOutlook => !IsPage4Visible || source is null ? "" : Samples.Outlook(source.QualityWith(BuildRemix()))
        + (Samples.Chosen.Any(Samples.Selection.IsUnlicensed) ? " In a remix, samples need no license." : "");

    /// <summary>
    /// Page 2 asks for a mix quality above 0. Page 3 leads on only when there is a fourth page;
    /// otherwise it is the last, and confirming takes over.
    /// </summary>
    public bool CanGoToNextPage => currentPage switch { 1 => SelectedSong is not null, 2 => Board.OverallQuality > 0, _ => !IsLastPage };
    /// <summary>
    /// The last page is 3 or 4, so this follows TotalPages and not a fixed number.
    /// </summary>
    public bool CanConfirm => IsLastPage && Plan.IsAffordable && SelectedSong is not null;
    public bool ShowInsufficientFundsWarning => IsLastPage && !Plan.IsAffordable;
    public string InsufficientFundsMessage => ShowInsufficientFundsWarning ? $"Insufficient funds. You need {UIMaster.Dollars(Plan.Shortfall)} more to start remixing." : "";

    public DelegateCommand NextPageCommand { get; }
    public DelegateCommand ConfirmCommand { get; }

    /// <summary>Closes the open list, or goes back a page; from the first one it leaves.</summary>
    public DelegateCommand BackCommand { get; }

    public DelegateCommand ResetEnergyCommand { get; }
    public DelegateCommand ChooseArtistCommand { get; }
    public DelegateCommand<SongSelectionItem> SelectSongCommand { get; }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            Cancelled = null;
        base.Dispose(disposing);
    }

    private void NextPage()
    {
        // Checked here too, because PreSelect calls this method directly and not through the
        // command.
        if (!CanGoToNextPage)
            return;
        // Whoever goes back to look finds the faders as they left them.
        if (currentPage == 1 && mixed != SelectedSong)
            SetUpMix(SelectedSong!);
        CurrentPage++;
    }

    private void GoBack()
    {
        // One step at a time: an open list is closed first and the page beneath it stays.
        if (Choice is not null)
        {
            Choice = null;
        }
        else if (Plan.IsChoosing)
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

    private void Choose(Action select)
    {
        // The choice is made before the list closes, so the StepChanged set off by closing it
        // already sees the new value.
        select();
        Choice = null;
    }

    private void Confirm()
    {
        // CanConfirm includes a selected song, which BuildRemix takes for granted.
        if (!CanConfirm)
            return;
        Plan.Begin(new SessionOrder { Kind = "Remix", Quality = Plan.Studio.Quality, Remix = BuildRemix() }, "Remix");
    }

    private RemixTempData BuildRemix()
    {
        // Made anew at each call, so a forecast leaves nothing behind in the order. Parts that
        // keep their instrument are left out, and the others are keyed by track name, which has to
        // be unique or ToDictionary throws.
        var remix = new RemixTempData
        {
            OriginalSongId = SelectedSong!.SongId,
            RemixTitle = RemixTitle.Trim(),
            OriginalEnergy = OriginalEnergy,
            RemixEnergy = RemixEnergy,
            InstrumentChanges = Board.Tracks.Where(track => !track.IsOriginal)
                .ToDictionary(track => track.TrackName, track => track.NewInstrument!.InstrumentType),
            SelectedSampleIds = [.. Samples.Chosen.Select(sample => sample.SampleID)],
        };
        remix.Take(Board, Plan);
        return remix;
    }

    /// <summary>
    /// Computed properties can't announce themselves. One that depends on the page, the song, a
    /// list, the Plan or the Samples belongs in this array; CanGoToNextPage and CanConfirm are
    /// asked again through their commands.
    /// </summary>
    private void StepChanged()
    {
        foreach (var name in (string[])[nameof(IsPage1Visible), nameof(IsPage2Visible), nameof(IsPage3Visible), nameof(IsPage4Visible),
            nameof(TotalPages), nameof(IsLastPage), nameof(HasFoot), nameof(Heading), nameof(NextText), nameof(ConfirmText),
            nameof(Outlook), nameof(SampleOutlook), nameof(ShowInsufficientFundsWarning), nameof(InsufficientFundsMessage)])
        {
            OnPropertyChanged(name);
        }

        NextPageCommand.RaiseCanExecuteChanged();
        ConfirmCommand.RaiseCanExecuteChanged();
    }
}
