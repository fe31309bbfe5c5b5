namespace KEL;

/// <summary>The account at one moment. Whoever asks the backend keeps one, and drops the answer when it is no longer current.</summary>
public sealed record AccountSessionStamp(string? UserId, long Generation);

/// <summary>Tells whether an answer still belongs to whoever is signed in.</summary>
public sealed class AccountSession
{
    private string? userId;
    private long generation;

    public static AccountSession Instance { get; } = new();

    /// <param name="forceNewSession">Makes all earlier stamps stale, also when the account stays the same.</param>
    public void SetAccount(string? uid, bool forceNewSession)
    {
        if (uid == "")
            uid = null;
        if (uid == userId && !forceNewSession)
            return;
        (userId, generation) = (uid, generation + 1);
    }

    public AccountSessionStamp CaptureSession()
    {
        SynchronizeAccount();
        return new(userId, generation);
    }

    public bool IsCurrentSession(AccountSessionStamp? stamp)
    {
        SynchronizeAccount();
        return stamp == new AccountSessionStamp(userId, generation);
    }

    /// <summary>The sign-in service may know of another user before it has told anybody.</summary>
    private void SynchronizeAccount() => SetAccount(CloudBootstrap.IsInitializationComplete ? Cloud.Accounts.User?.Uid : null, false);
}
