/*
 * Writes an act's contract and charges the label for each period of new work. CanWorkOnMaterial is
 * asked before a period begins; once the act's new status is written, HandleWorkOnMaterialAdvance
 * uses up a payment made ahead, or else takes what the contract holds and charges the rest through
 * PayAdvance. There the contract's sums and the label's money change in one transaction, so that
 * they can't drift apart.
 */
namespace KEL;

/// <summary>The acts' contracts with the label, and the advance that each period of new work costs.</summary>
public static partial class ProposedSongsManager
{
    /// <param name="contractLength">In months.</param>
    /// <returns>The contract's id, or -1 when it couldn't be written.</returns>
    public static int CreatePlayerNPCContract(int artistId, int bandId, int labelId, decimal advanceAmount,
        float royaltyRate, int albumCommitment, int contractLength, string contractType)
    {
        // Stays -1 when DoWhole catches a failure; inside an outer transaction the failure passes
        // on to that one instead.
        var id = -1;
        PlayerLabelManager.Instance.DoWhole($"A contract for artist {artistId}", () =>
        {
            var today = GameCalendar.Today;
            Db.Execute("""
                INSERT INTO PlayerNPCContracts (ArtistID, BandID, LabelID, ContractType, StartDate, EndDate, AdvanceAmount, RoyaltyRate, AlbumCommitment, ContractLength, Status)
                VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, 'Active')
                """, artistId, bandId, labelId, contractType, StoredDate.Text(today),
                StoredDate.Text(today.AddMonths(contractLength)), advanceAmount, royaltyRate, albumCommitment, contractLength);
            // Read straight after the insert, since another insert on the connection would replace
            // it.
            id = (int)Db.getLastInsertRowId();
        });
        return id;
    }

    public static (bool CanPay, string Reason) CanPayAdvance(int contractId, decimal amount)
    {
        // Looked up first because PayAdvance takes a yes from here as proof that the contract
        // exists. A balance equal to the amount is enough.
        if (Contract(contractId) is null)
            return (false, "Contract not found");
        var balance = PlayerLabelManager.Instance.GetCurrentBalance();
        return balance < amount
            ? (false, $"Insufficient funds. Required: ${amount:N0}, Available: {UIMaster.Dollars((long)balance)}")
            : (true, "Advance can be paid");
    }

    public static bool PayAdvance(int contractId, decimal amount)
    {
        if (CanPayAdvance(contractId, amount) is (false, var reason))
        {
            Log.Warn($"[ProposedSongsManager] No advance for contract {contractId}: {reason}");
            return false;
        }
        var band = Contract(contractId)!.BandID;
        return PlayerLabelManager.Instance.DoWhole($"The advance for contract {contractId}", () =>
        {
            Db.Execute("""
                UPDATE PlayerNPCContracts SET TotalAdvancesPaid = TotalAdvancesPaid + ?, LastAdvanceDate = ?, AdvancesDispensed = AdvancesDispensed + 1,
                    UpdatedAt = CURRENT_TIMESTAMP
                WHERE ContractID = ?
                """, amount, TurnManager.GetCurrentGameDate(), contractId);
            // Negative, since the sum leaves the label. The act's id stands in for its name when
            // its row is gone.
            PlayerLabelManager.Instance.AddToLabelMoney(-amount,
                $"{Bands.Find(band)?.name ?? "Band " + band} - New Material", TransactionCategory.AlbumAdvances, band);
        });
    }

    /// <summary>Whether an act can begin new songs, else why not: it has paid ones to write, or the label can't pay. An act without a contract asks for nothing.</summary>
    public static (bool CanPay, string Reason) CanWorkOnMaterial(int bandId) =>
        SongsToCome(bandId) is > 0 and var songs ? (false, $"They're already writing, with {songs} song(s) still to come.".WithPlurals())
        : ActiveContract(bandId) is { AdvanceDue: > 0 } contract ? CanPayAdvance(contract.ContractID, contract.AdvanceDue) : (true, "");

    private static void HandleWorkOnMaterialAdvance(int bandId)
    {
        // Without a contract there is nothing to charge, and the new status still stands.
        if (ActiveContract(bandId) is not { } contract)
        {
            Log.Warn("[ProposedSongsManager] No active contract found for band " + bandId);
        }
        else if (contract.IsAdvancePaid)
        {
            // The flag pays for one period only: clearing it makes the next one cost its advance
            // again.
            Db.Execute("UPDATE PlayerNPCContracts SET IsAdvancePaid = 0 WHERE ContractID = ?", contract.ContractID);
        }
        else
        {
            // The part that isn't due comes out of what is held: with an advance of 100,000 and
            // 60,000 due, 40,000 moves from AdvanceHeld to TotalAdvancesPaid, and PayAdvance then
            // adds the 60,000 and takes it from the label.
            Db.Execute("UPDATE PlayerNPCContracts SET AdvanceHeld = AdvanceHeld - ?1, TotalAdvancesPaid = TotalAdvancesPaid + ?1 WHERE ContractID = ?2",
                contract.AdvanceAmount - contract.AdvanceDue, contract.ContractID);
            if (contract.AdvanceDue > 0)
                PayAdvance(contract.ContractID, contract.AdvanceDue);
        }
    }

    private static PlayerNPCContracts? Contract(int id) => Db.QueryFirstRecord<PlayerNPCContracts>("SELECT * FROM PlayerNPCContracts WHERE ContractID = ?", id);
}
