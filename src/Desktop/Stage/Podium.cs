using Avalonia;
using Avalonia.Animation;
using Avalonia.Animation.Easings;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Immutable;
using Avalonia.Styling;
using KEL.Art;

namespace KEL.Desktop;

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

    /// <summary>Who stands behind is seen above the heads in front.</summary>
    private const double BackRow = 1.14;

    private readonly StillFigure artist = new(stage, PlaceLight.Evening) { IsHitTestVisible = false };
    private readonly List<StillFigure> mates = [];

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

    /// <summary>The career's band stands there with the artist.</summary>
    public bool HasBand { get; set; }

    protected double Progress => GetValue(ProgressProperty);

    /// <summary>Comes up once, as soon as it is seen.</summary>
    protected async void Rise(bool again = false)
    {
        if (hasRisen && !again || GameManager.ShouldUseStaticCharacterPortraitInMenus)
            return;
        hasRisen = true;
        await rise.RunAsync(this);
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs change)
    {
        base.OnAttachedToVisualTree(change);
        Classes.Set("band", HasBand && Bandmate.All.Count > 0);
    }

    protected override Size ArrangeOverride(Size size)
    {
        ClipToBounds = Part < 1;
        if (Classes.Contains("band"))
        {
            Gather(size);
            return size;
        }
        var height = size.Height / Part;
        Place(new Point(size.Width / 2, height), height, Pose);
        return size;
    }

    private void Gather(Size size)
    {
        var alone = new Stand("artist", 0, (float)size.Height, (float)(size.Height / BackRow), Pose);
        var band = new Ensemble(stage with { InRows = true, Middle = 0, Figures = [alone] }, Company.Together,
            Pose, front: null, (float)size.Width / 2, taken: 0, isTight: false, isClose: false);
        foreach (var (at, stand) in band.Figures.Index())
        {
            if (band.Find(stand.Who) is not { } person)
            {
                Place(Feet(stand), stand.Height, stand.Pose);
                continue;
            }
            if (mates.Count == at)
            {
                mates.Add(new(stage, PlaceLight.Evening) { IsHitTestVisible = false });
                LogicalChildren.Add(mates[at]);
                VisualChildren.Insert(at, mates[at]);
            }
            Put(mates[at], person, Feet(stand), stand.Height, stand);
        }

        Point Feet(Stand stand) => new(size.Width / 2 + stand.X, stand.Feet);
    }

    /// <param name="feet">Where a standing figure's feet are, or a sitting one's would be on the floor.</param>
    protected void Place(Point feet, double height, string pose)
    {
        if (Child is null)
            Child = artist;
        Put(artist, Person is null ? Desktop.Person.Artist ?? new Person(0) : Desktop.Person.Of(Person, null),
            feet, height, new Stand("artist", 0, 0, 0, pose));
    }

    private static void Put(StillFigure figure, Person person, Point feet, double height, Stand stand)
    {
        (figure.Person, figure.Stand) = (person, stand with { X = 187.5f, Feet = 650, Height = 440 });
        var width = height * StillFigure.Aspect;
        figure.Arrange(new Rect(feet.X - width / 2, feet.Y - height, width, height));
    }

    protected IBrush Face(double strength = 1) => new ImmutableLinearGradientBrush(
        [new(0, Look.Mix(Hue, Colors.White, 0.82 * strength)), new(0.55, Look.Mix(Hue, Colors.White, 0.38 * strength)), new(1, Hue)],
        startPoint: new RelativePoint(0, 0, RelativeUnit.Relative), endPoint: new RelativePoint(0, 1, RelativeUnit.Relative));
}
