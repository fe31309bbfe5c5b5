namespace KEL.LabelMode;

/// <summary>The contracts that the player's label has with its acts. The player's own record deals are another matter.</summary>
public static partial class ContractManager
{
    public static PlayerNPCContracts? GetActiveContract(int bandId) =>
        Db.QueryFirstRecord<PlayerNPCContracts>("SELECT * FROM PlayerNPCContracts WHERE BandID = ? AND Status = 'Active'", bandId);

    public static void TerminateContract(int bandId, string reason)
    {
        if (GetActiveContract(bandId) is not { } contract)
        {
            Log.Warn($"[ContractManager] No active contract found for artist {bandId}");
            return;
        }
        ExpireContract(contract.ContractID, bandId);
        Log.Info($"[ContractManager] Terminated contract for artist {bandId}. Reason: {reason}");
    }

    /// <summary>The act leaves the label, and the label hears of it.</summary>
    public static void ExpireContract(int contractId, int bandId)
    {
        EndContract(contractId, bandId, "Expired");
        var songs = ReadyArtistViewModel.All().Find(act => act.BandId == bandId)?.SongsReady ?? 0;
        var left = songs == 0 ? "" : $" You keep {songs} song(s) of theirs that you can still release.".WithPlurals();
        var name = Db.ExecuteScalar<string>("SELECT name FROM bands WHERE BandId = ?", bandId) ?? "An act";
        CreateContractExpirationMessage(name, left);
        TurnNews.TellLine("door-open", $"{name.Possessive()} contract is over, and they have left your label.{left}", NewsWeight.Lasting);
    }

    /// <param name="status">What the contract says from now on: "Expired" or "Terminated".</param>
    public static void EndContract(int contractId, int bandId, string status)
    {
        if (GetActiveContract(bandId) is { } contract)
            PlayerLabelManager.Instance.EndTransfers(contract);
        // What the act has recorded stays with the label, also songs that it asked the player to sing on.
        Db.Execute("UPDATE Songs SET RecordCompanyId = ? WHERE Band = (SELECT name FROM bands WHERE BandId = ?)",
            LabelManagerHelper.CurrentLabelId, bandId);
        Db.Execute("UPDATE PlayerNPCContracts SET Status = ? WHERE ContractID = ?", status, contractId);
        Db.Execute("UPDATE bands SET company = 'Unsigned' WHERE BandId = ?", bandId);
        Db.Execute("DELETE FROM ArtistWorkStatus WHERE BandID = ?", bandId);
        InboxManager.Instance.MarkAsAnswered(bandId);
        // Whoever has worked for the player knows them.
        if (Bands.Find(bandId)?.name is { } name && PlayerActions.getRelationship(name) == 0)
            PlayerActions.updateRelationship(1, name);
    }

    private static void CreateContractExpirationMessage(string bandName, string songsLeft) => InboxManager.Instance.AddMessage(new InboxMessage
    {
        MessageType = "CONTRACT_EXPIRED",
        Title = "Contract Expired",
        Message = $"{bandName.Possessive()} contract has expired and they have left your label.{songsLeft} You may want to scout new artists or renegotiate with existing ones to maintain your roster.",
        SenderName = "Label Management",
        Priority = 2,
        RelatedBandName = bandName,
        DateCreated = TurnManager.GetCurrentGameDate(),
        WeekCreated = GameManager.weekTotal,
        IconType = "warning"
    });
}
