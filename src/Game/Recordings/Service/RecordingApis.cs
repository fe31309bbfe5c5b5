/*
 * Splits the recording service into contracts for reading and syncing, for lyrics and for changes
 * to recordings, so that a user can depend on the calls it needs; results arrive through the done
 * callback.
 */
namespace KEL;

/// <summary>Reads and registers what belongs to a song's recordings.</summary>
public interface ISongRecordingApi
{
    /// <summary>
    /// The callback may run before Get returns, so callers must have their state ready beforehand.
    /// </summary>
    void Get<T>(string path, string uid, Action<RecordingApiResult<T>> done) where T : class;
    void Sync(StudioSyncRequest body, string uid, Action<RecordingApiResult<StudioSyncResponse>> done);
}

public interface ISongStudioLyricsApi : ISongRecordingApi
{
    void PutLyrics(StudioLyricsWrite body, string uid, Action<RecordingApiResult<StudioLyricsDocument>> done);
}

public interface IRecordingChangeApi
{
    void PutRecordingChange(string path, string body, string uid, Action<RecordingApiResult<RecordingSelectionResponse>> done);
}
