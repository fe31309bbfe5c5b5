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

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property.OwnerType == typeof(PlaceView))
            Renew();
    }

    /// <summary>Always the whole picture, in steps: a window whose edge is dragged needs no new one between two of them.</summary>
    protected override PixelSize Fit(PixelSize view)
    {
        var scale = Math.Max(view.Width / KEL.Art.Place.Width, view.Height / KEL.Art.Place.Height);
        var step = Math.Clamp(Math.Ceiling(scale * 2) / 2, 0.5, 2);
        return new((int)(KEL.Art.Place.Width * step), (int)(KEL.Art.Place.Height * step));
    }

    protected override double Rise => Lift / KEL.Art.Place.Height;

    protected override Subject? GetSubject()
    {
        if (string.IsNullOrEmpty(Place))
            return null;
        var place = Place;
        var light = Night switch { true => PlaceLight.Night, false => PlaceLight.Day, null => PlaceLight.Evening };
        return new($"{place}, {light}", new(0x0C, 0x0A, 0x13), size => KEL.Art.Place.Draw(place, light, size.Width, size.Height));
    }
}
