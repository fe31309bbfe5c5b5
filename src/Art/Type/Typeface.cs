/*
 * Opens one font twice: HarfBuzz decides which glyphs a text needs and where they go, Skia gives
 * their outlines. Write shapes a run, adds its glyphs to the caller's path and returns the
 * advance, so that a caller can chain runs by x. Both sides work at 1000 units to the type size,
 * and Write divides the results down to size 1.
 */
using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;

namespace KEL.Art;

/// <summary>One font: its outlines and how its letters join and kern. Lengths are parts of the type size.</summary>
internal sealed class Typeface
{
    private const int Em = 1000;

    private readonly SKFont outlines;
    private readonly Font shaper;
    private readonly ConcurrentDictionary<uint, SKPath?> glyphs = new();

    public string Name { get; }
    public float CapHeight { get; init; } = .72f;
    public float Leading { get; init; } = .95f;
    public float CapitalLeading { get; init; } = .95f;

    public bool IsThin => Name is "Bebas Neue Book" or "Inter Display Light" or "GFS Didot" or "GFS Didot Italic" or "Courier Prime";
    public bool IsDisplay => Name is "Blankenburg" or "Kaushan Script" or "Cherry Bomb" or "Apropal Bold";

    /// <summary>Letters with tails and loops that nobody can read in capitals.</summary>
    public bool NeverCapitals => Name is "Blankenburg" or "Kaushan Script";

    public Typeface(string name)
    {
        Name = name;
        var bytes = Resources.Bytes(name);
        outlines = new SKFont(SKTypeface.FromData(SKData.CreateCopy(bytes)), Em)
        {
            // Hinting would bend the outlines to a pixel grid at this size, though they are scaled
            // afterwards.
            Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true,
        };
        // HarfBuzz reads the array in place, so it must not move. The pin is freed when the last
        // reference to the blob goes; the face holds one, so the using here doesn't end it.
        var memory = GCHandle.Alloc(bytes, GCHandleType.Pinned);
        using var blob = new Blob(memory.AddrOfPinnedObject(), bytes.Length, MemoryMode.ReadOnly, memory.Free);
        shaper = new Font(new Face(blob, 0));
        shaper.SetScale(Em, Em);
        shaper.SetFunctionsOpenType();
    }

    public bool Has(Rune letter) => outlines.Typeface.ContainsGlyph(letter.Value);

    /// <summary>Adds the outlines of a text that this font holds completely, and returns its width.</summary>
    public float Write(string text, float x, float spacing, SKPath path)
    {
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        shaper.Shape(buffer);

        var start = x;
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
        {
            // After shaping, Codepoint is a glyph index and no longer a letter. A glyph without an
            // outline is kept as null and only moves x on.
            if (glyphs.GetOrAdd(infos[i].Codepoint, Outline) is { } glyph)
            {
                // HarfBuzz counts y upwards and Skia downwards, hence the minus.
                var move = SKMatrix.CreateScaleTranslation(1f / Em, 1f / Em,
                    x + places[i].XOffset / (float)Em, -places[i].YOffset / (float)Em);
                path.AddPath(glyph, in move);
            }
            // Marks without an advance get no spacing, or they would push the next letter away.
            x += places[i].XAdvance / (float)Em + (places[i].XAdvance > 0 ? spacing : 0);
        }
        return x - start;
    }

    private SKPath? Outline(uint glyph)
    {
        // GetOrAdd can run this on several threads at once; the lock lets only one at a time ask
        // the shared SKFont.
        lock (outlines)
            return outlines.GetGlyphPath((ushort)glyph);
    }
}
