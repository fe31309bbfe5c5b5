/*
 * Drives the settings screen by pressing its buttons and executing the commands of its dialogs,
 * then checks which static game values have changed. The constructor creates a career in slot 1
 * and opens the settings tab, so that is where each test begins, and Dispose ends the game.
 * Settings and Dialog are looked up anew at each access, because a dialog exists only while it is
 * the active one. Buttons take effect over frames, so presses that open something are followed by
 * ticks of the loop before the result is read.
 */
namespace KEL.Tests;

public sealed class GameSettingsTests : IDisposable
{
    private readonly TestGame game = new();

    public GameSettingsTests()
    {
        game.Create(1, "Ana", "O'Hara");
        TestGame.Press(HomeScreen.instance!.SettingsTab);
    }

    public void Dispose() => game.Dispose();

    private static GameSettings Settings => HomeScreen.instance!.Settings;
    /// <summary>
    /// The type assertion makes a test fail at once when no dialog or a different one is active.
    /// </summary>
    private static GameSettingsDialogViewModel Dialog => Assert.IsType<GameSettingsDialogViewModel>(XamlManager.MainViewModel!.ActiveDialog);

    [Fact]
    public void Changes_count_from_update_on()
    {
        OpenDialog();
        // A step followed by Cancel must leave the setting empty, so the commands work on the
        // dialog's own values and only Update passes them on.
        Dialog.EventSpeedNextCommand.Execute();
        Dialog.CancelCommand.Execute();
        Assert.Equal("", UIMaster.EventSpeedSetting);
        Assert.Null(XamlManager.MainViewModel!.ActiveDialog);

        OpenDialog();
        Assert.Equal(("Normal", "Latest Album/Single", "High", true),
            (Dialog.EventSpeedValue, Dialog.ChartAlertsValue, Dialog.GraphicQualityValue, Dialog.IsPerformanceModeEnabled));
        // Three steps forward from Normal arrive at Very Slow, and one step back from Latest
        // Album/Single arrives at All. Turning performance mode off shows up as a target of 60
        // frames.
        for (var i = 0; i < 3; i++)
            Dialog.EventSpeedNextCommand.Execute();
        Dialog.ChartAlertsPrevCommand.Execute();
        Dialog.IsPerformanceModeEnabled = false;
        Dialog.UpdateCommand.Execute();
        Assert.Equal(("Very Slow", "All", 60), (UIMaster.EventSpeedSetting, UIMaster.ChartAlertsSetting, Loop.TargetFrameRate));

        game.Start();
        Assert.Equal(("Very Slow", "All", 60), (UIMaster.EventSpeedSetting, UIMaster.ChartAlertsSetting, Loop.TargetFrameRate));
    }

    [Fact]
    public void Without_its_service_the_dialog_changes_nothing()
    {
        UIMaster.EventSpeedSetting = "Fast";
        // The cast tells the compiler which service is being removed, as a bare null has no type
        // to infer from.
        HotSwap.Set((IGameSettingsService?)null);
        OpenDialog();
        // The setting is Fast, yet the dialog shows Normal: without the service it falls back to
        // its defaults instead of reading the static value.
        Assert.Equal("Normal", Dialog.EventSpeedValue);
        Dialog.IsPerformanceModeEnabled = false;
        Dialog.UpdateCommand.Execute();
        Assert.Equal(("Fast", 30), (UIMaster.EventSpeedSetting, Loop.TargetFrameRate));
        Assert.Contains("[GameSettingsDialog] Cannot save: IGameSettingsService not registered", game.Errors);
    }

