namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.VisualTree;
using KEL.Engine;

/// <summary>
/// A press is for what the player saw, not for what has come since: some hands press everything twice, or hold a key too long, and
/// a card may come up by itself under a press. Times are the game's own, which hardly goes on while the machine is held up.
/// </summary>
public sealed partial class MainWindow
{
    /// <summary>In seconds. Nobody presses on purpose what they have seen for less.</summary>
    private const double Glance = 0.25;

    /// <summary>In seconds. A page that one has asked for is known before it is there: a practised hand is on its way already. Cards are to be read.</summary>
    private const double Blink = 0.1;

    /// <summary>In seconds: as long as systems wait for the second half of a double press.</summary>
    private const double Twice = 0.5;

    /// <summary>How far a hand trembles between two presses.</summary>
    private const double Tremor = 8;

    private static readonly string[] signsForMany =
        ["plus", "minus", "chevron-left", "chevron-right", "chevron-up", "chevron-down", "rotate-left", "rotate-right", "backward", "forward", "forward-step", "shuffle", "dice", "child-reaching"];

    /// <summary>The page or card in front, since when it is seen, and whether it is a page that a press has brought.</summary>
    private (Control? Part, double Since, bool IsAwaited) front;

    /// <summary>The last press that counted, until the hand moves on; one by a key has no place.</summary>
    private (double Time, Point? Place, object? Target)? pressed;

    /// <summary>When the press counted that may still bring something. What comes after that comes by itself.</summary>
    private double asked = double.NegativeInfinity;

    /// <summary>When Enter or Space went down, as long as it is held.</summary>
    private double? struck;

    private void Notice()
    {
        if (Top() is not { } top || top == front.Part)
            return;
        front = (top, double.PositiveInfinity, top is Page or Layers && FrameClock.RealNow - asked < Twice);
        asked = double.NegativeInfinity;
        // One frame draws it, and the next one begins when that is done.
        RequestAnimationFrame(_ => RequestAnimationFrame(_ =>
        {
            if (front.Part == top)
                front.Since = FrameClock.RealNow;
        }));
    }

    private void Steady(object? sender, PointerPressedEventArgs e)
    {
        Follow(sender, e);
        e.Handled = IsHasty(FrameClock.RealNow, e.GetPosition(this), (e.Source as Visual)?.GetSelfAndVisualAncestors().OfType<Control>().FirstOrDefault(part => part.Focusable || part is SwitchRow));
    }

    private void Follow(object? sender, PointerEventArgs e)
    {
        if (pressed is { Place: { } place } && Point.Distance(e.GetPosition(this), place) > Tremor)
            pressed = null;
    }

    private void Strike(object? sender, KeyEventArgs e)
    {
        if (e.Key is Key.Enter or Key.Space)
            struck ??= FrameClock.RealNow;
        else
            pressed = null;
        if (e.Key == Key.Escape)
            asked = FrameClock.RealNow;
    }

    /// <summary>What a key presses is known only now; the pointer was asked before.</summary>
    private void Hear(object? sender, RoutedEventArgs e)
    {
        if (struck is { } time && IsHasty(time, null, e.Source))
            e.Handled = true;
        else
            Sounds(e);
    }

    private bool IsHasty(double time, Point? place, object? target)
    {
        // A message has nothing to choose: Enter closes several in a row.
        var isMessage = place is null && front.Part is DialogCard && Buttons(front.Part).Length == 1;
        var leadsBack = target is Button { Name: "Back" } && pressed?.Target is Button { Name: "Back" };
        var pause = target == pressed?.Target && IsForMany(target) ? 0 : place is null || leadsBack ? Glance : Twice;
        var isAimed = front.IsAwaited && (pressed is null || leadsBack);
        if (time - front.Since < (isMessage ? 0 : isAimed ? Blink : Glance) || time - pressed?.Time < pause)
            return true;
        pressed = (time, place, target);
        asked = time;
        return false;
    }

    /// <summary>What counts, turns or draws anew is pressed as fast as anybody can. All else leads on or changes over: a second press means the first.</summary>
    private static bool IsForMany(object? target) => target switch
    {
        ComboBox or ToggleButton or SwitchRow or Button { Name: "Back" } => false,
        Button button => (With.GetGlyph(button) is not { Length: > 0 } sign || signsForMany.Contains(sign)) && !button.GetVisualDescendants().Any(part => part is TextBlock { IsVisible: true } and not Desktop.Icon),
        _ => true,
    };
}
