using Avalonia.Controls;
using Avalonia.Input;

namespace KEL.Desktop;

/// <summary>A list that opens. While it is closed the wheel moves the page and arrows walk on, and what was chosen stays.</summary>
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

    protected override void OnKeyDown(KeyEventArgs e)
    {
        if (IsDropDownOpen || e.Key is not (Key.Up or Key.Down) || e.KeyModifiers == KeyModifiers.Alt)
            base.OnKeyDown(e);
    }

    /// <summary>A letter chooses what begins with it.</summary>
    protected override void OnTextInput(TextInputEventArgs e)
    {
        if (IsDropDownOpen)
            base.OnTextInput(e);
    }
}
