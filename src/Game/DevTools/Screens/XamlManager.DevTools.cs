namespace KEL;

/// <summary>The doors of the developers' screens; players have no way to them.</summary>
public partial class XamlManager
{
    public static void NavigateToDevPanel() => Shell.Open(main => new DevPanelViewModel(main));
    public static void NavigateToDevTools() => Shell.Open(new DevToolsViewModel());
}
