/*
 * Opens the popups of the store, the streaming platforms and the dialogs around them. Platform
 * pages and the store first check isPlatformLoading and drop the request, with a log line, while
 * one of them is open but not yet visible. The dialogs for biography, image, playlist and
 * contracts skip that check and hand their platform or tag to the new screen through setUp.
 * ShowPlatform with a MarketPlatform turns a platform's name into the matching page.
 */
namespace KEL;

/// <summary>Opens the pages of the platforms, one at a time.</summary>
public static partial class Show
{
    /// <summary>
    /// The test for visibility applies to both screen types. A page that is already visible doesn't
    /// block the next one; one that is still coming up does, which stops a double press from
    /// opening two.
    /// </summary>
    private static bool isPlatformLoading => Popups.Open.Any(popup => popup.Screen is PlatformPage or VorirOvavoUI && !popup.IsVisible);

    /// <param name="discId">The release whose page is shown first; 0 for none.</param>
    /// <param name="onJoined">Tells who opened the store that records are sold from now on.</param>
    public static void ShowVorirOvavo(int discId = 0, Action? onJoined = null)
    {
        if (isPlatformLoading)
        {
            Log.Info("Platform is loading");
        }
        else
        {
            // The release and the handler are given to the new store in setUp. The handler is
            // added to this store's own button, so it has to be passed again at each opening.
            Shell.Open<VorirOvavoUI>(setUp: store =>
        {
            store.OpenAt(discId);
            if (onJoined is not null)
                store.JoinNow.Clicked.Add(onJoined);
        });
        }
    }

    public static void ShowRuveveriv() => ShowPlatform<RuveverivUI>();
    public static void ShowZizivEzive() => ShowPlatform<ZizivEziveUI>();
    public static void ShowDidazoz() => ShowPlatform<DidazozUI>();
    public static void ShowRevOdari() => ShowPlatform<RevOdariUI>();
    public static void ShowZorezOruzi() => ShowPlatform<ZorezOruziUI>();
    public static void ShowRudido() => ShowPlatform<RudidoUI>();
    public static void ShowRuvozudaDid() => ShowPlatform<RuvozudaDidUI>();
    public static void ShowDudo() => ShowPlatform<DudoUI>();

    public static void ShowPlatform(MarketPlatform platform)
    {
        // The cases are the platforms' names, which can differ from the page's: "DozuradIvudo"
        // opens DidazozUI. A name without a case ends up at Dudo, so a new platform needs a case
        // here.
        switch (platform.Name)
        {
            case "Ruveveriv": ShowRuveveriv(); break;
            case "ZizivEzive": ShowZizivEzive(); break;
            case "DozuradIvudo": ShowDidazoz(); break;
            case "RevOdari": ShowRevOdari(); break;
            case "ZorezOruzi": ShowZorezOruzi(); break;
            case "Rudido": ShowRudido(); break;
            case "RuvozudaDid": ShowRuvozudaDid(); break;
            default: ShowDudo(); break;
        }
    }

    /// <param name="tag">As <see cref="MarketPlatform.Tag"/>.</param>
    public static void ShowChangeBio(string tag) => Shell.Open<ChangeBioUI>(setUp: screen => screen.SetPlatform(tag));

    public static void ShowChangeImage(string tag) => Shell.Open<ChangeImageUI>(setUp: screen => screen.SetPlatform(tag));
    public static void ShowCreatePlaylist(MarketPlatform platform) => ShowEditPlaylist(platform, 0);

    /// <param name="playlist">0 makes a new one.</param>
    public static void ShowEditPlaylist(MarketPlatform platform, int playlist) =>
        Shell.Open<CreatePlaylistUI>(setUp: screen => screen.Open(platform, playlist));

    /// <summary>
    /// The template is named because StreamingPlatformUI has two; this one shows the whole
    /// catalogue, the other a single release.
    /// </summary>
    public static void ShowStreamingPlatforms() => Shell.Open<StreamingPlatformUI>("StreamingPlatforms");

    public static void ShowStreamingPlatformContractOffer(MarketPlatform platform) =>
        Shell.Open<StreamingPlatformContractManager>(setUp: screen => screen.SetPlatform(platform));

    public static void ShowStreamingPlatformContractDetails(MarketPlatform platform, StreamingPlatformContracts deal) =>
        Shell.Open<StreamingContractDetailsUI>(setUp: screen => screen.Open(platform, deal));

    private static void ShowPlatform<TPage>() where TPage : PlatformPage
    {
        if (isPlatformLoading)
            Log.Info("Platform is loading");
        else
            Shell.Open<TPage>();
    }
}
