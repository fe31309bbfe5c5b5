namespace KEL.Engine;

/// <summary>Colours, numbers and pictures by property name: a material's own, or what a single renderer shows in their place.</summary>
public class PropertyBlock
{
    // Written under any of these names, read under all of them.
    private static readonly string[] colour = ["_BaseColor", "_AlbedoColor", "_Color"];

    // Figures are drawn beside the game: each change makes a new list, so that nobody reads one that is being written.
    private Dictionary<string, Rgba> colours = [];
    private Dictionary<string, float> numbers = [];
    private Dictionary<string, Picture?> pictures = [];

    public int Version { get; protected set; }

    public bool Has(string property) => colours.ContainsKey(property) || numbers.ContainsKey(property) || pictures.ContainsKey(property);
    public Rgba Color(string property) => colours.GetValueOrDefault(property, new Rgba(1, 1, 1));
    public float Number(string property) => numbers.GetValueOrDefault(property);
    public Picture? Picture(string property) => pictures.GetValueOrDefault(property);

    public void Set(string property, Rgba value)
    {
        if (colours.TryGetValue(property, out var old) && old == value)
            return;

        colours = With(colours, value, colour.Contains(property) ? colour : [property]);

        Version++;
    }

    public void Set(string property, float value)
    {
        if (numbers.TryGetValue(property, out var old) && old == value)
            return;

        numbers = With(numbers, value, property);
        Version++;
    }

    public void Set(string property, Picture? value)
    {
        pictures = With(pictures, value, property);
        Version++;
    }

    /// <summary>Holds what the other holds and nothing else, its version included.</summary>
    public void CopyFrom(PropertyBlock other)
    {
        (colours, numbers, pictures) = (other.colours, other.numbers, other.pictures);
        Version = other.Version;
    }

    private static Dictionary<string, T> With<T>(Dictionary<string, T> old, T value, params string[] names)
    {
        var changed = new Dictionary<string, T>(old);
        foreach (var name in names)
            changed[name] = value;
        return changed;
    }
}
