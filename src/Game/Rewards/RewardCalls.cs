using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>Requests about challenges and rewards, in the name of whoever is signed in.</summary>
internal static class RewardCalls
{
    /// <summary>The code when nobody is signed in: nothing was sent.</summary>
    public const string SignedOut = "AUTH_REQUIRED";

    /// <summary>The code of an answer that came, and can't be read.</summary>
    public const string Unreadable = "PARSE_ERROR";

    private const float PatienceInSeconds = 15;

    private static readonly JsonSerializerOptions format = new(Json.Records) { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    /// <summary>The running career as the backend knows it; none when there is none.</summary>
    public static string? GameId => Attributes.gameID is { Length: > 0 } id ? id : null;

    public static string Platform => Machine.Device.Platform.ToLowerInvariant() switch { "iphoneplayer" => "ios", var name => name };

    /// <param name="isGuarded">The answer belongs to the account alone that asked.</param>
    /// <returns>None when the account has changed meanwhile.</returns>
    public static async Task<RewardAnswer<T>?> Send<T>(string method, string path, object? body, bool isGuarded, string unreadable) where T : new()
    {
        await CloudAuthManager.Instance.EnsureSignedIn();
        var session = AccountSession.Instance.CaptureSession();
        var token = await Token();
        if (isGuarded && !AccountSession.Instance.IsCurrentSession(session))
            return null;
        if (string.IsNullOrEmpty(token))
            return new(SignedOut, "Not authenticated");

        using var content = Json.Body(body, format);
        using var call = new WebCall(method, CloudAuthManager.Instance.ApiUrl + path, content) { Timeout = PatienceInSeconds };
        call.Header("Authorization", "Bearer " + token);
        call.Header("X-Device-ID", Machine.Device.Id);
        call.Header("X-App-Version", Machine.Device.Version);
        await call.Send();
        if (isGuarded && !AccountSession.Instance.IsCurrentSession(session))
            return null;
        if (!call.Succeeded)
        {
            var refusal = Refusal(call);
            Log.Warn($"[Rewards] {method} {path} failed: {call.Status} {refusal.Code}");
            return new(refusal.Code, refusal.Message);
        }
        try
        {
            return new(string.IsNullOrWhiteSpace(call.Text) ? new T() : Json.Read<T>(call.Text, format) ?? new T());
        }
        catch (JsonException failure)
        {
            Log.Warn($"[Rewards] The answer to {method} {path} can't be read: {failure.Message}");
            return new(Unreadable, unreadable);
        }
    }

    private static async Task<string?> Token()
    {
        try
        {
            return await Cloud.Accounts.Token();
        }
        catch (CloudException failure)
        {
            Log.Warn("[Rewards] Token error: " + failure.Message);
            return null;
        }
    }

    /// <summary>Backends tell why they refuse in several forms.</summary>
    private static (string Code, string Message) Refusal(WebCall call)
    {
        var body = Parse(call.Text);
        var error = body?["error"];
        var code = ((error as JsonObject ?? body)?["code"])?.ToString() ?? "";
        var message = error is JsonObject told ? told["message"]?.ToString() ?? $"Error ({code})" : (error ?? body?["message"])?.ToString();
        return (code, message ?? $"Request failed ({call.Status})");
    }

    private static JsonObject? Parse(string text)
    {
        try
        {
            return Json.Parse(text) as JsonObject;
        }
        catch (JsonException)
        {
            return null;  // an error page, or nothing at all
        }
    }
}

/// <summary>What came back: a value, or a code and a text for the player.</summary>
internal sealed record RewardAnswer<T>(T? Value, string Code = "", string Message = "")
{
    public RewardAnswer(string code, string message) : this(default, code, message) { }
}
