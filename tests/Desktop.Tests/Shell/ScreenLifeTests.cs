namespace KEL.Desktop.Tests;

using System.Runtime.CompilerServices;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using KEL.Engine;

public class ScreenLifeTests
{
    /// <summary>What a closed screen leaves behind would grow with every week.</summary>
    [AvaloniaFact]
    public void ClosedScreensAreForgotten()
    {
        using var player = Player.AtHome();
        var screens = Enumerable.Range(0, 3).SelectMany(_ => OpenAndClose(player)).ToList();
        Assert.True(screens.Count >= 27);
        for (var frame = 0; frame < 5; frame++)
        {
            player.Rest();
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        var alive = screens.Where(screen => screen.Control.IsAlive).Select(screen => screen.Name).GroupBy(name => name).Select(group => $"{group.Count()} {group.Key}");

        // The last one of a kind may still be held by an animation or a focus.
        Assert.DoesNotContain(alive, text => !text.StartsWith("1 "));
        Assert.Empty(player.Errors);
    }

    /// <summary>Every screen that home leads to, and the activities.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<(string Name, WeakReference Control)> OpenAndClose(Player player)
    {
        var screens = new List<(string, WeakReference)>();
        var home = HomeScreen.instance!;
        Look(home.HomeTab, home.ActivitiesButton.Text);
        Look(home.HomeTab, LevelsManager.GetLevelString());
        Look(home.SettingsTab, home.Settings.GameSettingsButton.Text);
        foreach (var (tab, doors) in new[] { (home.ProfileTab, home.ProfileObjects), (home.WorldTab, home.WorldObjects), (home.LifestyleTab, home.LifestyleObjects) })
            foreach (var door in doors.Children.OfType<HomeEntry>().Where(door => door.Active).ToList())
                Look(tab, door.Text);
        player.Press("Home");
        return screens;

        void Look(UiToggle tab, string door)
        {
            if (!tab.IsOn) player.Press(tab.Text);
            player.Press(door);
            var opened = player.Window.GetVisualDescendants().OfType<Control>().Where(control => control is Desktop.Page or DialogCard && control.IsEffectivelyVisible).ToList();
            Assert.True(opened.Count > 0, door);
            screens.AddRange(opened.Select(control => (control.DataContext!.GetType().Name, new WeakReference(control))));
            player.Strike(Key.Escape);
        }
    }
}
