/*
 * Shows the band's recorded songs, filters them by title and marks those that already have a
 * playable recording. Offer builds the full list, Filter derives the visible one from it, and
 * LoadRecordingStatus asks the service about the songs a few at a time. A generation counter makes
 * answers to an earlier round worthless. Opening a song or an activity goes through Whole, which
 * locks the commands; after a song has opened, the lock lasts until ComeBack.
 */
namespace KEL;

/// <summary>Picks the recorded song that the community is to hear.</summary>
public sealed class PublishSongPickerViewModel : ViewModelBase, IDialog
{
    /// <summary>
    /// How many status requests may be under way at once in one round.
    /// </summary>
    private const int MostRequests = 2;

    private readonly Func<int, bool>? select;
    private readonly Action? close;
    private readonly Action<string>? startActivity;
    private readonly string band;
    /// <summary>
    /// The recorded songs before the search is applied; Songs is the part of them that matches.
    /// </summary>
    private IReadOnlyList<PublishSongChoice> allChoices = [];
    private bool hasWrittenSongs, opening, disposed;
    /// <summary>
    /// Goes up with each status round and on disposal. A round remembers its own number and stops
    /// once the two differ.
    /// </summary>
    private int availabilityGeneration;

    /// <param name="select">Opens a song; false when it can't.</param>
    /// <param name="startActivity">Gets the tag of the activity that leads to a first song.</param>
    public PublishSongPickerViewModel(IEnumerable<Songs>? songs, string band, Func<int, bool>? select, Action? close, Action<string>? startActivity)
    {
        (this.band, this.select, this.close, this.startActivity) = (band, select, close, startActivity);
        // A song that the search has filtered out can't be opened, even if the view still passes
        // it in.
        SelectSongCommand = new(SelectSong, song => !opening && !disposed && song is not null && Songs.Contains(song));
        CloseCommand = new DelegateCommand(() => this.close?.Invoke(), () => !disposed);
        EmptyActionCommand = new DelegateCommand(StartActivity, () => !disposed && !opening && ShowEmptyState && this.startActivity is not null);
        // Has to come last: Offer ends in Filter, which uses SelectSongCommand.
        Offer(songs);
    }

    public IReadOnlyList<PublishSongChoice> Songs { get; private set => SetProperty(ref field, value); } = [];

    public string SearchText
    {
        get;
        set
        {
            if (SetProperty(ref field, value ?? ""))
                Filter();
        }
    } = "";

    /// <summary>
    /// Counts the songs before the search, so a search without a match shows its own message and
    /// not the empty state.
    /// </summary>
    public bool HasRecordedSongs => allChoices.Count > 0;
    public bool ShowEmptyState => !HasRecordedSongs;
    public string EmptyTitle => hasWrittenSongs ? "Record your first song" : "Write your first song";
    public string EmptyActionText => hasWrittenSongs ? "Record a Song" : "Write a Song";

    public string EmptyDescription => hasWrittenSongs
        ? "You have songs ready to record. Open Activities and choose Record & Release, then return here to publish."
        : "Start by writing a song in Activities. Once you have recorded it, return here to publish.";

    public string Message => ShowEmptyState ? "Your next song starts here."
        : Songs.Count > 0 ? "Choose a recorded song to bring to life."
        : "No matching recorded songs.";

    public DelegateCommand<PublishSongChoice?> SelectSongCommand { get; }
    public DelegateCommand CloseCommand { get; }
    public DelegateCommand EmptyActionCommand { get; }

    /// <summary>The song's studio has closed: it may have a recording and another title by now.</summary>
    public event Action? CameBack;

    /// <summary>
    /// Releases the lock that a successful SelectSong left behind, before the listeners renew the
    /// list.
    /// </summary>
    public override void ComeBack()
    {
        SetOpening(false);
        CameBack?.Invoke();
    }

    /// <summary>Shows these songs in place of those before.</summary>
    public void Offer(IEnumerable<Songs>? songs)
    {
        var own = (songs ?? []).Where(song => song is { SongID: > 0, Player: true } && song.Band == band).ToList();
        // Taken before the filter on Recorded: two written but unrecorded songs give an empty list
        // and the advice to record, no songs at all the advice to write.
        hasWrittenSongs = own.Count > 0;
        allChoices = [.. own.Where(song => song.Recorded).Select(song => new PublishSongChoice(song.SongID, song.Song ?? "", song.Genre ?? "", band))];
        Filter();
    }

