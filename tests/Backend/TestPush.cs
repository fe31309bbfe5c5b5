namespace KEL.Backend;

/// <summary>Notifications: the device has a number as soon as the player allows them.</summary>
public sealed class TestPush : IPush
{
    /// <summary>What the player answers when asked.</summary>
    public bool Answer { get; set; } = true;

    public bool IsAllowed { get; private set; }
    public string? SubscriptionId { get; private set; }

    public event Action? SubscriptionChanged;
    public event Action<bool>? PermissionChanged;
    public event Action<PushMessage>? Opened, Received;

    public void Start(string appId)
    {
    }

    public Task<bool> AskPermission()
    {
        if (Answer)
            Allow("device-1");
        return Task.FromResult(IsAllowed);
    }

    public void Allow(string id)
    {
        (IsAllowed, SubscriptionId) = (true, id);
        SubscriptionChanged?.Invoke();
        PermissionChanged?.Invoke(true);
    }

    /// <summary>A notification comes, and the player opens it.</summary>
    public void Send(PushMessage message)
    {
        Received?.Invoke(message);
        Opened?.Invoke(message);
    }
}
