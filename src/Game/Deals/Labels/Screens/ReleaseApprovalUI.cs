namespace KEL;

/// <summary>The label has listened to a record. A refusal leaves no way but to take the record back: kept, it would bind its songs for good.</summary>
[PopupTemplate("ReleaseApproval", Layer = "Foremost")]
public sealed class ReleaseApprovalUI : SceneComponent
{
    public static ReleaseApprovalUI? instance { get => field.OrNone(); private set; }

    public UiText labelText { get; private set; } = null!;
    public UiText recordText { get; private set; } = null!;
    public UiText decisionText { get; private set; } = null!;
    public MarketAnalysisAdapter MarketAnalysisAdapter { get; private set; } = null!;
    public UiButton ConfirmButton { get; private set; } = null!;

    public bool isApproved { get; private set; }

    /// <summary>What is seen of the label's mind, up to 100.</summary>
    public float Liking => isApproved ? 100 : 0;

    private int marketing;

    /// <summary>The refused record, unless it went with its deal.</summary>
    public Discs? DiscData { get; private set; }

    public void SetScreen(string releaseApprovalID)
    {
        if (Db.QueryFirstRecord<ReleaseApproval>("SELECT * FROM releaseapprovals WHERE RecID = ?", releaseApprovalID) is not { } approval)
            return;
        MarketAnalysisAdapter.RetrieveDataAndUpdate(approval);
        var label = LabelRows.InCatalogue(approval.RecordLabelID);
        var disc = Discs.Find(approval.DiscID);
        (labelText.Text, recordText.Text, isApproved) = (label?.Label ?? "", disc?.Title ?? "", approval.ApprovalStatus);
        if (isApproved)
        {
            // A deluxe edition passes, however good it is.
            var praise = disc?.Quality < label?.MinQuality ? "" : "We're happy with the quality of this record! ";
            decisionText.Text = praise + "The release is approved!" + ComesOut(disc)
                + (GoalsManager.Warning(disc?.Quality ?? 0, "CriticalAcclaim") is not "" and var rule ? $" We had hoped for more, though. {rule}" : "");
            return;
        }
        ConfirmButton.Text = "Continue";
        decisionText.Text = $"These songs aren't up to our standard.  We need a minimum quality of {(label?.MinQuality ?? 0).ToString()}%.  Go back into the studio and record better material."
            + (disc is null ? "" : EditionToCome(disc.DiscID) + ContractManager.MoneyBack(disc, approval.MarketingPaid));
        (DiscData, marketing) = (disc, approval.MarketingPaid);
    }

    private static string EditionToCome(int album) =>
        Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM Discs WHERE ParentDiscID = ? AND COALESCE(Released, 0) = 0)", album)
            ? " The deluxe edition still comes out, and keeps these songs until then." : "";

    /// <summary>A label may take longer than the player had planned.</summary>
    private static string ComesOut(Discs? disc) =>
        Db.ExecuteScalar<long?>("SELECT ReleaseDateUNIX FROM Discs WHERE DiscID = ?", disc?.DiscID ?? 0) is > 0 and var planned
            ? $" It comes out on {ReleasesFeature.DayOf(planned):MMMM d}." : "";

    public void OnConfirmButtonClicked()
    {
        if (!isApproved && DiscData is { } disc)
        {
            // A second press before the page is gone brings nothing.
            DiscData = null;
            ContractManager.GiveBack(disc, marketing);
        }
        Shell.Leave(this);
    }

    protected override void Created()
    {
        instance ??= this;
        labelText = new UiText(nameof(labelText), Object);
        recordText = new UiText(nameof(recordText), Object);
        decisionText = new UiText(nameof(decisionText), Object);
        MarketAnalysisAdapter = new MarketAnalysisAdapter(Object);
        ConfirmButton = Object.AddButton(nameof(ConfirmButton), "Wonderful", OnConfirmButtonClicked);
    }
}
