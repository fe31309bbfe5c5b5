/*
 * Requests recordings of the edited song, keeps its list of takes with one selected, and lets that
 * one be played or downloaded. CreateRecording writes a request to the journal as pending before
 * sending it; TakeCreated settles it or leaves it pending for the next press. Unfinished takes are
 * polled and replaced in the list one by one until they are ready or failed. Answers come back
 * later, so the callbacks compare the studio, its generation or a poll token with what held at the
 * start and drop what is outdated.
 */
namespace KEL;

// Recordings: asked for once, whatever happens to the answer, then followed until they are made.
public sealed partial class LyricsViewModel
{
    /// <summary>
    /// A text of exactly the limit passes. RecordingValidationMessage spells out the first two
    /// numbers in its messages, so they have to change together with these.
    /// </summary>
    private const int LongestLyrics = 5000, LongestDirection = 500, LongestName = 100;
    /// <summary>
    /// In seconds, with both ends allowed: 30 and 600 pass, 29 and 601 don't.
    /// </summary>
    private const int ShortestSong = 30, LongestSong = 600;

    /// <summary>
    /// requestAnotherRecording brings the setup back in place of the history although takes exist.
    /// The busy flags hold back a second call of the same kind until the first has answered.
    /// </summary>
    private bool requestAnotherRecording, playbackBusy, downloadBusy, statusPollBusy;
    /// <summary>
    /// Goes up with each round of polls and in ForgetPolls; an answer that carries an older number
    /// is ignored.
    /// </summary>
    private int statusPollToken;

    /// <summary>
    /// The list is replaced as a whole. Whoever sets it must then set SelectedTake or call
    /// ShowTakes, because TakeRows is built from it only there.
    /// </summary>
    public IReadOnlyList<SongRecordingTake> RecordingTakes { get; private set; } = [];

    /// <summary>The takes as the list shows them.</summary>
    public IReadOnlyList<TakeRow> TakeRows { get; private set; } = [];

    public SongRecordingTake? SelectedTake
    {
        get;
        private set
        {
            // Polls and refreshes bring the same recording back as a new object. Comparing ids
            // lets a running download go on then; only a change to another recording, or to none,
            // resets it.
            if (field?.recording_id != value?.recording_id)
            {
                downloadBusy = false;
                CancelPublishedNavigation();
            }
            // Stored before ShowTakes, which compares the takes with SelectedTake to mark the
            // chosen row. This runs for an equal value too, so setting the same take rebuilds the
            // rows.
            field = value;
            ShowTakes();
            ConfirmReadyPublication(value);
        }
    }

    public bool HasRecordings => RecordingTakes.Count > 0;
    /// <summary>
    /// A take whose IsKnownStatus is false counts as not active: it isn't polled and doesn't hold
    /// back a new recording.
    /// </summary>
    public bool HasActiveRecording => RecordingTakes.Any(IsActiveTake);
    public bool ShowRecordingSetup => !ShowSignIn && (!HasRecordings || requestAnotherRecording || pending is not null);
    /// <summary>
    /// Excludes ShowRecordingSetup, as its first three conditions are the opposite of what shows
    /// the setup. Both can be hidden at once, for instance after a publication.
    /// </summary>
    public bool ShowRecordingHistory => HasRecordings && !requestAnotherRecording && pending is null && !ShowPublicationSuccess;
    public bool ShowRequestAnotherRecording => ShowRecordingHistory && !HasActiveRecording && !IsGenerating;
    public bool CanRequestAnotherRecording => ShowRequestAnotherRecording && !studioBusy && !recordingChangeBusy;
    /// <summary>
    /// Not offered once a request is pending, since that has to be settled with the service first.
    /// </summary>
    public bool ShowCancelAnotherRecording => HasRecordings && requestAnotherRecording && pending is null;

