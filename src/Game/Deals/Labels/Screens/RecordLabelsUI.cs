namespace KEL;

/// <summary>The directory of all record labels.</summary>
[PopupTemplate("RecordLabels", Layer = "Foremost")]
public sealed class RecordLabelsUI : SceneComponent
{
    public RecordLabelsAdapter recordLabelsAdapter { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    /// <summary>The player stands differently with some label: a directory that is open shows it.</summary>
    public static void Refresh() => Scene.First<RecordLabelsUI>()?.GetRecordLabels();

    public void GetRecordLabels() => recordLabelsAdapter.RetrieveDataAndUpdate();

    protected override void Created()
    {
        recordLabelsAdapter = new RecordLabelsAdapter(Object);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }
}
