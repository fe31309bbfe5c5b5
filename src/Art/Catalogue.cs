/*
 * Turns palettes.json into what the drawing code asks for by genre, font or title. The document is
 * parsed when the class is first used, but a genre's entry becomes a GenreArt only when Genre
 * first returns it, and its fonts are loaded later still, at the first use of Type. Genre tries
 * the exact name, then the parts in the nearest table, then Pop. SignOf works apart from genres
 * and compares a title's words with the file's sign words.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace KEL.Art;

/// <summary>What a genre wears: its colours, families, fonts, signs and people.</summary>
internal sealed record GenreArt(
    string Name, Palette[] Palettes, int[] Families, Lazy<(TypeStyle Title, Typeface Act)[]> Fonts, string[] Signs, GenrePeople People)
{
    /// <summary>Read when the first word is set: fonts take their time, and a ground colour is wanted at once.</summary>
    public (TypeStyle Title, Typeface Act)[] Type => Fonts.Value;
}

/// <summary>
/// A genre without hats has a HatChance of 0 and empty Hats and HatColours. ClothColours and
/// Grounds hold sets of colours, one inner array for each set.
/// </summary>
internal sealed record GenrePeople(
    string[] Faces, string[] Clothes, SKColor[][] ClothColours, double HatChance, string[] Hats, SKColor[] HatColours,
    double DyedHair, double GreyHair, double DarkGlasses, double EyesClosed, SKColor RimLight, SKColor[][] Grounds);

internal sealed record FontMeasures(float CapHeight, float Leading, float CapitalLeading);

/// <summary>palettes.json, read once.</summary>
internal static partial class Catalogue
{
    /// <summary>
    /// Must stay above the other fields read from it, since static initialisers run from top to
    /// bottom. The document is not disposed, because the elements kept here and in the lazy readers
    /// still read from it.
    /// </summary>
    private static readonly JsonElement root = JsonDocument.Parse(Resources.Bytes("palettes.json")).RootElement;

    /// <summary>
    /// Entries that are no objects are skipped. Unlike genre names, font names must match in case.
    /// </summary>
    public static Dictionary<string, FontMeasures> Fonts { get; } = root.GetProperty("fonts").EnumerateObject()
        .Where(f => f.Value.ValueKind == JsonValueKind.Object)
        .ToDictionary(f => f.Name, f => Measures(f.Value));

    public static JsonElement People { get; } = root.GetProperty("people");

    /// <summary>
    /// A mistake inside one genre's entry shows only when that genre is first asked for, not at
    /// start. Two names that differ only in case fail at once.
    /// </summary>
    private static readonly Dictionary<string, Lazy<GenreArt>> genres = root.GetProperty("genres").EnumerateObject()
        .ToDictionary(g => g.Name, g => new Lazy<GenreArt>(() => Read(g.Name, g.Value)), StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Keeps the order of the file, which decides when a word fits several signs.
    /// </summary>
    private static readonly (string Sign, string[] Words)[] signWords = [.. root.GetProperty("signWords").EnumerateObject()
        .Select(s => (s.Name, Texts(s.Value)))];

    public static IEnumerable<string> Genres => genres.Keys;

    /// <summary>A genre without clothes of its own borrows the nearest one's.</summary>
    public static GenreArt Genre(string genre)
    {
        if (genres.TryGetValue(genre, out var art))
            return art.Value;
        // Parts are found inside words too, so the order matters: "trap" contains "rap" and has to
        // stand before it, as "reggaeton" does before "reggae". "Hard rock", if the file has no
        // such genre, meets "hard rock" before "rock" and gets Metal. Each name on the right must
        // be a genre in the file, or the lookup throws.
        foreach (var (part, name) in nearest)
        {
            if (genre.Contains(part, StringComparison.OrdinalIgnoreCase))
                return genres[name].Value;
        }

        return genres["Pop"].Value;
    }

    /// <summary>First match wins, so the telling part of a name stands before the common one.</summary>
    private static readonly (string Part, string Name)[] nearest =
    [
        ("k-pop", "K-pop"), ("dream", "Dream pop"), ("country", "Country"), ("americana", "Country"), ("latin", "Latin"),
        ("reggaeton", "Latin"), ("brazil", "Latin"), ("funk", "Soul"), ("afro", "Reggae"), ("reggae", "Reggae"),
        ("trap", "Trap"), ("drill", "Trap"), ("gangsta", "Trap"), ("rap", "Hip hop"), ("hip", "Hip hop"), ("r&b", "R&B"),
        ("soul", "Soul"), ("gospel", "Soul"), ("christian", "Folk"), ("punk", "Punk"), ("metal", "Metal"), ("hard rock", "Metal"),
        ("soft rock", "Blues"), ("progressive", "Dream pop"), ("art rock", "Jazz"), ("indie", "Indie"), ("alternative", "Indie"),
        ("rock", "Indie"), ("techno", "EDM"), ("house", "House"), ("edm", "EDM"), ("electronica", "Ambient"), ("electro", "EDM"),
        ("dance", "House"), ("ambient", "Ambient"), ("classic", "Classical"), ("jazz", "Jazz"), ("blues", "Blues"), ("folk", "Folk"),
    ];

    /// <summary>The sign that the title's words lead to, or null.</summary>
    public static string? SignOf(string title)
    {
        // The title's order counts before the file's: the first word that fits any sign decides.
        foreach (Match word in Word().Matches(title.ToLowerInvariant()))
        {
            if (word.Length <= 2)
                continue;
            foreach (var (sign, words) in signWords)
            {
                // The title is in small letters and the comparison is exact, so words in the file
                // must be in small letters as well. A listed word of five letters or more also
                // fits as a beginning: "heart" would take "heartbreak", while "star" would take
                // "stars" but not "starlight".
                if (words.Any(w => word.Value == w || word.Value == w + "s" || word.Value == w + "es"
                    || w.Length >= 5 && word.Value.StartsWith(w, StringComparison.Ordinal)))
                {
                    return sign;
                }
            }
        }
        return null;
    }

    [GeneratedRegex(@"\p{L}+")]
    private static partial Regex Word();

    private static GenreArt Read(string name, JsonElement genre)
    {
        var people = genre.GetProperty("people");
        // A default element has the kind Undefined, so without "hats" the checks for an object
        // below fail and give the empty values.
        var hats = people.TryGetProperty("hats", out var h) ? h : default;
        // May be a list of sets or one plain list of colours, which is then wrapped as the only
        // set. The first entry tells which, so the list must not be empty.
        var colours = people.GetProperty("clothColours");
        return new(name,
            [.. genre.GetProperty("palettes").EnumerateArray().Select(p => new Palette(
                Colour(p, "ground"), Colour(p, "ink"), Colour(p, "one"), Colour(p, "two"), Colour(p, "three")))],
            [.. genre.GetProperty("families").EnumerateArray().Select(f => f.GetInt32())],
            new(() => [.. genre.GetProperty("type").EnumerateArray().Select(Type)]),
            Texts(genre.GetProperty("signs")),
            new(Texts(people.GetProperty("faces")), Texts(people.GetProperty("clothes")),
                colours[0].ValueKind == JsonValueKind.Array ? [.. colours.EnumerateArray().Select(Colours)] : [Colours(colours)],
                hats.ValueKind == JsonValueKind.Object ? hats.GetProperty("chance").GetDouble() : 0,
                hats.ValueKind == JsonValueKind.Object ? Texts(hats.GetProperty("of")) : [],
                hats.ValueKind == JsonValueKind.Object && hats.TryGetProperty("colours", out var c) ? Colours(c) : [],
                Number(people, "dyedHair"), Number(people, "greyHair"), Number(people, "darkGlasses"), Number(people, "eyesClosed"),
                Colour(people, "rimLight"), [.. people.GetProperty("grounds").EnumerateArray().Select(Colours)]));
    }

    private static (TypeStyle, Typeface) Type(JsonElement type)
    {
        // An unknown text leaves the letters as written, but a missing "case" throws.
        var letters = type.GetProperty("case").GetString() switch
        {
            "capitals" => LetterCase.Capitals,
            "small letters" => LetterCase.Small,
            _ => LetterCase.AsWritten,
        };
        return (new(Typefaces.Get(type.GetProperty("title").GetString()!), letters, (float)Number(type, "spacing")),
            Typefaces.Get(type.GetProperty("act").GetString()!));
    }

    private static FontMeasures Measures(JsonElement font)
    {
        // One number serves both kinds of text; otherwise "other" and "capitals" are both
        // required.
        var leading = font.GetProperty("leading");
        return leading.ValueKind == JsonValueKind.Number
            ? new(font.GetProperty("capHeight").GetSingle(), leading.GetSingle(), leading.GetSingle())
            : new(font.GetProperty("capHeight").GetSingle(), leading.GetProperty("other").GetSingle(), leading.GetProperty("capitals").GetSingle());
    }

    public static string[] Texts(JsonElement list) => [.. list.EnumerateArray().Select(t => t.GetString()!)];
    public static SKColor[] Colours(JsonElement list) => [.. list.EnumerateArray().Select(c => SKColor.Parse(c.GetString()))];
    private static SKColor Colour(JsonElement owner, string name) => SKColor.Parse(owner.GetProperty(name).GetString());
    /// <summary>
    /// Only a missing number counts as 0; a value of another kind throws.
    /// </summary>
    private static double Number(JsonElement owner, string name) => owner.TryGetProperty(name, out var value) ? value.GetDouble() : 0;
}
