// The engine's first surface; each type moves into a file of its own as it gets complete.
using System.Collections;
using System.ComponentModel;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Windows.Input;

namespace KEL.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>
/// Lines go straight to the listeners of Written, on the thread of the caller and before the call
/// returns. With On unset, or without a listener, a line is lost.
/// </summary>
public static class Log
{
    public static bool On { get; set; } = true;
    public static event Action<LogLevel, string>? Written;
    public static void Info(string line) => Write(LogLevel.Info, line);
    public static void Warn(string line) => Write(LogLevel.Warning, line);
    public static void Error(string line) => Write(LogLevel.Error, line);
    private static void Write(LogLevel level, string line) { if (On) Written?.Invoke(level, line); }
}

/// <summary>
/// One generator serves all callers, so after Seed the same numbers come only when the same calls
/// follow in the same order.
/// </summary>
public static class Rand
{
    private static Random _random = new();
    public static void Seed(int seed) => _random = new Random(seed);
    /// <summary>
    /// The second bound is left out in both directions: Int(2, 5) gives 2 to 4 and Int(5, 2) gives
    /// 5 to 3. Equal bounds give that number.
    /// </summary>
    public static int Int(int from, int below) => from <= below ? _random.Next(from, below) : from - _random.Next(0, from - below);
    /// <summary>
    /// The bounds may come in either order. Rounding to float can make the result equal to the
    /// upper end.
    /// </summary>
    public static float Real(float from, float to) => from + (float)_random.NextDouble() * (to - from);
}

/// <summary>
/// Loop.Tick moves these on before anything else runs in a tick. Time and Delta follow Scale, Real
/// and RealDelta don't: at a Scale of 0.5, a tick of 0.1 adds 0.05 to Time and 0.1 to Real.
/// </summary>
public static class FrameClock
{
    public static float Time { get; internal set; }
    public static float Delta { get; internal set; }
    public static double Real { get; internal set; }
    public static float RealDelta { get; internal set; }
    public static float Scale { get; set; } = 1;
    public static int Frame { get; internal set; }
}

/// <summary>
/// Destroy may take effect later: a SceneObject stays alive until the end of the tick, a
/// SceneComponent ends within the call.
/// </summary>
public interface IMortal { bool IsAlive { get; } void Destroy(); }

public static class Mortal
{
    /// <summary>
    /// A destroyed thing is still a reference and not null; this turns it into null, so that ?. and
    /// ?? work on it.
    /// </summary>
    public static T? OrNone<T>(this T? thing) where T : class, IMortal => thing is { IsAlive: true } ? thing : null;
}

/// <summary>
/// A coroutine as a stack of enumerators: the top one runs, those beneath wait for it to end. Ready
/// is the test that must hold before Loop.Tick goes on with it; null means at the next pass.
/// </summary>
public sealed class Routine
{
    internal readonly Stack<IEnumerator> Steps = new();
    internal Func<bool>? Ready;
    public bool IsRunning { get; internal set; } = true;
    public Exception? Error { get; internal set; }
    public void Stop()
    {
        // Cleared first, so that an Advance that is under way leaves its loop. Disposing the
        // steps, innermost first, runs their finally blocks.
        IsRunning = false;
        while (Steps.TryPop(out var step)) (step as IDisposable)?.Dispose();
    }
}

public static class Wait
{
    /// <summary>
    /// Begin is called when a routine reaches the pause and returns the test to repeat. Times are
    /// therefore counted from that moment, not from when the pause was made.
    /// </summary>
    internal sealed record Pause(Func<Func<bool>> Begin);
    internal sealed record Guard(IEnumerator Child, Action<Exception> Failed);
    public static readonly object EndOfFrame = new Pause(() => () => true);
    /// <summary>
    /// Counted in scaled time: at a Scale of 0.5 a wait of 1 takes two real seconds, and at 0 it
    /// doesn't end. RealSeconds goes on regardless.
    /// </summary>
    public static object Seconds(float s) => new Pause(() => { var end = FrameClock.Time + s; return () => FrameClock.Time >= end; });
    public static object RealSeconds(float s) => new Pause(() => { var end = FrameClock.Real + s; return () => FrameClock.Real >= end; });
    public static object Until(Func<bool> test) => new Pause(() => test);
    /// <summary>
    /// A task that failed or was cancelled counts as completed too, and its exception isn't thrown
    /// here; the waiting steps have to look at the task.
    /// </summary>
    public static object For(Task task) => new Pause(() => () => task.IsCompleted);
    public static object Try(IEnumerator child, Action<Exception> failed) => new Guard(child, failed);
}

