/*
 * Lets the player choose the take the song plays with, publish or unpublish a take, and open a
 * published one on the platform. A command builds a RecordingChange and StartRecordingChange sends
 * it; success goes to TakeChange, which rebuilds selectionList through ApplyRecordingSelection,
 * and failures end in EndChange, DenyChanges or a change kept for retry. Changes and navigation
 * each have a token, and their callbacks count only while token and studio lifetime still match.
 * Whatever raises a token must therefore clear the matching busy flag itself.
 */
namespace KEL;

// Which take the song plays with, and which one the community hears.
public sealed partial class LyricsViewModel
{
    /// <summary>Cancels the search for the published track.</summary>
    private readonly object publicationRequestOwner = new();

    private SongRecordingList? selectionList;
    /// <summary>
    /// Set from the moment a change is sent until its outcome is known. A change that couldn't be
    /// confirmed stays here, which shows the retry button and blocks new changes through CanChange.
    /// </summary>
    private RecordingChange? pendingRecordingChange;
    private bool recordingChangeBusy, recordingChangesDenied, playActiveAfterRefresh, publicationNavigationBusy;
    private int recordingChangeToken, publicationNavigationToken;
    /// <summary>
    /// The first is the take whose success panel is shown. The second is a take asked for as public
    /// that isn't ready yet; ConfirmReadyPublication turns it into the first.
    /// </summary>
    private string? publishedRecordingId, awaitingPublicRecordingId;

    public string RecordingChangeMessage { get; private set => SetProperty(ref field, value); } = "";
    public bool ShowSetActiveRecording => RecordingSelectionPolicy.CanSelect(studioCapabilities, selectionList, SelectedTake);
    public bool ShowPublishRecording => RecordingSelectionPolicy.CanPublish(studioCapabilities, SelectedTake);
    public bool ShowUnpublishRecording => RecordingSelectionPolicy.CanUnpublish(SelectedTake);
    public bool ShowRetryRecordingChange => pendingRecordingChange is not null;

    /// <summary>
    /// ServerActiveRecording must be tested first: if it isn't null, selectionList isn't either,
    /// which the next line relies on.
    /// </summary>
    public bool ShowPlayActiveRecording => studioCapabilities is { song_playback_supported: true } && ServerActiveRecording is { IsReady: true } &&
        RecordingSelectionPolicy.OwnerSongUrl(selectionList!.song_playback_url, StudioServerCareer, SongId);

    public bool CanPlayActiveRecording => IsStudioCurrent && !studioBusy && !recordingChangeBusy && !recordingChangesDenied && !playbackBusy && ShowPlayActiveRecording;

    /// <summary>Another take is in front than the one that the song plays with.</summary>
    public bool OffersSong => ShowPlayActiveRecording && ServerActiveRecording != SelectedTake && !IsPlaybackOn;

    public bool CanShareActiveRecording => IsStudioCurrent && ServerActiveRecording is { IsReady: true, visibility: "public" } &&
        RecordingSelectionPolicy.PublicSongUrl(selectionList!.public_song_playback_url, StudioServerCareer, SongId);

    /// <summary>The take in front is the one that was just published.</summary>
    public bool ShowPublicationSuccess => !string.IsNullOrEmpty(publishedRecordingId) && SelectedTake is { visibility: "public" } take && take.recording_id == publishedRecordingId;

