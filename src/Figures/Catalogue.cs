namespace KEL.Figures;

/// <summary>Everything a figure can be made of, in the order the game counts it.</summary>
internal static class Catalogue
{
    public static IEnumerable<Item> Items() => [.. Skins.Items(), .. Noses.Items(), .. Features.Items(), .. HairCatalogue.Items(), .. Beards.Items(), .. Wardrobe.Items()];

    /// <summary>Which lids fit which eyes.</summary>
    public static Dictionary<string, string[]> Lists() => Features.Matches().ToDictionary(m => "lids of " + m.Eyes, m => m.Lids);
}
