/*
 * Gives each test a signed-in user, a test server and a data folder of its own, and restores the
 * shared state afterwards. Error lines from the log are gathered during the test and make it fail
 * in Dispose.
 */
namespace KEL.Tests;

/// <summary>Somebody is signed in, and the platform is there.</summary>
public abstract class PlatformTest : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("platform").FullName;
    private readonly string before = Folders.Data;

    protected PlatformTest()
    {
        Loop.Reset();
        Folders.Data = folder;
        GameManager.PlayerDataService = null!;
        Log.Written += (level, line) =>
        {
            if (level == LogLevel.Error)
                Errors.Add(line);
        };
        Server.SignIn();
    }

    protected TestServer Server { get; } = new();
    protected List<string> Errors { get; } = [];
    protected Platform Platform => Server.Get<Platform>();
    protected People People => Server.Get<People>();
    protected static string Uid => SignedCalls.CurrentUid!;

    public virtual void Dispose()
    {
        // The loop is reset before the server goes, and the data path is restored before its
        // folder is deleted. The error check comes after the cleanup, so a failing test still
        // leaves nothing behind.
        Loop.Reset();
        Server.Dispose();
        Folders.Data = before;
        Directory.Delete(folder, recursive: true);
        Assert.Empty(Errors);
        GC.SuppressFinalize(this);
    }

    /// <summary>Makes a call and waits for its one answer.</summary>
    protected static T Ask<T>(Action<Action<T>> call) where T : class
    {
        T? answer = null;
        Loop.Call(() => call(result =>
        {
            // A second answer fails the test. The extra tick after the wait gives one the chance
            // to show up.
            Assert.Null(answer);
            answer = result;
        }));
        Assert.True(Loop.RunUntil(() => answer is not null, sleep: 1, frames: 3000));
        Loop.Tick(0.1);
        return answer!;
    }

    protected static void Frames(int count, double seconds = 0.1)
    {
        for (var frame = 0; frame < count; frame++)
            Loop.Tick(seconds);
    }
}
