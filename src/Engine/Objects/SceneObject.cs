using System.Numerics;

namespace KEL.Engine;

/// <summary>A named node of the scene that carries components and children.</summary>
public class SceneObject : Observable, IMortal
{
    private readonly List<SceneObject> children = [];
    private readonly List<SceneComponent> components = [];
    private SceneObject[]? childrenNow;
    private bool dying;

    public SceneObject(string name = "", SceneObject? parent = null)
    {
        Name = name;
        Parent = parent.OrNone();
        Siblings.Add(this);
        Parent?.ChildrenChanged();
        IsShown = Parent?.IsShown ?? true;
    }

    public string Name
    {
        get;
        set
        {
            var old = field;
            if (Change(ref field, value ?? ""))
                Scene.Rename(this, old, field);
        }
    }

    /// <summary>The object's own flag; it is shown when all its parents are active too.</summary>
    public bool Active
    {
        get;
        set
        {
            if (Change(ref field, value))
                UpdateShown();
        }
    } = true;

    public bool IsShown { get; private set => Change(ref field, value); }

    public Vector3 Scale { get; set => Change(ref field, value); } = Vector3.One;

    public SceneObject? Parent { get; private set; }

    /// <summary>The children as they stand now: the list can be walked while they are moved or destroyed.</summary>
    public IReadOnlyList<SceneObject> Children => childrenNow ??= [.. children];

    /// <summary>The place among the siblings; the last is drawn on top.</summary>
    public int Index
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent?.ChildrenChanged();
            Notify();
        }
    }

    public bool IsAlive { get; private set; } = true;

    private List<SceneObject> Siblings => Parent?.children ?? Scene.Roots;

    /// <summary>Makes it the last child of the new parent, which draws it on top.</summary>
    public void MoveTo(SceneObject? parent)
    {
        for (var above = parent; above is not null; above = above.Parent)
        {
            if (above == this)
                throw new InvalidOperationException($"\"{Name}\" can't move below itself.");
        }
        Siblings.Remove(this);
        Parent?.ChildrenChanged();
        Parent = parent.OrNone();
        Siblings.Add(this);
        Parent?.ChildrenChanged();
        Notify(nameof(Parent));
        UpdateShown();
    }

    /// <summary>The object at a path of children's names, hidden ones too: "Container/InputField".</summary>
    public SceneObject? Child(string path)
    {
        var found = this;
        foreach (var name in path.Split('/'))
        {
            found = found.children.Find(child => child.Name == name);
            if (found is null)
                return null;
        }
        return found;
    }

    /// <summary>Adds a component. The set-up runs before the component's <c>Created</c>.</summary>
    public T Add<T>(Action<T>? setUp = null) where T : SceneComponent, new()
    {
        var component = new T { Object = this };
        components.Add(component);
        setUp?.Invoke(component);
        component.Create();
        return component;
    }

    /// <summary>The object itself or its first component of the type.</summary>
    public T? Get<T>() where T : class
    {
        if (this is T self)
            return self;
        foreach (var component in components)
        {
            if (component is T match)
                return match;
        }
        return null;
    }

    /// <summary>All objects and components of the type from here down, itself first.</summary>
    public IEnumerable<T> Below<T>(bool inactiveToo = false) where T : class
    {
        var waiting = new Stack<SceneObject>([this]);
        while (waiting.TryPop(out var next))
        {
            if (!inactiveToo && !next.IsShown)
                continue;
            if (next is T self)
                yield return self;
            foreach (var component in next.components.ToArray())
            {
                if (component is T match)
                    yield return match;
            }
            for (var i = next.Children.Count - 1; i >= 0; i--)
                waiting.Push(next.Children[i]);
        }
    }

    /// <summary>Destroys it with its children at the end of the frame; until then it is still found.</summary>
    public void Destroy() => Scene.Doom(this);

    public void DestroyNow()
    {
        if (dying)
            return;
        dying = true;
        UpdateShown();
        Die();
        Siblings.Remove(this);
        Parent?.ChildrenChanged();
    }

    /// <summary>Called once, before the object counts as destroyed.</summary>
    protected virtual void Dying()
    {
    }

    internal void Remove(SceneComponent component) => components.Remove(component);

    private void UpdateShown()
    {
        var shown = Active && !dying && (Parent?.IsShown ?? true);
        if (shown == IsShown)
            return;
        IsShown = shown;
        foreach (var component in components.ToArray())
            component.Follow();
        foreach (var child in Children)
            child.UpdateShown();
    }

    private void Die()
    {
        dying = true;
        foreach (var child in Children)
            child.Die();
        foreach (var component in components.ToArray())
            component.DestroyNow();
        Loop.Call(Dying);
        IsAlive = false;
        Scene.Forget(this);
        // Whoever still refers to it, as a screen's last instance is known, keeps nothing else in memory.
        Silence();
        children.Clear();
        childrenNow = null;
    }

    private void ChildrenChanged()
    {
        childrenNow = null;
        Notify(nameof(Children));
    }
}
