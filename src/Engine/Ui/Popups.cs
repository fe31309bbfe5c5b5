namespace KEL.Engine;

/// <summary>The templates of legacy popups and the instances that are open.</summary>
public static class Popups
{
    /// <summary>Sorting layers, lowest first.</summary>
    private static readonly string[] layers =
    [
        "Foreground", "Foremost", "Foremost2", "Foremost3", "Foremost4", "CreatePlaylist", "ReleasePopup", "SecondaryRelease",
        "ZuvadaVazi", "ZuvadaVaziWindow", "OpenersPopup", "CalendarModal", "Dropdown", "Highest", "Highest2",
    ];

    private static readonly Dictionary<string, Func<UiPopup>> templates = [];
    private static readonly Dictionary<string, List<UiPopup>> queues = [];
    private static readonly List<UiPopup> shown = [];

    /// <summary>What is open, lowest first.</summary>
    public static IReadOnlyList<UiPopup> Open { get; private set; } = [];

    public static event Action? Changed;

    /// <summary>Where new popups are placed.</summary>
    public static SceneObject? Canvas { get => field.OrNone(); set; }

    /// <summary>Real seconds that popups and views take to come and go; with 0 they take one frame.</summary>
    public static float Fade { get; set; }

    /// <summary>Registers a template. Its instances are called like its object, which bears the template's name unless another is given.</summary>
    public static void Register<TScreen>(string name, string? objectName = null, Action<TScreen>? setUp = null) where TScreen : SceneComponent, new() =>
        templates[name] = () =>
        {
            var popup = new UiPopup(name, $"{objectName ?? name}(Clone)", Canvas);
            popup.Screen = popup.Add(setUp);
            return popup;
        };

    /// <summary>A new hidden instance; none when the name is unknown or its popup is in the scene already.</summary>
    public static UiPopup? Get(string name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        if (!templates.TryGetValue(name, out var create))
        {
            Log.Warn($"No popup is registered as \"{name}\".");
            return null;
        }
        if (Scene.Find($"{name}(Clone)", inactiveToo: true) is not null)
        {
            Log.Info("popup already exists in scene");
            return null;
        }
        return create();
    }

    /// <summary>The order in which a layer lies above others; unknown ones lie lowest.</summary>
    internal static int Height(string layer) => Array.IndexOf(layers, layer);

    internal static bool IsHighest(string layer) => layer is "Highest" or "Highest2";

    internal static void Add(UiPopup popup)
    {
        shown.Add(popup);
        Sort();
    }

    internal static void Remove(UiPopup popup)
    {
        if (shown.Remove(popup))
            Sort();
        foreach (var (name, queue) in queues.ToArray())
        {
            var wasFirst = queue.Count > 0 && queue[0] == popup;
            queue.Remove(popup);
            if (queue.Count == 0)
                queues.Remove(name);
            else if (wasFirst)
                queue[0].Show();
        }
    }

    internal static void Queue(UiPopup popup, string name)
    {
        if (!queues.TryGetValue(name, out var queue))
            queues[name] = queue = [];
        queue.Add(popup);
        if (queue.Count == 1)
            popup.Show();
    }

    internal static void Sort()
    {
        Open = [.. shown.OrderBy(static popup => popup.Height)];
        Changed?.Invoke();
    }

    internal static void Reset()
    {
        templates.Clear();
        queues.Clear();
        shown.Clear();
        Open = [];
        Changed = null;
        Canvas = null;
        Fade = 0;
    }
}
