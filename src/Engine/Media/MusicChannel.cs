namespace KEL.Engine;

/// <summary>Two sources that take turns, so that tracks can fade into each other.</summary>
internal sealed class MusicChannel : SceneComponent
{
    private AudioSource playing = null!;
    private AudioSource leaving = null!;
    private float volume;
    private float fade;

    public AudioSource Effects { get; private set; } = null!;

    public bool Paused
    {
        get;
        set
        {
            field = value;
            foreach (var source in (AudioSource[])[playing, leaving])
            {
                if (value)
                {
                    source.Pause();
                }
                else
                {
                    source.Resume();
                }
            }
        }
    }

    public void Change(AudioClip? clip, float seconds, float toVolume)
    {
        fade = seconds;
        volume = toVolume;
        if (clip is not null && playing.Clip == clip)
        {
            return;
        }
        (playing, leaving) = (leaving, playing);
        playing.Clip = clip;
        playing.Volume = 0;
        if (!Paused)
        {
            playing.Play();
        }
        if (seconds <= 0)
        {
            Step(0);
        }
    }

    protected override void Created()
    {
        Effects = Object.Add<AudioSource>();
        playing = Object.Add<AudioSource>(source => source.Loop = true);
        leaving = Object.Add<AudioSource>(source => source.Loop = true);
    }

    protected override void Frame()
    {
        if (!Paused)
        {
            Step(FrameClock.RealDelta);
        }
    }

    private void Step(float seconds)
    {
        float part = fade > 0 ? seconds / fade : 1;
        playing.Volume += Math.Clamp(volume * Sound.MusicShare - playing.Volume, -part, part);
        leaving.Volume -= part;
        if (leaving.Volume <= 0)
        {
            leaving.Clip = null;
        }
    }
}
