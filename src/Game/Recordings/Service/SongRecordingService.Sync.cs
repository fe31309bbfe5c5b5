/*
 * Maps local careers to the backend's ids and registers songs under them. Sync runs
 * ConnectAndSync, which connects a career once, keeps the id in studioCareers and then posts the
 * songs; later requests find the id there. ReconnectRecoveredCareer fills the same entry without
 * registering songs. Since the account, environment or career can change during each wait, they
 * are noted first and compared before a result is used. When guest recovery is needed, the caller
 * gets a 503 and has to ask again.
 */
using System.Collections;
using System.Text.Json;

namespace KEL;

/// <summary>Connects the careers that are played here with those that the backend keeps, and registers their songs there.</summary>
public sealed partial class SongRecordingService
{
    private const string ContextChanged = "CONTEXT_CHANGED";

    public void Sync(StudioSyncRequest body, string uid, Action<RecordingApiResult<StudioSyncResponse>> done) => Run(ConnectAndSync(body, uid, done));

    /// <summary>Registers all songs of the career.</summary>
    /// <returns>Fails unless every one is registered and the same career is still open.</returns>
    public Task<bool> SyncCurrentCareer(string uid)
    {
        // Ends with true or with an InvalidOperationException, never with false, so whoever awaits
        // it must expect the exception.
        var finished = new TaskCompletionSource<bool>();
        var (career, database) = (Attributes.gameID, GameManager.PlayerDataService);
        // The career must have a GUID for an id and its database must be open; otherwise nothing
        // is sent.
        if (!Guid.TryParse(career, out _) || database is not { IsOpen: true })
        {
            Fail();
            return finished.Task;
        }
        var songs = database.Query<StudioSyncSong>("SELECT SongID AS song_id, Song AS title FROM Songs WHERE Band = ? AND Player = 1",
            GameManager.bandName).ToArray();
        Sync(new StudioSyncRequest { career_id = career, songs = songs }, uid, answer =>
        {
            var isSame = CurrentUid == uid && Attributes.gameID == career && ReferenceEquals(GameManager.PlayerDataService, database);
            // Each song sent must be among the registered ids; further ids do no harm. A career
            // without songs passes once the list is there, even an empty one.
            if (isSame && answer is { Succeeded: true, Value.registered_song_ids: { } registered } && songs.All(song => registered.Contains(song.song_id)))
                finished.SetResult(true);
            else
                Fail();
        });
        return finished.Task;

        void Fail() => finished.SetException(new InvalidOperationException("Career sync unavailable."));
    }

    /// <summary>Connects a career again after its first account was given back.</summary>
    /// <param name="expected">The backend's id of the career.</param>
    /// <param name="done">Gets that id, or none and whether it is worth trying again.</param>
    public void ReconnectRecoveredCareer(string local, string uid, string expected, Action<string?, bool> done)
    {
        var (environment, database) = (SongCreditEnvironment, GameManager.PlayerDataService);
        // Calls Connect directly, so the check of BlocksWrites in ConnectAndSync doesn't hold it
        // up.
        Run(Connect(local, uid, answer =>
        {
            var isSame = CurrentUid == uid && SongCreditEnvironment == environment
                && Attributes.gameID == local && ReferenceEquals(GameManager.PlayerDataService, database);
            // Another id than the expected one would tie the local career to the wrong one at the
            // backend, so it is dropped and nothing is stored.
            var studio = isSame && answer.Succeeded && PlatformId.IsSame(StudioId(answer), expected) ? StudioId(answer) : null;
            if (studio is not null)
                studioCareers[CareerKey(uid, environment, local)] = studio;
            // Too many requests (429) counts as worth another try, like an uncertain end. A
            // definite answer with the wrong id doesn't.
            done(studio, answer.Uncertain || ApiAnswer.IsUncertain(answer.Status) || answer.Status == 429);
        }));
    }

