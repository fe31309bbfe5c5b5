using System.Collections;
using System.Net.Http.Headers;
using System.Text.Json;

namespace KEL;

/// <summary>The one way to the music platform: calls for whoever is signed in, and news of who that is.</summary>
public sealed class ZorezOruziHttp : SceneComponent
{
    private const float CallPatience = 25, ProbePatience = 20, ConnectPatience = 20;

    private readonly SignedCalls calls = new();
    private readonly Dictionary<object, Action<string?>> observers = new(ReferenceEqualityComparer.Instance);
    private string? lastUid;

    /// <summary>All paths of the platform go on from here.</summary>
    public static string Root => CloudAuthManager.Address + "/zorezoruzi";

    public static ZorezOruziHttp Ensure() => Scene.Ensure<ZorezOruziHttp>("ZorezOruziHttp");

    /// <param name="owner">By whom the call can be cancelled.</param>
    /// <param name="isAlive">From when on this is false the answer is dropped.</param>
    /// <param name="path">Below <see cref="Root"/>, with its query.</param>
    /// <param name="uid">Who was signed in when the call was decided on. For anybody else it ends as unauthorized.</param>
    public void Json<T>(object owner, Func<bool> isAlive, string method, string path,
        object? body, string? uid, Action<RecordingApiResult<T>> done) where T : class =>
        JsonIdempotent(owner, isAlive, method, path, body, uid, null, done);

    /// <param name="key">By which the server knows a call that is repeated.</param>
    public void JsonIdempotent<T>(object owner, Func<bool> isAlive, string method, string path,
        object? body, string? uid, string? key, Action<RecordingApiResult<T>> done) where T : class
    {
        var text = body is null ? null : JsonSerializer.Serialize(body, Engine.Json.Plain);
        Run(calls.Send(owner, uid, Make,
            call => done(call is null || SignedCalls.CurrentUid != uid ? RecordingApiResult<T>.SignedOut() : Read<T>(call)), isAlive));

        WebCall Make()
        {
            var call = new WebCall(method, Root + path, text is null ? null : new StringContent(text, new MediaTypeHeaderValue("application/json")))
            {
                Timeout = CallPatience, Redirects = false
            };
            if (key is not null)
                call.Header("Idempotency-Key", key);
            call.Header("Cache-Control", "no-store");
            return call;
        }
    }

    /// <summary>Asks whether a track can be heard, by its first byte.</summary>
    /// <param name="done">Gets the status.</param>
    public void Probe(object owner, Func<bool> isAlive, string track, string session, string? uid, Action<long> done)
    {
        Run(calls.Send(owner, uid, Make, Tell, isAlive));

        WebCall Make()
        {
            var call = new WebCall("GET", AudioUrl(track, session)) { Timeout = ProbePatience, Redirects = false };
            call.Header("Range", "bytes=0-0");
            return call;
        }

        void Tell(WebCall? call)
        {
            if (call is null)
                done(401);
            else if (SignedCalls.CurrentUid == uid)
                done(call.Status);
        }
    }

    public static string AudioUrl(string track, string session) => $"{Root}/tracks/{PlatformId.Escape(track)}/audio?session_id={PlatformId.Escape(session)}";

    public void Cancel(object owner) => calls.Abort(owner);

    /// <summary>Tells the owner from now on when somebody else is signed in.</summary>
    public void Monitor(object owner, Action<string?> changed)
    {
        // A change that nobody has told yet concerns only those who watched before it.
        var uid = CloudBootstrap.IsCoreReady ? SignedCalls.CurrentUid : null;
        if (uid != lastUid)
            Announce(uid);
        observers[owner] = changed;
    }

    public void Unmonitor(object owner)
    {
        observers.Remove(owner);
        Cancel(owner);
    }

    /// <summary>Everybody begins anew, also when the account has stayed the same.</summary>
    public void ResetAccountContext()
    {
        calls.AbortAll();
        Announce(null);
        if (!ZorezOruziGuestRecoveryRuntime.Busy)
            Announce(SignedCalls.CurrentUid);
    }

    /// <summary>Waits until the platform can be used.</summary>
    /// <param name="done">Gets who is signed in, or none.</param>
    public void Connect(object owner, Func<bool> isAlive, Action<string?> done) => Run(Connecting(isAlive, done));

    protected override void Frame()
    {
        if (CloudBootstrap.IsCoreReady && SignedCalls.CurrentUid != lastUid)
            Announce(SignedCalls.CurrentUid);
    }

    protected override void Destroyed()
    {
        calls.AbortAll();
        observers.Clear();
    }

    private static IEnumerator Connecting(Func<bool> isAlive, Action<string?> done)
    {
        var deadline = FrameClock.Real + ConnectPatience;
        var core = CloudBootstrap.WaitForCoreReadyAsync();
        yield return Wait.Until(() => core.IsCompleted || IsOver());
        if (!isAlive())
            yield break;
        if (core is not { IsCompletedSuccessfully: true, Result: true })
        {
            done(null);
            yield break;
        }
        yield return Wait.Until(() => !ZorezOruziGuestRecoveryRuntime.Busy || !isAlive());
        if (!isAlive())
            yield break;
        if (SignedCalls.CurrentUid is null)
        {
            var signIn = CloudAuthManager.Instance.EnsureSignedIn();
            yield return Wait.Until(() => signIn.IsCompleted || IsOver());
        }
        if (isAlive())
            done(SignedCalls.CurrentUid);

        bool IsOver() => !isAlive() || FrameClock.Real >= deadline;
    }

    private static RecordingApiResult<T> Read<T>(WebCall call) where T : class
    {
        var value = call.Succeeded ? ApiAnswer.Read<T>(call.Text) : null;
        return new()
        {
            Value = value, Succeeded = value is not null, Status = call.Status, Uncertain = ApiAnswer.IsUncertain(call.Status),
            RetryAfterSeconds = ApiAnswer.RetryAfter(call), ErrorCode = value is null ? ApiAnswer.ErrorCode(call) : null,
        };
    }

    private void Announce(string? uid)
    {
        lastUid = uid;
        foreach (var changed in observers.Values.ToArray())
            changed(uid);
    }
}
