/*
 * Runs the developer tools against a real game and checks that they finish without errors. The
 * constructor creates the game, then the executor, and collects each line written to the log. The
 * executor's runs report their end only there, so WaitFor drives the Loop until the awaited line
 * has appeared. Other tools are called directly, through DevToolViewModel or as components, and
 * judged by the data they leave.
 */
namespace KEL.Tests;

public sealed class TestExecutorTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly List<string> lines = [];
    private readonly TestExecutor executor;

    public TestExecutorTests()
    {
        // The game has to exist before the executor is added. Keep the apostrophe in the name: SQL
        // that pastes the name into its text would break at it. Listening starts last, so lines
        // from creating the game are not counted.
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
        // Others tell of the acts on the player's label.
        PlayerLabelManager.Instance.Found("Night Heron Records", ["Pop"], "USA", "vinyl");
        Db.Execute("INSERT INTO bands (name, company) VALUES ('Glass Orchard', 'Night Heron Records'), ('Low Tide', 'Night Heron Records')");
        executor.SongCount = 1;
        // Each run goes on over turns of the Loop and builds on the one before: songs, then a
        // single, then its release. Starting the next before the awaited line would find nothing
        // to work with.
        executor.RunNewSongWrittenTest();
        WaitFor("1 songs have been written");
        executor.RunCreateSingleTest();
        WaitFor("Successfully created single");
        executor.RunReleaseTest();
        WaitFor("Successfully completed NewReleaseTest");
        Db.Execute("UPDATE Songs SET TotalStreamsUSA = 1000 WHERE Player = 1");

        executor.RunEventsTest();
        WaitFor("All game events tested successfully.");
        // The number of rows in GameEvents names the last event, so this line appears only if the
        // run got through to the end of the table.
        Assert.Contains($"Event {Db.ExecuteScalar<int>("SELECT COUNT(*) FROM GameEvents")} tested successfully.", lines);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_career_can_be_driven_into_a_flop()
    {
        executor.RunTestFlopEra();
        // The era contains two releases, and the same line ends both, so the second one has to be
        // awaited before counting.
        WaitFor("Successfully completed NewReleaseTest", 2);
        Assert.Equal((16, 2, 3), (KELUtil.GetPlayerSongCount(), KELUtil.GetPlayerAlbumCount(), KELUtil.GetPlayerSingleCount()));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(typeof(HubTester))]
    [InlineData(typeof(SongTraitDebugger))]
    [InlineData(typeof(InviteTester))]
    [InlineData(typeof(HalftimeTester))]
    [InlineData(typeof(LiveShowTester))]
    [InlineData(typeof(DavevErizezuvCommercialTestHarness))]
    [InlineData(typeof(FeedTester))]
    [InlineData(typeof(FestivalTester))]
    [InlineData(typeof(WorldTester))]
    [InlineData(typeof(StoryTester))]
    [InlineData(typeof(UploadTester))]
    public void Each_command_of_a_tool_can_be_given(Type tool)
    {
        var page = new DevToolViewModel(tool);
        foreach (var command in page.Commands)
        {
            // The tick after each command lets work that it started for the next turn run, so that
            // its errors are caught too.
            command.Command.Execute();
            Loop.Tick(0.1);
        }
        Assert.NotEmpty(page.Lines);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_label_s_rules_hold_and_its_tools_leave_it_as_it_was()
    {
        PlayerLabelManager.Instance.Found("Kettle Records", ["Pop"], "Local", "");
        // Level 2 and 700 XP are the state that the progression test has to restore after climbing
        // the ladder.
        Db.Execute("UPDATE recordlabels SET LabelXP = 700, LabelLevel = 2 WHERE isPlayerOwned = 1");
        var ladder = new SceneObject("Tools").Add<LabelProgressionTester>();
        ladder.RunFullProgressionTest();
        Assert.Equal("ALL TESTS PASSED ✅", ladder.LastTestResult);
        Assert.Equal((2, 700), (LabelManagerHelper.CurrentLabelFromDatabase!.Level, LabelManagerHelper.CurrentLabelFromDatabase.XP));

        var contracts = new SceneObject("Tools").Add<ContractRenewalTester>();
        // Counted before the scenario adds its act, so that the comparison after the cleanup shows
        // that nothing stays. The contract's id must be used before then, as the cleanup deletes
        // its row.
        var acts = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM bands");
        contracts.SetupTestScenario();
        Assert.True(LabelMode.ContractManager.CanRenew(Db.QueryFirstRecord<PlayerNPCContracts>("SELECT * FROM PlayerNPCContracts WHERE ContractID = ?",
            contracts.LastContractId)!));
        contracts.OpenContractReview();
        contracts.VerifyRenewal();
        contracts.CleanupTestData();
        Assert.Equal((acts, 0), (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM bands"), Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerNPCContracts")));

        var magazine = new SceneObject("Tools").Add<ZeroriziPromoStorySeeder>();
        // Seeding twice must leave one story, which is found by its fixed SourceID, and deleting
        // must remove it.
        magazine.SeedStory();
        magazine.SeedStory();
        Assert.Equal($"Inside {GameManager.bandName}'s Messy Split With Their Inner Circle",
            Assert.Single(Db.Query<string>("SELECT Headline FROM ZeroRiziStories WHERE SourceID = 990001")));
        magazine.DeletePromoStory();
        Assert.Empty(Db.Query<string>("SELECT Headline FROM ZeroRiziStories WHERE SourceID = 990001"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Files_are_encrypted_with_a_key_that_nobody_sees()
    {
        var keys = new SceneObject("Tools").Add<SecureKeyManager>();
        (keys.PlainFile, keys.EncryptedFile) = (game.Folder + "/plain.txt", game.Folder + "/secret.bytes");
        File.WriteAllText(keys.PlainFile, "A secret.");
        keys.GenerateAESKeyAndIV();
        keys.Encrypt();
        // Without the plain file, the text read at the end can only come from decrypting. Its 9
        // bytes are padded to one AES block, hence 16.
        File.Delete(keys.PlainFile);
        keys.Decrypt();
        Assert.Equal((16, "A secret."), (File.ReadAllBytes(keys.EncryptedFile).Length, File.ReadAllText(keys.PlainFile)));
        keys.GenerateAndSaveRSAKeyPair();
        // In the XML form of an RSA key, D is the private exponent, which must not be in the
        // public file.
        Assert.DoesNotContain("<D>", File.ReadAllText(keys.PublicKeyFile));
    }

    /// <summary>
    /// Lines are never cleared, so times counts from the start of the test, and the count must
    /// match exactly. If the Loop gives up, the assertion fails with the game's errors as its
    /// message.
    /// </summary>
    private void WaitFor(string line, int times = 1) =>
        Assert.True(Loop.RunUntil(() => lines.Count(said => said == line) == times), string.Join('\n', game.Errors));
}
