namespace KEL;

/// <summary>The terms of the player's current record deal.</summary>
public class PlayerContract
{
    public bool isLabelPurchased { get; set; }
    public string RecordLabel { get; set; } = "";
    public float RecordRoyalties { get; set; }
    public float StreamRoyalties { get; set; }
    public float MerchRoyalties { get; set; }
    public float TourRoyalties { get; set; }
    public string KType { get; set; } = "";
    public int SigningBonus { get; set; }

    /// <summary>What of it has arrived: earlier versions only noted a bonus.</summary>
    public int BonusPaid { get; set; }
    public int RecoupedAdvances { get; set; }
    public bool CatalogueRights { get; set; }
    public bool ReleaseControl { get; set; }
    public int RecordAdvance { get; set; }
    public string ContractLength { get; set; } = "";
    public int Albums { get; set; }
    public int AlbumsLeft { get; set; }
    public int LabelOptions { get; set; }
    public int LabelOptionsLeft { get; set; }
    public string CycleLengthString { get; set; } = "";
    public int AlbumCycles { get; set; }
    public int AlbumCyclesLeft { get; set; }
    public int CycleLength { get; set; }
    public int CycleTimeLeft { get; set; }
    public int FixedTerm { get; set; }
    public int FixedTermLeft { get; set; }
    public int EPs { get; set; }
    public int EPsLeft { get; set; }
    public int DeluxeAlbums { get; set; }
    public int DeluxeAlbumsLeft { get; set; }
    public long RoyaltiesEarned { get; set; }
    public int AdvancesRecouped { get; set; }
    public int TimeSinceSigning { get; set; }
}

/// <summary>What kind of deal it is: the values of <see cref="PlayerContract.KType"/>, as careers keep and players read them.</summary>
public static class DealType
{
    public const string Standard = "Standard Deal", ThreeSixty = "360 Deal", ProfitSplit = "Profit Split", LabelServices = "Label Services";

    /// <summary>With the player's own label. Nobody negotiates it.</summary>
    public const string OwnLabel = "Self-Contract";
}

/// <summary>What ends a deal: the values of <see cref="PlayerContract.ContractLength"/>, as careers keep and players read them.</summary>
public static class DealLength
{
    public const string OptionPeriods = "Option Periods", FixedTerm = "Fixed Term", AlbumCycles = "Album Cycles";
}
