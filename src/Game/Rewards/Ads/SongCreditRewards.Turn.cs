/*
 * Decides after a turn whether the player is offered a song credit or an ordinary gift, and routes
 * the gift accordingly. BeginTurn puts a choice on the bound account, lets the backend's status
 * and a random draw turn it into a song credit, and saves it; HandleGift and PromptWatch read that
 * choice later, and a confirmed dialog goes on to Watch. These entry points call Bind first, so
 * that they work on the current account. BeginTurn keeps the account and turn number from before
 * its await, because both may have moved on.
 */
namespace KEL;

/// <summary>What is offered after a turn, and the questions about it.</summary>
public sealed partial class SongCreditRewards
{
    /// <summary>A turn is over, and not counted yet. Loaded again, a career finds the offer that it had.</summary>
    public async void BeginTurn()
    {
        Bind();
        // The raised count is a ticket for late answers: a call that took 5 finds 6 once another
        // turn has begun, and leaves the newer choice alone.
        var (owner, turn) = (account, ++account.Turns);
        // Clears what an overtaken call leaves set, since that call returns early.
        owner.IsSelecting = false;
        var key = $"{Attributes.gameID}|{AchievementManager.playerStats.TurnsTaken}";
        if (LoadChoice() is { } stored && stored.turn == key)
        {
            owner.Choice = stored;
            Tell();
            return;
        }
        // XP or bonus is drawn before the backend is asked, so an ordinary gift exists whatever
        // the answer.
        var choice = owner.Choice = new() { turn = key, xp = Rand.Int(1, 3) == 1 };
        if (Obstacle is { } obstacle)
        {
            Trace("selection=normal reason=" + obstacle);
        }
        else
        {
            owner.IsSelecting = true;
            Tell();
            try
            {
                var status = await GetStatus(owner);
                if (owner.Turns != turn)
                    return;
                AcceptStatus(owner, status);
                owner.Message = Availability(status);
                // Recovery is read after AcceptStatus, which may just have adopted a pending
                // session. With a probability of 0.25, a draw of 0.1 offers the credit and 0.6
                // doesn't.
                choice.songCredit = IsValidOffer(status) && owner.Recovery is null && Rand.Real(0, 1) < FeatureFlags.SongCreditRewardOfferProbability;
                if (choice.songCredit)
                    AdsManager.LoadSongCreditAd(Unit);
            }
            catch (Exception failure)
            {
                if (!owner.IsCurrent || owner.Turns != turn)
                    return;
                Trace("selection=normal reason=" + failure.Message);
                owner.Message = "Song Credit offers couldn't be checked. Your normal reward is available.";
            }
            owner.IsSelecting = false;
        }
        // An offer that can't be remembered could be taken twice.
        if (!TrySaveChoice())
            choice.songCredit = false;
        Tell();
        if (owner.Recovery is not null)
            Follow();
    }

    /// <summary>Takes over the gifts that the offer stands for.</summary>
    /// <returns>Whether the gift is settled here.</returns>
    public bool HandleGift(string description)
    {
        Bind();
        if (description is not (ForXp or ForBonus))
            return false;
        // Reports the gift as settled, so that it isn't granted while a choice or video is under
        // way.
        if (SelectingOrShowing)
            return true;
        if (IsSongCreditOffer)
            PromptWatch();
        return IsSongCreditOffer;
    }

    /// <summary>Shows the offer, unless it is used or under way.</summary>
    public void PromptWatch()
    {
        Bind();
        if (account.Choice is not { songCredit: true, consumed: false } || Busy || account.IsChecking)
            return;
        // The dialog can outlive these values; its button does nothing once account, turn or offer
        // text differs.
        var (owner, turn, terms) = (account, account.Turns, OfferText);
        XamlManager.MainViewModel?.ShowSongCreditRewardDialog(terms, DetailText, () =>
        {
            if (owner == account && owner.IsCurrent && owner.Turns == turn && OfferText == terms)
                Watch();
        });
    }

    /// <summary>Why no credit can be offered now; none when it can.</summary>
    private string? Obstacle =>
        !IsTelephone ? "device_required"
        : !FeatureFlags.IsInitialized ? "remote_config_pending"
        : FeatureFlags.SongCreditRewardOfferProbability <= 0 ? "probability_disabled"
        : account.Uid is null ? "signed_out"
        : !AdsManager.IsSongCreditUnit(Unit) ? "rewarded_unit_unavailable"
        : account.Recovery is not null ? "pending_verification"
        : account.HasUnreadableRecovery ? "recovery_unreadable"
        : account.IsWatching ? "busy"
        : null;

    /// <summary>
    /// Progress of 2 out of 3 passes, 3 out of 3 doesn't; a null status fails the pattern.
    /// </summary>
    private static bool IsValidOffer(SongCreditRewardStatus status) =>
        status is { enabled: true, eligible: true, ads_per_credit: > 0, progress_ads: >= 0 } && status.progress_ads < status.ads_per_credit;

    private static string Availability(SongCreditRewardStatus status) =>
        status.eligible ? "Song Credit progress offers may appear after a turn."
        : status.reason_code == "" ? "Song Credit ad offers unavailable."
        : $"Song Credit ad offers unavailable: {status.reason_code.Replace('_', ' ').ToLowerInvariant()}.";

    private static void Trace(string text) => Log.Info("[SongCreditRewards] " + text);
}
