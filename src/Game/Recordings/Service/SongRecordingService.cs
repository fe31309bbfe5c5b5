namespace KEL;

/// <summary>
/// The way to the recordings that the backend makes of the player's songs, and the one player for everything that was recorded:
/// takes, tracks of the community and previews.
/// </summary>
public sealed partial class SongRecordingService : SceneComponent
{
    /// <summary>Which song credits count, "Production" or "Sandbox"; the backend must name the same.</summary>
    public static string SongCreditEnvironment { get; set; } = "Production";

    /// <summary>Whoever is signed in at this moment.</summary>
    public static string? CurrentUid => Cloud.Accounts.User?.Uid;

    public static SongRecordingService? Instance { get => field.OrNone(); set; }

    public static SongRecordingService Ensure() => Instance ?? Scene.Ensure<SongRecordingService>("SongRecordingService");

    protected override void Created()
    {
        if (Instance is not null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
    }
}
