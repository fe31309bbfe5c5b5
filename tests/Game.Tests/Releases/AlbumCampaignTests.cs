/*
 * Runs album campaigns from creation to completion or cancellation and reads their effects from
 * the test career's database. Tests insert albums and songs with SQL, create a campaign, apply
 * strategies taken from the catalogue and then call the daily or weekly updates by hand. Hype
 * becomes a lift stored in AlbumHype on both the disc and its songs, and events wait in
 * CampaignEvents until what they announce has really happened.
 */
namespace KEL.Tests;

public sealed class AlbumCampaignTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void A_campaign_lifts_its_album_for_as_long_as_people_talk()
    {
        var release = new DateTime(2024, 1, 19);
        TestCareer.Save.Execute("""
            INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Player, Released, ReleaseDateString, ReleaseDateUNIX, yearRelease) VALUES (5, 'Weather', ?, 'Album', 1, 0, '2024. 01. 19', ?, 1)
            """, TestCareer.Band, GameCalendar.ToSeconds(release));
        TestCareer.Save.Execute("INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) VALUES (5, ?, 1)", TestCareer.RecordedSong("Rain"));
        AlbumCampaignManager.Create(Assert.Single(AlbumCampaignManager.AlbumsToPromote()));
        // An album that has a campaign is no longer offered for another.
        Assert.Empty(AlbumCampaignManager.AlbumsToPromote());
        var campaign = AlbumCampaignManager.Active!;

        Assert.True(AlbumCampaignManager.HandleStrategy(campaign, Strategy("announce_album")).IsDone);
        Assert.True(AlbumCampaignManager.HandleStrategy(campaign, Strategy("album_launch_party")).IsDone);
        // The campaign can't be completed yet; the same call succeeds further down, when the album
        // is out and has been talked about.
        Assert.False(AlbumCampaignManager.Complete(campaign.AlbumCampaignID));
        var channel = ActiveAdvertisingManager.ChannelsToBook(campaign.AlbumCampaignID)[0];
        ActiveAdvertisingManager.Book(campaign.AlbumCampaignID, channel, 2);
        // The money is set after the strategies and the booking, so only the weekly advertising
        // costs are measured.
        Attributes.money = 100_000;
        // The channel was booked for two weeks, so the third update costs nothing.
        for (var week = 1; week <= 3; week++)
            ActiveAdvertisingManager.UpdateAllCampaigns(week);
        Assert.Equal(100_000 - 2 * channel.BaseCostPerWeek, Attributes.money);

        (GameManager.week, GameManager.day) = (3, 5);
        // The day has come but the album isn't marked as released, so one event stays scheduled.
        // Once Released is 1, the same check settles it.
        AlbumCampaignManager.CheckStrategyEvents();
        Assert.Equal(1, TestCareer.Read<int>("SELECT COUNT(*) FROM CampaignEvents WHERE Status = 'Scheduled'"));
        TestCareer.Save.Execute("UPDATE Discs SET Released = 1");
        AlbumCampaignManager.CheckStrategyEvents();
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM CampaignEvents WHERE Status = 'Scheduled'"));
        Assert.Equal("Launch", AlbumCampaignManager.GetCurrentPhase(TestCareer.Save.QueryFirstRecord<Discs>("SELECT * FROM Discs")!));

        TestCareer.Save.Execute("UPDATE AlbumCampaigns SET TotalHype = 40, RecentHype = 10, RecentAdHype = 20");
        AlbumCampaignManager.UpdateWeeklyHype();
        // The tables are joined without a condition, which gives one row as long as each holds
        // one. A total hype of 50 means a lift of 1.1.
        Assert.Equal("50 1.1 1.1",
            TestCareer.Read<string>("SELECT TotalHype || ' ' || Discs.AlbumHype || ' ' || Songs.AlbumHype FROM AlbumCampaigns, Discs, Songs"));
        // So little hype gives a factor of 1, which changes nothing.
        TestCareer.Save.Execute("UPDATE AlbumCampaigns SET TotalHype = 5");
        AlbumCampaignManager.UpdateWeeklyHype();
        Assert.Equal((1, 1), (LiftOf("Discs"), LiftOf("Songs")));
        // This hype gives the lift of 1.25 that the rest of the test expects to survive.
        TestCareer.Save.Execute("UPDATE AlbumCampaigns SET TotalHype = 80");
        AlbumCampaignManager.UpdateWeeklyHype();
        Assert.True(AlbumCampaignManager.Complete(campaign.AlbumCampaignID));
        Assert.Null(AlbumCampaignManager.Active);

        // Nobody talks about the deluxe edition: its songs keep what the album has won, whatever becomes of the second campaign.
        TestCareer.Save.Execute("""
            INSERT INTO Discs (DiscID, Title, DiscFormat, Player, Released, ReleaseDateString) VALUES (6, 'More Weather', 'Album', 1, 0, '2024. 06. 01');
            INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) SELECT 6, SongID, 1 FROM Songs
            """);
        var second = AlbumCampaignManager.Create(Assert.Single(AlbumCampaignManager.AlbumsToPromote()));
        // The second album shares its song with the first. Its campaign has no hype, yet the
        // weekly update must not pull the song back down.
        AlbumCampaignManager.UpdateWeeklyHype();
        Assert.Equal((1.25, 1.25), (LiftOf("Discs"), LiftOf("Songs")));
        AlbumCampaignManager.Cancel(second);
        Assert.Equal((1.25, 1.25), (LiftOf("Discs"), LiftOf("Songs")));
        // Cancelling the campaign that earned the lift takes it away. COUNT of a column skips
        // NULL, so a sum of 0 shows that AlbumHype is empty everywhere and that no campaign is
        // left.
        AlbumCampaignManager.Cancel(campaign.AlbumCampaignID);
        Assert.Equal(0,
            TestCareer.Read<int>("SELECT COUNT(Discs.AlbumHype) + COUNT(Songs.AlbumHype) + (SELECT COUNT(*) FROM AlbumCampaigns) FROM Discs, Songs"));
    }

    [Fact]
    public void A_lead_single_counts_for_its_album_once_it_is_on_its_way()
    {
        // Popups have to be registered before ReleaseSingle, which opens the one that is confirmed
        // below.
        PopupTemplateAttribute.RegisterAll();
        var song = TestCareer.RecordedSong("Rain");
        TestCareer.Save.Execute("INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Player, Released, ReleaseDateString) VALUES (5, 'Weather', ?, 'Album', 1, 0, '2024. 03. 01')", TestCareer.Band);
        TestCareer.Save.Execute(
            "INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) VALUES (5, ?, 1); UPDATE Songs SET Album = 1, AlbumTitle = 'Weather'", song);
        AlbumCampaignManager.Create(AlbumCampaignManager.AlbumsToPromote()[0]);
        var results = new List<AlbumCampaignManager.StrategyResult>();

        AlbumCampaignManager.ReleaseSingle(AlbumCampaignManager.Active!, Strategy("leadsingle"), song, results.Add);
        // Nothing is reported while the popup is open; the callback runs when the player confirms.
        Assert.Empty(results);
        TestGame.Press(ReleasePopup.instance!.confirmButton);
        Assert.True(Assert.Single(results).IsDone);
        // The join finds the new single through its own AlbumCampaignID, so this also shows that
        // it was tied to the campaign.
        Assert.Equal("2024-01-19 1 1", TestCareer.Read<string>("""
            SELECT ScheduledDate || ' ' || hasLeadSingle || ' ' || SinglefromAlbum FROM CampaignEvents JOIN AlbumCampaigns USING (AlbumCampaignID) JOIN Discs USING (AlbumCampaignID) WHERE Discs.Title = 'Rain'
            """));

        // The label takes its time, and then refuses it.
        (GameManager.week, GameManager.day) = (4, 5);
        AlbumCampaignManager.CheckStrategyEvents();
        Assert.DoesNotContain(TurnNews.List, news => news.Text == "The lead single was released!");
        // Refusing the single clears both the campaign's flag and the waiting event, so the sum is
        // 0.
        ContractManager.CancelPendingProcesses(TestCareer.Save.QueryFirstRecord<Discs>("SELECT * FROM Discs WHERE Title = 'Rain'")!);
        Assert.Equal(0, TestCareer.Read<int>("SELECT hasLeadSingle + (SELECT COUNT(*) FROM CampaignEvents) FROM AlbumCampaigns"));

        AlbumCampaignManager.HandleStrategy(AlbumCampaignManager.Active!, Strategy("schedule_tour"), date: GameCalendar.DateOf(9, 1, 3));
        TestCareer.Save.Execute("INSERT INTO tours (WeekBegin, YearBegin) VALUES (9, 1)");
        // With PastTour at 0 the tour is ahead, and the flag and its event add up to 2. With
        // PastTour at 1 no booked tour is left, and both are gone.
        foreach (var isBooked in (int[])[1, 0])
        {
            TestCareer.Save.Execute("UPDATE tours SET PastTour = ?", 1 - isBooked);
            AlbumCampaignManager.CheckStrategyEvents();
            Assert.Equal(2 * isBooked, TestCareer.Read<int>("SELECT hasTour + (SELECT COUNT(*) FROM CampaignEvents) FROM AlbumCampaigns"));
        }
    }

    private static double LiftOf(string table) => TestCareer.Read<double>($"SELECT AlbumHype FROM {table} LIMIT 1");

    /// <summary>
    /// The handle must exist in the catalogue, since a missing row would be passed on as null.
    /// </summary>
    private static CampaignStrategy Strategy(string handle) =>
        Catalogue.QueryFirstRecord<CampaignStrategy>("SELECT * FROM CampaignStrategies WHERE StrategyHandle = ?", handle)!;
}
