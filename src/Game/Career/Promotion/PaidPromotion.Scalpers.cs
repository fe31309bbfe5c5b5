namespace KEL;

/// <summary>Machines that buy up a tour and sell it on for more.</summary>
public static partial class PaidPromotion
{
    public static List<Tours> ToursOnSale() => Db.Query<Tours>("SELECT * FROM tours WHERE GeneralOn = true");

    /// <summary>What is left of the evenings to come, and how much of it scalpers can sell on. They take what those tickets would have paid the player.</summary>
    public static (int Tickets, int Buyers, float Cost) Unsold(Tours tour)
    {
        var (tickets, buyers, cost) = (0, 0, 0f);
        var demand = new TicketDemand();
        var monday = GameCalendar.Today.AddDays(1 - GameManager.day);
        foreach (var show in Db.Query<Shows>($"SELECT * FROM shows WHERE tourid = ? AND {PlayerActions.Upcoming}", tour.RecId))
        {
            if (Venues.Find(show.venueid) is not { Capacity: > 0 } venue)
                continue;
            tickets += venue.Capacity - show.Sold();
            var sales = TourBooking.SalesBetween(monday, GameCalendar.DateOf(show.week, show.year, show.day + 1)) - (GameManager.day > 3 ? 1 : 0);
            var wanted = demand.ForScalpers(tour, show, venue, Math.Max(sales, 0));
            buyers += wanted.Sum();
            cost += tour.Prices().Zip(wanted, (price, count) => price * count).Sum();
        }
        return (tickets, buyers, MathF.Truncate(cost * ShowMoney.ArtistsPart));
    }

    /// <param name="markup">In percent.</param>
    public static void HireScalpers(Tours tour, float cost, float markup)
    {
        Buy(cost, Finances.Tour, () => Db.Execute("UPDATE tours SET isScalped = true, MarkupPercentage = ? WHERE RecId = ?", markup, tour.RecId));
        if (!RandomHelper.CheckCaughtChance(UsualRisk))
            return;
        VedizaMessages.getVedizaMessage("Scalperbot Caught", VedizaMessages.Fan, "", "", isCaught: true);
        Expose(new GreedyOpinion());
    }
}
