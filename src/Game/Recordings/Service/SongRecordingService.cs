namespace KEL;

/// <summary>
/// The way to the recordings that the backend makes of the player's songs, and the one player for everything that was recorded:
/// takes, tracks of the community and previews.
/// </summary>
public sealed partial class SongRecordingService : SceneComponent, ISongStudioLyricsApi, IRecordingChangeApi
{
    /// <summary>The backend's own ids of careers, by who plays them.</summary>
    private readonly Dictionary<string, string> studioCareers = [];
    private readonly ZorezOruziAppearanceSync appearanceSync = new();

    /// <summary>Which song credits count, "Production" or "Sandbox"; the backend must name the same.</summary>
    public static string SongCreditEnvironment { get; set; } = "Production";

    /// <summary>Whoever is signed in at this moment.</summary>
    public static string? CurrentUid => SignedCalls.CurrentUid;

    public static SongRecordingService? Instance { get => field.OrNone(); set; }

    public static SongRecordingService Ensure() => Instance ?? Scene.Ensure<SongRecordingService>("SongRecordingService");

    /// <summary>What the backend calls a career: its own id once they are connected.</summary>
    public string? StudioCareer(string? uid, string environment, string? local) =>
        local is null ? null : studioCareers.GetValueOrDefault(CareerKey(uid, environment, local), local);

    /// <summary>Another account has taken the place of the one that was signed in.</summary>
    public void ResetAccountCaches()
    {
        StopPlayback();
        studioCareers.Clear();
        appearanceSync.Clear();
        _zorezOruziRetryTimes.Clear();
    }

    protected override void Created()
    {
        if (Instance is not null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        PreparePlayer();
    }

    protected override void Destroyed()
    {
        if (Instance == this)
            EndPlayer();
    }

    private static string CareerKey(string? uid, string environment, string career) => $"{uid}|{environment}|{career}";
}
