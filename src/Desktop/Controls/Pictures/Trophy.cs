/*
 * Shows the trophy of one award show: a changed Show calls Renew, and GetSubject describes the
 * picture for the base class to keep and scale.
 */
using Avalonia;
using KEL.Art;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>What an award show gives away.</summary>
public sealed class Trophy : SquarePictureView
{
    public static readonly StyledProperty<string?> ShowProperty = AvaloniaProperty.Register<Trophy, string?>(nameof(Show));

    public string? Show { get => GetValue(ShowProperty); set => SetValue(ShowProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == ShowProperty)
            Renew();
    }

    /// <summary>
    /// The show is part of the key, so each has its own picture; null or empty gives none.
    /// </summary>
    protected override Subject? GetSubject() =>
        Show is { Length: > 0 } show ? Drawn("Trophy " + show, new SKColor(0x22, 0x1E, 0x2E), () => Pictures.Trophy(show)) : null;
}
