/*
 * Keeps one song's lyrics in the local database in step with the copy that the recording service
 * holds. Compare notes what is saved, fetches the service's document and hands both to Reconcile,
 * which stores the service's text through Keep if RecordingLyricsPolicy allows it, and sends the
 * song's own text back through Send where the two still differ. Reads and writes share the
 * revision and the marks of what is under way, and starting a write drops a read. StudioRecorder
 * asks IsUncertain before it records a song without text, and passes on the lyrics that come with
 * a new take.
 */
namespace KEL;

/// <summary>The lyrics that the service keeps for the song. What the player has typed always holds over them.</summary>
internal sealed class StudioLyrics(StudioSession studio)
{
    public const int Longest = 5000;
    private const string LatestWins = "Your latest saved lyrics will be used for the next recording.";

    /// <summary>The service's, as it was seen last; none when it wasn't.</summary>
    private int? revision;
    /// <summary>
    /// Each request puts a new object here, and a read's answer counts only while its own object is
    /// still in place. If Compare runs twice, the second object replaces the first, so the first
    /// answer finds reading != question and is dropped.
    /// </summary>
    private object? reading, writing;
    /// <summary>
    /// Set when a comparison fails, cleared when a new one starts or a write is confirmed.
    /// </summary>
    private bool isUnknown;

    /// <summary>Whether the service has any isn't known at this moment.</summary>
    public bool IsUncertain => reading is not null || writing is not null || isUnknown;

    public RecordingLyricsBaseline ReadSaved()
    {
        var row = studio.Database!.QueryFirstRecord<SongLyrics>("SELECT LyricsText, LastModified FROM SongLyrics WHERE SongID = ?", studio.Song.Id);
        // A missing row gives exists = false and a row without text gives exists = true, both with
        // empty text, so CanApply can tell them apart.
        return new() { exists = row is not null, text = row?.LyricsText ?? "", modified = row?.LastModified ?? default };
    }

    /// <summary>Brings the service's lyrics and the song's together.</summary>
    public void Compare()
    {
        // A write under way already carries the song's text, and its answer sets the revision.
        if (!studio.IsCurrent || writing is not null)
            return;
        reading = null;
        RecordingLyricsBaseline? before;
        try
        {
            // Worked out before the request goes out, so that Keep can tell whether the song has
            // changed while the answer was on its way.
            before = RecordingLyricsPolicy.RecoveryBaseline(ReadSaved(), studio.Recorder.Pending,
                studio.Takes.All, studio.Recorder.LyricsBefore, studio.Takes.IsConfirmed);
        }
        catch (Exception failure)
        {
            Log.Fault("[LyricsViewModel] The song's lyrics can't be compared", failure);
            isUnknown = true;
            studio.Message = "Could not read your saved lyrics. Please reopen the studio.";
            return;
        }
        var question = reading = new();
        // IsUncertain stays true all the same, because reading is already set.
        isUnknown = false;
        studio.Changed();
        SongRecordingService.Ensure().Get<StudioLyricsDocument>("/lyrics" + SongStudioContext.Query(studio.Career, studio.Song.Id), studio.Uid, answer =>
        {
            if (!studio.IsCurrent || reading != question)
                return;
            reading = null;
            if (answer is { Succeeded: true, Value: { } document } && RecordingLyricsPolicy.ValidDocument(document))
            {
                Reconcile(document, before);
            }
            else
            {
                isUnknown = true;
                studio.Message = studio.Song.HasText ? LatestWins : "Could not check your saved studio lyrics. Refresh to try again.";
            }
            studio.Changed();
        });
    }

