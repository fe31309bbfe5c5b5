/*
 * Holds two separate ways from a stored look to a figure. GameModelLoader copies a Character onto
 * renderers and lists of parts by matching names, and reads names and build back into the same
 * object. GameModelLoaderExample fetches a CharModels record from the database, replaces outdated
 * part names, has GameManager build the model and takes a picture of it before destroying it. The
 * two ways share no state.
 */
namespace KEL;

/// <summary>Somebody's looks in plain words.</summary>
public sealed class Character
{
    public int CharacterID { get; set; }
    public string CharacterName { get; set; } = "";
    public string Gender { get; set; } = "";
    public int Age { get; set; }
    public string HairName { get; set; } = "";
    public string LeftEyebrowName { get; set; } = "";
    public string RightEyebrowName { get; set; } = "";
    public string NoseName { get; set; } = "";
    public string SkinMaterialName { get; set; } = "";
    public string EyeMaterialName { get; set; } = "";
    public string MouthMaterialName { get; set; } = "";
    public string ActiveShirt { get; set; } = "";
    public string ActivePants { get; set; } = "";
    public string ActiveShoes { get; set; } = "";
    public float Skinny { get; set; }
    public float Muscle { get; set; }
    public float Fat { get; set; }
    public float Obese { get; set; }
}

/// <summary>Puts a plain look onto single parts of a face, and reads it off them.</summary>
public sealed class GameModelLoader : SceneComponent
{
    public Character characterData { get; set; } = new();
    public SkinnedRenderer? leftEyeRenderer { get; set; }
    public SkinnedRenderer? rightEyeRenderer { get; set; }
    public List<Material> eyeMaterials { get; set; } = [];
    public SkinnedRenderer? mouthRenderer { get; set; }
    public List<Material> mouthMaterials { get; set; } = [];
    public List<SceneObject> HairList { get; set; } = [];
    public List<SceneObject> LeftEyebrowList { get; set; } = [];
    public List<SceneObject> RightEyebrowList { get; set; } = [];
    public List<Material> SkinMatList { get; set; } = [];
    /// <summary>The figure whose build is formed.</summary>
    public SaveCharacter? figure { get; set; }

    /// <summary>
    /// The two kinds of name behave differently when nothing matches: an unknown material leaves
    /// the renderers as they are, while an unknown part name hides its whole list. Without a figure
    /// the build is skipped.
    /// </summary>
    public void LoadFromCharacterData()
    {
        var look = characterData;
        Paint(eyeMaterials, look.EyeMaterialName, leftEyeRenderer, rightEyeRenderer);
        Paint(mouthMaterials, look.MouthMaterialName, mouthRenderer);
        Show(HairList, look.HairName);
        Show(LeftEyebrowList, look.LeftEyebrowName);
        Show(RightEyebrowList, look.RightEyebrowName);
        // These shape keys must stay the same as those SaveToCharacterData reads, or a look would
        // not survive being saved and loaded.
        figure?.SetShape("Skinny", look.Skinny);
        figure?.SetShape("Muscle1", look.Muscle);
        figure?.SetShape("Fat1", look.Fat);
        figure?.SetShape("Obese1", look.Obese);
    }

    /// <summary>
    /// Writes into the present characterData, not a new one, so fields that are not read here keep
    /// their values. An eye or mouth renderer that is absent or has no material also leaves the old
    /// name in place.
    /// </summary>
    public void SaveToCharacterData()
    {
        var look = characterData;
        // The left eye speaks for both, as loading paints the two with one material.
        if (leftEyeRenderer?.Shared.FirstOrDefault() is { } eye)
            look.EyeMaterialName = eye.Name;
        if (mouthRenderer?.Shared.FirstOrDefault() is { } mouth)
            look.MouthMaterialName = mouth.Name;
        (look.HairName, look.LeftEyebrowName, look.RightEyebrowName) = (Shown(HairList), Shown(LeftEyebrowList), Shown(RightEyebrowList));
        if (figure is { } built)
            (look.Skinny, look.Muscle, look.Fat, look.Obese) = (built.GetShape("Skinny"), built.GetShape("Muscle1"), built.GetShape("Fat1"), built.GetShape("Obese1"));
    }

    private static void Paint(List<Material> known, string name, params ReadOnlySpan<SkinnedRenderer?> on)
    {
        if (known.Find(material => material.Name == name) is not { } material)
            return;
        // Only the first slot is replaced: [a, b, c] becomes [material, b, c]. For a null renderer
        // the right side is not evaluated either, so reading its Shared cannot fail.
        foreach (var renderer in on)
            renderer?.Shared = [material, .. renderer.Shared.Skip(1)];
    }

    private static void Show(List<SceneObject> parts, string name)
    {
        foreach (var part in parts)
            part.Active = part.Name == name;
    }

    /// <summary>
    /// The first active part in list order gives the name; with none active the name is empty.
    /// </summary>
    private static string Shown(List<SceneObject> parts) => parts.Find(part => part.Active)?.Name ?? "";
}

/// <summary>Builds another artist from what the career knows of their looks, also under the names that parts once had.</summary>
public sealed class GameModelLoaderExample : DeveloperTool
{
    /// <summary>
    /// Each name is looked up once and the result is not looked up again, so an entry must lead
    /// straight to the present name.
    /// </summary>
    private static readonly Dictionary<string, string> OldToNewObjectMap = new()
    {
        ["oldHair01"] = "hairShortA", ["oldHair02"] = "hairShortB", ["oldEyeType01"] = "newEyeRound"
    };

    private const string Model = "ArtistModel";

    public string Artist { get; set; } = "";
    /// <summary>Above 0 it counts in place of the name.</summary>
    public int Id { get; set; }
    public string Pose { get; set; } = "standing";
    public ImageSource? Picture { get; private set; }

    public void Load()
    {
        // One constant names the model both for building and for finding it, so the two calls must
        // keep using the same one. The picture has to be taken before DestroyNow, and a model that
        // is not found is simply not destroyed.
        LoadGameModel(Artist, Pose, Model, Id);
        var model = Scene.Find(Model);
        Picture = FigureBench.Picture(model, Pose);
        model?.DestroyNow();
    }

    public static void LoadGameModel(string charName, string? pose, string modelType, int charID)
    {
        var look = charID < 1 ? Db.QueryFirstRecord<CharModels>("SELECT * FROM charmodels WHERE CharName = ? LIMIT 1", charName)
            : Db.QueryFirstRecord<CharModels>("SELECT * FROM charmodels WHERE CharID = ? LIMIT 1", charID);
        if (look is null)
        {
            // Nothing is built without a record, and the caller learns of it only through the log,
            // since the method returns nothing.
            Log.Warn($"No record found for: {charName} / charID {charID}");
            return;
        }
        (look.hair, look.eyebrow, look.nose) = (Now(look.hair), Now(look.eyebrow), Now(look.nose));
        (look.eyebase, look.eyes, look.bodyType) = (Now(look.eyebase), Now(look.eyes), Now(look.bodyType));
        GameManager.LoadAppearanceModel(look, pose, modelType);
        Log.Info("Game Model Loaded Successfully.");
    }

    /// <summary>
    /// For example, oldHair01 becomes hairShortA; a name the map lacks comes back unchanged, and
    /// null stays null.
    /// </summary>
    private static string? Now(string? name) => name is not null && OldToNewObjectMap.TryGetValue(name, out var today) ? today : name;
}
