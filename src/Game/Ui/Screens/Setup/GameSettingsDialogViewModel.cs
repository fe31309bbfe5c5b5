/*
 * Lets the player change alerts, speed, display, sound and performance settings on a working copy.
 * The copy is filled from the global settings when the view model is constructed; arrow commands
 * turn the OptionCycle rings and the switches bind to properties. Update writes the copy back,
 * saves and closes, while CancelCommand goes straight to Close and so drops the changes.
 */
namespace KEL;

/// <summary>Settings of the installation. What the player changes counts from Update on.</summary>
public sealed class GameSettingsDialogViewModel : ViewModelBase
{
    private readonly MainViewModel _mainViewModel;
    /// <summary>
    /// The three alert rings hold texts from AlertOptions and start at the position of the current
    /// setting. Update writes the chosen text back, not its position.
    /// </summary>
    private readonly OptionCycle _chartAlerts = new(AlertOptions.Chart.Texts, AlertOptions.Chart.PositionOf(UIMaster.ChartAlertsSetting));
    private readonly OptionCycle _releaseAlerts = new(AlertOptions.Release.Texts, AlertOptions.Release.PositionOf(UIMaster.ReleaseAlertsSetting));
    private readonly OptionCycle _eventSpeed = new(AlertOptions.Speed.Texts, AlertOptions.Speed.PositionOf(UIMaster.EventSpeedSetting));
    private readonly OptionCycle _characterDisplay = new(["Auto", "Animated", "Static Portrait"], GameManager.CharacterDisplayMode);
    /// <summary>
    /// Unlike the other rings, this one is read and saved by position, so the order of the two
    /// texts matters: 0 is Standard and 1 is High.
    /// </summary>
    private readonly OptionCycle _graphicQuality = new(["Standard", "High"], KELPortraitAntialiasing.GraphicQuality);

    public GameSettingsDialogViewModel(MainViewModel mainViewModel)
    {
        _mainViewModel = mainViewModel;
        ChartAlertsPrevCommand = Arrow(_chartAlerts, -1, nameof(ChartAlertsValue));
        ChartAlertsNextCommand = Arrow(_chartAlerts, 1, nameof(ChartAlertsValue));
        ReleaseAlertsPrevCommand = Arrow(_releaseAlerts, -1, nameof(ReleaseAlertsValue));
        ReleaseAlertsNextCommand = Arrow(_releaseAlerts, 1, nameof(ReleaseAlertsValue));
        EventSpeedPrevCommand = Arrow(_eventSpeed, -1, nameof(EventSpeedValue));
        EventSpeedNextCommand = Arrow(_eventSpeed, 1, nameof(EventSpeedValue));
        CharacterDisplayPrevCommand = Arrow(_characterDisplay, -1, nameof(CharacterDisplayValue));
        CharacterDisplayNextCommand = Arrow(_characterDisplay, 1, nameof(CharacterDisplayValue));
        // The description depends on the same index as the value, so both names must be announced.
        GraphicQualityPrevCommand = Arrow(_graphicQuality, -1, nameof(GraphicQualityValue), nameof(GraphicQualityDescription));
        GraphicQualityNextCommand = Arrow(_graphicQuality, 1, nameof(GraphicQualityValue), nameof(GraphicQualityDescription));
        UpdateCommand = DelegateCommand.CreateWithSound(Update, XamlManager.PlayButtonClickSound);
        CancelCommand = DelegateCommand.CreateWithSound(Close, XamlManager.PlayButtonClickSound);
        Log.Info($"[GameSettingsDialog] Loaded - {Summary}");
    }

    public string ChartAlertsValue => _chartAlerts.Value;
    public string ReleaseAlertsValue => _releaseAlerts.Value;
    public string EventSpeedValue => _eventSpeed.Value;
    public string CharacterDisplayValue => _characterDisplay.Value;
    public string GraphicQualityValue => _graphicQuality.Value;

