/*
 * Creates careers in two slots and returns to the first, to show that a career survives being left
 * and takes nothing from another. `State` turns the whole save state into text, so that two
 * moments can be compared at once. It and `AssertNewCareer` look at the career that is open, so
 * they belong between `Create` or `Load` and `Leave`.
 */
namespace KEL.Tests;

public sealed class SaveSlotTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_career_comes_back_as_it_was_left_and_shares_nothing_with_the_next()
    {
        // The quotes, the apostrophe and the comment sign would break any SQL that had the names
        // pasted into it.
        game.Create(1, "Ana", "O'Hara", "The \"Quotes\"; --");
        AssertNewCareer(1);
        var first = State();
        TestGame.Leave();
        Assert.Equal("The \"Quotes\"; --", TestGame.Slot(1).Label.Text);

        // Without a band name the player's full name serves as one, as the assertion below shows.
        game.Create(2, "Zoë", "夜 🎸");
        AssertNewCareer(2);
        Assert.Equal("Zoë 夜 🎸", GameManager.bandName);
        Assert.Equal(1, TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM bandmembers WHERE player = 1"));
        TestGame.Leave();

        game.Load(1);
        // Another career was open in between, so anything left over from it in static state would
        // show up here.
        Assert.Equal(first, State());
        Assert.Empty(game.Errors);
    }

    private static void AssertNewCareer(int slot)
    {
        Assert.Equal((1, 1, 1, 1), (GameManager.day, GameManager.week, GameManager.year, GameManager.weekTotal));
        Assert.Equal(Attributes.gameID, Setting("GameID"));
        Assert.Equal("204", Setting("DatabaseVersion"));
        Assert.Equal(1, TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM bandmembers WHERE player = 1 AND bandpos = 1"));
        // Compared with the shipped data instead of a fixed number, so that new labels need no
        // change here.
        Assert.Equal(GameManager.GameDataService.ExecuteScalar<int>("SELECT COUNT(*) FROM recordlabels"), TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM recordlabels"));
        Assert.InRange(TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM recordlabels WHERE Professionalism = 'Petty'"), 1, 10);
        Assert.Equal(GameManager.GameDataService.ExecuteScalar<int>("SELECT COUNT(*) FROM Themes"), TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM themetrends"));
        Assert.True(File.Exists($"{Folders.Data}/Save {slot}.game"));
        Assert.False(TestGame.Save.IsInTransaction);
    }

    private static string? Setting(string name) => TestGame.Save.ExecuteScalar<string>("SELECT SettingValue FROM DatabaseSettings WHERE SettingName = ?", name);

    private static string State() => System.Text.Json.JsonSerializer.Serialize(GameManager.createSaveState());
}
