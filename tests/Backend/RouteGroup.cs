namespace KEL.Backend;

/// <summary>
/// The routes of one subject, and what the server remembers of it. Every class derived from this joins each new server by
/// itself. Write one file in Groups/ for it:
/// <code>
/// public sealed class Rewards : RouteGroup
/// {
///     public List&lt;string&gt; Claimed { get; } = [];
///
///     protected override void Join()
///     {
///         On("GET /challenges/active", _ => new { challenges = ... });
///         On("POST /challenges/{id}/claim", request =>
///         {
///             if (Claimed.Contains(request.Values["id"])) return Answer.Refuse(409, "ALREADY_CLAIMED");
///             ...
///         });
///         OnOpen("GET /charts/live", ...);  // without a token
///     }
/// }
/// </code>
/// A test reads it as <c>server.Get&lt;Rewards&gt;().Claimed</c>, a group another one as <c>Server.Get&lt;Events&gt;()</c>. A group that
/// brings a fake service or sets an address does so with <see cref="Replace"/>.
/// </summary>
public abstract class RouteGroup
{
    protected TestServer Server { get; private set; } = null!;

    internal RouteGroup On(TestServer server)
    {
        Server = server;
        return this;
    }

    internal void Begin() => Join();

    protected abstract void Join();

    /// <summary>Only for those who are signed in; a wrong token gets a 401 before the route hears of it.</summary>
    protected void On(string route, Func<Request, object?> answer) => Server.Add(route, answer, isOpen: false);

    /// <summary>For everybody.</summary>
    protected void OnOpen(string route, Func<Request, object?> answer) => Server.Add(route, answer, isOpen: true);

    /// <summary>Sets something of the game for as long as the server lives: <c>Replace(() => Cloud.Ads, ads => Cloud.Ads = ads, new TestAds())</c>.</summary>
    protected void Replace<T>(Func<T> get, Action<T> set, T value) => Server.Replace(get, set, value);
}
