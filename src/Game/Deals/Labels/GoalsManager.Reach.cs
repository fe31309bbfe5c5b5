namespace KEL;

/// <summary>Whom a label can ask for what: as much as it likes, but nothing that can't be done at all or that its own rules forbid.</summary>
public static partial class GoalsManager
{
    /// <summary>One bill above it spoils the goal to keep each of them small.</summary>
    private const float SmallBill = 20_000;

    private static bool IsInReach(Goal goal) => IsOffered(goal.Tag) && Attributes.CanPay(Math.Max(goal.XAmount, LeastSumFor(goal.Tag))) && goal.Tag switch
    {
        "CheaperHome" => Rent is var rent && Homes.Exists(home => home.BaseCost < rent),
        "MoreExpensiveHome" => Rent is var rent && Homes.Exists(home => home.BaseCost > rent && Attributes.CanPay(home.BaseCost)),
        "Vinyl" or "Cassette" => MerchRules.Albums().Count > 0,
        "FrugalSpend" => new[] { Rent, PersonalStudioManager.WeeklyUpkeep, ManagerPay.OfMonth }.Max() <= SmallBill,
        _ => true
    };

    /// <summary>Whether the player's weeks offer what a goal asks for: a change of career, fame that fades or the label itself can take it away.</summary>
    private static bool IsOffered(string tag) => tag switch
    {
        "ScheduleTourWithZuvadavazi" or "LongTour12Weeks" or "ExpensiveTour" or "ObscureCover" or "HitCover" => IsOnStage,
        "Collaborate" or "ObscureCollab" or "PopularCollab" => IsOnStage && !PettyLabel.Dislikes(20),
        "FeatureOnArtistTrack" => IsOnStage && PlayerActions.FeatureRequestChance(managerAsks: false) > 0,
        "Vinyl" or "Cassette" or "Shirt" or "Hoodie" => MerchRules.IsOpen,
        "BrowseDuvAvozi" => ReleasesFeature.HasRecord(),
        "BrowseVediza" => !PublicOpinionsManager.opinionData.VedizaBan,
        _ => true
    };

    private static bool IsOnStage => AchievementManager.playerStats.IsOnStage;

    /// <summary>What it takes today, beside the sum that a goal always asks for.</summary>
    private static float LeastSumFor(string tag) => tag switch
    {
        "RecordNewRelease" => LeastSumOf("LavishRecord"),
        "ReleaseMusicVideo" => LeastSumOf("LavishFilm"),
        "ScheduleTourWithZuvadavazi" or "LongTour12Weeks" => LeastSumOf("LavishTour"),
        "Collaborate" => LeastFee(_ => true),
        "ObscureCollab" => LeastFee(fame => fame < GoalReports.Obscure),
        "PopularCollab" => LeastFee(fame => fame > GoalReports.Popular),
        "Vinyl" or "Cassette" or "Shirt" or "Hoodie" => MerchRules.CostToLaunch(MerchRules.LineOf(tag)),
        _ => 0
    };

    /// <summary>What a label that loves luxury wants to see spent on what it asks for.</summary>
    private static float LeastSumOf(string luxury) => RuleOf(luxury) is var (_, _, rule) ? AmountOf(rule, Attributes.recordLabelID) : 0;

    /// <summary>What the cheapest guest of such fame asks for; nothing where it is a labelmate.</summary>
    private static float LeastFee(Func<int, bool> fits)
    {
        var traits = Attributes.GetManagerTraits();
        var guests = Db.Query<FeaturedArtistsModel>($"""
            SELECT bands.*, COALESCE(relationValue, 0) AS relationVal FROM bands LEFT JOIN relationships ON bandRowid = bands.rowid
            WHERE {RivalActs.Performing}
            """, GameManager.bandName).FindAll(guest => !guest.Declines && fits(guest.Popularity));
        guests.ForEach(guest => guest.SetPrice(traits));
        return guests.Select(guest => (float)guest.Price).DefaultIfEmpty(float.PositiveInfinity).Min();
    }

    private static List<ShopItems> Homes => Catalogue.Query<ShopItems>("SELECT * FROM ShopItems WHERE Category = 'Home'");

    private static float Rent => Homes.Find(home => home.ItemTitle == PlayerActions.GetHome())?.BaseCost ?? 0;
}
