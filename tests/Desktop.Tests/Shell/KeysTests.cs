namespace KEL.Desktop.Tests;

using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;

public class KeysTests
{
    [AvaloniaFact]
    public void KeysBelongToWhatLiesOnTop()
    {
        using var player = Player.AtHome();
        player.Window.GetVisualDescendants().OfType<Button>().First(button => button.IsEffectivelyVisible && button.Content as string == "Plan your week").Focus();
        UIMaster.ShowPopupNoPause("Release Scheduled", "It comes out on Friday.");
        player.WaitFor(() => player.Sees("Release Scheduled"), "the message");
        player.Strike(Key.Enter);
        Assert.False(player.Sees("Release Scheduled"));
        Assert.False(player.Sees("Practice"));

        XamlManager.ShowReleaseWizardFor("Single", []);
        player.Rest();
        XamlManager.ShowCalendarPopup(_ => { }, DayOfWeek.Friday, null);
        player.Rest();
        player.Save("release-date");
        Assert.True(player.Sees("Release date") && player.Sees("New release"));
        player.Strike(Key.Escape);
        Assert.True(!player.Sees("Release date") && player.Sees("New release"));
        player.Strike(Key.Escape);

        // Nothing has the focus.
        player.WaitFor(() => player.IsOffered("Plan your week"), "home");
        player.Strike(Key.Enter);
        player.WaitFor(() => player.Sees("Practice"), "the activities");
        Assert.Empty(player.Errors);
    }
}
