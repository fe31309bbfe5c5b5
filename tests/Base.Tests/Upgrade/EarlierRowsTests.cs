/*
 * Checks that loading a career converts rows in the shape that older games wrote. Each test starts
 * from a fresh career in slot 1, writes such rows into the open save with SQL and calls Reload,
 * which marks the career as old, leaves it and loads it again. The outcome is then read back
 * through SQL or the game's own classes. Rows have to be written before Reload, and some tests
 * reload twice to show that what is already converted stays as it is.
 */
namespace KEL.Tests;

/// <summary>What an earlier version of the game has planned takes place, on its day.</summary>
public sealed class EarlierRowsTests : IDisposable
{
    private readonly TestGame game = new();

    /// <summary>
    /// xUnit builds a new instance for each test and disposes of it afterwards, so no test sees the
    /// rows of another.
    /// </summary>
    public EarlierRowsTests() => game.Create(1, "Ana", "Earlier");

    public void Dispose() => game.Dispose();

    /// <summary>As if a game that writes these rows otherwise had played on.</summary>
    private void Reload()
    {
        // Set while the career is still open, so that it goes through Leave into the next load.
        // Each call sets it again, so rows that are already converted are treated as old once
        // more.
        GameManager.Career.version = 0;
        TestGame.Leave();
        game.Load(1);
        Assert.Empty(game.Errors);
    }

    private static T Read<T>(string sql, params object?[] values) => TestGame.Save.ExecuteScalar<T>(sql, values)!;

    /// <summary>They kept what an evening left for all. What of it was the player's stays so, whoever manages them later.</summary>
    [Fact]
    public void What_tours_have_brought_is_reckoned_once()
    {
        // The first show should give 3,600, which is 40% of 10,000 less the manager's 10%. The
        // loss of 1,000 gives -400, the same 40% with no cut taken. The third gets 3,300 from the
        // diary, 3,100 in Earned plus 200 in ToAdvance. The fourth has not taken place, so its
        // earned stays NULL and the query skips it.
        TestGame.Save.Execute("""
            INSERT INTO Managers (ManagerID, FirstName, LastName, Gender, Level, isHired, CutPercentage) VALUES (901, 'Max', 'Ten', 'Male', 1, 1, 10);
            INSERT INTO shows (tourid, week, year, day, revenue, pastEvent) VALUES (1, 1, 1, 3, 10000, 1), (1, 1, 1, 5, -1000, 1), (2, 9, 1, 2, 10000, 1), (2, 9, 1, 4, 10000, 0)
            """);
        GameManager.Career.tourDiary = new() { TourId = 2, Evenings = [new() { Earned = 3_100, ToAdvance = 200 }] };
        // The second round raises the cut to 50 when the shows are already settled. Reckoned anew,
        // the first would drop from 3,600 to 2,000, so equal numbers in both rounds prove that it
        // was not.
        foreach (var cut in new[] { 10, 50 })
        {
            TestGame.Save.Execute("UPDATE Managers SET CutPercentage = ?", cut);
            Reload();
            Assert.Equal([3_600, -400, 3_300], TestGame.Save.Query<float>("SELECT earned FROM shows WHERE earned IS NOT NULL ORDER BY RecId"));
        }
    }

