namespace KEL.Tests;

public sealed class TourGoesOnTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>A tour may be left in any week, as the game may be: the rest of its shows are played.</summary>
    [Fact]
    public void ATourThatWasLeftIsPlayedToItsEnd()
    {
        var start = GameCalendar.DateOf(10, 1, 1);
        var tour = new TourBooking
        {
            Name = "Tide", Start = start, Weeks = 5, Prices = [15, 15, 15], Dates = TourPlan.Draw("Japan", TourNames.Sizes[0], start, 5), Presale = GameCalendar.DateOf(2, 1, 1), GeneralSale = GameCalendar.DateOf(3, 1, 1)
        }.Book();
        Db.Execute("UPDATE shows SET GeneralTier1 = 100, pastEvent = CASE WHEN week < 12 THEN 1 ELSE pastEvent END WHERE tourid = ?", tour);
        (GameManager.week, GameManager.weekTotal) = (12, 12);
        var (fans, left) = (Followers(), TestCareer.Read<int>("SELECT COUNT(*) FROM shows WHERE tourid = ? AND pastEvent IS NOT 1", tour));
        Assert.True(left > 3);

        TurnTests.Play("Continue Tour", 7, item => item.ContinueTour());

        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM shows WHERE tourid = ? AND pastEvent IS NOT 1", tour));
        Assert.Equal((15, 1), (GameManager.week, TestCareer.Read<int>("SELECT PastTour FROM tours WHERE RecId = ?", tour)));
        Assert.Equal(["JP"], Regions.Codes.Where((_, region) => Followers()[region] >= fans[region] + 10 * left));
    }

    private static List<float> Followers() => [.. Regions.Codes.Select(code => TestCareer.Read<float>($"SELECT COALESCE(SUM(CoreFollowers{code}), 0) FROM bandmembers"))];
}
