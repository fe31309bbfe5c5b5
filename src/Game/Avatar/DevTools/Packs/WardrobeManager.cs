/*
 * Keeps a catalogue of garments by name, puts them on a figure and remembers one worn item for
 * each category. PackWardrobe fills the catalogue from Packs when it is created; EquipClothing
 * looks a name up, lets the subclass's Wear change the scene and then records the choice.
 * WardrobeManager switches parts that already stand in the scene, while WardrobeManagerRedux
 * copies templates and destroys the copies again. To bring back a saved state,
 * SetCurrentWardrobeData comes first and ReEquipFromData after it. CharScreen passes requests on
 * to a WardrobeManager.
 */
namespace KEL;

/// <summary>A wardrobe filled from packs. How a garment is put on differs.</summary>
public abstract class PackWardrobe : SceneComponent
{
    private CharacterWardrobeData currentWardrobeData = new();

    public Dictionary<string, ClothingItem> clothingItems { get; } = [];

    /// <summary>What it is filled from when it is made.</summary>
    public IReadOnlyList<ClothingPackDefinition> Packs { get; set; } = [];

    /// <summary>
    /// Hands out the live record and not a copy, so later equipping changes what the caller holds.
    /// </summary>
    public CharacterWardrobeData GetCurrentWardrobeData() => currentWardrobeData;
    public void SetCurrentWardrobeData(CharacterWardrobeData data) => currentWardrobeData = data;

    /// <summary>A garment that is only tried on is worn and remembered like any other.</summary>
    /// <returns>Whether the wardrobe has it.</returns>
    public bool EquipClothing(string itemName, bool isPreview)
    {
        if (!clothingItems.TryGetValue(itemName, out var item))
        {
            Log.Warn($"EquipClothing: Item '{itemName}' not found in dictionary.");
            return false;
        }
        Log.Info($"Equipping item: {itemName} | Category: {item.Category}");
        // Wear runs before the record is written, because WardrobeManagerRedux reads the
        // category's old entry to know what to take off. Written earlier, the entry would name the
        // new garment and the old copies would stay on.
        Wear(item);
        currentWardrobeData.currentEquippedItems[item.Category] = itemName;
        return true;
    }

    public void ReEquipFromData()
    {
        // The loop runs over a snapshot because EquipClothing writes into the same dictionary. A
        // saved category that differs from the garment's own would add a key in the middle of the
        // loop.
        foreach (var (category, item) in currentWardrobeData.currentEquippedItems.ToArray())
        {
            Log.Info($"Re-equipping {category} => {item}");
            EquipClothing(item, false);
        }
    }

    protected static bool IsMale => Attributes.gender == "Male";

    protected abstract void Wear(ClothingItem item);

    /// <summary>Each slot takes its material, those past the end the last one.</summary>
    protected static void Dress(SceneObject part, List<Material?>? materials)
    {
        // With three slots and two materials the slots take materials 0, 1 and 1. A null or empty
        // list leaves the renderer as it is.
        if (part.Get<SkinnedRenderer>() is { } renderer && materials is { Count: > 0 })
            renderer.Shared = [.. renderer.Shared.Select((_, slot) => materials[Math.Min(slot, materials.Count - 1)])];
    }

    protected static void DressAdditional(SceneObject part, Material? material)
    {
        // Unlike Dress, this replaces the first slot alone and keeps the others.
        if (material is not null && part.Get<SkinnedRenderer>() is { } renderer)
            renderer.Shared = [material, .. renderer.Shared.Skip(1)];
    }

    /// <summary>
    /// Packs must be set before this runs, as it is read only here. When two packs use one item
    /// name, the earlier one wins.
    /// </summary>
    protected override void Created()
    {
        foreach (var pack in Packs)
        {
            Log.Info("Loading items from pack: " + pack.PackName);
            foreach (var item in pack.Items)
            {
                if (clothingItems.TryAdd(item.ItemName, Of(item, pack.PackName)))
                    Log.Info($"Added item: {item.ItemName} from pack {pack.PackName}");
                else
                    Log.Warn($"Item {item.ItemName} already exists, skipping.");
            }
        }
    }

    private static ClothingItem Of(ClothingItemDefinition item, string pack) => new()
    {
        Name = item.ItemName, Category = item.Category, Pack = pack, IsAccessory = item.IsAccessory, isFeaturedItem = item.IsFeaturedItem,
        hidesAllOtherClothing = item.HideAllOtherClothing, GenderSpecific = item.GenderSpecific, SceneObjects = item.SceneObjects,
        Materials = item.Materials, MaleVariant = item.MaleVariant, FemaleVariant = item.FemaleVariant,
        AdditionalParts = item.AdditionalParts, SecondaryMaterial = item.SecondaryMaterial,
    };
}

