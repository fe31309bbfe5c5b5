namespace KEL.Tests;

public sealed class HappeningTests : IDisposable
{
    private sealed record Happened(int Figure);

    private static readonly List<int> heard = [];
    private static Action? whenHeard;
    private readonly TestCareer career = new();

    static HappeningTests()
    {
        StatsHooks.On<Happened>(_ => throw new InvalidOperationException("The first one always fails."));
        StatsHooks.On<Happened>(happening =>
        {
            heard.Add(happening.Figure);
            whenHeard?.Invoke();
        });
    }

    public HappeningTests() => heard.Clear();

    public void Dispose()
    {
        whenHeard = null;
        career.Dispose();
    }

    private static void Tell(int figure) => StatsHooks.Tell(new Happened(figure));

    [Fact]
    public void WhatIsRolledBackHasNeverHappened()
    {
        var save = TestCareer.Save;
        Tell(1);
        Assert.Equal([1], heard);

        save.BeginTransaction();
        Tell(2);
        save.Execute("BEGIN");
        Tell(3);
        save.Execute("ROLLBACK; BEGIN");
        Tell(4);
        save.Execute("COMMIT");
        Tell(5);
        Assert.Equal([1], heard);
        save.Commit();
        Assert.Equal([1, 2, 4, 5], heard);

        save.BeginTransaction();
        Tell(6);
        save.Rollback();
        Assert.Equal([1, 2, 4, 5], heard);
    }

    [Fact]
    public void WhoHearsOfItMayWriteAndTellMoreBeforeTheCareerIsSaved()
    {
        var save = TestCareer.Save;
        var ended = new List<int>();
        save.TransactionEnded += () => ended.Add(heard.Count);
        whenHeard = () =>
        {
            if (heard.Count > 2) return;
            Assert.True(save.BeginTransaction());
            Tell(heard.Count * 10);
            save.Commit();
        };
        save.BeginTransaction();
        Tell(1);
        Tell(2);
        save.Commit();
        Assert.Equal([1, 2, 10, 20], heard);
        Assert.Equal([4], ended);
    }
}
