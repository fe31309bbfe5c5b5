using Avalonia.Controls;
using Avalonia.Media;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>A drawing that moves for a while and then stands still. Without motion it is shown at its best moment.</summary>
public abstract class Moving : Control
{
    private double begun = double.NegativeInfinity;

    protected Moving() => (IsHitTestVisible, ClipToBounds) = (false, true);

    /// <summary>In seconds.</summary>
    protected abstract double Lasts { get; }

    /// <summary>What is shown where nothing moves.</summary>
    protected virtual double Best => Lasts;

    protected void Begin()
    {
        begun = FrameClock.Real;
        InvalidateVisual();
    }

    protected abstract void Draw(DrawingContext context, double seconds);

    public sealed override void Render(DrawingContext context)
    {
        var seconds = GameManager.ShouldUseStaticCharacterPortraitInMenus ? Best : Math.Min(FrameClock.Real - begun, Lasts);
        Draw(context, seconds);
        if (seconds < Lasts && IsEffectivelyVisible && !GameManager.ShouldUseStaticCharacterPortraitInMenus)
            Loop.Post(InvalidateVisual);  // between two frames of the game nothing has moved
    }

    /// <summary>From 0 at one moment to 1 at a later one, slowing down.</summary>
    protected static double Ease(double seconds, double from, double to)
    {
        var left = 1 - Math.Clamp((seconds - from) / (to - from), 0, 1);
        return 1 - left * left * left;
    }
}
