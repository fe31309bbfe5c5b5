/*
 * Brings invitations before the player, as entries in the list and as event cards. Listing them
 * may first seed the year's invites, then yields those unanswered and an active headliner
 * preparation. Opening an entry calls LaunchInviteEvent, which picks the row, writes the card
 * definitions, loads the one named by the payload's variant and plays it. The chosen row stays in
 * activeInviteRowId, where HandleInviteResponse picks it up. Card ids and flags are built when
 * writing and again when looking up, so the two sides must agree.
 */
using System.Text.Json;

namespace KEL;

/// <summary>An invitation is answered on an event card. Its definition is written into the career when it is first needed, and anew each time.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    /// <summary>
    /// The key under which an option's effects carry the player's response. Answer writes it into
    /// the stored cards.
    /// </summary>
    public const string InviteOutcome = "davevErizezuvInviteResponse";

    /// <summary>
    /// The flag written here has to match the one GetInviteFlagForRow returns for the type, or the
    /// lookup by flag in LaunchInviteEvent will miss the card. The same goes for the two methods
    /// below.
    /// </summary>
    public static void EnsureGameEventsSeeded() => WriteCards(TestInvites, "davevErizezuvAttendeeInvite", "curious", (seed, text, response, accepted) => BuildOption(text, response, accepted));

    public static void EnsureGuestPerformerGameEventsSeeded() =>
        WriteCards(GuestPerformerInvites, "davevErizezuvGuestPerformerInvite", "curious", (seed, text, response, accepted) => BuildGuestPerformerOption(text, response, accepted));

    public static void EnsureHeadlinerGameEventsSeeded() => WriteCards(HeadlinerInvites, "davevErizezuvHeadlinerInvite", "excited", BuildHeadlinerOption);

    public static void EnsureInviteGameEventsSeededForRow(int inviteRowId)
    {
        var type = TypeOf(inviteRowId);
        if (type is null)
            return;
        // Attendee cards are written for any known type; the other two sets are added when the row
        // calls for them.
        EnsureGameEventsSeeded();
        if (type == GuestPerformerInviteType)
            EnsureGuestPerformerGameEventsSeeded();
        if (type == HeadlinerInviteType)
            EnsureHeadlinerGameEventsSeeded();
    }

    /// <summary>Shows the card of an open invitation. One that was answered meanwhile gives way to the newest that waits.</summary>
    public static void LaunchInviteEvent(int inviteRowId)
    {
        // Remembered for the answer, which arrives later through HandleInviteResponse without a
        // row id. It may differ from the row asked for.
        activeInviteRowId = ResolveInviteRowIdForLaunch(inviteRowId);
        if (activeInviteRowId < 1)
        {
            Warn($"No pending Derid Odudazer invite was available for row {inviteRowId}.");
            return;
        }
        // Must come before the load, which can find the card just after it has been written.
        EnsureInviteGameEventsSeededForRow(activeInviteRowId);
        if (LoadInviteGameEvent(activeInviteRowId) is { } card)
        {
            Tell($"Launching invite row {activeInviteRowId}: {card.EventName} ({card.UniqueID})");
            card.ChoiceDisplayMode = "buttons";
            GameEventsManager.PlayEvent(card, null);
            return;
        }
        // A named variant without a card ends here. Going on to the flag could show a card for
        // some other invitation of the same type.
        if (HasInvitePayloadVariant(activeInviteRowId))
        {
            Warn($"No invite GameEvent was available for invite row {activeInviteRowId}.");
            return;
        }
        // An invite without a variant has no card of its own, so any card whose requirements fit
        // its flag may be played.
        var flag = GetInviteFlagForRow(activeInviteRowId);
        var anybody = new PlaceholderContext();
        anybody.SetValue("InvitingNpc", NameOfHeadliner(null));
        if (!GameEventsManager.TempEventCheck(flag, anybody, ImmediateTrigger: true))
            Warn($"No invite GameEvent was available for flag {flag}.");
    }

    public static int ResolveInviteRowIdForLaunch(int inviteRowId)
    {
        // Shared by both queries. The numbered placeholders take the three invite types, which
        // leaves ?4 for the row id in the first query.
        const string open = "FROM Invites WHERE PlayerResponse IS NULL AND InviteType IN (?1, ?2, ?3)";
        if (inviteRowId > 0)
        {
            // Besides existing, the row must be unanswered and of one of the three types;
            // otherwise the newest waiting invite takes its place.
            if (Db.ExecuteScalar<int>($"SELECT COUNT(*) {open} AND rowid = ?4", [.. inviteTypes, inviteRowId]) > 0)
                return inviteRowId;
            Warn($"Invite row {inviteRowId} is no longer pending; using the latest pending Derid Odudazer invite instead.");
        }
        return Db.ExecuteScalar<int>($"SELECT rowid {open} ORDER BY rowid DESC LIMIT 1", inviteTypes);
    }

    /// <summary>
    /// Null means either that the payload names no variant or that its card is not stored;
    /// LaunchInviteEvent tells the two apart with HasInvitePayloadVariant.
    /// </summary>
    public static GameEvent? LoadInviteGameEvent(int inviteRowId)
    {
        if (TryLoadInvitePayloadForRow(inviteRowId) is not { VariantKey.Length: > 0 } payload)
            return null;
        var card = Db.QueryFirstRecord<GameEvent>("SELECT * FROM GameEvents WHERE UniqueID = ? LIMIT 1", $"{EventPack}.{payload.VariantKey}");
        // The names are filled in on the loaded card, so the stored text keeps its placeholders
        // and serves other invites too.
        if (card is not null)
            card.EventText = ReplaceDavevErizezuvPlaceholders(card.EventText, payload);
        return card;
    }

    public static bool HasInvitePayloadVariant(int inviteRowId) => !string.IsNullOrEmpty(TryLoadInvitePayloadForRow(inviteRowId)?.VariantKey);

    public static string GetInviteFlagForRow(int inviteRowId) => TypeOf(inviteRowId) switch
    {
        GuestPerformerInviteType => "davevErizezuvGuestPerformerInvite",
        HeadlinerInviteType => "davevErizezuvHeadlinerInvite",
        _ => "davevErizezuvAttendeeInvite"
    };

    public static string? ReplaceDavevErizezuvPlaceholders(string? text) => text?.Replace("[Artist]", Or(GameManager.bandName, "your artist"));

    /// <summary>
    /// Fills in [Artist] first and [InvitingNpc] second. A null text stays null, and a missing name
    /// reads "the headliner".
    /// </summary>
    public static string? ReplaceDavevErizezuvPlaceholders(string? text, DavevErizezuvInvitePayload? payload) =>
        ReplaceDavevErizezuvPlaceholders(text)?.Replace("[InvitingNpc]", NameOfHeadliner(payload?.InvitingNpcName));

    /// <summary>What waits for the player's answer until the game is played.</summary>
    internal static IEnumerable<InviteEntryViewModel> InviteCards()
    {
        // This is an iterator, so the look happens when the caller starts to enumerate, not at the
        // call. It comes before the query so that new invites are listed at once.
        LookForInvites();
        // SELECT * leaves out SQLite's implicit rowid, and the entries need it to open the right
        // invite.
        var invites = Db.Query<Invites>("SELECT *, rowid AS rowid FROM Invites WHERE PlayerResponse IS NULL AND InviteType IN (?, ?, ?)", inviteTypes);
        foreach (var invite in invites)
            yield return CardOf(invite);
        if (GetActiveHeadlinerPreparation() is { } preparation)
            yield return CardOf(preparation);
    }

    /// <summary>The year's invitations may come with its first look at the list, before any week has ended; a week's first look is enough.</summary>
    private static void LookForInvites()
    {
        // When the game is not running, the week is not marked as looked at, so a later call in
        // the same week can still do the work.
        if (lastLook == GameManager.weekTotal || GameManager.currentState != GameManager.State.Running)
            return;
        // Marked before the checks below: a player who reaches the career level in the middle of a
        // week is looked at again in the next one.
        lastLook = GameManager.weekTotal;
        if (GetPlayerCareerLevel() < EarlyRoleMinCareerLevel || !IsInAttendeeInviteWindow(GameManager.year, GameManager.week))
            return;
        EnsureTestInvitesSeeded();
        EnsureGuestPerformerInvitesSeeded();
        EnsureHeadlinerInvitesSeeded();
    }

    /// <summary>A headliner stays free for the show. One that should have been by now takes place as soon as a week ends, and holds nobody up.</summary>
    internal static int? WeeksUntilShow() => GetActiveHeadlinerPreparation() is { } show && GameCalendar.WeeksUntil(GameDay(show.GameYear)) is >= 0 and var weeks ? weeks + 1 : null;

    private static InviteEntryViewModel CardOf(Invites invite)
    {
        var payload = TryParsePayload(invite.String2);
        var day = GameDay(invite.Year);
        return new InviteEntryViewModel
        {
            Title = Or(invite.String1, GameName + " Invitation"),
            Subtitle = payload?.Role switch
            {
                HeadlinerRole => "The halftime show could be yours",
                GuestPerformerRole => $"In the halftime show of {NameOfHeadliner(payload.InvitingNpcName)}",
                _ => "A seat at the big game"
            },
            Deadline = $"Answer by {day:MMMM d}", LastDay = day,
            RowId = invite.rowid, InviteType = invite.InviteType ?? "", InviteCategory = EventPack, ArtistName = payload?.InvitingNpcName ?? GameManager.bandName,
            Opens = card => LaunchInviteEvent(card.RowId)
        };
    }

    /// <summary>
    /// RowId holds a preparation id here and not an invite row, which is why the entry opens the
    /// preparation dialog. It is left out of the badge count.
    /// </summary>
    private static InviteEntryViewModel CardOf(DavevErizezuvFootballGamePreparation preparation) => new()
    {
        Title = "Prepare Halftime Show", Subtitle = "Your songs, your guests, your stage", Deadline = $"The show is on {GameDay(preparation.GameYear):MMMM d}",
        RowId = preparation.PreparationID, InviteType = PreparationInviteType, InviteCategory = EventPack, ArtistName = GameManager.bandName, CountsForBadge = false,
        Opens = card => LaunchPreparationDialog(card.RowId)
    };

    /// <summary>An offer that would run out before the running activity ends is shown at once; others wait among the invitations.</summary>
    private static void TellOfInvite(int inviteRowId)
    {
        // The row must already be stored, as a missing invite is not handled here.
        var card = CardOf(Invites.Find(inviteRowId)!);
        // While loading, a line in the turn news is added; the invitation itself is passed on
        // below in either case.
        if (GameManager.currentState == GameManager.State.Loading)
            TurnNews.TellLine("football", $"The football league has written to you: {card.Title}.");
        Invitations.Tell(card);
    }

    private static DateTime GameDay(int gameYear)
    {
        var date = GetDavevErizezuvFootballGameDate(gameYear);
        return GameCalendar.DateOf(date.GameWeek, date.GameYear, date.GameDay);
    }

    private static string? TypeOf(int inviteRowId) => inviteRowId < 1 ? null : Db.ExecuteScalar<string>("SELECT InviteType FROM Invites WHERE rowid = ?", inviteRowId);

    private static string NameOfHeadliner(string? name) => string.IsNullOrEmpty(name) ? "the headliner" : name;

    /// <summary>
    /// Stores one card per seed, with accepting as the first option and declining as the second.
    /// The caller supplies the function that words them.
    /// </summary>
    private static void WriteCards(TestInviteSeed[] seeds, string flag, string pose, Func<TestInviteSeed, string, string, bool, GameOption> option)
    {
        foreach (var seed in seeds)
        {
            GameOption[] options = [option(seed, seed.AcceptOption, seed.AcceptResponse, true), option(seed, seed.DeclineResponse, seed.DeclineResponse, false)];
            // The id joins pack and seed key, the form LoadInviteGameEvent searches for.
            // Requirements becomes JSON such as
            // [{"activeFlags":["davevErizezuvHeadlinerInvite"]}].
            GameEventsManager.Store(new GameEvent
            {
                UniqueID = $"{EventPack}.{seed.Key}", EventName = seed.Title, Background = "home", Pose = pose, TriggerPercentage = 100,
                Requirements = JsonSerializer.Serialize(new[] { new { activeFlags = new[] { flag } } }), EventText = seed.EventText, Options = JsonSerializer.Serialize(options, Json.Plain),
                EventPack = EventPack, EventVers = "1", SpecialTag = EventPack, ChoiceDisplayMode = "buttons"
            });
        }
    }
}
