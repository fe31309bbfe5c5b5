/*
 * Shows how things stand with the player's current label, as named in Attributes. Created builds
 * the texts, slider, tabs, buttons and the two list adapters, and SetData needs them all, so it
 * can only run afterwards. SetData fills the name and both lists first and looks up the label's
 * row last, since only the relationship and the traits depend on that row.
 */
namespace KEL;

/// <summary>The player's label: what it is like, what it thinks of the player, and why.</summary>
[PopupTemplate("LabelHub", Layer = "Foremost")]
public sealed class LabelHub : SceneComponent
{
    public UiText RecordLabelName { get; private set; } = null!;
    public UiText RelationshipValue { get; private set; } = null!;
    public UiSlider RelationshipSlider { get; private set; } = null!;
    public LabelTraits Traits { get; private set; } = null!;
    public RecentActionsAdapter RecentActionsAdapter { get; private set; } = null!;
    public LabelNotesAdapter LabelNotesAdapter { get; private set; } = null!;

    public UiToggle LabelTab { get; private set; } = null!;
    public UiToggle ActionsTab { get; private set; } = null!;
    public UiButton Contract { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    public void SetData()
    {
        RecordLabelName.Text = Attributes.recordLabel;
        RecentActionsAdapter.RetrieveDataAndUpdate();
        LabelNotesAdapter.RetrieveDataAndUpdate();
        // An id of 0 can't be looked up, so the row is then searched by name. If the chosen lookup
        // finds nothing, the method stops here: name and lists are already up to date, while
        // slider, percentage and traits keep what they had.
        if ((Attributes.recordLabelID != 0 ? LabelRows.InCareer(Attributes.recordLabelID)
            : Db.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE Name = ?", Attributes.recordLabel)) is not { } label)
        {
            return;
        }

        RelationshipSlider.Value = label.Relationship;
        RelationshipValue.Text = label.Relationship.ToString() + "%";
        Traits.Show(label);
    }

    public void ShowContractDetails() => UIMaster.ShowContractDetails();

    public void CloseButton() => Shell.Leave(this);

    protected override void Created()
    {
        RecordLabelName = new UiText(nameof(RecordLabelName), Object);
        RelationshipValue = new UiText(nameof(RelationshipValue), Object);
        RelationshipSlider = new UiSlider(nameof(RelationshipSlider), Object) { Max = 100 };
        Traits = new LabelTraits(Object);
        RecentActionsAdapter = new RecentActionsAdapter(Object);
        LabelNotesAdapter = new LabelNotesAdapter(Object);
        // Both toggles get this same object as their group, which ties them together as one set of
        // tabs.
        var tabs = new object();
        LabelTab = new UiToggle(nameof(LabelTab), Object) { Text = "Label", Group = tabs, IsOn = true };
        ActionsTab = new UiToggle(nameof(ActionsTab), Object) { Text = "What you did", Group = tabs };
        Contract = Object.AddButton(nameof(Contract), "Contract details", ShowContractDetails);
        Close = Object.AddButton(nameof(Close), "", CloseButton);
    }
}