    /// <summary>Gives the service the song's lyrics for its next recording.</summary>
    public void Send(string text)
    {
        // Blank text isn't sent, so emptying a song leaves the service's copy alone.
        if (!studio.IsCurrent || !studio.Title.IsOwned || studio.Connection.Capabilities is not { missing_lyrics_request_supported: true } || string.IsNullOrWhiteSpace(text))
            return;
        // Exactly 5,000 characters still pass; 5,001 stay local only.
        if (text.Length > Longest)
        {
            studio.Message = "Your full lyrics are saved locally. Shorten them to 5,000 characters or fewer before saving to the audio studio.";
            return;
        }
        // The answer to an earlier read may be older than this text; with reading emptied it is
        // ignored.
        reading = null;
        var order = writing = new();
        studio.Changed();
        SongStudioLyricsWrite.Run(SongRecordingService.Ensure(), studio.Uid, studio.Career,
            studio.Song.Id, text, revision, () => studio.IsCurrent && writing == order, answer =>
            {
                writing = null;
                var document = RecordingLyricsPolicy.ValidDocument(answer.Value) ? answer.Value : null;
                // Success alone isn't enough: the document that comes back must be valid and hold
                // exactly the text that was sent.
                var isWritten = answer.Succeeded && document?.lyrics == text;
                // After a version conflict the service's own revision is kept for the next write.
                // After other failures it becomes null, as what the service holds isn't known.
                revision = isWritten || answer.ErrorCode == "LYRICS_VERSION_CONFLICT" ? document?.revision : null;
                // This can only clear the mark; a failed write leaves it as it was.
                isUnknown &= !isWritten;
                studio.Message = isWritten ? "Your latest saved lyrics are ready for the next recording." : LatestWins;
            }, useLatestLocal: true);
    }

    /// <summary>Keeps the lyrics that the service has written for a take.</summary>
    public void TakeFrom(SongRecordingTake take)
    {
        if (string.IsNullOrWhiteSpace(take.lyrics_snapshot))
            return;
        try
        {
            Keep(take.lyrics_snapshot, studio.Recorder.LyricsBefore(take.recording_id));
        }
        catch (Exception failure)
        {
            Log.Fault("[LyricsViewModel] A recording's lyrics weren't kept", failure);
            studio.Message = "Your recording is safe, but its lyrics could not be saved locally. Refresh to try again.";
        }
    }

    /// <param name="before">What the song had when these were asked for: it may have got some since.</param>
    private void Keep(string text, RecordingLyricsBaseline? before) => SongText.BetweenTransactions(studio.Database!, () =>
    {
        // Checked inside the action, together with a fresh read, so that the decision rests on the
        // state at the moment of writing.
        if (!studio.IsCurrent || !studio.Title.IsOwned)
            return;
        var (song, now) = (studio.Song, ReadSaved());
        if (!RecordingLyricsPolicy.CanApply(before, now.exists, now.text, now.modified, song.Text, song.HasChanges, text))
            return;
        SongText.Write(studio.Database!, song.Id, text);
        song.Show(text);
        studio.Changed();
    });

    private void Reconcile(StudioLyricsDocument document, RecordingLyricsBaseline? before)
    {
        try
        {
            // Must come before Send, which passes it along with the text.
            revision = document.revision;
            if (!string.IsNullOrWhiteSpace(document.lyrics))
                Keep(document.lyrics, before);
            // A difference that remains after Keep means that the song's text holds. Unsaved
            // typing isn't sent from here: StudioSession.SaveLyrics sends it once it is saved.
            if (studio.Song.HasText && studio.Song.Text != document.lyrics)
            {
                if (!studio.Song.HasChanges)
                    Send(studio.Song.Text);
                if (document.lyrics is not null)
                    studio.Message = LatestWins;
            }
            // Highest take number first, so the latest take's lyrics get the first chance to be
            // kept.
            foreach (var take in studio.Takes.All.OrderByDescending(take => take.take_number))
                TakeFrom(take);
        }
        catch (Exception failure)
        {
            Log.Fault("[LyricsViewModel] The studio's lyrics weren't taken over", failure);
            isUnknown = true;
            studio.Message = "Could not update your saved lyrics. Your local song is preserved.";
        }
    }
}
