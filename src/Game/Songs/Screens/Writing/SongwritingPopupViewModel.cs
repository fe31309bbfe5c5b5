/*
 * Gathers title, theme, topic, genre, writer and samples for one song over one to three pages and
 * hands them out through Confirmed. The constructor loads the lists, draws choices and then lays
 * the given defaults over them. NextPage and GoBack move currentPage, from which visibility,
 * heading and step count are derived; PagesChanged announces them. Confirming runs through
 * ConfirmSelection, which fills gaps, checks title and cash, and raises the event. The wizard
 * doesn't close itself: the subscriber of Confirmed and Cancelled does.
 */
namespace KEL;

/// <summary>
/// The wizard that makes a song out of an idea. Every choice is made already and can be changed.
/// It stores only preferences: whoever opened it writes the confirmed song.
/// </summary>
public sealed partial class SongwritingPopupViewModel : ViewModelBase, IDialog
{
    private const string SkipSamplesPrefsKey = "SongwritingPopup_SkipSamples";
    private const string GenerateLyricsWithAIPrefsKey = "SongwritingPopup_GenerateLyricsWithAI";
    private const string LastSongwriterKey = "LastUsedSongwriter";

    /// <summary>
    /// These texts stand in the selected values while nothing is chosen, and IsChosen compares
    /// against them. A selection reset to any other text would count as a real choice.
    /// </summary>
    private const string NoTheme = "Select theme category...";
    private const string NoTopic = "Select specific topic...";
    private const string NoGenre = "Select primary genre...";

    /// <summary>Somebody is paid for writing it.</summary>
    private readonly bool isOrdered = PlayerActions.Commission is not null;

    /// <summary>
    /// Counted from 0 and kept within 0 to 2: CanGoToNextPage is false on page 2, and
    /// CanGoToPreviousPage is false on page 0.
    /// </summary>
    private int currentPage;

