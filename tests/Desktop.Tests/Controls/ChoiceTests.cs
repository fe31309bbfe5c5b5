using Avalonia.Headless.XUnit;
using Avalonia.Threading;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class ChoiceTests
{
    /// <summary>As a new setlist in the form of a tour: it is chosen at once, before the longer list is drawn.</summary>
    [AvaloniaFact]
    public void What_is_added_and_chosen_at_once_stays_chosen()
    {
        var setlists = new UiDropDown { Options = ["Spring", "Summer", "Autumn", "Winter"] };
        setlists.Set(1);
        TestWindow.Show(new Choice { Label = "Setlist", Of = setlists });

        setlists.Options = [.. setlists.Options, "Farewell"];
        setlists.Selected = 4;
        Assert.Equal("Farewell", setlists.Caption);
        Dispatcher.UIThread.RunJobs();
        Assert.Equal("Farewell", setlists.Caption);
    }
}
