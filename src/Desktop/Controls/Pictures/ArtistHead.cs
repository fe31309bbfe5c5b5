using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>Who an artist of the music platform is: banner, picture, names and words. Its content stands at the right.</summary>
public class ArtistHead : ContentControl
{
    public static readonly StyledProperty<object?> BannerProperty = AvaloniaProperty.Register<ArtistHead, object?>(nameof(Banner));
    public static readonly StyledProperty<object?> FaceProperty = AvaloniaProperty.Register<ArtistHead, object?>(nameof(Face));
    public static readonly StyledProperty<string?> TitleProperty = AvaloniaProperty.Register<ArtistHead, string?>(nameof(Title));
    public static readonly StyledProperty<string?> HandleProperty = AvaloniaProperty.Register<ArtistHead, string?>(nameof(Handle));
    public static readonly StyledProperty<string?> WordsProperty = AvaloniaProperty.Register<ArtistHead, string?>(nameof(Words));

    public object? Banner { get => GetValue(BannerProperty); set => SetValue(BannerProperty, value); }

    /// <summary>None for the picture that the game draws of them.</summary>
    public object? Face { get => GetValue(FaceProperty); set => SetValue(FaceProperty, value); }
    public string? Title { get => GetValue(TitleProperty); set => SetValue(TitleProperty, value); }
    public string? Handle { get => GetValue(HandleProperty); set => SetValue(HandleProperty, value); }
    public string? Words { get => GetValue(WordsProperty); set => SetValue(WordsProperty, value); }
}
