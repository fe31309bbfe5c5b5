using Avalonia.Controls;
using Avalonia.Media.TextFormatting;

namespace KEL.Desktop;

/// <summary>One glyph of the icon font, by name ("house") or as the character a view model hands out.</summary>
public class Icon : TextBlock
{
    protected override TextLayout CreateTextLayout(string? text) => base.CreateTextLayout(Glyphs.Of(text));
}

/// <summary>Small capitals above a field or a group.</summary>
public class Caps : TextBlock
{
    protected override TextLayout CreateTextLayout(string? text) => base.CreateTextLayout(text?.ToUpperInvariant());
}
