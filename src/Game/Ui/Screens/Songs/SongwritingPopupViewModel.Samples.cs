/*
 * Keeps the wizard's sample page in step with the slots that SampleSelectionViewModel holds. Those
 * slots are the source of truth, and SelectedSampleSlots is a copy of the filled ones, rebuilt
 * after each change made here. Choosing a sample and skipping the page exclude each other:
 * skipping empties the slots, while choosing fills one and takes the skip back.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The third page: samples of other songs. It is skipped while the player owns none.</summary>
public sealed partial class SongwritingPopupViewModel
{
    private bool skipSamples;

    /// <summary>Outlives the wizard: whoever writes the song applies them to it.</summary>
    public SampleSelectionViewModel SampleSelectionViewModel { get; } = new();

    public bool HasOwnedSamples => SampleSelectionViewModel.OwnedSamples.Count > 0;
    public bool LeadsToSamples => HasOwnedSamples && !SkipSamples;
    public ObservableCollection<SampleSlot> SelectedSampleSlots { get; } = [];
    public IReadOnlyList<SampleItem> BrowsableSamples { get; private set => SetProperty(ref field, value); } = [];

    public bool SkipSamples
    {
        get => skipSamples;
        set
        {
            if (!SetProperty(ref skipSamples, value)) return;
            // These properties depend on the skip but don't notice its change, so bindings to them
            // would go stale without this.
            foreach (var name in (string[])[nameof(LeadsToSamples), nameof(ShowsPageIndicator), nameof(PagesToFill), nameof(IsBeforeSamples), nameof(IsLastPage)]) OnPropertyChanged(name);
            Remember(SkipSamplesPrefsKey, value);
            if (value) EmptySlots();
        }
    }

    public string SampleSearchQuery
    {
        get;
        set
        {
            // An unchanged query doesn't filter again, so a change in OwnedSamples needs its own
            // call to FilterBrowsableSamples.
            if (SetProperty(ref field, value)) FilterBrowsableSamples();
        }
    } = "";

    /// <summary>
    /// A blank query keeps the whole list. The line breaks between the texts stop a one-line query
    /// from matching the end of one and the start of the next.
    /// </summary>
    private void FilterBrowsableSamples() => BrowsableSamples = [.. SampleSelectionViewModel.OwnedSamples.Where(sample =>
        string.IsNullOrWhiteSpace(SampleSearchQuery)
        || $"{sample.SourceSongTitle}\n{sample.SourceArtistName}\n{sample.PartTypeDisplay}".Contains(SampleSearchQuery, StringComparison.InvariantCultureIgnoreCase))];

    /// <summary>A chosen sample takes the place of all others, in the lead.</summary>
    private void SelectBrowsedSample(object? parameter)
    {
        if (parameter is not SampleItem sample) return;
        EmptySlots();
        SampleSelectionViewModel.Put(SampleSelectionViewModel.SampleSlots[0], sample);
        RefreshSelectedSampleSlots();
        // Setting false doesn't empty the slots, so the sample just put there stays.
        SkipSamples = false;
        SampleSearchQuery = "";
    }

    private void RemoveSample(object? slot)
    {
        SampleSelectionViewModel.RemoveSampleCommand.Execute(slot);
        RefreshSelectedSampleSlots();
    }

    private void EmptySlots()
    {
        foreach (var slot in SampleSelectionViewModel.SampleSlots) SampleSelectionViewModel.Put(slot, null);
        RefreshSelectedSampleSlots();
    }

    private void RefreshSelectedSampleSlots()
    {
        SelectedSampleSlots.Clear();
        foreach (var slot in SampleSelectionViewModel.SampleSlots.Where(slot => slot.IsFilled)) SelectedSampleSlots.Add(slot);
    }
}
