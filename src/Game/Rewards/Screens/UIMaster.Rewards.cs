/*
 * Opens the achievements screen on the Shell by its type alone.
 */
namespace KEL;

public partial class UIMaster
{
    public static void ShowAchievements() => Shell.Open<AchievementsUI>();
}
