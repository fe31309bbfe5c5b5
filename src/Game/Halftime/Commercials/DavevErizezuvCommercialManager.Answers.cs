/*
 * Turns open commercial offers into cards among the invitations, opens one as an event with two
 * choices, and carries out the choice. InviteCards lists the open rows, and a card's Opens leads
 * to LaunchInviteEvent, which keeps the row in activeInviteRowId. Apply hands the chosen text to
 * HandleInviteResponse, which answers the invite, moves the brand relationship and updates the
 * offer's history row. The row and the follow-up text pass between these calls in static fields,
 * so one offer is handled at a time.
 */
using System.Text.Json;

namespace KEL;

/// <summary>An offer's card among the invitations, the card it opens, and the player's answer.</summary>
public static partial class DavevErizezuvCommercialManager
{
    /// <summary>
    /// The effect key under which BuildOfferOption stores the answer, "Accept" or "Decline".
    /// </summary>
    internal const string InviteOutcome = "davevErizezuvCommercialInviteResponse";

    /// <summary>
    /// An alignment below UnlikelyFit adds a warning to the card: a cameo may be offered from 35,
    /// so one at 40 is flagged. RelationshipDelta is added on signing and subtracted on passing.
    /// </summary>
    private const int UnlikelyFit = 45, AcceptHypeDelta = 4, RelationshipDelta = 5;

    /// <summary>The row in <c>Invites</c> whose card is open; 0 for none.</summary>
    private static int activeInviteRowId;

    /// <summary>
    /// Written by HandleInviteResponse and read by Apply right after it.
    /// </summary>
    private static string? lastInviteResponseFollowUpText;

    /// <summary>
    /// Gives null for missing or malformed JSON instead of throwing. Callers then fall back to the
    /// cameo tier and to the payout in the invite's own Float1.
    /// </summary>
    public static CommercialInvitePayload? TryParsePayload(string? json)
    {
        if (string.IsNullOrEmpty(json))
            return null;
        try
        {
            return JsonSerializer.Deserialize<CommercialInvitePayload>(json, Json.Plain);
        }
        catch (JsonException e)
        {
            Warn("Failed to parse invite payload: " + e.Message);
            return null;
        }
    }

    /// <summary>
    /// Only shows the offer. Nothing about the invite changes until HandleInviteResponse runs, so
    /// an offer can be opened again.
    /// </summary>
    public static void LaunchInviteEvent(int inviteRowId)
    {
        activeInviteRowId = inviteRowId;
        if (Find(inviteRowId) is not { } invite)
        {
            Warn($"Invite row {inviteRowId} not found.");
            return;
        }
        var payload = TryParsePayload(invite.String2);
        // The first brand of the table stands in when the offer's brand is not found, so that the
        // card has a pitch and a name to show.
        var (brand, tier) = (GetBrand(payload?.BrandKey) ?? CommercialBrand.All[0], TierOf(payload));
        var offered = payload?.PayoutOffered ?? invite.Float1;
        // What is left after the manager's part: with a part of 0.2, an offer of 150,000 reads as
        // 120,000 here, while the card's main text names the full 150,000.
        var pay = FormatMoney(offered * (1 - Attributes.ManagersPart()));
        var hype = GameManagerAdvancedSettings.IsPrestigeHypeEnabled ? $" Hype +{AcceptHypeDelta}." : "";
        var role = tier == LeadStarTier ? "They want you as the face of the campaign — the entire spot built around you."
            : "They want you for a featured cameo in their Big Game commercial alongside other stars.";
        // The pattern fails on a null payload, so an unreadable offer gets no warning. 44 is
        // flagged, 45 is not.
        var warning = payload is { AlignmentAtOffer: < UnlikelyFit } ? "\n\nYour team flags it: this is not an obvious brand fit. Fans may have opinions." : "";
        var card = new GameEvent
        {
            EventName = TitleOf(tier), Background = "home", Pose = "curious", TriggerPercentage = 100, EventPack = EventPack,
            SpecialTag = EventPack, UniqueID = $"{EventPack}.offer.{inviteRowId}", EventVers = "1", ChoiceDisplayMode = "buttons",
            EventText = $"{brand.Pitch}\n\n{role}\n\nThe spot airs during the {BigGame.GameName} broadcast. The offer on the table is {FormatMoney(offered)}.{warning}",
            Options = Write(new[]
            {
                BuildOfferOption("Sign the deal", "Sign", $"Accept the {tier.ToLowerInvariant()} campaign with {brand.DisplayName}. "
                    + $"About {pay} on game night{Attributes.AfterManager}: more for a hit, less for a flop.{hype}", 1,
                    $"Your team signs with {brand.DisplayName}. The shoot is booked; the spot airs on Big Game night.", "Accept"),
                BuildOfferOption("Pass", "Pass", $"Decline the commercial offer. {brand.DisplayName} asks somebody else.", 0,
                    $"Your team passes. {brand.DisplayName} moves on to another artist.", "Decline"),
            }),
        };
        // A card that fails to show is only logged; the invite is still unanswered and stays in
        // the list.
        if (!GameEventsManager.PlayEvent(card, null))
            Tell($"Failed to show offer card for invite {inviteRowId}.");
    }

