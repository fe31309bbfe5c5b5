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

    private static void SellPresale(Tours tour, Shows show, Venues venue, TicketDemand.Demand demand)
    {
        var (sold, shares) = (show.Presale(), HallSize.Of(tour.VenueSize).Shares);
        for (var tier = 0; tier < sold.Length; tier++)
        {
            if (shares[tier] == 0)
            {
                sold[tier] = 0;
                continue;
            }
            var left = (int)(tour.AmtPresale * venue.Capacity - sold.Sum());
            var offered = Math.Min((int)(shares[tier] * venue.Capacity), left);
            sold[tier] = Math.Clamp(sold[tier] + (int)(demand.Pace * offered), 0, demand.Tiers[tier]);
        }
        Db.Execute("UPDATE shows SET PresaleTier1 = ?, PresaleTier2 = ?, PresaleTier3 = ? WHERE RecId = ?", sold[0], sold[1], sold[2], show.RecId);
    }

    private static void Sell(Tours tour, Shows show, Venues venue, TicketDemand.Demand demand)
    {
        var (presale, general, scalped, shares) = (show.Presale(), show.General(), show.Scalped(), HallSize.Of(tour.VenueSize).Shares);
        var (sold, others) = tour.isScalped ? (scalped, general) : (general, scalped);
        for (var tier = 0; tier < sold.Length; tier++)
        {
            var left = (int)(shares[tier] * venue.Capacity) - presale[tier] - general[tier] - scalped[tier];
            var sale = (int)(demand.Pace * left);
            if (tier == 0)
                sale = Math.Max(sale, 0);
            // What the presale sold too much of one part of the hall is missing in another.
            sale = Math.Min(sale, venue.Capacity - presale.Sum() - general.Sum() - scalped.Sum());
            var most = demand.Tiers[tier] - (tour.isScalped ? others[tier] : 0);
            sold[tier] = Math.Max(Math.Min(sold[tier] + sale, most), 0);
        }
        var kind = tour.isScalped ? "Scalped" : "General";
        Db.Execute($"UPDATE shows SET {kind}Tier1 = ?, {kind}Tier2 = ?, {kind}Tier3 = ? WHERE RecId = ?", sold[0], sold[1], sold[2], show.RecId);
    }
}