    /// <summary>
    /// The list's revision goes along with the choice, so a choice made from an outdated list can
    /// be refused with ACTIVE_RECORDING_REVISION_CONFLICT.
    /// </summary>
    public DelegateCommand SetActiveRecordingCommand => field ??= Command(() => StartRecordingChange(RecordingChange.Select(studioCareer, SongId, SelectedTake!.recording_id!, selectionList!.revision!.Value)), () => CanChange && ShowSetActiveRecording);
    public DelegateCommand PublishRecordingCommand => field ??= Command(() => Publish(true), () => CanChange && ShowPublishRecording);
    public DelegateCommand UnpublishRecordingCommand => field ??= Command(() => Publish(false), () => CanChange && ShowUnpublishRecording);
    /// <summary>
    /// Uses RecordingChangeAllowed, as CanChange is false for as long as there is a change to
    /// retry.
    /// </summary>
    public DelegateCommand RetryRecordingChangeCommand => field ??= Command(() => StartRecordingChange(pendingRecordingChange!), () => RecordingChangeAllowed && ShowRetryRecordingChange);
    public DelegateCommand PlayActiveRecordingCommand => field ??= Command(PlayActiveRecording, () => CanPlayActiveRecording);
    public DelegateCommand CopyActiveRecordingLinkCommand => field ??= Command(CopyLink, () => CanShareActiveRecording);
    public DelegateCommand ViewPublishedTrackCommand => field ??= Command(OpenPublishedRecording, () => ShowPublicationSuccess && IsStudioCurrent && !publicationNavigationBusy);
    public DelegateCommand ViewPublishedProfileCommand => field ??= Command(() => LeaveFor(XamlManager.NavigateToZorezOruziProfile), () => ShowPublicationSuccess && IsStudioCurrent);
    public DelegateCommand DismissPublicationSuccessCommand => field ??= new(() => SetPublishedRecording(null));

    private bool RecordingChangeAllowed => IsStudioCurrent && !studioBusy && !recordingChangeBusy && !recordingChangesDenied && !playbackBusy;
    private bool CanChange => RecordingChangeAllowed && pendingRecordingChange is null;

    /// <summary>
    /// Null if selection isn't supported, if no take is active, or if the active one isn't among
    /// RecordingTakes.
    /// </summary>
    private SongRecordingTake? ServerActiveRecording => RecordingSelectionPolicy.Supported(studioCapabilities, selectionList) && !string.IsNullOrEmpty(selectionList!.active_recording_id)
        ? RecordingTakes.FirstOrDefault(take => take.recording_id == selectionList.active_recording_id) : null;

    private void ResetRecordingSelection()
    {
        // Makes the callback of a change under way stale. It would have cleared
        // recordingChangeBusy, so the next line does.
        recordingChangeToken++;
        recordingChangeBusy = recordingChangesDenied = playActiveAfterRefresh = false;
        (pendingRecordingChange, selectionList, awaitingPublicRecordingId, RecordingChangeMessage) = (null, null, null, "");
        SetPublishedRecording(null);
    }

    private void ApplyRecordingSelection(SongRecordingList list)
    {
        // Has to come before the rest, since ServerActiveRecording reads selectionList further
        // down.
        selectionList = list;
        var isSupported = RecordingSelectionPolicy.Supported(studioCapabilities, list);
        foreach (var take in RecordingTakes)
            take.ShowActiveBadge = isSupported && !string.IsNullOrEmpty(list.active_recording_id) && take.recording_id == list.active_recording_id;
        if (isSupported)
            SongRecordingService.Instance?.InvalidateActivePlayback(studioCareer, SongId, list.active_recording_id);
        // The public link is kept only while the active take is ready and public. A list that came
        // without one borrows the link from the capabilities. This alters the list that was passed
        // in.
        var isPublic = ServerActiveRecording is { IsReady: true, visibility: "public" };
        if (!isPublic)
            list.public_song_playback_url = null;
        else if (string.IsNullOrEmpty(list.public_song_playback_url))
            list.public_song_playback_url = studioCapabilities?.public_song_playback_url;
    }

    private void Publish(bool visible) => StartRecordingChange(RecordingChange.Publish(studioCareer, SongId, SelectedTake!.recording_id!, visible));