    /// <summary>Marks the songs that can be heard already. A later call takes the place of an earlier one.</summary>
    public void LoadRecordingStatus(ISongRecordingApi? service, string? uid, string? career, Func<bool>? isWanted)
    {
        var generation = ++availabilityGeneration;
        // Old marks go even when no new round can start, so they do not outlive a change of
        // account.
        foreach (var choice in allChoices)
            choice.SetPlayable(false);
        if (disposed || service is null || isWanted is null || string.IsNullOrEmpty(uid) || !Guid.TryParse(career, out _))
            return;
        // These belong to one round alone; a later round gets its own set.
        var (next, underWay, isStopped, isPumping) = (0, 0, false, false);
        Pump();

        bool IsCurrent() => !disposed && generation == availabilityGeneration && isWanted();

        // An answer may come within the call that asks for it.
        void Pump()
        {
            // Without this, an answer that comes at once would start a loop inside the loop, one
            // level deeper for each song. The outer loop sees the lowered count and goes on by
            // itself.
            if (isPumping)
                return;
            isPumping = true;
            // With three songs the first two are asked about and the loop ends at two under way.
            // The first answer brings the count down to one, and Pump then asks about the third.
            while (!isStopped && underWay < MostRequests && next < allChoices.Count && IsCurrent())
                Ask(allChoices[next++]);
            isPumping = false;
        }

        void Ask(PublishSongChoice choice)
        {
            underWay++;
            service.Get<SongRecordingList>(SongStudioContext.Query(career, choice.SongId), uid, answer =>
            {
                // Lowered before the checks, so that the count is right for dropped answers too.
                underWay--;
                if (isStopped || !IsCurrent())
                    return;
                // These results are taken to concern the service or the account and not this one
                // song, so the round ends and the marks made so far stay. Another status, such as
                // 404, only leaves this song unmarked, and the next one is asked about.
                if (answer is null or { Status: 0 or 401 or 403 or 408 or 429 or >= 500 })
                {
                    isStopped = true;
                    return;
                }
                // One take is enough, but it has to be ready and have a valid id; a missing list
                // counts as none.
                choice.SetPlayable(answer is { Status: 200, Succeeded: true }
                    && answer.Value?.recordings?.Any(take => take is { IsReady: true } && RecordingDownloadPolicy.ValidId(take.recording_id)) == true);
                Pump();
            });
        }
    }

    protected override void Dispose(bool disposing)
    {
        // From here on the commands refuse to run, and answers still under way are dropped by
        // IsCurrent.
        disposed = true;
        availabilityGeneration++;
        base.Dispose(disposing);
    }

    private void Filter()
    {
        var query = SearchText.Trim();
        Songs = [.. allChoices.Where(choice => choice.Title.Holds(query))];
        // Message is computed from the lists, so nothing else announces that it changed.
        OnPropertyChanged(nameof(Message));
        SelectSongCommand.RaiseCanExecuteChanged();
    }

    private void SelectSong(PublishSongChoice? song)
    {
        // Asked again here, because a call can arrive although the command is disabled.
        if (!SelectSongCommand.CanExecute(song))
            return;
        // Without a select delegate this gives false, and the picker is unlocked again.
        Whole(() => select?.Invoke(song!.SongId) == true);
    }

    private void StartActivity()
    {
        if (EmptyActionCommand.CanExecute())
        {
            Whole(() =>
        {
            startActivity!(hasWrittenSongs ? "Recording" : "Writing");
            // The lock is only held during the call: no return from a studio is expected here that
            // would release it.
            return false;
        });
        }
    }

    /// <summary>One press counts: until it has led somewhere or failed there is no second.</summary>
    private void Whole(Func<bool> open)
    {
        SetOpening(true);
        var isOpen = false;
        try
        {
            isOpen = open();
        }
        finally
        {
            // Runs after an exception as well; isOpen is still false then, so a failed attempt
            // does not leave the commands locked.
            SetOpening(isOpen);
        }
    }

    private void SetOpening(bool value)
    {
        opening = value;
        SelectSongCommand.RaiseCanExecuteChanged();
        EmptyActionCommand.RaiseCanExecuteChanged();
    }
}

public sealed class PublishSongChoice(int songId, string title, string genre, string act) : Observable
{
    public int SongId => songId;
    public string Title => title;
    public string Genre => genre;
    public string Act => act;

    /// <summary>At least one finished recording can be heard.</summary>
    public bool HasPlayableRecording { get; private set; }

    public void SetPlayable(bool value)
    {
        // Listeners hear only of real changes, not of each round that confirms the mark.
        if (HasPlayableRecording == value)
            return;
        HasPlayableRecording = value;
        Notify(nameof(HasPlayableRecording));
    }
}
