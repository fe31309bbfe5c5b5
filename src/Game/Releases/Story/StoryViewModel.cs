using System.Collections;

namespace KEL;

/// <summary>One thing that a story tells, with the colour of its own.</summary>
public interface IStoryBeat
{
    string Icon { get; }
    string Name { get; }

    /// <summary>The figure that it is about; some have none.</summary>
    string Figure { get; }
    string Fact { get; }
    string Comment { get; }
    string Hue { get; }
}

/// <summary>Tells of a record one thing after another. It goes on by itself, and at once when the player presses; the last one stays until it is closed.</summary>
public abstract class StoryViewModel : ViewModelBase, IFullScreenDialog
{
    private const float ShortestBeat = 0.1f;

    private Routine? playing;
    private int currentBeatIndex;
    private bool hasButtons = true;

    protected StoryViewModel()
    {
        NextCommand = new DelegateCommand(() =>
        {
            if (AdvanceBeat())
                Play();
        });
        PreviousCommand = new DelegateCommand(() =>
        {
            CurrentBeatIndex = Math.Max(currentBeatIndex - 1, 0);
            Play();
        });
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
        ContinueCommand = new DelegateCommand(() => (HasNext ? NextCommand : CloseCommand).Execute());
    }

    public abstract string Heading { get; }
    public abstract string Subheading { get; }

    /// <summary>What the record has achieved, in two or three words; empty where the beats tell it all.</summary>
    public virtual string Badge => "";

    /// <summary>The record whose cover is shown.</summary>
    public Discs Album { get; init; } = new();

    public int Year => GameCalendar.RealYear(Album.yearRelease);
    public abstract IReadOnlyList<IStoryBeat> Story { get; }
    public IStoryBeat? Beat => Story.Count == 0 ? null : Story[currentBeatIndex < Story.Count ? currentBeatIndex : 0];

    public int CurrentBeatIndex
    {
        get => currentBeatIndex;
        set
        {
            if (!SetProperty(ref currentBeatIndex, value))
                return;
            OnPropertyChanged(nameof(Beat));
            OnPropertyChanged(nameof(BeatProgressText));
            OnPropertyChanged(nameof(Parts));
        }
    }

    private bool HasNext => currentBeatIndex + 1 < Story.Count;

    /// <summary>How much of each beat has been seen: 0 or 1.</summary>
    public IReadOnlyList<double> Parts => [.. Story.Select((_, beat) => beat <= currentBeatIndex ? 1.0 : 0)];

    /// <summary>The buttons leave while a picture of the card is taken.</summary>
    public bool HasButtons { get => hasButtons; protected set => SetProperty(ref hasButtons, value); }

    public string BeatProgressText => Story.Count == 0 ? "" : $"{currentBeatIndex + 1} / {Story.Count}";
    public DelegateCommand NextCommand { get; }
    public DelegateCommand PreviousCommand { get; }
    public DelegateCommand CloseCommand { get; }

    /// <summary>Leads through the story, and out of it.</summary>
    public DelegateCommand ContinueCommand { get; }

    /// <summary>The colour of the bars, and of the light on the floor.</summary>
    public virtual string Accent => "#F5F2FA";
    public virtual string Glow => "#FF3D9A";

    /// <summary>How the artist takes it.</summary>
    public virtual string Pose => "cheering";

    /// <summary>How far below its place a beat comes in.</summary>
    public virtual double ComesFrom => 20;

    /// <summary>The share button; null for what can't be shared.</summary>
    public virtual DelegateCommand? Share => null;

    /// <summary>0 leaves all to the player.</summary>
    protected abstract float SecondsOfABeat { get; }

    /// <returns>Whether there was another one.</returns>
    public bool AdvanceBeat()
    {
        if (!HasNext)
            return false;
        CurrentBeatIndex++;
        return true;
    }

    /// <summary>From now on the story goes on by itself; the beat that is shown has its full time.</summary>
    public void Play()
    {
        playing?.Stop();
        if (SecondsOfABeat > 0)
            playing = XamlRoutineRunner.Start(Steps());
    }

    protected override void Dispose(bool disposing)
    {
        playing?.Stop();
        base.Dispose(disposing);
    }

    private IEnumerator Steps()
    {
        do
            yield return Wait.RealSeconds(Math.Max(SecondsOfABeat, ShortestBeat));
        while (AdvanceBeat());
    }
}
