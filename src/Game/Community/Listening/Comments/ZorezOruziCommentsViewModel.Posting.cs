/*
 * Saves the player's comment to disk and then sends it. Post lets KeepDraft put the normalised
 * draft into the outbox, sends that write, and passes the answer to Finish when IsConfirmed
 * accepts it or to Refuse when not. While pending is set the draft is locked, and Post sends the
 * kept write again instead of making a new one. Disk failures end in FailStorage, whose
 * storageFault flag blocks editing and posting. The answer is matched by generation and by the
 * pending write, so a late one changes nothing.
 */
namespace KEL;

/// <summary>What the player writes.</summary>
public sealed partial class ZorezOruziCommentsViewModel
{
    private static readonly ZorezOruziCommentOutbox outbox = new();

    /// <summary>Kept on disk, neither confirmed nor refused.</summary>
    private ZorezOruziCommentWrite? pending;

    /// <summary>The disk failed: a comment could appear twice. Until the song is opened anew nothing is written.</summary>
    private bool storageFault;

    /// <summary>A comment is being written, deleted or reported.</summary>
    private bool writing;
    /// <summary>
    /// When true the comment goes out with a null position; otherwise the player's position is read
    /// while the write is being saved.
    /// </summary>
    private bool generalComment;
    private string draft = "";

    public string Draft
    {
        get => draft;
        set
        {
            if (!CanEditDraft || draft == value)
                return;
            draft = value ?? "";
            Changed();
        }
    }

    /// <summary>
    /// A pending write locks the text, because a retry sends the kept write and an edit would not
    /// reach the server.
    /// </summary>
    public bool CanEditDraft => IsAvailable && !writing && !HasPending && !storageFault;
    public bool HasPending => pending is not null;
    public string PostLabel => writing ? "Sending…" : HasPending ? "Retry comment" : "Post comment";
    public string CharacterCount => CommentRules.Count(CommentRules.Normalize(draft)).ToString() + " / 1,000";
    public string TimingModeLabel => generalComment ? "Use current timestamp" : "Write a general reaction";

    /// <summary>
    /// The kept position comes before the player's, since that is the one a retry sends.
    /// </summary>
    public string PositionLabel =>
        HasPending ? LabelOf(pending!.position_seconds)
        : generalComment ? "General reaction · no timestamp"
        : IsAtMoment ? LabelOf(position()) : "Play this song to choose a moment";

    /// <summary>
    /// A retry needs no ready author, moment or valid draft, as these were settled when the write
    /// was saved. A new comment needs all three, though a general one does without the moment.
    /// </summary>
    public bool CanPost => Alive && IsAvailable && !IsBusy && !storageFault && MayAsk && MayWrite
        && (HasPending || (authorReady && (generalComment || IsAtMoment) && CommentRules.IsBody(CommentRules.Normalize(draft))));

    private bool IsAtMoment => CommentRules.IsPosition(position(), duration);

    private static string LabelOf(double? moment) => moment is null ? PlayTime.General : "Comment at " + PlayTime.Position(moment);

    private void ToggleTiming()
    {
        if (!CanEditDraft)
            return;
        generalComment = !generalComment;
        Changed();
    }

    private void ReadPending()
    {
        try
        {
            if (outbox.Load(uid, track, version) is not { } kept)
                return;
            // A missing position or author is accepted, a malformed one is not. The exception is
            // caught just below through IsOfDisk, so a damaged entry ends as a storage fault.
            if (!CommentRules.IsBody(kept.body) || (kept.position_seconds is { } moment && !CommentRules.IsPosition(moment, duration)) || (kept.author_profile_id is { } author && !PlatformId.IsGuid(author)))
                throw new InvalidDataException("Invalid pending comment.");
            Keep(kept);
            Message = "Your last comment is awaiting confirmation. Retry it to check whether it was posted.";
        }
        catch (Exception failure) when (IsOfDisk(failure))
        {
            FailStorage("Your pending comment could not be read. Posting is unavailable on this device for now.", failure);
        }
    }

    /// <summary>
    /// Fills the draft too, so the text box shows exactly what a retry will send. The body must
    /// have been checked before, as it is taken as not null.
    /// </summary>
    private void Keep(ZorezOruziCommentWrite write) => (pending, draft) = (write, write.body!);

