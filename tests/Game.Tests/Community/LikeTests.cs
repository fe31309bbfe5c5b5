/*
 * Tests the like button of a track, with one or several view models for the same recording,
 * against a server that can delay, lose or refuse answers. Make binds a heart to the account
 * signed in at that moment and adds it to the shared list. Until ticks the listed hearts on the
 * loop before testing its condition, so they make progress only while a test waits. Dispose
 * releases them all before the base class cleans up.
 */
namespace KEL.Tests;

public sealed class LikeTests : PlatformTest
{
    private const string Like = "PUT /zorezoruzi/tracks/{id}/like";

    private readonly List<ZorezOruziLikesViewModel> hearts = [];

    private ZorezOruziTrack Track => Platform.Tracks[0];

    public override void Dispose()
    {
        foreach (var heart in hearts)
            heart.Dispose();
        base.Dispose();
    }

    [Fact]
    public void All_hearts_of_a_track_share_one_wish_and_one_of_them_writes()
    {
        var (card, page) = (Make(), Make());
        Until(() => card.CanToggle && page.CanToggle);
        var before = Track.human_like_count;
        // The answer is held back until Release, which leaves time to see the state in between:
        // the other heart already shows the wish, while IsLiked waits for the server.
        using (var late = Server.Trouble(Like, TroubleKind.Late))
        {
            Loop.Call(() => card.ToggleCommand.Execute());
            Frames(2);
            Assert.Equal((true, false, true), (page.DesiredLiked, page.IsLiked, card.IsBusy));
            late.Release();
            Until(() => card.IsLiked && page.IsLiked && !card.IsBusy && !page.IsBusy);
        }
        Assert.Equal((before + 1, "♥"), (Track.human_like_count, page.HeartGlyph));
        Assert.Single(Server.Received(Like));

        // Pressed twice before the first answer: what was wanted last holds.
        Loop.Call(() => page.ToggleCommand.Execute());
        Loop.Call(() => card.ToggleCommand.Execute());
        // The test does not fix which way the two presses end. Both hearts must agree with the
        // server, and the count must be one above the start if liked and equal to it if not.
        Until(() => !card.IsBusy && !page.IsBusy && card.IsLiked == page.IsLiked);
        Assert.Equal(People.Likes(Uid, Track), card.IsLiked);
        Assert.Equal(before + (card.IsLiked ? 1 : 0), Track.human_like_count);
    }

    [Fact]
    public void A_like_whose_answer_was_lost_counts_once()
    {
        var heart = Make();
        Until(() => heart.CanToggle);
        var before = Track.human_like_count;
        // The like reached the server and only the answer is missing. The repeat must leave the
        // count at one more than before, and the player sees no message.
        using (Server.Trouble(Like, TroubleKind.Lost, times: 1))
        {
            Loop.Call(() => heart.ToggleCommand.Execute());
            Until(() => heart.IsLiked && !heart.IsBusy);
        }
        Assert.Equal(before + 1, Track.human_like_count);
        Assert.Equal("", heart.Message);
    }

    [Fact]
    public void After_three_attempts_the_player_decides_and_a_new_heart_goes_on()
    {
        var heart = Make();
        Until(() => heart.CanToggle);
        // The refusal has no limit, so the heart itself must stop: three requests are seen and
        // then it pauses for the player.
        using (var busy = Server.Fail(Like, 503))
        {
            Loop.Call(() => heart.ToggleCommand.Execute());
            Until(() => heart.IsPaused);
            Assert.Equal(("We couldn’t confirm your like change. Tap Retry.", 3), (heart.Message, busy.Seen));
        }
        heart.Dispose();
        var next = Make();
        // The wish outlives the disposed heart and is there before any tick. The new heart offers
        // Retry, and the like is confirmed after it is pressed.
        Assert.True(next.DesiredLiked);
        Until(() => next.CanRetry);
        Loop.Call(() => next.RetryCommand.Execute());
        Until(() => next.IsLiked && !next.IsBusy);
        Assert.True(People.Likes(Uid, Track));
    }

    /// <summary>
    /// The last value tells whether RecordingUnavailable is raised. LIKES_DISABLED shares status
    /// 404 with NOT_FOUND, but hides the heart without a message and without calling the recording
    /// gone.
    /// </summary>
    [Theory]
    [InlineData(404, "NOT_FOUND", "This recording is no longer available.", true)]
    [InlineData(409, "RECORDING_VERSION_MISMATCH", "This recording is no longer available.", true)]
    [InlineData(403, "FORBIDDEN", "Likes are unavailable for this account.", false)]
    [InlineData(404, "LIKES_DISABLED", "", false)]
    public void A_heart_that_cannot_like_leaves(int status, string code, string message, bool isGone)
    {
        using var refusal = Server.Fail("GET /zorezoruzi/tracks/{id}/likes", status, code);
        var heart = Make();
        var wasTold = false;
        heart.RecordingUnavailable += () => wasTold = true;
        Until(() => !heart.IsFeatureVisible);
        Assert.Equal((message, isGone, false), (heart.Message, wasTold, heart.CanToggle));
    }

    [Fact]
    public void The_heart_of_another_account_writes_nothing()
    {
        var heart = Make();
        Until(() => heart.CanToggle);
        // The heart still holds the earlier uid, so its account check now fails. The press that
        // follows must not send a like in the name of the new guest.
        Loop.Call(() => _ = Server.Accounts.SignInAnonymously());
        Until(() => heart.HasMessage);
        Loop.Call(() => heart.ToggleCommand.Execute());
        Frames(5);
        Assert.Equal("Your account changed. Reopen this recording.", heart.Message);
        Assert.Empty(Server.Received(Like));
    }

    private ZorezOruziLikesViewModel Make()
    {
        var uid = Uid;
        var heart = new ZorezOruziLikesViewModel(new ZorezOruziLikesApi(), uid,
            Track.track_id!, Track.recording_version_id!, () => SignedCalls.CurrentUid == uid);
        hearts.Add(heart);
        return heart;
    }

    private void Until(Func<bool> isDone) => Assert.True(Loop.RunUntil(() =>
    {
        // Disposed hearts stay in the list, so Tick and a second Dispose must both be harmless on
        // them.
        foreach (var heart in hearts)
            Loop.Call(heart.Tick);
        return isDone();
    }, sleep: 1, frames: 3000));
}
