/*
 * Runs the show act by act. Show creates the acts, enters the first and opens the intro or a
 * moment card. A choice on the card passes through ApplyMomentChoice, which settles crowd,
 * momentum and risk and then presents the act beat. ContinueAfterActBeat clears that beat and
 * enters the next act, or ends the show after the last one. The last... fields carry one choice's
 * outcome from ApplyLiveChoiceEffects to the beat, while choiceReceptionDelta and riskDelta add up
 * over the choices for the final result.
 */
namespace KEL;

/// <summary>The run of the show: a decision, what comes of it, the next act.</summary>
public partial class LiveEventViewModel
{
    /// <summary>
    /// However strong multiplier, drift and backfire are, one choice asks the crowd meter for a
    /// change within these bounds.
    /// </summary>
    private const int WorstImpact = -18, BestImpact = 22;

    /// <summary>
    /// Searched from the top for the first From that the crowd reaches, so the rows must run from
    /// high to low: 59.9 misses 60 and lands at 40. Negative infinity catches what is left, so that
    /// First finds a row.
    /// </summary>
    private static readonly (float From, string Headline, string Subtext)[] bands =
    [
        (80, "The crowd goes wild", " turns into a stadium-wide surge."),
        (60, "They love it", " lifts the broadcast and pulls the stadium in."),
        (40, "Solid performance", " steadies the show and keeps the crowd with you."),
        (25, "Mixed reactions", " lands unevenly, but the broadcast stays intact."),
        (float.NegativeInfinity, "Tough crowd", " struggles to connect with the stadium."),
    ];

    /// <summary>
    /// Sums over the choices made so far. riskDelta also feeds the chance of the next backfire.
    /// </summary>
    private int choiceReceptionDelta, riskDelta;
    private int lastChoiceCrowdImpact, lastChoiceRiskDelta, lastRiskBackfire;
    private string? lastEffect;

    public void Show()
    {
        Log.Info("[LiveEventViewModel] Show() called");
        IsPerformanceComplete = false;
        ApplyLiveEventSingingPose();
        CreateActs();
        // Without acts the show isn't marked as started, and neither intro nor card appears.
        if (acts.Count == 0)
            return;
        Enter(0);
        // Set before the intro, because EndOpeningBumper opens the first card only for a show that
        // has started.
        IsPerformanceStarted = true;
        if (!ShowOpeningBumper())
            TryShowMomentCard();
    }

    /// <summary>The show is taken down.</summary>
    public void Hide()
    {
        SoundBridge.StopDavevErizezuvLoop?.Invoke();
        IsPerformanceStarted = IsPerformanceComplete = false;
        // The timers are stopped directly and not through their ending methods, which would open a
        // card or reveal a beat on a show being taken down.
        StopOpeningBumperTimer();
        StopReactionBeatTimer();
        IsBroadcastIntroVisible = false;
        ActiveAnimationPreviewKey = null;
        DropCard();
        acts.Clear();
        CrowdMeter.Reset();
    }

    /// <summary>
    /// The index must lie within acts. It is stored before the notifications, so that the act
    /// number and count are read for the new act.
    /// </summary>
    private void Enter(int index)
    {
        currentActIndex = index;
        CurrentAct = acts[index];
        CurrentAct.IsActive = true;
        OnPropertyChanged(nameof(CurrentActNumber));
        OnPropertyChanged(nameof(ActCountText));
    }

    private void TryShowMomentCard()
    {
        // The act must want input and have at least one moment, of which the first is taken.
        // Otherwise no card opens, and the show waits for ContinueAfterActBeat.
        if (IsBroadcastIntroVisible || CurrentAct is not { RequiresPlayerInput: true, PossibleMoments: [var moment, ..] } act)
            return;
        ActiveMomentCard = MomentCardViewModel.FromDefinition(moment, act.ActType);
        IsMomentCardVisible = true;
        StageStep = "choice";
        PlayActCue(act.ActType);
        Log.Info("[LiveEventViewModel] Showing moment card: " + moment.Title);
    }

