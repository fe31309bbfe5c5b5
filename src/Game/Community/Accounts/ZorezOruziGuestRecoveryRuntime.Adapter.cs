/*
 * Ties a recovery to the career, band name, database, song credit environment and uid that were
 * current when the adapter was built, and carries out the flow's steps against the cloud account
 * and the song and HTTP services. TryRecover builds one for each new context, and Attempt passes
 * its Local and Name to the flow. LocalCurrent and CurrentUid read the live state instead, so that
 * a change during an await can be noticed. Services that answer through callbacks are wrapped as
 * tasks.
 */
namespace KEL;

public static partial class ZorezOruziGuestRecoveryRuntime
{
    /// <summary>The career and account for which a recovery runs.</summary>
    private sealed class Adapter : IZorezOruziGuestRecovery
    {
        private readonly DataService database = GameManager.PlayerDataService;
        private readonly string environment = SongRecordingService.SongCreditEnvironment;

        public string Local { get; } = Attributes.gameID;
        public string Name { get; } = GameManager.bandName;
        public string? Guest { get; } = SignedCalls.CurrentUid;

        public string? CurrentUid => SignedCalls.CurrentUid;
        public bool EligibleGuest => IsGuest();

        /// <summary>
        /// Turns false as soon as one live value differs from the one taken at construction.
        /// IsSameContext then fails too, so the next TryRecover builds a new adapter instead of
        /// waiting out the old one's pause.
        /// </summary>
        public bool LocalCurrent => Attributes.gameID == Local && GameManager.bandName == Name
            && GameManager.PlayerDataService == database && SongRecordingService.SongCreditEnvironment == environment;

        public Task<RecordingApiResult<ZorezOruziRecoveryResponse>> Request(string uid, string local, string name) =>
            Call<ZorezOruziRecoveryResponse>("POST", "/recovery", new { career_id = local, artist_name = name }, uid);

        public async Task<string> Exchange(string customToken) => (await Cloud.Accounts.SignInWithToken(customToken)).Uid;

        /// <summary>
        /// The uid is compared again after the await, because the sign-in can change while the
        /// token is fetched.
        /// </summary>
        public async Task<bool> Refresh(string uid) => CurrentUid == uid && !string.IsNullOrEmpty(await Cloud.Accounts.Token(force: true)) && CurrentUid == uid;

        public void ClearCaches()
        {
            SongRecordingService.Ensure().ResetAccountCaches();
            ZorezOruziCareerStatsRuntime.ClearAccountCache();
            // CurrentUid is read at this moment, so after an exchange it names the account that
            // came back, not Guest.
            AccountSession.Instance.SetAccount(CurrentUid, true);
            ZorezOruziHttp.Ensure().ResetAccountContext();
        }

        public Task<string?> Connect(string uid, string local, string studio)
        {
            var answer = new TaskCompletionSource<string?>();
            SongRecordingService.Ensure().ReconnectRecoveredCareer(local, uid, studio, (found, isTemporary) =>
            {
                // A temporary failure becomes an exception, any other answer a result, null
                // included. The callback may come only once, as completing the task a second time
                // throws.
                if (isTemporary)
                    answer.SetException(new IOException("Studio connection unavailable."));
                else
                    answer.SetResult(found);
            });
            return answer.Task;
        }

        public Task<RecordingApiResult<ZorezOruziIdentity>> Me(string uid, string? cursor) =>
            Call<ZorezOruziIdentity>("GET", "/me?limit=20" + (string.IsNullOrEmpty(cursor) ? "" : "&cursor=" + PlatformId.Escape(cursor)), null, uid);

        private Task<RecordingApiResult<T>> Call<T>(string method, string path, object? body, string uid) where T : class
        {
            var answer = new TaskCompletionSource<RecordingApiResult<T>>();
            ZorezOruziHttp.Ensure().Json<T>(this, () => true, method, path, body, uid, answer.SetResult);
            return answer.Task;
        }
    }
}
