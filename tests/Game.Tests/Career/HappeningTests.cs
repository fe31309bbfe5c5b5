/*
 * Checks how StatsHooks passes happenings to its listeners, both with made-up ones inside save
 * transactions and with those that real play tells of. The handlers are registered once, in the
 * static constructor, and write into static lists that all tests of the class share. The
 * constructor therefore empties heard and told before each test, and Dispose unhooks whenHeard, so
 * that one test's reaction doesn't run in the next.
 */
namespace KEL.Tests;

public sealed class HappeningTests : IDisposable
{
    private sealed record Happened(int Figure);

    private const string AlwaysFails = "The first one always fails.";

    private static readonly List<int> heard = [];
    private static readonly List<string> told = [];
    private static readonly List<string> charted = [];
    private static Action? whenHeard;
    private readonly TestCareer career = new();

    /// <summary>
    /// A static constructor runs once per process, so the handlers aren't added again for each
    /// test. The one that throws comes first on purpose: every figure in heard shows that a failing
    /// listener doesn't keep later ones from hearing.
    /// </summary>
    static HappeningTests()
    {
        StatsHooks.On<Happened>(_ => throw new InvalidOperationException(AlwaysFails));
        StatsHooks.On<Happened>(happening =>
        {
            heard.Add(happening.Figure);
            whenHeard?.Invoke();
        });
        StatsHooks.On<ActivityBegun>(x => told.Add($"begun {x.Tag} {x.Days} {x.Cost}"));
        StatsHooks.On<ActivityEnded>(x => told.Add($"ended {x.Tag}"));
        StatsHooks.On<SongWritten>(x => told.Add("written " + x.Title));
        StatsHooks.On<SongRecorded>(x => told.Add("recorded " + x.Title));
        StatsHooks.On<ReleasePlanned>(x => told.Add($"planned {x.Title} {x.Type}"));
        StatsHooks.On<SongReleased>(x => told.Add($"released {x.Title} {x.Format} {x.Quality > 0}"));
        StatsHooks.On<StreamsUpdated>(x => told.Add("streams"));
        StatsHooks.On<SingleInTopTen>(x => charted.Add($"{x.Title} {x.Rank} in {x.Region}"));
    }

    public HappeningTests()
    {
        heard.Clear();
        told.Clear();
    }

    public void Dispose()
    {
        whenHeard = null;
        // The failures provoked here end up among the career's faults. Just those with this
        // message are taken out before the career is disposed; other faults stay in the list.
        career.Faults.RemoveAll(fault => fault.Message == AlwaysFails);
        career.Dispose();
    }

    private static void Tell(int figure) => StatsHooks.Tell(new Happened(figure));

    [Fact]
    public void What_is_rolled_back_has_never_happened()
    {
        var save = TestCareer.Save;
        Tell(1);
        Assert.Equal([1], heard);

        save.BeginTransaction();
        Tell(2);
        // This BEGIN is nested in the open transaction. Its ROLLBACK drops 3 alone; the second
        // BEGIN opens another level, whose COMMIT keeps 4. Nothing is heard until the outermost
        // commit, which then delivers 2, 4 and 5 in order.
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
    public void Who_hears_of_a_happening_may_write_and_tell_more_before_the_career_is_saved()
    {
        var save = TestCareer.Save;
        var ended = new List<int>();
        save.TransactionEnded += () => ended.Add(heard.Count);
        whenHeard = () =>
        {
            // Hearing 1 tells 10 and hearing 2 tells 20; from the third figure on this returns, or
            // the telling would go on without end. The new figures queue behind 2, and
            // TransactionEnded fires once, with all four heard.
            if (heard.Count > 2)
                return;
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

    [Fact]
    public void A_song_is_told_from_its_writing_to_the_charts()
    {
        var song = PlayerActions.NewSongWrittenFromMetadata(new SongwritingMetadata
        {
            Title = "Rain", Theme = "Party & Celebration", Topic = "Dancing", Genre = "Pop"
        });
        RecordingSession.Record(new SessionOrder { SongIDs = [song], Quality = 60 });
        var order = new ReleaseOrder
        {
            Type = "Single", SongIDs = [song], Date = new DateTime(2024, 1, 5), Platforms = ["Ruveveriv"],
            Regions = new() { ["USA"] = new RegionOrder("Full Release", 0, 0) }
        };
        Assert.True(PlayerActions.AddSong(order) > 0);
        // A second one of that name is refused, and so is what its writing had begun.
        Assert.Equal(0, PlayerActions.AddSong(order));
        Assert.Equal(["written Rain", "recorded Rain", "planned Rain Single"], told);

        told.Clear();
        TurnTests.Play("Relax", 14, item => item.ItemCost = -50);
        // Distinct folds repeated entries such as "streams" over the 14 days, and keeps the order
        // of first appearance.
        Assert.Equal(["begun Relax 14 50", "released Rain Single True", "streams", "ended Relax"], told.Distinct());

        TestCareer.Save.Execute("UPDATE Discs SET isChartEligible = 1, SalesLWUSA = 1000000 WHERE Player = 1");
        Releases.CalculateSingleCharts120();
        Assert.Contains("Rain 1 in USA", charted);
    }
}
