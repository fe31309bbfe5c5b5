using System.Diagnostics;

namespace KEL;

/// <summary>Pays the player for last week's sales, streams and video views.</summary>
public static class Royalties
{
    private const string RunningContract = "c.Active = 1";
    private const string NoRunningContract = "COALESCE(c.Active, 0) = 0";

    /// <summary>The player's share of a copy and of a stream where no deal names another.</summary>
    private const string OwnShareOfCopy = "0.7", OwnShareOfStream = "0.3";

    internal static readonly float OwnShareOfCopies = float.Parse(OwnShareOfCopy), OwnShareOfStreams = float.Parse(OwnShareOfStream);

    internal const string OwnSharesInWords = "On your own, you get 70% of sales and 30% of streams, after costs.";

    /// <summary>What reaches the player of each stream, the advance not yet taken off.</summary>
    private const string ShareOfStream = $"0.004 * COALESCE(c.StreamRoyalties, CASE WHEN {RunningContract} THEN 0.7 ELSE {OwnShareOfStream} END) * 0.6";

    private static readonly string sumOfSales = Market.SumOf("SalesLW");

    /// <summary>What a copy of a record brings in, before anybody has a share.</summary>
    internal static readonly string IncomeOfCopy =
        $"CASE DiscFormat WHEN 'Single' THEN {IncomeAtPrice("0.6", "Single")} WHEN 'EP' THEN {IncomeAtPrice("3", "EP")} ELSE {IncomeAtPrice("5", "Album")} END";

    private static readonly string shareOfCopy = IncomeOfCopy + " * COALESCE(c.Royalties, " + OwnShareOfCopy + ") * 0.6";
    private static readonly string saleRoyalties = $"{sumOfSales} * {shareOfCopy}";

    private static readonly string streamsOfWeek = "(" + string.Join(" + ", Market.Platforms.Select(platform => platform.WeekInAll)) + ")";

    private static readonly string clearPhysicalSales = $"""
        UPDATE Discs SET {Market.Each(r => $"PhysicalSales{r} = 0")}
        WHERE Player = true AND isChartEligible = 1 AND Wks >= 1 AND Artist = ? AND ({Market.Each(r => $"PhysicalSales{r} > 0", " OR ")})
        """;

    public static void Pay()
    {
        var watch = Stopwatch.StartNew();
        Db.Execute(clearPhysicalSales, GameManager.bandName);

        if (Attributes.recordLabel != "")
        {
            // What runs under the deal pays its advance back first.
            static void Pay(float amount, string category) => Attributes.AddToMoney(amount, category, Recoupment.Standard);
            Pay(DiscRoyalties("Single", RunningContract), Finances.Single);
            Pay(DiscRoyalties("Album", RunningContract), Finances.Album);
            Pay(DiscRoyalties("EP", RunningContract), Finances.Album);
            Pay(VideoRoyalties(RunningContract), Finances.MusicVideo);
            Pay(SongRoyalties(RunningContract), Finances.Streaming);
        }

        PayInFull(DiscRoyalties("Single", NoRunningContract), Finances.Single);
        PayInFull(DiscRoyalties("Album", NoRunningContract), Finances.Album);
        PayInFull(DiscRoyalties("EP", NoRunningContract), Finances.Album);
        PayInFull(SongRoyalties(NoRunningContract), Finances.Streaming);
        PayInFull(VideoRoyalties(NoRunningContract), Finances.MusicVideo);
        Log.Info("Time taken to calculate royalties v3: " + watch.ElapsedMilliseconds);
    }

    /// <summary>What a release, its other editions and their songs earned the player last week, advances not yet taken off.</summary>
    public static float GetWeekIncome(int DiscID) => Db.ExecuteScalar<float>($"""
        WITH editions AS ({Releases.Editions})
        SELECT COALESCE((SELECT SUM({saleRoyalties}) FROM Discs d LEFT JOIN Contracts c ON c.ContractID = d.ContractID WHERE d.DiscID IN editions AND d.Released = true), 0)
            + COALESCE((SELECT SUM(({streamsOfWeek} + {PlatformDeals.ExtraStreams()}) * {ShareOfStream})
                FROM Songs s LEFT JOIN Contracts c ON c.ContractID = s.ContractID
                WHERE s.Released = true AND s.SongID IN (SELECT SongID FROM songsdiscs WHERE DiscID IN editions)), 0)
        """, DiscID);

    /// <summary>What a platform paid last week for the songs whose masters are the player's.</summary>
    internal static float WeekIncomeFrom(MarketPlatform platform) => Db.ExecuteScalar<float>($"""
        SELECT SUM({platform.WeekInAll} * {ShareOfStream})
        FROM Songs s LEFT JOIN Contracts c ON c.ContractID = s.ContractID WHERE s.Player = true AND s.ownsMasters = 1 AND s.Released = true AND s.Band = ?
        """, GameManager.bandName);

