namespace KEL;

/// <summary>The radio: new releases of the platform, softly, while a career is played. It never interrupts what the player chose to hear.</summary>
public sealed class ZorezOruziBackgroundMusic : SceneComponent
{
    private static ZorezOruziBackgroundMusic? instance;

    /// <summary>For whom it plays. None between careers.</summary>
    private Binding? bound;

    /// <summary>The music has begun, or found that the player hears something else.</summary>
    private bool attempted;

    /// <summary>The player has closed it.</summary>
    private bool dismissed;

    private sealed record Binding(string Uid, string Career, string Environment, DataService Database);

    static ZorezOruziBackgroundMusic() => Loop.OnReset(() => instance = null);

    public static bool Active => GameManager.isGameActive && GameManager.currentState != GameManager.State.LoadingSave
        && (!GameManager.isGameLoading || GameManager.currentState == GameManager.State.Loading);

    public static void Boot() => instance ??= Scene.Ensure<ZorezOruziBackgroundMusic>("ZorezOruziBackgroundMusic");

    /// <summary>The player has turned the music on or off: one switch is for all of it.</summary>
    public static void SetEnabled(bool enabled)
    {
        if (instance is null)
            return;
        if (enabled)
            (instance.attempted, instance.dismissed) = (false, false);
        else if (SongRecordingService.Instance is { IsBackgroundSoundtrack: true } player)
            player.StopPlayback();
    }

    /// <summary>The music stays silent until the game is started again.</summary>
    public static void DismissForSession() => instance?.dismissed = true;

    protected override void Frame()
    {
        if (!Active)
        {
            Bind(null);
            return;
        }
        if (!CloudBootstrap.IsCoreReady || GameManager.PlayerDataService is null || Present() is not { } present)
            return;
        if (bound != present)
            Bind(present);
        if (!GameManager.backgroundMusicEnabled || dismissed || !Machine.Device.IsOnline)
            return;
        var player = SongRecordingService.Ensure();
        var hasEnded = player.BackgroundQueueExhausted || player is { PlaybackFinished: true, IsBackgroundSoundtrack: false };
        if (attempted && !hasEnded)
            return;
        attempted = true;
        if (hasEnded || player is { HasPlayback: false, ContinuousPlaybackEnabled: false })
            player.StartBackgroundSoundtrack(present.Uid, () => Active && CloudBootstrap.IsCoreReady && Present() == present);
    }

    private static Binding? Present() =>
        SignedCalls.CurrentUid is { Length: > 0 } uid && Attributes.gameID is { Length: > 0 } career && GameManager.PlayerDataService is { } database
            ? new(uid, career, SongRecordingService.SongCreditEnvironment, database) : null;

    private void Bind(Binding? next)
    {
        if (bound is not null)
            SongRecordingService.Instance?.StopPlayback();
        (bound, attempted, dismissed) = (next, false, false);
    }
}
