/*
 * Creates careers through TestGame, harms their files on disk and checks what the next start or
 * load makes of them. A test leaves the career so that its files are written, or keeps it open on
 * purpose, then cuts, deletes or replaces files in the game's folder. After that it asserts on the
 * popups, on GameManager and on what was put aside. Ruin does the harm where a copy has to take
 * over, and PlayOnFromCopy accepts the offer of that copy.
 */
using System.Text.Json;

namespace KEL.Tests;

/// <summary>Careers whose files were lost, damaged or replaced outside the game.</summary>
public sealed class SaveFileTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no case sees the folder of
    /// another.
    /// </summary>
    private readonly TestGame game = new();

    private string Career => $"{game.Folder}/Save 1.db";
    private string Look => $"{game.Folder}/Save 1.kel";

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_ruined_file_costs_no_copy_and_a_ruined_copy_is_offered_once()
    {
        game.Create(1, "Ana", "O'Hara");
        // Each round leaves on a later day and opens the career again, which renews the copies:
        // after the opening on day 4, .bak holds day 4 and .bak2 day 3.
        for (var day = 2; day < 5; day++)
        {
            GameManager.day = day;
            TestGame.Leave();
            game.Load(1);
        }
        TestGame.Leave();

        // The file can be opened, but not played; the last copy can't be read to its end.
        Ruin(Career);
        Ruin(Career + ".bak");
        game.Start();
        Assert.Equal("Ana O'Hara", TestGame.Slot(1).Label.Text);
        // Day 1 is Dec 30, 2024, so Jan 1, 2025 is day 3. With .bak ruined as well, the offer has
        // to come from .bak2.
        PlayOnFromCopy("Jan 1, 2025");
        Assert.Equal(3, GameManager.day);
        TestGame.Leave();

        Ruin(Career);
        File.Delete(Career + ".bak");
        File.Delete(Career + ".bak2");
        game.Start();
        TestGame.Press(TestGame.Slot(1));
        Loop.RunUntil(() => Scene.First<MessagePopup>() is not null, frames: 500);
        Assert.Contains("damaged", Scene.First<MessagePopup>()!.Message.Text);
        Assert.Null(Scene.First<QuestionPopup>());
    }

    [Fact]
    public void A_career_of_which_only_the_copy_is_left_is_no_empty_slot()
    {
        game.Create(1, "Ana", "O'Hara");
        TestGame.Leave();
        game.Load(1);
        TestGame.Leave();
        // This takes .bak2 as well, because that name doesn't end with .bak.
        foreach (var file in Directory.GetFiles(game.Folder, "Save 1.*").Where(file => !file.EndsWith(".bak")))
            File.Delete(file);
        File.Delete($"{game.Folder}/Save 1.game.bak");
        game.Start();
        Assert.Equal("Ana O'Hara", TestGame.Slot(1).Label.Text);
        PlayOnFromCopy("Dec 30, 2024");
    }

    [Theory]
    [InlineData("deleted")]
    [InlineData("replaced by a backup")]
    [InlineData("only its log replaced")]
    public void What_is_saved_after_the_file_was_lost_is_not_lost(string way)
    {
        // Elsewhere an open file can't be touched.
        if (OperatingSystem.IsWindows())
            return;
        game.Create(1, "Ana", "O'Hara");
        TestGame.Leave();
        var backup = File.ReadAllBytes(Career);
        game.Load(1);
        GameManager.day = 2;
        GameManager.SaveGame();

        if (way == "only its log replaced")
        {
            // The log is read before one more save and put back after it, so the open connection
            // finds an older log than the one it wrote.
            var log = File.ReadAllBytes(Career + "-wal");
            GameManager.SaveGame();
            File.Delete(Career + "-wal");
            File.WriteAllBytes(Career + "-wal", log);
        }
        else
        {
            // On Unix this removes only the name. A connection that is still open could go on
            // writing to a file nobody can find again.
            File.Delete(Career);
        }
        if (way == "replaced by a backup")
            File.WriteAllBytes(Career, backup);
        // Saves days 3, 4 and 5. The loop ends with day 6 in memory only, so day 5 is expected
        // below.
        for (GameManager.day = 3; GameManager.day < 6; GameManager.day++)
            GameManager.SaveGame();
        // Copying the folder while the career is open gives the files as a killed process would
        // leave them.
        var killed = Directory.CreateTempSubdirectory("backline").FullName;
        foreach (var file in Directory.GetFiles(game.Folder))
            File.Copy(file, Path.Combine(killed, Path.GetFileName(file)));
        using (var rest = new TestGame(killed))
        {
            rest.Load(1);
            Assert.Equal((5, 1), (GameManager.day, TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM bandmembers WHERE player = 1")));
            Assert.Empty(rest.Errors);
        }
        Directory.Delete(killed, recursive: true);
        Assert.Equal(way != "deleted", File.Exists($"{game.Folder}/Deprecated/Save 1.db"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_damaged_look_never_locks_its_career(bool isLastOneDamaged)
    {
        game.Create(1, "Ana", "O'Hara");
        GameManager.SaveGameObjects();
        TestGame.Leave();
        var look = File.ReadAllBytes(Look);
        // Each damaged file is expected aside under a name that ends in .kel, so the cases below
        // count 2 or 1.
        File.WriteAllBytes(Look, look[..(look.Length / 2)]);
        if (isLastOneDamaged)
            File.WriteAllBytes(Look + ".bak", look[..9]);
        game.Start();
        game.Load(1);
        Assert.Equal("Ana O'Hara", GameManager.bandName);
        Assert.Equal(isLastOneDamaged ? 2 : 1, Directory.GetFiles(Folders.Aside, "Save 1*.kel").Length);
        TestGame.Leave();
        game.Load(1);
        Assert.Single(AppearanceSaveStore.Read(Look), one => one.charReference == AppearanceSaveStore.Player);
    }

    [Fact]
    public void A_career_is_left_although_only_its_state_file_can_not_be_written()
    {
        game.Create(1, "Ana", "O'Hara");
        // A folder of this name blocks the file that would be written there, so day 4 has to come
        // back without it.
        Directory.CreateDirectory($"{game.Folder}/Save 1.game.new");
        GameManager.day = 4;
        TestGame.Leave();
        Assert.Null(Scene.First<MessagePopup>());
        game.Load(1);
        Assert.Equal(4, GameManager.day);
    }

    /// <summary>
    /// The cases are a year beyond the range of DateTime, JSON that breaks off, a null inside a
    /// nested JSON text and half of a surrogate pair.
    /// </summary>
    [Theory]
    [InlineData("Save 2.text", """{"BandName":"Future","Year":99999,"Week":1,"Day":1}""")]
    [InlineData("Save 2.text", """{"BandName":"Half""")]
    [InlineData("Save 2.text", """{"BandName":"None","playerStats":"{\"LevelsManagerData\":null}"}""")]
    [InlineData("preferences.json", """{"name":"\ud83d"}""")]
    public void One_strange_file_closes_nothing_else(string file, string content)
    {
        game.Create(1, "Ana", "O'Hara");
        TestGame.Leave();
        File.WriteAllText($"{game.Folder}/Save 2.bytes", "an old database");
        File.WriteAllText($"{game.Folder}/{file}", content);
        game.Start();
        Assert.Equal("", Prefs.Text("name"));
        Assert.True(TestGame.Slot(2).IsUsed);
        game.Load(1);
        Assert.Equal("Ana O'Hara", GameManager.bandName);
        game.Errors.Clear();
    }

    /// <summary>
    /// Expects the question for slot 1 to name the day on which the copy ends, and answers yes. If
    /// a wait runs out of frames, the game's errors become the failure message.
    /// </summary>
    private void PlayOnFromCopy(string date)
    {
        TestGame.Press(TestGame.Slot(1));
        Assert.True(Loop.RunUntil(() => Scene.First<QuestionPopup>() is not null, frames: 500), string.Join("\n", game.Errors));
        Assert.Contains("ends on " + date, Scene.First<QuestionPopup>()!.Message.Text);
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        Assert.True(Loop.RunUntil(() => GameManager.isGameActive, frames: 1000), string.Join("\n", game.Errors));
    }

    /// <summary>A part of it comes from elsewhere, as after a copy that was interrupted.</summary>
    private static void Ruin(string database)
    {
        using var file = File.OpenWrite(database);
        // Dividing first rounds down to a multiple of 4096 near the middle: 409,600 bytes give 50
        // * 4096 = 204,800. The header at the start stays whole, so SQLite can still open the
        // file.
        file.Position = file.Length / 8192 * 4096;
        file.Write(new byte[40_960]);
    }
}
