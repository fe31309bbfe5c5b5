using System.Globalization;

namespace KEL;

/// <summary>The sums of a tour that is being planned, and how they grow from date to date if every ticket is sold.</summary>
public sealed class CostSheet(string name, SceneObject parent) : UiElement(name, parent)
{
    /// <summary>What was chosen, in a few words each.</summary>
    public IReadOnlyList<string> Choices { get; private set => Change(ref field, value); } = [];

    /// <summary>Each as "Name: value".</summary>
    public IReadOnlyList<string> Costs { get; private set => Change(ref field, value); } = [];

    public string SoldOut { get; private set => Change(ref field, value); } = "";
    public string Likely { get; private set => Change(ref field, value); } = "";
    public string AfterCosts { get; private set => Change(ref field, value); } = "";
    public string LaunchCost { get; private set => Change(ref field, value); } = "";
    public string OnTheRoad { get; private set => Change(ref field, value); } = "";
    public string Cash { get; private set => Change(ref field, value); } = "";

    /// <summary>What the player has paid before the first show.</summary>
    public float Start { get; private set => Change(ref field, value); }

    public IReadOnlyList<PlannedEvening> Evenings { get; private set => Change(ref field, value); } = [];

    internal void Show(TourBooking order, IReadOnlyList<string> choices)
    {
        Choices = choices;
        (LaunchCost, OnTheRoad, SoldOut, Cash) = (UIMaster.Dollars(order.LaunchCost), UIMaster.Dollars(order.CostOnTheRoad), UIMaster.Dollars(order.EarnedSoldOut), UIMaster.Dollars(Attributes.money));
        Likely = UIMaster.Dollars(order.EarnedLikely());
        Costs =
        [
            "Venue Costs (20%): " + UIMaster.Dollars(order.VenueCosts), "Production Costs (20%): " + UIMaster.Dollars(order.ProductionCosts), "Opener Costs: " + UIMaster.Dollars(order.OpenerCost),
            "Total Initial Costs: " + LaunchCost, "On the road: " + OnTheRoad
        ];
        Start = -order.LaunchCost;
        var balance = Start;
        Evenings = [.. order.Dates.Select(date => new PlannedEvening(date, order.CostOf(date), order.EarnedAt(date), balance += order.EarnedAt(date)))];
        AfterCosts = PlannedEvening.Signed(balance);
    }
}

/// <param name="Balance">What the tour has brought or cost until then.</param>
public sealed record PlannedEvening(VenueListViewItem Show, int Cost, float Earned, float Balance)
{
    public string Day => VenueDate.Written(Show.Date);
    public string Venue => Show.Venue;
    public string City => Show.City;
    public string Capacity => Show.Capacity.ToString("n0", CultureInfo.InvariantCulture);
    public string CostText => "$" + Cost.ToString("n0", CultureInfo.InvariantCulture);
    public string EarnedText => UIMaster.Dollars(Earned);

    public static string Signed(float amount) => (amount > 0 ? "+" : "") + UIMaster.Dollars(amount);
}
