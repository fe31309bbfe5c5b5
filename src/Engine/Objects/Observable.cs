using System.ComponentModel;
using System.Runtime.CompilerServices;

namespace KEL.Engine;

/// <summary>Tells views which of its properties has changed.</summary>
public abstract class Observable : INotifyPropertyChanged
{
    public event PropertyChangedEventHandler? PropertyChanged;

    protected void Notify([CallerMemberName] string name = "") => PropertyChanged?.Invoke(this, new PropertyChangedEventArgs(name));

    protected void Notify(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            Notify(name);
    }

    /// <summary>Nobody hears of it any more.</summary>
    private protected void Silence() => PropertyChanged = null;

    /// <summary>Sets a property's field; false when it held the value already.</summary>
    protected bool Change<T>(ref T field, T value, [CallerMemberName] string name = "")
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return false;
        field = value;
        Notify(name);
        return true;
    }
}
