namespace KEL.Tests;

public sealed class TurnTests : IDisposable
{
    private readonly TestCareer career = new();
    private readonly List<string> errors = [];

    public TurnTests() => Log.Written += Collect;

    public void Dispose()
    {
        Log.Written -= Collect;
        career.Dispose();
    }

    private void Collect(LogLevel level, string line)
    {
        if (level == LogLevel.Error) errors.Add(line);
    }

    /// <summary>Commits an activity and plays until the menus are back, closing every message.</summary>
    internal static void Play(string tag, int days, Action<Item>? setUp = null)
    {
        var item = new SceneObject("Activity").Add<Item>();
        (item.ItemTag, item.DaysToIncrease, item.lastMenu) = (tag, days, true);
        setUp?.Invoke(item);
        item.ProcessItem();
        Assert.True(Loop.RunUntil(() =>
        {
            foreach (var popup in Popups.Open.ToArray()) popup.Hide(true);
            TestGame.AnswerStory();
            return GameManager.currentState == GameManager.State.Running;
        }), "The turn never ended");
    }

    [Fact]
    public void TurnsEndOnMondays()
    {
        foreach (var (days, weeks) in new[] { (1, 1), (7, 1), (8, 2), (14, 2) })
        {
            var before = GameManager.weekTotal;
            Play("Relax", days);
            Assert.Equal((1, before + weeks), (GameManager.day, GameManager.weekTotal));
        }
        Assert.Empty(errors);
    }

    [Fact]
    public void YearsHaveTheWeeksOfTheirCalendar()
    {
        Play("Relax", 7 * 53);
        Assert.Equal((2, 2), (GameManager.year, GameManager.week));
        Assert.Equal(new DateTime(2025, 1, 6), UIMaster.ConvertToDateTime(GameManager.week, GameManager.year, GameManager.day));
        Assert.Empty(errors);
    }
}
