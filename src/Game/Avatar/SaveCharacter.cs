namespace KEL;

/// <summary>A person on the stage: the parts to choose from, what can be worn, and what is worn now.</summary>
public sealed partial class SaveCharacter : SceneComponent
{
    // An entry's place in these lists is what saved looks remember.
    public List<SceneObject> FemaleBodyList { get; private set; } = [];
    public List<SceneObject> MaleBodyList { get; private set; } = [];
    public List<SceneObject> HairListgo { get; private set; } = [];
    public List<SceneObject> EyeListgo { get; private set; } = [];
    public List<SceneObject> EyebaseListgo { get; private set; } = [];
    public List<SceneObject> BeardListgo { get; private set; } = [];
    public List<SceneObject> NoseListgo { get; private set; } = [];
    public List<SceneObject> EyebrowListgo { get; private set; } = [];
    public List<SceneObject> BodyListgo { get; private set; } = [];
    public List<SceneObject> LogoList { get; private set; } = [];
    /// <summary>What the default look shows.</summary>
    public List<SceneObject> resetChar { get; private set; } = [];
    public List<Material> SkinMatList { get; private set; } = [];
    // What covers each part of the body: a dress stands in two of them.
    public List<SceneObject> TopList { get; private set; } = [];
    public List<SceneObject> BottomList { get; private set; } = [];
    public List<SceneObject> FootwearList { get; private set; } = [];

    public SceneObject? MaleBody { get; private set; }
    public SceneObject? FemaleBody { get; private set; }
    /// <summary>Closed: smiles and is sad.</summary>
    public SceneObject? Mouth1 { get; private set; }
    /// <summary>Open: laughs, is angry or shocked.</summary>
    public SceneObject? Mouth2 { get; private set; }

    public Material? DefaultSkin { get; private set; }
    public Material? currentSkin { get; set; }
    /// <summary>The skin of the body shown now; shoes that leave some bare wear it too.</summary>
    public Material? BodyMaterial { get; set; }

    /// <summary>The names of what is worn; a dress is in two of them, an outfit in all three.</summary>
    public string activeShirt { get; set; } = "";
    public string activePants { get; set; } = "";
    public string activeShoes { get; set; } = "";
    public List<string> AcccessoriesListgo { get; } = [];
    public string lastInstrument { get; private set; } = "";
    public List<Material> TattooListgo { get; } = [];

    // 100 is the full shape.
    public float skinny { get; set; }
    public float fat { get; set; }
    public float muscle { get; set; }
    public float obese { get; set; }
    public float wideHead { get; set; }
    public float narrowHead { get; set; }
    public float angleHead { get; set; }

    private readonly Dictionary<string, Material> ownMaterials = [];

    /// <summary>Skin, hair and eyes that nobody else wears.</summary>
    public IEnumerable<Material> OwnMaterials => ownMaterials.Values;

    protected override void Created()
    {
        if (Figures.Plan is not { } plan)
        {
            return;
        }

        List<SceneObject> Parts(string list) => [.. plan.Lists[list].Select(Part)];
        (FemaleBodyList, MaleBodyList, BodyListgo) = (Parts(nameof(FemaleBodyList)), Parts(nameof(MaleBodyList)), Parts(nameof(BodyListgo)));
        (HairListgo, BeardListgo, EyebrowListgo) = (Parts(nameof(HairListgo)), Parts(nameof(BeardListgo)), Parts(nameof(EyebrowListgo)));
        (EyeListgo, EyebaseListgo, NoseListgo) = (Parts(nameof(EyeListgo)), Parts(nameof(EyebaseListgo)), Parts(nameof(NoseListgo)));
        (LogoList, resetChar) = (Parts(nameof(LogoList)), Parts(nameof(resetChar)));
        (TopList, BottomList, FootwearList) = (Parts(nameof(TopList)), Parts(nameof(BottomList)), Parts(nameof(FootwearList)));
        SkinMatList = [.. plan.Lists[nameof(SkinMatList)].Select(plan.Material)];
        DefaultSkin = currentSkin = plan.Material(nameof(DefaultSkin));
        TakeOwnMaterials();
        (MaleBody, FemaleBody, Mouth1, Mouth2) = (Part("body"), Part("body_female"), Part("mouth1"), Part("mouth2"));
    }

    protected override void Started() => EnsureClothingItemsInitialized();

    protected override void Destroyed()
    {
        foreach (var material in ownMaterials.Values)
            material.Destroy();
    }

    /// <summary>Skin, hair and eyes of one person colour nobody else's.</summary>
    private void TakeOwnMaterials()
    {
        foreach (var part in Object.Below<SkinnedRenderer>(true))
            part.Shared = [.. part.Shared.Select(Own)];
        BodyMaterial = ownMaterials[nameof(DefaultSkin)];
        // Muscles are drawn on single parts of the body.
        foreach (var part in MaleBodyList.Concat(FemaleBodyList))
            part.Get<SkinnedRenderer>()!.Shared = [ownMaterials[part.Name] = BodyMaterial.Copy()];

        Material? Own(Material? shared)
        {
            if (shared is null || !(shared.Shader is "Skin" or "Hair" or "Hair Soft" or "Iris" || shared.Name == "Brow"))
                return shared;
            if (!ownMaterials.TryGetValue(shared.Name, out var own))
                ownMaterials[shared.Name] = own = shared.Copy();
            return own;
        }
    }

    /// <summary>A part or a group of parts by its name.</summary>
    internal SceneObject Part(string name) => Object.Child(name) ?? Figures.Part((Node)Object, name).Object;
}
