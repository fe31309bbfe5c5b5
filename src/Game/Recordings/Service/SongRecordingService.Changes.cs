/*
 * Sends a changed choice or visibility of a take to the studio, and after a successful publication
 * queues the artist's look for the community before the caller gets the answer.
 */
namespace KEL;

public sealed partial class SongRecordingService
{
    private sealed class Publication
    {
        public string? career_id { get; set; }
        public string? visibility { get; set; }
    }

    /// <summary>Chooses, publishes or withdraws a take. With the first published one the community also sees the artist's look.</summary>
    public void PutRecordingChange(string path, string body, string uid, Action<RecordingApiResult<RecordingSelectionResponse>> done)
    {
        // The path decides how the body is read below, so anything but these two throws before a
        // request is made.
        if (path is not ("/active" or "/publication"))
            throw new ArgumentException("Unsupported recording change");
        // Captured before sending, so a career switched meanwhile is noticed. Selecting or
        // withdrawing a take gives null.
        var look = path == "/publication" && ApiAnswer.Read<Publication>(body) is { visibility: "public", career_id: { } career }
            ? new Look(uid, SongCreditEnvironment, career, GameManager.PlayerDataService) : null;
        Run(Request<RecordingSelectionResponse>("PUT", path, body, null, uid, answer =>
        {
            if (answer.Succeeded && look is not null)
                QueueZorezOruziAppearance(look, StudioCareer(uid, look.Environment, look.Career));
            done(answer);
        }));
    }
}
