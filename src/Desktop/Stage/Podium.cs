namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Immutable;
using KEL.Art;

/// <summary>The career's artist, cheering; what derives from it puts something solid below.</summary>
public class Podium : Decorator
{
    public static readonly StyledProperty<Color> HueProperty = AvaloniaProperty.Register<Podium, Color>(nameof(Hue), Color.Parse("#F7A765"));

    private static readonly Moment stage = Moment.Of("award-stage");

    private readonly StillFigure artist = new(stage, PlaceLight.Evening) { IsHitTestVisible = false };

    static Podium()
    {
        AffectsRender<Podium>(HueProperty);
        AffectsArrange<Podium>(HueProperty);
    }

    /// <summary>Of the lit faces; the sides are darker.</summary>
    public Color Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }

    protected override Size ArrangeOverride(Size size)
    {
        Place(new Point(size.Width / 2, size.Height), size.Height, "cheering");
        return size;
    }

    /// <param name="feet">Where a standing figure's feet are, or a sitting one's would be on the floor.</param>
    protected void Place(Point feet, double height, string pose)
    {
        if (Child is null)
            Child = artist;
        artist.Person = Person.Artist ?? new Person(0);
        artist.Stand = new Stand("artist", 187.5f, 650, 440, pose);
        var width = height * StillFigure.Aspect;
        artist.Arrange(new Rect(feet.X - width / 2, feet.Y - height, width, height));
    }

    protected static Color Mix(Color from, Color to, double part) => Color.FromRgb(
        (byte)(from.R + (to.R - from.R) * part), (byte)(from.G + (to.G - from.G) * part), (byte)(from.B + (to.B - from.B) * part));

    protected IBrush Face(double strength = 1) => new ImmutableLinearGradientBrush(
        [new(0, Mix(Hue, Colors.White, 0.82 * strength)), new(0.55, Mix(Hue, Colors.White, 0.38 * strength)), new(1, Hue)],
        startPoint: new RelativePoint(0, 0, RelativeUnit.Relative), endPoint: new RelativePoint(0, 1, RelativeUnit.Relative));

}
