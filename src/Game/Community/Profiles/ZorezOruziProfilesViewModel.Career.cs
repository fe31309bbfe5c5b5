using System.Collections;

namespace KEL;

/// <summary>The career that is played, as the platform calls it.</summary>
public sealed partial class ZorezOruziProfilesViewModel
{
    /// <summary>Tells which career of the platform the one that is played belongs to.</summary>
    /// <param name="current">From when on this is false nobody is told anything.</param>
    /// <param name="done">Gets none when the career couldn't be connected.</param>
    public static void ResolveCurrentCareer(string? uid, Func<bool> current, Action<string?> done) =>
        ZorezOruziHttp.Ensure().Run(Resolving(uid, current, done));

    private static IEnumerator Resolving(string? uid, Func<bool> current, Action<string?> done)
    {
        var (service, career, environment) = (SongRecordingService.Ensure(), Attributes.gameID, SongRecordingService.SongCreditEnvironment);
        var connecting = service.SyncCurrentCareer(uid ?? "");
        yield return Wait.Until(() => connecting.IsCompleted || !current());
        if (!current())
            yield break;
        var isConnected = connecting.Exception is null && !connecting.IsCanceled;
        var isSame = SignedCalls.CurrentUid == uid && Attributes.gameID == career && SongRecordingService.SongCreditEnvironment == environment;
        done(isConnected && isSame ? service.StudioCareer(uid, environment, career) : null);
    }
}
