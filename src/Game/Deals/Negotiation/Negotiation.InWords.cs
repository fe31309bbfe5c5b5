namespace KEL;

/// <summary>What the terms come to for the player.</summary>
public sealed partial class Negotiation
{
    internal const string WhatGivesTime = "An EP or a deluxe edition starts the cycle again.";

    /// <summary>What a deal of this length asks for.</summary>
    internal static string Explain(string length) => length switch
    {
        DealLength.OptionPeriods => "After these records, the label can ask for one more album per option.",
        DealLength.FixedTerm => $"Plan the last album at least {ContractManager.WeeksForAnAlbum} weeks before the end.",
        DealLength.AlbumCycles => $"Each cycle needs a new album, or they like you less every week and then drop you. {WhatGivesTime}",
        _ => ""
    };

    /// <summary>What catalogue rights and release control are good for, or why the first can't be asked for.</summary>
    public string RightsInWords() => (this[Term.KType] == DealType.ThreeSixty ? "A 360 deal has no catalogue rights: the" : "Without catalogue rights, the")
        + " label keeps your recordings when the deal ends. With release control, it can't refuse any.";

    /// <summary>What <see cref="Streams"/>, <see cref="Sales"/> and <see cref="Gigs"/> are to be read beside.</summary>
    public string SharesInWords() => (Amount(Term.recordAdvance) > 0 ? "Your royalties pay this back first. " : "")
        + $"$1,000 you'd earn alone in {Regions.NameInText(Regions.Code(label.Location) ?? "")} becomes about:";

    public string Streams() => OfThousand(Reach * ToContract().StreamRoyalties / Royalties.OwnShareOfStreams);

    /// <summary>Twice as much, as records sell half without a label.</summary>
    public string Sales() => OfThousand(2 * Reach * ToContract().RecordRoyalties / Royalties.OwnShareOfCopies);

    public string Gigs() => OfThousand(IsPartOfDeal(Term.royaltyRateTouring) ? Math.Min(ToContract().TourRoyalties, 1) : 1);

    /// <summary>How many people at home hear what the label advertises by itself, beside having none.</summary>
    private float Reach => label.Size switch { "Regional" => 0.5f, "International" => 1.4f, "Global" => 2, _ => 1 };

    private static string OfThousand(float part) => UIMaster.Dollars((long)MathF.Round(100 * part) * 10);

    /// <summary>What the deal takes beside that, and how long it lasts, as markup.</summary>
    /// <param name="seconds">How long the player has haggled.</param>
    public string CostInWords(double seconds)
    {
        var deal = ToContract();
        deal.BonusPaid = deal.SigningBonus;
        var price = ContractManager.BuyoutCost(deal, inCareer.hasRelationship ? inCareer.Relationship : CalculateRelationship(seconds));
        return $"{LabelsPart(deal)}{EndInWords(deal)} {(deal.FixedTermLeft > 0
            ? $"Leaving earlier would cost about {UIMaster.Dollars(price / deal.FixedTermLeft)} for each week left."
            : $"Leaving on the first day would cost {UIMaster.Dollars(price)}.")}".WithPlurals();
    }

    /// <summary>What haggling does to the relationship, though not with a label that knows the player, and what a poor one leads to.</summary>
    /// <param name="seconds">How long the player has haggled.</param>
    public string StartInWords(double seconds)
    {
        var warning = PettyLabel.WarningOf(inCareer, "Below");
        if (inCareer.hasRelationship)
            return warning != "" && inCareer.Relationship < PettyLabel.GoodTerms ? $"Your relationship is at {(int)inCareer.Relationship}%. {warning}" : "";
        if (changes == 0 && seconds <= Patience)
            return "After five minutes, they'll like you 15% less.";
        List<string> losses = [];
        if (seconds > Patience)
            losses.Add("15% for taking more than five minutes");
        if (changes >= ManyChanges)
            losses.Add("5% for many changes");
        var start = CalculateRelationship(seconds);
        var text = $"Your relationship would start at {start}%{(losses.Count > 0 ? $", after losing {losses.Listed()}" : "")}.";
        // What it leads to counts once there is something to sign.
        if (IsSignable)
        {
            text += (IsContractUnchanged ? "" : $" With the advance and record royalty they offered, it's {start - PoorStart + ContractManager.GoodStart}%.")
                + (start >= PettyLabel.GoodTerms ? "" : warning != "" ? " " + warning : GoalsManager.NoteOnGoals(inCareer));
        }
        return losses.Count > 0 ? text + " Reopen the offer to start over." : text;
    }

    /// <summary>For whoever reads the letter, where only time counts: empty while it has cost nothing.</summary>
    /// <param name="seconds">How long the player has haggled.</param>
    public string DelayInWords(double seconds) => inCareer.hasRelationship || seconds <= Patience ? ""
        : $"That took more than five minutes: your relationship would start at {CalculateRelationship(seconds)}%.";

    /// <summary>What leaving early costs says nothing of how long the deal lasts.</summary>
    private static string EndInWords(PlayerContract deal) => deal.ContractLength switch
    {
        DealLength.OptionPeriods => $"They can ask for {deal.Albums + deal.DeluxeAlbums + deal.LabelOptions} album(s){(deal.EPs > 0 ? $" and {deal.EPs} EP(s)" : "")} before you're free.",
        DealLength.FixedTerm => $"You're free after {deal.FixedTerm / 52} year(s).",
        _ => $"You're free after {deal.AlbumCycles} album(s)."
    };

    /// <summary>What no figure of the page says: empty for most.</summary>
    private string LabelsPart(PlayerContract deal)
    {
        var stats = AchievementManager.playerStats;
        if (!stats.IsOnStage)
            return "What you earn by working for others stays yours.\n";
        if (!IsPartOfDeal(Term.royaltyRateTouring))
            return "";

        // Whoever has been signed before may have toured for a label.
        var earned = stats.hasSignedRecordDealBefore ? 0 : GameManager.Career.tourDiary.Evenings.Sum(evening => Math.Max(evening.Earned, 0));
        var lost = MathF.Round(earned * (1 - Math.Min(deal.TourRoyalties, 1)));
        var tour = lost > deal.RecordAdvance + deal.SigningBonus
            ? $"[color={Tone.Waiting}]Of your last tour, {UIMaster.Dollars((long)lost)} would be the label's: more than they pay you now.[/color]\n" : "";
        return tour + (MerchRules.ActiveProducts > 0 ? $"They'd take {100 * (1 - Math.Min(deal.MerchRoyalties, 1)):0}% of the price of your merch.\n" : "");
    }
}
