namespace KEL;

/// <summary>Albums or songs to choose one of.</summary>
public sealed class AlbumPicker : UiElement
{
    private Action<PickerItem>? onPicked;

    public AlbumPicker(SceneObject screen, Action close) : base("Picker", screen)
    {
        PickerText = new UiText(nameof(PickerText), this);
        Choose = new DelegateCommand<PickerItem>(item => onPicked?.Invoke(item));
        Close = this.AddButton(nameof(Close), "", close);
    }

    public UiText PickerText { get; }
    public IReadOnlyList<PickerItem> Data { get; private set => Change(ref field, value); } = [];
    public DelegateCommand<PickerItem> Choose { get; }
    public UiButton Close { get; }

    public void Fill(string prompt, IEnumerable<PickerItem> items, Action<PickerItem> picked)
    {
        (PickerText.Text, onPicked) = (prompt, picked);
        Data = [.. items];
    }
}

/// <param name="Genre">With the format and the year it decides on the cover.</param>
public sealed record PickerItem(int Id, string Text, string? Genre, string Format, int Year) : IHasCover
{
    /// <summary>What is known about a song; empty where nothing is.</summary>
    public string Note { get; init; } = "";

    string IHasCover.Title => Text;
    string IHasCover.Artist => GameManager.bandName;
}
