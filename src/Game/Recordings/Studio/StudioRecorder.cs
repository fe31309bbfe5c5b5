/*
 * Turns the edited song into a recording request and sees it through to an answer. Record writes
 * the request to a journal on disk through Prepare before sending it, and Pending holds it until
 * the journal has noted that the service accepted or rejected it. An unclear answer leaves Pending
 * set, so the next Record sends the same submission instead of a new one. Open must run first: it
 * creates the journal and brings back a request left from an earlier session. CanRecord and
 * Obstacle decide whether a new request may be made.
 */
namespace KEL;

/// <summary>Has the song recorded. A take is asked for once, whatever happens to the answer.</summary>
internal sealed class StudioRecorder(StudioSession studio)
{
    private const int LongestLyrics = StudioLyrics.Longest, LongestDirection = 500, LongestName = 100;
    private const int ShortestSong = 30, LongestSong = 600;

    /// <summary>
    /// Null until Open has run for a current studio; Prepare and Take rely on it being there.
    /// </summary>
    private RecordingRequestJournal? journal;

    /// <summary>Asked for, and not confirmed yet: it is sent again as it was.</summary>
    public RecordingSubmission? Pending { get; private set; }

    /// <summary>The player wants one more take.</summary>
    public bool IsForAnother
    {
        get;
        set
        {
            field = value;
            studio.Changed();
        }
    }

    /// <summary>Why nothing can be recorded yet; none when it can.</summary>
    public string? Obstacle
    {
        get
        {
            // The first obstacle found is the one shown, so the order of the checks is the order
            // in which the player meets them.
            var (song, sound) = (studio.Song, studio.Sound);
            // A song without text is allowed only if the service can write the lyrics from its
            // theme and subject.
            if (!song.HasText && RecordingLyricsPolicy.ValidateMissing(studio.Connection.Capabilities, song.Theme, song.Subject) is { } missing)
                return missing;
            if (song.Text.Length > LongestLyrics)
                return "Audio generation supports up to 5,000 lyric characters. Your full saved lyrics are preserved.";
            if (sound.Compiled.Length > LongestDirection)
                return "Shorten your sound direction to 500 characters or fewer.";
            // Both ends are allowed: 30 and 600 seconds pass, 29 and 601 don't.
            if (song.Seconds is < ShortestSong or > LongestSong)
                return "Audio generation supports songs from 30 seconds to 10 minutes.";
            if (!IsName(song.Title) || !IsName(song.Genre))
                return "Check the song title and genre before generating audio.";
            return sound.IsPublic && !studio.Connection.Offer.IsPublic ? "Public sharing is unavailable. Select Only me to confirm a private recording." : null;
        }
    }

    public bool CanRecord
    {
        get
        {
            // Once there are takes, a further one must be asked for through IsForAnother, except
            // when a request is still to be confirmed.
            if (studio.Takes.Any && !IsForAnother && Pending is null)
                return false;
            if (studio.Connection.IsDenied || studio.Publication.IsBusy || !studio.IsCurrent || studio.Connection.IsBusy || studio.Song.IsBeingWritten)
                return false;
            // A pending request skips the checks of credits, takes and obstacles below, since it
            // is sent unchanged and not made anew.
            if (Pending is not null)
                return true;
            // Without its own text the song has to wait until it is known whether the service has
            // lyrics for it; a song with text needn't.
            if (!studio.Takes.IsConfirmed || !studio.Song.HasText && studio.Lyrics.IsUncertain)
                return false;
            var offer = studio.Connection.Offer;
            // A cost of 0 doesn't count as an offer. With a cost of 5, 5 credits are enough and 4
            // aren't.
            return !studio.Takes.AnyActive && offer.IsOpen && offer.Cost > 0 && offer.Credits >= offer.Cost &&
                RecordingAudiencePolicy.CanCreate(studio.Sound.Visibility, offer.IsPublic) && Obstacle is null;
        }
    }

    /// <summary>Finds what was asked for before the game ended.</summary>
    /// <returns>False when that can't be read: nothing else may be asked for until it can.</returns>
    public bool Open()
    {
        // Nothing is read, and true lets StudioSession.Open go on, for instance while nobody is
        // signed in.
        if (!studio.IsCurrent)
            return true;
        try
        {
            // Sandbox requests have a folder of their own, so they can't be taken for real ones.
            var folder = "MusicRecordingRequests" + (studio.Environment == "Sandbox" ? "-Sandbox" : "");
            journal = new RecordingRequestJournal(Path.Combine(Folders.Data, folder), studio.Uid, studio.Career, studio.Song.Id);
            Pending = journal.Load();
            // The audience shown has to match the request that will be sent again; whatever isn't
            // public counts as private.
            if (Pending?.request is { } request)
                studio.Sound.Visibility = request.visibility == "public" ? "public" : "private";
            return true;
        }
        catch (Exception failure)
        {
            Log.Warn("[LyricsViewModel] A pending recording can't be read: " + failure.Message);
            // The false that follows makes StudioSession.Open stop before it refreshes the
            // connection.
            studio.Connection.Block("A pending recording could not be read. Please reopen the studio.");
            return false;
        }
    }

