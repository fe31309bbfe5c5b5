/*
 * Runs the page of a single track through commenting, blocking, virtual listeners and playback.
 * Open creates the page on the loop with callbacks that write to the fields here, Do starts a
 * command without waiting, and Until ticks the page until the expected state appears. So each Do
 * whose result arrives later needs an Until behind it.
 */
namespace KEL.Tests;

public sealed class TrackPageTests : PlatformTest
{
    private readonly string career = $"{Guid.NewGuid()}";
    private ZorezOruziTrackViewModel? page;
    private ZorezOruziTrack? updated;
    private bool wasSentBack;

    /// <summary>
    /// Looked up again at each use, so it stands for whichever track is first at that moment, not
    /// for the one the page was opened with.
    /// </summary>
    private ZorezOruziTrack Track => Platform.Tracks[0];

    public override void Dispose()
    {
        page?.Dispose();
        base.Dispose();
    }

    [Fact]
    public void A_listener_becomes_an_artist_to_comment_and_blocks_somebody_for_a_while()
    {
        Open();
        Until(() => page!.Comments is { CanJoinProfile: true, IsAvailable: true });
        // The failure brings the button's label back, but joining stays blocked for the two
        // seconds the server asked for. The Until after the block lets them pass.
        using (Server.Fail("POST /zorezoruzi/artists", 503, retryAfter: "2"))
        {
            Do(page!.Comments.JoinProfileCommand);
            Until(() => page.Comments.JoinProfileLabel == "Create profile to comment");
            Assert.False(page.Comments.CanJoinProfile);
        }
        Until(() => page.Comments.CanJoinProfile);
        Do(page.Comments.JoinProfileCommand);
        Until(() => !page.Comments.ShowJoinProfile);
        var artist = Assert.Single(People.Artists);
        Assert.Equal("Posting as @" + artist.handle, page.Comments.PostingAsLabel);

        Do(page.Comments.ToggleTimingCommand);
        page.Comments.Draft = "Mine now";
        Do(page.Comments.PostCommand);
        Until(() => page.Comments is { HasPending: false, HasComments: true });
        Assert.Equal(artist.artist_id, People.Comments[0].author_profile_id);

        // The row is kept because its name is needed once it has left the list. The count taken
        // here lets the undo prove that everything hidden came back.
        var loud = page.Comments.Comments.First(row => row.CanBlock);
        var before = page.Comments.Comments.Count;
        Do(loud.BlockCommand);
        Until(() => page is { CanUndoBlock: true, Comments: { HasComments: true, IsBusy: false } });
        Assert.DoesNotContain(page.Comments.Comments, row => row.Name == loud.Name);
        Do(page.UndoBlockCommand);
        Until(() => !page.CanUndoBlock && page.Comments.Comments.Count == before);
        Assert.Equal("Listener unblocked.", page.Message);
    }

    [Fact]
    public void The_artist_alone_lets_the_virtual_fans_listen()
    {
        // The track must belong to the user's own artist before the page opens, since only then
        // can the virtual listeners be started.
        var own = People.Enroll(Uid, career, "Rooftop Cats");
        Track.artist = People.Card(own);
        Open();
        Until(() => page!.VirtualListeners.CanStart);
        // Counted before the start, so that the last wait proves the comments were fetched again
        // afterwards.
        var comments = Server.Received("GET /zorezoruzi/tracks/{id}/comments").Count;
        Do(page!.VirtualListeners.StartCommand);
        Until(() => page.VirtualListeners.HasCounts);
        Assert.Equal("1,240 simulated listens · 96 skips · 310 replays", page.VirtualListeners.CountsText);
        Until(() => Server.Received("GET /zorezoruzi/tracks/{id}/comments").Count > comments);
    }

    [Fact]
    public void A_track_plays_counts_and_is_given_up_when_it_is_gone()
    {
        // Read before the page opens, so that the updated track can be compared with the count
        // from before the like.
        var likes = Track.human_like_count;
        Open(plays: true);
        Until(() => page is { IsPlaying: true, CanSeek: true, Likes.CanToggle: true });
        Do(page!.Likes.ToggleCommand);
        Until(() => updated?.human_like_count == likes + 1);
        Do(page.ForwardCommand);
        // Playback goes on while the test waits, so a skip of ten seconds may already read 0:11,
        // and the way back may end a little after zero.
        Until(() => page.PositionText is "0:10" or "0:11");
        Do(page.BackwardCommand);
        Until(() => page.PositionText is "0:00" or "0:01" or "0:02");
        Do(page.PlayCommand);
        Until(() => page.PlayLabel == "Play");

        Platform.Remove(Track);
        Do(page.RefreshCommand);
        // A track that is gone stops its playback and asks for a reload. ReloadCommand then only
        // calls the Reload callback, which leaves the page to its owner.
        Until(() => page.NeedsReload);
        Assert.Equal(("This recording is no longer current. Return to ZorezOruzi to choose a recording.", false, false),
            (page.Message, page.CanPlay, SongRecordingService.Instance!.HasPlayback));
        Do(page.ReloadCommand);
        Assert.True(wasSentBack);
    }

    private void Open(bool plays = false)
    {
        // The user is captured once, so the page's check fails as soon as another account is
        // signed in.
        var uid = Uid;
        Loop.Call(() =>
        {
            page = new(Track, uid, () => SignedCalls.CurrentUid == uid)
            {
                OpenArtist = _ => { }, Reload = () => wasSentBack = true, Updated = fresh => updated = fresh, PlaybackContext = () => true,
                QueueContext = new(), ResolveCommentCareer = done => done(career), CommentAuthorContext = () => true,
            };
            page.Open(plays);
        });
    }

    private static void Do(System.Windows.Input.ICommand command) => Loop.Call(() => command.Execute(null));

    /// <summary>
    /// The page gets its Tick from here in each frame, so waits and positions that depend on it
    /// move on only inside this helper.
    /// </summary>
    private void Until(Func<bool> done) => Assert.True(Loop.RunUntil(() =>
    {
        Loop.Call(page!.Tick);
        return done();
    }, sleep: 1, frames: 2000));
}
