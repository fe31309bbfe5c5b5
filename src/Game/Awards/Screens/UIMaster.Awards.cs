/*
 * Opens the award shows popup for the home screen's entry.
 */
namespace KEL;

public partial class UIMaster
{
    public static void ShowAwardshowsModal() => Shell.Open<Awardshow>();
}
