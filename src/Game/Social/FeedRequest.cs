using System.Collections;
using System.Text;
using System.Text.Json;

namespace KEL;

/// <summary>A screen asks whoever keeps the feed: the service or, where there is none, the game itself. It never fails with an exception.</summary>
/// <param name="path">Below the service's address, with its query.</param>
/// <param name="body">Sent as JSON.</param>
public sealed class FeedRequest(string method, string path, object? body = null)
{
    /// <summary>Seconds; 0 for as long as it takes.</summary>
    public float Timeout { get; init; }

    public bool Succeeded { get; private set; }
    public int Status { get; private set; }
    public string Error { get; private set; } = "";
    public string Text { get; private set; } = "";

    public IEnumerator Send()
    {
        if (VedizaTurnService.IsLocal)
        {
            (Status, Text) = LocalFeed.Answer(method, path, JsonSerializer.SerializeToNode(body, Json.Plain));
            Succeeded = Status < 400;
            Error = Succeeded ? "" : $"HTTP/1.1 {Status}";
            yield break;
        }
        using var content = body is null ? null : new StringContent(JsonSerializer.Serialize(body, Json.Plain), Encoding.UTF8);
        using var call = new WebCall(method, VedizaTurnService.Instance.BaseUrl + path, content) { Timeout = Timeout };
        call.Header("Content-Type", "application/json");
        yield return Wait.For(call.Send());
        (Succeeded, Status, Error, Text) = (call.Succeeded, call.Status, call.Error, call.Text);
    }

    /// <summary>The answer as a record; none when it can't be read as one.</summary>
    public T? Read<T>() where T : class
    {
        try
        {
            return Json.Read<T>(Text);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
