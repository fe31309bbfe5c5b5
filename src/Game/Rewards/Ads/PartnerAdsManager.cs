/*
 * Activates the attribution service at the start and again whenever the game returns from a pause,
 * and halts the game clock while the service covers the game. The handlers live as long as the
 * component does.
 */
namespace KEL;

/// <summary>Tells the attribution service whenever the game is opened.</summary>
public sealed class PartnerAdsManager : SceneComponent
{
    protected override void Started() => InitializePartnerSdk();

    protected override void Destroyed()
    {
        Loop.Paused -= OnPaused;
        Cloud.Attribution.GameShown -= OnHideGame;
    }

    private async void InitializePartnerSdk()
    {
        Loop.Paused += OnPaused;
        // Despite the handler's name, its flag is true while the game is visible.
        Cloud.Attribution.GameShown += OnHideGame;
        if (Cloud.Attribution.IsReady || await Cloud.Attribution.Start())
            Cloud.Attribution.Activate();
        else
            Log.Warn("[PartnerAdsManager] The attribution service has not started");
    }

    private static void OnPaused(bool isPaused)
    {
        if (!isPaused && Cloud.Attribution.IsReady)
            Cloud.Attribution.Activate();
    }

    /// <summary>The service may lay something over the game.</summary>
    private static void OnHideGame(bool isGameShown) => FrameClock.Scale = isGameShown ? 1 : 0;
}
