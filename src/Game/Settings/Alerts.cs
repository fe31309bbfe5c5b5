/*
 * Shows three choices for alerts and event speed and stores the chosen captions in UIMaster.
 * Created turns each stored text into a position through AlertOptions, and SaveAlerts turns the
 * positions back into texts, saves the settings and closes. Cancel closes without a question,
 * while LeaveCommand compares the positions with those at opening.
 */
namespace KEL;

/// <summary>What the game tells the player, and how fast.</summary>
[PopupTemplate("Alerts")]
public sealed class Alerts : SceneComponent
{
    public UiChoice chartAlertsSlider { get; private set; } = null!;
    public UiChoice releaseAlertsSlider { get; private set; } = null!;
    public UiChoice eventSpeedSlider { get; private set; } = null!;
    public UiButton Save { get; private set; } = null!;
    public UiButton Cancel { get; private set; } = null!;

    /// <summary>Asks first where something has been changed.</summary>
    public DelegateCommand LeaveCommand { get; private set; } = null!;

    private (int, int, int) Chosen => (chartAlertsSlider.Selected, releaseAlertsSlider.Selected, eventSpeedSlider.Selected);

    public void SaveAlerts()
    {
        // The setters come before SaveSettings, so that the new values are in place when it runs.
        UIMaster.ReleaseAlertsSetting = releaseAlertsSlider.Caption;
        UIMaster.ChartAlertsSetting = chartAlertsSlider.Caption;
        UIMaster.EventSpeedSetting = eventSpeedSlider.Caption;
        GameManager.SaveSettings();
        Close();
    }

    protected override void Created()
    {
        chartAlertsSlider = AddChoice(nameof(chartAlertsSlider), AlertOptions.Chart, UIMaster.ChartAlertsSetting);
        releaseAlertsSlider = AddChoice(nameof(releaseAlertsSlider), AlertOptions.Release, UIMaster.ReleaseAlertsSetting);
        eventSpeedSlider = AddChoice(nameof(eventSpeedSlider), AlertOptions.Speed, UIMaster.EventSpeedSetting);
        Save = new UiButton(nameof(Save), Object) { Text = "Save" };
        Save.Clicked.Add(SaveAlerts);
        Cancel = new UiButton(nameof(Cancel), Object) { Text = "Cancel" };
        Cancel.Clicked.Add(Close);
        // Needs all three choices to exist, as Chosen reads each of them.
        var opened = Chosen;
        LeaveCommand = new DelegateCommand(() => UIMaster.LeaveSettings(Chosen != opened, Close));
    }

    private UiChoice AddChoice(string name, AlertOptions options, string setting) =>
        new(name, Object) { Options = options.Texts, Selected = options.PositionOf(setting) };

    private void Close() => Shell.Leave(this);
}

/// <summary>The texts of a setting are what is stored. An empty one stands for the default, an unknown one for the fallback.</summary>
public sealed record AlertOptions(string[] Texts, string Default, string Fallback)
{
    /// <summary>
    /// Rewording a text makes settings stored under the old wording unknown, and they then show the
    /// fallback. Default and Fallback must both be among the texts.
    /// </summary>
    public static readonly AlertOptions Chart = new(["Latest Album/Single", "Latest Only", "None", "All"], "Latest Album/Single", "All");
    public static readonly AlertOptions Release = new(["Yes", "No"], "Yes", "No");
    public static readonly AlertOptions Speed = new(["Very Slow", "Slow", "Normal", "Fast", "Very Fast"], "Normal", "Normal");

    /// <summary>
    /// Replaces only a missing or empty setting; an unknown text comes back unchanged.
    /// </summary>
    public string OrDefault(string? setting) => string.IsNullOrEmpty(setting) ? Default : setting;

    /// <summary>
    /// For Chart, an empty setting becomes "Latest Album/Single" at position 0, while an unknown
    /// one isn't found and gives "All" at position 3.
    /// </summary>
    public int PositionOf(string setting)
    {
        var position = Array.IndexOf(Texts, OrDefault(setting));
        return position >= 0 ? position : Array.IndexOf(Texts, Fallback);
    }
}
