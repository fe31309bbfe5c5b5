/*
 * Runs the challenges of the test backend, from progress to reward. Join fills the lists through
 * AddWorld and registers the routes. Listing or claiming first calls Count, which turns the events
 * held by Uploads into task progress; the first claim of a complete challenge then puts the items
 * of its bundle into Granted. From there a reward is pending until the redeem route stamps
 * redeemed_at, which moves it to the history. Challenges, claims and bundles are tied by id, so a
 * bundle must be stored before its challenge is claimed.
 */
using static KEL.ChallengeService;

namespace KEL.Backend;

/// <summary>Challenges that count what was played, and the rewards that they bring. A claim grants its rewards; they stay pending until the game has confirmed them.</summary>
public sealed class Rewards : RouteGroup
{
    private readonly Dictionary<string, DateTime> claims = [];
    private readonly Dictionary<string, RewardBundleData> bundles = [];

    /// <summary>
    /// Ids must not repeat, since Find throws on two challenges with the same id.
    /// </summary>
    public List<ChallengeData> Challenges { get; } = [];

    /// <summary>All that was ever granted.</summary>
    public List<PendingRewardData> Granted { get; } = [];

    public List<BadgeData> Badges { get; } = [];
    public List<TitleData> Titles { get; } = [];
    public List<AttireData> Attire { get; } = [];

    /// <summary>A challenge that the player has already done, for money.</summary>
    public void Offer(string id, int cash)
    {
        // The arguments run first, so Bundle has stored the reward by the time the challenge is
        // added. The window is open from yesterday until tomorrow, and the challenge stays
        // unclaimed: the money comes with the claim.
        Add(id, id, "", "ACTIVE", -1, 1, Bundle(id, id, ("CASH", "currency:Cash", cash)), Task("Turn up", "", 1, "SONG_RELEASED"));
        Complete(id);
    }

    /// <summary>A present to the account, whichever career takes it.</summary>
    public void Give(int cash) => Granted.Add(new()
    {
        reward_id = Granted.Count + 1, source_type = "gift", items = [new() { type = "CASH", item_id = "currency:Cash", quantity = cash }]
    });

    /// <summary>As if the player had done all that a challenge asks for.</summary>
    public void Complete(string challengeId)
    {
        // A task without a target gets progress 1. The challenge's own is_complete isn't touched
        // here; Count sets it with the next listing or claim.
        foreach (var task in Find(challengeId).tasks)
            task.progress = new() { progress_value = task.target ?? 1, target_value = task.target, is_complete = true };
    }

    protected override void Join()
    {
        AddWorld();
        On("GET /challenges/active", _ => List("ACTIVE"));
        On("GET /challenges", request => List(request.Values["status"]));
        On("GET /challenges/claims", _ => new { claims = claims.Select(ClaimOf), total = claims.Count });
        On("GET /challenges/rewards/bundles/{id}",
            request => bundles.TryGetValue(request.Values["id"], out var bundle) ? bundle : Answer.Refuse(404, "BUNDLE_NOT_FOUND"));
        // A body without game_id gives an empty text, and the reward is then pending for any game.
        On("POST /challenges/{id}/claim", request => Claim(request.Values["id"], $"{request.Body["game_id"]}"));
        On("GET /rewards/pending", request =>
        {
            // An empty game_id matches whichever game asks; a reward claimed in game "a" is not
            // shown to game "b".
            var pending = Granted.Where(reward => reward.redeemed_at == "" && (reward.game_id == "" || reward.game_id == request.Values["game_id"])).ToList();
            return new { rewards = pending, total = pending.Count };
        });
        On("GET /rewards/history", _ => new { history = Granted.Where(reward => reward.redeemed_at != ""), total = 0 });
        On("POST /rewards/{id}/redeem", request =>
        {
            // Ids are compared as text, so an id that is no number ends in the 404 and not in a
            // parsing error.
            if (Granted.Find(reward => $"{reward.reward_id}" == request.Values["id"]) is not { } reward)
                return Answer.Refuse(404, "REWARD_NOT_FOUND");
            reward.redeemed_at = Now();
            return new { success = true, reward.reward_id, status = "redeemed" };
        });
        On("GET /rewards/badges", _ => new { badges = Badges, total = Badges.Count });
        OnOpen("GET /pictures/{name}", request => new Answer(200, PlayerCharts.Cover(request.Values["name"]), "image/png"));
        On("GET /rewards/titles", _ => new { titles = Titles, total = Titles.Count });
        On("GET /rewards/attire", _ => new { attire = Attire, total = Attire.Count });
    }

    /// <summary>
    /// Days from now in UTC, in the round-trip format: -3 is three days ago, 0.5 is in twelve
    /// hours.
    /// </summary>
    private static string Now(double inDays = 0) => DateTime.UtcNow.AddDays(inDays).ToString("O");

    private ChallengeData Find(string id) => Challenges.Single(challenge => challenge.challenge_id == id);

