using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>A button that goes on as long as it is held.</summary>
public class HoldButton : RepeatButton
{
    protected override Type StyleKeyOverride => typeof(Button);
}
