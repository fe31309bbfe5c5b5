/*
 * Fetches the waveform of one recording, turns its peaks into at most 96 bars and follows the
 * player on them. Select starts the polling; Poll, called again from Tick, takes a cached waveform
 * or sends one request at a time, and Take or Fail reads the answer and sets the time of the next
 * try, stops, or goes on to Apply. The generation counter ties an answer to the request it belongs
 * to, so whatever cancels must raise it. The cache is shared by all instances, so waits and
 * waveforms outlive a single one.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The waveform of a recording. It waits until the server has prepared it, follows the player, and seeks.</summary>
public sealed partial class ZorezOruziWaveformViewModel : ViewModelBase
{
    private const string Unavailable = "Waveform unavailable.", StillPlays = "Waveform unavailable. You can still listen.";
    private const int MostBars = 96, MostBuckets = 1024;
    private const double TallestBar = 64, LongestRecording = 900, LongestPending = 15, FirstFailure = 10, LongestFailure = 120;

    private static ZorezOruziWaveformCache cache = new();

    private readonly IZorezOruziListeningApi api;
    private readonly string? uid;
    private readonly Func<bool> current;
    private readonly Action<double> seek;
    private readonly Action? versionMismatch;
    private string track = "", version = "";
    private bool disposed, busy, polling;
    private bool visible = true;

    /// <summary>Answers to an older one are dropped.</summary>
    private int generation;
    private int failures, pendingResponses;
    /// <summary>
    /// The FrameClock.Real time before which Poll sends nothing.
    /// </summary>
    private double due;

    static ZorezOruziWaveformViewModel() => Loop.OnReset(() => cache = new());

    /// <param name="api">Ends with the waveform.</param>
    /// <param name="current">Whether the screen around it is still there, for the same account.</param>
    /// <param name="versionMismatch">The track plays another recording by now.</param>
    public ZorezOruziWaveformViewModel(IZorezOruziListeningApi api, string? uid,
        Func<bool> current, Action<double> seekSeconds, Action? versionMismatch = null) =>
        (this.api, this.uid, this.current, seek, this.versionMismatch) = (api, uid, current, seekSeconds, versionMismatch);

    public ObservableCollection<ZorezOruziWaveformBar> Bars { get; } = [];
    public bool IsReady { get; private set; }
    public string Message { get; private set; } = "";
    public bool HasMessage => Message != "";
    public double DurationSeconds { get; private set; }
    public string DurationText => IsReady ? PlayTime.Text(TimelineEnd) : PlayTime.Unknown;

    private bool Alive => !disposed && current();

    /// <summary>Shows another recording.</summary>
    public void Select(string trackId, string recordingVersionId)
    {
        // Comes before the fields change: Take and Fail work with the current track and version,
        // so an answer for the former recording must be outdated by then.
        Abort();
        (polling, track, version, failures, pendingResponses, due) = (false, trackId, recordingVersionId, 0, 0, 0);
        Clear();
        if (!Alive || !PlatformId.IsValid(track) || !PlatformId.IsGuid(version))
        {
            SetMessage(Unavailable);
            return;
        }
        polling = true;
        SetMessage("Loading waveform…");
        Poll();
    }

    /// <summary>While nobody sees it nothing is asked.</summary>
    public void SetVisible(bool value)
    {
        if (visible == value)
            return;
        visible = value;
        if (!visible)
        {
            // polling stays as it is, so the Poll below resumes the wait or the request when the
            // view is shown again.
            Abort();
            CancelScrub();
        }
        SeekingChanged();
        if (visible)
            Poll();
    }

    /// <summary>Runs in every frame.</summary>
    /// <param name="positionSeconds">Where the player is.</param>
    public void Tick(double positionSeconds, bool playbackCanSeek)
    {
        if (Alive)
        {
            Follow(positionSeconds, playbackCanSeek);
            Poll();
        }
        else if (IsReady || busy || polling)
        {
            // Happens once: afterwards IsReady, busy and polling are false, and further ticks do
            // nothing.
            Abort();
            polling = false;
            Clear();
            SetMessage("");
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposed)
            return;
        disposed = true;
        generation++;
        api.Dispose();
        (busy, polling) = (false, false);
        Clear();
        base.Dispose(disposing);
    }

    /// <summary>What the server wants to be waited for, when it says something sensible.</summary>
    public static double SafeDelay(double seconds) => double.IsFinite(seconds) ? Math.Max(0, seconds) : 0;

    /// <summary>
    /// busy has to be cleared here, because the outdated answer returns before it would do so.
    /// </summary>
    private void Abort()
    {
        generation++;
        api.Cancel();
        busy = false;
    }

    private void Poll()
    {
        if (!Alive || !visible || !polling || busy)
            return;
        if (cache.Get(uid, track, version) is { } known)
        {
            Apply(known);
            return;
        }
        // The wait is also asked from the cache, by account and recording, so that a newly opened
        // waveform keeps to a pause that another one was told.
        if (FrameClock.Real < Math.Max(due, cache.RetryAt(uid, track, version)))
            return;
        busy = true;
        var own = generation;
        api.Waveform(track, version, uid, answer =>
        {
            if (!Alive || !visible || generation != own)
                return;
            busy = false;
            if (answer is { Succeeded: true, Value: { } found })
                Take(found, answer.RetryAfterSeconds);
            else
                Fail(answer);
        });
    }

    private void Take(ZorezOruziWaveform found, double retryAfter)
    {
        if (!version.Equals(found.recording_version_id, StringComparison.OrdinalIgnoreCase))
        {
            Mismatch();
            return;
        }
        // A schema or algorithm that isn't known here leads to null in the switch and so to the
        // default case, whatever its status says.
        var isKnownKind = found is { schema_version: 1, algorithm_version: "peak-stereo-8khz-v1" };
        if (isKnownKind)
            failures = 0;
        switch (isKnownKind ? found.status : null)
        {
            case "pending":
                // The first five waits are 2 seconds, then 4, 8 and from there on 15, as 16 is
                // cut. A longer wait named by the answer wins and isn't capped.
                var pause = Math.Min(LongestPending, 2 * Math.Pow(2, Math.Max(0, pendingResponses++ - 4)));
                due = FrameClock.Real + Math.Max(pause, Math.Max(SafeDelay(found.retry_after_seconds), SafeDelay(retryAfter)));
                cache.Store(uid, track, version, null, due);
                SetMessage("Preparing waveform. You can keep listening.");
                break;
            case "failed":
                Stop(StillPlays);
                break;
            case "ready" when IsValid(found):
                cache.Store(uid, track, version, found, 0);
                Apply(found);
                break;
            default:
                Stop(Unavailable);
                break;
        }
    }

    private void Fail(RecordingApiResult<ZorezOruziWaveform> answer)
    {
        if (answer is { Status: 409, ErrorCode: "RECORDING_VERSION_MISMATCH" })
        {
            Mismatch();
        }
        else if (answer.Status == 429 || ApiAnswer.IsUncertain(answer.Status))
        {
            // Gives 10, 20, 40, 80 and then 120 seconds, as 160 is cut, unless the server asks for
            // more. polling stays true, so Tick tries again.
            due = FrameClock.Real
                + Math.Max(SafeDelay(answer.RetryAfterSeconds), Math.Min(LongestFailure, FirstFailure * Math.Pow(2, Math.Min(4, failures++))));
            SetMessage("Waveform is taking a moment. You can keep listening.");
        }
        else
        {
            Stop(answer.Status == 401 ? "Reconnect to load the waveform." : StillPlays);
        }
    }

    private void Mismatch()
    {
        Stop("This recording changed. Reopen it to hear the current version.");
        Clear();
        // Comes last, since the owner may dispose of this waveform in it, as the track page does
        // through Invalidate.
        versionMismatch?.Invoke();
    }

    /// <summary>Gives the waveform up until another recording is shown.</summary>
    private void Stop(string message)
    {
        polling = false;
        cache.Remove(uid, track, version);
        SetMessage(message);
    }

    /// <summary>
    /// NaN fails the range patterns, so it can't reach the bar heights. The buckets together must
    /// match the duration within a hundred-thousandth: for 200 seconds, 0.002.
    /// </summary>
    private static bool IsValid(ZorezOruziWaveform found) =>
        found is { duration_seconds: > 0 and <= LongestRecording, bucket_count: >= 1 and <= MostBuckets, bucket_duration_seconds: > 0 and < double.PositiveInfinity, peaks: { } peaks }
        && peaks.Length == found.bucket_count && peaks.All(peak => peak is >= 0 and <= 1)
        && Math.Abs(found.bucket_duration_seconds * found.bucket_count - found.duration_seconds) <= Math.Max(0.000001, found.duration_seconds * 0.00001);

    private void Apply(ZorezOruziWaveform found)
    {
        // Bars are added without clearing, so this must run once per Select; with polling off,
        // Poll doesn't come here again.
        polling = false;
        DurationSeconds = found.duration_seconds;
        var last = Math.Min(found.bucket_count, (int)Math.Ceiling(TimelineEnd / found.bucket_duration_seconds));
        var first = (int)(TimelineStart / found.bucket_duration_seconds);
        var span = last - first;
        var count = Math.Clamp(span, 0, MostBars);
        for (var bar = 0; bar < count; bar++)
        {
            // Neighbouring bars share their bounds, so no bucket in the span is left out: with 200
            // buckets and 96 bars, bar 0 takes buckets 0 and 1, and bar 1 takes 2 and 3. count is
            // at most span, so a slice has at least one bucket.
            var peaks = found.peaks.AsSpan()[(first + bar * span / count)..(first + (bar + 1) * span / count)];
            var highest = 0.0;
            foreach (var peak in peaks)
                highest = Math.Max(highest, peak);
            Bars.Add(new(Math.Max(1, highest * TallestBar)));
        }
        // Must be set before SetPosition, which caps the place at the new duration only when
        // ready.
        IsReady = true;
        SetMessage("");
        Changed();
        LayOutMarkers();
        // Brings the place that the player had reached meanwhile into range and colours the new
        // bars.
        SetPosition(position);
    }

    /// <summary>
    /// The preview window and the width survive this, so SetPreviewWindow and SetWidth may come
    /// before Select.
    /// </summary>
    private void Clear()
    {
        (selectedMarker, selectedUntil) = (double.NaN, 0);
        Bars.Clear();
        Markers.Clear();
        MarkerButtons.Clear();
        (IsReady, DurationSeconds, canSeek, scrubbing, position, playbackPosition) = (false, 0, false, false, 0, 0);
        Changed();
    }

    private void SetMessage(string text)
    {
        Message = text;
        OnPropertiesChanged(nameof(Message), nameof(HasMessage));
    }

    private void Changed()
    {
        OnPropertiesChanged(nameof(IsReady), nameof(DurationSeconds), nameof(HasMarkers), nameof(DurationText),
            nameof(PositionSeconds), nameof(PositionText), nameof(PlayheadLeft), nameof(ScrubLabelLeft));
        SeekingChanged();
    }
}
