namespace KEL;

/// <summary>A region in which a release can be advertised.</summary>
/// <param name="Rate">What it costs there beside the cheapest region.</param>
/// <param name="LabelLevel">The campaign that a label pays for.</param>
/// <param name="HasSales">Whether a label sells there.</param>
public sealed record MarketingRegion(string Name, string Flag, int Rate, Func<RecordLabels, int> LabelLevel, Func<RecordLabels, bool> HasSales)
{
    public static readonly IReadOnlyList<MarketingRegion> All =
    [
        new("USA", "🇺🇸", 10, label => label.PromoUSA, label => label.hasSalesUSA),
        new("Canada", "🇨🇦", 5, label => label.PromoCA, label => label.hasSalesCA),
        new("Latin America", "🌎", 1, label => label.PromoLatinAmerica, label => label.hasSalesLocal),
        new("UK", "🇬🇧", 6, label => label.PromoUK, label => label.hasSalesUK),
        new("Europe", "🇪🇺", 8, label => label.PromoEU, label => label.hasSalesEU),
        new("Africa", "🌍", 2, label => label.PromoAF, label => label.hasSalesAF),
        new("South Korea", "🇰🇷", 3, label => label.PromoSK, label => label.hasSalesSK),
        new("Japan", "🇯🇵", 4, label => label.PromoJP, label => label.hasSalesJP),
        new("Oceania", "🇦🇺", 7, label => label.PromoOC, label => label.hasSalesOC)
    ];

    public string Code => Regions.Code(Name)!;
}
