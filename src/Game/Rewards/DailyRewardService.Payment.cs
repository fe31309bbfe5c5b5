/*
 * Adds claimed cash to the career's money and records it in a ledger under the claim's id, so that
 * repeating a call doesn't pay again. Both public methods go through TryPay with their own ledger,
 * label and extra entry field. True means the claim may be confirmed; false comes with an error
 * text.
 */
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>Pays what was claimed, once for each claim.</summary>
public sealed partial class DailyRewardService
{
    private static readonly RewardLedger days = new("AppliedDailyRewardClaims"), milestones = new("AppliedDailyRewardMilestoneClaims");

    /// <returns>Whether the career has the money, now or from before: then the claim can be confirmed.</returns>
    public bool TryApplyCashLocally(ClaimResponse answer, out LocalApplyResult result, out string? error) =>
        TryPay(days, answer, "Daily Reward", new() { ["reward_date"] = answer.claim?.reward_date ?? "" }, "", out result, out error);

    public bool TryApplyMilestoneCashLocally(MilestoneClaimResponse answer, out LocalApplyResult result, out string? error) => TryPay(milestones,
        answer, "Daily Reward Milestone", new() { ["milestone_key"] = answer.milestone?.milestone_key ?? "" }, "milestone ", out result, out error);

    private static bool TryPay(RewardLedger ledger, ClaimResponse answer, string label,
        JsonObject entry, string kind, out LocalApplyResult result, out string? error)
    {
        (result, error) = (new(), null);
        if (answer.claim is not { id: { Length: > 0 } id })
        {
            error = $"Invalid {kind}claim response.";
            return false;
        }
        // Another career was paid and its confirmation still waits: this reports success without
        // adding money, so CashAmount stays 0.
        if (IsPaidElsewhere(id))
            return result.WasAlreadyApplied = true;
        // The amount in the ledger wins, so a repeat reports what was paid even if the answer no
        // longer lists the items.
        var cash = (int?)ledger.Find(id)?["cash"] ?? SumCash(answer.client_pending_items);
        if (cash < 1)
        {
            error = $"No {kind}cash reward was returned.";
            return false;
        }
        entry["cash"] = result.CashAmount = cash;
        try
        {
            // No manager has a part in it.
            result.AppliedNow = ledger.Pay(id, entry, () => Attributes.AddToMoney(cash, FinanceLabel: label, isShopPurchase: true));
            // False from Pay means it was paid before, which still counts as success.
            result.WasAlreadyApplied = !result.AppliedNow;
            return true;
        }
        catch (Exception failure) when (failure is InvalidOperationException or IOException or DatabaseException)
        {
            Log.Warn($"[DailyRewardService] Claim {id} waits: {failure.Message}");
            error = failure.Message;
            return false;
        }
    }

    /// <summary>
    /// Null items are dropped and negative quantities count as 0: cash 500, cash -50 and an item of
    /// another type with the id "cash" and quantity 200 give 700.
    /// </summary>
    private static int SumCash(IEnumerable<PendingItemData?> items) => items.OfType<PendingItemData>()
        .Where(item => item.type.ToLowerInvariant() is "cash" or "money" || item.item_id.ToLowerInvariant() == "cash")
        .Sum(item => Math.Max(0, item.quantity));
}
