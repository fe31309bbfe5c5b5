namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.VisualTree;
using KEL.Engine;

/// <summary>Some hands press everything twice, or hold a key too long. They mean what they saw, not what has come since.</summary>
public sealed partial class MainWindow
{
    /// <summary>In seconds, a little longer than systems wait for the second half of a double press: nobody has read sooner what the first has opened.</summary>
    private const double Glance = 0.6;

    /// <summary>How far a hand trembles between two presses.</summary>
    private const double Tremor = 8;

    /// <summary>The last press that counted; one by a key has no place.</summary>
    private (double Time, Point? Place, object? Target)? pressed;

    /// <summary>When Enter or Space went down, as long as it is held.</summary>
    private double? struck;

    private void Steady(object? sender, PointerPressedEventArgs e)
    {
        Follow(sender, e);
        e.Handled = IsHasty(FrameClock.Real, e.GetPosition(this), (e.Source as Visual)?.GetSelfAndVisualAncestors().OfType<Control>().FirstOrDefault(part => part.Focusable));
    }

    /// <summary>Whoever moves on has looked.</summary>
    private void Follow(object? sender, PointerEventArgs e)
    {
        if (pressed is { Place: { } place } && Point.Distance(e.GetPosition(this), place) > Tremor)
            pressed = null;
    }

    private void Strike(object? sender, KeyEventArgs e)
    {
        if (e.Key is Key.Enter or Key.Space)
            struck ??= FrameClock.Real;
        else
            pressed = null;
    }

    /// <summary>What a key presses is known only now; the pointer was asked before.</summary>
    private void Hear(object? sender, RoutedEventArgs e)
    {
        if (struck is { } time && IsHasty(time, null, e.Source))
            e.Handled = true;
        else
            Sounds(e);
    }

    /// <summary>The same thing may be pressed as fast as anybody can, unless it leads on. Pages that one goes back through were seen before.</summary>
    private bool IsHasty(double time, Point? place, object? target)
    {
        var isSame = target == pressed?.Target && (target as Button)?.Classes.Contains("main") != true;
        var leadsBack = target is Button { Name: "Back" } && pressed?.Target is Button { Name: "Back" };
        if (!isSame && time - pressed?.Time < (leadsBack ? Glance / 2 : Glance))
            return true;
        pressed = (time, place, target);
        return false;
    }
}
