/*
 * Tests how pictures get onto the screen: drawn in the background, fetched from an address, read
 * from a file or found by name. Paths, handlers and decoders are static, so each test sets those
 * it needs before the first view or picture asks for them. xUnit makes a new instance for each
 * test, which gives each its own temporary folder as data folder, deleted in Dispose. Work done in
 * the background is waited for with PictureStore.Settle or Loop.RunUntil before anything is
 * checked.
 */
using System.Diagnostics;
using Avalonia.Controls;
using Avalonia.Controls.Templates;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Layout;
using Avalonia.Media;
using Avalonia.Threading;
using KEL.Engine;
using SkiaSharp;

namespace KEL.Desktop.Tests;

public sealed class PictureViewTests(ITestOutputHelper output) : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("art").FullName;
    /// <summary>
    /// Noted before a test changes the static value, so that Dispose can put it back for the tests
    /// that follow.
    /// </summary>
    private readonly int patience = PictureStore.Patience;

    public void Dispose()
    {
        PictureStore.Patience = patience;
        Directory.Delete(folder, recursive: true);
    }

    [AvaloniaFact]
    public void Rows_scrolled_past_are_not_drawn()
    {
        Folders.Data = folder;
        var list = new ListBox
        {
            ItemsSource = Enumerable.Range(0, 3000).ToArray(),
            ItemTemplate = new FuncDataTemplate<int>((row, _) =>
                new CoverView { Title = $"Song {row}", Act = "The Low Tides", Genre = "Indie", Width = 52, Height = 52 }),
        };
        var window = TestWindow.Show(list);
        var steps = new List<double>();
        PictureStore.Patience = 3000;  // a busy machine scrolls slowly
        for (var row = 0; row < 3000; row += 10)
        {
            var watch = Stopwatch.StartNew();
            // Scrolling alone only asks for a new layout. The queued jobs carry it out and the
            // forced tick renders a frame, so each measured step is a whole one.
            list.ScrollIntoView(row);
            Dispatcher.UIThread.RunJobs();
            AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            steps.Add(watch.Elapsed.TotalMilliseconds);
        }
        // Pictures still in work have to be finished before the files are counted.
        PictureStore.Settle();
        window.Save("covers-scrolled");
        window.Close();

        steps.Sort();
        // There are 300 steps, so after sorting, index 150 is the median and the last one the
        // slowest.
        output.WriteLine($"a step of ten rows: {steps[150]:0.0} ms, the slowest {steps[^1]:0.0} ms");
        // Each of the 3000 rows has its own title. Drawing the rows merely passed would leave far
        // more than 100 files, while fewer than 10 would mean that the rows in view were not drawn
        // either.
        Assert.InRange(Directory.GetFiles(Folders.Data + "/cache/art").Length, 10, 100);
    }

    [AvaloniaFact]
    public void The_picture_of_an_address_takes_the_place_of_the_drawn_one()
    {
        Loop.Reset();
        Folders.Data = folder;
        // Answers in place of the network, so the views must not ask for an address before this is
        // set.
        WebCall.Handler = new Gallery();
        Machine.Painter = Painters.Paint;
        // ToArray matters: the views are put in the window and asked again later, and a lazy query
        // would build new ones each time.
        var covers = new[] { "https://pictures.test/red", "https://pictures.test/lost" }.Select(address => new CoverView
        {
            Title = "Tide", Act = "The Low Tides", Genre = "Indie", Address = address, Width = 120, Height = 120
        }).ToArray();
        var standIns = new[] { "loading", "error" }
            .Select(name => new Photo { Source = Machine.Painter($"ZovoRidira/{name}_placeholder"), Width = 120, Height = 120 });
        var panel = new StackPanel { Orientation = Orientation.Horizontal };
        var plain = new CoverView { Title = "Tide", Act = "The Low Tides", Genre = "Indie", Width = 120, Height = 120 };
        panel.Children.AddRange([.. covers, plain, .. standIns]);
        var window = TestWindow.Show(panel);
        // Both outcomes are waited for, the picture that arrives and the one that fails, as either
        // may come first.
        Assert.True(Loop.RunUntil(() => ResourceImageConverter.TryGetLoadedTexture(covers[0].Address, out _)
            && ResourceImageConverter.HasImageFailed(covers[1].Address), frames: 60_000, sleep: 1));
        Dispatcher.UIThread.RunJobs();
        PictureStore.Settle();
        window.Save("covers-fetched");
        window.Close();
        WebCall.Handler = null;
        // The first cover takes its ground from the fetched red picture. The second got nothing
        // and must look like the plain cover, which has the same title, act and genre but no
        // address.
        Assert.Equal([Colors.Red, ((ISolidColorBrush)plain.Ground!).Color], covers.Select(cover => ((ISolidColorBrush)cover.Ground!).Color));
    }

    private sealed class Gallery : HttpMessageHandler
    {
        /// <summary>
        /// Serves a picture of two red pixels side by side at /red and a 404 at any other path.
        /// </summary>
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop) =>
            Task.FromResult(request.RequestUri!.AbsolutePath == "/red"
                ? new HttpResponseMessage { Content = new ByteArrayContent(Pictures.EncodePng(new Picture(2, 1, [255, 0, 0, 255, 255, 0, 0, 255]))) }
                : new HttpResponseMessage(System.Net.HttpStatusCode.NotFound));
    }

    /// <summary>Whoever wrote the file: a telephone held upright writes its photographs lying down.</summary>
    [AvaloniaFact]
    public void A_kept_photograph_has_its_size_at_once_and_its_pixels_later()
    {
        Loop.Reset();
        (Machine.Decoder, Machine.PictureSize) = (Decoders.Picture, Decoders.PictureSize);
        using var lying = new SKBitmap(20, 10);
        lying.Erase(SKColors.Red);
        using var data = lying.Encode(SKEncodedImageFormat.Jpeg, 90);
        byte[] file = data.ToArray(), turned = [0xFF, 0xE1, 0, 34, .. "Exif\0\0II*\0"u8, 8, 0, 0, 0, 1, 0, 0x12, 1, 3, 0, 1, 0, 0, 0, 6, 0, 0, 0, 0, 0, 0, 0];
        // The name ends in png though the content is a JPEG, so the reader has to go by the bytes.
        var path = Path.Combine(folder, "photo.png");
        // The Exif block goes in behind the first two bytes, which must stay in front in a JPEG.
        // With it, a picture stored as 20 by 10 counts as 10 by 20.
        File.WriteAllBytes(path, [.. file[..2], .. turned, .. file[2..]]);

        var picture = ResourceImageConverter.Convert(path, "nullonerror")!.Picture!;
        Assert.Equal((10, 20), (picture.Width, picture.Height));
        Assert.True(Loop.RunUntil(() => !PictureFile.IsReading, frames: 5000, sleep: 1));
        Assert.Equal(1, picture.Version);
        // Row 15 exists only in the upright picture, as the stored one is 10 high. JPEG is lossy,
        // so the red is checked with some room.
        Assert.True(picture[5, 15] is { R: > 0.9f, G: < 0.1f });
    }

    [AvaloniaFact]
    public void An_act_is_known_by_its_name()
    {
        Loop.Reset();
        Folders.Data = folder;
        GameScene.Create();
        // The acts are looked up only once the game is ready.
        Assert.True(Loop.RunUntil(() => GameManager.IsReady, frames: 100));
        var sisters = ActBook.Find("Dixie Cup Sisters")!;
        Assert.True(sisters.Members > 1 && !sisters.Genders.Split(',').Contains("Male"));
        Assert.Equal((1, "Female"), (ActBook.Find("Elodie Marchbank")!.Members, ActBook.Find("Elodie Marchbank")!.Genders));
        Assert.Equal("Female", ActBook.Find("Jillian Cupp")!.Genders);
        // On a stage stand the people of the band's pictures.
        Assert.Equal(Art.Looks.Of(sisters, 1), Art.Looks.Of(ActBook.Find("Gwen Cupp")!));
        Assert.Null(ActBook.Find("Nobody"));
        // Faces fit the region, and of strangers the name.
        foreach (var act in new[] { ActBook.Find("Hana Mizusora")!, ActBook.Find("Amahle Rivers")!, SquarePictureView.ActOf("Min-jae Kwak", null, 0, null) })
            Assert.NotEqual(Art.Looks.Of(act with { Home = null }), Art.Looks.Of(act));
        // Nothing but the name is given here, so the gender has to come from it, even where first
        // and last name are written as one word.
        Assert.Equal(["Male", "Female"], new[] { "EarlAbernathy", "Abigail" }.Select(fan => SquarePictureView.ActOf(fan, null, 0, null).Genders));
        Loop.Reset();
    }

    [AvaloniaFact]
    public void A_cover_by_its_name_is_the_same_from_its_file()
    {
        Folders.Data = folder;
        // The folder is new, so the first call has to draw the cover; the second finds the file
        // the first one left.
        var drawn = NamedCovers.Load("Covers/Hard Rock_AnyGender_03")!;
        var read = NamedCovers.Load("Covers/Hard Rock_AnyGender_03")!;
        // Compared first, because Zip below stops at the shorter picture and would not notice a
        // difference in size.
        Assert.Equal((drawn.Width, drawn.Height), (read.Width, read.Height));
        // The file need not keep each value exactly: on average they may differ by less than 4.
        Assert.True(drawn.Pixels.Zip(read.Pixels, (a, b) => Math.Abs(a - b)).Average(d => d) < 4);
        Assert.Null(NamedCovers.Load("Logos/Castellan"));
    }
}
