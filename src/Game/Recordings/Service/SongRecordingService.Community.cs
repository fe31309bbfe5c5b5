namespace KEL;

/// <summary>Tracks of the community. Each is played under a session of its own, which counts what was heard.</summary>
public sealed partial class SongRecordingService
{
    private CommunityPlay? community;

    /// <summary>One track from the moment it is chosen, with its session and what follows at its end.</summary>
    private sealed class CommunityPlay
    {
        public required string TrackId { get; init; }
        public string? VersionId { get; init; }
        public ZorezOruziTrack? Track { get; init; }
        public Action? NaturalEnd { get; set; }
        public ZorezOruziPlayback Session { get; set; } = null!;

        /// <summary>A new position, or the wish to go on, that waits until the session was checked.</summary>
        public ZorezOruziPlaybackIntent? Intent { get; set; }
        public bool WasPlaying { get; set; }
        public bool HasEnded { get; set; }

        public void ForgetEnd() => WasPlaying = HasEnded = false;

        /// <summary>The track's sound begins anew when it is next heard.</summary>
        public void Forget()
        {
            ForgetEnd();
            Intent?.Cancel();
            Intent = null;
        }
    }

    public ZorezOruziTrack? CommunityTrack => community?.Track;
    public string? CommunityTrackId => community?.TrackId;
    public string? CommunityRecordingVersionId => community?.VersionId;

    /// <summary>A screen of the community shows a player of its own.</summary>
    public bool InlineCommunityPlayer { get; set; }

    public bool PlaybackWantsToPlay => community?.Intent is { Pending: true } intent ? intent.WantsToPlay : IsPlaying;

    /// <summary>The player really hears a track by now.</summary>
    public bool IsAudibleZorezOruziPlayback => community is not null && now is { IsLoading: false, Error: null, IsWanted: true }
        && IsPlaying && !_applicationPaused && !_audio.Mute && _audio.Volume > 0 && KEL.Engine.Sound.Volume > 0 && PlaybackPosition >= 1;

    public bool IsCommunityPlayback(string? track, string? version) => community is not null && community.TrackId == track && community.VersionId == version;

    /// <param name="done">Hears whether the track plays; once more if it can't go on later.</param>
    /// <param name="unavailable">The track can no longer be heard.</param>
    /// <param name="updated">Gets the track anew once the play has counted.</param>
    /// <param name="naturalEnd">What follows when it has played to its end.</param>
    /// <param name="collectionQueue">The running queue plays it.</param>
    /// <param name="publishedStudioRecordingId">The take of this player that the track was made from: if that is what plays, it goes on without a gap.</param>
    public void PlayCommunityTrack(
        string trackId, string uid, Func<bool> current, Action<bool>? done, string? title, string? artist, Action<string>? unavailable = null,
        Action<ZorezOruziTrack>? updated = null, string? recordingVersionId = null, Action? naturalEnd = null,
        bool collectionQueue = false, ZorezOruziTrack? trackInfo = null, string? publishedStudioRecordingId = null)
    {
        if (!PlatformId.IsValid(trackId))
        {
            done?.Invoke(false);
            return;
        }
        var isHeard = CanReusePublishedPlayback(publishedStudioRecordingId, uid, current);
        var cover = isHeard ? now!.CoverPath : null;
        if (!isHeard)
            StopPlaybackCore(keepCommunity: false, keepCollection: collectionQueue);
        now = new(trackId, uid, current) { Title = title ?? "", Subtitle = artist, CoverPath = cover };
        var play = community = new() { TrackId = trackId, VersionId = recordingVersionId, Track = trackInfo, NaturalEnd = naturalEnd };
        var api = new ZorezOruziApi();
        var hasBegun = false;
        play.Session = new(api, trackId, uid, current, isHeard ? Check : Fetch, Drop, track => updated?.Invoke(track), Fail, recordingVersionId);
        play.Session.Start();

        void Check(string session, Action<long> complete) => api.Probe(trackId, session, uid, status =>
        {
            if (community != play)
                return;
            if (status is 200 or 206)
                Begun();
            complete(status);
        });

        void Fetch(string session, Action<long> complete) =>
            Begin(ZorezOruziHttp.AudioUrl(trackId, session), isThere =>
            {
                if (isThere)
                    Begun();
                // What came but can't be played is no answer.
                complete(isThere ? 200 : lastAudioStatus == 200 ? 0 : lastAudioStatus);
            }, new(trackId, uid, current) { Title = TitleOf(title), Subtitle = artist ?? StudioSubtitle, CoverUrl = trackInfo?.cover_url },
                keepCommunity: true);

        void Begun()
        {
            hasBegun = true;
            (now!.Error, now.IsLoading, now.CoverUrl) = (null, false, trackInfo?.cover_url);
            done?.Invoke(true);
        }

        void Drop(string track)
        {
            StopPlaybackCore(keepCommunity: false, keepCollection: collectionQueue && !hasBegun);
            unavailable?.Invoke(track);
        }

        void Fail(string message)
        {
            play.Intent?.Cancel();
            (now!.Error, now.IsLoading) = (message, false);
            done?.Invoke(false);
        }
    }

