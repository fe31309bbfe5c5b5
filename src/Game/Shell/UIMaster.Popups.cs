namespace KEL;

/// <summary>Messages and questions.</summary>
public partial class UIMaster
{
    private static UiPopup? noPausePopup { get => field.OrNone(); set; }

    public static void ShowPopup(string title, string message) => ShowMessage("Popup", "Highest", [title, message]);

    /// <summary>A message that comes while the last one is still open is dropped.</summary>
    public static void ShowPopupNoPause(string title, string message)
    {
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
        if (IsOpen("PopupTwoButtons"))
            return;
        ShowMessage("PopupTwoButtons", "Highest", [title, message, "Yes", "No"]);
    }

    /// <param name="isLoss">A yes gives something up for good: "No" is the answer that lies near.</param>
    public static void ShowPopupTwoButtonsHome(string title, string message, UiEvent onYes, UiEvent onNo, bool isLoss = false)
    {
        if (IsOpen("Popup Two Buttons Home"))
            return;
        ShowMessage("PopupTwoButtonsHome", "Foremost2", [title, message, "Yes", "No"], [onYes, onNo], isLoss);
    }

    /// <inheritdoc cref="ShowPopupTwoButtonsHome"/>
    public static void ShowPopupTwoButtonsGeneral(string title, string message, UiEvent onYes, UiEvent onNo, bool isLoss = false)
    {
        if (IsOpen("PopupTwoEventButtons"))
            return;
        ShowMessage("PopupTwoEventButtons", "Foreground", [title, message, "Yes", "No"], [onYes, onNo], isLoss);
    }

    /// <inheritdoc cref="ShowPopupTwoButtonsHome"/>
    public static void ShowPopupTwoButtonsHighest(string title, string message, UiEvent onYes, UiEvent onNo, bool isLoss = false)
    {
        if (IsOpen("PopupTwoEventButtons"))
            return;
        ShowMessage("PopupTwoEventButtons", "Highest2", [title, message, "Yes", "No"], [onYes, onNo], isLoss);
    }

    public static void AskToDelete(string title, string message, Action delete)
    {
        if (!IsOpen("DeletePopup"))
            ShowMessage("DeletePopup", "Foremost2", [title, message], [new UiEvent(delete)]);
    }

    /// <inheritdoc cref="ShowPopupTwoButtonsHome"/>
    /// <param name="isPromise">A yes binds the player: neither answer lies near.</param>
    public static void ShowPopupTwoButtonConfirmation(string title, string message, string yesLabel, string noLabel, Action? onYes, Action? onNo,
        bool isLoss = false, bool isPromise = false)
    {
        var (yes, no) = (new UiEvent(), new UiEvent());
        Answer(yes, "Yes button clicked", onYes);
        Answer(no, "No button clicked", onNo);
        ShowMessage("PopupTwoButtonsHome", "Highest", [title, message, yesLabel, noLabel], [yes, no], isLoss, isPromise);

        void Answer(UiEvent button, string line, Action? action) => button.Add(() =>
        {
            Log.Info(line);
            action?.Invoke();
            yes.Clear();
            no.Clear();
        });
    }

    /// <summary>Opening a screen during a turn stops the days; outside a turn time is not stopped.</summary>
    public static void PauseGame()
    {
        Log.Info("Time Scale Current Before Pause:" + FrameClock.Scale);
        if (GameManager.currentState != GameManager.State.Loading)
            return;
        FrameClock.Scale = 0;
        SetLoadingIndicator(false);
    }

    public static void ResumeGame()
    {
        if (IsOpen("AddProduct"))
        {
            Log.Info("AddProduct Found");
            return;
        }
        if (GameManager.currentState == GameManager.State.Loading)
            SetLoadingIndicator(true);
        FrameClock.Scale = 1;
        Log.Info("Time Scale Changed:" + FrameClock.Scale);
    }

    public static void ActivePopupClose()
    {
        if (ActivePopup is not { } popup)
            return;
        popup.Hide();
        ActivePopup = null;
    }

    /// <summary>Whether an object made from this template is in the scene.</summary>
    public static bool IsOpen(string objectName) => Scene.Find(objectName + "(Clone)") != null;

    private static UiPopup? ShowMessage(string template, string layer, string[] texts, UiEvent[]? events = null, bool isLoss = false, bool isPromise = false)
    {
        if (Popups.Get(template) is not { } popup)
            return null;
        popup.SetTexts(texts);
        if (events is not null)
            popup.SetEvents(events);
        if (popup.Screen is QuestionPopup question)
            (question.IsLoss, question.IsPromise) = (isLoss || question.IsLoss, isPromise || question.IsPromise);
        KELSoundManager.Instance?.PlayOpening();
        popup.Show();
        popup.Layer = layer;
        return popup;
    }
}
