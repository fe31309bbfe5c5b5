/*
 * Opens the encyclopedia's screen through the shell, as other screens open.
 */
namespace KEL;

public static partial class Show
{
    public static void ShowRuzorurez() => Shell.Open<WikiUI>();
}
