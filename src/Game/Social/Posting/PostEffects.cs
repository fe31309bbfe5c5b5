namespace KEL;

/// <summary>What the player's posts do to the career, whichever composer they were written in.</summary>
public static class PostEffects
{
    /// <summary>The creativity that promoting a record takes.</summary>
    internal const int PromotionEffort = 5;

    private const int WeeksRemembered = 4, ActsForOpinion = 2;

    /// <summary>At worst one follower in so many buys.</summary>
    private const int FewestBuyers = 5;

    public enum Promotion { NotFound, DoneBefore, Done, NotSold }

    /// <summary>A compliment warms an act to the player, an insult does the opposite; the second one of a turn does little.</summary>
    public static void Address(string act, bool isKind)
    {
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM bands WHERE name = ?", act) == 0)
            return;
        var change = (isKind, GameManager.recentTags.Contains(act)) switch
        {
            (true, false) => Rand.Int(8, 17),
            (true, true) => Rand.Int(0, 9),
            (false, false) => Rand.Int(-16, -7),
            (false, true) => Rand.Int(-4, 0)
        };
        if (change == 0)
            return;
        PlayerActions.updateRelationship(change, act);
        GameManager.recentTags.Add(act);
    }

    /// <summary>Who flatters or insults several acts within a month gets a name for it.</summary>
    public static void Notice(string act, bool isKind)
    {
        if (!GameManagerAdvancedSettings.ArePublicOpinionsEnabled)
        {
            Log.Info("[PostEffects] Public opinions are switched off");
            return;
        }
        var (data, week) = (PublicOpinionsManager.opinionData, GameManager.weekTotal);
        if (isKind)
        {
            data.complimentCount++;
            data.complimentEvents.Add(new(act, week));
            if (!PublicOpinionsManager.IsOpinionActive<BullyOpinion>())
                Judge<FriendlyOpinion>(data.complimentEvents.Select(said => (said.artist, said.week)), data.complimentEvents.Clear);
        }
        else
        {
            data.insultCount++;
            data.insultEvents.Add(new(act, week));
            if (!PublicOpinionsManager.IsOpinionActive<FriendlyOpinion>())
                Judge<BullyOpinion>(data.insultEvents.Select(said => (said.artist, said.week)), data.insultEvents.Clear);
        }
    }

    /// <summary>Followers buy a record that the player speaks of; once, however often it is promoted.</summary>
    /// <param name="sales">Copies in all regions.</param>
    public static Promotion Promote(int disc, out long sales)
    {
        sales = 0;
        if (Db.ExecuteScalar<int?>("SELECT COALESCE(VedizaPromo, 0) FROM Discs WHERE DiscID = ? AND Artist = ?", disc, GameManager.bandName) is not { } isPromoted)
            return Promotion.NotFound;
        if (isPromoted != 0)
            return Promotion.DoneBefore;
        // What only streams has nothing to sell: its promotion waits for the store.
        if (!GameManager.hasVorirOvavo() || !StoreShelf.IsSold(disc))
            return Promotion.NotSold;

        var share = 1f / Rand.Int(1, FewestBuyers + 1);
        var copies = Releases.FollowerSales();
        Db.Execute($"UPDATE Discs SET {string.Join(", ", copies.Keys.Select(region => $"extra{region} = COALESCE(extra{region}, 0) + ?"))}, VedizaPromo = true WHERE DiscID = ?",
            [.. copies.Values.Select(followers => (object)(followers * share)), disc]);
        Attributes.AddToCreativity(-PromotionEffort);
        AchievementManager.playerStats.hasPromotedOnVediza = true;
        sales = (long)copies.Values.Sum(followers => followers * share);
        return Promotion.Done;
    }

    private static void Judge<TOpinion>(IEnumerable<(string Act, int Week)> said, Action forget) where TOpinion : Opinion, new()
    {
        if (said.Where(one => one.Week >= GameManager.weekTotal - WeeksRemembered).Select(one => one.Act).Distinct().Count() < ActsForOpinion)
            return;
        PublicOpinionsManager.AddOpinion(new TOpinion());
        forget();
    }
}
