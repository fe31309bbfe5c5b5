/*
 * Triggers a scene object's animations by index: 0 and 1 must leave the player's error list empty,
 * while 2 must be reported there as one error rather than thrown.
 */
using Avalonia.Headless.XUnit;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class StoryboardTests
{
    [AvaloniaFact]
    public void A_scene_plays_the_storyboards_of_its_list()
    {
        using var player = new Player();
        var scene = new SceneObject("Marketing").Add<MarketingAnimationController>();
        scene.TriggerAnimation(0);
        scene.TriggerAnimation(1);
        player.Rest();
        Assert.Empty(player.Errors);
        scene.TriggerAnimation(2);
        Assert.Equal(["[MarketingAnimationController] Invalid animation index: 2"], player.Errors);
    }
}
