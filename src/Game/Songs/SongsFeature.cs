namespace KEL;

/// <summary>How writing, recording and filming join the game.</summary>
internal sealed class SongsFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.Profile, 10, "Songs", "Drafts, recorded and released", "music", XamlManager.NavigateToSongsCatalog);

        OutcomesManager.Add("newSong", "New Song", OutcomesManager.CreateNewSong, EffectText.None);
        OutcomesManager.Add("cancelVideo", "Video Cancelled", OutcomesManager.CancelVideo, EffectText.NameAlone);
        OutcomesManager.Add("delayVideo", "Video Delayed", OutcomesManager.DelayVideoRelease);
        OutcomesManager.Add("studioLost", "Personal Studio Lost", OutcomesManager.HandleStudioLoss, EffectText.NameAlone);
        OutcomesManager.Add("studioPaymentPlan", "Weeks at Half Studio Costs", OutcomesManager.HandleStudioPaymentPlan);
        OutcomesManager.Add("illegalSamplingSettlement", "Settlement Paid", OutcomesManager.HandleIllegalSamplingSettlement);

        ChangeAIName.AddPlaces("Songs", "Band", "Feature1", "Feature2", "Feature3");
        ChangeAIName.AddPlaces("SongsArchive", "Band");
        GameManager.OnLeaveCareer(() => UIMaster.nextSession = null);
    }
}
