namespace KEL.Engine;

/// <summary>A surface's colours, numbers and pictures by property name.</summary>
public sealed class Material(string name, string shader) : IMortal
{
    // Written under any of these names, read under all of them.
    private static readonly string[] Colour = ["_BaseColor", "_AlbedoColor", "_Color"];

    private readonly Dictionary<string, Rgba> colours = [];
    private readonly Dictionary<string, float> numbers = [];
    private readonly Dictionary<string, Picture?> pictures = [];
    private readonly HashSet<string> keywords = [];
    private readonly HashSet<string> passesOff = [];

    public string Name { get; set; } = name;
    /// <summary>The kind of surface: "Skin", "Cloth", "Hair" and so on.</summary>
    public string Shader { get; } = shader;
    public bool IsAlive { get; private set; } = true;
    public int Version { get; private set; }

    public bool Has(string property) => colours.ContainsKey(property) || numbers.ContainsKey(property) || pictures.ContainsKey(property);
    public Rgba Color(string property) => colours.GetValueOrDefault(property, new Rgba(1, 1, 1));
    public float Number(string property) => numbers.GetValueOrDefault(property);
    public Picture? Picture(string property) => pictures.GetValueOrDefault(property);

    public void Set(string property, Rgba value)
    {
        if (Colour.Contains(property))
        {
            foreach (string name in Colour)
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
        if (numbers.TryGetValue(property, out float old) && old == value)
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

    public bool Keyword(string name) => keywords.Contains(name);
    public bool Pass(string name) => !passesOff.Contains(name);

    public void Keyword(string name, bool on)
    {
        if (on ? keywords.Add(name) : keywords.Remove(name))
        {
            Version++;
        }
    }

    public void Pass(string name, bool on)
    {
        if (on ? passesOff.Remove(name) : passesOff.Add(name))
        {
            Version++;
        }
    }

    public IEnumerable<string> PictureProperties => pictures.Keys;

    public Material Copy()
    {
        var copy = new Material(Name, Shader);
        foreach (var (key, value) in colours)
        {
            copy.colours[key] = value;
        }

        foreach (var (key, value) in numbers)
        {
            copy.numbers[key] = value;
        }

        foreach (var (key, value) in pictures)
        {
            copy.pictures[key] = value;
        }

        copy.keywords.UnionWith(keywords);
        copy.passesOff.UnionWith(passesOff);
        return copy;
    }

    public void Destroy() => IsAlive = false;
}
