/*
 * Drives one song through the game's own view models, from typed lyrics to a recording,
 * publication, a play, a like and a comment, while a test server cuts off the listed routes once
 * apiece. The test passes through five stages by calling Go, which runs the game loop and presses
 * whichever button the current screen offers until the stage's condition holds. Where the game is
 * to be killed, Go also restarts it from save slot 1 after a cut-off change. The closing asserts
 * read the server's side, where an action sent twice would show as a second take, like or comment.
 */
namespace KEL.Tests;

/// <summary>A song's way from the studio to what listeners do with it, as a player goes it on the screens.</summary>
public sealed class PublishedSongTests
{
    /// <summary>
    /// T is a plain constant, so its {id} is literal text; in the interpolated routes below the
    /// same placeholder has to be written with doubled braces.
    /// </summary>
    private const string M = "/music/recordings", P = "/zorezoruzi", T = P + "/tracks/{id}", Words = "One by one", Comment = "That bridge!";

    /// <summary>Each of them is cut off once.</summary>
    private static readonly string[] road =
    [
        $"POST {M}/connect", $"POST {M}/sync", $"GET {M}/capabilities", $"GET {M}", $"GET {M}/lyrics", $"PUT {M}/lyrics",
        $"POST {M}", $"GET {M}/{{id}}", $"PUT {M}/active", $"PUT {M}/publication", $"GET {T}", $"POST {T}/play-sessions",
        $"GET {T}/audio", $"POST {P}/play-sessions/{{id}}/events", $"GET {T}/waveform", $"GET {T}/likes", $"PUT {T}/like",
        $"GET {P}/me", $"GET {T}/comments", $"GET {T}/comment-markers", $"POST {T}/comments",
    ];

