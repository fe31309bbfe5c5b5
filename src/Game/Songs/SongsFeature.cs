namespace KEL;

/// <summary>How writing, recording and filming join the game.</summary>
internal sealed class SongsFeature : Feature
{
    public override void Join()
    {
        OutcomesManager.Add("newSong", "New Song", OutcomesManager.CreateNewSong, EffectText.None);
        OutcomesManager.Add("cancelVideo", "Video Cancelled", OutcomesManager.CancelVideo, EffectText.NameAlone);
        OutcomesManager.Add("delayVideo", "Video Delayed", OutcomesManager.DelayVideoRelease);
        OutcomesManager.Add("studioLost", "Personal Studio Lost", OutcomesManager.HandleStudioLoss, EffectText.NameAlone);
        OutcomesManager.Add("studioPaymentPlan", "Weeks at Half Studio Costs", OutcomesManager.HandleStudioPaymentPlan);
        OutcomesManager.Add("illegalSamplingSettlement", "Settlement Paid", OutcomesManager.HandleIllegalSamplingSettlement);

        ChangeAIName.AddPlaces("Songs", "Band", "Feature1", "Feature2", "Feature3");
        ChangeAIName.AddPlaces("SongsArchive", "Band");

        TurnNews.Opens("New Song", entry => UIMaster.ShowNewSongWritten(entry.Title, entry.Text));
        TurnNews.Opens("New Record", _ => ShowRecord());
        TurnNews.Opens("New Collaboration", _ => XamlManager.ShowRecordingResultsFromItem());
        TurnNews.Opens("New Remix", _ =>
        {
            if (PlayerActions.CreateRemixSong() > 0) XamlManager.ShowRemixResultsFromItem();
        });
        TurnNews.Opens("New Remaster", _ =>
        {
            if (PlayerActions.CreateRemasterSong() > 0) XamlManager.ShowRemasterResultsFromItem();
        });
        TurnNews.Opens("New Demo", _ => UIMaster.ShowSubmitDemoSelection());
    }

    private static void ShowRecord()
    {
        if (GameManager.preMenuVariable1 is "Album" or "Deluxe Album" or "EP" or "Single" or "Single from Album" or "Single from EP")
        {
            Log.Info("[Item] Recording complete, part of release - showing release popup");
            UIMaster.ShowPopupRelease();
            return;
        }
        Log.Info("[Item] Recording complete, standalone - processing songs and showing recording mixer");
        PlayerActions.AddSong();
        XamlManager.ShowRecordingMixerFromItem();
    }
}
