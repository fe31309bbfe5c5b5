using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

/// <summary>
/// Walks through every door of home at every size of window, keeps a picture of each screen and tells which texts were cut.
/// CAREER names the data folder of a career to look at; without it a new one is begun. With SIZE ("1280x800") it keeps to
/// that size, and goes on through the doors behind the doors. WAYS ("Profile/Songs/Lyrics, World/Charts") are looked at alone;
/// behind one that ends with "/*" it goes on through the doors behind it.
/// </summary>
public class EveryScreenTests
{
    private static readonly (double Width, double Height)[] sizes = [(360, 640), (375, 812), (820, 1180), (910, 490), (1000, 640), (1280, 800), (1920, 1080)];

    private readonly List<string> cut = [];

    [AvaloniaFact(Explicit = true)]
    public void Is_looked_at()
    {
        using var player = Player.ToLook();
        var size = Environment.GetEnvironmentVariable("SIZE");
        foreach (var (width, height) in sizes.Where(each => size is null || size.Contains($"{each.Width}x{each.Height}")))
        {
            (player.Window.MinHeight, player.Window.Width, player.Window.Height) = (0, width, height);
            player.Rest();
            if (Environment.GetEnvironmentVariable("WAYS") is { Length: > 0 } ways)
            {
                Keep(player, $"{width}x{height}-home");
                foreach (var way in ways.Split(',', StringSplitOptions.TrimEntries))
                    Go(player, $"{width}x{height}", way);
                continue;
            }
            var explorer = new Explorer(player, way => Keep(player, way));
            foreach (var (tab, door) in Doors(HomeScreen.instance!))
                Look(player, explorer, isDeep: size is not null, $"{width}x{height}", tab, door);
        }
        TestContext.Current.TestOutputHelper?.WriteLine(string.Join('\n', cut));
        File.WriteAllLines(Path.Combine(TestWindow.Root, "artifacts/screens/cut.txt"), cut);
        Assert.Empty(player.Errors);
    }

    /// <summary>Each tab itself, then what it leads to. Weeks pass behind the last one.</summary>
    internal static List<(UiToggle Tab, string? Door)> Doors(HomeScreen home)
    {
        var settings = home.Settings;
        (UiToggle Tab, IEnumerable<string> Doors)[] tabs =
        [
            (home.ProfileTab, Open(home.ProfileObjects)), (home.WorldTab, Open(home.WorldObjects)), (home.LifestyleTab, Open(home.LifestyleObjects)),
            (home.SettingsTab, [settings.GameSettingsButton.Text, settings.AlertsButton.Text,
                settings.AdvancedSettingsButton.Text, .. Open(home.SettingsEntries)]),
            (home.HomeTab, ["Career: " + LevelsManager.StageOfCareer(), .. Open(home.HomeEntries),
                home.ActivitiesButton.Active ? home.ActivitiesButton.Text : home.StartButton.Text])
        ];
        return [.. tabs.SelectMany(tab => tab.Doors.Prepend(null).Select(door => (tab.Tab, door)))];

        static IEnumerable<string> Open(UiElement list) => list.Children.OfType<HomeEntry>().Where(entry => entry.Active).Select(entry => entry.Text);
    }

    private void Look(Player player, Explorer explorer, bool isDeep, string size, UiToggle tab, string? door)
    {
        if (!tab.IsOn)
            player.Press(tab.Text);
        var name = $"{size}-{tab.Text}-{door?.Replace(' ', '-')}".ToLowerInvariant();
        if (door is null)
        {
            Keep(player, name);
            return;
        }
        player.Press(door);
        // Clothes that were tried on would ask whether to keep them.
        if (!isDeep || door == "Dressing room")
            Keep(player, name);
        else
            explorer.Explore(name);
        Leave(player);
    }

    private void Go(Player player, string size, string way)
    {
        var home = HomeScreen.instance!;
        var tab = new[] { home.HomeTab, home.ProfileTab, home.WorldTab, home.LifestyleTab, home.SettingsTab }.First(tab => tab.IsOn).Text;
        foreach (var door in way.Split('/').SkipWhile(door => door == tab).TakeWhile(door => door != "*"))
            player.Press(door);
        if (way.EndsWith("/*"))
            new Explorer(player, deeper => Keep(player, deeper)).Explore($"{size}-{way[..^2]}");
        else
            Keep(player, $"{size}-{way}");
        Leave(player);
    }

    private static void Leave(Player player)
    {
        player.HearOut();
        new Explorer(player, _ => { }).GoHome();
    }

    private void Keep(Player player, string name)
    {
        // Pictures are drawn beside the game.
        for (var moment = 0; moment < 12; moment++)
        {
            player.Rest();
            Thread.Sleep(20);
        }
        name = string.Concat(name.Select(letter => char.IsLetterOrDigit(letter) ? letter : '-'));
        player.Draw(name[..Math.Min(name.Length, 120)]);
        cut.AddRange(player.Window.GetVisualDescendants().OfType<TextBlock>().Where(block => block.IsEffectivelyVisible && IsCut(block))
            .Select(block => $"{name}: {block.Text ?? block.Inlines?.Text}"));
    }

    private static bool IsCut(TextBlock block) => block.TextLayout.TextLines.Any(line => line.HasCollapsed
        || line.WidthIncludingTrailingWhitespace > block.Bounds.Width + block.Bounds.Width * 0.02 + 1 && block.ClipToBounds);
}
