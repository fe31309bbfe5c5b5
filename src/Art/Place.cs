using SkiaSharp;
using Svg.Model;
using Svg.Skia;

namespace KEL.Art;

public enum PlaceLight { Evening, Day, Night }

/// <summary>
/// Where the artist is: 42 backdrops, 1200 x 812, a phone's 375 in the middle. Wall meets floor at y 560,
/// a figure 440 high stands in the middle with its feet at y 650.
/// </summary>
public static class Place
{
    public const float Width = 1200, Height = 812;

    const string Folder = "places/", Unknown = "home1";

    public static IReadOnlyCollection<string> Names { get; } = [.. typeof(Place).Assembly.GetManifestResourceNames()
        .Where(n => n.StartsWith(Folder, StringComparison.Ordinal) && n.EndsWith(".svg", StringComparison.Ordinal))
        .Select(n => n[Folder.Length..^4])];

    /// <summary>
    /// Fills so many pixels, centred; wider pictures show more of the calm sides. An unknown name gives the first home.
    /// </summary>
    public static SKBitmap Draw(string name, PlaceLight light, int width, int height)
    {
        var file = Names.FirstOrDefault(n => n.Equals(name, StringComparison.OrdinalIgnoreCase)) ?? Unknown;
        using var stream = Resources.Open($"{Folder}{file}.svg");
        using var svg = new SKSvg();
        svg.Load(stream, new SvgParameters(null, StyleOf(light)));

        var picture = new SKBitmap(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(new SKColor(0x0C, 0x0A, 0x13));
        var scale = Math.Max(width / Width, height / Height);
        canvas.Translate((width - Width * scale) / 2, (height - Height * scale) / 2);
        canvas.Scale(scale);
        canvas.DrawPicture(svg.Picture);
        return picture;
    }

    static string? StyleOf(PlaceLight light)
    {
        if (light == PlaceLight.Evening)
            return null;
        using var reader = new StreamReader(Resources.Open($"{Folder}{(light == PlaceLight.Day ? "day" : "night")}.css"));
        return reader.ReadToEnd();
    }
}
