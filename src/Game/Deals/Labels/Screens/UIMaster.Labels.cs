/*
 * Opens the pages and help messages about labels, goals and catalogue rights. Each page goes
 * through Shell.Open with a set-up call that loads its data, so callers pass at most a name or an
 * id.
 */
namespace KEL;

/// <summary>The doors of record labels.</summary>
public partial class UIMaster
{
    public static void ShowGoals() => Shell.Open<GoalsUI>(setUp: goals => goals.SetData());

    public static void ShowGoalsHelp() => ShowMessage("GoalsHelp", "Foremost3", ["Goals",
        "Your label sets you one long-term and one short-term goal at a time. Reach a goal, and the label likes you more. Run out of time or break a house rule, and it likes you less. A label that likes you keeps you, signs you again, and asks less if you want to leave early. The house rules apply as long as your deal lasts. While you're on tour, your goals don't run out of time."]);

    public static void ShowLabelHub() => Shell.Open<LabelHub>(setUp: hub => hub.SetData());
    public static void ShowRecordLabels() => Shell.Open<RecordLabelsUI>(setUp: labels => labels.GetRecordLabels());
    public static void ShowCatalogueRights(string recordLabel) => Shell.Open<CatalogueRightsUI>(setUp: rights => rights.SetData(recordLabel));

    /// <summary>
    /// The percentages are fixed text, so a change to how interest is calculated doesn't reach them
    /// and the wording has to be changed by hand.
    /// </summary>
    public static void ShowInterestHelp() => ShowMessage("InterestHelp", "Foremost3", ["Interest",
        "A label looks at how popular you are, at your gold records, and at the songs you've made with its acts. Regional labels notice you more once 20% of their own region knows you, national labels once 40% does. Bigger labels look at the whole world. Most labels want you to play their kind of music. Once you've had a deal with a label, only your relationship with it counts."]);

    /// <summary>The label has judged a record. A verdict that is gone by now needs no answer.</summary>
    /// <param name="tString">The id of its verdict.</param>
    public static void ShowReleaseApproval(string tString)
    {
        // SetScreen looks up the same verdict and returns without filling anything in if it's
        // gone, so this check keeps a blank page from opening.
        if (Db.QueryFirstRecord<ReleaseApproval>("SELECT * FROM releaseapprovals WHERE RecID = ?", tString) is not null)
            Shell.Open<ReleaseApprovalUI>(setUp: approval => approval.SetScreen(tString));
    }
}
