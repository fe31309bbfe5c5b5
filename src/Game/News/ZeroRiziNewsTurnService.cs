using System.Collections;
using System.Text.Json;

namespace KEL;

public sealed class ZeroRiziEventData
{
    public string? event_type { get; set; }
    public Dictionary<string, object?> event_data { get; set; } = [];
    public VedizaTurnService.TimeData time { get; set; } = new();

    /// <summary>By which a repeated event is recognised.</summary>
    public string? idempotency_key { get; set; }
}

/// <summary>The service that writes more of the magazine's stories. Nobody waits for it; without an address the magazine does with what it finds itself.</summary>
public static partial class ZeroRiziNewsTurnService
{
    private const float PatienceInSeconds = 10;
    private const int MostStories = 100;

    private sealed record EventBody(string game_id, string? event_type, Dictionary<string, object?> event_data,
        VedizaTurnService.TimeData time, int percentage_chance_event_triggered, string? idempotency_key);

    private sealed record ReadBody(string game_id, string story_id, bool is_read);

    /// <summary>The address of the magazine's service, whose path ends in "/zerorizi/".</summary>
    public static string BaseApiUrl { get; set; } = "";

    /// <summary>Somebody is there to be told.</summary>
    public static bool IsThere => BaseApiUrl != "";

    /// <param name="percentageChanceEventTriggered">From 0, never, to 100, always.</param>
    public static void FireGenerateZeroRiziEvent(ZeroRiziEventData eventData, int percentageChanceEventTriggered)
    {
        var chance = Math.Clamp(percentageChanceEventTriggered, 0, 100);
        if (!IsThere || !IsChosen(chance))
            return;
        if (string.IsNullOrWhiteSpace(Attributes.gameID))
        {
            Log.Warn("[ZeroRiziNewsTurnService] GameID is empty; skipped ZeroRizi event generation.");
            return;
        }
        Post("generate-event", new EventBody(Attributes.gameID, eventData.event_type, eventData.event_data, eventData.time, chance, eventData.idempotency_key),
            PersistResponseStories, call => Log.Error($"[ZeroRiziNewsTurnService] Generate event failed: {call.Error}. Body={call.Text}"));
    }

    public static void FireFetchLatestStories(int limit)
    {
        if (!IsThere || string.IsNullOrWhiteSpace(Attributes.gameID))
            return;
        var query = $"view-stories?game_id={Uri.EscapeDataString(Attributes.gameID)}&limit={Math.Clamp(limit, 1, MostStories)}&offset=0";
        XamlRoutineRunner.Start(Exchange("GET", query, null, PersistResponseStories,
            call => Log.Warn("[ZeroRiziNewsTurnService] Fetch stories failed: " + call.Error), Db));
    }

    /// <summary>Marks a story as read or new: in the career at once, on the service as soon as it answers.</summary>
    public static void FireMarkRead(string? storyId, bool isRead)
    {
        if (string.IsNullOrWhiteSpace(storyId) || string.IsNullOrWhiteSpace(Attributes.gameID))
            return;
        MarkLocalReadState(storyId, isRead);
        if (IsThere)
            Post("mark-read", new ReadBody(Attributes.gameID, storyId, isRead), null, call => Log.Warn("[ZeroRiziNewsTurnService] Mark read failed: " + call.Error));
    }

    /// <summary>Stories come or stay away without changing anything else in the career.</summary>
    private static bool IsChosen(int chance)
    {
        var isChosen = chance == 100;
        if (!isChosen)
            Rand.Aside(() => isChosen = Rand.Int(0, 100) < chance);
        return isChosen;
    }

    private static void Post(string path, object body, Action<ZeroRiziGenerateResponse>? answered, Action<WebCall> failed) =>
        XamlRoutineRunner.Start(Exchange("POST", path, VedizaTurnService.CompressData(JsonSerializer.Serialize(body, Json.Plain)), answered, failed, Db));

    private static IEnumerator Exchange(string method, string path, byte[]? body,
        Action<ZeroRiziGenerateResponse>? answered, Action<WebCall> failed, DataService career)
    {
        using var content = body is null ? null : new ByteArrayContent(body);
        using var call = new WebCall(method, VedizaTurnService.AppendAppVersion(BaseApiUrl + path), content) { Timeout = PatienceInSeconds };
        if (body is not null)
        {
            call.Header("Content-Type", "application/json");
            call.Header("Content-Encoding", "gzip");
            call.Header("Accept-Encoding", "gzip");
        }
        yield return Wait.For(call.Send());
        if (!call.Succeeded)
        {
            failed(call);
            yield break;
        }
        if (answered is null)
            yield break;

        // What is open may still be rolled back, and the stories with it; another career has no use for them.
        yield return career.UntilFree();
        if (Db == career && Read(call) is { } answer)
            answered(answer);
    }

    private static ZeroRiziGenerateResponse? Read(WebCall call)
    {
        try
        {
            return Json.Read<ZeroRiziGenerateResponse>(call.Text);
        }
        catch (JsonException failure)
        {
            Log.Error("[ZeroRiziNewsTurnService] The answer can't be read: " + failure.Message);
            return null;
        }
    }
}
