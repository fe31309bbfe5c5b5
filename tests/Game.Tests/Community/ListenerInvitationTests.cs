/*
 * Follows a listening invitation from its preparation by the runtime to the reaction, the reward
 * and the creator's inbox. Invite shows the usual path: boot the runtime, wait for a prepared
 * invitation, reserve it in place of an ordinary event card, and play the returned marker so that
 * its dialog opens. The runtime keeps a journal on disk with unfinished requests and their keys,
 * which the restart tests rely on and the constructor clears. The inbox and phrase tests build
 * their view models directly and tick them by hand. The Sound class stands in for the audio player
 * there, so listening time advances with the loop.
 */
using System.Text.Json.Nodes;

namespace KEL.Tests;

/// <summary>An invitation as the runtime prepares it, against the platform.</summary>
public sealed class ListenerInvitationTests : StudioTest
{
    private const string Root = "/zorezoruzi/tastemaker";

    /// <summary>
    /// An ordinary card: its chance is below 100 and it has no tag, pack or requirements that would
    /// protect it from being replaced.
    /// </summary>
    private readonly GameEvent card = new() { Id = 77, EventName = "Rain", EventText = "It rains.", TriggerPercentage = 50, Options = "[]" };

    private static string Kept => Path.Combine(Folders.Data, "ZorezOruzi", "tastemaker");

    private Tastemaker Listeners => Server.Get<Tastemaker>();

    public ListenerInvitationTests()
    {
        // A journal left by an earlier test would bring its pending request into this one.
        if (Directory.Exists(Kept))
            Directory.Delete(Kept, recursive: true);
        GameManager.isGameActive = true;
        // Dialogs are opened on the main view model, so one must exist before an event is played.
        Machine.Markup.DataContext = new MainViewModel();
    }

    [Fact]
    public void An_invitation_takes_the_place_of_a_card_and_its_reaction_counts_once()
    {
        var shown = Invite();
        // The history records the invitation under its own event ID.
        Assert.Equal(1, TestCareer.Read<int>("SELECT COUNT(*) FROM EventHistory WHERE EventID = ?", TastemakerEventScheduling.HistoryEventID));
        // No reaction is accepted until enough of the preview has been heard, which ChoiceUnlocked
        // reports.
        Assert.False(shown.TootCommand.CanExecute(null));
        Assert.True(Until(() => shown.ChoiceUnlocked, sleep: 0), shown.ListeningLabel + " " + shown.Message);
        // The server has counted the reaction but its answer is lost. The retry sends the same
        // Idempotency-Key, so two requests earn 40 points, not 80.
        using (Server.Trouble($"POST {Root}/assignments/{{id}}/complete", TroubleKind.Lost, times: 1))
        {
            shown.TootCommand.Execute();
            Assert.True(Until(() => shown.Message.StartsWith("ZorezOruzi couldn’t confirm", StringComparison.Ordinal)));
        }
        Assert.True(Until(() => shown.RetryCommand.CanExecute(null)));
        shown.RetryCommand.Execute();
        Assert.True(Until(() => shown.HasResult), shown.Message);
        Assert.Equal(("+40 Discovery points · confirmed", 40, "thumbsUp"), (shown.RewardText, Listeners.Points, shown.Pose));
        var sent = Server.Received($"POST {Root}/assignments/{{id}}/complete");
        Assert.Equal((2, 1), (sent.Count, sent.Select(request => request.Header("Idempotency-Key")).Distinct().Count()));
        shown.CloseCommand.Execute();
        Pass(1);
        Assert.Null(XamlManager.MainViewModel!.ActiveDialog);
    }

