namespace KEL;

/// <summary>The doors of record labels.</summary>
public partial class UIMaster
{
    public static void ShowGoals() => Shell.Open<GoalsUI>(setUp: goals => goals.SetData());

    public static void ShowGoalsHelp() => ShowMessage("GoalsHelp", "Foremost3", ["Goals",
        "Your label has one long and one short goal for you at a time. Reach it, and the label likes you better; let the time run out, and it sulks. Its rules hold as long as the deal does, and breaking one costs goodwill every time. A tour stops all clocks."]);

    public static void ShowLabelHub() => Shell.Open<LabelHub>(setUp: hub => hub.SetData());
    public static void ShowRecordLabels() => Shell.Open<RecordLabelsUI>(setUp: labels => labels.GetRecordLabels());
    public static void ShowCatalogueRights(string recordLabel) => Shell.Open<CatalogueRightsUI>(setUp: rights => rights.SetData(recordLabel));

    public static void ShowInterestHelp() => ShowMessage("InterestHelp", "Foremost3", ["Interest",
        "Labels listen to what people say: how popular you are at home and abroad, your gold records, and whom you work with. Small labels notice you more from 20% at home, national ones from 40%. Most want you to play their kind of music. Once you've had a deal with a label, only the relationship counts."]);

    /// <summary>The label has judged a record. A verdict that is gone by now needs no answer.</summary>
    /// <param name="tString">The id of its verdict.</param>
    public static void ShowReleaseApproval(string tString)
    {
        if (Db.QueryFirstRecord<ReleaseApproval>("SELECT * FROM releaseapprovals WHERE RecID = ?", tString) is not null)
            Shell.Open<ReleaseApprovalUI>(setUp: approval => approval.SetScreen(tString));
    }
}
