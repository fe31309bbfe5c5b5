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

    /// <summary>What the deal takes, in the player's own figures, as markup.</summary>
    /// <param name="seconds">How long the player has haggled.</param>
    public string CostInWords(double seconds)
    {
        var deal = ToContract();
        deal.BonusPaid = deal.SigningBonus;
        var price = ContractManager.BuyoutCost(deal, inCareer.hasRelationship ? inCareer.Relationship : CalculateRelationship(seconds));
        var debt = deal.RecordAdvance > 0 ? "Your royalties pay this back first.\n" : "";
        return $"{debt}{StreamsInWords(deal)}{LabelsPart(deal)}\n{EndInWords(deal)} {(deal.FixedTermLeft > 0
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
            return "After five minutes, they'll like you 15% less until you reopen the offer.";
        List<string> losses = [];
        if (seconds > Patience)
            losses.Add("15% for taking more than five minutes");
        if (changes >= ManyChanges)
            losses.Add("5% for many changes");
        var start = CalculateRelationship(seconds);
        var text = $"Your relationship would start at {start}%{(losses.Count > 0 ? ", after losing " + losses.Listed() : "")}.";
        // What it leads to counts once there is something to sign.
        return !IsSignable ? text : text
            + (IsContractUnchanged ? "" : $" With the advance and record royalty they offered, it's {start - PoorStart + ContractManager.GoodStart}%.")
            + (start >= PettyLabel.GoodTerms ? "" : warning != "" ? " " + warning : GoalsManager.NoteOnGoals(inCareer));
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

    /// <summary>What the label's reach at home and the player's share of it come to, beside having no label.</summary>
    private string StreamsInWords(PlayerContract deal)
    {
        if (!AchievementManager.playerStats.IsOnStage)
            return "";
        var reach = label.Size switch { "Regional" => 0.5f, "International" => 1.4f, "Global" => 2, _ => 1 };
        var earned = MathF.Round(100 * reach * deal.StreamRoyalties / Royalties.OwnShareOfStreams) * 10;
        return $"For every $1,000 that streams in {Regions.NameInText(Regions.Code(label.Location) ?? "")} would earn you on your own, you'd get about {UIMaster.Dollars((long)earned)}.\n";
    }

    /// <summary>What the label would take of what the player lives from now.</summary>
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
        var merch = MerchRules.ActiveProducts > 0 ? $", and {100 * (1 - Math.Min(deal.MerchRoyalties, 1)):0}% of the price of your merch" : "";
        var part = $"Of {source}, {UIMaster.Dollars((long)lost)} would be the label's{merch}.";
        return lost > deal.RecordAdvance + deal.SigningBonus ? $"[color={Tone.Waiting}]{part} That's more than they pay you now.[/color]" : part;
    }
}
