/*
 * Turns the live figure in the scene into a dictionary of part names and colours for the
 * appearance upload. BuildActiveArtistAppearance fills in the request's identity and lets Describe
 * write into its dictionary. Shown picks the active part of a list, and ColoursOf and ColourOf
 * read the colours from its materials. A part that isn't shown, such as hair or nose, leaves its
 * key out, while bodyType is then stored as null.
 */
namespace KEL;

/// <summary>Describes the artist by the parts that the figure shows, and their colours.</summary>
public static partial class SalesUploader
{
    private const int MostHairColours = 3;

    private static readonly string[] hairColours = ["hairColor", "hairColorSecondary", "hairColorTertiary"];
    /// <summary>
    /// The order is the preference: ColourOf takes the first of these that the material has, and
    /// gives null if it has none.
    /// </summary>
    private static readonly string[] colourProperties = ["_AlbedoColor", "_BaseColor", "_Color"];

    /// <summary>The look of the artist who stands in the scene; without one it is empty.</summary>
    public static ArtistAppearanceRequest BuildActiveArtistAppearance(string gameId, string bandName, string artistKey, int version)
    {
        var request = new ArtistAppearanceRequest { game_id = gameId, artist_key = artistKey, version = version, band_name = bandName };
        if (SaveCharacter.OfPlayer is { } figure)
            Describe(figure, bandName, request.appearance);
        return request;
    }

    private static void Describe(SaveCharacter figure, string bandName, Dictionary<string, object?> look)
    {
        // The male body is looked at first and wins if both are active. With neither active, the
        // gender comes from Attributes.
        var body = Shown([figure.MaleBody, figure.FemaleBody]);
        look["gender"] = body is null ? Attributes.gender : body == figure.MaleBody ? "Male" : "Female";
        look["bodyType"] = body?.Name;
        if (Shown(figure.HairListgo) is { } hair)
        {
            look["hair"] = hair.Name;
            // Zip stops at the shorter side. Materials coloured A, A, B give hairColor = A and
            // hairColorSecondary = B, and hairColorTertiary stays out.
            foreach (var (key, colour) in hairColours.Zip(ColoursOf(hair).Distinct().Take(MostHairColours)))
                look[key] = colour;
        }
        Add("eyebrow", Shown(figure.EyebrowListgo)?.Name);
        Add("nose", Shown(figure.NoseListgo)?.Name);
        if (Shown(figure.EyeListgo) is { } eyes)
        {
            look["eyes"] = eyes.Name;
            Add("eyeColor", ColourOf(SaveCharacter.Iris(eyes)));
        }
        Add("eyebase", Shown(figure.EyebaseListgo)?.Name);
        Add("skinMaterial", figure.currentSkin?.Name);
        AddGarment("top", figure.activeShirt, SaveCharacter.DefaultShirt, ["Shirt1Male", "Shirt1Female"]);
        AddGarment("bottom", figure.activePants, SaveCharacter.DefaultPants, ["Pants1Male", "Pants1Female"]);
        AddGarment("shoes", figure.activeShoes, SaveCharacter.DefaultShoes, ["ShoesMale", "ShoesFemale"]);
        look["CharName"] = bandName;
        look["modelType"] = Misc.Artist;

        void Add(string key, string? value)
        {
            if (value is not null)
                look[key] = value;
        }

        // Only the plain garments have a colour of the player's choice.
        void AddGarment(string key, string worn, string plainName, string[] plainParts)
        {
            // Null when none of the plain parts is active; then no colour is sent for this
            // garment.
            var plain = Shown(plainParts.Select(figure.Part));
            Add(key + "Color", plain is null ? null : ColoursOf(plain).FirstOrDefault());
            // The name of a worn garment wins. When worn is empty, plainName is sent if a plain
            // part is shown, otherwise the key is left out.
            Add(key, worn != "" ? worn : plain is null ? null : plainName);
        }
    }

    private static SceneObject? Shown(IEnumerable<SceneObject?> parts) => parts.FirstOrDefault(part => part is { Active: true });

    /// <summary>
    /// Empty material slots and materials without a known colour drop out in OfType. The part must
    /// have a SkinnedRenderer, as the result of Get is used unchecked.
    /// </summary>
    private static IEnumerable<string> ColoursOf(SceneObject part) => part.Get<SkinnedRenderer>()!.Shared.Select(ColourOf).OfType<string>();

    private static string? ColourOf(Material? material) =>
        material is not null && Array.Find(colourProperties, material.Has) is { } property ? HexColor.WriteWithAlpha(material.Color(property)) : null;
}
