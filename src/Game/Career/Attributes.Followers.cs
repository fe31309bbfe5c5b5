/*
 * Counts the band's followers and turns them into sales. The count has two parts: an audience
 * worked out from the popularity in each region, and core followers stored for each member in a
 * column per region. The adding methods write only to the stored part, and Followers reckons the
 * sum anew at each read. FollowerSales draws its rate from that same sum.
 */
namespace KEL;

/// <summary>Followers, and the copies they buy of a new release.</summary>
public static partial class Attributes
{
    public static long Followers
    {
        get
        {
            followers = (long)Math.Max(0, Math.Min(CountFollowers(), long.MaxValue));
            return followers;
        }
    }

    public static long FollowersWithBots =>
        Math.Max(0, Followers + (long)MathF.Round(Db.ExecuteScalar<float>("SELECT AVG(VedizaBots) AS VedizaBots FROM bandmembers")));

    /// <returns>How many more follow the band: each of its members wins as many.</returns>
    public static float AddToCoreFollowers(string region, float followersToAdd)
    {
        if (followersToAdd < 0)
        {
            Log.Error("FollowersToAdd cannot be negative.");
            return 0;
        }
        if (Regions.Code(region) is { } code)
            return AddCoreFollowers(code, followersToAdd);
        Log.Warn("Something went wrong with the region switch case");
        return 0;
    }

    /// <summary>
    /// Takes a negative value too, which AddToCoreFollowers refuses.
    /// </summary>
    public static void AddToCoreFollowersLocal(float value) => AddCoreFollowers("Local", value);

    /// <summary>
    /// In SQL, NULL plus a number stays NULL, so the first bots are set rather than added.
    /// </summary>
    public static void AddToVedizaBots(float value) =>
        Db.Execute("UPDATE bandmembers SET VedizaBots = CASE WHEN VedizaBots IS NULL Then ? Else VedizaBots + ? END", value, value);

    /// <summary>The copies that followers buy of a new release, by region.</summary>
    public static void FollowerSales(out int LocalFollowers, out int USAFollowers, out int UKFollowers, out int EUFollowers,
        out int CAFollowers, out int AFFollowers, out int JPFollowers, out int SKFollowers, out int OCFollowers)
    {
        // One member's core followers stand for the band: the player's, or without a player those
        // of the lowest bandpos.
        var core = Db.QueryFirstRecord<BandMembers>("SELECT * FROM bandmembers ORDER BY player DESC, bandpos LIMIT 1") ?? new BandMembers();
        // Drawn once, so all regions of a release share the same luck.
        var rate = SaleRate(Math.Min(CountFollowers(), int.MaxValue));
        LocalFollowers = Copies(LocalPop, core.CoreFollowersLocal);
        USAFollowers = Copies(UsaPop, core.CoreFollowersUSA);
        UKFollowers = Copies(UkPop, core.CoreFollowersUK);
        EUFollowers = Copies(EuPop, core.CoreFollowersEU);
        CAFollowers = Copies(CAPop, core.CoreFollowersCA);
        AFFollowers = Copies(AFPop, core.CoreFollowersAF);
        JPFollowers = Copies(JPPop, core.CoreFollowersJP);
        SKFollowers = Copies(SKPop, core.CoreFollowersSK);
        OCFollowers = Copies(OCPop, core.CoreFollowersOC);

        int Copies(float popularity, long coreFollowers)
        {
            var inRegion = (int)Math.Min(Audience(popularity) + coreFollowers, int.MaxValue);
            // At popularity 10 without core followers, 12,345 people at a rate of 0.08 buy 246
            // copies: a quarter of them, times the rate, rounded down.
            return (int)Math.Min(rate * (inRegion * 0.25f), MostCopies);
        }
    }

    /// <summary>
    /// The larger the following, the smaller the share that buys. Upper bounds are exclusive:
    /// exactly 100,000 falls in the second band.
    /// </summary>
    private static float SaleRate(float total) => total switch
    {
        < 100_000 => Rand.Real(0.05f, 0.11f),
        < 250_000 => Rand.Real(0.01f, 0.08f),
        < 500_000 => Rand.Real(0.01f, 0.05f),
        < 750_000 => Rand.Real(0.01f, 0.03f),
        _ => Rand.Real(0.005f, 0.01f)
    };

    private static float CountFollowers() => Regions.Codes.Sum(code => Audience(PopularityIn(code))) + CoreFollowers();

    private static long CoreFollowers() =>
        Db.ExecuteScalar<long>($"SELECT SUM({string.Join(" + ", Regions.Codes.Select(code => "CoreFollowers" + code))}) FROM bandmembers");

    /// <summary>
    /// The switch applies to AudienceFrom alone, then the product is taken. Crossing a threshold
    /// makes a jump: 49 gives about 278,000, 50 about 617,000.
    /// </summary>
    private static float Audience(float popularity) => popularity / 100 * AudienceFrom(popularity) switch
    {
        75 => 2_345_678,
        50 => 1_234_567,
        25 => 567_891,
        _ => 123_456
    };

    /// <summary>The popularity from which on a region has as many followers for each percent.</summary>
    internal static int AudienceFrom(float popularity) => popularity switch { >= 75 => 75, >= 50 => 50, >= 25 => 25, _ => 0 };

    /// <summary>
    /// The code becomes part of a column name, which cannot be passed as a parameter, so it must be
    /// one that bandmembers has a column for.
    /// </summary>
    private static float AddCoreFollowers(string code, float value)
    {
        // A pause stops gains only; losses still go through.
        if (PublicOpinionsManager.opinionData.PauseOnFollowerGain && value > 0)
            return 0;
        Db.Execute($"UPDATE bandmembers SET CoreFollowers{code} = CoreFollowers{code} + ?", value);
        // The update reaches every member's row, so 100 for a band of four returns 400.
        return value * BandMemberCount();
    }
}
