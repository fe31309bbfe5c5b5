/*
 * Paints the bars, the playhead and, during a drag, a time label from the view model in Of, and
 * turns pointer and keys into seeks on it. A press takes the pointer into held, moves only
 * preview, and letting go commits; losing the capture clears held and cancels. The strip keeps no
 * position of its own: the view model raises PropertyChanged and Renew repaints. In return it is
 * told the strip's width through SetWidth, as the playhead and label come back as places in the
 * strip.
 */
using System.ComponentModel;
using System.Globalization;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Documents;
using Avalonia.Input;
using Avalonia.Media;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>A recording's waveform over its own reflection. Who drags it hears from there when they let go.</summary>
public sealed class WaveformStrip : Control
{
    public static readonly StyledProperty<ZorezOruziWaveformViewModel?> OfProperty =
        AvaloniaProperty.Register<WaveformStrip, ZorezOruziWaveformViewModel?>(nameof(Of));

    /// <summary>
    /// Step is in seconds. Tallest and Horizon belong to a drawing 104 high that Render scales to
    /// the real height: at 208 the scale is 2 and the horizon lies at 160.
    /// </summary>
    private const double Step = 5, Gap = 1.2, Tallest = 104, Horizon = 80, LabelSize = 11;

    /// <summary>The one finger, or the mouse, that drags.</summary>
    private IPointer? held;

    static WaveformStrip() => FocusableProperty.OverrideDefaultValue<WaveformStrip>(true);

    public ZorezOruziWaveformViewModel? Of { get => GetValue(OfProperty); set => SetValue(OfProperty, value); }

    public override void Render(DrawingContext context)
    {
        // Without a ground the pointer would fall through.
        context.FillRectangle(Brushes.Transparent, new Rect(Bounds.Size));
        if (Of is not { IsReady: true } wave)
            return;
        var (scale, width) = (Bounds.Height / Tallest, Bounds.Width / wave.Bars.Count);
        for (var at = 0; at < wave.Bars.Count; at++)
        {
            var bar = wave.Bars[at];
            var hue = Calm.Of(Color.Parse(bar.Color));
            // Half the gap lies on each side of a bar. With 200 bars on a width of 300 a slot is
            // 1.5 and only 0.3 would be left, so a bar is kept at least 1 wide.
            var (left, thick) = (at * width + Gap / 2, Math.Max(1, width - Gap));
            context.DrawRectangle(new SolidColorBrush(hue), null, new Rect(left, (Horizon - bar.UpperHeight) * scale, thick, bar.UpperHeight * scale), 1, 1);
            // Starts 1 below the horizon and is 1 shorter, which leaves a thin line between bar
            // and reflection without moving the lower end.
            context.FillRectangle(new SolidColorBrush(hue, 0.3), new Rect(left, Horizon * scale + 1, thick, Math.Max(0, bar.ReflectionHeight * scale - 1)));
        }
        context.FillRectangle(Look.Brush("Text"), new Rect(wave.PlayheadLeft, 0, 1.5, Bounds.Height));
        if (wave.IsScrubbing)
            DrawMoment(context, wave);
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == OfProperty)
        {
            // Without this the former view model would go on repainting the strip and keep it
            // alive.
            if (change.OldValue is ZorezOruziWaveformViewModel before)
                before.PropertyChanged -= Renew;
            Of?.PropertyChanged += Renew;
        }
        // Of and Bounds are read when the call runs, so it passes on the values of that moment.
        if (change.Property == OfProperty || change.Property == BoundsProperty)
            Loop.Call(() => Of?.SetWidth(Bounds.Width));
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        Of?.CancelScrub();
    }

    protected override void OnPointerPressed(PointerPressedEventArgs e)
    {
        base.OnPointerPressed(e);
        // A second finger is ignored while the first one holds the strip.
        if (held is not null || Of is not { CanSeek: true } || !e.GetCurrentPoint(this).Properties.IsLeftButtonPressed)
            return;
        held = e.Pointer;
        held.Capture(this);
        // Keeps a scrolling parent from taking the drag over as its own gesture.
        e.PreventGestureRecognition();
        e.Handled = true;
        // From here on the arrow keys, Home and End reach OnKeyDown.
        Focus();
        Of.PreviewSeekFraction(FractionOf(e));
    }

    protected override void OnPointerMoved(PointerEventArgs e)
    {
        base.OnPointerMoved(e);
        if (e.Pointer == held)
            Of?.PreviewSeekFraction(FractionOf(e));
    }

    protected override void OnPointerReleased(PointerReleasedEventArgs e)
    {
        base.OnPointerReleased(e);
        if (e.Pointer != held)
            return;
        // Must come before the capture is given up: Capture(null) leads to OnPointerCaptureLost,
        // which clears held and calls CancelScrub. A cancel therefore follows each commit too.
        Of?.CommitSeekFraction(FractionOf(e));
        e.Pointer.Capture(null);
        e.Handled = true;
    }

    protected override void OnPointerCaptureLost(PointerCaptureLostEventArgs e)
    {
        base.OnPointerCaptureLost(e);
        if (e.Pointer != held)
            return;
        held = null;
        Of?.CancelScrub();
    }

    protected override void OnKeyDown(KeyEventArgs e)
    {
        base.OnKeyDown(e);
        if (Of is not { CanSeek: true } wave)
            return;
        // Taken as handled first and given back in the last branch, so that other keys, such as
        // Tab, still do their work elsewhere.
        e.Handled = true;
        if (e.Key == Key.Left)
            wave.SeekBySeconds(-Step);
        else if (e.Key == Key.Right)
            wave.SeekBySeconds(Step);
        else if (e.Key == Key.Home)
            wave.CommitSeekFraction(0);
        else if (e.Key == Key.End)
            wave.CommitSeekFraction(1);
        else
            e.Handled = false;
    }

    private void DrawMoment(DrawingContext context, ZorezOruziWaveformViewModel wave)
    {
        var text = new FormattedText(wave.PositionText, CultureInfo.InvariantCulture, FlowDirection.LeftToRight,
            new Typeface(TextElement.GetFontFamily(this)), LabelSize, Look.Brush("Ink"));
        var place = new Rect(wave.ScrubLabelLeft, 0, 52, 20);
        context.DrawRectangle(Look.Brush("Text"), null, place, 10, 10);
        context.DrawText(text, place.Center - new Point(text.Width / 2, text.Height / 2));
    }

    /// <summary>
    /// A captured pointer can leave the strip, so the result can lie below 0 or above 1: 250 on a
    /// width of 200 gives 1.25. The 1 guards against dividing by a width of 0.
    /// </summary>
    private double FractionOf(PointerEventArgs e) => e.GetPosition(this).X / Math.Max(1, Bounds.Width);

    private void Renew(object? sender, PropertyChangedEventArgs change)
    {
        // Only these names repaint. If Render comes to read something that can change without one
        // of them, its name belongs here.
        if (change.PropertyName is nameof(ZorezOruziWaveformViewModel.PositionSeconds) or nameof(ZorezOruziWaveformViewModel.IsReady) or nameof(ZorezOruziWaveformViewModel.PlayheadLeft) or nameof(ZorezOruziWaveformViewModel.IsScrubbing))
            InvalidateVisual();
    }
}
