namespace KEL;

/// <summary>How accounts join the game.</summary>
internal sealed class AccountsFeature : Feature
{
    public override void Join()
    {
        GameplayReports.Subscribe();
        CloudAuthManager.AtSignIn(() =>
        {
            GameplayReports.TryTrackFirstTimeAppOpen();
            if (GameManager.isGameActive) GameManager.SyncBandWithBackend();
            HomeScreen.instance?.Settings.RefreshAccount();
        });
    }
}
