using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The player's samples and a song's six places for them.</summary>
public sealed class SampleSelectionViewModel : Observable
{
    public SampleSelectionViewModel()
    {
        StartDragSampleCommand = new DelegateCommand(item => StartDrag((SampleItem)item!), item => item is SampleItem { IsOwned: true });
        EndDragSampleCommand = new DelegateCommand(EndDrag);
        DropSampleCommand = new DelegateCommand(Drop, data => SlotFor(data) is not null);
        RemoveSampleCommand = new DelegateCommand(Remove);
        LoadOwnedSamples();
    }

    public ObservableCollection<SampleItem> OwnedSamples { get; } = [];

    public ObservableCollection<SampleSlot> SampleSlots { get; } = [.. SamplePart.All.Select(part => new SampleSlot
    {
        SlotType = part.Code, DisplayLabel = part.SlotLabel, StatBoosted = part.StatBoosted, EmptyIconGlyph = part.IconGlyph,
    })];

    public SampleItem? DraggedSample { get; private set => Change(ref field, value); }

    /// <summary>Every sample is used without a licence: that costs nothing until it is noticed.</summary>
    public bool UseIllegalSampling
    {
        get;
        set
        {
            if (Change(ref field, value)) Notify(nameof(TotalCost));
        }
    }

    public int TotalCost => UseIllegalSampling ? 0 : SampleSlots.Sum(slot => slot.Sample?.LicenseCost ?? 0);
    public bool HasAnySamples => SampleSlots.Any(slot => slot.IsFilled);

    public DelegateCommand StartDragSampleCommand { get; }
    public DelegateCommand EndDragSampleCommand { get; }
    public DelegateCommand DropSampleCommand { get; }
    public DelegateCommand RemoveSampleCommand { get; }

    public void Put(SampleSlot slot, SampleItem? sample)
    {
        slot.Sample = sample;
        Notify(nameof(TotalCost));
        Notify(nameof(HasAnySamples));
    }

    /// <summary>Works the samples into a song that exists by now, and pays for them.</summary>
    public SampleApplicationResult ApplySamplesToSong(int songId)
    {
        var result = new SampleApplicationResult();
        var career = Db;
        var samples = SampleSlots.Select(slot => slot.Sample).OfType<SampleItem>().ToList();
        PlayerActions.MixSamplesIn(songId, samples.Select(sample => sample.SampleID), "WrittenQuality");
        foreach (var sample in samples)
        {
            result.AddBoost(sample.StatBoosted, sample.BoostAmount);
            if (UseIllegalSampling)
            {
                Book("IllegalSample", sample.SampleID, 0);
                var chance = sample.CalculateCatchChance(LevelsManager.levelValue);
                if (Rand.Real(0, 100) < chance) result.IllegalSamplesCaught.Add(new IllegalSampleInfo(sample, songId, chance));
                continue;
            }
            Attributes.AddToMoney(-sample.LicenseCost, "Misc");
            Book("Purchase", sample.SampleID, sample.LicenseCost);
        }
        return result;

        void Book(string type, int sampleId, int paid) => career.Execute(
            "INSERT INTO SampleTransactions (SampleID, TransactionType, AmountPaid, DateOccurred, YearOccurred) VALUES (?, ?, ?, ?, ?)",
            sampleId, type, paid, GameManager.week, GameManager.year);
    }

    private SampleSlot? SlotFor(object? data) => data is DropSampleData { Sample: SampleItem sample, TargetSlot: var type }
        ? SampleSlots.FirstOrDefault(slot => slot.SlotType == type && slot.CanAcceptSample(sample)) : null;

    private void StartDrag(SampleItem sample)
    {
        DraggedSample = sample;
        sample.IsDragging = true;
        foreach (var slot in SampleSlots) slot.IsDropAllowed = slot.CanAcceptSample(sample);
    }

    private void EndDrag(object? taken)
    {
        if (DraggedSample is not { } sample) return;
        if (taken is not true) Log.Info("[SampleSelectionViewModel] Drag cancelled for: " + sample.DisplayName);
        sample.IsDragging = false;
        DraggedSample = null;
        foreach (var slot in SampleSlots) slot.IsDropAllowed = slot.IsHoveringOver = false;
    }

    /// <summary>A sample sits in one place at most.</summary>
    private void Drop(object? data)
    {
        if (SlotFor(data) is not { } target) return;
        var sample = (SampleItem)((DropSampleData)data!).Sample;
        foreach (var slot in SampleSlots.Where(slot => slot.Sample == sample)) slot.Sample = null;
        Put(target, sample);
        sample.IsDragging = false;
        Log.Info($"[SampleSelectionViewModel] {sample.DisplayName} dropped on {target.SlotType}");
    }

    private void Remove(object? parameter)
    {
        if (parameter is SampleSlot { IsFilled: true } slot) Put(slot, null);
    }

    private void LoadOwnedSamples()
    {
        try
        {
            foreach (var row in Db.Query<SampleLibrary>("SELECT * FROM SampleLibrary WHERE IsActiveLibrary = 1 ORDER BY YearAcquired DESC, DateAcquired DESC"))
                OwnedSamples.Add(SampleItem.Of(row));
        }
        catch (Exception e)
        {
            Log.Error("[SampleSelectionViewModel] ❌ Error loading owned samples: " + e.Message);
        }
    }
}

/// <summary>A sample let go over a slot, which is named by its type.</summary>
public sealed record DropSampleData(object Sample, string TargetSlot);

/// <summary>A sample used without a licence that somebody noticed, against this chance in percent.</summary>
public sealed record IllegalSampleInfo(SampleItem Sample, int SongID, float CatchChance);

/// <summary>What a song's samples did for it.</summary>
public sealed class SampleApplicationResult
{
    public int SingingBoost { get; private set; }
    public int IndieAppealBoost { get; private set; }
    public int UrbanAppealBoost { get; private set; }
    public List<IllegalSampleInfo> IllegalSamplesCaught { get; } = [];

    public void AddBoost(string? statName, int amount)
    {
        switch (statName)
        {
            case "Singing": SingingBoost += amount; break;
            case "IndieAppeal": IndieAppealBoost += amount; break;
            case "UrbanAppeal": UrbanAppealBoost += amount; break;
        }
    }
}
