/*
 * Reads one artist's notices page by page and shows them as rows, newest first. After Configure,
 * Refresh or the passing of time makes a reading due, and Tick sends one request at a time. Take
 * gathers the cards in staged until the last page, when ShowAll puts them into Rows; Fail puts the
 * next request off. Begin raises the generation, by which WhileWanted drops answers to an older
 * reading. Acknowledging shares the busy flags, floor and storageFault with all this, so that the
 * two take turns.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Who has stood up for the player's recordings. Each notice stays until the player has acknowledged it.</summary>
public sealed partial class ZorezOruziTastemakerInboxViewModel : ViewModelBase
{
    private const double Pause = 300, PageBreath = 1.1;

    /// <summary>
    /// Cards of the pages read so far, by notification id; a card that comes on two pages is kept
    /// once, in its later form.
    /// </summary>
    private readonly Dictionary<string, TastemakerInboxCard> staged = [];
    /// <summary>
    /// Cursors already handed out in this reading. One that comes again is taken as a fault, since
    /// following it would lead round in a circle.
    /// </summary>
    private readonly HashSet<string> cursors = [];

    private ITastemakerApi? api;
    private ITastemakerJournal? journal;
    private TastemakerDeviceState? device;
    private Func<bool> current = () => false;
    private Action<ZorezOruziActivityNavigation> navigate = _ => { };
    private string artist = "", career = "";
    private string? cursor;
    /// <summary>
    /// A page under way sets busy, an acknowledgement sets writing, and either holds back both.
    /// Only Clear resets storageFault.
    /// </summary>
    private bool busy, writing, storageFault;
    private bool foreground = true;

    /// <summary>Answers to an older one are dropped.</summary>
    private int generation;

    /// <summary>When the next page is read, and before when nothing is asked for.</summary>
    private double due, floor;
    /// <summary>
    /// Whether the last Notify fell before floor. Time alone changes what the buttons allow, so
    /// Tick uses this to notify once more when the wait is over.
    /// </summary>
    private bool isResting;

    public ZorezOruziTastemakerInboxViewModel()
    {
        RetryAcknowledgementCommand = new(SendAcknowledgement, () => MayWrite && HasPending);
    }

    public ObservableCollection<TastemakerCreatorRow> Rows { get; } = [];
    public string CreatorRecapTitle => ZorezOruziDiscoveryLabels.CreatorRecapTitle;
    public string Message { get; private set; } = "Verified co-signs appear here.";
    public bool HasMessage => Message != "";
    public bool HasRows => Rows.Count > 0;
    public bool Busy => busy || writing;

    /// <summary>An acknowledgement waits for its answer.</summary>
    public bool HasPending => device?.pending is not null;
    public DelegateCommand RetryAcknowledgementCommand { get; }

    private bool Alive => api is not null && !storageFault && current();
    /// <summary>
    /// Reading moves floor too, so the buttons also rest for a moment after each page is asked for.
    /// </summary>
    private bool MayWrite => Alive && !Busy && FrameClock.Real >= floor;

    /// <param name="ownedArtist">Whose recordings are meant.</param>
    /// <param name="canonicalCareer">As the platform knows the career.</param>
    public void Configure(ITastemakerApi transport, ITastemakerJournal storage, string ownedArtist,
        string canonicalCareer, Func<bool> current, Action<ZorezOruziActivityNavigation> navigate)
    {
        // Clearing must come first: it disposes whatever api holds, which after the assignment
        // would be the new transport.
        Clear();
        (api, journal, artist, career, this.current, this.navigate) = (transport, storage, ownedArtist, canonicalCareer, current, navigate);
        try
        {
            device = journal.Load();
        }
        catch (Exception failure) when (TastemakerJournal.IsFault(failure))
        {
            Log.Warn("[Tastemaker] " + failure.Message);
            Message = "Saved co-sign acknowledgement is unavailable on this device.";
            api.Dispose();
            // Without the saved state a waiting wish would be unknown. A null api keeps Alive
            // false, so no page is read either.
            api = null;
        }
        Notify();
    }

    public void Clear()
    {
        api?.Dispose();
        (api, device) = (null, null);
        Begin();
        Rows.Clear();
        (storageFault, due, floor) = (false, 0, 0);
        Notify();
    }

    public void SetForeground(bool value)
    {
        // The runtime calls this in each frame, so only a change may go on; otherwise every frame
        // would start a new reading.
        if (foreground == value)
            return;
        foreground = value;
        if (value)
        {
            Refresh();
            return;
        }
        api?.Cancel();
        // Dropped answers never reset busy or writing, so Begin has to. A wish that was under way
        // stays in device.pending and can be sent again.
        Begin();
        Notify();
    }

    public void Refresh()
    {
        if (!Alive || Busy)
            return;
        Begin();
        // A refresh doesn't get round a pause: with floor still 40 seconds off, the reading waits
        // those 40 seconds.
        due = Math.Max(FrameClock.Real, floor);
        Message = "Checking verified co-signs…";
        Notify();
    }

    /// <summary>Runs in every frame while a career is played.</summary>
    public void Tick()
    {
        var now = FrameClock.Real;
        if (isResting && now >= floor)
            Notify();
        if (!Alive || !foreground || Busy || now < Math.Max(due, floor))
            return;
        busy = true;
        // Set before the answer is known, so that two pages are at least 1.1 seconds apart however
        // fast the server is.
        floor = now + PageBreath;
        var path = $"{ZorezOruziTastemakerApi.Root}/artists/{PlatformId.Escape(artist)}/inbox{(cursor is null ? "" : "?cursor=" + PlatformId.Escape(cursor))}";
        api!.Get<TastemakerInboxPage>(path, WhileWanted<TastemakerInboxPage>(answer =>
        {
            busy = false;
            if (answer is { Succeeded: true, Value: { schema_version: 1, cards: { } cards } page } && page.artist_id == artist)
                Take(page, cards);
            else
                Fail(answer.Status, answer.RetryAfterSeconds);
        }));
        Notify();
    }

    protected override void Dispose(bool disposing)
    {
        Clear();
        base.Dispose(disposing);
    }

    /// <summary>The list is read anew. What is known stays in sight until then.</summary>
    private void Begin()
    {
        // The new number cuts off older answers before the state they would have written to is
        // emptied. Rows is left alone.
        generation++;
        (busy, writing, cursor) = (false, false, null);
        staged.Clear();
        cursors.Clear();
    }

    private void Take(TastemakerInboxPage page, TastemakerInboxCard?[] cards)
    {
        // One bad card refuses the whole page, and nothing of it reaches staged. The cursor stays,
        // so after the pause the same page is asked for again.
        if (!cards.All(IsValid))
        {
            Fail(400, 0);
            return;
        }
        foreach (var card in cards)
            staged[card!.notification_id!] = card;
        if (!page.has_more)
        {
            ShowAll();
        }
        else if (PlatformId.IsGuid(page.next_cursor) && cursors.Add(page.next_cursor!))
        {
            (cursor, due) = (page.next_cursor, floor);
        }
        else
        {
            Fail(400, 0);
        }
    }

    private void ShowAll()
    {
        // Rows changes only here, once all pages are in, so a half-read list is never shown. An
        // empty list is a valid result and has its own message.
        Rows.Clear();
        foreach (var card in staged.Values.OrderByDescending(card => card.created_at))
            Rows.Add(Row(card));
        staged.Clear();
        cursors.Clear();
        (cursor, due) = (null, FrameClock.Real + Pause);
        Message = HasRows ? "Verified ZorezOruzi Discovery activity · separate from general reactions" : "No verified co-signs yet.";
    }

    private bool IsValid(TastemakerInboxCard? card) =>
        card is { schema_version: 1, card_type: "tastemaker_cosign", counts: { cosigns: >= 0, new_likes: >= 0, comments: >= 0 } }
        && card.artist_id == artist && PlatformId.IsGuid(card.notification_id) && card.snapshot_id == card.notification_id;

    private TastemakerCreatorRow Row(TastemakerInboxCard card)
    {
        // Both the acknowledging lambdas need the row they belong to, so they capture the
        // variable, which the next statement fills.
        TastemakerCreatorRow row = null!;
        return row = new(card, new(() => Open(card), () => Alive && CanOpen(card)), new(() => Acknowledge(row), () => MayWrite && Rows.Contains(row)));
    }

    /// <summary>
    /// The recording must belong to this artist as well, apart from the card's own artist_id.
    /// </summary>
    private bool CanOpen(TastemakerInboxCard card) => card.recording is { playback_available: true } recording
        && PlatformId.IsGuid(recording.track_id) && PlatformId.IsGuid(recording.recording_version_id) && recording.artist?.artist_id == artist;

    private void Open(TastemakerInboxCard card)
    {
        // Checked again at the click, because the command's state may be older than a change of
        // account or career.
        if (Alive && CanOpen(card))
            navigate(new() { track_id = card.recording!.track_id, recording_version_id = card.recording.recording_version_id, artist_id = artist, career_id = career });
    }

    private void Fail(long status, double retryAfter)
    {
        var pause = status switch { 429 => 60, >= 500 => 15, _ => Pause };
        // The longest wait wins. A 429 waits at least 60 seconds, a 503 at least 15, a 404 at
        // least 300; the server's own delay can lengthen that but not shorten it, and a later
        // floor already set stands.
        due = floor = Math.Max(floor, FrameClock.Real + Math.Max(pause, ZorezOruziWaveformViewModel.SafeDelay(retryAfter)));
        Message = "Verified co-signs are temporarily unavailable. General activity remains available.";
    }

    private Action<RecordingApiResult<T>> WhileWanted<T>(Action<RecordingApiResult<T>> take) where T : class
    {
        // The generation is taken when the request is made, not when the answer comes; comparing
        // the two shows whether Begin has run in between.
        var own = generation;
        return answer =>
        {
            if (generation != own || !Alive)
                return;
            take(answer);
            Notify();
        };
    }

    private void Notify()
    {
        isResting = FrameClock.Real < floor;
        OnPropertiesChanged(nameof(Message), nameof(HasMessage), nameof(HasRows), nameof(Busy), nameof(HasPending));
        RetryAcknowledgementCommand.RaiseCanExecuteChanged();
        foreach (var row in Rows)
            row.AcknowledgeCommand.RaiseCanExecuteChanged();
    }
}
