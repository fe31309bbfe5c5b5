using System.Text.Json;

namespace KEL;

/// <summary>Tells the host application something; without one nobody listens.</summary>
public static class HostEventSender
{
    private const string Tag = "[HostEventSender] ";

    /// <param name="callbackId">That of the question which this answers.</param>
    public static void Send(string type, object? payload = null, string? callbackId = null)
    {
        if (HostBridge.Transport is not { } host)
            return;
        var value = payload is null ? "null" : Text(payload);
        var message = $$"""{"type":{{Text(type)}},"callbackId":{{Text(callbackId ?? "")}},"{{(value[0] == '{' ? "payload" : "value")}}":{{value}}}""";
        // A key is nobody else's business.
        Log.Info($"{Tag}Sending: {(payload is EncryptedKeyPayload ? type : message)}");
        host.sendMessageToMobileApp(message);
    }

    private static string Text(object value) => JsonSerializer.Serialize(value, Json.Records);
}
