namespace KEL;

/// <summary>Videos that pay for a service. A desktop shows none, so that everybody gets the service as it is.</summary>
public static class AdsManager
{
    /// <param name="onComplete">Hears whether the player may go on.</param>
    public static void ShowRewardedInterstitial(Action<bool> onComplete) => onComplete(true);
}
