/*
 * Ties the vertical offset to Kept in both directions. While isWaiting is set, Kept is the truth
 * and waits for enough content; afterwards scrolling writes the offset back into Kept.
 */
namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Data;

/// <summary>Stands where the player left it, also when its screen was away meanwhile.</summary>
public class KeptScroll : ScrollViewer
{
    public static readonly StyledProperty<double> KeptProperty = AvaloniaProperty.Register<KeptScroll, double>(nameof(Kept), defaultBindingMode: BindingMode.TwoWay);

    private bool isWaiting = true;

    protected override Type StyleKeyOverride => typeof(ScrollViewer);

    public double Kept { get => GetValue(KeptProperty); set => SetValue(KeptProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == KeptProperty && Kept != Offset.Y)
            isWaiting = true;
        // Writing Kept calls this method again, but by then both are equal, so no new wait begins.
        if (change.Property == OffsetProperty && !isWaiting && IsEffectivelyVisible)
            Kept = Offset.Y;
        if (change.Property != KeptProperty && change.Property != ExtentProperty && change.Property != ViewportProperty)
            return;
        // What is scrolled to may not be laid out yet.
        if (!isWaiting || Viewport.Height == 0 || Extent.Height < Kept + Viewport.Height)
            return;
        // Set while still waiting, so that this change is not written back. A Kept of 500 with a
        // viewport of 600 needs an extent of 1100.
        Offset = new Vector(0, Kept);
        isWaiting = false;
    }
}
