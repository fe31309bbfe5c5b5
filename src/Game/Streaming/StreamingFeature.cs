namespace KEL;

/// <summary>How the streaming platforms join the game.</summary>
internal sealed class StreamingFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.Profile, 30, "Streaming", "Who listens, and where", "headphones", Show.ShowStreamingPlatforms);
        HomeScreen.Add(Tab.Profile, 40, "Digital store", "Where your records are sold", "bag-shopping", () => Show.ShowVorirOvavo());

        HomeScreen.Add(Tab.Profile, 35, "DuvAvozi", "Your videos, and who watches them", "circle-play", UIMaster.ShowDuvAvoziModal);

        Invitations.Add(() => UIMaster.IsWrappedAvailable
            ? [new InviteEntryViewModel
            {
                Title = WrappedUI.Name, Subtitle = "Tap to view your Ruveveriv year in review.", InviteType = WrappedUI.Name, InviteCategory = "Wrapped",
                ArtistName = GameManager.bandName, Deadline = "Until the year ends", Opens = _ => Show.ShowWrapped()
            }]
            : []);

        OutcomesManager.Add("RemoveStreaming", "Song Taken Off a Platform", OutcomesManager.RemoveStreaming, EffectText.None);
        OutcomesManager.Add("RemoveStreamingAll", "All Songs Taken Off a Platform", OutcomesManager.RemoveStreamingAll);
        OutcomesManager.Add("BanPlayer", "Banned", OutcomesManager.BanPlayer, EffectText.None);
    }
}
