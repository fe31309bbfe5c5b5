namespace KEL;

/// <summary>What is worn beside the clothes, and garments that join the wardrobe later.</summary>
public sealed partial class SaveCharacter
{
    // Only one of each can be worn.
    private static readonly string[] exclusive = ["Belt", "phones"];

    /// <summary>Puts an accessory on, or takes off one that is worn in the same materials.</summary>
    public void HandleAccessory(ClothingItem item, bool restoreAccessory)
    {
        if (Array.Find(exclusive, item.Name.Contains) is { } kind)
            AcccessoriesListgo.RemoveAll(worn => worn.Contains(kind));
        if (!UIMaster.previewMode && item.Category == "Instrument")
            lastInstrument = item.Name;

        var materials = item.Materials ?? [];
        // Hats and belts are cut for one sex, and say so in their first letter.
        foreach (var part in item.SceneObjects.Where(part => !part.Name.StartsWith(IsFemale ? 'm' : 'f')))
        {
            if (!UIMaster.previewMode)
                MakeRoomFor(part, item);
            var renderer = part.Get<SkinnedRenderer>();
            Material?[] dressed = renderer is null || materials.Count == 0 ? []
                : [.. renderer.Shared.Select((_, slot) => materials[Math.Min(slot, materials.Count - 1)])];
            var isSame = materials.Count == 0 || renderer is not null && renderer.Shared.SequenceEqual(dressed);
            part.Active = !isSame || restoreAccessory || GameManager.currentState == GameManager.State.LoadingSave || !part.Active;
            if (!isSame)
                renderer?.Shared = dressed;

            if (UIMaster.previewMode)
                continue;
            if (!part.Active)
                AcccessoriesListgo.RemoveAll(worn => worn == item.Name);
            else if (!AcccessoriesListgo.Contains(item.Name))
                AcccessoriesListgo.Add(item.Name);
        }
    }

    /// <summary>A nose has room for one pair of glasses, a head for one hat.</summary>
    private void MakeRoomFor(SceneObject part, ClothingItem item)
    {
        var pressed = part.Get<SkinnedRenderer>()?.Presses;
        foreach (var name in AcccessoriesListgo.Where(name => name != item.Name).ToArray())
        {
            if (!clothingItems.TryGetValue(name, out var worn) || !worn.SceneObjects.Exists(IsInTheWay))
                continue;
            AcccessoriesListgo.Remove(name);
            foreach (var other in worn.SceneObjects)
                other.Active = false;
        }

        bool IsInTheWay(SceneObject other) => other == part || pressed is not null && other.Get<SkinnedRenderer>()?.Presses == pressed;
    }

    /// <summary>Shows an accessory of a saved look.</summary>
    /// <returns>False for what the wardrobe doesn't have.</returns>
    public bool RestoreAccessory(string itemName, string category)
    {
        EnsureWholeWardrobe();
        return clothingItems.TryGetValue(itemName, out var item) && item.IsAccessory && EquipClothingCore(itemName, category, false, true, true);
    }

    /// <summary>Takes a garment for the stage into the wardrobe.</summary>
    /// <returns>False when it is there already.</returns>
    public bool RegisterAdditiveClothing(string stableId, string itemName, string category, List<SceneObject> parts)
    {
        if (parts.Count == 0 || !KELStageLookCatalog.MatchesContract(stableId, itemName, category) || parts.Distinct().Count() < parts.Count || !parts.TrueForAll(IsPart))
            throw new InvalidOperationException("Invalid additive clothing registration: " + itemName + ".");
        var isNew = !clothingItems.TryGetValue(itemName, out var known);
        if (known is not null && !(known is { GenderSpecific: true, MaleVariant.Count: 0 } && known.Category == category
            && known.SceneObjects.SequenceEqual(parts) && known.FemaleVariant.SequenceEqual(parts)))
        {
            throw new InvalidOperationException("An existing clothing item owns the permanent key: " + itemName + ".");
        }

        if (isNew)
            AddClothingItem(itemName, parts, materials: null, category, genderSpecific: true, maleVariant: null, femaleVariant: parts, additionalParts: null, secondaryMaterial: null, Basic, isFeatured: false, doesHide: false);
        foreach (var covered in Covered(category))
            covered.AddRange(parts.Except(covered).ToArray());
        return isNew;

        bool IsPart(SceneObject part) => part.Get<SkinnedRenderer>() is not null && part.Get<KELStageLookMetadata>()?.stableId == stableId && IsBelow(part);
    }

    private List<SceneObject>[] Covered(string category) => category switch
    {
        "Dress" => [TopList, BottomList],
        "Full Body" => [TopList, BottomList, FootwearList],
        "Shoes" => [FootwearList],
        _ => []
    };

    private bool IsBelow(SceneObject? part)
    {
        while (part is not null && part != Object)
            part = part.Parent;
        return part is not null;
    }
}
