using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace KEL.Art;

/// <summary>What fans take home from a show, a drawing a kind. One colour and what is printed on it are the game's.</summary>
public static class Product
{
    private const string Folder = "merch/", Print = "print";

    public static IReadOnlyCollection<string> Kinds { get; } = Resources.Names(Folder, ".svg");

    /// <param name="colour">"#RRGGBB"; none leaves the drawing's own.</param>
    public static SKBitmap Draw(string kind, string? colour = null) => Draw(Read(kind, root =>
    {
        Find(root).Remove();
        if (colour is null)
            return;
        var own = root.Attribute("data-hue")!.Value;
        foreach (var fill in root.Descendants().Attributes().Where(attribute => attribute.Value == own))
            fill.Value = colour;
    }));

    /// <summary>Only the place for a print: white, and darker where the product is.</summary>
    public static SKBitmap DrawPrint(string kind) => Draw(Read(kind, root => root.ReplaceNodes(Find(root))));

    private static XElement Find(XElement root) => root.Elements().First(part => (string?)part.Attribute("id") == Print);

    private static XElement Read(string kind, Action<XElement> change)
    {
        using var file = Resources.Open($"{Folder}{kind}.svg");
        var root = XDocument.Load(file).Root!;
        change(root);
        return root;
    }

    /// <summary>With straight colours, as files hold them.</summary>
    private static SKBitmap Draw(XElement drawing)
    {
        using var svg = new SKSvg();
        svg.FromSvg(drawing.ToString());
        using var drawn = new SKBitmap(Pictures.Side, Pictures.Side, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(drawn))
            canvas.DrawPicture(svg.Picture);
        var picture = new SKBitmap(drawn.Info.WithAlphaType(SKAlphaType.Unpremul));
        drawn.PeekPixels().ReadPixels(picture.Info, picture.GetPixels(), picture.RowBytes);
        return picture;
    }
}
