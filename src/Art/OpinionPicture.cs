using SkiaSharp;
using Svg.Skia;

namespace KEL.Art;

/// <summary>What the public thinks of an artist: a picture for each opinion, found by its title.</summary>
static class OpinionPicture
{
    const string Folder = "opinions/";
    const float Side = 96;

    public static IReadOnlyCollection<string> Titles { get; } = Resources.Names(Folder, ".svg");

    public static void Draw(SKCanvas canvas, string title)
    {
        using var svg = new SKSvg();
        using var file = Resources.Open($"{Folder}{Titles.First(known => known.Equals(title, StringComparison.OrdinalIgnoreCase))}.svg");
        svg.Load(file);
        canvas.Scale(1000 / Side);
        canvas.DrawPicture(svg.Picture);
    }
}
