/*
 * Keeps the open page in step with the server: CheckAvailability asks for the track anew, and
 * TakeFresh copies cover and play counts from it, or calls Invalidate when the recording is gone
 * or another one. Changes of likes and requests to block come in through events of Likes and
 * Comments. Invalidate is the end of the page's work: it clears valid, disposes of the parts and
 * raises generation, so that a track answer still under way is dropped.
 */
namespace KEL;

/// <summary>What changes while the page is open: the recording itself, its counts, and whose comments are shown.</summary>
public sealed partial class ZorezOruziTrackViewModel
{
    private readonly ZorezOruziApi metadata = new();
    private readonly ZorezOruziBlocks blocks;
    private bool checking, blocking;

    /// <summary>Answers to an older one are dropped.</summary>
    private int generation;

    /// <summary>Whom the player has blocked last, here.</summary>
    private string? blockedParticipant;

    public bool CanUndoBlock => IsAlive() && !blocking && blockedParticipant is not null;

    /// <summary>The career's figures have changed.</summary>
    public void RefreshCareerPlayCounts() => CheckAvailability();

    private void CheckAvailability()
    {
        if (!IsAlive() || checking)
            return;
        checking = true;
        var own = generation;
        metadata.Track(TrackId, uid, answer =>
        {
            // checking may stay set here, since generation moves when the page ends and no further
            // check is wanted.
            if (!IsAlive() || generation != own)
                return;
            checking = false;
            // Other failures leave the page as it is, so a lost connection doesn't end it.
            if (answer.Status == 404)
                Invalidate();
            else if (answer.Succeeded)
                TakeFresh(answer.Value);
        });
    }

    private void TakeFresh(ZorezOruziTrack? fresh)
    {
        if (!IsAlive() || fresh is null)
            return;
        if ((fresh.track_id, fresh.recording_version_id) != (TrackId, RecordingVersionId) || !fresh.playback_available)
        {
            Invalidate();
            return;
        }
        var hasNewCover = track.cover_url != fresh.cover_url;
        track.cover_url = fresh.cover_url;
        // Also tries again when no picture has been shown yet, though the address is the same.
        if (hasNewCover || CoverSource is null)
            LoadCover();
        track.CopyPlayCountsFrom(fresh);
        OnPropertyChanged(nameof(DisplayPlays));
        Updated(fresh);
    }

    private void LikeCountsChanged(ZorezOruziLikesState state)
    {
        if (!IsAlive() || (state.track_id, state.recording_version_id) != (TrackId, RecordingVersionId))
            return;
        (track.ViewerLiked, track.human_like_count, track.virtual_like_count) = (state.liked, state.human_like_count, state.virtual_like_count);
        Updated(track);
    }

    private void LikeRecordingUnavailable()
    {
        if (Likes.UnavailableCode != "RECORDING_VERSION_MISMATCH")
        {
            CheckAvailability();
            return;
        }
        // GoBackToPlatform doesn't ask for valid, so it still works after this.
        Invalidate();
        GoBackToPlatform();
    }

    /// <summary>The track is gone, or plays another recording: nothing here belongs to it any more.</summary>
    private void Invalidate()
    {
        if (!IsAlive())
            return;
        // Cleared first, so that callbacks raised by the steps below find the page dead and a
        // second call returns at once.
        valid = false;
        generation++;
        if (Selected)
            player.Stop();
        DropCover();
        DisposeParts();
        Say("This recording is no longer current. Return to ZorezOruzi to choose a recording.");
        Changed();
    }

    private void Block(string participant) => SetBlock(participant, true);

    private void SetBlock(string? participant, bool value)
    {
        if (!IsAlive() || blocking || participant is null)
            return;
        blocking = true;
        Changed();
        blocks.SetBlocked(participant, value, answer =>
        {
            if (!IsAlive())
                return;
            blocking = false;
            // The server must confirm the wanted state; success alone isn't enough to offer an
            // undo.
            if (answer.Succeeded && answer.Value?.blocked == value)
            {
                blockedParticipant = value ? participant : null;
                Comments.RefreshVisibility();
                Say(value ? "Listener blocked. Their comments are hidden." : "Listener unblocked.");
            }
            else
            {
                Say("Couldn’t update this block. Try again.");
            }
            Changed();
        });
    }
}
