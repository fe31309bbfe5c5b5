namespace KEL;

/// <summary>The way out of a running tour.</summary>
public partial class UIMaster
{
    [Later] public static void ShowZuvadaVazi() { }

    public static void OfferCancelTour(bool isOffered)
    {
        if (HomeScreen.instance is { } home) home.GameView.CancelTourButton.Active = isOffered;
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
        if (item is null) Log.Warn("[UIMaster] CancelTourConfirm called without an active Item reference.");
        else
        {
            item.DaysToIncrease = DaysUntilMonday(GameManager.day);
            item.resetLoopCount();
            item.messageList.Clear();
            item.messageList.Add("Canceling Tour");
            if (showMessage) TurnNews.TellMessage("Fans Upset", "Some fans are upset with you for canceling the tour...");
        }
        if (item?.ItemTag != "Prepare Tour") CancelBookedShows();
        GameManager.RemoveFlag("isTouring");
        SetStatus("Canceling Tour");
        PlayerActions.SetLocationPhoto("Home");
        OfferCancelTour(false);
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