    private void StartRecordingChange(RecordingChange change)
    {
        // A new change takes the success panel of an earlier one away and stops its navigation.
        SetPublishedRecording(null);
        (pendingRecordingChange, recordingChangeBusy, RecordingChangeMessage) = (change, true, "Saving recording…");
        var (lifetime, token) = (studioLifetime, ++recordingChangeToken);
        RefreshStudioCommands();
        RecordingSelectionPolicy.Run(SongRecordingService.Ensure(), change, studioUid, () => IsStudioCurrent && lifetime == studioLifetime && token == recordingChangeToken, answer =>
        {
            recordingChangeBusy = false;
            // An answer without a usable revision can't become the new selectionList, as the next
            // choice would need that revision. It goes to the branch below, which drops the change
            // and refreshes.
            if (answer is { Succeeded: true, Value.revision: >= 0 })
            {
                TakeChange(change, answer.Value!);
            }
            else if (answer.Succeeded)
            {
                EndChange("Couldn’t refresh your recording. Try again.");
            }
            else if (RecordingSelectionPolicy.Retryable(answer.Status))
            {
                // The change may or may not have reached the server. pendingRecordingChange is
                // left set, so the player can send the same change again.
                RecordingChangeMessage = "Couldn’t confirm this change. Try again.";
                RefreshStudioCommands();
            }
            else if (answer.Status == 403)
            {
                DenyChanges();
            }
            else
            {
                EndChange(answer.ErrorCode switch
                {
                    "ACTIVE_RECORDING_REVISION_CONFLICT" => "The active recording changed. Choose again.",
                    "RECORDING_NOT_READY" => "This recording isn’t ready yet.",
                    "AUDIENCE_UNSUPPORTED" => "Publishing is unavailable. You can still unpublish shared recordings.",
                    _ => "Couldn’t save this change. Refresh and try again."
                });
            }
        });
    }

    private void TakeChange(RecordingChange change, RecordingSelectionResponse answer)
    {
        // The changed take is put in place first, because ApplyRecordingSelection judges by the
        // take's visibility whether the public link holds.
        if (answer.recording is { } changed && RecordingTakes.FirstOrDefault(take => take.recording_id == changed.recording_id) is { } old)
            Replace(old, changed);
        // Compared before ApplyRecordingSelection replaces selectionList. If the active take stays
        // "a" and the answer has no public link, the old link is carried over; if it becomes "b",
        // the old link belongs to another take and is dropped.
        var isSameActive = selectionList?.active_recording_id == answer.active_recording_id;
        ApplyRecordingSelection(new()
        {
            recordings = [.. RecordingTakes],
            active_recording_id = answer.active_recording_id,
            revision = answer.revision,
            song_playback_url = answer.song_playback_url,
            public_song_playback_url = string.IsNullOrEmpty(answer.public_song_playback_url) && isSameActive ? selectionList?.public_song_playback_url : answer.public_song_playback_url,
        });
        ShowTakes();
        // Unpublishing uses the same path, so the take's visibility in the answer decides whether
        // there is anything to celebrate.
        var isPublished = change.Path == "/publication" && answer.recording is { IsReady: true, visibility: "public" };
        if (isPublished)
            SetPublishedRecording(answer.recording!.recording_id);
        // Set before EndChange, as that starts the refresh.
        playActiveAfterRefresh = change.Path == "/active";
        EndChange(playActiveAfterRefresh ? "Active recording saved." : isPublished ? "Published to ZorezOruzi." : "Recording audience saved.");
        // Comes after EndChange so that the "Opening your song…" message isn't overwritten by the
        // one above.
        if (isPublished)
            OpenPublishedRecording();
    }

    private void EndChange(string message)
    {
        (pendingRecordingChange, RecordingChangeMessage) = (null, message);
        // Clearing the change first lets the commands open again; the refresh then fetches what
        // the server really holds, without asking for the lyrics.
        RefreshStudio(false);
    }

    /// <summary>
    /// For a 403. Nothing is refreshed; recordingChangesDenied keeps the change and song buttons
    /// shut until ResetRecordingSelection clears it.
    /// </summary>
    private void DenyChanges()
    {
        (pendingRecordingChange, recordingChangesDenied, audioEnabled, publicRecordingsEnabled) = (null, true, false, false);
        SongRecordingService.Instance?.StopPlayback();
        RecordingChangeMessage = "Recording changes are unavailable for this account.";
        RefreshStudioCommands();
    }

    private void SetPublishedRecording(string? id)
    {
        // Setting the same id again leaves a navigation under way alone. With null or another id
        // it would lead to the wrong take, so it is cancelled.
        if (id is null || id != publishedRecordingId)
            CancelPublishedNavigation();
        publishedRecordingId = id;
        RefreshStudioCommands();
    }

