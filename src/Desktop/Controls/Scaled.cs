namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

/// <summary>Draws its child as large as there is room, whatever size it was made for.</summary>
public class Scaled : Decorator
{
    protected override Size MeasureOverride(Size room)
    {
        Child?.Measure(Size.Infinity);
        return Own * ScaleFor(room);
    }

    protected override Size ArrangeOverride(Size size)
    {
        if (Child is null)
            return size;
        var scale = ScaleFor(size);
        Child.RenderTransformOrigin = RelativePoint.TopLeft;
        Child.RenderTransform = new ScaleTransform(scale, scale);
        Child.Arrange(new Rect(new Point((size.Width - Own.Width * scale) / 2, (size.Height - Own.Height * scale) / 2), Own));
        return size;
    }

    private Size Own => Child?.DesiredSize ?? default;

    private double ScaleFor(Size room)
    {
        if (Own is not { Width: > 0, Height: > 0 })
            return 1;
        var scale = Math.Min(room.Width / Own.Width, room.Height / Own.Height);
        return double.IsFinite(scale) ? scale : 1;
    }
}
