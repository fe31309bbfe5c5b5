namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;
using KEL.Engine;

/// <summary>Figures are drawn off screen, without a display.</summary>
public class StageTests
{
    [AvaloniaFact]
    public void A_view_shows_a_whole_figure()
    {
        var window = TestWindow.Show(new StageView { Seed = 3, IsHome = true }, 300, 420);
        window.Save("stage");
    }
}
