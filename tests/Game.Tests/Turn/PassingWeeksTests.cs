/*
 * Plays a career week by week and checks what time has done to its tables. Time_does_its_work
 * enters the Before rows of a table into one career, rests for six weeks and then runs each
 * Offender query, which returns rows only where something went wrong. The other two tests look at
 * the turn of the year and at the themes of a season, the latter by setting the week and calling
 * ThemesManager directly. Statics such as GameManager.week, Finances and Attributes are shared
 * with the game, so values to compare with are taken before time passes.
 */
namespace KEL.Tests;

/// <summary>What time alone does to a career: rows before, and what they have become some weeks later.</summary>
public sealed class PassingWeeksTests : IDisposable
{
    /// <summary>
    /// The periods in the table are chosen against this number: waits of 2 or 3 weeks run out, a
    /// shirt of 22 weeks becomes one of 28, and a tour in week 40 is still to come. Whoever changes
    /// it has to go through the rows as well.
    /// </summary>
    private const int Weeks = 6;

    private readonly TestCareer career = new();

    /// <summary>
    /// An SQL sum over the Pop column of each region, used for bandmembers and for bands alike. The
    /// act that starts with 90 in each column must end below 9 * 90 = 810.
    /// </summary>
    private static readonly string known = string.Join(" + ", Regions.Codes.Select(code => code + "Pop"));