/// <summary>The garments stand on the scene and are switched on and off.</summary>
public sealed class WardrobeManager : PackWardrobe
{
    protected override void Wear(ClothingItem item)
    {
        foreach (var other in clothingItems.Values)
        {
            // A garment that hides all others switches off everything but itself. One that is no
            // accessory switches off its whole category, its own parts included. An accessory
            // without the hiding flag switches off nothing.
            if (item.hidesAllOtherClothing && other != item || !item.IsAccessory && other.Category == item.Category)
            {
                foreach (var part in PartsOf(other))
                    part.Active = false;
            }
        }

        // Showing has to follow hiding, since the loop above may just have switched off this
        // garment's own parts.
        Show(item.SceneObjects);
        if (item.GenderSpecific)
        {
            // The loop above leaves an accessory's own parts alone, so the variant for the other
            // gender is switched off here.
            foreach (var part in IsMale ? item.FemaleVariant : item.MaleVariant)
                part.Active = false;
            Show(IsMale ? item.MaleVariant : item.FemaleVariant);
        }
        foreach (var part in item.AdditionalParts)
        {
            part.Active = true;
            DressAdditional(part, item.SecondaryMaterial);
        }

        void Show(List<SceneObject> parts)
        {
            foreach (var part in parts)
            {
                part.Active = true;
                Dress(part, item.Materials);
            }
        }
    }

    private static IEnumerable<SceneObject> PartsOf(ClothingItem item) =>
        [.. item.SceneObjects, .. item.MaleVariant, .. item.FemaleVariant, .. item.AdditionalParts];
}

/// <summary>The garments are templates: what is worn is a copy, which goes when it is taken off.</summary>
public sealed class WardrobeManagerRedux : PackWardrobe
{
    private const string Hair = "Hair";

    /// <summary>
    /// Copies by item name. TakeOff leaves the key with an empty list, so a key alone does not mean
    /// that the garment is worn.
    /// </summary>
    public Dictionary<string, List<SceneObject>> activeInstances { get; } = [];
    /// <summary>Where the copies hang.</summary>
    public SceneObject? clothingParent { get; set; }

    public void EquipHair(string hairName)
    {
        if (!EquipClothing(hairName, false))
            Log.Warn($"Failed to equip hair style '{hairName}'");
    }

    public void SetHairColor(Rgba color)
    {
        if (!GetCurrentWardrobeData().currentEquippedItems.TryGetValue(Hair, out var item))
        {
            Log.Warn("No hair item is currently equipped, cannot set hair color.");
            return;
        }
        if (activeInstances.GetValueOrDefault(item) is not { Count: > 0 } copies)
        {
            Log.Warn($"No active instances found for hair item '{item}'.");
            return;
        }
        foreach (var copy in copies)
        {
            if (copy.Get<SkinnedRenderer>()?.Own(0) is { } own)
                own.Set("_BaseColor", color);
        }

        Log.Info($"Set hair color to {color} for item '{item}'.");
    }

    protected override void Wear(ClothingItem item)
    {
        if (item.hidesAllOtherClothing)
        {
            // The keys are enumerated lazily while garments come off. This works because TakeOff
            // empties a list and removes no key from the dictionary.
            foreach (var other in activeInstances.Keys.Where(name => name != item.Name))
                TakeOff(other);
        }

        // When the same garment is put on again, the old entry names the garment itself, so its
        // earlier copies go before new ones are made.
        if (!item.IsAccessory && GetCurrentWardrobeData().currentEquippedItems.TryGetValue(item.Category, out var before))
            TakeOff(before);
        foreach (var part in item.SceneObjects.Concat(!item.GenderSpecific ? [] : IsMale ? item.MaleVariant : item.FemaleVariant))
            Dress(Copy(item, part), item.Materials);
        foreach (var part in item.AdditionalParts)
            DressAdditional(Copy(item, part), item.SecondaryMaterial);
    }

    private Node Copy(ClothingItem item, SceneObject template)
    {
        var copy = Figures.CopyPart(template, clothingParent);
        copy.Active = true;
        if (!activeInstances.TryGetValue(item.Name, out var copies))
            activeInstances[item.Name] = copies = [];
        copies.Add(copy);
        return copy;
    }

    private void TakeOff(string item)
    {
        if (!activeInstances.TryGetValue(item, out var copies))
            return;
        foreach (var copy in copies)
            copy.DestroyNow();
        // A list left full would hand destroyed copies to SetHairColor.
        copies.Clear();
    }
}

/// <summary>The screen in front of a wardrobe.</summary>
public sealed class CharScreen : SceneComponent
{
    public WardrobeManager wardrobeManager { get; set; } = null!;

    public void equipItem(string title) => wardrobeManager.EquipClothing(title, false);

    public bool PreviewClothing(string itemTitle, string tCategory, bool newItem)
    {
        // The category given here goes only into the log; the garment is recorded under its own.
        Log.Info($"[CharacterScreen] Previewing {itemTitle} in {tCategory}");
        wardrobeManager.EquipClothing(itemTitle, true);
        return true;
    }
}
