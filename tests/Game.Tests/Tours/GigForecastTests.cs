/*
 * Sums forecast and played income over 20 tours, so that the luck of single evenings evens out,
 * and lets the two differ by 15%.
 */
namespace KEL.Tests;

public sealed class GigForecastTests : IDisposable
{
    private const int Tours = 20, Gigs = 28, Days = 42;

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
        var (forecast, earned) = (0f, 0f);
        for (var tour = 0; tour < Tours; tour++)
        {
            // Each tour starts from the same player, since the gigs of the tour before may have
            // moved these values.
            Db.Execute("UPDATE bandmembers SET UKPop = ?, live = 60, health = 90, happiness = 90", popularity);
            forecast += PlayerActions.LikelyFromGigs(path, Days);
            // A gig that returns null counts as nothing earned.
            for (var gig = 0; gig < Gigs; gig++)
                earned += PlayerActions.PlayGig(path)?.Earned ?? 0;
        }
        Assert.InRange(forecast, 0.85f * earned, 1.15f * earned);
    }
}
