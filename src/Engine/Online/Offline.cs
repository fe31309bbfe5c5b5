/*
 * Gives each online service a behaviour for when no platform provides one, so callers need no null
 * checks. Calls that would have to produce a result return a task that has already failed with
 * CloudFault.Offline, while questions about readiness, permission or supply are answered with
 * false or null. Flags and crash reports still do something useful: the first serve the registered
 * defaults, the second go to the log.
 */
namespace KEL.Engine;

internal sealed class NoCloud : ICloudStart
{
    public bool IsConfigured => false;

    public Task<bool> Prepare() => Task.FromResult(false);
}

internal sealed class NoAccounts : IAccounts
{
    public CloudUser? User => null;
    public DateTimeOffset? LastSignIn => null;

    /// <summary>
    /// Empty accessors let callers subscribe as usual but keep no reference to the handler, so a
    /// subscription holds nobody in memory.
    /// </summary>
    public event Action? Changed { add { } remove { } }

    public Task<CloudUser> SignInAnonymously() => CloudException.Offline<CloudUser>();

    public Task<CloudUser> SignIn(string email, string password) => CloudException.Offline<CloudUser>();

    public Task<CloudUser> SignInWithToken(string customToken) => CloudException.Offline<CloudUser>();

    public Task<CloudUser> Create(string email, string password) => CloudException.Offline<CloudUser>();

    public Task<CloudUser> Link(string email, string password) => CloudException.Offline<CloudUser>();

    public Task<CloudUser> Rename(string name) => CloudException.Offline<CloudUser>();

    /// <summary>
    /// The bool only fills the type parameter: the task has failed before there could be a value,
    /// and callers see a plain Task.
    /// </summary>
    public Task Delete() => CloudException.Offline<bool>();

    public void SignOut()
    {
    }

    public Task SendPasswordReset(string email) => CloudException.Offline<bool>();

    /// <summary>
    /// Succeeds with null, the interface's answer for nobody signed in, so asking for a token needs
    /// no catch, unlike signing in.
    /// </summary>
    public Task<string?> Token(bool force = false) => Task.FromResult<string?>(null);
}

internal sealed class NoDocuments : IDocuments
{
    public bool KeepsLocally { get; set; }
    public bool IsHeldByAnother => false;

    public Task<string> Add(string collection, IReadOnlyDictionary<string, object?> record) => CloudException.Offline<string>();
}

internal sealed class NoFiles : IFiles
{
    public Task Put(string path, byte[] bytes, string contentType) => CloudException.Offline<bool>();

    public Task<string> Address(string path) => CloudException.Offline<string>();
}

internal sealed class NoFunctions : IFunctions
{
    /// <summary>
    /// Fails instead of returning null, because null already means an answer that isn't made of
    /// named values.
    /// </summary>
    public Task<IReadOnlyDictionary<string, object?>?> Call(string name, IReadOnlyDictionary<string, object?> data) =>
        CloudException.Offline<IReadOnlyDictionary<string, object?>?>();
}

internal sealed class NoPictures : IPictures
{
    public event Action<string, Exception>? Failed { add { } remove { } }

    public void Choose(string environment, string bucket, string badge)
    {
    }

    public Task<IReadOnlyList<string>> Find(string label) => CloudException.Offline<IReadOnlyList<string>>();

    public Task<Picture> Load(string address) => CloudException.Offline<Picture>();

    /// <summary>
    /// True because nothing is ever fetched here, so nothing can be in use.
    /// </summary>
    public bool ClearCache() => true;
}

/// <summary>Every flag at the value that the game registered for it.</summary>
internal sealed class DefaultFlags : IFlags
{
    private readonly Dictionary<string, string> values = [];

    public TimeSpan FetchAgainAfter { get; set; }

    public void SetDefaults(IReadOnlyDictionary<string, object> defaults)
    {
        // A later call replaces the values of the same keys and leaves the others. Values are kept
        // as text, so true becomes "True" and null becomes empty.
        foreach (var (key, value) in defaults)
            values[key] = Convert.ToString(value) ?? "";
    }

    public Task<bool> FetchAndActivate() => Task.FromResult(false);

    public string Text(string key) => values.GetValueOrDefault(key, "");
}

internal sealed class NoPush : IPush
{
    public bool IsAllowed => false;
    public string? SubscriptionId => null;

    public event Action? SubscriptionChanged { add { } remove { } }
    public event Action<bool>? PermissionChanged { add { } remove { } }
    public event Action<PushMessage>? Opened { add { } remove { } }
    public event Action<PushMessage>? Received { add { } remove { } }

    public void Start(string appId)
    {
    }

    public Task<bool> AskPermission() => Task.FromResult(false);
}

internal sealed class NoAds : IAds
{
    public Task<bool> Start() => Task.FromResult(false);

    /// <summary>
    /// Null is also the answer for a service without a fitting ad, so callers handle both in one
    /// way.
    /// </summary>
    public Task<IAd?> Load(AdKind kind, string unit) => Task.FromResult<IAd?>(null);
}

internal sealed class NoAttribution : IAttribution
{
    public bool IsConfigured => false;
    public bool IsReady => false;

    public event Action<bool>? GameShown { add { } remove { } }

    public Task<bool> Start() => Task.FromResult(false);

    public void Activate()
    {
    }

    public void Tell(string what, float value, string currency)
    {
    }
}

internal sealed class CrashLog : ICrash
{
    public void Line(string text) => Log.Info(text);

    public void Key(string name, string value) => Log.Info($"{name} = {value}");

    /// <summary>
    /// Only the type's name reaches the log, neither the message nor the stack trace.
    /// </summary>
    public void Report(Exception error) => Log.Info("Reported: " + error.GetType().Name);
}
