namespace KEL.Desktop;

using Avalonia.Controls.Primitives;

/// <summary>On or off.</summary>
public class Switch : ToggleButton
{
    protected override Type StyleKeyOverride => typeof(Switch);
}
