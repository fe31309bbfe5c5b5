using System.Collections;

namespace KEL.Engine;

/// <summary>Behaviour of a scene object. Components of one frame step run in no fixed order.</summary>
public abstract class SceneComponent : IMortal
{
    private bool isCreated;

    public SceneObject Object { get; internal set; } = null!;

    public bool Enabled
    {
        get;
        set
        {
            field = value;
            Follow();
        }
    } = true;

    public bool IsAlive { get; private set; } = true;

    /// <summary>Enabled on a shown object.</summary>
    internal bool IsActive { get; private set; }
    internal bool HasStarted { get; private set; }
    internal bool IsEnding { get; private set; }
    internal List<Routine> Routines { get; } = [];

    /// <summary>Starts a routine. Its first step runs at once, so it may have ended when this returns.</summary>
    public Routine Run(IEnumerator steps) => Routine.Start(this, steps);

    public void StopAll()
    {
        // The latest first: it may be what an earlier one waits for.
        foreach (var routine in Routines.ToArray().Reverse())
            routine.Stop();
    }

    /// <summary>Destroys the component, not its object, at the end of the frame.</summary>
    public void Destroy() => Scene.Doom(this);

    /// <summary>Runs at once when the component is added.</summary>
    protected virtual void Created()
    {
    }

    /// <summary>Follows <see cref="Created"/> and returns with every showing.</summary>
    protected virtual void Enabling()
    {
    }

    /// <summary>Runs in the first frame in which the component is active.</summary>
    protected virtual void Started()
    {
    }

    /// <summary>Runs in every frame, before animation.</summary>
    protected virtual void Frame()
    {
    }

    /// <summary>Runs in every frame, after animation.</summary>
    protected virtual void LateFrame()
    {
    }

    /// <summary>Runs when the component is disabled, hidden or about to be destroyed.</summary>
    protected virtual void Disabling()
    {
    }

    protected virtual void Destroyed()
    {
    }

    /// <summary>Moves a rig, between <see cref="Frame"/> and <see cref="LateFrame"/>.</summary>
    internal virtual void Animate()
    {
    }

    /// <summary>Draws into a surface, after everything has moved.</summary>
    internal virtual void Draw()
    {
    }

    internal void Create()
    {
        Scene.Register(this);
        Loop.Call(Created);
        isCreated = true;
        Follow();
    }

    /// <summary>Follows the enabled flag and the object's visibility.</summary>
    internal void Follow()
    {
        var active = isCreated && !IsEnding && Enabled && Object.IsShown;
        if (active == IsActive)
            return;
        IsActive = active;
        if (active && !HasStarted)
            Scene.AwaitStart(this);
        Loop.Call(active ? Enabling : Disabling);
    }

    internal void Start()
    {
        if (!IsActive || HasStarted)
            return;
        HasStarted = true;
        Loop.Call(Started);
    }

    internal void RunFrame() => Frame();

    internal void RunLateFrame() => LateFrame();

    internal void DestroyNow()
    {
        if (IsEnding)
            return;
        IsEnding = true;
        Follow();
        StopAll();
        Loop.Call(Destroyed);
        IsAlive = false;
        Object.Remove(this);
    }
}
