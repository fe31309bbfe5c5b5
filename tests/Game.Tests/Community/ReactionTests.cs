/*
 * Tests the activity feed, which asks the server for reactions to a player's songs and announces
 * them. Begin builds a feed whose saved state lands in a field, and Restart feeds that state to a
 * fresh one, as a saved file would. The feed is driven by its own Tick, so the helpers advance it
 * together with the loop: Sync waits for the first result, Poll for the next regular one.
 */
namespace KEL.Tests;

public sealed class ReactionTests : StudioTest
{
    private const string Fetch = "GET /zorezoruzi/activity";

    private readonly List<string> toasts = [];
    private readonly List<ZorezOruziActivityNavigation> opened = [];
    private readonly ZorezOruziTrack track;
    private readonly string career = $"{Guid.NewGuid()}";
    private ZorezOruziActivityDeviceState state = new();
    private ZorezOruziActivityViewModel feed = null!;

    /// <summary>
    /// The track must be published under this career before Begin, because the feed is configured
    /// for the same id.
    /// </summary>
    public ReactionTests()
    {
        var artist = People.Card(Server.Get<People>().Enroll(Uid, career, "Nightjar"));
        track = Server.Get<Platform>().Publish($"{Guid.NewGuid()}", artist, "Rooftops", "Pop", 30,
            new() { career_id = Career, studio_career_id = career, career_resolution = "direct", song_id = Song });
        Begin();
    }

    private Reactions Reactions => Server.Get<Reactions>();

    public override void Dispose()
    {
        feed.Dispose();
        base.Dispose();
    }

    [Fact]
    public void News_are_told_once_also_after_a_restart()
    {
        // What was there before the first sync goes into the summary without a toast. Only the
        // like that comes later is worth one.
        Reactions.Like(track, 3);
        Sync();
        Assert.Equal(("Activity · 1", "3 new player reactions", 0), (feed.Badge, feed.SummaryText, toasts.Count));
        Reactions.Like(track);
        Poll();
        Assert.Single(toasts);

        Restart();
        Sync();
        Poll();
        Assert.Single(toasts);
        // Nothing ticks between this like and the restart, so the old feed can't have seen it. The
        // new one has to find it from the saved state and announce it as the second toast.
        Reactions.Like(track);
        Restart();
        Sync();
        Poll();
        Assert.Equal(2, toasts.Count);
    }

    [Fact]
    public void A_reaction_leads_to_its_recording_and_is_read()
    {
        Server.Get<People>().Say(track, "Juno Falk", "That first line got me.", 75.4);
        // One like and 1,200 comments are told apart in the row but added up in the summary, which
        // gives 1,201.
        Reactions.Cheer(track, 1, 1200);
        feed.OpenCommand.Execute();
        Sync();
        var row = Assert.Single(feed.Rows);
        Assert.Equal(("Juno Falk: That first line got me.", "1:15", "New"), (row.Description, row.TimeLabel, row.UnreadLabel));
        feed.FansCommand.Execute();
        Assert.Equal(("Fans · 1 like · 1,200 comments", "1,201 new Fan reactions"), (feed.Rows[0].Description, feed.SummaryText));

        // Each write waits for CanWrite first, also the second one, because being idle is not
        // enough to allow it.
        Wait(() => feed.CanWrite);
        feed.MarkAllCommand.Execute();
        Wait(() => feed is { UnreadCount: 0, IsBusy: false });
        Wait(() => feed.CanWrite);
        feed.DismissSummaryCommand.Execute();
        Wait(() => feed is { HasSummary: false, IsBusy: false });
        feed.PlayersCommand.Execute();
        feed.Rows[0].OpenCommand.Execute();
        Assert.Equal((track.track_id, 75.4, false), (opened.Single().track_id, opened[0].position_seconds, feed.IsOpen));
        // The feed must still come to rest when the track behind its rows is gone.
        Platform.Remove(track);
        feed.OpenCommand.Execute();
        Sync();
    }

    [Fact]
    public void Asking_for_reactions_waits_when_the_server_says_so_and_ends_when_there_is_nothing()
    {
        using (Server.Fail(Fetch, 503, retryAfter: "100"))
        {
            // 95 ticks of one second stay below the 100 the server asked for, so the first request
            // must remain the only one.
            for (var second = 0; second < 95; second++)
                Tick();
            Assert.Single(Server.Received(Fetch));
        }
        Assert.Equal("Activity is temporarily unavailable. It will retry automatically.", feed.Message);
        Sync();
        using (Server.Fail(Fetch, 410, "CURSOR_EXPIRED", times: 1))
            Poll();
        Assert.Equal("", Server.Received(Fetch)[^1].Values["since"]);
        // A damaged answer doesn't end the polling, but the 404 after it does: the last Poll sends
        // no request.
        using (Server.Trouble(Fetch, TroubleKind.Broken, times: 1))
            Poll();
        using (Server.Fail(Fetch, 404, times: 1))
            Poll();
        Assert.Equal("Activity is unavailable for this career.", feed.Message);
        var asked = Server.Received(Fetch).Count;
        Poll();
        Assert.Equal(asked, Server.Received(Fetch).Count);
    }

    [Fact]
    public void A_played_career_is_watched_by_itself()
    {
        // The feed of the constructor has to go first, so that the requests counted here come from
        // the runtime alone.
        feed.Dispose();
        GameManager.isGameActive = true;
        ZorezOruziActivityRuntime.Boot();
        Wait(() => Server.Received(Fetch).Count == 1);
        Attributes.gameID = $"{Guid.NewGuid()}";
        Wait(() => Server.Received(Fetch).Count == 2);
        Assert.Equal(2, Server.Received(Fetch).Select(request => request.Values["career_id"]).Distinct().Count());
        GameManager.isGameActive = false;
        // Once the game is no longer active, even 1000 seconds bring no further request.
        Pass(1000);
        Assert.Equal(2, Server.Received(Fetch).Count);
    }

    private Platform Platform => Server.Get<Platform>();

    private void Begin()
    {
        feed = new(() => 0, kept => state = kept, opened.Add, text =>
        {
            toasts.Add(text);
            return true;
        });
        feed.Configure(career, new ZorezOruziActivityApi(Uid, () => true), state);
    }

    /// <summary>As after the game was closed and opened again.</summary>
    private void Restart()
    {
        feed.Dispose();
        Begin();
    }

    private void Sync() => Wait(() => feed is { IsBusy: false, AcknowledgePoint: not null, Message: not "Checking activity…" });

    /// <summary>Until it asks by itself again, and has an answer.</summary>
    private void Poll()
    {
        // At one second a tick this allows 400 seconds, which has to be longer than the feed's own
        // interval between requests.
        for (var passed = 0; passed < 400; passed++)
            Tick();
        Wait(() => !feed.IsBusy);
    }

    /// <summary>
    /// Loop.RunUntil would not tick the feed, hence this loop. The short sleep gives work outside
    /// the loop real time to finish, and the feed's message explains a failure.
    /// </summary>
    private void Wait(Func<bool> isDone)
    {
        for (var frame = 0; frame < 2000 && !isDone(); frame++)
        {
            Tick();
            Thread.Sleep(1);
        }
        Assert.True(isDone(), feed.Message);
    }

    private void Tick()
    {
        Loop.Tick(1);
        feed.Tick();
    }
}
