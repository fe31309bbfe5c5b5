namespace KEL;

/// <summary>Putting clothes on: what a garment replaces goes, and nobody is left without.</summary>
public sealed partial class SaveCharacter
{
    internal const string DefaultShirt = "Default Shirt", DefaultPants = "Default Pants", DefaultShoes = "Default Shoes";

    /// <param name="isReset">The garment is only put on: nothing is remembered or saved, and no gap is filled.</param>
    /// <returns>Whether the wardrobe has it for this person.</returns>
    public bool EquipClothing(string clothItemName, string clothType, bool calledFromShop, bool isReset) =>
        EquipClothingCore(clothItemName, clothType, calledFromShop, isReset, false);

    /// <param name="restoreAccessory">An accessory is shown, whether it was there or not.</param>
    public bool EquipClothingCore(string clothItemName, string clothType, bool calledFromShop, bool isReset, bool restoreAccessory)
    {
        EnsureWholeWardrobe();
        if (!clothingItems.TryGetValue(clothItemName, out var item))
        {
            Log.Error("Item with key '" + clothItemName + "' not found in clothingItems.");
            return false;
        }
        if (KELStageLookCatalog.IsStageItem(item.Name, item.Category) && !IsFemale)
            return false;

        if (item.IsAccessory)
        {
            HandleAccessory(item, restoreAccessory);
        }
        else
        {
            ResetClothingByCategory(item.Category is "Full Body" or "Dress" or "Tuxedo" or "Catsuit" ? item.Category : clothType, clothItemName, item);
            Wear(item);
        }
        if (UIMaster.previewMode || isReset)
            return true;
        UpdateActiveClothingRecord(clothType, clothItemName);
        NakedCheck();
        WardrobeFit.RefreshFor(this);
        saveSkipPlayerOnLoad();
        return true;
    }

    /// <summary>Wears it for show: nothing is remembered.</summary>
    public void PutOn(string name)
    {
        EnsureWholeWardrobe();
        EquipClothingCore(name, clothingItems[name].Category, false, true, true);
    }

    /// <summary>The career begins in these clothes, and they belong to the player.</summary>
    public void BeginIn(IEnumerable<string> garments)
    {
        EnsureWholeWardrobe();
        List<ClothingItem> items = [.. garments.Select(name => clothingItems[name])];
        Own(items);
        foreach (var item in items)
            EquipClothing(item.Name, item.Category, calledFromShop: false, isReset: false);
    }

    private void EnsureWholeWardrobe()
    {
        EnsureClothingItemsInitialized();
        AddClothingEntries(AllPacks);
    }

    private void Wear(ClothingItem item)
    {
        foreach (var part in item.SceneObjects)
        {
            part.Active = true;
            if (part.Get<SkinnedRenderer>() is { Shared.Length: > 0 } renderer && item.Materials is { Count: > 0 } materials)
            {
                renderer.Shared = renderer.Shared.Length == 1
                    ? [materials[Math.Min(item.SingleMaterialIndex, materials.Count - 1)]]
                    : [.. renderer.Shared.Select((_, slot) => materials[Math.Min(slot, materials.Count - 1)])];
            }
        }
        foreach (var part in item.MaleVariant.Concat(item.FemaleVariant))
            part.Active = false;
        if (!item.GenderSpecific)
            return;
        foreach (var part in Gender == "Male" ? item.MaleVariant : item.FemaleVariant)
            part.Active = true;
    }

    /// <summary>Takes off what a garment of the category replaces.</summary>
    public void ResetClothingByCategory(string category, string clothItem, ClothingItem clothingItemDetails)
    {
        if (category is "Shirt" or "Tuxedo" or "Dress" or "Catsuit" or "Full Body")
        {
            // Prints go with their shirt, and only with it.
            resetLogos();
            DeactivateAllTops(clothingItemDetails);
        }
        if (category is "Pants" or "Shorts" or "Skirt" or "Tuxedo" or "Dress" or "Catsuit" or "Full Body")
            DeactivateAllBottoms(clothingItemDetails);
        if (category is "Shoes" or "Full Body")
            DeactivateAllFootwear(clothingItemDetails);
    }

    public void DeactivateAllTops(ClothingItem clothingItem) => TakeOff(TopList, clothingItem);
    public void DeactivateAllBottoms(ClothingItem clothingItem) => TakeOff(BottomList, clothingItem);
    public void DeactivateAllFootwear(ClothingItem clothingItem) => TakeOff(FootwearList, clothingItem);

    private static void TakeOff(List<SceneObject> worn, ClothingItem but)
    {
        foreach (var part in worn)
        {
            if (!but.SceneObjects.Contains(part))
                part.Active = false;
        }
    }

    public bool IsAnyTopActive() => TopList.Exists(part => part.Active);
    public bool IsAnyBottomActive() => BottomList.Exists(part => part.Active);
    public bool IsAnyFootwearActive() => FootwearList.Exists(part => part.Active);

    /// <summary>Remembers what is worn where, by the place the garment was chosen for.</summary>
    public void UpdateActiveClothingRecord(string clothType, string clothItem)
    {
        if (clothType is "Shirt" or "Dress" or "Tuxedo" or "Catsuit" or "Full Body")
            activeShirt = clothItem;
        if (clothType is "Pants" or "Shorts" or "Skirt" or "Dress" or "Tuxedo" or "Catsuit" or "Full Body")
            activePants = clothItem;
        if (clothType is "Shoes" or "Full Body")
            activeShoes = clothItem;
    }

    /// <summary>Dresses what is bare. Men may go without a shirt.</summary>
    public void NakedCheck()
    {
        // The trousers of a suit go with its jacket: put on again, they would bring it back.
        if (activePants != activeShirt && clothingItems.GetValueOrDefault(activePants) is { needsShirtOnReplacement: true })
        {
            Fill("Pants", DefaultPants);
            Fill("Shirt", activeShirt);
        }
        if (!IsAnyTopActive() && (IsFemale || activeShirt != "No Shirt"))
            Fill("Shirt", DefaultShirt);
        if (!IsAnyBottomActive())
            Fill("Pants", DefaultPants);
        if (!IsAnyFootwearActive())
            Fill("Shoes", DefaultShoes);

        void Fill(string place, string garment)
        {
            EquipClothingCore(garment, place, false, true, false);
            UpdateActiveClothingRecord(place, garment);
        }
    }

    /// <summary>Hides all prints on shirts.</summary>
    public void resetLogos()
    {
        foreach (var print in LogoList)
            print.Active = false;
    }
}