    /// <summary>Each finds nothing when time has done its work.</summary>
    private static readonly (string What, string Before, string Offender)[] table =
    [
        ("hype fades", "", "SELECT SUM(Value) FROM PlayerStats WHERE StatName LIKE 'ArtistHype%' HAVING SUM(Value) >= 9 * 80"),
        ("hype is not gone at once", "", "SELECT StatName FROM PlayerStats WHERE StatName LIKE 'ArtistHype%' AND Value < 30"),
        ("a tour that nobody went on is over", "INSERT INTO tours (Tour, WeekBegin, YearBegin, TourLength, GeneralOn) VALUES ('Missed', 2, 1, 2, 1)",
            "SELECT Tour FROM tours WHERE Tour = 'Missed' AND (PastTour IS NOT 1 OR GeneralOn = 1)"),
        ("a tour to come is still planned, and sells its tickets from the announced day",
            "INSERT INTO tours (RecId, Tour, WeekBegin, YearBegin, TourLength, PresaleWeek, PresaleYear, GeneralWeek, GeneralYear, AmtPresale, Ticket1) VALUES (90001, 'Next', 40, 1, 2, 2, 1, 4, 1, 0.5, 15); INSERT INTO shows (tourid, week, year, day, venueid) VALUES (90001, 40, 1, 5, 1)",
            "SELECT Tour FROM tours t JOIN shows s ON s.tourid = t.RecId WHERE Tour = 'Next' AND (PastTour = 1 OR PresaleOn = 1 OR GeneralOn IS NOT 1 OR COALESCE(PresaleTier1, 0) = 0 OR COALESCE(GeneralTier1, 0) = 0)"),
        ("people forget who isn't seen", "", $"SELECT name FROM bandmembers WHERE {known} >= 9 * 50"),
        ("a shirt is sold, and fans have seen it after half a year",
            "INSERT INTO merchinventory (ProductName, ProductType, isProduct, isActive, SetPrice, MarketValue, Demand, Popularity, UnitsSold, RemainingInventory, Weeks) VALUES ('Old Shirt', 'Shirt', 1, 1, 10, 10, 0.5, 1, 0, 90000, 22)",
            "SELECT ProductName FROM merchinventory WHERE ProductName = 'Old Shirt' AND (Weeks <> 28 OR Demand >= 0.5 OR RemainingInventory = 90000)"),
        ("who was refused asks again", "INSERT INTO RecentDeclines (tString, WeeksLeft) VALUES ('Glass Orchard', 3)", "SELECT tString FROM RecentDeclines"),
        ("a story may come again", "INSERT INTO recentevents (EventId, EventCount) VALUES (90001, 3)",
            "SELECT EventId FROM recentevents WHERE EventId = 90001"),
        ("an offer doesn't wait for ever", "INSERT INTO contractoffers (companyid, weeks, isActive) VALUES (1, 2, 1)",
            "SELECT companyid FROM contractoffers WHERE isActive = 1"),
        ("a label's goal has its time",
            "INSERT INTO AssignedGoals (GoalID, IsActive, TimeRemaining, GoalType, Tag) VALUES (2, 1, 3, 'Long Term', 'LongHoliday')",
            "SELECT Tag FROM AssignedGoals WHERE IsActive = 1"),
        ("who sang the player's song tells how it went",
            $"INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Released, Wks, {Market.Each(r => "Review" + r)}) VALUES (90002, 'Ebb', 'Glass Orchard', 'Single', 1, 9, {Market.Each(_ => "80")}); INSERT INTO songsdiscsNPCs (DiscID, SongID) VALUES (90002, 90002); INSERT INTO WorkRequestPerformanceReviews (SongId, InviteRowId, ReleaseType, Processed, CreatedDay, CreatedWeek, CreatedYear) VALUES (90002, 1, 'single', 0, 1, 1, 1)",
            "SELECT SongId FROM WorkRequestPerformanceReviews WHERE Processed = 0"),
        ("the radio decides on a single",
            "INSERT INTO DiscsSentToRadio (DiscID, SongID, Region, SentDate, SubmissionStatus) VALUES (90002, 90002, 'UK', '2024-01-01', 'Pending')",
            "SELECT SubmissionStatus FROM DiscsSentToRadio WHERE SubmissionStatus = 'Pending'"),
        ("a demo is answered",
            "INSERT INTO demo (DemoID, DemoTitle, NumberOfSongs, DemoQuality, Genre) VALUES (1, 'Tide', 1, 10, 'Pop'); INSERT INTO demosubmissions (DemoID, LabelID, DecisionTime) VALUES (1, 1, 3)",
            "SELECT SubmissionStatus FROM demosubmissions WHERE SubmissionStatus = 'Pending'"),
        ("a label decides on a record",
            "INSERT INTO Discs (DiscID, Title, Player, DiscFormat, Quality, RecordCompanyId) VALUES (90001, 'Tide', 1, 'Single', 100, 1); INSERT INTO releaseapprovals (DiscID, RecordLabelID, WaitPeriod) VALUES (90001, 1, 3)",
            "SELECT DiscID FROM releaseapprovals WHERE PlayerNotified = 0"),
        ("advertising ends when it was booked to",
            "INSERT INTO ActiveAdvertising (AlbumCampaignID, ChannelID, WeekStart, WeekEnd, WeeklyCost, Status) VALUES (1, 1, 1, 3, 0, 'active')",
            "SELECT Status FROM ActiveAdvertising WHERE WeekEnd = 3 AND Status <> 'completed'"),
        ("advertising that was cancelled costs nothing",
            "INSERT INTO AlbumCampaigns (AlbumCampaignID, AlbumName, CampaignStartDate, TotalCost) VALUES (9, 'Tide', '2024-01-01', 0); INSERT INTO ActiveAdvertising (AlbumCampaignID, ChannelID, WeekStart, WeekEnd, WeeklyCost, Status) VALUES (9, 1, 1, 99, 5000, 'cancelled')",
            "SELECT TotalCost FROM AlbumCampaigns WHERE AlbumCampaignID = 9 AND TotalCost > 0"),
        ("a label's contract ends on its day",
            "INSERT INTO bands (BandId, name, genre, company) VALUES (90001, 'Glass Orchard', 'Pop', 'Night Heron Records'); INSERT INTO PlayerNPCContracts (BandID, LabelID, StartDate, EndDate, Status) SELECT 90001, Recid, '2023-01-01', '2024-01-20', 'Active' FROM recordlabels WHERE isPlayerOwned = 1",
            "SELECT Status FROM PlayerNPCContracts WHERE BandID = 90001 AND Status <> 'Expired' UNION SELECT company FROM bands WHERE BandId = 90001 AND company <> 'Unsigned'"),
        ("people forget a label's acts, too",
            $"INSERT INTO bands (BandId, name, genre, company, {Market.Each(r => r + "Pop")}) VALUES (90003, 'Paper Harbour', 'Pop', 'Night Heron Records', {Market.Each(_ => "90")})",
            $"SELECT name FROM bands WHERE BandId = 90003 AND {known} >= 9 * 90"),
        ("a label's other contracts go on",
            "INSERT INTO bands (BandId, name, genre, company) VALUES (90002, 'Slow Lanterns', 'Pop', 'Night Heron Records'); INSERT INTO PlayerNPCContracts (BandID, LabelID, StartDate, EndDate, Status) SELECT 90002, Recid, '2023-01-01', '2029-01-20', 'Active' FROM recordlabels WHERE isPlayerOwned = 1",
            "SELECT Status FROM PlayerNPCContracts WHERE BandID = 90002 AND Status <> 'Active'"),
    ];