/// <summary>
/// Drives the game by ticks. Tick moves the clock, then runs posted actions, the frames of
/// components and the waiting routines, tells BeforeDraw, and last buries what was destroyed. Only
/// the posted list is locked, so other threads come in through Post, while the scene and the
/// routines belong to the thread that ticks.
/// </summary>
public static class Loop
{
    internal static readonly List<Routine> Routines = [];
    private static readonly List<Action> _resets = [];
    private static readonly List<Action> _posted = [];
    public static int TargetFrameRate { get; set; } = 60;
    public static event Action? BeforeDraw, Quitting;
    public static event Action<bool>? Paused, Focused;
    public static SynchronizationContext Context { get; } = new PostContext();
    /// <summary>
    /// Reset runs these but keeps them, so each needs to be registered only once.
    /// </summary>
    public static void OnReset(Action clearStatics) => _resets.Add(clearStatics);
    public static void Post(Action action) { lock (_posted) _posted.Add(action); }
    /// <summary>
    /// A failure is logged and ends here, so that one action or component can't keep the rest of
    /// the tick from running.
    /// </summary>
    public static void Call(Action action) { try { action(); } catch (Exception e) { Log.Error(e.ToString()); } }
    public static void Quit() => Quitting?.Invoke();
    public static void Pause(bool on) => Paused?.Invoke(on);
    public static void Focus(bool on) => Focused?.Invoke(on);
    public static void Reset()
    {
        // Routines stop before the objects go, so none goes on with a destroyed object. The copies
        // are needed because DestroyNow takes each root out of the list. Statics are cleared last,
        // when the Destroyed methods that may still use them have run.
        foreach (var routine in Routines.ToArray()) routine.Stop();
        Routines.Clear();
        foreach (var root in Scene.Roots.ToArray()) root.DestroyNow();
        foreach (var reset in _resets) reset();
        FrameClock.Scale = 1;
    }
    public static void Tick(double seconds)
    {
        FrameClock.Frame++;
        FrameClock.RealDelta = (float)seconds;
        FrameClock.Real += seconds;
        FrameClock.Delta = (float)seconds * FrameClock.Scale;
        FrameClock.Time += FrameClock.Delta;
        Action[] posted;
        // Taken out under the lock but run outside it, so an action may post another one; that one
        // waits for the next tick.
        lock (_posted) { posted = [.. _posted]; _posted.Clear(); }
        foreach (var action in posted) Call(action);
        foreach (var component in Scene.Components()) Call(component.RunFrame);
        // Advancing may start new routines, hence the copy, and may stop others in it, hence the
        // test of IsRunning.
        foreach (var routine in Routines.ToArray())
            if (routine.IsRunning && (routine.Ready?.Invoke() ?? true)) Advance(routine);
        Routines.RemoveAll(routine => !routine.IsRunning);
        BeforeDraw?.Invoke();
        Scene.Bury();
    }
    /// <summary>
    /// Tests before each tick, so nothing runs if the goal is met already, and returns false when
    /// the frames run out. The defaults allow 10,000 seconds of game time at a Scale of 1. A sleep,
    /// in milliseconds, gives background work real time to finish.
    /// </summary>
    public static bool RunUntil(Func<bool> done, double step = 0.1, int frames = 100_000, int sleep = 0)
    {
        for (var i = 0; i < frames && !done(); i++) { if (sleep > 0) Thread.Sleep(sleep); Tick(step); }
        return done();
    }
    /// <summary>
    /// Runs the top enumerator until it has to wait, and goes on within the same call when a child
    /// begins or ends. So a nested step costs no extra tick.
    /// </summary>
    internal static void Advance(Routine routine)
    {
        routine.Ready = null;
        while (routine.IsRunning && routine.Steps.TryPeek(out var top))
        {
            try
            {
                if (!top.MoveNext())
                {
                    // The step may have stopped its own routine, which empties the stack.
                    if (routine.Steps.Count > 0 && routine.Steps.Peek() == top) routine.Steps.Pop();
                    continue;
                }
                switch (top.Current)
                {
                    case null: return;
                    case IEnumerator child: routine.Steps.Push(child); continue;
                    // Goes on when the other has ended in any way, by failure or Stop as well; its
                    // error isn't passed on.
                    case Routine other: routine.Ready = () => !other.IsRunning; return;
                    case Wait.Guard guard: routine.Steps.Push(Guarded(guard)); continue;
                    case Wait.Pause pause: routine.Ready = pause.Begin(); return;
                    // Any other value waits like null: Ready stays empty and the routine goes on
                    // at the next pass.
                    default: return;
                }
            }
            catch (Exception e)
            {
                // Children share the stack of their parent, so an exception in one ends the whole
                // routine. Only Wait.Try keeps it from the parent.
                routine.Error = e;
                Log.Error($"{top.GetType().Name}: {e}");
                routine.Stop();
            }
        }
        routine.IsRunning = false;
    }
    private static IEnumerator Guarded(Wait.Guard guard)
    {
        // The child gets a routine of its own, so its failure lands in that routine's Error and
        // not in the outer one. It isn't in Loop.Routines; this enumerator advances it and waits
        // for whatever the child waits for. The failure is told only after the child has ended,
        // and a child that ends well tells nothing.
        var child = new Routine();
        child.Steps.Push(guard.Child);
        Advance(child);
        while (child.IsRunning)
        {
            yield return new Wait.Pause(() => child.Ready ?? (() => true));
            Advance(child);
        }
        if (child.Error != null) guard.Failed(child.Error);
    }
    /// <summary>
    /// Lets code after an await go on within a tick, on the thread that runs it.
    /// </summary>
    private sealed class PostContext : SynchronizationContext { public override void Post(SendOrPostCallback d, object? state) => Loop.Post(() => d(state)); }
}

