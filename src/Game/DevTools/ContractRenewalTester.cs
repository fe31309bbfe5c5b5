/*
 * Stages an act under contract to the player's label, directly in the database, so that its
 * renewal can be tried. SetUp writes the band, its artist, the contract and the work status, and
 * keeps the ids that the other commands go by. Those fields hold one scenario at a time, so clean
 * up before setting up the next.
 */
namespace KEL;

/// <summary>Signs a made-up act to the player's label whose contract is about to end, or has ended, to try its renewal on.</summary>
public sealed class ContractRenewalTester : DeveloperTool
{
    private const string Tag = "[ContractRenewalTester] ";

    /// <summary>
    /// 0 while there is no scenario, which is how CleanupTestData knows that it has nothing to
    /// delete.
    /// </summary>
    private int bandId;

    public int LastContractId { get; private set; }
    public string LastArtistName { get; private set; } = "";

    /// <summary>In its last month, when it can be renewed.</summary>
    public void SetupTestScenario() => SetUp(daysLeft: 14, months: 1, "Active");

    public void SetupExpiredContract() => SetUp(daysLeft: -30, months: 1, "Expired");

    public void OpenContractReview()
    {
        if (Contract() is { } contract)
            Shell.Open(main => new ContractReviewViewModel(main, contract, LastArtistName, () => { }));
    }

    /// <summary>
    /// Writes the stored contract to the log for someone to read; it compares nothing itself.
    /// </summary>
    public void VerifyRenewal()
    {
        if (Contract() is { } contract)
        {
            Log.Info($"""
                {Tag}Contract {contract.ContractID}: {contract.Status}, {contract.StartDate} to {contract.EndDate}, {contract.ContractLength} months
                Advance ${contract.AdvanceAmount:N0}, royalty {contract.RoyaltyRate:P1}, paid so far ${contract.TotalAdvancesPaid:N0}, {contract.ReleasesCompleted} releases
                """);
        }
    }

    public void CleanupTestData()
    {
        if (bandId == 0)
        {
            Log.Error("No test data to cleanup.");
            return;
        }
        // All four deletes succeed together or not at all. The fields are cleared only afterwards,
        // so a cleanup that failed can be run again.
        Db.InTransaction(() =>
        {
            Db.Execute("DELETE FROM PlayerNPCContracts WHERE BandID = ?", bandId);
            Db.Execute("DELETE FROM ArtistWorkStatus WHERE BandID = ?", bandId);
            Db.Execute("DELETE FROM artists WHERE bandId = ?", bandId);
            Db.Execute("DELETE FROM bands WHERE BandId = ?", bandId);
        });
        Log.Info($"{Tag}Cleanup completed for band {bandId}, contract {LastContractId}");
        (bandId, LastContractId, LastArtistName) = (0, 0, "");
    }

    /// <summary>
    /// A negative daysLeft puts the end in the past. The months are both the stored length and the
    /// way back from the end to the start.
    /// </summary>
    private void SetUp(int daysLeft, int months, string status)
    {
        if (LabelManagerHelper.CurrentLabelFromDatabase is not { } label)
        {
            Log.Error(Tag + "No player label found. Create a label first.");
            return;
        }
        var name = $"Test Artist {Rand.Int(1000, 9999)}";
        Db.InTransaction(() =>
        {
            Db.Execute("""
                INSERT INTO bands (name, genre, company, whereLocation, talent, creativity, singing, rapping, dancing, production, songwriting, LocalPop, USAPop, UKPop, EUPop, members, gender)
                VALUES (?, 'Pop', ?, 'Los Angeles', 75, 70, 80, 60, 75, 70, 85, 50, 40, 30, 35, 1, 'Mixed')
                """, name, label.Name);
            // Has to be read right after its own INSERT, as the next one replaces it. The same
            // goes for the ids of the artist and the contract.
            bandId = (int)Db.getLastInsertRowId();
            // ?1 is used twice: the act's only artist bears the name of the band.
            Db.Execute("INSERT INTO artists (name, band, location, role, gender, genre, bandId) VALUES (?1, ?1, 'Los Angeles', 'Lead Vocals', 'Mixed', 'Pop', ?2)", name, bandId);
            var artistId = Db.getLastInsertRowId();
            // Counted from today: on 20 May, 14 days left and one month give a contract from 3 May
            // to 3 June.
            var end = GameCalendar.Today.AddDays(daysLeft);
            // The contract is already under way, with one release completed and 35000 in advances
            // paid.
            Db.Execute("""
                INSERT INTO PlayerNPCContracts (ArtistID, BandID, LabelID, ContractType, StartDate, EndDate, AdvanceAmount, RoyaltyRate, AlbumCommitment, ContractLength, Status,
                    TotalAdvancesPaid, ReleasesCompleted, AdvancesDispensed)
                VALUES (?, ?, ?, 'Standard Deal', ?, ?, 50000, 0.15, 3, ?, ?, 35000, 1, 2)
                """, artistId, bandId, int.Parse(label.Id),
                StoredDate.Text(end.AddMonths(-months)), StoredDate.Text(end), months, status);
            LastContractId = (int)Db.getLastInsertRowId();
            Db.Execute("INSERT INTO ArtistWorkStatus (ArtistID, BandID, CurrentStatus, StatusStartDate, LastActivityDate, NewMaterialCount) VALUES (?1, ?2, 'Idle', ?3, ?3, 2)",
                artistId, bandId, StoredDate.Today);
        });
        LastArtistName = name;
        Log.Info($"{Tag}Test scenario created. Contract ID: {LastContractId}, Band ID: {bandId}");
    }

    /// <summary>
    /// Reads the row anew on each call, so a renewal shows at once. If there is none, it logs an
    /// error and returns null, and the callers then do nothing.
    /// </summary>
    private PlayerNPCContracts? Contract()
    {
        var contract = Db.QueryFirstRecord<PlayerNPCContracts>("SELECT * FROM PlayerNPCContracts WHERE ContractID = ?", LastContractId);
        if (contract is null)
            Log.Error("No test contract set up. Run SetupTestScenario first.");
        return contract;
    }
}
