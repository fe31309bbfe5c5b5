/*
 * Puts a button in the header that offers a video ad for a reward; each HeaderBar makes its own on
 * the first read. It starts inactive, and Refresh must run for it to appear: that reads
 * AdsManager, GameManager and the current SongCreditRewards, and sets visibility, enabling, icon
 * and text together. A click only passes on to UIMaster.
 */
namespace KEL;

public sealed partial class HeaderBar
{
    /// <summary>What a video brings after this turn.</summary>
    public RewardButton WatchAdForRewardButton => field ??= new(this);
}

/// <summary>Offers one reward a turn for watching a video. It is there only where videos are.</summary>
public sealed class RewardButton : UiButton
{
    public RewardButton(SceneObject header) : base("WatchAdForRewardButton", header)
    {
        Active = false;
        Clicked.Add(() => UIMaster.instance?.WatchAdForReward());
    }

    public string Icon { get; private set => Change(ref field, value); } = "";

    public void Refresh()
    {
        // A used-up choice takes the button away only when it is no song credit; a used song
        // credit keeps it, disabled, so that its outcome can be read.
        Active = AdsManager.IsInitialized && GameManager.adRewardReset < 1 && GameManager.currentState != GameManager.State.Loading
            && SongCreditRewards.Ensure().Choice is not { songCredit: false, consumed: true };
        if (!Active)
            return;
        var offers = SongCreditRewards.Ensure();
        var choice = offers.Choice;
        Enabled = choice is not { consumed: true } && !(offers.IsSongCreditOffer ? offers.Busy : offers.SelectingOrShowing);
        (Icon, Text) = offers.IsSongCreditOffer ? ("circle-play", SongCreditText(offers))
            : choice is { xp: true } ? ("dumbbell", "Watch Ad for XP")
            : ("gift", "Watch Ad for Bonus");
    }

    private static string SongCreditText(SongCreditRewards offers)
    {
        if (offers.Busy)
            return "Verifying song credit";
        if (offers.Choice!.consumed)
            return offers.Status?.status == "credited" ? "Song credit verified" : "Song credit offer used";
        // Progress shows from two ads per credit upwards and is clamped, so 3 of 2 reads 2/2.
        return offers.Status is { ads_per_credit: >= 2 and var all } status
            ? $"Watch ad for song credit {Math.Clamp(status.progress_ads, 0, all)}/{all}" : "Watch ad for song credit";
    }
}