    /// <summary>
    /// The pending request comes first, because the button then sends that one again and not a new
    /// one. With audio off the label names 1 credit whatever recordingCost holds.
    /// </summary>
    public string CreateRecordingText => pending is not null ? "Check pending recording" : !audioEnabled ? "Generate audio · 1 credit" : $"Generate audio · {Credits(recordingCost)}";
    /// <summary>
    /// A cost of 0 is shown as "1 credit", a cost of 3 as "3 credits".
    /// </summary>
    public string NewRecordingText => $"Generate new recording ({Credits(Math.Max(1, recordingCost))})";
    /// <summary>
    /// Shows the snapshot stored with the take, as LyricsText may have been edited since. A missing
    /// snapshot gives an empty text, which hides the panel through ShowTakeLyrics.
    /// </summary>
    public string TakeLyrics => SelectedTake is null ? "Select a recording to see the lyrics used for that recording." : SelectedTake.lyrics_snapshot ?? "";
    public bool CanPlayRecording => IsStudioCurrent && !recordingChangesDenied && !recordingChangeBusy && !playbackBusy && SelectedTake is { IsReady: true };
    public bool ShowDownloadRecording => SelectedTake is { IsReady: true };
    /// <summary>
    /// CanPlayRecording has to stand first: it is true only with a ready take selected, so
    /// SelectedTake can't be null further on.
    /// </summary>
    public bool CanDownloadRecording => CanPlayRecording && !downloadBusy && RecordingDownloadPolicy.ValidId(SelectedTake!.recording_id);
    public bool ShowTakeLyrics => ShowRecordingHistory && TakeLyrics != "";

    /// <summary>Something can be stopped here; the radio has a player of its own.</summary>
    public bool IsPlaybackOn => SongRecordingService.Instance is { HasPlayback: true, IsBackgroundSoundtrack: false };

    public DelegateCommand CreateRecordingCommand => field ??= Command(CreateRecording, () => CanCreateRecording);
    public DelegateCommand RequestAnotherRecordingCommand => field ??= Command(() => AskForAnother(true), () => CanRequestAnotherRecording);
    public DelegateCommand CancelAnotherRecordingCommand => field ??= Command(() => AskForAnother(false), () => ShowCancelAnotherRecording && !studioBusy);
    public DelegateCommand PlayRecordingCommand => field ??= Command(PlayTake, () => CanPlayRecording);
    /// <summary>
    /// Made without Command, so it has no condition and can stop playback whatever the studio is
    /// doing.
    /// </summary>
    public DelegateCommand StopRecordingCommand => field ??= new(StopPlayback);
    public DelegateCommand DownloadRecordingCommand => field ??= Command(DownloadSelectedRecording, () => CanDownloadRecording);
    public DelegateCommand<SongRecordingTake> SelectTakeCommand => field ??= new(SelectTake);

    /// <summary>Why nothing can be recorded yet; none when it can.</summary>
    public string? RecordingValidationMessage
    {
        get
        {
            // Missing lyrics alone don't block a recording. ValidateMissing judges by the studio's
            // capabilities, the theme and the subject, and null from it lets the checks go on; the
            // first rule that fails gives the message.
            if (!HasLyrics && RecordingLyricsPolicy.ValidateMissing(studioCapabilities, Theme, Subject) is { } missing)
                return missing;
            if (LyricsText.Length > LongestLyrics)
                return "Audio generation supports up to 5,000 lyric characters. Your full saved lyrics are preserved.";
            if (CompiledSoundDirection.Length > LongestDirection)
                return "Shorten your sound direction to 500 characters or fewer.";
            if (SongLengthSeconds is < ShortestSong or > LongestSong)
                return "Audio generation supports songs from 30 seconds to 10 minutes.";
            if (!IsName(SongTitle) || !IsName(Genre))
                return "Check the song title and genre before generating audio.";
            return IsPublicRecording && !publicRecordingsEnabled ? "Public sharing is unavailable. Select Only me to confirm a private recording." : null;
        }
    }

