using Avalonia.Controls;
using Avalonia.Input;

namespace KEL.Desktop;

/// <summary>A list that opens. While it is closed the wheel moves the page, and never what was chosen.</summary>
public class DropDown : ComboBox
{
    /// <summary>What is chosen comes into sight in the list that opens. A short list has nothing to scroll, and would move the page below it.</summary>
    public DropDown() => AddHandler(RequestBringIntoViewEvent, (_, e) => e.Handled |= e.TargetObject is ComboBoxItem);

    protected override Type StyleKeyOverride => typeof(ComboBox);

    protected override void OnPointerWheelChanged(PointerWheelEventArgs e)
    {
        if (IsDropDownOpen)
            base.OnPointerWheelChanged(e);
    }
}
