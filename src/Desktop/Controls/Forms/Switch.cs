using Avalonia.Controls.Primitives;

namespace KEL.Desktop;

/// <summary>On or off.</summary>
public class Switch : ToggleButton
{
    protected override Type StyleKeyOverride => typeof(Switch);

    /// <summary>It turns before the window hears of the press.</summary>
    protected override void Toggle()
    {
        if (!MainWindow.IsSwipe)
            base.Toggle();
    }
}
