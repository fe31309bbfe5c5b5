/*
 * Shows messages by filling named popup templates, passes questions with answers on to
 * Shell.Question, and stops or restarts the frame clock. Plain messages share ShowMessage; the
 * queued one fills its popup itself, because it must wait its turn. PauseGame and ResumeGame work
 * on FrameClock.Scale, and Shell.GoOn calls the latter once nothing is open.
 */
namespace KEL;

/// <summary>Messages and questions.</summary>
public partial class UIMaster
{
    /// <summary>
    /// No method here sets it back to null: the getter's OrNone decides whether the last message
    /// still counts as open.
    /// </summary>
    private static UiPopup? noPausePopup { get => field.OrNone(); set; }

    public static void ShowPopup(string title, string message) => ShowMessage("Popup", "Highest", [title, message]);

    /// <summary>A message that comes while the last one is still open is dropped.</summary>
    public static void ShowPopupNoPause(string title, string message)
    {
        // What is suppressed is dropped, not kept for later.
        if (SuppressNoPausePopups)
        {
            Log.Info("[UIMaster] NoPause popups suppressed, skipping: " + title);
            return;
        }
        if (noPausePopup != null)
        {
            Log.Info("[UIMaster] Popup(NoPause) already open, skipping duplicate show");
            return;
        }
        // Null when the template gives no popup, which leaves the way free for the next message.
        noPausePopup = ShowMessage("Popup(NoPause)", "Highest", [title, message]);
    }

    /// <summary>Waits until those before it have closed; none is dropped.</summary>
    public static void ShowPopupFromQueue(string title, string message)
    {
        if (Popups.Get("QueuedPopup") is not { } popup)
            return;
        popup.SetTexts(title, message);
        popup.ShowFromQueue();
        popup.Layer = "Highest";
    }

    public static void ShowPopupTwoButtons(string title, string message)
    {
        // While one is in the scene, a second is dropped along with its texts.
        if (IsOpen("PopupTwoButtons"))
            return;
        ShowMessage("PopupTwoButtons", "Highest", [title, message, "Yes", "No"]);
    }

    /// <summary>
    /// Where the same title and text are being asked already, Shell.Question drops the call and
    /// neither event is raised.
    /// </summary>
    public static void ShowPopupTwoButtonsHome(string title, string message, UiEvent onYes, UiEvent onNo) =>
        Shell.Question(title, message, "Yes", "No", onYes.Raise, onNo.Raise);

    /// <summary>
    /// Takes the same way as the Home and Highest variants: Shell.Question puts them all on the
    /// "Highest" layer.
    /// </summary>
    public static void ShowPopupTwoButtonsGeneral(string title, string message, UiEvent onYes, UiEvent onNo) => ShowPopupTwoButtonsHome(title, message, onYes, onNo);

    public static void ShowPopupTwoButtonsHighest(string title, string message, UiEvent onYes, UiEvent onNo) => ShowPopupTwoButtonsHome(title, message, onYes, onNo);

    /// <summary>
    /// An answer whose action is null only closes the question.
    /// </summary>
    public static void ShowPopupTwoButtonConfirmation(string title, string message, string yesLabel, string noLabel, Action? onYes, Action? onNo) =>
        Shell.Question(title, message, yesLabel, noLabel, onYes, onNo);

    /// <summary>Opening a screen during a turn stops the days; outside a turn time is not stopped.</summary>
    public static void PauseGame()
    {
        Log.Info("Time Scale Current Before Pause:" + FrameClock.Scale);
        // LoadingSave doesn't count as a turn here, so the clock runs on.
        if (GameManager.currentState != GameManager.State.Loading)
            return;
        FrameClock.Scale = 0;
        SetLoadingIndicator(false);
    }

    public static void ResumeGame()
    {
        // The clock stays as it is while this popup is in the scene, even if the shell finds
        // nothing else open.
        if (IsOpen("AddProduct"))
        {
            Log.Info("AddProduct Found");
            return;
        }
        // The indicator returns only for a turn that still runs, but the clock goes back to 1 in
        // every state.
        if (GameManager.currentState == GameManager.State.Loading)
            SetLoadingIndicator(true);
        FrameClock.Scale = 1;
        Log.Info("Time Scale Changed:" + FrameClock.Scale);
    }

    public static void ActivePopupClose()
    {
        if (ActivePopup is not { } popup)
            return;
        // Forgotten once hidden, so that a second close does nothing.
        popup.Hide();
        ActivePopup = null;
    }

    /// <summary>Whether an object made from this template is in the scene.</summary>
    public static bool IsOpen(string objectName) => Scene.Find(objectName + "(Clone)") != null;

    private static UiPopup? ShowMessage(string template, string layer, string[] texts)
    {
        if (Popups.Get(template) is not { } popup)
            return null;
        // The texts go in before it is shown, so that it doesn't appear with earlier ones.
        popup.SetTexts(texts);
        KELSoundManager.Instance?.PlayOpening();
        popup.Show();
        popup.Layer = layer;
        return popup;
    }
}
