/*
 * Holds the records that carry the backend's answers about challenges, claims, pending rewards and
 * trophies; they have no logic beyond their setters. Response types wrap lists of the matching
 * data types, bundles and pending rewards share RewardItemData, and the three trophy types build
 * on EarnedData. List setters turn null into an empty list, so callers can loop without a check.
 * Members marked nullable stay null when left out, and callers must test them.
 */
using System.Text.Json;

namespace KEL;

/// <summary>What the backend tells about challenges, in its own names. What it leaves out is empty.</summary>
public sealed partial class ChallengeService
{
    public sealed class ChallengesResponse
    {
        /// <summary>
        /// Two cases are covered: the initializer serves an answer without this key, the setter one
        /// that sends null.
        /// </summary>
        public List<ChallengeData> challenges { get; set => field = value ?? []; } = [];
        public int total { get; set; }
        public int limit { get; set; }
        public int offset { get; set; }
        /// <summary>
        /// Taken as sent, not worked out from total, limit and offset.
        /// </summary>
        public bool has_more { get; set; }
    }

    public sealed class ChallengeData
    {
        public string challenge_id { get; set; } = "";
        public string title { get; set; } = "";
        public string description { get; set; } = "";
        public string image_url { get; set; } = "";
        /// <summary>
        /// Times are kept as text and not parsed here, so a reader must expect "" before converting
        /// one.
        /// </summary>
        public string start_at { get; set; } = "";
        public string end_at { get; set; } = "";
        public string reward_bundle_id { get; set; } = "";

        /// <summary>The scope of tasks that name none: "CAREER" or "LEGACY".</summary>
        public string default_scope { get; set; } = "";

        /// <summary>
        /// A flag that is left out reads as false, just like one sent as false.
        /// </summary>
        public bool require_actions_in_window { get; set; }

        /// <summary>"ACTIVE", "UPCOMING", "COMPLETED" or "VAULTED".</summary>
        public string status { get; set; } = "";

        public int version { get; set; }
        public bool is_complete { get; set; }

        /// <summary>Empty while unclaimed.</summary>
        public string claimed_at { get; set; } = "";

        public List<ChallengeTaskData> tasks { get; set => field = value ?? []; } = [];
    }

    public sealed class ChallengeTaskData
    {
        public string task_id { get; set; } = "";

        /// <summary>How progress counts, such as "COUNT_EVENT" or "REACH_THRESHOLD".</summary>
        public string type { get; set; } = "";

        public string title { get; set; } = "";
        public string description { get; set; } = "";
        /// <summary>
        /// Null means that no number was sent, which differs from a target of 0; the same goes for
        /// threshold.
        /// </summary>
        public int? target { get; set; }
        public int? threshold { get; set; }
        public string scope { get; set; } = "";
        /// <summary>
        /// Unlike the tasks list, this one may be null, so a missing list can be told from an empty
        /// one.
        /// </summary>
        public List<string>? event_types { get; set; }
        /// <summary>
        /// JsonElement accepts any kind of JSON value, so look at its ValueKind before reading a
        /// number or text.
        /// </summary>
        public Dictionary<string, JsonElement>? filters { get; set; }
        public string field { get; set; } = "";
        public string rank_field { get; set; } = "";
        public string unique_field { get; set; } = "";
        /// <summary>
        /// Null when no progress was sent; test it before reading progress_value.
        /// </summary>
        public TaskProgressData? progress { get; set; }
    }

    public sealed class TaskProgressData
    {
        public long progress_value { get; set; }
        /// <summary>
        /// Wider than the task's own int target, and separately optional: nothing here keeps the
        /// two equal.
        /// </summary>
        public long? target_value { get; set; }
        public bool is_complete { get; set; }
        public string completed_at { get; set; } = "";
        public string updated_at { get; set; } = "";
    }

    public sealed class ClaimResponse
    {
        public bool success { get; set; }
        /// <summary>
        /// Independent of success: no rule here ties the two flags, so a caller should read both.
        /// </summary>
        public bool already_claimed { get; set; }
        public string reward_bundle_id { get; set; } = "";
        public string claimed_at { get; set; } = "";
        /// <summary>
        /// May be null even when the other fields are filled.
        /// </summary>
        public FulfillmentInfo? fulfillment { get; set; }
    }

    public sealed class FulfillmentInfo
    {
        public string status { get; set; } = "";
        public string granted_at { get; set; } = "";
    }

    /// <summary>
    /// Pages in the same way as ChallengesResponse, with claims in place of challenges.
    /// </summary>
    public sealed class ClaimsResponse
    {
        public List<ClaimHistoryData> claims { get; set => field = value ?? []; } = [];
        public int total { get; set; }
        public int limit { get; set; }
        public int offset { get; set; }
        public bool has_more { get; set; }
    }

