/*
 * Tells the backend which push subscription belongs to this device and account, and turns chat
 * pushes into events for the game. InitializePush starts the push service, hooks its events and
 * the sign-in, and asks for permission. Permission, a new subscription id and a sign-in all lead
 * to Register, which posts only when there is both an id and a signed-in user, so they may come in
 * any order. OnReceived and OnOpened let only pushes of type chat_message through.
 */
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>Lets the backend send notifications to this device, and hears of those that come.</summary>
public sealed class PushManager : SceneComponent
{
    private const string StoredId = "push_player_id";

    private bool isInitialized;
    private string? currentPlayerId;

    public static PushManager Instance => Scene.Ensure<PushManager>("PushManager");

    /// <summary>How the push service knows the game; empty where it has none.</summary>
    public static string AppId { get; set; } = "";

    /// <summary>A message came while the game runs: its conversation and who wrote it.</summary>
    public static event Action<string?, string?>? OnChatMessageNotification;

    /// <summary>The player has opened a message.</summary>
    public static event Action<ChatNotification>? OnNavigateToConversation;

    public bool HasPermission => Cloud.Push.IsAllowed;
    /// <summary>
    /// The service's own id wins; the one last kept serves while the service gives null or empty
    /// text.
    /// </summary>
    public string? PlayerId => Cloud.Push.SubscriptionId is { Length: > 0 } id ? id : currentPlayerId;

    public void InitializePush()
    {
        if (isInitialized)
            return;
        // Set before anything is started, so a second call can't hook the handlers twice.
        isInitialized = true;
        Cloud.Push.Start(AppId);
        Cloud.Push.SubscriptionChanged += OnSubscriptionChanged;
        Cloud.Push.PermissionChanged += OnPermissionChanged;
        Cloud.Push.Opened += OnOpened;
        Cloud.Push.Received += OnReceived;
        CloudAuthManager.Instance.OnUserLoggedIn += OnUserLoggedIn;
        // Not awaited, as the player may take long to answer; AskPermission catches its own
        // failures.
        _ = AskPermission();
    }

    /// <summary>Tells the backend to whom this device belongs.</summary>
    public async Task RegisterPlayerIdWithBackend(string playerId)
    {
        var device = Machine.Device;
        var answer = await Post("register", new JsonObject
        {
            ["playerId"] = playerId,
            ["platform"] = device.Platform.ToLowerInvariant(),
            ["deviceId"] = device.Id,
            ["deviceName"] = device.Name,
            ["appVersion"] = device.Version,
        });
        // ToString makes the JSON value false and the text "false" alike. After an exception the
        // answer is null, and Post has already logged that.
        if (answer?["success"]?.ToString() == "false" && answer["error"]?.ToString() is { Length: > 0 })
            Log.Warn("[PushManager] The backend has refused this device");
    }

    /// <summary>From here on nothing comes for whoever is signed in.</summary>
    public async Task DeactivatePlayerId()
    {
        // Without an answer the id is kept here, so that a later call can still name it.
        if (await Post("deactivate", new JsonObject { ["playerId"] = PlayerId, ["deviceId"] = Machine.Device.Id }) is null)
            return;
        // With the stored id gone, OnSubscriptionChanged takes even the same id as new and
        // registers it again.
        Prefs.Delete(StoredId);
        Prefs.Save();
        currentPlayerId = null;
    }

    protected override void Destroyed()
    {
        // If InitializePush never ran, there is nothing to unhook.
        if (!isInitialized)
            return;
        Cloud.Push.SubscriptionChanged -= OnSubscriptionChanged;
        Cloud.Push.PermissionChanged -= OnPermissionChanged;
        Cloud.Push.Opened -= OnOpened;
        Cloud.Push.Received -= OnReceived;
    }

    /// <summary>
    /// Turns an exception into a warning and null, so that calls nobody awaits don't fail unseen.
    /// </summary>
    private static async Task<JsonObject?> Post(string what, JsonObject body)
    {
        try
        {
            return await CloudAuthManager.Instance.PostToBase(CloudAuthManager.Address, "/notifications/devices/" + what, body);
        }
        catch (Exception failure)
        {
            Log.Warn($"[PushManager] This device can't {what}: {failure.GetType().Name}");
            return null;
        }
    }

    /// <summary>Where the player refuses now, a later yes comes as a change.</summary>
    private async Task AskPermission()
    {
        try
        {
            // Runs KeepId even where permission was given long ago, so the device is registered
            // again at each start if somebody is signed in.
            if (HasPermission || await Cloud.Push.AskPermission())
                KeepId();
        }
        catch (Exception failure)
        {
            Log.Warn("[PushManager] Nobody could be asked for notifications: " + failure.Message);
        }
    }

    private void OnSubscriptionChanged()
    {
        // An id equal to the stored one has been kept before and needs no new registration.
        if (Cloud.Push.SubscriptionId is { Length: > 0 } id && id != Prefs.Text(StoredId))
            KeepId();
    }

    private void OnPermissionChanged(bool isAllowed)
    {
        if (isAllowed)
            KeepId();
    }

    private void KeepId()
    {
        // Permission can be there before the service has an id; OnSubscriptionChanged then brings
        // the id later.
        if (PlayerId is not { } id)
            return;
        currentPlayerId = id;
        Prefs.Set(StoredId, id);
        Prefs.Save();
        Register();
    }

    private void OnUserLoggedIn(CloudUser user) => Register();

    private void Register()
    {
        if (PlayerId is { } id && CloudAuthManager.Instance.IsLoggedIn)
            _ = RegisterPlayerIdWithBackend(id);
    }

    private static void OnReceived(PushMessage message)
    {
        if (message.Text("type") == "chat_message")
            OnChatMessageNotification?.Invoke(message.Text("conversationId"), message.Text("fromUserId"));
    }

    private static void OnOpened(PushMessage message)
    {
        // Without a conversation there is nothing to open. OnReceived is less strict and passes a
        // null id on.
        if (message.Text("type") != "chat_message" || message.Text("conversationId") is not { } conversation)
            return;
        // The name falls back from fromDisplayName to the title and then to "Unknown", but only on
        // null; empty text stays. A missing or unreadable fromIsVerified counts as false.
        OnNavigateToConversation?.Invoke(new(conversation, message.Text("fromUserId"), message.Text("fromDisplayName") ?? message.Title ?? "Unknown",
            message.Text("fromUsername"), message.Text("fromAvatarUrl"), bool.TryParse(message.Text("fromIsVerified"), out var isVerified) && isVerified));
    }
}

/// <summary>A message that the player has opened, and who wrote it.</summary>
public sealed record ChatNotification(string ConversationId, string? FromUserId,
    string FromDisplayName, string? FromUsername, string? FromAvatarUrl, bool FromIsVerified);