    public void Dispose()
    {
        // The label manager is a single instance that outlives the career, so its data is reset
        // here, or the next test would begin with this label.
        PlayerLabelManager.Instance.ResetLabelData();
        career.Dispose();
    }

    [Fact]
    public void Time_does_its_work()
    {
        // The label comes before the table's rows: both contract rows take their LabelID from the
        // label with isPlayerOwned = 1 and would insert nothing without one.
        PlayerLabelManager.Instance.Found("Night Heron Records", ["Pop"], "Latin America", "vinyl");
        NewGameSetup.AddRecordLabels();
        ThemesManager.OnStartGame();
        // The start for both hype rows of the table: after six weeks the sum must be below 9 * 80
        // = 720, but no single value below 30.
        Attributes.AddArtistHype(null, 80);
        // 400 a month is expected in the books as 100 a week, so 600 after six weeks.
        Db.Execute("INSERT OR REPLACE INTO PlayerStudio (StudioID, CurrentLevel, MonthlyMaintenanceCost) VALUES (1, 1, 400)");
        Db.Execute(
            "INSERT INTO Managers (FirstName, LastName, Gender, Level, isHired, WeeklySalary, CutPercentage) VALUES ('Mo', 'Reed', 'Female', 1, 1, 50, 0)");
        // Three weeks are left of six that are played, so the opinion must have lapsed at the end.
        PublicOpinionsManager.AddOpinion(new CheaterOpinion { CooldownLeft = 3 });
        Db.Execute("INSERT INTO merchinventory (ProductName, ProductType, UnitsSold) VALUES ('Wall', 'Poster', 100000), ('Grey', 'Hoodie', 100000), ('Black', 'Vinyl', 100000)");
        // One level below the 3 expected at the end. The units sold above are there before the
        // weeks begin, so the step up has to come while time passes.
        GameManager.webstoreLevelsUnlocked = 2;
        var weeksKnown = LevelsManager.Weeks;
        foreach (var (_, before, _) in table.Where(row => row.Before != ""))
            Db.Execute(before);
        // Sets the level whose fee is charged: the merchandise expenses must be exactly six times
        // FeeOf(2), so nothing else may be booked there.
        GameManager.currentWebstoreLevel = 2;
        // In one go a label's acts would wait for its owner.
        for (var week = 0; week < Weeks; week++)
            TurnTests.Play("Relax", 7);
        // Compared with an empty list instead of a plain true or false, so that a failure names
        // each row that still finds something.
        Assert.Equal([], table.Where(row => Db.Query<string>(row.Offender).Count > 0).Select(row => row.What));
        Assert.Equal((-Weeks * Webstore.FeeOf(2), -Weeks * 100), (Finances.merchExpenses, Finances.albumExpenses));
        // The salary is expected as 200, which is four times the weekly 50, although six weeks
        // pass.
        Assert.Equal((200, 3), (Finances.managerSalary, GameManager.webstoreLevelsUnlocked));
        Assert.Equal(weeksKnown + Weeks, LevelsManager.Weeks);
        Assert.False(PublicOpinionsManager.IsOpinionActive<CheaterOpinion>());
        Assert.NotNull(GameManager.Career.followersLastWeek);
        Assert.NotEqual("", GameManager.Career.stepsOf);
        // The active seasons must be just those of the catalogue that cover the week reached by
        // now; BETWEEN counts the first and the last week in.
        Assert.Equal(Catalogue.Query<string>("SELECT Trend FROM SeasonalTrends WHERE ? BETWEEN StartWeek AND EndWeek ORDER BY Trend", GameManager.week),
            Db.Query<string>("SELECT Trend FROM ActiveSeasonalTrends ORDER BY Trend"));
    }

