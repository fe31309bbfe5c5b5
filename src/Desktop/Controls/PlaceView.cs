namespace KEL.Desktop;

using Avalonia;
using KEL.Art;

/// <summary>The place behind home, event cards, shows and results. It fills its room, centred.</summary>
public sealed class PlaceView : PictureView
{
    public static readonly StyledProperty<string?> PlaceProperty = AvaloniaProperty.Register<PlaceView, string?>(nameof(Place));
    public static readonly StyledProperty<bool?> NightProperty = AvaloniaProperty.Register<PlaceView, bool?>(nameof(Night));
    public static readonly StyledProperty<double> LiftProperty = AvaloniaProperty.Register<PlaceView, double>(nameof(Lift));

    /// <summary>"home1", "tourbus", "studio" ...; an unknown place is the first home.</summary>
    public string? Place { get => GetValue(PlaceProperty); set => SetValue(PlaceProperty, value); }

    /// <summary>Night or day; without a value it is evening, as the places were drawn.</summary>
    public bool? Night { get => GetValue(NightProperty); set => SetValue(NightProperty, value); }

    /// <summary>How much higher the picture is drawn, on a screen 812 high: 180 under an event's card.</summary>
    public double Lift { get => GetValue(LiftProperty); set => SetValue(LiftProperty, value); }

    /// <summary>
    /// The room for a figure in a view of this size, its feet at the foot. Under a card it rises less than the place,
    /// or its head would leave the screen.
    /// </summary>
    public static Rect FigureIn(Size view, double lift = 0)
    {
        var scale = Math.Max(view.Width / KEL.Art.Place.Width, view.Height / KEL.Art.Place.Height);
        var foot = view.Height / 2 + (650 - lift * 118 / 180 - KEL.Art.Place.Height / 2) * scale;
        return new(view.Width / 2 - 110 * scale, foot - 440 * scale, 220 * scale, 440 * scale);
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property.OwnerType == typeof(PlaceView))
            Renew();
    }

    /// <summary>Twice a phone's height is as sharp as anybody can see.</summary>
    protected override PixelSize Fit(PixelSize view)
    {
        var scale = Math.Min(1, 1624.0 / view.Height);
        return new((int)Math.Ceiling(view.Width * scale), (int)Math.Ceiling(view.Height * scale));
    }

    protected override Subject? GetSubject()
    {
        if (string.IsNullOrEmpty(Place))
            return null;
        var (place, lift) = (Place, (float)Lift);
        var light = Night switch { true => PlaceLight.Night, false => PlaceLight.Day, null => PlaceLight.Evening };
        return new($"{place}, {light}, {lift}", new(0x0C, 0x0A, 0x13), size => KEL.Art.Place.Draw(place, light, size.Width, size.Height, lift));
    }
}
