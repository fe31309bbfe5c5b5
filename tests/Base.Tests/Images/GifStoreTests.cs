/*
 * Checks that GifStore keeps moving pictures in memory and on disk, and fetches them again only
 * once they have been pushed out. The test class is itself the HTTP handler: it answers each
 * request with the same small GIF and counts it in downloads. Loading is a routine that reports
 * through a callback, so the Load helpers start it and run the loop until the frames arrive.
 */
using System.Net;

namespace KEL.Tests;

public sealed class GifStoreTests : HttpMessageHandler
{
    private readonly TestCareer career = new();
    private readonly string folder = Directory.CreateTempSubdirectory("backline").FullName;
    private int downloads;

    public GifStoreTests() => (WebCall.Handler, Folders.Data) = (this, folder);

    protected override void Dispose(bool disposing)
    {
        WebCall.Handler = null;
        career.Dispose();
        Directory.Delete(folder, recursive: true);
        base.Dispose(disposing);
    }

    [Fact]
    public void A_moving_picture_is_fetched_once_until_others_take_its_place()
    {
        const string first = "https://pictures.test/0.gif?a=1";
        Assert.Equal(3, Load(first).Count);
        var frame = Load(first)[0].Frame;
        GifStore.Clear();
        // Clear ends the frames in memory but leaves the file on disk, which is why the next load
        // needs no download.
        Assert.False(frame.IsAlive);
        Assert.Equal(3, Load(first).Count);
        Assert.Equal((1, 1), (downloads, Copies()));

        // One more than any machine keeps.
        for (var other = 1; other <= 32; other++)
            Load($"https://pictures.test/{other}.gif");
        // Each picture pushed out must take both its file and its database row with it.
        Assert.Equal((GifStore.Count, GifStore.Count), (Copies(), TestCareer.Read<int>("SELECT COUNT(*) FROM PlayerImages WHERE Platform = 'VedizaGifCache'")));
        Load(first);
        // 1 for the first address, 32 for the others and 1 more for the first, which had been
        // pushed out as the oldest.
        Assert.Equal(34, downloads);
        // A path that leads nowhere still calls back, with an empty list; otherwise the helper
        // would run out of frames and fail.
        Assert.Empty(Load("/nowhere.gif"));

        var file = Convert.FromBase64String(PictureTests.SmallGif);
        var frames = Load(take => GifStore.Load(file, take));
        Assert.Equal(3, frames.Count);
        // The spread makes a new array with equal bytes, so the frames are found by content and
        // not by reference.
        Assert.Same(frames[0].Frame, Load(take => GifStore.Load([.. file], take))[0].Frame);
    }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
    {
        downloads++;
        return Task.FromResult(new HttpResponseMessage(HttpStatusCode.OK) { Content = new ByteArrayContent(Convert.FromBase64String(PictureTests.SmallGif)) });
    }

    private int Copies() => Directory.GetFiles(folder, "*.gif", SearchOption.AllDirectories).Length;

    private static IReadOnlyList<(Picture Frame, float Seconds)> Load(string path) => Load(take => GifStore.Load(path, take));

    private static IReadOnlyList<(Picture Frame, float Seconds)> Load(Func<Action<IReadOnlyList<(Picture, float)>>, System.Collections.IEnumerator> load)
    {
        IReadOnlyList<(Picture, float)>? frames = null;
        XamlRoutineRunner.Start(load(loaded => frames = loaded));
        // Null means not yet called back, so an empty list counts as an answer.
        Assert.True(Loop.RunUntil(() => frames is not null, sleep: 1));
        return frames!;
    }
}
