/*
 * Judges whether the player fits a slot, sets the odds of an invitation and carries it from offer
 * to answer. CreatePlayerInvite stores the offer, flags the edition, notes the deadline in the
 * calendar and shows a card. RespondToInvite records the answer and on a yes hands over to
 * BookPlayer, which turns down the edition's other open invitations. The fee is fixed when the
 * invite is made, so popularity gained afterwards doesn't raise it.
 */
using System.Text.Json;
using static KEL.FestivalDatabaseHelper;

namespace KEL;

/// <summary>Whom promoters invite, and what becomes of it.</summary>
public static partial class FestivalManager
{
    private const int DaysToAnswer = 14;

    /// <summary>
    /// Every condition has to hold, including the career levels of both festival and slot. A slot
    /// without genres is open to all; otherwise one genre in common is enough.
    /// </summary>
    public static bool DoesPlayerQualifyForSlot(Festival festival, FestivalLineupSlot slot)
    {
        var level = LevelsManager.levelValue;
        var genres = GenresOf(festival, slot);
        return AchievementManager.playerStats.IsOnStage
            && level >= festival.MinPlayerCareerLevel && level >= slot.MinPlayerCareerLevel
            && Attributes.GetPopularityForRegion(festival.Region) >= slot.MinPopularityRequired
            && IsOfAge(slot)
            && (genres.Count == 0 || genres.Intersect(GetPlayerGenres()).Any())
            && CheckEligibilityRules(festival.GetEligibilityRulesDictionary());
    }

    /// <summary>
    /// Both limits are included: with 18 to 30, a player of 18 or of 30 still passes.
    /// </summary>
    internal static bool IsOfAge(FestivalLineupSlot slot) => Attributes.Age is var age && age >= slot.MinAge && age <= slot.MaxAge;

    /// <summary>The player's own genre, and those that they have learned.</summary>
    public static List<string> GetPlayerGenres() => [Attributes.genre, .. Db.Query<string>("SELECT genre FROM learnedgenres WHERE canUse = 1")];

    /// <summary>
    /// No rules means eligible, and a key that isn't listed here passes, so a misspelt one
    /// restricts nothing. Going through text lets 2 and "2" count alike, and lowering the case is
    /// needed because a JSON false reads as "False". A minimum that isn't a whole number makes
    /// int.Parse throw.
    /// </summary>
    public static bool CheckEligibilityRules(Dictionary<string, JsonElement> rules) => rules.All(rule => rule.Key.ToLowerInvariant() switch
    {
        "minimum_albums" => Released("DiscFormat = 'Album' AND COALESCE(isDeluxe, 0) = 0") >= int.Parse(rule.Value.ToString()),
        "minimum_singles" => Released("DiscFormat = 'Single'") >= int.Parse(rule.Value.ToString()),
        "requires_label" => rule.Value.ToString().ToLowerInvariant() is "false" or "0" || Attributes.recordLabel != "",
        _ => true
    });

    /// <summary>
    /// The condition becomes part of the SQL as it stands, so it has to be a fixed text from the
    /// code, like those above.
    /// </summary>
    private static int Released(string format) => Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Discs WHERE Player = 1 AND Released = 1 AND {format}");

    /// <summary>
    /// Prestige lowers the base, popularity beyond the slot's minimum raises it, and headlining
    /// costs 0.15. With prestige 50, popularity 70 where 40 is required, and a headliner slot: 0.4
    /// + 0.3 - 0.15 = 0.55. Popularity below the minimum adds 0 rather than subtracting.
    /// </summary>
    public static float CalculatePlayerInviteChance(Festival festival, FestivalLineupSlot slot)
    {
        var open = Math.Clamp(0.5f - 0.002f * festival.PublicPrestige, 0.3f, 0.5f);
        var known = Math.Clamp((Attributes.GetPopularityForRegion(festival.Region) - slot.MinPopularityRequired) / 100, 0, 0.4f);
        return Math.Clamp(open + known - (slot.IsHeadliner ? 0.15f : 0), 0.1f, 0.9f);
    }

    /// <summary>What the player would be offered for a slot now.</summary>
    public static int EstimateSlotPaymentForPlayer(Festival festival, FestivalLineupSlot slot) =>
        CalculateSlotPayment(slot, Attributes.GetPopularityForRegion(festival.Region), LevelsManager.levelValue);

