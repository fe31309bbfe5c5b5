using Avalonia;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>Texts in any language show their letters also where the machine has no font for them.</summary>
public static class Scripts
{
    /// <summary>By name, or a machine without any font couldn't even start the game.</summary>
    private const string Own = "fonts:Inter#Inter";

    private const string Shipped = "avares://Backline/Fonts/Fallback#";

    // In this order; emoji stay coloured where the machine has such a font.
    private static readonly string[] families =
    [
        .. MachineEmoji.Families, Shipped + "Noto Sans",
        .. new[]
        {
            "Arabic", "Armenian", "Bengali", "Devanagari", "Ethiopic", "Georgian", "Gujarati", "Gurmukhi", "Hebrew", "Kannada", "Khmer", "Lao",
            "Malayalam", "Myanmar", "Sinhala", "Tamil", "Telugu", "Thai", "Symbols"
        }.Select(script => Shipped + "Noto Sans " + script),
        Shipped + "Droid Sans Fallback", Shipped + "NanumSquare", Shipped + "Noto Emoji"
    ];

    public static AppBuilder WithAllScripts(this AppBuilder app) =>
        app.With(new FontManagerOptions
        {
            DefaultFamilyName = Own, FontFallbacks = [.. families.Select(family => new FontFallback { FontFamily = new FontFamily(family) })]
        })
            .ConfigureFonts(fonts => fonts.AddFontCollection(new MachineEmoji()));

    /// <summary>Reads the shipped fonts beside the window: the first foreign letter would wait for all of them.</summary>
    public static void Prepare()
    {
        var fonts = FontManager.Current;
        Task.Run(() =>
        {
            foreach (var weight in new[] { FontWeight.Normal, FontWeight.SemiBold, FontWeight.Bold })
                fonts.TryMatchCharacter('ก', FontStyle.Normal, weight, FontStretch.Normal, Own, null, out _);
        });
    }
}
