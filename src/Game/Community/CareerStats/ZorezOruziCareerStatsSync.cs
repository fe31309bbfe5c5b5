namespace KEL;

/// <summary>
/// Keeps the platform's figures of one career equal to the save's: reads what the server has, compares, and sends what differs,
/// fifty songs at a time. A save that is older than the server's figures waits for the player's word.
/// </summary>
public sealed partial class ZorezOruziCareerStatsSync : IDisposable
{
    private const string ConflictStatus = "Career streams differ from this save. Review the current save to continue syncing.";
    private const string StorageStatus = "Career stream sync could not be saved on this device. Reopen the game to retry safely.";
    private const double CapturePause = 2;

    /// <summary>Only one at a time works for a career.</summary>
    private static readonly Dictionary<ZorezOruziCareerStatsScope, ZorezOruziCareerStatsSync> leases = [];

    private readonly ZorezOruziCareerStatsApi api = new();
    private readonly ZorezOruziCareerStatsScope scope;
    private readonly PlatformJournal<ZorezOruziCareerStatsJournal> store;
    private readonly Func<bool> current;
    private readonly Func<ZorezOruziCareerStatsCapture> capture;
    private readonly Func<double> clock;
    private readonly bool isLeased;

    private ZorezOruziCareerStatsJournal journal = new();
    private ZorezOruziCareerStatsCapture? prepared;
    private bool disposed, busy, paused, storeFault, explicitReconcile, readChanged;
    private bool refresh = true, dirty = true, initial = true;
    private int generation, readAttempts;
    private double captureDue;

    static ZorezOruziCareerStatsSync() => Loop.OnReset(leases.Clear);

    /// <param name="current">Whether the career is still open.</param>
    /// <param name="capture">Reads the save; may fail while it can't be read.</param>
    /// <param name="clock">Unix seconds.</param>
    public ZorezOruziCareerStatsSync(ZorezOruziCareerStatsScope scope, Func<bool> current, Func<ZorezOruziCareerStatsCapture> capture, Func<double> clock)
    {
        if (string.IsNullOrEmpty(scope.Uid) || !PlatformId.IsGuid(scope.LocalCareerId) || !PlatformId.IsGuid(scope.StudioCareerId))
            throw new ArgumentException("A registered career scope is required.");
        (this.scope, this.current, this.capture, this.clock) = (scope, current, capture, clock);
        store = new("career-stats", "Invalid career stats journal.", scope.Uid, scope.LocalCareerId, scope.StudioCareerId);
        isLeased = leases.TryAdd(scope, this);
        if (isLeased)
            Open();
        else
            (paused, Status) = (true, "Career streams are syncing in another session.");
    }

    /// <summary>The status or what can be done has changed.</summary>
    public event Action? Changed;

    /// <summary>The server has taken new figures.</summary>
    public event Action? Synced;

    public string Status { get; private set; } = "Waiting to sync career streams.";
    public bool IsBusy => !disposed && busy;

    /// <summary>The player can end it by their word.</summary>
    public bool HasConflict => journal.needs_reconciliation && !storeFault;

    private bool IsAlive => !disposed && isLeased && current();

    /// <summary>The save may hold other figures now.</summary>
    /// <param name="changed">None where nobody has read them yet.</param>
    public void CaptureChanged(ZorezOruziCareerStatsCapture? changed)
    {
        if (!IsAlive)
            return;
        (prepared, dirty, captureDue) = (changed, true, clock() + CapturePause);
    }

    /// <summary>Looks at the server's figures again.</summary>
    public void RequestRefresh()
    {
        if (!IsAlive || storeFault)
            return;
        (paused, refresh, dirty) = (false, true, true);
        Tick();
    }

    /// <summary>The player says that this save is the right one.</summary>
    public void ReconcileCurrentSave()
    {
        if (!IsAlive || storeFault)
            return;
        explicitReconcile = true;
        RequestRefresh();
    }

    /// <summary>Does what comes next, if anything. Runs in every frame.</summary>
    public void Tick()
    {
        if (!IsAlive || busy || paused || storeFault || clock() < journal.retry_not_before)
            return;
        if (journal.pending is { } write)
            Send(write);
        else if (refresh)
            Read();
        else if (dirty && (!HasConflict || explicitReconcile) && clock() >= captureDue)
            Plan();
    }

    public void Dispose()
    {
        if (disposed)
            return;
        disposed = true;
        busy = false;
        generation++;
        api.Dispose();
        if (isLeased)
            leases.Remove(scope);
        (Synced, Changed) = (null, null);
    }

    private void Open()
    {
        try
        {
            var kept = store.Load() ?? new();
            CareerStatsRules.Check(kept, scope);
            journal = kept;
            if (HasConflict)
                Status = ConflictStatus;
        }
        catch (Exception fault)
        {
            Log.Warn("[ZorezOruziCareerStats] The journal can't be read: " + fault.Message);
            (paused, storeFault, Status) = (true, true, StorageStatus);
        }
    }

    /// <summary>Writes a changed copy of the journal; only what is on disk holds.</summary>
    private bool Commit(Action<ZorezOruziCareerStatsJournal> change)
    {
        var next = CareerStatsRules.Copy(journal);
        change(next);
        try
        {
            CareerStatsRules.Check(next, scope);
            store.Save(next);
            journal = next;
            return true;
        }
        catch (Exception fault)
        {
            Log.Warn("[ZorezOruziCareerStats] The journal can't be written: " + fault.Message);
            (storeFault, busy, paused) = (true, false, true);
            Tell(StorageStatus);
            return false;
        }
    }

    private void Tell(string status)
    {
        Status = status;
        Changed?.Invoke();
    }
}
