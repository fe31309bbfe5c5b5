/*
 * Layers a podium with the artist under a sheet of dark stripes and paints a vertical gradient
 * behind both. Pose and Step are the only inputs: when either changes, OnPropertyChanged works out
 * the artist's pose and the gradient afresh from both. Until one of them changes, no gradient is
 * set here.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Immutable;
using KEL.Art;

namespace KEL.Desktop;

/// <summary>A screen above the stage: the artist's face, as they stand there now.</summary>
public sealed class BigScreen : Panel
{
    /// <summary>The artist's pose; without one, that of the show's moment.</summary>
    public static readonly StyledProperty<string?> PoseProperty = AvaloniaProperty.Register<BigScreen, string?>(nameof(Pose));
    public static readonly StyledProperty<string?> StepProperty = AvaloniaProperty.Register<BigScreen, string?>(nameof(Step));

    private readonly Podium artist = new() { Part = 0.4 };

    public BigScreen()
    {
        // Children are drawn in the order they are added, so the stripes must come second to lie
        // over the artist.
        Children.Add(artist);
        Children.Add(new Lines());
    }

    public string? Pose { get => GetValue(PoseProperty); set => SetValue(PoseProperty, value); }
    public string? Step { get => GetValue(StepProperty); set => SetValue(StepProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != PoseProperty && change.Property != StepProperty)
            return;
        // Null and empty both count as no pose. The fallback needs a figure called "artist" in the
        // halftime moment for this step, since First throws when it finds none.
        artist.Pose = string.IsNullOrEmpty(Pose) ? Moment.Of("halftime", Step).Figures.First(figure => figure.Who == "artist").Pose : Pose;
        // Only what stands before the first dot picks the colours, so "blaze.x" looks like
        // "blaze". A null or unlisted step takes the last pair.
        var (above, below) = Step?.Split('.')[0] switch
        {
            "warm" => ("#7A3F9E", "#D9794E"),
            "blaze" => ("#F2683A", "#FFB45A"),
            "cold" => ("#27303F", "#4A5668"),
            "end" or "quietEnd" => ("#1E6FC4", "#58C4F2"),
            _ => ("#2E2A8F", "#5A56D6")
        };
        Background = new ImmutableLinearGradientBrush([new(0, Color.Parse(above)), new(1, Color.Parse(below))],
            startPoint: new RelativePoint(0, 0, RelativeUnit.Relative), endPoint: new RelativePoint(0, 1, RelativeUnit.Relative));
    }

    /// <summary>The lines of a screen, by which one sees that it is a picture.</summary>
    private sealed class Lines : Control
    {
        private static readonly IImmutableBrush dark = new ImmutableSolidColorBrush(Colors.Black, 0.12);

        public override void Render(DrawingContext context)
        {
            // Each stripe is 2 high and the next starts 5 further down, which leaves 3 clear
            // between them.
            for (var y = 0.0; y < Bounds.Height; y += 5)
                context.FillRectangle(dark, new Rect(0, y, Bounds.Width, 2));
        }
    }
}
