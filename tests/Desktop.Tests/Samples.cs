/*
 * Offers a command that can always be executed and does nothing.
 */
using System.Windows.Input;

namespace KEL.Desktop.Tests;

public static class Samples
{
    public static ICommand Nothing { get; } = new Press();

    private sealed class Press : ICommand
    {
        /// <summary>
        /// Whether it can execute never changes, so subscribers needn't be kept.
        /// </summary>
        public event EventHandler? CanExecuteChanged { add { } remove { } }
        public bool CanExecute(object? parameter) => true;
        public void Execute(object? parameter) { }
    }
}
