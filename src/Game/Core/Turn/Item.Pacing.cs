using System.Collections;

namespace KEL;

/// <summary>How long a day stays on screen.</summary>
public partial class Item
{
    private const float Hurried = 0.05f, SecondLook = 0.7f;
    private static double lastSkip = double.MinValue;

    /// <summary>The player has seen enough of these days. What asks for an answer still waits for it.</summary>
    public static bool IsHurried { get; set; }

    /// <summary>The player has just pressed the days on: a press that comes now was meant for them, not for what has opened.</summary>
    public static bool IsSkipping => FrameClock.Real - lastSkip is >= 0 and < SecondLook;

    public static void Skip() => lastSkip = FrameClock.Real;

    /// <summary>Seconds of the player's event speed.</summary>
    public static float waitSettings() => IsHurried ? Hurried : UIMaster.EventSpeedSetting switch
    {
        "Normal" or "" => 0.75f,
        "Fast" => 0.5f,
        "Very Fast" => 0.25f,
        "Very Slow" => 1.5f,
        _ => 1
    };

    /// <summary>The pause after a message of a show: its text is printed to the end first.</summary>
    public static IEnumerator waiter(float waitsettings)
    {
        yield return Wait.Until(IsFinishedPrinting);
        yield return Wait.Seconds(waitsettings);
        UIMaster.updateHeaderUI();
        yield return null;
    }

    public static bool IsFinishedPrinting() => GameManager.TextPrintCheck;

    public static float GetDayPacingWait(float defaultWaitSeconds)
    {
        var loading = GameManager.isGameLoading || GameManager.currentState is GameManager.State.Loading or GameManager.State.LoadingSave;
        return UIMaster.UseFastLoadingDayPacing && loading ? Math.Max(UIMaster.FastLoadingDayPacingSeconds, 0.01f) : defaultWaitSeconds;
    }
}
