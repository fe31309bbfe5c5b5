/*
 * Plays one preview through the shared SongRecordingService, which also tells whether this
 * assignment and session are still the selected ones. Prepare gets the sound ahead of time. Play
 * uses that sound if it is ready, otherwise toggles a preview that is already selected, and
 * otherwise leaves loading and starting to the service. A prepared sound belongs to this class
 * until the service accepts it.
 */
namespace KEL;

/// <summary>Plays the part of a recording that somebody is invited to hear.</summary>
public interface ITastemakerPlayer
{
    /// <summary>The recording can be heard now.</summary>
    bool Playing { get; }
    bool Ready { get; }

    /// <summary>In seconds of the whole recording.</summary>
    double Position { get; }

    /// <summary>The sound is there and can begin at once.</summary>
    bool Prepared { get; }
    void Prepare(TastemakerAssignment assignment, TastemakerSession session, Action<bool> done);

    /// <param name="done">Whether it plays.</param>
    void Play(TastemakerAssignment assignment, TastemakerSession session, Action<bool> done);
    void Pause();
    void Seek(double seconds);
    void Stop();
}

/// <param name="current">Whether it may be heard.</param>
/// <param name="preparationCurrent">Whether its sound may be fetched.</param>
public sealed class TastemakerPlayer(string uid, Func<bool> current, Func<bool> preparationCurrent) : ITastemakerPlayer
{
    private TastemakerAssignment? assignment;
    private TastemakerSession? session;
    private SongRecordingService.PreparedTastemakerPreview? prepared;

    public bool Playing => Selected && current() && Service!.IsAudibleTastemakerPreview;
    public bool Ready => Selected && current() && !Service!.PlaybackLoading;
    /// <summary>
    /// Before the preview is selected its start stands in, or 0 without an assignment.
    /// </summary>
    public double Position => Selected ? Service!.PlaybackPosition : assignment?.preview?.start_seconds ?? 0;
    public bool Prepared => prepared is { Ready: true } && preparationCurrent();

    private static SongRecordingService? Service => SongRecordingService.Instance;

    /// <summary>
    /// Without a service the comparison is null == true, hence false, so code behind this check can
    /// use Service without testing it again.
    /// </summary>
    private bool Selected =>
        assignment is not null && session is not null && Service?.IsTastemakerPreview(assignment.assignment_id!, session.session_id!) == true;

    public void Prepare(TastemakerAssignment assignment, TastemakerSession session, Action<bool> done)
    {
        // A sound prepared earlier and not yet played is given up here, since the field holds only
        // one.
        prepared?.Dispose();
        (this.assignment, this.session) = (assignment, session);
        prepared = SongRecordingService.Ensure().PrepareTastemakerPreview(assignment.assignment_id!,
            session.session_id!, assignment.preview!.end_seconds, uid, preparationCurrent, done);
    }

    public void Play(TastemakerAssignment assignment, TastemakerSession session, Action<bool> done)
    {
        if (!current())
        {
            done(false);
            return;
        }
        (this.assignment, this.session) = (assignment, session);
        var (service, preview, recording) = (SongRecordingService.Ensure(), assignment.preview!, assignment.recording!);
        if (Prepared)
        {
            // The field is emptied before the service gets the sound, so a later Stop or Prepare
            // can't dispose what is being played.
            var sound = prepared;
            prepared = null;
            var plays = service.PlayPreparedTastemakerPreview(
                sound, assignment.assignment_id!, session.session_id!, recording.recording_version_id!,
                preview.start_seconds, preview.end_seconds, uid, current, recording.title);
            // A refused sound is in no field any more, so it has to be disposed here.
            if (!plays)
                sound!.Dispose();
            done(plays);
        }
        else if (Selected && Position < preview.end_seconds)
        {
            // With an end of 45 seconds, position 44.9 toggles, while 45 goes to the last branch
            // and starts over at start_seconds.
            service.TogglePlayback();
            done(Playing);
        }
        else
        {
            service.PlayTastemakerPreview(
                assignment.assignment_id!, session.session_id!, recording.recording_version_id!, uid, current,
                done, recording.title, preview.start_seconds, preview.end_seconds, "Tastemaker preview");
        }
    }

    public void Pause()
    {
        // Once the service has moved on to something else, this leaves it alone.
        if (Selected)
            Service!.PauseTastemakerPreview(assignment!.assignment_id!, session!.session_id!);
    }

    public void Seek(double seconds)
    {
        if (Selected)
            Service!.SeekPlayback(seconds);
    }

    public void Stop()
    {
        prepared?.Dispose();
        // Selected reads assignment and session, so they may be cleared only after this check.
        if (Selected)
            Service!.StopPlayback();
        (prepared, assignment, session) = (null, null, null);
    }
}
