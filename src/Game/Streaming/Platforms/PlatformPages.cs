/*
 * Lays out the pages of the streaming platforms: each class hands a name to PlatformPage and
 * overrides AddPanels, which chains sections onto titled panels. The order of the calls is the
 * order of the sections, since each Add appends to the panel's list. Add also calls the section's
 * Load at once, so whatever a section reads, page.Platform included, must be ready before
 * AddPanels runs. The Profile panels call AddHeader without an argument, which shows the player's
 * own act.
 */
namespace KEL;

[PopupTemplate("Ruveveriv", Layer = "Foremost4")]
public sealed class RuveverivUI() : PlatformPage("Ruveveriv")
{
    protected override void AddPanels()
    {
        // A plain string given to Add becomes the formatType of a GeneralDiscAdapter, so "New
        // Releases" is a key that adapter has to know and not a free heading. Sections with a
        // class of their own come in through a factory, which Add calls with the page and the
        // panel.
        AddPanel("Home").Add((page, panel) => new TopRuveverivArtists(page, panel)).AddPlaylists().Add("New Releases");
        AddPanel("Profile").AddHeader().AddPlaylists(isProfile: true).Add("Top Songs").Add("Most Popular Releases")
            .Add((_, panel) => new DidazozMerchAdapter(panel)).Add("Featured On");
    }
}

/// <summary>What it knows of milestones is looked up whenever it opens.</summary>
[PopupTemplate("ZizivEzive", Layer = "Foremost4")]
public sealed class ZizivEziveUI() : PlatformPage("ZizivEzive")
{
    protected override void AddPanels()
    {
        // Has to come before the panels: sections load as they are added, so the "Insights" list
        // below would otherwise be read before this check.
        InsightService.CheckForInsights();
        AddPanel("Home").AddPlaylists().Add("Popular Releases").Add("Featured Music Videos");
        AddPanel("Profile").AddHeader().Add((page, panel) => new LatestRelease(page, panel))
            .Add("Latest Songs").Add("Latest Albums").Add("Latest Singles").Add("Music Videos")
            .AddPlaylists(isProfile: true);
        AddPanel("Stats").Add((_, panel) => new PlatformStats(panel)).Add("Insights");
    }
}

/// <summary>
/// The template's name and the one handed to PlatformPage differ here, while on the other pages
/// they are equal, so neither can be derived from the other.
/// </summary>
[PopupTemplate("Didazoz", Layer = "Foremost4")]
public sealed class DidazozUI() : PlatformPage("DozuradIvudo")
{
    protected override void AddPanels()
    {
        // With isOwn: false the section shows the newest release of any other act, titled "Just
        // out", instead of the player's.
        AddPanel("Home").Add((page, panel) => new BannerAdapter(page, panel))
            .Add((page, panel) => new LatestRelease(page, panel, isOwn: false)).Add("New Releases").AddRows("Featured Songs").AddPlaylists();
        AddPanel("Profile").AddHeader().AddRows("Player Top Songs").Add("Latest Songs").Add("Releases").AddPlaylists(isProfile: true);
        AddPanel("Charts").AddRows("Top Songs").Add("Popular Releases").AddRows("Top Albums").AddRows("Top Artists");
    }
}

[PopupTemplate("RevOdari", Layer = "Foremost4")]
public sealed class RevOdariUI() : PlatformPage("RevOdari")
{
    protected override void AddPanels()
    {
        AddPanel("Home").Add("Top Music Videos").Add("New Music Videos").AddPlaylists();
        // "Top Songs" goes to a GeneralDiscAdapter here but through AddRows to a
        // MultiRowDiscAdapter under Explore, so a key must be known to the class that the chosen
        // method creates.
        AddPanel("Profile").AddHeader().Add("Top Songs").Add("Latest Albums").Add("Latest Singles").AddPlaylists(isProfile: true);
        AddPanel("Explore").Add((page, panel) => new BannerAdapter(page, panel)).AddRows("Top Songs")
            .Add("New Albums").AddRows("Featured Songs").AddRows("Top Artists").Add("Featured Music Videos");
    }
}

[PopupTemplate("ZorezOruzi", Layer = "Foremost4")]
public sealed class ZorezOruziUI() : PlatformPage("ZorezOruzi")
{
    protected override void AddPanels()
    {
        AddPanel("Home").AddPlaylists().Add("New Releases").Add((_, panel) => new SampleMaker(panel)).Add((page, panel) => new ZevOru_TopSongs(page, panel));
        AddPanel("Profile").AddHeader().Add("Latest Songs").Add("Latest Albums").AddPlaylists(isProfile: true);
    }
}

/// <summary>Has nothing but profiles; what its editors put together stands below.</summary>
[PopupTemplate("Rudido", Layer = "Foremost4")]
public sealed class RudidoUI() : PlatformPage("Rudido")
{
    /// <summary>
    /// The format "yyyy" cuts the date in the release's subtitle down to its year.
    /// </summary>
    protected override void AddPanels() =>
        AddPanel("Profile").AddHeader().Add((page, panel) => new LatestRelease(page, panel, "yyyy")).Add("Latest Songs").Add("Latest Albums")
            .AddPlaylists(isProfile: true).AddPlaylists();
}

[PopupTemplate("RuvozudaDid", Layer = "Foremost4")]
public sealed class RuvozudaDidUI() : PlatformPage("RuvozudaDid")
{
    protected override void AddPanels()
    {
        AddPanel("Home").Add("Popular Releases").AddPlaylists();
        AddPanel("Profile").AddHeader().Add((page, panel) => new LatestRelease(page, panel)).Add("Latest Songs").Add("Releases").AddPlaylists(isProfile: true);
    }
}

[PopupTemplate("Dudo", Layer = "Foremost4")]
public sealed class DudoUI() : PlatformPage("Dudo")
{
    protected override void AddPanels()
    {
        AddPanel("Dashboard").Add("Popular Releases").AddPlaylists().Add((page, panel) => new BannerAdapter(page, panel));
        AddPanel("Profile").AddHeader().Add("Top Songs").Add("Releases").AddPlaylists(isProfile: true);
    }
}