    private void ApplyMomentChoice(MomentChoiceOption? choice)
    {
        // A second press, or one that came too late, decides nothing.
        if (choice is null || ActiveMomentCard?.Choices.Contains(choice) != true)
            return;
        Log.Info($"[LiveEventViewModel] Applying choice: {choice.Text} (Crowd: {choice.CrowdReactionImpact}, Momentum: {choice.MomentumImpact}, Risk: {choice.RiskImpact})");
        StopOpeningBumperTimer();
        StopReactionBeatTimer();
        ActiveAnimationPreviewKey = null;
        // Comes before ShowActBeat, which reads the new crowd value, impact, backfire and effect.
        ApplyLiveChoiceEffects(choice);
        DropCard();
        ShowActBeat();
    }

    private void DropCard()
    {
        IsMomentCardVisible = false;
        ActiveMomentCard = null;
    }

    private void ApplyLiveChoiceEffects(MomentChoiceOption choice)
    {
        // A multiplier of 1.5 and a crowd impact of 10 give 15. With drift 2 and backfire 8 the
        // impact below is 15 + 2 - 8 = 9, well within the bounds.
        var expected = Round((CurrentAct?.CrowdImpactMultiplier ?? 1) * choice.CrowdReactionImpact);
        var drift = GetLiveCrowdDrift(CurrentAct);
        // The chance counts the risk of earlier choices, so this has to be asked before riskDelta
        // takes in the present one.
        var backfire = GetLiveRiskBackfire(choice);
        var impact = Math.Clamp(expected + drift - backfire, WorstImpact, BestImpact);
        // Kept from before the change, so that the surge sounds can tell whether a threshold was
        // crossed.
        var before = CrowdMeter.CurrentValue;
        CrowdMeter.ApplyChange(impact, true);
        (lastChoiceCrowdImpact, lastRiskBackfire) = (impact, backfire);
        // A backfire costs momentum too: 8 * 0.35 = 2.8 takes away 3.
        PerformanceMomentum += choice.MomentumImpact - Round(backfire * 0.35);
        // A quarter of the impact actually applied counts toward the reception, so 9 adds 2.
        choiceReceptionDelta += Round(impact * 0.25);
        // A backfire adds a quarter of its size to the risk, and at least 1: 8 adds 2, while 1
        // would round to 0 and still adds 1.
        lastChoiceRiskDelta = choice.RiskImpact + (backfire > 0 ? Math.Max(Round(backfire * 0.25), 1) : 0);
        riskDelta += lastChoiceRiskDelta;
        Log.Info($"[LiveEventViewModel] Choice resolved: baseImpact={expected}, prepDrift={drift}, riskBackfire={backfire}, adjustedImpact={impact}, riskDelta={lastChoiceRiskDelta}.");
        lastEffect = choice.VisualEffect;
        TriggerVisualEffect(choice.VisualEffect);
        TriggerCrowdSurgeVisuals(before, CrowdMeter.CurrentValue);
    }

    /// <summary>What the preparation is worth, unseen, in every act.</summary>
    private int GetLiveCrowdDrift(LiveEventActViewModel? act) => act is null || !IsDavevErizezuvLiveEvent ? 0
        : LiveRisk.Drift(SetlistQuality, HasGuestPerformance ? GuestQuality : null, preparation?.RiskModifier ?? 0, currentActIndex, act.ActType);

    /// <summary>
    /// Shows outside the league carry no backfire. A guest's quality counts only if the guest
    /// performs, and missing preparation adds no risk.
    /// </summary>
    private int GetLiveRiskBackfire(MomentChoiceOption choice) => !IsDavevErizezuvLiveEvent ? 0
        : LiveRisk.Backfire(choice.RiskImpact, LiveRisk.Chance(choice.RiskImpact, SetlistQuality,
            HasGuestPerformance ? GuestQuality : null, preparation?.RiskModifier ?? 0, riskDelta));

