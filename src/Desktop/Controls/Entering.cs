namespace KEL.Desktop;

using Avalonia;
using Avalonia.Animation;
using Avalonia.Animation.Easings;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Styling;

/// <summary>Each new content glides into its place.</summary>
public class Entering : ContentControl
{
    /// <summary>How far below its place it begins; above 0 it rises, below it sinks.</summary>
    public static readonly StyledProperty<double> FromProperty = AvaloniaProperty.Register<Entering, double>(nameof(From), 20);

    public double From { get => GetValue(FromProperty); set => SetValue(FromProperty, value); }

    protected override Type StyleKeyOverride => typeof(ContentControl);

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == ContentProperty && TopLevel.GetTopLevel(this) is not null)
            _ = new Animation
            {
                Duration = TimeSpan.FromMilliseconds(400), Easing = new CubicEaseOut(),
                Children = { new KeyFrame { Cue = new Cue(0), Setters = { new Setter(TranslateTransform.YProperty, From), new Setter(OpacityProperty, 0.0) } } },
            }.RunAsync(this);
    }
}
