/*
 * Backs a developers' screen that plays a looping crowd sound as if a performance were running,
 * with fixed song and score values around it. The play, pause and mute commands set properties,
 * and the setters pass the change on to one AudioSource, which itself holds volume and mute.
 * Stopping takes the same path as the end of a video, OnVideoEnded, which also picks a headline.
 * Dispose destroys the scene object that carries the sound.
 */
namespace KEL;

/// <summary>A moment of a performance with all that may lie over it. The crowd is drawn and heard; playing lets the sparks fly, and an effect changes the picture.</summary>
public sealed class TestVideoViewModel : ViewModelBase
{
    private static readonly string[] moments = ["🎤 PERFORMANCE MOMENT", "🌟 CROWD ENERGY", "🎵 LIVE PERFORMANCE", "🔥 STAGE PRESENCE", "⭐ VARNELLE MOMENT"];

    private readonly AudioSource crowd = new SceneObject(nameof(TestVideoViewModel)).Add<AudioSource>();

    /// <summary>
    /// The clip is null when there is no sound manager. Nothing here starts the crowd; it waits for
    /// IsPlaying to become true.
    /// </summary>
    public TestVideoViewModel()
    {
        (crowd.Clip, crowd.Loop, crowd.Volume) = (KELSoundManager.Instance?.Clip(DavevErizezuvSoundCue.ArenaRoarBed), true, 0.7f);
        PlayCommand = new DelegateCommand(() => IsPlaying = true);
        PauseCommand = new DelegateCommand(() => IsPlaying = false);
        StopCommand = new DelegateCommand(OnVideoEnded);
        TogglePlayCommand = new DelegateCommand(() => IsPlaying = !IsPlaying);
        ToggleMuteCommand = new DelegateCommand(() => IsMuted = !IsMuted);
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
    }

    /// <summary>What can be laid over the picture.</summary>
    public IReadOnlyList<string> Effects { get; } =
    [
        "RadialZoomBlur", "ChromaticAberration", "CRTScanlines", "DirectionalBlur", "Duotone", "EdgeGlow", "GlassBlurGradient", "GlitchSlices",
        "HueShift", "Kaleidoscope", "Pixelate", "Posterize", "Tint", "Vignette", "DudoDistortion"
    ];

    public string SelectedEffect { get; set => SetProperty(ref field, value); } = "RadialZoomBlur";

    public bool IsPlaying
    {
        get;
        private set
        {
            // An unchanged value ends here, so pressing play twice does not call Play on the crowd
            // again.
            if (!SetProperty(ref field, value))
                return;
            if (value)
                crowd.Play();
            else
                crowd.Pause();
        }
    }

    public double VideoVolume
    {
        get => crowd.Volume;
        set
        {
            // The source keeps the value, so no second copy can fall out of step. VolumePercentage
            // is derived from it and has to be announced too.
            crowd.Volume = (float)value;
            OnPropertyChanged(nameof(VideoVolume));
            OnPropertyChanged(nameof(VolumePercentage));
        }
    }

    /// <summary>
    /// Rounded, not cut: a volume of 0.456 gives 46.
    /// </summary>
    public int VolumePercentage => (int)MathF.Round(crowd.Volume * 100);

    public bool IsMuted
    {
        get => crowd.Mute;
        set
        {
            crowd.Mute = value;
            OnPropertyChanged(nameof(IsMuted));
        }
    }

    public string PerformanceText { get; private set => SetProperty(ref field, value); } = moments[0];

    public string SongTitle => "Performance Moment";
    public string VenueName => "Neon Arena • Night 2";
    public int Score => 128450;
    public int Combo => 8;
    public string CurrentLyric => "Hold the note and feel the crowd!";
    public string NextLyric => "Hands up • Heartbeat • Let it out";
    public int BPM => 120;

    public DelegateCommand PlayCommand { get; }
    public DelegateCommand PauseCommand { get; }
    public DelegateCommand StopCommand { get; }
    public DelegateCommand TogglePlayCommand { get; }
    public DelegateCommand ToggleMuteCommand { get; }
    public DelegateCommand CloseCommand { get; }

    /// <summary>The next moment has another headline.</summary>
    public void OnVideoEnded()
    {
        // The setter pauses a playing crowd; Stop follows either way, so a crowd that was already
        // paused is stopped too.
        IsPlaying = false;
        crowd.Stop();
        // The pick is not compared with the headline on show, so the same one can come up twice
        // running.
        PerformanceText = moments[Rand.Int(0, moments.Length)];
    }

    protected override void Dispose(bool disposing)
    {
        // The object was made for this view model alone and has to go with it.
        crowd.Object.Destroy();
        base.Dispose(disposing);
    }
}
