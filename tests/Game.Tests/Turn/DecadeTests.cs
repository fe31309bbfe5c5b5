using KEL.Bench;

namespace KEL.Tests;

/// <summary>Takes minutes, so it runs only when asked for: SEED=7 dotnet test --filter DecadeTests -- xUnit.Explicit=only</summary>
public sealed class DecadeTests
{
    /// <summary>
    /// Ten years of whatever comes to mind. Each Monday the calendar, the meters and the books agree. Without a seed they are
    /// other years each time; a seed that has found a fault stays here as a case.
    /// </summary>
    [Theory(Explicit = true)]
    [InlineData(null)]
    public void Ten_years_of_anything_leave_a_sound_career(int? found)
    {
        var seed = found ?? (int.TryParse(Environment.GetEnvironmentVariable("SEED"), out var wanted) ? wanted : Environment.TickCount & 0xffff);
        using var game = new TestGame();
        game.Create(1, "Ana", "O'Hara", seed: seed);
        var robot = new Robot(seed);
        var start = Attributes.money;
        var monday = GameCalendar.DateOf(GameManager.week, GameManager.year, 1);
        while (GameManager.year <= 10)
        {
            robot.PlayWeek();
            var now = GameCalendar.Today;
            var where = $"seed {seed}, {now:d}, {robot.Way}";
            Assert.True(now > monday && (now - monday).Days % 7 == 0 && now.DayOfWeek == DayOfWeek.Monday, where);
            monday = now;
            Assert.True(game.Errors.Count == 0, where + "\n" + string.Join('\n', game.Errors));
            foreach (var meter in new[] { Attributes.health, Attributes.creativity, Attributes.happiness })
                Assert.True(meter is >= 0 and <= 200, $"{where}: {meter}");
            var explained = start + Finances.totalIncome + Finances.totalExpenses;
            Assert.True(Math.Abs(Attributes.money - explained) <= 2 + Math.Max(Finances.totalIncome, -Finances.totalExpenses) / 1e5,
                $"{where}: {Attributes.money} in cash, {explained} in the books");
            Assert.Equal((0, false, false), (GameManager.daysToIncrease - GameManager.loopCount, GameManager.isGameLoading, GameManager.HoldSaves));
        }
    }
}
