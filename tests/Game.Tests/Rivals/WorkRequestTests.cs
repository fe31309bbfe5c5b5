/*
 * Tests how songwriting and producing jobs for other acts are offered, answered, paid and later
 * reviewed. A test gives the player a trade with Become, lets requests arrive through PassWeeks or
 * creates one directly, reads the open ones with Requests and replies with Answer. A request is a
 * row in Invites with its details as JSON, open as long as PlayerResponse is NULL. Accepting may
 * store a song, which a review can later turn into popularity. Tests that wait for requests depend
 * on chance, so they check ranges over many weeks.
 */
namespace KEL.Tests;

public sealed class WorkRequestTests : IDisposable
{
    private readonly TestGame game = new();

    public WorkRequestTests() => game.Create(1, "Ana", "O'Hara");

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Changes career through the outcome system, by a flag made of a prefix and the trade without
    /// its spaces: "Producer" gives "careerTransitionProducer".
    /// </summary>
    private static void Become(string career) => OutcomesManager.ApplyEffect(new EffectData
    {
        effectType = "newFlag", textValue = "careerTransition" + career.Replace(" ", ""), outcomeContext = new Outcome()
    });

    /// <summary>
    /// Unanswered requests, oldest first. Callers rely on that order when they take requests by
    /// index, and an answered one is gone from the next call.
    /// </summary>
    private static List<WorkRequestData> Requests() =>
        TestGame.Save.Query<int>("SELECT rowid FROM Invites WHERE InviteType = 'Work Request' AND PlayerResponse IS NULL ORDER BY rowid")
            .ConvertAll(id => WorkRequestManager.LoadWorkRequestFromInvite(id)!);

    /// <summary>
    /// Runs only the step for work requests at the end of a week, not a whole turn, so a hundred
    /// weeks are cheap.
    /// </summary>
    private static void PassWeeks(int weeks)
    {
        for (var week = 0; week < weeks; week++)
            WorkRequestManager.RunEndOfWeekWorkRequests();
    }

    /// <summary>Opens a request's card and answers it.</summary>
    private static void Answer(WorkRequestData request, int option, int successChance = 100)
    {
        // Fixes the outcome beforehand: 100 always succeeds, 0 always fails. It has to be written
        // before the card is opened.
        TestGame.Save.Execute("UPDATE Invites SET String2 = json_set(String2, '$.SuccessChance', ?) WHERE rowid = ?", successChance, request.InviteRowId);
        Invitations.Pending().Find(card => card.InviteType == "Work Request" && card.RowId == request.InviteRowId)!.Open();
        Loop.Tick(0.1);
        // Option 0 accepts and option 1 declines.
        OutcomesManager.HandlePlayerChoice(option);
        // Clears the dialog so that it isn't still there when the next request is answered.
        XamlManager.MainViewModel!.ActiveDialog = null;
    }

    private static int Count(string rows) => TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM " + rows);

    /// <summary>
    /// An unknown act of talent 100 is Elite as well, but pays 24,000 where a famous one pays
    /// 79,000. Talent makes the job harder: within the Elite tier, going from 90 to 100 lowers the
    /// chance from 52 to 48.
    /// </summary>
    [Theory]
    [InlineData(10, 20, 5, 5, 50, WorkRequestTier.Standard, 12_500, 80)]
    [InlineData(75, 75, 75, 75, 90, WorkRequestTier.Elite, 79_000, 52)]
    [InlineData(0, 0, 0, 0, 100, WorkRequestTier.Elite, 24_000, 48)]
    public void Famous_acts_pay_more_and_ask_for_more(float local, float usa, float uk, float europe, int talent, WorkRequestTier tier, int fee, int chance)
    {
        var act = new Bands { LocalPop = local, USAPop = usa, UKPop = uk, EUPop = europe, talent = talent };
        Assert.Equal((tier, fee, chance), (WorkRequestManager.DetermineRequestTier(act),
            WorkRequestManager.CalculateFee(act, tier, isProducer: false), WorkRequestManager.CalculateSuccessChance(60, talent, tier)));
    }

    /// <summary>
    /// Score, best place and whether it is a single. With a score of 80, place 10 gives 7 and place
    /// 41 gives 6. A score of 50 without a place, written as peak 0, changes nothing.
    /// </summary>
    [Theory]
    [InlineData(80, 10, true, 7)]
    [InlineData(80, 41, true, 6)]
    [InlineData(95, 3, false, 4.5)]
    [InlineData(100, 1, true, 8)]
    [InlineData(50, 0, true, 0)]
    public void A_review_counts_the_press_and_a_singles_place(int score, int peak, bool isSingle, float delta) =>
        Assert.Equal(delta, WorkRequestManager.CalculatePopularityDelta(score, peak, isSingle), 0.001f);

