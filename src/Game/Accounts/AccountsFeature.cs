namespace KEL;

/// <summary>How accounts join the game.</summary>
internal sealed class AccountsFeature : Feature
{
    /// <summary>Signing in begins at once, and whatever it calls has its address by then.</summary>
    protected override int Order => 4;

    public override void Join()
    {
        GameplayReports.Subscribe();
        CloudAuthManager.AtSignIn(() =>
        {
            GameplayReports.TryTrackFirstTimeAppOpen();
            if (GameManager.isGameActive)
                GameManager.SyncBandWithBackend();
            HomeScreen.instance?.Settings.RefreshAccount();
        });
    }

    public override void Configure(ConfigData config)
    {
        PushManager.AppId = config.pushAppId;
        CloudAuthManager.Instance.SetApiBases(config.apiUrl);
    }

    public override void Failed(Exception error) => CrashBreadcrumbs.Record(error);
}
