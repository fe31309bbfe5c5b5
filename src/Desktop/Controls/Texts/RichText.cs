/*
 * Turns a text into styled runs. A change of the text, the sprite or the font size calls Fill,
 * which has the Markup class read the text with or without tags and makes one run of each piece.
 * Pictures get their character from Glyphs and are set in the icon font.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Documents;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>Text with tags, in both dialects that the game writes (see <see cref="Markup"/>).</summary>
public class RichText : TextBlock
{
    public static readonly StyledProperty<string?> MarkupProperty = AvaloniaProperty.Register<RichText, string?>(nameof(Markup));

    /// <summary>The glyph behind a bare &lt;sprite=0&gt;; a dot between two facts when none is given.</summary>
    public static readonly StyledProperty<string?> SpriteProperty = AvaloniaProperty.Register<RichText, string?>(nameof(Sprite));

    /// <summary>Off where players or the world wrote the text: only emoji are drawn anew there.</summary>
    public static readonly StyledProperty<bool> HasTagsProperty = AvaloniaProperty.Register<RichText, bool>(nameof(HasTags), true);

    public string? Markup { get => GetValue(MarkupProperty); set => SetValue(MarkupProperty, value); }
    public string? Sprite { get => GetValue(SpriteProperty); set => SetValue(SpriteProperty, value); }

    public bool HasTags { get => GetValue(HasTagsProperty); set => SetValue(HasTagsProperty, value); }

    protected override Type StyleKeyOverride => typeof(TextBlock);

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        // The font size counts because Fill works out fixed sizes from it. HasTags is not among
        // these, so it has to be set before Markup.
        if (change.Property == MarkupProperty || change.Property == SpriteProperty || change.Property == FontSizeProperty)
            Fill();
    }

    private void Fill()
    {
        var inlines = new InlineCollection();
        // With no tags to read and no candidate for a picture, the text needs no runs.
        if (!HasTags && !Emoji.IsIn(Markup))
        {
            (Inlines, Text) = (null, Markup);
            return;
        }
        foreach (var piece in HasTags ? Desktop.Markup.Read(Markup) : Desktop.Markup.ReadPlain(Markup))
        {
            var run = new Run(piece.Sprite is null ? piece.Text : SpriteOf(piece.Sprite));
            // The dot is the fallback of SpriteOf and no icon, so it stays in the text's own font.
            if (piece.Sprite is not null && run.Text != "•")
                run.FontFamily = Look.IconFont;
            // The order decides: a tint given in a sprite's tag beats the token's colour, and a
            // link takes the accent only if it has neither.
            if (piece.Color is { } color)
                run.Foreground = new SolidColorBrush(color);
            else if (piece.Token is not null)
                run.Foreground = Look.Brush(piece.Token);
            else if (piece.Link is not null)
                run.Foreground = Look.Brush("Accent");
            if (piece.Bold)
                run.FontWeight = FontWeight.Bold;
            if (piece.Italic)
                run.FontStyle = FontStyle.Italic;
            // At font size 20, a piece of size 0.85 gets 17.
            if (piece.Size != 1)
                run.FontSize = FontSize * piece.Size;
            inlines.Add(run);
        }
        Inlines = inlines;
    }

    /// <summary>
    /// An empty name means a sprite without a known index, for which the Sprite property steps in.
    /// </summary>
    private string SpriteOf(string sprite) => Glyphs.Of(sprite == "" ? Sprite : sprite) ?? "•";
}
