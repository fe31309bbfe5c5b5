/*
 * Plays the frames that GifStore loads by setting Source to one after the other, which the base
 * class draws. A change of one of the three source properties, or attaching to the visual tree,
 * calls Begin, which stops the routine in playing before it starts another; detaching stops it
 * too. The routine, Play, waits for the load, sizes the control by the first frame and then loops.
 */
using System.Collections;
using Avalonia;
using Avalonia.Layout;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>Plays a moving picture, again and again, for as long as it is on the screen.</summary>
public sealed class GifImageControl : Photo
{
    private const double MostWidth = 360, MostHeight = 400, Landscape = 1.5;

    public static readonly StyledProperty<string?> GifPathProperty = AvaloniaProperty.Register<GifImageControl, string?>(nameof(GifPath));

    public static readonly StyledProperty<string?> GifResourceProperty = AvaloniaProperty.Register<GifImageControl, string?>(nameof(GifResource));
    public static readonly StyledProperty<byte[]?> GifBytesProperty = AvaloniaProperty.Register<GifImageControl, byte[]?>(nameof(GifBytes));

    private Routine? playing;

    /// <summary>A file, or an address outside.</summary>
    public string? GifPath { get => GetValue(GifPathProperty); set => SetValue(GifPathProperty, value); }

    /// <summary>One that comes with the game; a path goes before it.</summary>
    public string? GifResource { get => GetValue(GifResourceProperty); set => SetValue(GifResourceProperty, value); }

    /// <summary>The file itself, which goes before all else.</summary>
    public byte[]? GifBytes { get => GetValue(GifBytesProperty); set => SetValue(GifBytesProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == GifPathProperty || change.Property == GifResourceProperty || change.Property == GifBytesProperty)
            Begin();
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        Begin();
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        playing?.Stop();
    }

    private void Begin()
    {
        playing?.Stop();
        // A property can be set before the control is on the screen; attaching calls Begin again,
        // so nothing is lost by leaving here.
        if (VisualRoot is null)
            return;
        // Bytes win over the path and the path over the resource, where an empty one counts as
        // absent. A source that starts with "http" is played only if FeedText.IsGif accepts it.
        if (GifBytes is { Length: > 0 } file)
            playing = XamlRoutineRunner.Start(Play(take => GifStore.Load(file, take)));
        else if ((GifPath is { Length: > 0 } path ? path : GifResource) is { Length: > 0 } source && (FeedText.IsGif(source) || !source.StartsWith("http", StringComparison.OrdinalIgnoreCase)))
            playing = XamlRoutineRunner.Start(Play(take => GifStore.Load(source, take)));
    }

    private IEnumerator Play(Func<Action<IReadOnlyList<(Picture Frame, float Seconds)>>, IEnumerator> load)
    {
        // Stays empty if the load never calls back, and the routine then ends before frames[0] is
        // read.
        IReadOnlyList<(Picture Frame, float Seconds)> frames = [];
        yield return load(loaded => frames = loaded);
        if (frames.Count == 0)
            yield break;
        Fit(frames[0].Frame);
        // The store may let go of frames that are still played.
        while (frames.Any(frame => frame.Frame.IsAlive))
        {
            foreach (var (frame, seconds) in frames)
            {
                // A dead frame is passed over without its wait; once all are dead, the loop's
                // condition ends the routine.
                if (!frame.IsAlive)
                    continue;
                Source = frame;
                if (frames.Count == 1)
                    yield break;
                yield return Wait.RealSeconds(seconds);
            }
        }
    }

    private void Fit(Picture first)
    {
        // The smallest ratio keeps the proportions within both limits, and the 1 forbids
        // enlarging: 720 x 400 gives min(1, 0.5, 1) = 0.5, so 360 x 200.
        var scale = Math.Min(1, Math.Min(MostWidth / first.Width, MostHeight / first.Height));
        (Width, Height) = (first.Width * scale, first.Height * scale);
        // 720 x 400 is 1.8 and stretches; exactly 1.5 is still centred.
        HorizontalAlignment = (double)first.Width / first.Height > Landscape ? HorizontalAlignment.Stretch : HorizontalAlignment.Center;
    }
}
