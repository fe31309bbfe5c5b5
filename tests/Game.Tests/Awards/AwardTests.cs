/*
 * Plays the award shows against a career with rivals, from the nominations to the evening itself.
 * OnDay sets the calendar and runs AwardDay to its end: in the nomination week nominees and
 * winners are written to the Nominees table, and in the week of the show the wins are announced
 * and counted. Helpers put a single with a video, and bribes for awards, straight into the save
 * before that. Results are read from the tables, the news list and the player's statistics, which
 * are shared, so the order of the steps in a test matters.
 */
namespace KEL.Tests;

public sealed class AwardTests : IDisposable
{
    private const string LegacyAwards = "LEGACY Awards", Video = "LEGACY Video of the Year", Artist = "LEGACY Female Artist of the Year";

    /// <summary>
    /// xUnit makes a new instance of the class for each test, so each one begins with a career of
    /// its own.
    /// </summary>
    private readonly TestCareer career = new(withRivals: true);

    public void Dispose() => career.Dispose();

    [Fact]
    public void Every_award_has_nominees_and_one_winner()
    {
        foreach (var show in Catalogue.Query<Awardshows>("SELECT * FROM awardshows"))
        {
            // The call is made for its effect too: it fills the Nominees rows that the next two
            // checks read.
            Assert.NotEqual("", Awards.getNominees(show));
            // Both lists are ordered by award, so an award without a winner or with two of them
            // makes them differ.
            Assert.Equal(Catalogue.Query<string>("SELECT Award FROM awards WHERE Awardshow = ? ORDER BY Award", show.Awardshow),
                Db.Query<string>("SELECT Award FROM Nominees WHERE Awardshow = ? AND Year = 1 AND Winner = 1 ORDER BY Award", show.Awardshow));
            Assert.Empty(Db.Query<string>("SELECT Award FROM Nominees WHERE Awardshow = ? GROUP BY Award HAVING COUNT(*) < 2", show.Awardshow));
        }
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM bands WHERE name = ?", TestCareer.Band));
    }

    [Fact]
    public void A_song_for_others_is_honoured_as_the_players_too()
    {
        // Only the songs of others are changed, so a nomination or win in the news can't come from
        // the player's own records.
        TestCareer.Save.Execute("UPDATE Songs SET PlayerWritten = 1, SongwriterName = ? WHERE Player = 0", TestCareer.Band);
        OnDay("NomWeek");
        Assert.Contains(TurnNews.List, news => news.Text.Contains("a song of yours, is nominated for"));
        // The winners are already settled in the table by now, but neither the news nor the
        // statistics may give them away before the evening.
        Assert.DoesNotContain(TurnNews.List, news => news.Text.Contains("a song of yours, wins"));
        Assert.Equal(0, PlayerStatsService.GetInt("songwriter.songsWrittenThatWonAwards", 0));
        OnDay("Week");
        Assert.InRange(PlayerStatsService.GetInt("songwriter.songsWrittenThatWonAwards", 0), 1, 20);
        Assert.Contains(TurnNews.List, news => news.Text.Contains("a song of yours, wins"));
    }

