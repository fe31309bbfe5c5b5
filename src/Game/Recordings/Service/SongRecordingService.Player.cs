using System.Collections;

namespace KEL;

/// <summary>
/// The one player for everything that was recorded. It plays one thing at a time: whatever begins ends what played before, and what
/// comes too late for the old one is dropped.
/// </summary>
public sealed partial class SongRecordingService
{
    private const string CantPlay = "Couldn’t play this recording. Try again in the studio.";
    private const float DownloadPatience = 60, TokenPatience = 20;
    private const double BeforeEnd = 0.01;

    private AudioSource _audio = null!;
    private Playback? now;
    private bool _applicationPaused;

    /// <summary>Of the last sound that was asked for.</summary>
    private long lastAudioStatus;

    /// <summary>What is played, from the wish to hear it until something else begins.</summary>
    private sealed class Playback(string? recordingId, string uid, Func<bool> isCurrent)
    {
        public string? RecordingId => recordingId;
        public string Uid => uid;
        public string Title { get; init; } = "Your recording";
        public string? Subtitle { get; init; }
        public string? CoverPath { get; init; }
        public string? CoverUrl { get; set; }
        public string? Error { get; set; }
        public bool IsLoading { get; set; } = true;

        /// <summary>The active take of a song, as its owner hears it.</summary>
        public (string Career, int Song)? ActiveOf { get; init; }

        /// <summary>Held by the player or the game, not at its end.</summary>
        public bool IsPaused { get; set; }
        public bool IsFinished { get; set; }
        public bool WasPlaying { get; set; }
        public bool ResumesWithGame { get; set; }
        public bool WaitsForPerformance { get; set; }

        /// <summary>Told once whether it could be begun.</summary>
        public Action<bool>? Begun { get; set; }

        /// <summary>Whoever wanted to hear it still does, and is still signed in.</summary>
        public bool IsWanted => isCurrent() && CurrentUid == uid;
    }

    public bool HasPlayback => now is not null;
    public bool PlaybackLoading => now is { IsLoading: true };
    public bool PlaybackFinished => now is { IsFinished: true };
    public string? PlaybackTitle => now?.Title;
    public string? PlaybackSubtitle => now?.Subtitle;
    public string? PlaybackCoverUrl => now?.CoverUrl;
    public string? PlaybackError => now?.Error;

    public bool IsPlaying => _audio.IsPlaying;
    public float PlaybackPosition => _audio.Clip is null ? 0 : _audio.Time;
    public float PlaybackDuration => _audio.Clip?.Length ?? 0;
    public bool CanControlPlayback => _audio.Clip is not null && !PlaybackLoading;

    /// <summary>The player looks at the game.</summary>
    public bool HasFocus { get; private set; } = true;

    /// <summary>The small player that follows through the game.</summary>
    public RecordingPlayerOverlay Overlay { get; private set; } = null!;

    /// <summary>The game's own music is silent for a recording.</summary>
    public bool HoldsMusic { get; private set; }

    /// <summary>Plays one take.</summary>
    /// <param name="isCurrent">Whether the screen that asked still shows it.</param>
    public void Play(string recordingId, string uid, Func<bool> isCurrent, Action<bool>? done,
        string? title, string? subtitle, string? coverPath, string? coverUrl) =>
        Begin($"{ApiRoot}/{Uri.EscapeDataString(recordingId)}/audio", done, new(recordingId, uid, isCurrent)
        {
            Title = TitleOf(title), Subtitle = subtitle ?? StudioSubtitle, CoverPath = coverPath, CoverUrl = coverUrl
        });

    /// <summary>Plays a song as its owner has chosen to hear it, or goes on with it.</summary>
    /// <param name="url">What the backend named for it.</param>
    public void PlayActiveSong(string? url, string career, int song, string? recordingId, string uid,
        Func<bool> current, Action<bool>? done, string? title, string? subtitle, string? coverPath, string? coverUrl)
    {
        if (!RecordingSelectionPolicy.OwnerSongUrl(url, StudioCareer(uid, SongCreditEnvironment, career), song) || !Guid.TryParse(recordingId, out _))
        {
            done?.Invoke(false);
        }
        else if (now is { IsWanted: true } && now.ActiveOf == (career, song)
            && now.RecordingId == recordingId && now.Uid == uid && CanControlPlayback && current())
        {
            if (!IsPlaying)
                TogglePlayback();
            done?.Invoke(true);
        }
        else
        {
            Begin(url!, done, new(recordingId, uid, current)
            {
                Title = TitleOf(title), Subtitle = subtitle ?? StudioSubtitle, CoverPath = coverPath, CoverUrl = coverUrl, ActiveOf = (career, song),
            });
        }
    }

