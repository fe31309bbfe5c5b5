/*
 * Holds the player's samples and a song's six slots, and works the chosen samples into the song.
 * They reach a slot by drag and drop, or through Put, which SamplePicker calls on a press. A drag
 * runs through StartDrag, Drop and EndDrag, which share DraggedSample and the slots' marks.
 * ApplySamplesToSong needs the ID of a stored song; it changes the song's quality, books each
 * sample, pays for the licensed ones and returns those that were noticed.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The player's samples and a song's six places for them.</summary>
public sealed class SampleSelectionViewModel : Observable
{
    public SampleSelectionViewModel()
    {
        // The cast relies on the condition beside it, which lets only an owned SampleItem through.
        StartDragSampleCommand = new DelegateCommand(item => StartDrag((SampleItem)item!), item => item is SampleItem { IsOwned: true });
        EndDragSampleCommand = new DelegateCommand(EndDrag);
        DropSampleCommand = new DelegateCommand(Drop, data => SlotFor(data) is not null);
        RemoveSampleCommand = new DelegateCommand(Remove);
        BrowseSampleLibraryCommand = new DelegateCommand(XamlManager.NavigateToSampleLibrary);
        // The property initializers have run by now, so the list and the slots that this reads
        // exist.
        LoadOwnedSamples();
    }

    public ObservableCollection<SampleItem> OwnedSamples { get; } = [];

    /// <summary>
    /// One slot for each entry of SamplePart.All, in that order. ApplySamplesToSong follows it too,
    /// so it decides which sample is mixed in first.
    /// </summary>
    public ObservableCollection<SampleSlot> SampleSlots { get; } = [.. SamplePart.All.Select(part => new SampleSlot
    {
        SlotType = part.Code, DisplayLabel = part.SlotLabel, Color = part.ColorHex, StatBoosted = part.StatBoosted, EmptyIconGlyph = part.IconGlyph,
    })];

    public SampleItem? DraggedSample { get; private set => Change(ref field, value); }

    /// <summary>Every sample is used without a licence: that costs nothing until it is noticed.</summary>
    public bool UseIllegalSampling
    {
        get;
        set
        {
            // Change announces the switch itself; the cost is computed from it and has to be
            // announced separately.
            if (Change(ref field, value))
                Notify(nameof(TotalCost));
        }
    }

    /// <summary>What was taken without asking stays so, whoever pays for the rest.</summary>
    public bool IsUnlicensed(SampleItem sample) => UseIllegalSampling || !sample.WasLicensed;

    public int TotalCost => UseIllegalSampling ? 0 : SampleSlots.Sum(slot => slot.Sample?.LicenseCost ?? 0);
    public bool HasAnySamples => SampleSlots.Any(slot => slot.IsFilled);

    public DelegateCommand StartDragSampleCommand { get; }
    public DelegateCommand EndDragSampleCommand { get; }
    public DelegateCommand DropSampleCommand { get; }
    public DelegateCommand RemoveSampleCommand { get; }
    public DelegateCommand BrowseSampleLibraryCommand { get; }

    /// <summary>
    /// Fills a slot, or empties it when the sample is null. SamplePicker listens for HasAnySamples
    /// to renew its own list, so a slot that is changed without Put needs that notice from
    /// elsewhere.
    /// </summary>
    public void Put(SampleSlot slot, SampleItem? sample)
    {
        // The old sample is released before the new one is marked. In the other order, putting the
        // same sample back would leave it marked as not in the song.
        slot.Sample?.IsInSong = false;
        slot.Sample = sample;
        sample?.IsInSong = true;
        Notify(nameof(TotalCost));
        Notify(nameof(HasAnySamples));
    }

    /// <summary>Works the samples into a song that exists by now, and pays for them.</summary>
    public SampleApplicationResult ApplySamplesToSong(int songId)
    {
        var result = new SampleApplicationResult();
        var career = Db;
        var samples = SampleSlots.Select(slot => slot.Sample).OfType<SampleItem>().ToList();
        // Runs before any payment: a sample that is missing from the library throws here, and no
        // money has gone yet.
        PlayerActions.MixSamplesIn(songId, samples.Select(sample => sample.SampleID), "WrittenQuality");
        foreach (var sample in samples)
        {
            // Counts the sample's full boost, not the points that the mix made of it. In a song of
            // quality 60, a fitting boost of 10 brings 4 points, since (1 - 0.6) * 10 = 4, but 10
            // is added here.
            result.AddBoost(sample.StatBoosted, sample.BoostAmount);
            if (IsUnlicensed(sample))
            {
                Book("IllegalSample", sample.SampleID, 0);
                var chance = sample.CalculateCatchChance(LevelsManager.levelValue);
                // The chance is in percent and at least 5. Source popularity 60 at level 20 gives
                // 60 - 10 = 50, so a draw below 50 means that the sample is noticed.
                if (Rand.Real(0, 100) < chance)
                    result.IllegalSamplesCaught.Add(new IllegalSampleInfo(sample, songId, chance));
                // An unlicensed sample is booked with 0 above and must not reach the payment
                // below.
                continue;
            }
            Attributes.AddToMoney(-sample.LicenseCost, Finances.Misc);
            Book("Purchase", sample.SampleID, sample.LicenseCost);
        }
        return result;

        void Book(string type, int sampleId, int paid) => career.Execute(
            "INSERT INTO SampleTransactions (SampleID, TransactionType, AmountPaid, DateOccurred, YearOccurred) VALUES (?, ?, ?, ?, ?)",
            sampleId, type, paid, GameManager.week, GameManager.year);
    }

    /// <summary>
    /// Gives null for foreign data, an unknown slot type or a sample that doesn't fit.
    /// DropSampleCommand asks it for permission and Drop for the target, so both follow one rule. A
    /// Guitar sample fits the Synthline slot but not the Beat slot.
    /// </summary>
    private SampleSlot? SlotFor(object? data) => data is DropSampleData { Sample: SampleItem sample, TargetSlot: var type }
        ? SampleSlots.FirstOrDefault(slot => slot.SlotType == type && slot.CanAcceptSample(sample)) : null;

    private void StartDrag(SampleItem sample)
    {
        DraggedSample = sample;
        sample.IsDragging = true;
        foreach (var slot in SampleSlots)
            slot.IsDropAllowed = slot.CanAcceptSample(sample);
    }

    /// <summary>
    /// Cleans up alike after a drop and after a cancelled drag; the parameter only decides whether
    /// the cancellation is logged.
    /// </summary>
    private void EndDrag(object? taken)
    {
        if (DraggedSample is not { } sample)
            return;
        if (taken is not true)
            Log.Info("[SampleSelectionViewModel] Drag cancelled for: " + sample.DisplayName);
        sample.IsDragging = false;
        DraggedSample = null;
        foreach (var slot in SampleSlots)
            slot.IsDropAllowed = slot.IsHoveringOver = false;
    }

    /// <summary>A sample sits in one place at most.</summary>
    private void Drop(object? data)
    {
        if (SlotFor(data) is not { } target)
            return;
        var sample = (SampleItem)((DropSampleData)data!).Sample;
        // Frees the sample's former slot directly, since Put follows at once, marks the sample as
        // in the song and sends the notices. Whatever the target held before is released by Put.
        foreach (var slot in SampleSlots.Where(slot => slot.Sample == sample))
            slot.Sample = null;
        Put(target, sample);
        // DraggedSample and the slots' marks stay as they are until EndDrag clears them.
        sample.IsDragging = false;
        Log.Info($"[SampleSelectionViewModel] {sample.DisplayName} dropped on {target.SlotType}");
    }

    private void Remove(object? parameter)
    {
        if (parameter is SampleSlot { IsFilled: true } slot)
            Put(slot, null);
    }

    /// <summary>Samples that are in the song stay there as long as the player owns them.</summary>
    internal void LoadOwnedSamples()
    {
        // Samples already known are used again as the same objects. The slots hold references, so
        // new objects for the same rows would not be found by Contains below, and the slots would
        // be emptied.
        var known = OwnedSamples.ToDictionary(sample => sample.SampleID);
        OwnedSamples.Clear();
        Loop.Call(() =>
        {
            foreach (var row in Db.Query<SampleLibrary>("SELECT * FROM SampleLibrary WHERE IsActiveLibrary = 1 ORDER BY YearAcquired DESC, CAST(DateAcquired AS INTEGER) DESC, SampleID DESC"))
                OwnedSamples.Add(known.GetValueOrDefault(row.SampleID) ?? SampleItem.Of(row));
        }, "[SampleSelectionViewModel] ❌ Error loading owned samples");
        // Empties the slots whose sample is no longer in the active library.
        foreach (var slot in SampleSlots.Where(slot => slot.Sample is { } sample && !OwnedSamples.Contains(sample)))
            Put(slot, null);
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
        // Null and other names add nothing, so a sample with an unknown skill leaves the three
        // sums as they are.
        switch (statName)
        {
            case "Singing": SingingBoost += amount; break;
            case "IndieAppeal": IndieAppealBoost += amount; break;
            case "UrbanAppeal": UrbanAppealBoost += amount; break;
        }
    }
}
