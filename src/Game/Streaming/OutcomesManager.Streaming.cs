namespace KEL;

/// <summary>What a story takes off the streaming platforms.</summary>
public static partial class OutcomesManager
{
    internal static bool RemoveStreaming(EffectData data)
    {
        if (StoryPlatform() is not { } platform || Context.GetValue<string>("Single") is not { } single)
            return false;
        Db.Execute($"UPDATE Songs SET {platform.Listed} = 0 WHERE Song = ? AND Band = ?", single, GameManager.bandName);
        return true;
    }

    internal static bool RemoveStreamingAll(EffectData data)
    {
        if (StoryPlatform() is not { } platform)
            return false;
        Db.Execute($"UPDATE Songs SET {platform.Listed} = 0 WHERE Band = ?", GameManager.bandName);
        GameManager.RemoveFlag("isStreamingAll");
        return true;
    }

    private static MarketPlatform? StoryPlatform()
    {
        var name = Context.GetValue<string>("Platform");
        return Array.Find(Market.Platforms, platform => platform.Title == name);
    }

    /// <summary>The player can't be banned this way; a real ban is a flag of its own.</summary>
    internal static bool BanPlayer(EffectData data) => true;
}
