using System.Collections;

namespace KEL;

/// <summary>Shows the entries one at a time, each until everything it has opened is closed.</summary>
public static partial class TurnNews
{
    private const float Breath = 0.5f;

    private static bool isShowing;

    /// <summary>The entry on screen.</summary>
    internal static NewsEntry? Current => isShowing ? List.FirstOrDefault() : null;

    /// <summary>Whatever is open holds the turn: before a day begins, before the week's end and before an entry is shown.</summary>
    internal static bool IsHeld => UIMaster.IsAnyoneAsking || GameManager.currentState == GameManager.State.Loading && UIMaster.IsScreenInFront;

    /// <summary>Shows all that waits, also what is added meanwhile. An entry leaves the list in the same save that stores its effects.</summary>
    internal static IEnumerator Show()
    {
        if (isShowing) yield return Wait.Until(() => !isShowing);
        isShowing = true;
        try
        {
            while (List.Count > 0)
            {
                if (IsHeld) yield return Wait.Until(() => !IsHeld);
                if (List.Count == 0) break;
                var entry = List[0];
                GameManager.HoldSaves = true;
                yield return Wait.Try(Show(entry), failure => Log.Fault($"[Turn] The news \"{entry.Kind}\" could not be shown", failure));
                List.Remove(entry);
                GameManager.SaveGame();
                GameManager.HoldSaves = false;
            }
        }
        finally
        {
            isShowing = false;
        }
    }

    /// <summary>Whoever tells something between turns ends first.</summary>
    private static IEnumerator ShowBetweenTurns()
    {
        yield return null;
        yield return Show();
    }

    private static IEnumerator Show(NewsEntry entry)
    {
        Log.Info($"[Turn] News: {entry.Kind} {entry.Title}");
        if (!openers.TryGetValue(entry.Kind, out var open)) throw new InvalidOperationException("Nobody has declared what opens it.");
        if (entry.Card is null)
        {
            entry.Text = GameManager.dynamicTextCheck(entry.Text);
            yield return Wait.Seconds(Breath);
        }
        open(entry);
        yield return Wait.Until(() => !IsHeld);
        if (UIMaster.subEventDetails is { eventText.Length: > 0 } followUp)
        {
            UIMaster.ShowPopupNoPause(followUp.eventTitle ?? "", GameManager.dynamicTextCheck(followUp.eventText));
            yield return Wait.Until(() => !IsHeld);
        }
        UIMaster.subEventDetails = null;
        if (entry.Card is null) yield return Wait.Seconds(Breath);
    }
}
