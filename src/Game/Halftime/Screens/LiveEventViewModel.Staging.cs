/*
 * Decides how the stage looks and sounds. After a choice, GetReactionAnimationPreviewKey picks a
 * reaction from the crowd and the impact; StepOf turns it into a stage step, and
 * PlayReactionAnimationCue gives it a sound. The reaction plays for a few seconds before
 * FinishReaction uncovers the act beat, and GoOn cuts that wait or the intro short. Computed
 * properties are announced by the setters they depend on. The last reaction and singing pose are
 * static, so that repeats are also avoided from one show to the next.
 */
using System.Collections;

namespace KEL;

/// <summary>What one sees and hears of the show.</summary>
public partial class LiveEventViewModel
{
    /// <summary>
    /// Real seconds that a reaction has the stage to itself, and the crowd value below which the
    /// broadcast glitches whatever the choice brought.
    /// </summary>
    private const float ReactionAnimationPreviewSeconds = 3, BroadcastGlitchCrowdThreshold = 45;
    private const int SingingPoses = 7;
    private const string BroadcastGlitchAnimationKey = "Halftime Broadcast Glitch";

    /// <summary>
    /// CueOf finds a sound by searching these names for fragments, so renaming one can change what
    /// is heard.
    /// </summary>
    public static readonly string[] WarmReactionAnimationKeys =
        ["Halftime Reaction Nice", "Halftime Reaction Great", "Halftime Reaction Yes", "Halftime Reaction Sparkle (2)", "Halftime Reaction Sparkle (3)"];

    /// <summary>
    /// Membership matters beyond the draw: StepOf gives "blaze" to a reaction from this list and
    /// "warm" to others. A name without a known fragment, such as the one with "Savage", gets the
    /// text alert sound.
    /// </summary>
    public static readonly string[] ElectricReactionAnimationKeys =
    [
        "Halftime Reaction Awesome", "Halftime Reaction Bravo", "Halftime Reaction Goal", "Halftime Reaction Superb", "Halftime Reaction Wow",
        "Halftime Reaction Savage", "Halftime Reaction Confetti (1)", "Halftime Reaction Confetti (4)", "Halftime Reaction Confetti (5)",
        "Halftime Reaction Confetti (7)", "Halftime Reaction Paper Confetti", "Halftime Reaction Square Confetti Exploded", "Halftime Reaction Flame"
    ];

    /// <summary>The first fragment that a reaction's name holds decides its sound.</summary>
    private static readonly (string Fragment, string Cue)[] reactionCues =
    [
        ("Square Confetti", DavevErizezuvSoundCue.ReactionSquareConfettiPop), ("Confetti", DavevErizezuvSoundCue.ReactionConfettiPop),
        ("Sparkle (3)", DavevErizezuvSoundCue.ReactionSparklePass), ("Sparkle", DavevErizezuvSoundCue.ReactionSparkle),
        ("Lines", DavevErizezuvSoundCue.ReactionLinesSweep), ("Superb", DavevErizezuvSoundCue.ReactionMagicChime),
        ("Awesome", DavevErizezuvSoundCue.ReactionMagicChime), ("Bravo", DavevErizezuvSoundCue.ReactionMagicChime),
        ("Wow", DavevErizezuvSoundCue.ReactionMagicChime), ("Great", DavevErizezuvSoundCue.ReactionGreat),
        ("Yes", DavevErizezuvSoundCue.ReactionGreat), ("Goal", DavevErizezuvSoundCue.ReactionGreat),
        ("Flame", DavevErizezuvSoundCue.ReactionBrightSwell), ("Nice", DavevErizezuvSoundCue.ReactionSmallPositive),
    ];

    /// <summary>
    /// Shared by the warm and the electric list, since both are drawn through
    /// PickReactionAnimationKey.
    /// </summary>
    private static string? lastReactionAnimationKey;
    private static int lastSingingPose = -1;

    /// <summary>
    /// Set while the act beat waits behind a reaction; GoOn takes a non-null value to mean there is
    /// something to skip.
    /// </summary>
    private Routine? reactionBeat;

    public string CurrentLightingTheme
    {
        get;
        private set
        {
            // The colour follows the theme here, so code that changes the theme needn't set both.
            if (SetProperty(ref field, value))
                CurrentLightingColor = GetColorForLightingTheme(value);
        }
    } = "Opening";

