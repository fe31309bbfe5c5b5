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

    /// <summary>What stands above <see cref="Streams"/>, <see cref="Sales"/> and <see cref="Gigs"/>.</summary>
    public string SharesInWords() => (Amount(Term.recordAdvance) > 0 ? "Your royalties pay this back first. " : "")
        + $"$1,000 you'd earn alone in {Regions.NameInText(Regions.Code(label.Location) ?? "")} becomes about:";

    public string Streams() => OfThousand(Reach * ToContract().StreamRoyalties / Royalties.OwnShareOfStreams);

    /// <summary>Twice as much, as records sell half without a label.</summary>
    public string Sales() => OfThousand(2 * Reach * ToContract().RecordRoyalties / Royalties.OwnShareOfCopies);

    public string Gigs() => OfThousand(IsPartOfDeal(Term.royaltyRateTouring) ? Math.Min(ToContract().TourRoyalties, 1) : 1);

    /// <summary>How many people at home hear what the label advertises by itself, beside having none; <see cref="TerritoryInWords"/> says the same.</summary>
    private float Reach => label.Size switch { "Regional" => 0.5f, "International" => 1.4f, "Global" => 2, _ => 1 };

    /// <summary>Where the label sells records, and what its size does to them. Without a label they can be sold everywhere.</summary>
    public string TerritoryInWords()
    {
        var home = Regions.NameInText(Regions.Code(label.Location) ?? "");
        List<MarketingRegion> sold = [.. MarketingRegion.All.Where(region => region.HasSales(label))];
        var places = sold.ConvertAll(region => Regions.NameInText(region.Code)).Listed();
        var reach = label.Size switch
        {
            "Regional" => $"Your records with them get half the usual streams in {home} and a fifth elsewhere, even after the deal. They only sell and make you known in {places}.",
            "National" => $"Your records with them get less than half the usual streams outside {home}, even after the deal. They only sell and make you known in {places}.",
            "Global" => "Your records with them get twice the usual streams.",
            _ => ""
        };
        return AchievementManager.playerStats.IsOnStage && RecordDeal.AreBesideCareer(sold) ? $"{reach} {LevelsManager.WhereFameCounts}".Trim() : reach;
    }

    private static string OfThousand(float part) => UIMaster.Dollars((long)MathF.Round(100 * part) * 10);

    /// <summary>What the deal takes beside that, when it ends and what leaving earlier costs, as markup.</summary>
    /// <param name="seconds">How long the player has haggled.</param>
    public string CostInWords(double seconds)
    {
        var deal = ToContract();
        deal.BonusPaid = deal.SigningBonus;  // whoever leaves pays it back
        var price = ContractManager.BuyoutCost(deal, inCareer.hasRelationship ? inCareer.Relationship : CalculateRelationship(seconds));
        var leaving = deal.FixedTermLeft > 0 ? $"Leaving earlier would cost about {UIMaster.Dollars(price / deal.FixedTermLeft)} for each week left."
            : $"Leaving on the first day would cost {UIMaster.Dollars(price)}.";
        return $"{LabelsPart(deal)}{EndInWords(deal)} {leaving}".WithPlurals();
    }

    /// <summary>What haggling does to the relationship, though not with a label that knows the player, and what a poor one leads to.</summary>
    /// <param name="seconds">How long the player has haggled.</param>
    public string StartInWords(double seconds)
    {
        var warning = PettyLabel.WarningOf(inCareer, "Below");
        if (inCareer.hasRelationship)
            return warning != "" && inCareer.Relationship < PettyLabel.GoodTerms ? $"Your relationship is at {(int)inCareer.Relationship}%. {warning}" : "";
        if (changes == 0 && seconds <= Patience)
            return $"After five minutes, they'll like you {CostOfDelay}% less.";
        List<string> losses = [];
        if (seconds > Patience)
            losses.Add($"{CostOfDelay}% for taking more than five minutes");
        if (changes >= ManyChanges)
            losses.Add($"{CostOfChanges}% for many changes");
        var start = CalculateRelationship(seconds);
        var text = $"Your relationship would start at {start}%{(losses.Count > 0 ? $", after losing {losses.Listed()}" : "")}.";
        // What it leads to counts once there is something to sign.
        if (IsSignable && !IsContractUnchanged)
            text += $" With the advance and record royalty they offered, it's {start - PoorStart + ContractManager.GoodStart}%.";
        if (IsSignable && start < PettyLabel.GoodTerms)
            text += warning != "" ? " " + warning : GoalsManager.NoteOnGoals(inCareer);
        return losses.Count > 0 ? text + " Reopen the offer to start over." : text;
    }

    /// <summary>For whoever reads the letter, where only time counts: empty while it has cost nothing.</summary>
    /// <param name="seconds">How long the player has haggled.</param>
    public string DelayInWords(double seconds) => inCareer.hasRelationship || seconds <= Patience ? ""
        : $"That took more than five minutes: your relationship would start at {CalculateRelationship(seconds)}%.";

    private static string EndInWords(PlayerContract deal) => deal.ContractLength switch
    {
        DealLength.OptionPeriods => $"They can ask for {deal.Albums + deal.DeluxeAlbums + deal.LabelOptions} album(s){(deal.EPs > 0 ? $" and {deal.EPs} EP(s)" : "")} before you're free.",
        DealLength.FixedTerm => $"You're free after {deal.FixedTerm / 52} year(s).",
        _ => $"You're free after {deal.AlbumCycles} album(s)."
    };

    /// <summary>What the label takes that no figure of the page says, in lines of their own: empty for most.</summary>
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