    /// <param name="defaults">Choices to begin with. What they leave open is drawn.</param>
    public SongwritingPopupViewModel(SongwritingMetadata? defaults = null)
    {
        RandomizeTitleCommand = new DelegateCommand(RandomizeTitle);
        UseLastThemeCommand = new DelegateCommand(UseLastTheme, () => HasLastUsedTheme);
        RandomThemeCommand = new DelegateCommand(PickRandomTheme);
        SuggestTopicCommand = new DelegateCommand(SuggestTopic);
        SelectSongLengthCommand = new DelegateCommand(SelectSongLength);
        SelectEnergyCommand = new DelegateCommand(SelectEnergy);
        SelectGenreCommand = new DelegateCommand(SelectGenre);
        SelectSongwriterFromOverlayCommand = new DelegateCommand(SelectSongwriterFromOverlay);
        ConfirmCommand = new DelegateCommand(ConfirmSelection);
        NextPageCommand = new DelegateCommand(NextPage, () => CanGoToNextPage);
        PreviousPageCommand = new DelegateCommand(PreviousPage, () => CanGoToPreviousPage);
        BackCommand = new DelegateCommand(GoBack);
        ChooseThemeCommand = new DelegateCommand(ChooseTheme);
        ChooseTopicCommand = new DelegateCommand(ChooseTopic);
        ChooseGenreCommand = new DelegateCommand(() => IsGenreSelectorOpen = true);
        ShowGenreRequirementsCommand = new DelegateCommand(() => Shell.Open(new GenreRequirementsDialogViewModel(SelectedGenre, RequiredSkills)));

        // On until the player has switched it off: a preference never stored reads as 1. The field
        // is set rather than the property, so loading doesn't run the setter.
        generateLyricsWithAI = Prefs.Int(GenerateLyricsWithAIPrefsKey, 1) == 1;
        // The lists have to be there before Draw, which looks up the genre in Genres, and before
        // Take, which accepts only defaults that the lists contain.
        LoadUsedTitles();
        LoadThemes();
        LoadGenres();
        LoadLastUsedTheme();
        ProposeSongwriter();
        // The texts below are computed from Samples and raise nothing themselves, so its changes
        // are passed on here. A change of IsOffered also changes how many pages there are.
        Samples.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName == nameof(Samples.IsOffered))
                PagesChanged();
            if (change.PropertyName == nameof(Samples.Chosen))
            {
                OnPropertyChanged(nameof(ConfirmText));
                OnPropertyChanged(nameof(SampleOutlook));
                OnPropertyChanged(nameof(SampleRisk));
            }
        };
        // Drawn first, so that the defaults overwrite the drawn values and what they leave open
        // stays filled.
        Draw();
        if (defaults is not null)
            Take(defaults);
    }

    /// <summary>Whoever has gathered the band for it writes among them.</summary>
    internal static bool IsWithBand => HomeScreen.instance is { GameView.Place: "band-room" };

    /// <summary>
    /// Fixed when the wizard is made, so Place and Company stay the same even if home moves to
    /// another place meanwhile.
    /// </summary>
    public string Place { get; } = IsWithBand ? "band-room" : "writing";
    public Company Company => Place == "band-room" ? Company.Playing : Company.Alone;

    public event EventHandler<SongwritingMetadataEventArgs>? Confirmed;
    public event EventHandler? Cancelled;

    /// <summary>What the song began with; empty when the player sat down to write.</summary>
    public string Idea { get; init; } = "";

    public int TotalPages => 3;

    public int CurrentPage
    {
        get => currentPage;
        private set
        {
            if (!SetProperty(ref currentPage, value))
                return;
            PagesChanged();
        }
    }

    public bool IsPage1Visible => currentPage == 0;
    public bool IsPage2Visible => currentPage == 1;
    public bool IsPage3Visible => currentPage == 2;
    public bool ShowsPageIndicator => Samples.IsOffered && Choice is null;
    /// <summary>
    /// Counts against the fixed 3, not PagesToFill. Without samples a two-page wizard would read "1
    /// / 3", but ShowsPageIndicator hides it then.
    /// </summary>
    public string PageIndicator => $"{Step} / {TotalPages}";

    /// <summary>The page, counted from 1.</summary>
    public int Step => currentPage + 1;

    /// <summary>The third page; it is left out while the player owns no samples.</summary>
    public SamplePicker Samples { get; } = new(SkipSamplesPrefsKey) { PaysLicenses = true };

    /// <summary>How many pages there are for this player.</summary>
    public int PagesToFill => isOrdered ? 1 : Samples.IsOffered ? TotalPages : IsWriterSure ? 1 : TotalPages - 1;

    /// <summary>Nobody else could write it, and nothing else is asked on that page: it is left out.</summary>
    public bool IsWriterSure => isOrdered || Songwriters.Count < 2 && !CanGenerateLyrics && !Samples.HasSamples;

    public bool HasSteps => PagesToFill > 1 && Choice is null;
    public bool IsBeforeWriter => IsPage1Visible && !IsWriterSure;

    /// <summary>Whoever is proposed can begin at once. Samples that are chosen already are paid for where they're seen.</summary>
    public bool CanWriteNow => IsBeforeWriter && Samples.Chosen.Count == 0;

    public string WriteNowText => SelectedSongwriter is { IsPlayer: false } writer ? $"Let {writer.Who.Name} write it" : "Write it yourself";

    public bool IsBeforeSamples => IsPage2Visible && Samples.IsOffered;
    /// <summary>
    /// At least, not exactly: if samples stop being offered on page 3, PagesToFill drops to 2 or 1
    /// and step 3 still counts as the last.
    /// </summary>
    public bool IsLastPage => Step >= PagesToFill;

    /// <summary>The price of a sample stands on the button that pays it.</summary>
    public string ConfirmText => Samples.Selection.TotalCost is > 0 and var cost ? $"Write the song for {UIMaster.Dollars(cost)}" : "Write the song";

    public string EffortNote => isOrdered ? "" : PlayerActions.EffortNote("Writing", PlayerActions.WritingEffort);

    /// <summary>
    /// Without a candidate the outlook is reckoned with a score of 0. Off the third page the text
    /// is empty, which is why PagesChanged announces it.
    /// </summary>
    public string SampleOutlook => IsPage3Visible ? Samples.Outlook(SelectedSongwriterCandidate?.OverallScore ?? 0) : "";

    public string SampleRisk => IsPage3Visible ? Samples.Risk : "";

    /// <summary>
    /// An open list's title comes before the page's own. An order changes the heading of the first
    /// page only.
    /// </summary>
    public string Heading => Choice?.Title ?? currentPage switch { 0 => isOrdered ? "Your order" : "Write a song", 1 => "Who writes it?", _ => "Samples" };

    /// <summary>
    /// False on the third page, so NextPage does nothing there and the song is confirmed through
    /// ConfirmCommand.
    /// </summary>
    public bool CanGoToNextPage => currentPage switch { 0 => IsPage1Valid, 1 => IsPage2Valid, _ => false };
    public bool CanGoToPreviousPage => currentPage > 0;
    public bool CanConfirm => IsPage2Valid;

    /// <summary>A list that lies over the page while one of its entries is chosen.</summary>
    public ChoiceList? Choice
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            // These depend on whether a list is open. Setting null closes it: the heading falls
            // back to the page's, and steps and indicator may show again.
            foreach (var name in (string[])[nameof(Heading), nameof(ShowsPageIndicator), nameof(IsGenreSelectorOpen), nameof(HasSteps)])
                OnPropertyChanged(name);
        }
    }

    public DelegateCommand RandomizeTitleCommand { get; }
    public DelegateCommand UseLastThemeCommand { get; }
    public DelegateCommand RandomThemeCommand { get; }
    public DelegateCommand SuggestTopicCommand { get; }
    public DelegateCommand SelectSongLengthCommand { get; }
    public DelegateCommand SelectEnergyCommand { get; }
    public DelegateCommand SelectGenreCommand { get; }
    public DelegateCommand SelectSongwriterFromOverlayCommand { get; }
    public DelegateCommand ConfirmCommand { get; }
    public DelegateCommand NextPageCommand { get; }
    public DelegateCommand PreviousPageCommand { get; }

    /// <summary>Closes the open list, or goes back a page; from the first one it leaves the wizard.</summary>
    public DelegateCommand BackCommand { get; }

    public DelegateCommand ChooseThemeCommand { get; }
    public DelegateCommand ChooseTopicCommand { get; }
    public DelegateCommand ChooseGenreCommand { get; }
    public DelegateCommand ShowGenreRequirementsCommand { get; }

    private bool IsPage1Valid => !string.IsNullOrWhiteSpace(SongTitle) && IsChosen(SelectedTheme, NoTheme)
        && IsChosen(SelectedTopic, NoTopic) && IsChosen(SelectedGenre, NoGenre);
    private bool IsPage2Valid => IsPage1Valid && SelectedSongwriter is not null;

    /// <summary>
    /// Samples may have changed while another dialog was in front; what Refresh alters reaches the
    /// page through the handler set in the constructor.
    /// </summary>
    public override void ComeBack() => Samples.Refresh();

    protected override void Dispose(bool disposing)
    {
        // Dropping the subscribers keeps a late confirmation or cancellation from reaching the
        // opener after the wizard is gone.
        if (disposing)
            (Confirmed, Cancelled) = (null, null);
        base.Dispose(disposing);
    }

    private static bool IsChosen(string? value, string placeholder) => !string.IsNullOrWhiteSpace(value) && value != placeholder;

    private void Draw()
    {
        // The last used genre goes before the player's own, and either counts only if Genres has
        // it. With neither, the placeholder stays until the player chooses or FillGaps draws one.
        SelectedGenre = new[] { lastUsedGenre, Attributes.genre }.FirstOrDefault(Genres.Contains) ?? NoGenre;
        RandomizeTitle();
        PickRandomTheme();
        if (!ShowEnergyPreference)
            RandomizeEnergy();
        if (LengthNote == "")
            RandomizeSongLength();
    }

    private void Take(SongwritingMetadata defaults)
    {
        // Both are set, because GoBack compares them to tell whether the player has changed the
        // title. A title given from outside is no change.
        if (!string.IsNullOrWhiteSpace(defaults.Title))
            SongTitle = proposedTitle = defaults.Title;
        if (defaults.Theme is { } theme && ThemeCategories.Contains(theme))
            SelectTheme(theme);
        // Looked up after the theme is selected, so the topic is checked against the Topics of
        // that moment.
        if (defaults.Topic is { } topic && Topics.Contains(topic))
            SelectedTopic = topic;
        if (defaults.Genre is { } genre && Genres.Contains(genre))
            SelectedGenre = genre;
        // A writer who isn't in the list leaves the proposed one in place.
        SelectedSongwriter = Songwriters.Find(writer => writer.Who.Is(defaults.Writer)) ?? SelectedSongwriter;
    }

    /// <summary>
    /// On the last page this confirms instead of turning. With PagesToFill at 1 the first page does
    /// so at once, and a missing writer is then filled in by ConfirmSelection.
    /// </summary>
    private void NextPage()
    {
        if (!CanGoToNextPage)
            return;
        if (IsLastPage)
            ConfirmSelection();
        else
            CurrentPage++;
    }

    private void PreviousPage()
    {
        if (CanGoToPreviousPage)
            CurrentPage--;
    }

    private void GoBack()
    {
        // Takes back one layer at a time: the open list, then the page, then the wizard. Cancel is
        // only handed to the shell as what to do on leaving, so the player can still stay.
        if (Choice is not null)
            Choice = null;
        else if (CanGoToPreviousPage)
            PreviousPage();
        else if (Idea == "")
            Shell.LeaveWriting(SongTitle != proposedTitle, Cancel);
        else if (isOrdered)
            Shell.Question("Let the song go?", "You've already paid for it.", "Let it go", "Keep it", Cancel, isLoss: true);
        else
            Shell.Question("Let the idea go?", "It won't come back.", "Let it go", "Keep writing", Cancel, isLoss: true);
    }

    public override void AnswerItself(Func<int, int> choose)
    {
        ConfirmSelection();
        // A confirmed wizard has been closed by its subscriber. If a check stopped it, for example
        // a used title, it is still the active dialog and is cancelled, so that nothing waits for
        // an answer.
        if (XamlManager.MainViewModel?.ActiveDialog == this)
            Cancel();
    }

    /// <summary>
    /// Gaps are filled before anything is checked, so a failure here means that drawing couldn't
    /// help, as with an empty list of writers. Each failed check leaves the wizard open and raises
    /// nothing.
    /// </summary>
    private void ConfirmSelection()
    {
        FillGaps();
        if (!CanConfirm)
        {
            var message = "Unable to auto-fill all required fields. Please select: " + string.Join(", ", Missing());
            Log.Warn("[SongwritingPopup] " + message);
            UIMaster.ShowPopupNoPause("Missing Required Fields", message);
            return;
        }
        if (IsTitleUsed)
        {
            // The title belongs to the first page, so the player is taken back to it from wherever
            // the song was confirmed.
            CurrentPage = 0;
            UIMaster.ShowPopupNoPause("Duplicate Title", TitleUsedMessage);
            return;
        }
        // Only checked here. The samples are applied by the opener, once the song has an id.
        if (!Attributes.CanPay(Samples.Selection.TotalCost))
        {
            UIMaster.ShowPopupNoPause("Not Enough Cash", $"The license fees for this song are {UIMaster.Dollars(Samples.Selection.TotalCost)}. {UIMaster.Cash}");
            return;
        }

        // The writer of an order isn't the player's choice and so isn't remembered. CanConfirm has
        // made sure that there is one.
        if (!isOrdered)
            Prefs.Set(LastSongwriterKey, SelectedSongwriter!.Who.Text);
        Prefs.Save();
        // Samples aren't part of the metadata; the opener reads them from Samples.Selection while
        // handling this event.
        Confirmed?.Invoke(this, new SongwritingMetadataEventArgs(new SongwritingMetadata
        {
            Title = SongTitle.Trim(),
            Theme = SelectedTheme,
            Topic = SelectedTopic,
            Genre = SelectedGenre,
            Writer = SelectedSongwriter!.Who,
            SongLength = SelectedSongLength,
            Energy = SelectedEnergyLevel,
            GenerateLyricsWithAI = GenerateLyricsWithAI,
        }));
    }

    /// <summary>Nobody has to choose: what is missing is drawn.</summary>
    private void FillGaps()
    {
        // Copied to a list because Missing is evaluated lazily: read again after the filling, it
        // would no longer name what was missing, and the log would be empty.
        var missing = Missing().ToList();
        if (missing.Count == 0)
            return;
        if (missing.Contains("Title"))
            RandomizeTitle();
        if (missing.Contains("Theme"))
            PickRandomTheme();
        // Asked afresh instead of looked up in the copied list, since drawing a theme may have
        // changed the topic.
        if (!IsChosen(SelectedTopic, NoTopic))
            SuggestTopic();
        if (missing.Contains("Genre"))
            SelectedGenre = GetRandomChoice(Genres, NoGenre, SelectedGenre);
        if (missing.Contains("Songwriter"))
            SelectedSongwriter = Songwriters.FirstOrDefault();
        Log.Info("[SongwritingPopup] Filled in: " + string.Join(", ", missing));
    }

    /// <summary>
    /// Names what IsPage1Valid and IsPage2Valid require, so a new required field belongs in both.
    /// FillGaps matches these words, and the player reads them in the message.
    /// </summary>
    private IEnumerable<string> Missing()
    {
        if (string.IsNullOrWhiteSpace(SongTitle))
            yield return "Title";
        if (!IsChosen(SelectedTheme, NoTheme))
            yield return "Theme";
        if (!IsChosen(SelectedTopic, NoTopic))
            yield return "Topic";
        if (!IsChosen(SelectedGenre, NoGenre))
            yield return "Genre";
        if (SelectedSongwriter is null)
            yield return "Songwriter";
    }

    private void Cancel()
    {
        Cancelled?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>
    /// Announces what is computed from the page or from Samples.IsOffered. A new property of that
    /// kind has to be added here, or the view keeps its old value.
    /// </summary>
    private void PagesChanged()
    {
        foreach (var name in (string[])[nameof(IsPage1Visible), nameof(IsPage2Visible), nameof(IsPage3Visible), nameof(CanGoToNextPage),
            nameof(CanGoToPreviousPage), nameof(PageIndicator), nameof(ShowsPageIndicator), nameof(PagesToFill), nameof(Step), nameof(Heading),
            nameof(IsBeforeSamples), nameof(IsBeforeWriter), nameof(CanWriteNow), nameof(WriteNowText), nameof(IsLastPage),
            nameof(HasSteps), nameof(SampleOutlook), nameof(SampleRisk)])
        {
            OnPropertyChanged(name);
        }

        // Commands have a signal of their own; without it the buttons would keep their old state
        // although the properties were announced.
        NextPageCommand.RaiseCanExecuteChanged();
        PreviousPageCommand.RaiseCanExecuteChanged();
    }

    /// <summary>A choice changed that pages and buttons depend on.</summary>
    private void SelectionChanged()
    {
        OnPropertyChanged(nameof(CanConfirm));
        OnPropertyChanged(nameof(CanGoToNextPage));
        NextPageCommand.RaiseCanExecuteChanged();
    }
}
