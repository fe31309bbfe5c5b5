namespace KEL;

/// <summary>What the account screens have in common: one thing at a time is done for the account, and a line tells how it went.</summary>
public abstract class AccountScreen : SceneComponent
{
    private const string NoConnection = "There is no connection. Please try again.";

    public const string PleaseWait = "System is initializing, please wait...";

    public AccountStatus statusText { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>What can't be pressed while something is under way.</summary>
    protected List<UiButton> Buttons { get; } = [];

    protected static UserManager userManager => UserManager.Instance;

    protected override void Created()
    {
        statusText = new AccountStatus(nameof(statusText), Object);
        Back = Object.AddButton(nameof(Back), "", () => Shell.Leave(this));
        userManager.OnUserError += ShowError;
        // Without a network at the start nobody is signed in yet.
        if (!userManager.IsInitialized)
            _ = CloudAuthManager.Instance.EnsureSignedIn();
    }

    protected override void Destroyed() => userManager.OnUserError -= ShowError;

    protected void ShowError(string message) => statusText.Show(message, isWrong: true);

    protected UiButton AddAction(string name, string text, Func<Task> action)
    {
        var button = Object.AddButton(name, text, () => _ = action());
        Buttons.Add(button);
        return button;
    }

    protected UiInput AddInput(string name, string placeholder = "", bool isSecret = false) =>
        new(name, Object) { Placeholder = placeholder, IsSecret = isSecret };

    /// <param name="failed">What the line says when it fails; without it the error that the account told of stays.</param>
    /// <returns>Whether it worked.</returns>
    protected async Task<bool> Do(string busy, string? failed, Func<Task> work)
    {
        if (Buttons.Exists(button => !button.Enabled))
            return false;
        foreach (var button in Buttons)
            button.Enabled = false;
        try
        {
            if (!userManager.IsInitialized)
            {
                statusText.Show(PleaseWait);
                if (!await CloudAuthManager.Instance.EnsureSignedIn())
                {
                    ShowError(failed ?? NoConnection);
                    return false;
                }
            }
            statusText.Show(busy);
            await work();
            return true;
        }
        catch (Exception failure)
        {
            Log.Warn($"[{GetType().Name}] {failure.GetType().Name}");
            if (failed is not null)
                ShowError(failed);
            return false;
        }
        finally
        {
            foreach (var button in Buttons)
                button.Enabled = true;
        }
    }
}

/// <summary>The line that tells how it goes.</summary>
public sealed class AccountStatus(string name, SceneObject parent) : UiText(name, parent)
{
    public bool IsWrong { get; private set => Change(ref field, value); }

    public void Show(string text, bool isWrong = false) => (Text, IsWrong) = (text, isWrong);
}
