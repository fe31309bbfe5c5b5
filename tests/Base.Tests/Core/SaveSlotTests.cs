/*
 * Plays careers through the slots of the main menu and checks that they are saved, reloaded,
 * recovered from copies and kept apart from each other. Tests steer the game with TestGame and
 * Loop, then look at GameManager, the open database and the files in the folder. State turns the
 * running career into one JSON text and Fingerprint turns a table into one number, so that two
 * careers can be compared whole. Both read static state, so they have to be called while the
 * career in question is still open.
 */
using System.Text.Json;

namespace KEL.Tests;

public sealed class SaveSlotTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_career_comes_back_as_it_was_left_and_shares_nothing_with_the_next()
    {
        // The band's name holds quotes, a semicolon and the mark of an SQL comment, so it comes
        // back unchanged only if it is treated as plain text on its way through SQL and JSON.
        game.Create(1, "Ana", "O'Hara", "The \"Quotes\"; --");
        AssertNewCareer(1);
        var first = State();
        TestGame.Leave();
        Assert.Equal("The \"Quotes\"; --", TestGame.Slot(1).Label.Text);

        game.Create(2, "Zoë", "夜 🎸");
        AssertNewCareer(2);
        // Without a name of its own the band is called after the first and last name, here with
        // letters outside ASCII and an emoji that takes two chars.
        Assert.Equal("Zoë 夜 🎸", GameManager.bandName);
        Assert.Equal(1, TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM bandmembers WHERE player = 1"));
        TestGame.Leave();

        game.Load(1);
        Assert.Equal(first, State());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_career_is_the_same_whatever_was_played_before_it()
    {
        game.Create(1, "First", "Career", seed: 3);
        // These values are static and outlive the career that set them. If creating a career
        // failed to reset one, it would show up in slot 2 and make it differ from the career of
        // the fresh game.
        GameManager._Item = null;
        (GameManager.tourActive, GameManager.preMenuVariable1, Attributes.kType, Attributes.royalties) = (true, "Album", "360 Deal", 20);
        GameManager.recentTags.Add("tag");
        PublicOpinionsManager.AddOpinion(new ThiefOpinion());
        for (var week = 0; week < 3; week++)
            TurnTests.Play("Relax", 7);
        TestGame.Leave();
        // Career returns finished texts and numbers, so this result stays valid when the next
        // TestGame takes over the static state.
        var later = Career(game, 2);

        using var fresh = new TestGame();
        var alone = Career(fresh, 2);
        Assert.Equal(alone.State, later.State);
        // Comparing table by table lets a failure name the table that differs, which one number
        // for the whole database could not do.
        foreach (var (table, rows) in alone.Tables)
            Assert.True(rows == later.Tables[table], $"{table} differs");

        static (string State, Dictionary<string, long> Tables) Career(TestGame game, int slot)
        {
            // The same seed and the same five weeks have to lead to the same career, so any
            // difference comes from what was played before.
            game.Create(slot, "Ana", "O'Hara", seed: 8);
            for (var week = 0; week < 5; week++)
                TurnTests.Play("Relax", 7);
            // Each career has an ID of its own, which would make two equal careers differ. It is
            // blanked in memory before State reads it, and taken out of the tables before they are
            // fingerprinted.
            Attributes.gameID = Attributes.uniqueBK = "";
            TestGame.Save.Execute("UPDATE DatabaseSettings SET SettingValue = '' WHERE SettingName = 'GameID'; UPDATE WorldState SET game_id = '', player_state_json = json_remove(player_state_json, '$.gameId'); DELETE FROM SavedState; DELETE FROM PlayerState WHERE StateKey = 'gameId'");
            return (State(), TestGame.Save.Query<string>("SELECT name FROM sqlite_master WHERE type = 'table'").ToDictionary(table => table, Fingerprint));
        }
    }

    [Theory]
    [InlineData("Save 1.game", "")]
    [InlineData("Save 1.game", "no state")]
    [InlineData("Save 1.game", null)]
    [InlineData("Save 1.game.bak", null)]
    [InlineData("Settings.kel", "damaged")]
    [InlineData("preferences.json", "{")]
    public void A_damaged_or_missing_file_costs_nothing(string file, string? content)
    {
        game.Create(1, "Ana", "O'Hara");
        // Taken before leaving, as the state to which the career has to return although one of its
        // files is gone or unreadable.
        var state = State();
        TestGame.Leave();
        Damage(file, content);
        game.Start();
        Assert.Equal("Ana O'Hara", TestGame.Slot(1).Label.Text);
        game.Load(1);
        Assert.Equal(state, State());
    }

    [Theory]
    [InlineData("missing", "error loading the game")]
    [InlineData("empty", "error loading the game")]
    [InlineData("cut", "error loading the game")]
    [InlineData("one byte", "slot 1 is damaged")]
    [InlineData("in use", "in use by another program")]
    public void A_lost_database_is_named_and_its_files_stay(string damage, string complaint)
    {
        // Slot 1 is not opened again after its creation, so unlike a career that was loaded once
        // it has no copy to offer, and the loss has to be reported. Slot 2 is there to show that
        // other careers still open.
        game.Create(1, "Ana", "O'Hara");
        TestGame.Leave();
        game.Create(2, "Bo", "Next");
        TestGame.Leave();
        var database = $"{game.Folder}/Save 1.db";
        var whole = File.ReadAllBytes(database);
        // Flips one bit in the middle. Only the case "one byte" writes it: "cut" keeps the bytes
        // before this index, so of 10 bytes it keeps 0 to 4 while byte 5 is the changed one.
        whole[whole.Length / 2] ^= 1;
        // A second connection plays the other program. It has to be closed before slot 1 is
        // deleted further down, or its hold on the file could get in the way.
        using var other = new DataService("");
        if (damage == "in use")
            other.SetDatabase(database, "Save 1.db");
        else if (damage == "missing")
            File.Delete(database);
        else
            File.WriteAllBytes(database, damage == "empty" ? [] : damage == "cut" ? whole[..(whole.Length / 2)] : whole);
        // The failed opening must not delete, add or resize a file of slot 1, since the player may
        // still want to rescue them.
        var before = Files();

        game.Start();
        TestGame.Press(TestGame.Slot(1));
        // The result of the wait is not checked here, because the assertion on the errors below
        // fails with a clearer message.
        Loop.RunUntil(() => game.Errors.Exists(line => line.Contains(complaint)), frames: 500);
        Loop.Tick(0.1);
        Assert.Contains(game.Errors, line => line.Contains(complaint));
        Assert.False(GameManager.isGameActive);
        Assert.Equal(before, Files());
        other.Close();
        game.Load(2);
        Assert.Equal("Bo Next", GameManager.bandName);
        TestGame.Leave();

        TestGame.Press(TestGame.Slot(1).Delete);
        Loop.Tick(0.1);
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        // Deleting the slot has to remove every file whose name starts with "Save 1", so that a
        // new career can be created in its place.
        Assert.Equal("", Files());
        game.Create(1, "Cy", "Anew");

        // Names and lengths in sorted order, because the order in which GetFiles returns files is
        // not guaranteed. An empty text means that no file is left.
        string Files() => string.Join('\n', Directory.GetFiles(game.Folder, "Save 1*").Order().Select(file => $"{file} {new FileInfo(file).Length}"));
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("one byte")]
    [InlineData("cut")]
    public void A_damaged_career_goes_on_from_the_copy_of_its_last_opening(string damage)
    {
        game.Create(1, "Ana", "O'Hara");
        GameManager.day = 3;
        TestGame.Leave();
        // This opening makes the copy, which therefore holds day 3. The saves that follow go into
        // the database alone, so the copy does not contain them.
        game.Load(1);
        for (GameManager.day = 4; GameManager.day < 6; GameManager.day++)
            GameManager.SaveGame();
        TestGame.Leave();
        var database = $"{game.Folder}/Save 1.db";
        var content = File.ReadAllBytes(database);
        content[content.Length / 2] ^= 1;
        if (damage == "missing")
            File.Delete(database);
        else
            File.WriteAllBytes(database, damage == "cut" ? content[..(content.Length / 2)] : content);

        game.Start();
        TestGame.Press(TestGame.Slot(1));
        Assert.True(Loop.RunUntil(() => Scene.First<QuestionPopup>() is not null, frames: 500), string.Join("\n", game.Errors));
        // Day 1 is Dec 30, 2024, so day 3 is Jan 1, 2025.
        Assert.Contains("ends on Jan 1, 2025", Scene.First<QuestionPopup>()!.Message.Text);
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        Assert.True(Loop.RunUntil(() => GameManager.isGameActive, frames: 500));
        Assert.Equal((3, "Ana O'Hara"), (GameManager.day, GameManager.bandName));
        // One more tick gives a late message the chance to appear. The player has already agreed
        // to lose the later days and must not be told again.
        Loop.Tick(0.1);
        Assert.Null(Scene.First<MessagePopup>());
        // The damaged file is put aside and not overwritten; a missing one leaves nothing to put
        // aside.
        Assert.Equal(damage != "missing", File.Exists($"{game.Folder}/Deprecated/Save 1.db"));
    }

    /// <summary>
    /// Room may not be NULL, so the trigger's insert fails and OR ROLLBACK undoes the whole open
    /// transaction. The test depends on the opening of a career updating LocalAchievements, since
    /// that is what fires the trigger.
    /// </summary>
    [Fact]
    public void A_disk_that_fills_while_a_career_opens_leads_back_to_the_menu()
    {
        game.Create(1, "Ana", "O'Hara");
        // SQLite gives up everything since the last save, as it does then.
        TestGame.Save.Execute("""
            CREATE TABLE disk (Room TEXT NOT NULL);
            CREATE TRIGGER fills AFTER UPDATE ON LocalAchievements BEGIN INSERT OR ROLLBACK INTO disk VALUES (NULL); END
            """);
        TestGame.Leave();
        TestGame.Press(TestGame.Slot(1));
        Assert.True(Loop.RunUntil(() => Scene.First<MessagePopup>() is not null, frames: 500));
        // The condition is never true, so this runs 20 more frames, in which the loading has to
        // end and an error reported twice would show.
        Loop.RunUntil(() => false, frames: 20);
        Assert.Equal((0, false), (GameManager.savefileNum, ProgressBarControllerUpgradeDb.instance!.isLoading));
        Assert.Single(game.Errors, line => line.Contains("changes since the last save were lost"));
    }

    [Fact]
    public void A_folder_belongs_to_one_game_at_a_time()
    {
        // Claim returns null on success and otherwise the text for the player. The second call
        // fails although it comes from the same process, and Loop.Reset gives the folder free
        // again.
        Assert.Null(DataFolder.Claim());
        Assert.Equal("Backline is already open.", DataFolder.Claim());
        Loop.Reset();
        Assert.Null(DataFolder.Claim());
        File.WriteAllText(game.Folder + "/file", "");
        // No folder can be created below a plain file, so this path can't be written to, whatever
        // rights the user has.
        Folders.Data = game.Folder + "/file/none";
        Assert.Contains("can't write to its folder", DataFolder.Claim());
        // Folders.Data is static, so it is put back before Dispose and later tests use it.
        Folders.Data = game.Folder;
    }

    [Fact]
    public void Days_that_went_with_a_lost_file_are_not_passed_over()
    {
        game.Create(1, "Ana", "O'Hara");
        TestGame.Leave();
        game.Load(1);
        for (GameManager.day = 2; GameManager.day < 4; GameManager.day++)
            GameManager.SaveGame();
        var killed = Directory.CreateTempSubdirectory("backline").FullName;
        foreach (var file in Directory.GetFiles(game.Folder))
            File.Copy(file, Path.Combine(killed, Path.GetFileName(file)));
        // Days 2 and 3 were still only in SQLite's write-ahead log. Without it the database ends
        // on day 1, and the player has to be told instead of silently going on from there.
        File.Delete(killed + "/Save 1.db-wal");
        using (var rest = new TestGame(killed))
        {
            rest.Load(1);
            Assert.Equal(1, GameManager.day);
            Assert.Equal("Days Lost", Scene.First<MessagePopup>()?.Title.Text);
        }
        Directory.Delete(killed, recursive: true);
    }

    /// <summary>A folder that is kept in step with another machine's gets its files back one by one, or all of them.</summary>
    [Theory]
    [InlineData(true, 5, "db")]
    [InlineData(false, 1, "db")]
    [InlineData(true, 5, "db", "game")]
    [InlineData(false, 1, "db", "game")]
    public void An_older_file_that_comes_back_costs_no_newer_days(bool wantsLater, int day, params string[] kinds)
    {
        game.Create(1, "Ana", "O'Hara");
        TestGame.Leave();
        // Holds the files as they were on day 1. With "db" alone the database becomes older than
        // the state file beside it; with "game" as well the two agree, and only the copies know of
        // later days.
        var old = Array.ConvertAll(kinds, kind => File.ReadAllBytes($"{game.Folder}/Save 1.{kind}"));
        game.Load(1);
        GameManager.day = 5;
        TestGame.Leave();
        // Two more openings on day 5 renew the copies, so that they no longer stem from day 1.
        for (var opening = 0; opening < 2; opening++)
        {
            game.Load(1);
            TestGame.Leave();
        }
        for (var i = 0; i < kinds.Length; i++)
            File.WriteAllBytes($"{game.Folder}/Save 1.{kinds[i]}", old[i]);

        TestGame.Press(TestGame.Slot(1));
        Assert.True(Loop.RunUntil(() => Scene.First<QuestionPopup>() is not null, frames: 500), string.Join("\n", game.Errors));
        var question = Scene.First<QuestionPopup>()!;
        // Day 1 is Dec 30, 2024 and day 5 is Jan 3, 2025. The question names both, so the player
        // can choose.
        Assert.Contains("ends on Dec 30, 2024. There is a copy that ends on Jan 3, 2025", question.Message.Text);
        TestGame.Press(wantsLater ? question.Yes : question.No);
        Assert.True(Loop.RunUntil(() => GameManager.isGameActive, frames: 500));
        Assert.Equal(day, GameManager.day);
        Loop.Tick(0.1);
        Assert.Null(Scene.First<MessagePopup>());
        // Whichever side was not chosen is put aside: the older database after yes, the later copy
        // after no.
        Assert.True(File.Exists($"{game.Folder}/Deprecated/Save 1.db" + (wantsLater ? "" : ".bak")));
        // Once is enough.
        TestGame.Leave();
        game.Load(1);
        Assert.Equal(day, GameManager.day);
    }

    [Fact]
    public void What_another_careers_files_take_the_place_of_is_kept()
    {
        game.Create(1, "Ana", "O'Hara");
        TestGame.Leave();
        game.Create(2, "Bo", "Next");
        GameManager.day = 7;
        TestGame.Leave();
        string[] kinds = ["db", "game"];
        // Slot 1 gets both files of slot 2, which agree with each other, so this is a whole career
        // of another band and not an older state of the same one.
        var others = Array.ConvertAll(kinds, kind => File.ReadAllBytes($"{game.Folder}/Save 2.{kind}"));
        game.Load(1);
        GameManager.day = 5;
        TestGame.Leave();
        game.Load(1);
        TestGame.Leave();

        for (var i = 0; i < kinds.Length; i++)
            File.WriteAllBytes($"{game.Folder}/Save 1.{kinds[i]}", others[i]);
        // Three openings are one more than the copies .bak and .bak2. If Ana's career were only
        // among these, it would have been pushed out by now.
        for (var opening = 0; opening < 3; opening++)
        {
            game.Load(1);
            Assert.Equal(("Bo Next", 7), (GameManager.bandName, GameManager.day));
            TestGame.Leave();
        }
        // The copy put aside has to be a complete database: placed in an empty slot by itself, it
        // opens as Ana's career on day 5.
        File.Copy($"{game.Folder}/Deprecated/Save 1.db.bak", $"{game.Folder}/Save 3.db");
        game.Load(3);
        Assert.Equal(("Ana O'Hara", 5), (GameManager.bandName, GameManager.day));
    }

    [Fact]
    public void A_backup_put_back_after_a_kill_is_the_career_that_goes_on()
    {
        game.Create(1, "Ana", "O'Hara");
        Loop.Quit();
        // After a proper end no log remains beside the database, so the backup read below is
        // complete in this one file.
        Assert.Empty(Directory.GetFiles(game.Folder, "Save 1.db-*"));
        var backup = File.ReadAllBytes($"{game.Folder}/Save 1.db");

        game.Start();
        game.Load(1);
        TestGame.Leave();
        game.Load(1);
        // Losing the focus saves the career, so days 2, 3 and 4 are written. The loop ends with
        // day 5 in memory, which is not.
        for (GameManager.day = 2; GameManager.day < 5; GameManager.day++)
            Loop.Focus(false);
        var killed = Directory.CreateTempSubdirectory("backline").FullName;
        foreach (var file in Directory.GetFiles(game.Folder))
            File.Copy(file, Path.Combine(killed, Path.GetFileName(file)));
        // Makes sure that the newer days are in the log, as otherwise the case with the backup
        // would prove nothing.
        Assert.True(new FileInfo(killed + "/Save 1.db-wal").Length > 0);
        // With the backup, the newer log beside it belongs to other contents, and applying it
        // would mix pages of two states; day 1 and a passed integrity check show that this did not
        // happen. With null the database stays as it was killed, and its log has to count, which
        // gives day 4.
        foreach (var (database, day) in (ReadOnlySpan<(byte[]?, int)>)[(backup, 1), (null, 4)])
        {
            // Opening a career changes its files, so each case works on a copy of its own.
            var again = Directory.CreateTempSubdirectory("backline").FullName;
            foreach (var file in Directory.GetFiles(killed))
                File.Copy(file, Path.Combine(again, Path.GetFileName(file)));
            if (database is not null)
                File.WriteAllBytes(again + "/Save 1.db", database);
            using (var rest = new TestGame(again))
            {
                rest.Load(1);
                Assert.Equal((day, "ok"), (GameManager.day, TestGame.Save.ExecuteScalar<string>("PRAGMA integrity_check")));
            }
            Directory.Delete(again, recursive: true);
        }
        Directory.Delete(killed, recursive: true);
    }

    [Fact]
    public void A_creation_that_fails_leads_back_to_the_slots()
    {
        // A folder stands where the new database would be written, so the creation fails. Create
        // then throws from its own assertion, which is the TrueException expected here.
        Directory.CreateDirectory($"{game.Folder}/Save 3.db.new");
        Assert.Throws<Xunit.Sdk.TrueException>(() => game.Create(3, "Ana", "Half"));
        Assert.Contains(game.Errors, line => line.Contains("could not be created"));
        Loop.RunUntil(() => Views.IsHidden("Main", "Points"), frames: 50);
        // Both the points and the game view are hidden and the main menu is shown, so the player
        // is not left on a blank screen.
        Assert.Equal((true, true, false), (Views.IsHidden("Main", "Points"), Views.IsHidden("Main", "GameView"), Views.IsHidden("Main", "MainMenu")));
        Directory.Delete($"{game.Folder}/Save 3.db.new");
        TestGame.Press(Scene.First<MessagePopup>()!.Yes);
        game.Create(3, "Ana", "Whole");
        game.Errors.Clear();
    }

    [Fact]
    public void A_creation_that_was_given_up_leaves_the_slot_empty()
    {
        Rand.Seed(1);
        TestGame.Press(TestGame.Slot(3));
        NewGameScreen.instance!.FirstNameInputField.Text = "Ana";
        NewGameScreen.instance.LastNameInputField.Text = "Half";
        NewGameScreen.instance.nameCheck();
        var live = PointsPanel.instance!.Rows["Live"];
        TestGame.Press(live.Plus);
        var chosen = live.Value;
        TestGame.Press(PointsPanel.instance.Back);
        NewGameScreen.instance.nameCheck();
        // Going back to the names and forward again must not reset the points that were already
        // given.
        Assert.Equal(chosen, live.Value);
        // The creation gets a single tick before the game starts anew, so it is interrupted on its
        // way. What it has written by then must not make the slot look used.
        GameManager.startNewGame();
        Loop.Tick(0.1);
        game.Start();
        Assert.False(TestGame.Slot(3).IsUsed);
        game.Create(3, "Ana", "Whole");
        TestGame.Leave();
        Assert.Equal("Ana Whole", TestGame.Slot(3).Label.Text);
    }

    [Fact]
    public void A_second_press_starts_nothing_twice()
    {
        TestGame.Press(TestGame.Slot(1));
        TestGame.Press(Stories.instance!.Continue);
        (NewGameScreen.instance!.FirstNameInputField.Text, NewGameScreen.instance.LastNameInputField.Text) = ("Ana", "Once");
        TestGame.Press(NewGameScreen.instance.Continue);
        TestGame.Press(PointsPanel.instance!.Continue);
        Loop.Tick(0.1);
        // Press tells whether the button took the press. The second button is tried only if the
        // first refused, and the assertion holds only if both did.
        Assert.False(PointsPanel.instance.Continue.Press() || PointsPanel.instance.Back.Press());
        TestGame.BeginCareer();
        Assert.True(Loop.RunUntil(() => GameManager.isGameActive, frames: 500));
        Loop.Tick(0.1);
        TestGame.Leave();
        TestGame.Press(TestGame.Slot(1));
        Loop.Tick(0.1);
        // While slot 1 is loading, neither a second press on it nor a press on another slot may
        // start a further load.
        Assert.False(TestGame.Slot(1).Press() || TestGame.Slot(2).Press());
        Assert.True(Loop.RunUntil(() => GameManager.isGameActive, frames: 500));
        TestGame.Press(HomeScreen.instance!.SettingsTab);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Saves_of_the_oldest_forms_are_taken_over()
    {
        game.Create(1, "Ana", "Old");
        // Has to be taken before leaving, because it describes the career that is running.
        var state = GameManager.createSaveState();
        TestGame.Leave();
        game.MakeOld(1, state);

        game.Start();
        Assert.Equal("Ana Old", TestGame.Slot(1).Label.Text);
        game.Load(1);
        Assert.Equal("Ana Old", GameManager.bandName);
        Assert.True(GameManager.bReal1);
        Assert.True(File.Exists($"{game.Folder}/Deprecated/Save 1.bytes") && File.Exists($"{game.Folder}/Deprecated/Save 1.text"));
    }

    /// <summary>Opening the file deletes the journal.</summary>
    [Fact]
    public void What_a_killed_game_of_earlier_times_was_writing_is_kept()
    {
        game.Create(1, "Ana", "Half");
        TestGame.Leave();
        var database = File.ReadAllBytes($"{game.Folder}/Save 1.db");
        File.WriteAllText($"{game.Folder}/Save 1.db-journal", "pages");

        game.Start();
        game.Load(1);
        Assert.Equal("Ana Half", GameManager.bandName);
        // Both files have to be kept with exactly the bytes they had before the opening, since a
        // journal is of use only together with the database it belongs to.
        Assert.Equal(database, File.ReadAllBytes($"{game.Folder}/Deprecated/Half-written Save 1.db"));
        Assert.Equal("pages", File.ReadAllText($"{game.Folder}/Deprecated/Half-written Save 1.db-journal"));
    }

    [Fact]
    public void A_state_file_holds_objects_as_texts()
    {
        // Written in the very form in which the serializer writes it, order and nulls included,
        // because the text is compared as a whole after the round trip.
        const string opinions = """[{"Kind":"ThiefOpinion","IsActive":true,"StackCount":2,"CooldownLeft":3,"Show":null}]""";
        var file = JsonSerializer.Serialize(new
        {
            playerStats = """{"TurnsTaken":10}""",
            playerContract = "",
            opinionData = (string?)null,
            publicOpinions = opinions,
            webstoreColor = "FF800033"
        });
        var state = SealedJson.ReadPlain<Save>(file)!;
        // An empty text and a null both have to give a usable object with its start values, not
        // null, so Albums and sicklyCount are 0.
        Assert.Equal((10, 0, 0), (state.playerStats.TurnsTaken, state.playerContract.Albums, state.opinionData.sicklyCount));
        Assert.IsType<ThiefOpinion>(Assert.Single(state.publicOpinions));

        var written = JsonSerializer.SerializeToElement(state);
        Assert.Equal((opinions, "FF800033"), (written.GetProperty("publicOpinions").GetString(), written.GetProperty("webstoreColor").GetString()));
        Assert.StartsWith("""{"PracticedForFirstTime":false""", written.GetProperty("playerStats").GetString());
    }

    /// <summary>
    /// Null deletes the file, which is no error if it doesn't exist; an empty text leaves a file of
    /// length 0.
    /// </summary>
    private void Damage(string file, string? content)
    {
        var path = $"{game.Folder}/{file}";
        if (content is null)
            File.Delete(path);
        else
            File.WriteAllText(path, content);
    }

    private static long Fingerprint(string table)
    {
        // Columns whose default is the current time are left out, since they differ between two
        // equal careers. SQL's quote turns NULL into a text, as otherwise a single NULL would make
        // the whole joined row NULL.
        var columns = TestGame.Save.Query<TableColumnInfo>("SELECT * FROM pragma_table_info(?)", table)
            .Where(column => column.dflt_value is not { } value || !value.Contains("CURRENT_TIMESTAMP") && !value.Contains("'now'"))
            .Select(column => $"quote(\"{column.name}\")");
        // HashCode is seeded at random for each process, so a fingerprint can be compared within
        // one run but not stored. Rows are added in the order of rowid, so their order counts too.
        var hash = new HashCode();
        foreach (var some in columns.Chunk(100))
        {
            foreach (var row in TestGame.Save.Query<string>($"SELECT {string.Join(" || ", some)} FROM \"{table}\" ORDER BY rowid"))
                hash.Add(row);
        }
        return hash.ToHashCode();
    }

    /// <summary>
    /// Expects the career to be open and on its first day. The ID and version in the database have
    /// to match the running game, and labels and themes have to be taken over from the catalogue in
    /// full.
    /// </summary>
    private static void AssertNewCareer(int slot)
    {
        Assert.Equal((1, 1, 1, 1), (GameManager.day, GameManager.week, GameManager.year, GameManager.weekTotal));
        Assert.Equal(Attributes.gameID, Setting("GameID"));
        Assert.Equal($"{UpgradeDatabase.CurrentVersion}", Setting("DatabaseVersion"));
        Assert.Equal(1, TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM bandmembers WHERE player = 1 AND bandpos = 1"));
        Assert.Equal(Catalogue.ExecuteScalar<int>("SELECT COUNT(*) FROM recordlabels"), TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM recordlabels"));
        Assert.InRange(TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM recordlabels WHERE Professionalism = 'Petty'"), 1, 10);
        Assert.Equal(Catalogue.ExecuteScalar<int>("SELECT COUNT(*) FROM Themes"), TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM themetrends"));
        Assert.True(File.Exists($"{Folders.Data}/Save {slot}.game"));
        // A transaction left open would mean that the new career is not yet committed and could
        // still be lost.
        Assert.False(TestGame.Save.IsInTransaction);
    }

    private static string? Setting(string name) => TestGame.Save.ExecuteScalar<string>("SELECT SettingValue FROM DatabaseSettings WHERE SettingName = ?", name);

    private static string State() => JsonSerializer.Serialize(GameManager.createSaveState());
}
