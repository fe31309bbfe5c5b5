/*
 * Plays the server side of listening invitations. A user is assigned a track, opens a play session
 * and reports positions; once enough seconds are credited, a reaction completes the invitation and
 * earns points. Handlers with an assignment id mostly go through For, which finds the invitation
 * and checks its user, and then change its state, session or seconds. Points, Wallet and Allowance
 * are one set for all users, while invitations belong to a user id. Inbox is separate: Commend
 * fills it, and artists page through it and acknowledge its cards.
 */
using System.Text.Json.Nodes;

namespace KEL.Backend;

/// <summary>Invitations to listen to somebody else's recording, and what listeners earn by them.</summary>
public sealed class Tastemaker : RouteGroup
{
    private const string Root = Platform.P + "/tastemaker";
    /// <summary>
    /// The preview lasts from second 5 to second 17, so at most 12 seconds can be credited, and 6
    /// of them unlock the choice.
    /// </summary>
    private const double Start = 5, End = 17, Required = 6;
    private const int Threshold = 100;

    private static readonly (string Id, string Text)[] phrases = [("hook", "That hook!"), ("voice", "What a voice"), ("again", "Play it again")];

    /// <summary>
    /// By invitation id. Status takes the last active one as the newest, which relies on entries
    /// staying in the order they were added; a removal could disturb that.
    /// </summary>
    private readonly Dictionary<string, Invitation> invitations = [];
    private readonly Pages pages = new();

    public double Seconds { get; set; } = 30;
    public string Environment { get; set; } = "Production";

    /// <summary>Whether anybody is invited.</summary>
    public bool IsEnabled { get; set; } = true;

    /// <summary>Toward the next song credit.</summary>
    public int Points { get; set; }
    public int Wallet { get; set; }
    /// <summary>
    /// How many more credits can be granted. At 0, reactions earn no points.
    /// </summary>
    public int Allowance { get; set; } = 3;

    /// <summary>All that were sent, the first one first.</summary>
    public IEnumerable<Invitation> Invitations => invitations.Values;

    /// <summary>What listeners have said for tracks of players, until their artists have seen it.</summary>
    public List<Cosign> Inbox { get; } = [];

    public sealed record Cosign(string Id, ZorezOruziTrack Track, ZorezOruziArtist Listener, DateTimeOffset At);

    public sealed class Invitation
    {
        public string Id { get; } = $"{Guid.NewGuid()}";
        public required string Uid { get; init; }
        public required string Card { get; init; }
        public required ZorezOruziTrack Track { get; init; }
        public DateTimeOffset Expires { get; set; } = DateTimeOffset.UtcNow.AddHours(6);

        /// <summary>"active", "completed" or "dismissed".</summary>
        public string State { get; set; } = "active";
        /// <summary>
        /// Empty until playing starts. A new session replaces it, and observations for the former
        /// one are then refused.
        /// </summary>
        public string Session { get; set; } = "";
        public double Heard { get; set; }
        public bool IsUnlocked => Heard >= Required;
        /// <summary>
        /// Where the last observation found the player, or null if the next one has nothing to
        /// count from.
        /// </summary>
        internal double? Position { get; set; }
        /// <summary>
        /// Null until a reaction is accepted; from then on Show hands out the same object again.
        /// </summary>
        internal object? Result { get; set; }
    }

    /// <summary>Somebody stands up for a player's track.</summary>
    public void Commend(ZorezOruziTrack track, string listener) => Inbox.Insert(0, new($"{Guid.NewGuid()}", track,
        new() { artist_id = PlatformWorld.Id("artist " + listener), display_name = listener }, DateTimeOffset.UtcNow));