    private static bool IsOfDisk(Exception failure) =>
        failure is IOException or InvalidDataException or UnauthorizedAccessException or System.Text.Json.JsonException;

    private void FailStorage(string message, Exception failure)
    {
        Log.Info("[ZorezOruzi] A pending comment: " + failure.Message);
        storageFault = true;
        Say(message);
        Changed();
    }

    private void Post()
    {
        // KeepDraft runs just when nothing is pending, so a retry doesn't save a second write. If
        // saving fails nothing is sent.
        if (!CanPost || (!HasPending && !KeepDraft()))
            return;
        var (sent, own) = (pending!, generation);
        writing = true;
        Say("Posting your comment…");
        Changed();
        api.Create(track, sent, uid, answer =>
        {
            // Drops the answer if the thread has moved to another generation or another write is
            // pending by now.
            if (!Alive || generation != own || pending != sent)
                return;
            writing = false;
            if (IsConfirmed(answer, sent))
                Finish();
            else
                Refuse(answer);
            Wait(answer.RetryAfterSeconds);
            Changed();
        });
    }

    /// <summary>A comment must be on disk before it is on its way: a retry then sends the same.</summary>
    private bool KeepDraft()
    {
        // The position is fixed here: a comment saved at 42.5 seconds and retried at 90 still goes
        // out with 42.5.
        var write = new ZorezOruziCommentWrite
        {
            recording_version_id = version, body = CommentRules.Normalize(draft),
            author_profile_id = authorProfileId, position_seconds = generalComment ? null : position()
        };
        try
        {
            outbox.Save(uid, track, write);
        }
        catch (Exception failure) when (IsOfDisk(failure))
        {
            FailStorage("Your comment could not be saved before sending. Try reopening this song.", failure);
            return false;
        }
        // Becomes pending after Save has succeeded, so memory doesn't claim a write that the disk
        // lacks.
        Keep(write);
        return true;
    }

    /// <summary>
    /// A success status is not enough: the returned comment must repeat the text, position and
    /// author that were sent. Author ids may differ in letter case, and two missing ones match.
    /// </summary>
    private bool IsConfirmed(RecordingApiResult<ZorezOruziCommentCreated> answer, ZorezOruziCommentWrite sent) =>
        answer is { Succeeded: true, Value.comment: { author_kind: "human" } posted } && CommentRules.IsValid(posted, track, version, duration)
        && posted.body == sent.body && posted.position_seconds == sent.position_seconds
        && string.Equals(posted.author_profile_id, sent.author_profile_id, StringComparison.OrdinalIgnoreCase);

    private void Finish()
    {
        // On failure FailStorage has already set the message, so "Comment posted." must not
        // replace it.
        if (!ClearOutbox())
            return;
        draft = "";
        ZorezOruziCommentUpdates.Publish(uid, track, version);
        RefreshVisibility();
        Say("Comment posted.");
    }

    private void Refuse(RecordingApiResult<ZorezOruziCommentCreated> answer)
    {
        // These answers settle the write, so it leaves the disk while the draft stays for editing.
        // Other refusals keep it pending for a retry.
        if ((answer.Status == 400 || answer.ErrorCode is "COMMENT_REMOVED" or "IDEMPOTENCY_CONFLICT") && !ClearOutbox())
            return;
        // A success that gets this far failed IsConfirmed and counts as unknown, like status 0 or
        // 503. A 400 without one of the two codes goes on to Fail unless it is marked uncertain.
        if (answer.ErrorCode == "COMMENT_REMOVED")
            Say("This comment was removed and has not been reposted.");
        else if (answer.ErrorCode == "IDEMPOTENCY_CONFLICT")
            Say("This comment could not be matched to its earlier request. Refresh before posting again.");
        else if (answer.Succeeded || answer.Uncertain || answer.Status is 0 or >= 500)
            Say("We couldn’t confirm your comment. Retry to check it; the same comment won’t be posted twice.");
        else
            Fail(answer);
    }

    private bool ClearOutbox()
    {
        try
        {
            // The disk comes first: if Clear throws, pending still matches the saved write.
            outbox.Clear(uid, track, version);
            pending = null;
            return true;
        }
        catch (Exception failure) when (IsOfDisk(failure))
        {
            FailStorage("Your comment was checked, but its saved request could not be cleared. Reopen this song before posting again.", failure);
            return false;
        }
    }
}
