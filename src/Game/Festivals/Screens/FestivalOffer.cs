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

    /// <summary>None for an invitation.</summary>
    public FestivalAnswer? Answer { get; init; }

    public required int Amount { get; set; }

    /// <summary>The first offer, by which every counter-offer is measured.</summary>
    public required int OriginalAmount { get; init; }

    public int NegotiationAttempts { get; set; }
    public required string Duration { get; init; }

    public DateTime? Day => Edition?.DayOf(Slot);

    public static FestivalOffer? Of(FestivalInvite invite)
    {
        if (FestivalDatabaseHelper.GetFestivalInstanceById(invite.InstanceID) is not { } edition
            || FestivalDatabaseHelper.GetFestivalById(edition.FestivalID) is not { } festival
            || FestivalDatabaseHelper.GetFestivalLineupSlotById(invite.SlotID) is not { } slot)
        {
            return null;
        }

        var terms = JsonColumn.Read<Dictionary<string, JsonElement>>(invite.ContractTerms);
        return new FestivalOffer
        {
            Festival = festival, Slot = slot, Edition = edition, Year = edition.Year, Invite = invite, Amount = invite.OfferAmount,
            OriginalAmount = invite.OriginalAmount > 0 ? invite.OriginalAmount : invite.OfferAmount, NegotiationAttempts = invite.NegotiationAttempts,
            Duration = terms.TryGetValue("performance_duration", out var duration) ? duration.ToString() : "45 minutes"
        };
    }

    /// <summary>The answer to a request: however often it is opened that week, it stays as it was left.</summary>
    public static FestivalOffer To(Festival festival, FestivalLineupSlot slot, FestivalAnswer answer) => new()
    {
        Festival = festival, Slot = slot, Edition = FestivalDatabaseHelper.GetFestivalInstanceByFestivalIdAndYear(festival.FestivalID, answer.Year),
        Year = answer.Year, Answer = answer, Amount = answer.Amount, OriginalAmount = answer.OriginalAmount,
        NegotiationAttempts = answer.NegotiationAttempts, Duration = "45-60 minutes"
    };

    /// <summary>Keeps what has been negotiated.</summary>
    public void Keep()
    {
        if (Invite is { } invite)
        {
            (invite.OriginalAmount, invite.NegotiationAttempts, invite.OfferAmount) = (OriginalAmount, NegotiationAttempts, Amount);
            FestivalDatabaseHelper.UpdatePlayerInvite(invite);
        }
        if (Answer is { } answer)
            (answer.Amount, answer.NegotiationAttempts) = (Amount, NegotiationAttempts);
    }
}
