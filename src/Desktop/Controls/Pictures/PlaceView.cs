using Avalonia;
using Avalonia.Media;
using KEL.Art;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>The picture of a place, or a layer of a set. It fills its room, centred.</summary>
public sealed class PlaceView : PictureView
{
    public static readonly StyledProperty<string?> PlaceProperty = AvaloniaProperty.Register<PlaceView, string?>(nameof(Place));
    public static readonly StyledProperty<bool?> NightProperty = AvaloniaProperty.Register<PlaceView, bool?>(nameof(Night));
    public static readonly StyledProperty<double> LiftProperty = AvaloniaProperty.Register<PlaceView, double>(nameof(Lift));

    public static readonly StyledProperty<double> NearProperty = AvaloniaProperty.Register<PlaceView, double>(nameof(Near), 1);

    /// <summary>"home1", "tourbus", "studio" ...; an unknown place is the first home.</summary>
    public string? Place { get => GetValue(PlaceProperty); set => SetValue(PlaceProperty, value); }

    /// <summary>Night or day; without a value it is evening, as the places were drawn.</summary>
    public bool? Night { get => GetValue(NightProperty); set => SetValue(NightProperty, value); }

    /// <summary>How much higher the picture is drawn, on a screen 812 high: 180 under an event's card.</summary>
    public double Lift { get => GetValue(LiftProperty); set => SetValue(LiftProperty, value); }

    /// <summary>Small pictures show the middle of a place, so many times nearer.</summary>
    public double Near { get => GetValue(NearProperty); set => SetValue(NearProperty, value); }

    internal PlaceLight? Light { get; init; }
    internal (string From, string To)? Paint { get; init; }

    internal static PlaceLight LightOf(bool? isNight) => isNight switch { true => PlaceLight.Night, false => PlaceLight.Day, null => PlaceLight.Evening };

    protected override double Rise => Lift / Art.Place.Height;
    protected override double Zoom => Near;

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property.OwnerType == typeof(PlaceView))
            Renew();
    }

    /// <summary>Always the whole picture, in steps: a window whose edge is dragged needs no new one between two of them.</summary>
    protected override PixelSize Fit(PixelSize view)
    {
        var scale = Math.Max(view.Width / Art.Place.Width, view.Height / Art.Place.Height);
        var step = Math.Clamp(Math.Ceiling(scale * 2 - 0.01) / 2, 0.5, 2);
        return new((int)(Art.Place.Width * step), (int)(Art.Place.Height * step));
    }

    /// <summary>A thing in a scene doesn't vanish while the one that takes its place is drawn. A row that is used again has nothing to keep.</summary>
    protected override bool Lingers => Stage.GetArea(this) is not null;

    protected override Subject? GetSubject()
    {
        if (string.IsNullOrEmpty(Place))
            return null;
        var (place, light) = (Place, Light ?? LightOf(Night));
        return new($"{place}, {light}, {Paint}", Light is null && !Art.Place.IsLayer(place) ? new(0x0C, 0x0A, 0x13) : SKColors.Transparent,
            size => Art.Place.Draw(place, light, size.Width, size.Height, Paint));
    }
}
