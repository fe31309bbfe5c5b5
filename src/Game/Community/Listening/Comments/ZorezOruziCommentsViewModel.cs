/*
 * Holds the state and commands that the view of one recording's comments binds to. The constructor
 * wires the commands and then reads a comment left pending on disk. Most properties are worked out
 * from shared fields such as writing, loading, cursor and pending, so code that alters those
 * fields calls Changed to announce them. Tick does the same at intervals for values that depend on
 * the clock or the player. Alive guards the actions, and Dispose raises generation to turn away
 * answers still under way.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>What listeners say of a recording, and what the player adds. A comment lies on disk before it is sent, and appears once.</summary>
public sealed partial class ZorezOruziCommentsViewModel : ViewModelBase
{
    private const string NoDuration = "Comments will be available when this recording’s duration is known.";
    private const double RefreshPause = 0.5;

    private readonly ZorezOruziCommentsApi api;
    private readonly string? uid;
    private readonly string track, version;
    private readonly double duration;
    private readonly Func<bool> current;
    private readonly Func<double> position;
    private readonly Action<double> seek;
    private bool disposed;
    /// <summary>
    /// Negative infinity makes the first Tick refresh, whatever the clock shows.
    /// </summary>
    private double refreshedAt = double.NegativeInfinity;

    /// <param name="api">Ends with the thread.</param>
    /// <param name="duration">Of the recording, in seconds.</param>
    /// <param name="current">Whether the page is still there, for the same account.</param>
    /// <param name="position">Where the player is; no number while it plays something else.</param>
    public ZorezOruziCommentsViewModel(ZorezOruziCommentsApi api, string? uid, string track,
        string version, double duration, Func<bool> current, Func<double> position, Action<double> seek)
    {
        ArgumentNullException.ThrowIfNull(api);
        (this.api, this.uid, this.track, this.version, this.duration, this.current, this.position, this.seek) =
            (api, uid, track, version, duration, current, position, seek);
        // The conditions given here drive the enabled state. Post, ToggleTiming and SubmitReport
        // test theirs again, so calling them directly is held to the same rules.
        ToggleTimingCommand = new DelegateCommand(ToggleTiming, () => CanEditDraft);
        RefreshCommand = new DelegateCommand(Refresh, () => CanRefresh);
        LoadMoreCommand = new DelegateCommand(LoadMore, () => CanLoadMore);
        PostCommand = new DelegateCommand(Post, () => CanPost);
        SubmitReportCommand = new DelegateCommand(reason => SubmitReport(reason as string), _ => CanSubmitReport);
        CloseReportCommand = new DelegateCommand(CloseReport);
        JoinProfileCommand = new DelegateCommand(JoinProfile, () => CanJoinProfile);
        // Must come after the commands are made: a disk failure calls Changed, which goes through
        // them and would meet null.
        ReadPending();
    }

    public event Action? MarkersChanged;

    /// <summary>The track is gone, or plays another recording.</summary>
    public event Action? RecordingUnavailable;

    /// <summary>Gets whom the player wants to block.</summary>
    public event Action<string>? BlockRequested;
    public event Action<string>? ArtistRequested;

    public ObservableCollection<ZorezOruziCommentRow> Comments { get; } = [];
    public ObservableCollection<ZorezOruziCommentMarker> Markers { get; } = [];
    public string Message { get; private set; } = "";
    public bool HasMessage => Message != "";
    public string MarkerMessage { get; private set; } = "";
    public bool HasMarkerMessage => MarkerMessage != "";
    public bool IsAvailable { get; private set; }
    public bool IsBusy => loading || writing;
    public bool HasComments => Comments.Count > 0;
    /// <summary>
    /// False while loading, so the view doesn't call a thread empty before its first page has come.
    /// </summary>
    public bool IsEmpty => IsAvailable && !loading && !HasComments;
    public bool CanRefresh => Alive && !writing && MayAsk;
    /// <summary>
    /// A null or empty cursor means that there is no further page.
    /// </summary>
    public bool CanLoadMore => IsAvailable && !IsBusy && !string.IsNullOrEmpty(cursor) && MayAsk;

    public DelegateCommand ToggleTimingCommand { get; }
    public DelegateCommand RefreshCommand { get; }
    public DelegateCommand LoadMoreCommand { get; }
    public DelegateCommand PostCommand { get; }
    public DelegateCommand SubmitReportCommand { get; }
    public DelegateCommand CloseReportCommand { get; }
    public DelegateCommand JoinProfileCommand { get; }

    /// <summary>
    /// current is asked anew at each use, so leaving the page or changing the account stops the
    /// actions even before Dispose.
    /// </summary>
    private bool Alive => !disposed && current();

    /// <summary>Runs in every frame. What waits for a time or follows the player is told twice a second.</summary>
    public void Tick()
    {
        // After a refresh at 10.0 seconds, frames return here until the clock reaches 10.5.
        if (!Alive || FrameClock.Real - refreshedAt < RefreshPause)
            return;
        refreshedAt = FrameClock.Real;
        Changed();
    }

    /// <summary>Goes to the first moment of a marker.</summary>
    public void SeekMarker(ZorezOruziCommentMarker marker)
    {
        // A marker that the view still holds after the list was replaced is ignored.
        if (Alive && IsAvailable && Markers.Contains(marker))
            seek(marker.start_seconds);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposed)
            return;
        // Set first, so Alive is false during the cleanup and a second call returns at once.
        // Raising generation then makes callbacks of running requests drop their answers.
        disposed = true;
        generation++;
        api.Dispose();
        Empty();
        (MarkersChanged, RecordingUnavailable, BlockRequested, ArtistRequested, joinProfile) = (null, null, null, null, null);
        base.Dispose(disposing);
    }

    /// <summary>
    /// Changed doesn't announce Message, so a text that is assigned without this method stays
    /// unseen by bindings already in place.
    /// </summary>
    private void Say(string text)
    {
        Message = text;
        OnPropertiesChanged(nameof(Message), nameof(HasMessage));
    }

    private void Changed()
    {
        // Opening a report on one row closes the former one in the same pass, and a null target
        // closes them all.
        foreach (var row in Comments)
            row.SetReportOpen(row == reportTarget);
        // The list is kept by hand: a new computed property has to be added here, or its binding
        // keeps showing the old value.
        OnPropertiesChanged(
            nameof(ShowJoinProfile), nameof(CanJoinProfile), nameof(JoinProfileLabel), nameof(Draft), nameof(IsAvailable), nameof(IsBusy),
            nameof(HasComments), nameof(IsEmpty), nameof(TimingModeLabel), nameof(HasPending), nameof(CanEditDraft), nameof(CanRefresh),
            nameof(CanLoadMore), nameof(CanPost), nameof(PostLabel), nameof(CharacterCount), nameof(PositionLabel), nameof(PostingAsLabel),
            nameof(CanSubmitReport), nameof(MarkerMessage), nameof(HasMarkerMessage));
        // CloseReportCommand is left out because it has no condition to look at again.
        foreach (var command in (ReadOnlySpan<DelegateCommand>)[ToggleTimingCommand, JoinProfileCommand, RefreshCommand, LoadMoreCommand, PostCommand, SubmitReportCommand])
            command.RaiseCanExecuteChanged();
    }
}
