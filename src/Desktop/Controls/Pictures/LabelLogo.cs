/*
 * Supplies the logo of the record label named in Label: a change of it calls Renew, after which
 * the base class asks GetSubject what to show.
 */
using Avalonia;
using KEL.Art;

namespace KEL.Desktop;

/// <summary>A record label's logo, drawn from its name and genre.</summary>
public sealed class LabelLogo : SquarePictureView
{
    public static readonly StyledProperty<string?> LabelProperty = AvaloniaProperty.Register<LabelLogo, string?>(nameof(Label));

    /// <summary>What the label is called.</summary>
    public string? Label { get => GetValue(LabelProperty); set => SetValue(LabelProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == LabelProperty)
            Renew();
    }

    protected override Subject? GetSubject()
    {
        if (string.IsNullOrEmpty(Label))
            return null;
        // Taken into locals because the drawing runs later and must match the key. The genre is in
        // the key too, so a logo drawn while the data was closed isn't taken for the one with its
        // genre.
        var (label, genre) = (Label, GameManager.GameDataService is { IsOpen: true } ? LabelRows.GenreOf(Label) : "");
        return Drawn($"Logo {label}, {genre}", Pictures.GroundOf(label, genre), () => Pictures.Logo(label, genre));
    }
}
