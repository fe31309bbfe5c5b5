namespace KEL;

/// <summary>Reads anew what the studio allows for a song and which takes it has, and makes the song known to it before.</summary>
public static partial class SongStudioRefresh
{
    /// <param name="current">Whether anybody still waits. Afterwards nothing more is sent or told.</param>
    /// <param name="done">Gets what the studio allows, and the takes when it came so far.</param>
    /// <param name="retryCareer">Gets, once, how to go on when the studio didn't know the career.</param>
    public static void Run(ISongRecordingApi api, string uid, string career, StudioSyncSong song, Func<bool> current,
        Action<RecordingApiResult<RecordingCapabilities>, RecordingApiResult<SongRecordingList>?> done, Action<Action>? retryCareer)
    {
        var query = SongStudioContext.Query(career, song.song_id);
        var hasRetried = false;
        Sync(isAgain: false);

        void Sync(bool isAgain)
        {
            if (!current())
                return;
            api.Sync(new StudioSyncRequest { career_id = career, songs = [song] }, uid, answer =>
            {
                if (!current())
                    return;
                if (IsRegistered(answer))
                {
                    Read(isAgain);
                }
                else if (!hasRetried && retryCareer is not null && answer is { Status: 404, ErrorCode: "CAREER_NOT_FOUND" })
                {
                    hasRetried = true;
                    retryCareer(() => Sync(isAgain));
                }
                else
                {
                    done(new() { Status = answer.Status, ErrorCode = answer.ErrorCode ?? "SYNC_UNCONFIRMED" }, null);
                }
            });
        }

        bool IsRegistered(RecordingApiResult<StudioSyncResponse> answer) =>
            answer is { Succeeded: true, Status: 200, Value: { registered_song_ids: { } songs } value } &&
            string.Equals(value.career_id, career, StringComparison.OrdinalIgnoreCase) && songs.Contains(song.song_id);

        void Read(bool isAgain) => api.Get<RecordingCapabilities>("/capabilities" + query, uid, studio =>
        {
            if (!current())
                return;
            if (!isAgain && IsUnknownSong(studio))
                Sync(isAgain: true);
            else if (!studio.Succeeded)
                done(studio, null);
            else
                ReadTakes(studio, isAgain);
        });

        void ReadTakes(RecordingApiResult<RecordingCapabilities> studio, bool isAgain) => api.Get<SongRecordingList>(query, uid, takes =>
        {
            if (!current())
                return;
            if (!isAgain && IsUnknownSong(takes))
                Sync(isAgain: true);
            else
                done(studio, takes);
        });
    }

    private static bool IsUnknownSong<T>(RecordingApiResult<T> answer) where T : class =>
        answer is { Succeeded: false, Status: 404, ErrorCode: "SONG_NOT_REGISTERED" };
}
