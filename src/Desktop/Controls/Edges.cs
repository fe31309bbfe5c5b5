/*
 * Fades a ScrollViewer's content with an opacity mask at the ends behind which more lies. A change
 * of a viewer's fade, offset, extent or viewport leads to Draw, which picks one axis, works out
 * how opaque both ends are and replaces the mask only if its values differ. The mask on the
 * presenter is the only memory of what was drawn last.
 */
namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Immutable;

/// <summary>What scrolls fades out where it goes on, so that nothing is cut by what stands above or below it.</summary>
public static class Edges
{
    /// <summary>How far from an edge the fading begins; 0 cuts hard.</summary>
    public static readonly AttachedProperty<double> FadeProperty = AvaloniaProperty.RegisterAttached<ScrollViewer, double>("Fade", typeof(Edges));

    static Edges()
    {
        foreach (var property in new AvaloniaProperty[] { FadeProperty, ScrollViewer.OffsetProperty, ScrollViewer.ExtentProperty, ScrollViewer.ViewportProperty })
            property.Changed.AddClassHandler<ScrollViewer>((viewer, _) => Draw(viewer));
    }

    public static double GetFade(ScrollViewer on) => on.GetValue(FadeProperty);
    public static void SetFade(ScrollViewer on, double value) => on.SetValue(FadeProperty, value);

    private static void Draw(ScrollViewer viewer)
    {
        if (viewer.Presenter is not { } content)
            return;
        // Content has to be more than 1 wider than the viewport to count as going across; then
        // only its left and right ends fade.
        var (fade, isAcross) = (GetFade(viewer), viewer.Extent.Width > viewer.Viewport.Width + 1);
        var (before, room, whole) = isAcross
            ? (viewer.Offset.X, viewer.Viewport.Width, viewer.Extent.Width)
            : (viewer.Offset.Y, viewer.Viewport.Height, viewer.Extent.Height);
        // With a fade of 20, 10 hidden gives 0.5, and 20 or more gives 0. Rounding to tenths
        // spares a new brush for tiny scroll steps.
        var (first, last) = (Seen(before, fade), Seen(whole - room - before, fade));
        // Less room than three fades gets no mask, so the two fades can't meet, and a room of 0
        // never reaches the divisions in Mask.
        if (room < 3 * fade || (first == 1 && last == 1))
            content.OpacityMask = null;
        else if (content.OpacityMask is not Mask mask || mask.IsOther(first, last, room, isAcross))
            content.OpacityMask = new Mask(first, last, room, isAcross, fade);
    }

    /// <summary>How much is left of the outermost line: the less, the more lies behind it.</summary>
    private static double Seen(double hidden, double fade) => fade > 0 ? 1 - Math.Round(Math.Clamp(hidden / fade, 0, 1), 1) : 1;

    private sealed class Mask(double first, double last, double room, bool isAcross, double fade) : ImmutableLinearGradientBrush(
        [new(0, White(first)), new(fade / room, Colors.White), new(1 - fade / room, Colors.White), new(1, White(last))],
        startPoint: RelativePoint.TopLeft, endPoint: new RelativePoint(isAcross ? 1 : 0, isAcross ? 0 : 1, RelativeUnit.Relative))
    {
        public bool IsOther(double first1, double last1, double room1, bool isAcross1) => (first, last, room, isAcross) != (first1, last1, room1, isAcross1);

        private static Color White(double opacity) => new((byte)(255 * opacity), 255, 255, 255);
    }
}
