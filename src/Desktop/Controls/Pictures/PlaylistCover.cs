/*
 * Describes a playlist cover by act, two colours and layout. A change to one of these calls Renew,
 * and GetSubject turns the current values into a key and a drawing function for Drawn. Without an
 * act there is no subject, whatever the colours are.
 */
using Avalonia;
using Avalonia.Media;
using KEL.Art;
using SkiaSharp;

namespace KEL.Desktop;

using Act = KEL.Art.Act;

/// <summary>A playlist's cover, made from its two colours, its layout and the act that leads it.</summary>
public sealed class PlaylistCover : SquarePictureView
{
    public static readonly StyledProperty<string?> ActProperty = AvaloniaProperty.Register<PlaylistCover, string?>(nameof(Act));
    public static readonly StyledProperty<string?> BackColorProperty = AvaloniaProperty.Register<PlaylistCover, string?>(nameof(BackColor));
    public static readonly StyledProperty<string?> ShapeColorProperty = AvaloniaProperty.Register<PlaylistCover, string?>(nameof(ShapeColor));
    public static readonly StyledProperty<int> LayoutProperty = AvaloniaProperty.Register<PlaylistCover, int>(nameof(Layout));

    public string? Act { get => GetValue(ActProperty); set => SetValue(ActProperty, value); }

    /// <summary>Without "#", as the lists have it.</summary>
    public string? BackColor { get => GetValue(BackColorProperty); set => SetValue(BackColorProperty, value); }
    public string? ShapeColor { get => GetValue(ShapeColorProperty); set => SetValue(ShapeColorProperty, value); }

    /// <summary>Which of three shapes stands behind the act.</summary>
    public int Layout { get => GetValue(LayoutProperty); set => SetValue(LayoutProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        // Compares the owner, so that a property added to this class is covered too; Address
        // belongs to the base class, which renews for it.
        if (change.Property.OwnerType == typeof(PlaylistCover))
            Renew();
    }

    protected override Subject? GetSubject()
    {
        if (string.IsNullOrEmpty(Act))
            return null;
        var (act, ground, shape, layout) = (ActOf(Act, null, 0, null), ColorOf(BackColor), ColorOf(ShapeColor), Layout);
        // Replaces the line-up by the lead alone, before the key is built, so that key and drawing
        // use the same act.
        act = act with { Line = new(Person.LeadOf(act.Name)) };
        return Drawn($"Playlist {act}, {ground}, {shape}, {layout}", ground, () => Pictures.Playlist(ground, shape, layout, act));
    }

    /// <summary>
    /// "FF0000" becomes "#FF0000", an opaque red; null leaves a bare "#", which fails to parse and
    /// gives white.
    /// </summary>
    private static SKColor ColorOf(string? text) => Color.TryParse("#" + text, out var colour) ? new SKColor(colour.ToUInt32()) : SKColors.White;
}
