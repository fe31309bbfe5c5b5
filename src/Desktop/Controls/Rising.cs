using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>Comes into its place each time it is shown, at once or when something else has been looked at.</summary>
public sealed class Rising : Decorator
{
    /// <summary>In seconds.</summary>
    public static readonly StyledProperty<double> WaitProperty = AvaloniaProperty.Register<Rising, double>(nameof(Wait));

    private const double Lasts = 0.4;

    private double begun;

    /// <summary>How far below its place it begins; below 0 it sinks.</summary>
    public double From { get; set; } = 60;

    public double Wait { get => GetValue(WaitProperty); set => SetValue(WaitProperty, value); }

    /// <summary>How much larger it begins.</summary>
    public double Size { get; set; } = 1;

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == IsVisibleProperty && IsVisible)
            Begin();
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        Begin();
    }

    private void Begin()
    {
        begun = FrameClock.Real;
        Move();
    }

    private void Move()
    {
        var window = TopLevel.GetTopLevel(this);
        var left = window is null || GameManager.ShouldUseStaticCharacterPortraitInMenus ? 0
            : Math.Pow(1 - Math.Clamp((FrameClock.Real - begun - Wait) / Lasts, 0, 1), 3);
        var scale = 1 + (Size - 1) * left;
        (Opacity, RenderTransform) = (1 - left, new MatrixTransform(Matrix.CreateScale(scale, scale) * Matrix.CreateTranslation(0, From * left)));
        if (left > 0)
            Loop.Post(Move);
    }
}
