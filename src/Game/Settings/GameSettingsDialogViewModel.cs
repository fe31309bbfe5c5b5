/*
 * Lets the player edit a working copy of the game settings and writes it back only on
 * confirmation. The constructor reads the current values from the service in HotSwap, or defaults
 * without one, into OptionCycle rings and plain flags. Moving a ring raises its own change event,
 * which the view model passes on under the names of its derived texts. Update hands the choices to
 * Apply and then closes, Cancel closes at once, and Leave goes through UIMaster, which asks if the
 * choices differ from those at opening.
 */
namespace KEL;

/// <summary>Settings of the installation. What the player changes counts from Update on.</summary>
public sealed class GameSettingsDialogViewModel : ViewModelBase, IDialog
{
    private readonly MainViewModel mainViewModel;

    public GameSettingsDialogViewModel(MainViewModel mainViewModel)
    {
        this.mainViewModel = mainViewModel;
        var service = HotSwap.GameSettings;
        if (service is null)
            Log.Warn("[GameSettingsDialog] IGameSettingsService not registered, using defaults");
        ChartAlerts = new(AlertOptions.Chart.Texts, service?.GetChartAlertsSetting() ?? AlertOptions.Chart.Default);
        ReleaseAlerts = new(AlertOptions.Release.Texts, service?.GetReleaseAlertsSetting() ?? AlertOptions.Release.Default);
        EventSpeed = new(AlertOptions.Speed.Texts, service?.GetEventSpeedSetting() ?? AlertOptions.Speed.Default);
        // These texts are both what is shown and what the service gets back on saving, so
        // rewording one changes the stored value. A stored mode that matches none of them selects
        // the first, "Auto".
        CharacterDisplay = new(["Auto", "Animated", "Static Portrait"], service?.GetCharacterDisplayMode() ?? "Auto");
        GraphicQuality = new(["Standard", "High"], KELPortraitAntialiasing.GraphicQuality);
        Announce(ChartAlerts, nameof(ChartAlertsValue));
        Announce(ReleaseAlerts, nameof(ReleaseAlertsValue));
        Announce(EventSpeed, nameof(EventSpeedValue));
        Announce(CharacterDisplay, nameof(CharacterDisplayValue));
        // Two names, because the description depends on the same index as the value.
        Announce(GraphicQuality, nameof(GraphicQualityValue), nameof(GraphicQualityDescription));
        IsSoundEffectsEnabled = service?.GetSoundEffectsEnabled() ?? true;
        IsBackgroundMusicEnabled = service?.GetBackgroundMusicEnabled() ?? true;

        ChartAlertsPrevCommand = Arrow(ChartAlerts, -1);
        EventSpeedNextCommand = Arrow(EventSpeed, 1);
        UpdateCommand = DelegateCommand.CreateWithSound(Update, XamlManager.PlayButtonClickSound);
        CancelCommand = DelegateCommand.CreateWithSound(Close, XamlManager.PlayButtonClickSound);
        // Must come after the rings and both sound flags have their loaded values; taken earlier,
        // the loading itself would count as a change.
        var opened = Chosen;
        LeaveCommand = new DelegateCommand(() => UIMaster.LeaveSettings(Chosen != opened, Close));
        Log.Info($"[GameSettingsDialog] Loaded - {Summary}");
    }

    public OptionCycle ChartAlerts { get; }
    public OptionCycle ReleaseAlerts { get; }
    public OptionCycle EventSpeed { get; }
    public OptionCycle CharacterDisplay { get; }
    public OptionCycle GraphicQuality { get; }

    public string ChartAlertsValue => ChartAlerts.Value;
    public string ReleaseAlertsValue => ReleaseAlerts.Value;
    public string EventSpeedValue => EventSpeed.Value;
    public string CharacterDisplayValue => CharacterDisplay.Value;
    public string GraphicQualityValue => GraphicQuality.Value;

    public string GraphicQualityDescription => GraphicQuality.Index == 0
        ? "Standard character edges. Uses less graphics memory."
        : "Smoother character edges. Uses more graphics memory.";

    public bool IsSoundEffectsEnabled { get; set => SetProperty(ref field, value); }
    public bool IsBackgroundMusicEnabled { get; set => SetProperty(ref field, value); }
    /// <summary>
    /// Holds the opposite of the frame rate controller's flag, so Apply has to negate it again.
    /// </summary>
    public bool IsPerformanceModeEnabled { get; set => SetProperty(ref field, value); } = !MobileThermalFrameRateController.HighFrameRateEnabled;

    public DelegateCommand ChartAlertsPrevCommand { get; }
    public DelegateCommand EventSpeedNextCommand { get; }
    public DelegateCommand UpdateCommand { get; }
    public DelegateCommand CancelCommand { get; }

