/*
 * Leads the player through a festival day: a question, a timed wait and a countdown, then the
 * result. All changes of step go through Show, which stops the old timer, refreshes the bindings
 * and starts a new timer if the step has a duration. The last step, the skip command and
 * AnswerItself all end in ShowResults, which has the set calculated and opens the result before
 * this screen closes. The chosen answer changes only the pose, not the outcome.
 */
using System.Collections;

namespace KEL;

/// <summary>What the player says on the morning of the festival, and how they stand there after it. The set goes the same way.</summary>
public sealed record FestivalEventOption(string Text, string Pose);

/// <param name="Seconds">How long it stays by itself; 0 waits for the player.</param>
public sealed record FestivalEventStep(string Title, string Description, float Seconds);

/// <summary>The player's day at a festival in three steps, up to the stage. Then comes the result.</summary>
public sealed class FestivalEventSequenceViewModel : ViewModelBase, IStage
{
    /// <summary>
    /// The reading speed that sets how long a timed step stays, and the number the countdown starts
    /// from.
    /// </summary>
    private const int LettersASecond = 10, CountFrom = 3;

    private readonly FestivalSet set;
    private readonly FestivalEventStep[] steps;
    private Routine? timer;
    private int index;

    /// <summary>
    /// Show isn't called for the first step: it has no duration, so no timer is needed until the
    /// player answers.
    /// </summary>
    public FestivalEventSequenceViewModel(FestivalSet set)
    {
        this.set = set;
        steps =
        [
            new("It's Festival Day!", FestivalNarration.GetFestivalExcitementDescription(set), 0),
            Timed("Getting Ready", FestivalNarration.GetPrePerformanceDescription(set), 4),
            Timed("Show Time!", FestivalNarration.GetCountdownDescription(set, Attributes.GetPublicPrestige()), CountFrom)
        ];
        SelectOptionCommand = new DelegateCommand<FestivalEventOption>(SelectOption);
        NextStepCommand = new DelegateCommand(NextStep);
        // Its condition keeps index from falling below 0, as PreviousStep itself doesn't check.
        PreviousStepCommand = new DelegateCommand(PreviousStep, () => index > 0);
        SkipToResultsCommand = new DelegateCommand(ShowResults);
        SoundBridge.PlayDavevErizezuvLoop?.Invoke(DavevErizezuvSoundCue.ArenaRoarBed);
    }

    public string FestivalName => set.Festival.FestivalName;
    public string SlotName => set.SlotText;
    public string StageColor => set.Slot.StageColor;

    public string Weather => set.Weather;
    public bool IsRaining => Weather == "Rain";
    public bool? IsNight => set.IsNight;

    /// <summary>The player waits behind the curtain, and then walks out to the crowd.</summary>
    public string StageStep => $"{(ShowCountdown ? "show" : "wings")}.{set.View}";

    public IReadOnlyList<FestivalEventOption> Options { get; } =
    [
        new("I'm so excited! This is going to be amazing!", "excited"),
        new("I'm nervous but ready to give my best performance.", "HeadTilt1"),
        new("I was born for this stage. Let's do this!", "handsOnHips"),
        new("Just want to get out there and perform.", "armsCrossed")
    ];

    public FestivalEventStep CurrentStep => steps[index];
    public string StepProgressText => $"Step {index + 1} of {steps.Length}";
    public bool IsAsking => index == 0;
    /// <summary>
    /// The last step is the countdown, whatever the number of steps; a step added after it would
    /// take over that role.
    /// </summary>
    public bool ShowCountdown => index == steps.Length - 1;

    /// <summary>0 while it isn't counted.</summary>
    public int CountdownValue { get; private set => SetProperty(ref field, value); }

    public string Pose { get; private set => SetProperty(ref field, value); } = "breathing";

    public DelegateCommand<FestivalEventOption> SelectOptionCommand { get; }
    public DelegateCommand NextStepCommand { get; }
    public DelegateCommand PreviousStepCommand { get; }
    public DelegateCommand SkipToResultsCommand { get; }

    public override void AnswerItself(Func<int, int> choose) => ShowResults();

    /// <summary>
    /// Stops the timer, so that a step still waiting can't open the result after the screen is
    /// gone, and ends the crowd noise begun in the constructor.
    /// </summary>
    protected override void Dispose(bool disposing)
    {
        timer?.Stop();
        SoundBridge.StopDavevErizezuvLoop?.Invoke();
        base.Dispose(disposing);
    }

    /// <summary>A step that stays for as long as it takes to read it.</summary>
    private static FestivalEventStep Timed(string title, string text, int least) => new(title, text, Math.Max(least, text.Length / LettersASecond));

    private void SelectOption(FestivalEventOption option)
    {
        // The pose stays through the waiting step and is cleared when the countdown begins.
        Pose = option.Pose;
        NextStep();
    }

    private void NextStep()
    {
        if (ShowCountdown)
            ShowResults();
        else
            Show(index + 1);
    }

    private void PreviousStep() => Show(index - 1);

    private void Show(int step)
    {
        // Without this, the timer of the step just left would go on and push the player forward a
        // second time.
        timer?.Stop();
        (index, CountdownValue) = (step, 0);
        // An empty name tells the view that every property may have changed; most here are
        // computed from index and raise nothing themselves.
        OnPropertyChanged("");
        PreviousStepCommand.RaiseCanExecuteChanged();
        if (ShowCountdown)
            Pose = "";
        // A step of 0 seconds starts no timer and waits for a command.
        if (CurrentStep.Seconds > 0)
            timer = XamlRoutineRunner.Start(ShowCountdown ? CountDown() : WaitForNext());
    }

    /// <summary>The game's own clock stands still behind this screen.</summary>
    private IEnumerator WaitForNext()
    {
        yield return Wait.RealSeconds(CurrentStep.Seconds);
        NextStep();
    }

    private IEnumerator CountDown()
    {
        // Time to read comes first and the count takes the last three seconds: a text of 80
        // letters stays for 8, so 5 pass before the 3 appears. Timed gives this step at least
        // CountFrom seconds, so the wait isn't negative.
        yield return Wait.RealSeconds(CurrentStep.Seconds - CountFrom);
        // The loop counts with the property itself, so each number reaches the view as it changes.
        for (CountdownValue = CountFrom; CountdownValue > 0; CountdownValue--)
            yield return Wait.RealSeconds(1);
        ShowResults();
    }

    private void ShowResults()
    {
        // Skipping may happen while a timer runs, which would otherwise bring up the result again.
        timer?.Stop();
        // The result may be null when the player is no longer on the bill, and is passed on as it
        // is. A set already played returns its stored result.
        MainViewModel.ShowFestivalPerformanceResult(FestivalManager.CalculateAndSavePerformanceForInstance(set.Edition.InstanceID), set);
        Shell.Leave(this);
    }
}
