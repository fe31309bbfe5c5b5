/*
 * Runs one player's daily rewards and milestones in memory. A claim hands out an id and the cash,
 * but Claims and IsTaken change when that id is confirmed, and the status is worked out from these
 * two. Ids of confirmed days and milestones share one set, which is also how a milestone is known
 * to be taken. Begin starts over for another player.
 */
namespace KEL.Backend;

/// <summary>A reward for each day. A claim is answered with the same id until the game has confirmed it.</summary>
public sealed class DailyRewards : RouteGroup
{
    /// <summary>
    /// Cash by day of the cycle, read at Day - 1. Its length is also the length of the cycle.
    /// </summary>
    private static readonly int[] cycle = [1_000, 2_000, 3_000, 4_000, 5_000, 7_500, 25_000];

    private readonly HashSet<string> confirmed = [];
    /// <summary>
    /// The id of a claim that waits for its confirmation; empty when there is none.
    /// </summary>
    private string open = "";
    private int rounds;

    /// <summary>Days on which the player has claimed.</summary>
    public int Claims { get; set; } = 2;

    /// <summary>Today's reward was confirmed.</summary>
    public bool IsTaken { get; set; }

    public IReadOnlyCollection<string> Confirmed => confirmed;

    /// <summary>
    /// Must agree with required_claims of the milestone "three" in Status.
    /// </summary>
    private bool HasWeek => Claims >= 3;

    /// <summary>
    /// Counted from 1. With 2 claims and today's reward open it is 2 % 7 + 1 = 3; after the
    /// confirmation it is 3 % 7 + 0 = 3, so the day stays the same while IsTaken is set.
    /// </summary>
    private int Day => Claims % cycle.Length + (IsTaken ? 0 : 1);

    /// <summary>Another player's first days.</summary>
    public void Begin(int claims)
    {
        // The higher round keeps new ids apart from earlier ones: "day-0-3" becomes "day-1-3" for
        // the same number of claims.
        confirmed.Clear();
        (open, IsTaken, Claims, rounds) = ("", false, claims, rounds + 1);
    }

    protected override void Join()
    {
        On("GET /daily-rewards/status", _ => Status());
        On("POST /daily-rewards/claim", _ =>
        {
            if (IsTaken)
                return Answer.Refuse(409, "ALREADY_CLAIMED_TODAY");
            // A repeated claim finds the id still open and gets it again, so a client that lost
            // the answer can retry.
            if (open == "")
                open = $"day-{rounds}-{Claims + 1}";
            return new
            {
                success = true,
                claim = new { id = open, reward_date = "today", cycle_day = Day },
                client_pending_items = Cash(2 * cycle[Day - 1]),
                next_available_at = Tomorrow
            };
        });
        On("POST /daily-rewards/claims/{id}/confirm", request =>
        {
            // Add is false for an id that was confirmed before, so a repeated confirmation
            // succeeds without counting another day.
            if (confirmed.Add(request.Values["id"]))
                (IsTaken, open, Claims) = (true, "", Claims + 1);
            return new { success = true };
        });
        On("POST /daily-rewards/milestones/{key}/claim", request =>
        {
            var id = Milestone(request.Values["key"]);
            // Asked before the lock, so a milestone that was taken stays "already claimed" even if
            // Claims is set lower.
            if (confirmed.Contains(id))
                return Answer.Refuse(409, "MILESTONE_ALREADY_CLAIMED");
            if (!HasWeek)
                return Answer.Refuse(403, "MILESTONE_LOCKED");
            return new { success = true, claim = new { id }, milestone = new { milestone_key = request.Values["key"] }, client_pending_items = Cash(50_000) };
        });
        On("POST /daily-rewards/milestone-claims/{id}/confirm", request =>
        {
            // Marks the milestone as taken; it doesn't count as a day.
            confirmed.Add(request.Values["id"]);
            return new { success = true };
        });
    }

    /// <summary>
    /// The next midnight in UTC. Reaching it doesn't reset IsTaken; Begin or the setter does.
    /// </summary>
    private static string Tomorrow => DateTime.UtcNow.Date.AddDays(1).ToString("O");

    private string Milestone(string key) => $"milestone-{rounds}-{key}";

    /// <summary>
    /// The first entry is null, so a reader of the list has to step over it to reach the cash.
    /// </summary>
    private static object?[] Cash(int quantity) => [null, new { type = "cash", item_id = "cash", quantity }];

    /// <summary>
    /// Shows today's day with twice its cash, which must match what a claim pays: on day 3 that is
    /// 2 * 3,000 = 6,000. The other days show their plain amount.
    /// </summary>
    private object Status()
    {
        var isWeekTaken = confirmed.Contains(Milestone("three"));
        return new
        {
            can_claim = !IsTaken,
            streak_day = Day,
            next_available_at = Tomorrow,
            total_claims = Claims,
            cycle_rewards = cycle.Select((cash, i) => new
            {
                type = "cash",
                base_quantity = cash,
                quantity = i + 1 == Day ? 2 * cash : cash,
                multiplier = i + 1 == Day ? 2 : 1,
                cycle_day = i + 1
            }),
            reward = new
            {
                type = "cash",
                base_quantity = cycle[Day - 1],
                quantity = 2 * cycle[Day - 1],
                multiplier = 2,
                cycle_day = Day,
                cycle_length = cycle.Length
            },
            milestones = new object[]
            {
                new
                {
                    milestone_key = "three",
                    required_claims = 3,
                    cash_amount = 50_000,
                    label = "",
                    total_claims = Claims,
                    claimed = isWeekTaken,
                    can_claim = HasWeek && !isWeekTaken
                },
                new
                {
                    milestone_key = "month",
                    required_claims = 30,
                    cash_amount = 1_000_000,
                    label = "A whole month",
                    total_claims = Claims,
                    claimed = false,
                    can_claim = false
                },
            },
        };
    }
}
