/*
 * Sends the player's changes of the active take and of a take's audience to the service, and works
 * out which of these actions can be offered. Choose, Publish and Retry all go through Send, which
 * holds the change in pending until the answer settles it. A good answer is merged into the takes
 * and into list, from which the offers, the badges and the links are derived; then End clears
 * pending and refreshes the connection. A newly chosen take is only marked for playing, and
 * PlayChosen uses that mark up.
 */
namespace KEL;

/// <summary>Which take the song plays with, and which one the community hears.</summary>
internal sealed class StudioPublication(StudioSession studio)
{
    /// <summary>The takes with what the service tells of the chosen one.</summary>
    private SongRecordingList? list;

    /// <summary>Sent, and not confirmed yet.</summary>
    private RecordingChange? pending;

    /// <summary>The take that was just chosen is heard once its place is known.</summary>
    private bool playsChosen;

    /// <summary>
    /// True from sending a change until its answer; pending can outlast it when the answer settles
    /// nothing.
    /// </summary>
    public bool IsBusy { get; private set; }

    public string Message
    {
        // The initial empty text goes straight into the backing field, so building the studio
        // doesn't call Changed.
        get;
        set
        {
            field = value;
            studio.Changed();
        }
    } = "";

    public bool OffersChoice => RecordingSelectionPolicy.CanSelect(Capabilities, list, Selected);
    public bool OffersPublishing => RecordingSelectionPolicy.CanPublish(Capabilities, Selected);
    public bool OffersUnpublishing => RecordingSelectionPolicy.CanUnpublish(Selected);
    public bool OffersRetry => pending is not null;
    /// <summary>
    /// While a change is unconfirmed no other may be made; only Retry is open, and it sends the
    /// same change again.
    /// </summary>
    public bool CanChange => CanRetry && pending is null;
    public bool CanRetry => studio.IsCurrent && !studio.Connection.IsBusy && !IsBusy && !studio.Connection.IsDenied && !studio.Playback.IsBusy;

    /// <summary>
    /// Chosen is tested first because it is null without a usable list, which makes the list! after
    /// it hold.
    /// </summary>
    public bool OffersSong => Capabilities is { song_playback_supported: true } && Chosen is { IsReady: true }
        && RecordingSelectionPolicy.OwnerSongUrl(list!.song_playback_url, ServerCareer, studio.Song.Id);
    public bool CanPlaySong => CanRetry && OffersSong;
    public bool CanShare => studio.IsCurrent && Chosen is { IsReady: true, visibility: "public" }
        && RecordingSelectionPolicy.PublicSongUrl(list!.public_song_playback_url, ServerCareer, studio.Song.Id);

    /// <summary>The take that the song plays with.</summary>
    public SongRecordingTake? Chosen => RecordingSelectionPolicy.Supported(Capabilities, list) && !string.IsNullOrEmpty(list!.active_recording_id)
        ? studio.Takes.All.FirstOrDefault(take => take.recording_id == list.active_recording_id) : null;

    private RecordingCapabilities? Capabilities => studio.Connection.Capabilities;
    private SongRecordingTake? Selected => studio.Takes.Selected;
    private string? ServerCareer => SongRecordingService.Ensure().StudioCareer(studio.Uid, studio.Environment, studio.Career);

    /// <summary>
    /// Needs a selected take and a list with a revision, or it throws. The revision tells the
    /// service which state the choice was based on; a mismatch comes back as a conflict, which
    /// Refusal words.
    /// </summary>
    public void Choose() => Send(RecordingChange.Select(studio.Career, studio.Song.Id, Selected!.recording_id!, list!.revision!.Value));
    public void Publish(bool visible) => Send(RecordingChange.Publish(studio.Career, studio.Song.Id, Selected!.recording_id!, visible));
    public void Retry() => Send(pending!);
    public void PlaySong() => studio.Playback.PlaySong(list!);

    public void CopyLink()
    {
        Machine.Device.Clipboard = list!.public_song_playback_url!;
        Message = "Link copied.";
    }

    /// <summary>
    /// The list has to be stored first, since Chosen reads it further down. Takes must be up to
    /// date as well: Chosen looks the active take up there.
    /// </summary>
    public void Take(SongRecordingList now)
    {
        list = now;
        var isSupported = RecordingSelectionPolicy.Supported(Capabilities, now);
        foreach (var take in studio.Takes.All)
            take.ShowActiveBadge = isSupported && !string.IsNullOrEmpty(now.active_recording_id) && take.recording_id == now.active_recording_id;
        // Playback of the song is tied to its active take, so the service is told which one that
        // is now.
        if (isSupported)
            SongRecordingService.Instance?.InvalidateActivePlayback(studio.Career, studio.Song.Id, now.active_recording_id);
        // A public link is kept only while the chosen take is ready and public. If it is but the
        // list has no link, the one from the capabilities fills in; a private take's link is
        // removed.
        if (Chosen is not { IsReady: true, visibility: "public" })
            now.public_song_playback_url = null;
        else if (string.IsNullOrEmpty(now.public_song_playback_url))
            now.public_song_playback_url = Capabilities?.public_song_playback_url;
    }

