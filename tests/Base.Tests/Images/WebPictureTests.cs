/*
 * Checks how ResourceImageConverter fetches, keeps and retries pictures from the web, with this
 * class in the place of the network. It is an HttpMessageHandler handed to WebCall, so SendAsync
 * notes each address asked for and replies with whatever the answer delegate makes. The tests call
 * Show, let frames run with Settle, and compare the noted requests with the loaded pictures and
 * the files in a temporary folder.
 */
using System.Net;

namespace KEL.Tests;

public sealed class WebPictureTests : HttpMessageHandler
{
    private const string Cover = "https://pictures.test/cover.png?size=1";

    private readonly TestCareer career = new();
    private readonly string folder = Directory.CreateTempSubdirectory("backline").FullName;
    private readonly List<string> asked = [], arrived = [];
    /// <summary>
    /// Makes the reply to each request. A test swaps it to let the next request fail or succeed.
    /// </summary>
    private Func<HttpResponseMessage> answer = Half;

    public WebPictureTests()
    {
        (WebCall.Handler, Folders.Data) = (this, folder);
        ResourceImageConverter.OnImageLoaded += arrived.Add;
    }

    protected override void Dispose(bool disposing)
    {
        WebCall.Handler = null;
        career.Dispose();
        Directory.Delete(folder, recursive: true);
        base.Dispose(disposing);
    }

    [Fact]
    public void A_picture_is_fetched_once_for_all_who_show_it_and_for_the_next_run()
    {
        Assert.Null(Show(Cover));
        Assert.Null(Show(Cover, "nullonerror gray"));
        Settle();
        // One request and one arrival: the second Show, with other flags, led to no download of
        // its own.
        Assert.Equal([Cover, Cover], [.. asked, .. arrived]);
        var loaded = Show(Cover)!.Picture!;
        Assert.True(ResourceImageConverter.TryGetLoadedTexture(Cover, out var same) && same == loaded);
        // The colour comes multiplied by its alpha: red 255 at alpha 128 is stored as 128.
        Assert.Equal([128, 0, 0, 128], loaded.Pixels);
        Assert.Equal([27, 27, 27], Show(Cover, "nullonerror gray")!.Picture!.Pixels[..3]);
        Assert.Equal(1, TestCareer.Read<int>("SELECT COUNT(*) FROM PlayerImages WHERE Platform = 'VedizaImageCache'"));

        // From here the picture has to come from what the first run stored, because asked must
        // still hold one address at the end.
        Loop.Reset();
        Show(Cover);
        Settle();
        Assert.Equal(loaded.Pixels, Show(Cover)!.Picture!.Pixels);
        // A GIF is turned down by its ending, although it is in capitals and a query follows it.
        Assert.Null(Show("https://pictures.test/dance.GIF?a=1", ""));
        Assert.Single(asked);
    }

    [Fact]
    public void A_refused_picture_is_left_alone_and_one_without_an_answer_asked_for_again_later()
    {
        // The number is how many requests there are in all once the wait is over. A 404 and a body
        // that is no picture are final, so 1; an exception means no answer came, so 2.
        foreach (var (failure, again) in ((Func<HttpResponseMessage>, int)[])[(() => new(HttpStatusCode.NotFound), 1),
            (() => new(HttpStatusCode.OK) { Content = new StringContent("no picture") }, 1), (() => throw new HttpRequestException("No network"), 2)])
        {
            Loop.Reset();
            asked.Clear();
            answer = failure;
            Show(Cover);
            Settle();
            Assert.True(ResourceImageConverter.HasImageFailed(Cover));
            Show(Cover);
            Settle();
            Assert.Single(asked);
            // One step of 61 outlasts the wait after a missing answer. The Show before it came too
            // early and asked nothing.
            Loop.Tick(61);
            Show(Cover);
            Settle();
            Assert.Equal(again, asked.Count);

            answer = Half;
            // Showing the address with the badge flag gets past the failure in all three cases,
            // also the two that were left alone above.
            Show(Cover, "badge");
            Settle();
            Assert.False(ResourceImageConverter.HasImageFailed(Cover));
            ResourceImageConverter.TrimLocalCachesToBudget(maxUrlImages: 8);
            // Cover and these eight make nine pictures, but the budget leaves eight files.
            foreach (var other in Enumerable.Range(0, 8))
                ShowNow("https://pictures.test/" + other);
            Assert.Equal(8, Directory.GetFiles(folder, "*.png", SearchOption.AllDirectories).Length);
            // A file left here could answer the next case without a request.
            foreach (var file in Directory.GetFiles(folder, "*.png", SearchOption.AllDirectories))
                File.Delete(file);
        }
    }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
    {
        asked.Add(request.RequestUri!.AbsoluteUri);
        return Task.FromResult(answer());
    }

    private static HttpResponseMessage Half() =>
        new(HttpStatusCode.OK) { Content = new ByteArrayContent(Pictures.EncodePng(new Picture(1, 1, [255, 0, 0, 128]))) };

    private static ImageSource? Show(string url, string flags = "nullonerror") => ResourceImageConverter.Convert(url, flags);

    /// <summary>
    /// A step of 0 holds the game's clock still, and the sleep gives the reading threads time. Up
    /// to 2000 frames may pass before this fails.
    /// </summary>
    private static void ShowNow(string url)
    {
        Show(url);
        Assert.True(Loop.RunUntil(() => ResourceImageConverter.TryGetLoadedTexture(url, out _), step: 0, frames: 2000, sleep: 1));
    }

    /// <summary>Pictures are read beside the game's thread.</summary>
    private static void Settle() => Loop.RunUntil(() => false, step: 0, frames: 30, sleep: 1);
}