    protected override void Join()
    {
        On($"GET {Root}/status", Status);
        On($"POST {Root}/assignments", request => Invite(request, $"{request.Body["card_type"]}"));
        On($"GET {Root}/assignments/{{id}}", request => For(request, invitation => Show(request, invitation)));
        // A new session forgets the position, so its first observation only sets a starting point.
        // The seconds already heard stay credited.
        On($"POST {Root}/assignments/{{id}}/play-sessions", request => For(request, invitation =>
        {
            (invitation.Session, invitation.Position) = ($"{Guid.NewGuid()}", null);
            return new
            {
                schema_version = 1,
                assignment_id = invitation.Id,
                session_id = invitation.Session,
                expires_at = DateTimeOffset.UtcNow.AddHours(1),
                preview = Preview,
                choice_unlocked = invitation.IsUnlocked,
                credited_listening_seconds = invitation.Heard,
            };
        }));
        On($"GET {Root}/assignments/{{id}}/play-sessions/{{session}}/audio", _ => SilentSound.Answer(Seconds));
        On($"POST {Root}/assignments/{{id}}/play-sessions/{{session}}/observations", request => For(request, invitation => Hear(request, invitation)));
        On($"POST {Root}/assignments/{{id}}/complete", request => For(request, invitation => React(request, invitation)));
        // A dismissed invitation stays in the dictionary, so Status stops offering it and Invite
        // won't pick its track for this user again.
        On($"POST {Root}/assignments/{{id}}/dismiss", request => For(request, invitation =>
        {
            invitation.State = "dismissed";
            return new { schema_version = 1, assignment_id = invitation.Id, state = "dismissed" };
        }));
        On($"GET {Root}/artists/{{id}}/inbox", request =>
        {
            var artist = request.Values["id"];
            // The filter counts only for a first page or an unknown cursor. A known cursor goes on
            // with the list kept back then, so 45 cards come as 20, 20 and 5, even if some were
            // acknowledged in between.
            var (cards, next) = pages.Take(Inbox.Where(cosign => PlatformId.IsSame(cosign.Track.artist!.artist_id, artist)), request.Values["cursor"]);
            return new
            {
                schema_version = 1,
                artist_id = artist,
                next_cursor = next,
                has_more = next is not null,
                processing_enabled = true,
                cards = cards.Select(Show)
            };
        });
        On($"POST {Root}/inbox/{{id}}/ack", request =>
        {
            // An id that isn't there removes nothing and gets the same answer, so an
            // acknowledgement can be repeated.
            Inbox.RemoveAll(cosign => cosign.Id == request.Values["id"]);
            return new { schema_version = 1, notification_id = request.Values["id"], acknowledged = true };
        });
    }

    private static object Preview => new { start_seconds = Start, end_seconds = End, selection_basis = "loudest" };

    private object Purse => new { environment = Environment, available_units = Wallet };

    private object Status(Request request) => new
    {
        schema_version = 1,
        enabled = IsEnabled,
        eligible = IsEnabled,
        earning_enabled = true,
        environment = Environment,
        points = Points,
        threshold = Threshold,
        remaining_allowance = Allowance,
        instant_probability = 0.02,
        server_time = DateTimeOffset.UtcNow,
        wallet = Purse,
        active_assignment = Invitations.LastOrDefault(invitation => invitation.Uid == request.User!.Uid && invitation.State == "active") is { } held
            ? new { assignment_id = held.Id, card_type = held.Card } : null,
    };

    /// <summary>
    /// Picks the first track in the platform's order that is playable, reaches the end of the
    /// preview, has no entry in Mappings and is new to this user. A track of 16 seconds is passed
    /// over, one of 17 is taken.
    /// </summary>
    private object Invite(Request request, string card)
    {
        // Counts invitations in whatever state, so a dismissed or unfinished one also rules its
        // track out.
        var heard = Invitations.Where(invitation => invitation.Uid == request.User!.Uid).Select(invitation => invitation.Track).ToHashSet();
        var track = Server.Get<Platform>().Tracks.Find(track => track.playback_available && track.duration_seconds >= End
            && !heard.Contains(track) && !Server.Get<Platform>().Mappings.ContainsKey(track.track_id!));
        if (!IsEnabled || track is null)
            return new { schema_version = 1, state = "unavailable", environment = Environment, reason_code = "NO_ELIGIBLE_RECORDINGS", retry_after_seconds = 600 };
        var invitation = new Invitation { Uid = request.User!.Uid, Card = card, Track = track };
        // Stored before Show, because Show calls Status, which looks for the active invitation
        // among the stored ones.
        invitations[invitation.Id] = invitation;
        return Show(request, invitation);
    }

    /// <summary>
    /// An unknown id and an invitation of another user get the same answer.
    /// </summary>
    private object For(Request request, Func<Invitation, object> answer) =>
        invitations.TryGetValue(request.Values["id"], out var invitation) && invitation.Uid == request.User!.Uid ? answer(invitation) : Platform.Gone();

    /// <summary>
    /// The actions follow from state and card: none unless active, "toot" and "pass" for
    /// "toot_or_boot", and "comment" for other cards.
    /// </summary>
    private object Show(Request request, Invitation invitation) => new
    {
        schema_version = 1,
        assignment_id = invitation.Id,
        card_type = invitation.Card,
        state = invitation.State,
        environment = Environment,
        availability = "available",
        choice_unlocked = invitation.IsUnlocked,
        required_listening_seconds = Required,
        credited_listening_seconds = invitation.Heard,
        created_at = DateTimeOffset.UtcNow,
        expires_at = invitation.Expires,
        recording = invitation.Track,
        preview = Preview,
        available_actions = invitation.State != "active" ? [] : invitation.Card == "toot_or_boot" ? new[] { "toot", "pass" } : ["comment"],
        like = Server.Get<People>().Like(request, invitation.Track),
        reward_status = Status(request),
        result = invitation.Result,
        reactions = phrases.Select(phrase => new { reaction_id = phrase.Id, translations = new { en = phrase.Text } }),
        presentation = new
        {
            schema_version = 1,
            locale = "en",
            title = "Somebody new",
            prompt = "Listen to a few seconds and say what you think.",
            suggested_reaction_ids = phrases.Select(phrase => phrase.Id),
            branding = new { feature_name = "ZorezOruzi Discovery", invitation_label = "Discover on ZorezOruzi", meter_label = "Discovery Meter" },
        },
    };