    /// <summary>Asks first where something has been changed.</summary>
    public DelegateCommand LeaveCommand { get; }

    /// <summary>
    /// Tuples compare by value, so only the end result counts: sound effects switched off and on
    /// again equal the opening state, and leaving asks nothing. A new setting has to be added here
    /// too, or changing it alone would go unnoticed.
    /// </summary>
    private (int, int, int, int, int, bool, bool, bool) Chosen => (ChartAlerts.Index, ReleaseAlerts.Index, EventSpeed.Index, CharacterDisplay.Index,
        GraphicQuality.Index, IsSoundEffectsEnabled, IsBackgroundMusicEnabled, IsPerformanceModeEnabled);

    private string Summary =>
        $"Charts: {ChartAlertsValue}, Releases: {ReleaseAlertsValue}, Speed: {EventSpeedValue}, CharacterDisplay: {CharacterDisplayValue}, SoundEffects: {IsSoundEffectsEnabled}";

    /// <summary>
    /// The ring knows nothing of the view model's properties, so each of its changes is raised
    /// again here, once for each name given.
    /// </summary>
    private void Announce(OptionCycle options, params string[] names) => options.PropertyChanged += (_, _) =>
    {
        foreach (var name in names)
            OnPropertyChanged(name);
    };

    private static DelegateCommand Arrow(OptionCycle options, int step) =>
        DelegateCommand.CreateWithSound(() => options.Move(step), XamlManager.PlayButtonClickSound);

    /// <summary>
    /// Without a service nothing is written, and an exception from saving ends in a toast instead
    /// of reaching the command. The dialog closes after each of these outcomes.
    /// </summary>
    private void Update()
    {
        try
        {
            if (HotSwap.GameSettings is { } service)
            {
                if (Apply(service))
                    mainViewModel.ShowSuccessToast("Game settings saved!");
                else
                    mainViewModel.ShowErrorToast("Failed to save settings.");
                UIMaster.updateHeaderUI();
            }
            else
            {
                Log.Error("[GameSettingsDialog] Cannot save: IGameSettingsService not registered");
                mainViewModel.ShowErrorToast("Failed to save settings.");
            }
        }
        catch (Exception failure)
        {
            Log.Fault("[GameSettingsDialog] Error saving", failure);
            mainViewModel.ShowErrorToast("Failed to save settings.");
        }
        Close();
    }

    /// <summary>
    /// The service takes its values first, then SaveSettings runs on them, and its result decides
    /// which toast Update shows. Graphic quality and frame rate bypass the service and have no part
    /// in that result.
    /// </summary>
    private bool Apply(IGameSettingsService service)
    {
        service.SetChartAlertsSetting(ChartAlertsValue);
        service.SetReleaseAlertsSetting(ReleaseAlertsValue);
        service.SetEventSpeedSetting(EventSpeedValue);
        service.SetCharacterDisplayMode(CharacterDisplayValue);
        service.SetSoundEffectsEnabled(IsSoundEffectsEnabled);
        service.SetBackgroundMusicEnabled(IsBackgroundMusicEnabled);
        var isSaved = service.SaveSettings();
        KELPortraitAntialiasing.SetGraphicQuality(GraphicQuality.Index);
        MobileThermalFrameRateController.SetHighFrameRateEnabled(!IsPerformanceModeEnabled);
        Log.Info($"[GameSettingsDialog] Saved - {Summary}");
        return isSaved;
    }

    private void Close() => Shell.Leave(this);
}

/// <summary>Options that follow each other in a ring.</summary>
public sealed class OptionCycle(string[] options, int index) : ViewModelBase
{
    /// <summary>
    /// IndexOf gives -1 for a text that isn't in the list, and Max turns that into 0, the first
    /// option. The comparison is exact, including case.
    /// </summary>
    public OptionCycle(string[] options, string selected) : this(options, Math.Max(0, Array.IndexOf(options, selected))) { }

    public IReadOnlyList<string> Options => options;
    /// <summary>
    /// Later values are clamped: with three options, 7 becomes 2 and -1 becomes 0. The starting
    /// index skips the setter, so the caller must pass one that is in range.
    /// </summary>
    public int Index { get; set => SetProperty(ref field, Math.Clamp(value, 0, options.Length - 1)); } = index;
    public string Value => options[Index];

    /// <summary>
    /// Adding the length keeps the sum from going negative on a step back: with three options, -1
    /// from 0 gives (3 + 0 - 1) % 3 = 2, and 1 from 2 gives 6 % 3 = 0. There must be at least one
    /// option.
    /// </summary>
    public void Move(int step) => Index = (options.Length + Index + step) % options.Length;
}
