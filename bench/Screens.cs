namespace KEL.Bench;

/// <summary>What a player waits for behind each door of home.</summary>
internal static class Screens
{
    private const int Told = 8;

    /// <summary>Its figure stands on a stage, which only the window has.</summary>
    private const string NeedsWindow = "Dressing room";

    /// <summary>The slowest one counts, from the press to the frame that shows it.</summary>
    public static void Measure(string figure)
    {
        Leave();
        var costs = Doors().FindAll(door => door.Name != NeedsWindow)
            .ConvertAll(door => (door.Name, Cost: Figure.Median(5, () => Open(door.Press), after: Leave)));
        Print(figure, costs);
    }

    public static void Print(string figure, List<(string Name, double Cost)> costs)
    {
        costs.Sort((one, other) => other.Cost.CompareTo(one.Cost));
        Figure.Print(figure, costs[0].Cost);
        Console.WriteLine($"  the slowest of {costs.Count}: {string.Join(", ", costs.Take(Told).Select(screen => $"{screen.Name} {screen.Cost:0.0}"))}");
    }

    /// <summary>Everything that leads on from home as this career stands, and the way to a release.</summary>
    public static List<(string Name, Action Press)> Doors()
    {
        var home = HomeScreen.instance!;
        home.Refresh();
        List<(string Name, Action Press)> doors =
        [
            (home.ActivitiesButton.Text, () => home.ActivitiesButton.Press()), ("Release", XamlManager.ShowReleaseWizardPopup)
        ];
        foreach (var tab in (UiToggle[])[home.ProfileTab, home.WorldTab, home.LifestyleTab, home.SettingsTab, home.HomeTab])
        {
            tab.IsOn = true;
            foreach (var entry in Scene.All<HomeEntry>().Where(entry => entry.TakesPresses && !doors.Exists(door => door.Name == entry.Text)))
            {
                doors.Add((entry.Text, () =>
                {
                    tab.IsOn = true;
                    entry.Press();
                }
                ));
            }
        }
        return doors;
    }

    private static void Open(Action press)
    {
        press();
        if (!Loop.RunUntil(IsOpen, step: 0.02, frames: 50))
            throw new InvalidOperationException("No screen has opened.");
        Loop.Tick(0.02);
    }

    /// <summary>Closes the screen that was measured; one that stayed open would cost nothing the next time.</summary>
    private static void Leave()
    {
        Close();
        for (var frame = 0; frame < 5; frame++)
            Loop.Tick(0.05);
    }

    public static void Close()
    {
        var main = XamlManager.MainViewModel!;
        if (main.CurrentScreen is KELDressingRoomViewModel room)
            room.RequestCloseCommand.Execute(null);
        foreach (var popup in Popups.Open.ToArray())
            popup.Hide();
        (main.ActiveDialog, main.CurrentScreen) = (null, null);
        XamlManager.SwitchToUGUI(skipAnimations: true);
    }

    public static bool IsOpen() => Popups.Open.Count > 0 || XamlManager.MainViewModel is not { ActiveDialog: null, CurrentScreen: null };
}
