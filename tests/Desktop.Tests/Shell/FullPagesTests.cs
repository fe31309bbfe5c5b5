using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Media;
using KEL.Engine;

namespace KEL.Desktop.Tests;

using Canvas = Avalonia.Controls.Canvas;

/// <summary>
/// After some years, with a band and a label, the pages are fullest. CAREER names the data folder of a career that was played;
/// without it one is put together. With PICTURES each page is kept in each window, to be looked at. With either it also
/// goes through the doors behind the doors, which takes minutes.
/// </summary>
public class FullPagesTests
{
    private static readonly (double Width, double Height)[] sizes = [(1280, 800), (1049, 656), (375, 812)];

    /// <summary>All that a machine can tell; artifacts/screens/full-pages.txt says where.</summary>
    [AvaloniaFact]
    public void Are_whole_in_every_window()
    {
        var (career, hasPictures) = (Environment.GetEnvironmentVariable("CAREER"), Environment.GetEnvironmentVariable("PICTURES") is not null);
        using var player = Player.ToLook();
        if (career is null)
        {
            Given.Years();
            player.PlayWeeks(2);
            // Others earn more in a week than these two bring.
            GameManager.Career.weekMoney["Gigs"] = 18_227_450;
            HomeScreen.instance!.LastWeek.Refresh();
        }
        var faults = new List<string>();
        var names = Db.Query<string>("SELECT Title FROM Discs UNION SELECT Song FROM Songs UNION SELECT name FROM bands UNION SELECT name FROM artists")
            .Concat(Catalogue.Query<string>("SELECT media FROM media UNION SELECT FestivalName FROM Festivals UNION SELECT ShortName FROM Festivals"))
            .Where(name => name?.Length > 3).ToHashSet();
        Explorer explorer = null!;
        explorer = new Explorer(player, Check, deepest: career is null && !hasPictures ? 0 : 1);
        player.Resize(sizes[0].Width, sizes[0].Height);
        foreach (var (tab, door) in EveryScreenTests.Doors(HomeScreen.instance!))
        {
            if (!tab.IsOn)
                player.Press(tab.Text);
            if (door is null)
            {
                Check(tab.Text);
                continue;
            }
            player.Press(door);
            // Clothes that were tried on would ask whether to keep them.
            if (door == "Dressing room")
                Check(door);
            else
                explorer.Explore($"{tab.Text}/{door}");
            explorer.GoHome();
        }
        File.WriteAllLines(Path.Combine(Directory.CreateDirectory(Path.Combine(TestWindow.Root, "artifacts/screens")).FullName, "full-pages.txt"), faults);
        Assert.Empty(faults);
        Assert.Empty(player.Errors);

        void Check(string way)
        {
            foreach (var (width, height) in sizes)
            {
                player.LayOut(width, height);
                if (explorer.Top() is { } screen)
                    faults.AddRange(Faults.Of(screen, player.Window, names).Select(fault => $"{way} ({width}x{height}) {fault}"));
                if (!hasPictures)
                    continue;
                player.Rest();
                player.Window.Draw($"full-{string.Concat(way.Select(letter => char.IsLetterOrDigit(letter) ? letter : '-'))}-{width}");
            }
            player.LayOut(sizes[0].Width, sizes[0].Height);
        }
    }

    /// <summary>Or a wholly broken page would pass.</summary>
    [AvaloniaFact]
    public void What_is_broken_is_told()
    {
        var page = new Canvas
        {
            Children =
            {
                new TextBlock { Text = "Health 57.333332" }, At(40, new TextBlock { Text = "One of two" }), At(44, new TextBlock { Text = "on one line" }),
                At(80, new TextBlock { Text = "Accept the invitation", Width = 60, TextTrimming = TextTrimming.CharacterEllipsis }),
                At(120, new TextBlock { Text = "A Very Long Name", Width = 60, TextTrimming = TextTrimming.CharacterEllipsis }),
                At(790, new Button { Content = "Sign", Height = 48 })
            }
        };
        var window = TestWindow.Show(page);
        Assert.Equal(["cut", "outside", "over each other", "raw"], Faults.Of(page, window, ["A Very Long Name"]).Select(fault => fault.Split(':')[0]).Order());
        window.Close();

        static Control At(double top, Control part)
        {
            Canvas.SetTop(part, top);
            return part;
        }
    }
}
