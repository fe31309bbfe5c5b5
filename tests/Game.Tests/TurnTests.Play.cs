namespace KEL.Tests;

public sealed partial class TurnTests
{
    /// <summary>Commits an activity and plays until the menus are back, closing every message.</summary>
    internal static void Play(string tag, int days, Action<Item>? setUp = null)
    {
        var item = new SceneObject("Activity").Add<Item>();
        (item.ItemTag, item.DaysToIncrease, item.lastMenu) = (tag, days, true);
        setUp?.Invoke(item);
        item.ProcessItem();
        Assert.True(Loop.RunUntil(() =>
        {
            TurnNews.Answer();
            return GameManager.currentState == GameManager.State.Running;
        }), "The turn never ended");
    }
}