    [Fact]
    public void Only_who_works_for_others_is_asked_and_by_acts_of_their_own_size()
    {
        // Without a trade that works for others, nobody asks, however long one waits.
        PassWeeks(50);
        Assert.Empty(Requests());

        Become("Producer");
        PassWeeks(100);
        var requests = Requests();
        // Arrival is random, so a hundred weeks are held to a range instead of a number.
        Assert.InRange(requests.Count, 10, 45);
        Assert.All(requests,
            request => Assert.True(request is { IsProducerRequest: true, Tier: WorkRequestTier.Standard, IsTeamRequest: false, Fee: >= 7_000 }));
        // All three ways of entering a song have to turn up among the requests.
        Assert.Equal(3, requests.DistinctBy(request => request.InputMode).Count());
        // Holds both ways: a request that asks for no input brings its title along, and one that
        // asks for input has none yet.
        Assert.All(requests, request => Assert.Equal(request.InputMode == WorkRequestInputMode.None, request.SongTitle != ""));

        // Who begins a week without having seen them finds them again afterwards; the second silence is an answer.
        UIMaster.HomeUI();
        TurnTests.Play("Relax", 7);
        Assert.Equal(0, Count("Invites WHERE InviteType = 'Work Request' AND PlayerResponse = 'No Response'"));
        // The first week that passes in silence only leads to this warning; the second closes the
        // request as "No Response".
        Assert.EndsWith(": this is the last week to answer", WorkRequestManager.Call());
        TurnTests.Play("Relax", 7);
        Assert.Equal(requests.Count, Count("Invites WHERE InviteType = 'Work Request' AND PlayerResponse = 'No Response'"));
        Assert.Empty(game.Errors);
    }

    /// <summary>Until somebody asks there is little to live on.</summary>
    [Fact]
    public void The_first_request_comes_soon_and_the_others_when_they_like()
    {
        // The trade alone isn't enough for the test: each round also empties Invites, so that it
        // looks as if nobody had ever asked.
        Become("Songwriter");
        GameManager.weekTotal = 6;
        // ToList matters: the query changes the database as it runs, and without it each of the
        // two checks below would play the twelve rounds again.
        var weeks = Enumerable.Range(0, 12).Select(_ =>
        {
            TestGame.Save.Execute("DELETE FROM Invites");
            PassWeeks(1);
            var first = Requests().Count;
            PassWeeks(1);
            return (First: first, Second: Requests().Count - first);
        }).ToList();
        Assert.All(weeks, week => Assert.Equal(1, week.First));
        // The second week is left to chance; a request in nearly each of the twelve would mean
        // that the rule for the first applies there, too.
        Assert.InRange(weeks.Sum(week => week.Second), 0, 9);
    }

