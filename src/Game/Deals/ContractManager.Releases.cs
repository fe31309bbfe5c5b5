namespace KEL;

/// <summary>Towards its end a deal has no room for more records.</summary>
public static partial class ContractManager
{
    private const int WeeksForAnAlbum = 16;

    /// <param name="ReleaseType">"Album", "EP" or "Deluxe Album".</param>
    public static bool isReleaseBlocked(string ReleaseType)
    {
        var deal = playerContract;
        if (deal.KType == "Self-Contract")
            return false;
        return deal.ContractLength switch
        {
            "Option Periods" when ReleaseType == "Album" && deal.AlbumsLeft < 1 => true,
            "Option Periods" when ReleaseType != "Album" && deal is { EPsLeft: < 1, AlbumsLeft: < 1, DeluxeAlbumsLeft: < 1 } => true,
            "Option Periods" when ReleaseType == "Album" => OnTheirWay("Album") >= deal.AlbumsLeft,
            "Option Periods" => deal.AlbumsLeft == 1 && OnTheirWay(ReleaseType) > 0,
            "Album Cycles" => ReleaseType == "Album" && OnTheirWay("Album") >= deal.AlbumCyclesLeft,
            "Fixed Term" => ReleaseType == "Album" && deal.FixedTermLeft < WeeksForAnAlbum,
            _ => false
        };
    }

    /// <summary>What was made before the deal doesn't count for it, nor does an album of old songs.</summary>
    private static int OnTheirWay(string format, bool isDeluxe = false) =>
        OfDeal(areOut: false).Count(disc => disc.DiscFormat == format && disc.isDeluxe == isDeluxe && (isDeluxe || format != "Album" || IsNewAlbum(disc)));
}
