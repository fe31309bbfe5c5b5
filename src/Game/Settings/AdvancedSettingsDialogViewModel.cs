/*
 * Keeps the dialog's own copy of a career's advanced settings. The switches change only this copy;
 * GameManagerAdvancedSettings is written in Apply, which SaveSettings runs within
 * GameManager.SaveWith. Chosen packs the six choices into a tuple, and its difference from the
 * saved one decides whether leaving has to ask. Classic Mode drives the three career systems
 * through its setter, so the order in which these properties are set matters.
 */
namespace KEL;

/// <summary>Which systems of the game this career has. What the player changes counts from Save on.</summary>
public sealed class AdvancedSettingsDialogViewModel : ViewModelBase, IDialog
{
    private readonly MainViewModel mainViewModel;
    /// <summary>
    /// The choices as they were at opening or at the last successful save, in the same order as
    /// Chosen.
    /// </summary>
    private (bool, bool, bool, bool, bool, int) saved;

    public AdvancedSettingsDialogViewModel(MainViewModel mainViewModel)
    {
        this.mainViewModel = mainViewModel;
        (IsCareerTrendsEnabled, IsPublicOpinionsEnabled, IsPrestigeHypeEnabled) = (GameManagerAdvancedSettings.CareerTrendsEnabled,
            GameManagerAdvancedSettings.PublicOpinionsEnabled, GameManagerAdvancedSettings.PrestigeHypeEnabled);
        // A new career has Classic Mode on, and all systems too: it shows only where they are off.
        IsClassicModeEnabled = GameManagerAdvancedSettings.ClassicModeEnabled && !IsCareerTrendsEnabled && !IsPublicOpinionsEnabled && !IsPrestigeHypeEnabled;
        IsSongTraitsEnabled = GameManagerAdvancedSettings.SongTraitsEnabled;
        // An interval that no option has, such as 3, is shown as the first option, every week.
        SelectedChartUpdateFrequency =
            ChartUpdateFrequencyOptions.FirstOrDefault(option => option.WeekInterval == GameManagerAdvancedSettings.ChartUpdateFrequencyWeeks)
            ?? ChartUpdateFrequencyOptions[0];
        SaveSettingsCommand = new DelegateCommand(SaveSettings);
        ResetToDefaultsCommand = new DelegateCommand(ResetToDefaults);
        // Leaves without a question and drops what isn't saved.
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
        // Taken once all choices are loaded, or merely opening the dialog would count as a change.
        saved = Chosen;
        LeaveCommand = new DelegateCommand(() => UIMaster.LeaveSettings(Chosen != saved, () => Shell.Leave(this)));
    }

    /// <summary>Takes the three systems of a career with it.</summary>
    public bool IsClassicModeEnabled
    {
        get;
        set
        {
            // Setting the same value again must not touch the three systems. The constructor
            // relies on this: it loads them first, and a Classic Mode that is off then leaves them
            // as loaded.
            if (!SetProperty(ref field, value))
                return;
            // Switching it off turns all three on, whatever they were before: with only hype off,
            // going to Classic Mode and back ends with hype on.
            IsCareerTrendsEnabled = IsPublicOpinionsEnabled = IsPrestigeHypeEnabled = !value;
            // Both are computed from this switch and have no setter of their own, so the view
            // learns of their change only here.
            OnPropertyChanged(nameof(AreSubFeaturesEditable));
            OnPropertyChanged(nameof(HeaderSubtitle));
        }
    }

    public bool IsCareerTrendsEnabled { get; set => SetProperty(ref field, value); }
    public bool IsPublicOpinionsEnabled { get; set => SetProperty(ref field, value); }
    public bool IsPrestigeHypeEnabled { get; set => SetProperty(ref field, value); }
    public bool IsSongTraitsEnabled { get; set => SetProperty(ref field, value); }
    public bool AreSubFeaturesEditable => !IsClassicModeEnabled;

    public string HeaderSubtitle => IsClassicModeEnabled
        ? "Classic Mode disables Career Trends, Public Opinions, and Prestige/Hype."
        : "Customize advanced gameplay features.";

