/*
 * Shows a product kind as a square picture on a transparent ground. Kind must be one of
 * Product.Kinds; null or another text gives no subject.
 */
using Avalonia;
using KEL.Art;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>A product as all of its kind look.</summary>
public sealed class ProductView : SquarePictureView
{
    public static readonly StyledProperty<string?> KindProperty = AvaloniaProperty.Register<ProductView, string?>(nameof(Kind));

    /// <summary>"Shirt".</summary>
    public string? Kind { get => GetValue(KindProperty); set => SetValue(KindProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == KindProperty)
            Renew();
    }

    protected override Subject? GetSubject() =>
        Kind is { } kind && Product.Kinds.Contains(kind) ? new("product " + kind, SKColors.Transparent, size => Draw(kind, size.Width)) : null;

    private static SKBitmap Draw(string kind, int side)
    {
        // The full drawing is disposed on return, so Square has to hand back a bitmap of its own,
        // with the side asked for.
        using var drawn = Product.Draw(kind);
        return OwnPicture.Square(drawn, side);
    }
}
