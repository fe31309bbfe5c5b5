namespace KEL.Desktop;

using Avalonia;
using Avalonia.Animation;
using Avalonia.Animation.Easings;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Immutable;
using Avalonia.Styling;
using KEL.Art;

/// <summary>Somebody who stands there as large as there is room: the career's artist, unless another is named. What derives from it puts something solid below.</summary>
public class Podium : Decorator
{
    public static readonly StyledProperty<Color> HueProperty = AvaloniaProperty.Register<Podium, Color>(nameof(Hue), Color.Parse("#F7A765"));

    public static readonly StyledProperty<string?> PersonProperty = AvaloniaProperty.Register<Podium, string?>(nameof(Person));
    public static readonly StyledProperty<string> PoseProperty = AvaloniaProperty.Register<Podium, string>(nameof(Pose), "cheering");
    public static readonly StyledProperty<double> PartProperty = AvaloniaProperty.Register<Podium, double>(nameof(Part), 1);

    /// <summary>How far it has come up, 0 to 1.</summary>
    protected static readonly StyledProperty<double> ProgressProperty = AvaloniaProperty.Register<Podium, double>(nameof(Progress), 1);

    private static readonly Animation rise = new()
    {
        Duration = TimeSpan.FromMilliseconds(900), Easing = new CubicEaseOut(),
        Children = { new KeyFrame { Cue = new Cue(0), Setters = { new Setter(ProgressProperty, 0.0) } } },
    };

    private static readonly Moment stage = Moment.Of("award-stage");

    private readonly StillFigure artist = new(stage, PlaceLight.Evening) { IsHitTestVisible = false };

    private bool hasRisen;

    static Podium()
    {
        AffectsRender<Podium>(HueProperty, ProgressProperty);
        AffectsArrange<Podium>(HueProperty, PersonProperty, PoseProperty, PartProperty, ProgressProperty);
    }

    /// <summary>Of the lit faces; the sides are darker.</summary>
    public Color Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }

    /// <summary>A name; looks are drawn from it as on portraits.</summary>
    public string? Person { get => GetValue(PersonProperty); set => SetValue(PersonProperty, value); }
    public string Pose { get => GetValue(PoseProperty); set => SetValue(PoseProperty, value); }

    /// <summary>How much of the figure is seen, from the head down.</summary>
    public double Part { get => GetValue(PartProperty); set => SetValue(PartProperty, value); }

    protected double Progress => GetValue(ProgressProperty);

    /// <summary>Comes up once, as soon as it is seen.</summary>
    protected async void Rise(bool again = false)
    {
        if (hasRisen && !again || GameManager.ShouldUseStaticCharacterPortraitInMenus)
            return;
        hasRisen = true;
        await rise.RunAsync(this);
    }

    protected override Size ArrangeOverride(Size size)
    {
        ClipToBounds = Part < 1;
        var height = size.Height / Part;
        Place(new Point(size.Width / 2, height), height, Pose);
        return size;
    }

    /// <param name="feet">Where a standing figure's feet are, or a sitting one's would be on the floor.</param>
    protected void Place(Point feet, double height, string pose)
    {
        if (Child is null)
            Child = artist;
        artist.Person = Person is null ? Desktop.Person.Artist ?? new Person(0) : Desktop.Person.Of(Person, null);
        artist.Stand = new Stand("artist", 187.5f, 650, 440, pose);
        var width = height * StillFigure.Aspect;
        artist.Arrange(new Rect(feet.X - width / 2, feet.Y - height, width, height));
    }

    protected IBrush Face(double strength = 1) => new ImmutableLinearGradientBrush(
        [new(0, Look.Mix(Hue, Colors.White, 0.82 * strength)), new(0.55, Look.Mix(Hue, Colors.White, 0.38 * strength)), new(1, Hue)],
        startPoint: new RelativePoint(0, 0, RelativeUnit.Relative), endPoint: new RelativePoint(0, 1, RelativeUnit.Relative));
}
