/*
 * Finds the player's own artist for the career being played, and creates one on request. OpenOwn
 * clears the state through Begin, lets the resolver name the platform's career, and FindOwnArtist
 * then walks the account's pages until an artist of that career turns up. A visible artist goes on
 * to LoadArtist; a hidden or missing one leaves the lists empty and lets ShowJoin offer the
 * button. Answers come back through WhileWanted, which drops those of an older load or another
 * career. Tick must be called repeatedly, because CanJoin also changes with time alone.
 */
namespace KEL;

/// <summary>The player's own artist: found among those of the account, or made.</summary>
public sealed partial class ZorezOruziArtistCatalog
{
    /// <summary>
    /// Counts cursors, not requests: the first page is asked for without one, so at most 101 pages
    /// are read. A cursor that comes back a second time ends the search earlier.
    /// </summary>
    private const int MostIdentityPages = 100;
    private const string Unresolved = "Your career could not be resolved. Return to your career and try again.";

    private readonly ZorezOruziProfilesApi profiles = new();
    private readonly Action<string>? recoverMissingOwnArtist;
    private readonly HashSet<string> identityCursors = [];

    private bool isOwn, canCreate, joining;

    /// <summary>It is known whether the career has an artist.</summary>
    private bool identityResolved;
    private string? ownCareer;
    private string localCareer = "";
    private int identityRevision;
    /// <summary>
    /// On the clock of FrameClock.Real. Begin leaves it alone, so opening the page again doesn't
    /// shorten the wait that the server asked for.
    /// </summary>
    private double joinRetryAt;
    private (bool ShowJoin, bool CanJoin) told;

    /// <summary>The player has just joined the platform.</summary>
    public event Action? ProfileJoined;

    public ZorezOruziProfile? OwnProfile { get; private set; }
    public string IdentityStatus { get; private set; } = "";
    public bool HasIdentityStatus => IdentityStatus != "";
    /// <summary>
    /// Any identity message ends the loading state, even though identityResolved is still false
    /// after a failure.
    /// </summary>
    public bool IsLoading => isOwn && !identityResolved && !HasIdentityStatus;
    public bool ShowJoin => Alive && OwnContextCurrent && isOwn && identityResolved && OwnProfile is not { publicly_visible: true };
    public bool CanJoin => ShowJoin && canCreate && !joining && !ZorezOruziGuestRecoveryRuntime.BlocksWrites && FrameClock.Real >= joinRetryAt;
    public string JoinLabel => joining ? "Creating profile…" : OwnProfile is null ? "Create Profile" : "Join ZorezOruzi";

    public string JoinDescription => OwnProfile is null
        ? "Create a profile to comment before publishing your first song. Your name, handle, bio and profile images will be visible to other players."
        : "Join to comment before publishing. Your current name, handle, bio and profile images will become visible to other players.";

    public DelegateCommand JoinCommand => field ??= new(Join, () => CanJoin);

    /// <summary>Another career, or an account that was given back, makes everything that was asked stale.</summary>
    private bool OwnContextCurrent => !isOwn || (Attributes.gameID == localCareer && ZorezOruziGuestRecoveryRuntime.IdentityRevision == identityRevision);

    /// <summary>Shows the player's own artist.</summary>
    /// <param name="resolver">Tells for which career it is looked for.</param>
    public void OpenOwn(Action<Action<string?>> resolver)
    {
        if (!Alive)
            return;
        // Set before Begin, whose Announce already reads it. WhileWanted comes after Begin because
        // it remembers the generation that Begin has just raised; the other way round, the career
        // would be dropped as stale.
        isOwn = true;
        Begin();
        resolver(WhileWanted<string?>(career =>
        {
            if (!PlatformId.IsGuid(career))
            {
                FailIdentity(Unresolved);
                return;
            }
            ownCareer = career;
            FindOwnArtist(null);
        }));
    }

    /// <summary>The button to join follows what holds it up.</summary>
    public void Tick()
    {
        // No event marks the moment when joinRetryAt has passed, so the pair is compared with what
        // was last told and announced only when it differs.
        if (!isOwn || !Alive || told == (ShowJoin, CanJoin))
            return;
        told = (ShowJoin, CanJoin);
        OnPropertiesChanged(nameof(CanJoin), nameof(ShowJoin));
        JoinCommand.RaiseCanExecuteChanged();
    }