    [Fact]
    public void A_known_writer_is_invited_into_a_team_which_then_asks_again()
    {
        Become("Songwriter");
        // Team invitations need some standing, so the level is raised before the weeks pass.
        SongwriterLevelsManager.instance.LevelValue = 3;
        PassWeeks(60);
        var invitation = Requests().Find(request => request.IsTeamInvitation)!;
        Assert.Equal(invitation.RequesterName + " Songwriting Team", invitation.TeamName);
        Answer(invitation, option: 0);
        var team = TestGame.Save.ExecuteScalar<int>(
            "SELECT TeamID FROM PlayerTeams WHERE IsActive = 1 AND InviteBonus = 10 AND RequesterName = ?", invitation.RequesterName);
        // Accepting creates the team and sets the statistic for having joined one as a writer.
        Assert.True(Count("Teams") == 1 && PlayerStatsService.GetInt("songwriter.hasPlayedJoinedTeamAsWriter", 0) == 1);

        PassWeeks(60);
        var asked = Requests().FindAll(request => request.TeamId == team);
        Assert.NotEmpty(asked);
        // What a team asks for comes in the name of whoever invited the player into it.
        Assert.All(asked, request => Assert.Equal(invitation.RequesterName, request.RequesterName));
        // A job for the team must not create it a second time or add a second membership.
        Answer(asked[0], option: 0);
        Assert.Equal((1, 1), (Count("Teams"), Count("PlayerTeams")));

        // Three teams want to have a star.
        SongwriterLevelsManager.instance.LevelValue = 8;
        var joined = new List<string?> { invitation.RequesterName };
        // Ends when three different requesters have been joined. If a hundred weeks bring no new
        // invitation, next is null and Answer throws, so the loop can't go on for ever.
        while (joined.Count < 3)
        {
            PassWeeks(100);
            // Skips requesters already joined, since older invitations of theirs may still be
            // open.
            var next = Requests().FindLast(request => request.IsTeamInvitation && !joined.Contains(request.RequesterName))!;
            Answer(next, option: 0);
            joined.Add(next.RequesterName);
        }
        // Leftover invitations would hide whether new ones still come now that three teams are
        // reached.
        TestGame.Save.Execute("DELETE FROM Invites");
        PassWeeks(100);
        Assert.Equal((3, false), (Count("PlayerTeams WHERE IsActive = 1"), Requests().Exists(request => request.IsTeamInvitation)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Declining_costs_nothing_and_a_failed_song_stays_in_the_drawer()
    {
        Become("Songwriter");
        Assert.True(WorkRequestManager.DebugForceWorkRequestInvite()
            && WorkRequestManager.DebugForceWorkRequestInvite() && WorkRequestManager.DebugForceWorkRequestInvite());
        // Taken before any answer, so that money and songs can be compared afterwards.
        var (requests, cash, songs) = (Requests(), Attributes.money, Count("Songs"));
        Answer(requests[0], option: 1);
        Assert.Equal((cash, songs), (Attributes.money, Count("Songs")));

        Answer(requests[1], option: 0, successChance: 0);
        // Even a failed job pays its fee and stores the song, but as a demo it gets no review.
        Assert.Equal((cash + requests[1].Fee, songs + 1, 0), (Attributes.money, Count("Songs"), Count("WorkRequestPerformanceReviews")));
        // The act holds the failure against the player, who had no dealings with it before in this
        // test.
        Assert.True(PlayerActions.getRelationship(requests[1].RequesterName!) < 0);
        Assert.Equal("demo", TestGame.Save.ExecuteScalar<string>("SELECT PlayerResponse FROM Invites WHERE rowid = ?", requests[1].InviteRowId));

        // An act that is gone pays nobody.
        TestGame.Save.Execute("DELETE FROM bands WHERE name = ?", requests[2].RequesterName);
        // The first two requests are answered, so index 0 is the third. Opening it must neither
        // set a current request nor leave it open.
        Invitations.Pending()[0].Open();
        Assert.Null(WorkRequestManager.currentRequest);
        Assert.Empty(Requests());
        Assert.Empty(game.Errors);
    }

    /// <summary>After a crash between the two the request could be answered again, and paid again.</summary>
    [Fact]
    public void A_fee_is_never_saved_without_the_answer()
    {
        Become("Producer");
        Assert.True(WorkRequestManager.DebugForceWorkRequestInvite());
        var (request, cash) = (Requests()[0], Attributes.money);
        var saved = new List<(bool IsPaid, bool IsAnswered)>();
        // Notes at each save whether the fee and the answer are there. The handler has to be
        // attached before the answer is given.
        TestGame.Save.Saving += () => saved.Add((Attributes.money > cash,
            Count($"Invites WHERE rowid = {request.InviteRowId} AND PlayerResponse IS NOT NULL") > 0));
        Answer(request, option: 0);
        // At least one save must hold both; otherwise the comparison below could pass without a
        // payment ever having been saved.
        Assert.Contains((true, true), saved);
        Assert.All(saved, save => Assert.Equal(save.IsPaid, save.IsAnswered));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_radio_plays_a_single_of_an_act_with_a_label()
    {
        Become("Producer");
        var act = TestGame.Save.QueryFirstRecord<Bands>("SELECT * FROM bands WHERE performer = 1 AND company = 'Centre Records' LIMIT 1")!;
        // Built by hand instead of forced, so that title, act and kind of release are known.
        WorkRequestManager.CreateWorkRequestInvite(new WorkRequestData
        {
            RequesterName = act.name, RequesterGenre = act.genre, SongTitle = "The Last Bus",
            IsProducerRequest = true, SuccessReleaseType = "single", FailureReleaseType = "demo"
        });
        Answer(Requests()[0], option: 0);
        var song = new CatalogSongItemViewModel(TestGame.Save.QueryFirstRecord<Songs>("SELECT * FROM Songs WHERE Song = 'The Last Bus'")!, "", "");
        Assert.Equal((act.name, Credits.You), (song.Songwriter, song.Producer));
        ProducerLevelsManager.instance.CurrentLevel = ProducerLevelsManager.Level.UndergroundProducer;
        // The sprite number tells whether the requirement is met: 1 before the release, 0 after
        // it.
        const string airplay = "Produce a song that got radio airplay <sprite index=";
        Assert.Contains(airplay + 1, ProducerLevelsManager.instance.GetNextLevelRequirements());

        Releases.ReleaseRival(TestGame.Save.QueryFirstRecord<Discs>("SELECT * FROM Discs WHERE Title = 'The Last Bus' AND Artist = ?", act.name)!);
        Assert.Contains(airplay + 0, ProducerLevelsManager.instance.GetNextLevelRequirements());

        // A hit is its writer's first of all, but its producer becomes known for it, too.
        TestGame.Save.Execute("UPDATE bandmembers SET SongwriterUSAPop = 10, ProducerUSAPop = 48; UPDATE Discs SET Wks = 2, ChartPeakGlobal = 1, ReviewUSA = 50 WHERE Title = 'The Last Bus'");
        WorkRequestManager.ProcessPendingWorkRequestReviews();
        // The producer's share lifts 48 to 49, which the news reports as +1%.
        Assert.Equal(49, Attributes.CareerPopularity("Producer", "USA"));
        Assert.Contains(TurnNews.List, news => news.Text.EndsWith("Producer popularity +1%."));
        Assert.Empty(game.Errors);
    }

    /// <summary>For its songwriter, also where the player produced it.</summary>
    [Theory]
    [InlineData("Songwriter")]
    [InlineData("Producer")]
    public void An_album_track_counts_four_weeks_after_the_album(string trade)
    {
        // An act with nothing in the queue, so that the updates below touch this song alone.
        var act = TestGame.Save.QueryFirstRecord<Bands>(
            "SELECT * FROM bands WHERE performer = 1 AND name NOT IN (SELECT Band FROM PendingNPCSongsQueue) LIMIT 1")!;
        WorkRequestManager.CreateWorkRequestInvite(new WorkRequestData
        {
            RequesterName = act.name, RequesterGenre = act.genre, SongTitle = "The Last Bus",
            IsProducerRequest = trade == "Producer", SuccessReleaseType = "album_track", FailureReleaseType = "demo"
        });
        Answer(Requests()[0], option: 0);
        // The song passes through two queues, first as a song and then as part of a disc. Each is
        // dated back before a pass, as otherwise the wait would not be over.
        TestGame.Save.Execute("UPDATE PendingNPCSongsQueue SET QueuedYear = 0 WHERE Band = ?", act.name);
        Releases.ProcessPendingNPCAlbums();
        TestGame.Save.Execute("UPDATE PendingNPCDiscsQueue SET QueuedYear = QueuedYear - 1 WHERE Band = ?", act.name);
        Releases.ProcessPendingNPCAlbums();

        var disc = TestGame.Save.ExecuteScalar<int>("SELECT DiscID FROM songsdiscsNPCs JOIN Songs USING (SongID) WHERE Song = 'The Last Bus'");
        // Sets the album's age, runs the reviews and reads the popularity in JP, though reviews
        // are written for USA and UK only.
        float FameAfter(int weeks)
        {
            TestGame.Save.Execute("UPDATE Discs SET Wks = ?, ReviewUSA = 90, ReviewUK = 90 WHERE DiscID = ?", weeks, disc);
            WorkRequestManager.ProcessPendingWorkRequestReviews();
            return Attributes.CareerPopularity("Songwriter", "JP");
        }
        // Both are kept because the rise is shared: if the songwriter gains 2, a producer gets
        // 0.15 of it, 0.3, and a player who only wrote the song gets none as a producer.
        var (before, producer) = (Attributes.CareerPopularity("Songwriter", "JP"), Attributes.CareerPopularity("Producer", "JP"));
        Assert.Equal(before, FameAfter(3));
        var known = FameAfter(4);
        Assert.InRange(known, before + 0.1f, before + 5);
        // Less of it reaches whoever sat at the desk.
        Assert.Equal(trade == "Producer" ? (known - before) * 0.15f : 0, Attributes.CareerPopularity("Producer", "JP") - producer, 0.01f);
        // A further week adds nothing, as an album is counted once.
        Assert.Equal(known, FameAfter(5));
        Assert.Empty(game.Errors);
    }
}