    private void ShowActBeat()
    {
        StopReactionBeatTimer();
        // The beat stays hidden while its texts and rows are replaced, and until the reaction has
        // played.
        IsActBeatVisible = false;
        var crowd = CrowdMeter.CurrentValue;
        (_, ActBeatHeadline, var subtext) = bands.First(band => crowd >= band.From);
        ActBeatSubtext = (CurrentAct?.ActTitle ?? "The moment") + subtext + RiskNote();
        var key = GetReactionAnimationPreviewKey(crowd, lastChoiceCrowdImpact);
        // Needs both the reaction chosen for the crowd and the effect stored with the choice.
        StageStep = StepOf(key, lastEffect);
        ActiveAnimationPreviewKey = key;
        PlayReactionAnimationCue(key);
        Log.Info($"[LiveEventViewModel] Act beat: crowd={crowd:F1}, impact={lastChoiceCrowdImpact}, riskDelta={lastChoiceRiskDelta}, backfire={lastRiskBackfire}, animation={key ?? "none"}");
        ActBeatStatPreviews.Clear();
        foreach (var row in IsDavevErizezuvLiveEvent ? HalftimeRows() : GenericRows(crowd))
            ActBeatStatPreviews.Add(row);
        // With no reaction to wait for, the beat shows at once; otherwise RevealActBeat or a skip
        // through GoOn uncovers it.
        if (key is null)
            IsActBeatVisible = true;
        else
            reactionBeat = XamlRoutineRunner.Start(RevealActBeat());
    }

    private string RiskNote() => !IsDavevErizezuvLiveEvent || lastChoiceRiskDelta < 1 ? ""
        : lastRiskBackfire >= 1 ? " The spectacle cost some control and raised broadcast risk."
        : " The crowd popped, but broadcast risk rose.";

    private IEnumerable<StatImpactPreview> HalftimeRows()
    {
        var (crowd, momentum) = ($"{CrowdMeter.CurrentValue:F0}/100", $"{PerformanceMomentum:+#;-#;0}");
        yield return new() { Icon = "\uF0C0", Label = "Crowd", Value = crowd, DisplayText = "Crowd " + crowd, Color = CrowdMeter.MeterColor };
        yield return new()
        {
            Icon = "\uF0E7", Label = "Momentum", Value = momentum, DisplayText = "Momentum " + momentum,
            Color = PerformanceMomentum >= 0 ? Tone.Good : Tone.Bad
        };
        // The third row appears only if the choice raised the risk. It then names the backfire, if
        // there was one, and otherwise the added risk.
        if (lastChoiceRiskDelta < 1)
            yield break;
        yield return lastRiskBackfire >= 1
            ? new()
            {
                Icon = "\uF071", Label = "Backfire", Value = $"-{lastRiskBackfire} Crowd",
                DisplayText = $"Backfire -{lastRiskBackfire} Crowd", Color = Tone.Bad
            }
            : new() { Icon = "\uF071", Label = "Risk", Value = $"+{lastChoiceRiskDelta}", DisplayText = $"Risk +{lastChoiceRiskDelta}", Color = Tone.Waiting };
    }

    private static IEnumerable<StatImpactPreview> GenericRows(float crowd)
    {
        // A tenth of the crowd value: 64 shows +6. A result that rounds to 0 gives no row.
        if (Round(crowd * 0.1) is >= 1 and var popularity)
            yield return new() { Icon = "\uF164", Label = "Popularity", Value = $"+{popularity}", DisplayText = $"+{popularity} Popularity", Color = Tone.Good };
    }

    /// <summary>Also skips an act whose card hasn't been answered.</summary>
    private void ContinueAfterActBeat()
    {
        // Stopped first, so that the wait for the old reaction can't uncover a beat in the next
        // act.
        StopReactionBeatTimer();
        IsActBeatVisible = false;
        ActiveAnimationPreviewKey = null;
        ClearEffects();
        AdvanceToNextAct();
    }

    private void AdvanceToNextAct()
    {
        // Once the show is complete further presses do nothing here, which keeps ShowEnd from
        // running again.
        if (CurrentAct is not { } left || IsPerformanceComplete)
            return;
        Log.Info($"[LiveEventViewModel] AdvanceToNextAct() - Current: {CurrentActNumber}/{TotalActs}");
        DropCard();
        (left.IsActive, left.IsCompleted) = (false, true);
        // The index counts from zero: with five acts, index 4 is the last, as 4 + 1 reaches the
        // count.
        if (currentActIndex + 1 >= acts.Count)
        {
            ShowEnd();
            return;
        }
        SoundBridge.PlayDavevErizezuvCue?.Invoke(DavevErizezuvSoundCue.ReactionLinesSweep);
        Enter(currentActIndex + 1);
        TryShowMomentCard();
    }
}
