/*
 * Keeps track of the profile under which the player comments, and of the offer to create one.
 * AwaitAuthorProfile starts the check, which ends in SetAuthorProfile, AuthorProfileUnavailable or
 * OfferProfileEnrollment. After an offer, JoinProfile runs the stored action, while
 * BeginProfileEnrollment and ProfileEnrollmentFailed mark how the attempt goes. SetAuthor writes
 * the four flags together, so they can't contradict each other.
 */
namespace KEL;

/// <summary>As whom the player comments. The page finds out, and offers a profile where there is none.</summary>
public sealed partial class ZorezOruziCommentsViewModel
{
    private const string UnknownAuthor = "Your comment profile could not be checked. Reopen this song to try again.";

    /// <summary>
    /// True from the start: unless AwaitAuthorProfile is called, the listener profile counts as
    /// ready.
    /// </summary>
    private bool authorReady = true;
    private bool authorFailed, needsProfile, joiningProfile;
    private string? authorProfileId, authorHandle;
    private Action? joinProfile;

    /// <summary>Whether what was found still holds.</summary>
    private Func<bool> authorContextCurrent = () => true;

    /// <summary>
    /// A saved request comes first because it carries its own author, whatever profile has been
    /// found since.
    /// </summary>
    public string PostingAsLabel =>
        HasPending && pending!.author_profile_id is not null ? "Posting with the artist profile in your saved request"
        : needsProfile ? "Create a ZorezOruzi profile to join the conversation. No song required."
        : !authorReady ? "Checking your comment profile…"
        : string.IsNullOrEmpty(authorHandle) ? "Posting as your listener profile" : "Posting as @" + authorHandle;

    public bool ShowJoinProfile => needsProfile && !HasPending;
    public bool CanJoinProfile => Alive && ShowJoinProfile && !joiningProfile && MayAsk && MayWrite;
    public string JoinProfileLabel => joiningProfile ? "Creating profile…" : "Create profile to comment";

    /// <summary>
    /// The context is asked again on every read, so permission ends as soon as it no longer holds.
    /// </summary>
    private bool MayWrite => !ZorezOruziGuestRecoveryRuntime.BlocksWrites && authorContextCurrent();

    /// <summary>Nothing is posted until it is known as whom.</summary>
    public void AwaitAuthorProfile(Func<bool> contextCurrent)
    {
        (authorContextCurrent, authorProfileId, authorHandle) = (contextCurrent, null, null);
        SetAuthor();
    }

    /// <param name="id">None for the listener's own profile.</param>
    public void SetAuthorProfile(string? id, string? handle)
    {
        if (!Alive)
            return;
        // The id is rewritten in the standard form, so 32 digits without hyphens come out
        // hyphenated. An id that can't be parsed is ignored and leaves the state as it was.
        var profile = Guid.Empty;
        if (id is not null && !Guid.TryParse(id, out profile))
            return;
        (authorProfileId, authorHandle) = (id is null ? null : $"{profile}", handle);
        // What is said of a comment that waits, or of a thread that is closed, still holds.
        if (IsAvailable && !HasPending && !storageFault)
            Say("");
        SetAuthor(isReady: true);
    }

    public void AuthorProfileUnavailable()
    {
        Say(UnknownAuthor);
        SetAuthor(isFailed: true);
    }

    public void OfferProfileEnrollment(Action join)
    {
        joinProfile = join;
        SetAuthor(isMissing: true);
    }

    public void BeginProfileEnrollment()
    {
        // Blocks a second attempt through CanJoinProfile until SetAuthor or
        // ProfileEnrollmentFailed clears it.
        joiningProfile = true;
        Changed();
    }

    public void ProfileEnrollmentFailed(double retryAfter)
    {
        joiningProfile = false;
        // needsProfile stays set, so the offer remains, but CanJoinProfile is false until this
        // wait is over.
        Wait(retryAfter);
        Say("Couldn’t confirm your profile. Try again or refresh this song. Your comment draft is still here.");
        Changed();
    }

    private void JoinProfile()
    {
        if (CanJoinProfile)
            joinProfile?.Invoke();
    }

    /// <summary>
    /// Whatever the caller doesn't name becomes false. With no argument at all the state is "still
    /// checking", and every call ends a running enrollment.
    /// </summary>
    private void SetAuthor(bool isReady = false, bool isMissing = false, bool isFailed = false)
    {
        (authorReady, needsProfile, authorFailed, joiningProfile) = (isReady, isMissing, isFailed, false);
        Changed();
    }
}
