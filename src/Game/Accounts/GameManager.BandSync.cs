namespace KEL;

/// <summary>The online services know a career by its game id. Without an account the game is offline, and nothing waits for them.</summary>
public partial class GameManager
{
    /// <summary>Registrations that still run; those that ended in any way are dropped first.</summary>
    public static bool IsBandSyncInProgress
    {
        get
        {
            pendingBandSyncs.RemoveAll(sync => sync.IsCompleted);
            return pendingBandSyncs.Count > 0;
        }
    }

    /// <summary>Registers the open career. While nobody is signed in that waits for the sign-in.</summary>
    public static void SyncBandWithBackend()
    {
        if (CloudAuthManager.CanSignIn && CloudAuthManager.Instance.IsLoggedIn)
            pendingBandSyncs.Add(RegisterBand());
    }

    /// <summary>The backend hears of it when it can; the player doesn't wait for that.</summary>
    private static void ForgetBand(string gameId)
    {
        if (gameId != "" && CloudAuthManager.CanSignIn && CloudAuthManager.Instance.IsLoggedIn)
            _ = Forget();

        async Task Forget()
        {
            try
            {
                await BandManager.Instance.DeleteBand(gameId);
            }
            catch (Exception failure)
            {
                Log.Warn("The deleted career is still registered: " + failure.GetType().Name);
            }
        }
    }

    private static async Task RegisterBand()
    {
        // Another career may be open before there is a token.
        var band = new { game_id = Attributes.gameID, name = bandName, Attributes.genre, current_week = week, current_year = year };
        try
        {
            // The token at hand may be hours old.
            await CloudAuthManager.Instance.RefreshIdToken();
            var answer = await CloudAuthManager.Instance.PostToApi("/bands/create", band);
            Log.Info(answer is null ? "The band is registered at the next sign-in" : "Band data successfully synced with backend");
        }
        catch (Exception failure)
        {
            Log.Warn("Failed to sync band data: " + failure.GetType().Name);
        }
    }
}
