namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;

public class ActivitiesTests
{
    /// <summary>Songs that were chosen in a legacy popup go on to a studio there; the player sees the same list as in the hub.</summary>
    [AvaloniaFact]
    public void ChosenSongsGoOnToAStudio()
    {
        using var player = Player.AtHome();
        (UIMaster.menuLink, GameManager.preMenuVariable1) = ("Recording", "Demo");
        UIMaster.showActivitiesMenu(3);
        player.Rest();
        player.Window.Save("activities-studio");
        var cash = Attributes.money;
        player.Press("Bedroom Session");
        Assert.Equal(cash - 250, Attributes.money);
        player.PlayUntilHome();

        UIMaster.showActivitiesMenu(2);
        player.Rest();
        player.Window.Save("activities-legacy");
        player.Press("Back");
        player.Window.Save("activities-legacy-first");
        Assert.False(player.Sees("Bedroom Session"));
        player.Press("Back");
        player.Press("Plan your week");
        Assert.IsType<ActivitiesViewModel>(XamlManager.MainViewModel!.CurrentScreen);
        Assert.Empty(player.Errors);
    }
}
