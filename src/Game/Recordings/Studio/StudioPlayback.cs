namespace KEL;

/// <summary>Has takes heard. A recording goes on playing when its studio closes, but not in another career or account.</summary>
internal sealed class StudioPlayback(StudioSession studio)
{
    /// <summary>A recording is being fetched.</summary>
    public bool IsBusy { get; private set; }

    /// <summary>Something can be stopped here; the radio has a player of its own.</summary>
    public static bool IsOn => SongRecordingService.Instance is { HasPlayback: true, IsBackgroundSoundtrack: false };

    public bool CanPlayTake =>
        studio.IsCurrent && !studio.Connection.IsDenied && !studio.Publication.IsBusy && !IsBusy && studio.Takes.Selected is { IsReady: true };

    public void PlayTake()
    {
        var take = studio.Takes.Selected!;
        Begin();
        SongRecordingService.Ensure().Play(take.recording_id!, studio.Uid, IsWanted, isPlaying =>
        {
            if (End())
            {
                studio.Message = isPlaying ? "Playing your recording."
                    : SongRecordingService.Instance is { HasPlayback: false } ? "Playback stopped."
                    : "Couldn't play this recording. Refresh and try again.";
            }
        }, studio.Song.Title, $"{take.DisplayTitle} • {GameManager.bandName}", studio.Cover.PlaybackPath, studio.Cover.CloudAddress);
    }

    /// <summary>Plays the song with the take that was chosen for it.</summary>
    public void PlaySong(SongRecordingList list)
    {
        Begin();
        SongRecordingService.Ensure()
            .PlayActiveSong(list.song_playback_url, studio.Career, studio.Song.Id, list.active_recording_id, studio.Uid, IsWanted, isPlaying =>
            {
                if (End())
                    studio.Publication.Message = isPlaying ? "Playing the active recording." : "Couldn’t play the active recording. Refresh and try again.";
            }, studio.Song.Title, "Active recording • " + GameManager.bandName, studio.Cover.PlaybackPath, studio.Cover.CloudAddress);
    }

    public void Stop()
    {
        SongRecordingService.Instance?.StopPlayback();
        studio.Changed();
    }

    private bool IsWanted() => studio.IsCareerCurrent && studio.IsAccountCurrent;

    private void Begin()
    {
        IsBusy = true;
        studio.Changed();
    }

    /// <returns>Whether somebody is still there to be told.</returns>
    private bool End()
    {
        IsBusy = false;
        return studio.IsCurrent;
    }
}
