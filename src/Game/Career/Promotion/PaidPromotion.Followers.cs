/*
 * Sells followers and the verification badge on Vediza from a fixed price list. BuyBoost tells the
 * badge from the follower packs by name, pays through Buy with the effect as a callback, and sends
 * a message about the result.
 */
namespace KEL;

/// <param name="Followers">0 for the badge.</param>
public sealed record VedizaBoost(string Name, float Price, int Followers, float Risk);

public static partial class PaidPromotion
{
    public const string Verification = "Verification";

    /// <summary>Whoever has more is verified for nothing.</summary>
    internal const int FollowersForBadge = 999_999;

    /// <summary>
    /// Packs cost 10 per follower. The badge has 0 followers and 0 risk because its branch in
    /// BuyBoost reads neither.
    /// </summary>
    public static readonly IReadOnlyList<VedizaBoost> VedizaBoosts =
    [
        new("100K", 1_000_000, 100_000, UsualRisk), new("250K", 2_500_000, 250_000, UsualRisk), new("500K", 5_000_000, 500_000, 2 * UsualRisk),
        new("1M", 10_000_000, 1_000_000, 2 * UsualRisk), new(Verification, 10_000_000, 0, 0)
    ];

    public static void BuyBoost(VedizaBoost boost)
    {
        if (boost.Name == Verification)
        {
            Buy(boost.Price, Finances.Promotion, () => UIMaster.VedizaVerified = true);
            // Exactly 999,999 followers still brings the message; one more does not.
            if (Attributes.Followers <= FollowersForBadge)
                VedizaMessages.getVedizaMessage("Vediza Verification Check", VedizaMessages.Fan, "", "", isCaught: false);
        }
        else
        {
            Buy(boost.Price, Finances.Promotion, () => Attributes.AddToVedizaBots(boost.Followers));
            // Drawn once and kept, so that the message and the public opinion agree on whether the
            // player was caught.
            var isCaught = RandomHelper.CheckCaughtChance(boost.Risk);
            VedizaMessages.getVedizaMessage(isCaught ? "Vediza Caught" : "Vediza Not Caught", VedizaMessages.Fan, "", "", isCaught);
            if (isCaught)
                Expose(new DesperateOpinion());
        }
    }
}
