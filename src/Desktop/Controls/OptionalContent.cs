using Avalonia;
using Avalonia.Controls.Presenters;

namespace KEL.Desktop;

/// <summary>Holds a part that may be missing or hidden: only while it is seen do its margins take room.</summary>
public class OptionalContent : ContentPresenter
{
    protected override Size MeasureCore(Size room)
    {
        var size = base.MeasureCore(room);
        return Child is { IsVisible: true } ? size : default;
    }
}
