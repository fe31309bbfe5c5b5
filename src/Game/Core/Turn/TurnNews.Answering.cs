namespace KEL;

/// <summary>What is open can answer itself, for whoever plays without a player.</summary>
public static partial class TurnNews
{
    private static readonly HashSet<UiPopup> tried = [];

    /// <summary>One step on the way out of what lies on top: the first choice that is allowed, then the close button.</summary>
    /// <param name="choose">Picks one of so many choices; without it the first one is taken.</param>
    /// <returns>False when nothing is open that holds the turn.</returns>
    public static bool Answer(Func<int, int>? choose = null)
    {
        if (!IsHeld)
            return false;
        choose ??= _ => 0;
        var main = XamlManager.MainViewModel;
        if (Popups.Open.LastOrDefault(popup => popup.TakesPresses) is { } popup)
            Answer(popup, choose);
        else if (main is { IsAnswerDialogVisible: true })
            main.CloseAnswerDialogCommand.Execute();
        else
            (main?.ActiveDialog ?? main?.CurrentScreen)?.AnswerItself(choose);
        return true;
    }

    /// <summary>Songs are ticked and the first button is pressed; what is open after that is given up.</summary>
    private static void Answer(UiPopup popup, Func<int, int> choose)
    {
        tried.RemoveWhere(old => !old.IsAlive);
        var isNew = tried.Add(popup);
        if (isNew)
        {
            foreach (var list in popup.Below<ISelfAnswering>())
                list.AnswerItself(choose);
        }

        var buttons = popup.Below<UiButton>().ToList();
        var button = isNew ? buttons.FirstOrDefault() : buttons.Find(button => button.Text is "Cancel" or "Close" or "No");
        if (button?.Press() != true)
            popup.Hide();
    }
}

/// <summary>A part of a popup that must be filled in before its button does anything.</summary>
internal interface ISelfAnswering
{
    /// <param name="choose">Picks one of so many choices.</param>
    void AnswerItself(Func<int, int> choose);
}
