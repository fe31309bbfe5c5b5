namespace KEL;

/// <summary>What the terms come to for the player.</summary>
public sealed partial class Negotiation
{
    /// <summary>What the deal takes, in the player's own figures, as markup.</summary>
    /// <param name="seconds">How long the player has haggled.</param>
    public string CostInWords(double seconds)
    {
        var deal = ToContract();
        deal.BonusPaid = deal.SigningBonus;
        var price = ContractManager.BuyoutCost(deal, inCareer.hasRelationship ? inCareer.Relationship : CalculateRelationship(seconds));
        return (deal.RecordAdvance > 0 ? "Your royalties pay this back first.\n" : "") + $"{LabelsPart(deal)}\nLeaving on the first day would cost {UIMaster.Dollars(price)}.";
    }

    /// <summary>What haggling has done to the relationship; empty while it has done nothing, and with a label that knows the player: it goes on thinking what it thought.</summary>
    /// <param name="seconds">How long the player has haggled.</param>
    public string StartInWords(double seconds)
    {
        if (inCareer.hasRelationship || changes == 0 && seconds <= Patience)
            return "";
        const string manyChanges = "many changes (each digit you type is one)";
        List<string> losses = [];
        if (seconds > Patience)
            losses.Add("15% for taking more than five minutes");
        if (changes >= ManyChanges)
            losses.Add("5% for " + manyChanges);
        var start = CalculateRelationship(seconds);
        return $"Your relationship would start at {start}%{(losses.Count > 0 ? ", after losing " + losses.Listed() : "")}."
            + (IsContractUnchanged ? "" : $" With the advance and record royalty they offered, it's {start - PoorStart + ContractManager.GoodStart}%.")
            + (changes is > 0 and < ManyChanges ? $" You lose 5% for {manyChanges}." : "");
    }

    /// <summary>What the label would have of that from which the player lives now.</summary>
    private string LabelsPart(PlayerContract deal)
    {
        var stats = AchievementManager.playerStats;
        if (!stats.IsOnStage)
            return "What you earn by working for others stays yours.";
        if (!IsPartOfDeal(Term.royaltyRateTouring))
            return $"[color={Tone.Good}]What you earn on tour stays yours.[/color]";

        // Whoever has been signed before may have toured for a label.
        var earned = stats.hasSignedRecordDealBefore ? 0 : GameManager.Career.tourDiary.Evenings.Sum(evening => Math.Max(evening.Earned, 0));
        var (income, source) = earned < 1 ? (1_000, "every $1,000 from your gigs") : (earned, $"{UIMaster.Dollars((long)earned)} from your last tour");
        var lost = MathF.Round(income * (1 - Math.Min(deal.TourRoyalties, 1)));
        var part = $"Of {source}, {UIMaster.Dollars((long)lost)} would be the label's.";
        return lost > deal.RecordAdvance + deal.SigningBonus ? $"[color={Tone.Waiting}]{part} That's more than they pay you now.[/color]" : part;
    }
}
