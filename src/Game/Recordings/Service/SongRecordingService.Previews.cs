/*
 * Plays a short window of a recording, either downloaded on demand through Begin or fetched ahead
 * into a prepared object that gives its clip away once. Both ways end in the Start that takes a
 * window, which stores it in preview, mutes the source and fades the sound in. From then on Frame
 * calls KeepToPreview, which holds the sound at the window's end or when it can't be heard.
 * EndPreview clears the window and the fade whenever playback stops, so preview is set only while
 * a window belongs to the player.
 */
using System.Collections;

namespace KEL;

/// <summary>
/// Previews: a few seconds of somebody else's recording, to which the player is asked for an opinion. What isn't really heard
/// doesn't play on.
/// </summary>
public sealed partial class SongRecordingService
{
    /// <summary>
    /// Limits a window together with IsPreview: 10 to 25 seconds passes, 10 to 25.02 doesn't.
    /// </summary>
    private const double LongestPreview = 15.01;
    /// <summary>
    /// How far a clip may fall short of the window's end: for an end at 30, a clip of 29.95 seconds
    /// is accepted and one of 29.8 is refused.
    /// </summary>
    private const double Slack = 0.1;
    private const float FadeSeconds = 0.5f;
    private const float PreviewPatience = 25;
    private const string PreviewText = "Tastemaker preview";

    private Preview? preview;
    private Routine? fade;

    /// <summary>The part of a recording that is heard, in seconds.</summary>
    private sealed record Preview(string Assignment, string Session, double Start, double End);

    /// <summary>A preview's sound, fetched before the player wants it. Whoever asked for it disposes it.</summary>
    public sealed class PreparedTastemakerPreview(string assignment, string session) : IDisposable
    {
        private AudioClip? clip;

        public string Assignment => assignment;
        public string Session => session;
        public bool Ready => !IsCancelled && clip is not null;
        internal bool IsCancelled { get; private set; }
        internal double Length => clip?.Length ?? 0;

        /// <summary>Hands the sound over; it can be taken once.</summary>
        public AudioClip? Take()
        {
            // Taking also cancels: Ready turns false, and a download still under way finds itself
            // unwanted and destroys its clip instead of storing it here.
            var taken = clip;
            (clip, IsCancelled) = (null, true);
            return taken;
        }

        public void Dispose()
        {
            // The download was sent with this object as its owner, so this aborts just that call.
            // A clip that was already taken is no longer here and plays on.
            if (Instance is { } service)
                service.calls.Abort(this);
            Take()?.Destroy();
        }

        internal void Hold(AudioClip sound) => clip = sound;
    }

    /// <summary>A preview is being heard.</summary>
    public bool IsAudibleTastemakerPreview => preview is not null && IsPlaying && TastemakerPlaybackEnvironmentReady && _audio.Volume > 0;

    /// <summary>
    /// Reads preview without a null check, so callers test it first. The source's volume is left
    /// out because a fade begins at zero, which mustn't count as unheard.
    /// </summary>
    private bool TastemakerPlaybackEnvironmentReady =>
        !_applicationPaused && HasFocus && !_audio.Mute && KEL.Engine.Sound.Volume > 0 && PlaybackPosition >= preview!.Start && PlaybackPosition < preview.End;

    /// <param name="end">Up to where the sound must reach, in seconds.</param>
    public PreparedTastemakerPreview PrepareTastemakerPreview(string assignment, string session, double end, string uid, Func<bool> current, Action<bool> done)
    {
        var prepared = new PreparedTastemakerPreview(assignment, session);
        if (Guid.TryParse(assignment, out _) && Guid.TryParse(session, out _) && double.IsFinite(end) && end > 0)
            Run(Prepare(prepared, end, uid, current, done));
        else
            done(false);
        return prepared;
    }

    /// <summary>Plays what was prepared, at once.</summary>
    /// <returns>False when it isn't the sound for this, or not ready; then nothing changes.</returns>
    public bool PlayPreparedTastemakerPreview(PreparedTastemakerPreview? prepared, string assignment,
        string session, string version, double start, double end, string uid, Func<bool> current, string? title)
    {
        if (prepared is not { Ready: true } || prepared.Assignment != assignment || prepared.Session != session || !current() || CurrentUid != uid)
            return false;
        // Take stands last because it empties the prepared object: when an earlier test fails, the
        // clip stays there and can still be played.
        if (!IsPreview(assignment, session, version, start, end) || end > prepared.Length + Slack || prepared.Take() is not { } clip)
            return false;
        StopPlayback();
        // There is nothing to download, so loading is over from the start. Begun stays unset, as
        // the caller learns the outcome from the return value.
        now = new(version, uid, current) { Title = title ?? PreviewText, Subtitle = PreviewText, IsLoading = false };
        Start(clip, new Preview(assignment, session, start, end));
        return true;
    }

