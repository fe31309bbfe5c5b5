using SkiaSharp;

namespace KEL.Art;

internal enum LetterCase
{ AsWritten, Small, Capitals }

/// <summary>How a record sets its title: font, case and spacing.</summary>
internal sealed record TypeStyle(Typeface Face, LetterCase Case = LetterCase.AsWritten, float Spacing = 0)
{
    public float Leading => Case == LetterCase.Capitals ? Face.CapitalLeading : Face.Leading;

    public string Apply(string text) => Case switch
    {
        LetterCase.Capitals when !Face.NeverCapitals => Capitals(text),
        LetterCase.Small => text.ToLowerInvariant(),
        _ => text,
    };

    /// <summary>Greek capitals wear no accents, and a Turkish ı grows into an I.</summary>
    private static string Capitals(string text) =>
        string.Concat(text.ToUpperInvariant().Select(c => "ıΆΈΉΊΌΎΏ".IndexOf(c) is >= 0 and var i ? "IΑΕΗΙΟΥΩ"[i] : c));

    public TextLine Set(string text) => Lettering.Set(Face, Apply(text), Spacing);
}

/// <summary>A text broken into lines and fitted into a place.</summary>
internal sealed record TextBlock(TypeStyle Style, TextLine[] Lines, float Size)
{
    public float Width => Lines.Length == 0 ? 0 : Lines.Max(l => l.Width) * Size;
    public float Height => ((Lines.Length - 1) * Style.Leading + Style.Face.CapHeight) * Size;

    /// <summary>The outlines with the top of the capitals at y; align 0 = left, .5 = centred, 1 = right of x.</summary>
    public SKPath At(float x, float y, float align = 0)
    {
        var path = new SKPath();
        var baseline = y + Style.Face.CapHeight * Size;
        foreach (var line in Lines)
        {
            var place = SKMatrix.CreateScaleTranslation(Size, Size, x - line.Width * Size * align, baseline);
            path.AddPath(line.Path, in place);
            baseline += Style.Leading * Size;
        }
        return path;
    }
}
