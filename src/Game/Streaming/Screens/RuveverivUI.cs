/*
 * Runs the streaming service's screen, which switches between a home panel and the profile of one
 * act. Created builds the controls, loads the top list and the player's own figures, and then
 * shows the home panel. A row of the list or the Profile button leads to ShowProfilePanel, which
 * fills the one shared ProfilePanel anew for each act. Going home only switches the panels and
 * reloads nothing.
 */
namespace KEL;

/// <summary>The main streaming service: who is heard most, and the page of each act.</summary>
[PopupTemplate("Ruveveriv", Layer = "Foremost4")]
public sealed class RuveverivUI : SceneComponent
{
    public static RuveverivUI? instance { get => field.OrNone(); private set; }

    /// <summary>The player's standing, and the top of the world.</summary>
    public UiElement HomePanel { get; private set; } = null!;

    public TopRuveverivArtists TopArtists { get; private set; } = null!;

    /// <summary>The player's own figures.</summary>
    public RuveverivProfile Own { get; private set; } = null!;

    /// <summary>The act whose page is open.</summary>
    public RuveverivProfile ProfilePanel { get; private set; } = null!;

    public UiButton Profile { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;
    public DelegateCommand<TopRuveverivItemModel> OpenArtist => new(row => ShowProfilePanel(row.Artist));

    public void ShowHomePanel() => (HomePanel.Active, ProfilePanel.Active) = (true, false);

    public void ShowProfilePanel(string artist)
    {
        // The profile is filled before it becomes visible, so the act opened earlier doesn't show
        // through.
        ProfilePanel.Show(artist);
        (HomePanel.Active, ProfilePanel.Active) = (false, true);
    }

    /// <summary>From a page back to the top of the world, from there out.</summary>
    public void CloseScreen()
    {
        // ProfilePanel.Active is what tells the two levels apart, so the panels have to be
        // switched together: from a profile the first press goes home and the second leaves.
        if (ProfilePanel.Active) ShowHomePanel();
        else Shell.Leave(this);
    }

    protected override void Created()
    {
        instance ??= this;
        // HomePanel comes first because the list, the player's figures and the Profile button are
        // created as its children.
        HomePanel = new UiElement(nameof(HomePanel), Object);
        TopArtists = new TopRuveverivArtists(HomePanel);
        Own = new RuveverivProfile(nameof(Own), HomePanel);
        ProfilePanel = new RuveverivProfile(nameof(ProfilePanel), Object);
        Profile = new UiButton(nameof(Profile), HomePanel);
        Profile.Clicked.Add(() => ShowProfilePanel(GameManager.bandName));
        Close = new UiButton(nameof(Close), Object);
        Close.Clicked.Add(CloseScreen);
        TopArtists.RetrieveTopArtists();
        Own.Show(GameManager.bandName);
        ShowHomePanel();
    }
}

public sealed class TopRuveverivArtists(SceneObject home) : UiElement("TopArtists", home)
{
    public IReadOnlyList<TopRuveverivItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>
    /// The position is the row's index plus 1, so the query has to return the strongest act first.
    /// </summary>
    public void RetrieveTopArtists() => Data = [.. Db.Query<TopArtist>(StreamingStatsSql.TopArtistsQuery).Select((row, i) => new TopRuveverivItemModel(row.Artist, i + 1, row.TotalStreams))];

    private sealed class TopArtist
    {
        public string Artist { get; set; } = "";
        public long TotalStreams { get; set; }
    }
}

public sealed record TopRuveverivItemModel(string Artist, int Pos, long Listeners)
{
    public string PosText => "No. " + Pos;
    public string ListenersText => UIMaster.ConvertNumberToShortFormat(Listeners);
    public bool IsPlayer => Artist == GameManager.bandName;
}
