/*
 * Reports the player's charting singles to StatsHooks from the places stored in Discs: first one
 * batch for the world chart, then one message per region and single in places 1 to 10.
 */
namespace KEL;

/// <summary>What the week's single charts mean for the player.</summary>
public static partial class Releases
{
    private const string PlayersSingles = "FROM Discs WHERE Player = true AND Released = true AND DiscFormat = 'Single'";

    private static void TellOfPlayersSingles()
    {
        var charted = Db.Query<Discs>($"SELECT DiscID, ChartTWGlobal, SalesLW {PlayersSingles} AND ChartTWGlobal BETWEEN 1 AND {ChartLength}");
        if (charted.Count > 0) StatsHooks.OnChartFinalizedBatch(charted.ConvertAll(disc => (disc.ChartTWGlobal, "singles_120", disc.DiscID, (long)disc.SalesLW)));
        // The regional place is selected under the alias ChartTWGlobal, so here that property
        // holds the region's place.
        foreach (var region in Regions.Codes)
            foreach (var disc in Db.Query<Discs>($"SELECT DiscID, Title, ChartTW{region} AS ChartTWGlobal {PlayersSingles} AND ChartTW{region} BETWEEN 1 AND 10"))
                StatsHooks.Tell(new SingleInTopTen(disc.DiscID, disc.Title, region, disc.ChartTWGlobal));
    }
}
