/*
 * Tests what a player can buy or book to promote music: boosts, airplay, jury votes and media
 * appearances. Most tests first call Release, which puts a fixed single and album into the save,
 * then buy something through PaidPromotion and compare money, database rows and what is still on
 * offer. Paid airplay goes on to the weekly steps of Radio, and bribes to the judging in Awards.
 */
namespace KEL.Tests;

public sealed class PromotionTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    private static DataService Save => TestCareer.Save;

    /// <summary>
    /// Rotation and weeks rise together from row to row, so these are four fixed points of the
    /// price and don't show the effect of either one alone.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 2_400_000)]
    [InlineData(2, 12, 9_800_000)]
    [InlineData(3, 26, 22_100_000)]
    [InlineData(4, 52, 80_000_000)]
    public void Airplay_costs_more_the_longer_and_the_more_often(int rotation, int weeks, int cost) =>
        Assert.Equal(cost, PaidPromotion.CalculateCost(rotation, weeks));

    [Fact]
    public void Followers_come_until_somebody_counts_them()
    {
        Attributes.money = 500_000_000;
        var told = new List<PayolaNoticed>();
        StatsHooks.On<PayolaNoticed>(told.Add);
        var package = PaidPromotion.VedizaBoosts[3];
        var purchases = 0;
        // Being caught is a matter of chance, so the number of purchases is counted and not
        // assumed. The test for zero comes first because told is still empty then and told[^1]
        // would throw. At 10 million each, the 500 million last for 50 purchases.
        for (; purchases == 0 || !told[^1].IsCaught; purchases++)
        {
            Assert.Equal(50, Attributes.UsaPop);
            PaidPromotion.BuyBoost(package);
        }
        Assert.Equal((500_000_000 - purchases * 10_000_000f, -purchases * 10_000_000f),
            (Attributes.money, GameManager.Career.booksBeside["Promotion expenses"]));
        Assert.Equal(purchases * 1_000_000, TestCareer.Read<int>("SELECT VedizaBots FROM bandmembers"));
        // Popularity was 50 before each purchase. Getting caught costs 5 in the USA and nothing in
        // Japan, and sets the ban.
        Assert.Equal((45, 50, true), (Attributes.UsaPop, Attributes.JPPop, PublicOpinionsManager.opinionData.VedizaBan));
        Assert.DoesNotContain('[', told[^1].Message);
    }

    [Fact]
    public void A_push_for_an_album_pushes_its_singles()
    {
        Release();
        var (album, single) = (PaidPromotion.ReleasesToBoost(false)[0], PaidPromotion.ReleasesToBoost(true)[0]);
        PaidPromotion.Boost(single);
        // The single is pushed first to show that this doesn't reach up to its album.
        Assert.Equal((true, false), (PaidPromotion.IsBoosted(single), PaidPromotion.IsBoosted(album)));
        PaidPromotion.Boost(album);
        Assert.True(PaidPromotion.IsBoosted(album));
        // Each push is booked under the format that was chosen: 2 million for the single, 4
        // million for the album, with nothing added to the single's account.
        Assert.Equal((-2_000_000, -4_000_000), (Finances.singleExpenses, Finances.albumExpenses));
    }

    [Fact]
    public void Paid_airplay_runs_in_its_region_and_is_judged_on_a_Thursday()
    {
        Release();
        var playlists = PaidPromotion.RadioPlaylistsIn("USA").ToDictionary(playlist => playlist.playlist!);
        // The single is Pop, so a country playlist has nothing to offer it, while the Top 40 does.
        Assert.Empty(PaidPromotion.SinglesForRadio(playlists["Modern Country Miles"]));
        var single = Assert.Single(PaidPromotion.SinglesForRadio(playlists["USA Top 40"]));
        PaidPromotion.PayRadio(single, "USA", 3, 2);
        // What is paid for drops out of the choice in its own region, but can still be picked in
        // the UK.
        Assert.Empty(PaidPromotion.SinglesForRadio(playlists["USA Top 40"]));
        Assert.Single(PaidPromotion.SinglesForRadio(PaidPromotion.RadioPlaylistsIn("UK")[0]));

        Radio.RadioWeekly();
        Assert.Equal(10, TestCareer.Read<int>("SELECT AudienceImpression_DIvavEdazuUSA FROM DiscsRadio"));
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM VedizaQueue"));
        // Two checks use up the deal of two weeks, after which the single is on offer again.
        for (var week = 0; week < 2; week++)
            Radio.RadioPayolaCheck();
        Assert.Single(PaidPromotion.SinglesForRadio(playlists["USA Top 40"]));
    }

    [Fact]
    public void A_jury_asks_for_more_when_the_genre_is_wrong()
    {
        Release();
        var awards = PaidPromotion.AwardsOf("LEGACY Awards").ToDictionary(award => award.Award!);
        var (pop, rap) = (awards["LEGACY Best New-School Pop Single"], awards["LEGACY Rap Single of the Year"]);
        var single = Assert.Single(PaidPromotion.ReleasesFor(pop));
        // Both awards are asked about the same Pop single. Its genre costs nothing extra with the
        // pop jury and 5 million with the rap jury.
        Assert.Equal((1_500_000, 0, 5_000_000),
            (PaidPromotion.FeesOf(pop, single).Quality, PaidPromotion.FeesOf(pop, single).Genre, PaidPromotion.FeesOf(rap, single).Genre));
        PaidPromotion.Bribe(pop, single);
        Assert.Equal((true, false), (PaidPromotion.IsBribed(pop), PaidPromotion.IsBribed(rap)));
        Assert.Equal("LEGACY Awards,LEGACY Best New-School Pop Single", TestCareer.Read<string>("SELECT stringToMatch FROM VedizaQueue"));
    }

    /// <summary>The jury judges the genre as it has priced it: "Pop" is no part of "Pop Rap".</summary>
    [Theory]
    [InlineData("LEGACY Best New-School Pop Single", true)]
    [InlineData("LEGACY Rap Single of the Year", false)]
    public void A_bribe_for_the_wrong_genre_rarely_wins(string name, bool isWon)
    {
        Release();
        var award = PaidPromotion.AwardsOf("LEGACY Awards").Single(award => award.Award == name);
        // 1 is the DiscID that Release gives the single, so the ids there can't be changed without
        // this line.
        award.bribeDiscId = 1;
        Assert.Equal(isWon, Awards.checkBribes(award, "80 AS sortField", out _));
    }

    /// <summary>
    /// Intersect leaves just the two named awards, so others at the same ceremony don't disturb the
    /// comparison.
    /// </summary>
    [Fact]
    public void Nobody_buys_an_award_that_is_for_others() => Assert.Equal(["First Lady of the Mic"],
        PaidPromotion.AwardsOf("Hip Hop Music Awards").ConvertAll(award => award.Award).Intersect(["First Lady of the Mic", "King of the Booth"]));

    /// <summary>Earlier versions gave appearances other names.</summary>
    [Theory]
    [InlineData("Breakfast Sofa Chat", "Sofa Chat")]
    [InlineData("Saturday Night Slot", "Live Studio Song")]
    [InlineData("Live Studio Song", "Live Studio Song")]
    public void What_was_booked_takes_place(string booked, string played)
    {
        var outlet = Catalogue.QueryFirstRecord<MediaOutlets>("SELECT * FROM media WHERE medium = 'TV' LIMIT 1")!;
        GameCalendar.Book(GameCalendar.Today, new CalendarEvent
        {
            EventType = booked, ThirdPartyID = outlet.id, ThirdPartyType = "Media", EventName = $"{outlet.media} - {booked}"
        });
        // The new name has to reach both the type and the text of the booking. The last row is
        // already up to date and must come through unchanged.
        MediaPromotion.RenameBookings();
        var booking = Assert.Single(GameCalendar.Booked(GameCalendar.Today, GameCalendar.Today));
        PlayerActions.promoEventV2(booking, out var action, out _, out _);
        Assert.Equal((played, $"{outlet.media} - {played}"), (action?.Action, booking.EventName));
    }

    /// <summary>An album of two songs, one of which is a single too.</summary>
    private static void Release()
    {
        // "Rain" is on both records and "Snow" on the album alone. That link is what makes the
        // single one of the album's.
        var songs = new[] { TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Snow") };
        Save.Execute("""
            INSERT INTO Discs (DiscID, Title, Artist, Genre, DiscFormat, Player, Released, tracks, Wks, Quality, RecordCompanyId) VALUES
                (1, 'Rain', ?1, 'Pop', 'Single', 1, 1, 1, 3, 70, 0), (2, 'Weather', ?1, 'Pop', 'Album', 1, 1, 2, 3, 70, 0)
            """, TestCareer.Band);
        Save.Execute("INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) VALUES (1, ?1, 1), (2, ?1, 1), (2, ?2, 2)", songs[0], songs[1]);
    }
}
