namespace KEL;

/// <summary>Where a release stands on one chart.</summary>
public sealed class ChartStanding
{
    /// <summary>Of the record ?2; of all that are the player's or have to do with them, and chart this week, where that is 0. ?1 is the player's act.</summary>
    private static readonly string places = $"WITH work AS MATERIALIZED ({WorkForOthers.Discs} AND ?2 = 0) "
        + string.Join(" UNION ALL ", ChartPosition.Scopes.Select(ChartPosition.OfDisc).Select(chart => $"""
        SELECT DiscID, Player AS IsOwn, '{chart.Scope}' AS Scope, {chart.ThisWeek} AS Position, {chart.LastWeek} AS LastWeek, {chart.Peak} AS Peak, {chart.WeeksAtPeak()} AS WeeksAtPeak
        FROM Discs WHERE DiscID = ?2 OR (?2 = 0 AND {chart.ThisWeek} > 0 AND (Player = true OR PlayerAppearsOn = true OR DiscID IN (SELECT DiscID FROM work)))
        """));

    public int DiscID { get; set; }

    /// <summary>Not a record of others that the player only appears on or has worked for.</summary>
    public bool IsOwn { get; set; }

    /// <summary>What the chart's columns end in.</summary>
    public string Scope { get; set; } = "";

    /// <summary>0 while it isn't on the chart.</summary>
    public int Position { get; set; }

    public int LastWeek { get; set; }
    public int Peak { get; set; }
    public int WeeksAtPeak { get; set; }

    public RankMove Move => new(Position, LastWeek);
    public string Chart => ChartPosition.NameOf(Scope);

    /// <summary>The release on all eleven charts.</summary>
    public static List<ChartStanding> Of(int discId) => Db.Query<ChartStanding>(places, GameManager.bandName, discId);

    /// <summary>The best place that the release has ever had.</summary>
    public static ChartStanding? BestEver(int discId) => Of(discId).Where(standing => standing.Peak > 0)
        .OrderBy(standing => standing.Peak).ThenBy(standing => standing.Scope != ChartPosition.Global).FirstOrDefault();

    /// <summary>The best place of each of the player's releases that charts this week. The world goes before a region.</summary>
    public static Dictionary<int, ChartStanding> Best() => Db.Query<ChartStanding>(places, GameManager.bandName, 0)
        .GroupBy(standing => standing.DiscID).ToDictionary(all => all.Key, all => BestOf(all)!);

    /// <summary>The best place that a record of the player's has this week, as a line for the charts' door.</summary>
    internal static string News()
    {
        var best = BestOf(Best().Values.Where(standing => standing.IsOwn));
        return best is null ? "" : $"#{best.Position} {best.Chart}: {Discs.Find(best.DiscID)!.Title}";
    }

    public static ChartStanding? BestOf(IEnumerable<ChartStanding> standings) => standings.Where(standing => standing.Position > 0)
        .OrderBy(standing => standing.Position).ThenBy(standing => standing.Scope != ChartPosition.Global).FirstOrDefault();
}
