using SkiaSharp;
using Svg.Model;
using Svg.Skia;

namespace KEL.Art;

public enum PlaceLight { Evening, Day, Night }

/// <summary>
/// Where the artist is: backdrops of 1200 x 812, a phone's 375 in the middle, and the layers of sets. Wall meets floor
/// at y 560, a figure 440 high stands in the middle with its feet at y 650.
/// </summary>
public static class Place
{
    public const float Width = 1200, Height = 812;

    /// <summary>How far the picture goes on left of a phone's.</summary>
    public const float Left = 412.5f;

    /// <summary>Where one figure stands.</summary>
    public const float Middle = Width / 2 - Left;

    /// <summary>Where a lone figure's feet are, and how far it reaches above them.</summary>
    public const float FigureFeet = 650, FigureHeight = 420;

    private const string Folder = "places/", Sets = "sets/", Unknown = "home1";

    private static readonly IReadOnlyCollection<string> layers = Resources.Names(Sets, ".svg");

    public static IReadOnlyCollection<string> Names { get; } = Resources.Names(Folder, ".svg");

    /// <summary>A part of a set, through which one sees what lies behind.</summary>
    public static bool IsLayer(string name) => layers.Contains(name.Split('+')[0]);

    /// <summary>
    /// Fills so many pixels, centred; wider pictures show more of the calm sides. An unknown name gives the first home.
    /// A set's layer leaves clear what it doesn't cover; what is drawn may be put together from several drawings, the hindmost first ("a+b"):
    /// one in front that is unknown hides nothing.
    /// </summary>
    /// <param name="hue">Takes the place of the one colour that the game chooses in some sets.</param>
    public static SKBitmap Draw(string name, PlaceLight light, int width, int height, (string From, string To)? hue = null)
    {
        var picture = new SKBitmap(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(IsLayer(name) ? SKColors.Transparent : new SKColor(0x0C, 0x0A, 0x13));
        var scale = Math.Max(width / Width, height / Height);
        canvas.Translate((width - Width * scale) / 2, (height - Height * scale) / 2);
        canvas.Scale(scale);
        foreach (var (i, part) in name.Split('+').Index())
        {
            var file = layers.Contains(part) ? Sets + part
                : Names.FirstOrDefault(n => n.Equals(part, StringComparison.OrdinalIgnoreCase)) is { } place ? Folder + place
                : null;
            if (file is null && i > 0)
                continue;
            using var svg = Read(file ?? Folder + Unknown, light, hue);
            canvas.DrawPicture(svg.Picture);
        }
        return picture;
    }

    private static SKSvg Read(string file, PlaceLight light, (string From, string To)? hue)
    {
        using var reader = new StreamReader(Resources.Open(file + ".svg"));
        var text = reader.ReadToEnd();
        if (hue is var (from, to))
            text = text.Replace(from, to);
        using var stream = new MemoryStream(System.Text.Encoding.UTF8.GetBytes(text));
        var svg = new SKSvg();
        svg.Load(stream, new SvgParameters(null, StyleOf(light)));
        return svg;
    }

    private static string? StyleOf(PlaceLight light)
    {
        if (light == PlaceLight.Evening)
            return null;
        using var reader = new StreamReader(Resources.Open($"{Folder}{(light == PlaceLight.Day ? "day" : "night")}.css"));
        return reader.ReadToEnd();
    }
}
