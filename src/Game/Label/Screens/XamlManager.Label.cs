namespace KEL;

public partial class XamlManager
{
    [Later] public static void NavigateToCreateLabel() { }
    [Later] public static void NavigateToLabelHub() { }
}
