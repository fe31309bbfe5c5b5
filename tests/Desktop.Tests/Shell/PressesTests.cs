namespace KEL.Desktop.Tests;

using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;

public class PressesTests
{
    /// <summary>A hand that presses everything twice comes one page further, not two: no week is spent that nobody has chosen.</summary>
    [AvaloniaFact]
    public void ASecondPressIsntForWhatHasComeSince()
    {
        using var player = Player.AtHome(1280, 800);
        Attributes.money = 50_000;
        player.Press("Plan your week");
        player.Press("Take a Holiday");
        PressFast(player, "Desert Retreat", 2);
        player.Rest();
        Assert.Equal((50_000, 1, true), (Attributes.money, GameManager.week, player.IsOffered("1 Week")));
        player.Press("1 Week");
        player.PlayUntilHome();
        Assert.Equal(2, GameManager.week);
    }

    [AvaloniaFact]
    public void NeitherIsAKeyThatIsStruckTwiceOrHeld()
    {
        using var player = Player.AtHome(1280, 800);
        Attributes.money = 50_000;
        player.Press("Lifestyle");
        player.Press("Homes");
        Find(player, "Loft").Focus();
        Strike();
        player.Look();
        Strike();
        for (var moment = 0; moment < 20; moment++)
        {
            player.Window.KeyPress(Key.Enter, RawInputModifiers.None, PhysicalKey.None, null);
            player.Look();
        }
        Assert.Equal((50_000, true), (Attributes.money, player.Sees("Rent Loft?")));
        player.Window.KeyRelease(Key.Enter, RawInputModifiers.None, PhysicalKey.None, null);
        player.Rest();
        player.Strike(Key.Enter);
        Assert.Equal((49_100, false), (Attributes.money, player.Sees("Rent Loft?")));

        void Strike()
        {
            player.Window.KeyPress(Key.Enter, RawInputModifiers.None, PhysicalKey.None, null);
            player.Window.KeyRelease(Key.Enter, RawInputModifiers.None, PhysicalKey.None, null);
        }
    }

    [AvaloniaFact]
    public void TheSameIsPressedAsFastAsAnybodyCan()
    {
        using var player = new Player(1280, 800);
        player.Press("Create New Save");
        player.Press("Continue");
        player.Type("First name", "Mara");
        player.Type("Last name", "Quill");
        player.Press("Continue");
        player.Rest();
        var singing = (SkillRow)Find(player, "More Singing").DataContext!;
        var before = int.Parse(singing.VarValue.Text);
        PressFast(player, "More Singing", 4);
        Assert.Equal(before + 4, int.Parse(singing.VarValue.Text));
    }

    private static void PressFast(Player player, string caption, int times)
    {
        var button = Find(player, caption);
        var place = button.TranslatePoint(new Point(button.Bounds.Width / 2, button.Bounds.Height / 2), player.Window)!.Value;
        for (var press = 0; press < times; press++)
        {
            player.Feel("MouseDown", place, MouseButton.Left, RawInputModifiers.None);
            player.Feel("MouseUp", place, MouseButton.Left, RawInputModifiers.None);
            player.Look();
            player.Look();
        }
    }

    private static Button Find(Player player, string caption) =>
        player.Window.GetVisualDescendants().OfType<Button>().Last(button => button.IsEffectivelyVisible && (AutomationProperties.GetName(button) ?? (button as Row)?.Title) == caption);
}