    /// <summary>They were kept as midnight where the machine stood.</summary>
    [Fact]
    public void Dates_are_the_same_wherever_they_were_written()
    {
        var friday = GameCalendar.DateOf(GameManager.week + 1, GameManager.year, 5);
        var outlet = Catalogue.ExecuteScalar<int>("SELECT MIN(id) FROM media WHERE interview = 1 AND medium = 'Radio'");
        var action = Catalogue.ExecuteScalar<string>("SELECT Action FROM MediaActions WHERE CoreAction = 'Interview' LIMIT 1");
        GameCalendar.Book(friday.AddDays(-2), new CalendarEvent { EventType = action, ThirdPartyID = outlet, ThirdPartyType = "Media", EventName = "A talk" });
        TestGame.Save.Execute("""
            INSERT INTO Discs (Title, Artist, DiscFormat, Genre, Quality, Player, Released, isApproved, usesNewDateAPI, ReleaseDateString) VALUES ('Tide', ?, 'Single', 'Pop', 50, 1, 0, 1, 1, ?)
            """, GameManager.bandName, friday.ToString("yyyy. MM. dd"));
        // Hours east of UTC. Midnight at 5.75 lies 20,700 seconds before the date's own value, and
        // at -3.5 it lies 12,600 after. Rounding to the nearest day is not enough: 14 gives 10:00
        // on the day before, while -10 gives 10:00 on the day itself.
        foreach (var east in (double[])[-11, -10, -3.5, 0, 5.75, 13, 13.75, 14])
        {
            var hours = (long)(3_600 * east);
            // Both dates are written afresh in each round, because the Reload of the round before
            // has already put them right.
            TestGame.Save.Execute("UPDATE CalendarEvents SET EventDate = ? WHERE EventName = 'A talk'", GameCalendar.ToSeconds(friday.AddDays(-2)) - hours);
            TestGame.Save.Execute("UPDATE Discs SET ReleaseDateUNIX = ? WHERE Title = 'Tide'", GameCalendar.ToSeconds(friday) - hours);
            Reload();
            // The offset stands on both sides only so that a failure shows which one it was.
            Assert.Equal((east, friday.AddDays(-2)),
                (east, GameCalendar.FromSeconds(Read<long>("SELECT EventDate FROM CalendarEvents WHERE EventName = 'A talk'"))));
            Assert.Equal((east, friday), (east, GameCalendar.FromSeconds(Read<long>("SELECT ReleaseDateUNIX FROM Discs WHERE Title = 'Tide'"))));
        }
    }

    [Fact]
    public void A_tour_in_a_week_that_the_year_lacks_begins_with_the_next_year()
    {
        // Week 53 is out of place only in a year of 52 weeks, so one is sought among this year and
        // the next two. First throws if there is none.
        var year = Enumerable.Range(GameManager.year, 3).First(year => GameCalendar.WeeksIn(year) == 52);
        // Snow plays in weeks 52, 53, 1 and 2. Week 53 becomes week 1 of the next year, and the
        // shows behind it move on by one to 2 and 3, so that no two fall together. Its general
        // sale and the beginning of Ice move from 53 to 1 as well, while Ice's sale in week 41
        // stays.
        TestGame.Save.Execute("""
            INSERT INTO tours (RecId, Tour, WeekBegin, YearBegin, TourLength, PresaleWeek, PresaleYear, GeneralWeek, GeneralYear) VALUES (1, 'Snow', 52, ?1, 4, 40, ?1, 53, ?1), (2, 'Ice', 53, ?1, 1, 40, ?1, 41, ?1);
            INSERT INTO shows (tourid, week, year, day, venueid) VALUES (1, 52, ?1, 5, 1), (1, 53, ?1, 5, 1), (1, 1, ?1 + 1, 5, 1), (1, 2, ?1 + 1, 5, 1)
            """, year);
        Reload();
        Assert.Equal($"Snow 52 {year} 1 {year + 1}, Ice 1 {year + 1} 41 {year}",
            Read<string>("SELECT group_concat(Tour || ' ' || WeekBegin || ' ' || YearBegin || ' ' || GeneralWeek || ' ' || GeneralYear, ', ') FROM tours"));
        Assert.Equal($"52 {year}, 1 {year + 1}, 2 {year + 1}, 3 {year + 1}", Read<string>("SELECT group_concat(week || ' ' || year, ', ') FROM shows"));
    }

