namespace KEL;

/// <summary>How accounts join the game.</summary>
internal sealed class AccountsFeature : Feature
{
    public override void Join()
    {
        CloudAuthManager.AtSignIn(() =>
        {
            if (GameManager.isGameActive) GameManager.SyncBandWithBackend();
            HomeScreen.instance?.Settings.RefreshAccount();
        });
    }
}
