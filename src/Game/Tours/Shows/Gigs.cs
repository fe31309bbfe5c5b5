namespace KEL;

/// <summary>Gigs of a small tour: no bookings and no tickets, only a region and a size of venue.</summary>
internal static class Gigs
{
    private const int LeastPay = 150;

    /// <summary>From here on gigs make nobody better known.</summary>
    internal const int KnownFrom = 20;

    /// <summary>The takings that bring one more follower.</summary>
    public const int TakingsAFan = 25;

    /// <summary>How many gigs a small tour of so many days has: two days of three bring one.</summary>
    private static float GigsIn(int days) => days * 2 / 3f;

    /// <summary>What the gigs of so many days do to the health: each is hard work.</summary>
    internal static float HealthOfGigs(int days) => -GigsIn(days);

    /// <summary>What they probably do to the happiness: a good evening lifts the player, a bad one hurts.</summary>
    internal static float HappinessOfGigs(MenuPath path, int days) =>
        GigsIn(days) * UsualStories(path).Select(story => story.happiness).DefaultIfEmpty().Average();

    /// <summary>How long a small tour is, with a number of gigs that one in a thousand misses.</summary>
    internal static string LengthOfGigs(menulevels row)
    {
        var gigs = GigsIn(row.DaysToIncrease);
        var luck = 3 * MathF.Sqrt(gigs / 3);
        return $"{MathF.Floor(gigs - luck)} to {Math.Min(MathF.Ceiling(gigs + luck), row.DaysToIncrease)} gigs, {row.DaysToIncrease / 7 + row.tVar} weeks including rehearsals";
    }

    /// <summary>What a small tour of so many days probably brings into the player's pocket.</summary>
    /// <param name="rehearsals">The weeks before the first gig.</param>
    internal static float LikelyFromGigs(MenuPath path, int days, int rehearsals = 0)
    {
        var (area, halls) = path;
        if (Regions.Code(area) is not { } code)
            return 0;
        var ((least, most), crowd, popularity) = (HallSize.Of(halls).Takings, Repertoire.PartThatComes(area), Attributes.PopularityIn(code));
        if (popularity < KnownFrom)
        {
            // Half of the tour is played by somebody better known.
            var gain = UsualStories(path).Select(story => GainIn(story, code)).DefaultIfEmpty().Average();
            popularity = Math.Min(popularity + GigsIn(days) / 2 * gain, KnownFrom);
        }
        var (earned, paidBack) = (0f, 0f);
        for (var week = rehearsals; week < rehearsals + days / 7; week++)
        {
            var share = TourShare(week);
            var gig = (float)Enumerable.Range(0, 11).Average(part => MoneyEarned(crowd * (least + (most - least) * part / 10f), popularity, share));
            earned += gig * GigsIn(7);
            paidBack += ShowMoney.TowardsAdvance(gig * GigsIn(7), paidBack, week);
        }
        return (earned - paidBack) * (1 - Attributes.ManagersPart());
    }

    /// <param name="path">The region, and the size of its halls.</param>
    internal static Evening? PlayGig(MenuPath path)
    {
        var (area, halls) = path;
        var (least, most) = HallSize.Of(halls).Takings;
        var crowd = Repertoire.PartThatComes(area);
        var revenue = (int)(crowd * Rand.Int(least, most));
        // Whoever becomes a fan was there.
        if (StoryOf(BandAbility(), HowKnownIn(area), revenue / TakingsAFan) is not { } gig)
            return null;
        Attributes.getAttributesTour(gig);

        var evening = PlayerActions.EveningOf(gig);
        (evening.Venue, evening.Place) = (halls, area);
        var merchFloor = 0f;
        if (Regions.Code(area) is { } code)
        {
            var popularity = Attributes.PopularityIn(code);
            var pay = MoneyEarned(revenue, popularity, TourShare());
            evening.ToAdvance = ShowMoney.TowardsAdvance(pay);
            var cash = Attributes.money;
            evening.Fans = (int)CountInRegion(revenue, pay, area, GainIn(gig, code), popularity);
            (evening.Earned, evening.Fill) = (Attributes.money - cash, crowd * popularity / 100);
            if (code is "Local" or "USA" or "UK" or "EU")
                merchFloor = Attributes.PopularityIn(code);
        }
        SellMerch(evening, revenue, merchFloor, area);
        UIMaster.updateHeaderUI();
        return PlayerActions.Remember(evening);
    }

