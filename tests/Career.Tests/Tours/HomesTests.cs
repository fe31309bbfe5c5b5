/*
 * Rents an apartment by pressing captions from the home screen and checks that this alone turns a
 * requirement of the next career level from unmet to met; it then buys in the shop and saves
 * pictures on the way.
 */
namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;

public class HomesTests
{
    [AvaloniaFact]
    public void AHomeAndAShirt()
    {
        using var player = Player.AtHome();
        PlayerActions.MoveTo("Studio");
        // The requirements read here are those of the level after this one, so it is set before
        // the first check.
        LevelsManager.CurrentLevel = LevelsManager.Level.LocalArtist;
        Assert.False(IsStageHomeMet());
        player.Press("Lifestyle");
        player.Press("Homes");
        player.Window.Save("homes");
        player.Press("Apartment");
        player.Window.Save("homes-rent");
        player.Press("Yes");
        Assert.Equal("Apartment", PlayerActions.GetHome());
        Assert.True(IsStageHomeMet());
        player.Press("Back");
        player.Window.Save("home-lifestyle");
        player.Press("Shop");
        player.Window.Save("shop");
        player.Resize(1280, 800);
        player.Window.Save("shop-wide");
        player.Resize(375, 812);
        player.Press("Buy");
        Assert.True(player.Sees("Purchased"));
        Assert.Empty(player.Errors);
    }

    /// <summary>The next stage of the career wants more than a studio.</summary>
    private static bool IsStageHomeMet() => RequirementItem.Read(LevelsManager.GetNextLevelRequirements()).Single(need => need.Text.Contains("Apartment")).IsCompleted;
}
