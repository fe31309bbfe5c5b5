namespace KEL.Backend;

/// <summary>
/// The backend, inside the test's process. While it lives the game has an address and online services; it answers within the
/// call, so a test only makes frames. Create it before the game or the career, and dispose it after them.
/// <code>
/// using var server = new TestServer();
/// using var game = new TestGame();                     // signs in by itself
/// using (server.Fail("POST /users/sync", 500)) ...
/// Assert.Equal("Ana", server.Received("POST /bands/create").Last().Body["name"]?.ToString());
/// </code>
/// With a TestCareer in place of a game, <see cref="SignIn"/> starts the services. Routes: <see cref="RouteGroup"/>.
/// </summary>
public sealed class TestServer : HttpMessageHandler
{
    public const string Address = "https://backline.test";

    private readonly List<(Route Route, Func<Request, object?> Answer, bool IsOpen)> routes = [];
    private readonly Dictionary<Type, RouteGroup> groups = [];
    private readonly Dictionary<string, Answer> firstAnswers = [];
    private readonly List<Trouble> troubles = [];
    private readonly List<Request> received = [];
    private readonly List<Action> restore = [];
    private readonly Lock gate = new();

    public TestServer()
    {
        (Accounts, Store) = (new TestAccounts(this), new TestStore(this));
        Replace(() => WebCall.Handler, handler => WebCall.Handler = handler, this);
        Replace(() => CloudAuthManager.Address, address => CloudAuthManager.Address = address, Address);
        Replace(() => Cloud.Start, start => Cloud.Start = start, Start);
        Replace(() => Cloud.Accounts, accounts => Cloud.Accounts = accounts, Accounts);
        Replace(() => Cloud.Files, files => Cloud.Files = files, Store);
        Replace(() => Cloud.Documents, documents => Cloud.Documents = documents, Store);
        Replace(() => Cloud.Flags, flags => Cloud.Flags = flags, Flags);
        Replace(() => Cloud.Push, push => Cloud.Push = push, Push);
        var types = typeof(RouteGroup).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(RouteGroup)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal);
        foreach (var type in types)
            groups[type] = ((RouteGroup)Activator.CreateInstance(type)!).On(this);
        foreach (var group in groups.Values)
            group.Begin();
    }

    public TestStart Start { get; } = new();

    /// <summary>The sign-in service: who has an account, and who is signed in on this device.</summary>
    public TestAccounts Accounts { get; }

    /// <summary>What the game keeps with the platform.</summary>
    public TestStore Store { get; }

    public TestFlags Flags { get; } = new();
    public TestPush Push { get; } = new();

    /// <summary>Nothing gets through, sign-ins included.</summary>
    public bool IsDown { get; set; }

    /// <summary>All requests that arrived, the first one first.</summary>
    public IReadOnlyList<Request> AllReceived
    {
        get
        {
            lock (gate)
                return received.ToArray();
        }
    }

    public T Get<T>() where T : RouteGroup => (T)groups[typeof(T)];

    /// <summary>What arrived for a route: "POST /challenges/{id}/claim".</summary>
    public IReadOnlyList<Request> Received(string route)
    {
        var wanted = Route.Parse(route);
        return AllReceived.Where(wanted.Matches).ToList();
    }

    /// <summary>Refuses a route.</summary>
    /// <param name="retryAfter">The header of that name: seconds, or a date.</param>
    public Trouble Fail(string route, int status, string code = "TEST_FAILURE", string message = "", int times = int.MaxValue, string? retryAfter = null)
    {
        var refusal = Answer.Refuse(status, code, message);
        if (retryAfter is not null)
            refusal.Headers["Retry-After"] = retryAfter;
        return Add(new Trouble(route, TroubleKind.Refused, times, refusal));
    }

    public Trouble Trouble(string route, TroubleKind kind, int times = int.MaxValue) => Add(new Trouble(route, kind, times));

    /// <summary>Starts the services and signs in anonymously, where no whole game does so.</summary>
    public void SignIn()
    {
        CloudBootstrap.Init();
        CloudAuthManager.Instance.SetApiBases("");
        var signingIn = CloudAuthManager.Instance.EnsureSignedIn();
        if (!Loop.RunUntil(() => signingIn.IsCompleted, frames: 1000) || !signingIn.Result)
            throw new InvalidOperationException("Nobody could sign in.");
    }

    internal void Add(string route, Func<Request, object?> answer, bool isOpen) => routes.Add((Route.Parse(route), answer, isOpen));

    internal void Replace<T>(Func<T> get, Action<T> set, T value)
    {
        var before = get();
        restore.Insert(0, () => set(before));
        set(value);
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage message, CancellationToken stop)
    {
        if (IsDown)
            throw new HttpRequestException("The network is down");
        var request = await Request.Read(message);
        Trouble? trouble;
        Answer answer;
        lock (gate)
        {
            trouble = troubles.Find(trouble => trouble.Happens(request));
            if (trouble?.Kind is TroubleKind.Unreachable)
                throw new HttpRequestException("The network is down");
            received.Add(request);
            answer = trouble?.Refusal ?? Work(request);
        }
        if (trouble?.Kind is TroubleKind.Lost)
            throw new HttpRequestException("The connection was lost");
        if (trouble?.Kind is TroubleKind.Late)
            await trouble.Released.WaitAsync(stop);
        return (trouble?.Kind is TroubleKind.Broken ? Answer.Of("{\"half\": ") : answer).Message();
    }

    protected override void Dispose(bool disposing)
    {
        foreach (var trouble in troubles)
            trouble.Dispose();
        foreach (var action in restore)
            action();
        restore.Clear();
        base.Dispose(disposing);
    }

    private Trouble Add(Trouble trouble)
    {
        lock (gate)
            troubles.Insert(0, trouble);
        return trouble;
    }

    private Answer Work(Request request)
    {
        var (route, work, isOpen) = routes.Find(route => route.Route.Matches(request));
        if (route is null)
            return Answer.Refuse(404, request.Address.StartsWith(Address + "/zorezoruzi", StringComparison.Ordinal) ? "ZOREZORUZI_DISABLED" : "NOT_FOUND");
        request.User = Accounts.Owner(request.Header("Authorization"));
        if (request.User is null && !isOpen)
            return Answer.Refuse(401, "UNAUTHORIZED");
        route.Fill(request);
        var key = request.IdempotencyKey == "" ? "" : $"{request.User?.Uid} {request.Line} {request.IdempotencyKey}";
        if (firstAnswers.TryGetValue(key, out var first))
            return first;
        var answer = Answer.Of(work(request));
        if (key != "")
            firstAnswers[key] = answer;
        return answer;
    }
}