    [Fact]
    public void Classic_mode_takes_three_systems_and_song_traits_change_once_a_year()
    {
        // Week 100 is when the song traits get changed, which blocks another change until week 100
        // + 52 = 152. The trend set next gives classic mode something to clear away.
        GameManager.weekTotal = 100;
        (LevelsManager.CurrentLevel, AchievementManager.playerStats.LevelsManagerData.currentTrendName) = (LevelsManager.Level.PassedPrime, "Flop Era");
        var dialog = OpenAdvancedSettings();
        Assert.Equal((false, true, "Every Week"),
            (dialog.IsClassicModeEnabled, dialog.IsPublicOpinionsEnabled, dialog.SelectedChartUpdateFrequency.DisplayName));
        dialog.IsClassicModeEnabled = true;
        dialog.IsSongTraitsEnabled = false;
        dialog.SelectedChartUpdateFrequency = dialog.ChartUpdateFrequencyOptions[3];
        dialog.SaveSettingsCommand.Execute();
        dialog.CloseCommand.Execute();
        Assert.False(GameManagerAdvancedSettings.CareerTrendsEnabled
            || GameManagerAdvancedSettings.PrestigeHypeEnabled || GameManagerAdvancedSettings.SongTraitsEnabled);
        // The fourth option is stored as 0 weeks, so zero is a valid choice here and not a missing
        // value.
        Assert.Equal(0, GameManagerAdvancedSettings.ChartUpdateFrequencyWeeks);
        // Only a trend leads there, and nothing leads away.
        Assert.NotEqual(LevelsManager.Level.PassedPrime, LevelsManager.CurrentLevel);
        Assert.Equal("Stable", CareerTrendManager.currentTrendName);
        Assert.DoesNotContain(TurnNews.List, news => news.Text.Contains("trending", StringComparison.Ordinal));
        Assert.False(HomeScreen.instance!.Header.CareerTrendText.Active);

        // Week 151 is 51 weeks after the change, one short of the year, which is why the message
        // below says 1 week.
        GameManager.weekTotal = 151;
        dialog = OpenAdvancedSettings();
        Assert.Equal((true, false), (dialog.IsClassicModeEnabled, dialog.AreSubFeaturesEditable));
        dialog.ResetToDefaultsCommand.Execute();
        dialog.SaveSettingsCommand.Execute();
        // Only the song traits are refused: career trends are back on, and the dialog's own switch
        // returns to the value that is still in force.
        Assert.Equal((true, false, false),
            (GameManagerAdvancedSettings.CareerTrendsEnabled, GameManagerAdvancedSettings.SongTraitsEnabled, dialog.IsSongTraitsEnabled));
        Assert.True(Sees("Song traits can be changed once per year. Try again in 1 week. Everything else is saved."));
        GameManager.weekTotal = 152;
        dialog.IsSongTraitsEnabled = true;
        dialog.SaveSettingsCommand.Execute();
        Assert.True(GameManagerAdvancedSettings.SongTraitsEnabled);
        Assert.True(Sees("Advanced options saved successfully!"));

        // The trigger names a table that does not exist, so each insert into SavedState fails and
        // the save has to report it. It is dropped again so that later saves work.
        TestGame.Save.Execute("CREATE TRIGGER broken BEFORE INSERT ON SavedState BEGIN DELETE FROM nowhere; END");
        dialog.SaveSettingsCommand.Execute();
        Assert.True(Sees("Failed to save settings. Please try again."));
        TestGame.Save.Execute("DROP TRIGGER broken");

        // The toast may come some frames after the command, so up to 10 frames run before the text
        // counts as missing.
        static bool Sees(string toast) => Loop.RunUntil(() => XamlManager.MainViewModel!.ToastMessage == toast, frames: 10);

        static AdvancedSettingsDialogViewModel OpenAdvancedSettings()
        {
            Loop.Tick(0.1);
            TestGame.Press(Settings.AdvancedSettingsButton);
            Loop.Tick(0.1);
            return Assert.IsType<AdvancedSettingsDialogViewModel>(XamlManager.MainViewModel!.ActiveDialog);
        }
    }

    [Fact]
    public void A_deleted_career_leaves_an_empty_slot()
    {
        TestGame.Press(Settings.DeleteButton);
        Loop.Tick(0.1);
        // Deleting asks first; nothing is removed until Yes is pressed.
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        Loop.Tick(0.1);
        Assert.False(TestGame.Slot(1).IsUsed);
        // The pattern covers files and folders alike, so nothing whose name starts with Save 1 may
        // stay on disk.
        Assert.Empty(Directory.EnumerateFileSystemEntries(game.Folder, "Save 1*"));
        // The freed slot must take a new career, here with names outside ASCII, without an error
        // being logged.
        game.Create(1, "Zoë", "夜");
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Leaves the dialog ready for Dialog to read: one frame runs before the press and two after
    /// it.
    /// </summary>
    private static void OpenDialog()
    {
        Loop.Tick(0.1);
        TestGame.Press(Settings.GameSettingsButton);
        Loop.Tick(0.1);
        Loop.Tick(0.1);
    }
}
