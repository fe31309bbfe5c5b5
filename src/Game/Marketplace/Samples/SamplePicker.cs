namespace KEL;

/// <summary>The player's samples, of which one can go into a song.</summary>
public sealed class SamplePicker : Observable
{
    private readonly string skipKey;
    private bool isSkipped;

    /// <param name="skipKey">Where the wish to do without samples is remembered; nowhere without it.</param>
    public SamplePicker(string skipKey = "")
    {
        this.skipKey = skipKey;
        isSkipped = skipKey != "" && Prefs.Int(skipKey) == 1;
        SelectCommand = new DelegateCommand<SampleItem>(Select);
        RemoveCommand = new DelegateCommand(Clear);
        Filter();
    }

    /// <summary>The places of the song; whoever makes it applies them.</summary>
    public SampleSelectionViewModel Selection { get; } = new();

    public bool HasSamples => Selection.OwnedSamples.Count > 0;

    /// <summary>There are samples, and the player wants to use them.</summary>
    public bool IsOffered => HasSamples && !IsSkipped;

    public bool IsSkipped
    {
        get => isSkipped;
        set
        {
            if (!Change(ref isSkipped, value)) return;
            Notify(nameof(IsOffered));
            if (value) Clear();
            if (skipKey == "") return;
            Prefs.Set(skipKey, value ? 1 : 0);
            Prefs.Save();
        }
    }

    public SampleItem? Chosen => Selection.SampleSlots.Select(slot => slot.Sample).FirstOrDefault(sample => sample is not null);
    public IReadOnlyList<SampleItem> Browsable { get; private set => Change(ref field, value); } = [];

    public string SearchQuery
    {
        get;
        set
        {
            if (Change(ref field, value ?? "")) Filter();
        }
    } = "";

    public DelegateCommand<SampleItem> SelectCommand { get; }
    public DelegateCommand RemoveCommand { get; }

    private void Filter() => Browsable = [.. Selection.OwnedSamples.Where(sample => string.IsNullOrWhiteSpace(SearchQuery)
        || $"{sample.SourceSongTitle}\n{sample.SourceArtistName}\n{sample.PartTypeDisplay}".Contains(SearchQuery, StringComparison.InvariantCultureIgnoreCase))];

    /// <summary>The sample takes the place of the one before it, in the lead.</summary>
    private void Select(SampleItem sample)
    {
        Clear();
        Selection.Put(Selection.SampleSlots[0], sample);
        Notify(nameof(Chosen));
        SearchQuery = "";
    }

    private void Clear()
    {
        foreach (var slot in Selection.SampleSlots.Where(slot => slot.IsFilled)) Selection.Put(slot, null);
        Notify(nameof(Chosen));
    }
}
