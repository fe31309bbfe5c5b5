namespace KEL.Engine;

/// <summary>The one scene, alive for the whole run.</summary>
public static class Scene
{
    private static readonly Dictionary<string, List<SceneObject>> byName = [];
    private static readonly List<SceneComponent> components = [];
    private static readonly List<SceneComponent> starting = [];
    private static readonly List<IMortal> doomed = [];

    internal static List<SceneObject> Roots { get; } = [];

    /// <summary>A shown object of exactly this name.</summary>
    public static SceneObject? Find(string name, bool inactiveToo = false) =>
        byName.TryGetValue(name, out var named) ? named.Find(thing => inactiveToo || thing.IsShown) : null;

    public static T? First<T>(bool inactiveToo = false) where T : class => All<T>(inactiveToo).FirstOrDefault();

    /// <summary>All objects of the type, and components of the type on objects that are shown.</summary>
    public static IEnumerable<T> All<T>(bool inactiveToo = false) where T : class =>
        typeof(T).IsAssignableTo(typeof(SceneComponent))
            ? components.ToArray().Where(component => component.IsAlive && (inactiveToo || component.Object.IsShown)).OfType<T>()
            : Roots.ToArray().SelectMany(root => root.Below<T>(inactiveToo));

    /// <summary>The live component of the type, made on an object of the given name when there is none.</summary>
    public static T Ensure<T>(string objectName) where T : SceneComponent, new() =>
        First<T>(inactiveToo: true) ?? new SceneObject(objectName).Add<T>();

    internal static void Register(SceneComponent component) => components.Add(component);

    internal static void AwaitStart(SceneComponent component) => starting.Add(component);

    internal static void Doom(IMortal thing) => doomed.Add(thing);

    internal static void Rename(SceneObject thing, string? from, string to)
    {
        if (from is not null)
            Unlist(thing, from);
        if (to == "")
            return;
        if (!byName.TryGetValue(to, out var named))
            byName[to] = named = [];
        named.Add(thing);
    }

    internal static void Forget(SceneObject thing) => Unlist(thing, thing.Name);

    internal static void StartNew()
    {
        // Those that become active meanwhile start in this frame too.
        for (var i = 0; i < starting.Count; i++)
            starting[i].Start();
        starting.Clear();
    }

    /// <summary>Runs one step of the frame for all started components; one that fails stops no other.</summary>
    internal static void Each(Action<SceneComponent> step)
    {
        var count = components.Count;
        for (var i = 0; i < count; i++)
        {
            var component = components[i];
            if (!component.IsActive || !component.HasStarted)
                continue;
            try
            {
                step(component);
            }
            catch (Exception error)
            {
                Log.Fault($"{component.GetType().Name} on \"{component.Object.Name}\" failed", error);
            }
        }
    }

    /// <summary>Ends what was destroyed during the frame.</summary>
    internal static void Bury()
    {
        for (var i = 0; i < doomed.Count; i++)
            DestroyNow(doomed[i]);
        doomed.Clear();
        components.RemoveAll(static component => !component.IsAlive);
    }

    internal static void Clear()
    {
        // What the last callbacks create goes too, but can't keep the scene alive for ever.
        for (var round = 0; Roots.Count > 0 && round < 10; round++)
        {
            foreach (var root in Roots.ToArray())
                root.DestroyNow();
        }
        Roots.Clear();
        doomed.Clear();
        starting.Clear();
        components.Clear();
        byName.Clear();
    }

    private static void DestroyNow(IMortal thing)
    {
        if (thing is SceneObject sceneObject)
            sceneObject.DestroyNow();
        else if (thing is SceneComponent component)
            component.DestroyNow();
    }

    private static void Unlist(SceneObject thing, string name)
    {
        if (byName.TryGetValue(name, out var named) && named.Remove(thing) && named.Count == 0)
            byName.Remove(name);
    }
}
