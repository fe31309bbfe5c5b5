namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;

public class HomesTests
{
    [AvaloniaFact]
    public void AHomeAndAShirt()
    {
        using var player = Player.AtHome();
        PlayerActions.MoveTo("Studio");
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
        List("Instrument");
        player.Window.Save("shop-instruments-wide");
        List("All");
        player.Resize(375, 812);
        player.Press("Buy");
        Assert.True(player.Sees("Purchased"));
        Assert.Empty(player.Errors);

        void List(string category)
        {
            var menu = ShopManager.instance!.CategoryMenu;
            KEL.Engine.Loop.Call(() => menu.Set(menu.Options.ToList().IndexOf(category)));
            player.Rest();
        }
    }

    /// <summary>The next stage of the career wants more than a studio.</summary>
    private static bool IsStageHomeMet() => RequirementItem.Read(LevelsManager.GetNextLevelRequirements()).Single(need => need.Text.Contains("Apartment")).IsCompleted;
}
