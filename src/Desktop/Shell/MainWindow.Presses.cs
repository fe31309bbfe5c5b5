using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>Gathers what <see cref="PressRules"/> go by, and passes over the presses that aren't meant.</summary>
public sealed partial class MainWindow
{
    /// <summary>How far a hand trembles between two presses, and a finger slips within one.</summary>
    private const double Slip = 16;

    /// <summary>How far a list rolls from one moment to the next while it is seen to roll, and how long such a moment is.</summary>
    private const double Roll = 1, Moment = 0.05;

    /// <summary>The page or card in front.</summary>
    private Control? inFront;

    /// <summary>Since when that is seen, and what has brought it.</summary>
    private Front front;

    /// <summary>The last press that counted, as long as the hand rests there, whatever keys are struck meanwhile; and the last one by a key.</summary>
    private Press? lastPress, lastStroke;

    /// <summary>When the press counted that may still bring something. What comes after that comes by itself.</summary>
    private double? asked;

    /// <summary>When a list that a finger has pushed rolled on last, and how far.</summary>
    private (double Time, double Way) rolled;

    /// <summary>When Enter or Space went down, as long as it is held.</summary>
    private double? keyDown;

    /// <summary>Whether the latest press was a key's.</summary>
    private bool isByKeys;

    /// <summary>What gets the focus scrolls into view: under the pointer it would slip away before the press ends. A finger gives the focus while its release is on the way down.</summary>
    private static bool isPressing;

    /// <summary>A finger is let go elsewhere than it was put. Where nothing is left to scroll it would press what it began on.</summary>
    internal static bool IsSwipe { get; private set; }

    private void HearPresses()
    {
        AddHandler(PointerPressedEvent, DebouncePointer, RoutingStrategies.Tunnel);
        AddHandler(PointerPressedEvent, (_, _) => isPressing = true, RoutingStrategies.Tunnel, handledEventsToo: true);
        AddHandler(PointerPressedEvent, (_, _) => isPressing = false, RoutingStrategies.Bubble, handledEventsToo: true);
        AddHandler(PointerMovedEvent, ForgetPress, RoutingStrategies.Tunnel, handledEventsToo: true);
        AddHandler(PointerWheelChangedEvent, NoteWheel, RoutingStrategies.Tunnel, handledEventsToo: true);
        AddHandler(PointerReleasedEvent, NoteRelease, RoutingStrategies.Tunnel, handledEventsToo: true);
        AddHandler(PointerReleasedEvent, (_, _) => IsSwipe = false, RoutingStrategies.Bubble, handledEventsToo: true);
        AddHandler(ScrollGestureEvent, (_, e) => rolled = (FrameClock.RealNow, e.Delta.Length), handledEventsToo: true);
        AddHandler(KeyDownEvent, NoteKey, RoutingStrategies.Tunnel);
        AddHandler(KeyUpEvent, (_, _) => keyDown = null, RoutingStrategies.Bubble, handledEventsToo: true);
        Deactivated += (_, _) => keyDown = null;  // another window hears the key go up
        AddHandler(Button.ClickEvent, Debounce, RoutingStrategies.Bubble, handledEventsToo: true);
    }

    /// <summary>Notes since when the page or card in front is seen.</summary>
    private void NoteFront()
    {
        if (Top() is not { } top || top == inFront)
            return;
        GiveKeys(top, left: inFront as DialogCard);
        inFront = top;
        var isAsked = FrameClock.RealNow - asked < PressRules.DoublePress;
        // Home surprises nobody, whatever has led back to it.
        front = new(Seen: double.PositiveInfinity, Asked: isAsked ? asked : top == Content ? FrameClock.RealNow : null);
        asked = null;
        // One frame draws it, and the next one begins when that is done.
        RequestAnimationFrame(_ => RequestAnimationFrame(_ =>
        {
            if (inFront == top)
                front = front with { Seen = FrameClock.RealNow };
        }));
    }