    /// <summary>Fetches and plays a preview.</summary>
    public void PlayTastemakerPreview(string assignment, string session, string version, string uid,
        Func<bool> current, Action<bool> done, string? title, double start, double end, string? subtitle)
    {
        if (!IsPreview(assignment, session, version, start, end))
        {
            done(false);
            return;
        }
        var playback = new Playback(version, uid, current) { Title = TitleOf(title), Subtitle = subtitle ?? StudioSubtitle };
        Begin(PreviewUrl(assignment, session), Tell, playback, starts: clip =>
        {
            // Download has handed the clip over by now, so a refused one must be destroyed here.
            // Returning false then leads through Conclude to Tell.
            if (end > clip.Length + Slack)
            {
                clip.Destroy();
                return false;
            }
            Start(clip, new Preview(assignment, session, start, end));
            return true;
        });

        // Whoever invited says what went wrong; nothing of it stays with the player.
        void Tell(bool plays)
        {
            // If something else has begun meanwhile, now is another playback, and stopping here
            // would silence that one.
            if (!plays && now == playback)
                StopPlayback();
            done(plays);
        }
    }

    public bool IsTastemakerPreview(string assignment, string session) =>
        HasPlayback && preview is not null && preview.Assignment == assignment && preview.Session == session;

    public void PauseTastemakerPreview(string assignment, string session)
    {
        if (IsTastemakerPreview(assignment, session))
            Hold();
    }

    private static string PreviewUrl(string assignment, string session) =>
        $"{CloudAuthManager.Address}/zorezoruzi/tastemaker/assignments/{Uri.EscapeDataString(assignment)}/play-sessions/{Uri.EscapeDataString(session)}/audio";

    private static bool IsPreview(string assignment, string session, string version, double start, double end) =>
        Guid.TryParse(assignment, out _) && Guid.TryParse(session, out _) && Guid.TryParse(version, out _) &&
        double.IsFinite(start) && double.IsFinite(end) && start >= 0 && start < end && end - start <= LongestPreview;

    private IEnumerator Prepare(PreparedTastemakerPreview prepared, double end, string uid, Func<bool> current, Action<bool> done)
    {
        AudioClip? clip = null;
        yield return FetchSound(prepared, PreviewUrl(prepared.Assignment, prepared.Session), uid, PreviewPatience, IsWanted, (found, _) => clip = found);
        // Wanted is asked again after the wait, since the user, the screen or the prepared object
        // may have changed while the sound was fetched and decoded.
        if (clip is not null && IsWanted() && clip.Length + Slack >= end)
        {
            prepared.Hold(clip);
            done(true);
            yield break;
        }
        clip?.Destroy();
        done(false);

        bool IsWanted() => !prepared.IsCancelled && CurrentUid == uid && current();
    }

    private void Start(AudioClip clip, Preview window)
    {
        // The window must be set before the inner Start, which looks at preview to decide whether
        // to wait for focus. The volume goes to zero before any sound, and the fade comes last
        // because it needs the current playback.
        preview = window;
        _audio.Volume = 0;
        Start(clip, window.Start);
        fade = Run(FadeIn(now!));
    }

    private IEnumerator FadeIn(Playback playback)
    {
        for (var heard = 0f; heard < FadeSeconds;)
        {
            yield return null;
            if (now != playback)
                yield break;
            // Only time in which the sound plays counts, so a preview held halfway through its
            // fade goes on from the same loudness.
            if (!IsPlaying)
                continue;
            heard += FrameClock.RealDelta;
            var part = Math.Clamp(heard / FadeSeconds, 0, 1);
            // Eases in and out: after 0.125 seconds part is 0.25 and the volume about 0.16, after
            // 0.25 seconds both are 0.5.
            _audio.Volume = part * part * (3 - 2 * part);
        }
        _audio.Volume = 1;
    }

    /// <summary>Holds a preview that nobody hears, and at the end of its part.</summary>
    private void KeepToPreview()
    {
        if (preview is null || now is null || _audio.Clip is null)
            return;
        // WasPlaying still tells of the previous frame, as Frame updates it after this call. It
        // catches a clip that ends slightly before the window does, whose position might never
        // reach End. Hold then marks it as paused, which keeps Frame from calling it finished.
        var hasRunOut = now is { WasPlaying: true, IsPaused: false } && !IsPlaying;
        if (hasRunOut || PlaybackPosition >= preview.End)
        {
            Hold();
            _audio.Time = (float)preview.End;
        }
        else if (IsPlaying && (!TastemakerPlaybackEnvironmentReady || (_audio.Volume <= 0 && fade is not { IsRunning: true })))
        {
            Hold();
        }
    }

    private void EndPreview()
    {
        // A fade left running could still change the volume of the source that the next sound
        // uses.
        fade?.Stop();
        (fade, preview) = (null, null);
    }
}
