using System.Text.RegularExpressions;
using Avalonia.Platform;

namespace KEL.Desktop;

/// <summary>The icon font's glyphs by the names its own style sheet gives them.</summary>
public static partial class Glyphs
{
    private static readonly Lazy<Dictionary<string, string>> names = new(Read);

    /// <summary>A name becomes its character, and so does an emoji that has a glyph; anything else passes unchanged.</summary>
    public static string? Of(string? name) =>
        name is not null && (Emoji.GlyphOf(name) ?? (name.Length > 1 ? name : null)) is { } known && names.Value.TryGetValue(known, out var glyph)
            ? glyph : name;

    public static bool Has(string name) => names.Value.ContainsKey(name);

    private static Dictionary<string, string> Read()
    {
        using var sheet = new StreamReader(AssetLoader.Open(new Uri("avares://Backline/Fonts/glyphs.css")));
        var names = new Dictionary<string, string>(2048);
        foreach (Match rule in Rule().Matches(sheet.ReadToEnd()))
        {
            var glyph = char.ConvertFromUtf32(Convert.ToInt32(rule.Groups["code"].Value, 16));
            foreach (Capture name in rule.Groups["name"].Captures)
                names[name.Value] = glyph;
        }
        return names;
    }

    [GeneratedRegex(@"(?:\.fa-(?<name>[\w-]+):{1,2}before,?)+\{content:""\\(?<code>[0-9a-f]+)""\}")]
    private static partial Regex Rule();
}
