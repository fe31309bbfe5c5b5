namespace KEL;

/// <summary>Something a person can wear or hold, with the parts it shows and their materials.</summary>
public sealed class ClothingItem
{
    /// <summary>Its key in the wardrobe, in saved looks and among the player's belongings.</summary>
    public string Name
    {
        get;
        set
        {
            field = value;
            isDefault = value.StartsWith("Default", StringComparison.OrdinalIgnoreCase);
        }
    } = "";

    public List<SceneObject> SceneObjects { get; set; } = [];
    /// <summary>By slot; without any the parts keep their own.</summary>
    public List<Material?>? Materials { get; set; } = [];
    /// <summary>Which of them a part with one slot takes.</summary>
    internal int SingleMaterialIndex => Name.Contains("Tuxedo") ? 1 : 0;
    public bool GenderSpecific { get; set; }
    public List<SceneObject> MaleVariant { get; set; } = [];
    public List<SceneObject> FemaleVariant { get; set; } = [];
    public List<SceneObject> AdditionalParts { get; set; } = [];
    public Material? SecondaryMaterial { get; set; }

    public string Category
    {
        get;
        set
        {
            field = value;
            (UmbrellaCategory, var covers) = value.ToLowerInvariant() switch
            {
                "shirt" => ("Top (shirt)", "T"),
                "pants" => ("Bottom (pants)", "B"),
                "shoes" => ("Footwear (shoes)", "F"),
                "dress" or "tuxedo" or "suit" => ("Top And Bottom (dress, tuxedo, suit)", "TB"),
                "full body" => ("Full Body", "TBF"),
                "accessory" => ("Accessory", ""),
                _ => ("Unknown", ""),
            };
            (needsShirtOnReplacement, needsPantsOnReplacement, needsShoesOnReplacement) = (covers.Contains('T'), covers.Contains('B'), covers.Contains('F'));
        }
    } = "";

    public string UmbrellaCategory { get; private set; } = "";
    /// <summary>Worn beside the clothes, not in place of any.</summary>
    public bool IsAccessory { get; set; }
    public string Pack { get; set; } = "";
    public bool isFeaturedItem { get; set; }
    public bool isDefault { get; private set; }
    public bool hidesAllOtherClothing { get; set; }
    public bool needsPantsOnReplacement { get; private set; }
    public bool needsShirtOnReplacement { get; private set; }
    public bool needsShoesOnReplacement { get; private set; }

    /// <summary>None when no such body can wear it.</summary>
    public List<SceneObject> PartsFor(string gender) => !GenderSpecific ? SceneObjects : gender == "Male" ? MaleVariant : FemaleVariant;
}