    public bool CanCreateRecording
    {
        get
        {
            // With takes in the list, RequestAnotherRecordingCommand has to come first, unless a
            // request still waits to be checked.
            if (HasRecordings && !requestAnotherRecording && pending is null)
                return false;
            if (recordingChangesDenied || recordingChangeBusy || !IsStudioCurrent || studioBusy || IsGenerating)
                return false;
            // A pending request skips the checks of price, lyrics and audience below, because it
            // goes out as the journal holds it and not as the editor stands now.
            if (pending is not null)
                return true;
            // The && binds first: the take list has to be confirmed in any case, while the three
            // lyrics flags count only as long as the editor has no lyrics.
            if (!takeListConfirmed || !HasLyrics && (lyricsDocumentBusy || lyricsWriteBusy || lyricsDocumentUnavailable))
                return false;
            // A balance equal to the cost is enough, but a cost of 0 or less blocks the request
            // however many credits there are.
            return !HasActiveRecording && audioEnabled && recordingCost > 0 && creditBalance >= recordingCost &&
                RecordingAudiencePolicy.CanCreate(recordingVisibility, publicRecordingsEnabled) && RecordingValidationMessage is null;
        }
    }

    /// <summary>It is still being made.</summary>
    private static bool IsActiveTake(SongRecordingTake take) => take is { IsKnownStatus: true, status: not ("ready" or "failed") };

    private static string Credits(int count) => $"{count} credit{(count == 1 ? "" : "s")}";
    private static bool IsName(string text) => !string.IsNullOrWhiteSpace(text) && text.Length <= LongestName;

    private void CreateRecording()
    {
        // A pending submission skips saving and snapshot and is sent again with its own key and
        // content.
        if (pending is null)
        {
            if (CanSave)
                SaveLyrics();
            // CanSave still being true means that the save just tried didn't go through. Going on
            // would record a text that was never saved.
            if (CanSave)
            {
                StudioMessage = "Save your lyrics before creating a recording.";
                return;
            }
            try
            {
                // Noted in the journal before anything is sent. If this throws, the method ends
                // here, so no request goes out that the journal doesn't hold.
                pending = journal!.Prepare(BuildRecordingSnapshot(), ReadLocalLyricsBaseline());
            }
            catch (Exception failure)
            {
                Log.Warn("[LyricsViewModel] The recording wasn't asked for: " + failure.Message);
                StopRefresh("Couldn't save your recording request. No generation was requested.");
                return;
            }
        }
        studioBusy = true;
        StudioMessage = "Sending your recording request…";
        RefreshStudioCommands();
        SetStudioTab("Recording");
        // Raising the generation outdates answers to calls begun before, polls included. The
        // submission is kept in a local because pending can change before the answer comes.
        var (generation, submission) = (++studioGeneration, pending);
        SongRecordingService.Ensure().Create(submission, studioUid, answer =>
        {
            // An answer for another studio or an older generation is dropped without touching
            // pending or the journal.
            if (!IsStudioCurrent || generation != studioGeneration)
                return;
            studioBusy = false;
            TakeCreated(submission, answer);
        });
    }

    private SongRecordingRequest BuildRecordingSnapshot()
    {
        // True only with an empty editor and a service that can write lyrics itself. The request
        // then sets generate_missing_lyrics, and adds lyrics_metadata if neither theme nor subject
        // is blank; otherwise both fields stay null.
        var lacksLyrics = !HasLyrics && studioCapabilities is { missing_lyrics_request_supported: true };
        return new()
        {
            career_id = studioCareer,
            song_id = SongId,
            title = SongTitle,
            genre = Genre,
            vibe = MoodSummary,
            requested_duration_seconds = SongLengthSeconds,
            vocal_delivery = VocalDelivery,
            instrumentation = CompiledSoundDirection is { Length: > 0 } direction ? direction : "Use the original song style.",
            lyrics = LyricsText,
            visibility = recordingVisibility,
            generate_missing_lyrics = lacksLyrics ? true : null,
            lyrics_metadata = lacksLyrics && !string.IsNullOrWhiteSpace(Theme) && !string.IsNullOrWhiteSpace(Subject)
                ? new() { theme = Theme, topic = Subject, energy = StudioVibe, song_length = RecordingLyricsMetadata.LengthOf(SongLengthSeconds) } : null,
        };
    }

