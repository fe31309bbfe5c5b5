/*
 * Loads the frames of a moving picture and shows them one by one from a routine, each for its own
 * time. Play restarts that routine, Pause ends it and leaves the last frame, and Stop clears the
 * image too. Frames are kept between plays and loaded again when the path changes or one has died.
 */
using System.Collections;

namespace KEL;

/// <summary>Plays any moving picture: a shipped one, a file, or one from an address.</summary>
public sealed class XamlGifPlayer : DeveloperTool
{
    private const string Tag = "[XamlGifPlayer] ";

    private IReadOnlyList<(Picture Frame, float Seconds)> frames = [];
    private string loaded = "";
    private Routine? playing;

    public string GifPath { get; set; } = "Gifs/idk-rock1";
    public bool Loop { get; set; } = true;
    public ImageSource? Image { get; private set; }

    /// <summary>From the first frame on.</summary>
    public void Play()
    {
        // The old routine must end first, or two would change the image in turns.
        Pause();
        playing = Run(PlayAll());
    }

    /// <summary>The frame that is shown stays.</summary>
    public void Pause() => playing?.Stop();

    public void Stop()
    {
        Pause();
        Show(null);
    }

    protected override void Started() => Play();

    private IEnumerator PlayAll()
    {
        // The store may have let go of them meanwhile.
        if (loaded != GifPath || frames.Any(frame => !frame.Frame.IsAlive))
        {
            (loaded, frames) = (GifPath, []);
            // The frames arrive through the callback. The list was emptied before, so an empty one
            // afterwards means that nothing was decoded.
            yield return GifStore.Load(GifPath, found => frames = found);
            if (frames.Count == 0)
            {
                Log.Error($"{Tag}No frames decoded from GIF: {GifPath}");
                yield break;
            }
            Log.Info($"{Tag}Successfully decoded GIF with {frames.Count} frames, {frames[0].Frame.Width}x{frames[0].Frame.Height}, {frames.Sum(frame => frame.Seconds):0.00} s");
        }
        do
        {
            foreach (var (frame, seconds) in frames)
            {
                // A dead frame is skipped, but its time still passes, so the rhythm holds.
                if (frame.IsAlive)
                    Show(new ImageSource(frame));
                yield return Wait.Seconds(seconds);
            }
        } while (Loop && frames.Count > 1 && frames.Any(frame => frame.Frame.IsAlive));
        Log.Info(Tag + "GIF animation finished");
    }

    private void Show(ImageSource? image)
    {
        Image = image;
        TellImage();
    }
}