    public void PlayChosen()
    {
        // Read before the mark is cleared. The mark goes even when the song can't be played now,
        // so it can't start unexpectedly later.
        var plays = playsChosen && CanPlaySong;
        playsChosen = false;
        if (plays)
            PlaySong();
    }

    /// <summary>
    /// Message is assigned last in the tuple, so the redraw it causes already sees the change as
    /// pending and busy.
    /// </summary>
    private void Send(RecordingChange change)
    {
        studio.Published.Show(null);
        (pending, IsBusy, Message) = (change, true, "Saving recording…");
        RecordingSelectionPolicy.Run(SongRecordingService.Ensure(), change, studio.Uid, () => studio.IsCurrent, answer =>
        {
            IsBusy = false;
            // A revision of 0 counts, a missing or negative one doesn't: such a success ends the
            // change and relies on the refresh. A retryable failure leaves pending set, which is
            // what makes OffersRetry true.
            if (answer is { Succeeded: true, Value.revision: >= 0 })
                Take(change, answer.Value!);
            else if (answer.Succeeded)
                End("Couldn’t refresh your recording. Try again.");
            else if (RecordingSelectionPolicy.Retryable(answer.Status))
                Message = "Couldn’t confirm this change. Try again.";
            else if (answer.Status == 403)
                Deny();
            else
                End(Refusal(answer.ErrorCode));
        });
    }

    /// <summary>
    /// A missing or unknown code gets the general text.
    /// </summary>
    private static string Refusal(string? code) => code switch
    {
        "ACTIVE_RECORDING_REVISION_CONFLICT" => "The active recording changed. Choose again.",
        "RECORDING_NOT_READY" => "This recording isn’t ready yet.",
        "AUDIENCE_UNSUPPORTED" => "Publishing is unavailable. You can still unpublish shared recordings.",
        _ => "Couldn’t save this change. Refresh and try again.",
    };

    private void Take(RecordingChange change, RecordingSelectionResponse answer)
    {
        // Replaced before the list is built, because the new list and Chosen both draw on
        // Takes.All.
        if (answer.recording is { } changed && studio.Takes.All.FirstOrDefault(take => take.recording_id == changed.recording_id) is { } old)
            studio.Takes.Replace(old, changed);
        // Compared with the old list while it is still there. If "a" was active and still is, an
        // answer without a public link keeps the known one; if "b" is active now, the link of "a"
        // isn't carried over.
        var isSameChosen = list?.active_recording_id == answer.active_recording_id;
        Take(new()
        {
            recordings = [.. studio.Takes.All],
            active_recording_id = answer.active_recording_id,
            revision = answer.revision,
            song_playback_url = answer.song_playback_url,
            public_song_playback_url = string.IsNullOrEmpty(answer.public_song_playback_url) && isSameChosen
                ? list?.public_song_playback_url : answer.public_song_playback_url,
        });
        studio.Takes.Show();
        // The answer decides, not the request: a take that comes back private or not ready isn't
        // announced as published.
        var isPublished = change.Path == "/publication" && answer.recording is { IsReady: true, visibility: "public" };
        if (isPublished)
            studio.Published.Show(answer.recording!.recording_id);
        // Set before End, which starts the refresh.
        playsChosen = change.Path == "/active";
        End(playsChosen ? "Active recording saved." : isPublished ? "Published to ZorezOruzi." : "Recording audience saved.");
        if (isPublished)
            studio.Published.Open();
    }

    /// <summary>
    /// Serves refusals as well as successes: either way the change is settled, and the refresh
    /// fetches how things stand.
    /// </summary>
    private void End(string message)
    {
        (pending, Message) = (null, message);
        studio.Connection.Refresh(false);
    }

    /// <summary>
    /// Unlike End it doesn't refresh; it closes the connection to changes and stops what is
    /// playing.
    /// </summary>
    private void Deny()
    {
        pending = null;
        studio.Connection.Deny();
        SongRecordingService.Instance?.StopPlayback();
        Message = "Recording changes are unavailable for this account.";
    }
}
