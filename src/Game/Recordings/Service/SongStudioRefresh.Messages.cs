/*
 * Turns error codes into the sentences that the player reads. Message looks a code up in one
 * table, and a missing or unknown code gets a general sentence. The codes come from the backend as
 * well as from the game, which sets SYNC_UNCONFIRMED and LYRICS_VERSION_CONFLICT itself.
 * SongRecordingTake shows the text as the status of a failed take.
 */
namespace KEL;

public static partial class SongStudioRefresh
{
    /// <summary>
    /// Shared by four codes, so it names all that may need a change instead of one cause.
    /// </summary>
    private const string CheckInput = "Check your lyrics, sound direction and song length. Your saved song is unchanged.";
    /// <summary>
    /// Promises that no audio was made, so only codes for which that holds may use it.
    /// </summary>
    private const string NoLyrics = "Lyrics could not be prepared. No audio was created; refresh your credit balance.";
    private const string NotShared = "Public sharing is unavailable. Choose Only me before starting a new recording.";
    private const string LyricsOff = "Automatic lyric preparation is currently unavailable. Existing saved lyrics can still be used.";
    private const string NoTheme = "Add your song's actual theme and topic before preparing lyrics.";
    private const string LyricsLater = "Lyric preparation is temporarily unavailable. Your song is safe.";
    /// <summary>
    /// Also read when a sync succeeded but named another career or left the song out.
    /// </summary>
    private const string NotConnected = "Your song could not be connected to the studio. Please refresh to try again.";

    /// <summary>
    /// Codes must match exactly, capitals included: "invalid_input" would get the general sentence.
    /// A code entered twice raises no error here; the later text replaces the earlier one.
    /// CONTEXT_CHANGED has no entry and so gets the general sentence too.
    /// </summary>
    private static readonly Dictionary<string, string> messages = new()
    {
        ["QUOTA_EXCEEDED"] = "Your recording limit has been reached. Wait for active recordings to finish or try again later.",
        ["PROVIDER_DIRECTION_LIMIT"] = CheckInput,
        ["PROVIDER_LYRICS_LIMIT"] = CheckInput,
        ["INVALID_DURATION"] = CheckInput,
        ["INVALID_INPUT"] = CheckInput,
        ["LYRICS_EMPTY_OUTPUT"] = NoLyrics,
        ["LYRICS_PROVIDER_REJECTED"] = NoLyrics,
        ["LYRICS_SUBMISSION_UNCERTAIN"] = "Checking lyric preparation. Keep this recording; do not start another recording.",
        ["AUDIENCE_UNSUPPORTED"] = NotShared,
        ["INVALID_VISIBILITY"] = NotShared,
        ["UNAUTHORIZED"] = "Please sign in again, then refresh the studio.",
        ["LYRICS_AUTHORIZATION_REQUIRED"] = LyricsOff,
        ["MISSING_LYRICS_DISABLED"] = LyricsOff,
        ["LYRICS_VERSION_CONFLICT"] = "Your lyrics are saved locally, but the studio has a different version. Review the versions under Your recordings.",
        ["LYRICS_QUOTA_EXCEEDED"] = "The lyric preparation limit has been reached. Please try again later.",
        ["GENERATION_DISABLED"] = "Audio generation is currently unavailable. Your song and lyrics are safe.",
        ["LYRICS_PREPARATION_IN_PROGRESS"] = "This song already has a lyric preparation in progress. Refresh to check the existing recording.",
        ["INSUFFICIENT_RECORDING_CREDITS"] = "You need more Song Credits. Refresh your balance or get more credits.",
        ["LYRICS_METADATA_REQUIRED"] = NoTheme,
        ["INVALID_LYRICS_METADATA"] = NoTheme,
        ["LYRICS_SERVICE_UNAVAILABLE"] = LyricsLater,
        ["LYRICS_BUDGET_UNAVAILABLE"] = LyricsLater,
        ["SYNC_UNCONFIRMED"] = NotConnected,
        ["SONG_NOT_REGISTERED"] = NotConnected,
        ["ACCOUNT_NOT_ALLOWLISTED"] = "Your account does not have audio generation access yet.",
        ["LYRICS_REQUIRED"] = "Add saved lyrics or use the supported missing-lyrics preparation.",
        ["CAREER_NOT_FOUND"] = "Couldn’t connect this career to the studio. Refresh to try again.",
    };

    /// <summary>What the player reads when the studio refuses or can't go on.</summary>
    public static string Message(string? code) =>
        messages.GetValueOrDefault(code ?? "", "Audio recordings aren't available right now. Your song and lyrics are safe.");
}
