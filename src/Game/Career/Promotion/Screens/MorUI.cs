/*
 * Holds the pages of the promotion shop and switches between them. Created builds them and shows
 * the home page; after that the Go methods are the way in: they check for a ban where there is
 * one, let the panel load its data, then call Show. Panels come back here through GoHome or
 * GoRuveveriv1, and Show refreshes the cash each time.
 */
namespace KEL;

/// <summary>Where fame is for sale: what there is, and a page for each service.</summary>
[PopupTemplate("Mor", Layer = "Foremost2")]
public sealed class MorUI : SceneComponent
{
    /// <summary>
    /// The pages are null until Created has run, so nothing may navigate before that.
    /// </summary>
    public MorAdapter Home { get; private set; } = null!;
    public VedizaBoostsPanel Vediza { get; private set; } = null!;
    public ScalperbotsPanel Scalperbots { get; private set; } = null!;
    public AwardBribesPanel Awards { get; private set; } = null!;
    public RadioPayolaPanel Radio { get; private set; } = null!;
    public RuveverivPanel Ruveveriv { get; private set; } = null!;
    public PlaylistPlacementPanel RuveverivPlaylist { get; private set; } = null!;
    public ReleaseBoostPanel RuveverivDisc { get; private set; } = null!;
    public UiButton CloseButton { get; private set; } = null!;

    /// <summary>The cash, which the scene leaves no room for elsewhere.</summary>
    public UiText MoneyText { get; private set; } = null!;

    /// <summary>
    /// Show switches on and off only what is listed here, so a new page has to be added as well as
    /// created.
    /// </summary>
    private UiElement[] Pages => [Home, Vediza, Scalperbots, Awards, Radio, Ruveveriv, RuveverivPlaylist, RuveverivDisc];

    /// <summary>The code of a region that the player chose.</summary>
    public static string GetRegionName(string name) => Regions.Code(name) ?? "USA";

    public void GoHome() => Show(Home);

    public void GoVedizaBoosts()
    {
        // Checked at each press, so a ban that starts or ends while the screen is open counts.
        if (PublicOpinionsManager.opinionData.VedizaBan)
            UIMaster.ShowPopupNoPause("Banned", "Your Vediza account has been temporarily suspended.  You cannot purchase any Vediza boosts until your ban is lifted.");
        else
            Show(Vediza);
    }

    public void GoZuvadaVaziScalperbots()
    {
        Scalperbots.Open();
        Show(Scalperbots);
    }

    public void GoAwards(string awardshow)
    {
        // The namespace is spelled out because Awards alone would mean this screen's panel
        // property. An empty or null note means that there is no ban.
        if (KEL.Awards.NoteOnBan(awardshow) is { Length: > 0 } ban)
        {
            UIMaster.ShowPopupNoPause("Banned", ban);
            return;
        }
        Awards.Open(awardshow);
        Show(Awards);
    }

    public void GoRadio()
    {
        Radio.Open();
        Show(Radio);
    }

    public void GoRuveveriv1()
    {
        // Loads again on each visit, also when coming back from a playlist or record page, so the
        // lists are queried afresh.
        Ruveveriv.Load();
        Show(Ruveveriv);
    }

    public void GoRuveverivPlaylist(PlaylistMorModel playlist)
    {
        RuveverivPlaylist.Open(playlist);
        Show(RuveverivPlaylist);
    }

    public void GoRuveverivDisc(Discs disc)
    {
        RuveverivDisc.Open(disc);
        Show(RuveverivDisc);
    }

    public void Close() => Shell.Leave(this);

    protected override void Created()
    {
        MoneyText = new UiText(nameof(MoneyText), Object);
        Home = new MorAdapter(this);
        Vediza = new VedizaBoostsPanel(this);
        Scalperbots = new ScalperbotsPanel(this);
        Awards = new AwardBribesPanel(this);
        Radio = new RadioPayolaPanel(this);
        Ruveveriv = new RuveverivPanel(this);
        RuveverivPlaylist = new PlaylistPlacementPanel(this);
        RuveverivDisc = new ReleaseBoostPanel(this);
        CloseButton = Object.AddButton(nameof(CloseButton), "", Close);
        // Has to come last: Show sets Active on every page and writes MoneyText, so all of them
        // must exist.
        GoHome();
    }

    private void Show(UiElement shown)
    {
        // Pay ends in GoHome, so the balance is up to date right after a purchase.
        MoneyText.Text = UIMaster.Dollars(Attributes.money);
        foreach (var page in Pages)
            page.Active = page == shown;
    }
}
