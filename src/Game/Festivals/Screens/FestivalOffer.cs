using System.Text.Json;

namespace KEL;

/// <summary>What a promoter offers for a slot: to somebody they have invited, or to somebody who has asked.</summary>
public sealed class FestivalOffer
{
    public required Festival Festival { get; init; }
    public required FestivalLineupSlot Slot { get; init; }

    /// <summary>None while the year isn't planned yet.</summary>
    public FestivalInstance? Edition { get; init; }

    /// <summary>The game year of the edition.</summary>
    public required int Year { get; init; }

    /// <summary>None for an answer to the player's own request.</summary>
    public FestivalInvite? Invite { get; init; }

    public required int Amount { get; set; }

    /// <summary>The first offer, by which every counter-offer is measured.</summary>
    public required int OriginalAmount { get; init; }

    public int NegotiationAttempts { get; set; }
    public required string Duration { get; init; }
    public required string PaymentTerms { get; init; }

    public DateTime? Day => Edition?.DayOf(Slot);

    public static FestivalOffer? Of(FestivalInvite invite)
    {
        if (FestivalDatabaseHelper.GetFestivalInstanceById(invite.InstanceID) is not { } edition || FestivalDatabaseHelper.GetFestivalById(edition.FestivalID) is not { } festival
            || FestivalDatabaseHelper.GetFestivalLineupSlotById(invite.SlotID) is not { } slot)
        {
            return null;
        }

        var terms = JsonColumn.Read<Dictionary<string, JsonElement>>(invite.ContractTerms);
        return new FestivalOffer
        {
            Festival = festival, Slot = slot, Edition = edition, Year = edition.Year, Invite = invite, Amount = invite.OfferAmount,
            OriginalAmount = invite.OriginalAmount > 0 ? invite.OriginalAmount : invite.OfferAmount, NegotiationAttempts = invite.NegotiationAttempts,
            Duration = terms.TryGetValue("performance_duration", out var duration) ? duration.ToString() : "45 minutes", PaymentTerms = "50% upon signing, 50% after performance"
        };
    }

    /// <summary>The answer to a request.</summary>
    public static FestivalOffer To(Festival festival, FestivalLineupSlot slot, int gameYear, int amount) => new()
    {
        Festival = festival, Slot = slot, Edition = FestivalDatabaseHelper.GetFestivalInstanceByFestivalIdAndYear(festival.FestivalID, gameYear), Year = gameYear,
        Amount = amount, OriginalAmount = amount, Duration = "45-60 minutes", PaymentTerms = "Payment within 30 days after performance"
    };
}
