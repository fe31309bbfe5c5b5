/*
 * Has posts written about events, the player's doings and the week, either by LocalFeed when the
 * service has no address or by a request to it. The public methods run their work through Aside,
 * which does nothing without a career. Send then starts Exchange as a routine, so the caller goes
 * on at once; when the answer comes and the database is free, Keep reads it and inserts the posts.
 * Apart from the request's own errors, which are logged, the outcome of a request isn't reported
 * back to the caller.
 */
using System.Collections;
using System.Text.Json;

namespace KEL;

/// <summary>What the service is told, and the posts that come back. Nobody waits for them, and nobody fails with them.</summary>
public sealed partial class VedizaTurnService
{
    private const float PatienceInSeconds = 10, PauseAfterTurn = 1;

    /// <summary>
    /// Path is appended to the base address. IsNews decides whether the answer raises the unread
    /// count, which the player's own posts don't do. Pause is how many seconds the posts are held
    /// back after the answer.
    /// </summary>
    private readonly record struct Endpoint(string Path, string Failed, string Succeeded, bool IsNews = true, float Pause = 0);

    private static readonly Endpoint turn = new("generate-for-turn",
        "❌ Error posting to generate-for-turn: ", "✅ Vediza posts generated: ", Pause: PauseAfterTurn);
    private static readonly Endpoint happening = new("generate-event", "❌ Error posting to generate-event: ", "✅ Vediza event generated: ");
    private static readonly Endpoint ofPlayer = new("generate-player-post",
        "❌ Error posting to generate-player-post: ", "✅ Player post generated: ", IsNews: false);

    /// <summary>
    /// In these three payloads the members' names become the names in the JSON, so renaming one
    /// changes what the service receives. A member declared as object is written as what it really
    /// holds.
    /// </summary>
    private sealed record TurnPayload(string game_id, PlayerIdentity player, object world_state, object player_state);

    private sealed record EventPayload(string game_id, string? event_type, PlayerIdentity player, string world_state, string? player_state,
        Dictionary<string, object?> event_data, TimeData time, int percentage_chance_event_triggered);

    private sealed record PlayerPostPayload(string game_id, string? event_type, PlayerIdentity player, string? player_state,
        Dictionary<string, object?> event_data, string world_state, TimeData time);

    /// <summary>The world is built and measured without anybody's career: then there is no feed either.</summary>
    private static bool IsAnybodyThere => GameManager.bandName != "";

    /// <summary>Others post about something that has happened, by chance.</summary>
    /// <param name="PercentageChanceEventTriggered">From 0, never, to 100, always.</param>
    public static void FireGenerateVedizaEvent(VedizaEventData eventData, int PercentageChanceEventTriggered) => Aside(() =>
    {
        // The draw is from 0 to 99. At 0 each draw is high enough to stop here, at 100 none is,
        // and at 25 the draws 0 to 24 go on, which is a quarter of them.
        if (Rand.Int(0, 100) >= PercentageChanceEventTriggered)
        {
            Log.Info($"❌ Event not triggered, PercentageChanceEventTriggered: {PercentageChanceEventTriggered}");
            return;
        }
        if (IsLocal)
        {
            LocalFeed.WriteAbout(eventData);
        }
        else if (State() is { } state)
        {
            Send(happening, new EventPayload(Attributes.gameID, eventData.event_type, PlayerIdentity.Current, state.state_json, state.player_state_json,
                eventData.event_data, eventData.time, PercentageChanceEventTriggered));
        }
    });

    /// <summary>The player posts about something.</summary>
    public static void FireGeneratePlayerPost(VedizaEventData eventData) => Aside(() =>
    {
        if (IsLocal)
        {
            LocalFeed.WriteAsPlayer(eventData);
        }
        else if (State() is { } state)
        {
            Send(ofPlayer, new PlayerPostPayload(Attributes.gameID, eventData.event_type, PlayerIdentity.Current, state.player_state_json,
                eventData.event_data, state.state_json, eventData.time));
        }
    });

