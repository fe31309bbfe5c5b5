namespace KEL;

/// <summary>The demo is recorded: to which labels does it go?</summary>
[PopupTemplate("SubmitDemo", Layer = "Foremost")]
public sealed class SubmitDemoUI : SceneComponent
{
    public SongListView LabelListView { get; private set; } = null!;
    public UiText NumSongsSelected { get; private set; } = null!;
    public UiButton Submit { get; private set; } = null!;
    public UiButton KeepQuiet { get; private set; } = null!;

    public void GetLabels() => LabelListView.Fill(Catalogue.Query<RecordLabels>("SELECT * FROM recordlabels ORDER BY Recid").Select(SongListViewItem.Of));

    public void SubmitSelection()
    {
        DemoManager.Submit(LabelListView.Selected.Select(label => label.RecordLabelID));
        Shell.Leave(this);
    }

    protected override void Created()
    {
        NumSongsSelected = new UiText(nameof(NumSongsSelected), Object);
        Submit = Object.AddButton(nameof(Submit), "Send the demo", SubmitSelection);
        KeepQuiet = Object.AddButton(nameof(KeepQuiet), "Send it to nobody", AskToKeepQuiet);
        LabelListView = new SongListView(Object);
        LabelListView.SelectionChanged.Add(updateSongCounter);
        updateSongCounter();
    }

    private void updateSongCounter()
    {
        var count = LabelListView.Selected.Count;
        NumSongsSelected.Text = count switch { 0 => "No label selected", 1 => "1 label selected", _ => $"{count} labels selected" };
        Submit.Enabled = count > 0;
    }

    /// <summary>A demo goes out once, and its songs are on no other.</summary>
    private void AskToKeepQuiet() => UIMaster.ShowPopupTwoButtonConfirmation(
        "Send it to nobody?", "No label will ever hear it, and its songs can't go on another demo.", "Nobody", "Choose labels", SubmitSelection, null);
}
