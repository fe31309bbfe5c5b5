/*
 * Reads an SVG file into a tree of parts and hands out its groups by id. Clips are read first,
 * because Read looks up each clip-path as it meets it. A group with an id gets an entry at
 * whatever depth it stands, so a nested one exists twice: inside its parent and by itself. Both
 * drawings are loaded by static initialisers and then kept.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace KEL.Art;

/// <summary>One element of a drawing: a path with its colour role, or a group of others.</summary>
internal sealed class Part
{
    public string Id { get; init; } = "";
    public string[] Classes { get; init; } = [];
    public string Role { get; init; } = "";
    /// <summary>
    /// Shared by everybody who asks for the part, so transform a copy, as Crayon.Placed does.
    /// </summary>
    public SKPath? Path { get; init; }
    public SKPath? Clip { get; init; }
    public string? Uses { get; init; }
    public float Stroke { get; init; }
    public float Opacity { get; init; } = 1;
    public float Shade { get; init; }
    public int Turns { get; init; }
    public float[]? Dashes { get; init; }
    public bool Butt { get; init; }
    public Part[] Children { get; init; } = [];

    public bool Is(string name) => Array.IndexOf(Classes, name) >= 0;
    public bool IsLine { get; init; }
}

/// <summary>A file of parts, found by name. Their colours are roles that the caller fills in.</summary>
internal sealed class Drawing
{
    /// <summary>
    /// Static initialisers run from top to bottom: this and manners must stand above Signs and
    /// People, whose constructor uses both and would otherwise find null.
    /// </summary>
    private static readonly XNamespace svg = "http://www.w3.org/2000/svg";
    private static readonly string[] manners =
        ["line", "cel", "norim", "soft", "blurred", "fade", "lit", "gaze", "choice", "maybe", "left", "right"];

    public static Drawing Signs { get; } = new("signs.svg");
    public static Drawing People { get; } = new("people.svg");

    private readonly Dictionary<string, Part> parts = [];
    private readonly Dictionary<string, SKPath> clips = [];

    private Drawing(string file)
    {
        using var stream = Resources.Open(file);
        var root = XDocument.Load(stream).Root!;
        foreach (var clip in root.Descendants(svg + "clipPath"))
            clips[(string)clip.Attribute("id")!] = SKPath.ParseSvgPathData((string)clip.Element(svg + "path")!.Attribute("d")!);
        foreach (var group in root.Descendants(svg + "g").Where(g => g.Attribute("id") != null))
            parts[(string)group.Attribute("id")!] = Read(group);
    }

    /// <summary>
    /// An unknown name throws; ask Has first when in doubt.
    /// </summary>
    public Part this[string name] => parts[name];
    public bool Has(string name) => parts.ContainsKey(name);
    public IEnumerable<string> Names(string start) => parts.Keys.Where(k => k.StartsWith(start, StringComparison.Ordinal));

    private Part Read(XElement element)
    {
        var classes = ((string?)element.Attribute("class") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var outline = (string?)element.Attribute("d");
        var path = outline is null ? null : SKPath.ParseSvgPathData(outline);
        if (path != null && (string?)element.Attribute("fill-rule") == "evenodd")
            path.FillType = SKPathFillType.EvenOdd;
        var clip = (string?)element.Attribute("clip-path");
        // Role is the first class that isn't a manner: "line skin" gives the role "skin" and
        // IsLine, while manners alone give an empty role. The slices cut off wrappings: "url(#a)"
        // becomes "a" and "#b" becomes "b". A clip that wasn't read throws here.
        return new()
        {
            Id = (string?)element.Attribute("id") ?? "",
            Classes = classes,
            Role = classes.Except(manners).FirstOrDefault() ?? "",
            IsLine = classes.Contains("line"),
            Path = path,
            Clip = clip is null ? null : clips[clip[5..^1]],
            Uses = ((string?)element.Attribute("href"))?[1..],
            Stroke = Number(element, "stroke-width", 1),
            Opacity = Number(element, "opacity", 1),
            Shade = Number(element, "data-shade", 0),
            Turns = (int)Number(element, "data-turns", 0),
            Dashes = ((string?)element.Attribute("stroke-dasharray"))?.Split(' ').Select(d => float.Parse(d)).ToArray(),
            Butt = (string?)element.Attribute("stroke-linecap") == "butt",
            Children = [.. element.Elements().Where(e => e.Name.LocalName is "g" or "path" or "use").Select(Read)],
        };
    }

    /// <summary>
    /// A missing attribute gives the default, but one that is there and isn't a number throws.
    /// </summary>
    private static float Number(XElement element, string name, float otherwise) =>
        (string?)element.Attribute(name) is { } text ? float.Parse(text) : otherwise;
}
