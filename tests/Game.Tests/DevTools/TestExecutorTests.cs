namespace KEL.Tests;

public sealed class TestExecutorTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly List<string> lines = [];
    private readonly TestExecutor executor;

    public TestExecutorTests()
    {
        game.Create(1, "Ana", "O'Hara");
        executor = new SceneObject("Tools").Add<TestExecutor>();
        Log.Written += (_, line) => lines.Add(line);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_answer_of_every_card_can_be_given()
    {
        // Some cards end with a member who leaves.
        for (var position = 2; position < 12; position++)
            Db.Execute("INSERT INTO bandmembers (name, firstname, lastname, player, role, bandpos, gender, age) VALUES (?1, ?1, '', 0, 'Drummer', ?2, 'Male', 24)", $"Bo {position}", position);
        executor.SongCount = 1;
        executor.RunNewSongWrittenTest();
        WaitFor("1 songs have been written");
        executor.RunCreateSingleTest();
        WaitFor("Successfully created single");
        executor.RunReleaseTest();
        WaitFor("Successfully completed NewReleaseTest");
        Db.Execute("UPDATE Songs SET TotalStreamsUSA = 1000 WHERE Player = 1");

        executor.RunEventsTest();
        WaitFor("All game events tested successfully.");
        Assert.Contains($"Event {Db.ExecuteScalar<int>("SELECT COUNT(*) FROM GameEvents")} tested successfully.", lines);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_career_can_be_driven_into_a_flop()
    {
        executor.RunTestFlopEra();
        WaitFor("Successfully completed NewReleaseTest", 2);
        Assert.Equal((16, 2, 3), (KELUtil.GetPlayerSongCount(), KELUtil.GetPlayerAlbumCount(), KELUtil.GetPlayerSingleCount()));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(typeof(HubTester))]
    [InlineData(typeof(SongTraitDebugger))]
    [InlineData(typeof(InviteTester))]
    [InlineData(typeof(WorldTester))]
    public void Each_command_of_a_tool_can_be_given(Type tool)
    {
        var page = new DevToolViewModel(tool);
        foreach (var command in page.Commands)
        {
            command.Command.Execute();
            Loop.Tick(0.1);
        }
        Assert.NotEmpty(page.Lines);
        Assert.Empty(game.Errors);
    }

    private void WaitFor(string line, int times = 1) => Assert.True(Loop.RunUntil(() => lines.Count(said => said == line) == times), string.Join('\n', game.Errors));
}
