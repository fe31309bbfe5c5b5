using Avalonia;
using KEL.Art;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>The cover of a collection: its own from the web, else the game's for its kind or mood.</summary>
public sealed class CollectionArtwork : SquarePictureView
{
    public static readonly StyledProperty<string> KeyProperty = AvaloniaProperty.Register<CollectionArtwork, string>(nameof(Key), "new");

    public string Key { get => GetValue(KeyProperty); set => SetValue(KeyProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == KeyProperty)
            Renew();
    }

    protected override Subject? GetSubject()
    {
        var key = Key;
        return Fetched() ?? Drawn("Collection " + key, SKColor.Parse(ZorezOruziCoverPalette.ForArtwork(key).Dark), () => Pictures.Collection(key));
    }
}
