/*
 * Lets the player change sound, alert, speed and display settings in a dialog. The constructor
 * fills the choices from the settings service, or with defaults where there is none, and the arrow
 * commands turn OptionCycle rings that the value properties read. Nothing leaves the dialog until
 * Update hands the values to the service and to the two classes that hold graphic quality and
 * frame rate. Update and Cancel both end in Close.
 */
namespace KEL;

/// <summary>Settings of the installation. What the player changes counts from Update on.</summary>
public sealed class GameSettingsDialogViewModel : ViewModelBase, IDialog
{
    private readonly MainViewModel mainViewModel;
    private readonly OptionCycle chartAlerts;
    private readonly OptionCycle releaseAlerts;
    private readonly OptionCycle eventSpeed;
    private readonly OptionCycle characterDisplay;
    /// <summary>
    /// Starts from an index and not from a text, and its value comes from the portrait class, not
    /// from the settings service. The order of the texts therefore matters: Apply hands back the
    /// index.
    /// </summary>
    private readonly OptionCycle graphicQuality = new(["Standard", "High"], KELPortraitAntialiasing.GraphicQuality);

    public GameSettingsDialogViewModel(MainViewModel mainViewModel)
    {
        this.mainViewModel = mainViewModel;
        var service = HotSwap.GameSettings;
        // Without the service the dialog still opens and its arrows work, but Update can then only
        // report an error.
        if (service is null) Log.Warn("[GameSettingsDialog] IGameSettingsService not registered, using defaults");
        chartAlerts = new(AlertOptions.Chart.Texts, service?.GetChartAlertsSetting() ?? AlertOptions.Chart.Default);
        releaseAlerts = new(AlertOptions.Release.Texts, service?.GetReleaseAlertsSetting() ?? AlertOptions.Release.Default);
        eventSpeed = new(AlertOptions.Speed.Texts, service?.GetEventSpeedSetting() ?? AlertOptions.Speed.Default);
        // A stored text that is not among the options selects the first one, here Auto.
        characterDisplay = new(["Auto", "Animated", "Static Portrait"], service?.GetCharacterDisplayMode() ?? "Auto");
        IsSoundEffectsEnabled = service?.GetSoundEffectsEnabled() ?? true;
        IsBackgroundMusicEnabled = service?.GetBackgroundMusicEnabled() ?? true;

        ChartAlertsPrevCommand = Arrow(chartAlerts, -1, nameof(ChartAlertsValue));
        ChartAlertsNextCommand = Arrow(chartAlerts, 1, nameof(ChartAlertsValue));
        ReleaseAlertsPrevCommand = Arrow(releaseAlerts, -1, nameof(ReleaseAlertsValue));
        ReleaseAlertsNextCommand = Arrow(releaseAlerts, 1, nameof(ReleaseAlertsValue));
        EventSpeedPrevCommand = Arrow(eventSpeed, -1, nameof(EventSpeedValue));
        EventSpeedNextCommand = Arrow(eventSpeed, 1, nameof(EventSpeedValue));
        CharacterDisplayPrevCommand = Arrow(characterDisplay, -1, nameof(CharacterDisplayValue));
        CharacterDisplayNextCommand = Arrow(characterDisplay, 1, nameof(CharacterDisplayValue));
        // The description depends on the same index as the value, so both names must be announced
        // or the old description would stay on screen.
        GraphicQualityPrevCommand = Arrow(graphicQuality, -1, nameof(GraphicQualityValue), nameof(GraphicQualityDescription));
        GraphicQualityNextCommand = Arrow(graphicQuality, 1, nameof(GraphicQualityValue), nameof(GraphicQualityDescription));
        UpdateCommand = DelegateCommand.CreateWithSound(Update, XamlManager.PlayButtonClickSound);
        CancelCommand = DelegateCommand.CreateWithSound(Close, XamlManager.PlayButtonClickSound);
        Log.Info($"[GameSettingsDialog] Loaded - {Summary}");
    }

    public string ChartAlertsValue => chartAlerts.Value;
    public string ReleaseAlertsValue => releaseAlerts.Value;
    public string EventSpeedValue => eventSpeed.Value;
    public string CharacterDisplayValue => characterDisplay.Value;
    public string GraphicQualityValue => graphicQuality.Value;

    public string GraphicQualityDescription => graphicQuality.Index == 0
        ? "Standard character edges. Uses less graphics memory."
        : "Smoother character edges. Uses more graphics memory.";