/// <summary>
/// A node of the scene tree. It is in exactly one list, the children of its parent or Scene.Roots,
/// and the constructor, MoveTo and DestroyNow keep Parent and that list in step.
/// </summary>
public class SceneObject : IMortal, INotifyPropertyChanged
{
    private readonly List<SceneObject> _children = [];
    internal readonly List<SceneComponent> Components = [];
    public SceneObject(string name = "", SceneObject? parent = null) { Name = name; Parent = parent; if (parent is null) Scene.Roots.Add(this); else parent._children.Add(this); }
    public event PropertyChangedEventHandler? PropertyChanged;
    protected void Changed([CallerMemberName] string name = "") => PropertyChanged?.Invoke(this, new PropertyChangedEventArgs(name));
    public string Name { get; set; }
    /// <summary>
    /// Listeners are told at each set, even when the value stays the same.
    /// </summary>
    public bool Active { get; set { field = value; Changed(); } } = true;
    public bool IsShown => Active && (Parent?.IsShown ?? true);
    public Vector3 Scale { get; set; } = Vector3.One;
    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => _children;
    public int Index { get; set; }
    public bool IsAlive { get; private set; } = true;
    /// <summary>
    /// The old list is found through Parent, so the removal has to come before Parent changes. The
    /// object becomes the last in its new list.
    /// </summary>
    public void MoveTo(SceneObject? parent) { (Parent?._children ?? Scene.Roots).Remove(this); Parent = parent; (parent?._children ?? Scene.Roots).Add(this); }
    /// <summary>
    /// Each part of the path names a direct child, the first one of that name; null as soon as one
    /// is missing.
    /// </summary>
    public SceneObject? Child(string path) { SceneObject? at = this; foreach (var part in path.Split('/')) at = at?._children.Find(child => child.Name == part); return at; }
    /// <summary>
    /// The order matters: Object is set and setUp has run before Created, so Created can rely on
    /// both.
    /// </summary>
    public T Add<T>(Action<T>? setUp = null) where T : SceneComponent, new() { var component = new T { Object = this }; Components.Add(component); setUp?.Invoke(component); component.RunCreated(); return component; }
    public T? Get<T>() where T : class => this as T ?? Components.OfType<T>().FirstOrDefault();
    public IEnumerable<T> Below<T>(bool inactiveToo = false) where T : class => Components.OfType<T>().Concat(_children.SelectMany(child => child.Below<T>(inactiveToo)));
    /// <summary>
    /// Only marks the object. It stays alive, findable and drawn until Scene.Bury at the end of the
    /// tick.
    /// </summary>
    public void Destroy() => Scene.Dying.Add(this);
    /// <summary>
    /// IsAlive falls first, so a second call does nothing. Components end before the children do,
    /// and the children are copied because each takes itself out of the list.
    /// </summary>
    public void DestroyNow() { if (!IsAlive) return; IsAlive = false; foreach (var component in Components) component.End(); foreach (var child in _children.ToArray()) child.DestroyNow(); (Parent?._children ?? Scene.Roots).Remove(this); }
}

