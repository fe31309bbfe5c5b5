/*
 * Lets other code open the MorUI screen through Shell with one call.
 */
namespace KEL;

public partial class UIMaster
{
    public static void ShowMor() => Shell.Open<MorUI>();
}
