/*
 * Changes pixels in place, four bytes each with alpha last, and calls Apply afterwards.
 * DuplicateGray runs both conversions on a copy.
 */
namespace KEL;

/// <summary>What pictures go through before they are kept.</summary>
public static class Texture2DExtensions
{
    /// <summary>Views mix premultiplied pictures faster, and without dark edges.</summary>
    public static void PreMultiplyAlpha(this Picture picture)
    {
        // Multiplying twice would darken translucent pixels.
        if (picture.Premultiplied)
            return;
        var pixels = picture.Pixels;
        for (var at = 0; at < pixels.Length; at += 4)
        {
            var alpha = pixels[at + 3];
            // Adding 127 rounds to the nearest: 200 at alpha 127 gives 25527 / 255 = 100, where
            // plain division would give 99.
            for (var part = at; part < at + 3; part++)
                pixels[part] = (byte)((pixels[part] * alpha + 127) / 255);
        }
        picture.Premultiplied = true;
        picture.Apply();
    }

    /// <summary>As bright as the eye sees the colours.</summary>
    public static void ToGrayscale(this Picture picture)
    {
        var pixels = picture.Pixels;
        // The weights add up to 1, so white stays 255 and pure red becomes 54. Alpha is left
        // alone.
        for (var at = 0; at < pixels.Length; at += 4)
            pixels[at] = pixels[at + 1] = pixels[at + 2] = (byte)MathF.Round(0.2126f * pixels[at] + 0.7152f * pixels[at + 1] + 0.0722f * pixels[at + 2]);
        picture.Apply();
    }

    public static Picture DuplicateGray(this Picture picture)
    {
        // The pixels are copied, so the source keeps its colours. Carrying the flag over stops
        // PreMultiplyAlpha from multiplying again.
        var copy = new Picture(picture.Width, picture.Height, [.. picture.Pixels]) { Premultiplied = picture.Premultiplied, Name = picture.Name };
        copy.ToGrayscale();
        copy.PreMultiplyAlpha();
        return copy;
    }
}
