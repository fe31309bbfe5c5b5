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
        home.GameView.CancelTourButton.Active = GameManager.tourActive && GameManager._Item is { TourId: > 0 };
    }

    public static void CancelTour() => ShowPopupTwoButtonsHighest(
        "Cancel Tour?", "Are you sure you wish to cancel this tour?", new UiEvent(() => CancelTourConfirm(showMessage: true)), new UiEvent(CancelTourCancel));

    public static void CancelTourCancel() => Log.Info("Canceled");

    /// <summary>The turn goes on until the coming Monday, without the shows that were left.</summary>
    public static void CancelTourConfirm(bool showMessage)
    {
        Log.Info("Cancel Tour");
        GameManager.tourActive = false;
        var item = GameManager._Item;
        if (item is null)
        {
            Log.Warn("[UIMaster] CancelTourConfirm called without an active Item reference.");
        }
        else
        {
            item.DaysToIncrease = DaysUntilMonday(GameManager.day);
            item.resetLoopCount();
            item.messageList.Clear();
            item.messageList.Add("Canceling Tour");
            if (showMessage)
                TurnNews.TellMessage("Fans Upset", "Some fans are upset with you for canceling the tour...");
        }
        if (item?.ItemTag != "Prepare Tour")
            CancelBookedShows();
        GameManager.RemoveFlag("isTouring");
        SetStatus("Canceling Tour");
        PlayerActions.SetLocationPhoto("Home");
        ShowTour();
    }

    /// <summary>Only the running tour ends; those booked for later stay.</summary>
    internal static void CancelBookedShows()
    {
        var save = Db;
        var tour = GameManager._Item is { TourId: > 0 } item ? item.TourId
            : save.ExecuteScalar<int>("SELECT tourid FROM Shows WHERE Week = ? AND Year = ? LIMIT 1", GameManager.week, GameManager.year);
        if (tour == 0)
        {
            Log.Info("No Tour Found");
            return;
        }
        save.Execute("UPDATE shows SET canceled = true WHERE tourid = ? AND (pastEvent IS NULL OR pastEvent = false)", tour);
        save.Execute("UPDATE tours SET GeneralOn = false, PastTour = true WHERE RecId = ?", tour);
        Log.Info($"Tour ID:{tour} Cancelled");
    }
}
