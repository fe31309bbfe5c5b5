/*
 * Plays the start of the services and the sign-in service in memory. Account operations run inside
 * Do, which turns a refusal into a failed task. Sign-ins end in Enter, which sets the current user
 * and drops the cached token. Token then issues a new one and notes whose it is, and Owner looks
 * that up when a request reaches the server.
 */
namespace KEL.Backend;

public sealed class TestStart : ICloudStart
{
    public bool IsConfigured { get; set; } = true;

    /// <summary>Whether the services can start.</summary>
    public bool IsReady { get; set; } = true;

    public Task<bool> Prepare() => Task.FromResult(IsReady);
}

/// <summary>Accounts, their tokens and their mail. What a device remembers outlives the game's end, as long as the server is the same.</summary>
public sealed class TestAccounts(TestServer server) : IAccounts
{
    /// <summary>
    /// Only registered users are here; anonymous ones are in users alone.
    /// </summary>
    private readonly Dictionary<string, (string Password, CloudUser User)> byAddress = [];
    private readonly Dictionary<string, string> owners = [], custom = [];
    private readonly Dictionary<string, CloudUser> users = [];
    /// <summary>
    /// Empty means that the next call of Token has to issue one.
    /// </summary>
    private string token = "";

    public CloudUser? User { get; private set; }

    /// <summary>Addresses that got a mail to reset their password.</summary>
    public List<string> ResetMails { get; } = [];

    public DateTimeOffset? LastSignIn { get; set; }

    public event Action? Changed;

    /// <summary>
    /// Entries never leave users, so a number isn't given out twice: after two users the next is
    /// uid-3, even if one was deleted.
    /// </summary>
    public Task<CloudUser> SignInAnonymously() => Do(() => Enter(new CloudUser($"uid-{users.Count + 1}", "", "", IsAnonymous: true)));

    public Task<CloudUser> SignIn(string email, string password) => Do(() =>
    {
        if (!byAddress.TryGetValue(email, out var account))
            throw new CloudException(CloudFault.UserNotFound, "EMAIL_NOT_FOUND");
        return account.Password == password ? Enter(account.User) : throw new CloudException(CloudFault.Other, "INVALID_PASSWORD");
    });

    public Task<CloudUser> SignInWithToken(string customToken) =>
        Do(() => custom.Remove(customToken, out var uid) ? Enter(users[uid]) : throw new CloudException(CloudFault.Other, "INVALID_CUSTOM_TOKEN"));

    public Task<CloudUser> Create(string email, string password) =>
        Do(() => Enter(Register(new CloudUser($"uid-{users.Count + 1}", email, "", IsAnonymous: false), password)));

    /// <summary>
    /// The uid and the token stay as they were, and Changed isn't raised. If Register refuses, User
    /// keeps its old value.
    /// </summary>
    public Task<CloudUser> Link(string email, string password) => Do(() => User = Register(User! with { Email = email, IsAnonymous = false }, password));

    public Task<CloudUser> Rename(string name) => Do(() =>
    {
        // The record can't be altered in place, so each holder gets the new copy. Without the one
        // in byAddress, the next sign-in by email would bring the old name back.
        var renamed = User! with { Name = name };
        if (byAddress.TryGetValue(renamed.Email, out var account))
            byAddress[renamed.Email] = (account.Password, renamed);
        return User = users[renamed.Uid] = renamed;
    });

    public Task Delete() => Do(() =>
    {
        byAddress.Remove(User!.Email);
        SignOut();
        return true;
    });

    public void SignOut()
    {
        (User, token) = (null, "");
        Changed?.Invoke();
    }

    public Task SendPasswordReset(string email) => Do(() =>
    {
        // Has to come before the check for "@", which would call an empty address invalid instead
        // of missing.
        if (email == "")
            throw new CloudException(CloudFault.MissingEmail, "MISSING_EMAIL");
        if (!email.Contains('@'))
            throw new CloudException(CloudFault.InvalidEmail, "INVALID_EMAIL");
        if (!byAddress.ContainsKey(email))
            throw new CloudException(CloudFault.UserNotFound, "EMAIL_NOT_FOUND");
        ResetMails.Add(email);
        return true;
    });

    public Task<string?> Token(bool force = false) => Do<string?>(() =>
    {
        if (User is null)
            return null;
        // ExpireTokens leaves the cached token alone, so a plain call still returns the refused
        // one; only force, or a new sign-in, leads to another.
        if (force || token == "")
        {
            token = $"secret-{Guid.NewGuid():N}";
            owners[token] = User.Uid;
        }
        return token;
    });

    /// <summary>By which a player signs in as somebody, once.</summary>
    public string CustomToken(string uid)
    {
        var token = $"secret-custom-{Guid.NewGuid():N}";
        custom[token] = uid;
        return token;
    }

    /// <summary>The server takes none of the tokens that were issued so far.</summary>
    public void ExpireTokens() => owners.Clear();

    internal CloudUser? Owner(string authorization) =>
        authorization.StartsWith("Bearer ", StringComparison.Ordinal) && owners.TryGetValue(authorization[7..], out var uid) ? users[uid] : null;

    private CloudUser Register(CloudUser user, string password)
    {
        if (!user.Email.Contains('@'))
            throw new CloudException(CloudFault.InvalidEmail, "INVALID_EMAIL");
        if (password.Length < 6)
            throw new CloudException(CloudFault.Other, "WEAK_PASSWORD");
        // Adds only after the other checks, so a refused registration leaves nothing behind.
        if (!byAddress.TryAdd(user.Email, (password, user)))
            throw new CloudException(CloudFault.Other, "EMAIL_EXISTS");
        return users[user.Uid] = user;
    }

    /// <summary>
    /// The token is cleared before Changed is raised, so a listener that asks for one gets the new
    /// user's.
    /// </summary>
    private CloudUser Enter(CloudUser user)
    {
        (User, token, LastSignIn) = (users[user.Uid] = user, "", DateTimeOffset.UtcNow);
        Changed?.Invoke();
        return user;
    }

    private Task<T> Do<T>(Func<T> work)
    {
        try
        {
            // The work runs within the call, so the task is already finished when the caller gets
            // it.
            return server.IsDown ? throw new CloudException(CloudFault.Offline, "The service is not available.") : Task.FromResult(work());
        }
        catch (CloudException refusal)
        {
            return Task.FromException<T>(refusal);
        }
    }
}
