namespace KEL.Desktop.Tests;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using KEL.Engine;

/// <summary>
/// Walks through every door of home at every size of window, keeps a picture of each screen and tells which texts were cut.
/// CAREER names the data folder of a career to look at; without it a new one is begun.
/// </summary>
public class EveryScreenTests
{
    private static readonly (double Width, double Height)[] Sizes = [(360, 640), (375, 812), (820, 1180), (1000, 640), (1280, 800), (1920, 1080)];

    [AvaloniaFact(Explicit = true)]
    public void IsLookedAt()
    {
        using var player = new Player(from: Environment.GetEnvironmentVariable("CAREER"));
        if (player.Window.GetVisualDescendants().OfType<Row>().FirstOrDefault(row => row.Classes.Contains("glass") && row.IsEffectivelyVisible) is { Title: { } act }) player.Press(act);
        else player.StartCareer();
        player.WaitFor(() => GameManager.isGameActive && player.Sees("Plan your week"), "home");
        var sizes = Environment.GetEnvironmentVariable("SIZE") is { } size ? Sizes.Where(each => $"{each.Width}x{each.Height}" == size) : Sizes;
        List<string> cut = [];
        foreach (var (width, height) in sizes)
        {
            player.Resize(width, height);
            var home = HomeScreen.instance!;
            Look(home.HomeTab, null);
            Look(home.HomeTab, home.ActivitiesButton.Text);
            Look(home.HomeTab, LevelsManager.GetLevelString());
            Look(home.SettingsTab, home.Settings.GameSettingsButton.Text);
            foreach (var (tab, doors) in new[] { (home.ProfileTab, home.ProfileObjects), (home.WorldTab, home.WorldObjects), (home.LifestyleTab, home.LifestyleObjects) })
            {
                Look(tab, null);
                foreach (var door in doors.Children.OfType<HomeEntry>().Where(entry => entry.Active)) Look(tab, door.Text);
            }
            player.Press("Home");

            void Look(UiToggle tab, string? door)
            {
                if (!tab.IsOn) player.Press(tab.Text);
                if (door is not null) player.Press(door);
                // Pictures are drawn beside the game.
                for (var moment = 0; moment < 12; moment++)
                {
                    player.Rest();
                    Thread.Sleep(20);
                }
                var name = $"{width}x{height}-{tab.Text}-{door?.Replace(' ', '-')}".ToLowerInvariant();
                player.Save(name);
                cut.AddRange(player.Window.GetVisualDescendants().OfType<TextBlock>().Where(block => block.IsEffectivelyVisible && IsCut(block)).Select(block => $"{name}: {block.Text ?? block.Inlines?.Text}"));
                if (door is not null) player.Strike(Key.Escape);
            }
        }
        TestContext.Current.TestOutputHelper?.WriteLine(string.Join('\n', cut));
        File.WriteAllLines(Path.Combine(TestWindow.Root, "artifacts/screens/cut.txt"), cut);
        Assert.Empty(player.Errors);
    }

    private static bool IsCut(TextBlock block) =>
        block.TextLayout.TextLines.Any(line => line.HasCollapsed || line.WidthIncludingTrailingWhitespace > block.Bounds.Width + block.Bounds.Width * 0.02 + 1 && block.ClipToBounds);
}
