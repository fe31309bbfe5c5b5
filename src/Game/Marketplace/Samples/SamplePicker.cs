namespace KEL;

/// <summary>The player's samples beside a song's places for them. A press puts one in, or takes it out again.</summary>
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
        BuyCommand = new DelegateCommand(() => XamlManager.MainViewModel?.ShowSampleMarketplaceDialog());
        Selection.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName is nameof(Selection.HasAnySamples) or nameof(Selection.UseIllegalSampling))
                Notify(nameof(Chosen));
        };
        Filter();
    }

    /// <summary>The places of the song; whoever makes it applies them.</summary>
    public SampleSelectionViewModel Selection { get; } = new();

    /// <summary>Only a written song pays for its licenses, and can do without them; the others' rules know no such choice.</summary>
    public bool PaysLicenses { get; init; }

    public bool HasSamples => Selection.OwnedSamples.Count > 0;

    /// <summary>There are samples, and the player wants to use them.</summary>
    public bool IsOffered => HasSamples && !IsSkipped;

    public bool IsSkipped
    {
        get => isSkipped;
        set
        {
            if (!Change(ref isSkipped, value))
                return;
            Notify(nameof(IsOffered));
            if (value)
                Clear();
            if (skipKey == "")
                return;
            Prefs.Set(skipKey, value ? 1 : 0);
            Prefs.Save();
        }
    }

    /// <summary>The samples in the song.</summary>
    public IReadOnlyList<SampleItem> Chosen => [.. Selection.SampleSlots.Select(slot => slot.Sample).OfType<SampleItem>()];

    /// <summary>What the samples usually make of the song; empty without any.</summary>
    /// <param name="quality">What it comes to on average without them.</param>
    public string Outlook(double quality) => Selection.HasAnySamples
        ? $"Songs like it average {quality:0}, with {(Chosen.Count == 1 ? "this sample" : "these samples")} {new SampleMix(quality).AverageWith([.. Chosen]):0}." : "";

    public IReadOnlyList<SampleItem> Browsable { get; private set => Change(ref field, value); } = [];

    public string SearchQuery
    {
        get;
        set
        {
            if (Change(ref field, value ?? ""))
                Filter();
        }
    } = "";

    public DelegateCommand<SampleItem> SelectCommand { get; }
    public DelegateCommand BuyCommand { get; }

    /// <summary>The player has been to the market or the library.</summary>
    public void Refresh()
    {
        Selection.LoadOwnedSamples();
        Filter();
        Notify(nameof(HasSamples));
        Notify(nameof(IsOffered));
    }

    private void Filter() => Browsable = [.. Selection.OwnedSamples.Where(sample => string.IsNullOrWhiteSpace(SearchQuery)
        || $"{sample.SourceSongTitle}\n{sample.SourceArtistName}\n{sample.PartTypeDisplay}".Contains(SearchQuery, StringComparison.InvariantCultureIgnoreCase))];

    /// <summary>A sample goes into its own place or, when that is taken, into another one that it fits.</summary>
    private void Select(SampleItem sample)
    {
        if (Selection.SampleSlots.FirstOrDefault(slot => slot.Sample == sample) is { } taken)
        {
            Selection.Put(taken, null);
            return;
        }
        var fitting = Selection.SampleSlots.Where(slot => slot.CanAcceptSample(sample)).OrderByDescending(slot => slot.SlotType == sample.PartType).ToList();
        if ((fitting.Find(slot => slot.IsEmpty) ?? fitting.FirstOrDefault()) is { } place)
            Selection.Put(place, sample);
    }

    private void Clear()
    {
        foreach (var slot in Selection.SampleSlots.Where(slot => slot.IsFilled))
            Selection.Put(slot, null);
    }
}
