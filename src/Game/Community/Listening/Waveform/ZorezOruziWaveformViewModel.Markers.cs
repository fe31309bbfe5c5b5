/*
 * Turns the markers of the comments into buttons along the waveform. SetMarkers filters them into
 * Markers; LayOutMarkers drops those behind the end, places the rest and groups them by slot into
 * MarkerButtons, built anew each time. A press runs the first marker's command, then its preview
 * for the whole group.
 */
using System.Collections.ObjectModel;
using System.Globalization;

namespace KEL;

/// <summary>What was said at which moment. Markers that would cover each other become one button.</summary>
public sealed partial class ZorezOruziWaveformViewModel
{
    private const int MostMarkers = 500, MostComments = 999_999, MostWritten = 99;
    private const double HighlightSeconds = 1.2;
    private static readonly string[] accents = ["#EB387D", "#9154E8", "#C549C7"];

    /// <summary>The moment of the button that was pressed last.</summary>
    private double selectedMarker = double.NaN;
    private double selectedUntil;

    /// <summary>As the comments give them.</summary>
    public ObservableCollection<ZorezOruziTimelineMarker> Markers { get; } = [];
    public ObservableCollection<ZorezOruziTimelineMarker> MarkerButtons { get; } = [];
    public bool HasMarkers => IsReady && Markers.Count > 0;

    public void SetMarkers(IEnumerable<ZorezOruziTimelineMarker>? markers)
    {
        Markers.Clear();
        if (Alive)
        {
            // NaN fails the range test as well. Take follows the filter, so rejected markers don't
            // use up the 500.
            foreach (var marker in (markers ?? []).Where(marker => marker.PositionSeconds is >= 0 and < double.PositiveInfinity && !IsBehindEnd(marker)).Take(MostMarkers))
                Markers.Add(marker);
        }
        LayOutMarkers();
    }

    private bool IsBehindEnd(ZorezOruziTimelineMarker marker) => IsReady && marker.PositionSeconds > DurationSeconds;

    private void LayOutMarkers()
    {
        // Before the waveform was ready its end wasn't tested, so late markers may still be here.
        foreach (var late in Markers.Where(IsBehindEnd).ToArray())
            Markers.Remove(late);
        foreach (var marker in Markers)
            marker.Layout(DurationSeconds, width);
        MarkerButtons.Clear();
        if (IsReady && width > 0)
        {
            // As many slots as buttons fit side by side: a width of 300 gives 6 slots of 50 units.
            var slots = Math.Max(1, (int)(width / ZorezOruziTimelineMarker.Size));
            // With 6 slots and 120 s, second 50 falls into slot 2; second 120 would give slot 6
            // and is held to the last, 5.
            foreach (var group in Markers.OrderBy(marker => marker.PositionSeconds).GroupBy(marker => Math.Min(slots - 1, (int)(marker.PositionSeconds / DurationSeconds * slots))))
                MarkerButtons.Add(Button([.. group], group.Key, slots));
        }
        OnPropertyChanged(nameof(HasMarkers));
    }

    private ZorezOruziTimelineMarker Button(ZorezOruziTimelineMarker[] group, int slot, int slots)
    {
        // The earliest of the group, since GroupBy keeps the order by time.
        var first = group[0];
        var count = group.Sum(CountOf);
        var button = new ZorezOruziTimelineMarker
        {
            PositionSeconds = first.PositionSeconds, Accent = accents[slot % accents.Length],
            CountText = count <= MostWritten ? count.ToString() : MostWritten + "+",
            Label = $"{count} comments near {PlayTime.Text(first.PositionSeconds)}",
            Command = new DelegateCommand(() => Press(group, count), () => CanPress(first)),
        };
        // Layout replaces the buttons, so a highlight that still runs is restored by its moment.
        button.SetSelected(selectedUntil > FrameClock.Real && first.PositionSeconds == selectedMarker);
        // Centred in its slot: at width 300 with 6 slots, slot 2 begins at 100 and half of the
        // spare 6 units makes 103.
        button.SetLeft(width * slot / slots + Math.Max(0, width / slots - ZorezOruziTimelineMarker.Size) / 2);
        return button;
    }

    /// <summary>
    /// A label that is no number, or one below 1, counts as one comment.
    /// </summary>
    private static long CountOf(ZorezOruziTimelineMarker marker) =>
        long.TryParse(marker.Label, NumberStyles.Integer, CultureInfo.InvariantCulture, out var count) && count > 0 ? Math.Min(count, MostComments) : 1;

    private bool CanPress(ZorezOruziTimelineMarker first) => (CanSeek || first.Preview is not null) && first.Command?.CanExecute(null) == true;

    private void Press(ZorezOruziTimelineMarker[] group, long count)
    {
        var first = group[0];
        if (!CanPress(first))
            return;
        (selectedMarker, selectedUntil) = (first.PositionSeconds, FrameClock.Real + HighlightSeconds);
        foreach (var button in MarkerButtons)
            button.SetSelected(button.PositionSeconds == selectedMarker);
        first.Command!.Execute(null);
        // WindowEndSeconds is 0 unless given, so a marker's own position serves as its least end.
        first.Preview?.Invoke(first.PositionSeconds, group.Max(marker => Math.Max(marker.PositionSeconds, marker.WindowEndSeconds)), count);
    }
}
