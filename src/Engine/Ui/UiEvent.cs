namespace KEL.Engine;

/// <summary>Listeners called in the order they were added. They may add, remove or clear while they are called; one that fails stops no other.</summary>
public sealed class UiEvent
{
    private Action[] listeners = [];

    public UiEvent()
    {
    }

    public UiEvent(Action listener) => Add(listener);

    public void Add(Action listener) => listeners = [.. listeners, listener];

    public void Remove(Action listener) => listeners = Listeners.Without(listeners, listener);

    public void Clear() => listeners = [];

    public void Raise()
    {
        foreach (var listener in listeners)
            Loop.Call(listener);
    }
}

/// <summary>A <see cref="UiEvent"/> that hands over the new value.</summary>
public sealed class UiEvent<T>
{
    private Action<T>[] listeners = [];

    public void Add(Action<T> listener) => listeners = [.. listeners, listener];

    public void Raise(T value)
    {
        foreach (var listener in listeners)
            Loop.Call(() => listener(value));
    }
}

internal static class Listeners
{
    public static T[] Without<T>(T[] listeners, T listener)
    {
        var index = Array.IndexOf(listeners, listener);
        return index < 0 ? listeners : [.. listeners[..index], .. listeners[(index + 1)..]];
    }
}
