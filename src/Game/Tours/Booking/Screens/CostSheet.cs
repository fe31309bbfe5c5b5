namespace KEL;

/// <summary>The sums of a tour that is being planned, and how they grow from date to date if every ticket is sold.</summary>
public sealed class CostSheet(string name, SceneObject parent) : UiElement(name, parent)
{
    /// <summary>What was chosen, in a few words each.</summary>
    public IReadOnlyList<string> Choices { get; private set => Change(ref field, value); } = [];

    /// <summary>Each as "Name: value".</summary>
    public IReadOnlyList<string> Costs { get; private set => Change(ref field, value); } = [];

    /// <summary>What the tour leaves in the player's pocket after everything they pay, with every ticket sold and with as many as today.</summary>
    public string SoldOut { get; private set => Change(ref field, value); } = "";
    public string Likely { get; private set => Change(ref field, value); } = "";

    /// <summary>With as many tickets as today the player would pay more than the tour brings.</summary>
    public bool LosesLikely { get; private set; }

    /// <summary>What of the likely earnings the advance takes; empty where it takes none.</summary>
    public string Advance { get; private set => Change(ref field, value); } = "";

    /// <summary>What of the label's rules the tour would break; empty when it keeps them.</summary>
    public string HouseRule { get; private set => Change(ref field, value); } = "";

    public string LaunchCost { get; private set => Change(ref field, value); } = "";
    public string OnTheRoad { get; private set => Change(ref field, value); } = "";
    public string Cash { get; private set => Change(ref field, value); } = "";

    /// <summary>What the player has paid before the first show.</summary>
    public float Start { get; private set => Change(ref field, value); }

    public IReadOnlyList<PlannedEvening> Evenings { get; private set => Change(ref field, value); } = [];

    internal void Show(TourBooking order, IReadOnlyList<string> choices)
    {
        Choices = choices;
        (LaunchCost, OnTheRoad, Cash) = (UIMaster.Dollars(order.LaunchCost), UIMaster.Dollars(order.CostOnTheRoad), UIMaster.Dollars(Attributes.money));
        HouseRule = GoalsManager.Warning(order.ProjectedCost,
            order.Weeks < GoalReports.LongTour ? ["FrugalTour", "LavishTour", "LongTour15"] : ["FrugalTour", "LavishTour"]);
        var withoutManager = 1 - Attributes.ManagersPart();
        var likely = order.LikelyEvenings();
        var gains = likely.Sum(evening => Math.Max(evening.Earned, 0));
        var kept = 0f;
        foreach (var (date, earned) in likely)
            kept += ShowMoney.TowardsAdvance(earned, kept, GameCalendar.WeeksUntil(date));
        var left = likely.Sum(evening => evening.Earned) - gains + (gains - kept) * withoutManager - order.LaunchCost;
        (Likely, LosesLikely, Advance) = (PlannedEvening.Signed(left), left <= -1, kept > 0 ? $"plus {UIMaster.Dollars(kept)} toward your advance" : "");
        Costs =
        [
            "Venue Costs (20%): " + UIMaster.Dollars(order.VenueCosts), "Production Costs (20%): " + UIMaster.Dollars(order.ProductionCosts),
            "Opener Costs: " + UIMaster.Dollars(order.OpenerCost), "Total Initial Costs: " + LaunchCost, "On the road: " + OnTheRoad
        ];
        Start = -order.LaunchCost;
        var (balance, paidBack) = (Start, 0f);
        Evenings = [.. order.Dates.Select(Plan)];
        SoldOut = PlannedEvening.Signed(balance);

        PlannedEvening Plan(VenueListViewItem date)
        {
            var earned = order.EarnedAt(date);
            var kept = ShowMoney.TowardsAdvance(earned, paidBack, GameCalendar.WeeksUntil(date.Date));
            paidBack += kept;
            var paid = earned > 0 ? (earned - kept) * withoutManager : earned;
            return new PlannedEvening(date, order.CostOf(date), paid + kept, balance += paid);
        }
    }
}

/// <param name="Balance">What the tour has brought or cost until then.</param>
public sealed record PlannedEvening(VenueListViewItem Show, int Cost, float Earned, float Balance)
{
    public string Day => GameCalendar.ShortText(Show.Date);
    public string Venue => Show.Venue;
    public string City => Show.City;
    public string Capacity => Show.Capacity.ToString("n0");
    public string CostText => UIMaster.Dollars(Cost);
    public string EarnedText => UIMaster.Dollars(Earned);

    public static string Signed(float amount) => (amount > 0 ? "+" : "") + UIMaster.Dollars(amount);
}
