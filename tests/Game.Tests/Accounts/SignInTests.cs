/*
 * Follows accounts through anonymous start, registration, logout, login and expired tokens against
 * a test server. Tests that need the whole game build a TestGame; the others reset the loop and
 * sign in through Start, which also begins collecting the log. Run drives frames until a task has
 * ended in whatever way, and the test then looks at its result, fault or cancellation. Troubles
 * set on the server decide when a reply comes, which makes overlapping calls repeatable.
 */
namespace KEL.Tests;

public sealed class SignInTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly List<string> log = [];

    private static CloudAuthManager Auth => CloudAuthManager.Instance;

    public void Dispose()
    {
        Loop.Reset();
        server.Dispose();
        // Runs after each test, since the class is built and disposed once per test: no line
        // logged since Start may hold a password or a mail address.
        Assert.DoesNotContain(log, line => line.Contains("secret") || line.Contains('@'));
    }

    [Fact]
    public void A_player_stays_the_same_from_run_to_run_and_the_backend_knows_their_careers()
    {
        using var game = new TestGame();
        Loop.RunUntil(() => Auth.IsLoggedIn);
        var player = Auth.UserId;
        Assert.True(Auth.IsAnonymous);
        game.Create(1, "Ana", "Lee", "Nightjar");
        Assert.Equal("Nightjar", server.Get<Account>().Bands[Attributes.gameID]["name"]?.ToString());

        using (server.Trouble("POST /bands/create", TroubleKind.Unreachable))
        {
            game.Start();
            game.Load(1);
        }
        // The server forgets its careers here, so the single one found after registering must have
        // been sent again by the registration.
        server.Get<Account>().Bands.Clear();
        Assert.Equal(player, Auth.UserId);
        Run(Auth.RegisterUser("ana@home.test", "secret-1"));
        // Registering turns the anonymous account into a named one under the same id, so what
        // belongs to the player stays theirs.
        Assert.Equal((player, false), (Auth.UserId, Auth.IsAnonymous));
        Assert.Single(server.Get<Account>().Bands);

        Run(Auth.LogoutUser());
        Assert.NotEqual(player, Auth.UserId);
        Run(Auth.LoginUser("ana@home.test", "secret-1"));
        Assert.Equal(player, Auth.UserId);
        Assert.Empty(game.Errors);

        TestGame.Leave();
        GameManager.DeleteSlot(1);
        Assert.Empty(server.Get<Account>().Bands);
    }

    [Fact]
    public void The_operators_message_is_shown_once()
    {
        (server.Flags.Remote["incident_banner_enabled"], server.Flags.Remote["incident_banner_message"]) = ("yes", "abc");
        using var game = new TestGame();
        Assert.True(Loop.RunUntil(() => XamlManager.MainViewModel?.ToastMessage == "abc", frames: 100));
        // The message is marked in the preferences, which outlast the restart below; the second
        // start must run its 100 frames without showing it.
        Assert.Equal(1, Prefs.Int("incident_shown_1099313834"));
        game.Start();
        Assert.False(Loop.RunUntil(() => XamlManager.MainViewModel?.ToastMessage == "abc", frames: 100));
    }

    [Fact]
    public void After_a_start_without_a_network_all_who_need_an_account_share_one_attempt()
    {
        Loop.Reset();
        // The network is down before Init, so the attempt made at the start fails within the five
        // ticks.
        server.IsDown = true;
        CloudBootstrap.Init();
        Auth.SetApiBases("");
        for (var frame = 0; frame < 5; frame++)
            Loop.Tick(0.1);
        Assert.False(Auth.IsLoggedIn);
        server.IsDown = false;
        // The held reply keeps the first attempt open while the second caller asks, so both wait
        // at the same time until Release.
        using var late = server.Trouble("POST /users/sync", TroubleKind.Late);
        Task<bool>[] asked = [Auth.EnsureSignedIn(), Auth.EnsureSignedIn()];
        late.Release();
        Assert.True(Loop.RunUntil(() => asked.All(one => one.IsCompleted), sleep: 1));
        Assert.All(asked, one => Assert.True(one.Result));
        Assert.Equal("uid-1", Auth.UserId);
    }

    [Theory]
    [InlineData("", "secret-1", "Invalid email format.")]
    [InlineData("new@home.test", "abc", "Password is too weak.")]
    [InlineData("taken@home.test", "secret-1", "Email already in use.")]
    public void Who_cannot_register_is_told_why(string email, string password, string reason)
    {
        Start();
        Run(Auth.RegisterUser("taken@home.test", "secret-1"));
        var told = new List<string>();
        // Subscribed only after the first registration, so the list holds nothing but the reason
        // for the second.
        Auth.OnAuthError += told.Add;
        Run(Auth.RegisterUser(email, password));
        Assert.Equal([reason], told);
    }

    [Fact]
    public void A_guarded_call_takes_one_new_token_and_delivers_nothing_to_another_account()
    {
        Start();
        using (var refusal = server.Fail("GET /bands/list", 401, "EXPIRED"))
        {
            var refused = Run(Auth.GetFromBase(Auth.ApiUrl, "/bands/list"));
            // Seen is 2: the first request and one repeat, after which the 401 reaches the caller.
            // Another kind of exception gives the default tuple and fails the comparison.
            Assert.Equal((401, "EXPIRED", 2), refused.Exception!.InnerException is ApiException error ? (error.Status, error.Code, refusal.Seen) : default);
        }
        var tokens = server.Received("GET /bands/list").Select(request => request.Header("Authorization"));
        // Different headers prove that the repeat carried a new token and not the refused one.
        Assert.Distinct(tokens);

        using var late = server.Trouble("GET /bands/list", TroubleKind.Late);
        var call = Auth.GetFromApi("/bands/list");
        Run(Auth.LogoutUser());
        // The reply arrives only after the logout, so the call must end as cancelled and not hand
        // over data asked for by the previous account.
        late.Release();
        Assert.True(Run(call).IsCanceled);
    }

    private void Start()
    {
        Loop.Reset();
        Log.Written += (_, line) => log.Add(line);
        server.SignIn();
    }

    private static T Run<T>(T task) where T : Task
    {
        Assert.True(Loop.RunUntil(() => task.IsCompleted, sleep: 1, frames: 2000));
        return task;
    }
}
