using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>A picture that is drawn beside the screen's thread; its ground stands in until it arrives.</summary>
public abstract class PictureView : Control
{
    public static readonly StyledProperty<CornerRadius> CornerRadiusProperty = Border.CornerRadiusProperty.AddOwner<PictureView>();

    public static readonly DirectProperty<PictureView, IBrush?> GroundProperty =
        AvaloniaProperty.RegisterDirect<PictureView, IBrush?>(nameof(Ground), view => view.Ground);

    /// <summary>The picture's main colour, for what stands around it.</summary>
    public IBrush? Ground { get; private set => SetAndRaise(GroundProperty, ref field, value); }

    public CornerRadius CornerRadius
    {
        get => GetValue(CornerRadiusProperty);
        set => SetValue(CornerRadiusProperty, value);
    }

    /// <summary>The share of a picture's width, and of its height, that is drawn: a test where nobody looks needs little.</summary>
    internal static double Sharpness { get; set; } = 1;

    /// <summary>There is nothing left to wait for.</summary>
    internal bool IsComplete => pixels != default && (key is null || picture is not null);

    internal event Action? Arrived;

    /// <summary>What to show: a key that is the same for the same picture, its ground, and how to make it in a size.</summary>
    protected sealed record Subject(string Key, SKColor Ground, Func<PixelSize, SKBitmap> Make)
    {
        /// <summary>The ground of a picture that nobody knows before it is made.</summary>
        public Func<SKColor>? GroundMade { get; init; }
    }

    private string? key;
    private PixelSize pixels;
    private Bitmap? picture;
    private IDisposable? wish;

    static PictureView()
    {
        AffectsRender<PictureView>(CornerRadiusProperty);
        Column.ScaleProperty.Changed.AddClassHandler<PictureView>((view, _) => view.Renew());
    }

    protected PictureView() => RenderOptions.SetBitmapInterpolationMode(this, BitmapInterpolationMode.HighQuality);

    protected abstract Subject? GetSubject();

    /// <summary>The pixels to make for a view that covers so many on the screen.</summary>
    protected abstract PixelSize Fit(PixelSize view);

    /// <summary>How much higher than in the middle the picture lies, as a share of its height.</summary>
    protected virtual double Rise => 0;

    /// <summary>How many times nearer than as a whole it is seen.</summary>
    protected virtual double Zoom => 1;

    /// <summary>A line inside its edge, or a dark picture would have none on a dark page.</summary>
    protected virtual IPen? Edge => null;

    /// <summary>The picture before stays until the next is there.</summary>
    protected virtual bool Lingers => false;

    /// <summary>To be called when a property changed that the picture depends on.</summary>
    protected void Renew()
    {
        pixels = default;
        InvalidateArrange();
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        Renew();
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        wish?.Dispose();
    }

    /// <summary>A row that is used again changes several properties; by now all of them have their new values.</summary>
    protected override Size ArrangeOverride(Size finalSize)
    {
        var view = PixelSize.FromSize(finalSize, (TopLevel.GetTopLevel(this)?.RenderScaling ?? 1) * Column.GetScale(this) * Zoom);
        if (view is { Width: > 0, Height: > 0 } && Rough(Fit(view)) is var needed && needed != pixels)
        {
            pixels = needed;
            Update();
        }
        return finalSize;
    }

    private static PixelSize Rough(PixelSize size) => new((int)Math.Ceiling(size.Width * Sharpness), (int)Math.Ceiling(size.Height * Sharpness));

    private void Update()
    {
        wish?.Dispose();
        InvalidateVisual();
        var subject = GetSubject();
        if (subject?.Key != key && !(Lingers && subject is not null))
            picture = null;
        key = subject?.Key;
        Ground = subject is null ? null : new SolidColorBrush((uint)subject.Ground);
        if (subject is null)
        {
            Arrived?.Invoke();
            return;
        }

        var size = pixels;
        var name = $"{size.Width}x{size.Height}|{subject.Key}";
        if (PictureStore.Find(name) is { } found)
        {
            picture = found;
            Arrived?.Invoke();
        }
        else
        {
            wish = PictureStore.Ask(name, () => subject.Make(size), Show);
        }

        void Show(Bitmap finished)
        {
            if (key != subject.Key || pixels != size)
                return;
            picture = finished;
            if (subject.GroundMade is { } made)
                Ground = new SolidColorBrush((uint)made());
            InvalidateVisual();
            Arrived?.Invoke();
        }
    }

    public override void Render(DrawingContext context)
    {
        var box = new Rect(Bounds.Size);
        using (context.PushClip(new RoundedRect(box, CornerRadius)))
        {
            if (picture is null)
            {
                if (Ground is not null)
                    context.FillRectangle(Ground, box);
                return;
            }
            var scale = Math.Max(box.Width / picture.Size.Width, box.Height / picture.Size.Height) * Zoom;
            var place = box.CenterRect(new Rect(picture.Size * scale));
            context.DrawImage(picture, new Rect(picture.Size), place.Translate(new Vector(0, -Rise * place.Height)));
        }
        if (Edge is { } edge)
            context.DrawRectangle(null, edge, new RoundedRect(box.Deflate(edge.Thickness / 2), CornerRadius));
    }
}
