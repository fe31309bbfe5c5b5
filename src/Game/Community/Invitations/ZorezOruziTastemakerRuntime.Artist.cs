/*
 * Finds the artist that belongs to the career being played, tells the card who its author is and
 * opens the inbox for that artist. LookForArtist resolves the career, LoadProfiles goes through
 * the account's profile pages, and ConfigureInbox asks for the status before it binds the inbox. A
 * null canonical lets the search start again, though not before resolveDue. The callbacks carry a
 * condition from Context, so answers for an earlier account or career change nothing.
 */
namespace KEL;

/// <summary>Who the player is on the platform: by that artist they comment, and for its recordings others stand up.</summary>
public sealed partial class ZorezOruziTastemakerRuntime
{
    private const double ArtistPause = 300;
    private const int MostPages = 100;

    private ZorezOruziProfilesApi? profiles;

    /// <summary>As the platform knows the career; none until it has told.</summary>
    private string? canonical;
    /// <summary>
    /// The second is the artist whose inbox has been asked for; it keeps ConfigureInbox from
    /// binding the same one twice.
    /// </summary>
    private string? artist, inboxArtist;
    private bool resolving;
    private double resolveDue;

    /// <summary>The player has just become an artist there.</summary>
    public static void NoticeArtist()
    {
        if (instance is not { bound: not null } runtime)
            return;
        (runtime.canonical, runtime.resolving, runtime.resolveDue) = (null, false, 0);
    }

    private void LookForArtist()
    {
        // The next try is set before the answer is known, so after a failure it comes 300 seconds
        // from the start of this one.
        if (canonical is not null || resolving || FrameClock.Real < resolveDue || bound!.Database.IsInTransaction)
            return;
        (resolving, resolveDue) = (true, FrameClock.Real + ArtistPause);
        var isCurrent = Context();
        ZorezOruziProfilesViewModel.ResolveCurrentCareer(bound.Uid, isCurrent, career =>
        {
            if (!isCurrent())
                return;
            resolving = false;
            if (!PlatformId.IsGuid(career))
            {
                // With canonical still null, LookForArtist tries again once resolveDue has passed.
                model?.SetAuthor(null);
                return;
            }
            canonical = career;
            profiles?.Dispose();
            profiles = new();
            LoadProfiles(null, [], isCurrent);
        });
    }

    private void LoadProfiles(string? cursor, HashSet<string> seen, Func<bool> isCurrent) => profiles!.Me(cursor, bound!.Uid, answer =>
    {
        if (!isCurrent())
            return;
        if (answer.Value?.artists is not { } artists)
        {
            // After a while it is tried again.
            canonical = null;
            model?.SetAuthor(null);
            return;
        }
        // An artist counts only if it has this career, is enrolled and visible, and may be edited.
        // If a page holds several, the last one is taken.
        var own = artists.LastOrDefault(found => PlatformId.IsSame(found.career_id, canonical)
            && found is { community_enrolled: true, publicly_visible: true, capabilities.edit: true });
        // A page without a match keeps what an earlier one has found.
        artist = own?.artist_id ?? artist;
        if (string.IsNullOrEmpty(answer.Value.next_cursor))
        {
            model?.SetAuthor(artist);
            ConfigureInbox(isCurrent);
        }
        else if (seen.Count < MostPages && seen.Add(answer.Value.next_cursor))
        {
            LoadProfiles(answer.Value.next_cursor, seen, isCurrent);
        }
        else
        {
            // A cursor that comes twice, or more than 100 of them, ends the search without an
            // author. Here canonical stays set, so this branch doesn't bring a new search.
            model?.SetAuthor(null);
        }
    });

    private void ConfigureInbox(Func<bool> isCurrent)
    {
        if (!PlatformId.IsGuid(artist) || artist == inboxArtist)
            return;
        var (own, uid) = (artist!, bound!.Uid);
        // Noted before the status arrives, so a second call in the meantime does nothing; a
        // failure takes it back.
        inboxArtist = own;
        var api = new ZorezOruziTastemakerApi(uid, IsWanted);
        api.Get<TastemakerStatus>(ZorezOruziTastemakerApi.Root + "/status", answer =>
        {
            if (answer.Succeeded && ZorezOruziTastemakerViewModel.ValidStatus(answer.Value))
            {
                // The inbox now owns the api and disposes it in Clear. The journal is opened under
                // both environment and artist, so the status has to be known first.
                inbox.Configure(api, new TastemakerJournal(uid, $"{answer.Value!.environment}|creator:{own}"),
                    own, canonical!, IsWanted, ZorezOruziActivityRuntime.OpenRecording);
                return;
            }
            api.Dispose();
            // The next time that somebody looks it is tried again.
            (inboxArtist, canonical, resolveDue) = (null, null, FrameClock.Real + ArtistPause);
        });

        bool IsWanted() => isCurrent() && artist == own;
    }

    /// <summary>Makes the player's artist, which a comment needs.</summary>
    private void Enroll(Action<string?> done)
    {
        // The earlier artist is kept for ValidResult to compare with the new one.
        var (isCurrent, card, before) = (Context(), model, artist);
        if (!isCurrent() || card is null || canonical is not { } career)
        {
            done(null);
            return;
        }
        (profiles ??= new()).Create(career, bound!.Uid, answer =>
        {
            // When the card or the context has changed, done isn't called at all: whoever waited
            // for it has gone. A refusal, by contrast, reports null.
            if (!isCurrent() || model != card)
                return;
            if (answer.Succeeded && ZorezOruziEnrollment.ValidResult(answer.Value, career, before))
            {
                artist = answer.Value!.artist_id;
                ConfigureInbox(isCurrent);
                done(artist);
            }
            else
            {
                done(null);
            }
        });
    }

    /// <summary>
    /// Forgets the search, not the inbox; Bind clears that just before.
    /// </summary>
    private void ForgetArtist()
    {
        profiles?.Dispose();
        (profiles, canonical, artist, inboxArtist, resolving, resolveDue) = (null, null, null, null, false, 0);
    }
}
