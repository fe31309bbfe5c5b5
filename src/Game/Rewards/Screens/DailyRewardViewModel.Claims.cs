/*
 * Carries out the two kinds of claim, daily reward and milestone, in the same order. The backend
 * grants the claim, the cash is put into the local save, the claim's id is queued, and only then
 * is it confirmed to the backend. If the cash can't be saved, nothing is queued or confirmed. If
 * the confirmation fails, the player still has the cash, so the screen shows success along with a
 * note that it will be synced. The busy flags from the other part of the class keep a second claim
 * from starting meanwhile.
 */
using static KEL.DailyRewardService;

namespace KEL;

/// <summary>Claims: the backend hands a reward over, the career gets it, the backend hears of that.</summary>
public sealed partial class DailyRewardViewModel
{
    private const string LaterText = "Reward saved locally. We'll sync it shortly.";

    internal void ClaimMilestone(DailyRewardMilestoneViewModel row)
    {
        // MustWait is asked last because it shows an error when it answers yes, and a row that
        // can't be claimed anyway should stay silent.
        if (!CanClaimMilestone(row) || MustWait("Milestone error"))
            return;
        (IsClaimingMilestone, row.IsClaiming, HasError, ShowSuccess, StateText) = (true, true, false, false, "Claiming milestone");
        // Kept to compare with the career that is open when the answer comes, so that the cash
        // can't land in a different one.
        var career = RewardCalls.GameId;
        DailyRewardService.Instance.ClaimMilestone(row.MilestoneKey, answer =>
        {
            if (career != RewardCalls.GameId)
                return;
            // result also tells whether this claim had been applied before, which only changes the
            // wording below.
            if (!DailyRewardService.Instance.TryApplyMilestoneCashLocally(answer, out var result, out var error))
            {
                End();
                Fail("Save failed", !string.IsNullOrEmpty(error) ? error : "Milestone claimed, but cash could not be saved locally. Retry before confirming.");
                return;
            }
            var id = answer.claim!.id;
            // Queued before the confirmation is sent, so the id is already on record if that call
            // fails. The key from the answer is preferred, and the row's own is used if that is
            // missing or empty.
            DailyRewardService.Instance.QueueMilestoneConfirm(id, answer.milestone is { milestone_key: { Length: > 0 } key } ? key : row.MilestoneKey);
            DailyRewardService.Instance.ConfirmMilestone(id, _ =>
            {
                End();
                (ShowSuccess, StateText, ErrorText, HasError) = (true, result.WasAlreadyApplied ? "Milestone already added" : "Milestone claimed", "", false);
                // The rows hold the data they were built with, so only a new status can show this
                // milestone as claimed. A failure here is merely logged, as the claim itself went
                // through.
                DailyRewardService.Instance.GetStatus(ApplyStatus,
                    problem => Log.Warn("[DailyRewardViewModel] Status refresh after milestone confirm failed: " + problem));
            }, _ =>
            {
                End();
                // Success and error are shown together on purpose: the cash is in the save, and
                // only the backend hasn't confirmed it.
                ShowSuccess = true;
                Fail("Milestone saved locally", LaterText);
            });
        }, (code, message) =>
        {
            End();
            // Already claimed means that the screen is out of date, so it is loaded again instead
            // of showing an error.
            if (code.Equals("MILESTONE_ALREADY_CLAIMED", StringComparison.OrdinalIgnoreCase))
                RefreshStatus();
            else
                Fail("Milestone error", MapErrorMessage(code, message, "Couldn't claim reward. Check your connection and try again."));
        });

        // Clears the row's flag as well as the screen's; the row's sets the text on its button,
        // the screen's blocks other actions.
        void End() => IsClaimingMilestone = row.IsClaiming = false;
    }

    private void ClaimReward()
    {
        if (!CanClaim || IsBusy || MustWait("Error"))
            return;
        (IsClaiming, HasError, ShowSuccess, StateText) = (true, false, false, "Claiming");
        var career = RewardCalls.GameId;
        DailyRewardService.Instance.Claim(answer =>
        {
            // It belongs to the career that was open: the backend offers it there again.
            if (career != RewardCalls.GameId)
                return;
            if (!DailyRewardService.Instance.TryApplyCashLocally(answer, out var result, out var error))
            {
                IsClaiming = false;
                Fail("Save failed", !string.IsNullOrEmpty(error) ? error : "Reward claimed, but cash could not be saved locally. Retry before confirming.");
                return;
            }
            // From here on it counts, whatever becomes of the game or the network.
            DailyRewardService.Instance.QueueConfirm(answer.claim!.id);
            // Both outcomes count as claimed, because the cash is already in the save by now.
            DailyRewardService.Instance.Confirm(answer.claim.id, _ => ShowClaimed(answer, result, isConfirmed: true),
                _ => ShowClaimed(answer, result, isConfirmed: false));
        }, (code, message) =>
        {
            IsClaiming = false;
            if (code.Equals("ALREADY_CLAIMED_TODAY", StringComparison.OrdinalIgnoreCase))
                RefreshStatus();
            else
                Fail("Error", MapErrorMessage(code, message, "Unable to claim daily reward."));
        });
    }

    /// <summary>
    /// Shows the claimed state at once from the claim's own answer, without waiting for a new
    /// status.
    /// </summary>
    private void ShowClaimed(ClaimResponse answer, LocalApplyResult result, bool isConfirmed)
    {
        (IsClaiming, CanClaim, IsClaimed, Title) = (false, false, true, "Daily Reward Claimed");
        StartCountdown(answer.next_available_at);
        Praise();
        if (isConfirmed)
        {
            DailyRewardService.Instance.GetStatus(status =>
        {
            ApplyStatus(status);
            // Repeated because ApplyStatus has just reset ShowSuccess, the state text and the cash
            // texts.
            Praise();
        }, problem => Log.Warn("[DailyRewardViewModel] Status refresh after confirm failed: " + problem));
        }
        else
        {
            // Comes after Praise and replaces its state text, while ShowSuccess stays on.
            Fail("Saved locally", LaterText);
        }

        void Praise()
        {
            (ShowSuccess, StateText) = (true, result.WasAlreadyApplied ? "Already added to save" : "Claim success");
            SetClaimSuccessCashDisplay(result.CashAmount);
        }
    }

    /// <summary>In the middle of a day the career can't take it.</summary>
    private bool MustWait(string state)
    {
        if (RewardLedger.Obstacle is not { } reason)
            return false;
        Fail(state, reason);
        return true;
    }

    /// <summary>
    /// The code is compared without regard to case. An unknown one shows the backend's message, or
    /// the caller's text in missing if that is empty.
    /// </summary>
    private static string MapErrorMessage(string code, string message, string missing) => code.ToUpperInvariant() switch
    {
        "ALREADY_CLAIMED_TODAY" => "You already claimed today's reward.",
        "MILESTONE_LOCKED" => "Keep claiming daily rewards to unlock this bonus.",
        "MILESTONE_ALREADY_CLAIMED" => "You already claimed this milestone.",
        "RATE_LIMITED" => "Too many attempts. Try again soon.",
        "CONFIRM_FAILED" or "MILESTONE_CONFIRM_FAILED" => LaterText,
        "CLAIM_FAILED" or "MILESTONE_CLAIM_FAILED" => "Couldn't claim reward. Check your connection and try again.",
        _ => message != "" ? message : missing,
    };
}