/// <summary>
/// Add calls Created and Enabling at once; Started waits for the first frame in which the component
/// is enabled and shown, and End calls Disabling and Destroyed.
/// </summary>
public abstract class SceneComponent : IMortal
{
    private readonly List<Routine> _routines = [];
    private bool _started;
    public SceneObject Object { get; internal set; } = null!;
    public bool Enabled { get; set; } = true;
    public bool IsAlive { get; private set; } = true;
    public void Destroy() { Object.Components.Remove(this); End(); }
    /// <summary>
    /// The first steps run within this call, up to the first wait. A routine that never waits is
    /// finished on return and doesn't enter the loop.
    /// </summary>
    public Routine Run(IEnumerator steps) { var routine = new Routine(); routine.Steps.Push(steps); _routines.Add(routine); Loop.Advance(routine); if (routine.IsRunning) Loop.Routines.Add(routine); return routine; }
    public void StopAll() { foreach (var routine in _routines) routine.Stop(); _routines.Clear(); }
    protected virtual void Created() { }
    protected virtual void Enabling() { }
    protected virtual void Started() { }
    protected virtual void Frame() { }
    protected virtual void LateFrame() { }
    protected virtual void Disabling() { }
    protected virtual void Destroyed() { }
    internal void RunCreated() { Created(); Enabling(); }
    /// <summary>
    /// The mark is set before Started runs, so a Started that throws isn't tried again; Frame then
    /// begins with the next tick.
    /// </summary>
    internal void RunFrame() { if (!IsAlive || !Enabled || !Object.IsShown) return; if (!_started) { _started = true; Started(); } Frame(); }
    /// <summary>
    /// Routines are stopped before Disabling and Destroyed, so none of them runs on after the
    /// clean-up.
    /// </summary>
    internal void End() { if (!IsAlive) return; IsAlive = false; StopAll(); Disabling(); Destroyed(); }
}

public static class Scene
{
    internal static readonly List<SceneObject> Roots = [];
    internal static readonly List<SceneObject> Dying = [];
    /// <summary>
    /// Hidden ones are included, as RunFrame tests that itself. The array lets frames change the
    /// scene; a component added meanwhile gets its first frame in the next tick.
    /// </summary>
    internal static IEnumerable<SceneComponent> Components() => All<SceneComponent>(true).ToArray();
    internal static void Bury() { foreach (var dying in Dying.ToArray()) dying.DestroyNow(); Dying.Clear(); }
    /// <summary>
    /// Each node comes before its descendants. The walk is lazy, so whoever changes the scene on
    /// the way needs a copy first.
    /// </summary>
    private static IEnumerable<SceneObject> Tree(IEnumerable<SceneObject> from) => from.SelectMany(node => Tree(node.Children).Prepend(node));
    public static SceneObject? Find(string name, bool inactiveToo = false) => Tree(Roots).FirstOrDefault(node => node.Name == name && (inactiveToo || node.IsShown));
    public static T? First<T>(bool inactiveToo = false) where T : class => All<T>(inactiveToo).FirstOrDefault();
    public static IEnumerable<T> All<T>(bool inactiveToo = false) where T : class => Tree(Roots).Where(node => inactiveToo || node.IsShown).SelectMany(node => node.Components.OfType<T>());
    /// <summary>
    /// Hidden components count as well, so hiding one doesn't lead to a second.
    /// </summary>
    public static T Ensure<T>(string objectName) where T : SceneComponent, new() => First<T>(true) ?? new SceneObject(objectName).Add<T>();
}

public enum Visibility { Collapsed, Hidden, Visible }
public readonly record struct Insets(float Left, float Top, float Right, float Bottom);
public sealed class Paint { public Paint(Rgba solid) => Stops = [(0, solid)]; public Paint(float angle, params (float At, Rgba Color)[] stops) { Angle = angle; Stops = stops; } public float Angle { get; } public (float At, Rgba Color)[] Stops { get; } }

public class UiElement(string name = "", SceneObject? parent = null) : SceneObject(name, parent) { public Vector2 Size { get; set; } public Rgba Tint { get; set { field = value; Changed(); } } = new(1, 1, 1); public void Relayout() => Changed("Layout"); }
public class UiText(string name = "", SceneObject? parent = null) : UiElement(name, parent) { public string Text { get; set { field = value; Changed(); } } = ""; public Rgba Color { get; set { field = value; Changed(); } } = new(1, 1, 1); }
public class UiGroup(string name = "", SceneObject? parent = null) : UiElement(name, parent) { public float Alpha { get; set { field = value; Changed(); } } = 1; public bool TakesInput { get; set { field = value; Changed(); } } = true; public bool BlocksInput { get; set { field = value; Changed(); } } = true; }
/// <summary>
/// Raise goes over a copy, so listeners may add or remove others; one removed meanwhile is still
/// called this time.
/// </summary>
public sealed class UiEvent { private readonly List<Action> _listeners = []; public void Add(Action action) => _listeners.Add(action); public void Remove(Action action) => _listeners.Remove(action); public void Clear() => _listeners.Clear(); public void Raise() { foreach (var listener in _listeners.ToArray()) listener(); } }

