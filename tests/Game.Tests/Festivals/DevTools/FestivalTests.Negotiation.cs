/*
 * Haggles over one festival invitation on its third and last attempt, with 10,000 on offer and a
 * player nobody knows in the UK. A refused demand moves the offer only part of the way towards it:
 * asking 5,000 brings 9,040, asking 20,000 brings 11,600.
 */
using static KEL.Tests.TestCareer;

namespace KEL.Tests;

public sealed partial class FestivalTests
{
    [Theory]
    [InlineData(12_000, true, 12_000)]
    [InlineData(5_000, false, 9_040)]
    [InlineData(20_000, false, 11_600)]
    public void A_festival_meets_an_unknown_player_a_little(int asked, bool isAccepted, int offer)
    {
        var edition = EditionOf("Saltmarsh Sound Festival");
        FestivalManager.CreatePlayerInvite(edition, FestivalDatabaseHelper.GetFestivalById(edition.FestivalID)!,
            FestivalDatabaseHelper.GetFestivalLineupSlots(edition.FestivalID)[0]);
        Db.Execute("UPDATE bandmembers SET UKPop = 0; UPDATE FestivalInvites SET OfferAmount = 10000, NegotiationAttempts = 2");
        var invite = Read<int>("SELECT InviteID FROM FestivalInvites");
        var answer = FestivalManager.NegotiateInvite(invite, asked);
        Assert.Equal((isAccepted, offer, false), (answer.Success, answer.FinalOffer, answer.CanNegotiateFurther));
        // With the attempts used up, the same demand is turned away and the last offer stands.
        Assert.Equal(new FestivalNegotiationResult(false, "Maximum negotiation attempts reached. Take it or leave it!", offer, false),
            FestivalManager.NegotiateInvite(invite, asked));
    }
}
