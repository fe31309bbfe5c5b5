/*
 * Checks how a label's offer is made, what it accepts in return, and what contract comes of it.
 * Negotiate prepares an act and a label of chosen strength and returns the Negotiation. Tests then
 * change terms as text through Ask, read them through the indexer and test them with IsAcceptable
 * for one term or IsSignable for the whole. ToContract turns the text into numbers. Limits depend
 * on fame, relationship and the other terms, so the order of the Ask calls matters wherever a test
 * checks in between.
 */
namespace KEL.Tests;

public sealed class NegotiationTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>A label known to 80, an act known to 50 unless told otherwise.</summary>
    private static Negotiation Negotiate(int fame = 50, float interest = 10, string size = "National", int level = 3, int declines = 0, string budget = "")
    {
        // Fame is the same in each region. The relationship is stored in the save under company id
        // 9999, which is the Recid of the label built below. Declines and budget come in a second
        // RecordLabels, apart from the label's own data.
        TestCareer.Save.Execute($"UPDATE bandmembers SET {Market.Each(r => $"{r}Pop = {fame}")}");
        TestCareer.Save.Execute(
            "INSERT INTO recordlabels (Recid, RecordCompanyId, Name, hasRelationship, Relationship) VALUES (99, 9999, 'Vault', 1, ?)", interest);
        var label = new RecordLabels { Recid = 9999, Label = "Vault", Size = size, Location = "USA", LabelLevel = level, BaseValue = 5000 };
        (label.PopLocal, label.PopUSA, label.PopUK, label.PopEU, label.PopCA, label.PopOC, label.PopSK, label.PopJP, label.PopAF) =
            (80, 80, 80, 80, 80, 80, 80, 80, 80);
        return new Negotiation(label, new RecordLabels { RecentDeclines = declines, Budget = budget });
    }

    /// <summary>
    /// Sums grow in step with fame: 65 instead of 50 is 1.3 times as much, so 200,000 becomes
    /// 260,000 and 12.8% becomes 16.64%. Two declines raise advance and royalty by 1.35, to 270,000
    /// and 17.28%, but leave the signing bonus alone.
    /// </summary>
    [Theory]
    [InlineData(50, 0, "$200,000", "$18,160", "12.8%", "360 Deal")]
    [InlineData(50, 2, "$270,000", "$18,160", "17.28%", "360 Deal")]
    [InlineData(65, 0, "$260,000", "$23,608", "16.64%", "Standard Deal")]
    public void A_label_opens_by_what_both_are_worth(int fame, int declines, string advance, string bonus, string royalty, string type)
    {
        var offer = Negotiate(fame, declines: declines);
        Assert.Equal((advance, bonus, royalty, type), (offer[Term.recordAdvance], offer[Term.signingBonus], offer[Term.royaltyRate], offer[Term.KType]));
        Assert.Equal(("1", "2", "0", "4", "No", "No"),
            (offer[Term.albums], offer[Term.EPs], offer[Term.DeluxeAlbums], offer[Term.labelOptions], offer[Term.MastersRights], offer[Term.ReleaseControl]));
        Assert.True(offer.IsAcceptable(Term.royaltyRate));
    }

    /// <summary>
    /// Pairs of cases stand on both sides of a limit: fame 50 is enough for a Standard Deal or
    /// three options, 49 is not. An empty text counts as asking for nothing, and parts of an album
    /// or a cycle are refused. The last advance is larger than an int can hold and must be refused,
    /// not fail.
    /// </summary>
    [Theory]
    [InlineData(Term.KType, "Standard Deal", 50, 10, true)]
    [InlineData(Term.KType, "Standard Deal", 49, 10, false)]
    [InlineData(Term.KType, "Label Services", 95, 10, false)]
    [InlineData(Term.labelOptions, "3", 50, 10, true)]
    [InlineData(Term.labelOptions, "3", 49, 10, false)]
    [InlineData(Term.labelOptions, "0", 90, 10, true)]
    [InlineData(Term.albums, "5", 50, 80, true)]
    [InlineData(Term.albums, "0", 50, 80, false)]
    [InlineData(Term.albums, "2.5", 50, 80, false)]
    [InlineData(Term.DeluxeAlbums, "1", 50, 39, false)]
    [InlineData(Term.DeluxeAlbums, "", 50, 39, true)]
    [InlineData(Term.cycleLength, "0.5", 50, 80, false)]
    [InlineData(Term.fixedTerm, "7", 50, 10, true)]
    [InlineData(Term.signingBonus, "$20,000,001", 100, 100, false)]
    [InlineData(Term.recordAdvance, "99999999999", 50, 10, false)]
    public void Every_term_has_its_limit(Term term, string asked, int fame, int interest, bool isAccepted)
    {
        var offer = Negotiate(fame, interest);
        offer.Ask(term, asked);
        Assert.Equal(isAccepted, offer.IsAcceptable(term));
    }

    /// <summary>Newcomers sign what they are offered, whatever length is drawn.</summary>
    [Theory]
    [InlineData(12, 10, "Regional", 1, "Frugal")]
    [InlineData(12, 10, "National", 2, "")]
    [InlineData(30, 50, "International", 4, "Frugal")]
    [InlineData(95, 100, "Global", 5, "Lavish")]
    public void A_label_stands_by_its_own_offer(int fame, float interest, string size, int level, string budget)
    {
        var offer = Negotiate(fame, interest, size, level, budget: budget);
        foreach (var length in Negotiation.Lengths)
        {
            // Choosing a length does not count as leaving the offer. Which terms apply depends on
            // it, so IsPartOfDeal leaves out those without meaning for this length, and the rest
            // must pass the label's own limits.
            offer.Ask(Term.KLength, length);
            Assert.True(offer.IsAsOffered);
            Assert.DoesNotContain(Enum.GetValues<Term>(), term => offer.IsPartOfDeal(term) && !offer.IsAcceptable(term));
        }
    }

    [Fact]
    public void Who_asks_little_of_one_gets_more_of_the_other()
    {
        var offer = Negotiate(fame: 95, interest: 10, level: 4);
        offer.Ask(Term.KLength, "Fixed Term");
        offer.Ask(Term.fixedTerm, "3");
        offer.Ask(Term.royaltyRate, "25%");
        Assert.False(offer.IsAcceptable(Term.royaltyRate));
        offer.Ask(Term.MastersRights, "Yes");
        Assert.False(offer.IsAcceptable(Term.MastersRights));
        // The smaller advance makes room for the rest. A royalty of 26% now passes where 25% did
        // not, and the masters pass without being asked for again, because each limit is worked
        // out from the terms as they stand.
        offer.Ask(Term.recordAdvance, "$100,000");
        offer.Ask(Term.royaltyRate, "26%");

        Assert.True(offer.IsAcceptable(Term.royaltyRate) && offer.IsAcceptable(Term.MastersRights));
        Assert.True(offer.IsSignable);
        offer.Ask(Term.ReleaseControl, "Yes");
        Assert.True(offer.IsSignable);
        // Raising the advance alone breaks the deal again, as the royalty, the masters and the
        // release control have used up the room.
        offer.Ask(Term.recordAdvance, "$370,000");
        Assert.False(offer.IsSignable);
    }

    [Fact]
    public void A_deal_type_leaves_no_choice_in_some_terms_and_gives_it_back()
    {
        var offer = Negotiate(fame: 95, interest: 100, level: 4);
        // A Profit Split fixes the shares at half. The 60% asked for does not stand in the way of
        // signing, and the contract holds 0.5.
        offer.Ask(Term.KType, "Profit Split");
        offer.Ask(Term.royaltyRate, "60%");
        Assert.Equal("50%", offer[Term.royaltyRateMerch]);
        Assert.True(offer.IsSignable);
        var split = offer.ToContract();
        Assert.Equal((0.5f, 0.5f, "Profit Split"), (split.RecordRoyalties, split.TourRoyalties, split.KType));

        offer.Ask(Term.KType, "Standard Deal");
        // With a Standard Deal the terms are open again, and ToContract holds excessive wishes to
        // what is allowed: the bonus of 30 million becomes its limit and the streaming share 0.25.
        // In Album Cycles the number of albums and the fixed term are 0, and the time left is
        // counted in weeks, so a length of 2 would give 104.
        offer.Ask(Term.royaltyRateStreaming, "2500");
        offer.Ask(Term.signingBonus, "30,000,000");
        offer.Ask(Term.KLength, "Album Cycles");
        var deal = offer.ToContract();
        Assert.Equal((0.25f, (int)offer.Limit(Term.signingBonus), 0, 0, deal.CycleLength * 52),
            (deal.StreamRoyalties, deal.SigningBonus, deal.Albums, deal.FixedTerm, deal.CycleTimeLeft));
        Assert.InRange(deal.SigningBonus, 1, 2_000_000);
    }

    [Fact]
    public void Each_share_and_sum_arrives_in_its_place_and_reads_well_on_paper()
    {
        var offer = Negotiate();
        // Four different shares are asked for so that two swapped fields would show. The percent
        // sign is optional, as "8" and "6%" become 0.08 and 0.06, and OnPaper adds the signs and
        // separators that were not typed.
        foreach (var (term, asked) in new[] { (Term.royaltyRate, "8"), (Term.royaltyRateStreaming, "9"), (Term.royaltyRateTouring, "7"), (Term.royaltyRateMerch, "6%"), (Term.recordAdvance, "17500") })
            offer.Ask(term, asked);
        var deal = offer.ToContract();
        Assert.Equal((0.08f, 0.09f, 0.07f, 0.06f), (deal.RecordRoyalties, deal.StreamRoyalties, deal.TourRoyalties, deal.MerchRoyalties));
        Assert.Equal(("8%", "$17,500"), (offer.OnPaper(Term.royaltyRate), offer.OnPaper(Term.recordAdvance)));
    }

    [Fact]
    public void A_quick_yes_begins_a_friendship()
    {
        var offer = Negotiate();
        // The argument is in seconds: up to 300 earns the full 65, one more costs 15.
        Assert.Equal((65, 50), (offer.CalculateRelationship(300), offer.CalculateRelationship(301)));
        offer.Ask(Term.recordAdvance, "$1");
        Assert.Equal("Your relationship would start at 25%. With the advance and record royalty they offered, it's 65%.", offer.StartInWords(300));
        // Ten changes count as many, even though they only go back and forth between 0 and 1. From
        // 25 with the advance of $1, 15 go for time and 5 for changes, which leaves 5.
        for (var i = 0; i < 10; i++)
            offer.Ask(Term.EPs, $"{i % 2}");
        Assert.StartsWith("Your relationship would start at 5%, after losing 15% for taking more than five minutes and 5% for many changes.", offer.StartInWords(301));
        Assert.Equal(5, offer.CalculateRelationship(301));
    }

    /// <summary>
    /// The label takes 85% of touring in this 360 Deal: 340,000 of 400,000, and of a gig of $1,000
    /// the player keeps $150. The evening that lost 500 does not lessen the sum. The tour is
    /// mentioned only when the share exceeds the label's pay, and merch only when some is sold and
    /// the deal takes part of it.
    /// </summary>
    [Theory]
    [InlineData("Artist", "360 Deal", 10_714, "$150", "")]
    [InlineData("Artist", "360 Deal", 400_000, "$150", "[color=#F59E0B]Of your last tour, $340,000 would be the label's: more than they pay you now.[/color]")]
    [InlineData("Artist", "360 Deal", -90, "$150", "They'd take 80% of the price of your merch.", true)]
    [InlineData("Artist", "Standard Deal", 400_000, "$1,000", "", true)]
    [InlineData("Producer", "360 Deal", 10_714, "$150", "What you earn by working for others stays yours.")]
    public void A_deal_says_what_it_takes_of_what_the_player_lives_from(string career, string type, float earned, string gigs, string told, bool sellsMerch = false)
    {
        if (sellsMerch)
            TestCareer.Save.Execute("INSERT INTO merchinventory (isProduct, isActive) VALUES (1, 1)");
        AchievementManager.playerStats.CareerType = career;
        GameManager.Career.tourDiary.Evenings = [new() { Earned = earned }, new() { Earned = -500 }];
        var offer = Negotiate();
        offer.Ask(Term.KType, type);
        // The last line of CostInWords is cut off before comparing, so only the lines about
        // touring, merch and work for others are checked.
        Assert.Equal((gigs, told), (offer.Gigs(), string.Join('\n', offer.CostInWords(0).Split('\n')[..^1])));
    }

    /// <summary>
    /// The label's size weighs as much as the royalty: 15% at a Global label gives the same $1,000
    /// as 30% at a National one. Both rates are set because streams and sales each read their own.
    /// </summary>
    [Theory]
    [InlineData("Regional", "12%", "$200", "$170")]
    [InlineData("National", "30%", "$1,000", "$860")]
    [InlineData("International", "20%", "$930", "$800")]
    [InlineData("Global", "15%", "$1,000", "$860")]
    public void A_deal_says_what_records_would_pay_beside_having_no_label(string size, string royalty, string streams, string sales)
    {
        var offer = Negotiate(size: size);
        offer.Ask(Term.royaltyRateStreaming, royalty);
        offer.Ask(Term.royaltyRate, royalty);
        Assert.Equal((streams, sales), (offer.Streams(), offer.Sales()));
    }
}
