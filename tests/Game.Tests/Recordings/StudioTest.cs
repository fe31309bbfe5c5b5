/*
 * Sets up what the studio tests share: a test server, a career with one recorded song and a
 * signed-in player. Derived tests start calls through Ask, which turns a callback into a return
 * value, and let time go by with Pass. Both drive the frame loop by hand. Refresh, Order and Take
 * build on them to reach a known studio state.
 */
namespace KEL.Tests;

/// <summary>A signed-in player with a career and one song, beside a backend that records.</summary>
public abstract class StudioTest : IDisposable
{
    private readonly TestCareer career;

    protected StudioTest()
    {
        career = new TestCareer();
        // A fresh id for each test keeps its career apart from those of other tests.
        Attributes.gameID = $"{Guid.NewGuid()}";
        Song = TestCareer.RecordedSong("Rooftops");
        Server.SignIn();
    }

    /// <summary>
    /// Initializers run before the constructor body, so the server exists before the career is
    /// made.
    /// </summary>
    protected TestServer Server { get; } = new();
    protected Studio Studio => Server.Get<Studio>();
    protected int Song { get; }
    protected static string Career => Attributes.gameID;
    protected static string Uid => SongRecordingService.CurrentUid!;
    protected static SongRecordingService Service => SongRecordingService.Ensure();

    public virtual void Dispose()
    {
        // The loop is reset first, while the career and server that its routines use still exist.
        Loop.Reset();
        career.Dispose();
        Server.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>The answer of a call, however many frames it takes.</summary>
    protected static T Ask<T>(Action<Action<T>> call) where T : class
    {
        // Null means that no answer has come yet, so a call that answers null runs into the frame
        // limit and fails.
        T? answer = null;
        call(found => answer = found);
        Assert.True(Loop.RunUntil(() => answer is not null, step: 0.02, frames: 5000, sleep: 1));
        return answer!;
    }

    protected static void Pass(double seconds)
    {
        // Time moves in ticks of 0.05, so other lengths are rounded up: 0.12 takes three ticks.
        for (var passed = 0.0; passed < seconds; passed += 0.05)
            Loop.Tick(0.05);
    }

    protected RecordingApiResult<SongRecordingList> Refresh() => Ask<RecordingApiResult<SongRecordingList>>(done =>
        SongStudioRefresh.Run(Service, Uid, Career, new() { song_id = Song, title = "Rooftops" }, () => true,
            (studio, takes) => done(takes ?? new() { ErrorCode = studio.ErrorCode, Status = studio.Status }), null));

    protected SongRecordingRequest Order(string? lyrics = "One by one", string visibility = "private") => new()
    {
        career_id = Career, song_id = Song, title = "Rooftops", genre = "Pop", vibe = "warm",
        requested_duration_seconds = 180, lyrics = lyrics, visibility = visibility,
    };

    /// <summary>A take that can be heard.</summary>
    protected SongRecordingTake Take()
    {
        Refresh();
        var take = Ask<RecordingApiResult<SongRecordingTake>>(done => Service.Create(Order(), $"{Guid.NewGuid()}", Uid, done)).Value!;
        // A new take isn't ready at once, so it is fetched again until it is.
        while (!take.IsReady)
            take = Ask<RecordingApiResult<SongRecordingTake>>(done => Service.Get("/" + take.recording_id, Uid, done)).Value!;
        return take;
    }
}
