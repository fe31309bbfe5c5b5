/*
 * Settles one round of haggling over an invitation's fee. NegotiateInvite reads the invitation
 * with its edition, festival and slot, lets CalculatePlayerNegotiationPower turn the player's
 * popularity into a range around the fee, and stores the fee that comes out. IsAccepted stays as
 * it was, so the player still has to answer the invitation afterwards.
 */
using static KEL.FestivalDatabaseHelper;

namespace KEL;

/// <param name="FinalOffer">The fee that is on the table now.</param>
public sealed record FestivalNegotiationResult(bool Success, string Message, int FinalOffer, bool CanNegotiateFurther);

/// <summary>Talks about the fee of an invitation without its contract's page: a festival meets the player halfway.</summary>
public static partial class FestivalManager
{
    private const int MostNegotiations = 3;

    public static FestivalNegotiationResult NegotiateInvite(int inviteId, int counterOffer)
    {
        if (GetPlayerInviteById(inviteId) is not { } invite)
            return new(false, "Invite not found", 0, false);
        if (invite.NegotiationAttempts >= MostNegotiations)
            return new(false, "Maximum negotiation attempts reached. Take it or leave it!", invite.OfferAmount, false);
        // The checks up to here return before anything is stored, so a failed lookup costs no
        // attempt.
        if (GetFestivalInstanceById(invite.InstanceID) is not { } edition || GetFestivalById(edition.FestivalID) is not { } festival || GetFestivalLineupSlotById(invite.SlotID) is not { } slot)
            return new(false, "Festival information not found", invite.OfferAmount, false);

        // The power lies between 0.1 and 0.9, so the flexibility lies between 0.32 and 0.48.
        var (offer, flexibility) =
            (invite.OfferAmount, 0.3f + 0.2f * CalculatePlayerNegotiationPower(Attributes.GetPopularityForRegion(festival.Region), festival, slot));
        var (low, high) = (Rounded((1 - flexibility) * offer), Rounded((1 + flexibility) * offer));
        // With a fee of 1000 and a flexibility of 0.4 the range is 600 to 1400: asking 500 brings
        // 880, asking 2000 brings 1200, and 1400 is taken as it is.
        var (next, message) = counterOffer < low ? (Rounded(low + 0.7f * (offer - low)), "That's too low for us. How about ${0}?")
            : counterOffer > high ? (Rounded(offer + 0.5f * (high - offer)), "We can't go that high. Our final offer is ${0}.")
            : (counterOffer, "Great! We can work with that offer.");
        (invite.OfferAmount, invite.NegotiationAttempts) = (next, invite.NegotiationAttempts + 1);
        UpdatePlayerInvite(invite);
        // Success means that the counter-offer was within the range, edges included; a refusal has
        // changed the stored fee, too.
        return new(counterOffer >= low && counterOffer <= high, string.Format(message, next), next, invite.NegotiationAttempts < MostNegotiations);

        static int Rounded(float amount) => (int)MathF.Round(amount);
    }

    /// <summary>Who is better known than a slot asks has more to say, at great festivals and as a headliner less.</summary>
    public static float CalculatePlayerNegotiationPower(float popularity, Festival festival, FestivalLineupSlot slot) => Math.Clamp(
        Math.Clamp(popularity / 100, 0, 1) - 0.001f * festival.PublicPrestige - (slot.IsHeadliner ? 0.2f : 0)
            + Math.Clamp((popularity - slot.MinPopularityRequired) / 100, 0, 0.3f), 0.1f, 0.9f);
}