    public string CurrentLightingColor { get; private set => SetProperty(ref field, value); } = "#A855F7";
    public bool IsPyroActive
    {
        get;
        set
        {
            // Views bind to the combined value, which also counts the act's own dressing, so it
            // has to be announced along with the switch. The other three effects work alike.
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(IsPyroOn));
        }
    }
    public bool IsLightBeamsActive
    {
        get;
        set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(AreBeamsOn));
        }
    }
    public bool IsConfettiActive
    {
        get;
        set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(IsConfettiOn));
        }
    }
    public bool IsSparksActive
    {
        get;
        set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(AreSparksOn));
        }
    }

    /// <summary>Each act begins with what it is dressed with.</summary>
    public bool IsPyroOn => IsPyroActive || ActBegins && CurrentAct!.ShowPyro;
    public bool AreBeamsOn => IsLightBeamsActive || ActBegins && CurrentAct!.ShowLightBeams;
    public bool IsConfettiOn => IsConfettiActive || ActBegins && CurrentAct!.ShowConfetti;
    public bool AreSparksOn => IsSparksActive || ActBegins && CurrentAct!.ShowSparks;

    /// <summary>
    /// The null check here is what allows the four properties above to use CurrentAct without one.
    /// Their &amp;&amp; binds tighter than ||, so an active effect shows even when no card is open.
    /// </summary>
    private bool ActBegins => IsMomentCardVisible && CurrentAct is not null;

    /// <summary>The reaction that moves over the stage.</summary>
    public string? ActiveAnimationPreviewKey
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            // A new or cleared reaction begins on the stage; full screen has to be asked for
            // again.
            IsAnimationPreviewFullScreen = false;
            OnPropertyChanged(nameof(IsAnimationPreviewActive));
            OnPropertyChanged(nameof(IsAnimationPreviewStageActive));
        }
    }

    public bool IsAnimationPreviewFullScreen
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            // Full screen takes the reaction off the stage and hides the crowd gauge, so both
            // computed values change with it.
            foreach (var name in (string[])[nameof(IsAnimationPreviewStageActive), nameof(IsCrowdGaugeVisible)])
                OnPropertyChanged(name);
        }
    }

    public bool IsAnimationPreviewActive => !string.IsNullOrWhiteSpace(ActiveAnimationPreviewKey);
    public bool IsAnimationPreviewStageActive => IsAnimationPreviewActive && !IsAnimationPreviewFullScreen;
    /// <summary>
    /// The gauge belongs to the running show: it is gone before the start, after the end, during
    /// the intro and behind a full-screen reaction.
    /// </summary>
    public bool IsCrowdGaugeVisible => IsPerformanceStarted && !IsPerformanceComplete && !IsAnimationPreviewFullScreen && !IsBroadcastIntroVisible;

    /// <summary>How the stadium looks: "choice", "warm", "blaze" ("blaze.pyro" with flames), "cold", "end" or "quietEnd".</summary>
    public string StageStep
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            // StagePeople also depends on currentActIndex. Enter sets that before the step turns
            // back to "choice", so the guest's arrival is read with the new act. If no act is a
            // "GuestMoment", FindIndex gives -1 and a performing guest is there from the start.
            OnPropertyChanged(nameof(StagePeople));
            OnPropertyChanged(nameof(ArtistPose));
            OnPropertyChanged(nameof(IsCelebrated));
        }
    } = "choice";

    /// <summary>While the player decides, the artist sings; a reaction has a pose of its own.</summary>
    public string ArtistPose => StageStep == "choice" ? SingingPose : "";

    /// <summary>How the artist sings tonight.</summary>
    public string SingingPose { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>The guest is there from the guest's act on.</summary>
    public string?[] StagePeople =>
        StadiumStage.People(HasGuestPerformance && currentActIndex >= acts.FindIndex(act => act.ActType == "GuestMoment") ? GuestArtistName : null);

    /// <summary>
    /// The glitch is tested first, so a crowd of 44 glitches even with an impact of 20. A crowd of
    /// 85 is electric with impact 0, and 65 with impact 6 is warm. Null remains for a crowd from 60
    /// to below 82 with an impact of 0 to 4, a result too plain for an animation.
    /// </summary>
    internal static string? GetReactionAnimationPreviewKey(float crowdValue, int adjustedImpact) =>
        ShouldShowBroadcastGlitch(crowdValue, adjustedImpact) ? BroadcastGlitchAnimationKey
        : crowdValue >= 82 || adjustedImpact >= 18 ? PickReactionAnimationKey(ElectricReactionAnimationKeys)
        : adjustedImpact >= 7 || crowdValue >= 60 && adjustedImpact >= 5 ? PickReactionAnimationKey(WarmReactionAnimationKeys)
        : null;

    internal static string? PickReactionAnimationKey(string[]? keys)
    {
        // No list or an empty one gives null, which callers take as no reaction.
        if (keys is not { Length: > 0 })
            return null;
        var index = Rand.Int(0, keys.Length);
        // A repeat moves to the next name, with the last wrapping to the first. A list of one has
        // nothing else to offer and may repeat.
        if (keys.Length > 1 && keys[index] == lastReactionAnimationKey)
            index = (index + 1) % keys.Length;
        return lastReactionAnimationKey = keys[index];
    }

    /// <summary>
    /// Upper and lower case don't matter. The special fragments stand before the general ones:
    /// "Sparkle (3)" finds its own sound before "Sparkle" can match. When nothing matches, the
    /// default tuple has a null Cue and the text alert takes its place.
    /// </summary>
    internal static string CueOf(string reaction) =>
        reactionCues.FirstOrDefault(cue => reaction.Contains(cue.Fragment, StringComparison.OrdinalIgnoreCase)).Cue ?? DavevErizezuvSoundCue.ReactionTextAlert;

    /// <summary>
    /// A weak crowd or a loss is enough alone. A small gain also fails below 60: impact 6 glitches
    /// at 58 but not at 62.
    /// </summary>
    private static bool ShouldShowBroadcastGlitch(float crowdValue, int adjustedImpact) =>
        crowdValue < BroadcastGlitchCrowdThreshold || adjustedImpact < 0 || adjustedImpact < 7 && crowdValue < 60;

    /// <summary>
    /// A null, empty or unknown theme gets the last colour.
    /// </summary>
    private static string GetColorForLightingTheme(string? theme) => theme switch
    {
        "Opening" => "#1E3A8A",
        "Energetic" => "#F59E0B",
        "Intimate" => "#7C3AED",
        "Peak" => "#FFD700",
        "Finale" => "#0EA5E9",
        _ => "#FACC15",
    };

    /// <summary>The crowd decides how much light there is, the choice what else burns.</summary>
    private static string StepOf(string? reaction, string? effect)
    {
        // A glitch leaves the stage cold, whatever effect the choice came with.
        if (reaction == BroadcastGlitchAnimationKey)
            return "cold";
        // No reaction at all counts as warm.
        var step = reaction is not null && ElectricReactionAnimationKeys.Contains(reaction) ? "blaze" : "warm";
        // An electric reaction with "pyro" gives "blaze.pyro". Other effects, "lights" among them,
        // leave the bare step.
        return effect is "sparks" or "confetti" or "pyro" or "all" ? $"{step}.{effect}" : step;
    }

    private void UpdateVisualStateFromAct()
    {
        if (CurrentAct is null)
            return;
        // A missing theme becomes empty text, which leads to the fallback colour.
        CurrentLightingTheme = CurrentAct.LightingTheme ?? "";
        // Effects left on from before would otherwise hide which ones the new act brings itself.
        ClearEffects();
    }

    private void ClearEffects() => IsPyroActive = IsLightBeamsActive = IsConfettiActive = IsSparksActive = false;

    /// <summary>Draws how the artist sings, in another way than in the last show.</summary>
    private void ApplyLiveEventSingingPose()
    {
        var pose = Rand.Int(0, SingingPoses);
        // The last pose drawn again wraps to the first: (6 + 1) % 7 = 0, which is named "singer_1"
        // below because the names count from 1.
        if (pose == lastSingingPose)
            pose = (pose + 1) % SingingPoses;
        lastSingingPose = pose;
        SingingPose = $"singer_{pose + 1}";
        Log.Info($"[LiveEventViewModel] Applied live event singing pose '{SingingPose}' with MicrophoneR and performance mouth active.");
    }

    /// <summary>
    /// Gives the choice its sound at once; its look comes later through StageStep. Case is ignored,
    /// and an unknown or missing effect is silent.
    /// </summary>
    private static void TriggerVisualEffect(string? effect)
    {
        var cue = effect?.ToLowerInvariant() switch
        {
            "lights" or "pyro" => DavevErizezuvSoundCue.ReactionBrightSwell,
            "sparks" => DavevErizezuvSoundCue.ReactionSparkle,
            "confetti" => DavevErizezuvSoundCue.ReactionConfettiPop,
            "all" => DavevErizezuvSoundCue.ReactionMagicChime,
            _ => null,
        };
        if (cue is not null)
            SoundBridge.PlayDavevErizezuvCue?.Invoke(cue);
        // Flames add an explosion to the sound already played, so "pyro" and "all" are heard as
        // two cues.
        if (effect?.ToLowerInvariant() is "pyro" or "all")
            SoundBridge.PlayDavevErizezuvCue?.Invoke(DavevErizezuvSoundCue.PyroExplosion);
    }

    /// <summary>What is heard in the stadium as an act begins.</summary>
    private void PlayActCue(string? actType)
    {
        var cue = actType switch
        {
            "Opening" => DavevErizezuvSoundCue.SportsDrums,
            "GuestMoment" or "SoloSpotlight" => DavevErizezuvSoundCue.CameraShutter,
            "BigMoment" => DavevErizezuvSoundCue.WhooshImpact,
            "Finale" => DavevErizezuvSoundCue.MarchingBand,
            _ => null,
        };
        // Acts of other shows begin without a sound, as do act types not listed above.
        if (IsDavevErizezuvLiveEvent && cue is not null)
            SoundBridge.PlayDavevErizezuvCue?.Invoke(cue);
    }

    private static void TriggerCrowdSurgeVisuals(float previousCrowd, float currentCrowd)
    {
        // Sounds on the way up through a threshold, not while the crowd stays above it. A jump
        // from 70 to 90 crosses both and plays the higher one alone; 86 to 88 plays nothing.
        if (previousCrowd < 85 && currentCrowd >= 85)
            SoundBridge.PlayDavevErizezuvCue?.Invoke(DavevErizezuvSoundCue.ReactionMagicChime);
        else if (previousCrowd < 72 && currentCrowd >= 72)
            SoundBridge.PlayDavevErizezuvCue?.Invoke(DavevErizezuvSoundCue.ReactionGreat);
    }

    private void PlayReactionAnimationCue(string? key)
    {
        if (!IsDavevErizezuvLiveEvent || string.IsNullOrWhiteSpace(key))
            return;
        // A backfire drowns out the reaction's own sound. The value belongs to the choice just
        // applied, so the effects must be settled before this is called.
        SoundBridge.PlayDavevErizezuvCue?.Invoke(lastRiskBackfire >= 1 ? DavevErizezuvSoundCue.ReactionRiskBackfire : CueOf(key));
    }

    /// <summary>The broadcast's own sound, and the stadium's.</summary>
    private static void PlayPerformanceCompleteCue(float score)
    {
        // The arms are tried in order, so the last one is left with scores from 45 to below 70:
        // the same broadcast sound as a poor show, but no answer from the stadium.
        var (cue, stadium) = score switch
        {
            >= 85 => (DavevErizezuvSoundCue.ReactionMagicChime, DavevErizezuvSoundCue.BigCheer),
            >= 70 => (DavevErizezuvSoundCue.ReactionGreat, DavevErizezuvSoundCue.ShortCheer),
            < 45 => (DavevErizezuvSoundCue.ReactionLightNegative, DavevErizezuvSoundCue.BooBacklash),
            _ => (DavevErizezuvSoundCue.ReactionLightNegative, ""),
        };
        SoundBridge.PlayDavevErizezuvCue?.Invoke(cue);
        if (stadium != "")
            SoundBridge.PlayDavevErizezuvCue?.Invoke(stadium);
    }

    private IEnumerator RevealActBeat()
    {
        yield return Wait.RealSeconds(ReactionAnimationPreviewSeconds);
        FinishReaction();
    }

    /// <summary>
    /// Reached from the routine when its time is up, or from GoOn, which stops the routine first.
    /// </summary>
    private void FinishReaction()
    {
        reactionBeat = null;
        // The reaction has to leave the stage before the beat is uncovered, or both would show
        // together.
        ActiveAnimationPreviewKey = null;
        IsActBeatVisible = true;
    }

    private void StopReactionBeatTimer()
    {
        // Safe to call with no reaction running, which lets the other methods stop it without
        // asking. The act beat stays as it was.
        reactionBeat?.Stop();
        reactionBeat = null;
    }

    /// <summary>
    /// Skips what is being waited for and does the same as its timer would. With neither an intro
    /// nor a reaction running, it does nothing.
    /// </summary>
    private void GoOn()
    {
        if (IsBroadcastIntroVisible)
        {
            // Stopped before the ending runs, because EndOpeningBumper drops the handle; a routine
            // left running would end the intro again later.
            StopOpeningBumperTimer();
            EndOpeningBumper();
        }
        else if (reactionBeat is not null)
        {
            StopReactionBeatTimer();
            FinishReaction();
        }
    }
}