    private void TakeCreated(RecordingSubmission submission, RecordingApiResult<SongRecordingTake> answer)
    {
        // There are three ways out: an acknowledged take and a rejection both settle the request
        // in the journal, while any other answer, such as a lost connection, leaves it pending.
        if (RecordingResponsePolicy.IsAcknowledged(answer, submission.request?.visibility))
        {
            var take = answer.Value!;
            // Noted before the take is shown. If the journal fails, the list stays as it was and
            // the same submission can be sent again.
            if (!TryConfirm(() => journal!.Acknowledge(submission.key!, take.recording_id!), "Recording accepted. Its confirmation will be checked again safely."))
                return;
            // The new take goes to the front and replaces an entry with the same id, so a repeated
            // request can't list a recording twice. The list must be set before SelectedTake,
            // whose setter builds the rows from it.
            RecordingTakes = [take, .. RecordingTakes.Where(other => other.recording_id != take.recording_id)];
            if (take.visibility == "public")
                awaitingPublicRecordingId = take.recording_id;
            (requestAnotherRecording, SelectedTake) = (false, take);
            StudioMessage = take.DisplayStatus + ". You can leave and check back later.";
            ApplyTakeLyrics(take);
            RefreshStudio(true);
        }
        else if (answer.Rejected)
        {
            if (TryConfirm(() => journal!.Acknowledge(submission.key!), "Couldn’t save the recording confirmation. Check the pending request again."))
                StopRefresh(SongStudioRefresh.Message(answer.ErrorCode));
        }
        else
        {
            StopRefresh(answer.Status == 402 ? "Not enough recording credits. Your song is unchanged." : "Couldn't confirm this recording. Check the pending request to avoid creating a duplicate.");
        }
    }

    /// <summary>Until the journal has noted the answer the request stays pending, and is sent again as it was.</summary>
    private bool TryConfirm(Action note, string failed)
    {
        try
        {
            note();
            pending = null;
            return true;
        }
        catch (Exception failure)
        {
            Log.Warn("[LyricsViewModel] The studio's answer wasn't noted: " + failure.Message);
            StopRefresh(failed);
            return false;
        }
    }

    private void TakeList(SongRecordingList list)
    {
        // Only the id is remembered, as the answer brings new objects. If that recording is gone,
        // the first take is selected, and with an empty list none.
        var selected = SelectedTake?.recording_id;
        RecordingTakes = list.recordings ?? [];
        ApplyRecordingSelection(list);
        SelectedTake = RecordingTakes.FirstOrDefault(take => take.recording_id == selected) ?? RecordingTakes.FirstOrDefault();
        if (audioEnabled && SelectedTake is { IsReady: true })
            StudioMessage = "Your recording is ready to listen.";
    }

    private void PollActiveTakes()
    {
        // Only one round runs at a time, and without active takes none begins, so the flag can't
        // get stuck on an empty round.
        if (statusPollBusy || RecordingTakes.Where(IsActiveTake).ToList() is not { Count: > 0 } takes)
            return;
        statusPollBusy = true;
        var (token, generation, outstanding) = (++statusPollToken, studioGeneration, takes.Count);
        foreach (var take in takes)
        {
            SongRecordingService.Ensure().Get<SongRecordingTake>("/" + Uri.EscapeDataString(take.recording_id ?? ""), studioUid, answer =>
            {
                // Comes before the count, since an answer from a forgotten round must not clear
                // the flag of a newer one.
                if (token != statusPollToken)
                    return;
                // Counted before the answer is judged, so failures count too. With three active
                // takes outstanding goes 3, 2, 1, 0, and the third answer lets the next round
                // begin.
                if (--outstanding == 0)
                    statusPollBusy = false;
                // The take must still be in the list and the answer must be about the same
                // recording; otherwise a late poll could undo a newer list.
                if (!IsStudioCurrent || generation != studioGeneration || studioBusy || answer is not { Succeeded: true, Value: { } now } || now.recording_id != take.recording_id || !RecordingTakes.Contains(take))
                    return;
                Replace(take, now);
                ApplyTakeLyrics(now);
                // A take that has just been finished calls for a full refresh; one still being
                // made is only replaced.
                if (!IsActiveTake(now))
                    RefreshStudio(true);
            });
        }
    }

