/*
 * Opens and closes the screens behind home's doors and checks that the garbage collector can take
 * them. OpenAndClose keeps only names and weak references; the test then opens a few more screens,
 * drops the newest entries from the list and collects until at most one is still alive.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class ScreenLifeTests
{
    /// <summary>
    /// Counts entries, not screens: a view and its view model are two, so 6 cover three such pairs.
    /// </summary>
    private const int LastOnes = 6;

    private static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    /// <summary>What a closed screen leaves in memory would stay as long as the game runs.</summary>
    [AvaloniaFact]
    public void Closed_screens_are_forgotten()
    {
        // Only a wide window has the scenes beside the pages.
        using var player = Player.AtHome(1280, 800);
        Given.Fame(60);
        Given.Manager();
        Given.Single("Tide");
        HomeScreen.instance!.Refresh();
        player.Rest();
        var screens = OpenAndClose(player);
        // Guards against an empty success: with few screens opened, there would be little to
        // forget.
        Assert.True(screens.Count >= 30);
        Assert.Contains(screens, screen => screen.Name.Contains(nameof(ManagerHub)));

        // The toolkit forgets the last ones only when others have taken their place, and may hold on to a single view.
        for (var time = 0; time < 4; time++)
        {
            player.Press(HomeScreen.instance.ActivitiesButton.Text);
            player.Strike(Key.Escape);
            player.Press("Career: " + LevelsManager.GetLevelString());
            player.Strike(Key.Escape);
        }
        screens.RemoveRange(screens.Count - LastOnes, LastOnes);
        // Collects again and again, since one pass may not be enough, and gives up after 20
        // seconds so that a leak fails the test instead of hanging it.
        for (var watch = Stopwatch.StartNew(); Remembered().Count > 1 && watch.Elapsed < patience;)
        {
            player.Rest();
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        Assert.True(Remembered().Count <= 1, string.Join(", ", Remembered()));
        Assert.Empty(player.Errors);

        List<string> Remembered() => [.. screens.Where(screen => screen.Thing.IsAlive).Select(screen => screen.Name)];
    }

    /// <returns>The views and view models behind every door of home.</returns>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<(string Name, WeakReference Thing)> OpenAndClose(Player player)
    {
        // Strong references to the screens stay in this method's locals. As it isn't inlined, they
        // are gone from the stack when the caller collects.
        var screens = new List<(string, WeakReference)>();
        var home = HomeScreen.instance!;
        Look(home.HomeTab, home.ActivitiesButton.Text);
        Look(home.HomeTab, "Career: " + LevelsManager.GetLevelString());
        Look(home.HomeTab, "Manager");
        Look(home.SettingsTab, home.Settings.GameSettingsButton.Text);
        foreach (var (tab, doors) in new[]
        {
            (home.ProfileTab, home.ProfileObjects), (home.WorldTab, home.WorldObjects), (home.LifestyleTab, home.LifestyleObjects)
        })
        {
            // The list is a copy, so opening a door may change the children without breaking the
            // loop.
            foreach (var door in doors.Children.OfType<HomeEntry>().Where(door => door.Active).ToList())
                Look(tab, door.Text);
        }

        player.Press("Home");
        return screens;

        void Look(UiToggle tab, string door)
        {
            if (!tab.IsOn)
                player.Press(tab.Text);
            player.Press(door);
            // The type pattern binds before the &&, so pages and cards alike have to be visible.
            var opened = player.Window.GetVisualDescendants().OfType<Control>()
                .Where(control => control is Desktop.Page or DialogCard && control.IsEffectivelyVisible).ToList();
            Assert.True(opened.Count > 0, door);
            foreach (var control in opened)
            {
                screens.Add(($"{door}: view of {control.DataContext!.GetType().Name}", new WeakReference(control)));
                // The model gets an entry of its own, as it could outlive its view.
                if (control.DataContext is ViewModelBase model)
                    screens.Add(($"{door}: {model.GetType().Name}", new WeakReference(model)));
            }
            player.Strike(Key.Escape);
        }
    }
}
