namespace KEL;

/// <summary>How the streaming platforms join the game.</summary>
internal sealed class StreamingFeature : Feature
{
    public override void Join()
    {
        OutcomesManager.Add("RemoveStreaming", "Song Taken Off a Platform", OutcomesManager.RemoveStreaming, EffectText.None);
        OutcomesManager.Add("RemoveStreamingAll", "All Songs Taken Off a Platform", OutcomesManager.RemoveStreamingAll);
        OutcomesManager.Add("BanPlayer", "Banned", OutcomesManager.BanPlayer, EffectText.None);
    }
}