    /// <summary>An unknown act buys two awards, is found out for one of them, and gets both: the evening is played all the same.</summary>
    [Fact]
    public void A_bought_award_is_won_on_the_night()
    {
        SingleOfThePlayer(quality: 80);
        // The disc is the one that SingleOfThePlayer inserts. The award for the artist below
        // belongs to no disc and gets 0.
        Bribe(Video, disc: 900_001, isCaught: true);
        Bribe(Artist, disc: 0, isCaught: false);

        OnDay("NomWeek");

        Assert.Equal([Video], Wins());
        // The win stands in the table, yet it isn't counted for the year until the evening has
        // been.
        Assert.Equal(0, Item.AwardsWonThisYear());
        // The second bribe buys a nomination marked as paid for, not a win. That is why the first
        // envelope below is opened without one.
        Assert.Equal(1,
            TestCareer.Read<int>("SELECT COUNT(*) FROM Nominees WHERE Award = ? AND Nominee = ? AND Payola = 1 AND Winner = 0", Artist, TestCareer.Band));
        // Both bribes and both queued messages are used up by the nominations, so they can't take
        // effect a second time.
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM awardbribes") + TestCareer.Read<int>("SELECT COUNT(*) FROM VedizaQueue"));
        Assert.True(PublicOpinionsManager.IsOpinionActive<CorruptOpinion>());
        Assert.DoesNotContain(TurnNews.List, news => news.Kind == AwardDay.Night);
        var invitation = Assert.Single(Invitations.Pending(), card => card.InviteCategory == "Award Show");

        // The yes is written straight into the invitation. Performing must be in the answer, since
        // the evening is then handed over as a news item that can be played.
        Db.Execute("UPDATE Invites SET PlayerAccepts = 1, PlayerResponse = 'Perform', InviteType = 'Award Nomination and Performance' WHERE rowid = ?",
            invitation.RowId);
        OnDay("Week");
        var night = AwardNight.Load(Assert.Single(TurnNews.List, news => news.Kind == AwardDay.Night))!;
        // Taken before the performance, so the gains checked below are those of the performance
        // and both envelopes together.
        var (hype, industry, happiness) = (Attributes.GetArtistHype("UK"), Attributes.GetIndustryPrestige(), Attributes.happiness);
        var (stars, _) = night.Perform();
        Assert.InRange(stars, 1, 5);
        // Performing also sells the record: between 5,000 and 19,999 extra copies in the USA.
        Assert.InRange(TestCareer.Read<int>("SELECT extraUSA FROM Discs WHERE DiscID = 900001"), 5000, 19_999);
        Assert.Equal([Artist, Video], night.Envelopes.Select(envelope => envelope.Award));
        Assert.False(night.Open(night.Envelopes[0]).IsWon);
        Assert.True(night.Open(night.Envelopes[1]).IsWon);
        Assert.Equal((hype + 29, industry + 8, happiness), (Attributes.GetArtistHype("UK"), Attributes.GetIndustryPrestige(), Attributes.happiness));
        Assert.True(AchievementManager.playerStats is { hasPerformedAtAwardsCeremony: true, hasWonAwardAtAwardShow: true });
        Assert.Equal(1, Item.AwardsWonThisYear());

        // Whoever was found out stays away for 150 weeks; guests on other people's records don't.
        GameManager.weekTotal += 150;
        // The ban is worked out inside getNominees, so it has to run again before the flag is
        // read. It also does away with the show's earlier result: the win for the video is gone
        // afterwards.
        Awards.getNominees(Legacy);
        Assert.True(Awards.isBannedfromAwardshow);
        Assert.Empty(Wins());
        // At 150 weeks the ban still holds, at 151 it is over.
        GameManager.weekTotal++;
        Awards.getNominees(Legacy);
        Assert.False(Awards.isBannedfromAwardshow);
    }

    [Fact]
    public void A_ban_lasts_as_long_as_it_is_told()
    {
        PublicOpinionsManager.opinionData.awardshowBanEvents.Add(new AwardshowBanEvent("LEGACY Awards", GameManager.weekTotal));
        // The date is cut out of the text the player reads, between " until " and the full stop,
        // so that what is promised there is held against what IsBanned does.
        var end = DateTime.Parse(Awards.NoteOnBan("LEGACY Awards").Split(" until ")[1].TrimEnd('.'));
        var weeks = GameCalendar.WeeksUntil(end);
        // One week before the promised date the ban must still hold, and on that date it must not.
        GameManager.weekTotal += weeks - 1;
        Assert.True(Awards.IsBanned("LEGACY Awards"));
        GameManager.weekTotal++;
        Assert.False(Awards.IsBanned("LEGACY Awards"));
    }

