/*
 * Wraps delegates as ICommand objects, so that bound controls can run view model code. A command
 * without a condition can be run at any time. Only AsyncDelegateCommand asks its condition again
 * inside Execute; with the others, the caller must have asked CanExecute. None of them watches its
 * condition, so whoever changes what it depends on must call RaiseCanExecuteChanged.
 */
using System.Windows.Input;

namespace KEL;

public class DelegateCommand : ICommand
{
    private readonly Action<object?> _execute;
    private readonly Func<object?, bool>? _canExecute;

    public DelegateCommand(Action<object?> execute, Func<object?, bool>? canExecute = null)
    {
        ArgumentNullException.ThrowIfNull(execute);
        _execute = execute;
        _canExecute = canExecute;
    }

    public DelegateCommand(Action execute, Func<bool>? canExecute = null)
    {
        ArgumentNullException.ThrowIfNull(execute);
        _execute = _ => execute();
        // Without a condition the field stays null, which CanExecute reads as true.
        if (canExecute != null) _canExecute = _ => canExecute();
    }

    public event EventHandler? CanExecuteChanged;

    /// <summary>
    /// The sound comes before the action, so it is heard even if the action throws. A null
    /// playSound leaves the command silent.
    /// </summary>
    public static DelegateCommand CreateWithSound(Action execute, Action? playSound, Func<bool>? canExecute = null) => new(() =>
    {
        playSound?.Invoke();
        execute();
    }, canExecute);

    public static DelegateCommand CreateWithSound(Action<object?> execute, Action? playSound, Func<object?, bool>? canExecute = null) => new(parameter =>
    {
        playSound?.Invoke();
        execute(parameter);
    }, canExecute);

    public bool CanExecute(object? parameter = null) => _canExecute?.Invoke(parameter) ?? true;
    public void Execute(object? parameter = null) => _execute(parameter);
    public void RaiseCanExecuteChanged() => CanExecuteChanged?.Invoke(this, EventArgs.Empty);
}

public class DelegateCommand<T> : ICommand
{
    private readonly Action<T> _execute;
    private readonly Func<T, bool>? _canExecute;

    public DelegateCommand(Action<T> execute, Func<T, bool>? canExecute = null)
    {
        ArgumentNullException.ThrowIfNull(execute);
        _execute = execute;
        _canExecute = canExecute;
    }

    public event EventHandler? CanExecuteChanged;

    public bool CanExecute(object? parameter)
    {
        // Null can't be cast to a value type such as int, so the command counts as unavailable
        // until a parameter arrives. This covers nullable value types too: with int?, null is
        // refused although the cast would work.
        if (parameter is null && typeof(T).IsValueType) return false;
        return _canExecute?.Invoke((T)parameter!) ?? true;
    }

    public void Execute(object? parameter)
    {
        if (parameter is null && typeof(T).IsValueType) return;
        // A parameter of another type than T throws InvalidCastException here.
        _execute((T)parameter!);
    }

    public void RaiseCanExecuteChanged() => CanExecuteChanged?.Invoke(this, EventArgs.Empty);
}

/// <summary>Runs an asynchronous operation and can't be pressed again until it has ended.</summary>
public class AsyncDelegateCommand : ICommand
{
    private readonly Func<object?, Task> _execute;
    private readonly Func<object?, bool>? _canExecute;
    private bool _isExecuting;

    public AsyncDelegateCommand(Func<object?, Task> execute)
    {
        ArgumentNullException.ThrowIfNull(execute);
        _execute = execute;
    }

    public AsyncDelegateCommand(Func<object?, Task> execute, Func<object?, bool> canExecute) : this(execute)
    {
        ArgumentNullException.ThrowIfNull(canExecute);
        _canExecute = canExecute;
    }

    public event EventHandler? CanExecuteChanged;

    public bool CanExecute(object? parameter = null) => !_isExecuting && (_canExecute?.Invoke(parameter) ?? true);

    /// <summary>
    /// ICommand.Execute returns nothing, so callers can't await the operation or catch what it
    /// throws after its first real wait.
    /// </summary>
    public async void Execute(object? parameter = null)
    {
        if (!CanExecute(parameter)) return;
        // Set before the event below, so that listeners who ask CanExecute in response get false.
        _isExecuting = true;
        try
        {
            // Inside the try, so that a listener that throws can't leave the command locked.
            RaiseCanExecuteChanged();
            await _execute(parameter);
        }
        finally
        {
            // Cleared before the event, on success and failure alike, or listeners would still
            // read the command as busy.
            _isExecuting = false;
            RaiseCanExecuteChanged();
        }
    }

    public void RaiseCanExecuteChanged() => CanExecuteChanged?.Invoke(this, EventArgs.Empty);
}

public class RelayCommand : ICommand
{
    private readonly Action _execute;
    private readonly Func<bool>? _canExecute;

    public RelayCommand(Action execute, Func<bool>? canExecute = null)
    {
        ArgumentNullException.ThrowIfNull(execute);
        _execute = execute;
        _canExecute = canExecute;
    }

    public event EventHandler? CanExecuteChanged;

    public bool CanExecute(object? parameter = null) => _canExecute?.Invoke() ?? true;
    public void Execute(object? parameter = null) => _execute();
    public void RaiseCanExecuteChanged() => CanExecuteChanged?.Invoke(this, EventArgs.Empty);
}
