namespace KEL;

/// <summary>The day that passes, and its save.</summary>
public partial class Item
{
    /// <summary>The calendar has moved on, but the player still reads what the day before has brought.</summary>
    private static bool isDayOver;

    static Item() => GameManager.OnLeaveCareer(() => (isDayOver, IsHurried, lastSkip) = (false, false, double.MinValue));

    /// <summary>The day that the player sees.</summary>
    internal static DateTime DayInSight => GameCalendar.Today.AddDays(isDayOver ? -1 : 0);

    /// <summary>The career's week to which it belongs.</summary>
    internal static int WeekInSight => GameManager.weekTotal - (isDayOver && GameManager.day == 1 ? 1 : 0);

    /// <summary>The running activity lasts another week at least: until then the player can't open anything that waits at home.</summary>
    internal static bool IsAwayForAWeek => GameManager.Career.activity is { } away && away.DaysToIncrease - away.LoopCount >= 7;

    /// <summary>On which the running activity is over.</summary>
    internal static DateTime NextFreeMonday
    {
        get
        {
            var end = GameCalendar.Today.AddDays(GameManager._Item is { } item ? Math.Max(item.DaysToIncrease - item.LoopCount, 0) : 0);
            return end.AddDays((8 - (int)end.DayOfWeek) % 7);
        }
    }

    /// <summary>The wish is noted first, so that letting go of the saves writes one.</summary>
    internal static void SaveDay()
    {
        var seed = Rand.Int(0, int.MaxValue);
        SaveDay((seed, 0));
        Rand.Seed(seed);
    }

    /// <param name="chance">From where whoever closes the game here goes on.</param>
    private static void SaveDay((int Seed, int Draws) chance)
    {
        if (GameManager.Career.activity is { } activity)
            (activity.Seed, activity.Draws) = chance;
        GameManager.SaveGame();
        GameManager.HoldSaves = false;
    }
}
