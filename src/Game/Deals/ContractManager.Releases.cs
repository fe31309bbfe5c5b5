namespace KEL;

/// <summary>Towards its end a deal has no room for more records.</summary>
public static partial class ContractManager
{
    /// <summary>What a fixed term has to have left when an album is planned.</summary>
    internal const int WeeksForAnAlbum = 16;

    /// <param name="ReleaseType">"Album", "EP" or "Deluxe Album".</param>
    public static bool isReleaseBlocked(string ReleaseType)
    {
        var deal = playerContract;
        if (deal.KType == DealType.OwnLabel)
            return false;
        return deal.ContractLength switch
        {
            DealLength.OptionPeriods when ReleaseType == "Album" && deal.AlbumsLeft < 1 => true,
            DealLength.OptionPeriods when ReleaseType != "Album" && deal is { EPsLeft: < 1, AlbumsLeft: < 1, DeluxeAlbumsLeft: < 1 } => true,
            DealLength.OptionPeriods when ReleaseType == "Album" => OnTheirWay("Album") >= deal.AlbumsLeft,
            DealLength.OptionPeriods => deal.AlbumsLeft == 1 && OnTheirWay(ReleaseType) > 0,
            DealLength.AlbumCycles => ReleaseType == "Album" && OnTheirWay("Album") >= deal.AlbumCyclesLeft,
            DealLength.FixedTerm => ReleaseType == "Album" && deal.FixedTermLeft < WeeksForAnAlbum,
            _ => false
        };
    }

    /// <summary>What else a deal asks for, as no date ends it; empty where nothing more has to be made.</summary>
    /// <param name="blocked">The type that there is no room for.</param>
    internal static string StillOwed(string blocked)
    {
        if (playerContract is not { ContractLength: DealLength.OptionPeriods } deal)
            return "";
        (string Type, int Left)[] records =
        [
            ("Album", deal.AlbumsLeft - OnTheirWay("Album")), ("EP", deal.EPsLeft - OnTheirWay("EP")),
            ("Deluxe Album", deal.DeluxeAlbumsLeft - OnTheirWay("Album", isDeluxe: true))
        ];
        string[] owed = [.. records.Where(record => record.Left > 0 && record.Type != blocked)
            .Select(record => $"{record.Left} {ReleasePlan.InWords(record.Type)}{(record.Left == 1 ? "" : "s")}")];
        return owed.Length == 0 ? "" : $" It still asks for {owed.Listed()}.";
    }

    /// <summary>What was made before the deal doesn't count for it, nor does an album of old songs.</summary>
    private static int OnTheirWay(string format, bool isDeluxe = false) =>
        OfDeal(areOut: false).Count(disc => disc.DiscFormat == format && disc.isDeluxe == isDeluxe && (isDeluxe || format != "Album" || IsNewAlbum(disc)));
}
