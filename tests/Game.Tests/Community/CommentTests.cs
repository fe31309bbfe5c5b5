/*
 * Drives the comment thread of one track through its view model, with troubles and refusals
 * injected on the server's post and list routes. Thread opens the view model on first use and
 * keeps it; setting the field to null makes the next use open a fresh one, which is how a restart
 * is played. Do runs a command on the loop and waits until the thread is idle again, so assertions
 * after it see the settled state. The tests cover lost answers, refused and removed comments,
 * unreadable threads, paging, and the preview of comments near a marker.
 */
namespace KEL.Tests;

public sealed class CommentTests : PlatformTest
{
    private const string Post = "POST /zorezoruzi/tracks/{id}/comments", List = "GET /zorezoruzi/tracks/{id}/comments";

    private ZorezOruziCommentsViewModel? thread;

    private ZorezOruziTrack Track => Platform.Tracks[0];
    private ZorezOruziCommentsViewModel Thread => thread ??= Open();

    public override void Dispose()
    {
        thread?.Dispose();
        base.Dispose();
    }

    [Theory]
    [InlineData(TroubleKind.Lost)]
    [InlineData(TroubleKind.Unreachable)]
    public void A_comment_whose_answer_was_lost_appears_once_also_after_a_restart(TroubleKind trouble)
    {
        // The surrounding blanks and the line break do not count: of 16 characters typed, the 12
        // of "That bridge!" remain.
        Loop.Call(() => Thread.Draft = "  That bridge!\r\n");
        Assert.Equal("12 / 1,000", Thread.CharacterCount);
        using (Server.Trouble(Post, trouble))
            Do(Thread.PostCommand);
        // Without an answer the post may or may not have gone through, so the draft is locked. A
        // changed text could not be retried as the same comment.
        Assert.Equal(("We couldn’t confirm your comment. Retry to check it; the same comment won’t be posted twice.", false, "Retry comment"),
            (Thread.Message, Thread.CanEditDraft, Thread.PostLabel));

        // The unconfirmed comment must come back from storage, since the new view model shares
        // nothing with the disposed one.
        thread!.Dispose();
        thread = null;
        Assert.Equal(("That bridge!", true), (Thread.Draft, Thread.HasPending));
        Do(Thread.PostCommand);
        Until(() => Thread is { HasPending: false, IsBusy: false });
        // Position 12 comes from the playback callback given in Make. A single match shows that
        // the retry did not post twice.
        Assert.Single(People.Comments, comment => comment.body == "That bridge!" && comment.position_seconds == 12);
        Assert.Equal(("", "That bridge!", true), (Thread.Draft, Thread.Comments[0].Body, Thread.Comments[0].CanDelete));
        Do(Thread.Comments[0].DeleteCommand);
        Assert.DoesNotContain(People.Comments, comment => comment.body == "That bridge!");
    }

    [Fact]
    public void A_refused_comment_can_be_changed_and_what_was_removed_is_not_posted_again()
    {
        Loop.Call(() => Thread.Draft = "Hello");
        // An invalid comment leaves the text open for editing, while COMMENT_REMOVED below ends
        // the pending post, so that a retry cannot bring back what was taken down.
        using (Server.Fail(Post, 400, "INVALID_COMMENT"))
            Do(Thread.PostCommand);
        Assert.Equal(("Use between 1 and 1,000 characters without control characters.", true, "Hello"), (Thread.Message, Thread.CanEditDraft, Thread.Draft));
        using (Server.Fail(Post, 409, "COMMENT_REMOVED"))
            Do(Thread.PostCommand);
        Assert.Equal(("This comment was removed and has not been reposted.", false), (Thread.Message, Thread.HasPending));
        // A lone control character is not a valid comment.
        Loop.Call(() => Thread.Draft = "\a");
        Assert.False(Thread.CanPost);
        // Each guitar takes two UTF-16 units, so this string has a Length of 2000 and still fits
        // the limit of 1,000 characters. Counting with Length would refuse it.
        Loop.Call(() => Thread.Draft = string.Concat(Enumerable.Repeat("🎸", 1000)));
        Assert.True(Thread.CanPost);
    }

