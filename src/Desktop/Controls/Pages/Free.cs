using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>Stands over what the column leaves free of a scene: all of a narrow window.</summary>
public sealed class Free : Decorator
{
    public Free() => IsHitTestVisible = false;

    protected override Size MeasureOverride(Size room)
    {
        Child?.Measure(In(room).Size);
        return default;
    }

    protected override Size ArrangeOverride(Size size)
    {
        Child?.Arrange(In(size));
        return size;
    }

    private static Rect In(Size window) => Column.IsWide(window) ? new(0, 0, Column.In(window).Left, window.Height) : new(window);
}