    private bool CanReusePublishedPlayback(string? recording, string uid, Func<bool> current) => community is null && now is { IsWanted: true }
        && now.Uid == uid && PlatformId.IsSame(recording, now.RecordingId) && IsPlaying && CanControlPlayback && current();

    private void ToggleCommunity()
    {
        community!.HasEnded = false;
        if (community.Intent is { Pending: true } intent)
            intent.Toggle();
        else if (IsPlaying)
            Hold();
        else if (now!.IsPaused)
            CommunityIntent().Resume();
        else
            community.Session.Start();
    }

    private void SeekCommunity(double target)
    {
        community!.ForgetEnd();
        CommunityIntent().Seek(target, IsPlaying);
    }

    private ZorezOruziPlaybackIntent CommunityIntent()
    {
        var play = community!;
        return play.Intent ??= new(() => community == play && play.Session.IsCurrent && CanControlPlayback, play.Session.Revalidate, Hold, Apply);

        void Apply(double? position, bool resumes)
        {
            if (position is { } target)
            {
                _audio.Time = (float)target;
                play.Session.Tick(target, false, FrameClock.Real, true);
            }
            if (resumes)
                Sound();
        }
    }

    /// <summary>Tells the session what is heard, and goes on to what follows once it knows of the end.</summary>
    private void FollowCommunity()
    {
        if (community is not { } play || now is null || _audio.Clip is null)
            return;
        if (IsPlaying)
        {
            play.Session.Tick(PlaybackPosition, true, FrameClock.Real, false);
        }
        else if (play is { WasPlaying: true, Intent: null or { Pending: false } }
            && now is { IsPaused: false, IsLoading: false, Error: null } && !_applicationPaused)
        {
            play.Session.Tick(PlaybackDuration, false, FrameClock.Real, true);
            play.HasEnded = true;
        }
        play.WasPlaying = IsPlaying;
        if (!play.HasEnded || _applicationPaused)
            return;
        play.Session.Tick(PlaybackDuration, false, FrameClock.Real, false);
        if (play.Session.HasPendingObservation)
            return;
        play.HasEnded = false;
        var (ended, next) = (now, play.NaturalEnd);
        play.NaturalEnd = null;
        next?.Invoke();
        ended.IsFinished = next is null || queue is { Player.Exhausted: true };
    }

    private void EndCommunity(bool keepCollection)
    {
        if (!keepCollection)
        {
            ReleaseQueue();
            IsBackgroundSoundtrack = false;
            _audio.Volume = 1;
        }
        InlineCommunityPlayer = false;
        var ended = community;
        community = null;
        ended?.Forget();
        ended?.Session.Dispose();
    }
}