    public bool HasOnlineCharts => CloudAuthManager.HasServer;

    /// <summary>
    /// The first option is also the default and the one shown for an unknown interval, so the order
    /// matters.
    /// </summary>
    public IReadOnlyList<ChartUpdateFrequencyOption> ChartUpdateFrequencyOptions { get; } =
    [
        new("Every Week", "Update analytics and sales data after each turn", 1),
        new("Every 2 Weeks", "Update analytics and sales data every 2 weeks", 2),
        new("Every 4 Weeks", "Update analytics and sales data monthly", 4),
        new("Never", "Disable automatic chart analytics and sales updates", 0),
    ];

    public ChartUpdateFrequencyOption SelectedChartUpdateFrequency { get; set => SetProperty(ref field, value); }

    public DelegateCommand SaveSettingsCommand { get; }
    public DelegateCommand ResetToDefaultsCommand { get; }
    public DelegateCommand CloseCommand { get; }

    /// <summary>Asks first where something isn't saved.</summary>
    public DelegateCommand LeaveCommand { get; }

    /// <summary>
    /// Tuples compare by value, so a switch turned on and off again counts as no change.
    /// </summary>
    private (bool, bool, bool, bool, bool, int) Chosen => (IsClassicModeEnabled, IsCareerTrendsEnabled, IsPublicOpinionsEnabled, IsPrestigeHypeEnabled,
        IsSongTraitsEnabled, SelectedChartUpdateFrequency.WeekInterval);

    /// <summary>
    /// Ends in one of three ways: all saved, all saved but the song traits, or nothing confirmed.
    /// In the last case, by a false from SaveWith or by an exception, the saved choices stay as
    /// they were.
    /// </summary>
    private void SaveSettings()
    {
        string? refusal = null;
        try
        {
            // Apply runs inside the save, and its answer comes out through the captured variable;
            // null means that nothing was refused.
            if (!GameManager.SaveWith(() => refusal = Apply()))
            {
                TellFailure();
                return;
            }
            // Read after Apply, which may have set the song traits back, so a refused choice
            // doesn't count as unsaved.
            saved = Chosen;
            if (refusal is not null)
                mainViewModel.ShowErrorToast(refusal + " Everything else is saved.");
            else
                mainViewModel.ShowSuccessToast("Advanced options saved successfully!");
        }
        catch (DatabaseException failure)
        {
            Log.Error("[AdvancedSettings] Error saving settings: " + failure.Message);
            TellFailure();
        }

        void TellFailure() => mainViewModel.ShowErrorToast("Failed to save settings. Please try again.");
    }

    /// <returns>Why song traits stay as they were.</returns>
    private string? Apply()
    {
        GameManagerAdvancedSettings.UpdateCurrentSettings(IsClassicModeEnabled, IsCareerTrendsEnabled,
            IsPublicOpinionsEnabled, IsPrestigeHypeEnabled, SelectedChartUpdateFrequency.WeekInterval);
        GameManagerAdvancedSettings.TryUpdateSongTraitsSetting(IsSongTraitsEnabled, GameManager.weekTotal, out var refusal);
        // Read back because the change may have been refused; the switch on screen then returns to
        // what really holds.
        IsSongTraitsEnabled = GameManagerAdvancedSettings.SongTraitsEnabled;
        // Comes after the update, since only then is it settled which systems are off.
        GameManagerAdvancedSettings.ResetDisabledFeatures();
        UIMaster.updateHeaderUI();
        return refusal;
    }

    private void ResetToDefaults()
    {
        // This turns the three systems on only if Classic Mode was on. The next line is needed for
        // a career without it where, say, only trends are off. Nothing is stored until Save.
        IsClassicModeEnabled = false;
        IsCareerTrendsEnabled = IsPublicOpinionsEnabled = IsPrestigeHypeEnabled = IsSongTraitsEnabled = true;
        SelectedChartUpdateFrequency = ChartUpdateFrequencyOptions[0];
    }
}

/// <param name="WeekInterval">0 for never.</param>
public sealed record ChartUpdateFrequencyOption(string DisplayName, string Description, int WeekInterval)
{
    public override string ToString() => DisplayName;
}
