namespace KEL;

/// <summary>Whom a label can ask for what: nobody is given a goal that only others can reach, or that the label's own rules forbid them.</summary>
public static partial class GoalsManager
{
    /// <summary>Who has never come so far won't be in a top ten soon.</summary>
    private const int PlaceNearTheTop = 40;

    /// <summary>A bill above it spoils the goal to keep all of them small.</summary>
    private const float SmallBill = 20_000;

    private static bool IsInReach(Goal goal) => Attributes.CanPay(Math.Max(goal.XAmount, LeastSumFor(goal.Tag))) && goal.Tag switch
    {
        "Collaborate" or "LearnGenre" => WouldSing(_ => true),
        "ObscureCollab" => WouldSing(fame => fame < GoalReports.Obscure),
        "PopularCollab" => WouldSing(fame => fame > GoalReports.Popular),
        "FeatureOnArtistTrack" => PlayerActions.FeatureRequestChance(Attributes.UsaPop, Attributes.LocalPop, Attributes.UkPop, Attributes.EuPop, false) > 0,
        "BrowseDuvAvozi" => ReleasesFeature.HasRecord(),
        "DeluxeAlbum" or "Cassette" or "Vinyl" => ReleasesFeature.HasDisc("DiscFormat = 'Album' AND Released = 1"),
        "SingleChartTop10" => ReleasesFeature.HasDisc($"DiscFormat = 'Single' AND {ChartPosition.BestEver(ChartPosition.OfDisc)} BETWEEN 1 AND {PlaceNearTheTop}"),
        "GoldRecordUSA" => HasSoldInUSA(100_000),
        "PlatinumRecordUSA" => HasSoldInUSA(200_000),
        "CheaperHome" => Rent is var rent && Homes.Exists(home => home.BaseCost < rent),
        "MoreExpensiveHome" => Rent is var rent && Homes.Exists(home => home.BaseCost > rent && Attributes.CanPay(home.BaseCost)),
        "FrugalSpend" => Math.Max(PlayerActions.WeeklyBills(), ManagerPay.OfMonth) <= SmallBill,
        _ => true
    };

    /// <summary>What a label that loves luxury wants to see spent on what it asks for.</summary>
    private static float LeastSumFor(string tag) => (tag switch
    {
        "RecordNewRelease" => RuleOf("LavishRecord"),
        "ReleaseMusicVideo" => RuleOf("LavishFilm"),
        "ScheduleTourWithZuvadavazi" or "LongTour12Weeks" => RuleOf("LavishTour"),
        _ => null
    }) is var (_, _, rule) ? AmountOf(rule, Attributes.recordLabelID) : 0;

    /// <summary>Somebody of such fame would sing with the player, for what the player has, and the label lets them.</summary>
    private static bool WouldSing(Func<int, bool> isFame)
    {
        var traits = Attributes.GetManagerTraits();
        return !PettyLabel.Dislikes(20) && Db.Query<FeaturedArtistsModel>("""
            SELECT b.*, COALESCE(r.relationValue, 0) AS relationVal FROM bands b LEFT JOIN relationships r ON r.bandRowid = b.rowid
            WHERE b.performer = 1 AND b.name <> ? AND COALESCE(r.relationValue, 0) >= -10
            """, GameManager.bandName).Exists(act =>
        {
            act.SetPrice(traits);
            return isFame(act.Popularity) && Attributes.CanPay(act.Price);
        });
    }

    /// <summary>A record that has come a fifth of the way shows that the next one may go all of it.</summary>
    private static bool HasSoldInUSA(int copies) =>
        ReleasesFeature.HasDisc($"COALESCE(TotalSalesUSA, 0) + COALESCE(PhysicalTotalUSA, 0) + COALESCE(TotalStreamsUSA, 0) / {Market.StreamsPerDisc} >= {copies}");

    private static List<ShopItems> Homes => Catalogue.Query<ShopItems>("SELECT * FROM ShopItems WHERE Category = 'Home'");

    private static float Rent => Homes.Find(home => home.ItemTitle == PlayerActions.GetHome())?.BaseCost ?? 0;
}
