namespace KEL;

/// <summary>Machines that buy up a tour and sell it on for more.</summary>
public static partial class PaidPromotion
{
    public static List<Tours> ToursOnSale() => Db.Query<Tours>("SELECT * FROM tours WHERE GeneralOn = true");

    /// <summary>All that is left of the evenings to come, for what these tickets would have paid the player.</summary>
    public static (int Tickets, float Cost) Unsold(Tours tour)
    {
        var (tickets, cost) = (0, 0f);
        foreach (var show in Db.Query<Shows>($"SELECT * FROM shows WHERE tourid = ? AND {PlayerActions.Upcoming}", tour.RecId))
        {
            var capacity = Catalogue.ExecuteScalar<int>("SELECT Capacity FROM venues WHERE RecId = ?", show.venueid);
            if (capacity == 0)
                continue;
            tickets += capacity - show.Sold();
            for (var tier = 0; tier < 3; tier++)
                cost += tour.Prices()[tier] * ((int)(ShowMoney.Shares(tour.VenueSize)[tier] * capacity) - show.Presale()[tier] - show.General()[tier]);
        }
        return (tickets, MathF.Truncate(cost * ShowMoney.ArtistsPart));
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