    private IEnumerator ConnectAndSync(StudioSyncRequest body, string uid, Action<RecordingApiResult<StudioSyncResponse>> done)
    {
        if (ZorezOruziGuestRecoveryRuntime.BlocksWrites)
        {
            yield return Recover(done);
            yield break;
        }
        // The backend must have heard of a new career before it can connect it.
        yield return Wait.Until(() => !GameManager.IsBandSyncInProgress);
        var look = new Look(uid, SongCreditEnvironment, body.career_id!, GameManager.PlayerDataService);
        var key = CareerKey(uid, look.Environment, look.Career);
        // The key holds account, environment and career, so a change of any of them connects anew.
        // ResetAccountCaches empties the entries.
        if (!studioCareers.ContainsKey(key))
        {
            RecordingApiResult<StudioCareerConnection> connection = new();
            yield return Connect(look.Career, uid, answer => connection = answer);
            // The answer belongs to an account or environment that no longer holds, so it is
            // neither stored nor taken as a reason for recovery.
            if (CurrentUid != uid || SongCreditEnvironment != look.Environment)
            {
                done(new() { ErrorCode = ContextChanged });
                yield break;
            }
            // A success without a GUID isn't stored. It ends in the last branch, as
            // CAREER_NOT_FOUND if it brought no code of its own.
            if (connection.Succeeded && Guid.TryParse(StudioId(connection), out _))
            {
                studioCareers[key] = StudioId(connection)!;
            }
            else if (look.IsCurrent && BelongsToAnother(connection))
            {
                yield return Recover(done);
                yield break;
            }
            else
            {
                done(new() { Status = connection.Status, ErrorCode = connection.ErrorCode ?? "CAREER_NOT_FOUND" });
                yield break;
            }
        }
        var studio = studioCareers[key];
        // A new request is written so that the caller's body keeps its local id.
        var text = JsonSerializer.Serialize(new StudioSyncRequest { career_id = studio, songs = body.songs }, Json.Plain);
        yield return Request<StudioSyncResponse>("POST", "/sync", text, null, uid, answer =>
        {
            if (answer is { Succeeded: true, Value: { } value })
            {
                // The backend has to name the career that was sent; otherwise the songs may be
                // registered elsewhere, and the success is turned into SYNC_UNCONFIRMED.
                if (string.Equals(value.career_id, studio, StringComparison.OrdinalIgnoreCase))
                {
                    // Callers know only the local id, and SongStudioRefresh compares it with the
                    // career it asked for.
                    value.career_id = look.Career;
                    QueueZorezOruziAppearance(look, studio);
                }
                else
                {
                    (answer.Succeeded, answer.ErrorCode) = (false, "SYNC_UNCONFIRMED");
                }
            }
            done(answer);
        });
    }

    private IEnumerator Connect(string local, string uid, Action<RecordingApiResult<StudioCareerConnection>> done) =>
        Request("POST", "/connect", JsonSerializer.Serialize(new { career_id = local, name = GameManager.bandName }, Json.Plain), null, uid, done);

    /// <summary>
    /// The separate field wins; career_id serves when it is missing. Without a value there is no
    /// id.
    /// </summary>
    private static string? StudioId(RecordingApiResult<StudioCareerConnection> connection) => connection.Value?.studio_career_id ?? connection.Value?.career_id;

    /// <summary>The career was begun under an account that is no longer signed in here.</summary>
    private static bool BelongsToAnother(RecordingApiResult<StudioCareerConnection> connection) =>
        !connection.Succeeded && connection is { Status: 403 or 409 } or { Status: 404, ErrorCode: "CAREER_NOT_FOUND" };

    /// <summary>Gives the career's first account back. Whoever asked has to ask again afterwards.</summary>
    private static IEnumerator Recover(Action<RecordingApiResult<StudioSyncResponse>> done)
    {
        yield return Wait.For(ZorezOruziGuestRecoveryRuntime.TryRecover());
        // Reported however the recovery ended, since the songs weren't sent in either case.
        done(new() { Status = 503, Uncertain = true, ErrorCode = ContextChanged, RetryAfterSeconds = ZorezOruziGuestRecoveryRuntime.RetryAfterSeconds });
    }
}
