namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;
using Avalonia.Input;

public class WideWindowTests
{
    /// <summary>The same road in every window; its pictures stand side by side.</summary>
    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    [InlineData(1920, 1080)]
    public void A_career_is_played_in_every_window(double width, double height)
    {
        using var player = new Player(width, height);
        Look("start");
        player.Press("Create New Save");
        Look("story");
        player.Strike(Key.Escape);
        player.StartCareer();
        Look("home");
        player.Press("Profile");
        Look("profile");
        player.Press("Home");
        player.Press("Plan your week");
        Look("activities");
        player.Strike(Key.Escape);
        player.Press("World");
        player.Press("Charts");
        Look("charts");
        player.Strike(Key.Escape);
        player.Press("Settings");
        player.Press("Game Settings");
        Look("dialog");
        player.Strike(Key.Escape);
        player.Press("Home");
        player.Press("Plan your week");
        player.Press("Practice");
        player.Rest();
        Look("week");
        Assert.Empty(player.Errors);

        void Look(string name) => player.Save($"wide-{name}-{width}");
    }
}
