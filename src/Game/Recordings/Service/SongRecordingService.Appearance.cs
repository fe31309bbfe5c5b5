/*
 * Sends the look of the player's artist to the community. A Look captures the appearance together
 * with user, environment, career and database; QueueZorezOruziAppearance starts an upload if those
 * still hold and appearanceSync lets it begin. The upload then reports its outcome back to
 * appearanceSync.
 */
using System.Collections;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>Shows the community how the player's artist looks.</summary>
public sealed partial class SongRecordingService
{
    /// <summary>The artist's look and the career that it belongs to, as they are when a call begins.</summary>
    private sealed class Look(string uid, string environment, string career, DataService? database)
    {
        public string Uid => uid;
        public string Environment => environment;
        public string Career => career;
        public JsonObject? Appearance { get; } = CaptureZorezOruziAppearance(career, uid);

        /// <summary>
        /// Compared anew at each read. The database is compared by reference, so the same career
        /// opened as another instance no longer counts.
        /// </summary>
        public bool IsCurrent =>
            CurrentUid == uid && SongCreditEnvironment == environment && string.Equals(Attributes.gameID, career, StringComparison.OrdinalIgnoreCase) &&
            ReferenceEquals(GameManager.PlayerDataService, database);
    }

    private static JsonObject? CaptureZorezOruziAppearance(string local, string uid)
    {
        // The appearance is built from the game's present state, so it is captured just while that
        // user's career is the open one; otherwise it is null and nothing is queued.
        if (CurrentUid != uid || !PlatformId.IsSame(local, Attributes.gameID) || GameManager.PlayerDataService is not { IsOpen: true })
            return null;
        var look = SalesUploader.BuildActiveArtistAppearance(local, GameManager.bandName, "player", 1);
        return ZorezOruziAppearanceSync.Capture(JsonSerializer.SerializeToNode(look.appearance, Json.Plain) as JsonObject);
    }

    private void QueueZorezOruziAppearance(Look look, string? studio)
    {
        if (look.Appearance is not null && look.IsCurrent && appearanceSync.TryBegin(look.Uid, look.Environment, look.Career, studio, look.Appearance, out var upload))
            Run(UploadZorezOruziAppearance(upload!, look));
    }

    private IEnumerator UploadZorezOruziAppearance(ZorezOruziAppearanceSync.Upload upload, Look look)
    {
        try
        {
            // Confirmed takes three things: the call succeeded, its body says success, and the
            // Look is still current when the answer comes.
            yield return Request<AppearanceWriteResponse>("POST", "", upload.Json, null, look.Uid,
                answer => appearanceSync.Complete(upload, answer is { Succeeded: true, Value.success: true } && look.IsCurrent), AppearanceRoot);
        }
        finally
        {
            // Ends the upload even when no answer came; after an answer this is a second Complete
            // for the same upload.
            appearanceSync.Complete(upload, confirmed: false);
        }
    }
}
