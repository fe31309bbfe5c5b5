/*
 * Keeps the signed-in user for the account screens and carries out what they ask for. Calls go to
 * CloudAuthManager, whose events come back to the OnCloud handlers; these update CurrentUser and
 * pass the news on through this class's own events. SyncUserWithBackend exchanges the name and the
 * number of bands with the backend. Created must run before the account methods, as it sets auth.
 */
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>The player's account: what the account screens show, and what they can do with it.</summary>
public sealed class UserManager : SceneComponent
{
    private const string NoName = "Player";

    /// <summary>
    /// How long ago the last sign-in may be for DeleteUser to go ahead: after 4 minutes it does,
    /// after 6 the player must log in again.
    /// </summary>
    private static readonly TimeSpan recent = TimeSpan.FromMinutes(5);

    private CloudAuthManager auth = null!;
    /// <summary>
    /// Number of the latest sync. Each run keeps its own number and gives up when a later one has
    /// begun.
    /// </summary>
    private int syncs;

    private static UserManager? instance { get => field.OrNone(); set; }

    public static UserManager Instance => instance ??= Scene.Ensure<UserManager>("UserManager");

    public event Action<UserData>? OnUserLoggedIn, OnUserRegistered;
    public event Action? OnUserLoggedOut;

    /// <summary>With a text for the player.</summary>
    public event Action<string>? OnUserError;

    public UserData? CurrentUser { get; private set; }
    /// <summary>
    /// With nobody signed in this is true as well, so it doesn't prove that there is an account.
    /// </summary>
    public bool IsAnonymous => CurrentUser?.is_anonymous ?? true;

    /// <summary>Somebody has been signed in since the game began, if only anonymously: the services answer.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>The account stands as soon as the address is registered. A name that can't be kept is told, and may be given again.</summary>
    public async Task RegisterUser(string email, string password, string? displayName)
    {
        // If this throws, the exception reaches the caller and no name is given. GiveName handles
        // its own failures, so an exception from here means that the registration itself failed.
        await auth.RegisterUser(email, password);
        await GiveName(displayName);
    }

    public async Task ConvertAnonymousAccount(string email, string password, string? displayName)
    {
        await auth.ConvertAnonymousAccount(email, password);
        await GiveName(displayName);
    }

    public Task LoginUser(string email, string password) => auth.LoginUser(email, password);

    public Task LogoutUser() => auth.LogoutUser();

    public Task ResetPassword(string email) => auth.SendPasswordResetEmailAsync(email);

    public Task UpdateDisplayName(string displayName) => UpdateUserProfile(displayName);

    public async Task UpdateUserProfile(string displayName)
    {
        // Returns without an error, so a caller can't tell from this that nothing was renamed.
        if (Cloud.Accounts.User is null)
            return;
        // Comes first: if it throws, CurrentUser keeps the old name and the backend isn't told the
        // new one.
        await auth.Rename(displayName);
        CurrentUser?.display_name = displayName;
        await SyncUserWithBackend();
    }

    /// <summary>Tells the backend the player's name, and learns what it knows of them. Never fails.</summary>
    public async Task SyncUserWithBackend()
    {
        // If sync 1 is still waiting when a rename starts sync 2, syncs is 2, and the answer to 1
        // is dropped without an event.
        var sync = ++syncs;
        try
        {
            await auth.RefreshIdToken();
            // The same object is compared with CurrentUser after the post. A logout in between
            // sets that to null, and the answer is then dropped.
            if (CurrentUser is not { } user)
                throw new InvalidOperationException("Nobody is signed in");
            var answer = await auth.PostToApi("/users/sync", new Dictionary<string, string>
            {
                ["cloud_uid"] = user.cloud_uid, ["display_name"] = user.display_name
            })
                ?? throw new InvalidOperationException("Nothing was sent");
            // An answer to an earlier question may still bring the old name.
            if (sync != syncs || user != CurrentUser)
                return;
            if (answer["user"] is JsonObject known)
            {
                // A name missing from the answer keeps the present one, and a total_bands that
                // isn't a whole number leaves the old count.
                user.display_name = known["display_name"]?.ToString() ?? user.display_name;
                if (int.TryParse(known["total_bands"]?.ToString(), out var bands))
                    user.total_bands = bands;
            }
            // Raised after every sync that succeeds, not only at a sign-in, so listeners must cope
            // with repeated calls. An exception from a listener ends in the catch below and is
            // told as a failed sync.
            OnUserLoggedIn?.Invoke(user);
        }
        catch (Exception failure)
        {
            Log.Warn("[UserManager] User sync error: " + failure.GetType().Name);
            OnUserError?.Invoke("Failed to sync user data with server");
        }
    }

