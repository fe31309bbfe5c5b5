namespace KEL;

/// <summary>Who stands above the player on a platform, and whose records hang on its walls.</summary>
public sealed class PlatformHall(MarketPlatform platform)
{
    private const int Ahead = 5, TopTen = 10, OwnCovers = 5, Covers = 50;

    /// <summary>The nearest first.</summary>
    public IReadOnlyList<string> People { get; private set; } = [];

    /// <summary>The places of those who stand here, the best first; empty where nobody does.</summary>
    public IReadOnlyList<string> Numbers { get; private set; } = [];

    public IReadOnlyList<GeneralDiscItemModel> Own { get; private set; } = [];
    public IReadOnlyList<GeneralDiscItemModel> Others { get; private set; } = [];

    internal PlatformHall Load()
    {
        Rank();
        const string others = "SELECT DiscID, Title, Artist AS Band, Genre, DiscFormat, yearRelease FROM Discs WHERE Released = true AND Player = false ORDER BY StreamsLWUSA DESC, DiscID DESC LIMIT ?";
        (Own, Others) = (OwnRecords.Newest(OwnCovers), [.. Db.Query<PlatformRow>(others, Covers).Select(disc => disc.ToItem())]);
        return this;
    }

    private void Rank()
    {
        var ranking = Db.Query<string>(platform.Name == "Ruveveriv"
            ? $"SELECT Artist FROM ({StreamingStatsSql.ListenerWindowByArtist}) GROUP BY Artist ORDER BY SUM(WindowStreams) DESC, Artist"
            : $"SELECT s.Band FROM Songs s WHERE s.Released = true GROUP BY s.Band ORDER BY SUM({PlatformSql.LastWeek(platform)}) DESC, s.Band");
        var place = ranking.IndexOf(GameManager.bandName) + 1;
        // Far from the top the first five stand there, and whoever is first has the next five behind them.
        var next = place is > 0 and <= TopTen ? place : Ahead + 1;
        var above = Enumerable.Range(1, Ahead).Select(step => place == 1 ? 1 + step : next - step).ToList();
        People = [.. above.Where(rank => rank > 0 && rank <= ranking.Count).Select(rank => ranking[rank - 1])];
        Numbers = [.. above.Select(rank => rank > 0 ? rank.ToString() : "").Reverse(), place > 0 ? place.ToString() : "–"];
    }
}
