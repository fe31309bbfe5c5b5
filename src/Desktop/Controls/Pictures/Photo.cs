/*
 * Shows what Source holds: a Picture, a Surface, or an ImageSource that leads to one of them.
 * Renew turns it into bitmap, which MeasureOverride and Render read. It runs when Source changes,
 * on attaching, when a live surface raises Drawn, and when Follow, hooked to Loop.BeforeDraw,
 * finds that the picture's version has moved on. Bitmaps of pictures are shared between views
 * through copies.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>A picture that the game hands out: an image source, a picture or a live surface. It fills its place and is cut to it.</summary>
public class Photo : Control
{
    public static readonly StyledProperty<object?> SourceProperty = AvaloniaProperty.Register<Photo, object?>(nameof(Source));
    public static readonly StyledProperty<CornerRadius> CornerRadiusProperty = AvaloniaProperty.Register<Photo, CornerRadius>(nameof(CornerRadius));
    public static readonly StyledProperty<Stretch> StretchProperty = AvaloniaProperty.Register<Photo, Stretch>(nameof(Stretch), Stretch.UniformToFill);

    /// <summary>
    /// Holds its keys weakly, so a shared bitmap doesn't keep its picture in memory.
    /// </summary>
    private static readonly ConditionalWeakTable<Picture, Copy> copies = [];

    private Bitmap? bitmap;
    /// <summary>
    /// The picture version that bitmap was made from; Follow compares against it.
    /// </summary>
    private int version;

    static Photo() => AffectsRender<Photo>(SourceProperty, CornerRadiusProperty, StretchProperty);

    public object? Source { get => GetValue(SourceProperty); set => SetValue(SourceProperty, value); }
    public CornerRadius CornerRadius { get => GetValue(CornerRadiusProperty); set => SetValue(CornerRadiusProperty, value); }
    public Stretch Stretch { get => GetValue(StretchProperty); set => SetValue(StretchProperty, value); }

    private Picture? Picture => Source as Picture ?? (Source as ImageSource)?.Picture;
    private Surface? Live => Source as Surface ?? (Source as ImageSource)?.Live;

    /// <summary>The picture's pixels as the toolkit draws them; made once for all views, and anew when the picture has changed.</summary>
    public static Bitmap Bitmap(Picture picture)
    {
        var copy = copies.GetOrCreateValue(picture);
        // Null makes Fill create a new bitmap: views that haven't renewed yet may still draw the
        // old one, so it isn't written over.
        if (copy.Bitmap is null || copy.Version != picture.Version)
            (copy.Bitmap, copy.Version) = (Fill(null, picture.Pixels, new PixelSize(picture.Width, picture.Height), picture.Premultiplied), picture.Version);
        return copy.Bitmap;
    }

    public override void Render(DrawingContext context)
    {
        if (bitmap is null)
            return;
        var place = new Rect(Bounds.Size);
        // With UniformToFill a 100 x 100 bitmap in a place of 200 x 100 is scaled by 2 to 200 x
        // 200 and centred, and the clip cuts 50 off the top and the bottom.
        var scale = Stretch.CalculateScaling(place.Size, bitmap.Size);
        var drawn = place.CenterRect(new Rect(bitmap.Size * scale));
        using var cut = context.PushClip(new RoundedRect(place, CornerRadius));
        context.DrawImage(bitmap, drawn);
    }

    /// <summary>
    /// Without a bitmap the view asks for no room; Renew has it measured again when one is there.
    /// </summary>
    protected override Size MeasureOverride(Size room) => bitmap is null ? default : Stretch.CalculateSize(room, bitmap.Size);

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != SourceProperty)
            return;
        // Live already answers for the new source here, so the old surface has to come from the
        // change itself. Removing a handler that was never added does nothing.
        if ((change.OldValue as Surface ?? (change.OldValue as ImageSource)?.Live) is { } before)
            before.Drawn -= Renew;
        // Off the screen no handler is added; OnAttachedToVisualTree does it later. Adding it here
        // as well would renew twice for each drawing.
        if (TopLevel.GetTopLevel(this) is not null && Live is { } live)
            live.Drawn += Renew;
        Renew();
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        Loop.BeforeDraw += Follow;
        if (Live is { } live)
            live.Drawn += Renew;
        Renew();
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        // The events hold on to this view, and would keep it in memory and renewing after it has
        // left the screen.
        Loop.BeforeDraw -= Follow;
        if (Live is { } live)
            live.Drawn -= Renew;
    }

    private void Follow()
    {
        // Versions are compared first, so an unchanged picture costs no new layout or drawing.
        if (Picture is { IsAlive: true } picture && picture.Version != version)
            Renew();
    }

    /// <summary>A picture that was destroyed meanwhile leaves its last copy on the screen.</summary>
    private void Renew()
    {
        if (Picture is { IsAlive: true } picture)
            (bitmap, version) = (Bitmap(picture), picture.Version);
        else if (Live is { IsAlive: true } live)
            bitmap = Fill(bitmap as WriteableBitmap, live.Pixels, new PixelSize(live.Width, live.Height), premultiplied: true);
        else if (Source is null)
            bitmap = null;
        // The wanted size comes from the bitmap, so a new one can change the layout as well as the
        // look.
        InvalidateMeasure();
        InvalidateVisual();
    }

    /// <summary>Copies pixels into the bitmap, a new one when none of this size is given.</summary>
    private static WriteableBitmap Fill(WriteableBitmap? bitmap, byte[] pixels, PixelSize size, bool premultiplied)
    {
        // A missing bitmap compares as unequal too, so this covers both none and one of another
        // size.
        if (bitmap?.PixelSize != size)
            bitmap = new WriteableBitmap(size, new Vector(96, 96), PixelFormats.Rgba8888, premultiplied ? AlphaFormat.Premul : AlphaFormat.Unpremul);
        using var target = bitmap.Lock();
        // Copied row by row because the target's rows may be longer than the pixels in them: at
        // width 3 the source's row 2 starts at byte 24, the target's at 2 * RowBytes.
        for (var row = 0; row < size.Height; row++)
            Marshal.Copy(pixels, row * size.Width * 4, target.Address + row * target.RowBytes, size.Width * 4);
        return bitmap;
    }

    private sealed class Copy
    {
        public Bitmap? Bitmap { get; set; }
        public int Version { get; set; }
    }
}
