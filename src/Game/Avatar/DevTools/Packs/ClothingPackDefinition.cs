namespace KEL;

/// <summary>Clothes that come together.</summary>
public sealed class ClothingPackDefinition
{
    public string PackName { get; set; } = "";
    public List<ClothingItemDefinition> Items { get; set; } = [];
}

public sealed class ClothingItemDefinition
{
    public string ItemName { get; set; } = "";
    /// <summary>One item a category is worn, accessories aside.</summary>
    public string Category { get; set; } = "";
    public bool IsFeaturedItem { get; set; }
    public bool HideAllOtherClothing { get; set; }
    public bool IsAccessory { get; set; }
    public bool GenderSpecific { get; set; }
    public List<SceneObject> SceneObjects { get; set; } = [];
    public List<Material?> Materials { get; set; } = [];
    public List<SceneObject> MaleVariant { get; set; } = [];
    public List<SceneObject> FemaleVariant { get; set; } = [];
    public List<SceneObject> AdditionalParts { get; set; } = [];
    /// <summary>Of the additional parts.</summary>
    public Material? SecondaryMaterial { get; set; }
}

/// <summary>What is worn, by category: all that the wardrobe's file holds.</summary>
public sealed class CharacterWardrobeData
{
    public Dictionary<string, string> currentEquippedItems { get; set; } = [];
}
