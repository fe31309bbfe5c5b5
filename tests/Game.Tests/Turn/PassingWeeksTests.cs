namespace KEL.Tests;

/// <summary>What time alone does to a career: rows before, and what they have become some weeks later.</summary>
public sealed class PassingWeeksTests : IDisposable
{
    private const int Weeks = 6;

    private readonly TestCareer career = new();

    /// <summary>Each finds nothing when time has done its work.</summary>
    private static readonly (string What, string Before, string Offender)[] table =
    [
        ("hype fades", "", "SELECT SUM(Value) FROM PlayerStats WHERE StatName LIKE 'ArtistHype%' HAVING SUM(Value) >= 9 * 80"),
        ("hype is not gone at once", "", "SELECT StatName FROM PlayerStats WHERE StatName LIKE 'ArtistHype%' AND Value < 30"),
        ("a tour that nobody went on is over", "INSERT INTO tours (Tour, WeekBegin, YearBegin, TourLength, GeneralOn) VALUES ('Missed', 2, 1, 2, 1)", "SELECT Tour FROM tours WHERE Tour = 'Missed' AND (PastTour IS NOT 1 OR GeneralOn = 1)"),
        ("a tour to come is still planned", "INSERT INTO tours (Tour, WeekBegin, YearBegin, TourLength) VALUES ('Next', 40, 1, 2)", "SELECT Tour FROM tours WHERE Tour = 'Next' AND PastTour = 1"),
        ("advertising ends when it was booked to", "INSERT INTO ActiveAdvertising (AlbumCampaignID, ChannelID, WeekStart, WeekEnd, WeeklyCost, Status) VALUES (1, 1, 1, 3, 0, 'active')", "SELECT Status FROM ActiveAdvertising WHERE WeekEnd = 3 AND Status <> 'completed'"),
        ("advertising that was cancelled costs nothing", "INSERT INTO AlbumCampaigns (AlbumCampaignID, AlbumName, CampaignStartDate, TotalCost) VALUES (9, 'Tide', '2024-01-01', 0); INSERT INTO ActiveAdvertising (AlbumCampaignID, ChannelID, WeekStart, WeekEnd, WeeklyCost, Status) VALUES (9, 1, 1, 99, 5000, 'cancelled')", "SELECT TotalCost FROM AlbumCampaigns WHERE AlbumCampaignID = 9 AND TotalCost > 0"),
        ("a label's contract ends on its day", "INSERT INTO bands (BandId, name, genre, company) VALUES (90001, 'Glass Orchard', 'Pop', 'Night Heron Records'); INSERT INTO PlayerNPCContracts (BandID, LabelID, StartDate, EndDate, Status) SELECT 90001, Recid, '2023-01-01', '2024-01-20', 'Active' FROM recordlabels WHERE isPlayerOwned = 1", "SELECT Status FROM PlayerNPCContracts WHERE BandID = 90001 AND Status <> 'Expired' UNION SELECT company FROM bands WHERE BandId = 90001 AND company <> 'Unsigned'"),
        ("a label's other contracts go on", "INSERT INTO bands (BandId, name, genre, company) VALUES (90002, 'Slow Lanterns', 'Pop', 'Night Heron Records'); INSERT INTO PlayerNPCContracts (BandID, LabelID, StartDate, EndDate, Status) SELECT 90002, Recid, '2023-01-01', '2029-01-20', 'Active' FROM recordlabels WHERE isPlayerOwned = 1", "SELECT Status FROM PlayerNPCContracts WHERE BandID = 90002 AND Status <> 'Active'"),
    ];

    public void Dispose()
    {
        PlayerLabelManager.Instance.ResetLabelData();
        career.Dispose();
    }

    [Fact]
    public void TimeDoesItsWork()
    {
        PlayerLabelManager.Instance.Found("Night Heron Records", ["Pop"], "Latin America", "vinyl");
        Attributes.AddArtistHype(null, 80);
        foreach (var (_, before, _) in table.Where(row => row.Before != ""))
            Db.Execute(before);
        GameManager.currentWebstoreLevel = 2;
        TurnTests.Play("Relax", 7 * Weeks);
        Assert.Equal([], table.Where(row => Db.Query<string>(row.Offender).Count > 0).Select(row => row.What));
        Assert.Equal(-Weeks * Webstore.FeeOf(2), Finances.merchExpenses);
    }

    [Fact]
    public void ASeasonLiftsItsThemesAndLetsThemGo()
    {
        ThemesManager.OnStartGame();
        var season = Catalogue.QueryFirstRecord<SeasonalTrend>("SELECT * FROM SeasonalTrends WHERE RequiresOffSeason = 0 AND StartWeek > 5 AND EndWeek BETWEEN StartWeek AND 45 ORDER BY StartWeek LIMIT 1")!;
        var ratings = Ratings();
        foreach (var week in (int[])[season.StartWeek, season.EndWeek, season.EndWeek + 1])
        {
            GameManager.week = week;
            ThemesManager.CheckForSeasonalTrendsStarting();
            ThemesManager.CheckForSeasonalTrendsEnding();
            Assert.Equal(week <= season.EndWeek, TestCareer.Read<int>("SELECT COUNT(*) FROM ActiveSeasonalTrends WHERE TrendID = ?", season.TrendID) > 0);
        }
        ThemesManager.EndAllActiveSeasonalTrends();
        Assert.Equal(ratings, Ratings());

        static List<string> Ratings() => Db.Query<string>("SELECT ThemeID || ' ' || ThemeRating || ' ' || IsSeasonal FROM ThemeTrends ORDER BY ThemeID");
    }
}
