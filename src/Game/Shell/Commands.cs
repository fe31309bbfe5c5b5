/*
 * Wraps plain delegates as ICommand, with or without a typed parameter. Execute doesn't ask
 * CanExecute first; that is up to the caller. CanExecuteChanged is raised only through
 * RaiseCanExecuteChanged, so whoever changes what canExecute depends on must call it.
 */
using System.Windows.Input;

namespace KEL;

public class DelegateCommand : ICommand
{
    private readonly Action<object?> execute;
    private readonly Func<object?, bool>? canExecute;

    public DelegateCommand(Action<object?> execute, Func<object?, bool>? canExecute = null)
    {
        ArgumentNullException.ThrowIfNull(execute);
        this.execute = execute;
        this.canExecute = canExecute;
    }

    public DelegateCommand(Action execute, Func<bool>? canExecute = null)
    {
        ArgumentNullException.ThrowIfNull(execute);
        // The parameter is dropped, so both constructors end in the same two fields.
        this.execute = _ => execute();
        if (canExecute != null)
            this.canExecute = _ => canExecute();
    }

    public event EventHandler? CanExecuteChanged;

    public static DelegateCommand CreateWithSound(Action execute, Action? playSound, Func<bool>? canExecute = null) => new(() =>
    {
        // The sound comes first; without one, only the action runs.
        playSound?.Invoke();
        execute();
    }, canExecute);

    public bool CanExecute(object? parameter = null) => canExecute?.Invoke(parameter) ?? true;
    public void Execute(object? parameter = null) => execute(parameter);
    public void RaiseCanExecuteChanged() => CanExecuteChanged?.Invoke(this, EventArgs.Empty);
}

public class DelegateCommand<T> : ICommand
{
    private readonly Action<T> execute;
    private readonly Func<T, bool>? canExecute;

    public DelegateCommand(Action<T> execute, Func<T, bool>? canExecute = null)
    {
        ArgumentNullException.ThrowIfNull(execute);
        this.execute = execute;
        this.canExecute = canExecute;
    }

    public event EventHandler? CanExecuteChanged;

    public bool CanExecute(object? parameter)
    {
        // Null can't be unboxed to a value type, so DelegateCommand<int> refuses it here and
        // ignores it in Execute. This also holds for int?, while a reference type passes null on
        // to the delegate.
        if (parameter is null && typeof(T).IsValueType)
            return false;
        return canExecute?.Invoke((T)parameter!) ?? true;
    }

    public void Execute(object? parameter)
    {
        if (parameter is null && typeof(T).IsValueType)
            return;
        execute((T)parameter!);
    }

    public void RaiseCanExecuteChanged() => CanExecuteChanged?.Invoke(this, EventArgs.Empty);
}
