namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

/// <summary>The picture of a row, or one that stands by itself, as large as its page has room for.</summary>
public sealed class Grown : Beside
{
    /// <summary>How much larger than by itself it is seen, for whatever is drawn in pixels.</summary>
    public static readonly AttachedProperty<double> ScaleProperty = AvaloniaProperty.RegisterAttached<Grown, Control, double>("Scale", 1, inherits: true);

    public static readonly StyledProperty<double> MostProperty = AvaloniaProperty.Register<Grown, double>(nameof(Most), 132);

    /// <summary>A wide picture leaves room for the texts beside it.</summary>
    private const double Widest = 1.34;

    /// <summary>An icon says no more when it is large.</summary>
    private const double MostOfIcon = 1.45;

    private double scale = 1;
    private bool hasJoined;

    /// <summary>No higher than this.</summary>
    public double Most { get => GetValue(MostProperty); set => SetValue(MostProperty, value); }

    public static double GetScale(Control on) => on.GetValue(ScaleProperty);

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        if (TemplatedParent is not Row && !hasJoined)
            Ample.Join(this);
        hasJoined = true;
        base.OnAttachedToVisualTree(e);
    }

    protected override Size MeasureOverride(Size room)
    {
        var size = base.MeasureOverride(room);
        var spare = Ample.GetSpare(TemplatedParent as Row ?? (Control)this);
        scale = spare <= 0 || size is not { Width: > 0, Height: > 0 } ? 1
            : Math.Max(Math.Min(Math.Min((size.Height + spare) / size.Height, Child is Tile ? MostOfIcon : 3), Math.Min(Most / size.Height, Most * Widest / size.Width)), 1);
        Child?.SetValue(ScaleProperty, scale);
        return size * scale;
    }

    protected override Size ArrangeOverride(Size size)
    {
        if (Child is not { } picture)
            return size;
        if (scale == 1)
        {
            picture.ClearValue(RenderTransformProperty);
            picture.ClearValue(RenderTransformOriginProperty);
            return base.ArrangeOverride(size);
        }
        picture.RenderTransformOrigin = RelativePoint.TopLeft;
        picture.RenderTransform = new ScaleTransform(scale, scale);
        picture.Arrange(new Rect(size / scale));
        return size;
    }
}
