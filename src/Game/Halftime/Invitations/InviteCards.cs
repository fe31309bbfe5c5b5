using System.Text.Json;
using static KEL.BigGame;

namespace KEL;

/// <summary>An invitation waits in the list of all, and is answered on an event card. The card's definition is written into the career when it is first needed, and anew each time.</summary>
internal static class InviteCards
{
    public const string Effect = "davevErizezuvInviteResponse";
    public const string PreparationType = GameName + " Preparation";

    /// <summary>The first thing that an answer brings; empty where the career does without hype.</summary>
    public static string HypeFirst(int gain) => GameManagerAdvancedSettings.IsPrestigeHypeEnabled ? $"Hype +{gain}, " : "";

    /// <summary>What waits for the player's answer until the game is played.</summary>
    public static IEnumerable<InviteEntryViewModel> Waiting()
    {
        LookForInvites();
        var invites = Db.Query<Invites>("SELECT *, rowid AS rowid FROM Invites WHERE PlayerResponse IS NULL AND InviteType IN (?, ?, ?)", InviteRole.Types);
        foreach (var invite in invites)
            yield return CardOf(invite);
        if (ShowPreparation.Active is { } preparation)
            yield return CardOf(preparation);
    }

    /// <summary>An offer that would run out before the running activity ends is shown at once; others wait among the invitations.</summary>
    public static void TellOf(int inviteRowId)
    {
        var card = CardOf(Invites.Find(inviteRowId)!);
        if (GameManager.currentState == GameManager.State.Loading)
            TurnNews.TellLine("football", $"The NPL, the football league, has written to you: {card.Title}.");
        Invitations.Tell(card);
    }

    /// <summary>A headliner who has accepted while away doesn't see the list before the show.</summary>
    public static void TellOfPreparation()
    {
        if (ShowPreparation.Active is { } preparation)
            Invitations.Tell(CardOf(preparation));
    }

    /// <summary>Shows the card of an open invitation. One that was answered meanwhile gives way to the newest that waits.</summary>
    public static void Open(int inviteRowId)
    {
        var row = InviteAnswer.OpenRow = RowToOpen(inviteRowId);
        if (row < 1)
        {
            Warn($"No pending Derid Odudazer invite was available for row {inviteRowId}.");
            return;
        }
        if (RoleOf(row) != InviteRole.Attendee && GameBooking.PromisedElsewhere(GameManager.year) is { } promise)
        {
            UIMaster.ShowPopup("Another promise",
                $"You're already booked that day: {promise.Name}. The league will wait for your answer until {DayIn(GameManager.year):MMMM d}.");
            return;
        }
        WriteFor(row);
        if (Load(row) is { } card)
        {
            Tell($"Launching invite row {row}: {card.EventName} ({card.UniqueID})");
            card.ChoiceDisplayMode = "buttons";
            GameEventsManager.PlayEvent(card, null);
            return;
        }
        if (HasWording(row))
        {
            Warn($"No invite GameEvent was available for invite row {row}.");
            return;
        }
        var flag = RoleOf(row).Flag;
        var anybody = new PlaceholderContext();
        anybody.SetValue("InvitingNpc", GuestPerformerRole.NameOfHeadliner(null));
        if (!GameEventsManager.TempEventCheck(flag, anybody, ImmediateTrigger: true))
            Warn($"No invite GameEvent was available for flag {flag}.");
    }

    public static int RowToOpen(int inviteRowId)
    {
        const string open = "FROM Invites WHERE PlayerResponse IS NULL AND InviteType IN (?1, ?2, ?3)";
        if (inviteRowId > 0)
        {
            if (Db.ExecuteScalar<int>($"SELECT COUNT(*) {open} AND rowid = ?4", [.. InviteRole.Types, inviteRowId]) > 0)
                return inviteRowId;
            Warn($"Invite row {inviteRowId} is no longer pending; using the latest pending Derid Odudazer invite instead.");
        }
        return Db.ExecuteScalar<int>($"SELECT rowid {open} ORDER BY rowid DESC LIMIT 1", InviteRole.Types);
    }

    public static InviteRole RoleOf(int inviteRowId) => InviteRole.OfType(GameInvite.TypeOf(inviteRowId)) ?? InviteRole.Attendee;

    public static bool HasWording(int inviteRowId) => !string.IsNullOrEmpty(GameInvite.PayloadOf(inviteRowId)?.VariantKey);

