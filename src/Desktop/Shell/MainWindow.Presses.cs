using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.Threading;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>
/// Debounces clicks and keys: passes over the second half of a double press, a held key, and whatever is pressed before it could be
/// seen. Some hands press everything twice, and a card may come up by itself under a press. Times are the game's own, which hardly
/// goes on while the machine is held up.
/// </summary>
public sealed partial class MainWindow
{
    /// <summary>Seconds for which something must have been seen before it can be pressed on purpose.</summary>
    private const double LeastSeen = 0.25;

    /// <summary>The same for a page that one has asked for: it is known before it is there, and a practised hand is on its way already. Cards are to be read.</summary>
    private const double LeastSeenIfAsked = 0.1;

    /// <summary>The same for a choice that comes up by itself: whoever was about to press something else has to see that it is there.</summary>
    private const double LeastSeenOfChoice = 0.6;

    /// <summary>Seconds within which a second press belongs to the first: as long as systems wait for a double click.</summary>
    private const double DoublePress = 0.5;

    /// <summary>Seconds for which something new has to be seen by a hand that rests where its last press was. Some press once more because nothing seems to happen.</summary>
    private const double SecondThought = 1.5;

    /// <summary>How far a hand trembles between two presses, and a finger slips within one.</summary>
    private const double SamePlace = 8, Slip = 16;

    /// <summary>The page or card in front, since when it is seen, whether a press has brought it, and whether it is a page then.</summary>
    private (Control? Part, double Since, bool IsAsked, bool IsAwaited) front;

    /// <summary>The last press that counted, until the hand moves on; one by a key has no place.</summary>
    private (double Time, Point? Place, object? Target, string? Words, Type? About)? pressed;

    /// <summary>How far a list rolls from one moment to the next while it is seen to roll, and how long such a moment is.</summary>
    private const double Roll = 1, Moment = 0.05;

    /// <summary>When a list that a finger has pushed rolled on last, and how far.</summary>
    private (double Time, double Way) rolled;

    /// <summary>A finger is let go elsewhere than it was put. Where nothing is left to scroll it would press what it began on.</summary>
    internal static bool IsSwipe { get; private set; }

    /// <summary>When the press counted that may still bring something. What comes after that comes by itself.</summary>
    private double asked = double.NegativeInfinity;

    /// <summary>When Enter or Space went down, as long as it is held.</summary>
    private double? keyDown;

    /// <summary>Whether the latest press was a key's.</summary>
    private bool isByKeys;

    /// <summary>Notes since when the page or card in front is seen.</summary>
    private void NoteFront()
    {
        if (Top() is not { } top || top == front.Part)
            return;
        var isLeftByKeys = front.Part is DialogCard && isByKeys;
        Dispatcher.UIThread.Post(() =>
        {
            if (isLeftByKeys && GiveBack(top))
                chosen = null;
            else if (top is DialogCard)
                TakeWords(top);
        }, DispatcherPriority.Loaded);
        var isAsked = FrameClock.RealNow - asked < DoublePress;
        front = (top, double.PositiveInfinity, isAsked, isAsked && top is (Page or Layers));
        asked = double.NegativeInfinity;
        // One frame draws it, and the next one begins when that is done.
        RequestAnimationFrame(_ => RequestAnimationFrame(_ =>
        {
            if (front.Part == top)
                front.Since = FrameClock.RealNow;
        }));
    }

    private void DebouncePointer(object? sender, PointerPressedEventArgs e)
    {
        isByKeys = false;
        NoteMove(sender, e);
        // A finger that stops a rolling list presses nothing in it.
        var isRolling = rolled.Way > Roll && FrameClock.RealNow - rolled.Time < Moment;
        e.Handled = e.Pointer.Type != PointerType.Mouse && isRolling || IsTooSoon(FrameClock.RealNow, e.GetPosition(this),
            (e.Source as Visual)?.GetSelfAndVisualAncestors().OfType<Control>().FirstOrDefault(part => part.Focusable || part is SwitchRow));
    }

    /// <summary>Who presses elsewhere means it.</summary>
    private void NoteMove(object? sender, PointerEventArgs e)
    {
        if (pressed is { Place: { } place } && Point.Distance(e.GetPosition(this), place) > (e.Pointer.Type == PointerType.Mouse ? SamePlace : Slip))
            pressed = null;
    }

