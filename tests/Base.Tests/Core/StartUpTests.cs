/*
 * Checks what the player is told when the game cannot start or when an exception reaches nobody.
 * The first test starts the real scene on a copy of the shipped folder in which one file is
 * missing or spoilt; the second throws inside the loop of a running game and reads the fault
 * report. Folders and Loop are static, so Dispose resets the loop, puts the shipped folder back
 * and only then deletes the temporary one.
 */
namespace KEL.Tests;

public sealed class StartUpTests : IDisposable
{
    private readonly string shipped = Folders.Shipped;
    private readonly string folder = Directory.CreateTempSubdirectory("backline").FullName;

    public void Dispose()
    {
        Loop.Reset();
        Folders.Shipped = shipped;
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData("startup.json")]
    [InlineData("config.json")]
    [InlineData("GameData.db")]
    [InlineData("PlayerData.db")]
    [InlineData("AchievementData.db")]
    public void A_missing_or_damaged_file_of_the_game_asks_for_a_new_installation(string file)
    {
        // Null means a missing file, the other two an empty and a damaged one.
        foreach (var content in (string?[])[null, "", "not what was shipped"])
        {
            Loop.Reset();
            // The start before may still be reading its files.
            var folder = Directory.CreateDirectory($"{this.folder}/{content?.Length}").FullName;
            // The length of the content names the folder: null gives the base folder itself, ""
            // its subfolder 0 and the last text its subfolder 20.
            foreach (var name in Directory.GetFiles(shipped).Select(Path.GetFileName).Where(name => name != "figures.zip"))
                File.Copy($"{shipped}/{name}", $"{folder}/{name}", overwrite: true);
            if (content is null)
                File.Delete($"{folder}/{file}");
            else
                File.WriteAllText($"{folder}/{file}", content);
            (Folders.Shipped, Folders.Data) = (folder, folder + "/data");
            GameScene.Create();
            Assert.True(Loop.RunUntil(() => Scene.First<MessagePopup>() is not null, frames: 100));
            Assert.Contains("Please install Backline again.", Scene.First<MessagePopup>()!.Message.Text);
            Assert.False(GameManager.IsReady);
        }
    }

    [Fact]
    public void What_nobody_handled_is_told_once_and_noted_without_names()
    {
        using var game = new TestGame();
        // The same fault three times over must lead to one popup and one note.
        for (var i = 0; i < 3; i++)
            Loop.Call(() => throw new InvalidOperationException("Ana O'Hara", new IOException(game.Folder)));
        Assert.True(Loop.RunUntil(() => Scene.First<MessagePopup>() is not null, frames: 10));
        Assert.Equal("Something Went Wrong", Scene.First<MessagePopup>()!.Title.Text);
        TestGame.Press(Scene.First<MessagePopup>()!.Yes);
        // A fault of another type is still noted, but opens no second popup within the next ten
        // ticks.
        Loop.Call(() => throw new TimeoutException());
        for (var i = 0; i < 10; i++)
            Loop.Tick(0.1);
        Assert.Null(Scene.First<MessagePopup>());

        var noted = File.ReadAllText($"{game.Folder}/{FaultReport.FileName}");
        // Splitting at the mark gives one piece more than there are notes: three pieces, two
        // notes.
        Assert.Equal(2, noted.Split(" UTC, Backline ").Length - 1);
        Assert.Contains(nameof(What_nobody_handled_is_told_once_and_noted_without_names), noted);
        Assert.Contains("System.IO.IOException", noted);
        // Messages of exceptions may hold names and paths, so only types and methods are expected
        // in the report.
        Assert.DoesNotContain("Ana", noted);
        Assert.DoesNotContain("/", noted.Replace("\r", ""));
        game.Errors.Clear();
    }
}
