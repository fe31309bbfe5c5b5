using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>
/// Sends what happens in a career to the backend, which counts it for its challenges. An event that can't be sent at once is lost;
/// one that comes twice under the same key counts once.
/// </summary>
public static partial class AnalyticsService
{
    private const int MostEvents = 100;
    private const float PatienceInSeconds = 15;

    private static readonly JsonSerializerOptions format = new(Json.Plain) { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    private sealed record AnalyticsEvent(
        string event_name, string? game_id, int game_year, int game_week, int game_day, int game_week_total, object context, string idempotency_key);

    /// <param name="idempotencyKey">Empty for an event that is new each time.</param>
    public static void Track(string eventName, object context, string? idempotencyKey = null)
    {
        if (IsHeard) _ = Send([Event(eventName, context, idempotencyKey)]);
    }

    /// <summary>Somebody is signed in, in whose name events can be told.</summary>
    private static bool IsHeard => CloudAuthManager.HasServer && Cloud.Accounts.User is not null;

    private static AnalyticsEvent Event(string name, object context, string? key) => new(
        name, Attributes.gameID, GameManager.year, GameManager.week, GameManager.day, GameManager.weekTotal, context,
        string.IsNullOrWhiteSpace(key) ? $"{name}-{Attributes.gameID}-{GameManager.weekTotal}-{Guid.NewGuid()}" : key);

    private static async Task Send(IReadOnlyList<AnalyticsEvent> events)
    {
        try
        {
            using var call = new WebCall("POST", CloudAuthManager.Address + "/events", new StringContent(JsonSerializer.Serialize(new { events }, format), Encoding.UTF8, "application/json"))
            {
                Timeout = PatienceInSeconds
            };
            call.Header("Authorization", "Bearer " + await Cloud.Accounts.Token());
            call.Header("X-App-Version", Machine.Device.Version is { Length: > 0 } version ? version : "unknown");
            await call.Send();
            if (!call.Succeeded) Log.Warn($"[AnalyticsService] {events[0].event_name} got lost: {call.Status} {call.Error}");
        }
        catch (Exception failure)
        {
            Log.Warn($"[AnalyticsService] {events[0].event_name} got lost: {failure.Message}");
        }
    }
}