    public bool IsSoundEffectsEnabled { get; set => SetProperty(ref field, value); }
    public bool IsBackgroundMusicEnabled { get; set => SetProperty(ref field, value); }
    /// <summary>
    /// The inverse of the high frame rate switch: it is negated here when read and again in Apply
    /// when written.
    /// </summary>
    public bool IsPerformanceModeEnabled { get; set => SetProperty(ref field, value); } = !MobileThermalFrameRateController.HighFrameRateEnabled;

    public DelegateCommand ChartAlertsPrevCommand { get; }
    public DelegateCommand ChartAlertsNextCommand { get; }
    public DelegateCommand ReleaseAlertsPrevCommand { get; }
    public DelegateCommand ReleaseAlertsNextCommand { get; }
    public DelegateCommand EventSpeedPrevCommand { get; }
    public DelegateCommand EventSpeedNextCommand { get; }
    public DelegateCommand CharacterDisplayPrevCommand { get; }
    public DelegateCommand CharacterDisplayNextCommand { get; }
    public DelegateCommand GraphicQualityPrevCommand { get; }
    public DelegateCommand GraphicQualityNextCommand { get; }
    public DelegateCommand UpdateCommand { get; }
    public DelegateCommand CancelCommand { get; }

    /// <summary>
    /// Reads the option cycles, so the constructor may log it only after all of them are set.
    /// </summary>
    private string Summary =>
        $"Charts: {ChartAlertsValue}, Releases: {ReleaseAlertsValue}, Speed: {EventSpeedValue}, CharacterDisplay: {CharacterDisplayValue}, SoundEffects: {IsSoundEffectsEnabled}";

    /// <summary>
    /// Makes a command that moves one cycle by a step and then announces the named properties.
    /// These are computed from the cycle and have no setter, so bindings learn of the change only
    /// through this call.
    /// </summary>
    private DelegateCommand Arrow(OptionCycle options, int step, params string[] changed) => DelegateCommand.CreateWithSound(() =>
    {
        options.Move(step);
        foreach (var name in changed) OnPropertyChanged(name);
    }, XamlManager.PlayButtonClickSound);

    /// <summary>
    /// Closes the dialog in every case, also after a failure, when the choices made in it are given
    /// up. The success message comes only after Apply has run through without an exception.
    /// </summary>
    private void Update()
    {
        try
        {
            if (HotSwap.GameSettings is { } service)
            {
                Apply(service);
                mainViewModel.ShowSuccessToast("Game settings saved!");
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
            Log.Error("[GameSettingsDialog] Error saving: " + failure.Message);
            mainViewModel.ShowErrorToast("Failed to save settings.");
        }
        Close();
    }

    /// <summary>
    /// The setters come before SaveSettings so that it finds the new values. Graphic quality and
    /// frame rate follow it and don't pass through the service: if saving throws, these two stay as
    /// they were, while the service has already been given the others.
    /// </summary>
    private void Apply(IGameSettingsService service)
    {
        service.SetChartAlertsSetting(ChartAlertsValue);
        service.SetReleaseAlertsSetting(ReleaseAlertsValue);
        service.SetEventSpeedSetting(EventSpeedValue);
        service.SetCharacterDisplayMode(CharacterDisplayValue);
        service.SetSoundEffectsEnabled(IsSoundEffectsEnabled);
        service.SetBackgroundMusicEnabled(IsBackgroundMusicEnabled);
        service.SaveSettings();
        KELPortraitAntialiasing.SetGraphicQuality(graphicQuality.Index);
        MobileThermalFrameRateController.SetHighFrameRateEnabled(!IsPerformanceModeEnabled);
        Log.Info($"[GameSettingsDialog] Saved - {Summary}");
    }

    private void Close() => Shell.Leave(this);
}

/// <summary>Options that follow each other in a ring.</summary>
internal sealed class OptionCycle(string[] options, int index)
{
    /// <summary>
    /// IndexOf gives -1 for an unknown text, which Max turns into 0, the first option.
    /// </summary>
    public OptionCycle(string[] options, string selected) : this(options, Math.Max(0, Array.IndexOf(options, selected))) { }

    /// <summary>
    /// The starting index is taken unchecked: it has to lie within the options, or Value throws.
    /// </summary>
    public int Index { get; private set; } = index;
    public string Value => options[Index];

    /// <summary>
    /// Adding the length first keeps a step back from the first option from going negative. With
    /// three options, -1 from index 0 gives (3 + 0 - 1) % 3 = 2, and 1 from index 2 gives 6 % 3 =
    /// 0.
    /// </summary>
    public void Move(int step) => Index = (options.Length + Index + step) % options.Length;
}