    private object List(string status)
    {
        foreach (var challenge in Challenges)
            Count(challenge);
        // A claimed challenge keeps ACTIVE in its status field but is listed as COMPLETED: once
        // first_light is claimed, it leaves the active list and shows up under "COMPLETED".
        var listed =
            Challenges.Where(challenge => (challenge.status == "ACTIVE" && challenge.claimed_at != "" ? "COMPLETED" : challenge.status) == status).ToList();
        return new { challenges = listed, total = listed.Count, limit = 50, offset = 0, has_more = false };
    }

    /// <summary>Progress is what the game has told in its events.</summary>
    private void Count(ChallengeData challenge)
    {
        // Events without a challenge type give null and count for nothing below.
        var events = Server.Get<Uploads>().Events.Select(happened => happened["context"]?["challenge_event_type"]?.ToString()).ToList();
        // Finished tasks are left alone, which keeps what Complete has set even if no event was
        // ever sent.
        foreach (var task in challenge.tasks.Where(task => task.progress is not { is_complete: true }))
        {
            // The whole list is counted afresh, not added to the old progress, so repeated calls
            // don't count an event twice.
            var done = events.Count(type => type is not null && task.event_types!.Contains(type));
            // Progress is replaced only by a higher count. Of ten shows, 4 events give 4 of 10;
            // asking again with the same 4 changes nothing, not even updated_at; the tenth
            // completes the task. Without a target the comparison is false, so events alone never
            // complete it.
            if (done > (task.progress?.progress_value ?? 0))
                task.progress = new() { progress_value = done, target_value = task.target, is_complete = done >= task.target, updated_at = Now() };
        }
        challenge.is_complete = challenge.tasks.TrueForAll(task => task.progress is { is_complete: true });
    }

    private object Claim(string id, string gameId)
    {
        var challenge = Find(id);
        // A claim may come without a listing before it, so the events are counted here too.
        Count(challenge);
        if (!challenge.is_complete)
            return Answer.Refuse(409, "NOT_COMPLETE", "This challenge is not complete yet.");
        // TryAdd keeps the time of the first claim. A repeated claim therefore succeeds with the
        // same claimed_at and already_claimed set, and grants nothing more.
        var isNew = claims.TryAdd(id, DateTime.UtcNow);
        challenge.claimed_at = claims[id].ToString("O");
        if (isNew)
        {
            var bundle = bundles[challenge.reward_bundle_id];
            // Ids run on from the length of the list, so they stay unique as long as no reward is
            // taken out of it.
            Granted.Add(new()
            {
                reward_id = Granted.Count + 1, source_type = "challenge", source_id = id, game_id = gameId, reward_bundle_id = bundle.reward_bundle_id,
                bundle_title = bundle.title, items = bundle.items, granted_at = Now(),
            });
        }
        return new
        {
            success = true,
            already_claimed = !isNew,
            challenge.claimed_at,
            challenge.reward_bundle_id,
            fulfillment = new { status = "granted", granted_at = challenge.claimed_at }
        };
    }

    private object ClaimOf(KeyValuePair<string, DateTime> claim)
    {
        var challenge = Find(claim.Key);
        return new
        {
            challenge.challenge_id,
            challenge_title = challenge.title,
            challenge_description = challenge.description,
            challenge.reward_bundle_id,
            claimed_at = claim.Value.ToString("O")
        };
    }

