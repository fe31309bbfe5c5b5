/*
 * Books a recording session on two pages: the player ticks unrecorded songs, then settles studio
 * and producer in Plan and confirms. Initialize fills allTracks, which carries the ticks, while
 * AvailableTracks is only what the search shows of it. A tick sets Plan.Takes, and changes that
 * Plan announces run SessionChanged, as does turning the page. That method announces the computed
 * texts and lets the commands check their conditions again. Confirming writes the producer to the
 * songs and passes a SessionOrder to Plan.Begin.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Books a recording session: which songs, where, and with whom. Confirming begins the week in the studio.</summary>
public sealed class RecordingPopupViewModel : ViewModelBase, IDialog
{
    /// <summary>
    /// Every loaded song, whatever the search hides. Selection and counts are taken from here, not
    /// from AvailableTracks.
    /// </summary>
    private readonly List<RecordingTrack> allTracks = [];
    /// <summary>
    /// True while fewer than five of the player's songs are recorded. It is read once, when the
    /// page is created, and only decides whether Outlook adds its hint for beginners.
    /// </summary>
    private readonly bool isNewHere = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Songs WHERE Player = 1 AND Recorded = 1") < 5;
    private int currentPage = 1;

    public RecordingPopupViewModel()
    {
        NextPageCommand = new DelegateCommand(() => CurrentPage = 2, () => CanGoToNextPage);
        ConfirmCommand = new DelegateCommand(ExecuteConfirm, () => CanConfirm);
        WriteCommand = new DelegateCommand(() =>
        {
            Shell.Leave(this);
            UIMaster.AddNewSong();
        });
        BackCommand = new DelegateCommand(GoBack);
        SelectAllTracksCommand = new DelegateCommand(SelectAll);
        // Flips only the flag; the handler attached in LoadUnrecordedSongs passes the new count on
        // to Plan.
        ToggleTrackCommand = new DelegateCommand<RecordingTrack>(track => track.IsSelected = !track.IsSelected);
        Plan.PropertyChanged += (_, _) => SessionChanged();
    }

    public event EventHandler? OnCancelled;

    /// <summary>The kind of record that the session is for; songs without one wait for their release.</summary>
    public string Format { get; init; } = "";

    public SessionPlan Plan { get; } = new("Recording");

    public int CurrentPage
    {
        get => currentPage;
        private set
        {
            // Set before the notifications, because the properties and command conditions they
            // refresh read this field.
            currentPage = value;
            OnPropertyChanged();
            SessionChanged();
        }
    }

    public bool IsPage1Visible => currentPage == 1;
    public bool IsPage2Visible => currentPage == 2;

    /// <summary>A song is recorded once: before it is paid, the player reads which one it is.</summary>
    public string Heading => Plan.IsChoosing ? Plan.ChoiceTitle : currentPage == 1 ? "Record songs"
        : Selected is [var only] ? $"Record \"{only.TrackName}\"" : $"Record {Selected.Count} songs";
    public string Band => GameManager.bandName;

    /// <summary>What is taken along.</summary>
    public IReadOnlyList<GeneralDiscItemModel> Sleeves { get; private set => SetProperty(ref field, value); } = [];

    /// <summary>The songs that the search leaves.</summary>
    public ObservableCollection<RecordingTrack> AvailableTracks { get; } = [];

    public string TrackSearchQuery
    {
        get;
        set
        {
            // Null counts as an empty search, and the list is rebuilt only when the text has
            // really changed.
            if (SetProperty(ref field, value ?? ""))
                FilterAvailableTracks();
        }
    } = "";

    public bool HasNoTracks => allTracks.Count == 0;
    public bool HasSeveralTracks => allTracks.Count > 1;
    /// <summary>
    /// Counts the loaded songs, not those the search leaves, so SelectionNote doesn't vanish while
    /// the player types.
    /// </summary>
    public bool HasManyTracks => allTracks.Count > 6;
    public string ConfirmText => Plan.PriceOf("Record");

    /// <summary>
    /// "All" is used only from two songs on: 3 of 3 reads "All 3 songs selected", but 2 of 3, or
    /// the only song there is, are listed by title.
    /// </summary>
    public string SelectedTracksDisplay => Selected.Count == 0 ? "No songs selected"
        : Selected.Count > 1 && Selected.Count == allTracks.Count ? $"All {Selected.Count} songs selected"
        : Titles;

    /// <summary>In a long list what is chosen may be out of sight.</summary>
    public string SelectionNote => HasManyTracks ? SelectedTracksDisplay : "";

    /// <summary>Which songs the heading only counts.</summary>
    public string TitlesNote => Selected.Count > 1 && !Plan.IsChoosing ? Titles : "";

    /// <summary>What the session probably comes to here, and what it would lose by now.</summary>
    public string Outlook
    {
        get
        {
            // Songs are looked up only on the second page; on the first the empty list ends the
            // work here.
            var songs = IsPage2Visible ? RecordingSession.SongsOf(Selected.ConvertAll(track => track.SongID)) : [];
            if (songs.Count == 0)
                return "";
            // Songs with featured artists are left out of the toll. Of three songs in the player's
            // genre, one of them with a guest, the warning speaks of "2 of 3 songs".
            var alone = songs.FindAll(song => !song.FeaturedArtists).ConvertAll(song => song.Genre);
            var affected = alone.Count(genre => genre == Attributes.genre);
            var which = affected < songs.Count ? $"{affected} of {songs.Count} songs" : songs.Count == 1 ? "this song" : "each song";
            // The toll comes first; the hint for beginners appears only when TollAhead has nothing
            // to say.
            var warning = Performance.TollAhead(alone, Plan.Quality, $"on {which} for good") is { Length: > 0 } toll ? toll
                : isNewHere ? "You can't record a song twice."
                : "";
            // The record deal is measured against the worst day without a mix, so its remark holds
            // for the low end of the forecast.
            return $"{Forecast(songs)}{RecordDeal.Current().LeastQuality(Expect(Plan.Studio, songs, luck: 0).Plain)} {warning}".TrimEnd();
        }
    }

    /// <summary>From the worst day to the best. Among several songs, the best one has the most to lose.</summary>
    private string Forecast(List<Songs> songs)
    {
        // A single song gets both ranges, without and with a perfect mix. Several songs get the
        // average with a perfect mix, and the best one by itself.
        if (songs is [_])
            return $"Expect a quality of {Range(songs, expected => expected.Plain)}, or {Range(songs, expected => expected.Mixed)} with a perfect mix.";
        // The list can't be empty here, as Outlook returns earlier in that case.
        var best = songs.MaxBy(song => song.WrittenQuality)!;
        return $"With a perfect mix, expect a quality of {Range(songs, expected => expected.Mixed)} on average, {Range([best], expected => expected.Mixed)} for \"{best.Song}\".";

        // Luck 0 gives the lower number and luck 1 the upper one; the caller picks the plain or
        // the mixed value.
        string Range(List<Songs> of, Func<(float Plain, float Mixed), float> take) =>
            $"{take(Expect(Plan.Studio, of, luck: 0)):0} to {take(Expect(Plan.Studio, of, luck: 1)):0}";
    }

    /// <summary>What a better studio brings, while one is chosen: ten times the price doesn't make a song ten times as good.</summary>
    public string StudioNote
    {
        get
        {
            // Only an open list that begins with a studio gets a note; a closed list or one of
            // other choices gets none.
            if (Plan.Choices is not [{ IsStudio: true }, ..] studios)
                return "";
            var songs = RecordingSession.SongsOf(Selected.ConvertAll(track => track.SongID));
            var (cheapest, best) = (studios.MinBy(studio => studio.Cost)!, studios.MaxBy(studio => studio.Quality)!);
            // When the cheapest studio is also the best, there is nothing to compare.
            if (cheapest == best)
                return "No studio is better than your own.";
            // Both figures use the default luck of 0.5, so they are middle values, unlike the
            // ranges in Outlook. The producer is the one in Plan for both, so only the studio
            // makes the difference.
            return $"With a perfect mix, expect a quality of about {Expect(cheapest, songs).Mixed:0} in {(cheapest.IsOwn ? "your own" : "the cheapest")} studio, "
                + $"{Expect(best, songs).Mixed:0} in the best. Your skills{(songs.Exists(song => song.Genre == Attributes.genre) ? ", creativity and health" : "")} count more. They come to {songs.Average(song => Performance.SkillIn(song.Genre ?? "")):0} out of 100.";
        }
    }

    public bool CanGoToNextPage => IsPage1Visible && Selected.Count > 0;
    /// <summary>
    /// Also checked in ExecuteConfirm and AnswerItself, so a new condition for booking belongs
    /// here.
    /// </summary>
    public bool CanConfirm => IsPage2Visible && Selected.Count > 0 && Plan.IsAffordable;
    public bool ShowInsufficientFundsWarning => IsPage2Visible && !Plan.IsAffordable;
    public string InsufficientFundsMessage => ShowInsufficientFundsWarning ? $"Insufficient funds. You need {UIMaster.Dollars(Plan.Shortfall)} more to start recording." : "";

    public DelegateCommand NextPageCommand { get; }
    public DelegateCommand ConfirmCommand { get; }

    /// <summary>The way on where nothing is there to record. This page would know nothing of the new song.</summary>
    public DelegateCommand WriteCommand { get; }

    /// <summary>Closes the open list, or goes back a page; from the first one it leaves.</summary>
    public DelegateCommand BackCommand { get; }

    /// <summary>Chooses every song that the search leaves, or none when all of them are chosen.</summary>
    public DelegateCommand SelectAllTracksCommand { get; }
    public DelegateCommand<RecordingTrack> ToggleTrackCommand { get; }

    /// <summary>Songs stay chosen when a search hides them.</summary>
    private List<RecordingTrack> Selected => allTracks.FindAll(track => track.IsSelected);

    private string Titles => string.Join(", ", Selected.Select(track => track.TrackName));

    /// <summary>Lists the band's unrecorded songs.</summary>
    /// <param name="songId">The one chosen already; the newest when it isn't there.</param>
    public void Initialize(int songId)
    {
        LoadUnrecordedSongs();
        // The query sorts by falling SongID, which makes the first track the newest. The tick has
        // to follow the loading, when the handlers are attached, so that Plan hears of it. Without
        // songs nothing is ticked.
        if ((allTracks.Find(track => track.SongID == songId) ?? allTracks.FirstOrDefault()) is { } first)
            first.IsSelected = true;
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            OnCancelled = null;
        base.Dispose(disposing);
    }

    private void LoadUnrecordedSongs()
    {
        Loop.Call(() =>
        {
            var themes = Catalogue.Query<Theme>("SELECT ThemeID, ThemeName FROM Themes").ToDictionary(theme => theme.ThemeID, theme => theme.ThemeName);
            // Songs marked as Recording are left out along with the recorded ones, so they can't
            // be booked again from here.
            var songs = Db.Query<Songs>("""
                SELECT SongID, Song, Genre, ThemeID, Lyrics, Melody, IsListedOnMarketplace FROM Songs WHERE Band = ? AND Recorded = 0 AND Recording = 0 ORDER BY SongID DESC
                """, GameManager.bandName);
            foreach (var song in songs)
            {
                // A song whose theme isn't in the table is listed with the theme "Unknown".
                var track = new RecordingTrack(song, themes.GetValueOrDefault(song.ThemeID) ?? "Unknown");
                track.PropertyChanged += (_, change) =>
                {
                    // Selection reaches the rest of the page through Plan. Takes doesn't fall
                    // below 1: no song and one song both give 1, three give 3.
                    if (change.PropertyName == nameof(track.IsSelected))
                        Plan.Takes = Math.Max(1, Selected.Count);
                };
                allTracks.Add(track);
            }
        }, "[RecordingPopupViewModel] Error loading unrecorded songs");
        // Fills the visible list once, after the loop, instead of once for each track.
        FilterAvailableTracks();
    }

    private void FilterAvailableTracks()
    {
        // The same collection is emptied and refilled, so whoever watches it stays connected. The
        // ticks lie on the tracks and aren't touched.
        AvailableTracks.Clear();
        foreach (var track in allTracks.Where(track => track.Matches(TrackSearchQuery)))
            AvailableTracks.Add(track);
    }

    /// <summary>
    /// The studio is a parameter so that StudioNote can try studios that Plan hasn't chosen. Luck
    /// runs from 0, the worst day, to 1, the best.
    /// </summary>
    private (float Plain, float Mixed) Expect(SessionChoice studio, List<Songs> songs, float luck = 0.5f) =>
        RecordingSession.Expect(songs, studio.Quality, Plan.Producer.Quality, luck: luck);

    private void SelectAll()
    {
        // Decided once before the loop, since the loop changes the very flags it asks about. One
        // unticked song among those visible is enough to tick them all; hidden songs keep their
        // state.
        var on = AvailableTracks.Any(track => !track.IsSelected);
        foreach (var track in AvailableTracks)
            track.IsSelected = on;
    }

    private void GoBack()
    {
        // The open list is checked first; otherwise going back from the second page would turn the
        // page and leave the list open.
        if (Plan.IsChoosing)
            Plan.CloseChoices();
        else if (IsPage2Visible)
            CurrentPage = 1;
        else
            ExecuteCancel();
    }

    private void SessionChanged()
    {
        var sleeves = Selected.ConvertAll(track => new GeneralDiscItemModel { CoverTitle = track.TrackName, Artist = Band, Genre = track.Genre });
        // Replaces the covers only when they differ, so that a change of studio or producer
        // needn't rebuild them. What counts as different is up to the equality of
        // GeneralDiscItemModel.
        if (!sleeves.SequenceEqual(Sleeves))
            Sleeves = sleeves;
        // These properties are computed and can't announce themselves. A new one that depends on
        // the selection, the page or Plan has to be added here, or the view keeps its old value.
        foreach (var name in (string[])[nameof(IsPage1Visible), nameof(IsPage2Visible), nameof(Heading),
            nameof(ConfirmText), nameof(SelectedTracksDisplay), nameof(SelectionNote), nameof(TitlesNote), nameof(Outlook), nameof(StudioNote),
            nameof(ShowInsufficientFundsWarning), nameof(InsufficientFundsMessage)])
        {
            OnPropertyChanged(name);
        }

        NextPageCommand.RaiseCanExecuteChanged();
        ConfirmCommand.RaiseCanExecuteChanged();
    }

    public override void AnswerItself(Func<int, int> choose)
    {
        // Turns the page first, because CanConfirm is false on page one. If no song is ticked or
        // the money is short, the session is cancelled instead.
        if (CanGoToNextPage)
            CurrentPage = 2;
        if (CanConfirm)
            ExecuteConfirm();
        else
            ExecuteCancel();
    }

    private void ExecuteConfirm()
    {
        if (!CanConfirm)
            return;
        var session = new SessionOrder
        {
            Kind = Format == "" ? RecordingSession.GeneralRecording : Format,
            SongIDs = Selected.ConvertAll(song => song.SongID),
            Quality = Plan.Quality,
        };
        // CanConfirm has made sure of at least one ID for the list. A ProducerID of 0 or less is
        // stored as null, and a player who produces is stored under the band's name.
        Db.Execute($"UPDATE Songs SET ProducerID = ?, ProducerName = ? WHERE SongID IN ({string.Join(", ", session.SongIDs)})",
            Plan.Producer.ProducerID > 0 ? Plan.Producer.ProducerID : null, Plan.Producer.IsPlayer ? GameManager.bandName : Plan.Producer.Name);
        // Comes last, so the songs already name their producer when the session begins.
        Plan.Begin(session, "Recording");
    }

    private void ExecuteCancel()
    {
        // Only announces the cancellation; closing the page is left to the subscriber.
        OnCancelled?.Invoke(this, EventArgs.Empty);
    }
}