    [Fact]
    public void A_new_year_counts_anew()
    {
        const string ratings = "SELECT ThemeID || ' ' || ThemeRating FROM ThemeTrends";
        ThemesManager.OnStartGame();
        // Gives the song a figure for the running year, which has to move to the column for last
        // year. The check asks for at least 900, since the last week may still add to it.
        Db.Execute("UPDATE Songs SET Released = 1, ThisYearRuveveriv = 900 WHERE SongID = ?", TestCareer.RecordedSong("Tide"));
        (GameManager.week, Finances.tourIncomeLY) = (52, 7);
        // Taken before the week is played, for comparison with what the new year makes of them.
        var (age, themes) = (Attributes.Age, Db.Query<string>(ratings));
        TurnTests.Play("Relax", 7);
        Assert.Equal((2, age + 1, 0f), (GameManager.year, Attributes.Age, Finances.tourIncomeLY));
        Assert.True(TestCareer.Read<long>("SELECT LastYearRuveveriv FROM Songs WHERE Song = 'Tide'") >= 900);
        // Each string joins a theme with its rating, so the intersection counts the themes that
        // kept theirs. At most half may: with 40 themes, no more than 20.
        Assert.InRange(Db.Query<string>(ratings).Intersect(themes).Count(), 0, themes.Count / 2);
    }

    [Fact]
    public void A_season_lifts_its_themes_and_lets_them_go()
    {
        ThemesManager.OnStartGame();
        // A season that lies within one year and ends by week 45, so that the week after its end
        // is still in the same year.
        var season = Catalogue.QueryFirstRecord<SeasonalTrend>(
            "SELECT * FROM SeasonalTrends WHERE RequiresOffSeason = 0 AND StartWeek > 5 AND EndWeek BETWEEN StartWeek AND 45 ORDER BY StartWeek LIMIT 1")!;
        var song = TestCareer.RecordedSong("Tide");
        // The song gets a theme of that season, because songs carry a ThemeRating of their own
        // that must follow the theme's.
        Db.Execute("UPDATE Songs SET ThemeID = ? WHERE SongID = ?",
            Catalogue.ExecuteScalar<int>("SELECT ThemeID FROM SeasonalTrendThemes WHERE TrendID = ?", season.TrendID), song);
        var ratings = Ratings();
        // The first week, the last and the one after. For a season from week 10 to 14 that is 10,
        // 14 and 15, of which the first two must find it active and the third must not.
        foreach (var week in (int[])[season.StartWeek, season.EndWeek, season.EndWeek + 1])
        {
            GameManager.week = week;
            ThemesManager.CheckForSeasonalTrendsStarting();
            ThemesManager.CheckForSeasonalTrendsEnding();
            Assert.Equal(week <= season.EndWeek, TestCareer.Read<int>("SELECT COUNT(*) FROM ActiveSeasonalTrends WHERE TrendID = ?", season.TrendID) > 0);
            // SQLite yields 1 for a comparison that holds, so this says that the song's copy of
            // the rating equals the theme's at each of the three points.
            Assert.Equal(1,
                TestCareer.Read<int>("SELECT s.ThemeRating = t.ThemeRating FROM Songs s JOIN ThemeTrends t USING (ThemeID) WHERE SongID = ?", song));
        }
        // Other seasons may be active in the week after this one. They have to end as well before
        // the ratings can equal those from the start.
        ThemesManager.EndAllActiveSeasonalTrends();
        Assert.Equal(ratings, Ratings());

        // Ordered by theme, so that the lists compare row by row, and with IsSeasonal, so that a
        // mark left behind shows up even if the rating is right again.
        static List<string> Ratings() => Db.Query<string>("SELECT ThemeID || ' ' || ThemeRating || ' ' || IsSeasonal FROM ThemeTrends ORDER BY ThemeID");
    }
}
