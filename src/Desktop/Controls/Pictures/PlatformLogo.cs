/*
 * Turns a platform into a square picture: a changed Platform calls Renew, and GetSubject supplies
 * the key, the ground colour and the drawing function that Drawn hands to PictureFiles. Without a
 * platform there is no subject.
 */
using Avalonia;
using Avalonia.Media;
using KEL.Art;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>A streaming platform's logo on its colour.</summary>
public sealed class PlatformLogo : SquarePictureView
{
    public static readonly StyledProperty<MarketPlatform?> PlatformProperty = AvaloniaProperty.Register<PlatformLogo, MarketPlatform?>(nameof(Platform));

    public MarketPlatform? Platform { get => GetValue(PlatformProperty); set => SetValue(PlatformProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == PlatformProperty)
            Renew();
    }

    protected override Subject? GetSubject()
    {
        if (Platform is not { } platform)
            return null;
        // Color.Parse throws on text that is no colour. The calmed colour is both ground and logo
        // background.
        var colour = new SKColor(Calm.Of(Color.Parse(platform.Color)).ToUInt32());
        return Drawn($"Platform {platform.Name}", colour, () => Pictures.Logo(platform.Name, colour));
    }
}
