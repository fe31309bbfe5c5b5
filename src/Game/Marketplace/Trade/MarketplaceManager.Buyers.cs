/*
 * Plays the traders' weekly shopping. BuySongs makes one pass over the player's songs and one over
 * the traders' own; BuySamples covers the player's samples only. In each, Choose draws the buyers,
 * Decides rolls whether one buys at all, and a query and IsWorth leave the goods that suit the
 * buyer's skill and purse. If no song sells, ForcePurchases counts the empty weeks and finally
 * makes sales among traders. SurePriceOfSample and PercentWhoPay use the same price rule to
 * foretell what buyers accept.
 */
namespace KEL;

/// <summary>Who buys this week, and what seems worth its price to them.</summary>
public sealed partial class MarketplaceManager
{
    /// <summary>
    /// Ends inside its WHERE clause, so that callers can append further conditions with AND; these
    /// rely on the aliases l and m.
    /// </summary>
    private const string OpenSongs = """
        SELECT l.ListingID, l.SellerName, l.SellerType, l.ListingType, l.ListPrice, l.SuggestedPrice, l.ViewCount, l.DateListed, m.SongID, m.Title, m.Genre, m.Subject, m.Theme, m.Topic,
            m.WrittenQuality, m.Lyrics, m.Melody, m.Energy, m.SongLength, m.OriginalCreatorName AS OriginalOwnerName
        FROM MarketplaceSongListings l JOIN SongsMarketplace m ON m.SongID = l.SongID WHERE l.Status = 'Active'
        """;

    private void BuySongs()
    {
        // Without traders the week isn't counted as empty either, since ForcePurchases is never
        // reached.
        if (traders.Count == 0)
            return;
        // Each pass has its own limit, so sales by the player take nothing from the trade between
        // the others.
        var bought = Pass(ListingSellerFilterMode.PlayerOnly, "Player-sales", "player", minNpcBuyersPerWeek, maxNpcBuyersPerWeek, maxTotalPurchasesPerWeek)
            + Pass(ListingSellerFilterMode.NpcOnly, "NPC↔NPC", "NPC", minNpcNpcBuyersPerWeek, maxNpcNpcBuyersPerWeek, maxNpcNpcPurchasesPerWeek);
        // Called after good weeks as well, because it also resets the count of empty ones.
        bought += ForcePurchases(bought);
        Note($"Total weekly NPC purchases (all passes + forced): {bought}");
    }

    /// <summary>Some traders look at one side of the market: those who like what is on offer, or all, where these are too few. Else a genre with one fan would sell worse than one with none.</summary>
    private int Pass(ListingSellerFilterMode mode, string name, string side, int fewest, int most, int remaining)
    {
        var genres = Db.Query<string>($"""
            SELECT DISTINCT m.Genre FROM MarketplaceSongListings l JOIN SongsMarketplace m ON m.SongID = l.SongID
            WHERE l.Status = 'Active' AND TRIM(COALESCE(m.Genre, '')) <> '' AND {SideOf(mode)}
            """);
        if (genres.Count == 0)
        {
            Log.Info($"[MarketplaceManager] {name} pass skipped (no active {side} listings)");
            return 0;
        }
        var pool = traders.FindAll(trader => trader.IsActive && trader.PreferredGenres.Intersect(genres).Any());
        // Measured against the largest number of buyers, not the number drawn: with at most 8
        // buyers and 5 fans, all active traders are let in.
        if (pool.Count < most)
        {
            pool = traders.FindAll(trader => trader.IsActive);
            Note($"{name} fallback: No genre matches for {string.Join(", ", genres)}. Using fallback pool={pool.Count}");
        }
        var bought = 0;
        foreach (var buyer in Choose(pool, Draw(fewest, most)))
        {
            // Every chosen buyer counts as a look, also once the limit is used up. That is why the
            // limit is tested below and doesn't end the loop.
            if (mode == ListingSellerFilterMode.PlayerOnly)
                CountLook("Song");
            if (bought < remaining)
                bought += BuySongs(buyer, mode, remaining - bought);
        }

        return bought;
    }