    /// <param name="isKilled">The game ends with each change that was cut off, and goes on from its files.</param>
    [Theory]
    [InlineData(TroubleKind.Unreachable, true)]
    [InlineData(TroubleKind.Lost, true)]
    [InlineData(TroubleKind.Broken, false)]
    public void Whatever_is_cut_off_on_the_way_happens_once(TroubleKind trouble, bool isKilled)
    {
        // The server is set up before the game and, since using disposes in reverse, outlives it.
        using var server = new TestServer();
        using var game = new TestGame();
        game.Create(1, "Ana", "Lee", "Nightjar");
        // The radio asks for tracks, too.
        GameManager.backgroundMusicEnabled = false;
        // Saved at once, because a killed game comes back from its files and would otherwise ask
        // for tracks again.
        GameManager.SaveSettings();
        var song = TestCareer.RecordedSong("Rooftops");
        Db.Execute("UPDATE Songs SET Band = ?, SongLength = 180, Energy = 60 WHERE SongID = ?", GameManager.bandName, song);
        // A restart loads slot 1, so the song has to be in that save before the first cut.
        GameManager.SaveGame();
        var (studio, platform, people) = (server.Get<Studio>(), server.Get<Platform>(), server.Get<People>());
        // Armed after the set-up, so that the cuts fall on the stages below. The routes serve as
        // dictionary keys, so one listed twice would throw here.
        var cuts = road.ToDictionary(route => route, route => server.Trouble(route, trouble, times: 1));
        var seen = 0;

        // One step per turn, chosen from what the editor shows at that moment. After a restart
        // there is no editor, so the first branch opens it again, and lyrics that survived aren't
        // typed twice.
        Go("recorded", () => Editor is { SelectedTake.IsReady: true }, () =>
        {
            if (Editor is not { } editor)
                XamlManager.MainViewModel!.ShowSongStudio(song);
            else if (!editor.HasLyrics)
                editor.LyricsText = Words;
            else if (!editor.HasActiveRecording)
                Press(editor.CanCreateRecording ? editor.CreateRecordingCommand : editor.RefreshRecordingsCommand);
        });
        // The order of the branches matters: a change waiting to be retried goes before any new
        // one. A take that is public without the success message, as can be after a restart, is
        // left by closing the editor and going to the screen directly.
        Go("published", () => Screen is not null, () =>
        {
            if (Editor is not { } editor)
            {
                XamlManager.MainViewModel!.ShowSongStudio(song);
            }
            else if (editor.ShowRetryRecordingChange)
            {
                Press(editor.RetryRecordingChangeCommand);
            }
            else if (editor.ShowSetActiveRecording)
            {
                Press(editor.SetActiveRecordingCommand);
            }
            else if (editor.ShowPublishRecording)
            {
                Press(editor.PublishRecordingCommand);
            }
            else if (editor.ShowPublicationSuccess)
            {
                Press(editor.ViewPublishedTrackCommand);
            }
            else if (editor.SelectedTake is { visibility: "public" })
            {
                editor.Close();
                XamlManager.NavigateToZorezOruzi();
            }
            else
            {
                Press(editor.RefreshRecordingsCommand);
            }
        });
        // A publication repeated after its cut must not leave a second recording. The server's own
        // object is kept, so the play count polled below is the current one.
        var track = Assert.Single(platform.Recordings.Values);
        Go("played", () => track.human_play_count > 0, () =>
        {
            if (Page(plays: true) is { IsPlaying: false } page)
                Press(page.PlayCommand);
        });
        Go("liked", () => Page() is { Likes.IsLiked: true }, () =>
        {
            // Once the like is wanted nothing is pressed, since another toggle would take it back;
            // a failed one goes through the retry command instead.
            if (Page() is { Likes: { } likes })
                Press(likes.CanRetry ? likes.RetryCommand : likes.DesiredLiked ? null : likes.ToggleCommand);
        });
        // The comment's presence in the list isn't enough: the draft must be empty and nothing
        // pending, or a leftover could still be sent again.
        Go("commented", () => Page()?.Comments is { HasPending: false, Draft: "" } talk && talk.Comments.Any(row => row.Comment.body == Comment), () =>
        {
            if (Page() is not { Comments: { } talk } page)
                return;
            if (talk.CanEditDraft)
                talk.Draft = Comment;
            // Without a moment that is heard it says something of the whole song.
            if (!page.CanSeek && talk.TimingModeLabel == "Write a general reaction")
                Press(talk.ToggleTimingCommand);
            Press(talk.CanPost ? talk.PostCommand : page.RefreshCommand);
        });

        Assert.Equal((1, 2, 1, Words), (studio.Takes.Count(), studio.Credits, studio[song].Revision, studio[song].Lyrics));
        Assert.Equal((1, 1, 1), (track.human_play_count, track.human_like_count, people.Comments.Count(comment => comment.body == Comment)));
        // A route whose trouble was never seen wasn't called on the way, so the test proved
        // nothing about it; its name then appears in the failure.
        Assert.Empty(cuts.Where(cut => cut.Value.Seen == 0).Select(cut => cut.Key));
        Assert.Empty(game.Errors);

        void Go(string what, Func<bool> isDone, Action next)
        {
            Assert.True(Loop.RunUntil(() =>
            {
                // Counts the cuts on routes that change something; a cut GET doesn't restart the
                // game. As seen is shared by the stages, one cut leads to one restart, even if it
                // is noticed in the next stage.
                if (isKilled && cuts.Where(cut => !cut.Key.StartsWith("GET")).Sum(cut => cut.Value.Seen) is var now && now > seen)
                {
                    seen = now;
                    Assert.Empty(game.Errors);
                    game.Start();
                    game.Load(1);
                }
                if (isDone())
                    return true;
                Loop.Call(next);
                // The condition is looked at again in the next turn, after the step has had a
                // frame to work. The message is built after the loop has ended, so it shows what
                // the screens said last.
                return false;
            }, sleep: 1, frames: 2000), $"not {what}: {Editor?.StudioMessage} {Editor?.RecordingChangeMessage} {Screen?.Message} {Screen?.TrackDetail?.Message} {Screen?.TrackDetail?.Comments.Message}");
        }

        // Takes at most one step towards the track's page and gives null until it is open, so
        // callers simply try again next turn. With plays the track is opened through OpenTrack,
        // otherwise through its details.
        ZorezOruziTrackViewModel? Page(bool plays = false)
        {
            if (Screen is not { } screen)
                XamlManager.NavigateToZorezOruzi();
            else if (screen.TrackDetail is { } page)
                return page;
            else if (screen.IsBusy)
                return null;
            else if (plays)
                screen.OpenTrack(platform.Tracks[0]);
            else
                screen.OpenTrackDetails(platform.Tracks[0]);
            return null;
        }
    }

    private static LyricsViewModel? Editor => XamlManager.MainViewModel?.ActiveDialog as LyricsViewModel;
    private static ZorezOruziViewModel? Screen => XamlManager.MainViewModel?.CurrentScreen as ZorezOruziViewModel;

    /// <summary>
    /// A command that is missing or can't run yet is passed over, which is harmless because the
    /// stages call again each turn.
    /// </summary>
    private static void Press(DelegateCommand? command)
    {
        if (command?.CanExecute() == true)
            command.Execute();
    }
}