/// <summary>
/// Register keeps a recipe under a name, Get builds a popup from it, and the popup enters the open
/// list only with Show.
/// </summary>
public static class Popups
{
    private static readonly Dictionary<string, Func<UiPopup>> _templates = [];
    internal static readonly List<UiPopup> OpenList = [];
    public static event Action? Changed;
    public static SceneObject? Canvas { get; set; }
    public static float Fade { get; set; }
    public static IReadOnlyList<UiPopup> Open => OpenList;
    public static void Register<TScreen>(string name, string? objectName = null, Action<TScreen>? setUp = null) where TScreen : SceneComponent, new() =>
        _templates[name] = () => { var popup = new UiPopup(name, (objectName ?? name) + "(Clone)"); popup.Screen = popup.Add(setUp); return popup; };
    /// <summary>
    /// Null for an empty or unknown name, and while a shown object of that name with "(Clone)" is
    /// in the scene. As Hide destroys at the end of the tick, that can still be so right after it.
    /// </summary>
    public static UiPopup? Get(string name) => name == "" || Scene.Find(name + "(Clone)") != null || !_templates.TryGetValue(name, out var make) ? null : make();
    internal static void Notify() => Changed?.Invoke();
}

public sealed class UiPopup(string template, string name) : UiElement(name, Popups.Canvas)
{
    public string Template { get; } = template;
    public SceneComponent Screen { get; internal set; } = null!;
    public bool AboveMarkup { get; internal set; }
    public string Layer { get; set; } = "";
    public bool IsVisible { get; private set; }
    public bool IsHidden => !IsVisible;
    public void SetTexts(params string[] texts) => Texts = texts;
    public void SetEvents(params UiEvent[] clicks) => Clicks = clicks;
    public IReadOnlyList<string> Texts { get; private set; } = [];
    public IReadOnlyList<UiEvent> Clicks { get; private set; } = [];
    public void Show() { IsVisible = true; Popups.OpenList.Add(this); Popups.Notify(); }
    public void ShowFromQueue(string queue = "Default") => Show();
    /// <summary>
    /// Listeners of Changed see the list without this popup while the object is still alive. It is
    /// destroyed afterwards, so showing it again takes a new one from Popups.Get.
    /// </summary>
    public void Hide(bool instantly = false) { IsVisible = false; Popups.OpenList.Remove(this); Popups.Notify(); Destroy(); }
}

/// <summary>
/// Shows and hides registered views by their Active flag. An unregistered pair is passed over
/// without an error and counts as hidden.
/// </summary>
public static class Views
{
    private static readonly Dictionary<(string, string), UiElement> _views = [];
    public static void Register(string category, string name, UiElement view) => _views[(category, name)] = view;
    public static void Show(string category, string name) { if (_views.TryGetValue((category, name), out var view)) view.Active = true; }
    public static void Hide(string category, string name) { if (_views.TryGetValue((category, name), out var view)) view.Active = false; }
    public static bool IsHidden(string category, string name) => !_views.TryGetValue((category, name), out var view) || !view.Active;
}

public interface IMarkupLayer
{
    object? DataContext { get; set; }
    bool Enabled { get; set; }
    void Refresh();
    bool HasStoryboard(string key);
    bool HasElement(string name);
    void Begin(string storyboard, string? element = null);
    void Stop(string storyboard, string? element = null);
}

public static class Machine { public static IMarkupLayer Markup { get; set; } = new QuietMarkup(); }
internal sealed class QuietMarkup : IMarkupLayer
{
    public object? DataContext { get; set; }
    public bool Enabled { get; set; }
    public void Refresh() { }
    public bool HasStoryboard(string key) => false;
    public bool HasElement(string name) => false;
    public void Begin(string storyboard, string? element = null) { }
    public void Stop(string storyboard, string? element = null) { }
}

public static class Folders
{
    /// <summary>
    /// The variable is read once, when the type is initialised; after that only the setter changes
    /// the folder.
    /// </summary>
    public static string Data { get; set; } = Environment.GetEnvironmentVariable("BACKLINE_DATA")
        ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Backline");
    public static string Shipped { get; set; } = AppContext.BaseDirectory;
}
