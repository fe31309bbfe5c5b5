/*
 * Reads what the page shows: the listener with a paged list of artists, the artist of the current
 * career, an artist by id, or one by handle. Public entry points pass RequestLeave or a Ready
 * check, then CloseProfile raises generation and a call starts through Begin, whose answer is
 * dropped if generation has moved on. That order matters: a call begun before CloseProfile would
 * lose its own answer. Show puts an artist and its pictures on the page, and LoadMusic then reads
 * the profile that Show has set. TakeIdentity is the common gate for answers about the account.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>What can be opened: the listener with all their artists, the career's own artist, and any other.</summary>
public sealed partial class ZorezOruziProfilesViewModel
{
    private const string CareerUnresolved = "Your career profile could not be resolved. Refresh to try again.";

    /// <summary>
    /// Cursors the server has already handed out since ForgetIdentity. They keep paging from
    /// running in a circle.
    /// </summary>
    private readonly HashSet<string> seenCursors = [];

    /// <summary>Where the account's next artists are.</summary>
    private string? cursor;

    /// <summary>The page was opened for the career: a refresh leads back there.</summary>
    private bool currentCareerEditor;
    /// <summary>
    /// What to do once the player agrees to discard; set only together with ShowDiscard.
    /// </summary>
    private Action? pendingLeave;
    private ZorezOruziProfileImageScope? images;

    public ObservableCollection<ZorezOruziOwnedArtist> Artists { get; } = [];
    public bool HasArtists => Artists.Count > 0;
    public bool CanLoadMore => Ready && !string.IsNullOrEmpty(cursor);
    public ImageSource? Avatar { get; private set; }
    public ImageSource? Cover { get; private set; }

    /// <summary>What the artist on the page has published.</summary>
    public ZorezOruziArtistCatalog? Catalog { get; private set; }
    public ObservableCollection<ZorezOruziCard> ProfileTopTracks { get; } = [];
    public ObservableCollection<ZorezOruziCard> ProfileReleases { get; } = [];

    /// <summary>Whom the player looks for.</summary>
    public string LookupHandle { get; set => SetProperty(ref field, value ?? ""); } = "";

    /// <summary>The player is asked whether what isn't saved may be lost.</summary>
    public bool ShowDiscard { get; private set; }

    public DelegateCommand RefreshCommand => field ??= new(Refresh, () => Ready);
    public DelegateCommand LoadMoreCommand => field ??= new(() => LoadIdentity(cursor), () => CanLoadMore);
    public DelegateCommand CloseArtistCommand => field ??= new(() => RequestLeave(Open), () => !busy);
    public DelegateCommand ResolveHandleCommand => field ??= new(() => RequestLeave(FindHandle), () => Ready && !isEditing);
    public DelegateCommand DiscardCommand => field ??= new(Discard);
    public DelegateCommand KeepEditingCommand => field ??= new(() =>
    {
        (pendingLeave, ShowDiscard) = (null, false);
        Notify();
    });

    /// <summary>Shows the listener and their artists.</summary>
    public void Open()
    {
        if (!Ready)
            return;
        // Raises generation before LoadIdentity begins its call, and sets opening, which Tell
        // keeps while the page is busy, so the loading state shows.
        CloseProfile();
        ForgetIdentity();
        LoadIdentity(null);
    }

    /// <summary>Lets the player change the artist of their career.</summary>
    public void OpenCurrentCareerEditor()
    {
        if (!Ready)
            return;
        currentCareerEditor = true;
        CloseProfile();
        ForgetIdentity();
        // Two steps: first the id of the career, then a search for its artist through the
        // account's pages. An id that isn't a GUID, null included, ends it with a message.
        ResolveCurrentCareer(uid, () => Alive, Begin<string?>("Loading your profile…", career =>
        {
            if (PlatformId.IsGuid(career))
                FindCareerArtist(career!, null);
            else
                Tell("Your career could not connect. Try again after returning to your career.");
        }));
    }

    /// <summary>Shows an artist, whoever it belongs to.</summary>
    public void OpenArtist(string? id) => RequestLeave(() =>
    {
        // Checked inside the postponed action, because the player may answer the discard question
        // much later than the artist was asked for.
        if (!Ready || !PlatformId.IsGuid(id))
            return;
        CloseProfile();
        api.Artist(id!, uid, Begin<RecordingApiResult<ZorezOruziProfile>>("Loading artist profile…", answer =>
        {
            // An answer about another artist counts as a failure even if the call succeeded.
            if (answer.Succeeded && IsValid(answer.Value) && IsSame(answer.Value!.artist_id, id))
                Present(answer.Value);
            else
                Fail(answer);
        }));
    });

    /// <summary>Goes on as soon as the player agrees to lose what isn't saved. While something is saved nothing happens.</summary>
    public void RequestLeave(Action next)
    {
        // Leaving is allowed while something is merely being opened, but not during other calls
        // such as a save, whose outcome would be lost.
        if (!Alive || (busy && !opening))
            return;
        if (!IsDirty && !IsListenerDirty)
        {
            next();
            return;
        }
        (pendingLeave, ShowDiscard) = (next, true);
        Notify();
    }

    private void Discard()
    {
        if (!ShowDiscard || busy)
            return;
        // Taken before EndEditing, so it doesn't matter what that does to the field.
        var next = pendingLeave;
        EndEditing();
        next?.Invoke();
    }

    private void Refresh()
    {
        if (!Ready)
            return;
        // An open review comes first, because it has to be settled without losing the draft: the
        // listener is compared again with the handle that was typed, the artist is read again with
        // nothing to prove a save. Otherwise the artist is reopened, or the page goes back to the
        // career or the listener.
        if (profile is null && identityReview && identity is not null)
            CheckListener(ListenerName.ToLowerInvariant());
        else if (isEditing && profileReview)
            CheckProfile(null);
        else if (profile is not null)
            OpenArtist(profile.artist_id);
        else
            RequestLeave(currentCareerEditor ? OpenCurrentCareerEditor : Open);
    }

    /// <summary>Nothing of the artist on the page is left; answers that concern it are dropped.</summary>
    private void CloseProfile()
    {
        // Answers compare this number with the one they began with. A call begun at 4 finds 5 and
        // returns without running its handler or touching busy.
        generation++;
        ForgetMusic();
        ForgetImages();
        CloseImageEditor();
        (profile, opening) = (null, true);
        ResetDraft();
        (isEditing, profileReview, identityReview, reviewResolved) = (false, false, false, true);
    }

    private void ForgetIdentity()
    {
        (identity, capabilities, cursor) = (null, null, null);
        Artists.Clear();
        seenCursors.Clear();
    }

    private void LoadIdentity(string? sent) => api.Me(sent, uid, Begin<RecordingApiResult<ZorezOruziIdentity>>("Loading your online profile…", answer =>
    {
        // A later page mustn't overwrite the handle being typed, so the draft is kept when a
        // cursor was sent and the listener is known.
        if (!TakeIdentity(answer, keepsDraft: sent is not null && identity is not null))
            return;
        foreach (var artist in answer.Value!.artists ?? [])
        {
            // Pages may overlap: an artist already in the list is skipped, ignoring case, and so
            // is an unusable entry.
            if (IsValid(artist) && !Artists.Any(known => IsSame(known.ArtistId, artist.artist_id)))
                Artists.Add(RowOf(artist));
        }
        var next = answer.Value.next_cursor;
        // A cursor is followed only if it is a GUID, isn't the one just sent and hasn't been seen.
        // If the server gives A, then B, then A again, the second A becomes null and loading more
        // ends.
        cursor = PlatformId.IsGuid(next) && next != sent && seenCursors.Add(next!) ? next : null;
        Tell("");
    }));

    private ZorezOruziOwnedArtist RowOf(ZorezOruziProfile artist) => new()
    {
        ArtistId = artist.artist_id!, Name = ZorezOruziHandles.ArtistLabel(artist.display_name, artist.handle),
        Visibility = artist.publicly_visible ? "Community artist" : "Private profile", OpenCommand = new(() => OpenArtist(artist.artist_id)),
    };

    private bool TakeIdentity(RecordingApiResult<ZorezOruziIdentity> answer, bool keepsDraft)
    {
        if (answer is not { Succeeded: true, Value: { } value } || !IsValid(value.identity))
        {
            Fail(answer);
            return false;
        }
        (identity, capabilities) = (value.identity, value.capabilities);
        if (!keepsDraft)
            listenerName = identity!.handle ?? "";
        return true;
    }

    /// <summary>
    /// Calls itself for the next page until one has an artist of the career. The present Message is
    /// passed on, so the loading text stays the same from page to page.
    /// </summary>
    private void FindCareerArtist(string career, string? sent) => api.Me(sent, uid, Begin<RecordingApiResult<ZorezOruziIdentity>>(Message, answer =>
    {
        if (!TakeIdentity(answer, keepsDraft: false))
            return;
        // A missing list isn't an empty one: it would be wrong to tell the player they have no
        // profile, so this is a failure.
        if (answer.Value!.artists is not { } artists)
        {
            Fail(answer);
            return;
        }
        var (own, next) = (artists.Where(artist => PlatformId.IsSame(artist?.career_id, career)).ToArray(), answer.Value.next_cursor);
        // Exactly one match can be edited. Several are ambiguous and end the search; with none, an
        // empty cursor means there is no profile, and a repeated or malformed one means it can't
        // be told.
        if (own.Length == 1 && IsValid(own[0]))
            LoadForEditing(own[0].artist_id!, career);
        else if (own.Length == 1)
            Tell("Your career profile cannot be edited right now.");
        else if (own.Length > 1)
            Tell(CareerUnresolved);
        else if (string.IsNullOrEmpty(next))
            Tell("Create your profile from the ZorezOruzi tab to join the community.");
        else if (PlatformId.IsGuid(next) && seenCursors.Add(next))
            FindCareerArtist(career, next);
        else
            Tell(CareerUnresolved);
    }));

    /// <summary>Shows an artist to whoever wants to look.</summary>
    private void Present(ZorezOruziProfile artist)
    {
        Show(artist, keepsDraft: false);
        LoadMusic();
        Tell("");
    }

    /// <summary>
    /// With keepsDraft the current details are replaced while the player's edits stay, which is
    /// what a review needs. The image options are dropped either way, since they belong to the
    /// profile shown before.
    /// </summary>
    private void Show(ZorezOruziProfile artist, bool keepsDraft)
    {
        (profile, imageOptions) = (artist, null);
        if (!keepsDraft)
            ResetDraft();
        ForgetImages();
        // The condition stops holding once another profile is on the page, so late pictures can be
        // told from wanted ones.
        images = new(uid, () => Alive && profile == artist, premultiply: true);
        images.Load(artist.avatar_url, image =>
        {
            Avatar = image?.Source;
            Notify();
        });
        images.Load(artist.cover_url, image =>
        {
            Cover = image?.Source;
            Notify();
        });
    }

    private void ForgetImages()
    {
        images?.Dispose();
        (images, Avatar, Cover) = (null, null, null);
    }

    private void LoadMusic()
    {
        ForgetMusic();
        // A private artist gets no catalog; the lists stay empty after ForgetMusic.
        if (profile is { publicly_visible: true } artist)
        {
            Catalog = new(uid, () => Alive, CardOf, ProfileTopTracks, ProfileReleases);
            OnPropertyChanged(nameof(Catalog));
            Catalog.OpenArtist(artist.artist_id, artist.top_tracks_path, artist.releases_path);
        }
    }

    private void ForgetMusic()
    {
        // Disposed before the lists are emptied, because the catalog was given these same lists.
        Catalog?.Dispose();
        Catalog = null;
        ProfileTopTracks.Clear();
        ProfileReleases.Clear();
        OnPropertyChanged(nameof(Catalog));
    }

    private void FindHandle()
    {
        if (!Ready || isEditing)
            return;
        // Kept apart from LookupHandle, which can change while the call is under way; the answer
        // must name the handle that was asked for.
        var wanted = LookupHandle;
        if (!ZorezOruziHandles.Lookup(wanted))
        {
            Tell("Enter a handle without @, using letters, digits or underscores.");
            return;
        }
        api.ResolveHandle(wanted, uid, Begin<RecordingApiResult<ZorezOruziHandleResult>>("Finding profile…", answer =>
        {
            if (answer is { Succeeded: true, Value: { kind: "artist", artist: { } artist } } && IsValid(artist) && IsSame(artist.handle, wanted))
                Present(artist);
            else if (answer is { Succeeded: true, Value: { kind: "listener", identity: { } listener } } && PlatformId.IsGuid(listener.participant_id) && IsSame(listener.handle, wanted))
                Tell(ZorezOruziHandles.Label(listener.handle) + " is a listener account.");
            else
                Tell("This handle is unavailable.");
        }));
    }
}
