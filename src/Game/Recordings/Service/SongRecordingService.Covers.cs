/*
 * Sends a cover request with the song's ids, in the query for a read and in the body otherwise,
 * and turns an answer about another song into a failure before the caller sees it.
 */
using System.Text.Json.Nodes;

namespace KEL;

public sealed partial class SongRecordingService
{
    /// <summary>Reads, writes or deletes the cover that a song has in the studio.</summary>
    public void Cover(string method, string career, int song, JsonObject? body, string uid, Action<RecordingApiResult<StudioCoverMetadata>> done)
    {
        if (method is not ("GET" or "PUT" or "DELETE"))
            throw new ArgumentException("Unsupported cover method");
        // Taken now, so the answer is checked against the environment of the request even if that
        // changes meanwhile.
        var environment = SongCreditEnvironment;
        // The ids go into a copy, so the caller's object stays as it was; without a body only the
        // ids are sent.
        var content = (JsonObject?)body?.DeepClone() ?? [];
        (content["career_id"], content["song_id"]) = (career, song);
        var isRead = method == "GET";
        Run(Request<StudioCoverMetadata>(method, "/cover" + (isRead ? SongStudioContext.Query(career, song) : ""),
            isRead ? null : content.ToJsonString(Json.Plain), null, uid, answer =>
            {
                if (answer.Succeeded && !IsAbout(answer.Value!))
                    (answer.Succeeded, answer.ErrorCode) = (false, "COVER_SCOPE_MISMATCH");
                done(answer);
            }));

        bool IsAbout(StudioCoverMetadata cover) => cover.song_id == song &&
            (string.Equals(cover.career_id, career, StringComparison.OrdinalIgnoreCase)
                || string.Equals(cover.career_id, StudioCareer(uid, environment, career), StringComparison.OrdinalIgnoreCase));
    }
}
