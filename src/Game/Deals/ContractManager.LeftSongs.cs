namespace KEL;

/// <summary>Whoever signed the masters away leaves what never came out behind, and hears of it while it still can.</summary>
public static partial class ContractManager
{
    /// <summary>Recorded for the label and on no record to come: it keeps them when the deal ends.</summary>
    public static int SongsAtStake => Attributes.recordLabelID == 0 ? 0 : CatalogueRights.CountUnreleased(Attributes.recordLabelID);

    /// <summary>For whoever plans a record with which the deal may end; empty when it goes on, or nothing is lost by it.</summary>
    internal static string WarnOfLastRecord() => IsLastOnItsWay() && SongsAtStake is > 0 and var songs
        ? $" It may be your last one there: {Attributes.recordLabel} then keeps what you have recorded and not released, {songs} song(s).".WithPlurals() : "";

    private static bool IsLastOnItsWay() => playerContract switch
    {
        { ContractLength: "Album Cycles" } deal => OnTheirWay("Album") >= deal.AlbumCyclesLeft,
        { ContractLength: "Option Periods" } deal =>
            OnTheirWay("Album") >= deal.AlbumsLeft && OnTheirWay("EP") >= deal.EPsLeft && OnTheirWay("Album", isDeluxe: true) >= deal.DeluxeAlbumsLeft,
        _ => false
    };

    private static void TellOfLeftSongs()
    {
        if (SongsAtStake is > 0 and var songs)
            TurnNews.TellLine("record-vinyl", $"{Attributes.recordLabel} keeps {songs} song(s) of yours that never came out. Under Record Labels you can buy them back.".WithPlurals(), stays: true);
    }
}
