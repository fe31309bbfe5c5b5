using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>The picture of a row, or one that stands by itself, as large as its page has room for.</summary>
public sealed class ScaledPicture : OptionalContent
{
    public static readonly StyledProperty<double> MostProperty = AvaloniaProperty.Register<ScaledPicture, double>(nameof(Most), 132);

    /// <summary>A wide picture leaves room for the texts beside it; in a wide column all may be larger.</summary>
    private const double Widest = 1.34, OfColumn = 0.3;

    /// <summary>Beside the texts of a row a larger one would be all that is seen; an icon says no more when it is large.</summary>
    private const double MostInRow = 1.75, MostOfIcon = 1.45;

    private double scale = 1;
    private bool hasJoined;

    /// <summary>No higher than this in a column of the usual width.</summary>
    public double Most { get => GetValue(MostProperty); set => SetValue(MostProperty, value); }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        if (TemplatedParent is not Row && !hasJoined)
            PageFill.Join(this);
        hasJoined = true;
        base.OnAttachedToVisualTree(e);
    }

    protected override Size MeasureOverride(Size room)
    {
        var size = base.MeasureOverride(room);
        var most = double.IsFinite(room.Width) ? Math.Max(Most, room.Width * OfColumn) : Most;
        var spare = PageFill.GetSpare(TemplatedParent as Row ?? (Control)this);
        var times = Child is Tile ? MostOfIcon : TemplatedParent is Row ? MostInRow : 3;
        scale = spare <= 0 || size is not { Width: > 0, Height: > 0 } ? 1
            : Math.Max(Math.Min(Math.Min((size.Height + spare) / size.Height, times), Math.Min(most / size.Height, most * Widest / size.Width)), 1);
        if (Child is { } picture && Column.GetScale(picture) != scale * Column.GetScale(this))
        {
            picture.SetValue(Column.ScaleProperty, scale * Column.GetScale(this));
            (picture.RenderTransformOrigin, picture.RenderTransform) = (RelativePoint.TopLeft, scale == 1 ? null : new ScaleTransform(scale, scale));
        }
        return size * scale;
    }

    protected override Size ArrangeOverride(Size size)
    {
        if (scale == 1)
            return base.ArrangeOverride(size);
        Child?.Arrange(new Rect(size / scale));
        return size;
    }
}
