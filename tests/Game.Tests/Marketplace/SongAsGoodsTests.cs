/*
 * Plays the trade in songs, samples and camps through the running game: screens and dialogs are
 * opened by XamlManager, used through their commands, and the results read from the save. Weeks
 * pass as activities, so a whole turn with its news and questions runs, not just the market.
 * PlayOn drives the loop until a turn is over, Answer deals with news outside one, and Dialog
 * fetches the view model that should be open at that point. The steps of a test build on each
 * other, as a dialog left open would hide the next. Each test also checks that game.Errors is
 * empty.
 */
namespace KEL.Tests;

/// <summary>A career that lives on other people's songs, and on selling its own.</summary>
public sealed class SongAsGoodsTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_stolen_sample_a_sold_song_a_bought_one_and_a_camp()
    {
        game.Create(1, "Mara", "Quill");
        AchievementManager.playerStats.CareerType = "Triple Threat";
        Attributes.money = 500_000;
        Attributes.creativity = 100;
        // Whoever buys this year makes records: all writers are taken.
        for (var i = 0; i < 20; i++)
            SongwriterGenerator.GenerateStranger(1, "Female", "Marketplace");
        TestGame.Save.Execute("UPDATE Songwriters SET isHired = 1; UPDATE artists SET role = 'Drummer'; UPDATE bandmembers SET lyrics = 95, melody = 95, songwriting = 95 WHERE player = 1");
        (MarketplaceManager.Instance.minNpcBuyersPerWeek, MarketplaceManager.Instance.npcPurchaseProbabilityFromPlayer) = (3, 3);

        XamlManager.ShowSampleCreationDialog(-1, "", "", 0);
        var studio = Dialog<SampleCreationViewModel>();
        // No genre needs to contain the search text: "hip-hop" has to find those named Rap or
        // Trap.
        studio.SearchQuery = "hip-hop";
        // Assert.All passes on an empty list, so this makes sure that something was found.
        Assert.NotEmpty(studio.AvailableSongs);
        Assert.All(studio.AvailableSongs, song => Assert.Matches("Rap|Trap", song.Genre));
        studio.SearchQuery = "";
        studio.SelectSongCommand.Execute(studio.AvailableSongs[0]);
        studio.SetIllegalCommand.Execute();
        studio.ConfirmCommand.Execute();
        // Has to happen before the song is written, because the penalty is there as soon as the
        // wizard is confirmed.
        TestGame.Save.Execute("UPDATE SampleLibrary SET SourcePopularity = 200");

        XamlManager.ShowSongwritingPopup(PlayerActions.NewSongWrittenFromMetadata);
        var wizard = Dialog<SongwritingPopupViewModel>();
        wizard.SongTitle = "Borrowed Weather";
        wizard.Samples.SelectCommand.Execute(wizard.Samples.Browsable[0]);
        wizard.ConfirmCommand.Execute();
        // The penalty is recorded at once, but costs nothing until the player has answered the
        // news about it.
        Assert.Equal((500_000f, 50_000), (Attributes.money, TestGame.Save.ExecuteScalar<int>("SELECT SettlementAmount FROM IllegalSamplePenalties")));
        Dialog<SongResultsViewModel>().CloseCommand.Execute();
        Answer();
        Assert.True(TestGame.Save.ExecuteScalar<bool>("SELECT PaidSettlement FROM IllegalSamplePenalties"));
        Assert.Equal(500_000 - TestGame.Save.ExecuteScalar<float>("SELECT SettlementAmount FROM IllegalSamplePenalties"), Attributes.money);

        var song = TestGame.Save.ExecuteScalar<int>("SELECT SongID FROM Songs WHERE Song = 'Borrowed Weather'");
        new ListSongDialogViewModel(song).ConfirmListingCommand.Execute();
        // Streams only come once an act has bought the song and released it, so waiting for them
        // covers both. After 20 weeks the loop gives up and the checks below fail.
        for (var week = 0; week < 20 && TestGame.Save.ExecuteScalar<long>("SELECT TotalStreamsUSA FROM Songs WHERE SongID = ?", song) == 0; week++)
            PassWeek();
        var sold = TestGame.Save.QueryFirstRecord<Songs>("SELECT * FROM Songs WHERE SongID = ?", song)!;
        // The song has left the player and come out, yet Mara Quill is still its songwriter.
        Assert.Equal((false, true, "Mara Quill"), (sold.Player, sold.Released, sold.SongwriterName));
        // Being marked as released isn't enough: the song must be on a disc by the act that owns
        // it now.
        Assert.True(TestGame.Save.ExecuteScalar<int>(
            "SELECT COUNT(*) FROM AllDiscs d JOIN AllSongsDiscsNPCs l ON l.DiscID = d.DiscID WHERE l.SongID = ? AND d.Artist = ?", song, sold.Band) > 0);
        Assert.False(SongSale.CanSell(song));
        // It counts as much as one that somebody asked for, and a single is reviewed.
        Assert.Equal((1, sold.Single ? 1 : 0), (PlayerStatsService.GetInt("songwriter.songsWrittenForOthers", 0),
            TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM WorkRequestPerformanceReviews WHERE SongId = ?", song)));

        Attributes.money = 900_000;
        XamlManager.NavigateToMarketplace();
        var market = (MarketplaceViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        market.ViewSongListingCommand.Execute(market.SongListings[0]);
        // To make a song one's own takes as many ideas as to write one.
        Attributes.creativity = 4;
        Assert.Contains("You have 4", ((SongListingDetailsViewModel)market.Details!).Effort);
        // Four ideas are one too few, as the purchase below takes five (50 to 45). This click must
        // therefore change nothing, and the money shows it.
        market.Details.BuyCommand.Execute();
        Assert.Equal(900_000, Attributes.money);
        Attributes.creativity = 50;
        market.Details.BuyCommand.Execute();
        Assert.Equal(45, Attributes.creativity);
        Dialog<SongResultsViewModel>().CloseCommand.Execute();
        // The name is asked for after the results have been closed, so the dialogs must be handled
        // in this order.
        var naming = Dialog<RenameInputDialogViewModel>();
        naming.InputText = "Mine Now";
        naming.ConfirmCommand.Execute();
        // Compares with the recorded sale price, so the purchase must have been charged once and
        // nothing else along with it.
        Assert.Equal((1, 900_000 - Price("Mine Now")),
            (TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM Songs WHERE Song = 'Mine Now' AND Player = 1"), Attributes.money));
        market.GoBackCommand.Execute();

        // Moves the camp into the current week, so that it can start right after the booking
        // without passing time first.
        TestGame.Save.Execute("UPDATE SongwritingCamps SET WeekNumber = ?, YearNumber = ?, MinCareerStage = 1 WHERE CampID = 8",
            GameManager.week, GameManager.year);
        new CampScheduleConfirmViewModel(TestGame.Save.QueryFirstRecord<SongwritingCamp>("SELECT * FROM SongwritingCamps WHERE CampID = 8")!,
            () => { }).ConfirmCommand.Execute();
        Answer();
        XamlManager.ShowCampOfWeek();
        ((CampDetailsViewModel)XamlManager.MainViewModel.CurrentScreen!).StartCampCommand.Execute();
        PlayOn();
        Assert.Equal("Completed", TestGame.Save.ExecuteScalar<string>("SELECT Status FROM SongwritingCampAttendance"));
        // A Triple Threat keeps the song from the camp as their own, unlike a Songwriter, whose
        // song goes to somebody else.
        Assert.Equal(1, TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM Songs WHERE CreatedAtCamp = 1 AND Player = 1"));
        Assert.Empty(game.Errors);

        // A second career in the same process must start clean: no rows from the first one's save,
        // and no settings left in the static MarketplaceManager, where the 3 buyers set above must
        // be back at 0.
        TestGame.Leave();
        game.Create(2, "Ivo", "Brandt");
        Assert.Equal(0, TestGame.Save.ExecuteScalar<int>(
            "SELECT (SELECT COUNT(*) FROM SampleLibrary) + (SELECT COUNT(*) FROM MarketplaceTransactions) + (SELECT COUNT(*) FROM SongwritingCampAttendance)"));
        Assert.Equal((0, "NPC profiles not loaded"), (MarketplaceManager.Instance.minNpcBuyersPerWeek, MarketplaceManager.Instance.GetNPCActivitySummary()));
    }

    [Fact]
    public void An_ordered_song_comes_when_its_week_is_over()
    {
        game.Create(1, "Mara", "Quill");
        Attributes.money = 500_000;
        new Activity(Catalogue.QueryFirstRecord<menulevels>("SELECT * FROM menulevels WHERE Desc = 'Commission a Hitmaker'")!).Begin();
        // The wizard opens by itself when the order is delivered. The limit on frames makes the
        // test fail rather than hang if it never does.
        Assert.True(Loop.RunUntil(() => XamlManager.MainViewModel?.ActiveDialog is SongwritingPopupViewModel, frames: 20_000), "Nothing was delivered");
        var wizard = Dialog<SongwritingPopupViewModel>();
        Assert.Equal(("Your order", 1), (wizard.Heading, wizard.PagesToFill));
        // A story of that week brings a song of the player's own.
        PlayerActions.WriteSong(new SongwritingMetadata { Title = "Found", Theme = wizard.SelectedTheme, Topic = wizard.SelectedTopic, Genre = "Pop" });
        wizard.SongTitle = "To Order";
        // Going back raises a question. Answering no must leave the wizard open with its title, or
        // the confirmation below would have nothing to deliver.
        wizard.BackCommand.Execute();
        TestGame.Press(Scene.First<QuestionPopup>()!.No);
        wizard.ConfirmCommand.Execute();
        PlayOn();
        // The story's song is credited to the player and the ordered one to the hired writer,
        // although both share theme and topic and were made while the order was open.
        Assert.Equal(["Found 1 Mara Quill", "To Order 0 A hired writer"],
            TestGame.Save.Query<string>("SELECT Song || ' ' || PlayerWritten || ' ' || SongwriterName FROM Songs WHERE Player = 1 ORDER BY Song"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_press_lists_one_song_and_the_seller_finds_it_again()
    {
        game.Create(1, "Mara", "Quill");
        AchievementManager.playerStats.CareerType = "Songwriter";
        // Sets up who may be listed: a Songwriter can offer "First" and "Third", which they wrote,
        // and the collaboration "Second". "Kept" is recorded and "Ordered" is neither written by
        // the player nor a collaboration, so both must be passed over.
        foreach (var (title, recorded) in new[] { ("First", 0), ("Kept", 1), ("Second", 0), ("Ordered", 0), ("Third", 0) })
            TestGame.Save.Execute("INSERT INTO Songs (Band, Player, PlayerWritten, IsCollaboration, SongwriterName, Song, Genre, WrittenQuality, Lyrics, Melody, Energy, Recorded) VALUES (?1, 1, ?2 NOT IN ('Ordered', 'Second'), ?2 = 'Second', ?1, ?2, 'Pop', 60, 50, 70, 55, ?3)", GameManager.bandName, title, recorded);
        var second = TestGame.Save.ExecuteScalar<int>("SELECT SongID FROM Songs WHERE Song = 'Second'");
        // The market page is open before the dialog, so the checks below show that it refreshes
        // when something is listed.
        XamlManager.NavigateToOwnListings();
        var market = (MarketplaceViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        Shell.Open(new ListSongDialogViewModel(second));
        var dialog = Dialog<ListSongDialogViewModel>();
        Assert.Equal(("Second", 1155f), (dialog.Name, dialog.ListPrice));
        // Skipping runs from the newest song to the oldest and starts over: from "Second" to
        // "First", then round to "Third" and back. A typed price belongs to one song only, so the
        // 9000 must give way to the next one's 1155.
        foreach (var next in (string[])["First", "Third", "Second"])
        {
            dialog.PriceText = "9000";
            dialog.SkipCommand.Execute();
            Assert.Equal((next, "1155", true), (dialog.Name, dialog.PriceText, dialog.CanList));
        }
        dialog.ConfirmListingCommand.Execute();
        // Opened for one particular song, the dialog closes after listing it, even though two
        // others are left.
        Assert.IsNotType<ListSongDialogViewModel>(XamlManager.MainViewModel.ActiveDialog);
        Assert.Equal("For sale at $1,155, no views yet", SongSale.StandingOf(second));
        Assert.Equal(["Second"], market.MyListings.Select(listing => listing.ItemName));
        Assert.Equal(1, market.ActiveListingsCount);

        // Opened this way, the dialog goes on to the next song after each listing and closes after
        // the last. It starts with "Third", so that one confirmation leads to "First".
        ListSongDialogViewModel.OpenNewest();
        var drafts = Dialog<ListSongDialogViewModel>();
        drafts.ConfirmListingCommand.Execute();
        Assert.Equal("First", drafts.Name);
        drafts.ConfirmListingCommand.Execute();
        Assert.IsNotType<ListSongDialogViewModel>(XamlManager.MainViewModel.ActiveDialog);
        Assert.Equal(3, market.ActiveListingsCount);

        // Whoever has samples, too, sells them as quickly.
        AchievementManager.playerStats.CareerType = "Triple Threat";
        foreach (var title in new[] { "Hum", "Thud" })
            TestGame.Save.Execute("INSERT INTO SampleLibrary (SampleName, SourceSongTitle, InstrumentType, PartType, Quality, SampleDuration, DateAcquired) VALUES (?1, ?1, 'Drums', 'Beat', 50, 4, 1)", title);
        Assert.Equal("Sell a sample (2 not listed)", market.SellText);
        market.SellCommand.Execute();
        var samples = Dialog<ListSampleDialogViewModel>();
        // The newest sample, "Thud", is offered first. Skipping it leads to "Hum", and listing
        // that must come back to the skipped one instead of closing.
        samples.SkipCommand.Execute();
        foreach (var title in new[] { "Hum", "Thud" })
        {
            Assert.Equal(title, samples.Name);
            samples.ConfirmListingCommand.Execute();
        }
        Assert.IsNotType<ListSampleDialogViewModel>(XamlManager.MainViewModel.ActiveDialog);
        // Three songs and two samples are on sale. With nothing left to list, the button's text is
        // empty.
        Assert.Equal((5, ""), (market.ActiveListingsCount, market.SellText));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Looks up what the player paid as a buyer. The title only has to exist among the songs and
    /// doesn't choose the transaction, so ask while there is a single purchase.
    /// </summary>
    private static float Price(string song) => TestGame.Save.ExecuteScalar<float>(
        "SELECT SalePrice FROM MarketplaceTransactions WHERE BuyerType = 'Player' AND EXISTS (SELECT 1 FROM Songs WHERE Song = ?)", song);

    /// <summary>
    /// IsType wants exactly this type, so a missing dialog or another one fails right here.
    /// </summary>
    private static T Dialog<T>() where T : ViewModelBase => Assert.IsType<T>(XamlManager.MainViewModel!.ActiveDialog);

    /// <summary>
    /// Seven days of relaxing make up a week, played as a real turn.
    /// </summary>
    private static void PassWeek()
    {
        new Activity(new menulevels { Desc = "Relax", Tag = "Relax", lastMenu = true, DaysToIncrease = 7 }).Begin();
        PlayOn();
    }

    /// <summary>
    /// Answers news in every frame, since a turn waits for it. The turn counts as over when the
    /// game is Running again and a second call finds nothing more to answer.
    /// </summary>
    private static void PlayOn() => Assert.True(Loop.RunUntil(() =>
    {
        TurnNews.Answer();
        return GameManager.currentState == GameManager.State.Running && !TurnNews.Answer();
    }, frames: 20_000), "The turn never ended");

    /// <summary>
    /// For news that comes outside a turn, where there is no change of state to wait for: it runs a
    /// fixed 40 ticks and answers whatever turns up meanwhile.
    /// </summary>
    private static void Answer()
    {
        for (var i = 0; i < 40; i++)
        {
            Loop.Tick(0.1);
            TurnNews.Answer();
        }
    }
}
