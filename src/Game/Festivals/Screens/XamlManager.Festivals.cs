namespace KEL;

public partial class XamlManager
{
    [Later] public static void NavigateToZovoRidiraHome() { }
}
