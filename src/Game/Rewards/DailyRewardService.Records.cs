/*
 * Holds the shapes of the backend's JSON, the entry kept in the local confirmation queue, and the
 * result of a local payment. Property names serve as the JSON keys, so a renamed property no
 * longer matches its data. Lists are never null, while nested objects stay null when absent and
 * have to be checked. TryPay reads a ClaimResponse and fills a LocalApplyResult.
 */
namespace KEL;

/// <summary>What the backend tells about daily rewards, in its own names. What it leaves out is empty.</summary>
public sealed partial class DailyRewardService
{
    public sealed class StatusResponse
    {
        public string reward_date { get; set; } = "";
        public string next_available_at { get; set; } = "";
        public bool can_claim { get; set; }
        public int streak_day { get; set; }
        /// <summary>
        /// The initialiser covers a missing key and the setter an explicit JSON null, so readers
        /// get a list either way.
        /// </summary>
        public List<RewardItemData> cycle_rewards { get; set => field = value ?? []; } = [];
        public int total_claims { get; set; }

        /// <summary>Today's.</summary>
        public RewardData? reward { get; set; }

        public ClaimData? claim { get; set; }
        public List<MilestoneData> milestones { get; set => field = value ?? []; } = [];
    }

    /// <summary>One day of the cycle.</summary>
    public class RewardItemData
    {
        public string type { get; set; } = "";
        public string item_id { get; set; } = "";

        /// <summary>Before the multiplier.</summary>
        public int base_quantity { get; set; }

        public int quantity { get; set; }
        public int multiplier { get; set; }
        public int cycle_day { get; set; }
    }

    public sealed class RewardData : RewardItemData
    {
        public int streak_day { get; set; }
        public int cycle_length { get; set; }
    }

    public sealed class MilestoneData
    {
        public string milestone_key { get; set; } = "";
        public int required_claims { get; set; }
        public int cash_amount { get; set; }
        public string label { get; set; } = "";
        public int total_claims { get; set; }
        public bool claimed { get; set; }
        public bool can_claim { get; set; }
    }

    /// <summary>
    /// Not sealed, because MilestoneClaimResponse derives from it; that lets TryPay handle both
    /// kinds through the same claim and items.
    /// </summary>
    public class ClaimResponse
    {
        public bool success { get; set; }
        public ClaimData? claim { get; set; }

        /// <summary>What the game has to pay. Some may be missing.</summary>
        public List<PendingItemData?> client_pending_items { get; set => field = value ?? []; } = [];

        public string next_available_at { get; set; } = "";
    }

    public sealed class MilestoneClaimResponse : ClaimResponse
    {
        public MilestoneData? milestone { get; set; }
    }

    public sealed class ClaimData
    {
        /// <summary>
        /// Key for the ledger, the confirm path and the queue; TryPay refuses an answer where it is
        /// empty.
        /// </summary>
        public string id { get; set; } = "";
        public string reward_date { get; set; } = "";
        public string status { get; set; } = "";
        public int streak_day { get; set; }
        public int cycle_day { get; set; }
        public string created_at { get; set; } = "";
    }

    public sealed class PendingItemData
    {
        public string type { get; set; } = "";
        public string item_id { get; set; } = "";
        public int base_quantity { get; set; }
        /// <summary>
        /// The amount that SumCash adds up; base_quantity and multiplier play no part in the
        /// payment.
        /// </summary>
        public int quantity { get; set; }
        public int multiplier { get; set; }
        public string status { get; set; } = "";
    }

    public sealed class ConfirmResponse
    {
        public bool success { get; set; }
        public ConfirmClaimData? claim { get; set; }
    }

    public sealed class ConfirmClaimData
    {
        public string id { get; set; } = "";
        public string reward_date { get; set; } = "";
        public string status { get; set; } = "";
        public int cash_amount { get; set; }
        public string confirmed_at { get; set; } = "";
    }

    /// <summary>A claim that was paid, and of which the backend hasn't heard yet.</summary>
    public sealed class QueuedConfirmData
    {
        public string claim_id { get; set; } = "";
        /// <summary>
        /// The career that was paid, empty if none was running. IsPaidElsewhere compares it with
        /// the running one, which keeps a waiting claim from being paid in a second career.
        /// </summary>
        public string save_id { get; set; } = "";
        public int save_version { get; set; }

        /// <summary>"daily" or "milestone".</summary>
        public string claim_type { get; set; } = "";

        /// <summary>
        /// Null for daily claims. Retry doesn't need it, since it confirms by claim_id.
        /// </summary>
        public string? milestone_key { get; set; }
    }

    /// <summary>
    /// A first payment of 500 gives AppliedNow and 500, a repeat WasAlreadyApplied and 500. A claim
    /// paid in another career gives WasAlreadyApplied and 0. If the payment throws, both flags stay
    /// false though CashAmount is set.
    /// </summary>
    public sealed class LocalApplyResult
    {
        public bool WasAlreadyApplied { get; internal set; }
        public bool AppliedNow { get; internal set; }
        public int CashAmount { get; internal set; }
    }
}
