/*
 * Holds the signed-in user and the latest token, and tells listeners when somebody signs in,
 * registers or logs out. StartUp waits for the online services, subscribes to account changes and
 * signs in through SignInOnce; sign-ins with an e-mail go through Attempt, which reports a failure
 * and throws it on. These paths set currentUser, sync with the backend and only then call
 * TellSignedIn. AuthStateChanged can replace the user and drop the token while another method is
 * waiting, so state read before an await may be outdated after it.
 */
using System.Collections;

namespace KEL;

/// <summary>Who is signed in. Everybody is, if only anonymously, as soon as the online services have started.</summary>
public sealed partial class CloudAuthManager : SceneComponent
{
    /// <summary>
    /// Static, so features can declare actions before an instance exists. An action that is added
    /// twice runs twice.
    /// </summary>
    private static readonly List<Action> atSignIn = [];

    private CloudUser? currentUser;
    /// <summary>
    /// Null from an account change until RefreshIdToken has stored a new one; PostToApi sends
    /// nothing meanwhile. A failed refresh leaves the earlier value in place.
    /// </summary>
    private string? idToken;
    /// <summary>
    /// The attempt that callers share while it runs. Once it has completed, the next call of
    /// SignInOnce begins another.
    /// </summary>
    private Task? signingIn;
    /// <summary>
    /// Set by the first SetApiBases call that finds sign-in possible, so that later calls don't run
    /// StartUp again.
    /// </summary>
    private bool hasBegun;

    private static CloudAuthManager? instance { get => field.OrNone(); set; }

    public static CloudAuthManager Instance => instance ??= Scene.Ensure<CloudAuthManager>("CloudAuthManager");

    /// <summary>Whether there is a backend. Doors to screens that only show what it knows ask this.</summary>
    public static bool HasServer => Address != "";

    /// <summary>Whether players can have an account. Doors to all that needs one ask this.</summary>
    public static bool CanSignIn => HasServer && Cloud.Start.IsConfigured;

    public event Action<CloudUser>? OnUserLoggedIn, OnUserRegistered;
    public event Action? OnUserLoggedOut;

    /// <summary>With a text for the player.</summary>
    public event Action<string>? OnAuthError;

    public bool IsLoggedIn => currentUser is not null;
    public bool IsAnonymous => currentUser?.IsAnonymous ?? false;
    public string? UserId => currentUser?.Uid;
    public string? DisplayName => currentUser?.Name;
    public string? Email => currentUser?.Email;

    /// <summary>Runs the action whenever somebody has signed in or registered; declared once, when a feature joins the game.</summary>
    public static void AtSignIn(Action action) => atSignIn.Add(action);

    /// <summary>Signs in when nobody is, as after a start without a network. All who ask meanwhile share one attempt.</summary>
    /// <returns>Whether somebody is signed in.</returns>
    public async Task<bool> EnsureSignedIn()
    {
        if (!CanSignIn || !await CloudBootstrap.WaitForCoreReadyAsync())
            return false;
        // A running attempt is awaited even when a user is set, because currentUser is assigned
        // before the sync has ended and the listeners have been told.
        if (!IsLoggedIn || signingIn is { IsCompleted: false })
            await SignInOnce();
        return IsLoggedIn;
    }

    public Task SignInAnonymously() => Attempt("Anonymous sign-in", async () =>
    {
        currentUser = await Cloud.Accounts.SignInAnonymously();
        await SyncUserWithBackend();
        TellSignedIn(OnUserLoggedIn);
    });

    /// <summary>An anonymous player keeps what belongs to them.</summary>
    public Task RegisterUser(string email, string password) => Attempt("Registration", async () =>
    {
        // Throws inside Attempt, so it reaches OnAuthError too. Its text matches none of the codes
        // in ParseCloudError and becomes the general message.
        RequireServices();
        currentUser = await (IsAnonymous ? Cloud.Accounts.Link(email, password) : Cloud.Accounts.Create(email, password));
        await SyncUserWithBackend();
        TellSignedIn(OnUserRegistered);
    });

    public Task ConvertAnonymousAccount(string email, string password)
    {
        // This failure doesn't pass through Attempt: it is neither logged nor told to OnAuthError,
        // and shows only when the task is awaited.
        if (!IsAnonymous)
            return Task.FromException(new InvalidOperationException("No anonymous user is currently signed in"));
        return Attempt("Account conversion", async () =>
        {
            currentUser = await Cloud.Accounts.Link(email, password);
            await SyncUserWithBackend();
            TellSignedIn(OnUserRegistered);
        });
    }

