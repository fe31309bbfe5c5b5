using System.Collections;

namespace KEL;

/// <summary>
/// Requests in the name of whoever is signed in. Each carries their ID token, and is sent once more with a new one when the
/// backend doesn't accept the first.
/// </summary>
public sealed class SignedCalls
{
    private readonly Dictionary<WebCall, object> requests = [];

    public static string? CurrentUid => Cloud.Accounts.User?.Uid;

    /// <param name="owner">By whom the request can be aborted.</param>
    /// <param name="uid">Who was signed in when the call was decided on. For anybody else nothing is sent.</param>
    /// <param name="make">The request, anew for each time it is sent; none when it no longer makes sense.</param>
    /// <param name="done">Gets the request at its end, or none when nothing was sent. Whether the answer still concerns anybody is for it to decide.</param>
    /// <param name="isAlive">From when on this is false nothing more happens.</param>
    public IEnumerator Send(object owner, string? uid, Func<WebCall?> make, Action<WebCall?> done, Func<bool> isAlive)
    {
        for (var isFirst = true; isAlive(); isFirst = false)
        {
            if (!IsSignedIn(uid))
            {
                done(null);
                yield break;
            }
            var token = Cloud.Accounts.Token(force: !isFirst);
            yield return Wait.Until(() => token.IsCompleted || !isAlive());
            if (!isAlive())
                yield break;
            using var call = token.IsCompletedSuccessfully && !string.IsNullOrEmpty(token.Result) && IsSignedIn(uid) ? make() : null;
            if (call is null)
            {
                done(null);
                yield break;
            }
            call.Header("Authorization", "Bearer " + token.Result);
            requests[call] = owner;
            try
            {
                yield return Wait.For(call.Send());
            }
            finally
            {
                requests.Remove(call);
            }
            if (!isAlive())
                yield break;
            if (call.Status == 401 && isFirst && IsSignedIn(uid))
                continue;
            done(call);
            yield break;
        }
    }

    public void Abort(object owner)
    {
        foreach (var call in requests.Where(request => ReferenceEquals(request.Value, owner)).Select(request => request.Key).ToList())
            call.Abort();
    }

    public void AbortAll()
    {
        foreach (var call in requests.Keys.ToList())
            call.Abort();
    }

    private static bool IsSignedIn(string? uid) => !string.IsNullOrEmpty(uid) && CurrentUid == uid;
}
