/*
 * Works out a colour for each role from a person's few own colours, by recipes that are read once
 * from the catalogue. An instance starts with the fixed colours, then the recipes are applied,
 * then brow, beard and the special cases, so the later step wins where two set the same role.
 * Shade and Outline need no instance: they derive a further tone from a finished colour.
 */
using System.Text.Json;
using SkiaSharp;

namespace KEL.Art;

/// <summary>The colour of every role in people.svg, made from a person's own few colours.</summary>
internal sealed class Tones
{
    private sealed record Recipe(string Of, double[]? Times, double[]? TimesIfDark, double White, double? WhiteIfLight, double Black, double? BlackIfLight);

    private static readonly Dictionary<string, Recipe> recipes = Catalogue.People.GetProperty("tones").EnumerateObject()
        .ToDictionary(t => t.Name, t => Read(t.Value));

    private static readonly Dictionary<string, SKColor> always = Catalogue.People.GetProperty("fixed").EnumerateObject()
        .ToDictionary(t => t.Name, t => SKColor.Parse(t.Value.GetString()));

    /// <summary>
    /// A copy for each person, so that what the constructor sets never reaches the shared fixed
    /// colours.
    /// </summary>
    private readonly Dictionary<string, SKColor> colours = new(always);

    public Tones(Person person)
    {
        var own = new Dictionary<string, SKColor>
        {
            ["skin"] = person.Skin, ["hair"] = person.Hair, ["cloth"] = person.Cloth, ["cloth2"] = person.Cloth2,
            ["hat"] = person.HatColour, ["iris"] = person.Iris, ["lip"] = person.Lip, ["frame"] = person.Frame,
        };
        // A recipe's "of" must be one of the keys above, or the lookup throws.
        foreach (var (role, recipe) in recipes)
            colours[role] = Make(recipe, own[recipe.Of]);
        colours["brow"] = person.Brow;
        colours["beard"] = person.BeardColour;
        if (person.HatColour.Brightness() > .5f)
            colours["hat-ribbon"] = person.Cloth2.Times(.8, .7, .75);
        // The seed's bits from 20 up choose the stone: 0x400000 gives 4, remainder 1, so
        // "#FF5FA2".
        if (person.Earrings == "drop")
            colours["gem"] = SKColor.Parse(((person.Seed >> 20) % 3) switch { 0 => "#5FE0D0", 1 => "#FF5FA2", _ => "#FFE9A8" });
    }

    public SKColor this[string role] => colours[role];

    /// <summary>The second, darker tone of a shaded shape.</summary>
    public static SKColor Shade(string role, SKColor colour)
    {
        if (!role.StartsWith("skin", StringComparison.Ordinal))
            return colour.Times(.62, .5, .72);
        return colour.Brightness() < .45f ? colour.Times(.64, .5, .66) : colour.Times(.78, .6, .66);
    }

    public static SKColor Outline(SKColor colour) => colour.Mix(SKColor.Parse("#3A2030"), .35).Times(.36, .26, .4);

    /// <summary>
    /// The first rule that fits wins. Brightness .48 is neither dark (.45 or less) nor light (above
    /// .5), so without "times" it gets the plain white, then the black.
    /// </summary>
    private static SKColor Make(Recipe recipe, SKColor colour)
    {
        var light = colour.Brightness() > .5f;
        if (recipe.TimesIfDark is { } dark && colour.Brightness() <= .45f)
            return colour.Times(dark[0], dark[1], dark[2]);
        if (recipe.Times is { } times)
            return colour.Times(times[0], times[1], times[2]);
        if (light && recipe.BlackIfLight is { } black)
            return colour.Black(black);
        return colour.White(light ? recipe.WhiteIfLight ?? recipe.White : recipe.White).Black(recipe.Black);
    }

    private static Recipe Read(JsonElement tone)
    {
        // An absent list stays null, which makes Make pass on to its next rule; a list needs three
        // numbers, one for each channel.
        double[]? List(string name) => tone.TryGetProperty(name, out var l) ? [.. l.EnumerateArray().Select(n => n.GetDouble())] : null;
        double? Number(string name) => tone.TryGetProperty(name, out var n) ? n.GetDouble() : null;
        return new(tone.GetProperty("of").GetString()!, List("times"), List("timesIfDark"),
            Number("white") ?? 0, Number("whiteIfLight"), Number("black") ?? 0, Number("blackIfLight"));
    }
}
