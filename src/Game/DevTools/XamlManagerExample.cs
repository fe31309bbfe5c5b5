/*
 * Moves between the markup and the legacy layer by command or by key, and keeps a place in a short
 * ring of markup pages. Home and profile are tabs of the legacy layer, so going there sets the tab
 * and switches layers. ShowPage opens the page at the current index and remembers its screen, so
 * that the next call can leave it. Two handlers log each switch for as long as this tool lives.
 */
namespace KEL;

/// <summary>Goes to and fro between the two screen layers, and steps through markup pages. The keys work while its page is open.</summary>
public sealed class XamlManagerExample : DeveloperTool
{
    private static readonly Action[] xamlPages =
    [
        XamlManager.NavigateToActivities, XamlManager.NavigateToSongsCatalog, XamlManager.NavigateToZeroRiziCharts, XamlManager.NavigateToRelationships
    ];

    /// <summary>
    /// The screen that ShowPage opened last; null until then, or when there was no main view model
    /// to ask.
    /// </summary>
    private ViewModelBase? page;

    /// <summary>Shows home, not a page of the list.</summary>
    public bool useMainView { get; set; } = true;

    public int currentXamlIndex { get; private set; }

    public string ActiveLayer => XamlManager.IsXamlActive ? "Markup" : "Legacy";

    public void SwitchToXaml()
    {
        if (useMainView)
            NavigateToHome();
        else
            ShowPage();
    }

    public void SwitchToUGUI() => XamlManager.SwitchToUGUI();
    public void ToggleUIMode() => XamlManager.ToggleUIMode();
    public void NavigateToHome() => ShowTab(HomeScreen.instance?.HomeTab);
    public void NavigateToCharacter() => UIMaster.ShowBandScreenModal();
    public void NavigateToProfile() => ShowTab(HomeScreen.instance?.ProfileTab);
    public void LoadNextXamlPage() => Step(1);
    public void LoadPreviousXamlPage() => Step(-1);

    protected override void Created()
    {
        // These events are static and outlive the tool, so Destroyed must take off the same
        // handlers, or reopening it would log each switch twice.
        XamlManager.OnSwitchToUGUI += OnSwitchedToUGUI;
        XamlManager.OnSwitchToXaml += OnSwitchedToXaml;
    }

    protected override void Destroyed()
    {
        XamlManager.OnSwitchToUGUI -= OnSwitchedToUGUI;
        XamlManager.OnSwitchToXaml -= OnSwitchedToXaml;
    }

    /// <summary>F1 is the developers' menu.</summary>
    protected override void Frame()
    {
        // One chain, so at most one key acts in a frame, the earlier test winning. The arrows
        // count only while the markup layer is active.
        if (Pressed("F2"))
            NavigateToHome();
        else if (Pressed("F3"))
            NavigateToCharacter();
        else if (Pressed("F4"))
            NavigateToProfile();
        else if (Pressed("Tab"))
            ToggleUIMode();
        else if (XamlManager.IsXamlActive && Pressed("Right"))
            LoadNextXamlPage();
        else if (XamlManager.IsXamlActive && Pressed("Left"))
            LoadPreviousXamlPage();

        static bool Pressed(string key) => Machine.Device.KeyPressed(key);
    }

    private static void ShowTab(UiToggle? tab)
    {
        // Without a home screen there is no tab to set, and only the layer changes.
        tab?.IsOn = true;
        XamlManager.SwitchToUGUI();
    }

    private void Step(int by)
    {
        // The length is added because the remainder of a negative number is negative in C#. With
        // four pages, back from 0 gives (0 - 1 + 4) % 4 = 3, and on from 3 gives 8 % 4 = 0. The
        // index moves even while the legacy layer is in front; the page then waits.
        currentXamlIndex = (currentXamlIndex + by + xamlPages.Length) % xamlPages.Length;
        if (XamlManager.IsXamlActive)
            ShowPage();
    }

    private void ShowPage()
    {
        if (page is not null)
            Shell.Leave(page);
        xamlPages[currentXamlIndex]();
        // Asked only after the page has opened, since before that it would be the previous screen.
        page = XamlManager.MainViewModel?.CurrentScreen;
    }

    private static void OnSwitchedToUGUI() => Log.Info("[XamlManagerExample] The legacy layer is in front");
    private static void OnSwitchedToXaml() => Log.Info("[XamlManagerExample] The markup layer is in front");
}
