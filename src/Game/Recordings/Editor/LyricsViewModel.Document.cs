/*
 * Brings the song's local lyrics and the studio's copy together. RefreshServerLyrics fetches the
 * studio's document and hands it to Reconcile, which writes it locally if the policy allows and
 * otherwise pushes the local text with PushLocalLyricsToStudio. Reads and writes share
 * lyricsDocumentGeneration, so starting one makes the answer of an earlier one stale. The
 * baseline, a picture of the local lyrics at an earlier moment, is what shows whether the player
 * has changed them since.
 */
namespace KEL;

// The studio keeps lyrics of its own. What the player has typed always holds over them.
public sealed partial class LyricsViewModel
{
    private const string LatestWins = "Your latest saved lyrics will be used for the next recording.";

    private int? serverLyricsRevision;
    private int lyricsDocumentGeneration;
    private bool lyricsDocumentBusy, lyricsWriteBusy, lyricsDocumentUnavailable;

    private void ForgetLyricsDocument()
    {
        // Answers still under way fail their generation check after this and leave the flags
        // alone, so the flags are reset here.
        lyricsDocumentGeneration++;
        (serverLyricsRevision, lyricsDocumentBusy, lyricsWriteBusy, lyricsDocumentUnavailable) = (null, false, false, false);
    }

    private RecordingLyricsBaseline ReadLocalLyricsBaseline()
    {
        // A song without a row gives empty text and a default time, so only exists tells it from a
        // row whose text is empty.
        var row = studioDatabase!.QueryFirstRecord<SongLyrics>("SELECT LyricsText, LastModified FROM SongLyrics WHERE SongID = ?", SongId);
        return new() { exists = row is not null, text = row?.LyricsText ?? "", modified = row?.LastModified ?? default };
    }

    /// <summary>Keeps lyrics that the studio has written, unless the song has got some since.</summary>
    private void ApplyLyricsToLocal(string text, RecordingLyricsBaseline? baseline) => SongText.BetweenTransactions(studioDatabase!, () =>
    {
        if (!IsStudioCurrent || !ownsStudioSong)
            return;
        // The row is read again inside this callback, so the policy compares the baseline with the
        // lyrics as they are now, along with any unsaved edits.
        var now = ReadLocalLyricsBaseline();
        if (!RecordingLyricsPolicy.CanApply(baseline, now.exists, now.text, now.modified, LyricsText, hasChanges, text))
            return;
        SongText.Write(studioDatabase!, SongId, text);
        LyricsText = text;
        hasChanges = false;
        RefreshStudioCommands();
    });

    private void ApplyTakeLyrics(SongRecordingTake take)
    {
        if (string.IsNullOrWhiteSpace(take.lyrics_snapshot) || journal is null)
            return;
        try
        {
            // The baseline is the one the journal holds for this very recording, not the one the
            // refresh began with.
            ApplyLyricsToLocal(take.lyrics_snapshot, journal.LoadLyricsBaseline(take.recording_id));
        }
        catch (Exception failure)
        {
            Log.Warn("[LyricsViewModel] A recording's lyrics weren't kept: " + failure.Message);
            StudioMessage = "Your recording is safe, but its lyrics could not be saved locally. Refresh to try again.";
        }
    }