    /// <summary>The invitation lies there through all activities until the evening, which takes place without its winner. Last year's yes doesn't count.</summary>
    [Fact]
    public void A_win_counts_wherever_the_winner_is()
    {
        SingleOfThePlayer(quality: 80);
        Bribe(Video, disc: 900_001, isCaught: false);
        // Accepted for the same show and week, but in year 0. If only the week were compared, this
        // would pass for a yes to this year's evening.
        Db.Execute("INSERT INTO Invites (InviteType, String1, DayString, Week, Year, PlayerAccepts, PlayerResponse) VALUES ('Award Nomination', ?, 'Sunday', ?, 0, 1, 'Accept invitation')", LegacyAwards, Legacy.Week);
        OnDay("NomWeek");
        // Closing the unanswered invitations must spare this one, which may be answered until the
        // Sunday of the show.
        Invitations.CloseUnanswered();
        Assert.Equal(GameCalendar.DateOf(Legacy.Week, 1, 7), Assert.Single(Invitations.Pending(), card => card.InviteCategory == "Award Show").LastDay);

        var industry = Attributes.GetIndustryPrestige();
        OnDay("Week");
        Assert.DoesNotContain(TurnNews.List, news => news.Kind == AwardDay.Night);
        Assert.DoesNotContain(Invitations.Pending(), card => card.InviteCategory == "Award Show");
        Assert.True(AchievementManager.playerStats.hasWonAwardAtAwardShow);
        // The same 8 points as for the winner who was there: prestige doesn't depend on attending.
        Assert.Equal(industry + 8, Attributes.GetIndustryPrestige());
    }

    /// <summary>Nobody has to find it in a list: it is asked at once, again a week before, and a tour that runs over it is told of it.</summary>
    [Fact]
    public void The_evening_is_told_before_it_comes()
    {
        SingleOfThePlayer(quality: 80);
        Bribe(Video, disc: 900_001, isCaught: false);
        GameManager.currentState = GameManager.State.Loading;
        OnDay("NomWeek");
        Assert.Contains(TurnNews.List, news => news.Weight == NewsWeight.Lasting && news.Text == $"You're nominated at the {LegacyAwards}: {Video}.");
        Assert.Single(TurnNews.List, news => news.Kind == Invitations.NewsKind);
        var night = GameCalendar.DateOf(Legacy.Week, 1, 7);
        // The tour ends on the very day of the show, and the last day counts as part of it. A tour
        // that begins a day later gets no note.
        Assert.Equal($"The {LegacyAwards} are on February 18, during this tour. You can leave it for the evening.", Awards.NightsDuring(night.AddDays(-20), night));
        Assert.Equal("", Awards.NightsDuring(night.AddDays(1), night.AddDays(20)));

        // Emptied so that the single question counted next is the reminder and not the one from
        // the nominations.
        TurnNews.List.Clear();
        OnDay("Week - 1");
        Assert.Single(TurnNews.List, news => news.Kind == Invitations.NewsKind);
        Db.Execute("UPDATE Invites SET PlayerAccepts = 0, PlayerResponse = 'Decline'");
        TurnNews.List.Clear();
        // Run again for the same week after a no: there is neither a reminder nor a note for a
        // tour on that very day.
        OnDay("Week - 1");
        Assert.Empty(TurnNews.List);
        Assert.Equal("", Awards.NightsDuring(night, night));
    }

    /// <summary>Whether the video would have been nominated anyway, or would even have won.</summary>
    [Theory]
    [InlineData(80), InlineData(92), InlineData(1000)]
    public void A_bribe_is_never_for_nothing(int quality)
    {
        // The rivals' videos get 90 to 97, so the player's 80 lies below them all, 92 among them
        // and 1000 above. This must come before the player's video is inserted, or its quality
        // would be overwritten.
        Db.Execute("UPDATE musicvideos SET Quality = 90 + DiscId % 8");
        SingleOfThePlayer(quality);
        Bribe(Video, disc: 900_001, isCaught: false);
        OnDay("NomWeek");
        Assert.Equal([Video], Wins());
        Assert.Equal(1, TestCareer.Read<int>("SELECT COUNT(*) FROM Nominees WHERE Award = ? AND Winner = 1", Video));
        // A video that is nominated on its merits as well must not be entered twice because of the
        // bribe.
        Assert.Equal(1, TestCareer.Read<int>("SELECT COUNT(*) FROM Nominees WHERE Award = ? AND Nominee = ?", Video, TestCareer.Band));
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM VedizaQueue"));
    }

