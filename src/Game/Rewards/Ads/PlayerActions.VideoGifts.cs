/*
 * Turns the text of an activities entry into a reward for a watched video: song credits get the
 * first look, then four fixed texts lead to a grant of the hub.
 */
namespace KEL;

public static partial class PlayerActions
{
    private const string Unavailable = "Ad is loading. Try again shortly.";

    /// <summary>Grants what an entry of the activities promises, once its video was watched to the end.</summary>
    public static void ReceiveGift(string gift)
    {
        if (UIMaster.instance is not { } hub || SongCreditRewards.Ensure().HandleGift(gift))
            return;
        Action<bool>? grant = gift switch
        {
            "Watch Ad for $10,000" => hub.Add10K,
            "Watch Ad for $100,000" => hub.Add100K,
            "Watch Ad for Bonus" => hub.AddBonus,
            "Watch Ad for XP" => hub.AddBonusXP,
            _ => null,
        };
        if (grant is null)
            return;
        // This only informs: the call below still runs, and the grant then hears false.
        if (!AdsManager.IsRewardedVideoAvailable)
            UIMaster.ShowPopupNoPause(UIMaster.RewardTitle, Unavailable);
        AdsManager.ShowRewardedVideo(grant);
    }
}
