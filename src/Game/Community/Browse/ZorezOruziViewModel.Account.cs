/*
 * Follows who is signed in and keeps the player's name, figure and banner for that account.
 * Connect asks for an identity and hands it to IdentityChanged, which clears the former account's
 * state, stores uid, loads the profile and then opens a page, or connects again if uid is empty.
 * LoadProfile and ForgetPortrait look after portraitTexture, the picture behind Portrait, and both
 * end in ProfileChanged.
 */
namespace KEL;

/// <summary>For whom the screen is: the account, and what the player looks like there.</summary>
public sealed partial class ZorezOruziViewModel
{
    private const string Connecting = "Connecting to ZorezOruzi…";
    private const string Unnamed = "Your artist";
    private const int PortraitSide = 256;

    private Picture? portraitTexture;

    public string ArtistName { get; private set; } = Unnamed;

    /// <summary>The player's figure, for their own page.</summary>
    public ImageSource? Portrait { get; private set; }

    /// <summary>The figure stands before the banner.</summary>
    public bool ShowPortrait { get; private set; } = true;
    public ImageSource? ProfileBanner { get; private set; }

    private void Connect()
    {
        SetBusy(true);
        SetMessage(Connecting);
        ZorezOruziHttp.Ensure().Connect(this, IsWanted, next =>
        {
            // The answer can come after disposal, or when current() no longer holds; then nothing
            // here may be touched.
            if (!IsWanted())
                return;
            if (string.IsNullOrEmpty(next))
            {
                SetBusy(false);
                SetMessage("Couldn’t connect. Please try again.");
                return;
            }
            IdentityChanged(next);
        });

        bool IsWanted() => !disposed && current();
    }

    /// <summary>Somebody else is signed in: nothing of what was shown is theirs.</summary>
    private void IdentityChanged(string? next)
    {
        if (disposed || next == uid)
            return;
        // Taken while uid is still the old one, and before the resets and the move to Home change
        // what it reads. Going from nobody to somebody can bring a page back; going from one
        // account to another gives null.
        var comeBack = string.IsNullOrEmpty(uid) && !string.IsNullOrEmpty(next) ? FindWaitingPage() : null;
        InvalidateBrowse();
        ResetCollections();
        LeaveCommunity();
        ResetCareerStats(isOver: false);
        SongRecordingService.Instance?.StopPlayback();
        uid = next;
        // LoadProfile puts a new texture into portraitTexture, so the old one has to be destroyed
        // first.
        ForgetPortrait();
        Sections.Clear();
        CollectionTracks.Clear();
        TopTracks.Clear();
        Albums.Clear();
        taxonomy.Clear();
        CloseReport();
        retryAfter = 0;
        // While a guest recovery is busy neither the profile nor a page's content is loaded; the
        // screen goes to Home with the connecting message.
        if (current() && !ZorezOruziGuestRecoveryRuntime.Busy)
            LoadProfile();
        SetBusy(false);
        SetPage(Page.Home);
        if (ZorezOruziGuestRecoveryRuntime.Busy)
            SetMessage(Connecting);
        else if (comeBack is not null)
            comeBack();
        else if (string.IsNullOrEmpty(uid))
            Connect();
        else
            LoadHome();
    }

    /// <returns>Opens the page again that was opened before anybody was signed in.</returns>
    private Action? FindWaitingPage()
    {
        // Copies the values, since the returned action runs after the fields were reset. A career
        // release goes before a collection, and that before the profile page.
        var (disc, title, collection, preferred) = (careerDisc, CollectionTitle, collectionId, preferCollectionSongCover);
        if (disc > 0)
            return () => OpenCareerRelease(disc, title);
        if (IsV2Collection)
            return () => OpenV2Collection(collection, preferSongCover: preferred);
        return IsProfile ? GoToProfile : null;
    }

    private void LoadProfile()
    {
        ArtistName = string.IsNullOrEmpty(GameManager.bandName) ? Unnamed : GameManager.bandName;
        try
        {
            var chosen = GameManager.PlayerDataService is null ? null : PlatformPictures.Find("Zorez Oruzi");
            ProfileBanner = PlatformPictures.Load(chosen);
            // Without a chosen banner the figure is shown; with one, only if it asks for the
            // overlay. Otherwise no texture is rendered.
            ShowPortrait = chosen is null or { OverlayCharacter: true };
            portraitTexture = ShowPortrait ? UIMaster.RenderPlayerArtistTexture(1, PortraitSide, PortraitSide) : null;
            Portrait = portraitTexture is null ? null : new(portraitTexture);
        }
        catch (DatabaseException failure)
        {
            // After a failed read the name set above stays, and ProfileChanged still runs below.
            Log.Fault("[ZorezOruzi] The player's pictures couldn't be read", failure);
            SetMessage("Your library couldn’t be loaded. Reopen ZorezOruzi to try again.");
        }
        ProfileChanged();
    }

    private void ForgetPortrait()
    {
        (ArtistName, Portrait, ProfileBanner, ShowPortrait) = (Unnamed, null, null, false);
        // Portrait was let go above, before the texture it is made from is destroyed.
        portraitTexture?.Destroy();
        portraitTexture = null;
        ProfileChanged();
    }

    /// <summary>
    /// ProfileFace and ProfileCover fall back to Portrait and ProfileBanner, so they have to be
    /// announced with them.
    /// </summary>
    private void ProfileChanged() => OnPropertiesChanged(nameof(ArtistName), nameof(Portrait), nameof(ProfileBanner), nameof(ShowPortrait), nameof(ProfileFace), nameof(ProfileCover));
}
