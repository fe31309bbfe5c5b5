using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace KEL.Art;

/// <summary>
/// Somebody in a scene: the middle of the feet, and how high the room of a standing figure is. Shade makes those farther away
/// darker. Who is at work wears the jacket of their Trade ("manager"), everybody else their own clothes. Over is a layer before
/// them and behind whoever stands nearer; IsNear stands before the set's front layer too. Plays is the drawing of an instrument
/// that stands with them, wherever they are. Lamp is the side, "left" or "right", whose light outshines all other on them.
/// Narrow takes the place of X in a narrow window, for whoever would stand beyond its edge.
/// </summary>
public sealed record Stand(string Who, float X, float Feet, float Height, string Pose, float Turn = 0, float Shade = 0, bool Mirrored = false,
    string? Clip = null, string? Trade = null, bool IsNear = false, string? Over = null, string? Plays = null, string? Lamp = null, float? Narrow = null);

/// <summary>Who stands there while the game names nobody.</summary>
public sealed record Example(int Seed, string Gender, string? Haircut = null,
    string? Hair = null, string? Skin = null, string? Eyes = null, string? Beard = null);

/// <summary>What the game fills: the corners of each place from the top left one on, and whether it lies before the figures.</summary>
public sealed record Area(float[][][] Quads, bool InFront = false);

/// <summary>
/// What a place shows at one moment: its layers, who stands where, and what the game fills in. A place is a backdrop for
/// one figure, or a set (Sets) with layers before the figures, light that is added, and steps. What was drawn for a narrow
/// window fits it as it is; in a wide one Middle stands in the middle of the stage, and a set that is seen whole has Near 1.
/// HasShadows lays a shadow under everybody's feet, where the set's picture has none. Band names the instruments for which the
/// places "1", "2" ... are, where a set has its own for a band; nothing for a voice. To the left of BandFrom nobody of a band may stand;
/// InRows it stands as for a photograph, and closer where there is little room.
/// IsSung has its microphone where the artist stands: somebody else of the band takes the place when the artist doesn't sing.
/// Without HasAir its people keep their own colours, as before white light.
/// Above a page of a narrow window it is seen from Top to Bottom, where the highest head and the floor don't say enough.
/// </summary>
public sealed record Moment(string Back, string Front, string Added, PlaceLight? Light, Stand[] Figures, Dictionary<string, Area> Areas,
    Dictionary<string, Example> People, string? Hue, float Lift, bool IsNarrow = false, float Middle = Place.Middle, float? Near = null,
    bool HasShadows = false, string[]? Band = null, float? BandFrom = null, bool InRows = false, bool IsSung = false, bool HasAir = true, float? Top = null, float? Bottom = null)
{
    private const string Folder = "sets/";

    private static readonly JsonSerializerOptions format = new(JsonSerializerDefaults.Web) { Converters = { new JsonStringEnumConverter() } };
    private static readonly Stand[] one = [new("artist", 187.5f, 650, 440, "")];
    private static readonly ConcurrentDictionary<(string, string), Moment> known = [];
    private static readonly ConcurrentDictionary<string, HashSet<string>> steps = [];

    /// <summary>It was drawn with people in it; else it is a backdrop.</summary>
    [JsonIgnore] public bool IsSet => People.Count > 0;

    /// <summary>Takes the place of Hue, the one colour that some sets leave to the game.</summary>
    [JsonIgnore] public string? Chosen { get; init; }

    public (string From, string To)? Paint => Hue is { } from && Chosen is { } to ? (from, to) : null;

    /// <summary>The sets by name; <see cref="Place.Names"/> has the backdrops.</summary>
    public static IReadOnlyCollection<string> Sets { get; } = Resources.Names(Folder, ".json");

    /// <param name="place">"camp:lanterns" is the set "camp" before another backdrop.</param>
    /// <param name="step">None is the set's own state. A narrow window may have a state of its own, "narrow" or "blaze.narrow", and so may a band: "band", "blaze.band", "band.narrow".</param>
    public static Moment Of(string place, string? step = null, bool isNarrow = false, bool hasBand = false)
    {
        if (!Sets.Contains(SetOf(place)))
            return known.GetOrAdd((place, ""), _ => new(place, "", "", null, one, [], [], null, 0));
        var all = steps.GetOrAdd(place, StepsOf);
        // A list that leads to many places asks each for a step that only some have.
        if (step is not null && !all.Contains(step.Split('.')[0]))
            step = null;
        string[] own = [hasBand && isNarrow ? ".band.narrow" : "", isNarrow ? ".narrow" : "", hasBand ? ".band" : ""];
        step = own.Where(part => part != "").Select(part => (step + part).TrimStart('.')).FirstOrDefault(all.Contains) ?? step;
        return known.GetOrAdd((place, step ?? ""), key => Read(key.Item1, key.Item2));
    }

    private static string SetOf(string place) => place.Split(':')[0];

    private static Moment Read(string place, string step)
    {
        var all = Parse(place);
        // "blaze.pyro" is "blaze", and what differs.
        var parts = step.Split('.');
        for (var count = 1; count <= parts.Length; count++)
        {
            foreach (var (name, value) in all["steps"]?[string.Join('.', parts[..count])]?.AsObject() ?? [])
                all[name] = value?.DeepClone();
        }

        if (place != SetOf(place))
            all["back"] = place[(place.IndexOf(':') + 1)..];
        all["areas"] ??= new JsonObject();
        all["isNarrow"] = (step == "narrow" || step.EndsWith(".narrow", StringComparison.Ordinal)) && all["steps"]?[step]?["back"] is not null;
        return all.Deserialize<Moment>(format)!;
    }

    private static HashSet<string> StepsOf(string place) => [.. (Parse(place)["steps"]?.AsObject() ?? []).Select(step => step.Key)];

    private static JsonObject Parse(string place)
    {
        using var file = Resources.Open($"{Folder}{SetOf(place)}.json");
        return JsonNode.Parse(file)!.AsObject();
    }
}