    /// <summary>Another take may have become the song's active one: then the old one falls silent.</summary>
    public void InvalidateActivePlayback(string career, int song, string? activeId)
    {
        if (now is not null && now.ActiveOf == (career, song) && now.RecordingId != activeId)
            StopPlayback();
    }

    public void TogglePlayback()
    {
        if (now is null || !CanControlPlayback)
            return;
        now.IsFinished = now.WaitsForPerformance = false;
        if (community is not null)
        {
            ToggleCommunity();
        }
        else if (IsPlaying)
        {
            Hold();
        }
        else
        {
            if (!now.IsPaused)
                _audio.Time = 0;
            Sound();
        }
    }

    public void SeekPlayback(double seconds)
    {
        if (preview is not null)
            seconds = Math.Max(preview.Start, Math.Min(preview.End, seconds));
        if (now is null || !CanControlPlayback)
            return;
        var target = Math.Clamp(seconds, 0, Math.Max(0, PlaybackDuration - BeforeEnd));
        if (community is null)
            _audio.Time = (float)target;
        else
            SeekCommunity(target);
    }

    public void StopPlayback() => StopPlaybackCore(keepCommunity: false, keepCollection: false);

    protected override void Frame()
    {
        YieldToPerformance();
        KeepToPreview();
        if (now is not null)
        {
            if (community is null && now is { WasPlaying: true, IsPaused: false, IsLoading: false, Error: null } && !IsPlaying && !_applicationPaused && _audio.Clip is not null)
                now.IsFinished = true;
            now.WasPlaying = IsPlaying;
        }
        queue?.Player.Tick();
        if (now is { IsWanted: false })
            StopPlayback();
        FollowCommunity();
        if (HoldsMusic && !IsPlaying && now is not ({ IsPaused: true } or { IsLoading: true }))
            GiveMusicBack();
        Overlay.Tick();
    }

    private const string StudioSubtitle = "Studio recording";

    private static string TitleOf(string? title) => string.IsNullOrWhiteSpace(title) ? "Your recording" : title;

    private void PreparePlayer()
    {
        _audio = Object.Add<AudioSource>();
        Overlay = new(this);
        Loop.Paused += PauseWithGame;
        Loop.Focused += Focus;
    }

    private void EndPlayer()
    {
        Loop.Paused -= PauseWithGame;
        Loop.Focused -= Focus;
        StopPlayback();
        Overlay.Dispose();
    }

    private void Focus(bool on)
    {
        HasFocus = on;
        if (on && !_applicationPaused)
            GoOn();
    }

    /// <param name="keepCommunity">The sound belongs to the community's track that is being started.</param>
    /// <param name="starts">Plays the clip, if it can; else it begins at once.</param>
    private void Begin(string url, Action<bool>? done, Playback playback, bool keepCommunity = false, Func<AudioClip, bool>? starts = null)
    {
        StopPlaybackCore(keepCommunity, keepCollection: keepCommunity);
        now = playback;
        playback.Begun = done ?? (_ => { });
        Run(Download(url, playback, starts ?? (clip =>
        {
            Start(clip);
            return true;
        })));
    }

    private IEnumerator Download(string url, Playback playback, Func<AudioClip, bool> starts)
    {
        AudioClip? clip = null;
        yield return FetchSound(playback, url, playback.Uid, DownloadPatience,
            () => playback == now && playback.IsWanted, (found, status) => (clip, lastAudioStatus) = (found, status));
        if (playback != now || !playback.IsWanted || clip is null)
        {
            clip?.Destroy();
            Conclude(playback, false);
            yield break;
        }
        playback.IsLoading = false;
        Conclude(playback, starts(clip));
    }

