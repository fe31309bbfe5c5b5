/*
 * Builds the comment rows with their commands, reports and deletes comments, and searches for a
 * comment the player was told of. Reports and deletions go through Write, which shares the writing
 * flag with posting and uses generation to drop late answers. The search lives in wanted:
 * FindFocus looks through the loaded rows, asks LoadMore for another page if the comment isn't
 * there, and clears wanted once it is found or no page is left.
 */
namespace KEL;

/// <summary>What the player can do with the comments of others and their own.</summary>
public sealed partial class ZorezOruziCommentsViewModel
{
    /// <summary>
    /// Limits the pages that one search loads by itself. After the tenth, wanted stays set and the
    /// player is asked to load more.
    /// </summary>
    private const int MostFocusPages = 10;

    private ZorezOruziCommentRow? reportTarget;

    /// <summary>A comment to find, and who wants to hear of its moment.</summary>
    private (string Id, double? Position, Action<double?> Found)? wanted;
    private int focusPages;

    public bool CanSubmitReport => reportTarget is not null && !writing && MayAsk;

    public string? FocusedCommentId { get; private set; }

    /// <summary>Looks for a comment that the player was told of, also on later pages.</summary>
    /// <param name="found">Gets its moment, if that is still the one that was told.</param>
    public void FocusActivityComment(string commentId, double? position, Action<double?> found)
    {
        (wanted, focusPages) = ((commentId, position, found), 0);
        // Looks through the loaded rows at once. During a load FindFocus returns early and leaves
        // wanted in place.
        FindFocus();
    }

    private ZorezOruziCommentRow Row(ZorezOruziComment comment)
    {
        // Declared before it is built because the commands capture it; they read it when they run,
        // after the assignment.
        ZorezOruziCommentRow row = null!;
        return row = new(comment)
        {
            OpenArtistCommand = When(() => row.CanOpenArtist, () => ArtistRequested?.Invoke(comment.author!.artist_id!)),
            SeekCommand = When(() => comment.IsTimed, () => seek(comment.position_seconds!.Value)),
            ReportCommand = When(() => row.CanReport && !writing, () => SetReportTarget(row)),
            DeleteCommand = When(() => row.CanDelete && !writing && MayAsk, () => Delete(row)),
            BlockCommand = When(() => row.CanBlock && !writing, () => BlockRequested?.Invoke(comment.author!.participant_id!)),
            SubmitReportCommand = SubmitReportCommand, CloseReportCommand = CloseReportCommand,
        };

        // The conditions are tested at the click, so a command of a row that has left the list, or
        // one that is no longer allowed, does nothing.
        DelegateCommand When(Func<bool> isAllowed, Action act) => new(() =>
        {
            if (Alive && IsAvailable && Comments.Contains(row) && isAllowed())
                act();
        });
    }

    private void SetReportTarget(ZorezOruziCommentRow? row)
    {
        reportTarget = row;
        Changed();
    }

    private void CloseReport() => SetReportTarget(null);

    private void SubmitReport(string? reason)
    {
        if (!CanSubmitReport || reason is not ("spam" or "harmful" or "harassment" or "other"))
            return;
        // Held separately, since the player may close the form or choose another row before the
        // answer comes.
        var reported = reportTarget!;
        Write<ZorezOruziReportResult>(done => api.Report(reported.Comment.comment_id!, reason, uid, done), answer => answer is { accepted: true }, () =>
        {
            if (reportTarget == reported)
                reportTarget = null;
            Say("Report submitted.");
        });
    }

    /// <summary>
    /// Counts as done when the answer names this very comment; a bare success goes to Fail.
    /// </summary>
    private void Delete(ZorezOruziCommentRow row) => Write<ZorezOruziCommentDeleted>(
        done => api.Delete(row.Comment.comment_id!, uid, done), answer => answer is { deleted: true } && answer.comment_id == row.Comment.comment_id, () =>
        {
            ZorezOruziCommentUpdates.Publish(uid, track, version);
            RefreshVisibility();
            Say("Comment deleted.");
        });

    /// <summary>Does something about one comment.</summary>
    private void Write<T>(Action<Action<RecordingApiResult<T>>> call, Func<T?, bool> isDone, Action finish) where T : class
    {
        // Dispose raises generation, so an answer that arrives afterwards is ignored.
        var own = generation;
        writing = true;
        Changed();
        call(answer =>
        {
            if (!Alive || generation != own)
                return;
            writing = false;
            if (answer.Succeeded && isDone(answer.Value))
                finish();
            else
                Fail(answer, isAboutOne: true);
            Changed();
        });
    }

    private void FindFocus()
    {
        if (wanted is not { } search || !Alive || loading)
            return;
        if (Comments.FirstOrDefault(row => row.Comment.comment_id == search.Id) is { Comment: var comment } found)
        {
            // Cleared before Found is called, so a new search started from that callback isn't
            // wiped out.
            wanted = null;
            found.IsFocused = true;
            FocusOn(comment.comment_id);
            // A comment told of at 42.5 seconds but now found at 40 gives null, as does one
            // without a time.
            search.Found(comment.IsTimed && comment.position_seconds == search.Position ? search.Position : null);
        }
        else if (!IsAvailable)
        {
            // Keeps wanted, so a later call can go on with the search.
            return;
        }
        else if (string.IsNullOrEmpty(cursor))
        {
            wanted = null;
            Say("That comment is no longer available.");
        }
        else if (focusPages < MostFocusPages)
        {
            // Counted before the request, so a page that fails to load uses up one of the ten as
            // well.
            focusPages++;
            LoadMore();
        }
        else
        {
            Say("Load more comments to find this older reaction.");
        }
        Changed();
    }

    private void FocusOn(string? comment)
    {
        FocusedCommentId = comment;
        OnPropertyChanged(nameof(FocusedCommentId));
    }
}
