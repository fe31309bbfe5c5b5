using System.Collections.Concurrent;
using SkiaSharp;

namespace KEL.Art;

/// <summary>Where a scene is bright, and in which colour: what stands in it is edged by that.</summary>
public sealed class Ambience
{
    /// <summary>Units of the scene for a point.</summary>
    private const int Point = 12;

    private static readonly ConcurrentDictionary<string, Lazy<Ambience>> known = [];

    private readonly SKColor[] points;
    private readonly int width;

    private Ambience(SKBitmap scene) => (points, width) = (scene.Pixels, scene.Width);

    /// <summary>Reads the scene's drawings at the first call, which takes as long as drawing it.</summary>
    public static Ambience Of(Moment moment, PlaceLight light) =>
        known.GetOrAdd($"{moment.Back}|{moment.Front}|{moment.Added}|{light}|{moment.Paint}", _ => new(() => Draw(moment, light))).Value;

    /// <summary>The light that falls on a figure from its left and from its right, as the viewer sees them; brighter light is more opaque.</summary>
    public (SKColor Left, SKColor Right) On(Stand figure)
    {
        float reach = figure.Height * 0.75f, body = figure.Height * 0.12f, head = figure.Feet - figure.Height * 1.1f;
        // The brightest counts most: a lamp, not the wall around it.
        return (figure.Lamp == "right" ? SKColors.Transparent : Read(figure.X - reach, figure.X - body, head, figure.Feet, 4),
            figure.Lamp == "left" ? SKColors.Transparent : Read(figure.X + body, figure.X + reach, head, figure.Feet, 4));
    }

    /// <summary>The air around a figure, and the floor before its feet.</summary>
    public (SKColor Air, SKColor Floor) Around(Stand figure) =>
        (Read(figure.X - figure.Height / 2, figure.X + figure.Height / 2, figure.Feet - figure.Height, figure.Feet, 1),
            Read(figure.X - figure.Height / 3, figure.X + figure.Height / 3, figure.Feet - figure.Height * 0.05f, figure.Feet + figure.Height * 0.12f, 2));

    /// <summary>The hue of a part of the scene at its full strength; how bright it is goes into the opacity.</summary>
    private SKColor Read(float left, float right, float top, float bottom, double favour)
    {
        double red = 0, green = 0, blue = 0, weight = 0, bright = 0;
        for (var y = Math.Max(top, 0); y < Math.Min(bottom, Place.Height); y += Point)
        {
            for (var x = Math.Max(left, -Place.Left); x < Math.Min(right, Place.Width - Place.Left); x += Point)
            {
                var point = points[(int)(y / Point) * width + Math.Min((int)((x + Place.Left) / Point), width - 1)];
                var light = Math.Max(point.Red, Math.Max(point.Green, point.Blue)) / 255.0;
                var counts = Math.Pow(light, favour) + 1e-6;
                (red, green, blue, weight, bright) =
                    (red + point.Red * counts, green + point.Green * counts, blue + point.Blue * counts, weight + counts, bright + light * counts);
            }
        }

        if (weight == 0)
            return SKColors.Transparent;
        var most = Math.Max(red, Math.Max(green, blue));
        return new((byte)(255 * red / most), (byte)(255 * green / most), (byte)(255 * blue / most), (byte)(255 * bright / weight));
    }

    private static Ambience Draw(Moment moment, PlaceLight light)
    {
        using var scene = Place.Draw(moment.Back, light, (int)(Place.Width / Point), (int)(Place.Height / Point) + 1, moment.Paint);
        using var canvas = new SKCanvas(scene);
        foreach (var (layer, mode) in new[] { (moment.Front, SKBlendMode.SrcOver), (moment.Added, SKBlendMode.Screen) })
        {
            if (layer != "")
            {
                using var above = Place.Draw(layer, light, scene.Width, scene.Height, moment.Paint);
                using var paint = new SKPaint { BlendMode = mode };
                canvas.DrawBitmap(above, 0, 0, paint);
            }
        }

        return new(scene);
    }
}