    /// <summary>It has the days of the next year's first week.</summary>
    [Fact]
    public void A_career_that_was_left_in_a_week_that_the_year_lacks_lives_it_once()
    {
        var year = Enumerable.Range(GameManager.year, 3).First(year => GameCalendar.WeeksIn(year) == 52);
        // Here week 53 is being lived, in place of the next year's week 1. The show in 53
        // therefore stays, those in 1 and 2 move to 2 and 3, and the presale planned for week 1
        // comes forward to 53.
        TestGame.Save.Execute("""
            INSERT INTO tours (RecId, Tour, WeekBegin, YearBegin, TourLength, PresaleWeek, PresaleYear, GeneralWeek, GeneralYear) VALUES (1, 'Snow', 9, ?1 + 1, 3, 1, ?1 + 1, 2, ?1 + 1);
            INSERT INTO shows (tourid, week, year, day, venueid) VALUES (2, 53, ?1, 5, 1), (2, 1, ?1 + 1, 5, 1), (2, 2, ?1 + 1, 5, 1)
            """, year);
        (GameManager.week, GameManager.year) = (53, year);
        var monday = GameCalendar.Today;
        Reload();
        // A second conversion must not push the shows on again, from 2 and 3 to 3 and 4.
        Reload();
        Assert.Equal($"53 {year} 2 {year + 1}",
            Read<string>("SELECT PresaleWeek || ' ' || PresaleYear || ' ' || GeneralWeek || ' ' || GeneralYear FROM tours"));
        Assert.Equal($"53 {year}, 2 {year + 1}, 3 {year + 1}", Read<string>("SELECT group_concat(week || ' ' || year, ', ') FROM shows"));
        // Seven days on, the career has to be in week 2. Arriving in week 1 would mean living the
        // same days twice.
        TurnTests.Play("Relax", 7);
        Assert.Empty(game.Errors);
        Assert.Equal((monday.AddDays(7), 2, year + 1), (GameCalendar.Today, GameManager.week, GameManager.year));
    }

    [Fact]
    public void Records_that_are_out_keep_the_band_that_is_seen_on_them()
    {
        TestGame.Save.Execute("INSERT INTO Discs (Title, Artist, DiscFormat, Player, Released) VALUES ('Tide', ?, 'Single', 1, 1)", GameManager.bandName);
        Reload();
        // The second member joins only after a load with the record already out, so that load has
        // to fix who is seen on it. The record keeps one person, while a title that is not out
        // shows both.
        TestGame.Save.Execute("INSERT INTO bandmembers (name, gender, player, bandpos) VALUES ('Ben Hart', 'Male', 0, 2)");
        Reload();
        Assert.Equal((1, 2), (Sleeves.Of("Tide", "Single").Count, Sleeves.Of("Not out yet", "Single").Count));
    }

    [Fact]
    public void Who_was_in_the_band_keeps_their_face()
    {
        // The face is found by originalname, not by the name in use. The other name asked for
        // below belongs to nobody in the band and guards against a lookup that always says yes.
        TestGame.Save.Execute("INSERT INTO bandmembers (name, originalname, gender, player, bandpos) VALUES ('Jay', 'Min-jae Kwak', 'Male', 0, 2)");
        Reload();
        Assert.Equal((true, false), (EarlierFaces.Has("Min-jae Kwak"), EarlierFaces.Has("Hana Mizusora")));
    }

    [Fact]
    public void A_set_that_nobody_can_play_any_more_holds_up_no_other()
    {
        var soon = GameCalendar.Today.AddDays(3);
        // The first two sets are the ones that cannot be played: one has another slot and falls a
        // day before the good one, the other lies two years back. Both are inserted ahead of the
        // good one, so they would be met first.
        foreach (var (slot, day) in ((int, DateTime)[])[(99_999, soon.AddDays(-1)), (1, soon.AddYears(-2)), (1, soon)])
        {
            TestGame.Save.Execute(
                "INSERT INTO FestivalInstances (FestivalID, Year, StartDate, EndDate, AnnouncementDate, HasPlayerPerformance) VALUES (1, 1, ?1, ?1, ?1, 1)",
                StoredDate.Text(day));
            // last_insert_rowid() ties the set to the festival inserted just before, so no other
            // insert may come between the two.
            TestGame.Save.Execute("INSERT INTO FestivalLineupInstances (InstanceID, SlotID, PerformerName, IsPlayer, PaymentAmount, PerformanceDate) VALUES (last_insert_rowid(), ?, ?, 1, 500, ?)",
                slot, GameManager.bandName, StoredDate.Text(day));
        }
        Reload();
        TurnTests.Play("Relax", 7);
        Assert.Empty(game.Errors);
        // group_concat would join a second result with a comma, so this also proves that only one
        // set was played.
        Assert.Equal(StoredDate.Text(soon), Read<string>("SELECT group_concat(PerformanceDate) FROM FestivalPerformanceResults"));
        // The sets that were not played must not stay open either, or they would be waiting still.
        Assert.Equal(0, Read<int>("SELECT COUNT(*) FROM FestivalInstances WHERE HasPlayerPerformance = 1 AND IsCompleted = 0"));
    }