    private void ForgetPolls()
    {
        // The flag can be cleared while answers are still on their way, because the raised token
        // makes them return at once.
        statusPollBusy = false;
        statusPollToken++;
    }

    private void Replace(SongRecordingTake old, SongRecordingTake now)
    {
        // The badge is carried over by hand, as TakeRow reads it from the take and the old object
        // is dropped here.
        now.ShowActiveBadge = old.ShowActiveBadge;
        RecordingTakes = [.. RecordingTakes.Select(take => take == old ? now : take)];
        // The setter of SelectedTake calls ShowTakes itself, so the rows are built once on either
        // path. The id stays the same, which leaves a running download alone.
        if (SelectedTake == old)
            SelectedTake = now;
        else
            ShowTakes();
    }

    private void ShowTakes()
    {
        // Rows are made anew because a TakeRow is fixed once created and carries the selection
        // with it.
        TakeRows = [.. RecordingTakes.Select(take => new TakeRow(take, take == SelectedTake))];
        RefreshStudioCommands();
    }

    private void SelectTake(SongRecordingTake take) => SelectedTake = take;

    private void AskForAnother(bool wanted)
    {
        requestAnotherRecording = wanted;
        RefreshStudioCommands();
    }

    private void PlayTake()
    {
        // Relies on CanPlayRecording, which the command checks again right before it calls this.
        var take = SelectedTake!;
        playbackBusy = true;
        RefreshStudioCommands();
        SongRecordingService.Ensure().Play(take.recording_id!, studioUid, PlaybackScope(), isPlaying =>
        {
            if (!IsStudioCurrent)
                return;
            playbackBusy = false;
            // False can mean two things: if the service has no playback any more it was stopped,
            // otherwise it couldn't be started.
            StudioMessage = isPlaying ? "Playing your recording."
                : SongRecordingService.Instance is { HasPlayback: false } ? "Playback stopped."
                : "Couldn't play this recording. Refresh and try again.";
            RefreshStudioCommands();
        }, SongTitle, $"{take.DisplayTitle} • {GameManager.bandName}", StudioPlaybackCoverPath, cloudCover?.Saved?.cover_url);
    }

    /// <summary>A recording goes on playing when its studio closes, but not in another career or account.</summary>
    private Func<bool> PlaybackScope()
    {
        // Copied into locals, so that the function goes on comparing with the values at the start
        // of playback even when the view model has moved on. One difference among the four is
        // enough to make it false.
        var (uid, career, database, environment) = (studioUid, studioCareer, studioDatabase, studioEnvironment);
        return () => SongRecordingService.CurrentUid == uid && Attributes.gameID == career && GameManager.PlayerDataService == database && SongRecordingService.SongCreditEnvironment == environment;
    }

    private void StopPlayback()
    {
        SongRecordingService.Instance?.StopPlayback();
        RefreshStudioCommands();
    }

    private void DownloadSelectedRecording()
    {
        // Both are kept from before the call, so that a late message can be matched with the take
        // and the studio it belongs to.
        var (take, lifetime) = (SelectedTake!, studioLifetime);
        downloadBusy = true;
        StudioMessage = "Downloading recording…";
        RefreshStudioCommands();
        // Compares ids and not objects, since a poll may replace the selected take during the
        // download.
        var isCurrent = () => IsStudioCurrent && lifetime == studioLifetime && SelectedTake?.recording_id == take.recording_id;
        var hasBegun = RecordingDownloadService.Ensure().Download(take.recording_id, SongTitle, take.take_number, studioUid, isCurrent, message =>
        {
            if (isCurrent())
                Tell(message);
        });
        // downloadBusy was set before the call, so it has to be taken back when no download has
        // begun.
        if (!hasBegun)
            Tell("A download is already open. Finish it, then try again.");

        void Tell(string message)
        {
            downloadBusy = false;
            StudioMessage = message;
            RefreshStudioCommands();
        }
    }
}

/// <summary>A take among the others of its song.</summary>
public sealed record TakeRow(SongRecordingTake Take, bool IsSelected)
{
    public string Title => Take.DisplayTitle;
    public string Status => Take.DisplayStatus;
    public bool IsActive => Take.ShowActiveBadge;
}