    /// <summary>Others post about what the week has brought.</summary>
    public void PostGenerateVedizaTurn(string? gameId, object? worldStateObject, object? playerStateObject) => Aside(() =>
    {
        // The local feed uses none of the arguments, so they are checked only when there is a
        // request to send.
        if (IsLocal)
            LocalFeed.WriteWeek();
        else if (string.IsNullOrEmpty(gameId) || worldStateObject is null || playerStateObject is null)
            Log.Error("❌ Invalid Vediza data");
        else
            Send(turn, new TurnPayload(gameId, PlayerIdentity.Current, worldStateObject, playerStateObject));
    });

    /// <summary>Asks again with what was kept last.</summary>
    public void PostGenerateVedizaTurn()
    {
        // Both states are JSON text already. They are therefore sent as strings inside the payload
        // and not as nested objects, just as the events send them.
        if (WorldStateSaver.Current is { } state)
            PostGenerateVedizaTurn(Attributes.gameID, state.state_json, state.player_state_json);
        else
            Log.Error("🔴 No world state data found");
    }

    /// <summary>Posts come or stay away without changing anything else in the career.</summary>
    private static void Aside(Action work)
    {
        if (!IsAnybodyThere)
            return;
        // Random draws made by the work, such as the one for an event's chance, happen inside
        // Rand.Aside and one transaction. A request is only started in there; its answer is kept
        // later, in a transaction of its own.
        Loop.Call(() => Db.InTransaction(() => Rand.Aside(work)), "[Vediza] Nobody could post about it");
    }

    private static WorldState? State()
    {
        var state = WorldStateSaver.Current;
        if (state is null)
            Log.Error("❌ No world state data found");
        return state;
    }

    /// <summary>
    /// The body is serialized and the database picked now, before any waiting. What changes in the
    /// game afterwards doesn't reach the request, and Exchange can tell later whether the same
    /// career is still open.
    /// </summary>
    private static void Send(Endpoint endpoint, object body) => XamlRoutineRunner.Start(Exchange(endpoint, JsonSerializer.Serialize(body, Json.Plain), Db));

    private static IEnumerator Exchange(Endpoint endpoint, string body, DataService career)
    {
        // The bytes are gzip, so the Content-Encoding header below must stay in step with
        // CompressData. Both using declarations last across the yields, until the routine ends.
        using var content = new ByteArrayContent(CompressData(body));
        using var call = new WebCall("POST", AppendAppVersion(Instance.baseUrl + endpoint.Path), content) { Timeout = PatienceInSeconds };
        call.Header("Content-Type", "application/json");
        call.Header("Content-Encoding", "gzip");
        call.Header("Accept-Encoding", "gzip");
        yield return Wait.For(call.Send());
        // A failed call is only logged: it isn't tried again, and the posts of that request don't
        // come.
        if (!call.Succeeded)
        {
            Log.Error(endpoint.Failed + call.Error);
            yield break;
        }
        Log.Info(endpoint.Succeeded + call.Text);
        if (endpoint.Pause > 0)
            yield return Wait.Seconds(endpoint.Pause);

        // What is open may still be rolled back, and the posts with it; another career has no use for them.
        yield return career.UntilFree();
        if (Db == career)
            Keep(call.Text, endpoint.IsNews);
    }

    private static void Keep(string answer, bool isNews)
    {
        VedizaResponse? response;
        try
        {
            response = Json.Read<VedizaResponse>(answer);
        }
        catch (JsonException failure)
        {
            Log.Error("[Vediza] The answer can't be read: " + failure.Message);
            return;
        }
        // An answer that is null or has no posts counts as an empty list: nothing is inserted and
        // the unread count stays as it is.
        var posts = response?.posts ?? [];
        // One transaction holds the whole answer. InsertSyncedVedizaEvent catches database errors
        // for each post, so one bad row doesn't roll back its neighbours.
        Db.InTransaction(() => posts.ForEach(InsertSyncedVedizaEvent));
        if (isNews)
            VedizaMessages.newMessages += posts.Count;
    }
}
