namespace KEL;

/// <summary>A client of the music platform. Whoever makes one disposes it, and hears nothing of its calls from then on.</summary>
public abstract class ZorezOruziClient : IDisposable
{
    protected bool IsDisposed { get; private set; }

    /// <summary>Aborts this client's calls.</summary>
    public virtual void Cancel()
    {
        if (!IsDisposed)
            ZorezOruziHttp.Ensure().Cancel(this);
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;
        Cancel();
        IsDisposed = true;
        GC.SuppressFinalize(this);
    }

    protected void Send<T>(string method, string path, object? body, string? uid, Action<RecordingApiResult<T>> done) where T : class =>
        ZorezOruziHttp.Ensure().Json(this, Liveness(uid), method, path, body, uid, done);

    /// <summary>Whether a call that begins now is still wanted when its answer comes.</summary>
    protected virtual Func<bool> Liveness(string? uid) => () => !IsDisposed;

    protected static string CursorQuery(string? cursor) => string.IsNullOrEmpty(cursor) ? "" : "&cursor=" + PlatformId.Escape(cursor);

    protected static string PageQuery(string? cursor) => "?limit=20" + CursorQuery(cursor);
}