    public Task LoginUser(string email, string password) => Attempt("Login", async () =>
    {
        RequireServices();
        currentUser = await Cloud.Accounts.SignIn(email, password);
        await SyncUserWithBackend();
        TellSignedIn(OnUserLoggedIn);
    });

    /// <summary>Goes on as a new anonymous player.</summary>
    public async Task LogoutUser()
    {
        if (!CloudBootstrap.IsInitializationComplete)
            return;
        AccountSession.Instance.SetAccount(null, true);
        Cloud.Accounts.SignOut();
        (currentUser, idToken) = (null, null);
        // Listeners run while currentUser is null. The new anonymous sign-in begins only after
        // they have returned, so one that throws would prevent it.
        OnUserLoggedOut?.Invoke();
        await SignInAnonymously();
    }

    public async Task Rename(string name) => currentUser = await Cloud.Accounts.Rename(name);

    public async Task SendPasswordResetEmailAsync(string email)
    {
        try
        {
            await Cloud.Accounts.SendPasswordReset(email);
        }
        catch (Exception failure)
        {
            // Looks at the innermost exception. If that is no CloudException the fault is null,
            // and the player reads "Reset Failed!".
            OnAuthError?.Invoke(GetResetErrorMessage((failure.GetBaseException() as CloudException)?.Fault));
            throw;
        }
    }

    /// <summary>A newly issued token, or none. Never fails.</summary>
    public async Task<string?> RefreshIdToken()
    {
        if (!CloudBootstrap.IsInitializationComplete || Cloud.Accounts.User is null)
        {
            Log.Warn("[CloudAuthManager] There is no token while nobody is signed in");
            return null;
        }
        // Captured before the wait: a token that arrives after the account has changed is then
        // dropped instead of being stored for the wrong player.
        var session = AccountSession.Instance.CaptureSession();
        try
        {
            var token = await Cloud.Accounts.Token(force: true);
            if (!AccountSession.Instance.IsCurrentSession(session))
                return null;
            if (!string.IsNullOrEmpty(token))
                return idToken = token;
            Log.Error("[CloudAuthManager] Token refresh returned empty token");
        }
        catch (Exception failure)
        {
            Log.Warn("[CloudAuthManager] Error refreshing token: " + failure.Message);
        }
        return null;
    }

    /// <summary>Tells the backend who plays, and on what.</summary>
    public async Task SyncUserWithBackend()
    {
        // Without a user or a token this ends quietly, whereas a post that the backend refuses
        // throws to the caller.
        if (currentUser is null || string.IsNullOrEmpty(await RefreshIdToken()))
            return;
        await PostToApi("/users/sync", new Dictionary<string, string>
        {
            ["device_id"] = Machine.Device.Id,
            ["platform"] = Machine.Device.Platform,
            ["os_version"] = Machine.Device.System,
            ["device_model"] = Machine.Device.Model,
        });
    }

    protected override void Created()
    {
        // A newcomer that finds another instance, even an inactive one, removes itself, so the one
        // that may already hold a user stays.
        if (Scene.All<CloudAuthManager>(inactiveToo: true).Any(other => other != this))
            Object.Destroy();
    }

    /// <summary>
    /// Removing a handler that was never added does nothing, so this also works when StartUp didn't
    /// get as far as subscribing.
    /// </summary>
    protected override void Destroyed() => Cloud.Accounts.Changed -= AuthStateChanged;

    /// <summary>
    /// Searches the message for known codes, and the first match wins: "400: WEAK_PASSWORD" gives
    /// "Password is too weak." Any other text, such as that of a network failure, gives the last
    /// line.
    /// </summary>
    private static string ParseCloudError(string text) => text switch
    {
        _ when text.Contains("EMAIL_EXISTS") => "Email already in use.",
        _ when text.Contains("INVALID_EMAIL") => "Invalid email format.",
        _ when text.Contains("WEAK_PASSWORD") => "Password is too weak.",
        _ when text.Contains("EMAIL_NOT_FOUND") || text.Contains("INVALID_PASSWORD") => "Invalid email or password.",
        _ when text.Contains("CREDENTIAL_TOO_OLD_LOGIN_AGAIN") => "Please sign in again before linking accounts.",
        _ when text.Contains("OPERATION_NOT_ALLOWED") => "Anonymous sign-in is not enabled for this project.",
        _ => "An authentication error occurred.",
    };