    public void DeleteUserAsk() =>
        Shell.Question("Delete Account", "Are you sure that you wish to delete this account? You can't get it back. Your careers on this device stay.", "Yes", "No", () => _ = DeleteUser(), isLoss: true);

    /// <summary>Only who has just proved who they are may do so.</summary>
    public async Task DeleteUser()
    {
        // Asked again here because the player may have been signed out while the question was
        // open.
        if (Cloud.Accounts.User is null)
            return;
        if (Cloud.Accounts.LastSignIn < DateTimeOffset.UtcNow - recent)
        {
            NavUIController.OnLogoutSuccess();
            UIMaster.ShowPopupNoPause("Sign in required", "Recent authentication is required to delete an account. Please log in again.");
            return;
        }
        try
        {
            // On a failure CurrentUser and the screens stay as they were; only after a success is
            // the local user cleared.
            await Cloud.Accounts.Delete();
        }
        catch (Exception failure)
        {
            Log.Warn("[UserManager] Delete user error: " + failure.GetType().Name);
            OnUserError?.Invoke("Failed to delete user account");
            return;
        }
        CurrentUser = null;
        NavUIController.OnLogoutSuccess();
        UIMaster.ShowPopupNoPause("Account Deleted", "The account was deleted successfully.");
        OnUserLoggedOut?.Invoke();
    }

    /// <summary>Takes over what the sign-in service knows of the user.</summary>
    public void UpdateCurrentUserFromCloud(CloudUser? user)
    {
        if (user is null)
            return;
        // An existing object is reused, so total_bands outlasts an update. After a logout
        // CurrentUser is null, and a new user starts with a count of 0.
        CurrentUser ??= new UserData();
        (CurrentUser.cloud_uid, CurrentUser.email, CurrentUser.is_anonymous) = (user.Uid, user.Email, user.IsAnonymous);
        CurrentUser.display_name = string.IsNullOrEmpty(user.Name) ? NoName : user.Name;
        CurrentUser.last_login = DateTime.Now;
        IsInitialized = true;
    }

    protected override void Created()
    {
        auth = CloudAuthManager.Instance;
        auth.OnUserLoggedIn += OnCloudUserLoggedIn;
        auth.OnUserRegistered += OnCloudUserRegistered;
        auth.OnUserLoggedOut += OnCloudUserLoggedOut;
        auth.OnAuthError += OnCloudAuthError;
        // A sign-in from before the handlers were attached raised no event here, so its user is
        // taken over directly.
        if (auth.IsLoggedIn)
            UpdateCurrentUserFromCloud(Cloud.Accounts.User);
    }

    protected override void Destroyed()
    {
        // Takes off the same four handlers that Created attached; otherwise auth would go on
        // calling this component and keep it in memory.
        auth.OnUserLoggedIn -= OnCloudUserLoggedIn;
        auth.OnUserRegistered -= OnCloudUserRegistered;
        auth.OnUserLoggedOut -= OnCloudUserLoggedOut;
        auth.OnAuthError -= OnCloudAuthError;
    }

    private void OnCloudUserLoggedIn(CloudUser user)
    {
        UpdateCurrentUserFromCloud(user);
        // CurrentUser can't be null here, as the update above sets it for any user that isn't
        // null.
        OnUserLoggedIn?.Invoke(CurrentUser!);
    }

    private void OnCloudUserRegistered(CloudUser user)
    {
        UpdateCurrentUserFromCloud(user);
        // Left unawaited, as it catches its own failures. OnUserRegistered therefore doesn't wait
        // for the backend's answer.
        _ = SyncUserWithBackend();
        OnUserRegistered?.Invoke(CurrentUser!);
    }

    private void OnCloudUserLoggedOut()
    {
        // Cleared before the event, so that listeners already see nobody signed in.
        CurrentUser = null;
        OnUserLoggedOut?.Invoke();
    }

    private void OnCloudAuthError(string message) => OnUserError?.Invoke(message);

    private async Task GiveName(string? displayName)
    {
        // Without a name the account keeps the one it has, which UpdateCurrentUserFromCloud shows
        // as Player when it is empty.
        if (string.IsNullOrEmpty(displayName))
            return;
        try
        {
            // What can throw here is the renaming, since the sync that follows it reports its
            // failures through OnUserError.
            await UpdateUserProfile(displayName);
        }
        catch (Exception failure)
        {
            Log.Warn("[UserManager] Profile update error: " + failure.GetType().Name);
            XamlManager.MainViewModel?.ShowErrorToast("Your account is ready, but your name could not be saved.");
        }
    }
}
