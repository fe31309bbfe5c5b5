/*
 * Carries ticket counts forward by one sale, from the demand that TicketDemand judges to the tier
 * columns of the shows table. SellPresale and SellAll load the tours whose switch is on, walk
 * their upcoming shows and write the new totals back. AddToPresale and AddToSale do the arithmetic
 * in place on arrays of three tiers. Foresee runs these same two steps from zero without touching
 * the database, so a change to either moves the forecast along with the real sale.
 */
namespace KEL;

/// <summary>Thursday's tickets of every tour that sells. Counts are running totals; a price that has become too high sends buyers away again.</summary>
internal static class TicketSales
{
    internal static void SellPresale()
    {
        var demand = new TicketDemand();
        foreach (var tour in Db.Query<Tours>("SELECT * FROM tours WHERE PresaleOn = true AND COALESCE(PastTour, false) = false"))
        {
            foreach (var (show, venue) in ShowsOf(tour))
                SellPresale(tour, show, venue, demand.For(tour, venue));
        }
    }

    internal static void SellAll()
    {
        var demand = new TicketDemand();
        foreach (var tour in Db.Query<Tours>("SELECT * FROM tours WHERE GeneralOn = true AND COALESCE(PastTour, false) = false"))
        {
            var shows = ShowsOf(tour);
            // With nothing left to sell, the tour is switched off so that the query above passes
            // it over next time. Shows whose hall can't be found don't count here, because ShowsOf
            // drops them.
            if (shows.Count == 0)
                Db.Execute("UPDATE tours SET GeneralOn = false WHERE RecId = ?", tour.RecId);
            foreach (var (show, venue) in shows)
                Sell(tour, show, venue, demand.For(tour, venue));
        }
    }

    private static List<(Shows Show, Venues Venue)> ShowsOf(Tours tour) =>
        [.. from show in Db.Query<Shows>($"SELECT * FROM shows WHERE tourid = ? AND {PlayerActions.Upcoming} ORDER BY RecId", tour.RecId)
            let venue = Venues.Find(show.venueid)
            where venue is not null select (show, venue)];

    /// <summary>What a show has sold in the end, part by part of the hall, if the demand stays as it is.</summary>
    internal static int[] Foresee(Tours tour, Venues venue, TicketDemand.Demand demand, int presaleWeeks, int saleWeeks)
    {
        // The presale has to run to its end first, since AddToSale subtracts it from the room in
        // each tier. The scalped counts stay zero, so the sum below leaves them out.
        int[] presale = [0, 0, 0], general = [0, 0, 0], scalped = [0, 0, 0];
        for (var week = 0; week < presaleWeeks; week++)
            AddToPresale(presale, tour, venue, demand);
        for (var week = 0; week < saleWeeks; week++)
            AddToSale(general, scalped, presale, tour, venue, demand);
        return [.. presale.Zip(general, (early, late) => early + late)];
    }

    private static void SellPresale(Tours tour, Shows show, Venues venue, TicketDemand.Demand demand)
    {
        var sold = show.Presale();
        AddToPresale(sold, tour, venue, demand);
        Db.Execute("UPDATE shows SET PresaleTier1 = ?, PresaleTier2 = ?, PresaleTier3 = ? WHERE RecId = ?", sold[0], sold[1], sold[2], show.RecId);
    }

    private static void Sell(Tours tour, Shows show, Venues venue, TicketDemand.Demand demand)
    {
        // The seller's own counts are changed and written; the other's only take up room. The kind
        // also picks the columns, so it must match their names.
        var (kind, sold, others) = tour.isScalped ? ("Scalped", show.Scalped(), show.General()) : ("General", show.General(), show.Scalped());
        AddToSale(sold, others, show.Presale(), tour, venue, demand);
        Db.Execute($"UPDATE shows SET {kind}Tier1 = ?, {kind}Tier2 = ?, {kind}Tier3 = ? WHERE RecId = ?", sold[0], sold[1], sold[2], show.RecId);
    }

    private static void AddToPresale(int[] sold, Tours tour, Venues venue, TicketDemand.Demand demand)
    {
        var shares = HallSize.Of(tour.VenueSize).Shares;
        for (var tier = 0; tier < sold.Length; tier++)
        {
            if (shares[tier] == 0)
            {
                sold[tier] = 0;
                continue;
            }
            // The presale quota is shared by the whole hall and shrinks as earlier tiers sell.
            // With 1000 seats, AmtPresale 0.2, a pace of 0.5 and shares of 0.5 and 0.3, the first
            // tier is offered 200 and sells 100, and the second is offered the remaining 100 and
            // sells 50.
            var left = (int)(tour.AmtPresale * venue.Capacity - sold.Sum());
            var offered = Math.Min((int)(shares[tier] * venue.Capacity), left);
            sold[tier] = Math.Clamp(sold[tier] + (int)(demand.Pace * offered), 0, demand.Tiers[tier]);
        }
    }

    /// <param name="others">What is sold by those who don't sell now: scalpers, or the tour itself.</param>
    private static void AddToSale(int[] sold, int[] others, int[] presale, Tours tour, Venues venue, TicketDemand.Demand demand)
    {
        var shares = HallSize.Of(tour.VenueSize).Shares;
        for (var tier = 0; tier < sold.Length; tier++)
        {
            // This goes below zero where the presale sold more than the tier holds: 200 seats with
            // 260 presold leave -60, and a pace of 0.5 makes that a sale of -30. Only the first
            // tier lifts such a sale to zero.
            var left = (int)(shares[tier] * venue.Capacity) - presale[tier] - sold[tier] - others[tier];
            var sale = (int)(demand.Pace * left);
            if (tier == 0)
                sale = Math.Max(sale, 0);
            // What the presale sold too much of one part of the hall is missing in another.
            sale = Math.Min(sale, venue.Capacity - presale.Sum() - sold.Sum() - others.Sum());
            var most = demand.Tiers[tier] - (tour.isScalped ? others[tier] : 0);
            // The limit holds for the total, not for the new sale: 400 sold and 50 more under a
            // limit of 350 end at 350. The limit itself can be negative when scalpers sell, hence
            // the floor of zero.
            sold[tier] = Math.Max(Math.Min(sold[tier] + sale, most), 0);
        }
    }
}
