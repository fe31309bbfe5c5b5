/*
 * Drives a waveform view model against a fake API, so that a test decides when an answer comes and
 * what is in it. The model asks through `FakeApi.Waveform`, which counts the request and keeps its
 * callback, and `Answer` hands a waveform to that callback. `Follow` stands for a tenth of a
 * second of playback, and seeks that the model orders land in `sought`.
 */
namespace KEL.Tests;

public sealed class WaveformTests : PlatformTest
{
    private readonly FakeApi api = new();
    /// <summary>
    /// -1 means that no seek has been ordered. The dragging test relies on it to tell a preview
    /// from a seek.
    /// </summary>
    private double sought = -1;

    [Fact]
    public void A_waveform_is_waited_for_and_then_shared()
    {
        using var wave = Make();
        Loop.Call(() => wave.Select("track", Version));
        var asked = new List<double> { FrameClock.Real };
        // The list starts with the time of the first request, so eight entries give the seven
        // waits checked below.
        while (asked.Count < 8)
        {
            api.Answer(new() { schema_version = 1, algorithm_version = "peak-stereo-8khz-v1", recording_version_id = Version, status = "pending" });
            var before = api.Asked;
            // Ticks until the model asks again by itself. A wait is measured in steps of 0.1 s,
            // hence the rounding below.
            while (api.Asked == before)
                Follow(wave);
            asked.Add(FrameClock.Real);
        }
        // Pairs each time with the next one: five waits of 2 s, then 4 and 8.
        Assert.Equal([2, 2, 2, 2, 2, 4, 8], asked.Zip(asked.Skip(1), (from, to) => Math.Round(to - from)));
        api.Answer(Ready(200, 1000));
        Assert.Equal((true, 96, "3:20"), (wave.IsReady, wave.Bars.Count, wave.DurationText));

        using var other = Make();
        var count = api.Asked;
        // The first model has the waveform already. An unchanged count shows that the second takes
        // it over without a request, though its version is written in capitals.
        Loop.Call(() => other.Select("track", Version.ToUpperInvariant()));
        Assert.Equal((true, count), (other.IsReady, api.Asked));
    }

    /// <summary>
    /// Each row spoils one thing: too many buckets, buckets of 11 s that add up to 110 s in a track
    /// of 100 s, or a peak just above 1.
    /// </summary>
    [Theory]
    [InlineData(1025, 1, 0.5)]
    [InlineData(10, 1.1, 0.5)]
    [InlineData(10, 1, 1.0000001)]
    public void A_waveform_that_does_not_fit_is_not_shown(int buckets, double stretch, double peak)
    {
        using var wave = Make();
        Loop.Call(() => wave.Select("track", Version));
        var bad = Ready(100, buckets);
        bad.bucket_duration_seconds *= stretch;
        bad.peaks![0] = peak;
        api.Answer(bad);
        Assert.Equal((false, "Waveform unavailable."), (wave.IsReady, wave.Message));
    }

    [Fact]
    public void Near_markers_share_a_button_and_dragging_seeks_once()
    {
        using var wave = Make();
        Loop.Call(() => wave.Select("track", Version));
        api.Answer(Ready(200, 100));
        (double From, double To, long Count) shown = default;
        wave.SetWidth(440);
        // At 440 wide and 200 s long, a second takes 2.2, so the markers at 10 and 11 s share a
        // button with 2 + 3 = 5 comments. The one at 100 s lands at 220, and the one at 201 s lies
        // past the end and gets no button.
        wave.SetMarkers(new[] { (10, "2"), (11, "3"), (100, "150"), (201, "1") }.Select(marker => new ZorezOruziTimelineMarker
        {
            PositionSeconds = marker.Item1, WindowEndSeconds = marker.Item1 + 5, Label = marker.Item2,
            Command = new DelegateCommand(() => { }), Preview = (from, to, count) => shown = (from, to, count),
        }));
        Assert.Equal([("5", 0.0, "5 comments near 0:10"), ("99+", 220, "150 comments near 1:40")],
            wave.MarkerButtons.Select(button => (button.BubbleText, button.Left, button.Label)));
        wave.MarkerButtons[0].Command!.Execute(null);
        // The shared preview runs from the first marker's start to the later window's end, 11 + 5
        // = 16.
        Assert.Equal((10, 16, 5), shown);
        Assert.True(wave.MarkerButtons[0].IsSelected);
        for (var frame = 0; frame < 15; frame++)
            Follow(wave);
        Assert.False(wave.MarkerButtons[0].IsSelected);

        Assert.True(wave.PreviewSeekFraction(0.25));
        // The tick reports second 7, yet the position stays at 0.25 × 200 = 50 while the drag
        // lasts.
        Follow(wave);
        Assert.Equal((50, -1), (wave.PositionSeconds, sought));
        wave.CommitSeekFraction(0.75);
        Assert.Equal(150, sought);
        wave.PreviewSeekFraction(0.1);
        wave.CancelScrub();
        // Cancelling returns to the ticked position. The last seek is still the 150 of the commit,
        // not the 20 of the cancelled preview.
        Assert.Equal((7, 150), (wave.PositionSeconds, sought));
    }

    private static string Version { get; } = $"{Guid.NewGuid()}";

    /// <summary>
    /// Bucket count times bucket duration gives the track's length, so the answer fits unless a
    /// test changes it afterwards.
    /// </summary>
    private static ZorezOruziWaveform Ready(double seconds, int buckets) => new()
    {
        schema_version = 1, algorithm_version = "peak-stereo-8khz-v1", recording_version_id = Version, status = "ready", duration_seconds = seconds,
        bucket_count = buckets, bucket_duration_seconds = seconds / buckets, peaks = [.. Enumerable.Repeat(0.5, buckets)],
    };

    private ZorezOruziWaveformViewModel Make() => new(api, Uid, () => true, seconds => sought = seconds);

    private static void Follow(ZorezOruziWaveformViewModel wave)
    {
        Loop.Tick(0.1);
        Loop.Call(() => wave.Tick(7, true));
    }

    private sealed class FakeApi : IZorezOruziListeningApi
    {
        /// <summary>
        /// Holds the latest request's callback. It isn't cleared by an answer, and there has to be
        /// a request before the first `Answer`.
        /// </summary>
        private Action<RecordingApiResult<ZorezOruziWaveform>>? done;

        public int Asked { get; private set; }

        public void Answer(ZorezOruziWaveform waveform) => Loop.Call(() => done!(new() { Succeeded = true, Status = 200, Value = waveform }));

        public void Waveform(string track, string version, string? uid, Action<RecordingApiResult<ZorezOruziWaveform>> done)
        {
            Asked++;
            this.done = done;
        }

        public void VirtualStatus(string track, string version, string? uid, Action<RecordingApiResult<ZorezOruziVirtualListeners>> done) =>
            throw new NotSupportedException();
        public void StartVirtual(string track, string version, string? uid, Action<RecordingApiResult<ZorezOruziVirtualListeners>> done) =>
            throw new NotSupportedException();
        public void Cancel() { }
        public void Dispose() { }
    }
}