    [Fact]
    public void A_studio_that_was_dearer_to_keep_costs_what_it_costs_today()
    {
        // An UPDATE reaches only rows that exist, so the studio is asked for first.
        PersonalStudioManager.GetPlayerStudio();
        TestGame.Save.Execute("UPDATE PlayerStudio SET CurrentLevel = 8, MonthlyMaintenanceCost = 20000");
        Reload();
        Assert.Equal(PersonalStudioManager.GetUpgradeLevel(8)!.MonthlyMaintenanceCost, PersonalStudioManager.GetPlayerStudio().MonthlyMaintenanceCost);
    }

    [Fact]
    public void A_song_with_guests_that_only_told_its_title_is_still_a_version()
    {
        // Only 900002 gets a link, to 900001, whose title it names as its original. 900003 names
        // its own title and gets none. Joining a NULL link gives NULL, which group_concat skips,
        // so unlinked songs are missing from the result.
        TestGame.Save.Execute("""
            INSERT INTO Songs (SongID, Band, Player, Song, OriginalTitle, FeaturedArtists) VALUES (900001, ?1, 1, 'Rain', NULL, NULL), (900002, ?1, 1, 'Rain feat. Vex', 'Rain', 1), (900003, 'Vex', 1, 'Snow', 'Snow', 1)
            """, GameManager.bandName);
        Reload();
        Assert.Equal("900002 900001", Read<string>("SELECT group_concat(SongID || ' ' || OriginalSongRowid) FROM Songs WHERE SongID > 900000"));
    }

    /// <summary>Their next stage and their awards hang on it.</summary>
    [Fact]
    public void Producers_get_back_what_they_produced_for_others()
    {
        // Snow and Ice are marked as produced by the player but name Vex, and Hail names the
        // player instead of the band; all three should end with the band's name. Rain has it
        // already. Fog is not the player's and Sun was not produced, so neither joins them.
        TestGame.Save.Execute("""
            INSERT INTO Songs (SongID, Band, Player, Song, PlayerWritten, PlayerProduced, ProducerName) VALUES
                (900001, 'Vex', 1, 'Rain', 1, 1, ?1), (900002, 'Vex', 1, 'Snow', 1, 1, 'Vex'), (900003, ?1, 1, 'Hail', 1, 0, ?2), (900004, 'Vex', 0, 'Fog', 0, 0, 'Vex'), (900005, 'Vex', 1, 'Sun', 1, 0, NULL);
            INSERT INTO SongsArchive (SongID, Band, Song, PlayerProduced, ProducerName) VALUES (900006, 'Vex', 'Ice', 1, 'Vex');
            INSERT INTO Discs (DiscID, Title, Artist, DiscFormat) VALUES (900002, 'Snow', 'Vex', 'Single');
            INSERT INTO songsdiscsNPCs (DiscID, SongID) VALUES (900002, 900002);
            INSERT INTO Nominees (Awardshow, Year, Nominee, Winner, DiscTitle, DiscFormat) VALUES (?3, 0, 'Vex', 1, 'Snow', 'Single')
            """, GameManager.bandName, GameManager.playerName, Catalogue.ExecuteScalar<string>("SELECT Awardshow FROM awardshows LIMIT 1"));
        Reload();
        Reload();
        Assert.Equal("Rain Snow Hail Ice",
            Read<string>("SELECT group_concat(Song, ' ') FROM AllSongs WHERE SongID > 900000 AND ProducerName = ?", GameManager.bandName));
        // Rain and Snow are marked as written too, but only songs without the produced mark get
        // the band as songwriter.
        Assert.Equal("Hail Sun",
            Read<string>("SELECT group_concat(Song, ' ') FROM AllSongs WHERE SongID > 900000 AND SongwriterName = ?", GameManager.bandName));
        // Snow's award is found through its disc and songsdiscsNPCs. After two loads it must still
        // count once.
        Assert.Equal(1, PlayerStatsService.GetInt("producer.producedAwardWinner", 0));
    }
}