    public string GraphicQualityDescription => _graphicQuality.Index == 0
        ? "Standard character edges. Uses less graphics memory."
        : "Smoother character edges. Uses more graphics memory.";

    public bool IsSoundEffectsEnabled { get; set => SetProperty(ref field, value); } = GameManager.soundEffectsEnabled;
    public bool IsBackgroundMusicEnabled { get; set => SetProperty(ref field, value); } = GameManager.backgroundMusicEnabled;
    /// <summary>
    /// Performance mode is the opposite of a high frame rate. The value is inverted here and again
    /// in Update, and the two must change together.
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

    private string Summary =>
        $"Charts: {ChartAlertsValue}, Releases: {ReleaseAlertsValue}, Speed: {EventSpeedValue}, CharacterDisplay: {CharacterDisplayValue}, SoundEffects: {IsSoundEffectsEnabled}";

    /// <summary>
    /// The value properties read straight from the ring and don't announce changes themselves. The
    /// command therefore moves the ring first and then raises each name given in changed.
    /// </summary>
    private DelegateCommand Arrow(OptionCycle options, int step, params string[] changed) => DelegateCommand.CreateWithSound(() =>
    {
        options.Move(step);
        foreach (var name in changed) OnPropertyChanged(name);
    }, XamlManager.PlayButtonClickSound);

    /// <summary>
    /// The settings held by UIMaster and GameManager are assigned before SaveSettings, so that it
    /// runs with the new values in place. Graphic quality and frame rate go through setters of
    /// their own after that. The header is refreshed once the new values are set, and Close comes
    /// last.
    /// </summary>
    private void Update()
    {
        UIMaster.ChartAlertsSetting = ChartAlertsValue;
        UIMaster.ReleaseAlertsSetting = ReleaseAlertsValue;
        UIMaster.EventSpeedSetting = EventSpeedValue;
        GameManager.SetCharacterDisplayMode(CharacterDisplayValue);
        GameManager.soundEffectsEnabled = IsSoundEffectsEnabled;
        GameManager.SetBackgroundMusicEnabled(IsBackgroundMusicEnabled);
        GameManager.SaveSettings();
        KELPortraitAntialiasing.SetGraphicQuality(_graphicQuality.Index);
        MobileThermalFrameRateController.SetHighFrameRateEnabled(!IsPerformanceModeEnabled);
        Log.Info($"[GameSettingsDialog] Saved - {Summary}");
        _mainViewModel.ShowSuccessToast("Game settings saved!");
        UIMaster.updateHeaderUI();
        Close();
    }

    /// <summary>Whatever was open before, closing leads back home.</summary>
    private void Close()
    {
        _mainViewModel.ClearStoredScreen();
        _mainViewModel.HideDialog();
        // A false answer from NotifyDialogClosed ends the method here, without the switch to UGUI.
        // The stored screen is cleared and the dialog hidden in either case.
        if (!_mainViewModel.NotifyDialogClosed()) return;
        XamlManager.SwitchToUGUI();
    }
}

/// <summary>Options that follow each other in a ring.</summary>
internal sealed class OptionCycle(string[] options, int index)
{
    /// <summary>
    /// IndexOf gives -1 for a text that isn't among the options, and Max turns that into 0. An
    /// unknown setting thus shows as the first option instead of failing in Value.
    /// </summary>
    public OptionCycle(string[] options, string selected) : this(options, Math.Max(0, Array.IndexOf(options, selected))) { }

    /// <summary>
    /// A position given as a number isn't checked, so it must lie between 0 and options.Length - 1,
    /// or Value throws.
    /// </summary>
    public int Index { get; private set; } = index;
    public string Value => options[Index];

    /// <summary>
    /// The length is added because % keeps a negative sign in C#. With three options, a step of -1
    /// from index 0 gives (3 + 0 - 1) % 3 = 2, the last one; a step of 1 from index 2 gives 6 % 3 =
    /// 0.
    /// </summary>
    public void Move(int step) => Index = (options.Length + Index + step) % options.Length;
}
