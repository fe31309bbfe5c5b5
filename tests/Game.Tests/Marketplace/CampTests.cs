/*
 * Plays songwriting camps through CampManager against a TestCareer's save and reads the outcome
 * back with SQL. A booking goes in through CampScheduleConfirmViewModel or straight into
 * SongwritingCampAttendance; OnWeekChanged then moves its row on until it is Completed, and that
 * row says which song, pay and contacts to expect. Money, player stats and news are static, so a
 * test sets what it depends on before it acts. xUnit builds a new instance for each case of a
 * theory, so every case starts with its own career.
 */
namespace KEL.Tests;

/// <summary>Songwriting camps, from the calendar to the song that comes home.</summary>
public sealed class CampTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void Each_year_has_every_camp_once_about_the_same_week()
    {
        // The same year is announced three times, yet there must be 24 camps in each of three
        // years: a repeated call may not add a second set.
        for (var i = 0; i < 3; i++)
            CampManager.Instance.OnYearChanged(3);
        Assert.Equal([24, 24, 24], TestCareer.Save.Query<int>("SELECT COUNT(*) FROM SongwritingCamps GROUP BY YearNumber ORDER BY YearNumber"));
        // Pairs each camp with its namesake of year 1. The distance is a plain difference that
        // doesn't wrap at New Year: weeks 52 and 1 would count as 51 apart.
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM SongwritingCamps c JOIN SongwritingCamps t ON t.CampName = c.CampName AND t.YearNumber = 1 WHERE ABS(c.WeekNumber - t.WeekNumber) > 1"));
        // DISTINCT folds equal camps into one entry, so the bare "5 2" proves that all camps with
        // participants have five, two of them featured. One that differed would add a second entry
        // after a comma.
        Assert.Equal("5 2", TestCareer.Read<string>(
            "SELECT GROUP_CONCAT(DISTINCT guests) FROM (SELECT COUNT(*) || ' ' || SUM(IsFeatured) AS guests FROM CampParticipants GROUP BY CampID)"));
    }

    [Fact]
    public void Better_company_is_never_cheaper() => Assert.Equal(0, TestCareer.Read<int>("""
        SELECT COUNT(*) FROM SongwritingCamps a JOIN SongwritingCamps b ON a.TalentStrength < b.TalentStrength AND a.MinCareerStage < b.MinCareerStage AND a.BaseFee >= b.BaseFee
        """));

    [Theory]
    [InlineData("Songwriter", 52, 1)]
    [InlineData("Artist", 20, 3)]
    public void A_booked_camp_is_settled_once_on_the_Monday_after_it(string careerType, int week, int year)
    {
        AchievementManager.playerStats.CareerType = careerType;
        SongwriterLevelsManager.instance.LevelValue = LevelsManager.LevelValue = 1;
        // Pins price, pay and stage of camp 8, so that the sums below are known and a career at
        // level 1 may book it.
        TestCareer.Save.Execute(
            "UPDATE SongwritingCamps SET WeekNumber = ?, YearNumber = ?, BaseFee = 250, BasePayment = 500, MinCareerStage = 1 WHERE CampID = 8", week, year);
        var camp = TestCareer.Save.QueryFirstRecord<SongwritingCamp>("SELECT * FROM SongwritingCamps WHERE CampID = 8")!;
        var fee = CampRules.Fee(camp, 1);
        // 250 × 2.5 × 1.42 = 887.5, with a tolerance because fees are floating-point numbers.
        Assert.Equal(250 * 2.5 * 1.42, fee, 0.1);
        var booking = new CampScheduleConfirmViewModel(camp, () => { });
        var left = booking.BalanceAfter;
        booking.ConfirmCommand.Execute();
        Assert.Equal(left, Attributes.money);
        // A second booking of the same camp must neither add a row nor charge again: one
        // attendance, and one fee off the 100,000.
        new CampScheduleConfirmViewModel(camp, () => { }).ConfirmCommand.Execute();
        Assert.Equal((1, 100_000 - fee), (TestCareer.Read<int>("SELECT COUNT(*) FROM SongwritingCampAttendance"), Attributes.money));

        CampManager.Instance.OnWeekChanged(week - 1, year);
        Assert.Equal("Scheduled", Status());
        CampManager.Instance.OnWeekChanged(week, year);
        Assert.Equal("InProgress", Status());
        // For the case in week 52, week + 1 is 53. Going to a date and back gives the week and
        // year that the calendar has for it.
        var (nextWeek, nextYear, _) = GameCalendar.DayOf(GameCalendar.DateOf(week + 1, year, 1));
        // The second call with the same week must change nothing: the checks below allow one
        // payment and one piece of results news.
        for (var i = 0; i < 2; i++)
            CampManager.Instance.OnWeekChanged(nextWeek, nextYear);
        Assert.Equal("Completed", Status());

        var result = TestCareer.Save.QueryFirstRecord<SongwritingCampAttendance>("SELECT * FROM SongwritingCampAttendance")!;
        // Only the Songwriter is paid. The expected pay is worked out from the stored quality, as
        // that isn't known beforehand.
        var pay = careerType == "Songwriter" ? CampManager.CalculateSongwriterPayment(500, result.ResultQuality) : 0;
        Assert.Equal(100_000 - fee + pay, Attributes.money, 0.1);
        Assert.Equal((pay > 0, 1), (TestCareer.Read<bool>("SELECT WrittenForOther = 1 AND Player = 0 FROM Songs"),
            TurnNews.List.Count(news => news.Kind == CampManager.ResultsNews)));
        // The matched artist is the band that gets a paid song, but the songwriter of one that a
        // performer takes home.
        Assert.Equal(result.MatchedArtistName, TestCareer.Read<string>(pay > 0 ? "SELECT Band FROM Songs" : "SELECT SongwriterName FROM Songs"));
        // Whoever was met there can be called: the one they wrote with, if the player knew nobody.
        Assert.Equal($"1 {result.ContactsUnlocked}", TestCareer.Read<string>($"""
            SELECT COUNT(*) || ' ' || SUM(ContactName = FirstName || ' ' || LastName AND (ContactName = ? OR {pay > 0})) FROM CampContactsUnlocked JOIN Songwriters ON SongwriterID = ContactEntityID WHERE hasMet = 1
            """, result.MatchedArtistName));
        // What was written for somebody else comes out.
        Assert.Equal(pay > 0 ? 1 : 0, TestCareer.Read<int>("SELECT (SELECT COUNT(*) FROM PendingNPCSongsQueue) + (SELECT COUNT(*) FROM songsdiscsNPCs)"));
        // Whoever knows no songwriter writes it, as well as they can.
        Assert.True(pay > 0 || TestCareer.Read<int>("SELECT WrittenQuality FROM Songs WHERE PlayerWritten = 1") > 20);
        Assert.Equal(pay > 0 ? 1 : 0, PlayerStatsService.GetInt("songwriter.campsAttended", 0));
        // Who knows everything about lyrics learns no more of them, and isn't promised it.
        TestCareer.Save.Execute("UPDATE bandmembers SET lyrics = 100, melody = 60, songwriting = 99 WHERE player = 1");
        // Half of the six points would go to each skill shown: melody gets 3, songwriting stops at
        // 100 after 1, and lyrics, already at 100, is left out.
        Assert.Equal("Melody +3, Songwriting +1", CampManager.Lessons(6));
        var gains = new CampResultsViewModel(result).SkillBreakdown;
        Assert.Equal(("100", $"+{result.SkillPointsGained / 2}"), (gains[0].Gain, gains[1].Gain));

        static string Status() => TestCareer.Read<string>("SELECT Status FROM SongwritingCampAttendance");
    }

    /// <summary>With a songwriter whom they know it is that one's work.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Songs_come_out_as_good_on_average_as_a_performer_was_told(bool knowsWriter)
    {
        // The player's 10 and the writers' 95 are far apart, so the forecast only fits if it
        // reckons with the right author.
        TestCareer.Save.Execute("UPDATE bandmembers SET lyrics = 10, melody = 10, songwriting = 10 WHERE player = 1");
        if (knowsWriter)
            SongwriterGenerator.GenerateSongwriter(1);
        TestCareer.Save.Execute("UPDATE Songwriters SET LyricsSkill = 95, MelodySkill = 95, SongwritingSkill = 95");
        var camp = SongwritingCamp.Find(8)!;
        var told = new CampScheduleConfirmViewModel(camp, () => { }).SongValue;
        for (var week = 0; week < 200; week++)
        {
            // Puts the attendance in as InProgress, so that a single call for week 2 settles it,
            // without fee or booking.
            TestCareer.Save.Execute("INSERT INTO SongwritingCampAttendance (CampID, AttendeeType, AttendeeName, ScheduledWeek, ScheduledYear, Status, DateScheduled) VALUES (8, 'Player', ?, 1, 1, 'InProgress', '')", TestCareer.Band);
            CampManager.Instance.OnWeekChanged(2, 1);
            // Neither side learns from it, and nobody is met.
            TestCareer.Save.Execute("UPDATE bandmembers SET lyrics = 10, melody = 10, songwriting = 10 WHERE player = 1");
            // With a known writer row 1 stays; otherwise the limit of 0 empties the table, so that
            // nobody met at one camp writes at the next.
            TestCareer.Save.Execute("DELETE FROM Songwriters WHERE SongwriterID > ?", knowsWriter ? 1 : 0);
        }
        var average = TestCareer.Read<float>("SELECT AVG(ResultQuality) FROM SongwritingCampAttendance");
        // The forecast's text begins with its number. Single results vary, hence the mean of 200
        // camps and a margin of 5.
        Assert.InRange(int.Parse(told.Split(' ')[0]), average - 5, average + 5);
    }

    /// <summary>
    /// Quality 50 pays the base unchanged, 75 a quarter more: 500 × 1.25 = 625.
    /// </summary>
    [Theory]
    [InlineData(75, 500, 625)]
    [InlineData(50, 500, 500)]
    public void Good_songs_pay_more(int quality, float basePayment, int pay) => Assert.Equal(pay, CampManager.CalculateSongwriterPayment(basePayment, quality));
}
