using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>Calls to the backend in the name of whoever is signed in.</summary>
public sealed partial class CloudAuthManager
{
    private const float PatienceInSeconds = 100;

    /// <summary>The backend's address, without a slash at its end; empty when the game has none.</summary>
    public static string Address { get; set; } = "";

    /// <summary>Where all clients send to.</summary>
    public string ApiUrl => Address;

    /// <summary>From here on everybody is signed in as soon as the online services have started.</summary>
    /// <param name="mainApiBase">Empty keeps the address.</param>
    public void SetApiBases(string mainApiBase)
    {
        if (!string.IsNullOrEmpty(mainApiBase))
            Address = mainApiBase.TrimEnd('/');
        if (!CanSignIn || hasBegun)
            return;
        hasBegun = true;
        Run(StartUp());
    }

    /// <summary>Posts with the token at hand.</summary>
    /// <returns>None when there is no token: then nothing was sent.</returns>
    public async Task<JsonObject?> PostToApi(string endpoint, object data)
    {
        if (string.IsNullOrEmpty(idToken))
        {
            Log.Warn("[CloudAuthManager] No token available for " + endpoint);
            return null;
        }
        return await Send("POST", Address, endpoint, data, idToken);
    }

    /// <summary>Fails when the account changes meanwhile.</summary>
    public Task<JsonObject> GetFromApi(string endpoint) => SendToBaseOnce("GET", Address, endpoint, null, AccountSession.Instance.CaptureSession());

    public Task<JsonObject> PostToBase(string baseUrl, string endpoint, object data) => SendToBaseWithAuthRetry("POST", baseUrl, endpoint, data);

    public Task<JsonObject> GetFromBase(string baseUrl, string endpoint) => SendToBaseWithAuthRetry("GET", baseUrl, endpoint, null);

    /// <summary>Tries once more with another token when the first isn't accepted.</summary>
    public async Task<JsonObject> SendToBaseWithAuthRetry(string method, string baseUrl, string endpoint, object? data)
    {
        var session = AccountSession.Instance.CaptureSession();
        try
        {
            return await SendToBaseOnce(method, baseUrl, endpoint, data, session);
        }
        catch (ApiException refusal) when (refusal.Status == 401)
        {
            Log.Warn($"[CloudAuthManager] {method} {endpoint} unauthorized; retrying once with a refreshed token.");
            return await SendToBaseOnce(method, baseUrl, endpoint, data, session);
        }
    }

    public async Task<JsonObject> SendToBaseOnce(string method, string baseUrl, string endpoint, object? data, AccountSessionStamp session)
    {
        RequireCurrentSession(session);
        var token = await RefreshIdToken();
        RequireCurrentSession(session, token);
        var answer = await Send(method, baseUrl, endpoint, data, token);
        RequireCurrentSession(session, token);
        return answer;
    }

    public static void RequireCurrentSession(AccountSessionStamp session)
    {
        if (string.IsNullOrEmpty(session.UserId) || !AccountSession.Instance.IsCurrentSession(session))
            throw new OperationCanceledException("Authentication session changed or is unavailable.");
    }

    public static void RequireCurrentSession(AccountSessionStamp session, string? token)
    {
        RequireCurrentSession(session);
        if (string.IsNullOrEmpty(token))
            throw new InvalidOperationException("Authentication token unavailable.");
    }

    /// <summary>Asks whether the backend is there. Every answer counts, whatever its status.</summary>
    public async Task<JsonObject> TestServerConnection()
    {
        using var call = new WebCall("GET", Address + "/health") { Timeout = PatienceInSeconds };
        await call.Send();
        Log.Info($"[CloudAuthManager] Server test response: {call.Status}");
        return Read(call);
    }

    private static async Task<JsonObject> Send(string method, string baseUrl, string endpoint, object? data, string? token)
    {
        using var body = Json.Body(data);
        using var call = new WebCall(method, baseUrl + endpoint, body) { Timeout = PatienceInSeconds };
        call.Header("Authorization", "Bearer " + token);
        call.Header("X-Device-ID", Machine.Device.Id);
        call.Header("X-App-Version", Machine.Device.Version);
        await call.Send();
        if (call.Succeeded)
            return Read(call);
        // The answer may repeat what a player has written: the log gets its code alone.
        var code = ApiException.ExtractCode(call.Text);
        Log.Warn($"[CloudAuthManager] {method} {endpoint} failed: {call.Status} ({(code == "" ? "no code" : code)}) {call.Error}");
        throw call.Status == 0 ? new HttpRequestException(call.Error) : new ApiException(call.Status, code, call.Text, "API error: " + call.Text);
    }

    private static JsonObject Read(WebCall call)
    {
        if (call.Status == 0)
            throw new HttpRequestException(call.Error);
        return Json.Parse(call.Text) as JsonObject ?? throw new JsonException("The backend's answer is no JSON object.");
    }
}
