namespace KEL;

/// <summary>
/// What the player has agreed on with the streaming platforms: one deal each. It decides which of the songs whose masters
/// are the player's can be heard there.
/// </summary>
public static class PlatformDeals
{
    private const string Owned = "player = 1 AND ownsMasters = 1";

    public static StreamingPlatformContracts? Active(MarketPlatform platform) =>
        Db.QueryFirstRecord<StreamingPlatformContracts>("SELECT * FROM StreamingPlatformContracts WHERE isActive = 1 AND Platform = ?", platform.Title);

    /// <summary>The platform that has the player to itself, if any.</summary>
    public static string? Exclusive() =>
        Db.ExecuteScalar<string?>("SELECT Platform FROM StreamingPlatformContracts WHERE isActive = 1 AND isExclusive = 1 LIMIT 1");

    /// <summary>
    /// What the deals add to a song's streams of last week, as SQL on <c>Songs s</c>: a platform pays the share that was agreed
    /// on top of what it pays everybody. A label has agreed on its own terms.
    /// </summary>
    internal static string ExtraStreams() => "(0" + string.Concat(
        from deal in Db.Query<StreamingPlatformContracts>("SELECT * FROM StreamingPlatformContracts WHERE isActive = 1 AND RecordLabel IS NULL")
        join platform in Market.Platforms on deal.Platform equals platform.Title
        select $" + CASE WHEN s.ownsMasters = 1 AND s.{platform.Listed} = 1 AND {Terms(deal)} THEN {platform.WeekInAll} * {deal.ArtistPercentage / 100} ELSE 0 END") + ")";

    public static int EligibleSongs() => Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs WHERE {Owned}");

    /// <summary>Songs that are out, but can't be heard on the platform: a deal brings them there.</summary>
    public static int SongsMissing(MarketPlatform platform) =>
        Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs WHERE {Owned} AND Released = 1 AND COALESCE({platform.Listed}, 0) = 0");

    /// <summary>Said of a platform that is left out when songs first come out: a later record doesn't bring them there.</summary>
    internal static string WayBack => RecordDeal.Current().OwnsMasters ? "Only a deal can add these songs later" : "You can't add these songs later";

    /// <summary>Whether any song is on the platform, or ever was.</summary>
    internal static bool HasHadSongs(MarketPlatform platform) => Db.ExecuteScalar<bool>($"""
        SELECT EXISTS (SELECT 1 FROM Songs
            WHERE player = 1 AND Band = ? AND ({platform.Listed} = 1 OR {Market.Each(region => $"{platform.Total(region)} > 0", " OR ")}))
        """, GameManager.bandName);

    internal static void TellOfOpening(MarketPlatform platform)
    {
        var missing = SongsMissing(platform);
        var way = missing == 0 ? ""
            : $" To add the {missing} song(s) you released before, make a deal with it: open one of your records, then Tracks.".WithPlurals();
        TurnNews.TellLine("headphones", $"You can now release music on {platform.Title}.{way}", NewsWeight.Lasting);
    }

    /// <summary>
    /// Nobody could choose the platform while it was closed: what is planned comes out there, too, and a label brings what it holds.
    /// </summary>
    internal static void ListOnOpening(MarketPlatform platform) => Db.Execute(
        $"UPDATE Songs SET {platform.Listed} = 1 WHERE player = 1 AND Band = ? AND (COALESCE(Released, 0) = 0 OR COALESCE(ownsMasters, 0) = 0)",
        GameManager.bandName);

    /// <summary>Signs, lists what has been recorded before, and pays the bonus.</summary>
    public static void Sign(MarketPlatform platform, StreamingPlatformContracts deal)
    {
        Db.InTransaction(() =>
        {
            Db.Execute("""
                INSERT INTO StreamingPlatformContracts (Platform, ContractType, SigningBonus, TermLength, ArtistPercentage, StartWeek, EndWeek, isActive,
                    isExclusive, includesNew, includesExisting, RecordLabel, RecordLabelContractID) VALUES (?, ?, ?, ?, ?, ?, ?, 1, ?, ?, ?, ?, ?)
                """, platform.Title, deal.ContractType, deal.SigningBonus, deal.TermLength,
                deal.ArtistPercentage, GameManager.weekTotal, GameManager.weekTotal + 52 * deal.TermLength,
                deal.isExclusive, deal.includesNew, deal.includesExisting, deal.RecordLabel, deal.RecordLabelContractID);
            if (deal.includesExisting)
                Db.Execute($"UPDATE Songs SET {platform.Listed} = 1 WHERE {Owned}");
            if (deal.SigningBonus > 0)
                Attributes.AddToMoney(deal.SigningBonus, Finances.Streaming);
        });
    }