    private static string GetResetErrorMessage(CloudFault? fault) => fault switch
    {
        CloudFault.InvalidEmail => "Invalid Email",
        CloudFault.UserNotFound => "Account does not exist",
        CloudFault.MissingEmail => "Missing Email",
        _ => "Reset Failed!",
    };

    private static void RequireServices()
    {
        if (!CloudBootstrap.IsInitializationComplete)
            throw new InvalidOperationException("The sign-in service is not initialised");
    }

    private IEnumerator StartUp()
    {
        var services = CloudBootstrap.WaitForInitializationAsync();
        yield return Wait.For(services);
        // The start signal ends in success or with an exception; after the latter there is nothing
        // to subscribe to.
        if (!services.IsCompletedSuccessfully)
        {
            Log.Warn("[CloudAuthManager] Nobody can sign in: the online services have not started");
            yield break;
        }
        Cloud.Accounts.Changed += AuthStateChanged;
        // Called once by hand, since the subscription doesn't report a user who was there before
        // it.
        AuthStateChanged();
        yield return Wait.For(SignInOnce());
        // Also reached when nobody could be signed in, because SignInAtStart catches that failure
        // itself.
        PushManager.Instance.InitializePush();
    }

    private Task SignInOnce() => signingIn is { IsCompleted: false } ? signingIn : signingIn = SignInAtStart();

    /// <summary>Takes the player of the last run, or makes an anonymous one. Without a network nobody is signed in, and the game goes on.</summary>
    private async Task SignInAtStart()
    {
        try
        {
            currentUser = Cloud.Accounts.User ?? await Cloud.Accounts.SignInAnonymously();
        }
        catch (Exception failure)
        {
            Log.Warn("[CloudAuthManager] Anonymous sign-in failed: " + failure.Message);
            OnAuthError?.Invoke(ParseCloudError(failure.Message));
            return;
        }
        try
        {
            await SyncUserWithBackend();
        }
        catch (Exception failure)
        {
            // Here a failed sync is only logged and the listeners are still told. In the steps run
            // by Attempt it ends them before TellSignedIn.
            Log.Warn("[CloudAuthManager] The backend could not be told who plays: " + failure.GetType().Name);
        }
        TellSignedIn(OnUserLoggedIn);
    }

    /// <summary>
    /// Runs from StartUp and at each change of account. The token is dropped together with the user
    /// it was issued for, so that it can't be sent in the name of the next one.
    /// </summary>
    private void AuthStateChanged()
    {
        (currentUser, idToken) = (Cloud.Accounts.User, null);
        // Has to come before RefreshIdToken, which captures the session and later compares it with
        // the current one.
        AccountSession.Instance.SetAccount(currentUser?.Uid, true);
        Log.Info(currentUser is null ? "[CloudAuthManager] User signed out"
            : $"[CloudAuthManager] User signed in: {currentUser.Uid} (Anonymous: {currentUser.IsAnonymous})");
        if (currentUser is null)
            return;
        // Needn't be awaited: RefreshIdToken catches its failures, and stores the token itself.
        _ = RefreshIdToken();
        UserManager.Instance.UpdateCurrentUserFromCloud(currentUser);
    }

    private void TellSignedIn(Action<CloudUser>? listeners)
    {
        // The user may have signed out while the sync was waiting; then there is nobody to tell
        // of.
        if (currentUser is null)
            return;
        // Event listeners run at once, the declared actions later through the loop, so an action
        // sees what the listeners have done.
        listeners?.Invoke(currentUser);
        foreach (var action in atSignIn)
            Loop.Call(action);
    }

    private async Task Attempt(string what, Func<Task> steps)
    {
        try
        {
            await steps();
        }
        catch (Exception failure)
        {
            // The log and the player get the parsed text; the caller gets the exception unchanged
            // and can still tell its type.
            var message = ParseCloudError(failure.Message);
            Log.Warn($"[CloudAuthManager] {what} error: {message}");
            OnAuthError?.Invoke(message);
            throw;
        }
    }
}
