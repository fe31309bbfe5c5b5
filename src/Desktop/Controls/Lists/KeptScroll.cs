using Avalonia;
using Avalonia.Controls;
using Avalonia.Data;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>Stands where the player left it, also when its content or its whole screen was away meanwhile.</summary>
public class KeptScroll : ScrollViewer
{
    public static readonly StyledProperty<double> KeptProperty =
        AvaloniaProperty.Register<KeptScroll, double>(nameof(Kept), defaultBindingMode: BindingMode.TwoWay);

    protected override Type StyleKeyOverride => typeof(ScrollViewer);

    public double Kept { get => GetValue(KeptProperty); set => SetValue(KeptProperty, value); }

    private double Most => Extent.Height - Viewport.Height;

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == KeptProperty || change.Property == ExtentProperty || change.Property == ViewportProperty)
            Return();
        // At the end of too little content it was pushed there, not scrolled.
        else if (change.Property == OffsetProperty && IsEffectivelyVisible && (Offset.Y < Most || Kept < Most))
            Kept = Offset.Y;
    }

    private void Return()
    {
        if (Offset.Y == Kept || Viewport.Height <= 0 || Most < Kept)
            return;
        if (Kept > 0)
            this.FindAncestorOfType<Page>()?.Lead.Leave();
        Offset = new Vector(0, Kept);
    }
}
