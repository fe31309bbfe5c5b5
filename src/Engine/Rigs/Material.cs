/*
 * Describes a surface by a shader kind that stays fixed, a set of keywords and the properties that
 * PropertyBlock holds. Copy gives a living material with sets of its own, so switching keywords on
 * one leaves the other alone.
 */
namespace KEL.Engine;

/// <summary>How a surface looks.</summary>
public sealed class Material(string name, string shader) : PropertyBlock, IMortal
{
    private readonly HashSet<string> keywords = [];
    private readonly HashSet<string> passesOff = [];

    public string Name { get; set; } = name;
    /// <summary>The kind of surface: "Skin", "Cloth", "Hair" and so on.</summary>
    public string Shader { get; } = shader;
    public bool IsAlive { get; private set; } = true;

    public bool Keyword(string name) => keywords.Contains(name);
    public bool Pass(string name) => !passesOff.Contains(name);

    public void Keyword(string name, bool on)
    {
        // Add and Remove return false when nothing changes, so Version rises only for a real
        // switch.
        if (on ? keywords.Add(name) : keywords.Remove(name))
            Version++;
    }

    public Material Copy()
    {
        var copy = new Material(Name, Shader);
        copy.CopyFrom(this);
        copy.keywords.UnionWith(keywords);
        copy.passesOff.UnionWith(passesOff);
        return copy;
    }

    public void Destroy() => IsAlive = false;
}
