namespace KEL;

/// <summary>A brand that buys time in the big game's broadcast.</summary>
public sealed record CommercialBrand
{
    public const string Luxury = "Luxury", MassMarket = "MassMarket", Youth = "Youth", Family = "FamilyFriendly", Tech = "TechFinance";

    /// <summary>Of brands that fit equally well the earlier one comes first.</summary>
    public static CommercialBrand[] All => [.. Catalogue.Query<CommercialBrand>("SELECT * FROM CommercialBrands ORDER BY rowid")];

    public string Key { get; init; } = "";
    public string DisplayName { get; init; } = "";
    public string Archetype { get; init; } = "";

    /// <summary>1 to 4.</summary>
    public int BudgetTier { get; init; }

    /// <summary>The regions in one text; "ALL" for everywhere.</summary>
    public string SoldIn { get; init; } = "ALL";

    /// <summary>How well somebody has to fit the brand to be asked.</summary>
    public int MinAlignment { get; init; }

    /// <summary>How it asks.</summary>
    public string Pitch { get; init; } = "";

    public string[] Regions => SoldIn.Split(';');

    /// <summary>The names of the regions it sells in.</summary>
    public IEnumerable<string> ResolveRegions() => SoldIn == "ALL" ? KEL.Regions.Codes.Select(KEL.Regions.Name) : Regions;
}
