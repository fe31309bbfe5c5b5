namespace KEL;

public sealed class ZorezOruziRecoveryResponse
{
    /// <summary>As the save calls itself.</summary>
    public string? career_id { get; set; }
    public string? studio_career_id { get; set; }

    /// <summary>Signs in once, as the earlier guest. It is neither kept nor written anywhere.</summary>
    public string? custom_token { get; set; }
    public string? next_action { get; set; }
}

/// <summary>The earlier guest is signed in again. What follows can be tried as often as it takes.</summary>
public sealed record ZorezOruziRecoveryCheckpoint(string Uid, string LocalCareer, string StudioCareer);

public enum ZorezOruziRecoveryOutcome
{
    Restored,

    /// <summary>Only people can help.</summary>
    SupportRequired,
    Retry,

    /// <summary>Another career or account is open by now.</summary>
    ContextChanged,
}

/// <summary>What a recovery needs of the rest of the game.</summary>
public interface IZorezOruziGuestRecovery
{
    string? CurrentUid { get; }

    /// <summary>The signed-in player has no account of their own, only this device.</summary>
    bool EligibleGuest { get; }

    /// <summary>The career for which the recovery began is still open.</summary>
    bool LocalCurrent { get; }
    Task<RecordingApiResult<ZorezOruziRecoveryResponse>> Request(string uid, string local, string name);

    /// <returns>Who is signed in now.</returns>
    Task<string> Exchange(string customToken);
    Task<bool> Refresh(string uid);
    void ClearCaches();

    /// <returns>The career's id in the studio, or none.</returns>
    Task<string?> Connect(string uid, string local, string studio);
    Task<RecordingApiResult<ZorezOruziIdentity>> Me(string uid, string? cursor);
}

/// <summary>
/// Gives a career back to the guest who began it: after the game was installed anew somebody else is signed in, and the platform
/// would take the player for a stranger.
/// </summary>
public sealed class ZorezOruziGuestRecovery(IZorezOruziGuestRecovery api)
{
    private const int MostPages = 101;

    /// <summary>Set while the earlier guest is signed in but not yet confirmed.</summary>
    public ZorezOruziRecoveryCheckpoint? Checkpoint { get; private set; }

    /// <summary>How long the server last wanted to be left alone.</summary>
    public double RetryAfterSeconds { get; private set; }

    public async Task<ZorezOruziRecoveryOutcome> Run(string local, string name)
    {
        RetryAfterSeconds = 0;
        if (!api.LocalCurrent || !PlatformId.IsGuid(local) || string.IsNullOrWhiteSpace(name))
            return ZorezOruziRecoveryOutcome.ContextChanged;
        if (Checkpoint is null && await SignIn(local, name) is { } failure)
            return failure;
        var (uid, studio) = (Checkpoint!.Uid, Checkpoint.StudioCareer);
        if (!PlatformId.IsSame(local, Checkpoint.LocalCareer) || !IsCurrent(uid))
            return ZorezOruziRecoveryOutcome.ContextChanged;

        var isRefreshed = await api.Refresh(uid);
        if (!isRefreshed)
            return ZorezOruziRecoveryOutcome.Retry;
        if (!IsCurrent(uid))
            return ZorezOruziRecoveryOutcome.ContextChanged;
        api.ClearCaches();

        var connected = await api.Connect(uid, local, studio);
        if (!IsCurrent(uid))
            return ZorezOruziRecoveryOutcome.ContextChanged;
        return PlatformId.IsSame(connected, studio) ? await FindArtist(uid, studio) : ZorezOruziRecoveryOutcome.SupportRequired;
    }

    private bool IsCurrent(string uid) => api.LocalCurrent && api.CurrentUid == uid;

    /// <returns>None when the earlier guest is signed in.</returns>
    private async Task<ZorezOruziRecoveryOutcome?> SignIn(string local, string name)
    {
        if (!api.EligibleGuest || api.CurrentUid is not { Length: > 0 } guest)
            return ZorezOruziRecoveryOutcome.SupportRequired;
        var result = await api.Request(guest, local, name);
        if (!IsCurrent(guest))
            return ZorezOruziRecoveryOutcome.ContextChanged;
        RetryAfterSeconds = result.RetryAfterSeconds;
        if (!result.Succeeded)
            return result.Status == 403 ? ZorezOruziRecoveryOutcome.SupportRequired : ZorezOruziRecoveryOutcome.Retry;
        if (result.Value is not { next_action: "sign_in_with_custom_token", studio_career_id: { } studio, custom_token: { } token } answer
            || !PlatformId.IsSame(answer.career_id, local) || !PlatformId.IsGuid(studio) || string.IsNullOrWhiteSpace(token))
        {
            return ZorezOruziRecoveryOutcome.Retry;
        }

        answer.custom_token = null;
        var uid = await api.Exchange(token);
        if (string.IsNullOrEmpty(uid) || !IsCurrent(uid))
            return ZorezOruziRecoveryOutcome.ContextChanged;
        Checkpoint = new(uid, local, studio);
        api.ClearCaches();
        return null;
    }

    /// <summary>Exactly one artist must belong to the career.</summary>
    private async Task<ZorezOruziRecoveryOutcome> FindArtist(string uid, string studio)
    {
        var seen = new HashSet<string>();
        for (string? cursor = null; ;)
        {
            var result = await api.Me(uid, cursor);
            if (!IsCurrent(uid))
                return ZorezOruziRecoveryOutcome.ContextChanged;
            RetryAfterSeconds = result.RetryAfterSeconds;
            if (result is not { Succeeded: true, Value: { artists: { } artists } identity })
                return ZorezOruziRecoveryOutcome.Retry;
            var own = artists.Count(artist => PlatformId.IsSame(artist.career_id, studio) && PlatformId.IsGuid(artist.artist_id));
            if (own == 1)
            {
                Checkpoint = null;
                return ZorezOruziRecoveryOutcome.Restored;
            }
            cursor = identity.next_cursor;
            if (own > 1 || string.IsNullOrEmpty(cursor))
                return ZorezOruziRecoveryOutcome.SupportRequired;
            if (!PlatformId.IsGuid(cursor) || seen.Count >= MostPages || !seen.Add(cursor))
                return ZorezOruziRecoveryOutcome.Retry;
        }
    }
}
