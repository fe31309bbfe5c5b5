/*
 * Keeps the player's own page and the editor for it. Load makes the catalog once and has it open
 * the player's profile; when its OwnProfile changes, Show takes over the profile and loads its
 * pictures. Edit opens an editor, and FinishEditing leads from there to another artist's page or
 * back to Load. Tick drives the catalog or the editor, depending on the page that is shown.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The player's own page on the platform, and its editor.</summary>
internal sealed class OwnProfile(CommunityVisit visit) : IDisposable
{
    public const string Unnamed = "Your artist";

    private ArtistPictures? pictures;
    private ZorezOruziProfile? shown;

    /// <summary>None where it couldn't be read.</summary>
    public OwnFigure? Figure { get; private set; }

    /// <summary>What the player has published.</summary>
    public ZorezOruziArtistCatalog? Catalog { get; private set; }
    public ZorezOruziProfilesViewModel? Editor { get; private set; }
    /// <summary>
    /// Handed to the catalog when it is made, so these lists exist before it and stay the same
    /// objects.
    /// </summary>
    public ObservableCollection<ZorezOruziCard> TopTracks { get; } = [];
    public ObservableCollection<ZorezOruziCard> Releases { get; } = [];
    public IEnumerable<IList<ZorezOruziCard>> TrackLists => [TopTracks, Releases, .. EditorLists];
    public IEnumerable<IList<ZorezOruziCard>> EditorLists => Editor is null ? [] : [Editor.ProfileTopTracks, Editor.ProfileReleases];

    public ImageSource? Avatar => pictures?.Avatar;
    public ImageSource? Cover => pictures?.Cover;
    public string? Bio => shown?.bio;
    public string? Handle => shown is null ? null : ZorezOruziHandles.Label(shown.handle);
    public bool CanEdit => visit.Pages.IsProfile && visit.IsAlive && visit.IsSignedIn && Catalog?.OwnProfile is not null;

    public void ReadFigure()
    {
        // Making the figure can throw a DatabaseException. Figure then keeps its value, and the
        // visit is told of a change all the same.
        try
        {
            Figure = new();
        }
        catch (DatabaseException failure)
        {
            Log.Fault("[ZorezOruzi] The player's pictures couldn't be read", failure);
            visit.Loading.Say("Your library couldn’t be loaded. Reopen ZorezOruzi to try again.");
        }
        visit.Changed();
    }

    public void Load()
    {
        if (!visit.IsAlive)
            return;
        if (!visit.IsSignedIn)
        {
            visit.Loading.Say("Connect to ZorezOruzi, then refresh your profile.");
            return;
        }
        // A later Load opens the same catalog again, so its handlers are attached just once.
        Catalog ??= NewCatalog();
        visit.Changed();
        Catalog.OpenOwn(done => ZorezOruziProfilesViewModel.ResolveCurrentCareer(visit.Uid, () => visit.IsAlive, done));
    }

    public void Edit()
    {
        if (!CanEdit)
            return;
        visit.Interrupt();
        visit.Loading.Say("");
        Editor = new(visit.Uid, () => visit.IsAlive)
        {
            ShowArtist = id => ArtistPage.Open(visit, id), CardOf = visit.TrackCards.Make, EditFinished = FinishEditing,
        };
        // Shown before the editor starts, because FinishEditing ignores a result unless the
        // editor's page is up.
        visit.Pages.Show(CommunityPage.Editor);
        Editor.OpenCurrentCareerEditor();
    }

    public void CloseEditor()
    {
        Editor?.Dispose();
        Editor = null;
    }

    public void Tick()
    {
        if (visit.Pages.IsProfile)
            Catalog?.Tick();
        if (visit.Pages.IsEditor)
            Editor?.Tick();
    }

    public void Dispose()
    {
        CloseEditor();
        Catalog?.Dispose();
        pictures?.Dispose();
        Figure?.Dispose();
        Figure = null;
    }

    private ZorezOruziArtistCatalog NewCatalog()
    {
        var catalog = new ZorezOruziArtistCatalog(visit.Uid, () => visit.IsAlive, visit.TrackCards.Make, TopTracks, Releases, RecoverMissingArtist);
        catalog.ProfileJoined += () =>
        {
            // Runs even when the visit is over; only opening the editor needs a living one. Edit
            // still does nothing unless CanEdit holds, which needs OwnProfile to be set.
            ZorezOruziTastemakerRuntime.NoticeArtist();
            if (visit.IsAlive)
                Edit();
        };
        catalog.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName == nameof(ZorezOruziArtistCatalog.OwnProfile))
                Show(catalog.OwnProfile);
        };
        return catalog;
    }

    /// <summary>The career was begun by a guest: its artist belongs to that account.</summary>
    private void RecoverMissingArtist(string career)
    {
        // Both ids must be GUIDs and differ, so a career that is the one in Attributes.gameID
        // starts no recovery. The result isn't waited for.
        if (visit.IsAlive && visit.Pages.IsProfile && PlatformId.IsGuid(career) && PlatformId.IsGuid(Attributes.gameID) && !PlatformId.IsSame(career, Attributes.gameID))
            _ = ZorezOruziGuestRecoveryRuntime.TryRecover(isNeeded: false);
    }

    private void Show(ZorezOruziProfile? profile)
    {
        // An unchanged profile keeps its pictures and isn't loaded again; null takes the pictures,
        // bio and handle away.
        if (profile == shown)
            return;
        pictures?.Dispose();
        (shown, pictures) = (profile, profile is null ? null : new(visit, profile.avatar_url, profile.cover_url, () => visit.IsAlive));
        visit.Changed();
    }

    private void FinishEditing(string? artist)
    {
        if (!visit.IsAlive || !visit.Pages.IsEditor || string.IsNullOrEmpty(artist))
            return;
        // Also true when there is no catalog or no own profile yet, since null differs from the
        // artist's id. The artist's public page is opened then.
        if (artist != Catalog?.OwnProfile?.artist_id)
        {
            ArtistPage.Open(visit, artist);
            return;
        }
        visit.Pages.Show(CommunityPage.Profile);
        Load();
    }
}
