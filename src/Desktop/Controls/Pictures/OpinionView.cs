/*
 * Supplies the picture for the title in Opinion: a change of it calls Renew, after which the base
 * class asks GetSubject what to show.
 */
using Avalonia;
using KEL.Art;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>The picture of an opinion that the public holds.</summary>
public sealed class OpinionView : SquarePictureView
{
    public static readonly StyledProperty<string?> OpinionProperty = AvaloniaProperty.Register<OpinionView, string?>(nameof(Opinion));

    /// <summary>The opinion's title.</summary>
    public string? Opinion { get => GetValue(OpinionProperty); set => SetValue(OpinionProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == OpinionProperty)
            Renew();
    }

    /// <summary>
    /// A title that is null or not in Pictures.Opinions gives no subject. Case is ignored in that
    /// check, but the title goes on into the key and the drawing as it was written.
    /// </summary>
    protected override Subject? GetSubject() => Opinion is { } title && Pictures.Opinions.Contains(title, StringComparer.OrdinalIgnoreCase)
        ? Drawn("Opinion " + title, new SKColor(0x22, 0x1E, 0x2E), () => Pictures.Opinion(title)) : null;
}
