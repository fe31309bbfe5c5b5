/*
 * Runs the navigation of a platform's page. Created builds the panels and the four contents that
 * can cover them, then lets the subclass add its panels and shows the first. Whatever a press
 * opens goes through Over, which loads the content, puts it on top of the contents stack and lets
 * ShowTop switch visibility. CloseScreen takes one content off the stack, or leaves the page when
 * the stack is empty. PlatformPanels does the same switching among the panels themselves, by tab.
 */
namespace KEL;

/// <summary>
/// The page of a streaming platform: panels with sections, and over them what a press opens. One way leads back from
/// everything, and from a panel out.
/// </summary>
public abstract class PlatformPage(string platform) : SceneComponent, IPlatformLists
{
    /// <summary>
    /// What lies over the panels, the last on top. Each content is in it at most once, and empty
    /// means that the panels show.
    /// </summary>
    private readonly List<PlatformContent> contents = [];

    /// <summary>
    /// The name must equal that of an entry in Market.Platforms, or this is null.
    /// </summary>
    public MarketPlatform Platform { get; } = Array.Find(Market.Platforms, known => known.Name == platform)!;

    /// <summary>
    /// Set in Created, like the other parts below, so none of them can be used before that.
    /// </summary>
    public PlatformHall Hall { get; private set; } = null!;

    /// <summary>Holds the panels; shown while nothing lies over them.</summary>
    public PlatformPanels Panels { get; private set; } = null!;

    /// <summary>All of the player's records there.</summary>
    public PlatformViewAll ViewAllContainer { get; private set; } = null!;

    public PlatformRelease ExpandedViewReleases { get; private set; } = null!;
    public PlatformPlaylist ExpandedViewPlaylists { get; private set; } = null!;

    /// <summary>Another act's profile, where the platform has some.</summary>
    public PlatformPanel Visited { get; private set; } = null!;

    public UiButton Close { get; private set; } = null!;

    public void ShowHomePanel() => Panels.Show(Panels.Data[0]);
    /// <summary>
    /// Needs a panel with a header; without one, First throws.
    /// </summary>
    public void ShowProfilePanel() => Panels.Show(Panels.Data.First(panel => panel.Header is not null));
    public void ShowViewAll(string filter) => Over(ViewAllContainer, () => ViewAllContainer.Load(filter));
    public void OpenRelease(int discId) => Over(ExpandedViewReleases, () => ExpandedViewReleases.Load(discId));
    public void OpenPlaylist(PlaylistCoverModel playlist) => Over(ExpandedViewPlaylists, () => ExpandedViewPlaylists.getPlaylistSongs(playlist));

    /// <summary>The player's own act is on the profile panel.</summary>
    public void OpenArtist(string artist)
    {
        if (artist != GameManager.bandName)
        {
            Over(Visited, () => Visited.Visit(artist));
            return;
        }
        // Everything opened is dropped, not just the top, so the next press on Close leaves the
        // page.
        contents.Clear();
        ShowTop();
        ShowProfilePanel();
    }

    public void ShowChangeImage() => Show.ShowChangeImage(Platform.Tag);
    public void ShowChangeBio() => Show.ShowChangeBio(Platform.Tag);

    /// <summary>The player has changed what the profile says.</summary>
    public void OnOpenProfile()
    {
        // Panels without a header are passed over. Visited isn't among them, so another act's
        // profile stays as it is.
        foreach (var panel in Panels.Data)
            panel.Header?.Show(GameManager.bandName);
    }

    public void RetrievePlaylistCovers()
    {
        foreach (var shelf in Panels.Data.SelectMany(panel => panel.Sections).OfType<PlaylistCoverAdapter>())
            shelf.RetrievePlaylistCovers();
    }

    public void CloseScreen()
    {
        if (contents.Count == 0)
        {
            Shell.Leave(this);
            return;
        }
        contents.RemoveAt(contents.Count - 1);
        ShowTop();
    }

    protected abstract void AddPanels();

    protected PlatformPanel AddPanel(string title) => Panels.Add(new PlatformPanel(this, title, Panels));

    protected override void Created()
    {
        // The order counts: AddPanel needs Panels, so AddPanels comes after it, and ShowHomePanel
        // takes the first panel, so the subclass must add at least one.
        Hall = new PlatformHall(Platform).Load();
        Panels = new PlatformPanels(Object);
        ViewAllContainer = new PlatformViewAll(this);
        ExpandedViewReleases = new PlatformRelease(this);
        ExpandedViewPlaylists = new PlatformPlaylist(this);
        Visited = new PlatformPanel(this, "", Object) { Active = false };
        Close = Object.AddButton(nameof(Close), "", CloseScreen);
        AddPanels();
        ShowHomePanel();
    }

    /// <summary>
    /// There is one instance of each content, so opening it again moves it to the top with new
    /// data. View all, release 7, an act, then release 9 leave View all, act, release on the stack:
    /// going back leads to the act, View all and the panels, never to release 7.
    /// </summary>
    private void Over(PlatformContent content, Action load)
    {
        load();
        contents.Remove(content);
        contents.Add(content);
        ShowTop();
    }

    private void ShowTop()
    {
        Panels.Active = contents.Count == 0;
        // With an empty stack LastOrDefault is null and all four are hidden. A new kind of content
        // must join this array, or its visibility is never switched.
        foreach (var content in (PlatformContent[])[ViewAllContainer, ExpandedViewReleases, ExpandedViewPlaylists, Visited])
            content.Active = content == contents.LastOrDefault();
    }
}

/// <summary>What fills a platform's page at a time.</summary>
public abstract class PlatformContent(string name, PlatformPage page, SceneObject parent) : UiElement(name, parent)
{
    public UiButton Back => page.Close;
    public PlatformHall Hall => page.Hall;
    public MarketPlatform Platform => page.Platform;
}

public sealed class PlatformPanels(SceneObject page) : UiElement("Panels", page)
{
    public IReadOnlyList<PlatformPanel> Data { get; private set; } = [];

    /// <summary>A single panel needs no tab.</summary>
    public bool HasTabs => Data.Count > 1;

    public PlatformPanel Add(PlatformPanel panel)
    {
        // Makes a new list, so one handed out earlier doesn't change. The order of adding decides
        // which panel is home.
        Data = [.. Data, panel];
        panel.Tab.Clicked.Add(() => Show(panel));
        return panel;
    }

    public void Show(PlatformPanel shown)
    {
        // Panels are also shown without a press, as by ShowHomePanel, so the tab has to be set
        // from here.
        shown.Tab.Set(true, quietly: true);
        foreach (var panel in Data)
            panel.Active = panel == shown;
    }
}
