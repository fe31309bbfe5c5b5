namespace KEL;

/// <summary>The start screen: six save slots.</summary>
public class MainMenu : SceneComponent
{
    private static MainMenu? instance { get => field.OrNone(); set; }

    public IReadOnlyList<SlotButton> Slots { get; private set; } = [];
    public SlotOrder Order { get; } = new();

    /// <summary>For who can't open a career any more, too.</summary>
    public UiButton ReportButton { get; private set; } = null!;

    public UiToggle Music { get; private set; } = null!;
    public UiToggle Sounds { get; private set; } = null!;

    /// <summary>More than one career can be gone on with.</summary>
    internal static bool HasSeveral => instance?.Order.Others.Count > 0;

    /// <summary>Shows a used slot by its career, and an empty one as an invitation.</summary>
    public static void ShowSlot(int number, SlotSummary? career)
    {
        if (instance is null)
            Log.Error($"[CheckSavedGames] There is no button \"Save {number}\"");
        else
            instance.Slots[number - 1].Show(career);
    }

    /// <summary>The slot that was played last invites to go on; before the first career, the first one to begin.</summary>
    public static void MarkLatest(int number)
    {
        if (instance is not { } menu)
            return;
        for (var i = 0; i < menu.Slots.Count; i++)
            menu.Slots[i].IsLatest = i + 1 == number;
        menu.Order.Sort(menu.Slots);
    }

    public static void OfferSupport() => instance?.ReportButton.Active = CloudAuthManager.CanSignIn;

    /// <summary>As they were left the last time.</summary>
    public static void ShowSound()
    {
        if (instance is not { } menu)
            return;
        Show(menu.Music, GameManager.backgroundMusicEnabled);
        Show(menu.Sounds, GameManager.soundEffectsEnabled);
    }

    protected override void Created()
    {
        instance = this;
        Slots = [.. Enumerable.Range(1, GameManager.SlotCount).Select(number => new SlotButton(number, Object))];
        ReportButton = Object.AddButton("Report a Problem", "Report a Problem", XamlManager.ShowBugReportDialog);
        ReportButton.Active = false;
        Music = Switch("Music", (settings, isOn) => settings.SetBackgroundMusicEnabled(isOn));
        Sounds = Switch("Sounds", (settings, isOn) => settings.SetSoundEffectsEnabled(isOn));
    }

    private UiToggle Switch(string name, Action<IGameSettingsService, bool> set)
    {
        var toggle = new UiToggle(name, Object);
        toggle.Changed.Add(isOn =>
        {
            Show(toggle, isOn);
            if (HotSwap.GameSettings is not { } settings)
                return;
            set(settings, isOn);
            settings.SaveSettings();
        });
        return toggle;
    }

    private static void Show(UiToggle toggle, bool isOn)
    {
        toggle.Set(isOn, quietly: true);
        toggle.Text = $"{toggle.Name} {(isOn ? "on" : "off")}";
    }
}