    private void RefreshServerLyrics()
    {
        if (!IsStudioCurrent || lyricsWriteBusy)
            return;
        var generation = ++lyricsDocumentGeneration;
        RecordingLyricsBaseline? baseline;
        try
        {
            // Read before the request goes out, so that lyrics saved while it runs show up as a
            // difference when the answer is applied.
            baseline = RecordingLyricsPolicy.RecoveryBaseline(ReadLocalLyricsBaseline(), pending, RecordingTakes, id => journal?.LoadLyricsBaseline(id), takeListConfirmed);
        }
        catch (Exception failure)
        {
            Log.Warn("[LyricsViewModel] The song's lyrics can't be compared: " + failure.Message);
            lyricsDocumentUnavailable = true;
            StudioMessage = "Could not read your saved lyrics. Please reopen the studio.";
            return;
        }
        (lyricsDocumentBusy, lyricsDocumentUnavailable) = (true, false);
        RefreshStudioCommands();
        SongRecordingService.Ensure().Get<StudioLyricsDocument>("/lyrics" + SongStudioContext.Query(studioCareer, SongId), studioUid, answer =>
        {
            if (!IsStudioCurrent || generation != lyricsDocumentGeneration)
                return;
            lyricsDocumentBusy = false;
            if (answer is { Succeeded: true, Value: { } document } && RecordingLyricsPolicy.ValidDocument(document))
            {
                Reconcile(document, baseline);
            }
            else
            {
                lyricsDocumentUnavailable = true;
                StudioMessage = HasLyrics ? LatestWins : "Could not check your saved studio lyrics. Refresh to try again.";
            }
            RefreshStudioCommands();
        });
    }

    private void Reconcile(StudioLyricsDocument document, RecordingLyricsBaseline? baseline)
    {
        try
        {
            serverLyricsRevision = document.revision;
            if (!string.IsNullOrWhiteSpace(document.lyrics))
                ApplyLyricsToLocal(document.lyrics, baseline);
            // If the studio's text was taken over just above, both are equal and this is skipped.
            // A difference means that the local lyrics held.
            if (HasLyrics && LyricsText != document.lyrics)
            {
                // Unsaved edits stay out of the studio; the push is for text that has been saved.
                if (!hasChanges)
                    PushLocalLyricsToStudio(LyricsText);
                if (document.lyrics is not null)
                    StudioMessage = LatestWins;
            }
            // The newest take gets the first chance to supply lyrics. ApplyTakeLyrics catches its
            // own failures, so one bad take doesn't stop the rest.
            foreach (var take in RecordingTakes.OrderByDescending(take => take.take_number))
                ApplyTakeLyrics(take);
        }
        catch (Exception failure)
        {
            Log.Warn("[LyricsViewModel] The studio's lyrics weren't taken over: " + failure.Message);
            lyricsDocumentUnavailable = true;
            StudioMessage = "Could not update your saved lyrics. Your local song is preserved.";
        }
    }

    private void PushLocalLyricsToStudio(string text)
    {
        if (!IsStudioCurrent || !ownsStudioSong || studioCapabilities is not { missing_lyrics_request_supported: true } || string.IsNullOrWhiteSpace(text))
            return;
        if (text.Length > LongestLyrics)
        {
            StudioMessage = "Your full lyrics are saved locally. Shorten them to 5,000 characters or fewer before saving to the audio studio.";
            return;
        }
        // This also overtakes a read under way, whose callback will then return early, hence
        // lyricsDocumentBusy is cleared here. While lyricsWriteBusy is set, RefreshServerLyrics
        // does nothing.
        var generation = ++lyricsDocumentGeneration;
        (lyricsDocumentBusy, lyricsWriteBusy) = (false, true);
        RefreshStudioCommands();
        SongStudioLyricsWrite.Run(SongRecordingService.Ensure(), studioUid, studioCareer, SongId, text, serverLyricsRevision, () => IsStudioCurrent && generation == lyricsDocumentGeneration, answer =>
        {
            lyricsWriteBusy = false;
            var document = RecordingLyricsPolicy.ValidDocument(answer.Value) ? answer.Value : null;
            // Success alone isn't enough: the studio must send back a valid document with exactly
            // the text that was sent.
            var isWritten = answer.Succeeded && document?.lyrics == text;
            // A conflict tells the current revision as well. If it comes back with revision 7, the
            // next push is sent against 7. After other failures the revision is unknown, thus
            // null.
            serverLyricsRevision = isWritten || answer.ErrorCode == "LYRICS_VERSION_CONFLICT" ? document?.revision : null;
            // A written text clears the flag; a failed write leaves it as it was.
            lyricsDocumentUnavailable &= !isWritten;
            StudioMessage = isWritten ? "Your latest saved lyrics are ready for the next recording." : LatestWins;
            RefreshStudioCommands();
        }, useLatestLocal: true);
    }
}
