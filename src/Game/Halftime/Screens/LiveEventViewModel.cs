using System.Collections.ObjectModel;

namespace KEL;

/// <summary>
/// A live show, played act by act: each act has a moment that asks for a decision, each decision moves the crowd. How the
/// acts are built stands in .Building.cs, how they are played in .Play.cs, what one sees and hears of it in .Staging.cs.
/// </summary>
public partial class LiveEventViewModel : ViewModelBase, IStage
{
    public const string Halftime = "DavevErizezuvFootballGame";
    public const string NplHalftime = "NPLHalftime";
    public const string IntroPreview = "DavevErizezuvBroadcastIntroPreview";

    private readonly MainViewModel? main;
    private readonly int eventId;
    private readonly List<LiveEventActViewModel> acts = [];
    private int currentActIndex;

    public LiveEventViewModel(MainViewModel? main, int eventId, string eventType)
    {
        (this.main, this.eventId, EventType) = (main, eventId, eventType);
        SelectMomentChoiceCommand = new DelegateCommand<MomentChoiceOption?>(ApplyMomentChoice);
        ContinueAfterActBeatCommand = new DelegateCommand(ContinueAfterActBeat);
        CloseCommand = new DelegateCommand(CloseIfSeen);
        LeaveCommand = new DelegateCommand(AskToLeave);
        GoOnCommand = new DelegateCommand(GoOn);
        Log.Info("[LiveEventViewModel] Created for event type: " + eventType);
    }

    public string EventName { get; private set => SetProperty(ref field, value); } = "Big Game Halftime Show";
    public string EventType { get; }
    public string VenueName { get; private set => SetProperty(ref field, value); } = "Stadium";
    public long EstimatedViewership { get; private set => SetProperty(ref field, value); } = 100_000_000;
    public CrowdReactionMeterViewModel CrowdMeter { get; } = new();

    /// <summary>What the decisions so far have built up, without a limit.</summary>
    public float PerformanceMomentum { get; private set => SetProperty(ref field, value); }

    public LiveEventActViewModel? CurrentAct
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            UpdateVisualStateFromAct();
            OnPropertyChanged(nameof(StagePeople));
        }
    }

    public int CurrentActNumber => currentActIndex + 1;
    public int TotalActs => acts.Count;
    public string ActCountText => $"{CurrentActNumber} of {TotalActs}";
    public MomentCardViewModel? ActiveMomentCard { get; private set => SetProperty(ref field, value); }

    public bool IsMomentCardVisible
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            foreach (var name in (string[])[nameof(IsPyroOn), nameof(AreBeamsOn), nameof(IsConfettiOn), nameof(AreSparksOn)])
                OnPropertyChanged(name);
        }
    }

    /// <summary>What a decision has brought, or at the end the whole show.</summary>
    public bool IsActBeatVisible { get; private set => SetProperty(ref field, value); }

    /// <summary>At the end the stadium is seen alone first.</summary>
    public double BeatDelay => IsPerformanceComplete ? 1 : 0;

    public string? ActBeatHeadline { get; private set => SetProperty(ref field, value); }
    public string? ActBeatSubtext { get; private set => SetProperty(ref field, value); }
    public ObservableCollection<StatImpactPreview> ActBeatStatPreviews { get; } = [];

    public bool IsPerformanceStarted
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(IsCrowdGaugeVisible));
        }
    }

    public bool IsPerformanceComplete
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            OnPropertyChanged(nameof(IsCrowdGaugeVisible));
            OnPropertyChanged(nameof(IsHalftimeResult));
            OnPropertyChanged(nameof(BeatDelay));
        }
    }

    public float FinalOverallRating { get; private set => SetProperty(ref field, value); }
    public int PopularityGained { get; private set => SetProperty(ref field, value); }
    public int PublicPrestigeGained { get; private set => SetProperty(ref field, value); }
    public long StreamsGained { get; private set => SetProperty(ref field, value); }
    public string? PerformanceGrade { get; private set => SetProperty(ref field, value); }

    /// <summary>The first of the guests, or none.</summary>
    public string? GuestArtistName { get; internal set => SetProperty(ref field, value); }

    public bool HasGuestPerformance { get; internal set => SetProperty(ref field, value); }

    public DelegateCommand<MomentChoiceOption?> SelectMomentChoiceCommand { get; }
    public DelegateCommand ContinueAfterActBeatCommand { get; }
    public DelegateCommand CloseCommand { get; }

    /// <summary>The way out for the player, who is asked first while the show still runs.</summary>
    public DelegateCommand LeaveCommand { get; }

    /// <summary>Ends what only moves: the broadcast's opening, a reaction.</summary>
    public DelegateCommand GoOnCommand { get; }

    /// <summary>Plays on with choices of its own.</summary>
    public override void AnswerItself(Func<int, int> choose)
    {
        if (IsBroadcastIntroVisible || IsAnimationPreviewActive)
            GoOn();
        else if (ActiveMomentCard is { Choices.Count: > 0 } card)
            ApplyMomentChoice(card.Choices[choose(card.Choices.Count)]);
        else if (IsActBeatVisible && !IsPerformanceComplete)
            ContinueAfterActBeat();
        else
            Close();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            StopOpeningBumperTimer();
            StopReactionBeatTimer();
        }
        base.Dispose(disposing);
    }

    private static int Round(double value) => (int)Math.Round(value);
}
