using System.Text.Json;

namespace KEL;

/// <summary>Takes the messages of an application that shows the game inside itself. On its own the game has no such host.</summary>
public static class HostBridge
{
    private const string Tag = "[HostBridge] ";

    private static readonly Dictionary<string, Action<string>> handlers = [];

    static HostBridge()
    {
        On<AnimationPayload>("PlayAnimation", message =>
        {
            Log.Info(">> PlayAnimation: " + message.animationName);
            HostEventSender.Send("AnimationComplete", new AnimationAnswer(message.animationName), message.callbackId);
        });
        On<SaveDirectoryPayload>("SetSaveDirectory", message => Log.Info("Set ExternalSaveBasePath: " + message.basePath));
        // The host keeps money of its own; the band's stays as it is.
        On<AddToMoneyPayload>("AddToMoney", message =>
        {
            Log.Info($">> AddToMoney received: {message.value}");
            HostEventSender.Send("MoneyUpdated", new MoneyUpdatePayload(message.value), message.callbackId);
        });
        On<HostMessage>("RequestK", message =>
        {
            Log.Info(">> RequestK received");
            KSender.TrySendEncryptedKeyToHost(GameManager.GetData("PlayerData"), message.callbackId);
        });
        On<HostMessage>("LockDb", _ =>
        {
            Log.Info(">> LockDb received");
            Show.OnHostScreenClosed();
        });
        On<HostMessage>("ReloadDb", _ =>
        {
            Log.Info(">> ReloadDb received");
            GameManager.Reload();
        });
    }

    /// <summary>Set by whoever shows the game inside another application.</summary>
    public static IHostTransport? Transport
    {
        get;
        set
        {
            field = value;
            if (value is not null)
                Scene.Ensure<GameStateSync>("HostBridge");
        }
    }

    /// <summary>Comes from the host, on the game's own thread. Nothing that it holds can stop the game.</summary>
    public static void HandleMessage(string json)
    {
        try
        {
            var type = Read<HostMessage>(json)?.type;
            if (string.IsNullOrEmpty(type))
                Log.Warn(Tag + "Invalid message.");
            else if (!handlers.TryGetValue(type, out var handle))
                Log.Warn($"{Tag}No handler found for message type: {type}");
            else
                handle(json);
        }
        catch (Exception failure)
        {
            Log.Error($"{Tag}Error handling message: {failure.Message}");
        }
    }

    private static void On<T>(string type, Action<T> handle) where T : HostMessage => handlers[type] = json => handle(Read<T>(json)!);

    private static T? Read<T>(string json) => JsonSerializer.Deserialize<T>(json, Json.Records);
}
