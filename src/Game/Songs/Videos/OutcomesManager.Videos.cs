namespace KEL;

/// <summary>What a story does to a video that is being shot.</summary>
public static partial class OutcomesManager
{
    internal static bool CancelVideo(EffectData data)
    {
        if (GameManager._Item is not { } item)
            return false;
        item.ItemTag = "Cancelled Shoot";
        UIMaster.SetStatus("Video Shoot Cancelled...");
        return true;
    }

    internal static bool DelayVideoRelease(EffectData data)
    {
        if (GameManager._Item is not { } item)
            return false;
        item.ItemTag = "Video Delayed";
        item.IncreaseDaysToIncrease(data.value);
        UIMaster.SetStatus($"Video Shoot Delayed by {data.value} days...");
        return true;
    }
}
