namespace KEL.Engine;

/// <summary>One clip and single shots on top. The clip plays out in time also where nothing sounds.</summary>
public sealed class AudioSource : SceneComponent
{
    private sealed record Shot(IVoice Voice, double End, float Volume);

    private readonly List<Shot> shots = [];
    private IVoice? voice;
    private double begun;
    private float held;

    public AudioClip? Clip
    {
        get => field.OrNone();
        set
        {
            if (field != value)
            {
                Stop();
                field = value;
            }
        }
    }

    public float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            SetVolumes();
        }
    } = 1;

    public bool Mute
    {
        get;
        set
        {
            field = value;
            SetVolumes();
        }
    }

    public bool Loop { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The position in seconds, on real time.</summary>
    public float Time
    {
        get
        {
            if (!IsPlaying || Clip is not { Length: > 0 } clip)
            {
                return held;
            }
            float time = held + (float)(FrameClock.RealNow - begun);
            return Loop ? time % clip.Length : Math.Min(time, clip.Length);
        }
        set
        {
            held = Math.Clamp(value, 0, Clip?.Length ?? 0);
            if (IsPlaying)
            {
                Sing();
            }
        }
    }

    /// <summary>From the beginning, or from the position set before.</summary>
    public void Play()
    {
        if (Clip is not { } clip)
        {
            return;
        }
        if (IsPlaying || held >= clip.Length)
        {
            held = 0;
        }
        Sing();
    }

    /// <summary>Plays on top of the clip and can't be stopped by itself.</summary>
    public void PlayOnce(AudioClip clip, float volume = 1)
    {
        if (Machine.Sound?.Play(clip, 0, false) is not { } shot)
        {
            return;
        }
        shots.Add(new Shot(shot, FrameClock.RealNow + clip.Length, volume));
        SetVolumes();
    }

    public void Pause()
    {
        held = Time;
        Silence();
    }

    /// <summary>Goes on where <see cref="Pause"/> held it.</summary>
    public void Resume()
    {
        if (!IsPlaying && held > 0 && Clip is not null)
        {
            Sing();
        }
    }

    public void Stop()
    {
        Silence();
        held = 0;
    }

    protected override void Frame()
    {
        if (IsPlaying && !Loop && (Clip is not { } clip || Time >= clip.Length))
        {
            Stop();
        }
        foreach (var shot in shots.Where(static shot => shot.End <= FrameClock.RealNow).ToArray())
        {
            shot.Voice.Dispose();
            shots.Remove(shot);
        }
    }

    protected override void Disabling()
    {
        Stop();
        shots.ForEach(static shot => shot.Voice.Dispose());
        shots.Clear();
    }

    private void Sing()
    {
        Silence();
        begun = FrameClock.RealNow;
        IsPlaying = true;
        voice = Machine.Sound?.Play(Clip!, held, Loop);
        SetVolumes();
    }

    private void Silence()
    {
        IsPlaying = false;
        voice?.Dispose();
        voice = null;
    }

    private void SetVolumes()
    {
        float volume = Mute ? 0 : Volume;
        voice?.Volume = volume;
        foreach (var shot in shots)
        {
            shot.Voice.Volume = volume * shot.Volume;
        }
    }
}
