/*
 * Lets the player tick labels for the newest demo and hands the chosen ones to DemoManager.
 * Created builds the controls first, then GetLabels fills them, since it writes to Demo and
 * LabelListView. The whole list stays in labels, and the view only gets a filtered part of it,
 * made of the same items. Ticks are therefore read from the items, not from what is on show.
 */
namespace KEL;

/// <summary>The demo is recorded: to which labels does it go?</summary>
[PopupTemplate("SubmitDemo", Layer = "Foremost")]
public sealed class SubmitDemoUI : SceneComponent
{
    private List<SongListViewItem> labels = [];

    public SongListView LabelListView { get; private set; } = null!;

    /// <summary>How good it has become, which is what labels go by.</summary>
    public UiText Demo { get; private set; } = null!;

    public UiInput Search { get; private set; } = null!;
    public UiText NumSongsSelected { get; private set; } = null!;
    public UiButton Submit { get; private set; } = null!;
    public UiButton KeepQuiet { get; private set; } = null!;

    /// <summary>
    /// Searches all labels, so one that was ticked and then hidden by a search still counts and
    /// still gets the demo.
    /// </summary>
    private List<SongListViewItem> Chosen => labels.FindAll(label => label.ItemSelected);

    /// <summary>Lists the labels that may say yes first, then those that ask for the least.</summary>
    public void GetLabels()
    {
        if (DemoManager.Newest() is not { } demo)
            return;
        Demo.Text = $"Quality {(int)demo.DemoQuality}. You can only send it once: choose every label you'd sign with.";
        var player = InterestManager.Player;
        // Labels that InCareer doesn't find are dropped. False sorts before true, so an empty
        // lacks comes first: labels asking for 60 and 40 that lack nothing, and one asking for 10
        // that lacks something, come out as 40, 60, 10.
        labels =
        [
            .. from label in LabelRows.All()
               let inCareer = LabelRows.InCareer(label.Recid)
               where inCareer is not null
               let lacks = DemoManager.Lacks(label, inCareer, demo, player)
               orderby lacks != "", label.MinDemoQuality
               select SongListViewItem.Of(label, lacks)
        ];
        Show();
    }

    public void SubmitSelection()
    {
        DemoManager.Submit(Chosen.Select(label => label.RecordLabelID));
        Shell.Leave(this);
    }

    protected override void Created()
    {
        Demo = new UiText(nameof(Demo), Object);
        Search = new UiInput(nameof(Search), Object) { Placeholder = "Name or place" };
        Search.Changed.Add(_ => Show());
        NumSongsSelected = new UiText(nameof(NumSongsSelected), Object);
        Submit = Object.AddButton(nameof(Submit), "Send the demo", SubmitSelection);
        KeepQuiet = Object.AddButton(nameof(KeepQuiet), "Send it to nobody", AskToKeepQuiet);
        LabelListView = new SongListView(Object);
        LabelListView.SelectionChanged.Add(updateSongCounter);
        // Called once by hand, because no selection has changed yet: it writes "No label selected"
        // and turns Submit off.
        updateSongCounter();
    }

    /// <summary>What was ticked before a search stays so.</summary>
    private void Show()
    {
        var text = Search.Text.Trim();
        LabelListView.Fill(labels.Where(label => label.Song.Holds(text)
            || label.Genre.Holds(text)));
    }

    private void updateSongCounter()
    {
        var count = Chosen.Count;
        NumSongsSelected.Text = count switch { 0 => "No label selected", 1 => "1 label selected", _ => $"{count} labels selected" };
        Submit.Enabled = count > 0;
    }

    /// <summary>A demo goes out once, and its songs are on no other.</summary>
    private void AskToKeepQuiet() => Shell.Question(
        "Send it to nobody?", "No label will ever hear your demo, and its songs can't go on another one.",
        "Don't send it", "Choose labels", SubmitSelection, isLoss: true);
}
