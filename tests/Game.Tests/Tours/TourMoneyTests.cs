namespace KEL.Tests;

public sealed class TourMoneyTests : IDisposable
{
    private const int Tours = 20, Evenings = 28, Days = 42;

    private readonly TestGame game = new();

    public TourMoneyTests() => game.Create(1, "Ana", "O'Hara");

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
            Db.Execute("UPDATE bandmembers SET UKPop = ?, live = 60, health = 90, happiness = 90", popularity);
            forecast += Gigs.LikelyFromGigs(path, Days);
            for (var gig = 0; gig < Evenings; gig++)
                earned += Gigs.PlayGig(path)?.Earned ?? 0;
        }
        Assert.InRange(forecast, 0.85f * earned, 1.15f * earned);
    }

    /// <summary>The list of acts, the form, its last page and the bill name one sum, also where the manager has friends.</summary>
    [Fact]
    public void AnOpeningActCostsWhatItAsked()
    {
        Db.Execute("INSERT INTO Managers (FirstName, LastName, Gender, Level, isHired, CutPercentage) VALUES ('Max', 'Ten', 'Male', 1, 1, 10)");
        Db.Execute("INSERT INTO ManagerTraits (ManagerID, TraitID) SELECT ManagerID, ? FROM Managers",
            Catalogue.ExecuteScalar<int>("SELECT TraitID FROM Traits WHERE Name = 'Knows a Guy'"));
        var act = new FeaturedArtistsModel { name = "Imani Vale", USAPop = 30 };
        act.SetPrice(Attributes.GetManagerTraits(), 1);
        Assert.Equal(127_500, act.Price);

        UIMaster.ShowZuvadaVazi();
        var app = ZuvadaVazi.instance!;
        app.SetOpeners([act]);
        app.ShowPage3();
        Assert.EndsWith("$127,500", app.OpenerCostText.Text);
        Assert.Contains("Opener Costs: $127,500", app.Page3.Costs);
        Assert.Equal(127_500 + app.Order.ProductionCosts + app.Order.VenueCosts, app.Order.LaunchCost);
    }
}
