namespace KEL;

/// <summary>The halftime show's pictures: the whole show, each of its effects, each answer of the stadium.</summary>
public sealed class LiveShowTester : DeveloperTool
{
    /// <summary>The answer that is played next, as "Halftime Reaction Wow".</summary>
    public string Reaction { get; set; } = LiveEventViewModel.ElectricReactionAnimationKeys[0];

    public void OpenShow() => XamlManager.TestHalftimeLiveEvent();
    public void OpenPreparedShow() => XamlManager.TestDavevErizezuvQuickHeadlinerLiveEvent();
    public void Pyro() => XamlManager.TestLiveEventVfxPyroFromInspector();
    public void Sparks() => XamlManager.TestLiveEventVfxSparksFromInspector();
    public void Confetti() => XamlManager.TestLiveEventVfxConfettiFromInspector();
    public void AllEffects() => XamlManager.TestLiveEventVfxAllFromInspector();
    public void SparksOverAll() => XamlManager.TestLiveEventLottieSparksFromInspector();
    public void QualityMeter() => XamlManager.TestLiveEventLottieQualityMeterFromInspector();
    public void MultiSparkles() => XamlManager.TestLiveEventLottieMultiSparklesFromInspector();
    public void TestPattern() => XamlManager.TestLiveEventLottiePelrinTestFromInspector();
    public void PlayReaction() => XamlManager.PlayLiveEventLottieForInspector(Reaction, 3);
    public void ClearEffects() => XamlManager.ClearLiveEventVfxFromInspector();
}
