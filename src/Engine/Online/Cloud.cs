namespace KEL.Engine;

/// <summary>The platform's online services. Without any the game is simply offline.</summary>
public static class Cloud
{
    public static ICloudStart Start { get; set; } = new NoCloud();
    public static IAccounts Accounts { get; set; } = new NoAccounts();
    public static IDocuments Documents { get; set; } = new NoDocuments();
    public static IFiles Files { get; set; } = new NoFiles();
    public static IFunctions Functions { get; set; } = new NoFunctions();
    public static IPictures Pictures { get; set; } = new NoPictures();
    public static IFlags Flags { get; set; } = new DefaultFlags();
    public static IPush Push { get; set; } = new NoPush();
    public static IAds Ads { get; set; } = new NoAds();
    public static IAttribution Attribution { get; set; } = new NoAttribution();
    public static ICrash Crash { get; set; } = new CrashLog();
}

/// <summary>Pictures that are fetched when somebody wants to see them.</summary>
public interface IPictures
{
    /// <summary>Something went wrong with an address or a label.</summary>
    event Action<string, Exception>? Failed;

    /// <summary>Which of its contents the service shall show from now on.</summary>
    void Choose(string environment, string bucket, string badge);

    /// <summary>The addresses of all pictures with this label.</summary>
    Task<IReadOnlyList<string>> Find(string label);

    Task<Picture> Load(string address);

    /// <summary>Forgets what was fetched; false while that is in use.</summary>
    bool ClearCache();
}

public enum CloudFault
{
    Offline,
    InvalidEmail,
    MissingEmail,
    UserNotFound,
    Other,
}

/// <summary>How an online service refuses.</summary>
public sealed class CloudException(CloudFault fault, string message) : Exception(message)
{
    public CloudFault Fault { get; } = fault;

    internal static Task<T> Offline<T>() => Task.FromException<T>(new CloudException(CloudFault.Offline, "The service is not available."));
}

public interface ICloudStart
{
    /// <summary>Whether the game was built with an online project; without one there is nothing to start.</summary>
    bool IsConfigured { get; }

    /// <summary>Checks what the services need; true when they are ready.</summary>
    Task<bool> Prepare();
}

public sealed record CloudUser(string Uid, string Email, string Name, bool IsAnonymous);

public interface IAccounts
{
    CloudUser? User { get; }

    /// <summary>Somebody signed in or out.</summary>
    event Action? Changed;

    Task<CloudUser> SignInAnonymously();
    Task<CloudUser> SignIn(string email, string password);

    /// <summary>As whom the backend says, by a token that it hands out once.</summary>
    Task<CloudUser> SignInWithToken(string customToken);
    Task<CloudUser> Create(string email, string password);

    /// <summary>Turns the anonymous user into one with an address, who keeps the uid.</summary>
    Task<CloudUser> Link(string email, string password);

    Task<CloudUser> Rename(string name);

    /// <summary>Removes the user's account for good, and signs out.</summary>
    Task Delete();

    /// <summary>When the user last proved who they are; none when nobody is signed in.</summary>
    DateTimeOffset? LastSignIn { get; }

    void SignOut();
    Task SendPasswordReset(string email);

    /// <summary>The user's ID token, the one held already unless a new one is forced; none when nobody is signed in.</summary>
    Task<string?> Token(bool force = false);
}

public interface IDocuments
{
    /// <summary>Whether records are also kept on the device.</summary>
    bool KeepsLocally { get; set; }

    /// <summary>Whether another running game uses what is kept on the device.</summary>
    bool IsHeldByAnother { get; }

    /// <summary>Adds a record and returns its id.</summary>
    Task<string> Add(string collection, IReadOnlyDictionary<string, object?> record);
}

public interface IFiles
{
    Task Put(string path, byte[] bytes, string contentType);
    Task<string> Address(string path);
}

/// <summary>Named operations that run at the platform.</summary>
public interface IFunctions
{
    /// <returns>None when the answer isn't made of named values.</returns>
    Task<IReadOnlyDictionary<string, object?>?> Call(string name, IReadOnlyDictionary<string, object?> data);
}

/// <summary>Values that the game's makers can change from afar.</summary>
public interface IFlags
{
    void SetDefaults(IReadOnlyDictionary<string, object> values);

    /// <summary>Values younger than this are good enough.</summary>
    TimeSpan FetchAgainAfter { get; set; }

    /// <summary>Whether new values came.</summary>
    Task<bool> FetchAndActivate();

    /// <summary>Empty for an unknown key.</summary>
    string Text(string key);
}

public interface IPush
{
    bool IsAllowed { get; }
    string? SubscriptionId { get; }

    event Action? SubscriptionChanged;
    event Action<bool>? PermissionChanged;

    event Action<PushMessage>? Opened, Received;

    void Start(string appId);
    Task<bool> AskPermission();
}

/// <summary>A notification, with the data that came along.</summary>
public sealed record PushMessage(string? Title, IReadOnlyDictionary<string, object?> Data)
{
    /// <summary>None when it didn't come.</summary>
    public string? Text(string name) => Data.GetValueOrDefault(name)?.ToString();
}

public enum AdKind
{
    Rewarded,
    Interstitial,
    RewardedInterstitial,
}

public interface IAds
{
    /// <summary>False when there is no service to start.</summary>
    Task<bool> Start();

    /// <summary>None when there is no ad to show.</summary>
    Task<IAd?> Load(AdKind kind, string unit);
}

/// <summary>One loaded ad, which can be shown once.</summary>
public interface IAd : IDisposable
{
    bool CanShow { get; }
    event Action? Rewarded, Closed;
    event Action<string>? Failed;

    /// <summary>What it earned, in millionths of the currency.</summary>
    event Action<long, string>? Paid;

    /// <summary>What the service tells a backend when the ad was watched; to be set before it is shown.</summary>
    string CustomData { get; set; }

    void Show();
}

/// <summary>Finds out which advertisement brought a player, and what the game's own ads earn.</summary>
public interface IAttribution
{
    /// <summary>The game was built with an id for the service.</summary>
    bool IsConfigured { get; }

    bool IsReady { get; }

    /// <summary>The service lays something over the game, or takes it away.</summary>
    event Action<bool>? GameShown;

    Task<bool> Start();

    /// <summary>The player has opened the game.</summary>
    void Activate();

    void Tell(string what, float value, string currency);
}

public interface ICrash
{
    void Line(string text);
    void Key(string name, string value);
    void Report(Exception error);
}
