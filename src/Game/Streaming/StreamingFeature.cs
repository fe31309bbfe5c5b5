namespace KEL;

/// <summary>How the streaming platforms join the game.</summary>
internal sealed class StreamingFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.Profile, 30, "Streaming", "Who listens, and where", "headphones", Show.ShowStreamingPlatforms);
        HomeScreen.Add(Tab.Profile, 40, "Digital store", "Where your records are sold", "bag-shopping", () => Show.ShowVorirOvavo());

        OutcomesManager.Add("RemoveStreaming", "Song Taken Off a Platform", OutcomesManager.RemoveStreaming, EffectText.None);
        OutcomesManager.Add("RemoveStreamingAll", "All Songs Taken Off a Platform", OutcomesManager.RemoveStreamingAll);
        OutcomesManager.Add("BanPlayer", "Banned", OutcomesManager.BanPlayer, EffectText.None);
    }
}
