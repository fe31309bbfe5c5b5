namespace KEL.Tests;

/// <summary>An act's year in public: what the platforms, a video, a campaign and a few bribes bring, and what each of them costs.</summary>
public sealed class PlatformYearTests : IDisposable
{
    private const string SongsYear = "SELECT SUM(ThisYearRuveveriv) FROM Songs WHERE Player = 1";

    private readonly TestCareer career = new(withRivals: true);
    private readonly List<string> errors = [];
    private readonly List<PayolaNoticed> told = [];
    private float start;

    public PlatformYearTests()
    {
        Log.Written += Collect;
        StatsHooks.On<PayolaNoticed>(told.Add);
    }

    public void Dispose()
    {
        Log.Written -= Collect;
        career.Dispose();
    }

    private static DataService Save => TestCareer.Save;

    private static long RuveverivYear
    {
        get
        {
            var year = AchievementManager.playerStats.Ruveveriv;
            return year.January + year.February + year.March + year.April + year.May + year.June
                + year.July + year.August + year.September + year.October + year.November + year.December;
        }
    }

    [Fact]
    public void A_year_on_the_platforms_pays_and_costs_what_it_says()
    {
        start = Attributes.money = 40_000_000;
        var rudido = Market.Platform("Rudido");

        // A single joins two platforms, and with a label behind it the editors hear it.
        var rain = TestCareer.RecordedSong("Rain", 100);
        Release("Single", "", new(2024, 1, 5), rain);
        Save.Execute("UPDATE Songs SET ownsMasters = 1; UPDATE Discs SET ownsMasters = 1 WHERE Player = 1");
        Play(until: 3);
        Assert.Equal("1 1 0", TestCareer.Read<string>(
            "SELECT isListedOnRuveveriv || ' ' || isListedOnZizivEzive || ' ' || isListedOnRudido FROM Songs WHERE SongID = ?", rain));
        Assert.True(TestCareer.Read<long>("SELECT totalRuveverivUSA FROM Songs WHERE SongID = ?", rain) > 0);
        (Attributes.recordLabel, Attributes.recordLabelID) =
            (Catalogue.ExecuteScalar<string>("SELECT Label FROM recordlabels WHERE LabelLevel = 1 LIMIT 1")!, 1);
        // With room for everybody, no editor's whim keeps the song off their list.
        Save.Execute("UPDATE playlists SET maxSongs = 100000");
        Play(until: 5);
        (Attributes.recordLabel, Attributes.recordLabelID) = ("", 0);
        Assert.True(AchievementManager.playerStats.hasBeenOnRuveverivPlaylistLegitimately);

        // A deal opens a third platform for as long as it lasts.
        PlatformDeals.Sign(rudido, new StreamingPlatformContracts
        {
            ContractType = "Exclusive", isExclusive = true, SigningBonus = 100_000, TermLength = 3, includesExisting = true
        });
        Play(until: 7);
        var heard = TestCareer.Read<long>("SELECT totalRudidoUSA FROM Songs WHERE SongID = ?", rain);
        Assert.True(heard > 0);
        var cash = Attributes.money;
        PlatformDeals.End(rudido, PlatformDeals.Active(rudido)!);
        Assert.Equal(cash - 100_000, Attributes.money);
        Play(until: 8);
        Assert.Equal(heard, TestCareer.Read<long>("SELECT totalRudidoUSA FROM Songs WHERE SongID = ?", rain));

        // A video is paid when it is planned, and earns once it is out.
        cash = Attributes.money;
        var video = VideoMaking.FilmVideo(new VideoPlan
        {
            VideoType = VideoPlan.MusicVideo, Song = "Rain", Budget = 50_000, DirectorCost = 20_000, ReleaseWeek = VideoMaking.WeeksForVideo()[0],
            Theme = Catalogue.ExecuteScalar<string>("SELECT theme FROM mvthemes LIMIT 1")!,
            Director = TestCareer.Read<string>("SELECT name FROM bands WHERE director = 1 LIMIT 1"),
        });
        Assert.Equal(cash - 70_000, Attributes.money);
        Play(until: 9);
        Assert.Equal((0, 0), (TestCareer.Read<long>("SELECT TotalViews FROM musicvideos WHERE rowid = ?", video), Finances.musicvideoIncome));
        Play(until: 12);
        Assert.True(TestCareer.Read<long>("SELECT TotalViews FROM musicvideos WHERE rowid = ?", video) > 0 && Finances.musicvideoIncome > 0);

        // People wait for an album that they have heard of.
        var album = Release("Album", "Weather", new(2024, 4, 26), rain, TestCareer.RecordedSong("Snow", 85), TestCareer.RecordedSong("Hail", 85));
        var campaign = AlbumCampaignManager.Create(Save.QueryFirstRecord<Discs>("SELECT * FROM Discs WHERE DiscID = ?", album)!);
        var costs = 0;
        foreach (var strategy in AlbumCampaignManager.StrategiesToUse(campaign, AlbumCampaignManager.PreRelease)
            .Where(strategy => strategy.StrategyHandle is "announce_album" or "unveil_cover" or "presave" or "billboard_teaser"))
        {
            costs += strategy.MinCost;
            Assert.True(AlbumCampaignManager.HandleStrategy(AlbumCampaignManager.Active!, strategy).IsDone);
        }
        foreach (var channel in ActiveAdvertisingManager.ChannelsToBook(campaign).TakeLast(2))
        {
            costs += 2 * channel.BaseCostPerWeek;
            ActiveAdvertisingManager.Book(campaign, channel, 2);
        }
        Play(until: 18);
        Assert.Equal((costs, 0), (AlbumCampaignManager.Active!.TotalCost, ActiveAdvertisingManager.GetActiveCampaigns(campaign).Count));
        Assert.Equal(3, TestCareer.Read<int>("SELECT COUNT(*) FROM Discs d JOIN songsdiscs USING (DiscID) JOIN Songs s USING (SongID) WHERE DiscID = ? AND d.Released = 1 AND d.AlbumHype > 1 AND s.AlbumHype = d.AlbumHype", album));
        Play(until: 23);
        Assert.True(AlbumCampaignManager.Complete(campaign));

        // Followers can be bought until somebody counts them; the account comes back after twelve weeks.
        Rand.Seed(2);
        while (told.Count == 0 || !told[^1].IsCaught)
            PaidPromotion.BuyBoost(PaidPromotion.VedizaBoosts[0]);
        Assert.Contains(told, fan => !fan.IsCaught);
        Assert.True(PublicOpinionsManager.opinionData.VedizaBan);
        Play(until: 36);
        Assert.False(PublicOpinionsManager.opinionData.VedizaBan);

        // The year's months and its songs tell the same, but for the last week, which the songs count with the next one.
        Play(until: 49);
        Assert.False(UIMaster.IsWrappedAvailable);
        Play(until: 52);
        var recap = new SceneObject().Add<WrappedUI>();
        Assert.True(UIMaster.IsWrappedAvailable);
        // The world has had its year, too.
        Assert.Equal(Catalogue.Query<string>("SELECT Awardshow FROM awardshows WHERE Week < 52 ORDER BY Awardshow"),
            Save.Query<string>("SELECT DISTINCT Awardshow FROM nominees WHERE Winner = 1 AND Year = 1 ORDER BY Awardshow"));
        Assert.Equal("0 1",
            TestCareer.Read<string>("SELECT SUM(IsCompleted = 0) || ' ' || (COUNT(*) > 9) FROM FestivalInstances WHERE EndDate < ?", StoredDate.Today));
        Assert.NotEqual(0, TestCareer.Read<int>("SELECT COUNT(*) FROM PendingNPCDiscsQueue WHERE ProcessedYear = 1 AND ProcessedWeek > 20"));
        Assert.Equal("", TestCareer.Read<string>("SELECT COALESCE(group_concat(BandName), '') FROM PlannedNpcArtists WHERE IsEnabled = 1 AND LaunchStatus = 'Planned' AND DebutYear = 1 AND DebutWeek < 51"));
        Assert.Equal((ShortNumber.Headline(TestCareer.Read<long>(SongsYear)), 3), (recap.Pager.Shown.Number, recap.TopSongs.Count));
        // The months drop what is less than a stream each week.
        Assert.InRange(TestCareer.Read<long>($"SELECT SUM(ThisYearRuveveriv + {StreamingStatsSql.RuveverivCurrentWeek}) FROM Songs WHERE Player = 1")
            - RuveverivYear, 0, 52);
        Play(until: 1);
        Assert.Equal((0, 0), (TestCareer.Read<long>(SongsYear), RuveverivYear));
        Assert.Empty(errors);
    }

    private static int Release(string type, string title, DateTime date, params int[] songs) => PlayerActions.AddSong(new ReleaseOrder
    {
        Type = type, Title = title, Date = date, SongIDs = [.. songs], Platforms = ["Ruveveriv", "ZizivEzive"],
        Regions = Regions.Codes.ToDictionary(code => code, _ => new RegionOrder("Full Release")),
    });

    /// <summary>Up to the Monday of a week. The books explain the cash, but for what is lost in rounding.</summary>
    private void Play(int until)
    {
        while (GameManager.week != until)
        {
            TurnTests.Play("Relax", 7);
            Assert.Equal(start + Finances.totalIncome + Finances.totalExpenses, Attributes.money, 100f);
        }
    }

    private void Collect(LogLevel level, string line)
    {
        // These turns run without the markup layer; an invitation that opens its page says so.
        if (level == LogLevel.Error && !line.StartsWith("[Shell] Without the markup layer"))
            errors.Add(line);
    }
}
