using System.Collections;
using System.Text.Json;

namespace KEL;

/// <summary>One question to the server that keeps the charts of all players.</summary>
/// <param name="token">Only what concerns a player themselves needs one.</param>
internal sealed class ChartQuestion<T>(string path, string? token = null) where T : class
{
    private const float PatienceInSeconds = 30;

    /// <summary>None when it failed.</summary>
    public T? Answer { get; private set; }

    public IEnumerator Ask()
    {
        Log.Info("[OnlineCharts] GET " + path);
        using var call = new WebCall("GET", CloudAuthManager.Address + path) { Timeout = PatienceInSeconds };
        if (token is not null)
            call.Header("Authorization", "Bearer " + token);
        yield return Wait.For(call.Send());
        if (!call.Succeeded)
        {
            Log.Warn($"[OnlineCharts] {path} failed: {call.Error}");
            yield break;
        }
        try
        {
            Answer = Json.Read<T>(call.Text);
        }
        catch (JsonException failure)
        {
            Log.Error($"[OnlineCharts] {path} can't be read: {failure.Message}");
        }
    }
}
