namespace KEL.Desktop.Tests;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Threading;
using Avalonia.VisualTree;

public class RecoveryTests
{
    private sealed class Broken : Control
    {
        protected override Size MeasureOverride(Size room) => new(10, double.NaN);
    }

    [AvaloniaFact]
    public void A_page_that_cant_be_laid_out_costs_only_itself()
    {
        using var player = Player.AtHome(1280, 800);
        var faults = 0;
        void Recover(object sender, DispatcherUnhandledExceptionEventArgs failure)
        {
            (failure.Handled, faults) = (true, faults + 1);
            player.Window.Recover(failure.Exception);
        }

        Dispatcher.UIThread.UnhandledException += Recover;
        try
        {
            player.Press("World");
            player.Press("Charts");
            player.Window.GetVisualDescendants().OfType<Desktop.Page>().Last(page => page.IsEffectivelyVisible).Content = new Broken();
            player.Rest();
            Assert.True(faults > 0);
            player.Press("Lifestyle");
            player.Press("Homes");
        }
        finally
        {
            Dispatcher.UIThread.UnhandledException -= Recover;
        }
    }
}