    private void CancelPublishedNavigation()
    {
        // Raised before the cancel, so IsWanted is already false should the request still report
        // back.
        publicationNavigationToken++;
        if (publicationNavigationBusy)
            ZorezOruziHttp.Ensure().Cancel(publicationRequestOwner);
        publicationNavigationBusy = false;
    }

    /// <summary>A take that was asked for as a public one opens on the platform as soon as it is ready.</summary>
    private void ConfirmReadyPublication(SongRecordingTake? take)
    {
        if (take is not { IsReady: true, visibility: "public" } || take.recording_id != awaitingPublicRecordingId)
            return;
        // Cleared first, so that later refreshes showing the same ready take don't open it again.
        awaitingPublicRecordingId = null;
        SetPublishedRecording(take.recording_id);
        OpenPublishedRecording();
    }

    private void OpenPublishedRecording()
    {
        if (!ShowPublicationSuccess || !IsStudioCurrent || publicationNavigationBusy)
            return;
        // The values are captured because the answer is checked against them and the opened track
        // is matched with this id, whatever is selected by then.
        var (id, uid, lifetime, token) = (publishedRecordingId!, studioUid, studioLifetime, ++publicationNavigationToken);
        (publicationNavigationBusy, RecordingChangeMessage) = (true, "Published to ZorezOruzi. Opening your song…");
        RefreshStudioCommands();
        ZorezOruziHttp.Ensure().Json<ZorezOruziPublishedRecording>(publicationRequestOwner, IsWanted, "GET", "/recordings/" + Uri.EscapeDataString(id), null, uid, answer =>
        {
            if (!IsWanted())
                return;
            publicationNavigationBusy = false;
            if (answer is { Succeeded: true, Value: { } published } && published.Matches(id))
            {
                LeaveFor(() => XamlManager.NavigateToPublishedZorezOruziTrack(published, id, uid));
                return;
            }
            // The take is published all the same; only opening it failed. The panel stays, so the
            // player can try again.
            RecordingChangeMessage = "Your song is published. Try Open song again, or find it on your profile.";
            RefreshStudioCommands();
        });

        // Choosing another take is enough to make this false, so the player isn't pulled away from
        // a take they have since turned to.
        bool IsWanted() => IsStudioCurrent && lifetime == studioLifetime && token == publicationNavigationToken && publishedRecordingId == id && SelectedTake?.recording_id == id;
    }

    /// <summary>The picker that led here has done its work, too.</summary>
    private void LeaveFor(Action open)
    {
        // ActiveDialog is read after closing the studio, when the picker it was opened from may be
        // in front. The destination opens last, once both are gone.
        Close();
        if (main.ActiveDialog is PublishSongPickerViewModel picker)
            Shell.Leave(picker);
        open();
    }

    private void PlayActiveRecording()
    {
        // Also guards selectionList below, which is not null whenever this property is true.
        if (!CanPlayActiveRecording)
            return;
        var lifetime = studioLifetime;
        playbackBusy = true;
        RefreshStudioCommands();
        SongRecordingService.Ensure().PlayActiveSong(selectionList!.song_playback_url, studioCareer, SongId, selectionList.active_recording_id, studioUid, PlaybackScope(), isPlaying =>
        {
            // After the studio has been reopened, playbackBusy belongs to the new lifetime and
            // must not be cleared by an old answer.
            if (!IsStudioCurrent || lifetime != studioLifetime)
                return;
            playbackBusy = false;
            RecordingChangeMessage = isPlaying ? "Playing the active recording." : "Couldn’t play the active recording. Refresh and try again.";
            RefreshStudioCommands();
        }, SongTitle, "Active recording • " + GameManager.bandName, StudioPlaybackCoverPath, cloudCover?.Saved?.cover_url);
    }

    private void CopyLink()
    {
        // The command's condition, CanShareActiveRecording, has checked this link; calling the
        // method without it could meet a null list.
        Machine.Device.Clipboard = selectionList!.public_song_playback_url!;
        RecordingChangeMessage = "Link copied.";
    }
}
