/*
 * Reads the haircuts from "hairstyles" in the people catalogue once and keeps them in All, from
 * which Person takes shared instances, found by name or filtered in PickCut.
 */
using System.Text.Json;

namespace KEL.Art;

/// <summary>A haircut and who wears it.</summary>
internal sealed record Cut(string Name, int Slim, int Broad, bool HidesEars, bool UnderHat, int LightestSkin, int DarkestSkin, string[]? Genres)
{
    public static Cut[] All { get; } = [.. Catalogue.People.GetProperty("hairstyles").EnumerateObject().Select(Read)];

    /// <summary>
    /// Throws on a name that the catalogue lacks.
    /// </summary>
    public static Cut Named(string name) => All.First(c => c.Name == name);

    public bool IsCurly => Name is "afro" or "puffs" or "ringlets" or "taper";
    public bool IsHigh => Name is "afro" or "topbun" or "buns" or "puffs" or "mohawk" or "quiff";
    public bool HasStrands => Name is "long" or "wavy" or "wolf" or "side" or "fringe";

    private static Cut Read(JsonProperty cut)
    {
        var skins = cut.Value.TryGetProperty("skins", out var s) ? s : default;
        // A missing "slim" or "broad" counts as 0, and PickCut's weighted draw then leaves the cut
        // out for that build.
        int Number(string name) => cut.Value.TryGetProperty(name, out var n) ? n.GetInt32() : 0;
        bool Flag(string name, bool otherwise) => cut.Value.TryGetProperty(name, out var f) ? f.GetBoolean() : otherwise;
        // Skin limits count from 1 and include both ends; without a list they are 1 and 8.
        return new(cut.Name, Number("slim"), Number("broad"), Flag("hidesEars", false), Flag("underHat", true),
            skins.ValueKind == JsonValueKind.Array ? skins[0].GetInt32() : 1,
            skins.ValueKind == JsonValueKind.Array ? skins[1].GetInt32() : 8,
            cut.Value.TryGetProperty("genres", out var g) ? Catalogue.Texts(g) : null);
    }
}