    [Fact]
    public void A_reaction_that_was_begun_before_a_restart_is_recovered_with_its_key()
    {
        var shown = Invite();
        Assert.True(Until(() => shown.ChoiceUnlocked, sleep: 0));
        using (Server.Trouble($"POST {Root}/assignments/{{id}}/complete", TroubleKind.Lost))
        {
            shown.PassCommand.Execute();
            // Waits only until the request has arrived, so that the runtime is destroyed while the
            // reaction is still unconfirmed.
            Assert.True(Until(() => Server.Received($"POST {Root}/assignments/{{id}}/complete").Count == 1));
        }
        Scene.Find("ZorezOruziTastemaker")!.DestroyNow();
        ZorezOruziTastemakerRuntime.Boot();
        var again = Invite();
        // After the restart the pending reaction may already be settled or may wait for the
        // player; both are accepted. Either way the pass must count once, giving 5 points and not
        // 10.
        Assert.True(again.HasResult || again.RetryCommand.CanExecute(null));
        if (!again.HasResult)
            again.RetryCommand.Execute();
        Assert.True(Until(() => again.HasResult), again.Message);
        Assert.Equal(5, Listeners.Points);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Without_the_invitation_the_replaced_card_comes_also_after_a_restart(bool isRestarted)
    {
        ZorezOruziTastemakerRuntime.Boot();
        Assert.True(Until(() => ZorezOruziTastemakerRuntime.HasPreparedPersistentEvent));
        // Reserving uses up the prepared invitation and returns a marker, an event that remembers
        // the card it replaced.
        Assert.True(ZorezOruziTastemakerRuntime.TryReservePersistentEvent(card, null, out var marker));
        Assert.False(ZorezOruziTastemakerRuntime.HasPreparedPersistentEvent);
        marker = TestCareer.Stored(marker!);
        // Two ways to lose the invitation between reserving and playing: the runtime is gone, or
        // the feature is switched off. In both the marker must turn back into the "Rain" card and
        // be recorded once under ID 77.
        if (isRestarted)
            Scene.Find("ZorezOruziTastemaker")!.DestroyNow();
        else
            GameEventsManager.enableTastemakerPersistentEvents = false;
        Assert.True(GameEventsManager.PlayEvent(marker, null));
        // This switch is static, so it must be turned on again or later tests would run without
        // invitations.
        GameEventsManager.enableTastemakerPersistentEvents = true;
        Assert.Equal("Rain", Assert.IsType<EventCardDialogViewModel>(XamlManager.MainViewModel!.ActiveDialog).EventTitle);
        Assert.Equal(1, TestCareer.Read<int>("SELECT COUNT(*) FROM EventHistory WHERE EventID = 77"));
    }

    [Fact]
    public void What_was_begun_for_an_invitation_that_is_gone_stops_no_other()
    {
        // The random ID belongs to no assignment on the server. The journal has to be saved before
        // Boot, so that the runtime finds this leftover when it starts.
        var gone = ZorezOruziTastemakerApi.Assignment($"{Guid.NewGuid()}");
        new TastemakerJournal(Uid, "Production").Save(new()
        {
            pending = new()
            {
                kind = "complete", path = gone + "/complete", key = $"{Guid.NewGuid()}",
                assignment_id = gone.Split('/')[^1], body = new() { ["action"] = "pass" }
            }
        });
        ZorezOruziTastemakerRuntime.Boot();
        // The leftover must neither hold up a new invitation nor be sent.
        Assert.True(Until(() => ZorezOruziTastemakerRuntime.HasPreparedPersistentEvent));
        Assert.Empty(Server.Received($"POST {Root}/assignments/{{id}}/complete"));
    }

    [Fact]
    public void A_card_closes_also_when_its_dismissal_is_refused()
    {
        var shown = Invite();
        // The server's refusal must not trap the player in the dialog.
        using (Server.Fail($"POST {Root}/assignments/{{id}}/dismiss", 409))
        {
            shown.CloseCommand.Execute();
            Assert.True(Until(() => XamlManager.MainViewModel!.ActiveDialog is null), shown.Message);
        }
    }

    [Fact]
    public void What_is_refused_for_good_is_not_asked_each_second()
    {
        const string sessions = $"POST {Root}/assignments/{{id}}/play-sessions";
        using var refusal = Server.Fail(sessions, 403);
        ZorezOruziTastemakerRuntime.Boot();
        Assert.True(Until(() => Server.Received(sessions).Count > 0));
        // The condition is never true, so this just lets 600 steps of 0.05 pass, 30 seconds of
        // game time, in which a refused request would show up again if it were repeated.
        Loop.RunUntil(() => false, step: 0.05, sleep: 1, frames: 600);
        Assert.Single(Server.Received(sessions));
    }

    [Fact]
    public void Only_ordinary_cards_give_way_and_not_every_week()
    {
        // With 8 as the first number, 20 gives a chance of 1 percent and 21 gives 30: the full
        // chance returns at a distance of 13, not 12. NeverShown has the full chance at once.
        Assert.Equal((30, 1, 30), (TastemakerEventScheduling.ChancePercent(TastemakerEventScheduling.NeverShown, 5),
            TastemakerEventScheduling.ChancePercent(8, 20), TastemakerEventScheduling.ChancePercent(8, 21)));
        // A null reason means that the card may give way. Flag names are compared with their case,
        // so "isTouring" is accepted and "IsTouring" counts as unknown. A flag nested under "any"
        // and a text that is not JSON protect the card too.
        foreach (var (reason, change) in new (string?, Action<GameEvent>)[]
        {
            (null, _ => { }),
            (null, rain => rain.Requirements = """[{"activeFlags": ["isTouring"]}, {"cashMin": 5}]"""),
            ("guaranteed-event", rain => rain.TriggerPercentage = 100),
            ("tagged-event", rain => rain.SpecialTag = "legendary"),
            ("story-event-pack", rain => rain.EventPack = "My Career Pack"),
            ("story-or-unknown-flag:IsTouring", rain => rain.Requirements = """[{"activeFlags": ["IsTouring"]}]"""),
            ("invalid-flag-requirement", rain => rain.Requirements = """[{"any": {"dontLaunchIfFlagActive": "isTouring"}}]"""),
            ("invalid-requirements", rain => rain.Requirements = "none"),
        })
        {
            // Every row needs a card of its own, since a change kept from an earlier row, such as
            // the chance of 100, could decide the reason of the next.
            var changed = TestCareer.Stored(card);
            change(changed);
            Assert.Equal(reason, TastemakerEventScheduling.ProtectionReason(changed, false));
        }
    }

    [Fact]
    public void Cosigns_stay_until_the_player_has_seen_them()
    {
        var artist = $"{Guid.NewGuid()}";
        var track = new ZorezOruziTrack
        {
            track_id = $"{Guid.NewGuid()}", recording_version_id = $"{Guid.NewGuid()}", title = "Rooftops",
            playback_available = true, artist = new() { artist_id = artist, display_name = "Ana" }
        };
        for (var i = 0; i < 30; i++)
            Listeners.Commend(track, $"Listener {i}");
        ZorezOruziActivityNavigation? opened = null;
        using var inbox = new ZorezOruziTastemakerInboxViewModel();
        // The journal's name includes the artist, which keeps inbox entries apart from the
        // listener's own journal of the same account.
        inbox.Configure(new ZorezOruziTastemakerApi(Uid, () => true),
            new TastemakerJournal(Uid, "Production|creator:" + artist), artist, Career, () => true, place => opened = place);
        Assert.True(Follow(() => inbox.Rows.Count == 30), inbox.Message);
        // The newest co-sign comes first, so the last of the 30 listeners is in row 0.
        Assert.Equal(("Rooftops", "1 verified co-signs · 1 new likes · 0 comments", "Listener 29"),
            (inbox.Rows[0].Title, inbox.Rows[0].Text, inbox.Rows[0].Actors));
        inbox.Rows[0].OpenCommand.Execute();
        Assert.Equal(track.track_id, opened?.track_id);

        Follow(() => inbox.Rows[0].AcknowledgeCommand.CanExecute(null));
        // The refused acknowledgement stays pending, and until it is retried another row cannot be
        // acknowledged. Afterwards one row is gone and all requests carry one key.
        using (Server.Fail($"POST {Root}/inbox/{{id}}/ack", 503, times: 1))
            inbox.Rows[0].AcknowledgeCommand.Execute();
        Assert.True(Follow(() => inbox.RetryAcknowledgementCommand.CanExecute(null)));
        inbox.Rows[1].AcknowledgeCommand.Execute();
        Assert.StartsWith("Retry the earlier", inbox.Message);
        inbox.RetryAcknowledgementCommand.Execute();
        Assert.True(Follow(() => inbox.Rows.Count == 29));
        Assert.Equal(29, Listeners.Inbox.Count);
        Assert.Single(Server.Received($"POST {Root}/inbox/{{id}}/ack").Select(request => request.Header("Idempotency-Key")).Distinct());

        // Nothing else drives this inbox, so it is ticked before each look at the condition.
        bool Follow(Func<bool> done) => Loop.RunUntil(() =>
        {
            inbox.Tick();
            return done();
        }, step: 0.2, sleep: 1, frames: 3000);
    }

    [Fact]
    public void A_comment_carries_a_chosen_phrase_or_the_players_own_words()
    {
        // The game prepares none of its own meanwhile.
        GameManager.isGameActive = false;
        using var player = new Sound();
        var api = new ZorezOruziTastemakerApi(Uid, () => true);
        using var invitation = new ZorezOruziTastemakerViewModel(api, player, () => true,
            environment => new TastemakerJournal(Uid, environment), _ => { }, done => done($"{Guid.NewGuid()}"));
        invitation.Open(TastemakerAssignment.DropACosign);
        Assert.True(Tick(() => invitation.ChoiceUnlocked), invitation.Message);
        // Without an author the invitation asks for enrollment, and the draft can be edited once
        // that is done.
        invitation.SetAuthor(null);
        Assert.True(Tick(() => invitation.EnrollCommand.CanExecute(null)));
        invitation.EnrollCommand.Execute();
        Assert.True(Tick(() => !invitation.NeedsEnrollment && invitation.CanEdit));
        // Blanks and line breaks alone do not make a comment.
        invitation.Draft = " \r\n ";
        Assert.False(invitation.CanComment);
        invitation.Draft = "What a voice";
        Assert.Equal(3, invitation.Reactions.Count);
        // Choosing a phrase replaces the player's own words: the draft is emptied, and the request
        // carries the reaction's ID and locale with no "text" field.
        invitation.Reactions[0].Command.Execute();
        Assert.Equal(("", "Selected: That hook!"), (invitation.Draft, invitation.ReactionLabel));
        Assert.True(Tick(() => invitation.CommentCommand.CanExecute(null)));
        invitation.CommentCommand.Execute();
        Assert.True(Tick(() => Server.Received($"POST {Root}/assignments/{{id}}/complete").Count == 1));
        var body = Server.Received($"POST {Root}/assignments/{{id}}/complete")[0].Body;
        Assert.Equal(("hook", "en", false), ($"{body["reaction_id"]}", $"{body["locale"]}", body.ContainsKey("text")));

        bool Tick(Func<bool> done) => Loop.RunUntil(() =>
        {
            // The player moves first, so that the invitation sees the new position in the same
            // step. Both use 0.2 seconds to keep pace with the loop.
            player.Advance(0.2);
            invitation.Tick();
            return done();
        }, step: 0.2, sleep: 1, frames: 2000);
    }

    private ZorezOruziTastemakerViewModel Invite()
    {
        // The runtime may already be running, as in the restart test, so a second Boot must do no
        // harm.
        ZorezOruziTastemakerRuntime.Boot();
        Assert.True(Until(() => ZorezOruziTastemakerRuntime.HasPreparedPersistentEvent));
        Assert.True(ZorezOruziTastemakerRuntime.TryReservePersistentEvent(card, null, out var marker));
        Assert.True(GameEventsManager.PlayEvent(marker, null));
        return Assert.IsType<ZorezOruziTastemakerViewModel>(XamlManager.MainViewModel!.ActiveDialog);
    }

    private static bool Until(Func<bool> done, int sleep = 1) => Loop.RunUntil(done, step: 0.05, sleep: sleep, frames: 5000);

    /// <summary>A preview that plays without sound.</summary>
    private sealed class Sound : ITastemakerPlayer, IDisposable
    {
        /// <summary>
        /// The assignment played last, or null before the first Play and after Stop. Ready depends
        /// on it.
        /// </summary>
        private TastemakerAssignment? heard;

        public bool Playing { get; private set; }
        public bool Ready => heard is not null;
        public double Position { get; private set; }
        public bool Prepared => true;

        /// <summary>
        /// Answers at once, within the call, so callers must cope with a callback that runs before
        /// Prepare returns.
        /// </summary>
        public void Prepare(TastemakerAssignment assignment, TastemakerSession session, Action<bool> done) => done(true);

        public void Play(TastemakerAssignment assignment, TastemakerSession session, Action<bool> done)
        {
            // Only a different assignment starts at the beginning of its preview; the same one
            // goes on where it was paused. The comparison has to come before heard is replaced.
            // After Stop, heard is null, so the next Play starts over.
            if (heard != assignment)
                Position = assignment.preview!.start_seconds;
            (heard, Playing) = (assignment, true);
            done(true);
        }

        public void Advance(double seconds)
        {
            // The position stops at the end of the preview: with an end of 30, a step of 0.2 from
            // 29.9 gives 30. Playing stays true there. It is set only together with heard, so
            // heard is not null here.
            if (Playing)
                Position = Math.Min(heard!.preview!.end_seconds, Position + seconds);
        }

        public void Pause() => Playing = false;
        public void Seek(double seconds) => Position = seconds;
        public void Stop() => (heard, Playing) = (null, false);
        public void Dispose() => Stop();
    }
}
