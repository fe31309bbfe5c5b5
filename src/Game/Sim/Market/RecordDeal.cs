namespace KEL;

/// <summary>What the player's record deal means for a release; an independent artist owns everything and reaches less.</summary>
internal sealed record RecordDeal(RecordLabels? Label, int LabelID, int ContractID, bool IsOwnLabel, bool IsApproved, bool OwnsMasters, float Distribution)
{
    private static readonly RecordDeal independent = new(null, 0, 0, false, true, true, 20);

    /// <summary>Signed, but with a label that no longer exists.</summary>
    public bool IsLabelMissing => Label is null && this != independent;

    public static RecordDeal Current()
    {
        var name = Attributes.recordLabel;
        if (name == "") return independent;

        var own = GameManager.PlayerDataService.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE Name = ? AND isPlayerOwned = 1", name);
        var label = own ?? GameManager.GameDataService.QueryFirstRecord<RecordLabels>("SELECT * FROM RecordLabels WHERE Label = ?", name);
        var contract = GameManager.PlayerDataService.ExecuteScalar<int>(
            "SELECT ContractID FROM Contracts WHERE RecordLabel = ? AND Active = true LIMIT 1", name);
        var terms = ContractManager.playerContract;
        return new RecordDeal(label, Attributes.recordLabelID, contract, own is not null,
            label is not null && (own is not null || terms.ReleaseControl), terms.CatalogueRights, Math.Max(Attributes.labelReputation, 10));
    }
}
