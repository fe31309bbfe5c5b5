/*
 * Checks accounts, bands, settings, push messages, remote flags and crash reports against a test
 * server that stands in for the backend. Requests move on with the ticks of Loop, so a test starts
 * something, lets Run or a few ticks carry it through, and then reads what the server received or
 * what the service holds. The services are shared instances that outlive a test, which is why Loop
 * is reset before signing in and again before the server goes.
 */
namespace KEL.Tests;

public sealed class AccountServiceTests : IDisposable
{
    private readonly TestServer server = new();

    public AccountServiceTests()
    {
        Loop.Reset();
        server.SignIn();
    }

    public void Dispose()
    {
        Loop.Reset();
        server.Dispose();
    }

    [Fact]
    public void The_last_name_counts_however_late_earlier_answers_come()
    {
        var errors = new List<string>();
        UserManager.Instance.OnUserError += errors.Add;
        // The next two syncs are held back until Release. The tick gets the registration under way
        // first, so that answers to earlier requests arrive after the new name was chosen.
        using (var late = server.Trouble("POST /users/sync", TroubleKind.Late, times: 2))
        {
            var registering = UserManager.Instance.ConvertAnonymousAccount("ana@home.test", "secret-1", "Ana");
            Loop.Tick(0.1);
            late.Release();
            Run(registering);
        }
        // Without a user the left side is a tuple of nulls, so the comparison fails with a
        // readable message instead of an exception.
        Assert.Equal(("Ana", "ana@home.test", false), UserManager.Instance.CurrentUser is { } user
            ? (user.display_name, user.email, user.is_anonymous) : default);
        Assert.Equal("Ana", server.Get<Account>().Names.Values.Single());
        using (server.Fail("POST /users/sync", 500))
            Run(UserManager.Instance.UpdateDisplayName("Bea"));
        // Errors were collected from the start, so this also proves that the late answers raised
        // none.
        Assert.Equal(["Failed to sync user data with server"], errors);
    }

    [Fact]
    public void Bands_are_kept_as_the_backend_has_them()
    {
        var bands = BandManager.Instance;
        Run(bands.CreateNewBand("Nightjar", "Pop", 12, 2024));
        var first = bands.CurrentBand!;
        // Week and year travel as text: reading them as strings would throw if they were sent as
        // numbers.
        var sent = server.Received("POST /bands/create").Single().Body;
        Assert.Equal(("12", "2024", first.game_id),
            (sent["formation_week"]!.GetValue<string>(), sent["formation_year"]!.GetValue<string>(), sent["game_id"]!.GetValue<string>()));
        Run(bands.CreateNewBand("Second", "Rock", 1, 2025));
        // A refused deletion must show in the task, and the list loaded afterwards must still hold
        // both bands.
        using (server.Fail("POST /bands/delete", 500))
            Assert.True(Run(bands.DeleteBand(first.game_id)).IsFaulted);
        Run(bands.LoadUserBands());
        Assert.Equal(["Nightjar", "Second"], bands.UserBands.Select(band => band.name));
        // Made the current band first, so that its deletion also has to clear CurrentBand.
        bands.SelectBand(first.game_id);
        Run(bands.DeleteBand(first.game_id));
        Assert.Equal((null, "Second"), (bands.CurrentBand, bands.UserBands.Single().name));
    }

    [Fact]
    public void A_setting_is_sent_once_for_each_value_and_account()
    {
        // The refused request counts as received but not as sent, so the same value goes out
        // again. In the loop "animated" equals "Animated" and is skipped; the other three go.
        // After the logout the new account gets its own, which makes five.
        using (server.Fail("PUT /users/game-settings", 500))
            Capture("Animated");
        foreach (var mode in (string[])["Animated", "animated", "Static Portrait", "Animated"])
            Capture(mode);
        Run(CloudAuthManager.Instance.LogoutUser());
        Capture("Portrait");
        Assert.Equal(["animated", "animated", "static_portrait", "animated", "auto"],
            server.Received("PUT /users/game-settings").Select(request => $"{request.Body["characterDisplayMode"]}"));

        static void Capture(string mode)
        {
            GameSettingsCaptureService.CaptureCharacterDisplayMode(mode);
            // Gives the request time to go out and be answered before the next value is captured.
            for (var frame = 0; frame < 3; frame++)
                Loop.Tick(0.1);
        }
    }

