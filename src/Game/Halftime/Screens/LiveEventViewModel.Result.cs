/*
 * Turns the finished or abandoned show into a rating, a league result and the texts of the final
 * beat. After the last act ShowEnd completes the performance, considers the controversy event,
 * keeps the result and plays the closing sound. Close also serves an early exit: it completes a
 * league show from its present state before the screen goes and then opens a result dialog.
 * isResultApplied lets the result be resolved once, whichever way the show ends. Previews are
 * closed without being resolved.
 */
namespace KEL;

/// <summary>What the show has brought, and the way out of it.</summary>
public partial class LiveEventViewModel
{
    /// <summary>From this reception on the stadium celebrates.</summary>
    internal const int Celebrated = 70;

    /// <summary>Seconds until the grade is seen at the end. Before that a press was meant for the last act.</summary>
    private const double GradeSeen = 2;

    /// <summary>
    /// The first stops a second resolution; the second carries the queued controversy from the end
    /// of the show to Close, which plays its sound.
    /// </summary>
    private bool isResultApplied, hasIncident;
    /// <summary>
    /// Until ShowEnd sets a time the difference in CloseIfSeen is infinite, so closing doesn't have
    /// to wait for a grade that isn't there.
    /// </summary>
    private double endedAt = double.NegativeInfinity;

