namespace KEL;

/// <summary>The sale of tickets, from the week in which it opens until the last show.</summary>
public static partial class PlayerActions
{
    private const string Open = "COALESCE(PastTour, false) = false";

    /// <returns>Whether the presale of a tour begins today.</returns>
    public static bool PresaleTourSwitchOn()
    {
        var tours = Db.Query<Tours>($"SELECT * FROM tours WHERE PresaleWeek = ? AND PresaleYear = ? AND {Open}", GameManager.week, GameManager.year);
        foreach (var tour in tours)
        {
            Db.Execute("UPDATE tours SET PresaleOn = true WHERE RecId = ?", tour.RecId);
            StatsHooks.Tell(new PresaleOpened(tour.RecId, tour.Tour ?? "", tour.Ticket1, tour.Ticket2, tour.Ticket3));
        }
        return tours.Count > 0;
    }

    /// <returns>Whether anybody can buy the tickets of a tour from today on.</returns>
    public static bool GeneralTourSwitchOn()
    {
        var tours = Db.Query<Tours>($"SELECT * FROM tours WHERE GeneralWeek = ? AND GeneralYear = ? AND {Open}", GameManager.week, GameManager.year);
        foreach (var tour in tours)
        {
            Db.Execute("UPDATE tours SET GeneralOn = true, PresaleOn = false WHERE RecId = ?", tour.RecId);
            TellOfPrice(tour);
        }
        return tours.Count > 0;
    }

    /// <summary>A fan says so where tickets cost far more, or far less, than people gladly pay.</summary>
    private static void TellOfPrice(Tours tour)
    {
        if (Venues.Find(Db.ExecuteScalar<int>("SELECT venueid FROM shows WHERE tourid = ? LIMIT 1", tour.RecId)) is not { } hall)
            return;
        var template = (tour.Ticket1 / new TicketDemand().WorthAt(tour, hall)) switch
        {
            >= 2 => VedizaMessages.getVedizaMessageReturn("Expensive Tickets"),
            <= 0.5f => VedizaMessages.getVedizaMessageReturn("Cheap Tickets"),
            _ => null
        };
        if (template?.eventText is { } text)
            VedizaMessages.newVediza(PlayerMessageReturn(text).Replace("[price]", UIMaster.Dollars(MathF.Round(tour.Ticket1))), "", "", VedizaMessages.Fan, 0, 0);
    }

    public static void PresaleTickets() => TicketSales.SellPresale();
    public static void GeneralTickets() => TicketSales.SellAll();

    /// <summary>A tour that the player has missed is over: nobody buys tickets for it any more.</summary>
    internal static void CloseMissedTours()
    {
        var running = GameManager.tourActive ? GameManager._Item?.TourId ?? 0 : 0;
        Db.Execute($"""
            UPDATE tours SET PastTour = true, PresaleOn = false, GeneralOn = false
            WHERE {Open} AND RecId <> ?1 AND (YearBegin < ?2 OR YearBegin = ?2 AND WeekBegin < ?3) AND NOT EXISTS (SELECT 1 FROM shows WHERE tourid = tours.RecId
                AND {Upcoming} AND (year > ?2 OR year = ?2 AND (week > ?3 OR week = ?3 AND day >= ?4)))
            """, running, GameManager.year, GameManager.week, GameManager.day);
    }

    public static string getTourLocation(int tVal) => TourNames.Of(TourNames.Places, tVal);

    /// <summary>How well the supporting acts play, 0 without any. The opening act plays to an empty hall and doesn't count.</summary>
    public static float getSupportingActsRating(Tours tourData) =>
        Db.ExecuteScalar<float>("SELECT AVG(live) FROM bands WHERE rowid IN (?, ?) AND rowid <> 0", tourData.OpenerId2, tourData.OpenerId3);
}
