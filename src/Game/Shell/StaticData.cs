/*
 * Passes on the band's name and the clock from GameManager, keeping no copy.
 */
namespace KEL;

public static class StaticData
{
    public static string bandName => GameManager.bandName;
    public static int getDay() => GameManager.day;
    public static int getWeek() => GameManager.week;
    public static int getYear() => GameManager.year;
}
