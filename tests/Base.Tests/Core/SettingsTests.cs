/*
 * Checks that settings and platform flags outlive what they should: a restart, a settings file
 * that cannot be read, and the beginning of a second career. Each test has its own TestGame, and a
 * call of game.Start() plays the part of a restart. The values are set and read through statics of
 * GameManager, UIMaster and Attributes, which all tests of the process share.
 */
namespace KEL.Tests;

public sealed class SettingsTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Settings_belong_to_the_installation()
    {
        Assert.Equal(1, GameManager.GameSessions);
        var installation = Attributes.uniqueID;
        (UIMaster.ChartAlertsSetting, GameManager.soundEffectsEnabled, GameManager.darkMode) = ("None", false, true);
        // Given in small letters and expected back as "Static Portrait", so the restart also has
        // to bring the spelling in order.
        GameManager.CharacterDisplayMode = "static portrait";
        GameManager.SaveSettings();
        game.Start();
        Assert.Equal((2, installation, "None", false, true, "Static Portrait"),
            (GameManager.GameSessions, Attributes.uniqueID, UIMaster.ChartAlertsSetting,
                GameManager.soundEffectsEnabled, GameManager.darkMode, GameManager.CharacterDisplayMode));
        // The static outlives this test, so sound effects are switched on again for the tests
        // after it.
        GameManager.soundEffectsEnabled = true;
    }

    [Fact]
    public void A_settings_file_that_cannot_be_read_is_kept_and_the_next_start_begins_anew()
    {
        var file = $"{game.Folder}/{GameManager.SettingsFilename}";
        // Without the backup, the damaged text is all that the next start finds to read.
        File.Delete(file + ".bak");
        File.WriteAllText(file, "damaged");
        game.Start();
        Assert.False(GameManager.SaveSettings());
        Assert.True(GameManager.settingsFileUnreadable);
        Assert.Equal("damaged", File.ReadAllText(file));

        // This second start moves on: settings can be saved again, and the unreadable text stays
        // beside them as ".damaged".
        game.Start();
        UIMaster.ChartAlertsSetting = "None";
        GameManager.SaveSettings();
        game.Start();
        Assert.Equal(("None", "damaged"), (UIMaster.ChartAlertsSetting, File.ReadAllText(file + ".damaged")));
    }

    [Fact]
    public void Platforms_open_with_the_level_and_stay_open()
    {
        game.Create(1, "Ana", "O'Hara");
        LevelsManager.LevelValue = 5;
        TestGame.Save.Execute("INSERT INTO PlayerFlags (FlagKey, IsActive) VALUES ('hasPlatformBan_Rudido', 1)");
        GameManager.CheckPlatformLocks();
        Assert.Equal((true, true, false), (GameManager.hasZorezOruzi(), GameManager.hasDozuradIvudo(), GameManager.hasZizivEzive()));
        // The result differs between the careers: false in the first, true once the second has
        // begun.
        Assert.False(GameManager.RemoveFlag("isStreamingAll"));
        TestGame.Leave();
        game.Start();
        game.Create(2, "Bo", "Next");
        Assert.True(GameManager.hasDozuradIvudo());
        Assert.True(GameManager.RemoveFlag("isStreamingAll"));
    }
}
