/*
 * Cancels a tour while its turn is running. OfferCancelTour shows the button, CancelTour asks, and
 * a yes leads to CancelTourConfirm, which rewrites the running Item, cancels the shows in the
 * database, clears the touring state and hides the button again.
 */
namespace KEL;

/// <summary>The way out of a running tour.</summary>
public partial class UIMaster
{
    public static void OfferCancelTour()
    {
        if (HomeScreen.instance is { } home) home.GameView.CancelTourButton.Active = true;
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
        // Without an item only the shortened turn and its messages fall away; the steps after this
        // block still run.
        if (item is null) Log.Warn("[UIMaster] CancelTourConfirm called without an active Item reference.");
        else
        {
            item.DaysToIncrease = DaysUntilMonday(GameManager.day);
            item.resetLoopCount();
            item.messageList.Clear();
            item.messageList.Add("Canceling Tour");
            if (showMessage)
                item.eventList.Add(new EventDetails { eventText = "Some fans are upset with you for canceling the tour...", eventTitle = "Fans Upset", eventCategory = "Cancel Tour" });
        }
        // A null item passes this test as well; only Prepare Tour leaves the shows alone.
        if (item?.ItemTag != "Prepare Tour") CancelBookedShows();
        GameManager.RemoveFlag("isTouring");
        SetStatus("Canceling Tour");
        PlayerActions.SetLocationPhoto("Home");
        if (HomeScreen.instance is { } home) home.GameView.CancelTourButton.Active = false;
    }

    internal static void CancelBookedShows()
    {
        var save = GameManager.PlayerDataService;
        // A show in the current week is the condition for both updates, but they reach every show
        // and tour not marked as past, whatever its week. NULL is tested separately because in SQL
        // it never equals false.
        if (save.QueryFirstRecord<Shows>("SELECT * FROM Shows WHERE Week = ? AND Year = ?", GameManager.week, GameManager.year) is not { } show)
        {
            Log.Info("No Tour Found");
            return;
        }
        save.Execute("UPDATE shows SET canceled = true WHERE (pastEvent IS NULL OR pastEvent = false)");
        save.Execute("UPDATE tours SET GeneralOn = false, PastTour = true WHERE (PastTour = false OR PastTour IS NULL)");
        Log.Info($"Tour ID:{show.tourid} Cancelled");
    }
}