    /// <summary>What the league, the fans and the services make of the halftime show; none while it runs, or when it couldn't be resolved.</summary>
    public DavevErizezuvFootballGameResult? Result
    {
        get;
        private set
        {
            // IsHalftimeResult is computed from Result, so a change here has to announce it too.
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(IsHalftimeResult));
        }
    }

    public bool IsHalftimeResult => IsPerformanceComplete && Result is not null;
    public bool IsCelebrated => StageStep == "end";

    /// <summary>
    /// The first bound reached decides, without rounding: 89.9 is still "A".
    /// </summary>
    internal static string GetGradeForRating(float rating) => rating switch { >= 90 => "A+", >= 80 => "A", >= 70 => "B", >= 60 => "C", >= 50 => "D", _ => "F" };

    /// <summary>
    /// Tested from top to bottom, so strong momentum outweighs a cold crowd: -12 with momentum 20
    /// gives the line about extra momentum, while -12 with momentum 5 gives the cold spots.
    /// </summary>
    internal static string BuildDavevErizezuvBroadcastSummary(int crowdDelta, int momentumDelta) =>
        crowdDelta > 24 ? "The live broadcast built into a visible stadium surge."
        : crowdDelta >= 10 || momentumDelta >= 20 ? "The live broadcast gave the performance extra momentum."
        : crowdDelta < -9 ? "The live broadcast exposed a few cold spots in the stadium reaction."
        : "The live broadcast kept the performance steady from opening shot to finale.";

    private void ShowEnd()
    {
        // Goes first, since it sets Result, which the controversy, the keeping and the closing
        // sound all read.
        CompletePerformance();
        ConsiderPostShowControversyEvent();
        KeepResult();
        // The league's score sets the sound; a generic or unresolved show uses its own rating.
        PlayPerformanceCompleteCue(Result?.ReceptionScore ?? FinalOverallRating);
        IsActBeatVisible = true;
        // Starts the short wait during which CloseIfSeen ignores a press.
        endedAt = FrameClock.Real;
    }

    private void CloseIfSeen()
    {
        if (FrameClock.Real - endedAt >= GradeSeen)
            Close();
    }

    private void CompletePerformance()
    {
        Log.Info("[LiveEventViewModel] Performance complete!");
        // The mean of crowd and momentum, held to 0 to 100: 84 and 36 give 60, which is a "C" with
        // 30 popularity, 18 prestige and 9,000,000 streams. A resolved league result replaces
        // these figures.
        FinalOverallRating = Math.Clamp((CrowdMeter.CurrentValue + PerformanceMomentum) * 0.5f, 0, 100);
        (PopularityGained, PublicPrestigeGained, StreamsGained) =
            (Round(FinalOverallRating * 0.5), Round(FinalOverallRating * 0.3), (long)(FinalOverallRating * 150_000));
        PerformanceGrade = GetGradeForRating(FinalOverallRating);
        Log.Info($"[LiveEventViewModel] Final Rating: {FinalOverallRating:F1} ({PerformanceGrade})");
        // The rows of the last act's beat go, so that the final ones stand alone.
        ActBeatStatPreviews.Clear();
        if (IsDavevErizezuvLiveEvent)
            CompleteHalftime();
        else
            CompleteGeneric();
        Log.Info($"[LiveEventViewModel] Popularity: +{PopularityGained}, Prestige: +{PublicPrestigeGained}, Streams: +{StreamsGained:N0}");
        // Set after Result and the gains are in place, so that whoever sees a completed show finds
        // them ready.
        IsPerformanceComplete = true;
    }

    /// <summary>The show is resolved with its last act, so that the player sees what really came of it.</summary>
    private void CompleteHalftime()
    {
        // Chooses between the two closing texts and has no part in the result itself. Choices
        // worth 3, a crowd of 40 and momentum of 20 make 3 - 2 + 3 = 4, a lift.
        var lift = choiceReceptionDelta + Round((CrowdMeter.CurrentValue - 50) * 0.2) + Round(PerformanceMomentum * 0.15);
        ActBeatHeadline = "HALFTIME BROADCAST COMPLETE";
        ActBeatSubtext = lift < 0 ? "The live sequence exposed some rough broadcast moments." : "The live sequence gave the NPL performance extra lift.";
        Result = ApplyResultsToPlayer();
        // No result counts as a quiet end.
        StageStep = Result is { ReceptionScore: >= Celebrated } ? "end" : "quietEnd";
        // An unresolved show keeps the grade and gains from its own rating and gets no rows.
        if (Result is not { } result)
            return;
        (PerformanceGrade, PopularityGained, PublicPrestigeGained, StreamsGained) = (result.Grade, result.PopularityGain, 0, result.StreamsBoost);
        Add("\uF0C0", "Reception", $"{result.ReceptionScore}/100", Tone.Text);
        if (GameManagerAdvancedSettings.IsPrestigeHypeEnabled)
            Add("\uF7E4", "Hype", Signed(result.HypeGain), ColorOf(result.HypeGain));
        Add("\uF005", "USA popularity", Signed(result.PopularityGain), ColorOf(result.PopularityGain));
        Add("\uF2B5", "NPL relationship", Signed(result.NplRelationshipGain), ColorOf(result.NplRelationshipGain));
        // Splits at the first space: "+5% streams" becomes the label "Streams" with the value
        // "+5%". Without a space there is no row, and a leading minus sign makes it red.
        if (result.StreamsText?.Split(' ', 2) is [var share, var streams])
            Add("\uF025", char.ToUpperInvariant(streams[0]) + streams[1..], share, share[0] == '-' ? Tone.Bad : Tone.Good);

        void Add(string icon, string label, string value, string color) =>
            ActBeatStatPreviews.Add(new() { Icon = icon, Label = label, Value = value, DisplayText = $"{label} {value}", Color = color });
    }

    private void CompleteGeneric()
    {
        (ActBeatHeadline, ActBeatSubtext) = ("PERFORMANCE COMPLETE!", "Grade: " + PerformanceGrade);
        StageStep = FinalOverallRating >= Celebrated ? "end" : "quietEnd";
        ActBeatStatPreviews.Add(new() { Icon = "\uF164", DisplayText = $"+{PopularityGained} Popularity", Color = Tone.Good });
        ActBeatStatPreviews.Add(new() { Icon = "\uF005", DisplayText = $"+{PublicPrestigeGained} Prestige", Color = Tone.Gold });
        ActBeatStatPreviews.Add(new() { Icon = "\uF001", DisplayText = $"+{StreamsGained:N0} Streams", Color = Tone.Plain });
    }

    /// <summary>Once a show; afterwards, and for a show that isn't the league's, none.</summary>
    private DavevErizezuvFootballGameResult? ApplyResultsToPlayer()
    {
        if (isResultApplied)
            return null;
        // Marked before the attempt, so a show that couldn't be resolved isn't tried again.
        isResultApplied = true;
        if (!IsDavevErizezuvLiveEvent)
        {
            Log.Info($"[LiveEventViewModel] Applying results - Pop: +{PopularityGained}, Prestige: +{PublicPrestigeGained}");
            return null;
        }
        var result = HeadlineShow.Complete(eventId, BuildDavevErizezuvLiveEventModifiers());
        if (result is null)
            Log.Warn($"[LiveEventViewModel] NPL Live Event could not resolve final result for prep={eventId}.");
        return result;
    }

    private DavevErizezuvFootballGameLiveEventModifiers BuildDavevErizezuvLiveEventModifiers()
    {
        // The crowd is measured from the middle of the meter: 76 is sent as +26 and described as a
        // surge.
        var (crowd, momentum) = (Round(CrowdMeter.CurrentValue - 50), Round(PerformanceMomentum));
        // The sums over the choices are held within limits here, while crowd and momentum go in as
        // they are.
        return new()
        {
            PreparationID = eventId, CrowdDelta = crowd, MomentumDelta = momentum, ChoiceReceptionDelta = Math.Clamp(choiceReceptionDelta, -8, 12),
            ControversyRiskDelta = Math.Clamp(riskDelta, -8, 18), BroadcastSummary = BuildDavevErizezuvBroadcastSummary(crowd, momentum),
        };
    }

    /// <summary>A halftime show that is left before its last act counts as far as it went. A card tells what came of it, as the show's own end was never seen.</summary>
    private void Close()
    {
        Log.Info("[LiveEventViewModel] Close() called");
        SoundBridge.StopDavevErizezuvLoop?.Invoke();
        // Must be read before CompletePerformance, which marks the show complete and would make an
        // early exit look like a finished one.
        var isEarly = IsDavevErizezuvLiveEvent && !IsBroadcastIntroPreview && !IsPerformanceComplete;
        if (isEarly)
        {
            Log.Info("[LiveEventViewModel] NPL Live Event closed before final act; resolving with current broadcast state.");
            CompletePerformance();
            KeepResult();
        }
        // CompleteGeneric only shows its figures, so a finished generic show is applied here. One
        // that is left before its end isn't.
        if (IsPerformanceComplete && !IsDavevErizezuvLiveEvent)
            ApplyResultsToPlayer();
        // The second half begins.
        if (IsDavevErizezuvLiveEvent && !IsBroadcastIntroPreview)
            SoundBridge.PlayDavevErizezuvCue?.Invoke(DavevErizezuvSoundCue.RefereeWhistle);
        // Taken before the screen is hidden, so the dialog doesn't depend on the state left
        // behind.
        var result = Result;
        main?.HideLiveEvent();
        // After a regular end the player has already seen the result, so only the sound of a
        // queued incident may follow.
        if (!isEarly)
        {
            if (hasIncident)
                SoundBridge.PlayDavevErizezuvCue?.Invoke(DavevErizezuvSoundCue.PostShowControversyCrowd);
            return;
        }
        Log.Info("[LiveEventViewModel] NPL Live Event was closed early; post-show controversy card skipped and game returned to normal.");
        if (result is not null && main is not null)
            XamlManager.ShowDavevErizezuvResultDialog(result);
    }

    /// <summary>The card waits until the show is closed.</summary>
    private void ConsiderPostShowControversyEvent()
    {
        // Without a resolved result there was no controversy roll to act on.
        if (Result is not { } result)
            return;
        Log.Info($"[LiveEventViewModel] NPL Live Event result saved for prep={eventId}; controversy={result.ControversyTriggered}, risk={result.ControversyRisk}/100, guest='{GuestArtistName}'.");
        if (result.ControversyTriggered)
            hasIncident = DavevErizezuvControversyEvents.QueuePostShowIncidentEvent(GuestArtistName, false);
        else
            Log.Info("[LiveEventViewModel] Post-show controversy TempEvent skipped because final controversy roll did not trigger.");
    }

    /// <summary>What the player reads now has happened: whoever closes the game here doesn't play the show again.</summary>
    private void KeepResult()
    {
        if (Result is not null)
            TurnNews.Decide(TurnNews.Current);
    }

    private void AskToLeave()
    {
        // During the intro, leaving means skipping it: GoOn starts the show, or closes the screen
        // if this is a preview.
        if (IsBroadcastIntroVisible)
            GoOn();
        else if (IsPerformanceComplete || !IsDavevErizezuvLiveEvent || IsBroadcastIntroPreview || main is null)
            Close();
        else
            Shell.Question("Leave the stage?", "The show ends here. Only what you've played so far counts.", "Leave", "Keep playing", Close, isLoss: true);
    }

    /// <summary>
    /// Three forms for above, below and exactly zero: 5 gives "+5", -3 gives "-3" and 0 gives "0".
    /// </summary>
    private static string Signed(int gain) => $"{gain:+#;-#;0}";
    private static string ColorOf(long gain) => gain switch { > 0 => Tone.Good, < 0 => Tone.Bad, _ => Tone.Quiet };
}
