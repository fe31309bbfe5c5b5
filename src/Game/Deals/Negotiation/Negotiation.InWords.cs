namespace KEL;

/// <summary>What the terms come to for the player.</summary>
public sealed partial class Negotiation
{
    /// <summary>What the deal takes, in the player's own figures.</summary>
    /// <param name="seconds">How long the player has haggled.</param>
    public string CostInWords(double seconds)
    {
        var deal = ToContract();
        deal.BonusPaid = deal.SigningBonus;
        var price = ContractManager.BuyoutCost(deal, inCareer.hasRelationship ? inCareer.Relationship : CalculateRelationship(seconds));
        return $"{LabelsPart(deal)}\nLeaving on the first day would cost {UIMaster.Dollars(price)}.";
    }

    /// <summary>What haggling has done to the relationship; empty while it has done nothing, and with a label that knows the player: it goes on thinking what it thought.</summary>
    /// <param name="seconds">How long the player has haggled.</param>
    public string StartInWords(double seconds)
    {
        if (inCareer.hasRelationship || changes == 0 && seconds <= Patience)
            return "";
        var start = CalculateRelationship(seconds);
        return $"Your relationship would start at {start}%{(seconds > Patience ? ", as this has taken more than five minutes" : "")}."
            + (IsContractUnchanged ? "" : $" With the advance and record royalty they offered, it's {start - PoorStart + ContractManager.GoodStart}%.")
            + (changes is > 0 and < ManyChanges ? " Many changes take off 5%." : "");
    }

    /// <summary>What the label would have of that from which the player lives now.</summary>
    private string LabelsPart(PlayerContract deal)
    {
        var stats = AchievementManager.playerStats;
        if (!stats.IsOnStage)
            return "What you earn by working for others stays yours.";
        if (!IsPartOfDeal(Term.royaltyRateTouring))
            return "What you earn on tour stays yours.";

        var part = 1 - Math.Min(deal.TourRoyalties, 1);
        // Whoever has been signed before may have toured for a label.
        var earned = stats.hasSignedRecordDealBefore ? 0 : GameManager.Career.tourDiary.Evenings.Sum(evening => Math.Max(evening.Earned, 0));
        if (earned < 1)
            return $"Of every $100 from your gigs, ${100 * part:0} would be the label's.";
        var lost = MathF.Round(earned * part);
        return $"Of {UIMaster.Dollars((long)earned)} from your last tour, {UIMaster.Dollars((long)lost)} would be the label's."
            + (lost > deal.RecordAdvance + deal.SigningBonus ? " That's more than they pay you now." : "");
    }
}
