using Avalonia;
using Avalonia.Animation;
using Avalonia.Animation.Easings;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Styling;

namespace KEL.Desktop;

/// <summary>Each new content glides into its place.</summary>
public class Entering : ContentControl
{
    /// <summary>How far below its place it begins; above 0 it rises, below it sinks.</summary>
    public static readonly StyledProperty<double> FromProperty = AvaloniaProperty.Register<Entering, double>(nameof(From), 20);

    /// <summary>Of several that come one after the other, from 0.</summary>
    public static readonly StyledProperty<int> TurnProperty = AvaloniaProperty.Register<Entering, int>(nameof(Turn));

    private object? shown;

    public double From { get => GetValue(FromProperty); set => SetValue(FromProperty, value); }
    public int Turn { get => GetValue(TurnProperty); set => SetValue(TurnProperty, value); }

    protected override Type StyleKeyOverride => typeof(ContentControl);

    /// <summary>What is hidden isn't arranged, so it comes when it is seen.</summary>
    protected override Size ArrangeOverride(Size size)
    {
        if (Content != shown && !GameManager.ShouldUseStaticCharacterPortraitInMenus)
        {
            _ = new Animation
            {
                Duration = TimeSpan.FromMilliseconds(400), Delay = TimeSpan.FromMilliseconds(150 * Turn),
                FillMode = FillMode.Backward, Easing = new CubicEaseOut(), Children =
                {
                    new KeyFrame { Cue = new Cue(0), Setters = { new Setter(TranslateTransform.YProperty, From), new Setter(OpacityProperty, 0.0) } }
                },
            }.RunAsync(this);
        }

        shown = Content;
        return base.ArrangeOverride(size);
    }
}
