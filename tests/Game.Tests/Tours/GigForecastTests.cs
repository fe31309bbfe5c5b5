namespace KEL.Tests;

public sealed class GigForecastTests : IDisposable
{
    private const int Gigs = 150;

    private readonly TestGame game = new();

    public GigForecastTests() => game.Create(1, "Ana", "O'Hara");

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("Bars & Clubs", 2)]
    [InlineData("Bars & Clubs", 35)]
    [InlineData("Medium Halls", 60)]
    public void Gigs_bring_what_was_forecast(string halls, int popularity)
    {
        var path = new MenuPath("UK", halls);
        var earned = 0f;
        for (var gig = 0; gig < Gigs; gig++)
        {
            Db.Execute("UPDATE bandmembers SET UKPop = ?", popularity);
            earned += PlayerActions.PlayGig(path)?.Earned ?? 0;
        }
        Assert.InRange(PlayerActions.LikelyFromGigs(path, 3) / 2, 0.85f * earned / Gigs, 1.15f * earned / Gigs);
    }
}