    /// <summary>The player has bought a record back: it and its songs pay like the player's own, but for those that the old deal paid better.</summary>
    internal static void PayAsOwn(int DiscID)
    {
        Db.Execute($"UPDATE Discs SET ContractID = 0 WHERE DiscID = ? AND COALESCE((SELECT Royalties FROM Contracts c WHERE c.ContractID = Discs.ContractID), 0) < {OwnShareOfCopy}", DiscID);
        Db.Execute($"""
            UPDATE Songs SET ContractID = 0 WHERE Player = true AND {Releases.OnDisc}
                AND COALESCE((SELECT StreamRoyalties FROM Contracts c WHERE c.ContractID = Songs.ContractID), 0) < {OwnShareOfStream}
            """, DiscID);
    }

    /// <summary>What reaches the player of each copy of a record, the advance not yet taken off.</summary>
    internal static float ShareOfCopy(int DiscID) =>
        Db.ExecuteScalar<float>($"SELECT {shareOfCopy} FROM Discs d LEFT JOIN Contracts c ON c.ContractID = d.ContractID WHERE d.DiscID = ?", DiscID);

    /// <summary>None for a week that brought nothing.</summary>
    /// <param name="repaid">What the label has kept of it.</param>
    internal static string? SumOfWeek(float earned, float repaid) => (earned >= 1, repaid >= 1) switch
    {
        (true, true) => $"Last week your music earned you ${earned:N0} and paid off ${repaid:N0} of your advance: {WeekInFigures()}.",
        (true, false) => $"Last week your music earned you ${earned:N0}: {WeekInFigures()}.",
        (false, true) => $"Last week your music paid off ${repaid:N0} of your advance: {WeekInFigures()}.",
        _ => null
    };

    /// <summary>What was sold, streamed and watched of the player's music last week.</summary>
    private static string WeekInFigures()
    {
        var sold = Db.ExecuteScalar<long>(
            $"SELECT COALESCE(SUM({sumOfSales}), 0) FROM Discs WHERE Player = true AND Released = true AND Artist = ?", GameManager.bandName);
        var streams = Db.ExecuteScalar<long>(
            $"SELECT COALESCE(SUM({streamsOfWeek}), 0) FROM Songs WHERE Player = true AND Released = true AND Band = ?", GameManager.bandName);
        var views = Db.ExecuteScalar<long>("SELECT COALESCE(SUM(ViewsLW), 0) FROM musicvideos WHERE Released = 1 AND Player = 1");
        (long Count, string Thing)[] figures = [(sold, "sale"), (streams, "stream"), (views, "video view")];
        return "your share of " + figures.Where(figure => figure.Count > 0).Select(figure => $"{figure.Count:N0} {figure.Thing}{(figure.Count == 1 ? "" : "s")}").ToList().Listed();
    }

    /// <summary>A price that the player has set moves the income with it.</summary>
    private static string IncomeAtPrice(string usual, string format) =>
        $"{usual} * COALESCE(NULLIF(DigitalPrice, 0) / {VorirOvavoUI.GetDefaultPrice(format)}, 1)";

    private static void PayInFull(float amount, string category) => Attributes.AddToMoney(amount, category);

    private static float DiscRoyalties(string format, string contract) => Db.ExecuteScalar<float>($"""
        SELECT SUM({saleRoyalties})
        FROM Discs d LEFT JOIN Contracts c ON c.ContractID = d.ContractID
        WHERE d.Player = true AND d.Released = true AND d.Artist = ? AND d.DiscFormat = ? AND {contract}
        """, GameManager.bandName, format);

    private static float SongRoyalties(string contract)
    {
        var sum = Db.ExecuteScalar<float>($"""
            SELECT SUM(({streamsOfWeek} + {PlatformDeals.ExtraStreams()}) * {ShareOfStream})
            FROM Songs s LEFT JOIN Contracts c ON c.ContractID = s.ContractID
            WHERE s.Player = true AND s.Released = true AND s.Band = ? AND {contract}
            """, GameManager.bandName);
        Log.Info($"royalties calculated v3 ({(contract == RunningContract ? "active label" : "nonactive")}): {sum}");
        return sum;
    }

    /// <summary>Only a music video belongs to a single; the others go by their song's contract.</summary>
    private static float VideoRoyalties(string contract)
    {
        var sum = Db.ExecuteScalar<float>($"""
            SELECT SUM(COALESCE(v.ViewsLW, 0) * 0.001 * COALESCE(c.StreamRoyalties, 0.7))
            FROM MusicVideos v JOIN Songs s ON s.SongID = v.SongId LEFT JOIN Discs d ON d.DiscID = v.DiscId
                LEFT JOIN Contracts c ON c.ContractID = COALESCE(d.ContractID, s.ContractID)
            WHERE v.Released = 1 AND v.Player = 1 AND {contract}
            """);
        Log.Info($"Music Video Royalties {(contract == RunningContract ? "CC" : "Older Releases")}: {sum}");
        return sum;
    }
}
