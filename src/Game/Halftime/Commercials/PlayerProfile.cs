/*
 * Scores from 0 to 100 how well the player suits a brand. Read gathers the player's figures and
 * liked campaigns once, and Fit then weighs them for one brand after another. Popularity,
 * prestige, hype, cleanliness and regions are brought into 0 to 100 first, so that weights alone
 * can mix them.
 */
namespace KEL;

/// <summary>What brands look at, read once for all of them.</summary>
internal sealed record PlayerProfile(int Popularity, int Prestige, int Hype, int Cleanliness, Dictionary<string, float> Regional, ILookup<string?, int> Liked)
{
    private const int ScandalCost = 25, ScandalYears = 2, LikedBonus = 5, MostBonus = 15;

    public static PlayerProfile Read()
    {
        var (hype, known, respected) = Attributes.Reputation;
        // Cleanliness loses 25 for each controversial show of this year or the two before, so
        // three leave 25 and four or more leave 0.
        return new(
            OutOf100(Attributes.GetTotalPopularity()),
            Round(0.6 * Math.Clamp(known, 0, 100) + 0.4 * Math.Clamp(respected, 0, 100)),
            Math.Clamp(hype, 0, 100),
            Math.Max(100 - ScandalCost * Db.ExecuteScalar<int>(
                "SELECT COUNT(*) FROM DavevErizezuvFootballGameHistory WHERE ControversyTriggered = 1 AND GameYear >= ?", GameManager.year - ScandalYears), 0),
            Regions.Codes.ToDictionary(Regions.Name, code => Math.Clamp(Attributes.PopularityIn(code), 0, 100)),
            Db.Query<DavevErizezuvCommercialHistory>(
                "SELECT BrandKey, CampaignScore FROM DavevErizezuvCommercialHistory WHERE ResponseStatus = 'Aired' AND CampaignScore >= ?",
                DavevErizezuvCommercialManager.LikedScore)
                .ToLookup(row => row.BrandKey, row => row.CampaignScore));
    }

    public BrandAlignment Fit(CommercialBrand brand)
    {
        // The names must be keys of Regional, which Read fills by Regions.Name; an unknown name or
        // an empty list throws.
        var region = OutOf100(brand.ResolveRegions().Average(name => Regional[name]));
        var history = Math.Min(LikedBonus * Liked[brand.Key].Count(), MostBonus);
        var (popularity, prestige, hype, cleanliness, here) = brand.Archetype switch
        {
            CommercialBrand.Luxury => (0.15f, 0.45f, 0.10f, 0.20f, 0.10f),
            CommercialBrand.MassMarket => (0.45f, 0.05f, 0.10f, 0.15f, 0.25f),
            CommercialBrand.Youth => (0.25f, 0.10f, 0.45f, 0.05f, 0.15f),
            CommercialBrand.Family => (0.25f, 0.10f, 0.10f, 0.40f, 0.15f),
            _ => (0.20f, 0.35f, 0.15f, 0.15f, 0.15f),
        };
        // Each row of weights adds up to 1. For Luxury, figures of 60, 80, 50, 75 and 40 give 9 +
        // 36 + 5 + 15 + 4 = 69, and two liked campaigns make it 79.
        var sum = popularity * Popularity + prestige * Prestige + hype * Hype + cleanliness * Cleanliness + here * region;
        return new(brand, Math.Clamp(Round(sum) + history, 0, 100), Popularity, Prestige, Hype, Cleanliness, region, history);
    }

    private static int OutOf100(float value) => Math.Clamp(Round(value), 0, 100);
    private static int Round(double value) => (int)Math.Round(value);
}
