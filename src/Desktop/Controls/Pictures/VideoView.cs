/*
 * Shows a video's theme as a wide picture, with or without an act in front. A change of either
 * property calls Renew, and GetSubject supplies a key, a ground colour and a function that draws
 * at whatever size it is given. Measuring prefers 16 to 9.
 */
using Avalonia;
using KEL.Art;
using SkiaSharp;

namespace KEL.Desktop;

using Act = KEL.Art.Act;

/// <summary>A music video's picture: the backdrop of its theme, with whoever performs before it.</summary>
public sealed class VideoView : PictureView
{
    public static readonly StyledProperty<string?> ShowsProperty = AvaloniaProperty.Register<VideoView, string?>(nameof(Shows));
    public static readonly StyledProperty<string?> ActProperty = AvaloniaProperty.Register<VideoView, string?>(nameof(Act));

    private const double Shape = 16 / 9.0;

    /// <summary>As the list of themes has it, "lyricvideo" or "audio".</summary>
    public string? Shows { get => GetValue(ShowsProperty); set => SetValue(ShowsProperty, value); }

    /// <summary>Without one the backdrop stands alone.</summary>
    public string? Act { get => GetValue(ActProperty); set => SetValue(ActProperty, value); }

    /// <summary>
    /// Width decides when it is finite: 320 gives 180, or less if the height is short. With only a
    /// height of 180 the width is 320; with neither the size is zero.
    /// </summary>
    protected override Size MeasureOverride(Size availableSize) =>
        double.IsFinite(availableSize.Width) ? new(availableSize.Width, Math.Min(availableSize.Width / Shape, availableSize.Height))
            : double.IsFinite(availableSize.Height) ? new(availableSize.Height * Shape, availableSize.Height) : default;

    protected override PixelSize Fit(PixelSize view) => view;

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        // Compares the owner, so a further property registered here would renew the picture too.
        if (change.Property.OwnerType == typeof(VideoView))
            Renew();
    }

    protected override Subject? GetSubject()
    {
        if (string.IsNullOrEmpty(Shows))
            return null;
        // Copied to locals because the drawing function runs later and must match its key even if
        // the properties have changed by then.
        var (theme, act) = (Shows, string.IsNullOrEmpty(Act) ? null : SquarePictureView.ActOf(Act, null, 0, null));
        if (act is not null)
            act = Person.With(act, Person.IsPlayersBand(act) ? Sleeves.Band : []);
        return new($"Video {theme}, {act}", new SKColor(0x22, 0x1E, 0x2E), size => Pictures.Video(theme, act, size.Width, size.Height));
    }
}
