namespace KEL;

/// <summary>Releases that the label has refused, or can't decide on any more: their songs are free for another record.</summary>
public static partial class ContractManager
{
    private const string OnDisc = "SongID IN (SELECT SongID FROM songsdiscs WHERE DiscID = ?1)";

    private const string OnAnotherDisc =
        "SongID IN (SELECT l.SongID FROM songsdiscs l JOIN Discs d ON d.DiscID = l.DiscID WHERE l.DiscID <> ?1 AND COALESCE(d.ReleaseDateString, '') <> '')";

    private static readonly string noCeilings = string.Join(", ", from region in Regions.Codes from ceiling in Market.Ceilings(region) select ceiling + " = 0");

    private const string Undecided = "PlayerNotified = 0 AND WaitPeriod >= 0";

    /// <summary>The records that still wait for the label's verdict, by their titles.</summary>
    public static List<string> PendingReleases() =>
        Db.Query<string>($"SELECT d.Title FROM releaseapprovals a JOIN Discs d ON d.DiscID = a.DiscID WHERE {Undecided} ORDER BY a.RecID");

    /// <summary>Ends every release that still waits for the label's verdict, and gives back what the player paid for its marketing.</summary>
    public static void CancelPendingReleases()
    {
        foreach (var approval in Db.Query<ReleaseApproval>($"SELECT * FROM releaseapprovals WHERE {Undecided}"))
        {
            if (Discs.Find(approval.DiscID) is { } disc)
                CallOff(disc, approval.MarketingPaid);
            Db.Execute("UPDATE releaseapprovals SET PlayerNotified = true, ApprovalStatus = false WHERE RecID = ?", approval.RecID);
        }
    }

    private static void CallOff(Discs disc, int marketing)
    {
        var held = Db.ExecuteScalar<float>(
            $"SELECT AVG(COALESCE(ownsMasters, 0) = 0 AND COALESCE(RecordCompanyId, 0) <> 0) FROM Songs WHERE {OnDisc}", disc.DiscID);
        var money = MoneyBack(disc, marketing);
        GiveBack(disc, marketing);
        TurnNews.TellLine("compact-disc", $"\"{disc.Title}\" can't come out on {Attributes.recordLabel} any more. "
            + held switch
            {
                <= 0 => "Its songs are yours to release.",
                >= 1 => "The label keeps the songs.",
                _ => "The label keeps the songs it recorded. The others are yours."
            }
            + money, NewsWeight.Lasting);
    }

    /// <summary>The record won't come out: what the player paid for its marketing comes back.</summary>
    internal static void GiveBack(Discs disc, int marketing) => Db.InTransaction(() =>
    {
        CancelPendingProcesses(disc);
        if (marketing > 0)
            Attributes.AddToMoney(marketing, Finances.Misc, isShopPurchase: true);
    });

    /// <summary>What was paid for a record that won't come out, and what becomes of it. A campaign has had its say already.</summary>
    internal static string MoneyBack(Discs disc, int marketing)
    {
        var campaign = Db.ExecuteScalar<long>("SELECT COALESCE(SUM(TotalCost), 0) FROM AlbumCampaigns WHERE DiscID = ?", disc.DiscID);
        return (marketing > 0 ? $" You get back the {UIMaster.Dollars((long)marketing)} you paid for marketing." : "")
            + (campaign > 0 ? $" The {UIMaster.Dollars(campaign)} for its campaign is already spent." : "");
    }

    /// <summary>Takes one unreleased record back. The studio's work stays; a remaster is a prepared album again.</summary>
    public static void CancelPendingProcesses(Discs discData)
    {
        Db.InTransaction(() =>
        {
            FreeSongs(discData.DiscID);
            foreach (var campaign in Db.Query<int>("SELECT AlbumCampaignID FROM AlbumCampaigns WHERE DiscID = ?", discData.DiscID))
                AlbumCampaignManager.Cancel(campaign);
            AlbumCampaignManager.TakeBack(discData.DiscID);
            Db.Execute("DELETE FROM songsdiscsNPCs WHERE DiscID = ?; DELETE FROM DiscsSentToRadio WHERE DiscID = ?; DELETE FROM DiscsRadio WHERE DiscID = ?",
                discData.DiscID);
            // Its deluxe editions stand alone from now on, else they would wait for it, and no chart would have them.
            Db.Execute("UPDATE Discs SET ParentDiscID = NULL, GroupDiscID = NULL WHERE ParentDiscID = ?", discData.DiscID);
            if (Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM SongRemasters WHERE remasteredAlbumDiscId = ?)", discData.DiscID) == 1)
                PrepareAgain(discData.DiscID);
            else
                Remove(discData);
        });
    }

    /// <summary>The songs of a release that won't come out can be planned anew, unless another release holds them. What was recorded under the deal stays the label's.</summary>
    private static void FreeSongs(int discID)
    {
        Db.Execute($"UPDATE Songs SET isPendingRelease = 0, {noCeilings} WHERE COALESCE(Released, 0) = 0 AND {OnDisc} AND NOT {OnAnotherDisc}", discID);
        Db.Execute($"UPDATE Songs SET ownsMasters = 1 WHERE COALESCE(RecordCompanyId, 0) = 0 AND {OnDisc}", discID);
    }

    private static void PrepareAgain(int discID) => Db.Execute("""
        UPDATE Discs SET ReleaseDateString = NULL, ReleaseDateUNIX = NULL, weekRelease = NULL, isApproved = 0, isChartEligible = 0, isDeluxe = 0, ContractID = NULL,
            AlbumCampaignID = NULL, ParentDiscID = NULL, GroupDiscID = NULL
        WHERE DiscID = ?
        """, discID);

    private static void Remove(Discs disc)
    {
        var binding = disc switch
        {
            { DiscFormat: "Single" } => "Single = 0, SingleTitle = NULL, SingleOrder = 0",
            { DiscFormat: "EP" } => "EP = 0, AlbumTitle = NULL, AlbumOrder = 0",
            // The songs of the original stay on it.
            { DiscFormat: "Album", isDeluxe: true } => """
                onDeluxe = 0, DeluxeTitle = NULL, DeluxeCounts = 0, Album = COALESCE(AlbumTitle, '') <> '',
                AlbumOrder = CASE WHEN COALESCE(AlbumTitle, '') <> '' THEN AlbumOrder ELSE 0 END
                """,
            { DiscFormat: "Album" } => "Album = 0, AlbumTitle = NULL, AlbumOrder = 0",
            _ => null
        };
        if (binding is not null)
            Db.Execute($"UPDATE Songs SET {binding} WHERE Player = true AND {OnDisc}", disc.DiscID);
        // Its songs may be on an older record: they don't come out as new ones.
        Db.Execute($"""
            UPDATE Songs SET Album = other.DiscFormat = 'Album', EP = other.DiscFormat = 'EP', AlbumTitle = CASE WHEN other.isDeluxe THEN AlbumTitle ELSE other.Title END
            FROM (SELECT l.SongID, d.DiscFormat, COALESCE(d.isDeluxe, 0) AS isDeluxe, d.Title, MAX(d.DiscID)
                FROM songsdiscs l JOIN Discs d ON d.DiscID = l.DiscID WHERE d.DiscID <> ?1 AND d.DiscFormat <> 'Single' AND l.{OnDisc} GROUP BY l.SongID) other
            WHERE other.SongID = Songs.SongID
            """, disc.DiscID);
        Db.Execute("DELETE FROM songsdiscs WHERE DiscID = ?1; DELETE FROM Discs WHERE DiscID = ?1", disc.DiscID);
    }
}