    public void Record()
    {
        // With a request pending, Prepare is skipped, so the submission keeps its key and content.
        if (Pending is null && !Prepare())
            return;
        var isLatest = studio.Connection.Begin();
        studio.Message = "Sending your recording request…";
        // Held in a local so that the answer is matched with the request it belongs to, whatever
        // Pending has become.
        var submission = Pending!;
        SongRecordingService.Ensure().Create(submission, studio.Uid, answer =>
        {
            // A late answer is dropped without touching Pending, so the request can still be
            // checked again.
            if (!isLatest())
                return;
            studio.Connection.End();
            Take(submission, answer);
        });
    }

    /// <summary>The lyrics that the song had when a take was asked for.</summary>
    public RecordingLyricsBaseline? LyricsBefore(string? recordingId) => journal?.LoadLyricsBaseline(recordingId);

    /// <summary>
    /// Counts the text as it is, spaces included: 100 characters pass, 101 don't.
    /// </summary>
    private static bool IsName(string text) => !string.IsNullOrWhiteSpace(text) && text.Length <= LongestName;

    private bool Prepare()
    {
        if (studio.Song.CanSave)
            studio.SaveLyrics();
        // SaveLyrics catches its own failures, so asking CanSave again is how a failed save is
        // noticed.
        if (studio.Song.CanSave)
        {
            studio.Message = "Save your lyrics before creating a recording.";
            return false;
        }
        try
        {
            // The journal has to hold the request before it is sent, or a crash in between would
            // lose track of it. The lyrics saved at this moment go along, and LyricsBefore gives
            // them back when the take's own lyrics arrive.
            Pending = journal!.Prepare(Request(), studio.Lyrics.ReadSaved());
            return true;
        }
        catch (Exception failure)
        {
            Log.Warn("[LyricsViewModel] The recording wasn't asked for: " + failure.Message);
            studio.Connection.End("Couldn't save your recording request. No generation was requested.");
            return false;
        }
    }

    private SongRecordingRequest Request()
    {
        var (song, sound) = (studio.Song, studio.Sound);
        // When this is false, the request leaves generate_missing_lyrics null instead of false.
        // The metadata needs a theme and a subject as well; with either one blank it stays null
        // too.
        var lacksLyrics = !song.HasText && studio.Connection.Capabilities is { missing_lyrics_request_supported: true };
        return new()
        {
            career_id = studio.Career,
            song_id = song.Id,
            title = song.Title,
            genre = song.Genre,
            vibe = sound.MoodSummary,
            requested_duration_seconds = song.Seconds,
            vocal_delivery = sound.VocalDelivery,
            instrumentation = sound.Compiled is { Length: > 0 } direction ? direction : "Use the original song style.",
            lyrics = song.Text,
            visibility = sound.Visibility,
            generate_missing_lyrics = lacksLyrics ? true : null,
            lyrics_metadata = lacksLyrics && !string.IsNullOrWhiteSpace(song.Theme) && !string.IsNullOrWhiteSpace(song.Subject)
                ? new() { theme = song.Theme, topic = song.Subject, energy = song.Vibe, song_length = RecordingLyricsMetadata.LengthOf(song.Seconds) } : null,
        };
    }

    private void Take(RecordingSubmission submission, RecordingApiResult<SongRecordingTake> answer)
    {
        // There are three outcomes. An acknowledged take is noted with its id and added, a
        // rejected request is noted without one, and anything else keeps Pending for another try.
        if (RecordingResponsePolicy.IsAcknowledged(answer, submission.request?.visibility))
        {
            var take = answer.Value!;
            // If the note fails, the take isn't added here and the request stays pending, to be
            // sent again under the same key.
            if (!TryConfirm(() => journal!.Acknowledge(submission.key!, take.recording_id!), "Recording accepted. Its confirmation will be checked again safely."))
                return;
            IsForAnother = false;
            if (take.visibility == "public")
                studio.Published.Await(take);
            studio.Takes.Add(take);
            studio.Message = take.DisplayStatus + ". You can leave and check back later.";
            // Comes after the acknowledgement, which gives the journal the recording id that the
            // lyrics' baseline is looked up by.
            studio.Lyrics.TakeFrom(take);
            studio.Connection.Refresh(true);
        }
        else if (answer.Rejected)
        {
            // The reason for the rejection is shown only once it is noted; otherwise TryConfirm
            // has already shown its own message.
            if (TryConfirm(() => journal!.Acknowledge(submission.key!), "Couldn’t save the recording confirmation. Check the pending request again."))
                studio.Connection.End(SongStudioRefresh.Message(answer.ErrorCode));
        }
        else
        {
            // Even when credits are short, Pending is left alone here, because the answer didn't
            // count as a rejection.
            studio.Connection.End(answer.Status == 402 ? "Not enough recording credits. Your song is unchanged."
                : "Couldn't confirm this recording. Check the pending request to avoid creating a duplicate.");
        }
    }

    /// <summary>Until the journal has noted the answer the request stays pending.</summary>
    private bool TryConfirm(Action note, string failed)
    {
        try
        {
            // Must succeed before Pending is cleared. The other way round, a failed write would
            // leave the request in the journal while the studio was free to make a second one.
            note();
            Pending = null;
            return true;
        }
        catch (Exception failure)
        {
            Log.Warn("[LyricsViewModel] The studio's answer wasn't noted: " + failure.Message);
            studio.Connection.End(failed);
            return false;
        }
    }
}
