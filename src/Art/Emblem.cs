using SkiaSharp;
using Svg.Skia;

namespace KEL.Art;

/// <summary>Small pictures that are drawn already, each found by the title of what it stands for.</summary>
internal sealed class Emblem(string folder)
{
    private const float Side = 96;

    /// <summary>What the public thinks of an artist.</summary>
    public static readonly Emblem Opinions = new("opinions/");

    /// <summary>What is won at an award show; "Trophy" where a show has none of its own.</summary>
    public static readonly Emblem Trophies = new("trophies/");

    /// <summary>A collection of the music platform, by its kind or mood.</summary>
    public static readonly Emblem Collections = new("collections/");

    public IReadOnlyCollection<string> Titles { get; } = Resources.Names(folder, ".svg");

    public void Draw(SKCanvas canvas, string title)
    {
        using var svg = new SKSvg();
        using var file = Resources.Open($"{folder}{Titles.First(known => known.Equals(title, StringComparison.OrdinalIgnoreCase))}.svg");
        svg.Load(file);
        canvas.Scale(1000 / Side);
        canvas.DrawPicture(svg.Picture);
    }
}
