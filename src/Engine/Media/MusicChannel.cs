/*
 * Plays looping music with one AudioSource per track name, made on first use and kept. Change
 * picks the track to be heard and the length of the fade; Frame then calls Step, which moves all
 * volumes towards their aims and pauses tracks that have faded out.
 */
namespace KEL.Engine;

/// <summary>A source for each track, so that any number fade into each other, and each goes on where it was left.</summary>
internal sealed class MusicChannel : SceneComponent
{
    private readonly Dictionary<string, AudioSource> tracks = [];
    private AudioSource? playing;
    private float volume;
    /// <summary>
    /// Seconds for a way from 0 to 1, not for each change: with a fade of 2, going from 0 to 0.5
    /// takes 1 second.
    /// </summary>
    private float fade;

    public AudioSource Effects { get; private set; } = null!;

    public bool Paused
    {
        get;
        set
        {
            field = value;
            // Tracks that have faded out stay paused. The chosen one counts even at volume 0, as
            // Change doesn't start it during a pause.
            foreach (var track in tracks.Values.Where(track => track == playing || track.Volume > 0))
            {
                if (value)
                {
                    track.Pause();
                }
                else
                {
                    track.Resume();
                }
            }
        }
    }

    /// <param name="name">None for silence.</param>
    public void Change(string? name, float seconds, float toVolume, bool anew = false)
    {
        (fade, volume) = (seconds, toVolume);
        var next = name is null ? null : Track(name);
        // What is still heard isn't cut off.
        if (anew && next is { Volume: <= 0 })
        {
            // Puts the position back to 0, so that Resume begins at the start.
            next.Stop();
        }
        playing = next;
        if (!Paused)
        {
            playing?.Resume();
        }
        if (seconds <= 0)
        {
            Step(0);
        }
    }

    protected override void Created() => Effects = Object.Add<AudioSource>();

    protected override void Frame()
    {
        if (!Paused)
        {
            Step(FrameClock.RealDelta);
        }
    }

    private AudioSource? Track(string name)
    {
        if (!tracks.TryGetValue(name, out var track) && Assets.Sound(name) is { } clip)
        {
            // Starts silent, so that Step can fade it in.
            tracks[name] = track = Object.Add<AudioSource>(source => (source.Clip, source.Volume, source.Loop) = (clip, 0, true));
        }
        return track;
    }

    private void Step(float seconds)
    {
        var part = fade > 0 ? seconds / fade : 1;
        foreach (var track in tracks.Values)
        {
            var aim = track == playing ? volume * Sound.MusicShare : 0;
            track.Volume += Math.Clamp(aim - track.Volume, -part, part);
            if (track != playing && track.Volume <= 0)
            {
                // Pause keeps the position for the next time the track is chosen.
                track.Pause();
            }
        }
    }
}
