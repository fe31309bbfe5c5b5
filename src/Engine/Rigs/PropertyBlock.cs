namespace KEL.Engine;

/// <summary>Colours, numbers and pictures by property name: a material's own, or what a single renderer shows in their place.</summary>
public class PropertyBlock
{
    // Written under any of these names, read under all of them.
    private static readonly string[] Colour = ["_BaseColor", "_AlbedoColor", "_Color"];

    private readonly Dictionary<string, Rgba> colours = [];
    private readonly Dictionary<string, float> numbers = [];
    private readonly Dictionary<string, Picture?> pictures = [];

    public int Version { get; protected set; }

    public bool Has(string property) => colours.ContainsKey(property) || numbers.ContainsKey(property) || pictures.ContainsKey(property);
    public Rgba Color(string property) => colours.GetValueOrDefault(property, new Rgba(1, 1, 1));
    public float Number(string property) => numbers.GetValueOrDefault(property);
    public Picture? Picture(string property) => pictures.GetValueOrDefault(property);

    public void Set(string property, Rgba value)
    {
        if (colours.TryGetValue(property, out var old) && old == value)
        {
            return;
        }

        if (Colour.Contains(property))
        {
            foreach (var name in Colour)
            {
                colours[name] = value;
            }
        }
        else
        {
            colours[property] = value;
        }

        Version++;
    }

    public void Set(string property, float value)
    {
        if (numbers.TryGetValue(property, out var old) && old == value)
        {
            return;
        }

        numbers[property] = value;
        Version++;
    }

    public void Set(string property, Picture? value)
    {
        pictures[property] = value;
        Version++;
    }

    /// <summary>Holds what the other holds and nothing else, its version included.</summary>
    public void CopyFrom(PropertyBlock other)
    {
        Copy(other.colours, colours);
        Copy(other.numbers, numbers);
        Copy(other.pictures, pictures);
        Version = other.Version;

        static void Copy<T>(Dictionary<string, T> from, Dictionary<string, T> to)
        {
            to.Clear();
            foreach (var (key, value) in from)
            {
                to[key] = value;
            }
        }
    }
}
