namespace KEL;

/// <summary>The doors of the developers' screens; players have no way to them.</summary>
public partial class XamlManager
{
    public static void NavigateToDevPanel() => Shell.Open(main => new DevPanelViewModel(main));
    public static void NavigateToDevTools() => Shell.Open(new DevToolsViewModel());
    public static void NavigateToVectorAnimation() => Shell.Open(new VectorAnimationTestViewModel());
    public static void NavigateToTestVideo() => Shell.Open(new TestVideoViewModel());
    public static void ShowRenderTextureTest() => Shell.Open(new RenderTextureTestViewModel());
}