    /// <summary>
    /// Carries the challenge's title, description and image itself, so an entry can be shown
    /// without looking up its ChallengeData.
    /// </summary>
    public sealed class ClaimHistoryData
    {
        public string challenge_id { get; set; } = "";
        public string challenge_title { get; set; } = "";
        public string challenge_description { get; set; } = "";
        public string challenge_image_url { get; set; } = "";
        public string reward_bundle_id { get; set; } = "";
        public string game_id { get; set; } = "";
        public string claimed_at { get; set; } = "";
        public string fulfillment_status { get; set; } = "";
        public string fulfilled_at { get; set; } = "";
        /// <summary>
        /// Null becomes an empty dictionary, unlike a task's filters. A key may still be missing,
        /// so TryGetValue suits it better than the indexer.
        /// </summary>
        public Dictionary<string, JsonElement> fulfillment_metadata { get; set => field = value ?? []; } = [];
    }

    public sealed class RewardBundleData
    {
        public string reward_bundle_id { get; set; } = "";
        public string title { get; set; } = "";
        public string description { get; set; } = "";
        public List<RewardItemData> items { get; set => field = value ?? []; } = [];
        public bool is_active { get; set; }
    }

    public sealed class RewardItemData
    {
        /// <summary>The kind, such as "CASH" or "BADGE"; its case doesn't matter.</summary>
        public string type { get; set; } = "";

        public string item_id { get; set; } = "";
        /// <summary>
        /// Reads as 0 when left out, which can't be told from a 0 that was sent.
        /// </summary>
        public int quantity { get; set; }
    }

    public sealed class PendingRewardsResponse
    {
        public List<PendingRewardData> rewards { get; set => field = value ?? []; } = [];
        public int total { get; set; }
    }

    public sealed class PendingRewardData
    {
        /// <summary>
        /// A number, where the other ids in these records are text; 0 when left out.
        /// </summary>
        public int reward_id { get; set; }
        public string reward_bundle_id { get; set; } = "";
        public string source_type { get; set; } = "";

        /// <summary>What granted it: the id of a challenge.</summary>
        public string source_id { get; set; } = "";

        public string game_id { get; set; } = "";
        /// <summary>
        /// Stands beside reward_bundle_id, and nothing here makes the two agree, so don't swap one
        /// for the other.
        /// </summary>
        public string bundle_id { get; set; } = "";
        public string bundle_title { get; set; } = "";
        public string bundle_description { get; set; } = "";
        /// <summary>
        /// The items come along with the reward, so its contents can be read without a
        /// RewardBundleData.
        /// </summary>
        public List<RewardItemData> items { get; set => field = value ?? []; } = [];
        public Dictionary<string, JsonElement> metadata { get; set => field = value ?? []; } = [];
        public string granted_at { get; set; } = "";

        /// <summary>Empty until the game has confirmed it.</summary>
        public string redeemed_at { get; set; } = "";

        /// <summary>
        /// Empty when no expiry was sent; test for that before comparing times.
        /// </summary>
        public string expires_at { get; set; } = "";
    }

    public sealed class BadgesResponse
    {
        public List<BadgeData> badges { get; set => field = value ?? []; } = [];
        /// <summary>
        /// A number of its own, not the list's Count; the same holds for titles and attire.
        /// </summary>
        public int total { get; set; }
    }

    public sealed class TitlesResponse
    {
        public List<TitleData> titles { get; set => field = value ?? []; } = [];
        public int total { get; set; }
    }

    public sealed class AttireResponse
    {
        public List<AttireData> attire { get; set => field = value ?? []; } = [];
        public int total { get; set; }
    }

    /// <summary>What all that is kept in the trophy room has in common.</summary>
    public abstract class EarnedData
    {
        public string display_name { get; set; } = "";
        public string description { get; set; } = "";
        public string rarity { get; set; } = "";
        public string earned_at { get; set; } = "";
        public string source_type { get; set; } = "";
        public string source_id { get; set; } = "";
        public string game_id { get; set; } = "";
    }

    /// <summary>
    /// The icon fields aren't in EarnedData, because titles have none; code that handles all
    /// trophies alike can't reach them through the base type.
    /// </summary>
    public sealed class BadgeData : EarnedData
    {
        public string badge_id { get; set; } = "";
        public string icon_url { get; set; } = "";
        public string icon_path { get; set; } = "";
    }

    public sealed class TitleData : EarnedData
    {
        public string title_id { get; set; } = "";
    }

    /// <summary>
    /// Repeats the badge's icon fields without sharing a type, so a change to one must be made in
    /// the other too.
    /// </summary>
    public sealed class AttireData : EarnedData
    {
        public string attire_id { get; set; } = "";
        public string icon_url { get; set; } = "";
        public string icon_path { get; set; } = "";
    }
}
