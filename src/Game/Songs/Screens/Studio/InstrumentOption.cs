/*
 * Holds the fixed table of instruments and turns a stored InstrumentType back into the name the
 * player reads.
 */
namespace KEL;

/// <summary>An instrument that can play a part of a remix.</summary>
/// <param name="InstrumentType">What the remix keeps of it.</param>
public sealed record InstrumentOption(string Name, string Category, string Icon, string InstrumentType)
{
    /// <summary>
    /// NameOf takes the first entry whose InstrumentType matches, so these values have to stay
    /// unique.
    /// </summary>
    public static readonly InstrumentOption[] All =
    [
        new("Vocals", "Voice", "\uf130", "Vocals"),
        new("Guitar", "Strings", "\uf7a6", "Guitar"),
        new("Bass", "Strings", "\uf7a6", "Bass"),
        new("Drums", "Percussion", "\uf2a1", "Drums"),
        new("Piano/Keys", "Keys", "\uf001", "Keys"),
        new("Synth", "Electronic", "\uf001", "Synth"),
        new("Saxophone", "Wind", "\uf001", "Saxophone"),
        new("Trumpet", "Brass", "\uf001", "Trumpet"),
        new("808/Sub Bass", "Electronic", "\uf025", "SubBass"),
        new("Drum Machine", "Electronic", "\uf2a1", "DrumMachine"),
        new("Strings Section", "Orchestral", "\uf001", "StringsSection"),
    ];

    /// <summary>
    /// "SubBass" gives "808/Sub Bass". The comparison is exact, including case, and a type that the
    /// table lacks comes back unchanged.
    /// </summary>
    public static string NameOf(string type) => Array.Find(All, option => option.InstrumentType == type)?.Name ?? type;
}
