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
        GameManager.OnLeaveCareer(() => (UIMaster.nextSession, UIMaster.currentAI) = (null, ""));

        TurnNews.Opens("New Song", entry => UIMaster.ShowNewSongWritten(entry.Title, entry.Text));
        TurnNews.Opens("New Record", _ => ShowRecord(GameManager._Item?.Session));
        TurnNews.Opens("New Collaboration", _ => XamlManager.ShowRecordingResultsFromItem());
        TurnNews.Opens("New Remix", _ =>
        {
            if (GameManager._Item?.Session?.Remix is { } remix && PlayerActions.CreateRemixSong(remix) > 0) XamlManager.ShowRemixResultsFromItem();
        });
        TurnNews.Opens("New Remaster", _ =>
        {
            if (GameManager._Item?.Session?.Remaster is { } remaster && PlayerActions.CreateRemasterSong(remaster) > 0) XamlManager.ShowRemasterResultsFromItem();
        });
        TurnNews.Opens("New Demo", _ => UIMaster.ShowSubmitDemoSelection());
    }

    private static void ShowRecord(SessionOrder? session)
    {
        if (session is not null && ReleaseOrder.Types.Contains(session.Kind))
        {
            Log.Info("[Item] Recording complete, part of release - showing release popup");
            UIMaster.ShowPopupRelease(ReleaseOrder.Of(session));
            return;
        }
        Log.Info("[Item] Recording complete, standalone - processing songs and showing recording mixer");
        PlayerActions.AddSong();
        XamlManager.ShowRecordingMixerFromItem();
    }
}
