namespace KEL.Desktop;

using Avalonia.Controls;
using Avalonia.Input;

/// <summary>A list that opens. While it is closed the wheel moves the page, and never what was chosen.</summary>
public class DropDown : ComboBox
{
    protected override Type StyleKeyOverride => typeof(ComboBox);

    protected override void OnPointerWheelChanged(PointerWheelEventArgs e)
    {
        if (IsDropDownOpen)
            base.OnPointerWheelChanged(e);
    }
}
