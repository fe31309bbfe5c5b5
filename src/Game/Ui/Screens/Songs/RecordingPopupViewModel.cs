/*
 * Guides the player through two pages, the songs and then the studio and producer, and keeps the
 * price and the commands in step with the choices. Initialize loads the songs into allTracks;
 * AvailableTracks is a filtered view of the same objects, so a selection made in one holds in the
 * other. Changes to a song, the studio, the producer or the page end in SessionChanged, which
 * works out the cost and refreshes what depends on it. While Choices holds a list, that list takes
 * the place of both pages.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Books a recording session: which songs, where, and with whom. Confirming begins the week in the studio.</summary>
public sealed partial class RecordingPopupViewModel : ViewModelBase
{
    private const string GeneralRecording = "General Recording";

    /// <summary>
    /// Neither list may be empty, because the constructor falls back on the first entry of each.
    /// </summary>
    private readonly List<SessionChoice> studios = SessionChoice.LoadStudios();
    private readonly List<SessionChoice> producers = SessionChoice.LoadProducers();
    private readonly List<RecordingTrack> allTracks = [];
    private SessionChoice? studio, producer;
    private int currentPage = 1, totalCost;

    public RecordingPopupViewModel()
    {
        NextPageCommand = new DelegateCommand(() => CurrentPage = 2, () => CanGoToNextPage);
        PreviousPageCommand = new DelegateCommand(() => CurrentPage = 1, () => CanGoToPreviousPage);
        ConfirmCommand = new DelegateCommand(ExecuteConfirm, () => CanConfirm);
        CancelCommand = new DelegateCommand(ExecuteCancel);
        BackCommand = new DelegateCommand(GoBack);
        SelectAllTracksCommand = new DelegateCommand(() => SelectShown(true));
        DeselectAllTracksCommand = new DelegateCommand(() => SelectShown(false));
        ToggleTrackCommand = new DelegateCommand<RecordingTrack>(track => track.IsSelected = !track.IsSelected);
        // Choices receives the list itself and not a copy, because Heading and Pick compare
        // references to tell studios from producers.
        ChooseStudioCommand = new DelegateCommand(() => Choices = studios);
        ChooseProducerCommand = new DelegateCommand(() => Choices = producers);
        PickCommand = new DelegateCommand<SessionChoice>(Pick);

        // The last studio is taken up again if the band can pay for one song there, otherwise the
        // first in the list. The field is set directly, since the property would write the
        // fallback to Prefs as the player's choice.
        studio = studios.Find(entry => entry.Entry == Prefs.Text(LastStudioKey) && entry.Cost <= Attributes.money) ?? studios[0];
        producer = producers[0];
        // The session ends a week from now, which may be in the next year. In a year of 52 weeks,
        // week 52 gives 53, which becomes week 1 of the following year.
        var week = GameManager.week + 1;
        var weeks = WeekCalculatorHelper.GetWeeksInGameYear(GameManager.year);
        (CompletionWeekNumber, CompletionYear) = week > weeks ? (week - weeks, GameManager.year + 1) : (week, GameManager.year);
        UpdateCostEstimate();
    }

    public event EventHandler<RecordingConfirmedEventArgs>? OnRecordingConfirmed;
    public event EventHandler? OnCancelled;

    /// <summary>The kind of record that the session is for; none for songs that wait for their release.</summary>
    public string? Format { get; init; }

    public int CurrentPage
    {
        get => currentPage;
        // Has no check for an unchanged value, so that Initialize can set page 1 again and still
        // refresh everything.
        private set
        {
            currentPage = value;
            foreach (var name in (string[])[nameof(CurrentPage), nameof(IsPage1Visible), nameof(IsPage2Visible), nameof(PageIndicator), nameof(Heading),
                nameof(IsSongsPageVisible), nameof(IsSessionPageVisible)]) OnPropertyChanged(name);
            SessionChanged();
        }
    }

    public bool IsPage1Visible => currentPage == 1;
    public bool IsPage2Visible => currentPage == 2;
    public string PageIndicator => $"Step {currentPage} of 2";
    /// <summary>
    /// An open list decides the heading before the page does. When Choices is null it equals
    /// neither list, and the page number decides.
    /// </summary>
    public string Heading => Choices == studios ? "Choose a studio" : Choices == producers ? "Choose a producer" : currentPage == 1 ? "Record songs" : "The session";

    /// <summary>The studios or producers, while one of them is chosen.</summary>
    public IReadOnlyList<SessionChoice>? Choices
    {
        // Both page properties depend on this one, so opening or closing a list has to announce
        // them too.
        get;
        private set
        {
            if (!SetProperty(ref field, value)) return;
            foreach (var name in (string[])[nameof(Heading), nameof(IsSongsPageVisible), nameof(IsSessionPageVisible)]) OnPropertyChanged(name);
        }
    }

    public bool IsSongsPageVisible => Choices is null && IsPage1Visible;
    public bool IsSessionPageVisible => Choices is null && IsPage2Visible;
    public string Band => GameManager.bandName;

    /// <summary>The songs that the search leaves.</summary>
    public ObservableCollection<RecordingTrack> AvailableTracks { get; } = [];

    public IReadOnlyList<string> RecordingStudios => studios.ConvertAll(entry => entry.Entry);
    public IReadOnlyList<string> Producers => producers.ConvertAll(entry => entry.Entry);
    public SessionChoice? Studio => studio;
    public SessionChoice? SessionProducer => producer;

    public string TrackSearchQuery
    {
        get;
        set
        {
            // Null is replaced, because FilterAvailableTracks calls Trim on the text.
            if (SetProperty(ref field, value ?? "")) FilterAvailableTracks();
        }
    } = "";

    /// <summary>An entry of <see cref="RecordingStudios"/>. It is remembered for the next session.</summary>
    public string? SelectedRecordingStudio
    {
        get => studio?.Entry;
        set
        {
            // A text that matches no entry leaves studio null. Nothing is remembered then, and
            // CanConfirm stays false until a studio is chosen.
            studio = studios.Find(entry => entry.Entry == value);
            if (studio is not null)
            {
                Prefs.Set(LastStudioKey, studio.Entry);
                Prefs.Save();
            }
            OnPropertyChanged();
            OnPropertyChanged(nameof(Studio));
            SessionChanged();
        }
    }

    /// <summary>An entry of <see cref="Producers"/>.</summary>
    public string? SelectedProducer
    {
        get => producer?.Entry;
        set
        {
            // As with the studio, an unknown text leaves no producer and blocks confirming, but
            // the choice isn't stored in Prefs.
            producer = producers.Find(entry => entry.Entry == value);
            OnPropertyChanged();
            OnPropertyChanged(nameof(SessionProducer));
            SessionChanged();
        }
    }

    public int CompletionWeekNumber { get; }
    public int CompletionYear { get; }
    public bool IsVisible { get; private set => SetProperty(ref field, value); }
    public string SongInfo => HasPreSelectedSong ? PreSelectedSongInfo : "Drafts • Ready to Record";
    public string PreSelectedSongInfo { get; private set => SetProperty(ref field, value); } = "";
    public bool HasPreSelectedSong => PreSelectedSongInfo != "";
    /// <summary>
    /// These three count all the loaded songs and not those left by the search, so typing a query
    /// doesn't change them.
    /// </summary>
    public bool HasNoTracks => allTracks.Count == 0;
    public bool HasSeveralTracks => allTracks.Count > 1;
    public bool HasManyTracks => allTracks.Count > 6;

    public int TotalCost
    {
        get => totalCost;
        private set
        {
            if (SetProperty(ref totalCost, value)) OnPropertyChanged(nameof(ConfirmText));
        }
    }

    public string ConfirmText => totalCost == 0 ? "Record for free" : $"Record for ${totalCost:N0}";
    public string EstimatedCostDisplay => $"{Selected.Count} song{(Selected.Count == 1 ? "" : "s")} • Studio • Producer";
    /// <summary>
    /// Counts at least one song, as UpdateCostEstimate does, so that the price of a studio shows
    /// before any song is chosen.
    /// </summary>
    public string StudioCostDisplay => studio is null or { Cost: 0 } ? "Free" : $"{Math.Max(1, Selected.Count)} × {studio.CostText}";
    public string MoneyDisplay => "$" + UIMaster.FormatMoney(Attributes.money);
    public string CompletionDisplay => $"Week {CompletionWeekNumber}";

    /// <summary>
    /// The wording for all songs needs more than one; a lone song is shown by its name.
    /// </summary>
    public string SelectedTracksDisplay => Selected.Count == 0 ? "No songs selected"
        : Selected.Count > 1 && Selected.Count == allTracks.Count ? $"All {Selected.Count} songs selected"
        : string.Join(", ", Selected.Select(track => track.TrackName));

    public bool CanGoToNextPage => IsPage1Visible && Selected.Count > 0;
    public bool CanGoToPreviousPage => IsPage2Visible;
    /// <summary>
    /// ExecuteConfirm checks the songs, studio and producer again but not the money, so this
    /// condition is what holds back a session that is too dear. Having exactly the cost is enough.
    /// </summary>
    public bool CanConfirm => IsPage2Visible && Selected.Count > 0 && studio is not null && producer is not null && Attributes.money >= totalCost;
    public bool ShowInsufficientFundsWarning => IsPage2Visible && Attributes.money < totalCost;
    /// <summary>
    /// The money is cut to whole dollars before the subtraction: a cost of 500 with 320 at hand
    /// asks for 180 more.
    /// </summary>
    public string InsufficientFundsMessage => ShowInsufficientFundsWarning ? $"Insufficient funds. You need ${totalCost - (int)Attributes.money:N0} more to start recording." : "";

    public DelegateCommand NextPageCommand { get; }
    public DelegateCommand PreviousPageCommand { get; }
    public DelegateCommand ConfirmCommand { get; }
    public DelegateCommand CancelCommand { get; }

    /// <summary>Closes the open list, or goes back a page; from the first one it leaves.</summary>
    public DelegateCommand BackCommand { get; }

    public DelegateCommand SelectAllTracksCommand { get; }
    public DelegateCommand DeselectAllTracksCommand { get; }
    public DelegateCommand<RecordingTrack> ToggleTrackCommand { get; }
    public DelegateCommand ChooseStudioCommand { get; }
    public DelegateCommand ChooseProducerCommand { get; }
    public DelegateCommand<SessionChoice> PickCommand { get; }

    /// <summary>
    /// The band's name is part of the key, so bands with different names remember their own
    /// studios.
    /// </summary>
    private static string LastStudioKey => "RecordingStudio_LastSelected_" + GameManager.bandName;
    private static DataService Career => GameManager.PlayerDataService;

    /// <summary>Songs stay chosen when a search hides them.</summary>
    private List<RecordingTrack> Selected => allTracks.FindAll(track => track.IsSelected);

    /// <summary>Lists the band's unrecorded songs, the newest chosen already.</summary>
    public void Initialize()
    {
        LoadUnrecordedSongs();
        if (allTracks.Count > 0) allTracks[0].IsSelected = true;
        CurrentPage = 1;
    }

    /// <summary>Chooses this one song.</summary>
    public void PreSelectSong(int songId)
    {
        // A song that is recorded already, in a session or of another band was never loaded, so it
        // ends here and the selection stays as it was.
        if (allTracks.Find(track => track.SongID == songId) is not { } chosen)
        {
            Log.Warn($"[RecordingPopupViewModel] Song {songId} can't be recorded");
            return;
        }
        foreach (var track in allTracks) track.IsSelected = track == chosen;
        PreSelectedSongInfo = "Recording: " + chosen.TrackName;
        // PreSelectedSongInfo announces itself, but these two are derived from it and need their
        // own notice.
        OnPropertyChanged(nameof(HasPreSelectedSong));
        OnPropertyChanged(nameof(SongInfo));
    }

    public void Show() => IsVisible = true;
    public void Hide() => IsVisible = false;

    protected override void Dispose(bool disposing)
    {
        // Drops the subscribers, so that the view model no longer keeps them alive.
        if (disposing) (OnRecordingConfirmed, OnCancelled) = (null, null);
        base.Dispose(disposing);
    }

    private void LoadUnrecordedSongs()
    {
        try
        {
            // Themes and genre colours come from the game's database, the songs from the career's.
            var themes = GameManager.GameDataService.Query<Theme>("SELECT ThemeID, ThemeName FROM Themes").ToDictionary(theme => theme.ThemeID, theme => theme.ThemeName);
            // A lookup accepts a genre that is listed twice and gives an empty sequence for an
            // unknown one, where a dictionary would throw.
            var colors = GameManager.GameDataService.Query<Genres>("SELECT genre, genreColor FROM genres").ToLookup(genre => genre.genre, genre => genre.genreColor);
            // Recording = 0 leaves out songs that MarkSongs has put into a session.
            var songs = Career.Query<Songs>("""
                SELECT SongID, Song, Genre, Subject, ThemeID, Lyrics, Melody, WrittenQuality FROM Songs
                WHERE Band = ? AND Recorded = 0 AND Recording = 0 ORDER BY SongID DESC
                """, GameManager.bandName);
            foreach (var song in songs)
            {
                var color = colors[song.Genre ?? ""].FirstOrDefault();
                var track = new RecordingTrack(song, themes.GetValueOrDefault(song.ThemeID) ?? "Unknown", string.IsNullOrEmpty(color) ? "#9CA3AF" : color);
                // This ties each selection to the cost and the commands, whichever command or
                // method made it.
                track.PropertyChanged += (_, change) =>
                {
                    if (change.PropertyName == nameof(track.IsSelected)) SessionChanged();
                };
                allTracks.Add(track);
            }
        }
        catch (Exception e)
        {
            // After a failure the popup goes on with the tracks added so far, which may be none;
            // the lines below still run so that the view shows that state.
            Log.Error("[RecordingPopupViewModel] Error loading unrecorded songs: " + e.Message);
        }
        FilterAvailableTracks();
        OnPropertyChanged(nameof(HasNoTracks));
        OnPropertyChanged(nameof(HasSeveralTracks));
        OnPropertyChanged(nameof(HasManyTracks));
    }

    private void FilterAvailableTracks()
    {
        AvailableTracks.Clear();
        // The line break keeps a search from matching across the end of the name and the start of
        // the description. A blank search leaves all the songs.
        foreach (var track in allTracks.Where(track => (track.TrackName + "\n" + track.TrackDescription).Contains(TrackSearchQuery.Trim(), StringComparison.InvariantCultureIgnoreCase)))
            AvailableTracks.Add(track);
    }

    private void SelectShown(bool on)
    {
        // Touches only the songs that the search shows; hidden ones keep their state. Each song
        // that changes runs SessionChanged.
        foreach (var track in AvailableTracks) track.IsSelected = on;
    }

    private void Pick(SessionChoice choice)
    {
        // Choices tells which list the entry came from, so it must be read before it is cleared
        // below.
        if (Choices == studios) SelectedRecordingStudio = choice.Entry;
        else SelectedProducer = choice.Entry;
        Choices = null;
    }

    private void GoBack()
    {
        // The order matters: a list can be open over the second page, and going back should close
        // the list first and leave the page alone.
        if (Choices is not null) Choices = null;
        else if (CanGoToPreviousPage) CurrentPage = 1;
        else ExecuteCancel();
    }

    private void SessionChanged()
    {
        // The cost comes first, because several of the properties announced below read totalCost.
        UpdateCostEstimate();
        foreach (var name in (string[])[nameof(CanGoToNextPage), nameof(CanGoToPreviousPage), nameof(CanConfirm), nameof(SelectedTracksDisplay), nameof(EstimatedCostDisplay),
            nameof(StudioCostDisplay), nameof(ShowInsufficientFundsWarning), nameof(InsufficientFundsMessage)]) OnPropertyChanged(name);
        // The conditions of the commands are not watched by themselves, so each has to be told to
        // check again.
        NextPageCommand.RaiseCanExecuteChanged();
        PreviousPageCommand.RaiseCanExecuteChanged();
        ConfirmCommand.RaiseCanExecuteChanged();
    }

    private void UpdateCostEstimate()
    {
        // The studio is paid per song, for at least one, and the producer once. A studio at 200, a
        // producer at 500 and 3 songs make 1100.
        var total = (studio?.Cost ?? 0) * Math.Max(1, Selected.Count) + (producer?.Cost ?? 0);
        // The trait takes 15% off the whole sum and the cast drops the fraction: 1100 becomes 935.
        TotalCost = Attributes.GetManagerTraits().Contains("Knows a Guy") ? (int)(total * 0.85f) : total;
    }
}
