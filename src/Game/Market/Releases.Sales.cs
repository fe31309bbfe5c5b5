/*
 * Works out the week's sales in one UPDATE over Discs, whose text is built once and run in slices
 * of disc ids. SalesSteps hands out the slices and then the step that stores first week sales;
 * CalculateSalesv4 runs them all at once, while MarketPass spreads them out. AddWeekSteps must
 * have run before, since the formulas count from the raised Wks.
 */
namespace KEL;

/// <summary>The week's sales of every release in each region.</summary>
public static partial class Releases
{
    private static readonly string weeklySales = BuildSalesSql();

    private static readonly string firstWeekSales = $"""
        UPDATE Discs SET FirstWeekSales = {Market.SumOf("SalesLW", "PhysicalLW")}
        WHERE Wks = 1 AND isChartEligible = true
        """;

    public static void CalculateSalesv4() => Slices.Run(SalesSteps());

    /// <summary>The week's sales, in steps that each fit into a frame.</summary>
    public static IEnumerable<Action> SalesSteps()
    {
        // The values follow the order of the placeholders: the store, the mood, then the id range
        // of the slice. First week sales come last because they read the SalesLW and PhysicalLW
        // that the slices write.
        return Slices.Of("Discs", "DiscID", weeklySales, [GameManager.hasVorirOvavo(), .. MarketMood.ForSales().Values]).Append(UpdateFirstWeekSales);
    }

    public static void UpdateFirstWeekSales()
    {
        Db.Execute(firstWeekSales);
        Log.Info("First week sales updated for all applicable discs.");
    }

    /// <summary>Sales peak in a week of their own in every region, and fall away on both sides of it.</summary>
    private static string BuildSalesSql()
    {
        // The first standing that matches decides, and here viral comes before flop, unlike for
        // streams and views. A price modifier of 1.8 counts as 1.55.
        const string ownFactors = """
            CASE WHEN COALESCE(DigitalPriceModifier, 1) <> 1 THEN MIN(DigitalPriceModifier, 1.55) ELSE 1 END
            * CASE WHEN DiscFormat = 'Single' AND Wks <= 24 THEN now.NewSingles ELSE 1 END * CASE WHEN Wks <= 24 THEN now.NewReleases ELSE 1 END
            * CASE WHEN isNonLegacy = 1 OR isNonPrime = 1 THEN now.NonLegacy WHEN isViral = 1 THEN now.Viral WHEN isOneHitWonder = 1 THEN now.OneHitWonder
                WHEN isFlop = 1 THEN now.Flop WHEN isSmashHit = 1 THEN now.SmashHit ELSE now.NonFlop END
            """;
        string Sales(string r)
        {
            // With review 100, popularity 50, max 9000 and peak week 4, week 4 sells 4500 and
            // weeks 2 and 6 sell 1500 each, before hype and extra.
            var week = $"""
                ROUND((Review{r} / 100.0) * COALESCE(AlbumHype, 1) * (CASE WHEN Player = 1 THEN now.Pop{r} ELSE Discs.Pop{r} END / 100.0) * max{r}
                    / (ABS(Peak{r} - Wks) + 1)) + extra{r}
                """;
            return $"""
                CASE WHEN COALESCE(hasSales{r}, 1) <> 1 THEN 0 WHEN Player <> 1 THEN {week}
                    WHEN now.HasStore = 1 THEN ({week}) * {ownFactors} ELSE 0 END
                """;
        }
        // Every right-hand side sees the row as it was, so the total must repeat the sales
        // formula: SalesLW would still give the week before. For the same reason extra counts in
        // full before it is halved.
        return $"""
            UPDATE Discs NOT INDEXED SET {Market.Each(r => $"""
                {ChartPosition.OfDisc(r).Retire()}, ChartLW{r} = ChartTW{r}, ChartTW{r} = NULL, SalesLW{r} = {Sales(r)}, TotalSales{r} = TotalSales{r} + {Sales(r)},
                extra{r} = extra{r} / 2, PhysicalLW{r} = PhysicalSales{r}, PhysicalTotal{r} = PhysicalTotal{r} + PhysicalSales{r}
                """)}
            FROM (SELECT ? AS HasStore, mood.* FROM {MarketMood.Table("mood")}) now
            WHERE isChartEligible = true AND DiscID BETWEEN ? AND ?
            """;
    }
}
