/*
 * Opens a test halftime show and lights its effects or Lottie animations for a moment. The Test
 * methods choose flags or a key and hand them to one of two play methods, which get the live
 * event, opening one if needed, and start a routine that sets the view model, waits and resets it.
 * effectPulse and previewPulse remember the running routines: a new effect replaces the previous
 * effect and a new animation the previous animation, while one of each can run side by side.
 */
using System.Collections;

namespace KEL;

/// <summary>For whoever works on the halftime show: opens it, and lights its effects for a moment.</summary>
public partial class XamlManager
{
    private const float EffectSeconds = 2.5f;

    private static Routine? effectPulse, previewPulse;

    private static LiveEventViewModel? LiveEvent => MainViewModel?.LiveEvent;

    public static void TestHalftimeLiveEvent() => ShowLiveEvent(0, LiveEventViewModel.Halftime);

    public static void TestDavevErizezuvQuickHeadlinerLiveEvent()
    {
        if (!DavevErizezuvFootballGameManager.QuickStartHeadlinerLiveEventForTesting())
            Log.Warn("[XamlManager] Derid Odudazer quick headliner live-event test failed.");
    }

    /// <summary>
    /// The flags are pyro, lights, confetti and sparks, in that order. Lights are on in all four
    /// tests, and pyro brings sparks along.
    /// </summary>
    public static void TestLiveEventVfxPyroFromInspector() => PlayLiveEventVfxForInspector(true, true, false, true, "pyro");
    public static void TestLiveEventVfxSparksFromInspector() => PlayLiveEventVfxForInspector(false, true, false, true, "sparks");
    public static void TestLiveEventVfxConfettiFromInspector() => PlayLiveEventVfxForInspector(false, true, true, false, "confetti");
    public static void TestLiveEventVfxAllFromInspector() => PlayLiveEventVfxForInspector(true, true, true, true, "all");
    public static void TestLiveEventLottieSparksFromInspector() => PlayLiveEventLottieForInspector("Halftime Sparks", 4.5f);
    public static void TestLiveEventLottieQualityMeterFromInspector() => PlayLiveEventLottieForInspector("Halftime Quality Meter", 4);
    public static void TestLiveEventLottiePelrinTestFromInspector() => PlayLiveEventLottieForInspector("Halftime Pelrin Test", 10.8f);
    public static void TestLiveEventLottieMultiSparklesFromInspector() => PlayLiveEventLottieForInspector("Halftime Multi Sparkles", 3);

    public static void ClearLiveEventVfxFromInspector()
    {
        // Read directly and not through Live, which would open a show only to switch its effects
        // off.
        if (LiveEvent is not { } live)
        {
            Log.Warn("[XamlManager] No active live event found. Nothing to clear.");
            return;
        }
        previewPulse?.Stop();
        SetLiveEventVfx(live, false, false, false, false);
        SetLiveEventLottiePreview(live, null);
        Log.Info("[XamlManager] Cleared live event VFX test flags.");
    }

    public static void PlayLiveEventVfxForInspector(bool pyro, bool lights, bool confetti, bool sparks, string label)
    {
        // Live has already logged the reason when it returns null.
        if (Live($"VFX test '{label}'", "VFX test") is not { } live)
            return;
        // Without this, the delayed reset of the earlier pulse would hit the new one: an effect
        // begun at 0 seconds would darken at 2.5 one that was begun at 1.
        effectPulse?.Stop();
        effectPulse = XamlRoutineRunner.Start(Pulse());

        IEnumerator Pulse()
        {
            Log.Info("[XamlManager] Testing live event VFX: " + label);
            SetLiveEventVfx(live, pyro, lights, confetti, sparks);
            yield return Wait.RealSeconds(EffectSeconds);
            // Uses the captured live, so the view model that was lit is the one reset, even if
            // another show is on screen by then.
            SetLiveEventVfx(live, false, false, false, false);
        }
    }

    public static void PlayLiveEventLottieForInspector(string key, float seconds)
    {
        if (Live($"Lottie preview '{key}'", "Lottie preview") is not { } live)
            return;
        previewPulse?.Stop();
        previewPulse = XamlRoutineRunner.Start(Pulse());

        IEnumerator Pulse()
        {
            Log.Info("[XamlManager] Testing live event Lottie preview: " + key);
            SetLiveEventLottiePreview(live, key);
            // Lengths below one second are raised to 1; 4.5 stays 4.5.
            yield return Wait.RealSeconds(Math.Max(seconds, 1));
            // If another key has been set in the meantime, that preview is left to play.
            if (live.ActiveAnimationPreviewKey == key)
                SetLiveEventLottiePreview(live, null);
        }
    }

    public static void SetLiveEventVfx(LiveEventViewModel? live, bool pyro, bool lights, bool confetti, bool sparks)
    {
        if (live is not null)
            (live.IsPyroActive, live.IsLightBeamsActive, live.IsConfettiActive, live.IsSparksActive) = (pyro, lights, confetti, sparks);
    }

    /// <summary>Plays an animation; the one that is playing begins anew.</summary>
    public static void SetLiveEventLottiePreview(LiveEventViewModel? live, string? key)
    {
        if (live is null)
            return;
        // Passing through null gives the property a real change when the same key is set twice,
        // which is what makes the animation start over.
        if (!string.IsNullOrEmpty(key) && live.ActiveAnimationPreviewKey == key)
            live.ActiveAnimationPreviewKey = null;
        live.ActiveAnimationPreviewKey = key;
    }

    /// <summary>The show on screen; without one a show is opened for the test.</summary>
    private static LiveEventViewModel? Live(string test, string kind)
    {
        if (LiveEvent is null)
        {
            Log.Info($"[XamlManager] No active live event found. Opening test halftime before {kind}.");
            TestHalftimeLiveEvent();
        }
        // Looked up again because opening the test show may have supplied it. If it is still null,
        // the caller gets null and has to stop.
        if (LiveEvent is null)
            Log.Warn($"[XamlManager] Could not start live event {test} because LiveEvent is unavailable.");
        return LiveEvent;
    }
}
