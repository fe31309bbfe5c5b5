namespace KEL;

/// <summary>The screens that tours are booked with, the day view of a running one, and the way out of it.</summary>
public partial class UIMaster
{
    public static void ShowZuvadaVazi() => Shell.Open<ZuvadaVazi>();
    public static void ShowCreateSetlist() => Shell.Open<CreateSetlist>();
    public static void ShowVenueSelection() => Shell.Open<VenueSelection>();
    public static void ShowTicketPrices() => Shell.Open<ticketprices>();
    public static void ShowOpenersPopup() => Shell.Open<CollabPopup>(CollabPopup.OpenersPopup);
    public static void ShowOpeningArtists() => Shell.Open<FeaturedArtistsModal>(FeaturedArtistsModal.OpeningArtists);
    public static void ShowTourHistory() => Shell.Open<ZuvadaVazi>(setUp: app => app.ShowTourHistory());

    /// <summary>The day view shows the tour as it stands; a booked one can be left.</summary>
    internal static void ShowTour()
    {
        if (HomeScreen.instance is not { } home)
            return;
        home.GameView.Tour.Refresh();
        ShowWayOut();
    }

    /// <summary>After the last show there is nothing to cancel.</summary>
    internal static void ShowWayOut() => HomeScreen.instance?.GameView.CancelTourButton.Active =
        GameManager.tourActive && GameManager._Item is { TourId: > 0 and var tour } && TourBreak.HasShowsLeft(tour);

    public static void CancelTour() => AskToCancel(GameManager._Item?.TourId ?? 0, () => CancelTourConfirm(showMessage: true));

    /// <summary>Says what is lost by it.</summary>
    internal static void AskToCancel(int tour, Action cancel)
    {
        var (tickets, paid) = (TourBreak.TicketsHeld(tour), Db.ExecuteScalar<int>("SELECT LaunchCost FROM tours WHERE RecId = ?", tour));
        var lost = (tickets > 0 ? $"\n\n{tickets:n0} tickets have been sold, to people who will be upset." : "")
            + (paid > 0 ? $"\n\nYou won't get back the {Dollars(paid)} you paid at booking." : "");
        Shell.Question("Cancel Tour?", "Are you sure you wish to cancel this tour?" + lost, "Yes", "No", cancel, isLoss: true);
    }

    public static void CancelTourConfirm(bool showMessage)
    {
        PlayerActions.CancelTour();
        if (showMessage)
            TurnNews.TellMessage("Fans Upset", "Some fans are upset with you for canceling the tour...");
    }
}
