namespace KEL.Engine;

/// <summary>Something that can be destroyed while others still refer to it.</summary>
public interface IMortal
{
    bool IsAlive { get; }
}

public static class Mortal
{
    /// <summary>The thing itself, or null when it has been destroyed.</summary>
    public static T? OrNone<T>(this T? thing) where T : class, IMortal => thing is { IsAlive: true } ? thing : null;
}
