/*
 * Pins down the rules of the halftime show one by one: chances of being invited, bookings, set
 * list, guests, radio silence and streaming effects. Tests call the manager directly on a new
 * TestCareer instead of playing through weeks, and write the rows they need with SQL. Those about
 * preparing a show first call EnsurePreparationForHeadlinerInvite and then use the PreparationID
 * of the active preparation for each further step. Week and level are static state, so a test sets
 * those it depends on.
 */
using Big = KEL.DavevErizezuvFootballGameManager;

namespace KEL.Tests;

public sealed class HalftimeRuleTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>
    /// Gives each region the same popularity and sets the league standing, so that formulas start
    /// from known figures.
    /// </summary>
    private static void Know(int popularity, int league = 0)
    {
        TestCareer.Save.Execute($"UPDATE bandmembers SET {Market.Each(r => $"{r}Pop = {popularity}")}");
        PlayerStatsService.SetStat("davevErizezuvFootballGame.nplRelationship", league);
    }

    [Fact]
    public void A_result_is_told_in_names_and_figures()
    {
        var card = new DavevErizezuvResultViewModel(new()
        {
            HypeGain = 7, NplRelationshipGain = -2, StreamsText = "+40% streams for 6 weeks", ReceptionScore = 7,
            ScoreBreakdownText = "Setlist 66/100 - New music (0 hits) | Guests none (-7) | Cross-genre"
        });
        // A gain that was not set still gets its line, as "+0" in a quiet tone. The streams text
        // is split after its first word: "+40%" is the value and the rest the name.
        Assert.Equal([("hype", "+7", Tone.Good), ("USA pop", "+0", Tone.Quiet), ("NPL", "-2", Tone.Bad), ("streams for 6 weeks", "+40%", Tone.Good)],
            card.EffectItems.Select(line => (line.Name, line.Value, line.Foreground)));
        // Parts are divided by " | ". In "Setlist 66/100 - New music (0 hits)" the text after the
        // dash becomes the note, in "Guests none (-7)" the bracket does, and "Cross-genre" has a
        // name only.
        Assert.Equal([("Reception", "7/100", ""), ("Setlist", "66/100", "New music (0 hits)"), ("Guests", "none", "(-7)"), ("Cross-genre", "", "")],
            card.ScoreItems.Select(line => (line.Name, line.Value, line.Note)));
    }

    [Theory]
    [InlineData("Accept", 20), InlineData("Professional", 10)]
    public void Whoever_keeps_it_professional_risks_half(string response, int risk)
    {
        Know(0);
        // The row id must match the InviteRowId below, since the show looks up there how the
        // player answered. "Professional" brings the risk from 20 down to 10.
        TestCareer.Save.Execute("INSERT INTO Invites (rowid, PlayerResponse) VALUES (7, ?)", response);
        Assert.Equal(risk, Big.ResolveGuestPerformerShow(new() { HistoryID = 1, InviteRowId = 7 })!.ControversyRisk);
    }

    [Theory]
    [InlineData(1, "2024-02-11", "liberty-hawks 11-6, canyon-kings 15-2")]
    [InlineData(2, "2025-02-09", "desert-valley-rattlers 11-6, liberty-hawks 11-6")]
    [InlineData(3, "2026-02-08", "metro-sharks 15-2, bayfront-comets 13-4")]
    public void Every_career_sees_the_same_title_games(int year, string date, string teams)
    {
        // The second call must change nothing: the champion below still has one title, and the
        // news holds one final and one matchup.
        Big.SimulateNplGameIfDue(year);
        Big.SimulateNplGameIfDue(year);
        var game = Big.GetNplGamePreview(year)!;
        // Date, teams and records follow from the year alone. Year 3 comes out as listed although
        // years 1 and 2 were not simulated in this career.
        Assert.Equal((date, 6, 7), (game.EventDateIso, game.GameWeek, game.GameDay));
        Assert.Equal(teams,
            $"{game.AwayTeam!.TeamKey} {game.AwaySeasonWins}-{game.AwaySeasonLosses}, {game.HomeTeam!.TeamKey} {game.HomeSeasonWins}-{game.HomeSeasonLosses}");
        Assert.NotEqual(game.AwayScore, game.HomeScore);
        var champion = Assert.Single(Big.GetNplChampionHistory(5));
        Assert.Equal((1, 1), (champion.WinnerTeam!.Championships, champion.LoserTeam!.TitleGameLosses));
        Assert.Equal(["Final", "Matchup"], Big.GetNplNewsItems(year, 50).Select(item => item.NewsType));
    }

    [Fact]
    public void A_controversy_costs_applause()
    {
        var show = new ShowScore { Setlist = 80, Popularity = 60 };
        // Both calls score the same show, so the 18 points are the price of the controversy alone.
        Assert.Equal(18, show.Reception(isControversy: false) - show.Reception(isControversy: true));
    }

    [Theory]
    [InlineData(0, 8), InlineData(10, 20), InlineData(35, 51), InlineData(50, 69), InlineData(74, 99), InlineData(75, 100)]
    public void The_better_the_standing_the_surer_the_seat(int score, int chance) => Assert.Equal(chance, Big.CalculateAttendeeInviteChance(score));

    [Theory]
    [InlineData(50, 0, 0, false, 15)]
    [InlineData(60, 50, 80, true, 72)]
    [InlineData(100, 100, 100, true, 90)]
    public void A_guest_needs_friends(int popularity, int league, int relationship, bool same, int chance) =>
        Assert.Equal(chance, Big.CalculateGuestPerformerInviteChance(new()
        {
            Popularity = popularity, NplRelationship = league, NpcRelationship = relationship, SameGenre = same
        }));

    [Theory]
    [InlineData(80, 80, 2, 1, 95, 67)]
    [InlineData(59, 69, 0, 0, 50, 0)]
    [InlineData(60, 0, 0, 0, 33, 1)]
    [InlineData(100, 100, 3, 2, 100, 80)]
    public void A_headliner_needs_fame(int popularity, int league, int attended, int guested, int score, int chance) =>
        Assert.Equal(chance, Big.CalculateHeadlinerInviteChance(new()
        {
            Popularity = popularity, NplRelationship = league, PreviousAttendedInvites = attended, PreviousSelectedGuestInvites = guested, Score = score
        }));

    [Theory]
    [InlineData(7, 9, false), InlineData(7, 10, true), InlineData(8, 4, false), InlineData(8, 5, true)]
    public void Headliners_have_come_a_long_way(int level, int years, bool isEligible)
    {
        LevelsManager.LevelValue = level;
        AchievementManager.playerStats.YearsAsMusician = years;
        Assert.Equal(isEligible, Big.GetHeadlinerCareerEligibility());
    }

    [Fact]
    public void One_role_a_year_and_the_highest_counts()
    {
        var score = Big.CalculateAttendeeInviteScore();
        Big.CreateInvite(Big.FindInviteSeed("red-carpet"), score);
        Assert.True(Big.HandleInviteResponse("Accept"));
        // The higher role pushes out the accepted seat. The lower invitation created after it is
        // dropped, so the history keeps two rows and only one invite waits for an answer.
        Big.CreateInvite(Big.FindHeadlinerInviteSeed(null), Big.CalculateHeadlinerInviteScore(), Big.HeadlinerInviteType);
        Big.CreateInvite(Big.FindInviteSeed("red-carpet"), score);
        Assert.Equal(["Attendee Superseded", "Headliner Pending"],
            Big.GetPerformanceHistory(9).OrderBy(row => row.HistoryID).Select(row => $"{row.Role} {row.ResponseStatus}"));
        Assert.Equal(1, TestCareer.Read<int>("SELECT COUNT(*) FROM Invites WHERE PlayerResponse IS NULL"));

        // Answers are matched loosely: "ACCEPTED" counts like "Accept".
        Assert.True(Big.HandleInviteResponse("ACCEPTED"));
        Assert.True(Big.HasPlayerHeadlinerBookingForYear(1));
        // One calendar entry is left, so the superseded seat has lost its own.
        Assert.Equal(1, TestCareer.Read<int>("SELECT COUNT(*) FROM CalendarEvents WHERE EventType = 'DavevErizezuvFootballGame'"));
        // With nothing left to answer the call returns false. A booking alone is no legacy yet
        // either.
        Assert.False(Big.HandleInviteResponse("Accept"));
        Assert.Equal("No Derid Odudazer history yet", Big.GetLegacySummary().LegacyLabel);
    }

    [Fact]
    public void Who_is_away_until_the_show_is_asked_for_songs_before()
    {
        (GameManager.currentState, GameManager.week, GameManager.day) = (GameManager.State.Loading, 6, 2);
        Big.CreateInvite(Big.FindHeadlinerInviteSeed(null), Big.CalculateHeadlinerInviteScore(), Big.HeadlinerInviteType);
        // Removes news of the invitation itself, so that only the request for songs is counted
        // from here on.
        TurnNews.List.Clear();
        Assert.True(Big.HandleInviteResponse("Accept"));
        Assert.True(IsAsked());
        // The set list is still empty, so the player is asked again. One song is enough to end
        // that.
        Invitations.AskInTime();
        Assert.True(IsAsked());
        var song = TestCareer.RecordedSong("Tide");
        Big.TogglePreparationSetlistSong(Big.GetActiveHeadlinerPreparation()!.PreparationID, song);
        Invitations.AskInTime();
        Assert.False(IsAsked());
        // Selling the only song empties the set list, and the request returns.
        SongSale.HandOver(song, "The Quiet Ones");
        Invitations.AskInTime();
        Assert.True(IsAsked());

        // Takes the request out while counting it, so the next check sees only a new one. More
        // than one at a time would also fail.
        static bool IsAsked() => TurnNews.List.RemoveAll(news => news.Kind == Invitations.NewsKind && news.Title == InviteCards.PreparationType) == 1;
    }

    [Fact]
    public void Nobody_headlines_again_within_three_years_while_others_can()
    {
        // Gives six popular performers a released record, so there are others to choose from while
        // recent headliners rest.
        TestCareer.Save.Execute("INSERT INTO Discs (Artist, Title, DiscFormat, Released) SELECT name, 'Record', 'Single', 1 FROM bands WHERE performer = true ORDER BY USAPop DESC LIMIT 6");
        for (var year = 1; year <= 8; year++)
            Big.EnsureAnnualNpcLineupIfPlayerNotHeadliner(year);
        var names = TestCareer.Save.Query<string>("SELECT HeadlinerName FROM DavevErizezuvFootballGameLineups ORDER BY GameYear");
        Assert.Equal(8, names.Count);
        // Compares each name with the three after it; near the end of the list fewer are left to
        // compare.
        for (var i = 0; i < names.Count; i++)
            Assert.DoesNotContain(names[i], names.Skip(i + 1).Take(3));
    }

    [Fact]
    public void A_setlist_keeps_its_order_and_its_limit()
    {
        Big.EnsurePreparationForHeadlinerInvite(4, null, null, false);
        var show = Big.GetActiveHeadlinerPreparation()!.PreparationID;
        var songs = Enumerable.Range(1, 9).Select(i => TestCareer.RecordedSong("Song " + i, 100)).ToList();
        // The set holds eight songs, so the ninth is refused with false.
        Assert.Equal([.. Enumerable.Repeat(true, 8), false], songs.Select(song => Big.TogglePreparationSetlistSong(show, song)));
        Assert.Equal((92, "Stadium ready", "New-music showcase"), (Big.GetPreparationSetlistScore(show).QualityScore,
            Big.GetPreparationSetlistScore(show).ReadinessLabel, Big.GetPreparationSetlistScore(show).StanceLabel));

        Assert.True(Big.TogglePreparationSetlistSong(show, songs[0]));
        // Song 2 became the opener when song 1 was taken out, so it can't move further forward.
        Assert.False(Big.MovePreparationSetlistSong(show, songs[1], -1));
        // A move swaps two places and doesn't shift the songs between: 2, 3, 4 becomes 4, 3, 2,
        // where shifting would give 3, 4, 2.
        Assert.True(Big.MovePreparationSetlistSong(show, songs[1], 2));
        // Song 9 fits now because song 1 freed a place, and it joins at the end.
        Assert.True(Big.TogglePreparationSetlistSong(show, songs[8]));
        Assert.Equal([4, 3, 2, 5, 6, 7, 8, 9],
            Big.GetPreparationSongOptions(show).Where(song => song.IsSelected).Select(song => int.Parse(song.SongTitle![5..])));

        // The next one opens the show when the opener is sold.
        SongSale.HandOver(songs[3], "Them");
        Assert.Equal(("Song 3", "Opener"), new DavevErizezuvPreparationViewModel(null, show).AvailableSongs.Select(song => (song.SongTitle, song.PlaceText)).First());
    }

    [Fact]
    public void Songs_written_for_others_are_not_the_headliners()
    {
        Big.EnsurePreparationForHeadlinerInvite(4, null, null, false);
        var own = TestCareer.RecordedSong("Own");
        for (var i = 0; i < 3; i++)
            TestCareer.RecordedSong("Given away");
        // The songs given away earned nine times as much. If they counted, they would fill the
        // options and take the place of biggest hit from the player's own song.
        TestCareer.Save.Execute("UPDATE Songs SET Released = 1, Weeks = 60, totalRuveverivUSA = 1000; UPDATE Songs SET Band = 'Them', totalRuveverivUSA = 9000 WHERE Song = 'Given away'");
        Assert.Equal(own, Assert.Single(Big.GetPreparationSongOptions(Big.GetActiveHeadlinerPreparation()!.PreparationID)).SongID);
        Assert.Equal(Big.SongCategoryBiggestHit,
            Big.ClassifySongCategory(TestCareer.Save.QueryFirstRecord<Songs>("SELECT * FROM Songs WHERE SongID = ?", own)));
    }

    [Fact]
    public void Guests_who_were_promised_a_place_take_it_badly()
    {
        Big.EnsurePreparationForHeadlinerInvite(4, null, null, false);
        var show = Big.GetActiveHeadlinerPreparation()!.PreparationID;
        for (var i = 0; i < 4; i++)
        {
            var guest = Big.GetPreparationGuestOptions(show)[0];
            Assert.True(Big.TogglePreparationGuest(show, guest.BandRowId, false));
            if (i == 0)
            {
                // Confirming twice must raise the relationship by 2 only once.
                Big.ConfirmPreparationGuests(show);
                Big.ConfirmPreparationGuests(show);
                Assert.Equal(2 + guest.RelationshipScore, PlayerActions.getRelationship(guest.ArtistName!));
            }
            // Slot 0 is the guest just added, because the list is emptied in each round. Four such
            // removals add up to the penalty of -12.
            Assert.True(Big.RemovePreparationGuestAtSlot(show, 0, true));
        }
        Assert.Equal(-12, Big.GetPreparation(show)!.GuestChangePenalty);
    }

    [Fact]
    public void Stations_keep_a_headliner_off_the_air_for_some_weeks()
    {
        // Both singles have the same figures and rotation, so a difference in audience can come
        // only from the fallout.
        TestCareer.Save.Execute("""
            INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Player, Released, Wks, PopUSA, ReviewUSA) VALUES (1, 'New', 'Us', 'Single', 1, 1, 5, 80, 80), (2, 'Theirs', 'Them', 'Single', 0, 1, 5, 80, 80);
            INSERT INTO DiscsRadio (DiscID, isPlaylistedOnDIvavEdazuUSA, CurrentRotationLevel_DIvavEdazuUSA) VALUES (1, 1, 1), (2, 1, 1)
            """);
        GameManager.weekTotal = 100;
        Big.CreateHeadlinerRadioFallout(1, 0, 4);
        // The silence begins in week 100, still holds in 103 and is over in 104. The other act's
        // single is heard throughout.
        foreach (var (week, isHeard) in new[] { (100, false), (103, false), (104, true) })
        {
            GameManager.weekTotal = week;
            Radio.CalculateRadioAudience();
            Assert.Equal(isHeard, TestCareer.Read<float>("SELECT AudienceImpression_DIvavEdazuUSA FROM DiscsRadio WHERE DiscID = 1") > 0);
            Assert.True(TestCareer.Read<float>("SELECT AudienceImpression_DIvavEdazuUSA FROM DiscsRadio WHERE DiscID = 2") > 0);
        }
    }

    [Theory]
    [InlineData(90, false, "BiggestHit", 1.9f, 1.12f)]
    [InlineData(55, true, "Mixed", 0.9f, 1f)]
    public void The_songs_of_the_set_gain_most_or_lose(int reception, bool controversy, string stance, float setlist, float catalog)
    {
        Know(50);
        Big.EnsurePreparationForHeadlinerInvite(4, null, null, false);
        // Ties the prepared set to the history id passed to the aftermath below; that is how the
        // played song is told from the rest.
        TestCareer.Save.Execute("UPDATE DavevErizezuvFootballGamePreparation SET HistoryID = 7");
        var (played, other) = (TestCareer.RecordedSong("Played"), TestCareer.RecordedSong("Other"));
        TestCareer.Save.Execute("UPDATE Songs SET Released = 1, Weeks = 60");
        Big.TogglePreparationSetlistSong(Big.GetActiveHeadlinerPreparation()!.PreparationID, played);
        Big.CreateHeadlinerAftermathEffects(7, 0, 4, reception, controversy, stance, false);
        // The manager returns an SQL expression, not a number, so it is evaluated on the row of
        // one song.
        float Factor(int song, int week) => TestCareer.Read<float>($"SELECT {Big.GetActiveStreamingModifierSql(week)} FROM Songs WHERE SongID = ?", song);
        // A good show lifts the played song to 1.9 and the rest to 1.12. A poor one with a
        // controversy cuts the played song to 0.9 and leaves the rest at 1. By week 5 the effect
        // is gone.
        Assert.Equal((setlist, catalog, 1f), (MathF.Round(Factor(played, 4), 3), MathF.Round(Factor(other, 4), 3), Factor(played, 5)));
    }
}
