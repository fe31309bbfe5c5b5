/*
 * Finds two related colours, a light and a dark one, for a key or a picture. FromTexture samples a
 * grid of pixels, sums them in buckets of hue and passes the heaviest bucket's mean to Pair, which
 * fixes the brightness of both colours. Pictures with too little colour get a hue from the hash of
 * their identity; those that can't be read, or are transparent at the samples, get Gold.
 */
namespace KEL;

/// <summary>The two colours of a record's sleeve, taken from its cover.</summary>
public readonly record struct ZorezOruziCoverPalette(string Light, string Dark)
{
    private const int Columns = 12, Rows = 12, Hues = 24, SpareHues = 12;

    private static readonly Dictionary<string, (double Hue, double Saturation)> artworks = new()
    {
        ["mood-heartbreak"] = (0.91, 0.32), ["rock"] = (0.58, 0.32), ["rap"] = (0.07, 0.40), ["pop"] = (0.94, 0.36),
        ["essentials"] = (0.35, 0.30), ["mood-late-night"] = (0.69, 0.32), ["top50"] = (0.46, 0.38),
        ["mood-energetic"] = (0.04, 0.42), ["alternative"] = (0.77, 0.32), ["weekly"] = (0.10, 0.40), ["mood-chill"] = (0.47, 0.32),
    };

    public static ZorezOruziCoverPalette Gold { get; } = new("#BEA65E", "#867344");

    public static ZorezOruziCoverPalette ForArtwork(string? key) =>
        key is not null && artworks.TryGetValue(key, out var colour) ? Pair(colour.Hue, colour.Saturation) : Gold;

    /// <summary>
    /// Pair(0.58, 0.32) gives the light colour saturation 0.32 at value 0.7, and the dark one 0.42
    /// at 0.43.
    /// </summary>
    public static ZorezOruziCoverPalette Pair(double hue, double saturation) =>
        new(Write(hue, saturation, 0.7), Write(hue, Math.Min(0.58, saturation + 0.1), 0.43));

    /// <param name="identity">Gives a picture without colours one that is always the same.</param>
    public static ZorezOruziCoverPalette FromTexture(Picture? texture, string? identity)
    {
        if (texture is not { IsAlive: true, Pixels.Length: > 0 })
            return Gold;
        var buckets = new (double Weight, double Hue, double Saturation)[Hues];
        var isSeen = false;
        for (var row = 0; row < Rows; row++)
        {
            for (var column = 0; column < Columns; column++)
            {
                // Takes the middle of each cell: at width 240 the columns fall on 10, 30 and so on
                // up to 230.
                var x = Math.Min(texture.Width - 1, (2 * column + 1) * texture.Width / (2 * Columns));
                var y = Math.Min(texture.Height - 1, (2 * row + 1) * texture.Height / (2 * Rows));
                var pixel = texture[x, y];
                if (pixel.A < 0.5f)
                    continue;
                isSeen = true;
                // Premultiplied colours are divided by alpha to get the true ones back: 0.4 at
                // alpha 0.5 is 0.8. Alpha is at least 0.5 here, so it can't be a division by zero.
                var strength = texture.Premultiplied ? pixel.A : 1;
                var (degrees, saturation, value) = Hsv.Of(new(Math.Min(pixel.R / strength, 1),
                    Math.Min(pixel.G / strength, 1), Math.Min(pixel.B / strength, 1)));
                // Greys, near-blacks and pale near-whites have no telling hue. They still count as
                // seen, so a grey picture gets a hashed hue rather than Gold.
                if (saturation < 0.16f || value < 0.12f || (saturation < 0.25f && value > 0.97f))
                    continue;
                var (hue, weight) = (degrees / 360, pixel.A * saturation * Math.Min(1, 2 * value));
                // A hue of 360 degrees would give index 24, so it is capped at 23.
                ref var bucket = ref buckets[Math.Min(Hues - 1, (int)(hue * Hues))];
                bucket = (bucket.Weight + weight, bucket.Hue + weight * hue, bucket.Saturation + weight * saturation);
            }
        }
        if (!isSeen)
            return Gold;
        var main = buckets.MaxBy(bucket => bucket.Weight);
        // A sample adds at most 1, so a bucket needs, say, four opaque samples of saturation 0.25
        // and value 0.5 to count. The test also keeps an empty bucket's zero weight out of the
        // division. Otherwise the hash picks one of twelve hues: a remainder of 3 gives 0.25.
        return main.Weight >= 1
            ? Pair(main.Hue / main.Weight, Math.Clamp(main.Saturation / main.Weight * 0.6, 0.24, 0.46))
            : Pair((double)(Hash(identity) % SpareHues) / SpareHues, 0.26);
    }

    /// <summary>FNV-1a over whole letters: the same on every machine.</summary>
    internal static uint Hash(string? text)
    {
        var hash = 2166136261;
        foreach (var letter in text ?? "")
            hash = (hash ^ letter) * 16777619;
        return hash;
    }

    private static string Write(double hue, double saturation, double value) =>
        "#" + HexColor.Write(new Hsv((float)hue * 360, (float)saturation, (float)value).Colour);
}
