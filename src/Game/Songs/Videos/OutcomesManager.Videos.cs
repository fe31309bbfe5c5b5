namespace KEL;

/// <summary>What a story does to a video that is being shot.</summary>
public static partial class OutcomesManager
{
    internal const string CancelledShoot = "Cancelled Shoot", DelayedShoot = "Video Delayed";

    /// <summary>The shoot that is going on; none once it is over.</summary>
    private static Item? Shoot =>
        GameManager.currentState == GameManager.State.Loading && GameManager._Item is { ItemTag: "Music Video" or DelayedShoot } item ? item : null;

    /// <summary>The week goes by without a video.</summary>
    internal static bool CancelVideo(EffectData data)
    {
        if (Shoot is not { } item)
            return false;
        item.ItemTag = CancelledShoot;
        UIMaster.SetStatus("Video Shoot Cancelled...");
        return true;
    }

    /// <summary>The video is finished so many days later. Where a tour or a camp begins by then it has to be done in time.</summary>
    internal static bool DelayVideoRelease(EffectData data)
    {
        if (Shoot is not { } item || Item.NextFreeMonday is var monday && Promises.Obstacle(monday, monday.AddDays(data.value - 1)) is not null)
            return false;
        item.ItemTag = DelayedShoot;
        item.IncreaseDaysToIncrease(data.value);
        GameManager.finalEventDay += data.value;
        UIMaster.SetStatus($"Video Shoot Delayed by {data.value} days...");
        return true;
    }
}
