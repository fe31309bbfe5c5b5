/*
 * Checks the pixel layout of decoded pictures, GIF compositing, the way colours are written to
 * PNG, and the clock of an AudioSource that plays without a device. Small files are embedded as
 * Base64 text, and encoded pictures are decoded again to compare pixels.
 */
namespace KEL.Tests;

public class PictureTests : EngineTest
{
    private static readonly Rgba red = new(1, 0, 0), blue = new(0, 0, 1);

    /// <summary>Three pixels square, red top left and blue bottom right, with a palette and interlaced rows.</summary>
    private const string SmallPng =
        "iVBORw0KGgoAAAANSUhEUgAAAAMAAAADCAMAAAEW8XUbAAAACVBMVEUAAAD/AAAAAP9Kpa2BAAAAAXRSTlMAQObYZgAAABBJREFUCNdjYGQAAiYGKAAAAC8ABAx5GckAAAAASUVORK5CYII=";

    /// <summary>Clear, then red top left, then blue bottom right; each frame clears its own part.</summary>
    internal const string SmallGif =
        "R0lGODlhBAADAPAAAAAAAAAAACH5BAkMAAAAIf8LTkVUU0NBUEUyLjADAQAAACwAAAAABAADAAACA4SPVgAh+QQIDAAAACwAAAAAAgABAID/AAAAAAACAgQKACH5BAgMAAAALAMAAgABAAEAgAAA/wAAAAICRAEAOw==";

    [Fact]
    public void Files_start_at_the_top_and_pixels_at_the_bottom()
    {
        var picture = Pictures.Decode(Convert.FromBase64String(SmallPng))!;
        // Row 0 is the bottom one, so the top left pixel of a picture three high is [0, 2].
        Assert.Equal((red, blue, 0f), (picture[0, 2], picture[2, 0], picture[1, 1].A));

        var again = Pictures.Decode(Pictures.EncodePng(picture))!;
        Assert.Equal(picture.Pixels, again.Pixels);
        // The region starts at x 1, so its own x 1 is the picture's x 2, the blue corner.
        Assert.Equal(blue, picture.Region(1, 0, 2, 1)[1, 0]);
        // The second argument of Decode bounds the size: 3 pixels wide becomes 1.
        Assert.Equal((1, 1), (Pictures.Decode(Convert.FromBase64String(SmallPng), 1)!.Width, again.Region(0, 0, 1, 1).Height));
        Assert.Null(Pictures.Decode([1, 2, 3]));
    }

    [Fact]
    public void Gif_frames_come_composited()
    {
        var frames = Pictures.Frames(Convert.FromBase64String(SmallGif)).ToList();
        Assert.Equal(3, frames.Count);
        Assert.All(frames, frame => Assert.Equal((4, 3, 0.12f), (frame.Frame.Width, frame.Frame.Height, frame.Seconds)));
        Assert.Equal((red, 0f), (frames[1].Frame[0, 2], frames[1].Frame[3, 0].A));
        Assert.Equal((0f, blue), (frames[2].Frame[0, 2].A, frames[2].Frame[3, 0]));
    }

    [Fact]
    public void Premultiplied_colours_are_written_straight()
    {
        var surface = new Surface(2, 2);
        surface.Clear(new Rgba(1, 0.5f, 0, 0.5f));
        var file = Pictures.Decode(Pictures.EncodePng(surface.Read()))!;
        // At half alpha a premultiplied pixel would read 128, 64, 0, 128; the file must hold the
        // full colour instead.
        Assert.Equal((byte[])[255, 128, 0, 128], file.Pixels[..4]);
    }

    [Fact]
    public void A_clip_plays_out_in_time_without_a_device()
    {
        var source = new SceneObject("Player").Add<AudioSource>();
        // 2,000 samples in 2 channels at 1,000 a second last 1 second, or ten ticks.
        source.Clip = new AudioClip(new float[2000], 1000, 2);
        source.Play();
        Frames(4);
        Assert.Equal(0.4f, source.Time, 3);
        source.Pause();
        FrameClock.Scale = 0;
        Frames(20);
        source.Resume();
        Frames(5);
        // The 20 paused ticks add nothing, and the 5 after Resume count although the scale is 0:
        // sound follows real time.
        Assert.Equal((true, 0.9f), (source.IsPlaying, MathF.Round(source.Time, 3)));
        Frames(2);
        Assert.False(source.IsPlaying);

        source.PlayOnce(source.Clip);
        Frames(9);
        Assert.True(source.IsPlaying);
        Frames(2);
        Assert.False(source.IsPlaying);
    }
}
