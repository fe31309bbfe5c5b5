using System.Collections;

namespace KEL;

/// <summary>Shows the entries one at a time, each until everything it has opened is closed.</summary>
public static partial class TurnNews
{
    private const float Breath = 0.5f;

    /// <summary>Of each week.</summary>
    private const int MostLines = 20;

    private static bool isShowing;

    private static Save Career => GameManager.Career;

    /// <summary>The entry on screen.</summary>
    internal static NewsEntry? Current => isShowing ? Next : null;

    /// <summary>What the week has told so far; home keeps it until the next one begins.</summary>
    public static IReadOnlyList<NewsEntry> Lines => Career.dayLines;

    /// <summary>Lines wait for nobody, and for the next turn when none runs.</summary>
    private static NewsEntry? Next => List.Find(entry => entry.Kind != Line);

    /// <summary>
    /// Whatever is open holds the turn: before a day begins, before the week's end and before an entry is shown. Between turns
    /// an entry may come over a full screen.
    /// </summary>
    internal static bool IsHeld =>
        GameManager.currentState == GameManager.State.Loading ? Shell.IsOpen : XamlManager.MainViewModel?.IsOverlayOpen ?? Popups.Open.Count > 0;

    /// <summary>After a day's save: shows all that waits, also what is added meanwhile.</summary>
    internal static IEnumerator Show() => Show(isTurn: true);

    /// <summary>Between turns; a running one shows the list after its day.</summary>
    internal static void ShowSoon()
    {
        if (Next is not null && GameManager.currentState == GameManager.State.Running && betweenTurns is not { IsRunning: true })
            betweenTurns = GameManager.instance?.Run(ShowBetweenTurns());
    }

    /// <summary>Whoever tells something between turns ends first.</summary>
    private static IEnumerator ShowBetweenTurns()
    {
        yield return null;
        yield return Show(isTurn: false);
    }

    /// <summary>Until nobody shows entries any more.</summary>
    internal static IEnumerator UntilShown()
    {
        if (isShowing)
            yield return Wait.Until(() => !isShowing);
    }

    private static IEnumerator Show(bool isTurn)
    {
        yield return UntilShown();
        isShowing = true;
        try
        {
            if (isTurn)
                yield return ShowLines();
            while (Next is { } entry)
            {
                if (isTurn && entry.Card is null)
                    yield return Wait.Seconds(Breath);
                if (IsHeld)
                    yield return Wait.Until(() => !IsHeld);
                // The turn that has begun meanwhile shows the rest.
                if (!isTurn && GameManager.currentState != GameManager.State.Running)
                    break;
                yield return ShowAndSave(entry);
                if (isTurn)
                    yield return ShowLines();
            }
        }
        finally
        {
            isShowing = false;
        }
    }

    /// <summary>Shows the day's lines for as long as the player's event speed says, before the next day begins.</summary>
    private static IEnumerator ShowLines()
    {
        // What was told after the next entry follows from it.
        var isNew = KeepLines(List.TakeWhile(entry => entry.Kind == Line).Count());
        UIMaster.ShowDayLines();
        if (isNew)
            yield return Wait.Seconds(Item.waitSettings());
    }

    /// <summary>Lines that the day has shown stay for the summary of the week.</summary>
    /// <returns>Whether there was any.</returns>
    internal static bool KeepLines() => KeepLines(List.Count);

    /// <param name="among">Of so many entries, the first ones.</param>
    private static bool KeepLines(int among)
    {
        var lines = List.Take(among).Where(entry => entry.Kind == Line).ToList();
        Career.dayLines.AddRange(lines);
        KELSoundManager.Instance?.Play(lines.Select(line => line.Sound).DefaultIfEmpty().Max());
        while (Career.dayLines.Count > MostLines * (Career.weeksBehind + 1))
            Career.dayLines.Remove(Career.dayLines.MinBy(line => line.Weight)!);
        return List.RemoveAll(lines.Contains) > 0;
    }

    /// <summary>An entry leaves the list in the same save that stores its effects.</summary>
    private static IEnumerator ShowAndSave(NewsEntry entry)
    {
        var state = GameManager.currentState;
        if (state == GameManager.State.Running)
            GameManager.SaveGame();
        GameManager.HoldSaves = true;
        yield return Wait.Try(Show(entry), failure => Log.Fault($"[Turn] The news \"{entry.Kind}\" could not be shown", failure));
        var isDecided = !List.Remove(entry);
        if (entry is { Kind: Message, Weight: > NewsWeight.Day } && state == GameManager.State.Loading)
            Career.dayLines.Add(entry);
        // An answer may have begun a turn, which saves when it goes on.
        if (GameManager.currentState != state)
            yield break;
        if (isDecided)
            GameManager.SaveGame();
        else
            Item.SaveDay();
    }

    /// <summary>A card is answered: who closes the window before its outcome is read isn't asked again.</summary>
    internal static void Decide(GameEvent card) => Decide(List.Find(entry => entry.Card == card));

    /// <param name="answered">Null when nothing had asked for what is done.</param>
    internal static void Decide(NewsEntry? answered)
    {
        if (answered is not null && List.Remove(answered))
            Item.SaveDay();
        else
            GameManager.SaveGame();
    }

    private static IEnumerator Show(NewsEntry entry)
    {
        Log.Info($"[Turn] News: {entry.Kind} {entry.Title}");
        if (!openers.TryGetValue(entry.Kind, out var open))
            throw new InvalidOperationException("Nobody has declared what opens it.");
        if (entry.Card is null)
            entry.Text = DynamicText.Fill(entry.Text);
        KELSoundManager.Instance?.Play(entry.Sound);
        open(entry);
        yield return Wait.Until(() => !IsHeld);
        if (UIMaster.subEventDetails is { eventText.Length: > 0 } followUp)
        {
            UIMaster.ShowPopupNoPause(followUp.eventTitle ?? "", $"{DynamicText.Fill(followUp.eventText)}\n\n{followUp.Effects}".TrimEnd());
            yield return Wait.Until(() => !IsHeld);
        }
        UIMaster.subEventDetails = null;
    }
}
