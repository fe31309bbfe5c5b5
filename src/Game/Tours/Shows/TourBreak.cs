namespace KEL;

/// <summary>The way out of a tour, whoever asks for it: the player, a question or a story.</summary>
public static class TourBreak
{
    /// <summary>The hype that it costs to call off shows with sold tickets.</summary>
    private const int HypeOfTickets = 5;

    /// <summary>From so many evenings on a small tour that is broken off counts as one.</summary>
    private const int EveningsOfAWeek = 4;

    /// <summary>The player is at home until the coming Monday. The shows that were left are off; tours booked for later stay.</summary>
    public static void Cancel()
    {
        var item = GameManager._Item;
        // Whoever has played it to its last show goes home with its report.
        if (item is { TourId: > 0 } && !HasShowsLeft(item.TourId))
            return;
        Log.Info("Cancel Tour");
        if (GameManager.tourActive && item is { ItemTag: "Prepare Tour" } && PlayerActions.Diary.Evenings.Count >= EveningsOfAWeek)
            Repertoire.Wear(item.Path.Choice);
        GameManager.tourActive = false;
        item?.BreakOff("Canceling Tour");
        if (item?.ItemTag != "Prepare Tour")
            CancelBookedShows();
        GameManager.RemoveFlag("isTouring");
        UIMaster.SetStatus("Canceling Tour");
        PlayerActions.SetLocationPhoto("Home");
        UIMaster.ShowTour();
    }

    internal static bool HasShowsLeft(int tour) =>
        Db.ExecuteScalar<bool>($"SELECT EXISTS (SELECT 1 FROM shows WHERE tourid = ? AND {PlayerActions.Upcoming})", tour);

    /// <summary>The tickets that are sold for shows to come.</summary>
    internal static int TicketsHeld(int tour) =>
        Db.Query<Shows>($"SELECT * FROM shows WHERE tourid = ? AND {PlayerActions.Upcoming}", tour).Sum(show => show.Sold());

    private static void CancelBookedShows()
    {
        var tour = GameManager._Item is { TourId: > 0 } item ? item.TourId
            : Db.ExecuteScalar<int>("SELECT tourid FROM Shows WHERE Week = ? AND Year = ? LIMIT 1", GameManager.week, GameManager.year);
        if (tour == 0)
        {
            Log.Info("No Tour Found");
            return;
        }
        CancelShows(tour);
    }

    /// <summary>The shows of a booked tour that were left are off.</summary>
    internal static void CancelShows(int tour) => Db.InTransaction(() =>
    {
        if (TicketsHeld(tour) > 0)
            Attributes.AddArtistHype(null, -HypeOfTickets);
        Db.Execute("UPDATE shows SET canceled = true WHERE tourid = ? AND (pastEvent IS NULL OR pastEvent = false)", tour);
        Db.Execute("UPDATE tours SET GeneralOn = false, PastTour = true WHERE RecId = ?", tour);
        Log.Info($"Tour ID:{tour} Cancelled");
    });
}
