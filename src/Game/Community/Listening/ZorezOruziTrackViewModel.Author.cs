/*
 * Finds out with which artist the player comments on this page. RefreshCommentAuthor forgets the
 * former result and asks for the career; LoadIdentity then walks the pages of the player's
 * identity, gathering the career's artist and noting whether the track's artist is among theirs.
 * ChooseAuthor turns the result into a state of Comments: an author, an offer to make a profile,
 * or unavailable. Steps that wait for an answer hold a check from AuthorWanted, which fails as
 * soon as a newer search begins or the identity changes.
 */
namespace KEL;

/// <summary>Who the player is here: whether the track is theirs, and with which artist they comment.</summary>
public sealed partial class ZorezOruziTrackViewModel
{
    private const int MostIdentityPages = 100;

    private readonly ZorezOruziProfilesApi profiles = new();
    /// <summary>
    /// Cursors already followed. A repeated one ends the search as unavailable, so a server that
    /// goes in circles can't keep it running.
    /// </summary>
    private readonly HashSet<string> ownerCursors = [];
    private ZorezOruziIdentityCapabilities? commentCapabilities;
    private string? commentCareer;
    private ZorezOruziProfile? commentArtist;
    private bool ownsTrack;

    /// <summary>Grows whenever the author is looked for anew.</summary>
    private int authorGeneration;
    private int authorIdentityRevision;

    private bool AuthorContextCurrent => ZorezOruziGuestRecoveryRuntime.IdentityRevision == authorIdentityRevision
        && !ZorezOruziGuestRecoveryRuntime.BlocksWrites && CommentAuthorContext();

    private void RefreshCommentAuthor()
    {
        if (!IsAlive())
            return;
        (commentCapabilities, commentCareer, commentArtist) = (null, null, null);
        ownerCursors.Clear();
        // Outdates the checks handed out earlier; AuthorWanted below must come after it to capture
        // the new number.
        authorGeneration++;
        authorIdentityRevision = ZorezOruziGuestRecoveryRuntime.IdentityRevision;
        Comments.AwaitAuthorProfile(() => AuthorContextCurrent);
        if (ZorezOruziGuestRecoveryRuntime.BlocksWrites)
            return;
        var isWanted = AuthorWanted();
        ResolveCommentCareer(career =>
        {
            if (!isWanted())
                return;
            if (Guid.TryParse(career, out var id))
            {
                // Formatting the parsed Guid gives the career one spelling, whichever way it was
                // written.
                commentCareer = $"{id}";
                LoadIdentity(null, isWanted);
            }
            else
            {
                Comments.AuthorProfileUnavailable();
            }
        });
    }

    private Func<bool> AuthorWanted()
    {
        var own = (generation, authorGeneration);
        return () => IsAlive() && (generation, authorGeneration) == own && AuthorContextCurrent;
    }

    private void LoadIdentity(string? cursor, Func<bool> isWanted) => profiles.Me(cursor, uid, answer =>
    {
        if (!isWanted())
            return;
        // TakeArtists runs as part of the test and keeps the artist it finds in commentArtist,
        // which carries over from page to page.
        if (answer is not { Succeeded: true, Value: { identity: { } listener, artists: { } artists } identity } || !TakeArtists(artists))
        {
            Comments.AuthorProfileUnavailable();
            return;
        }
        commentCapabilities = identity.capabilities;
        blocks.OwnParticipantId = listener.participant_id;
        if (!ownsTrack && artists.Any(artist => PlatformId.IsSame(artist.artist_id, track.artist?.artist_id)))
        {
            ownsTrack = true;
            VirtualListeners.Select(TrackId, RecordingVersionId, isOwner: true);
        }
        // The choice waits for the last page, since a later one could hold a second artist of the
        // same career.
        if (string.IsNullOrEmpty(identity.next_cursor))
            ChooseAuthor();
        else if (ownerCursors.Count < MostIdentityPages && ownerCursors.Add(identity.next_cursor))
            LoadIdentity(identity.next_cursor, isWanted);
        else
            Comments.AuthorProfileUnavailable();
    });

    /// <returns>False when the career has several artists: nobody could tell who speaks.</returns>
    private bool TakeArtists(ZorezOruziProfile[] artists)
    {
        foreach (var artist in artists.Where(artist => PlatformId.IsSame(artist.career_id, commentCareer)))
        {
            if (commentArtist is not null && !PlatformId.IsSame(commentArtist.artist_id, artist.artist_id))
                return false;
            commentArtist = artist;
        }
        return true;
    }

    private void ChooseAuthor()
    {
        // A missing or hidden artist leads to the offer when a profile may be made; a visible one
        // with a malformed id ends as unavailable.
        if (commentArtist is { publicly_visible: true } && PlatformId.IsGuid(commentArtist.artist_id))
            Comments.SetAuthorProfile(commentArtist.artist_id, commentArtist.handle);
        else if (commentArtist is not { publicly_visible: true } && commentCapabilities is { create_profile: true })
            Comments.OfferProfileEnrollment(EnrollCommentProfile);
        else
            Comments.AuthorProfileUnavailable();
    }

    /// <summary>Makes the artist of the career that is played.</summary>
    private void EnrollCommentProfile()
    {
        if (!IsAlive() || !AuthorContextCurrent || !Comments.CanJoinProfile || commentCareer is null)
            return;
        // Taken before the request, as RefreshCommentAuthor may empty the fields meanwhile.
        // expected is null when the career had no artist yet, or else the id of its hidden one.
        var (career, expected, isWanted) = (commentCareer, commentArtist?.artist_id, AuthorWanted());
        Comments.BeginProfileEnrollment();
        profiles.Create(career, uid, answer =>
        {
            if (!isWanted())
                return;
            if (answer.Succeeded && ZorezOruziEnrollment.ValidResult(answer.Value, career, expected))
            {
                commentArtist = answer.Value!;
                Comments.SetAuthorProfile(commentArtist.artist_id, commentArtist.handle);
                ZorezOruziTastemakerRuntime.NoticeArtist();
            }
            else
            {
                Comments.ProfileEnrollmentFailed(answer.RetryAfterSeconds);
            }
        });
    }
}
