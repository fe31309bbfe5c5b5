namespace KEL;

internal sealed class SongsFeature : Feature
{
    public override void Join()
    {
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
