/*
 * Draws covers and portraits once, shrinks them to PNG and answers from a shared cache, while the
 * letter pictures are written afresh as SVG.
 */
using System.Collections.Concurrent;
using KEL.Art;
using SkiaSharp;

namespace KEL.Backend;

/// <summary>Covers and portraits as the platform keeps them.</summary>
internal static class PlatformPictures
{
    private const int Side = 256;

    /// <summary>
    /// By kind and name, for as long as the process runs. Genre, members and genders aren't in the
    /// key, so the first call for a name decides how it looks.
    /// </summary>
    private static readonly ConcurrentDictionary<string, byte[]> drawn = [];

    public static Answer Cover(string title, string act, string genre) =>
        Draw($"cover {title} {act}", () => Art.Pictures.Cover(new(title, new(act, genre), genre, CoverFormat.Single)));

    public static Answer Portrait(string name, string genre, int members = 1, string genders = "") =>
        Draw("portrait " + name, () => Art.Pictures.Portrait(new(name, genre, members, genders)));

    /// <summary>The letters of a made-up listener.</summary>
    public static Answer Letters(string id) => new(200, System.Text.Encoding.UTF8.GetBytes(
        $"""<svg xmlns="http://www.w3.org/2000/svg"><rect fill="#{id[..6]}"/><text>{Letter(id[0])}{Letter(id[1])}</text></svg>"""), "image/svg+xml");

    /// <summary>
    /// Takes a hexadecimal digit: '0' gives A, '9' gives J, 'f' gives P. Other characters throw.
    /// </summary>
    private static char Letter(char digit) => (char)('A' + Convert.ToInt32($"{digit}", 16));

    private static Answer Draw(string name, Func<SKBitmap> draw) => new(200, drawn.GetOrAdd(name, _ =>
    {
        using var picture = draw();
        using var small = picture.Resize(new SKSizeI(Side, Side), new SKSamplingOptions(SKCubicResampler.Mitchell));
        using var file = small.Encode(SKEncodedImageFormat.Png, 100);
        // Copied out before the bitmaps are disposed. Later answers share this array, so it
        // mustn't be changed.
        return file.ToArray();
    }), "image/png");
}
