/*
 * Checks that preferences survive a restart, which Loop.Reset stands for, and how the JSON options
 * treat missing values. Each test gets its own temporary folder, set as Folders.Data and deleted
 * afterwards.
 */
using System.Text.Json;

namespace KEL.Tests;

public sealed class PrefsTests : EngineTest
{
    private readonly string before = Folders.Data;
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("backline");

    public PrefsTests() => Folders.Data = folder.FullName;

    public override void Dispose()
    {
        // The loop is reset while Folders.Data still names the temporary folder; path and folder
        // go after that.
        base.Dispose();
        Folders.Data = before;
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Saved_preferences_survive_a_restart()
    {
        Prefs.Set("volume", 7);
        Prefs.Set("Name", "Ána \"A\"");
        Prefs.Save();
        Prefs.Set("volume", 8);
        Assert.Equal(8, Prefs.Int("volume"));

        Loop.Reset();
        // The unsaved 8 is lost. Names are case-sensitive, so Volume falls back to 3, and a number
        // read as text falls back too.
        Assert.Equal((7, "Ána \"A\"", 3, "none"), (Prefs.Int("volume"), Prefs.Text("Name"), Prefs.Int("Volume", 3), Prefs.Text("volume", "none")));

        Prefs.Delete("volume");
        // Quit saves by itself, so the deletion lasts without a call to Save.
        Loop.Quit();
        Loop.Reset();
        Assert.False(Prefs.Has("volume"));
    }

    private class Note
    {
        public int Week = 3;
        public string? Title = null;
        public Dictionary<string, string?> Tags = new() { ["a"] = null };
        public float Score = 0.5f;
    }

    [Fact]
    public void Records_write_missing_texts_as_empty_and_all_else_as_null()
    {
        Assert.Equal("{\"Week\":3,\"Title\":\"\",\"Tags\":{\"a\":\"\"},\"Score\":0.5}", JsonSerializer.Serialize(new Note(), Json.Records));
        Assert.Equal("{\"Week\":3,\"Title\":null,\"Tags\":{\"a\":null},\"Score\":0.5}", JsonSerializer.Serialize(new Note(), Json.Plain));
        // Plain matches names without regard to case: title fills Title.
        Assert.Equal("é", JsonSerializer.Deserialize<Note>("{\"title\":\"é\"}", Json.Plain)!.Title);
    }

    [Fact]
    public void A_damaged_file_is_kept_aside()
    {
        File.WriteAllText($"{Folders.Data}/preferences.json", "{\"a\":");
        Assert.Equal(0, Prefs.Int("a"));
        Assert.Single(Errors);
        Prefs.Set("a", 1);
        Prefs.Save();
        Loop.Reset();
        Assert.Equal(1, Prefs.Int("a"));
        // One file holds the new preferences, the other is the damaged one under another name.
        Assert.Equal(2, folder.GetFiles().Length);
    }
}
