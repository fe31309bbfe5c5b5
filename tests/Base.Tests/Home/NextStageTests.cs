/*
 * Checks which step home proposes next in a career, in which order steps come up and what is
 * reported as done. Each test opens a TestCareer, writes songs, records, tours, money or fame into
 * the save and the game's statics, and asks NextStage what follows from them. Step returns the
 * proposal's text and leaves the proposal in NextStage.Aim, whose second line many tests read as
 * well. Said and Steps ask over several turns, because steps that are equally due take turns by
 * the count in TurnsTaken, and Told returns the news of finished steps. No week is played: a turn
 * passes here by raising that count.
 */
namespace KEL.Tests;

/// <summary>
/// The career variable in each test is never read. Creating it is what prepares the game's statics
/// and the save that TestCareer.Save reaches, and the using declaration keeps it until the test
/// ends, also when an assertion throws.
/// </summary>
public class NextStageTests
{
    /// <summary>A newcomer's road, step by step: what is done makes room for what follows, and is told once.</summary>
    [Fact]
    public void Home_always_knows_the_next_step()
    {
        using var career = new TestCareer();
        var stats = AchievementManager.playerStats;
        // Five percent in each region is less than the 11% that this stage asks for, so fame is
        // not settled yet when gigs come up below.
        BeKnownTo(5);
        // Whoever is known from the start still begins with a song.
        LevelsManager.LevelValue = 2;
        Assert.Equal("Write your first song", Step());
        LevelsManager.LevelValue = 1;
        Assert.Equal("Write your first song", Step());
        // Two drafts of different quality, so that the proposal has to pick the better one. With
        // 14 creativity the first recording is still proposed, but with a warning beside it; later
        // in a career the same 14 calls for a week of rest.
        TestCareer.Save.Execute(
            "INSERT INTO Songs (Band, Player, Song, Genre, Recorded, WrittenQuality) VALUES (?1, 1, 'Tide', 'Pop', 0, 60), (?1, 1, 'Drift', 'Pop', 0, 20)",
            TestCareer.Band);
        Attributes.creativity = 14;
        Assert.Equal(("Record \"Tide\"", "With few ideas, the recording comes out weaker."), (Step(), NextStage.Aim!.Beside));
        // The weaker draft has to go first. The update after it has no condition and would record
        // both songs, and then the count of one song for an EP further down would not fit.
        TestCareer.Save.Execute("DELETE FROM Songs WHERE Song = 'Drift'");
        TestCareer.Save.Execute("UPDATE Songs SET Recorded = 1");
        Assert.Equal("Join the free digital store", Step());
        // Without the store there is nowhere to sell the single, so joining it comes before the
        // release. This setting is what many tests write to get that step out of their way.
        DatabaseSetting.Write("hasDigitalSalesUnlocked", "1");
        Assert.Equal("Release \"Tide\"", Step());
        // A label that has let the player go may hold all there is.
        TestCareer.Save.Execute("UPDATE Songs SET RecordCompanyId = 55, ownsMasters = 0");
        Assert.Equal("Write a new song", Step());
        TestCareer.Save.Execute("UPDATE Songs SET ownsMasters = 1");
        // Adds a single that isn't released. A planned record is enough to lead on to the next
        // step, here the gigs.
        Plan("Single");
        Assert.Equal("Play two weeks of bars", Step());
        (stats.hasCompletedBarsAndClubsTwoWeeks, stats.TimesPracticed) = (true, 3);
        // "Tide" is on the single and still counts towards the EP, as the first of four songs. The
        // same numbers have to be in PartsDone and Parts as in the text.
        Assert.Equal("Songs recorded for an EP: 1 of 4", Step());
        Assert.Equal((1, 4, "Write a new song"), (NextStage.Aim!.PartsDone, NextStage.Aim.Parts, NextStage.Aim.Beside));
        foreach (var title in new[] { "Ebb", "Flow", "Foam" })
            TestCareer.RecordedSong(title);
        // With three more songs there are four, but "Foam" now belongs to label 55 without its
        // masters. Recorded songs that can't be released are not counted, so three remain.
        TestCareer.Save.Execute("UPDATE Songs SET RecordCompanyId = 55, ownsMasters = 0 WHERE Song = 'Foam'");
        Assert.Equal("Songs recorded for an EP: 3 of 4", Step());
        TestCareer.Save.Execute("UPDATE Songs SET ownsMasters = 1 WHERE Song = 'Foam'");
        // A label that would refuse it wants better songs first.
        Attributes.recordLabel = Catalogue.ExecuteScalar<string>("SELECT Label FROM recordlabels ORDER BY MinQuality DESC LIMIT 1")!;
        TestCareer.Save.Execute("UPDATE Songs SET RecordedQuality = 20");
        Assert.Equal("Your label wants better songs for an EP", Step());
        Attributes.recordLabel = "";
        Assert.Equal("Release an EP", Step());
        // Open puts its dialog into the main view model, and nothing before this line has made one
        // in this test.
        Machine.Markup.DataContext = new MainViewModel();
        NextStage.Aim!.Open();
        Assert.Equal("EP", Assert.IsType<ReleaseWizardPopupViewModel>(XamlManager.MainViewModel!.ActiveDialog).SelectedFormat);
        Plan("EP");
        BeKnownTo(50);
        // Nobody practices for ten weeks on end, or plays again right after a tour.
        TestCareer.Save.Execute("INSERT INTO tours (WeekBegin, YearBegin) VALUES (?, ?)", GameManager.week, GameManager.year);
        // A tour that starts this week comes before all other steps. Steps also raises the turn
        // count, by one here and by three below, so the Said(2) that follows begins with the fifth
        // turn, in which gigs are proposed in place of practice.
        Assert.Equal(["Launch Tour"], Steps(1));
        TestCareer.Save.Execute("DELETE FROM tours");
        Assert.All(Steps(3), step => Assert.Equal("Practice: 3 of 10", step));
        Assert.Equal([("Play two more weeks of gigs", "Then practice: 3 of 10"), ("Practice: 3 of 10", "Needed to become a Local Artist")], Said(2));
        // Worn out, the player still practices, but rests first when gigs have to make them known.
        Attributes.health = 30;
        // At 50% known, low health doesn't interrupt practice in any of four turns. At 5% the fame
        // has to come from gigs, and these need rest first.
        Assert.All(Steps(4), step => Assert.Equal("Practice: 3 of 10", step));
        BeKnownTo(5);
        Assert.Equal("Rest a week, then go on", Step());
        BeKnownTo(50);
        Attributes.health = 100;
        Assert.Equal(
            "Done: your first song, your first recording, a date for your first record, two weeks of bars, four songs for an EP, a date for your EP, at least 11% know you.",
            Told());
        // Asking a second time without any change gives nothing: what has been reported is
        // remembered.
        Assert.Equal("", Told());
        stats.TimesPracticed = 10;
        Assert.Equal("At least 11% know you: 0 of 4 weeks", Step());
        // A planned record is no release yet.
        LevelsManager.Weeks = 4;
        Assert.Equal("Still to come: Record and release an EP", Step());
        // A released EP, not the planned one from above, finishes the stage. The songs are marked
        // as used on a single, or home would still have one to propose for release.
        stats.EPsReleased = 1;
        TestCareer.Save.Execute("UPDATE Songs SET Single = 1");
        Assert.Equal("All done: your next stage begins next week", Step());

        // All regions get the same value in one statement. Each column refers to ?1, so the
        // percent is passed once for as many codes as there are.
        static void BeKnownTo(int percent) =>
            TestCareer.Save.Execute($"UPDATE bandmembers SET {string.Join(", ", Regions.Codes.Select(code => $"{code}Pop = ?1"))}", percent);

        // Leaves Released and the release date to the table's defaults, which makes the record a
        // planned one. The title stays the same for both formats.
        static void Plan(string format) =>
            TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, DiscFormat) VALUES ('Tide', ?, 1, ?)", TestCareer.Band, format);
    }

    /// <summary>A career is made in four regions. Who lives in another one is led to that of the four where they are best known.</summary>
    [Theory]
    [InlineData("Japan", "UK", " in the UK", "Only fame in the USA, Latin America, the UK or Europe lifts your career.")]
    [InlineData("Africa", "Europe", " in Europe", "Only fame in the USA, Latin America, the UK or Europe lifts your career.")]
    [InlineData("UK", "", "", "Needed to become a Local Artist")]
    public void Gigs_lead_to_where_they_count(string home, string region, string place, string why)
    {
        using var career = new TestCareer();
        DatabaseSetting.Write("hasDigitalSalesUnlocked", "1");
        (Attributes.location, Attributes.money) = (home, 50_000);
        TestCareer.RecordedSong("Tide");
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, DiscFormat) VALUES ('Tide', ?, 1, 'Single'); UPDATE Songs SET Single = 1", TestCareer.Band);
        // The home and the region of the case stand at 14, the others at 0. Japan and Africa are
        // not among the four regions that count, so the player is sent to the UK or to Europe,
        // where 14 beats 0. For a player in the UK the home itself counts, and the text names no
        // place.
        foreach (var code in Regions.Codes)
            TestCareer.Save.Execute($"UPDATE bandmembers SET {code}Pop = ?", code == Regions.Code(home) || code == Regions.Code(region) ? 14 : 0);
        Assert.Equal(($"Play two weeks of bars{place}", why), (Step(), NextStage.Aim!.Beside));
        Machine.Markup.DataContext = new MainViewModel();
        NextStage.Aim!.Open();
        // The button has to lead where the text points: to the page of small venues at home, or to
        // the bars and clubs of the region that was named.
        Assert.Equal(region == "" ? "Play Small Venues" : $"Bars & Clubs, {region}", Assert.IsType<ActivitiesViewModel>(XamlManager.MainViewModel!.CurrentScreen).Title);

        // Who is known at home and has no money left earns it there.
        var stats = AchievementManager.playerStats;
        (stats.hasCompletedBarsAndClubsTwoWeeks, stats.TimesPracticed, stats.EPsReleased, Attributes.money) = (true, 10, 1, -500);
        Assert.Equal("Earn money: play gigs for two weeks", Step());
        Attributes.money = 50_000;
        Assert.Equal(("At least 11% know you: 0 of 4 weeks", $"Gigs{place} help: play for two weeks."), (Step(), NextStage.Aim!.Beside));
        // A manager finds interviews at home only, until others know the player, too.
        TestCareer.Save.Execute(
            "INSERT INTO Managers (FirstName, LastName, Gender, Level, isHired, CutPercentage, WeeklySalary) VALUES ('Max', 'Ten', 'Male', 1, 1, 4, 1300)");
        // Called for its effect alone: it sets NextStage.Aim anew, and the next line reads the
        // second line of that. Without it the text from before the manager was hired would be
        // compared.
        Step();
        Assert.Equal(region == "" ? "Interviews and gigs help." : $"Gigs{place} help: play for two weeks.", NextStage.Aim!.Beside);
        (LevelsManager.LevelValue, stats.MusicVideosReleased, stats.hasSuccessfulMediaAppearance) = (2, 1, true);
        // The video and the interview are ticked off just above and the home here, which leaves
        // the long tour as the next step of the second stage. Its text names the region again,
        // since bars at home wouldn't count for a player from Japan or Africa.
        PlayerActions.MoveTo("Apartment");
        Assert.Equal($"Tour bars{place} for eight weeks, $4,000", Step());
    }

    /// <summary>Whoever only presses what home proposes would work on without ideas for ever.</summary>
    [Fact]
    public void Rest_is_a_step_of_its_own()
    {
        using var career = new TestCareer();
        DatabaseSetting.Write("hasDigitalSalesUnlocked", "1");
        TestCareer.RecordedSong("Tide");
        // The draft "Ebb" is ready for the studio, and yet rest comes first with only 14
        // creativity. The line beside it says what the rest is for, here the second of four songs.
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, DiscFormat) VALUES ('Tide', ?1, 1, 'Single'); INSERT INTO Songs (Band, Player, Song, Recorded, WrittenQuality) VALUES (?1, 1, 'Ebb', 0, 70)", TestCareer.Band);
        (AchievementManager.playerStats.hasCompletedBarsAndClubsTwoWeeks, Attributes.creativity) = (true, 14);
        Assert.Equal(("Rest a week, then go on", "Songs recorded for an EP: 1 of 4"), (Step(), NextStage.Aim!.Beside));
        // The planned EP and ten practices settle what else this stage asks for, so being known is
        // what remains. The creativity of 14 no longer matters for that, but a health of 50 does,
        // and the two lines change places.
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, DiscFormat, ReleaseDateUNIX) VALUES ('Tide', ?, 1, 'EP', ?)",
            TestCareer.Band, GameCalendar.ToSeconds(GameCalendar.Today.AddDays(18)));
        AchievementManager.playerStats.TimesPracticed = 10;
        Assert.Contains("% know you", Step());
        Attributes.health = 50;
        Assert.Equal("Rest a week, then go on", Step());
        Assert.Contains("% know you", NextStage.Aim!.Beside);

        (AchievementManager.playerStats.CareerType, Attributes.creativity) = ("Songwriter", 4);
        // Lists whatever songs there are, so the songwriter has none left to offer and would have
        // to write a new one. With 4 creativity that begins with a week of rest.
        TestCareer.Save.Execute("INSERT INTO MarketplaceSongListings (SongID, SellerType, SellerName, ListPrice, DateListed) SELECT SongID, 'Player', Band, 100, '2024-01-01' FROM Songs; UPDATE Songs SET Recorded = 1");
        Assert.Equal(("Rest a week, then go on", "Songs for others: 0 of 5"), (Step(), NextStage.Aim!.Beside));
    }

    /// <summary>Copies and shirts sell for months: home leads to what makes them, by turns.</summary>
    [Fact]
    public void What_is_sold_for_months_begins_with_something_to_do()
    {
        using var career = new TestCareer();
        var stats = AchievementManager.playerStats;
        (LevelsManager.LevelValue, Attributes.money, Attributes.creativity) = (3, 50_000, 50);
        (stats.hasSignedRecordDealBefore, stats.hasPromotedOnVediza, stats.hasBoughtNewClothing) = (true, true, true);
        TestCareer.RecordedSong("Tide 0");
        TestCareer.Save.Execute("UPDATE Songs SET Single = 1");
        Assert.Equal("Join the free digital store", Step());
        DatabaseSetting.Write("hasDigitalSalesUnlocked", "1");
        stats.hasPromotedOnVediza = false;
        // A released album that was never promoted brings up the promotion. Once the record itself
        // is marked as promoted, nothing is left to do with it and the step goes, although the
        // player's own flag is still false.
        TestCareer.Save.Execute("INSERT INTO Discs (DiscID, Title, Artist, Player, DiscFormat, Released) VALUES (1, 'Tide', ?, 1, 'Album', 1)", TestCareer.Band);
        Assert.Equal("Promote a record on Vediza", Step());
        TestCareer.Save.Execute("UPDATE Discs SET VedizaPromo = 1");
        Assert.NotEqual("Promote a record on Vediza", Step());
        stats.hasPromotedOnVediza = true;
        TestCareer.Save.Execute("DELETE FROM Discs");
        // Six songs and "Tide 0" make seven of the eight that an album needs. Being out as singles
        // doesn't keep them from it; the marks merely stop home from proposing each as a single.
        for (var song = 1; song < 7; song++)
            TestCareer.RecordedSong($"Tide {song}");
        TestCareer.Save.Execute("UPDATE Songs SET Single = 1");
        Assert.Equal(("Album copies: 0 of 100K", "Songs recorded for an album: 7 of 8"), (Step(), NextStage.Aim!.Beside));
        TestCareer.RecordedSong("Ebb");
        TestCareer.Save.Execute("UPDATE Songs SET Single = 1");
        Assert.Equal(("Album copies: 0 of 100K", "Release an album"), (Step(), NextStage.Aim!.Beside));
        Machine.Markup.DataContext = new MainViewModel();
        NextStage.Aim!.Open();
        var wizard = Assert.IsType<ReleaseWizardPopupViewModel>(XamlManager.MainViewModel!.ActiveDialog);
        // The wizard has to open ready for use, with the format chosen and all eight songs ticked.
        Assert.Equal(("Album", 8), (wizard.SelectedFormat, wizard.AvailableTracks.Count(track => track.IsSelected)));
        // A deal that still asks for an EP takes no album before it.
        ContractManager.playerContract = new() { ContractLength = "Option Periods", EPsLeft = 1 };
        Assert.Equal(("Album copies: 0 of 100K", "Your label wants an EP first. Release an EP."), (Step(), NextStage.Aim!.Beside));
        // With the last album on its way, the label would keep what is recorded now.
        TestCareer.Save.Execute("""
            INSERT INTO Discs (DiscID, Title, Artist, Player, DiscFormat, Released, ReleaseDateUNIX) VALUES (2, 'Tide', ?1, 1, 'Album', 0, 1);
            INSERT INTO Songs (Song, Band, Player, Recorded, WrittenQuality) VALUES ('Draft', ?1, 1, 0, 50)
            """, TestCareer.Band);
        ContractManager.playerContract = new() { ContractLength = "Album Cycles" };
        // A draft is at hand, yet the line says to write: recorded now, the song would belong to
        // the label that the player is about to leave. With CatalogueRights set, the same draft
        // goes to the studio.
        Assert.Equal(("Album copies: 0 of 100K", "Write a new song"), (Step(), NextStage.Aim!.Beside));
        ContractManager.playerContract.CatalogueRights = true;
        Assert.Equal(("Album copies: 0 of 100K", "Record \"Draft\""), (Step(), NextStage.Aim!.Beside));
        TestCareer.Save.Execute("DELETE FROM Discs; DELETE FROM Songs WHERE Song = 'Draft'");
        ContractManager.playerContract = new();
        // Album and shirts take turns, so one more turn brings the shirts. Level 0 of the web
        // store can't sell any, which is why the line beside asks for level 1 first.
        stats.TurnsTaken++;
        Assert.Equal(("Shirts: 0 of 25K", "Your web store sells shirts from level 1"), (Step(), NextStage.Aim!.Beside));
        GameManager.currentWebstoreLevel = 1;
        Assert.Equal(("Shirts: 0 of 25K", "Sell shirts as merch"), (Step(), NextStage.Aim!.Beside));
        stats.TurnsTaken++;
        // Fans buy thousands a week: more of them are ordered before they are gone, whatever else has its turn.
        TestCareer.Save.Execute("""
            UPDATE bandmembers SET CoreFollowersUSA = 400000;
            INSERT INTO merchinventory (ProductName, ProductType, isProduct, isActive, Price, SetPrice, MarketValue, Demand, Popularity, RemainingInventory)
                VALUES ('Tide', 'Shirt', 1, 1, 1, 2, 2, 0.6, 1.25, 100)
            """);
        // The count was raised once more before this, which would give the turn back to the album.
        // With 400,000 followers and 100 shirts in stock the order can't wait, and shirts are
        // named all the same. A million in stock ends the orders.
        Assert.Equal("Shirts: 0 of 25K", Step());
        Assert.Matches("^Order .*,000 more shirts$", NextStage.Aim!.Beside);
        TestCareer.Save.Execute("UPDATE merchinventory SET RemainingInventory = 1000000");
        Assert.DoesNotContain(Said(4), said => said.Beside.Contains("Order"));
        TestCareer.Save.Execute("DELETE FROM merchinventory");
        // Nobody waits for years until a label no longer takes most of it.
        (Attributes.recordLabel, Attributes.kType) = ("Somebody", "360 Deal");
        ContractManager.playerContract = new() { ContractLength = "Fixed Term", FixedTermLeft = 100, MerchRoyalties = 0.1f };
        // The label leaves the player a tenth of the merch income. With 100 left on the term,
        // shirts are proposed even at a loss; with 10 left the step isn't mentioned in any of four
        // turns, as waiting is then the better way.
        Assert.Contains(("Shirts: 0 of 25K", "Sell shirts as merch, even at a loss"), Said(4));
        ContractManager.playerContract.FixedTermLeft = 10;
        Assert.DoesNotContain("Shirts: 0 of 25K", Steps(4));
        (Attributes.recordLabel, ContractManager.playerContract) = ("", new());
        // Nobody is sent to launch what hardly anybody would buy.
        TestCareer.Save.Execute("UPDATE bandmembers SET LocalPop = 8, UKPop = 8, EUPop = 8, USAPop = 25");
        // Fame is 8% in three regions and 25% in the USA, and the step stays but says that too few
        // know the player. At 50% that is no longer in the way, but $2,500 is too little to begin
        // with, so shirts aren't named.
        Assert.Contains(Said(4), said => said.Step == "Shirts: 0 of 25K" && said.Beside.StartsWith("Too few know you yet. "));
        TestCareer.Save.Execute("UPDATE bandmembers SET USAPop = 50, UKPop = 50");
        Attributes.money = 2_500;
        Assert.DoesNotContain("Shirts: 0 of 25K", Steps(4));
    }

    /// <summary>Gigs and the studio take turns, but a record comes out as soon as nobody waits for another one, if the label wants it. Who loses their stage hears of it first.</summary>
    [Theory]
    [InlineData(19.6f, 0, "", "19.6% know you. Below 20% you fall back a stage", "Gigs help: play for two weeks.")]
    [InlineData(19.6f, 1, "", "19.6% know you. Below 20% you fall back a stage", "Write a new song")]
    [InlineData(19.6f, 0, "out", "19.6% know you. Below 20% you fall back a stage", "Release \"Tide\"")]
    [InlineData(19.6f, 0, "planned", "19.6% know you. Below 20% you fall back a stage", "Gigs help: play for two weeks.")]
    [InlineData(19.6f, 0, "remastered", "19.6% know you. Below 20% you fall back a stage", "Release \"Tide\"")]
    [InlineData(19.6f, 0, "refused", "19.6% know you. Below 20% you fall back a stage", "Gigs help: play for two weeks.")]
    [InlineData(20, 0, "", "Write a song for a demo", "Signing to a label of your own counts, too.")]
    public void Whoever_is_being_forgotten_is_led_back_to_their_fans(float known, int turns, string last, string step, string beside)
    {
        using var career = new TestCareer();
        // The stage is set first and LevelCheck called after it. All tests here that use both keep
        // this order, so that what hangs on the stage fits the new one.
        LevelsManager.CurrentLevel = LevelsManager.Level.LocalCelebrity;
        LevelsManager.LevelCheck();
        // The four regions that count get the same value and the other five get 0, so the result
        // is the value itself. At 19.6 the text keeps its decimal: rounded, it would say that 20%
        // know the player and that below 20% the stage is lost. At 20 exactly nothing is lost yet.
        TestCareer.Save.Execute(
            "UPDATE bandmembers SET USAPop = ?1, LocalPop = ?1, UKPop = ?1, EUPop = ?1, CAPop = 0, OCPop = 0, SKPop = 0, JPPop = 0, AFPop = 0", known);
        // An empty value adds no song and no record. Otherwise "Tide" is recorded and ready, and
        // the single "Ebb" is the player's latest record, in a state that depends on the case.
        if (last != "")
        {
            TestCareer.RecordedSong("Tide", 20);
            // "Ebb" is released in the cases "out" and "refused". In "planned" it waits for a day
            // 18 days ahead, which holds "Tide" back. In "remastered" it is unreleased too, but
            // its date of 0 lies far in the past, so nobody waits for it and "Tide" may follow.
            TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, DiscFormat, Released, ReleaseDateUNIX) VALUES ('Ebb', ?, 1, 'Single', ?, ?)",
                TestCareer.Band, last is "out" or "refused", last == "planned" ? GameCalendar.ToSeconds(GameCalendar.Today.AddDays(18)) : 0);
        }
        if (last == "refused")
            Attributes.recordLabel = GameManager.GameDataService!.ExecuteScalar<string>("SELECT Label FROM recordlabels ORDER BY MinQuality DESC LIMIT 1")!;
        (Attributes.money, Attributes.creativity) = (50_000, 50);
        // Reads the last of the turns asked for. With turns = 0 that is the first, which belongs
        // to the gigs, and with 1 the second, which belongs to the studio.
        Assert.Equal((step, beside), Said(turns + 1)[turns]);
    }

    /// <summary>Whose good songs are all recorded isn't sent to the studio with the worst one.</summary>
    [Theory]
    [InlineData(40, "Record \"Ebb\"")]
    [InlineData(29, "Write a better song")]
    public void Only_a_song_worth_it_is_led_to_the_studio(float quality, string beside)
    {
        using var career = new TestCareer();
        LevelsManager.CurrentLevel = LevelsManager.Level.LocalCelebrity;
        LevelsManager.LevelCheck();
        // "Tide" has quality 64 and is already on an album, so it sets the measure without being
        // open for release. Against it, a draft of 40 is still worth recording and one of 29
        // isn't.
        TestCareer.RecordedSong("Tide", 64);
        TestCareer.Save.Execute("UPDATE Songs SET Album = 1; UPDATE bandmembers SET USAPop = 19, LocalPop = 19, UKPop = 19, EUPop = 19");
        TestCareer.Save.Execute("INSERT INTO Songs (Band, Player, Song, Recorded, WrittenQuality) VALUES (?, 1, 'Ebb', 0, ?)", TestCareer.Band, quality);
        (Attributes.money, Attributes.creativity) = (50_000, 50);
        Assert.Equal(["Gigs in the USA help: play for two weeks.", beside], Said(2).ConvertAll(said => said.Beside));

        // It won't help where that label sells it, however many are ready.
        TestCareer.RecordedSong("Spring", 64);
        Attributes.recordLabel = "Konbini Dreams";
        Step();
        Assert.Equal("Gigs in the USA help: play for two weeks.", NextStage.Aim!.Beside);
    }

    /// <summary>It would cost more fame than all records bring. Who is told in time needs fewer posts.</summary>
    [Theory]
    [InlineData(44, 0, false, "Write your first song")]
    [InlineData(45, 4, false, "Post on Vediza: 4 of 5 this year")]
    [InlineData(45, 5, false, "Write your first song")]
    [InlineData(70, 5, true, "Post on Vediza: 6 of 11 this year")]
    public void Who_never_posts_is_asked_to_before_people_forget_them(int weeks, int posts, bool isForgotten, string step)
    {
        using var career = new TestCareer();
        (GameManager.weekTotal, GameManager.week, GameManager.year) = (weeks, 20, 2);
        // These posts from week 10 of year 2 are the ones that count. The one added below, from
        // week 24 of year 1, is left out of the reckoning at first: with four recent posts the
        // text says 4 of 5, not 5 of 5.
        for (var post = 0; post < posts; post++)
            TestCareer.Save.Execute("INSERT INTO VedizaEvents (Player, Week, Year) VALUES (true, 10, 2)");
        // Before the next check they will be older than a year.
        TestCareer.Save.Execute("INSERT INTO VedizaEvents (Player, Week, Year) VALUES (true, 24, 1)");
        // Once people hold the opinion, more is asked for: 11 posts instead of 5. The old post is
        // less than a year old in week 20 and now counts as well, so five recent ones and that one
        // make 6.
        if (isForgotten)
            PublicOpinionsManager.AddOpinion(new RecluseOpinion());
        Assert.Equal(step, Step());
    }

    /// <summary>It takes months to make one.</summary>
    [Theory]
    [InlineData(129, "Write your first song")]
    [InlineData(130, "Songs recorded for an album: 0 of 8")]
    public void An_album_is_asked_for_before_the_last_one_is_forgotten(int weeks, string step)
    {
        using var career = new TestCareer();
        // What matters is how many weeks ago the album came out, so the date is reckoned back from
        // today and may fall below zero in a young career. At 129 weeks nothing is said, at 130
        // the next album comes first.
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, DiscFormat, Released, WkRelease) VALUES ('Tide', ?, 1, 'Album', 1, ?)",
            TestCareer.Band, GameManager.weekTotal - weeks);
        Assert.Equal(step, Step());
    }

    /// <summary>Half a year in which the player leaves everything undone: home speaks of all that is due, and of nothing twice running.</summary>
    [Theory]
    [InlineData(LevelsManager.Level.Unknown, "Release \"Tide\"", "Join the free digital store", "Play two weeks of bars", "Songs recorded for an EP: 1 of 4",
        "Practice: 0 of 10")]
    [InlineData(LevelsManager.Level.LocalArtist, "Release \"Tide\"", "Rent an apartment, $400 a week", "Tour bars for eight weeks, $4,000",
        "Hire a manager, then book an interview", "At least 21% know you: 0 of 4 weeks")]
    [InlineData(LevelsManager.Level.LocalCelebrity, "Release \"Tide\"", "Write a song for a demo", "Join the free digital store", "Buy new clothes", "Album copies: 0 of 100K",
        "Shirts: 0 of 25K", "At least 31% know you: 0 of 4 weeks")]
    [InlineData(LevelsManager.Level.UndergroundArtist, "Release \"Tide\"", "Have a level 2 or greater webstore", "Sell 50,000 hoodies", "Be on Good Terms with another artist",
        "Be invited to collaborate on another artist's single", "Get onto a Ruveveriv playlist legitimately", "At least 41% know you: 0 of 4 weeks")]
    public void What_is_left_undone_hides_nothing(LevelsManager.Level level, params string[] due)
    {
        // Each case names its stage and then any number of steps, which the params array collects.
        // They are the steps that have to come up at some time within the 24 turns, in whatever
        // order.
        using var career = new TestCareer();
        LevelsManager.CurrentLevel = level;
        LevelsManager.LevelCheck();
        TestCareer.RecordedSong("Tide");
        (GameManager.weekTotal, GameManager.year, Experience.Left) = (45, 2, 12);
        // Set just before this: 45 weeks, from which posts on Vediza are asked for, and 12 XP,
        // enough to be told to spend them. Both steps are due at each stage and are therefore
        // added to the list below.
        var said = Said(24);
        var steps = said.ConvertAll(line => line.Step);
        // Only a single isn't asked for: all else reads as more than a tip.
        Assert.DoesNotContain(said, line => line.Beside.StartsWith("On the way to") && line.Step != "Release \"Tide\"");
        // Except leaves the steps that never came up, so a failure names just what is missing.
        Assert.Equal([], due.Append("Spend your 12 XP").Append("Post on Vediza: 0 of 5 this year").Except(steps));
        // Pairs each turn with the one after it by zipping the list with itself, moved on by one.
        // No pair may name the same step twice.
        Assert.DoesNotContain(steps.Zip(steps.Skip(1)), turns => turns.First == turns.Second);

        // Losing the stage is no matter of taste.
        TestCareer.Save.Execute("UPDATE bandmembers SET USAPop = 1, LocalPop = 1, UKPop = 1, EUPop = 1");
        // At 1% the stage is about to be lost, and then each turn has to say so, where other steps
        // would take turns. A stage with FallsBelow at 0 can't be lost, so the check is left out
        // for it.
        if (LevelsManager.FallsBelow > 0)
            Assert.All(Steps(4), step => Assert.EndsWith("you fall back a stage", step));
    }

    /// <summary>Whoever never takes the rest that a long tour needs still reads of all else.</summary>
    [Fact]
    public void Nobody_is_told_to_rest_for_ever()
    {
        using var career = new TestCareer();
        LevelsManager.CurrentLevel = LevelsManager.Level.LocalArtist;
        LevelsManager.LevelCheck();
        TestCareer.RecordedSong("Tide");
        // 70 is too little for the eight-week tour that this stage asks for, so rest stands in for
        // it. The health stays as it is for 24 turns, as if the player never rested, and the other
        // steps still have to get their turns.
        Attributes.health = 70;
        var steps = Steps(24);
        Assert.Contains("Rest a week, then go on", steps);
        Assert.Equal([], new[] { "Release \"Tide\"", "Rent an apartment, $400 a week", "At least 21% know you: 0 of 4 weeks" }.Except(steps));
    }

    /// <summary>XP helps nobody before it is spent, nor does a song before it is out.</summary>
    [Fact]
    public void What_takes_no_week_is_not_put_off()
    {
        using var career = new TestCareer();
        DatabaseSetting.Write("hasDigitalSalesUnlocked", "1");
        TestCareer.RecordedSong("Tide");
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, DiscFormat, Released) VALUES ('Ebb', ?, 1, 'Single', 1)", TestCareer.Band);
        (LevelsManager.LevelValue, Experience.Left, AchievementManager.playerStats.TurnsTaken) = (2, 12, 1);
        // Two things could be done without using up a week, and the XP come before the release of
        // "Tide". With 9 left instead of 12 they are no longer mentioned and the release moves up.
        Assert.Equal("Spend your 12 XP", Step());
        // Gigs still get better by it where songs can't any more.
        TestCareer.Save.Execute("UPDATE bandmembers SET songwriting = 100, lyrics = 100, melody = 100, live = 60");
        Assert.Equal("Spend your 12 XP", Step());
        Experience.Left = 9;
        Assert.Equal("Release \"Tide\"", Step());

        // A tour has to wait for better health, a talk with a manager hasn't.
        TestCareer.Save.Execute("UPDATE Songs SET Album = 1");
        PlayerActions.MoveTo("Apartment");
        (AchievementManager.playerStats.MusicVideosReleased, Attributes.health) = (1, 70);
        // The home and the video are settled, which leaves the interview and the tour. The first
        // needs a manager and no health, the second needs more than 70, so rest takes its place in
        // the second turn.
        Assert.Equal(["Hire a manager, then book an interview", "Rest a week, then go on"], Steps(2));
    }

    /// <summary>It takes most of what the album brings, and counts on the day when it is signed.</summary>
    [Theory]
    [InlineData(true, 50_000, "Album copies: 50K of 100K")]
    [InlineData(true, 80_000, "Write a song for a demo")]
    [InlineData(false, 50_000, "Write a song for a demo")]
    public void A_first_deal_waits_for_the_album(bool isInStore, int copies, string step)
    {
        using var career = new TestCareer();
        (LevelsManager.LevelValue, AchievementManager.playerStats.hasPromotedOnVediza, AchievementManager.playerStats.hasBoughtNewClothing) = (3, true, true);
        if (isInStore)
            DatabaseSetting.Write("hasDigitalSalesUnlocked", "1");
        // All copies are sold in the USA. In the store, 50,000 copies leave the album as the step,
        // and at 80,000 the goal is near enough to begin with a demo. Without the store the same
        // 50,000 lead to the demo at once.
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, DiscFormat, Released, TotalSalesUSA) VALUES ('Tide', ?, 1, 'Album', 1, ?)", TestCareer.Band, copies);
        Assert.Equal(step, Step());
    }

    /// <summary>A tour that ends in exhaustion is paid for, and has to begin again.</summary>
    [Theory]
    [InlineData(90, "Tour bars for eight weeks, $4,000")]
    [InlineData(70, "Rest a week, then go on")]
    public void Nobody_is_sent_on_a_tour_that_they_cannot_finish(float health, string step)
    {
        using var career = new TestCareer();
        DatabaseSetting.Write("hasDigitalSalesUnlocked", "1");
        LevelsManager.LevelValue = 2;
        TestCareer.RecordedSong("Tide");
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, DiscFormat) VALUES ('Tide', ?, 1, 'Single'); UPDATE Songs SET Single = 1", TestCareer.Band);
        // A home, a video and a good interview are ticked off here and just below, so the tour is
        // the next step in both cases. Only the health differs: 90 is enough to set out, 70 asks
        // for rest first.
        PlayerActions.MoveTo("Apartment");
        (Attributes.money, Attributes.health, AchievementManager.playerStats.MusicVideosReleased) = (50_000, health, 1);
        AchievementManager.playerStats.hasSuccessfulMediaAppearance = true;
        Assert.Equal(step, Step());

        // Nor on one that something else is in the way of.
        LevelsManager.Weeks = 4;
        TestCareer.Save.Execute("INSERT INTO tours (Tour, WeekBegin, YearBegin, TourLength, PastTour) VALUES ('Booked', ?, ?, 2, 0)", GameManager.week + 6, GameManager.year);
        // The booked tour begins in six weeks, and one of eight weeks doesn't fit in before it.
        // The step is therefore put off to the line beside, and a song fills the time. That holds
        // for both values of health.
        Assert.Equal(("Write a new song", "After Booked: Tour bars for eight weeks, $4,000"), (Step(), NextStage.Aim!.Beside));
    }

    [Fact]
    public void Whom_a_label_wants_looks_at_its_offer_before_the_next_demo()
    {
        using var career = new TestCareer();
        (LevelsManager.LevelValue, Attributes.money) = (3, 50_000);
        TestCareer.RecordedSong("Tide");
        TestCareer.Save.Execute("UPDATE Songs SET Single = 1");
        // Steps(1) uses up one turn, which is why the next line can expect another step although
        // nothing in the save has changed.
        Assert.Equal("Join the free digital store", Steps(1)[0]);
        Assert.Equal("Write a song for a demo", Step());
        // A song that is written is all a demo needs; it isn't recorded here.
        TestCareer.Save.Execute("INSERT INTO Songs (Band, Player, Song) VALUES (?, 1, 'Ebb')", TestCareer.Band);
        Assert.Equal(["Send a demo to labels"], Steps(1));
        TestCareer.Save.Execute("INSERT INTO demosubmissions (DemoID, LabelID, SubmissionStatus, DecisionTime) VALUES (1, 1, 'Pending', 2); INSERT INTO recordlabels (Recid, RecordCompanyId, Name) VALUES (1, 1, 'Vault')");
        // One demo with a pending answer is enough: no second one is asked for while the label
        // decides. The active offer added after it turns the advice to the offers.
        Assert.NotEqual("Send a demo to labels", Step());
        TestCareer.Save.Execute("INSERT INTO contractoffers (companyid, weeks, isActive) VALUES (1, 2, true)");
        Assert.Equal("Look at your offers", Step());
        // Gigs pay more than the first deal leaves of them.
        Attributes.money = -500;
        // The size of the debt decides. At $500 gigs come before the offer that is waiting; at
        // $20,000 the offer itself is named as the way to earn money.
        Assert.Equal("Earn money: play gigs for two weeks", Step());
        Attributes.money = -20_000;
        Assert.Equal("Earn money: look at your record offers", Step());
    }

    /// <summary>Whoever is broke is led to what can be done and pays, and hears what it is for.</summary>
    [Theory]
    [InlineData("Artist", -3_000, 80, false, "Play two weeks of bars", "You owe $3,000. Rent is $150.")]
    [InlineData("Artist", -3_000, 80, true, "Earn money: play gigs for two weeks", "You owe $3,000. Rent is $150.")]
    [InlineData("Artist", 60, 80, true, "Earn money: play gigs for two weeks", "Bills due by Sunday: $150")]
    [InlineData("Artist", -3_000, 45, true, "Rest a week, then earn money", "You owe $3,000. Rent is $150.")]
    [InlineData("Artist", 900, 80, true, "Record \"Tide\"", "On the way to Local Artist")]
    [InlineData("Songwriter", -3_000, 80, true, "Earn money: sell a song", "You owe $3,000. Rent is $150.")]
    [InlineData("Producer", -3_000, 80, true, "Earn money: make a sample to sell", "You owe $3,000. Rent is $150.")]
    public void Whoever_is_broke_is_led_out_of_it(string path, float money, float health, bool hasPlayed, string step, string beside)
    {
        using var career = new TestCareer();
        AchievementManager.playerStats.CareerType = path;
        SongwriterLevelsManager.instance.InitializeDatabase();
        // An unrecorded song that the player wrote serves all careers: an artist with enough money
        // can record it, and a songwriter in debt can sell it.
        TestCareer.Save.Execute("INSERT INTO Songs (Band, Player, PlayerWritten, Song, Genre, Recorded) VALUES (?, 1, 1, 'Tide', 'Pop', 0)", TestCareer.Band);
        (LevelsManager.CurrentLevel, Attributes.money, Attributes.health, Attributes.creativity) = (LevelsManager.Level.Unknown, money, health, 50);
        LevelsManager.LevelCheck();
        AchievementManager.playerStats.hasCompletedBarsAndClubsTwoWeeks = hasPlayed;
        // The rent is $150. With $60 it can't be paid, so the bills are named although nothing is
        // owed yet; with $900 the ordinary step returns. A health of 45 puts rest before the gigs.
        // Whoever hasn't played bars yet gets the step of the stage itself, which brings money
        // too.
        Assert.Equal((step, beside), (Step(), NextStage.Aim!.Beside));
    }

    /// <summary>Gigs are advised only to whom they pay.</summary>
    [Theory]
    [InlineData("Artist", -3_000, true, 0, 1f, "Write a new song, then gigs pay more")]
    [InlineData("Artist", -3_000, false, 0, 0.15f, "Earn money: write for others, too")]
    [InlineData("Artist", -3_000, false, 9_000, 1f, "Earn money: write for others, too")]
    [InlineData("Triple Threat", -3_000, false, 9_000, 1f, "Earn money: sell a song")]
    [InlineData("Artist", -3_000, false, 0, 1f, "Earn money: play gigs for two weeks")]
    [InlineData("Artist", -90_000, false, 0, 1f, "Earn money: write for others, too")]
    public void Whom_gigs_do_not_help_is_led_elsewhere(string path, float money, bool isWorn, int advance, float share, string step)
    {
        using var career = new TestCareer();
        TestCareer.Save.Execute("INSERT INTO Songs (Band, Player, PlayerWritten, Song, Genre, Recorded) VALUES (?, 1, 1, 'Tide', 'Pop', 0)", TestCareer.Band);
        var stats = AchievementManager.playerStats;
        (stats.CareerType, stats.hasCompletedBarsAndClubsTwoWeeks) = (path, true);
        (Attributes.money, Attributes.health, Attributes.recordLabel, Attributes.kType) = (money, 80, "Somebody", "360 Deal");
        (Attributes.recoupedAdvancesLeft, ContractManager.playerContract.TourRoyalties) = (advance, share);
        // No song can be newer than int.MaxValue, so the three tours count as played with the same
        // songs, and two of them were in the USA. Gigs then pay too little, and a new song is
        // advised.
        if (isWorn)
            (GameManager.Career.newestSongOnTour, GameManager.Career.toursSinceNewSong) = (int.MaxValue, [new("USA", 0), new("USA", 0), new("UK", 0)]);
        // The fifth case is the measure: the full share, no advance and fresh songs, and so gigs
        // are advised. The others spoil that with worn songs, a share of 15%, an advance of 9,000
        // that is still to be earned back, or a debt of 90,000. A Triple Threat can sell a song
        // instead, where an artist is led to writing for others.
        Assert.Equal(step, Step());
    }

    /// <summary>What home says can be done at once: nobody is sent to write without ideas, nor on a tour that something falls into.</summary>
    [Theory]
    [InlineData("Artist", true, 4, false, "Rest a week, then earn money")]
    [InlineData("Songwriter", false, 4, false, "Rest a week, then earn money")]
    [InlineData("Producer", false, 4, false, "Earn money: make a sample to sell")]
    [InlineData("Triple Threat", false, 50, false, "Earn money: play gigs for two weeks")]
    [InlineData("Triple Threat", false, 50, true, "Earn money: write a song to sell")]
    [InlineData("Artist", false, 50, true, "Earn money: write for others, too")]
    public void The_way_out_of_debt_is_open(string path, bool isWorn, int creativity, bool isPromised, string step)
    {
        using var career = new TestCareer();
        SongwriterLevelsManager.instance.InitializeDatabase();
        (AchievementManager.playerStats.CareerType, AchievementManager.playerStats.hasCompletedBarsAndClubsTwoWeeks) = (path, true);
        (Attributes.money, Attributes.creativity) = (-3_000, creativity);
        // The same state as in the test before: three tours since the last new song. What would
        // help is writing, but with 4 creativity that has to wait for a week of rest.
        if (isWorn)
            (GameManager.Career.newestSongOnTour, GameManager.Career.toursSinceNewSong) = (int.MaxValue, [new("USA", 0), new("USA", 0), new("UK", 0)]);
        // Two weeks of gigs take three, with the rehearsals.
        if (isPromised)
            TestCareer.Save.Execute("INSERT INTO tours (Tour, WeekBegin, YearBegin, TourLength, PastTour) VALUES ('Booked', ?, ?, 2, 0)", GameManager.week + 2, GameManager.year);
        // The career has no songs at all, so whatever is to be sold must be made first. Writing
        // needs ideas, and at 4 it turns into rest, while a producer can make a sample regardless.
        // A tour in two weeks rules out gigs that take three, and writing takes their place.
        Assert.Equal(step, Step());
    }

    /// <summary>One more sample finds no other buyers.</summary>
    [Fact]
    public void A_producer_whose_samples_wait_for_buyers_makes_no_more()
    {
        using var career = new TestCareer();
        (AchievementManager.playerStats.CareerType, Attributes.money, Attributes.health, Attributes.creativity) = ("Producer", -3_000, 80, 50);
        ProducerLevelsManager.instance.InitializeDatabase();
        Assert.Equal("Earn money: make a sample to sell", Step());
        // One unsold sample on the market is enough to change the advice, with the debt and
        // everything else as before. The producer is led to practice instead.
        TestCareer.Save.Execute("INSERT INTO MarketplaceSampleListings (SampleID, SellerType, SellerName, ListPrice, DateListed) VALUES (1, 'Player', 'Ana', 100, '2024-01-01')");
        Assert.Equal("Until an act pays you, get better at producing", Step());
    }

    /// <summary>Two buyers take four songs at most: a fifth on the market is sold no sooner.</summary>
    [Theory]
    [InlineData(3, 500, "Sell one of your 2 drafts")]
    [InlineData(4, 500, "Acts ask for songs, too")]
    [InlineData(3, -3_000, "Earn money: sell a song")]
    [InlineData(4, -3_000, "Until an act pays you, write songs")]
    public void Songwriters_list_no_more_songs_than_are_bought(int listed, float money, string told)
    {
        using var career = new TestCareer();
        (AchievementManager.playerStats.CareerType, Attributes.money, Attributes.health, Attributes.creativity) = ("Songwriter", money, 80, 50);
        SongwriterLevelsManager.instance.InitializeDatabase();
        // Two songs more than are to be listed, so two drafts remain in each case. The ids are
        // given by hand because the dialog below is opened by id.
        for (var song = 1; song <= listed + 2; song++)
        {
            TestCareer.Save.Execute("INSERT INTO Songs (SongID, Band, Player, PlayerWritten, Song, Genre, Recorded) VALUES (?1, ?2, 1, 1, 'Song ' || ?1, 'Pop', 0)", song, TestCareer.Band);
            // Lists through the game's own dialog and not by a row in the table, so that each
            // listing is made as the player would make it.
            if (song <= listed)
                new ListSongDialogViewModel(song).ConfirmListingCommand.Execute();
        }
        // With three listed, one more is proposed; with four, another draft is not. In debt the
        // advice is the step itself, otherwise it may stand in either line and take its turn with
        // others, so four turns and both lines are searched.
        Assert.Contains(Said(4), said => said.Step == told || said.Beside.Contains(told));
    }

    /// <summary>Who owes more than a month's salary can't earn it back beside it. Every other time something else is said.</summary>
    [Theory]
    [InlineData(-5_000, false, "Play two weeks of bars", "Play two weeks of bars")]
    [InlineData(-6_000, false, "Fire your manager, save $5,200 a month", "Play two weeks of bars")]
    [InlineData(5_000, false, "Write your first song", "Play two weeks of bars")]
    [InlineData(5_000, true, "Fire your manager, save $5,200 a month", "Write your first song")]
    [InlineData(9_000, true, "Write your first song", "Play two weeks of bars")]
    public void A_manager_can_be_what_keeps_somebody_in_debt(float money, bool hasAppeared, params string[] steps)
    {
        using var career = new TestCareer();
        AchievementManager.playerStats.hasSuccessfulMediaAppearance = hasAppeared;
        TestCareer.Save.Execute(
            "INSERT INTO Managers (FirstName, LastName, Gender, Level, isHired, CutPercentage, WeeklySalary) VALUES ('Max', 'Ten', 'Male', 1, 1, 4, 1300)");
        // The salary is 1,300 a week, so 5,200 a month. A debt of 5,000 is below that and 6,000
        // above it. With money left, 5,000 wouldn't last a month and 9,000 would, but before the
        // first good interview the manager is still needed and stays.
        Attributes.money = money;
        // Two turns are compared, since the advice to fire the manager comes up only every other
        // time.
        Assert.Equal(steps, Steps(2));
    }

    /// <summary>It is said before the money is gone, and only where the home has taken it.</summary>
    [Theory]
    [InlineData(10_589, 0, "Move to a cheaper home", "Bills due by Sunday: $12,000")]
    [InlineData(-2_074, 0, "Move to a cheaper home", "You owe $2,074. Rent is $12,000.")]
    [InlineData(10_589, 15_000, "Write your first song", "Bills due by Sunday: $12,000")]
    [InlineData(20_000, 0, "Move to a cheaper home", "Your home costs more than you earn.")]
    public void Whoever_lives_beyond_their_means_hears_of_it(float money, float earned, string step, string beside)
    {
        using var career = new TestCareer();
        PlayerActions.MoveTo("Modern House");
        // The books of the past week: 12,000 spent on the home and what the case has earned. With
        // 15,000 earned the home pays for itself and isn't mentioned. With $20,000 in hand the
        // next rent is covered, but the home still costs more than comes in.
        GameManager.Career.weekMoney = new() { ["Home"] = -12_000, ["Music"] = earned };
        Attributes.money = money;
        Assert.Equal((step, beside), (Step(), NextStage.Aim!.Beside));
        // What eight weeks cost isn't one week's rent.
        (GameManager.Career.weekMoney, GameManager.Career.weeksBehind, Attributes.money) = (new() { ["Home"] = -96_000 }, 7, 700_000);
        // 96,000 for the home are eight weeks at 12,000, this one and the seven in weeksBehind.
        // Read as one week's cost it would look ruinous; against $700,000 it is no reason to move.
        Assert.DoesNotContain("Move to a cheaper home", Steps(4));
        GameManager.Career.weeksBehind = 0;
        // With a fortune left they hear of it now and then.
        (GameManager.Career.weekMoney, Attributes.money) = (new() { ["Home"] = -12_000 }, 500_000);
        // Single demands exactly one mention in four turns: with $500,000 left the home is a
        // passing remark and not the step that hides all others.
        Assert.Single(Said(4), ("Move to a cheaper home", "Your home costs more than you earn."));
        // Somebody else's songs pay once in a while: a quiet week takes nobody out of a home that the year's work pays for, nor does a quiet January.
        AchievementManager.playerStats.CareerType = CareerKind.Songwriter;
        // In week 20 the home has cost 20 × 12,000 = 240,000 this year. An income of 250,000
        // covers that, and 50,000 doesn't. In week 2 there is no income yet, but the year is too
        // young to judge by.
        foreach (var (week, income, isTold) in new[] { (20, 250_000, false), (20, 50_000, true), (2, 0, false) })
        {
            (GameManager.week, Finances.totalIncomeLY) = (week, income);
            Assert.Equal(isTold, Steps(4).Contains("Move to a cheaper home"));
        }
        (AchievementManager.playerStats.CareerType, GameManager.week, Finances.totalIncomeLY) = (CareerKind.Artist, 1, 0);
        // Whoever waits with money comes first, and a small home isn't what has taken it.
        PlayerActions.MoveTo("Apartment");
        (GameManager.Career.weekMoney, Attributes.money) = (new() { ["Home"] = -400 }, -20_000);
        // The debt of 20,000 comes from somewhere else, as the apartment took only 400. No move is
        // proposed, and with bars not yet played these come first.
        Assert.Equal("Play two weeks of bars", Step());
        // The assertion makes sure that a request really exists; without one the next step would
        // name gigs again.
        Assert.True(WorkRequestManager.DebugForceWorkRequestInvite());
        Assert.StartsWith("Earn money: answer ", Step());
    }

    [Fact]
    public void Steps_that_an_earlier_version_did_not_know_are_no_news()
    {
        using var career = new TestCareer();
        LevelsManager.LevelValue = 2;
        TestCareer.RecordedSong("Tide");
        (GameManager.Career.stepsOf, GameManager.Career.stepsDone) = ("Artist " + LevelsManager.StageOfCareer(), ["a home of your own"]);
        // The career and stage in stepsOf are the present ones, but stepsDone knows a single step,
        // as a save would whose list was shorter. Whatever else is done already, such as the
        // recording of "Tide", has to be taken in silently. Only what happens after this call is
        // news.
        Assert.Equal("", Told());
        AchievementManager.playerStats.hasSuccessfulMediaAppearance = true;
        Assert.Equal("Done: an interview that went well.", Told());
    }

    /// <summary>What only needs its day makes room for what can be done now.</summary>
    [Fact]
    public void A_filmed_video_and_a_booked_interview_are_awaited()
    {
        using var career = new TestCareer();
        DatabaseSetting.Write("hasDigitalSalesUnlocked", "1");
        LevelsManager.LevelValue = 2;
        TestCareer.RecordedSong("Tide");
        TestCareer.Save.Execute("UPDATE Songs SET Single = 1");
        TestCareer.Save.Execute(
            "INSERT INTO Discs (Title, Artist, Player, DiscFormat, Genre, isApproved, ownsMasters) VALUES ('Tide', ?, 1, 'Single', 'Pop', 1, 1)",
            TestCareer.Band);
        // The single isn't out yet, so there is nothing to film, and the apartment is named first.
        // As soon as it is released the video comes before it.
        Assert.StartsWith("Rent an apartment", Step());
        TestCareer.Save.Execute("UPDATE Discs SET Released = 1");
        Assert.Equal("Film a video yourself for $2,500", Step());
        // Returns the title of the record that the video was made for. From then on the video
        // needs only its day, so the step makes room and the line beside gives the date.
        Assert.Equal("Tide", PlayerActions.AddMusicVideo());
        Assert.StartsWith("Rent an apartment", Step());
        Assert.Equal($"Your video comes out on {VideoShoot.NextVideo():MMMM d}", NextStage.Aim!.Beside);
    }

    /// <summary>Whoever has booked the camp that is asked for isn't sent to book another one, unless it's months away.</summary>
    [Fact]
    public void A_booked_camp_is_awaited()
    {
        using var career = new TestCareer();
        AchievementManager.playerStats.CareerType = "Songwriter";
        (SongwriterLevelsManager.instance.currentLevel, SongwriterLevelsManager.instance.levelValue, Attributes.money) =
            (SongwriterLevelsManager.Level.UndergroundWriter, 3, 50_000);
        // Three different acts and twenty songs for others satisfy what else this stage counts, so
        // the camp is what remains.
        PlayerStatsService.IncrementStat("songwriter.distinctBandsWrittenForCount", 3);
        PlayerStatsService.IncrementStat("songwriter.songsWrittenForOthers", 20);
        Assert.Equal(("Attend a songwriting camp as a writer", "Book Harbour Shed Soul Week"), (Step(), NextStage.Aim!.Beside));
        TestCareer.Save.Execute("""
            INSERT INTO SongwritingCamps (CampID, CampName, GenreFocus, TalentStrength, WeekNumber, YearNumber, CreatedDate) VALUES (900, 'Salt Week', 'Pop', 50, 30, 1, '');
            INSERT INTO SongwritingCampAttendance (CampID, AttendeeType, AttendeeName, ScheduledWeek, ScheduledYear, DateScheduled) VALUES (900, 'Player', 'Ana', 30, 1, '')
            """);
        // The booked camp is in week 30, and another one comes sooner, so that one is still
        // recommended. Moved to week 5, the booked one is near enough: the camp drops out and fame
        // has its turn.
        Assert.Equal(("Attend a songwriting camp as a writer", "Harbour Shed Soul Week comes sooner"), (Step(), NextStage.Aim!.Beside));
        TestCareer.Save.Execute("UPDATE SongwritingCamps SET WeekNumber = 5 WHERE CampID = 900");
        Assert.Contains("know you as a songwriter", Step());
        Assert.Equal("Practice: XP in Songwriting helps with requests.", NextStage.Aim!.Beside);
        // With all else done, nobody waits for it with idle hands.
        TestCareer.Save.Execute("UPDATE bandmembers SET SongwriterUSAPop = 50");
        SongwriterLevelsManager.instance.weeks = 4;
        // Now the booked camp is all that is missing. Nothing can be done for it before its day,
        // so writing fills the time and the camp's date is shown beside it.
        Assert.Equal("Write a new song", Step());
        Assert.StartsWith("Salt Week on ", NextStage.Aim!.Beside);
    }

    /// <summary>Every stage of every career has something to do, until its top is reached.</summary>
    [Theory]
    [InlineData("Songwriter", "Write a song", "Songs for others: 2 of 5")]
    [InlineData("Producer", "Write your first song", "Samples: 0 of 5")]
    public void Those_behind_the_songs_have_steps_of_their_own(string path, string first, string later)
    {
        using var career = new TestCareer();
        AchievementManager.playerStats.CareerType = path;
        SongwriterLevelsManager.instance.InitializeDatabase();
        ProducerLevelsManager.instance.InitializeDatabase();
        Assert.Equal(first, Step());
        TestCareer.RecordedSong("Tide");
        // With its only song on the market a songwriter has nothing left to offer, so the count of
        // songs for others comes up. That count stands at 2, raised on the next line.
        TestCareer.Save.Execute(
            "INSERT INTO MarketplaceSongListings (SongID, SellerType, SellerName, ListPrice, DateListed) VALUES (1, 'Player', 'Ana', 100, '2024-01-01')");
        PlayerStatsService.IncrementStat("songwriter.songsWrittenForOthers", 2);
        if (path == "Producer")
            Assert.Equal("Remix a song", Step());
        // Raised in both cases. It takes the remix off the producer's list and changes nothing for
        // the songwriter, so one assertion below serves both.
        PlayerStatsService.IncrementStat("producer.remixesCreated", 1);
        Assert.Equal(later, Step());
        (SongwriterLevelsManager.instance.currentLevel, SongwriterLevelsManager.instance.levelValue) = (SongwriterLevelsManager.Level.UndergroundWriter, 3);
        (ProducerLevelsManager.instance.currentLevel, ProducerLevelsManager.instance.levelValue) = (ProducerLevelsManager.Level.LocalCelebrity, 3);
        Assert.NotEqual("", Step());
        // What was done before the stage began is no news.
        Assert.Equal("", Told());
    }

    /// <summary>What is compared is a whole percent: nobody reads of one that they haven't reached.</summary>
    [Fact]
    public void Everywhere_the_player_is_as_known_as_the_next_stage_reckons()
    {
        using var career = new TestCareer();
        AchievementManager.playerStats.CareerType = "Producer";
        ProducerLevelsManager.instance.InitializeDatabase();
        TestCareer.RecordedSong("Tide");
        TestCareer.Save.Execute("UPDATE bandmembers SET ProducerUSAPop = 10.7; INSERT INTO MarketplaceSampleListings (SampleID, SellerType, SellerName, ListPrice, DateListed) VALUES (1, 'Player', 'Ana', 100, '2024-01-01')");
        // Ten of each kind of work is enough for the stage, so fame is all that is missing.
        foreach (var work in (string[])["remixesCreated", "samplesCreated", "songsProducedForOthers"])
            PlayerStatsService.IncrementStat("producer." + work, 10);
        // 10.7 has to keep its decimal here. Rounded, the text would say that 11% know the player
        // and that 11% are needed, and nobody could tell what is missing.
        Assert.Equal("10.7% know you as a producer, 11% needed", Step());
        GameManager.weekTotal = 4;
        Assert.Equal(("10.7% know you as a producer, 11% needed", "Practice: XP in Producing helps with requests."), (Step(), NextStage.Aim!.Beside));
        var page = new ProducerLevelRequirementsDialogViewModel(() => { });
        Assert.Equal("10.7%", page.PopularityText);
        var known = new PopularityViewModel();
        // This page does round, and shows 11% for 10.7. The note checked next therefore has to
        // explain why the stage isn't reached, and the page of requirements has to give the same
        // 10.7.
        Assert.Equal("11%", known.Regions.First(region => region.Name == "USA").ValueText);
        Assert.Contains("The next stage asks for 11%, and you have 10.7%", known.Rounded);
        Assert.Contains("(now 10.7%, 11% needed)", page.RequirementItems[0].Text);
    }

    /// <summary>Nobody waits for letters with idle hands.</summary>
    [Fact]
    public void A_producers_own_records_count()
    {
        using var career = new TestCareer();
        TestCareer.RecordedSong("Tide");
        TestCareer.RecordedSong("Ebb");
        PlayerStatsService.IncrementStat("producer.songsProducedForOthers", 3);
        // "Tide" names the player's own act as its producer and "Ebb" somebody else. The first
        // adds one to the three produced for others, which makes 4.
        TestCareer.Save.Execute("UPDATE Songs SET ProducerName = CASE Song WHEN 'Tide' THEN Band ELSE 'Somebody' END");
        Assert.Equal(4, ProducerLevelsManager.SongsProduced());
    }

    /// <summary>The web store grows with what it sells, and only its second plan has hoodies. Selling takes months, in which all else has its turn.</summary>
    [Theory]
    [InlineData(1, 1, "Have a level 2 or greater webstore", "First 50K T-Shirts (31.2K now). Sell shirts as merch")]
    [InlineData(1, 1, "Sell 50,000 hoodies", "0 of 50K. First 50K T-Shirts (31.2K now). Sell shirts as merch")]
    [InlineData(1, 2, "Have a level 2 or greater webstore", "\"Change Plan\" in your web store, $999 a week")]
    [InlineData(2, 2, "Sell 50,000 hoodies", "0 of 50K. Sell hoodies as merch")]
    [InlineData(2, 2, "Be on Good Terms with another artist", "A compliment on Vediza brings you closer")]
    [InlineData(2, 2, "At least 41% know you: 0 of 4 weeks", "Booked tours help.")]
    public void Whoever_needs_hoodies_is_led_to_them(int plan, int unlocked, string step, string beside)
    {
        using var career = new TestCareer();
        LevelsManager.CurrentLevel = LevelsManager.Level.UndergroundArtist;
        LevelsManager.LevelCheck();
        (GameManager.currentWebstoreLevel, GameManager.webstoreLevelsUnlocked, Attributes.money) = (plan, unlocked, 50_000);
        // 31,200 shirts and 10,000 CDs are sold. The text must say 31.2K and not 41.2K, since only
        // shirts count towards the 50,000 that open the store's second level.
        TestCareer.Save.Execute(
            "INSERT INTO merchinventory (ProductName, ProductType, isProduct, unitssold) VALUES ('Tide', 'Shirt', 1, 31200), ('Tide', 'CD', 1, 10000)");
        // Each case looks for one line of advice among eight turns. With plan 1 and nothing
        // unlocked, shirts have to be sold first, also on the way to hoodies. With level 2
        // unlocked only the plan has to be changed, and with plan 2 hoodies can be sold.
        Assert.Contains((step, beside), Said(8));
    }

    /// <summary>A store that is full would refuse it, and doesn't say what helps.</summary>
    [Theory]
    [InlineData("Stickers", "Retire \"Tide 0\", then sell shirts")]
    [InlineData("Shirt", "Retire \"Tide 0\", then sell better shirts")]
    public void A_new_product_needs_room(string onSale, string beside)
    {
        using var career = new TestCareer();
        BeCelebrity();
        (GameManager.currentWebstoreLevel, Attributes.money) = (1, 50_000);
        // Fills the store to the limit that the rules give for level 1, so the test holds if that
        // number changes. The products are alike but for their names, and the first is the one to
        // retire. If shirts are on sale already, better ones are asked for.
        for (var product = 0; product < MerchRules.MostProducts(1); product++)
            TestCareer.Save.Execute("INSERT INTO merchinventory (ProductName, ProductType, isProduct, isActive, SetPrice, MarketValue, Demand) VALUES (?, ?, 1, 1, 5, 5, 0.1)", $"Tide {product}", onSale);
        Assert.Contains(("Shirts: 0 of 25K", beside), Said(4));
    }

    /// <summary>No other album comes out before all else that a deal asks for.</summary>
    [Fact]
    public void A_deal_that_asks_for_a_deluxe_album_gets_it_first()
    {
        using var career = new TestCareer();
        BeCelebrity();
        Attributes.recordLabel = Catalogue.ExecuteScalar<string>("SELECT Label FROM recordlabels WHERE LabelLevel = 1 AND hasSalesUSA = 1 LIMIT 1")!;
        // The contract still asks for one deluxe album. "Weather", added below, is the released
        // album that it can build on, and the two songs of quality 90 are good enough for the
        // label.
        ContractManager.playerContract = new() { RecordLabel = Attributes.recordLabel, ContractLength = "Option Periods", DeluxeAlbumsLeft = 1, RecordRoyalties = 0.5f };
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, DiscFormat, Released) VALUES ('Weather', ?, 1, 'Album', 1)", TestCareer.Band);
        TestCareer.RecordedSong("Tide", 90);
        TestCareer.RecordedSong("Ebb", 90);
        TestCareer.Save.Execute("UPDATE Songs SET Single = 1");
        // Called only to set NextStage.Aim. The text of the step doesn't matter in this test, the
        // line beside it does.
        Step();
        Assert.Equal("Your label wants a deluxe album first", NextStage.Aim!.Beside);
        Machine.Markup.DataContext = new MainViewModel();
        NextStage.Aim.Open();
        var wizard = Assert.IsType<ReleaseWizardPopupViewModel>(XamlManager.MainViewModel!.ActiveDialog);
        // The wizard has to open with the deluxe variant chosen and "Weather" as the album that it
        // extends, since no other album is out.
        Assert.Equal(("Deluxe", "Weather"), (wizard.AlbumVariant, wizard.SelectedBaseAlbum));
        // A deluxe album planned for a day far ahead is enough. The deal's wish is then on its way
        // and must not be repeated.
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, DiscFormat, isDeluxe, ReleaseDateUNIX) VALUES ('Weather', ?, 1, 'Album', 1, 9999999999)", TestCareer.Band);
        Step();
        Assert.NotEqual("Your label wants a deluxe album first", NextStage.Aim!.Beside);
    }

    /// <summary>No album gets more songs while a former label holds one of its own: another album comes first. Fewer than ten don't count.</summary>
    [Theory]
    [InlineData(true, 10, "Add ten songs to an album")]
    [InlineData(true, 9, "Songs for a deluxe album: 9 of 10")]
    [InlineData(false, 2, "Songs recorded for an album: 2 of 8")]
    public void A_deluxe_album_takes_one_whose_songs_are_at_hand(bool isFree, int songs, string way)
    {
        using var career = new TestCareer();
        LevelsManager.CurrentLevel = LevelsManager.Level.RisingStar;
        LevelsManager.LevelCheck();
        (GameManager.currentWebstoreLevel, Attributes.money, Attributes.creativity) = (3, 50_000, 50);
        TestCareer.Save.Execute("UPDATE bandmembers SET USAPop = 75, LocalPop = 75, UKPop = 75, EUPop = 75");
        // RecordedSong is called while the arguments are worked out, so the song exists before the
        // update runs and finds it by the id returned. Label 9 is a former one, and the case
        // decides whether the player owns the masters.
        TestCareer.Save.Execute("UPDATE Songs SET Album = 1, ownsMasters = ?, RecordCompanyId = 9 WHERE SongID = ?", isFree, TestCareer.RecordedSong("Weather"));
        TestCareer.Save.Execute("INSERT INTO Discs (DiscID, Title, Artist, Player, DiscFormat, Released) VALUES (1, 'Weather', ?, 1, 'Album', 1)", TestCareer.Band);
        // Links the song to the album. The album's own songs are what decides whether it may get
        // more, so without this row the masters above would have no effect.
        TestCareer.Save.Execute("INSERT INTO songsdiscs (SongID, DiscID) SELECT SongID, 1 FROM Songs WHERE Song = 'Weather'");
        for (var song = 1; song <= songs; song++)
            TestCareer.RecordedSong($"Tide {song}");
        TestCareer.Save.Execute("UPDATE Songs SET Single = 1");
        // With the masters at hand, ten songs are enough to extend the album and nine are one
        // short. Without them "Weather" is out of reach, and the two songs count towards a new
        // album of eight instead.
        Assert.Contains(("Deluxe album with 10 bonus tracks", way), Said(8));
    }

    /// <summary>Who has written for others begins with a song, but not with the first one.</summary>
    [Fact]
    public void What_others_sing_was_a_song_too()
    {
        using var career = new TestCareer();
        PlayerStatsService.IncrementStat("songwriter.songsWrittenForOthers", 1);
        Assert.Equal("Write a song of your own", Step());
        TestCareer.RecordedSong("Tide");
        // Only the recording is news. A first song isn't reported, because the one written for
        // others was that already.
        Assert.Equal("Done: your first recording.", Told());
    }

    /// <summary>
    /// Puts the career into its third stage with the deal, the promotion, the clothes and the store
    /// behind it, so that the album and the shirts are left. Needs an open TestCareer, because the
    /// last line writes to the save.
    /// </summary>
    private static void BeCelebrity()
    {
        var stats = AchievementManager.playerStats;
        LevelsManager.LevelValue = 3;
        stats.hasSignedRecordDealBefore = stats.hasPromotedOnVediza = stats.hasBoughtNewClothing = true;
        DatabaseSetting.Write("hasDigitalSalesUnlocked", "1");
    }

    /// <summary>What was booked is done, however far ahead it is.</summary>
    [Fact]
    public void Whoever_has_booked_a_tour_is_not_sent_to_book_another()
    {
        using var career = new TestCareer();
        LevelsManager.CurrentLevel = LevelsManager.Level.UndergroundArtist;
        LevelsManager.LevelCheck();
        (GameManager.currentWebstoreLevel, GameManager.webstoreLevelsUnlocked) = (2, 2);
        // Shows first that the advice does come up within eight turns. Without this, the check
        // after the booking would also pass if the wording had changed.
        Assert.Contains(Said(8), said => said.Beside == "Booked tours help.");
        TestCareer.Save.Execute("INSERT INTO tours (Tour, WeekBegin, YearBegin, TourLength, PastTour) VALUES ('Booked', ?, ?, 2, 0)", GameManager.week + 8, GameManager.year);
        Assert.DoesNotContain(Said(8), said => said.Beside == "Booked tours help.");
    }

    /// <summary>$600,000 a week are well spent only when nothing else is missing.</summary>
    [Fact]
    public void Stars_move_last_and_out_again_when_it_ruins_them()
    {
        using var career = new TestCareer();
        (LevelsManager.CurrentLevel, LevelsManager.Weeks, Attributes.money) = (LevelsManager.Level.RisingStar, 4, 5_000_000);
        LevelsManager.LevelCheck();
        (GameManager.currentWebstoreLevel, GameManager.webstoreLevelsUnlocked) = (2, 2);
        // Supplies what this stage would otherwise ask for: fame in the USA, an album with its
        // deluxe edition, and a hoodie, a poster and a vinyl record on sale. The next level of the
        // web store is what remains, and it has to wait for the booked tour.
        TestCareer.Save.Execute("""
            UPDATE bandmembers SET USAPop = 85;
            INSERT INTO Discs (Title, Artist, Player, DiscFormat, Released, hasDeluxe) VALUES ('Tide', ?1, 1, 'Album', 1, 1);
            INSERT INTO merchinventory (ProductName, ProductType, isProduct, isActive, RemainingInventory, SetPrice, MarketValue, Demand)
                VALUES ('Tide', 'Hoodie', 1, 1, 10, 5, 5, 1), ('Tide', 'Poster', 1, 1, 10, 5, 5, 1), ('Tide', 'Vinyl', 1, 1, 10, 5, 5, 1)
            """, TestCareer.Band);
        // Hoodies sell on tour, and one is booked: no reason to move, nor to book another.
        TestCareer.Save.Execute("INSERT INTO tours (Tour, WeekBegin, YearBegin, TourLength, PastTour) VALUES ('Booked', ?, ?, 2, 0)", GameManager.week + 6, GameManager.year);
        Assert.Equal(("Write a new song", "After Booked: Level 3 Webstore"), (Step(), NextStage.Aim!.Beside));
        LevelsManager.CurrentLevel = LevelsManager.Level.GenreStar;
        LevelsManager.LevelCheck();
        // The next stage has a goal of its own, and no move is proposed before it.
        Assert.Equal("Release Diamond single or album in US", Step());
        PlayerActions.MoveTo("Estate");
        (GameManager.Career.weekMoney, Attributes.money) = (new() { ["Home"] = -600_000 }, 10_000);
        // The home costs 600,000 a week and $10,000 are left, so moving out now comes before the
        // goal of the stage.
        Assert.Equal("Move to a cheaper home", Step());
    }

    /// <summary>Whoever works towards ten hits sees them coming nearer, at home as on the stage's page.</summary>
    [Fact]
    public void What_a_stage_counts_is_told_as_it_counts()
    {
        using var career = new TestCareer();
        Attributes.money = 50_000;
        // Two songs by the player were sung by another act: "Rain" is a number one single, "Sun" a
        // number two, and an EP with "Sun" reached number one. Of the player's own singles one
        // peaked at 7 and one at 11.
        TestCareer.Save.Execute("""
            INSERT INTO Songs (SongID, Band, Song, Released, PlayerWritten) VALUES (71, 'Act', 'Rain', 1, 1), (72, 'Act', 'Sun', 1, 1);
            INSERT INTO Discs (DiscID, Artist, Title, DiscFormat, Released, ChartPeakUK) VALUES (81, 'Act', 'Rain', 'Single', 1, 1), (82, 'Act', 'Sun', 'Single', 1, 2), (83, 'Act', 'Weather', 'EP', 1, 1);
            INSERT INTO songsdiscsNPCs (DiscID, SongID) VALUES (81, 71), (82, 72), (83, 72);
            INSERT INTO Discs (DiscID, Artist, Title, DiscFormat, Released, Player, ChartPeakUK) VALUES (84, ?1, 'Tide', 'Single', 1, 1, 7), (85, ?1, 'Ebb', 'Single', 1, 1, 11);
            """, TestCareer.Band);
        LevelsManager.CurrentLevel = LevelsManager.Level.UpAndComer;
        // Sold 312,000 times in the USA and 900,000 times in the UK. The text has to give the
        // USA's number alone, 312K of 500K, although the UK's would be higher.
        TestCareer.Save.Execute("INSERT INTO Discs (Artist, Title, DiscFormat, Released, Player, TotalSalesUSA, TotalSalesUK) VALUES (?, 'Weather', 'Album', 1, 1, 312000, 900000)", TestCareer.Band);
        Assert.Contains("Release Gold album or higher <size=85%>(best so far: 312K of 500K copies in the USA)</size>", LevelsManager.GetNextLevelRequirements());
        Assert.Contains("Change appearance <size=85%>(counts from this stage on)</size>", LevelsManager.GetNextLevelRequirements());
        LevelsManager.CurrentLevel = LevelsManager.Level.GenreStar;
        // One of ten: "Tide" peaked at 7, and "Ebb" with 11 is just outside. The other act's
        // singles don't count for the player as an artist.
        Assert.Contains("Have 10 songs reach the Top 10 <size=85%>(1 / 10 singles)</size> <sprite index=1>", LevelsManager.GetNextLevelRequirements());

        AchievementManager.playerStats.CareerType = "Songwriter";
        (SongwriterLevelsManager.instance.currentLevel, SongwriterLevelsManager.instance.levelValue) = (SongwriterLevelsManager.Level.RisingStar, 8);
        // Also one of ten, for another reason: "Rain" counts as a number one, "Sun" stopped at 2,
        // and the EP at number one is no single.
        Assert.Contains("Have 10 number one songs <size=85%>(1 / 10 singles)</size> <sprite index=1>",
            SongwriterLevelsManager.instance.GetNextLevelRequirements());
        Assert.Equal(("Have 10 number one songs", "1 of 10 singles. Practice: XP in Songwriting helps with requests", 1, 10),
            (Step(), NextStage.Aim!.Beside, NextStage.Aim.PartsDone, NextStage.Aim.Parts));
        // No song on the market brings what a camp pays by now.
        Assert.Contains(Said(8), said => said.Step == "Make $10,000,000 writing songs" && said.Beside.StartsWith("0 of 10M. The Tournament Hymn pays about $"));
    }

    /// <summary>More of them find no more buyers.</summary>
    [Fact]
    public void Samples_for_sale_make_room_for_other_work()
    {
        using var career = new TestCareer();
        AchievementManager.playerStats.CareerType = "Producer";
        (ProducerLevelsManager.instance.currentLevel, ProducerLevelsManager.instance.levelValue) = (ProducerLevelsManager.Level.LocalCelebrity, 3);
        // Nothing is on the market yet, so the samples come first. Ten of them listed below are as
        // many as the goal asks for, and while they wait for buyers the step makes room for the
        // next one.
        Assert.Equal("Sell 10 samples on the Song Marketplace", Step());
        for (var sample = 1; sample <= 10; sample++)
            TestCareer.Save.Execute("INSERT INTO MarketplaceSampleListings (SampleID, SellerType, SellerName, ListPrice, DateListed) VALUES (?, 'Player', 'Ana', 100, '2024-01-01')", sample);
        Assert.Equal(("Produce songs for 5 different artists", "0 of 5. Practice: XP in Producing helps with requests"), (Step(), NextStage.Aim!.Beside));
        // Nor can whoever is as good as they get learn any more.
        TestCareer.Save.Execute("UPDATE bandmembers SET producing = 100");
        // At 100 in producing, practice has nothing left to give, so the line no longer names it
        // and points to the weeks in which acts ask.
        Assert.Equal(("Produce songs for 5 different artists", "0 of 5. Plan your week: acts ask about once a month"), (Step(), NextStage.Aim!.Beside));
        // With all else done, the time until they are sold isn't spent on records of one's own.
        PlayerStatsService.IncrementStat("producer.distinctArtistsProducedFor", 5);
        TestCareer.Save.Execute("UPDATE bandmembers SET ProducerUSAPop = 50");
        ProducerLevelsManager.instance.weeks = 4;
        // The artists, the fame and the weeks are settled, so just the sales are open. The step
        // then is to let time pass, with the ten samples beside it as the reason.
        Assert.Equal(("Plan your week: acts ask about once a month", "10 samples for sale"), (Step(), NextStage.Aim!.Beside));
    }

    /// <summary>More records of the same kind bring no hit: each step adds what is missing. While a tour is due no other week can begin.</summary>
    [Theory]
    [InlineData("", "Write about \"Heartbreak\", popular now")]
    [InlineData("written", "Record at Albert Road, $8,500")]
    [InlineData("recorded", "New records make you better known.", "Release \"Tide\"")]
    [InlineData("", "Big labels help. Write a song for a demo")]
    [InlineData("Pop Sounds", "Write about \"Heartbreak\", popular now")]
    [InlineData("Neon Orchard", "Big labels help. Look at your offers")]
    [InlineData("", "A level 2 manager can pitch your songs to playlists", "Included in Ruveveriv Playlist")]
    [InlineData("signed", "Write about \"Heartbreak\", popular now", "Included in Ruveveriv Playlist")]
    [InlineData("due", "On the way to Household Name", "Launch Tour")]
    public void Hits_take_better_records(string state, string beside, string step = "Current top 10 hit single")
    {
        using var career = new TestCareer();
        LevelsManager.CurrentLevel = LevelsManager.Level.MainstreamArtist;
        LevelsManager.LevelCheck();
        // "Winter" has the highest rating with 99 but is seasonal, and "Love" has 60. "Heartbreak"
        // with 95 is the theme to be named.
        TestCareer.Save.Execute("INSERT INTO ThemeTrends (ThemeID, Theme, ThemeRating, IsSeasonal) VALUES (9, 'Heartbreak', 95, 0), (6, 'Love', 60, 0), (3, 'Winter', 99, 1)");
        TestCareer.Save.Execute("UPDATE bandmembers SET USAPop = 60, LocalPop = 60, UKPop = 60, EUPop = 60");
        if (state == "written")
            TestCareer.Save.Execute("INSERT INTO Songs (Band, Player, Song, Recorded, WrittenQuality) VALUES (?, 1, 'Ebb', 0, 60)", TestCareer.Band);
        if (state == "recorded")
            TestCareer.RecordedSong("Tide", 60);
        // The state doubles as the name of a label. Where the catalogue finds one, the pattern
        // binds its id and an offer from it is added; the other states name no label and get no
        // offer.
        if (Catalogue.ExecuteScalar<int>("SELECT Recid FROM recordlabels WHERE Label = ?", state) is > 0 and var label)
            TestCareer.Save.Execute("INSERT INTO contractoffers (companyid, weeks, isActive) VALUES (?, 2, true)", label);
        if (state == "signed")
            Attributes.recordLabel = Catalogue.ExecuteScalar<string>("SELECT Label FROM recordlabels WHERE LabelLevel = 1 AND hasSalesUSA = 1 LIMIT 1")!;
        if (state == "due")
            TestCareer.Save.Execute("INSERT INTO tours (Tour, WeekBegin, YearBegin, TourLength, PastTour) VALUES ('Booked', ?, ?, 2, 0)", GameManager.week, GameManager.year);
        (Attributes.money, Attributes.creativity) = (100_000, 50);
        // Twelve turns give each piece of advice time to come up, as a single turn shows only one
        // of them. The default of the last parameter is the step that most cases expect.
        var said = Said(12);
        Assert.Contains((step, beside), said);
        // Only a label that sells more than the player alone is worth a look.
        Assert.Equal(state == "Neon Orchard", said.Exists(line => line.Beside.Contains("offers")));
    }

    [Fact]
    public void The_way_up_has_steps_to_its_end()
    {
        using var career = new TestCareer();
        // Goes through the stages with one and the same career. At each there must be something to
        // propose, except where RisesAbove is null, which marks the top. The message names the
        // stage, as the loop would hide it otherwise.
        foreach (var level in Enum.GetValues<LevelsManager.Level>())
        {
            LevelsManager.CurrentLevel = level;
            LevelsManager.LevelCheck();
            Assert.True(NextStage.Look() || LevelsManager.RisesAbove is null, $"{level} leads nowhere.");
        }
    }

    /// <summary>
    /// Look works out the proposal from the present state and returns false if there is none, which
    /// gives an empty text. It has to run before NextStage.Aim is read; in a tuple such as (Step(),
    /// NextStage.Aim!.Beside) that holds because its parts are evaluated from left to right.
    /// </summary>
    private static string Step() => NextStage.Look() ? NextStage.Aim!.Text : "";

    /// <summary>What home says in so many turns, whatever the player does instead, and what it says below that. Looking twice changes nothing.</summary>
    private static List<(string Step, string Beside)> Said(int turns) => [.. Enumerable.Range(0, turns).Select(_ =>
    {
        // Asks twice within the turn and demands the same answer, so that a look can't use up a
        // step. Then the count goes up by one and stays there after the call, so later calls go on
        // from that turn. Needs a proposal in each turn, since Aim is read without a check.
        var said = (Step(), NextStage.Aim!.Beside);
        Assert.Equal(said, (Step(), NextStage.Aim.Beside));
        AchievementManager.playerStats.TurnsTaken++;
        return said;
    })];

    /// <summary>
    /// For tests that don't care about the line beside the step. Moves the turn count on just as
    /// Said does.
    /// </summary>
    private static List<string> Steps(int turns) => Said(turns).ConvertAll(said => said.Step);

    private static string Told()
    {
        // Older news is removed first, so the text holds just what this call adds. An empty result
        // means that nothing was finished since the last report.
        TurnNews.List.Clear();
        NextStage.TellOfDone();
        return string.Concat(TurnNews.List.Select(line => line.Text));
    }
}