    private void Conclude(Playback playback, bool hasBegun)
    {
        if (playback.Begun is not { } begun)
            return;
        playback.Begun = null;
        if (playback == now)
            (playback.Error, playback.IsLoading) = (hasBegun ? null : CantPlay, false);
        begun(hasBegun);
    }

    /// <summary>Gets a sound and decodes it, beside the game: a whole song takes longer than a frame.</summary>
    /// <param name="owner">By whom the download can be aborted.</param>
    /// <param name="done">Gets the clip, or none, and the status of the answer.</param>
    private IEnumerator FetchSound(object owner, string url, string uid, float patience, Func<bool> isWanted, Action<AudioClip?, long> done)
    {
        var into = new MemoryStream();
        var deadline = FrameClock.Real + TokenPatience;
        var isAsked = false;
        byte[]? file = null;
        long status = 0;
        yield return calls.Send(owner, uid, Make, call =>
        {
            status = call?.Status ?? 0;
            if (call is { Succeeded: true } && isWanted())
                file = into.ToArray();
        }, () => isAsked || FrameClock.Real < deadline);
        if (file is null)
        {
            done(null, status);
            yield break;
        }
        var decoding = Task.Run(() => AudioClip.Decode(file));
        yield return Wait.For(decoding);
        var clip = decoding.IsCompletedSuccessfully ? decoding.Result : null;
        done(clip is { Length: > 0 } ? clip : null, status);

        WebCall? Make()
        {
            isAsked = true;
            into.SetLength(0);
            return isWanted()
                ? new WebCall("GET", url) { Redirects = false, Timeout = patience, Into = new BoundedStream(into, RecordingDownloadPolicy.MaxBytes) }
                : null;
        }
    }

    private void Start(AudioClip clip, double from = 0)
    {
        _audio.Clip = clip;
        _audio.Time = (float)from;
        TakeMusic();
        if (_applicationPaused || (preview is not null && !HasFocus))
        {
            now!.IsPaused = now.ResumesWithGame = true;
            return;
        }
        Sound();
        YieldToPerformance();
    }

    /// <summary>Lets the clip be heard from where it stands.</summary>
    private void Sound()
    {
        TakeMusic();
        _audio.Resume();
        now!.IsPaused = false;
        now.WasPlaying = true;
    }

    private void TakeMusic()
    {
        if (HoldsMusic)
            return;
        KELSoundManager.Instance?.StopMusicImmediate();
        HoldsMusic = true;
    }

    private void GiveMusicBack()
    {
        HoldsMusic = false;
        KELSoundManager.Instance?.PlayBackgroundMusic();
    }

    private void Hold()
    {
        _audio.Pause();
        now!.IsPaused = true;
    }

    private void StopPlaybackCore(bool keepCommunity, bool keepCollection)
    {
        EndPreview();
        if (keepCommunity)
            community?.Forget();
        else
            EndCommunity(keepCollection);
        var stopped = now;
        now = null;
        var clip = _audio.Clip;
        _audio.Stop();
        _audio.Clip = null;
        clip?.Destroy();
        if (stopped is null)
            return;
        calls.Abort(stopped);
        Conclude(stopped, false);
    }

    /// <summary>The halftime show has music of its own; the radio waits for its end.</summary>
    private void YieldToPerformance()
    {
        if (now is null || !IsBackgroundSoundtrack)
            return;
        if (KELSoundManager.Instance is { IsPerformanceMusicPlaying: true })
        {
            if (!IsPlaying)
                return;
            Hold();
            now.WaitsForPerformance = true;
        }
        else if (now.WaitsForPerformance && !_applicationPaused)
        {
            now.WaitsForPerformance = false;
            if (now.IsWanted)
                TogglePlayback();
        }
    }

    private void PauseWithGame(bool on)
    {
        _applicationPaused = on;
        if (now is null)
            return;
        if (on)
        {
            now.ResumesWithGame = IsPlaying && preview is null;
            if (IsPlaying)
                Hold();
            community?.ForgetEnd();
        }
        else
        {
            GoOn();
        }
    }

    private void GoOn()
    {
        if (now is not { ResumesWithGame: true })
            return;
        now.ResumesWithGame = false;
        if (now.IsWanted)
            TogglePlayback();
    }
}
