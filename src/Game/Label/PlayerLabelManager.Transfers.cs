namespace KEL;

/// <summary>What the owner sends out of the label's money: to themselves, or to an act, which holds it for its next songs. Once, or every Sunday.</summary>
public sealed partial class PlayerLabelManager
{
    /// <summary>Stands for the player among the ids of acts.</summary>
    public const int Owner = 0;

    public static string RecipientOf(int bandId) => bandId == Owner ? "Personal Account" : Bands.Find(bandId)?.name ?? "An act";

    /// <returns>Whether it was sent, else why not.</returns>
    public (bool Success, string Reason) Send(int bandId, decimal amount)
    {
        var description = "Transfer to " + RecipientOf(bandId);
        if (bandId == Owner)
            return TransferLabelToPlayerWithReason(amount, description);
        if (LabelMode.ContractManager.GetActiveContract(bandId) is not { } contract)
            return (false, "They have no contract");
        if (amount > GetCurrentBalance())
            return (false, "Transfer amount exceeds available balance!");
        return DoWhole(description, () =>
        {
            Db.Execute("UPDATE PlayerNPCContracts SET AdvanceHeld = AdvanceHeld + ? WHERE ContractID = ?", amount, contract.ContractID);
            AddToLabelMoney(-amount, description, TransactionCategory.AlbumAdvances, bandId);
        }) ? (true, "") : (false, "An error occurred during transfer");
    }

    /// <summary>Sunday night, once the running costs are paid. What the label can't spare isn't owed.</summary>
    private void SendWeekly()
    {
        List<string> missed = [];
        foreach (var (bandId, amount) in GameManager.Career.labelTransfers)
        {
            if (!Send(bandId, amount).Success)
                missed.Add($"{UIMaster.Dollars(amount)} for {(bandId == Owner ? "you" : RecipientOf(bandId))}");
        }
        if (missed.Count > 0)
            TurnNews.TellLine("building", $"Your label couldn't spare the weekly {missed.Listed()}.");
    }

    /// <summary>Who leaves gives back what they were sent for songs that they won't write.</summary>
    internal void EndTransfers(PlayerNPCContracts contract)
    {
        GameManager.Career.labelTransfers.Remove(contract.BandID);
        if (contract.AdvanceHeld <= 0)
            return;
        Db.Execute("UPDATE PlayerNPCContracts SET AdvanceHeld = 0 WHERE ContractID = ?", contract.ContractID);
        AddToLabelMoney(contract.AdvanceHeld, RecipientOf(contract.BandID) + " - Advance returned", TransactionCategory.AlbumAdvances, contract.BandID);
    }
}
