namespace KEL.LabelMode;

/// <summary>What an act's contract costs to end before its time, and on which terms it goes on.</summary>
public static partial class ContractManager
{
    internal const int DaysForRenewal = 30;
    private const int DaysInMonth = 30;

    /// <summary>The largest share that an act gets once its contract is renewed, whatever it had before.</summary>
    internal const float MostAfterRenewal = 0.25f;

    private const decimal LeastFee = 5_000, LostByAlbum = 15_000, RoyaltyPotential = 25_000;

    /// <summary>From today; below 0 for a contract that should have ended.</summary>
    public static int DaysLeft(PlayerNPCContracts contract) => (int)Math.Ceiling((DateOf(contract.EndDate) - GameCalendar.Today).TotalDays);

    /// <summary>The one in which it ends counts whole: acts leave on Sunday night, with that week's song written.</summary>
    public static int WeeksLeft(PlayerNPCContracts contract) => Math.Max((DaysLeft(contract) + 6) / 7, 1);

    /// <summary>In its last month a contract can be renewed, but not ended any more.</summary>
    public static bool CanRenew(PlayerNPCContracts contract) => DaysLeft(contract) is >= 0 and <= DaysForRenewal;

    /// <summary>Pays for the albums that the act still owes: their advances, royalties and what they would have brought.</summary>
    public static decimal CalculateTerminationFee(PlayerNPCContracts contract)
    {
        var left = Math.Max(0, DaysLeft(contract)) / (Math.Max(contract.ContractLength, 1m) * DaysInMonth);
        if (left < 0.1m)
            left = 1;
        var albums = Math.Max(0, contract.AlbumCommitment - contract.ReleasesCompleted);
        var lost = contract.AdvanceAmount * 0.7m * albums * left + RoyaltyPotential * (decimal)contract.RoyaltyRate * albums * left + albums * LostByAlbum;
        return Math.Max(LeastFee, Math.Round(lost * (IsWide(contract.ContractType) ? 1.25m : 1)));
    }

    internal static bool IsWide(string? contractType) => contractType?.Contains("360") == true;

    /// <summary>The day on which the fee stops falling and is the whole sum again.</summary>
    internal static DateTime FullFeeFrom(PlayerNPCContracts contract) =>
        DateOf(contract.EndDate).AddDays(1 - Math.Max(contract.ContractLength, 1) * DaysInMonth / 10);

    /// <summary>Who has delivered gets more; so does who is asked in time.</summary>
    public static (decimal Advance, float Royalty, int Months, int Albums) CalculateRenewalTerms(PlayerNPCContracts contract)
    {
        var performance = contract.AlbumCommitment >= 1 ? (float)contract.ReleasesCompleted / contract.AlbumCommitment * 0.7f + 0.8f : 1.15f;
        var loyalty = DaysLeft(contract) <= DaysForRenewal ? 1.1f : 1;
        return (Math.Clamp(Math.Round(contract.AdvanceAmount * (decimal)(performance * loyalty)), 10_000, 200_000),
            Math.Clamp(contract.RoyaltyRate * ((performance - 1) * 0.5f + 1), 0.1f, MostAfterRenewal),
            contract.ContractLength, Math.Max(2, contract.AlbumCommitment));
    }

    /// <summary>The contract begins anew, with the advance for the next songs. A label that lacks the money pays it when they begin.</summary>
    public static void Renew(PlayerNPCContracts contract, string act)
    {
        var (advance, royalty, months, albums) = CalculateRenewalTerms(contract);
        var isPaid = PlayerLabelManager.Instance.GetCurrentBalance() >= advance;
        var today = TurnManager.GetCurrentGameDate();
        Db.Execute("""
            UPDATE PlayerNPCContracts SET Status = 'Active', StartDate = ?1, EndDate = ?2, AdvanceAmount = ?3, RoyaltyRate = ?4, ContractLength = ?5, AlbumCommitment = ?6,
                TotalAdvancesPaid = TotalAdvancesPaid + ?3 * ?7, AdvancesDispensed = ?7, IsAdvancePaid = IsAdvancePaid OR ?7, ReleasesCompleted = 0, UpdatedAt = ?1 WHERE ContractID = ?8
            """, today, StoredDate.Text(GameCalendar.Today.AddMonths(months)), advance, royalty, months, albums, isPaid, contract.ContractID);
        if (isPaid)
            PlayerLabelManager.Instance.AddToLabelMoney(-advance, "Contract renewal advance for " + act, TransactionCategory.AlbumAdvances, contract.BandID);
    }

    /// <summary>The act goes, and the label pays for it, also with money that it doesn't have.</summary>
    public static void Terminate(PlayerNPCContracts contract, string act)
    {
        PlayerLabelManager.Instance.AddToLabelMoney(-CalculateTerminationFee(contract),
            "Contract termination fee for " + act, TransactionCategory.LegalFees, contract.BandID);
        EndContract(contract.ContractID, contract.BandID, "Terminated");
    }

    private static DateTime DateOf(string? date) => StoredDate.Read(date) ?? GameCalendar.Today;
}