    private void FindOwnArtist(string? cursor) => profiles.Me(cursor, uid, WhileWanted<RecordingApiResult<ZorezOruziIdentity>>(answer =>
    {
        if (answer is not { Succeeded: true, Value: { artists: { } artists } identity })
        {
            FailIdentity("Couldn’t load your artist profile. Refresh to try again.");
            return;
        }
        canCreate = identity.capabilities is { create_profile: true };
        // Matched by career, as an account can have artists of several. One match ends the search
        // without reading further pages; two on the same page are refused rather than guessed
        // between.
        var own = artists.Where(artist => PlatformId.IsSame(artist?.career_id, ownCareer)).ToArray();
        if (own.Length > 1)
            FailIdentity("Your artist profile could not be resolved. Refresh to try again.");
        else if (own.Length == 1)
            ShowOwnArtist(own[0]);
        else if (string.IsNullOrEmpty(identity.next_cursor))
            TellMissing();
        else if (identityCursors.Count < MostIdentityPages && identityCursors.Add(identity.next_cursor))
            FindOwnArtist(identity.next_cursor);
        else
            FailIdentity("Couldn’t finish loading your artist profile. Refresh to try again.");
    }));

    private void ShowOwnArtist(ZorezOruziProfile own)
    {
        (identityResolved, OwnProfile, HasPublishedArtist) = (true, own, own.publicly_visible);
        if (own.publicly_visible)
            LoadArtist(own.artist_id, own.top_tracks_path, own.releases_path);
        else
            FailIdentity("");
    }

    private void TellMissing()
    {
        // That there is no artist is also an answer: with this set, ShowJoin can become true. The
        // state is announced before the callback runs, so the callback finds it complete.
        identityResolved = true;
        FailIdentity("");
        recoverMissingOwnArtist?.Invoke(ownCareer!);
    }

    /// <param name="message">Empty where nothing went wrong, but there are no lists to show.</param>
    private void FailIdentity(string message)
    {
        // A real failure takes back what was known and thereby hides the button to join. An empty
        // message leaves identityResolved as the caller set it.
        if (message != "")
            identityResolved = false;
        HasPublishedArtist = false;
        // For another player's artist only the two lists show the message, since there is no
        // identity to report on.
        IdentityStatus = isOwn ? message : "";
        TopTracksStatus = ReleasesStatus = message;
        Announce();
    }

    private void Join()
    {
        if (!CanJoin || !PlatformId.IsGuid(ownCareer))
            return;
        // Kept from before the request, so the answer is checked against the career and artist
        // that were asked for. The expected artist is null where a new one is to be made.
        var (career, expected) = (ownCareer!, OwnProfile?.artist_id);
        (joining, IdentityStatus) = (true, "Creating your ZorezOruzi profile…");
        Announce();
        profiles.Create(career, uid, WhileWanted<RecordingApiResult<ZorezOruziProfile>>(answer =>
        {
            // Cleared on success and failure alike. An answer that WhileWanted drops never gets
            // here; then Begin clears it at the next opening.
            joining = false;
            if (answer.Succeeded && ZorezOruziEnrollment.ValidResult(answer.Value, career, expected))
            {
                (OwnProfile, HasPublishedArtist, IdentityStatus) = (answer.Value, true, "Your ZorezOruzi profile is ready.");
                LoadArtist(OwnProfile!.artist_id, OwnProfile.top_tracks_path, OwnProfile.releases_path);
                ProfileJoined?.Invoke();
                return;
            }
            if (answer.RetryAfterSeconds > 0)
                joinRetryAt = FrameClock.Real + answer.RetryAfterSeconds;
            // Written directly and not through FailIdentity, which would reset identityResolved
            // and take away the button that the player needs for another try.
            IdentityStatus = "Couldn’t confirm your ZorezOruzi profile. Refresh or try joining again. Your songs have not been published.";
            Announce();
        }));
    }
}