    /// <summary>
    /// The last value tells whether RecordingUnavailable is raised. Status 404 alone does not
    /// decide it: NOT_FOUND means the recording is gone, COMMENTS_DISABLED does not.
    /// </summary>
    [Theory]
    [InlineData(404, "NOT_FOUND", "Comments are unavailable for this recording.", true)]
    [InlineData(404, "COMMENTS_DISABLED", "Comments are not available yet.", false)]
    [InlineData(401, "UNAUTHORIZED", "Reconnect to ZorezOruzi to view comments.", false)]
    [InlineData(503, "BUSY", "Comments couldn’t be updated. Please try again.", false)]
    public void A_thread_that_cannot_be_read_says_why(int status, string code, string message, bool isGone)
    {
        var wasTold = false;
        using (Server.Fail(List, status, code))
        {
            // Make is used instead of Thread because Open waits for an available thread, which
            // cannot come while the list is refused. It also lets the handler be attached before
            // the first read.
            thread = Make();
            thread.RecordingUnavailable += () => wasTold = true;
            Loop.Call(thread.RefreshVisibility);
            Until(() => thread.HasMessage && !thread.IsBusy);
        }
        Assert.Equal((message, isGone, false, 0), (thread.Message, wasTold, thread.IsAvailable, thread.Comments.Count));
        Do(thread.RefreshCommand);
        Assert.True(thread.HasComments);
    }

    [Fact]
    public void A_comment_is_found_on_a_later_page_and_the_one_at_a_marker_is_read()
    {
        // Moves this comment to the end of the list, so that with 45 others it is not on the page
        // loaded first.
        var first = People.Say(Track, "Early Bird", "First!", 3);
        People.Comments.Remove(first);
        People.Comments.Add(first);
        for (var at = 0; at < 45; at++)
            People.Say(Track, "Fan " + at, "Comment " + at, at % 20);
        double? moment = null;
        Assert.True(Thread.CanLoadMore);
        using (Server.Fail(List, 503))
        {
            // The search for the comment stops at the refused page: one list request opened the
            // thread, the second failed. LoadMoreCommand then resumes the search, and the callback
            // delivers the position once the comment is found.
            Loop.Call(() => Thread.FocusActivityComment(first.comment_id!, 3, found => moment = found));
            Until(() => !Thread.IsBusy);
            Assert.Equal(2, Server.Received(List).Count);
        }
        Do(Thread.LoadMoreCommand);
        Until(() => moment is not null);
        Assert.Equal((3, first.comment_id), (moment, Thread.FocusedCommentId));

        using var preview = new ZorezOruziMarkerPreviewViewModel(new ZorezOruziCommentsApi(),
            Uid, Track.track_id!, Track.recording_version_id!, 30, () => true);
        // Four comments sit at second 3: Early Bird's and those numbered 3, 23 and 43, since the
        // positions run modulo 20.
        Loop.Call(() => preview.Open(3, 4, 4, []));
        Until(() => !preview.IsBusy);
        Assert.Equal(("1 / 4", "4 comments near 0:03", false), (preview.CountText, preview.Summary, preview.CanPrevious));
        Do(preview.NextCommand);
        Assert.Equal("2 / 4", preview.CountText);
    }

    private ZorezOruziCommentsViewModel Make()
    {
        // The uid is taken once, so the thread belongs to the account that opened it and its check
        // turns false when somebody else signs in.
        var uid = Uid;
        return new(new ZorezOruziCommentsApi(), uid, Track.track_id!, Track.recording_version_id!,
            Track.duration_seconds!.Value, () => SignedCalls.CurrentUid == uid, () => 12, _ => { });
    }

    private ZorezOruziCommentsViewModel Open()
    {
        var opened = Make();
        Loop.Call(opened.RefreshVisibility);
        Until(() => opened.IsAvailable && !opened.IsBusy);
        return opened;
    }

    private void Do(System.Windows.Input.ICommand command)
    {
        Loop.Call(() => command.Execute(null));
        // Watches the thread only, whichever view model owns the command, and passes at once when
        // none is open.
        Until(() => thread is null or { IsBusy: false });
    }

    private static void Until(Func<bool> done) => Assert.True(Loop.RunUntil(done, sleep: 1, frames: 3000));
}
