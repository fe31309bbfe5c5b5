using System.Collections;

namespace KEL;

/// <summary>How long a day stays on screen.</summary>
public partial class Item
{
    /// <summary>Seconds of the player's event speed.</summary>
    public static float waitSettings() => UIMaster.EventSpeedSetting switch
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
