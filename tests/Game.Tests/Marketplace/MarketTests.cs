namespace KEL.Tests;

/// <summary>The market for songs and samples, week by week.</summary>
public sealed class MarketTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void The_market_lives_for_years()
    {
        for (var week = 0; week < 150; week++) PassWeek();
        Assert.InRange(TestCareer.Read<int>("SELECT COUNT(*) FROM MarketplaceSongListings WHERE Status = 'Active'"), 30, 50);
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM MarketplaceSongListings WHERE Status = 'Active' AND julianday(?) - julianday(DateListed) > 84", $"{GameCalendar.Today:yyyy-MM-dd}"));
        Assert.InRange(TestCareer.Read<int>("SELECT COUNT(*) FROM MarketplaceSongListings WHERE Status = 'Sold'"), 40, 200);

        // What an act bought is its own from then on, whatever songs have the market's numbers.
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM PendingNPCSongsQueue q LEFT JOIN Songs s ON s.SongID = q.SongId AND s.Band = q.Band WHERE s.SongID IS NULL"));
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM Discs d JOIN songsdiscsNPCs l ON l.DiscID = d.DiscID JOIN Songs s ON s.SongID = l.SongID WHERE s.Band <> d.Artist OR s.Song <> d.Title"));
        Assert.True(TestCareer.Read<int>("SELECT COUNT(*) FROM Discs") > 5);
    }

    private static void PassWeek()
    {
        MarketplaceManager.Instance.ProcessWeeklyMarketplaceUpdate(GameManager.week, GameManager.year);
        GameManager.weekTotal++;
        (GameManager.week, GameManager.year, _) = GameCalendar.DayOf(GameCalendar.DateOf(GameManager.week + 1, GameManager.year, 1));
    }
}