    [Fact]
    public void A_device_belongs_to_whoever_is_signed_in_and_opens_what_was_written_to_them()
    {
        Assert.Equal("device-1", $"{server.Received("POST /notifications/devices/register").Last().Body["playerId"]}");
        var known = server.Received("POST /notifications/devices/register").Count;
        server.Push.Allow("device-1");
        // Logging out changes the user id, and the device has to be registered again under the new
        // one.
        Run(CloudAuthManager.Instance.LogoutUser());
        var last = server.Received("POST /notifications/devices/register").Last();
        Assert.Equal((CloudAuthManager.Instance.UserId, "device-1"), (last.User!.Uid, $"{last.Body["playerId"]}"));
        Assert.True(server.Received("POST /notifications/devices/register").Count > known);

        var opened = new List<ChatNotification>();
        PushManager.OnNavigateToConversation += opened.Add;
        // The id arrives as a number and is handed on as "7", a missing sender becomes "Unknown",
        // and "yes" doesn't count as verified. The second message names no conversation and must
        // open nothing.
        server.Push.Send(new(null, new Dictionary<string, object?> { ["type"] = "chat_message", ["conversationId"] = 7, ["fromIsVerified"] = "yes" }));
        server.Push.Send(new("Hi", new Dictionary<string, object?> { ["type"] = "chat_message" }));
        // The event is static and would go on calling this list in later tests.
        PushManager.OnNavigateToConversation -= opened.Add;
        Assert.Equal([new("7", null, "Unknown", null, null, false)], opened);
    }

    /// <summary>
    /// A remote value counts if it is a number from 0 to 1, with 1 included. Numbers outside and
    /// words give 0; 0.2 applies only where nothing was set.
    /// </summary>
    [Theory]
    [InlineData("1.5", 0)]
    [InlineData("-0.1", 0)]
    [InlineData("often", 0)]
    [InlineData("1", 1)]
    [InlineData(null, 0.2)]
    public void The_operators_chance_counts_only_where_it_is_one(string? remote, double chance)
    {
        if (remote is not null)
            server.Flags.Remote["song_credit_reward_offer_probability"] = remote;
        // Even a valid remote value has no effect before the flags are initialized.
        Assert.Equal(0, FeatureFlags.SongCreditRewardOfferProbability);
        Run(FeatureFlags.InitializeAsync(true));
        Assert.Equal((chance, true), (FeatureFlags.SongCreditRewardOfferProbability, FeatureFlags.WorldRumorsEnabled));
    }

    [Fact]
    public void What_led_to_a_crash_is_kept_until_it_can_be_reported()
    {
        Loop.Reset();
        var (lines, before) = (new List<string>(), Cloud.Crash);
        Cloud.Crash = new Reports(lines);
        // One line more than is kept. The first 200 survive and the last is dropped, as the
        // expected list shows; after Init, "now" is passed on directly.
        for (var line = 1; line <= 201; line++)
            CrashBreadcrumbs.Log($"{line}");
        Assert.Empty(lines);
        CloudBootstrap.Init();
        CrashBreadcrumbs.Log("now");
        FaultReport.Watch();
        Log.Fault("A step failed", new InvalidOperationException("unhandled"));
        Cloud.Crash = before;
        Assert.Equal([.. Enumerable.Range(1, 200).Select(line => $"{line}"), "now", "unhandled"], lines);
    }

    /// <summary>
    /// A code is found only in a JSON object whose "code" isn't null, and a number becomes text.
    /// Arrays, empty bodies and text that isn't JSON yield no code and no exception.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("[1]", "")]
    [InlineData("""{"code":null}""", "")]
    [InlineData("<html>", "")]
    [InlineData("""{"code":42}""", "42")]
    public void The_code_of_a_refusal_is_read_where_there_is_one(string body, string code) => Assert.Equal(code, ApiException.ExtractCode(body));

    /// <summary>
    /// Ticks until the task is completed, which includes failure, and gives up after 2000 frames.
    /// The task's exception isn't thrown here: callers that care look at IsFaulted.
    /// </summary>
    private static T Run<T>(T task) where T : Task
    {
        Assert.True(Loop.RunUntil(() => task.IsCompleted, sleep: 1, frames: 2000));
        return task;
    }

    /// <summary>
    /// Puts lines and error messages into one list, so that their order can be compared.
    /// </summary>
    private sealed class Reports(List<string> lines) : ICrash
    {
        public void Line(string text) => lines.Add(text);
        public void Key(string name, string value) { }
        public void Report(Exception error) => lines.Add(error.Message);
    }
}
