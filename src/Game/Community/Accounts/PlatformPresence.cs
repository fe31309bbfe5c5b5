namespace KEL;

/// <summary>Who plays which career, as the platform tells them apart. What was begun for one of them concerns no other.</summary>
internal sealed record PlatformPresence(string Uid, string Career, string Environment, int Identity, DataService Database)
{
    /// <summary>None while nobody is signed in or no career is played.</summary>
    public static PlatformPresence? Now =>
        GameManager.isGameActive && CloudBootstrap.IsCoreReady && !ZorezOruziGuestRecoveryRuntime.BlocksWrites
        && GameManager.PlayerDataService is { IsOpen: true } database
        && SignedCalls.CurrentUid is { Length: > 0 } uid
            ? new(uid, Attributes.gameID, SongRecordingService.SongCreditEnvironment, ZorezOruziGuestRecoveryRuntime.IdentityRevision, database)
            : null;
}