    /// <returns>False when no offer waits.</returns>
    public static bool HandleInviteResponse(string? response)
    {
        // Cleared first, so that an answer that finds no invite cannot leave the text of an
        // earlier one behind.
        lastInviteResponseFollowUpText = null;
        // Without an open card, for instance because the static field is back at 0 after a
        // restart, the newest open offer is the one answered.
        var row = activeInviteRowId > 0 ? activeInviteRowId : LatestOpen();
        if (Find(row) is not { } invite)
        {
            Warn("Could not resolve invite row for response.");
            return false;
        }
        // Whatever is not "Accept", upper and lower case aside, counts as a refusal, null
        // included.
        var accepted = Same(response, "Accept");
        // The same word goes into the invite and the history. DueCampaigns looks for 'Accept'
        // exactly, so a changed spelling would keep signed campaigns from airing.
        var status = accepted ? "Accept" : "Decline";
        Invites.Answer(row, accepted, status);
        var payload = TryParsePayload(invite.String2);
        ApplyBrandRelationshipDelta(payload?.BrandKey, accepted ? RelationshipDelta : -RelationshipDelta);
        if (accepted)
            Attributes.AddArtistHype(null, AcceptHypeDelta);
        // The history row exists since CreateInvite, so this normally takes the conflict path and
        // changes only status, acceptance and update time.
        RecordHistory(row, invite.InviteType, TierOf(payload), invite.String1, payload, status, accepted);
        var name = GetBrand(payload?.BrandKey)?.DisplayName ?? "the brand";
        lastInviteResponseFollowUpText = accepted
            ? $"The deal with {name} is signed. The commercial airs during the {BigGame.GameName} — payout and exposure land on game night."
            : $"Your team declines {name.Possessive()} offer. The brand's agency notes the pass.";
        UIMaster.RefreshInviteNotifications();
        // Back to none, so that the next answer is not booked on this row.
        activeInviteRowId = 0;
        return true;
    }

    /// <summary>The player has chosen on the card: what it says after that is known only now.</summary>
    internal static bool Apply(EffectData data)
    {
        // Must run before the text is read, because it sets the text.
        if (!HandleInviteResponse(data.textValue))
            return false;
        // Replaces the follow-up that BuildOfferOption put on the option with the one made for
        // this answer.
        if (data.outcomeContext is { } outcome)
            outcome.FollowUpText = lastInviteResponseFollowUpText;
        return true;
    }

    /// <summary>
    /// SQLite leaves its implicit rowid out of *, so it is selected by name. CardOf needs it as the
    /// RowId that LaunchInviteEvent later looks up.
    /// </summary>
    internal static IEnumerable<InviteEntryViewModel> InviteCards() =>
        Db.Query<Invites>("SELECT *, rowid AS rowid FROM Invites WHERE PlayerResponse IS NULL AND InviteType IN (?, ?)",
            CameoInviteType, LeadStarInviteType).Select(CardOf);

    /// <summary>
    /// Title and kind come from the invite's own type, not from the JSON, so they hold even when
    /// the payload cannot be read. The last day is the game's day in the invite's year.
    /// </summary>
    private static InviteEntryViewModel CardOf(Invites invite)
    {
        var payload = TryParsePayload(invite.String2);
        var date = BigGame.DateIn(invite.Year);
        var day = GameCalendar.DateOf(date.GameWeek, date.GameYear, date.GameDay);
        return new InviteEntryViewModel
        {
            Title = TitleOf(invite.InviteType == LeadStarInviteType ? LeadStarTier : CameoTier),
            Subtitle = $"{payload?.BrandName} offers {FormatMoney(payload?.PayoutOffered ?? invite.Float1)}",
            Deadline = $"Answer by {day:MMMM d}", LastDay = day, RowId = invite.rowid, InviteType = invite.InviteType ?? "",
            InviteCategory = EventPack, ArtistName = GameManager.bandName, Opens = card => LaunchInviteEvent(card.RowId),
        };
    }

    /// <summary>
    /// Expects a row that exists; CreateInvite calls it straight after adding one. The news line is
    /// added only while the state is Loading, the invitation is announced either way.
    /// </summary>
    private static void TellOfInvite(int inviteRowId)
    {
        var card = CardOf(Find(inviteRowId)!);
        if (GameManager.currentState == GameManager.State.Loading)
            TurnNews.TellLine("tv", $"A brand wants you in its commercial: {card.Subtitle}.");
        Invitations.Tell(card);
    }

    /// <summary>
    /// Success is 100 percent, so the positive outcome carries everything and the negative one
    /// stays empty.
    /// </summary>
    private static GameOption BuildOfferOption(string text, string title, string meaning, int happiness, string followUp, string response) => new()
    {
        optionText = text, successPercentage = 100, cardSubtitle = title, cardDescription = meaning,
        positiveOutcome = new Outcome { happiness = happiness, FollowUpText = followUp, effects = { [InviteOutcome] = response } },
        negativeOutcome = new Outcome(),
    };

    /// <summary>
    /// Rows are compared by rowid, so the highest one is taken as the newest offer.
    /// </summary>
    private static int LatestOpen() =>
        Db.ExecuteScalar<int>("SELECT rowid FROM Invites WHERE PlayerResponse IS NULL AND InviteType IN (?, ?) ORDER BY rowid DESC LIMIT 1",
            CameoInviteType, LeadStarInviteType);

    /// <summary>
    /// Row 0 means none and is turned away without a query.
    /// </summary>
    private static Invites? Find(int row) => row < 1 ? null : Invites.Find(row);
    private static string TitleOf(string tier) => tier == LeadStarTier ? "Derid Odudazer Commercial Offer" : "Derid Odudazer Cameo Offer";
    /// <summary>
    /// A missing payload or an empty tier counts as a cameo, the smaller of the two parts.
    /// </summary>
    private static string TierOf(CommercialInvitePayload? payload) => payload is { Tier.Length: > 0 } ? payload.Tier : CameoTier;
    private static string Write<T>(T value) => JsonSerializer.Serialize(value, Json.Plain);
}
