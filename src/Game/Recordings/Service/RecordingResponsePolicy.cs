using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>What an answer to "record this song" is worth.</summary>
public static class RecordingResponsePolicy
{
    /// <summary>Only a server that says in so many words that it didn't accept the request has refused it.</summary>
    public static bool IsConfirmedRejection(long status, string? body)
    {
        if (status is not (400 or 402 or 403 or 404 or 422 or 429))
            return false;
        try
        {
            return Json.Parse(body ?? "") is JsonObject answer && answer["error"] is JsonObject error
                && error["accepted"]?.GetValueKind() == JsonValueKind.False;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>The studio makes the take that was asked for.</summary>
    public static bool IsAcknowledged(RecordingApiResult<SongRecordingTake> result, string? requestedVisibility) =>
        result is { Succeeded: true, Status: 202, Value: { IsKnownStatus: true } take } &&
        Guid.TryParse(take.recording_id, out _) && take.visibility == (requestedVisibility ?? "private");
}

public static class RecordingAudiencePolicy
{
    public static bool CanCreate(string? visibility, bool publicEnabled) => visibility == "private" || (visibility == "public" && publicEnabled);
}
