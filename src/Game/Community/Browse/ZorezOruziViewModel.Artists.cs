/*
 * Shows the page of a chosen artist, and the player's own page with its editor. ShowArtist clears
 * the last artist, asks the api and, if the answer is still wanted, fills the texts, starts the
 * pictures and opens a catalogue. LoadOwnArtistCatalog keeps one catalogue per account, whose
 * OwnProfile drives the player's own details through UpdateOwnProfileDetails. EditProfile opens
 * the editor and FinishEditing leads back from it. LeaveCommunity ends all of this and has to run
 * when uid changes, since catalogues and image scopes are made with the uid of their time.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The pages of artists: others', and the player's own with its editor.</summary>
public sealed partial class ZorezOruziViewModel
{
    private const string UnknownArtist = "Community artist";

    /// <summary>
    /// Both hold the pictures loaded through them, so the old scope is disposed before a new one
    /// takes its place.
    /// </summary>
    private ZorezOruziProfileImageScope? publicImages, ownProfileImages;
    private ZorezOruziProfile? shownProfile;

    /// <summary>What the artist of the collection page has published.</summary>
    public ZorezOruziArtistCatalog? PublicArtistCatalog { get; private set; }
    public string? PublicArtistAvatar { get; private set; }
    public ImageSource? PublicAvatar { get; private set; }
    public ImageSource? PublicCover { get; private set; }
    public string? PublicBio { get; private set; }
    public string? PublicHandle { get; private set; }

    /// <summary>What the player has published.</summary>
    public ZorezOruziArtistCatalog? ProfileCatalog { get; private set; }
    public ObservableCollection<ZorezOruziCard> TopTracks { get; } = [];
    public ObservableCollection<ZorezOruziCard> Albums { get; } = [];
    public ImageSource? OwnAvatar { get; private set; }
    public ImageSource? OwnCover { get; private set; }
    public string? OwnBio { get; private set; }
    public string? OwnHandle { get; private set; }
    public bool HasOwnAvatar => OwnAvatar is not null;

    /// <summary>Until the player has chosen pictures for the platform, it shows what the game has.</summary>
    public ImageSource? ProfileFace => OwnAvatar ?? Portrait;
    public ImageSource? ProfileCover => OwnCover ?? ProfileBanner;
    public bool CanShowOwnProfileEdit => IsProfile && Alive() && !string.IsNullOrEmpty(uid) && ProfileCatalog?.OwnProfile is not null;

    /// <summary>The editor of the player's profile.</summary>
    public ZorezOruziProfilesViewModel? OnlineProfile { get; private set; }
    public DelegateCommand OnlineProfileCommand => field ??= new(EditProfile);

    public void OpenArtist(string? id) => LeaveOnlineProfile(() => ShowArtist(id));

    private void ShowArtist(string? id)
    {
        if (!Alive() || !PlatformId.IsValid(id))
            return;
        // Remembers whether the page was reached from a section. Going from artist to artist, or
        // back from a track to the artist it returns to, keeps the earlier answer.
        if (!IsPublicArtist && !(IsTrack && trackReturnArtist == id))
            collectionFromSection = IsSection;
        InvalidateBrowse();
        ForgetCollection();
        ForgetPublicCatalog();
        ClearPublicArtist();
        (publicArtist, CollectionTitle) = (id, UnknownArtist);
        SetPage(Page.Collection);
        var isWanted = Begin("Loading artist…");
        api.Artist(id!, uid, answer =>
        {
            // Has to come before SetBusy(false): a late answer would otherwise end the busy state
            // of a newer request.
            if (!isWanted())
                return;
            SetBusy(false);
            // An answer that carries another artist's id counts as a failure; a difference in case
            // doesn't.
            if (answer is not { Succeeded: true, Value: { } artist } || !string.Equals(artist.artist_id, id, StringComparison.OrdinalIgnoreCase))
            {
                ShowFailure(answer);
                return;
            }
            (CollectionTitle, PublicArtistAvatar) = (artist.display_name ?? UnknownArtist, SafeCover(artist.avatar_url));
            LoadPublicArtistImages(artist);
            PublicArtistCatalog = new(uid, Alive, Card);
            OnPropertiesChanged(nameof(CollectionTitle), nameof(Title), nameof(PublicArtistAvatar), nameof(PublicArtistCatalog));
            SetMessage("");
            // Opened after the catalogue was announced, so that bound views already hold it.
            PublicArtistCatalog.OpenArtist(artist.artist_id, artist.top_tracks_path, artist.releases_path);
        });
    }

    private void LoadPublicArtistImages(ZorezOruziArtist artist)
    {
        (PublicBio, PublicHandle) = (artist.bio, ZorezOruziHandles.Label(artist.handle));
        // The texts are announced at once. Each picture follows on its own when it has come, and a
        // null image leaves its property null.
        PublicArtistChanged();
        // Relies on ShowArtist having called ClearPublicArtist, which disposes the previous scope.
        publicImages = new(uid, () => Alive() && IsPublicArtist, premultiply: true);
        publicImages.Load(artist.avatar_url, image =>
        {
            PublicAvatar = image?.Source;
            PublicArtistChanged();
        });
        publicImages.Load(artist.cover_url, image =>
        {
            PublicCover = image?.Source;
            PublicArtistChanged();
        });
    }

    private void ClearPublicArtist()
    {
        publicImages?.Dispose();
        (publicImages, PublicAvatar, PublicCover, PublicBio, PublicHandle, PublicArtistAvatar) = (null, null, null, null, null, null);
        PublicArtistChanged();
    }

    private void PublicArtistChanged() =>
        OnPropertiesChanged(nameof(PublicAvatar), nameof(PublicCover), nameof(PublicBio), nameof(PublicHandle), nameof(PublicArtistAvatar));

    private void ForgetPublicCatalog()
    {
        PublicArtistCatalog?.Dispose();
        PublicArtistCatalog = null;
        OnPropertyChanged(nameof(PublicArtistCatalog));
    }

    private void LoadOwnArtistCatalog()
    {
        if (!Alive())
            return;
        if (string.IsNullOrEmpty(uid))
        {
            SetMessage("Connect to ZorezOruzi, then refresh your profile.");
            return;
        }
        // Made once per account: LeaveCommunity drops it, and until then later visits open the
        // same one again below.
        if (ProfileCatalog is null)
        {
            // It is given the very lists the page exposes, TopTracks and Albums, which
            // IdentityChanged empties.
            ProfileCatalog = new(uid, Alive, Card, TopTracks, Albums, RecoverMissingArtist);
            ProfileCatalog.ProfileJoined += () =>
            {
                // Runs even if the screen is gone; opening the editor depends on the player still
                // being on the profile page.
                ZorezOruziTastemakerRuntime.NoticeArtist();
                if (Alive() && IsProfile)
                    EditProfile();
            };
            ProfileCatalog.PropertyChanged += (_, change) =>
            {
                // The property is read anew, so a change that comes after LeaveCommunity finds
                // null and not the former account's profile.
                if (change.PropertyName == nameof(ZorezOruziArtistCatalog.OwnProfile))
                    UpdateOwnProfileDetails(ProfileCatalog?.OwnProfile);
            };
            OnPropertyChanged(nameof(ProfileCatalog));
        }
        ProfileCatalog.OpenOwn(done => ZorezOruziProfilesViewModel.ResolveCurrentCareer(uid, Alive, done));
    }

    /// <summary>The career was begun by a guest: its artist belongs to that account.</summary>
    private void RecoverMissingArtist(string career)
    {
        // Recovery is tried if both ids are GUIDs and differ, so a missing or malformed id starts
        // nothing. Nobody waits for its result.
        if (Alive() && IsProfile && PlatformId.IsGuid(career) && PlatformId.IsGuid(Attributes.gameID) && !PlatformId.IsSame(career, Attributes.gameID))
            _ = ZorezOruziGuestRecoveryRuntime.TryRecover(isNeeded: false);
    }

    private void UpdateOwnProfileDetails(ZorezOruziProfile? profile)
    {
        // The same profile again would otherwise throw its pictures away and load them anew.
        if (profile == shownProfile)
            return;
        shownProfile = profile;
        ownProfileImages?.Dispose();
        (ownProfileImages, OwnAvatar, OwnCover, OwnBio, OwnHandle) = (null, null, null, profile?.bio, ZorezOruziHandles.Label(profile?.handle));
        // The pictures are null at this point, so ProfileFace and ProfileCover show the game's own
        // until the new ones have come.
        OwnProfileChanged();
        if (profile is null)
            return;
        ownProfileImages = new(uid, Alive, premultiply: true);
        ownProfileImages.Load(profile.avatar_url, image =>
        {
            OwnAvatar = image?.Source;
            OwnProfileChanged();
        });
        ownProfileImages.Load(profile.cover_url, image =>
        {
            OwnCover = image?.Source;
            OwnProfileChanged();
        });
    }

    /// <summary>
    /// Besides the stored values it names those derived from them, which have no setter that could
    /// announce them.
    /// </summary>
    private void OwnProfileChanged() =>
        OnPropertiesChanged(nameof(CanShowOwnProfileEdit), nameof(OwnAvatar), nameof(OwnCover), nameof(OwnBio), nameof(OwnHandle), nameof(HasOwnAvatar), nameof(ProfileFace), nameof(ProfileCover));

    private void EditProfile()
    {
        if (!CanShowOwnProfileEdit)
            return;
        InvalidateBrowse();
        // Needed here because an answer that is no longer wanted returns before its own
        // SetBusy(false), as in ShowArtist.
        SetBusy(false);
        SetMessage("");
        OnlineProfile = new(uid, Alive) { ShowArtist = OpenArtist, ShowTrack = OpenTrack, EditFinished = FinishEditing };
        SetPage(Page.OnlineProfile);
        OnPropertyChanged(nameof(OnlineProfile));
        // Comes after SetPage, because FinishEditing ignores a result unless the editor's page is
        // open.
        OnlineProfile.OpenCurrentCareerEditor();
    }

    private void FinishEditing(string? artist)
    {
        if (!Alive() || !IsOnlineProfile || string.IsNullOrEmpty(artist))
            return;
        // An artist other than the player's own opens as a public page, and so does one that comes
        // while no own profile is loaded. The player's own leads back to the profile page, where
        // the catalogue is opened again to show the edit.
        if (artist != ProfileCatalog?.OwnProfile?.artist_id)
        {
            OpenArtist(artist);
            return;
        }
        SetPage(Page.Profile);
        LoadOwnArtistCatalog();
    }

    private void CloseEditor()
    {
        // LeaveCommunity calls this whether or not an editor is open.
        if (OnlineProfile is null)
            return;
        OnlineProfile.Dispose();
        OnlineProfile = null;
        OnPropertyChanged(nameof(OnlineProfile));
    }

    /// <summary>Nobody's pages, pictures and hearts are left.</summary>
    private void LeaveCommunity()
    {
        ClearRowLikes();
        // The service is shared, so a view that isn't visible leaves its setting alone.
        if (viewVisible)
            SongRecordingService.Instance?.InlineCommunityPlayer = false;
        ClearTrackCoverScopes();
        CloseTrack();
        CloseEditor();
        ClearPublicArtist();
        ForgetPublicCatalog();
        ProfileCatalog?.Dispose();
        ProfileCatalog = null;
        OnPropertyChanged(nameof(ProfileCatalog));
        // Called directly, with ProfileCatalog already null, so the player's own pictures go even
        // if the catalogue announces nothing when disposed.
        UpdateOwnProfileDetails(null);
    }
}