    /// <summary>Invites the player to a slot, once.</summary>
    public static void CreatePlayerInvite(FestivalInstance edition, Festival festival, FestivalLineupSlot slot)
    {
        if (PlayerInviteExists(edition.InstanceID, slot.SlotID))
            return;
        var today = GameCalendar.Today;
        var deadline = today.AddDays(DaysToAnswer);
        // The answer is due before the festival begins: when it starts in 10 days, the deadline
        // moves from day 14 to day 9.
        if (deadline >= edition.Start)
            deadline = edition.Start.AddDays(-1);
        var invite = new FestivalInvite
        {
            InstanceID = edition.InstanceID, SlotID = slot.SlotID, InviteDate = StoredDate.Text(today), ResponseDeadline = StoredDate.Text(deadline),
            OfferAmount = EstimateSlotPaymentForPlayer(festival, slot),
            PerformanceDate = StoredDate.Text(edition.DayOf(slot)), ContractTerms = GenerateContractTerms(slot)
        };
        // Comes before the calendar note and the card, since both carry the invite's ID.
        SavePlayerInvite(invite);
        Db.Execute("UPDATE FestivalInstances SET IsPlayerInvited = 1 WHERE InstanceID = ?", edition.InstanceID);
        Book(deadline, DeadlineNote, festival, " - Response Due", "FestivalInvite", invite.InviteID, "Festival Management");
        TurnNews.TellLine("ticket", $"{festival.FestivalName} wants you on its bill.");
        Invitations.Tell(CardOf(invite));
    }

    /// <summary>
    /// Gives the terms as JSON text. A headliner gets 90 minutes instead of 45 and two further
    /// entries, so a reader can't count on those two keys being there.
    /// </summary>
    public static string GenerateContractTerms(FestivalLineupSlot slot)
    {
        var terms = new Dictionary<string, object>
        {
            ["performance_duration"] = slot.IsHeadliner ? "90 minutes" : "45 minutes",
            ["sound_check_time"] = "2 hours before performance",
            ["merchandise_allowed"] = true,
            ["recording_rights"] = "Festival retains recording rights",
            ["cancellation_policy"] = "30 days notice required"
        };
        if (slot.IsHeadliner)
            (terms["encore_allowed"], terms["backstage_requirements"]) = (true, "Premium rider included");
        return JsonSerializer.Serialize(terms);
    }

    /// <summary>The player's answer. A yes books the slot for the fee on the contract, and half of it is paid.</summary>
    public static void RespondToInvite(int inviteId, bool accept, string? declineReason = null)
    {
        if (GetPlayerInviteById(inviteId) is not { } invite)
        {
            Log.Error($"[FestivalManager] Invite {inviteId} not found");
            return;
        }
        (invite.IsAccepted, invite.ResponseDate, invite.DeclineReason) = (accept ? 1 : 0, StoredDate.Today, declineReason);
        // The answer must be stored before BookPlayer runs: that declines every invite of the
        // edition whose IsAccepted is still null, and would otherwise turn down the accepted one
        // too.
        UpdatePlayerInvite(invite);
        if (accept && GetFestivalInstanceById(invite.InstanceID) is { } edition && GetFestivalLineupSlotById(invite.SlotID) is { } slot)
            BookPlayer(edition, slot, invite.OfferAmount, "", atSigning: invite.OfferAmount / 2);
    }

    /// <summary>Unanswered ones stay open until their deadline, whatever the player does meanwhile.</summary>
    internal static IEnumerable<InviteEntryViewModel> InviteCards() => GetPendingPlayerInvites().Select(CardOf);

    /// <summary>
    /// Falls back to general names when the festival can't be found or the slot has no name, so the
    /// card can still be shown. RowId is what leads from the card to the contract.
    /// </summary>
    private static InviteEntryViewModel CardOf(FestivalInvite invite)
    {
        var festival = GetFestivalInstanceById(invite.InstanceID) is { } edition ? GetFestivalById(edition.FestivalID) : null;
        var slot = GetFestivalLineupSlotById(invite.SlotID)?.SlotName is { Length: > 0 } name ? name : "Performance Slot";
        var title = festival?.FestivalName ?? "Unknown Festival";
        return new InviteEntryViewModel
        {
            Title = title, Subtitle = $"{slot} | {UIMaster.Dollars(invite.OfferAmount)}",
            Message = $"You've been invited to perform at {title}!\nSlot: {slot}\nOffer: {UIMaster.Dollars(invite.OfferAmount)}\nResponse deadline: {invite.ResponseDeadline}",
            Deadline = "Answer by " + StoredDate.Show(invite.ResponseDeadline, "MMM d"), LastDay = StoredDate.Read(invite.ResponseDeadline),
            RowId = invite.InviteID, InviteType = "Festival", InviteCategory = "Festival",
            Icon = "campground", Opens = card => MainViewModel.ShowFestivalInvitationContract(card.RowId)
        };
    }
}
