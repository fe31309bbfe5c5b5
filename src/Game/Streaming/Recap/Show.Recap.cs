/*
 * Opens the yearly recap popup; whether it is available isn't checked here.
 */
namespace KEL;

public static partial class Show
{
    public static void ShowWrapped() => Shell.Open<WrappedUI>();
}
