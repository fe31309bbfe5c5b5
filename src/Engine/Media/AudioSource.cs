namespace KEL.Engine;

/// <summary>One clip and single shots on top. The clip plays out in time also where nothing sounds.</summary>
public sealed class AudioSource : SceneComponent
{
    private sealed record Shot(IVoice? Voice, double End, float Volume);

    private readonly List<Shot> shots = [];
    private IVoice? voice;
    private bool isRunning;
    private double begun;
    private float from;

    public AudioClip? Clip
    {
        get => field.OrNone();
        set
        {
            if (field != value)
            {
                StopClip();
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

    /// <summary>Turns false at the natural end of the clip and of all that plays on top.</summary>
    public bool IsPlaying => PlaysClip || shots.Exists(static shot => shot.End > FrameClock.RealNow);

    /// <summary>The position in seconds, on real time.</summary>
    public float Time
    {
        get => !isRunning ? from : !PlaysClip ? 0 : Loop ? Reached % Math.Max(Clip!.Length, 0.001f) : Reached;
        set
        {
            var wasPlaying = PlaysClip;
            Silence();
            from = Math.Clamp(value, 0, Clip?.Length ?? 0);
            if (wasPlaying)
                Begin();
        }
    }

    private bool PlaysClip => isRunning && Clip is { } clip && (Loop || Reached < clip.Length);

    private float Loudness => Mute ? 0 : Volume * Sound.Volume;

    private float Reached => from + (float)(FrameClock.RealNow - begun);

    /// <summary>From the position set before; a clip that plays already starts anew.</summary>
    public void Play()
    {
        if (PlaysClip)
            StopClip();
        Resume();
    }

    /// <summary>Plays on top of the clip, to its end.</summary>
    public void PlayOnce(AudioClip clip, float volume = 1, float speed = 1) =>
        shots.Add(new Shot(Machine.Sound?.Play(clip, 0, false, Loudness * volume, speed), FrameClock.RealNow + clip.Length / speed, volume));

    public void Pause()
    {
        var held = Time;
        Silence();
        from = held;
    }

    /// <summary>Goes on where <see cref="Pause"/> held it.</summary>
    public void Resume()
    {
        if (!PlaysClip && Clip is not null)
        {
            Silence();
            Begin();
        }
    }

    public void Stop()
    {
        StopClip();
        shots.ForEach(static shot => shot.Voice?.Dispose());
        shots.Clear();
    }

    protected override void Frame()
    {
        if (isRunning && !PlaysClip)
            StopClip();
        foreach (var shot in shots.Where(static shot => shot.End <= FrameClock.RealNow).ToArray())
        {
            shot.Voice?.Dispose();
            shots.Remove(shot);
        }
        SetVolumes();
    }

    protected override void Disabling() => Stop();

    private void StopClip()
    {
        Silence();
        from = 0;
    }

    private void Begin()
    {
        begun = FrameClock.RealNow;
        isRunning = true;
        voice = Machine.Sound?.Play(Clip!, from, Loop, Loudness);
    }

    private void Silence()
    {
        if (isRunning && !PlaysClip)
            from = 0;
        isRunning = false;
        voice?.Dispose();
        voice = null;
    }

    private void SetVolumes()
    {
        var volume = Loudness;
        voice?.Volume = volume;
        foreach (var shot in shots)
            shot.Voice?.Volume = volume * shot.Volume;
    }
}
