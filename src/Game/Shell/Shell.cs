namespace KEL;

/// <summary>
/// All that a screen needs of the shell, whichever layer it belongs to. What is opened lies over what was in front, and
/// gives that back as it was. While anything is open a running turn waits; when the last of it has gone, the days go on.
/// </summary>
public static class Shell
{
    /// <summary>A full screen, a dialog or a popup lies over home.</summary>
    public static bool IsOpen => XamlManager.MainViewModel is { CurrentScreen: not null } or { IsOverlayOpen: true } || Popups.Open.Count > 0;

    /// <summary>Opens a screen, or a dialog without regard for those that wait.</summary>
    public static void Open(ViewModelBase screen) => Open(_ => screen);

    public static void Open(Func<MainViewModel, ViewModelBase> create)
    {
        XamlManager.SwitchToXaml();
        KELSoundManager.Instance?.PlayOpening();
        if (XamlManager.MainViewModel is { } main)
            main.Open(create(main));
        else
            Log.Error("[Shell] Without the markup layer nothing can open: " + create.Method.Name);
    }

    /// <summary>Opens a legacy screen; none while one of its name is open already.</summary>
    /// <param name="template">Which of the screen's templates, where it has several.</param>
    /// <param name="setUp">Runs before it is shown.</param>
    public static TScreen? Open<TScreen>(string? template = null, Action<TScreen>? setUp = null) where TScreen : SceneComponent
    {
        var (name, layer) = PopupTemplateAttribute.Find(typeof(TScreen), template);
        if (Popups.Get(name) is not { } popup)
            return null;
        var screen = (TScreen)popup.Screen;
        setUp?.Invoke(screen);
        KELSoundManager.Instance?.PlayOpening();
        popup.Show();
        if (layer != "")
            popup.Layer = layer;
        return screen;
    }

    /// <summary>Shows a dialog as soon as those that came before it have closed.</summary>
    /// <param name="create">Makes it when its time has come; null when there is nothing to ask any more.</param>
    public static void Ask(Func<ViewModelBase?> create, string name = "Dialog")
    {
        if (XamlManager.MainViewModel is not { } main)
        {
            Log.Error("[Shell] Without the markup layer nobody can be asked: " + name);
            return;
        }
        main.ShowDialogQueued(() =>
        {
            if (create() is { } dialog)
                Open(dialog);
        }, name);
    }

    /// <summary>A question over whatever is in front, which stays in sight. It waits for those asked before it, and closes with its answer.</summary>
    /// <param name="then">What a yes does.</param>
    /// <param name="otherwise">What a no does.</param>
    /// <param name="isLoss">A yes gives something up for good: its button warns, and "no" is the answer that lies near.</param>
    /// <param name="isPromise">A yes binds the player, as one with a price does: neither answer lies near.</param>
    public static void Question(string title, string text, string yes, string no, Action? then, Action? otherwise = null, bool isLoss = false, bool isPromise = false)
    {
        // An impatient hand presses a second time before the question lies over the button.
        if (Popups.Open.Any(open => open is { IsLeaving: false, Screen: QuestionPopup asked } && (asked.Title.Text, asked.Message.Text) == (title, text))
            || Popups.Get("PopupTwoButtonsHome") is not { Screen: QuestionPopup question } popup)
        {
            return;
        }
        (question.IsLoss, question.IsPromise) = (isLoss, isPromise);
        popup.SetTexts(title, text, yes, no);
        popup.SetEvents(Answer("Yes", then), Answer("No", otherwise));
        popup.Layer = "Highest";
        KELSoundManager.Instance?.PlayOpening();
        popup.ShowFromQueue("Questions");

        static UiEvent Answer(string button, Action? answer) => new(() =>
        {
            Log.Info(button + " button clicked");
            answer?.Invoke();
        });
    }

    /// <summary>The way out of every screen and dialog. One that has gone already stays gone.</summary>
    public static void Leave(ViewModelBase screen)
    {
        KELSoundManager.Instance?.PlayClosing();
        XamlManager.MainViewModel?.Leave(screen);
    }

    public static void Leave(SceneComponent screen)
    {
        if (screen.Object.Get<UiPopup>() is not { } popup)
            return;
        if (UIMaster.ActivePopup == popup)
            UIMaster.ActivePopup = null;
        popup.Hide();
        KELSoundManager.Instance?.PlayClosing();
    }

    /// <summary>For the way back from a page on which the player may have written something: it isn't lost without a question.</summary>
    public static void LeaveWriting(bool isWritten, Action leave)
    {
        if (isWritten)
            Question("Leave this page?", "What you've written will be lost.", "Leave", "Keep writing", leave, isLoss: true);
        else
            leave();
    }

    internal static void NoticePopups()
    {
        XamlManager.MainViewModel?.NoticePopups();
        GoOn();
    }

    /// <summary>Something has closed. The days go on once nothing is left open.</summary>
    internal static void GoOn()
    {
        if (IsOpen)
            return;
        UIMaster.ResumeGame();
        if (GameManager.isGameActive && GameManager.currentState == GameManager.State.Running)
            UIMaster.RefreshHomeEntries();
    }
}
