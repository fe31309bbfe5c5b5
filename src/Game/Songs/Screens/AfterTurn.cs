using System.Collections;

namespace KEL;

/// <summary>What the player wants to do next, once the running turn and its screens are done.</summary>
public static class AfterTurn
{
    private static Routine? waiting;
    private static List<int> songsToRecord = [];

    /// <summary>The last wish counts. It goes with its career.</summary>
    public static void Do(Action open)
    {
        songsToRecord = [];
        Start(open);
    }

    /// <summary>A week can bring several songs: those that are to be recorded share the session.</summary>
    public static void Record(int songId)
    {
        if (waiting is not { IsRunning: true })
            songsToRecord = [];
        songsToRecord.Add(songId);
        var songs = songsToRecord;
        Start(() => XamlManager.ShowRecordingPopupFor(songs));
    }

    private static void Start(Action open)
    {
        waiting?.Stop();
        waiting = XamlRoutineRunner.Start(Open(open, Db));
    }

    private static IEnumerator Open(Action open, DataService career)
    {
        yield return null;
        yield return Wait.Until(() => career != Db || GameManager.currentState == GameManager.State.Running && !TurnNews.IsHeld && IsSettled);
        if (career != Db)
            yield break;
        XamlManager.MainViewModel?.ClearToast();  // it may tell of the wait
        open();
    }

    /// <summary>Home is in front, or the screen that the player came from.</summary>
    private static bool IsSettled => XamlManager.MainViewModel is { CurrentScreen: not null }
        || XamlManager.CurrentMode == XamlManager.UIMode.UGUI && !XamlManager.IsAnimating;
}
