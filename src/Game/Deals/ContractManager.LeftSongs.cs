namespace KEL;

/// <summary>Whoever signed the masters away leaves what never came out behind, and hears of it while it still can.</summary>
public static partial class ContractManager
{
    /// <summary>Songs that were recorded for the label and are on no record to come: it keeps them when the deal ends.</summary>
    public static int SongsAtStake => Attributes.recordLabelID == 0 ? 0 : CatalogueRights.CountUnreleased(Attributes.recordLabelID);

    /// <summary>Songs at stake, and those on records that the label hasn't decided on, or has just refused: these are called off.</summary>
    public static int SongsLostByBuyout => SongsAtStake + Db.ExecuteScalar<int>($"""
        SELECT COUNT(*) FROM Songs WHERE RecordCompanyId = ? AND COALESCE(Released, 0) = 0 AND ownsMasters = false AND isPendingRelease = 1
            AND SongID IN (SELECT SongID FROM songsdiscs JOIN releaseapprovals USING (DiscID) WHERE ApprovalStatus = 0)
            AND SongID NOT IN (SELECT l.SongID FROM songsdiscs l JOIN Discs d ON d.DiscID = l.DiscID WHERE d.Released = 0 AND d.isApproved = 1)
        """, Attributes.recordLabelID);

    /// <summary>For whoever has planned the record with which the deal may end; empty when it goes on, or nothing is lost by it.</summary>
    internal static string WarnOfLastRecord() => (SongsAtStake > 0 || !playerContract.CatalogueRights) && IsLastOnItsWay()
        ? $"Your deal with {Attributes.recordLabel} may end with a record you've planned. {Loss}" : "";

    /// <summary>For whoever is about to be busy for so many weeks; empty when the deal outlasts them, or nothing is lost by its end.</summary>
    internal static string WarnOfTerm(int weeks) => SongsAtStake > 0 ? WarnOfDate(weeks) : "";

    /// <summary>For whoever is about to record; empty when there is time to release it, or the recording is the player's.</summary>
    internal static string WarnOfRecording() => playerContract.CatalogueRights ? ""
        : WarnOfLastRecord() is { Length: > 0 } warning ? warning : WarnOfDate(WeeksForASingle);

    private static string WarnOfDate(int weeks) => playerContract is { ContractLength: DealLength.FixedTerm } deal && deal.FixedTermLeft <= weeks
        ? $"Your deal with {deal.RecordLabel} ends in {deal.FixedTermLeft} week(s).{LastAlbum(deal)} {Loss}".WithPlurals() : "";

    /// <summary>Whoever has songs for an album has to hurry more than the end of the deal tells.</summary>
    private static string LastAlbum(PlayerContract deal) =>
        deal.FixedTermLeft >= WeeksForAnAlbum ? $" You can't plan an album in the last {WeeksForAnAlbum - 1}." : "";

    private static string Loss => "The label keeps whatever you've recorded but not released by then"
        + (SongsAtStake is > 0 and var songs ? $": {songs} song(s) so far.".WithPlurals() : ".");

    /// <summary>What is planned may be the last that the deal asks for.</summary>
    internal static bool IsLastOnItsWay() => playerContract switch
    {
        { ContractLength: DealLength.AlbumCycles } deal => OnTheirWay("Album") >= deal.AlbumCyclesLeft,
        // The deal goes on when the label wants another album.
        { ContractLength: DealLength.OptionPeriods } deal => (deal.LabelOptionsLeft < 1 || !isLabelExercisingOption())
            && OnTheirWay("Album") >= deal.AlbumsLeft && OnTheirWay("EP") >= deal.EPsLeft && OnTheirWay("Album", isDeluxe: true) >= deal.DeluxeAlbumsLeft,
        _ => false
    };

    private static void TellOfLeftSongs()
    {
        if (SongsLostByBuyout is > 0 and var songs)
        {
            TurnNews.TellLine("record-vinyl",
                $"{Attributes.recordLabel} keeps {songs} song(s) of yours that never came out. To buy songs back, open Record Labels.".WithPlurals(),
                NewsWeight.Lasting);
        }
    }
}
