namespace KEL;

/// <summary>Starts the online services, once, and tells those who wait when they are ready. A game without an online project starts nothing.</summary>
public static class CloudBootstrap
{
    private static TaskCompletionSource<bool> core = new(), start = new();
    private static bool hasBegun;

    static CloudBootstrap() => Loop.OnReset(() => (core, start, hasBegun) = (new(), new(), false));

    /// <summary>What the services need is there.</summary>
    public static bool IsCoreReady => core.Task is { IsCompletedSuccessfully: true, Result: true };

    /// <summary>All of them have started.</summary>
    public static bool IsInitializationComplete => start.Task.IsCompletedSuccessfully;

    public static void Init()
    {
        if (hasBegun)
            return;
        hasBegun = true;
        Loop.Call(() => _ = Start());
    }

    /// <summary>Fails when the services can't be started.</summary>
    public static Task WaitForInitializationAsync() => start.Task;

    /// <summary>Never fails: false when there are no services.</summary>
    public static Task<bool> WaitForCoreReadyAsync() => core.Task;

    private static async Task Start()
    {
        if (!Cloud.Start.IsConfigured)
        {
            Fail(new CloudException(CloudFault.Offline, "The game has no online services."));
            return;
        }
        var (isReady, signal) = (core, start);
        try
        {
            if (!await Cloud.Start.Prepare())
                throw new CloudException(CloudFault.Offline, "What the online services need isn't available.");
            isReady.TrySetResult(true);
            KeepRecordsLocally();
            signal.TrySetResult(true);
            Log.Info("[CloudBootstrap] The online services have started");
        }
        catch (Exception failure)
        {
            Log.Error("[CloudBootstrap] The online services can't be started: " + failure.Message);
            if (isReady == core)
                Fail(failure);
        }
    }

    /// <summary>Two running games can't share the records that are kept on the device: the second one keeps none.</summary>
    private static void KeepRecordsLocally()
    {
        Cloud.Documents.KeepsLocally = false;
        if (Cloud.Documents.IsHeldByAnother)
            Log.Warn("[CloudBootstrap] Another running game holds the local records; this one keeps none");
        else
            Cloud.Documents.KeepsLocally = true;
    }

    private static void Fail(Exception failure)
    {
        core.TrySetResult(false);
        start.TrySetException(failure);
        _ = start.Task.Exception;  // Nobody has to wait for it.
    }
}