    /// <summary>
    /// Alone, the player is nominated for two awards. With a second member of either gender nothing
    /// is expected, as the params array stays empty.
    /// </summary>
    [Theory]
    [InlineData("", Artist, "Best Video by a Woman")]
    [InlineData("Male")]
    [InlineData("Female")]
    public void An_award_for_a_woman_goes_to_one_alone(string bandmate, params string[] nominated)
    {
        if (bandmate != "")
            Db.Execute("INSERT INTO bandmembers (name, player, bandpos, gender) VALUES ('Bo', 0, 2, ?)", bandmate);
        // Popularity in all regions and, below, a huge number of views make sure that only the
        // band's make-up can keep the player from a nomination.
        Db.Execute($"UPDATE bandmembers SET {string.Join(", ", Regions.Codes.Select(region => region + "Pop = 200"))}");
        SingleOfThePlayer(quality: 80);
        Db.Execute("UPDATE musicvideos SET TotalViews = 1000000000000 WHERE DiscId = 900001");
        foreach (var show in Catalogue.Query<Awardshows>("SELECT * FROM awardshows WHERE Awardshow IN (?, 'DuvAvozi Music Awards')", LegacyAwards))
            Awards.getNominees(show);
        var forWomen = Catalogue.Query<string>("SELECT Award FROM awards WHERE Gender = 'Female'");
        // Intersect keeps the order of its first list, so the awards come in the order in which
        // the nominations were written, without those open to everybody.
        Assert.Equal(nominated, Db.Query<string>("SELECT Award FROM Nominees WHERE Nominee = ? ORDER BY rowid", TestCareer.Band).Intersect(forWomen));
    }

    private static Awardshows Legacy => Catalogue.QueryFirstRecord<Awardshows>("SELECT * FROM awardshows WHERE Awardshow = ?", LegacyAwards)!;

    private static List<string> Wins() =>
        Db.Query<string>("SELECT Award FROM Nominees WHERE Awardshow = ? AND Nominee = ? AND Winner = 1", LegacyAwards, TestCareer.Band);

    /// <summary>
    /// One call runs two statements, and the numbered parameters serve both. The quality given here
    /// is the video's; the disc's own stays at 10.
    /// </summary>
    private static void SingleOfThePlayer(int quality) => Db.Execute("""
        INSERT INTO Discs (DiscID, Title, Artist, Genre, DiscFormat, Player, Released, Wks, Quality) VALUES (900001, 'Weather for Beginners', ?1, 'Pop', 'Single', 1, 1, 3, 10);
        INSERT INTO musicvideos (DiscId, Quality, Released, Wks, VideoType) VALUES (900001, ?2, 1, 3, 'Music Video')
        """, TestCareer.Band, quality);

    /// <summary>
    /// A bribe has two halves that must name the same award: the row that buys it, and the queued
    /// message that carries whether it is found out.
    /// </summary>
    private static void Bribe(string award, int disc, bool isCaught)
    {
        Db.Execute("INSERT INTO awardbribes (Awardshow, Award, isBribed, bribeDiscId) VALUES (?, ?, 1, ?)", LegacyAwards, award, disc);
        VedizaMessages.addToVedizaQueue("hm", "Award Bribe", VedizaMessages.Fan, isCaught, $"{LegacyAwards},{award}");
    }

    private static void OnDay(string week)
    {
        // Any word but the two listed means the nomination week.
        GameManager.week = week switch { "Week" => Legacy.Week, "Week - 1" => Legacy.Week - 1, _ => Legacy.NomWeek };
        GameManager.day = UIMaster.DayOfWeekNum(Legacy.Day!);
        // Run hands out its work step by step, so nothing happens until the steps are taken. The
        // empty loop takes them to the last.
        for (var steps = AwardDay.Run(); steps.MoveNext();)
        {
        }
    }
}