    public static int MoneyEarned(float showRevenue, float regionPopularity, float playerShare) =>
        (int)(playerShare * Math.Max(LeastPay, (int)(regionPopularity / 100 * showRevenue)));

    /// <summary>How well the band plays live, from 0 to 100.</summary>
    private static float BandAbility() => Math.Clamp(LiveBand.Playing() + LiveBand.Gear, 0, 100);

    /// <summary>A text that fits how known the player is, here and everywhere, how many came, and how well the evening went.</summary>
    /// <param name="visitors">As many at least.</param>
    public static RandEvent? StoryOf(float rating, float popularityHere, int visitors)
    {
        var fitting = StoriesFor(rating, popularityHere, visitors);
        var chosen = fitting.Count == 0 ? 0 : PlayerActions.Diary.Choose(fitting.ConvertAll(story => story.RecId));
        return fitting.Find(story => story.RecId == chosen);
    }

    /// <summary>How an evening there could go today, before a usual crowd.</summary>
    private static List<RandEvent> UsualStories(MenuPath path)
    {
        var (area, halls) = path;
        var (least, most) = HallSize.Of(halls).Takings;
        return StoriesFor(BandAbility(), HowKnownIn(area), (int)(Repertoire.PartThatComes(area) * (least + most) / 2) / TakingsAFan);
    }

    private static float HowKnownIn(string area) => Regions.Code(area) is { } code ? Attributes.PopularityIn(code) : 0;

    private static List<RandEvent> StoriesFor(float rating, float popularityHere, int visitors)
    {
        var windows = Regions.Codes.Select(code => code == "Local" ? "? BETWEEN minPop AND MaxPop" : $"? BETWEEN minPop{code} AND MaxPop{code}");
        var values = Regions.Codes.Select(code => (object?)Attributes.PopularityIn(code)).Concat([rating, popularityHere, visitors, visitors]).ToArray();
        return Catalogue.Query<RandEvent>($"""
            SELECT * FROM randevents WHERE tag = 'Tour' AND {string.Join(" AND ", windows)} AND ? BETWEEN tVar3 AND tVar4 AND ? >= minKnown AND ? <= maxVisitors AND (? > 0 OR maxVisitors = 0)
            """, values);
    }

    /// <summary>What a gig does for the player where it is played. Only those whom few know yet get better known by it.</summary>
    /// <returns>How many follow the player since.</returns>
    public static float CountInRegion(int showRevenue, int moneyEarned, string regionName, float regionPopularityGain, float currentPopularity)
    {
        Attributes.AddToMoney(moneyEarned, Finances.Tour, Recoupment.SharedIncome);
        if (currentPopularity < KnownFrom)
            Attributes.AddToPopularity(regionName, regionPopularityGain);
        Log.Info($"Money Earned in {regionName}: {moneyEarned}");
        return Attributes.AddToCoreFollowers(regionName, showRevenue / TakingsAFan);
    }

    /// <param name="floor">The popularity that the luck of the stand begins with.</param>
    public static void SellMerch(Evening evening, int visitors, float floor, string region)
    {
        var (cash, owed) = (Attributes.money, Attributes.recoupedAdvancesLeft);
        PlayerActions.MerchSales(visitors, Rand.Real(floor / 10, 20) / 100, region, true);
        evening.MerchToAdvance = owed - Attributes.recoupedAdvancesLeft;
        PlayerActions.Diary.MerchEarned += Attributes.money - cash + evening.MerchToAdvance;
    }

    /// <summary>The player's part of tour income, today or after so many weeks: all of it, but for deals that share it.</summary>
    internal static float TourShare(int weeks = 0) => ContractManager.WillShareAllIncome(weeks) ? Math.Min(1, ContractManager.playerContract.TourRoyalties) : 1;

    /// <summary>A label keeps most of what gigs bring, for itself or for the advance.</summary>
    internal static bool PayTheLabel => TourShare() < 0.5f || ShowMoney.TowardsAdvance(1) > 0;

    public static float GainIn(RandEvent gig, string code) => code switch
    {
        "USA" => gig.USAPop,
        "UK" => gig.UKPop,
        "EU" => gig.EUPop,
        "CA" => gig.CAPop,
        "OC" => gig.OCPop,
        "SK" => gig.SKPop,
        "JP" => gig.JPPop,
        "AF" => gig.AFPop,
        _ => gig.LocalPop
    };
}