    private int BuySongs(NPCBehaviorProfile buyer, ListingSellerFilterMode mode, int remaining)
    {
        var probability = mode == ListingSellerFilterMode.PlayerOnly ? npcPurchaseProbabilityFromPlayer : npcPurchaseProbabilityFromNpc;
        if (!Decides(buyer, probability, mode))
            return 0;
        // Buyers skip songs they created and accept quality down to 20 below their skill: a skill
        // of 70 takes 50 and up. The random order keeps the cut below from favouring the same
        // songs.
        var songs = Db.Query<MarketplaceSongListingView>($"""
            {OpenSongs} AND {SideOf(mode)} AND COALESCE(m.OriginalCreatorID, 0) <> ? AND m.WrittenQuality >= ? AND l.ListPrice <= ? ORDER BY RANDOM()
            """, buyer.NPCID, buyer.SkillLevel - 20, maxNpcSongPurchasePrice);
        // Take limits the attempts, so a purchase that fails isn't replaced by another song. Count
        // is what runs Buy, and it adds up those that succeed.
        return songs.Where(song => IsWorth(buyer, song.ListPrice, MarketValue.FairSong(song.WrittenQuality)))
            .Take(Math.Min(remaining, maxPurchasesPerNpcWeek)).ToList().Count(song => Buy(buyer, song));
    }

