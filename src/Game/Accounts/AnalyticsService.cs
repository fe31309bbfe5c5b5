using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>Tells the backend what happens in a career, which counts it for its challenges. What can't be sent at once is lost.</summary>
public static class AnalyticsService
{
    private const int MostInOneRequest = 100;
    private const float PatienceInSeconds = 15;

    private static readonly JsonSerializerOptions format = new(Json.Plain) { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    /// <summary>One thing that happened, in the backend's names.</summary>
    public sealed record AnalyticsEvent(string event_name, string? game_id, int game_year,
        int game_week, int game_day, int game_week_total, JsonNode? context, string idempotency_key);

    /// <summary>There is a backend that takes what is told, and a player in whose name it is told.</summary>
    public static bool IsHeard => CloudAuthManager.CanSignIn && Cloud.Accounts.User is not null;

    /// <param name="context">Whatever belongs to it; members without a value are left out.</param>
    /// <param name="idempotencyKey">Goes with a deed that counts once, however often it is told; empty when each counts.</param>
    public static void Track(string eventName, object context, string idempotencyKey)
    {
        if (IsHeard)
            Send([Event(eventName, context, idempotencyKey)]);
    }

    internal static AnalyticsEvent Event(string eventName, object context, string? idempotencyKey)
    {
        var game = Attributes.gameID;
        var key = string.IsNullOrWhiteSpace(idempotencyKey) ? $"{eventName}-{game}-{GameManager.weekTotal}-{Guid.NewGuid()}" : idempotencyKey;
        return new(eventName, game == "" ? null : game, GameManager.year, GameManager.week,
            GameManager.day, GameManager.weekTotal, JsonSerializer.SerializeToNode(context, format), key);
    }

    internal static void Send(IReadOnlyList<AnalyticsEvent> events)
    {
        foreach (var part in events.Chunk(MostInOneRequest))
            _ = SendNow(part);
    }

    private static async Task SendNow(AnalyticsEvent[] events)
    {
        string? token;
        try
        {
            token = await Cloud.Accounts.Token();
        }
        catch (CloudException failure)
        {
            Log.Info($"[AnalyticsService] {events.Length} events are lost: {failure.Message}");
            return;
        }
        using var body = Json.Body(new { events }, format);
        using var call = new WebCall("POST", CloudAuthManager.Address + "/events", body) { Timeout = PatienceInSeconds };
        call.Header("Authorization", "Bearer " + token);
        call.Header("X-App-Version", Machine.Device.Version);
        await call.Send();
        if (!call.Succeeded)
            Log.Info($"[AnalyticsService] /events failed: {call.Status} {call.Error}");
    }
}
