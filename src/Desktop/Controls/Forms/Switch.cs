using Avalonia.Controls.Primitives;

namespace KEL.Desktop;

/// <summary>On or off.</summary>
public class Switch : ToggleButton
{
    protected override Type StyleKeyOverride => typeof(Switch);
}
