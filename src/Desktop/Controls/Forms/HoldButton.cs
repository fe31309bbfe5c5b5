namespace KEL.Desktop;

using Avalonia.Controls;

/// <summary>A button that goes on as long as it is held.</summary>
public class HoldButton : RepeatButton
{
    protected override Type StyleKeyOverride => typeof(Button);
}