    private void DebouncePointer(object? sender, PointerPressedEventArgs e)
    {
        isByKeys = false;
        ForgetPress(sender, e);
        // A finger that stops a rolling list presses nothing in it.
        var isRolling = rolled.Way > Roll && FrameClock.RealNow - rolled.Time < Moment;
        e.Handled = e.Pointer.Type != PointerType.Mouse && isRolling || IsPassedOver(FrameClock.RealNow, e.GetPosition(this),
            (e.Source as Visual)?.GetSelfAndVisualAncestors().OfType<Control>().FirstOrDefault(part => part.Focusable || part is SwitchRow));
    }

    /// <summary>Who presses elsewhere means it.</summary>
    private void ForgetPress(object? sender, PointerEventArgs e)
    {
        if (lastPress is { Place: { } place } && Point.Distance(e.GetPosition(this), place) > Slip)
            lastPress = null;
    }

    /// <summary>Who scrolls on has looked, but some mice also scroll between the halves of a double press.</summary>
    private void NoteWheel(object? sender, PointerWheelEventArgs e)
    {
        if (FrameClock.RealNow - lastPress?.Time >= PressRules.DoublePress)
            lastPress = null;
    }

    /// <summary>A finger that has scrolled sends no release: marked any earlier, the swipe would never end, and keys would press nothing.</summary>
    private void NoteRelease(object? sender, PointerReleasedEventArgs e)
    {
        var isFinger = e.Pointer.Type != PointerType.Mouse;
        (isPressing, IsSwipe) = (isFinger, isFinger && lastPress is null);
    }

    private void NoteKey(object? sender, KeyEventArgs e)
    {
        isByKeys = true;
        if (e.Key is Key.Enter or Key.Space)
            keyDown ??= FrameClock.RealNow;
        else
            lastStroke = null;
        if (e.Key == Key.Escape)
            asked = FrameClock.RealNow;
    }

    /// <summary>What a key presses is known only now, and whether a finger presses at all; the pointer was asked before.</summary>
    private void Debounce(object? sender, RoutedEventArgs e)
    {
        if (IsSwipe || keyDown is { } time && IsPassedOver(time, null, e.Source as Control))
            e.Handled = true;
        else
            Sounds(e);
    }

    private bool IsPassedOver(double time, Point? place, Control? target)
    {
        var shown = inFront?.DataContext;
        var answers = inFront is DialogCard || shown is EventCardDialogViewModel ? Buttons(inFront).Length : 0;
        var isUnasked = shown is EventCardDialogViewModel { CanWait: false } or QuestionPopup { IsUnasked: true };
        // What an answer has led to is to be read like the question.
        var isAnswer = answers > 1 || shown is EventCardDialogViewModel { IsFollowUpVisible: true };

        var press = new Press(time, place, target?.DataContext, NameOf(target), KindOf(target, isAnswer), IsOnCard: answers > 0);
        ref var last = ref place is null ? ref lastStroke : ref lastPress;
        var why = PressRules.WhyNot(press, last, new(front.Seen, isUnasked ? null : front.Asked, answers, IsBetweenEvenings: answers > 0 && Item.IsSkipping));
        if (why is null)
            (last, asked) = (press, time);
        else if (time != last?.Time)  // a key that is held comes again and again
            Log.Info($"Passed over a press on \"{press.Name}\": {why}");
        return why is not null;
    }

    private static string NameOf(Control? target) => target?.GetValue(AutomationProperties.NameProperty) ?? (target as Button)?.Content as string ?? "";

    /// <summary>A way out of a card gives nothing away.</summary>
    private static PressKind KindOf(Control? target, bool isAnswer) => target switch
    {
        RepeatButton => PressKind.Repeats,
        Button button when Extra.GetCanRepeat(button) => PressKind.Repeats,
        Button { Name: "Back" } => PressKind.LeadsBack,
        Button { IsCancel: false } button when isAnswer || Extra.Binds(button) => PressKind.Decides,
        Button or ComboBox or SwitchRow => PressKind.Once,
        _ => PressKind.Repeats,
    };
}