    /// <summary>Only what plays on from where it was counts.</summary>
    private static object Hear(Request request, Invitation invitation)
    {
        if (request.Values["session"] != invitation.Session)
            return Answer.Refuse(404, "NOT_FOUND");
        var position = (double)request.Body["position_seconds"]!;
        // Credits a step forward of at most 6 seconds. From 5 to 9 adds 4; from 9 to 16 is a jump
        // and adds nothing, like a step back or a repeated position. Heard stops at 12.
        if (invitation.Position is { } before && position - before is > 0 and <= 6)
            invitation.Heard = Math.Min(End - Start, invitation.Heard + position - before);
        // Set after crediting, so the stretch that ends in a pause still counts. The pause leaves
        // null, and the next observation only starts anew. After a jump, counting goes on from the
        // new place.
        invitation.Position = $"{request.Body["state"]}" == "playing" ? position : null;
        return new
        {
            schema_version = 1,
            assignment_id = invitation.Id,
            session_id = invitation.Session,
            credited_listening_seconds = invitation.Heard,
            choice_unlocked = invitation.IsUnlocked
        };
    }

    private object React(Request request, Invitation invitation)
    {
        // The refusals come before any change to the invitation, so it stays active and the user
        // can try again.
        if (!invitation.IsUnlocked)
            return Answer.Refuse(409, "PLAYBACK_REQUIRED");
        var action = $"{request.Body["action"]}";
        var people = Server.Get<People>();
        if (action == "toot" && people.Like(request, invitation.Track, true) is Answer refusal)
            return refusal;
        if (action == "comment")
        {
            // Text of the user's own goes first; otherwise the reaction id picks a phrase, so
            // "hook" becomes "That hook!". With neither, First throws. It has to be in the body
            // before Write gets the request.
            request.Body["body"] = request.Body["text"]?.ToString() ?? phrases.First(phrase => phrase.Id == $"{request.Body["reaction_id"]}").Text;
            if (people.Write(request, invitation.Track) is Answer reason)
                return reason;
        }
        invitation.State = "completed";
        // Members are evaluated from top to bottom: Reward runs before Purse is read, so the
        // wallet already holds a credit granted just now. A pass earns 5 points, other actions 40.
        return invitation.Result = new
        {
            schema_version = 1,
            assignment_id = invitation.Id,
            state = "completed",
            action,
            reward = Reward(invitation, action == "pass" ? 5 : 40),
            wallet = Purse,
            social = new JsonObject(),
            current_like = people.Like(request, invitation.Track),
        };
    }

    /// <summary>
    /// Adds points and trades 100 of them for a credit, one at most in a call. From 80 points, 40
    /// more make 120: the wallet gains 1, the allowance loses 1 and 20 points remain. The reaction
    /// that uses up the allowance still earns; those after it add 0 and report "DAILY_CAP".
    /// </summary>
    private object Reward(Invitation invitation, int earned)
    {
        if (Allowance == 0)
            earned = 0;
        Points += earned;
        var isGranted = Points >= Threshold;
        if (isGranted)
            (Points, Wallet, Allowance) = (Points - Threshold, Wallet + 1, Allowance - 1);
        return new
        {
            eligible = earned > 0,
            nonrewarding_reason = earned > 0 ? null : "DAILY_CAP",
            points_added = earned,
            points = Points,
            threshold = Threshold,
            remaining_allowance = Allowance,
            credits_granted = isGranted ? 1 : 0,
            grant_id = isGranted ? $"{Guid.NewGuid()}" : null,
            grant_reference = isGranted ? "grant:tastemaker:" + invitation.Id : null,
            reason = isGranted ? "threshold" : null,
        };
    }

    /// <summary>
    /// One card stands for one cosign, which is why the counts are fixed and its id serves as
    /// notification and snapshot alike. Acknowledging sends that id back.
    /// </summary>
    private static object Show(Cosign cosign) => new
    {
        schema_version = 1,
        card_type = "tastemaker_cosign",
        notification_id = cosign.Id,
        cosign.Track.artist!.artist_id,
        snapshot_id = cosign.Id,
        recording = cosign.Track,
        counts = new { cosigns = 1, new_likes = 1, comments = 0, distinct_actors = 1 },
        actor_previews = new[] { cosign.Listener },
        created_at = cosign.At,
    };
}
