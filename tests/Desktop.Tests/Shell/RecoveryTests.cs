/*
 * Puts a control that can't be measured into a page or a row of home and checks that the game can
 * still be played. The failure reaches Recover through the dispatcher's UnhandledException event,
 * and Recover hands it on to the window.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Threading;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public sealed class RecoveryTests : IDisposable
{
    private readonly Player player = Player.AtHome(1280, 800);
    private int faults;

    public RecoveryTests() => Dispatcher.UIThread.UnhandledException += Recover;

    public void Dispose()
    {
        // Unsubscribed first, because Recover uses the player's window. Left in place, the handler
        // would also catch failures of later tests.
        Dispatcher.UIThread.UnhandledException -= Recover;
        player.Dispose();
    }

    /// <summary>A page may lead back within itself first.</summary>
    [AvaloniaTheory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_page_that_cant_be_laid_out_costs_only_itself(int steps)
    {
        player.Press("World");
        player.Press("Charts");
        player.Press("Your chart history");
        var page = Pages().Last(page => page.IsEffectivelyVisible);
        var back = page.Back!;
        // Stands in front of the real way back: with 2 steps the first call only counts down to 1,
        // and the second one leaves the page.
        page.Back = new DelegateCommand(() =>
        {
            if (--steps == 0)
                back.Execute(null);
        });
        page.Content = new Broken();
        player.Press("OK");
        player.WaitFor(() => player.IsOffered("Your chart history"), "the charts");
        player.Press("Back");
        AssertAlive();
    }

    [AvaloniaFact]
    public void Home_goes_on_without_what_cant_be_laid_out()
    {
        player.Press("World");
        player.Window.GetVisualDescendants().OfType<Row>().First(row => row.IsEffectivelyVisible).Picture = new Broken();
        player.Press("OK");
        AssertAlive();
        player.Press("World");
        AssertAlive();
    }

    private void AssertAlive()
    {
        // Without a fault the test would have proved nothing about recovery.
        Assert.True(faults > 0);
        player.Press("Lifestyle");
        player.Press("Homes");
        Assert.Contains(Pages(), page => page.IsEffectivelyVisible && page.Bounds.Height > 0);
        player.Press("Back");
    }

    private IEnumerable<Desktop.Page> Pages() => player.Window.GetVisualDescendants().OfType<Desktop.Page>();

    /// <summary>
    /// Marking the failure as handled keeps the exception from ending the dispatcher's loop.
    /// </summary>
    private void Recover(object sender, DispatcherUnhandledExceptionEventArgs failure)
    {
        (failure.Handled, faults) = (true, faults + 1);
        Log.Fault("The window failed", failure.Exception);
        player.Window.Recover(failure.Exception);
    }

    private sealed class Broken : Control
    {
        /// <summary>
        /// Avalonia's layout throws when a control asks for a size that isn't a number.
        /// </summary>
        protected override Size MeasureOverride(Size room) => new(10, double.NaN);
    }
}
