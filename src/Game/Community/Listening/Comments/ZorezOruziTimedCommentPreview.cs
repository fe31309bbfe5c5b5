/*
 * Keeps the markers and the first few timed comments of one recording for a small player.
 * SetVisible starts two separate requests when the preview is seen, and In and At then pick a
 * comment from what has arrived. Each request has a Step that prevents asking twice. Hiding the
 * preview goes through Abort, which raises generation and allows unfinished requests to be made
 * again. A published change to the comments clears everything and loads it anew if the preview is
 * visible.
 */
using System.Globalization;

namespace KEL;

/// <summary>What is said at the moment that is heard, for the player that follows everywhere.</summary>
public sealed class ZorezOruziTimedCommentPreview : IDisposable
{
    private const int Most = 20;
    private const double ShownSeconds = 8;

    private readonly ZorezOruziCommentsApi api;
    private readonly string? uid;
    private readonly string track, version;
    private readonly double duration;
    private readonly Func<bool> current;
    private readonly List<ZorezOruziComment> comments = [];
    /// <summary>
    /// Replaced as a whole and not altered in place, so a list handed out through Markers stays as
    /// it was.
    /// </summary>
    private ZorezOruziCommentMarker[] markers = [];
    private bool disposed, visible;
    private Step commentStep, markerStep;
    private int generation;

    /// <summary>
    /// There means answered, even if the answer was a failure or unusable.
    /// </summary>
    private enum Step { Missing, Asked, There }

    /// <param name="api">Ends with the preview.</param>
    /// <param name="duration">Of the recording, in seconds.</param>
    /// <param name="current">Whether it is still what plays, for the same account.</param>
    public ZorezOruziTimedCommentPreview(ZorezOruziCommentsApi api, string? uid, string track, string version, double duration, Func<bool> current)
    {
        (this.api, this.uid, this.track, this.version, this.duration, this.current) = (api, uid, track, version, duration, current);
        // The event is static and holds on to this object until Dispose removes the handler.
        ZorezOruziCommentUpdates.Changed += CommentsUpdated;
    }

    public event Action? MarkersChanged;

    public IReadOnlyList<ZorezOruziCommentMarker> Markers => markers;

    private bool Alive => !disposed && current();

    /// <summary>Loads when it is seen first.</summary>
    public void SetVisible(bool value)
    {
        // Hiding cancels what is under way, and Abort makes it Missing again so that the next
        // showing asks anew.
        if (visible && !value)
            Abort();
        visible = value && !disposed;
        // The pattern also turns away NaN and infinity, for which no position could be checked.
        if (!visible || !Alive || duration is not (> 0 and < double.PositiveInfinity))
            return;
        var own = generation;
        if (markerStep == Step.Missing)
        {
            // Set before the call, so a second SetVisible during the request doesn't send another.
            markerStep = Step.Asked;
            api.Markers(track, version, uid, answer =>
            {
                if (!IsWanted(own))
                    return;
                // Set before the answer is checked: a failed request isn't repeated at each
                // showing, but waits for a published change.
                markerStep = Step.There;
                if (!answer.Succeeded || CommentRules.Markers(answer.Value, version, duration) is not { } found)
                    return;
                markers = found;
                MarkersChanged?.Invoke();
            });
        }
        if (commentStep != Step.Missing)
            return;
        commentStep = Step.Asked;
        api.List(track, version, null, uid, answer =>
        {
            if (!IsWanted(own))
                return;
            commentStep = Step.There;
            if (!answer.Succeeded || answer.Value is not { schema_version: 1, comments: not null } page || page.recording_version_id != version)
                return;
            // The limit comes before the filter: if 5 of the first 20 comments have no time, at
            // most 15 remain.
            comments.AddRange(page.comments.Take(Most).Where(comment => CommentRules.IsValid(comment, track, version, duration) && comment.IsTimed)
                .DistinctBy(comment => comment.comment_id));
        });
    }

    /// <summary>The first comment that belongs to a marker.</summary>
    public ZorezOruziComment? In(ZorezOruziCommentMarker marker) =>
        !Alive || !visible || !markers.Contains(marker) ? null
        : comments.Where(comment => comment.position_seconds >= marker.start_seconds && comment.position_seconds <= marker.end_seconds)
            .MinBy(comment => comment.position_seconds);

    /// <summary>What was said last before a moment, while it isn't long ago.</summary>
    public ZorezOruziComment? At(double position) => !Alive || !visible ? null
        : comments.Where(comment => comment.position_seconds <= position && position - comment.position_seconds <= ShownSeconds)
            .MaxBy(comment => comment.position_seconds);

    /// <summary>The beginning of a text, on one line.</summary>
    /// <param name="length">As a reader counts letters.</param>
    public static string Excerpt(string? value, int length)
    {
        // Each control character becomes one space, so a Windows line break leaves two.
        var line = (value ?? "").Replace('\r', ' ').Replace('\n', ' ').Replace('\t', ' ').Trim();
        var letters = new StringInfo(line);
        // Counts text elements and not chars, so an emoji made of several isn't cut apart. "hello"
        // with length 3 gives "hel…", the ellipsis coming on top; with length 5 it stays whole.
        return letters.LengthInTextElements > length ? letters.SubstringByTextElements(0, length) + "…" : line;
    }

    public void Dispose()
    {
        if (disposed)
            return;
        disposed = true;
        ZorezOruziCommentUpdates.Changed -= CommentsUpdated;
        generation++;
        api.Dispose();
        // Runs before the handlers are dropped, so listeners still hear that the markers are gone.
        Forget();
        MarkersChanged = null;
    }

    private bool IsWanted(int own) => Alive && visible && generation == own;

    private void Abort()
    {
        // Raised before Cancel, so a callback that Cancel might trigger at once is already out of
        // date.
        generation++;
        api.Cancel();
        // A finished request stays There, so showing the preview again uses what was loaded.
        if (markerStep == Step.Asked)
            markerStep = Step.Missing;
        if (commentStep == Step.Asked)
            commentStep = Step.Missing;
    }

    private void Forget()
    {
        comments.Clear();
        markers = [];
        MarkersChanged?.Invoke();
    }

    private void CommentsUpdated(string? viewer, string? changedTrack, string? changedVersion)
    {
        // A null track stands for a change to all of this viewer's tracks; otherwise both track
        // and version must match.
        if (!Alive || viewer != uid || (changedTrack is not null && (changedTrack, changedVersion) != (track, version)))
            return;
        // Abort resets just the unfinished steps, so the finished ones are set to Missing as well;
        // without that SetVisible would not ask again.
        Abort();
        (markerStep, commentStep) = (Step.Missing, Step.Missing);
        Forget();
        if (visible)
            SetVisible(true);
    }
}