    private void BuySamples()
    {
        if (traders.Count == 0)
            return;
        if (Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM MarketplaceSampleListings l WHERE l.Status = 'Active' AND {OfPlayer}") == 0)
        {
            Log.Info("[MarketplaceManager] No active player sample listings available for NPC purchase");
            return;
        }
        // Samples have no weekly total, only the number of buyers and the limit for each of them.
        var bought = Choose(traders.FindAll(trader => trader.IsActive), Draw(minNpcBuyersPerWeek, maxNpcBuyersPerWeek)).Sum(BuySamples);
        if (bought > 0)
            Note($"Total weekly NPC sample purchases: {bought}");
    }

    /// <summary>Somebody has seen all that the player sells of a kind.</summary>
    private static void CountLook(string kind) =>
        Db.Execute($"UPDATE Marketplace{kind}Listings SET ViewCount = ViewCount + 1 WHERE Status = 'Active' AND SellerType = 'Player'");

    private int BuySamples(NPCBehaviorProfile buyer)
    {
        // Comes before the decision, so views rise even when nobody buys.
        CountLook("Sample");
        if (!Decides(buyer, npcPurchaseProbabilityFromPlayer, ListingSellerFilterMode.PlayerOnly))
            return 0;
        var samples = Db.Query<MarketplaceSampleListingView>($"""
            SELECT l.ListingID, l.SellerName, l.SellerType, l.SellerID, l.ListPrice, s.SampleID, s.SampleName, s.InstrumentType, s.Quality, s.SampleDuration
            FROM MarketplaceSampleListings l JOIN SampleLibrary s ON s.SampleID = l.SampleID
            WHERE l.Status = 'Active' AND {OfPlayer} AND s.Quality >= ? AND l.ListPrice <= ? ORDER BY RANDOM()
            """, buyer.SkillLevel - 20, maxNpcSamplePurchasePrice);
        return samples.Where(sample => IsWorth(buyer, sample.ListPrice, MarketValue.FairSample(sample.Quality)))
            .Take(maxPurchasesPerNpcWeek).ToList().Count(sample => Buy(buyer, sample));
    }

    private bool Decides(NPCBehaviorProfile buyer, float probability, ListingSellerFilterMode mode)
    {
        // Activity can only lower the chance: a probability of 0.4 with activity 0.5 gives 0.2,
        // and activity above 1 still gives 0.4.
        var chance = probability * Math.Clamp(buyer.MarketActivity, 0, 1);
        if (Rand.Real(0, 1) < chance)
            return true;
        Note($"Buyer skipped: {buyer.Name} (Type={buyer.NPCType}, Activity={buyer.MarketActivity:0.00}, BuyChance={chance:0.000}, BaseProb={probability:0.000}, Mode={mode})");
        return false;
    }

    /// <summary>
    /// With the assessment switched off, only the price limits in the queries hold buyers back.
    /// </summary>
    internal bool IsWorth(NPCBehaviorProfile buyer, float price, float fair) =>
        !enableValueAssessment || price <= WorthAt(buyer.RiskTolerance, fair);

    /// <summary>What every buyer would pay for a sample of this quality.</summary>
    internal float SurePriceOfSample(int quality) => Math.Min(maxNpcSamplePurchasePrice, WorthAt(LeastRisk / 100f, MarketValue.FairSample(quality)));

    /// <summary>How many of a hundred buyers would pay this for a sample of this quality.</summary>
    internal int PercentWhoPay(int quality, float price) => price > maxNpcSamplePurchasePrice ? 0
        : (int)Math.Ceiling(Enumerable.Range(LeastRisk, MostRisk - LeastRisk + 1)
            .Average(risk => price <= WorthAt(risk / 100f, MarketValue.FairSample(quality)) ? 100 : 0));

    /// <summary>
    /// The most a buyer pays, growing with their tolerance for risk: with a multiplier of 0.5, a
    /// fair price of 2000 and a risk of 0.4, it is 2000 * 1.2 = 2400. The forecasts for samples
    /// depend on this same formula, so a change here moves them along with the real purchases.
    /// </summary>
    private float WorthAt(float risk, float fair) => fair * (1 + npcPriceToleranceMultiplier * Math.Clamp(risk, 0, 1));

    /// <summary>Draws so many of them; the active and able are drawn sooner.</summary>
    private static List<NPCBehaviorProfile> Choose(List<NPCBehaviorProfile> from, int count)
    {
        // A copy, because drawn traders are removed from it and the caller's list must stay whole.
        // Nobody is drawn twice, and a small pool gives fewer than asked for.
        var pool = from.ToList();
        var chosen = new List<NPCBehaviorProfile>();
        while (chosen.Count < count && pool.Count > 0)
        {
            var roll = Rand.Real(0, 1) * pool.Sum(trader => trader.Weight);
            // Takes weights off the roll until it is used up: with weights 2, 3 and 5 and a roll
            // of 4, the first leaves 2 and the second goes below 0, so the second is picked. The
            // last one stands in if rounding leaves a remainder.
            var picked = pool.Find(trader => (roll -= trader.Weight) <= 0) ?? pool[^1];
            pool.Remove(picked);
            chosen.Add(picked);
        }
        return chosen;
    }

    private int ForcePurchases(int bought)
    {
        if (bought > 0)
        {
            GameManager.Career.weeksWithoutPurchase = 0;
            return 0;
        }
        GameManager.Career.weeksWithoutPurchase++;
        // With a limit of 3, two empty weeks pass without help and the third forces sales.
        if (GameManager.Career.weeksWithoutPurchase < maxZeroPurchaseWeeks)
            return 0;
        var forced = 0;
        for (var i = Math.Max(forcedPurchasesAfterZero, 1); i > 0; i--)
        {
            // Skips the tests of taste, price and chance, and takes only traders' songs, so the
            // player never gains from a forced sale. It is queried anew each round to see what the
            // last purchase changed.
            var song = Db.QueryFirstRecord<MarketplaceSongListingView>($"{OpenSongs} AND {OfTraders} ORDER BY RANDOM() LIMIT 1");
            var buyers = traders.FindAll(trader => trader.IsActive);
            if (song is null || buyers.Count == 0)
                break;
            if (Buy(buyers[Rand.Int(0, buyers.Count)], song))
                forced++;
        }
        // If every attempt failed, the count stays, so the next empty week tries again.
        if (forced == 0)
            return 0;
        GameManager.Career.weeksWithoutPurchase = 0;
        Log.Info($"[MarketplaceManager] Forced NPC purchases after empty weeks: {forced}");
        return forced;
    }

    /// <summary>
    /// Gives a condition for queries that call the listings l; "1" is true for every row, so it can
    /// follow AND without filtering.
    /// </summary>
    private static string SideOf(ListingSellerFilterMode mode) => mode switch
    {
        ListingSellerFilterMode.PlayerOnly => OfPlayer,
        ListingSellerFilterMode.NpcOnly => OfTraders,
        _ => "1"
    };
}

/// <summary>Whose listings a buyer looks at.</summary>
public enum ListingSellerFilterMode { All, PlayerOnly, NpcOnly }
