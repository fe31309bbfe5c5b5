/*
 * Shows a square picture from PictureStore, asked for only once the control's size is known.
 * Subclasses name the picture in GetSubject and call Renew when it changes. Renew, attaching and
 * resizing lead through ArrangeOverride to Update, which takes a picture at hand or puts in a wish
 * for one. Render paints the picture, or the ground while there is none. Detaching drops the wish,
 * so that drawing not yet begun can be left undone.
 */
namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using SkiaSharp;

/// <summary>A square picture that is drawn elsewhere; its ground stands in until it arrives.</summary>
public abstract class PictureView : Control
{
    public static readonly StyledProperty<CornerRadius> CornerRadiusProperty = Border.CornerRadiusProperty.AddOwner<PictureView>();

    public CornerRadius CornerRadius
    {
        get => GetValue(CornerRadiusProperty);
        set => SetValue(CornerRadiusProperty, value);
    }

    /// <summary>What to show: a key that is the same for the same picture, its ground, and how to draw it.</summary>
    protected sealed record Subject(string Key, SKColor Ground, Func<SKBitmap> Draw);

    Subject? subject;
    Bitmap? picture;
    IBrush? ground;
    IDisposable? wish;
    /// <summary>
    /// The pixel size last asked for; 0 makes the next Update look again even at an unchanged size.
    /// </summary>
    int side;

    static PictureView()
    {
        AffectsRender<PictureView>(CornerRadiusProperty);
    }

    protected PictureView() => RenderOptions.SetBitmapInterpolationMode(this, BitmapInterpolationMode.HighQuality);

    /// <summary>
    /// Null shows nothing. Draw may run on a thread of PictureStore, so read the control's
    /// properties here and let it capture only their values.
    /// </summary>
    protected abstract Subject? GetSubject();

    /// <summary>To be called when a property changed that the picture depends on.</summary>
    protected void Renew()
    {
        subject = null;
        side = 0;
        InvalidateArrange();
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        InvalidateArrange();
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        wish?.Dispose();
        wish = null;
        side = 0;
    }

    /// <summary>A row that is used again changes several properties; by now all of them have their new values.</summary>
    protected override Size ArrangeOverride(Size finalSize)
    {
        Update(finalSize);
        return finalSize;
    }

    void Update(Size size)
    {
        var scaling = TopLevel.GetTopLevel(this)?.RenderScaling ?? 1;
        // Rounded up to whole device pixels and capped at the full picture's side: 40 by 30 at a
        // scaling of 1.5 needs 60.
        var needed = Math.Min((int)Math.Ceiling(Math.Max(size.Width, size.Height) * scaling), KEL.Art.Pictures.Side);
        if (needed == 0 || needed == side)
            return;

        side = needed;
        wish?.Dispose();
        wish = null;
        subject ??= GetSubject();
        if (subject is not { } wanted)
        {
            picture = null;
            ground = null;
        }
        else if (PictureStore.Find(wanted.Key, side) is { } found)
        {
            picture = found;
        }
        else
        {
            picture = null;
            ground = new SolidColorBrush((uint)wanted.Ground);
            wish = PictureStore.Ask(wanted.Key, side, wanted.Draw, Show);
        }
        InvalidateVisual();

        void Show(Bitmap finished)
        {
            // Renew may have cleared or replaced the subject after this picture was posted; the
            // old one must not appear on a reused row.
            if (subject != wanted)
                return;
            picture = finished;
            InvalidateVisual();
        }
    }

    public override void Render(DrawingContext context)
    {
        var box = new Rect(Bounds.Size);
        using (context.PushClip(new RoundedRect(box, CornerRadius)))
        {
            if (picture is null)
            {
                if (ground is not null)
                    context.FillRectangle(ground, box);
                return;
            }
            // The longer side sets the square and the clip cuts the rest: a box of 100 by 60 draws
            // 100 by 100 from y = -20.
            var full = Math.Max(box.Width, box.Height);
            context.DrawImage(picture, new Rect(picture.Size), new Rect((box.Width - full) / 2, (box.Height - full) / 2, full, full));
        }
    }
}