    public static GameEvent? Load(int inviteRowId)
    {
        if (GameInvite.PayloadOf(inviteRowId) is not { VariantKey.Length: > 0 } payload)
            return null;
        var card = Db.QueryFirstRecord<GameEvent>("SELECT * FROM GameEvents WHERE UniqueID = ? LIMIT 1", $"{EventPack}.{payload.VariantKey}");
        if (card is not null)
            card.EventText = Fill(card.EventText, payload);
        return card;
    }

    public static string? Fill(string? text) => text?.Replace("[Artist]", Or(GameManager.bandName, "your artist"));

    public static string? Fill(string? text, DavevErizezuvInvitePayload? payload) =>
        Fill(text)?.Replace("[InvitingNpc]", GuestPerformerRole.NameOfHeadliner(payload?.InvitingNpcName));

    public static void WriteFor(int inviteRowId)
    {
        if (GameInvite.TypeOf(inviteRowId) is null)
            return;
        var role = RoleOf(inviteRowId);
        if (role != InviteRole.Attendee)
            Write(InviteRole.Attendee);
        Write(role, GameInvite.PayloadOf(inviteRowId));
    }

    public static void Write(InviteRole role, DavevErizezuvInvitePayload? payload = null)
    {
        foreach (var seed in role.Wordings)
        {
            GameOption[] options =
            [
                role.Option(seed, seed.AcceptOption, seed.AcceptResponse, true, payload),
                .. role.OtherYes is var (text, response) ? [role.Option(seed, text, response, true, payload)] : Array.Empty<GameOption>(),
                role.Option(seed, seed.DeclineResponse, seed.DeclineResponse, false, payload)
            ];
            GameEventsManager.Store(new GameEvent
            {
                UniqueID = $"{EventPack}.{seed.Key}", EventName = seed.Title, Background = "home", Pose = role.Pose, TriggerPercentage = 100,
                Requirements = JsonSerializer.Serialize(new[] { new { activeFlags = new[] { role.Flag } } }),
                EventText = seed.EventText, Options = JsonSerializer.Serialize(options, Json.Plain),
                EventPack = EventPack, EventVers = "1", SpecialTag = EventPack, ChoiceDisplayMode = "buttons"
            });
        }
    }

    /// <param name="title">What the answer means, in a word or two, and then in a sentence.</param>
    /// <param name="gives">The figures that it changes.</param>
    public static GameOption Answer(string optionText, string response, int happiness, string title, string meaning, string gives, string followUp) => new()
    {
        optionText = optionText, successPercentage = 100, cardSubtitle = title, cardDescription = $"{meaning} {gives}.",
        positiveOutcome = new Outcome { happiness = happiness, FollowUpText = followUp, effects = { [Effect] = response } }, negativeOutcome = new Outcome()
    };

    /// <summary>The year's invitations may come with its first look at the list, before any week has ended; a week's first look is enough.</summary>
    private static void LookForInvites()
    {
        if (GameManager.Career.leagueLook == GameManager.weekTotal || GameManager.currentState != GameManager.State.Running)
            return;
        GameManager.Career.leagueLook = GameManager.weekTotal;
        if (LevelsManager.levelValue < InviteRole.LeastLevel || !InviteRole.IsInvitedIn(GameManager.year, GameManager.week))
            return;
        GameWeek.Invite();
        // Nobody loads the career for a better invitation.
        GameManager.SaveGame();
    }

    private static InviteEntryViewModel CardOf(Invites invite)
    {
        var payload = GameInvite.Parse(invite.String2);
        var day = DayIn(invite.Year);
        return new InviteEntryViewModel
        {
            Title = Or(invite.String1, GameName + " Invitation"), Subtitle = InviteRole.Named(payload?.Role).Subtitle,
            Deadline = $"Answer by {day:MMMM d}", LastDay = day, RowId = invite.rowid, InviteType = invite.InviteType ?? "",
            InviteCategory = EventPack, ArtistName = payload?.InvitingNpcName ?? GameManager.bandName, Opens = card => Open(card.RowId)
        };
    }

    /// <summary>Without a song it's urgent: whoever won't be home before the show is asked at once.</summary>
    private static InviteEntryViewModel CardOf(DavevErizezuvFootballGamePreparation preparation) => new()
    {
        Title = "Prepare Halftime Show", Subtitle = InviteRole.Headliner.InviteType, Deadline = $"The show is on {DayIn(preparation.GameYear):MMMM d}",
        LastDay = new ShowSetlist(preparation.PreparationID).Count == 0 ? DayIn(preparation.GameYear) : null,
        RowId = preparation.PreparationID, InviteType = PreparationType, InviteCategory = EventPack, ArtistName = GameManager.bandName, CountsForBadge = false,
        Opens = card => XamlManager.ShowDavevErizezuvPreparationDialog(card.RowId)
    };
}
