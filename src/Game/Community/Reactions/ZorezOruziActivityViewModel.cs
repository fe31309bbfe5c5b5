/*
 * Holds the known reactions to one career's recordings and shows them as rows, split into players
 * and fans. Configure starts following a career and Clear ends it; in between, the polling half of
 * the class fills items and the counts, and Rebuild turns items into Rows while the panel is open.
 * Write reports to the platform what was read or noticed, and takes turns with polling: neither
 * starts while the other is under way. Callbacks compare the generation they began with, so
 * answers from before a Clear or a move to the background are dropped.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>What listeners did with the player's recordings, newest first. It asks the platform now and then, and keeps what it knows.</summary>
public sealed partial class ZorezOruziActivityViewModel : ViewModelBase
{
    private const string Idle = "Activity will appear when ZorezOruzi connects.";

    private readonly Func<double> jitter;
    private readonly Action<ZorezOruziActivityDeviceState> save;
    private readonly Action<ZorezOruziActivityNavigation> navigate;
    private readonly Func<string, bool> toast;
    /// <summary>
    /// Keyed by activity id and independent of the panel: closing it empties Rows but leaves these,
    /// so opening it again can show them at once.
    /// </summary>
    private readonly Dictionary<string, ZorezOruziActivityItem> items = [];

    private ZorezOruziActivityApi? api;
    private string? career;

    /// <summary>Rises whenever what was asked no longer counts.</summary>
    private int generation;
    private bool active, writing, panel, showFans;
    /// <summary>
    /// Not reset by Clear, since it describes the game and not the career.
    /// </summary>
    private bool foreground = true;
    /// <summary>
    /// Earliest time of the next write, in FrameClock.Real seconds.
    /// </summary>
    private double writeFloor;

    /// <param name="jitter">Seconds by which this device asks later than others.</param>
    /// <param name="save">Keeps what the device must remember.</param>
    /// <param name="navigate">Opens the recording that a reaction belongs to.</param>
    /// <param name="toast">Tells the player something; false when this isn't the moment.</param>
    public ZorezOruziActivityViewModel(Func<double> jitter, Action<ZorezOruziActivityDeviceState> save,
        Action<ZorezOruziActivityNavigation> navigate, Func<string, bool> toast) =>
        (this.jitter, this.save, this.navigate, this.toast) = (jitter, save, navigate, toast);

    public ObservableCollection<ZorezOruziActivityRow> Rows { get; } = [];
    public bool IsOpen => panel;
    /// <summary>
    /// Stays true between the pages of a round and during its retry pauses, which also holds back
    /// writes.
    /// </summary>
    public bool IsBusy => fetching || syncing;
    public string Message { get; private set; } = Idle;
    public bool HasMessage => Message != "";
    public bool IsPlayersSelected => !showFans;
    public bool IsFansSelected => showFans;
    /// <summary>
    /// Taken from the last page of a round, not counted from the rows, so it can differ from what
    /// is listed.
    /// </summary>
    public long UnreadCount { get; private set; }
    public bool HasUnread => UnreadCount > 0;
    public long HumanEvents { get; private set; }
    public long VirtualEvents { get; private set; }
    /// <summary>
    /// With the panel closed this is the players' number, even if the fans were selected last.
    /// </summary>
    public long SelectedEvents => panel && showFans ? VirtualEvents : HumanEvents;
    public bool HasSummary => SelectedEvents > 0;

    /// <summary>The page has only its message.</summary>
    public bool IsBlank => panel && HasMessage && Rows.Count == 0;
    /// <summary>
    /// Differs from IsBlank in that there is no message: items may exist, but none for the selected
    /// audience.
    /// </summary>
    public bool HasEmptyFilter => panel && !IsBusy && !HasMessage && Rows.Count == 0;
    public string EmptyFilterText =>
        showFans ? "No Fan activity yet. New Fan reactions will appear here." : "No player activity yet. New player reactions will appear here.";
    public string Badge => UnreadCount < 1 ? "Activity" : "Activity · " + UnreadCount.ToString("N0");
    public string SummaryText => ZorezOruziActivityRow.Count(SelectedEvents, panel && showFans ? "new Fan reaction" : "new player reaction");
    public string? AcknowledgePoint => acknowledgePoint;
    /// <summary>
    /// A write needs the acknowledge point of a finished round, as it is sent along as the limit of
    /// what was seen.
    /// </summary>
    public bool CanWrite =>
        active && foreground && !disabled && !IsBusy && !writing && !string.IsNullOrEmpty(acknowledgePoint) && FrameClock.Real >= writeFloor;

    public DelegateCommand PlayersCommand => field ??= new(() => Select(fans: false));
    public DelegateCommand FansCommand => field ??= new(() => Select(fans: true));
    public DelegateCommand OpenCommand => field ??= new(() =>
    {
        (showFans, panel) = (false, true);
        // Works only after panel is set, because Rebuild adds no rows to a closed panel.
        Rebuild();
        Refresh();
    });
    public DelegateCommand CloseCommand => field ??= new(Close);
    public DelegateCommand RefreshCommand => field ??= new(Refresh);
    public DelegateCommand MarkAllCommand => field ??= new(() => Write(null, isSummary: false), () => CanWrite);
    public DelegateCommand DismissSummaryCommand => field ??= new(() => Write(null, isSummary: true), () => CanWrite);

    /// <summary>Begins to follow a career.</summary>
    /// <param name="canonical">As the platform calls it.</param>
    /// <param name="state">What this device remembers of it.</param>
    public void Configure(string? canonical, ZorezOruziActivityApi transport, ZorezOruziActivityDeviceState? state)
    {
        // Comes first because it disposes the previous transport and empties the lists that are
        // filled below.
        Clear();
        (career, api, active) = (canonical, transport, PlatformId.IsGuid(canonical));
        // Stored state may hold nulls or too many entries; nulls are dropped and at most 512 are
        // taken over.
        toasted.AddRange((state?.toasted ?? []).OfType<string>().Take(MostToasted));
        // The second copy tells Commit that there was an earlier run. It is used up by the first
        // commit, while checkpoint moves on with later rounds.
        checkpoint = restartCheckpoint = state?.checkpoint;
        Tell("");
    }

    /// <summary>Nobody is followed any more.</summary>
    public void Clear()
    {
        // Raised before the transport is disposed, so that a callback arriving during or after
        // that finds itself outdated.
        generation++;
        api?.Dispose();
        (api, career, active, writing, panel, showFans, disabled, restartRequested) = (null, null, false, false, false, false, false, false);
        (checkpoint, restartCheckpoint, acknowledgePoint) = (null, null, null);
        (toastDue, due, failures) = (0, 0, 0);
        toasted.Clear();
        ForgetItems();
        Tell(Idle);
    }

    /// <summary>In the background nothing is asked, and what was being asked is given up.</summary>
    public void SetForeground(bool value)
    {
        if (foreground == value)
            return;
        foreground = value;
        if (value)
        {
            Refresh();
            return;
        }
        // Same order as in Clear: first outdate the callbacks, then cancel.
        generation++;
        api?.Cancel();
        // Take returns early for an old generation and wouldn't reset this, which would block
        // polling and writing for good.
        writing = false;
        // Drops the pages gathered so far, so the round starts again from its first page; items
        // and checkpoint stay.
        StopSync();
        Notify();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            Clear();
        base.Dispose(disposing);
    }

    private void Select(bool fans)
    {
        showFans = fans;
        Rebuild();
        Notify();
    }

    private void Close()
    {
        panel = false;
        Rows.Clear();
        Notify();
    }

    /// <param name="activity">None for all.</param>
    /// <param name="isSummary">The player has taken notice of how much is new; else of what it is.</param>
    private void Write(string? activity, bool isSummary)
    {
        // Checked again here because time and state may have moved on since the command was last
        // found executable.
        if (!CanWrite)
            return;
        writing = true;
        var own = generation;
        if (isSummary)
            api!.Acknowledge(career!, acknowledgePoint!, Take);
        else
            api!.Read(career!, activity, acknowledgePoint!, Take);
        Notify();

        void Take(RecordingApiResult<ZorezOruziActivityAcknowledged> answer)
        {
            if (generation != own || !active)
                return;
            writing = false;
            // An answer that succeeded but doesn't confirm the acknowledgement is treated as a
            // failure.
            if (answer is { Succeeded: true, Value.acknowledged: true })
            {
                writeFloor = FrameClock.Real + 1;
                Message = "";
                // Rows and counts aren't changed locally; the next round brings the new unread
                // state.
                Refresh();
                return;
            }
            writeFloor = FrameClock.Real + Math.Max(LeastPause(answer.Status), answer.RetryAfterSeconds);
            // Shares the handling of failed polls, so a refused write can also disable the
            // activity or delay the next request.
            Fail(answer.Status, answer.ErrorCode, answer.RetryAfterSeconds);
        }
    }

    private void Rebuild()
    {
        Rows.Clear();
        if (!panel)
            return;
        // Items without a time sort last, the others newest first.
        var shown = items.Values.Where(item => (item.author_kind == "virtual") == showFans)
            .OrderByDescending(item => item.last_event_at.HasValue).ThenByDescending(item => item.last_event_at);
        // The id breaks ties, so that rows with equal times keep their order from one rebuild to
        // the next.
        foreach (var item in shown.ThenBy(item => item.activity_id, StringComparer.Ordinal))
            Rows.Add(RowOf(item));
    }

    private ZorezOruziActivityRow RowOf(ZorezOruziActivityItem item) => new()
    {
        Item = item,
        ReadCommand = new(() => Write(item.activity_id, isSummary: false), () => CanWrite && item.unread),
        OpenCommand = new(() =>
        {
            if (!IsReachable(item))
                return;
            // Closes the panel before leaving for the recording; item is captured, so clearing
            // Rows doesn't affect it.
            Close();
            navigate(item.navigation!);
        }, () => IsReachable(item)),
    };

    /// <summary>Where a reaction leads must be what it is about.</summary>
    private bool IsReachable(ZorezOruziActivityItem item)
    {
        if (item is not { available: true, navigation: { } way } || way.career_id != career || !PlatformId.IsGuid(way.artist_id))
            return false;
        if ((way.track_id, way.recording_version_id, way.artist_id) != (item.track_id, item.recording_version_id, item.artist_id))
            return false;
        // Likes and summaries concern the whole recording, so a target that names a comment or a
        // position is turned down.
        if (item.kind != "comment")
            return way is { comment_id: null, position_seconds: null };
        // The position may be missing, but then it must be missing on both sides; NaN, negative
        // and infinite values fail.
        return item.author_kind == "human" && way.position_seconds is null or (>= 0 and < double.PositiveInfinity)
            && PlatformId.IsGuid(way.comment_id) && way.comment_id == item.comment?.comment_id && way.position_seconds == item.comment?.position_seconds;
    }

    private void Tell(string message)
    {
        Message = message;
        Notify();
    }

    /// <summary>
    /// Most of these properties are computed from shared fields and announce no change themselves,
    /// so whatever alters those fields has to end here.
    /// </summary>
    private void Notify()
    {
        OnPropertiesChanged(
            nameof(IsPlayersSelected), nameof(IsFansSelected), nameof(IsBlank), nameof(HasEmptyFilter), nameof(EmptyFilterText),
            nameof(IsOpen), nameof(IsBusy), nameof(Message), nameof(HasMessage), nameof(HasSummary), nameof(UnreadCount),
            nameof(HasUnread), nameof(HumanEvents), nameof(VirtualEvents), nameof(Badge), nameof(SummaryText), nameof(CanWrite));
        MarkAllCommand.RaiseCanExecuteChanged();
        DismissSummaryCommand.RaiseCanExecuteChanged();
        // The rows' read commands depend on CanWrite, which changes without the rows being
        // rebuilt.
        foreach (var row in Rows)
        {
            row.OpenCommand.RaiseCanExecuteChanged();
            row.ReadCommand.RaiseCanExecuteChanged();
        }
    }
}
