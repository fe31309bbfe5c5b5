namespace KEL;

/// <summary>
/// What money is booked under. Some categories have figures of their own (<see cref="Attributes.CheckFinanceRecord"/>),
/// some share a row of the finances (<see cref="BesideRow"/>), the others count in the totals alone.
/// </summary>
public static partial class Finances
{
    public const string Album = "Album", Single = "Single", Streaming = "Streaming", MusicVideo = "Music Video", Tour = "Tour", Merch = "Merch",
        Misc = "Misc", Advance = "Advance", SigningBonus = "Signing Bonus", Home = "Home", Clothing = "Clothing", Manager = "Manager",
        LabelDeposit = "Label Deposit", LabelWithdrawal = "Label Withdrawal", Holiday = "Holiday", Promotion = "Promotion",
        Festival = "Festival Performance", Commercial = "Commercial Endorsement", CampFee = "Camp Entry Fee",
        SongRequest = "Song Request", SongSale = "Marketplace Song Sale", SampleSale = "Marketplace Sample Sale",
        SongPurchase = "Song Purchase", SamplePurchase = "Sample Purchase", SampleLicence = "Sample Licensing";

    /// <summary>A session for no record yet.</summary>
    public const string Session = "Session";

    /// <summary>The song's title follows.</summary>
    public const string SongwriterFee = "Songwriter Fee - ";

    /// <summary>A row of the finances, for all that is written for others.</summary>
    internal const string WorkForOthers = "Songs for others";

    internal const string Samples = "Samples";

    /// <summary>Stands in one row with albums.</summary>
    internal const string Studio = "Studio";

    /// <summary>The row of the finances in which a category stands that has no figures of its own.</summary>
    internal static string? BesideRow(string? category) => category switch
    {
        LabelWithdrawal or LabelDeposit => "Label",
        Holiday => "Holidays",
        Promotion => "Promotion",
        Festival => "Festivals",
        Commercial => "Commercials",
        SongRequest or SongSale => WorkForOthers,
        SampleSale => Samples,
        _ when category?.StartsWith(SongwriterFee, StringComparison.Ordinal) == true => WorkForOthers,
        CampFee => "Camps",
        Session => Studio,
        _ => null
    };

    /// <summary>Notes what is told apart only in the finances; any other category counts in the totals alone.</summary>
    internal static void CountBeside(string? category, float value)
    {
        if (BesideRow(category) is not { } row)
            return;
        row = value < 0 ? row + " expenses" : row + " income";
        foreach (var books in (Dictionary<string, float>[])[GameManager.Career.booksBeside, GameManager.Career.booksBesideLY])
            books[row] = books.GetValueOrDefault(row) + value;
    }
}

/// <summary>Whether what is earned pays the label's advance back first.</summary>
public enum Recoupment
{
    /// <summary>All of the money is the player's.</summary>
    None,

    /// <summary>Under every deal: royalties.</summary>
    Standard,

    /// <summary>Under deals that share all income: tours and merch.</summary>
    SharedIncome
}
