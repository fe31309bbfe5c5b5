/*
 * Checks the figures of a career's share card and of the results reel for its latest album. Each
 * test writes rows into the database of a fresh TestCareer, mostly through Disc, then builds the
 * view model and compares the texts it would show. The rows are chosen to lie on the edges:
 * unreleased, deluxe, uncharted, or just inside and outside a chart limit.
 */
namespace KEL.Tests;

public sealed class CardTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void A_career_adds_up_on_its_card()
    {
        Disc(1, "First", "Album", "TotalSalesUSA = 900, PhysicalTotalUK = 100, TotalStreamsUSA = 2999, TotalStreamsUK = 1499");
        Disc(2, "Second", "Album", "TotalSalesUSA = 500");
        Disc(3, "Planned", "Album", "TotalSalesUSA = 99, Released = 0");
        Disc(6, "Second (Deluxe Edition)", "Album", "TotalSalesUSA = 100, PreSingleSalesUSA = 9000, isDeluxe = 1, ParentDiscID = 2");
        Disc(4, "First", "Single", "TotalStreamsEU = 1500, ChartPeakUSA = 12, ChartPeakUK = 1");
        Disc(5, "Quiet", "Single", "ChartPeakUSA = 0");
        var song = TestCareer.RecordedSong("Quiet");
        Db.Execute("UPDATE Songs SET Released = 1, TrackPeakJP = 9 WHERE SongID = ?", song);
        foreach (var level in (string[])["Gold", "Platinum x3", "Silver", "Diamond"])
            Db.Execute("INSERT INTO Certs (DiscTitle, Cert, Location) VALUES ('First', ?, 'USA')", level);
        // No disc bears this title, yet the certificate counts: it is the second Gold below.
        Db.Execute("INSERT INTO Certs (DiscTitle, DiscFormat, Cert, Location) VALUES ('Never a Single', 'Track', 'Gold', 'UK')");

        var card = new ShareCardViewModel();
        // The streams are the single's 1,500 alone; the 4,498 of the album First are not among
        // them.
        Assert.Equal(("1.7K Total Sales", "1.5K Total Streams"), (card.TotalAlbumSales, card.TotalSongStreams));
        // The tallest bar is 90 + 30 = 120. First counts 1,002, its 1,000 sales and 2 more for its
        // streams. Second counts 500 plus 100 from its deluxe edition, without the 9,000
        // pre-single sales, so its bar is about 83.9. Neither the planned album nor the deluxe
        // edition has a bar of its own.
        Assert.Equal([("First", 120.0), ("Second", 600 / 1002.0 * 90 + 30)], card.Albums.Select(album => (album.AlbumName, album.BarHeight)));
        Assert.Equal(["First", "Quiet"], card.TopSongs.Select(single => single.SongName));
        // "Platinum x3" counts once, and Silver goes into none of the three figures.
        Assert.Equal(("1", "1", "2"), (card.DiamondCertifications, card.PlatinumCertifications, card.GoldCertifications));
        // The best peak in any country decides, so First is a number one through the UK. The song
        // Quiet makes the second top ten hit with its 9 in JP, while a peak of 0 means uncharted
        // and is no hit.
        Assert.Equal(("1", "2", "1"), (card.NumberOneHits, card.TopTenHits, card.TotalSongs));
    }

    [Theory]
    [InlineData(5, "TOP 5 HIT", null), InlineData(10, "TOP 10 HIT", null),
        InlineData(20, "CHART SUCCESS", "Peak not high enough"), InlineData(0, "NEW PEAK", "Album not charted")]
    public void The_latest_album_tells_what_it_reached(int peak, string headline, string? missing)
    {
        Assert.Equal("No album found", XamlManager.EvaluateResultsReelForLatestAlbum("Global", null).FailureReason);
        // The older album did better, so picking by peak instead of by release would show up here.
        Disc(1, "Older", "Album", "ChartPeakGlobal = 1, ChartWkGlobal = 3");
        // The chart week is 1 for a charted disc and 0 for an uncharted one. An EP is accepted as
        // an album.
        Disc(2, "Latest", "EP",
            $"ChartPeakGlobal = {peak}, ChartWkGlobal = {Math.Min(peak, 1)}, TotalStreamsUSA = 4650000, SalesLWUSA = 1200, StreamsLWUK = 500000");
        var data = XamlManager.EvaluateResultsReelForLatestAlbum("Global", null).Data!;
        var reel = new ResultsReelViewModel(data.Title, data.Artist, data.PeakPosition,
            data.TotalStreams, data.WeekRevenue, false, weekStreams: data.WeekStreams);
        // 4,650,000 streams are rounded to 5M, not cut to 4M.
        Assert.Equal(("Latest", headline, "5M", "$14K"), (reel.SongTitle, reel.HeadlineText, reel.StreamsDisplay, reel.RevenueDisplay));
        Assert.Equal("500K in its first week, the rest before", reel.Beats.Single(beat => beat.BeatSubtitle == "Total streams").BeatTagline);
        Assert.Equal(missing, XamlManager.EvaluateResultsReelForLatestAlbum("Global", new() { RequireCharted = true, MaxPeakPosition = 10 }).FailureReason);
        Assert.Equal(peak > 0, reel.Beats.Any(beat => beat.BeatValue == $"#{data.PeakPosition}"));
        while (reel.AdvanceBeat())
        {
        }
        // An uncharted album has no beat for its peak, which leaves three beats instead of four.
        // AdvanceBeat returns false at the last one and stays there.
        Assert.Equal(peak > 0 ? "4 / 4" : "3 / 3", reel.BeatProgressText);
    }

    /// <summary>
    /// Peak 21 earns a badge only in week 1; from 20 upwards the badge no longer depends on the
    /// week.
    /// </summary>
    [Theory]
    [InlineData(1, 21, "NEW PEAK"), InlineData(36, 21, ""), InlineData(36, 20, "CHART SUCCESS")]
    public void Only_a_debut_has_a_new_peak(int weeks, int peak, string badge) =>
        Assert.Equal(badge, new ResultsReelViewModel("Latest", TestCareer.Band, peak, 0, 0, false, weeks).Badge);

    /// <summary>
    /// The figures are a list of SQL assignments, spliced in because a parameter can't name a
    /// column. They run after the insert and so can override it, as "Released = 0" does. The id
    /// doubles as WkRelease, so a higher id is a later release.
    /// </summary>
    private static void Disc(int id, string title, string format, string figures)
    {
        Db.Execute(
            "INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Player, Released, yearRelease, weekRelease, WkRelease) VALUES (?, ?, ?, ?, 1, 1, 1, 1, ?)",
            id, title, TestCareer.Band, format, id);
        Db.Execute($"UPDATE Discs SET {figures} WHERE DiscID = ?", id);
    }
}