    /// <summary>What leaving costs: the bonus, until the deal's last week has passed.</summary>
    public static float Repayment(StreamingPlatformContracts deal) => GameManager.weekTotal < deal.EndWeek ? deal.SigningBonus : 0;

    /// <summary>The titles that leave the platform with the deal: what it doesn't include was there without it.</summary>
    public static List<string> SongsToLeave(MarketPlatform platform, StreamingPlatformContracts deal) => [.. Includes(deal)
        .SelectMany(isNew => Db.Query<string>($"SELECT Song FROM Songs WHERE {Covered(isNew)} AND {platform.Listed} = 1 ORDER BY SongID", deal.StartWeek))];

    public static void End(MarketPlatform platform, StreamingPlatformContracts deal)
    {
        Db.InTransaction(() =>
        {
            Db.Execute("UPDATE StreamingPlatformContracts SET isActive = 0 WHERE Platform = ?", platform.Title);
            foreach (var isNew in Includes(deal))
                List(platform, deal, isNew, isListed: false);
            if (Repayment(deal) is > 0 and var bonus)
                Attributes.AddToMoney(-bonus, Finances.Misc);
        });
    }

    /// <summary>A deal ends with its term, and one that a label shares with the player's time there. Its songs stay where they are.</summary>
    internal static void EndOverdue()
    {
        foreach (var deal in Db.Query<StreamingPlatformContracts>(
            "SELECT * FROM StreamingPlatformContracts WHERE isActive = 1 AND CASE WHEN RecordLabel IS NULL THEN EndWeek <= ? ELSE RecordLabel <> ? END",
            GameManager.weekTotal, Attributes.recordLabel))
        {
            Db.Execute("UPDATE StreamingPlatformContracts SET isActive = 0 WHERE ContractID = ?", deal.ContractID);
            TurnNews.TellLine("file-signature", $"Your deal with {deal.Platform} is over. Your songs stay there, for the usual royalties.", NewsWeight.Lasting);
        }
    }

    /// <param name="isNew">Songs that first came out under the deal, or those from before.</param>
    /// <param name="isListed">Only those that can be heard on the platform now.</param>
    public static int GetSongCount(MarketPlatform platform, StreamingPlatformContracts deal, bool isNew, bool isListed) =>
        Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs WHERE {Covered(isNew)}{(isListed ? $" AND {platform.Listed} = 1" : "")}", deal.StartWeek);

    public static void List(MarketPlatform platform, StreamingPlatformContracts deal, bool isNew, bool isListed) =>
        Db.Execute($"UPDATE Songs SET {platform.Listed} = {(isListed ? 1 : 0)} WHERE {Covered(isNew)}", deal.StartWeek);

    /// <summary>Older songs, newer ones, or both.</summary>
    private static IEnumerable<bool> Includes(StreamingPlatformContracts deal)
    {
        if (deal.includesExisting)
            yield return false;
        if (deal.includesNew)
            yield return true;
    }

    private static string Covered(bool isNew) => $"{Owned} AND {FirstWeek("Songs")} {(isNew ? ">=" : "<")} ?";

    private static string Terms(StreamingPlatformContracts deal) =>
        deal is { includesNew: true, includesExisting: true } ? "true" : $"{FirstWeek("s")} {(deal.includesNew ? ">=" : "<")} {deal.StartWeek}";

    /// <summary>In which a song first came out.</summary>
    private static string FirstWeek(string song) =>
        $"(SELECT MIN(d.WkRelease) FROM songsdiscs l JOIN Discs d ON d.DiscID = l.DiscID WHERE l.SongID = {song}.SongID AND d.Released = true)";
}
