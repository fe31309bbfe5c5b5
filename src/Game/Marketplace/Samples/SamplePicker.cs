namespace KEL;

/// <summary>The player's samples beside a song's places for them. A press puts one in, or takes it out again.</summary>
public sealed class SamplePicker : Observable
{
    /// <summary>So many are seen at a glance.</summary>
    private const int Few = 5;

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
            if (change.PropertyName is not (nameof(Selection.HasAnySamples) or nameof(Selection.UseIllegalSampling)))
                return;
            Notify(nameof(Chosen));
            Notify(nameof(CanSkipFees));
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

    /// <summary>The song has a license to pay, or not to.</summary>
    public bool CanSkipFees => PaysLicenses && Chosen.Any(sample => sample.LicenseCost > 0);

    /// <summary>What the samples make of the song, with and without luck; empty without any.</summary>
    /// <param name="quality">What it comes to on average without them.</param>
    public string Outlook(double quality)
    {
        if (Chosen is not { Count: > 0 } samples)
            return "";
        double With(bool fit) => samples.Aggregate(new SampleMix(quality), (mix, sample) => mix.With(sample, fit)).Song;
        var chance = samples.Aggregate(1f, (all, sample) => all * (1 - SampleMix.ChanceToSpoil(sample)));
        var (good, bad) = samples.Count == 1 ? ("it fits", "not") : ("all fit", "none does");
        return $"Quality about {With(fit: true):0} if {good} ({chance * 100:0}%), {With(fit: false):0} if {bad}, {quality:0} without.";
    }

    /// <summary>What it means to write with samples whose owners don't know; empty when all are licensed.</summary>
    public string Risk
    {
        get
        {
            var taken = PaysLicenses ? Chosen.Where(Selection.IsUnlicensed).ToList() : [];
            if (taken.Count == 0)
                return "";
            var unnoticed = taken.Aggregate(1f, (all, sample) => all * (1 - sample.CalculateCatchChance(LevelsManager.levelValue) / 100));
            var (which, settlement) =
                (Chosen.Count == 1 ? "No license" : taken.Count + " without a license", UIMaster.Dollars(taken.Max(sample => sample.LeastSettlement)));
            return $"{which}: {(1 - unnoticed) * 100:0}% risk that {(taken.Count == 1 ? $"its owner wants {settlement}" : $"owners want {settlement} each")}.";
        }
    }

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

    public bool IsSearchable => Selection.OwnedSamples.Count > Few || SearchQuery != "";

    public DelegateCommand<SampleItem> SelectCommand { get; }
    public DelegateCommand BuyCommand { get; }

    /// <summary>The player has been to the market or the library.</summary>
    public void Refresh()
    {
        Selection.LoadOwnedSamples();
        Filter();
        Notify(nameof(HasSamples));
        Notify(nameof(IsSearchable));
        Notify(nameof(IsOffered));
    }

    private void Filter() => Browsable = [.. Selection.OwnedSamples.Where(sample => string.IsNullOrWhiteSpace(SearchQuery)
        || $"{sample.SourceSongTitle}\n{sample.SourceArtistName}\n{sample.PartTypeDisplay}".Holds(SearchQuery.Trim()))];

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