    /// <summary>
    /// Windows are given in days from now, so they fit their status on whatever day this runs:
    /// ACTIVE ones are open, UPCOMING ones start later, VAULTED ones are over. The status is not
    /// worked out from the window, so the two must be kept in step.
    /// </summary>
    private void AddWorld()
    {
        Add("first_light", "First Light", "The world has never heard of you. One song can change that before the month is over.", "ACTIVE", -3, 11,
            Bundle("first_light", "First Light rewards", ("CURRENCY", "currency:Cash", 25_000), ("BADGE", "first_light", 1)),
            Task("Release a song", "Any format counts, and any genre.", 1, "SONG_RELEASED"));
        Add("loud_and_everywhere", "Loud and Everywhere", "Ten stages, three posts, and not one quiet evening at home.", "ACTIVE", -10, 4.2,
            Bundle("loud", "Road money", ("CASH", "currency:Cash", 60_000)),
            Task("Play ten shows", "Clubs, halls and car parks.", 10, "TOUR_SHOW_COMPLETED"),
            Task("Tell people about it", "Post three times.", 3, "VEDIZA_POST_CREATED"));
        Add("the_long_player_and_its_very_patient_audience", "The Long Player and Its Very Patient Audience",
            "Stay on the charts for as long as it takes.", "ACTIVE", -30, 60, Bundle("long_player", "A quiet year", ("TITLE", "title:Evergreen", 1)),
            Task("Chart week after week", "Every week on a chart counts.", 26, "WEEKLY_CHART_FINALIZED"));
        Add("merch_table", "Behind the Merch Table", "Sell what you would wear yourself.", "UPCOMING", 5, 19,
            Bundle("merch_table", "Merch money", ("CASH", "currency:Cash", 40_000)),
            Task("Sell merch", "Shirts, mugs, and that one candle.", 5, "MERCHANDISE_SOLD"));
        Add("festival_season", "Mud and Glory", "One festival, whatever the weather.", "UPCOMING", 12, 40,
            Bundle("festival", "Festival fee", ("CASH", "currency:Cash", 80_000)),
            Task("Play a festival", "Any slot, any stage.", 1, "FESTIVAL_PERFORMANCE_COMPLETED"));
        Add("ink_and_paper", "Ink and Paper", "Sign something. Read it first.", "VAULTED", -90, -60,
            Bundle("ink", "Signing pen", ("ITEM", "item:signing_pen", 1)),
            Task("Sign a record deal", "With anybody who isn't you.", 1, "RECORD_LABEL_CONTRACT_SIGNED"));
        Add("night_school", "Night School", "A week away with people who write.", "VAULTED", -200, -170,
            Bundle("night_school", "Tuition", ("CASH", "currency:Cash", 15_000)),
            Task("Go to a songwriting camp", "And come back with a song.", 1, "SONGWRITER_CAMP_ATTENDED"));
        Add("two_heads", "Two Heads", "Write with somebody who disagrees with you.", "COMPLETED", -40, -5,
            Bundle("two_heads", "Half of everything", ("CASH", "currency:Cash", 20_000)),
            Task("Finish a collaboration", "Both names on it.", 1, "COLLABORATION_COMPLETED"));
        // A challenge claimed in the past needs three things: complete tasks, an entry in claims,
        // and claimed_at. The claim lies six days back, inside a window that closed five days ago.
        // No reward goes to Granted, and claiming again reports already_claimed.
        Complete("two_heads");
        claims["two_heads"] = DateTime.UtcNow.AddDays(-6);
        Find("two_heads").claimed_at = Now(-6);

        AddBadge("two_heads", "Two Heads", "Wrote a song with somebody else, and both still speak.", "Common");
        AddBadge("night_owl", "Night Owl", "Recorded after midnight, ten nights in a row.", "Uncommon");
        AddBadge("van_life", "Van Life", "Slept in more car parks than beds.", "Rare");
        AddBadge("first_row", "First Row", "Knows the people at the barrier by name.", "Common");
        AddBadge("vinyl_heart", "Vinyl Heart", "Pressed a record when nobody asked for one.", "Rare");
        AddBadge("encore", "One More Song", "Came back out after the lights were on.", "Legendary");
        Titles.AddRange([
            new()
            {
                title_id = "evergreen", display_name = "The Evergreen",
                description = "Twenty-six weeks and counting.", rarity = "Legendary", earned_at = Now(-50)
            },
            new() { title_id = "opener", display_name = "Best Support Act", description = "Outplayed the headliner.", rarity = "Rare", earned_at = Now(-80) },
            new()
            {
                title_id = "hometown", display_name = "Pride of the Street",
                description = "The bakery plays your song.", rarity = "Common", earned_at = Now(-120)
            }]);
        Attire.AddRange([
            new()
            {
                attire_id = "tour_jacket", display_name = "Tour jacket",
                description = "All the dates on its back, two of them cancelled.", rarity = "Rare", earned_at = Now(-30)
            },
            new()
            {
                attire_id = "lucky_socks", display_name = "Lucky socks",
                description = "Unwashed since the first show.", rarity = "Common", earned_at = Now(-75)
            }]);
    }

    /// <summary>
    /// The count is read before the badge is added, so the dates go back in steps of nine days: the
    /// first was earned 6 days ago, the second 15, the sixth 51.
    /// </summary>
    private void AddBadge(string id, string name, string description, string rarity) => Badges.Add(new()
    {
        badge_id = id, display_name = name, description = description, rarity = rarity,
        icon_url = $"{TestServer.Address}/pictures/{id}.png", earned_at = Now(-6 - 9 * Badges.Count)
    });

    private void Add(string id, string title, string description, string status,
        double startsIn, double endsIn, string bundle, params ChallengeTaskData[] tasks) =>
        Challenges.Add(new()
        {
            challenge_id = id, title = title, description = description, image_url = $"{TestServer.Address}/pictures/{id}.png",
            status = status, start_at = Now(startsIn), end_at = Now(endsIn), reward_bundle_id = bundle,
            default_scope = "CAREER", require_actions_in_window = true, version = 1, tasks = [.. tasks],
        });

    /// <summary>
    /// The title doubles as the id, so tasks of one challenge need different titles to be told
    /// apart. Progress is left unset until Count or Complete fills it.
    /// </summary>
    private static ChallengeTaskData Task(string title, string description, int target, string eventType) =>
        new() { task_id = title, type = "COUNT_EVENT", title = title, description = description, target = target, scope = "CAREER", event_types = [eventType] };

    /// <summary>
    /// Stores the bundle and returns its id, so that the call can stand as an argument of Add. The
    /// id need not be the challenge's: "loud" belongs to loud_and_everywhere. An id used twice
    /// replaces the earlier bundle.
    /// </summary>
    private string Bundle(string id, string title, params (string Type, string Item, int Quantity)[] items)
    {
        bundles[id] = new()
        {
            reward_bundle_id = id, title = title, is_active = true,
            items = [.. items.Select(item => new RewardItemData { type = item.Type, item_id = item.Item, quantity = item.Quantity })]
        };
        return id;
    }
}
