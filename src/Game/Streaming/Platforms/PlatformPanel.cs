namespace KEL;

/// <summary>A panel of a platform's page: whose it is, if anybody's, and sections below one another.</summary>
public sealed class PlatformPanel : PlatformContent
{
    private readonly PlatformPage page;

    public PlatformPanel(PlatformPage page, string title, SceneObject parent) : base(title + "Panel", page, parent)
    {
        this.page = page;
        Tab = new UiToggle(title, parent) { Text = title, Group = parent };
    }

    public UiToggle Tab { get; }
    public PlatformHeader? Header { get; private set => Change(ref field, value); }

    /// <summary>Who stands on the stage while another act's profile is open.</summary>
    public Lineup? Act { get; private set => Change(ref field, value); }

    public IReadOnlyList<PlatformSection> Sections { get; private set => Change(ref field, value); } = [];

    /// <param name="artist">Null for the player's own act.</param>
    public PlatformPanel AddHeader(string? artist = null)
    {
        Header = new PlatformHeader(page, this);
        Header.Show(artist ?? GameManager.bandName);
        return this;
    }

    /// <param name="formatType">What the list holds, as <see cref="GeneralDiscAdapter"/> names it.</param>
    public PlatformPanel Add(string formatType, int pullLimit = 0) => Add(new GeneralDiscAdapter(page, this, formatType) { pullLimit = pullLimit });

    /// <param name="formatType">As <see cref="MultiRowDiscAdapter"/> names it.</param>
    public PlatformPanel AddRows(string formatType) => Add(new MultiRowDiscAdapter(page, this, formatType));

    /// <param name="isProfile">Only playlists that the player is on or has made.</param>
    public PlatformPanel AddPlaylists(bool isProfile = false) => Add(new PlaylistCoverAdapter(page, this, isProfile));

    public PlatformPanel Add(Func<PlatformPage, SceneObject, PlatformSection> create) => Add(create(page, this));

    /// <summary>Shows the profile of another act.</summary>
    internal void Visit(string artist)
    {
        (Sections, Act) = ([], new Lineup(artist));
        AddHeader(artist);
        foreach (var formatType in (string[])["Top Songs", "Most Popular Releases"])
            Add(new GeneralDiscAdapter(page, this, formatType, artist));
    }

    private PlatformPanel Add(PlatformSection section)
    {
        section.Load();
        Sections = [.. Sections, section];
        return this;
    }
}

/// <summary>A titled part of a panel. One that has nothing to show leaves no gap.</summary>
public abstract class PlatformSection(string title, SceneObject panel) : UiElement(title, panel)
{
    public string Title { get; protected set => Change(ref field, value); } = title;

    /// <summary>Where more of the same kind is to be seen.</summary>
    public UiButton? ViewAll { get; protected init; }

    /// <summary>Of the figures in the right column, if there are any.</summary>
    public string Unit { get; protected set => Change(ref field, value); } = "";

    public abstract void Load();
}
