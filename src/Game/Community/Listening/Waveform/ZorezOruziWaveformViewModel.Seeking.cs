/*
 * Keeps two positions apart: the one the player reports and the one the playhead shows. Tick hands
 * the player's place to Follow, which moves the playhead along unless the listener is dragging it.
 * A drag goes through PreviewSeekFraction, which moves just the playhead, and ends in
 * CommitSeekFraction, which calls seek, or in CancelScrub, which goes back to the player's place.
 * Fractions run from 0 to 1 over the timeline, which is the whole recording or the preview window.
 */
namespace KEL;

/// <summary>Where the player is, and where the listener wants it to be.</summary>
public sealed partial class ZorezOruziWaveformViewModel
{
    private const double ScrubLabelWidth = 52;

    private bool canSeek, scrubbing;

    /// <summary>What the playhead shows; while the listener drags it, not what is heard.</summary>
    private double position;
    private double playbackPosition, width, previewStart, previewEnd;

    public bool CanSeek => IsReady && canSeek && visible && Alive;
    public bool IsScrubbing => scrubbing && CanSeek;
    public double PositionSeconds => position;
    public string PositionText => PlayTime.Text(position);
    /// <summary>
    /// At width 300 with a window from 20 to 50, position 35 gives 300 * 15 / 30 = 150. The inner
    /// Math.Max keeps Math.Clamp from throwing while the width is still 0.
    /// </summary>
    public double PlayheadLeft => TimelineLength <= 0 ? 0 : Math.Clamp(width * (position - TimelineStart) / TimelineLength, 0, Math.Max(0, width - 1));
    public double ScrubLabelLeft => Math.Clamp(PlayheadLeft - ScrubLabelWidth / 2, 0, Math.Max(0, width - ScrubLabelWidth));
    public string Heading => IsPreview ? "Preview moment" : "Find a moment";
    public string Instructions => IsPreview ? "Drag to choose a moment in this preview." : "Tap a marker to read comments. Drag the waveform to seek.";

    private bool IsPreview => previewStart < previewEnd;
    private double TimelineStart => IsPreview ? previewStart : 0;
    private double TimelineEnd => IsPreview ? Math.Min(previewEnd, DurationSeconds) : DurationSeconds;
    /// <summary>
    /// DurationSeconds is 0 until a waveform is applied, so the length is 0 until then, and its
    /// users test for that before dividing.
    /// </summary>
    private double TimelineLength => Math.Max(0, TimelineEnd - TimelineStart);

    /// <summary>Shows only a part of the recording. Comes before <see cref="Select"/>.</summary>
    public void SetPreviewWindow(double start, double end)
    {
        // Written as a negated whole so that a NaN start is refused too.
        if (!double.IsFinite(end) || !(start >= 0 && start < end))
            throw new ArgumentException("Invalid preview window");
        (previewStart, previewEnd) = (start, end);
        OnPropertiesChanged(nameof(Heading), nameof(Instructions));
    }

    /// <summary>The view tells how much room there is.</summary>
    public void SetWidth(double value)
    {
        width = SafeDelay(value);
        LayOutMarkers();
        OnPropertiesChanged(nameof(PlayheadLeft), nameof(ScrubLabelLeft));
    }

    /// <summary>Moves the playhead while the listener drags it.</summary>
    /// <returns>False when nothing can be sought.</returns>
    public bool PreviewSeekFraction(double fraction)
    {
        if (!CanSeek || !double.IsFinite(fraction))
            return false;
        if (!scrubbing)
        {
            scrubbing = true;
            OnPropertyChanged(nameof(IsScrubbing));
        }
        SetPosition(At(fraction));
        return true;
    }

    public void CommitSeekFraction(double fraction)
    {
        if (!CanSeek || !double.IsFinite(fraction))
        {
            CancelScrub();
            return;
        }
        scrubbing = false;
        OnPropertyChanged(nameof(IsScrubbing));
        SetPosition(At(fraction));
        seek(position);
    }

    public void SeekBySeconds(double delta)
    {
        // Goes through a fraction so that At keeps the target inside the timeline: from 45 in a
        // window of 20 to 50, ten seconds on gives 35 / 30, cut to 1, which is 50.
        if (CanSeek && double.IsFinite(delta))
            CommitSeekFraction(TimelineLength > 0 ? (position + delta - TimelineStart) / TimelineLength : 0);
    }

    /// <summary>The playhead goes back to what is heard.</summary>
    public void CancelScrub()
    {
        if (!scrubbing)
            return;
        scrubbing = false;
        OnPropertyChanged(nameof(IsScrubbing));
        SetPosition(playbackPosition);
    }

    private double At(double fraction) => TimelineStart + Math.Clamp(fraction, 0, 1) * TimelineLength;

    private void Follow(double seconds, bool isSeekable)
    {
        playbackPosition = Within(seconds);
        if (canSeek != isSeekable)
        {
            canSeek = isSeekable;
            // CancelScrub looks at the field, as IsScrubbing is already false once canSeek is.
            if (!canSeek)
                CancelScrub();
            SeekingChanged();
        }
        if (selectedUntil > 0 && FrameClock.Real >= selectedUntil)
        {
            selectedUntil = 0;
            foreach (var button in MarkerButtons)
                button.SetSelected(false);
        }
        if (!scrubbing && position != playbackPosition)
            SetPosition(playbackPosition);
    }

    /// <summary>
    /// Before the waveform is ready the duration is 0, and capping at it would lose the player's
    /// place.
    /// </summary>
    private double Within(double seconds) => IsReady ? Math.Min(SafeDelay(seconds), DurationSeconds) : SafeDelay(seconds);

    private void SetPosition(double seconds)
    {
        position = Within(seconds);
        var played = TimelineLength > 0 ? (position - TimelineStart) / TimelineLength : 0;
        // A bar counts as played when its left edge is before the playhead: with 4 bars and half
        // played, bars 0 and 1 do and bar 2, at exactly 0.5, doesn't.
        for (var bar = 0; bar < Bars.Count; bar++)
            Bars[bar].SetPlayed((double)bar / Bars.Count < played);
        OnPropertiesChanged(nameof(PositionSeconds), nameof(PositionText), nameof(PlayheadLeft), nameof(ScrubLabelLeft));
    }

    private void SeekingChanged()
    {
        OnPropertiesChanged(nameof(CanSeek), nameof(IsScrubbing));
        foreach (var button in MarkerButtons)
            (button.Command as DelegateCommand)?.RaiseCanExecuteChanged();
    }
}