    /// <summary>A finger that has scrolled sends no release: marked any earlier, the swipe would never end, and keys would press nothing.</summary>
    private void NoteRelease(object? sender, PointerReleasedEventArgs e)
    {
        var isFinger = e.Pointer.Type != PointerType.Mouse;
        (isPressing, IsSwipe) = (isFinger, isFinger && pressed is null);
    }

    private void NoteKey(object? sender, KeyEventArgs e)
    {
        isByKeys = true;
        if (e.Key is Key.Enter or Key.Space)
            keyDown ??= FrameClock.RealNow;
        else
            pressed = null;
        if (e.Key == Key.Escape)
            asked = FrameClock.RealNow;
    }

    /// <summary>What a key presses is known only now, and whether a finger presses at all; the pointer was asked before.</summary>
    private void Debounce(object? sender, RoutedEventArgs e)
    {
        if (IsSwipe || keyDown is { } time && IsTooSoon(time, null, e.Source))
            e.Handled = true;
        else
            Sounds(e);
    }

    /// <summary>Whether a press is to be passed over; one that isn't is the last that counted.</summary>
    private bool IsTooSoon(double time, Point? place, object? target)
    {
        // Whoever passes a tour's evenings by Enter still reads what comes up between them.
        if (place is null && front.Part is DialogCard && Item.IsSkipping)
            return true;
        // A message has nothing to choose: Enter closes several in a row.
        var choices = IsCard(front.Part) ? Buttons(front.Part).Length : 0;
        var isMessage = place is null && choices == 1 && front.Part is DialogCard;
        var leadsBack = target is Button { Name: "Back" } && pressed?.Target is Button { Name: "Back" };
        var pause = target == pressed?.Target && CanRepeat(target) ? 0 : place is null || leadsBack ? LeastSeen : DoublePress;
        var isAimed = front.IsAwaited && (pressed is null || leadsBack);
        var least = isMessage ? 0 : isAimed ? LeastSeenIfAsked : choices > 1 && !front.IsAsked ? LeastSeenOfChoice : LeastSeen;
        if (time - front.Since < least || time - pressed?.Time < pause)
            return true;
        // Messages are closed in a row, but what an answer has led to is to be read.
        if (place is not null && !leadsBack && pressed is { Place: not null } last && (choices != 1 || front.Since <= last.Time) && IsNew(target, last)
            && time - Math.Max(last.Time, front.Since) < SecondThought)
        {
            return true;
        }
        pressed = (time, place, target, WordsOn(target), About(target));
        asked = time;
        return false;
    }

    /// <summary>
    /// Whether something else lies there than at the last press: on another page, on a card, of another kind, or what binds the player. "Continue" may
    /// follow on "Continue", and song on song where a chosen one leaves its list. What a row has opened may begin with the same name.
    /// </summary>
    private bool IsNew(object? target, (double Time, Point? Place, object? Target, string? Words, Type? About) last) =>
        (front.Since > last.Time || IsCard(front.Part) || About(target) != last.About || target is Button button && (button.Classes.Contains("main") && !CanRepeat(button) || Binds(button)))
        && (WordsOn(target) is { } words ? words != last.Words || target is Row && About(target) != last.About : target != last.Target);

    /// <summary>A question, a message or a story.</summary>
    private static bool IsCard(Control? part) => part is DialogCard || part?.DataContext is EventCardDialogViewModel;

    private static Type? About(object? target) => (target as StyledElement)?.DataContext?.GetType();

    private static string? WordsOn(object? target) => target switch
    {
        Row row => row.Title,
        Button button => button.Content as string ?? AutomationProperties.GetName(button),
        _ => null,
    };

    /// <summary>Text fields, sliders and what a view allows it with <see cref="Extra.CanRepeatProperty"/>. All else leads on or changes over.</summary>
    private static bool CanRepeat(object? target) => target switch
    {
        RepeatButton => true,
        Button button => Extra.GetCanRepeat(button),
        ComboBox or SwitchRow => false,
        _ => true,
    };
}
