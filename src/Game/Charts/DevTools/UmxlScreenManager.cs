namespace KEL;

/// <summary>A screen that is switched on and off with others, and hears of it.</summary>
public interface IUmxlScreen
{
    void OnScreenShown();
    void OnScreenHidden();
}

/// <summary>Leads from one keyed screen to another.</summary>
public interface IUmxlSwitch
{
    bool Show(string key);
    void HideAll();
}

/// <param name="refreshOnShow">Whether it hears that it is shown.</param>
public sealed record UmxlScreenEntry(string key, SceneObject? root, bool refreshOnShow = true)
{
    private IEnumerable<IUmxlScreen> Screens => root?.Below<IUmxlScreen>(inactiveToo: true) ?? [];

    public void Show()
    {
        root!.Active = true;
        if (refreshOnShow)
        {
            foreach (var screen in Screens)
                screen.OnScreenShown();
        }
    }

    public void Hide(bool quietly = false)
    {
        if (root is null)
            return;
        if (root.Active && !quietly)
        {
            foreach (var screen in Screens)
                screen.OnScreenHidden();
        }

        root.Active = false;
    }
}

/// <summary>Screens with a key, of which one is shown at a time: the charts, and the player's history on them.</summary>
[PopupTemplate("UmxlScreens", Layer = "Foreground")]
public sealed class UmxlScreenManager : SceneComponent, IUmxlSwitch
{
    public const string ChartsKey = "Charts", HistoryKey = "ChartHistory";

    private readonly Dictionary<string, UmxlScreenEntry> screens = [];

    public ChartsController Charts { get; private set; } = null!;
    public ChartsHistoryController History { get; private set; } = null!;
    public string? CurrentScreenKey { get; private set; }

    public void Register(UmxlScreenEntry entry)
    {
        if (string.IsNullOrEmpty(entry.key))
            Log.Warn("[UmxlScreenManager] Screen entry has an empty key.");
        else if (!screens.TryAdd(entry.key, entry))
            Log.Warn($"[UmxlScreenManager] Duplicate screen key '{entry.key}' ignored.");
        else
            entry.Hide(quietly: true);
    }

    /// <returns>False when there is no such screen.</returns>
    public bool Show(string key)
    {
        if (string.IsNullOrEmpty(key))
        {
            Log.Warn("[UmxlScreenManager] Show called with empty key.");
            return false;
        }
        if (!screens.TryGetValue(key, out var entry))
        {
            Log.Warn("[UmxlScreenManager] No screen registered for key: " + key);
            return false;
        }
        foreach (var other in screens.Values)
            other.Hide();
        if (entry.root is null)
        {
            Log.Warn($"[UmxlScreenManager] Screen '{key}' has no root object.");
            return false;
        }
        entry.Show();
        CurrentScreenKey = key;
        return true;
    }

    /// <summary>Nothing is left to see: the popup goes with its screens.</summary>
    public void HideAll()
    {
        foreach (var entry in screens.Values)
            entry.Hide();
        CurrentScreenKey = null;
        Shell.Leave(this);
    }

    protected override void Created()
    {
        Charts = ChartsScreen.Add<ChartsController>(ChartsKey, this);
        History = ChartsScreen.Add<ChartsHistoryController>(HistoryKey, this);
        Register(new(ChartsKey, Charts.Object));
        Register(new(HistoryKey, History.Object));
    }
}
