/*
 * Keeps the garments a character can wear, keyed by name, and records in the Inventory table which
 * of them the player owns. Basic garments and those of the two installers come in once through
 * EnsureClothingItemsInitialized; packs come in through AddClothingEntries, which may be repeated
 * because AddPack skips known names. Being in the wardrobe is not owning: GrantPack first adds a
 * pack and then passes its garments to Own, which writes the missing rows.
 */
namespace KEL;

/// <summary>The wardrobe: basic clothes from the start, outfit packs when they are asked for.</summary>
public sealed partial class SaveCharacter
{
    /// <summary>
    /// AllPacks is no pack of its own but stands for all those in the list below. Basic is left out
    /// of the lists by pack, so GrantPack can't grant it.
    /// </summary>
    private const string Basic = "Basic", AllPacks = "ClothingBundle";

    private static readonly string[] packs =
    [
        "CyberDivaEnsemblePack", "RedMetallicCatsuitPack", "PoisonPinkCostume", "NightshadeTributeOutfitPack", "ChromeEraAttirePack", "MoonlightSuitPack",
    ];

    /// <summary>
    /// Keeps the order in which garments were added, which is also the order of the lists handed
    /// out.
    /// </summary>
    private readonly OrderedDictionary<string, ClothingItem> clothingItems = [];
    private bool clothingItemsInitialized;

    internal bool HasStageLooks { get; set; }

    public void EnsureClothingItemsInitialized()
    {
        if (clothingItemsInitialized)
            return;
        // Set before the work, so that a call coming back here from an installer returns at once
        // instead of starting over.
        clothingItemsInitialized = true;
        AddPack(Basic);
        KELNewHairInstaller.Ensure(this);
        KELStageLookInstaller.Ensure(this);
    }

    /// <summary>Takes a garment into the wardrobe. A name that is there already is refused.</summary>
    public void AddClothingItem(string name, List<SceneObject> sceneObjects, List<Material?>? materials, string category, bool genderSpecific,
        List<SceneObject>? maleVariant, List<SceneObject>? femaleVariant, List<SceneObject>? additionalParts, Material? secondaryMaterial,
        string packName, bool isFeatured, bool doesHide)
    {
        if (CharacterLoadLog.Verbose)
        {
            Log.Info("Adding " + name + " to clothingItems.");
        }

        // Add throws on a name that is taken, so callers look first. Missing variants become empty
        // lists, which Wear can walk without a check, while null materials stay null and leave the
        // parts in what they have on.
        clothingItems.Add(name, new()
        {
            Name = name,
            SceneObjects = sceneObjects,
            Materials = materials,
            Category = category,
            GenderSpecific = genderSpecific,
            MaleVariant = maleVariant ?? [],
            FemaleVariant = femaleVariant ?? [],
            AdditionalParts = additionalParts ?? [],
            SecondaryMaterial = secondaryMaterial,
            IsAccessory = category.Equals("Accessories", StringComparison.OrdinalIgnoreCase)
                || category.Equals("Instrument", StringComparison.OrdinalIgnoreCase),
            Pack = packName,
            isFeaturedItem = isFeatured,
            hidesAllOtherClothing = doesHide,
        });
    }

    /// <summary>Adds what is missing of the packs whose name the text begins with, or of all.</summary>
    public void AddClothingEntries(string pack)
    {
        if (CharacterLoadLog.Verbose)
        {
            Log.Info("Adding clothing entries for pack: " + pack);
        }

        foreach (var key in packs)
        {
            // The text may be longer than the key: "MoonlightSuitPack2" adds MoonlightSuitPack. A
            // text that begins with no known name adds nothing.
            if (pack.StartsWith(key, StringComparison.Ordinal) || pack.StartsWith(AllPacks, StringComparison.Ordinal))
            {
                AddPack(key);
            }
        }
    }

    private void AddPack(string pack)
    {
        // Figures.Plan must be there by now; unlike resetCharacter, this doesn't check.
        var plan = Figures.Plan!;
        List<SceneObject> Parts(string[] names) => [.. names.Select(Part)];
        foreach (var garment in plan.Clothing)
        {
            // The first garment of a name wins. This also keeps repeated calls harmless, as
            // EquipClothingCore asks for all packs each time.
            if (garment.Pack != pack || clothingItems.ContainsKey(garment.Name))
            {
                continue;
            }

            // BodyMaterial in the plan means the skin of this very character, not a material of
            // the plan.
            List<Material?>? materials = garment.Materials.Length == 0 ? null
                : [.. garment.Materials.Select(m => m == nameof(BodyMaterial) ? BodyMaterial : plan.Material(m))];
            AddClothingItem(garment.Name, Parts(garment.Objects), materials, garment.Category, garment.GenderSpecific,
                Parts(garment.Male), Parts(garment.Female), null, null, pack, garment.Featured, garment.HidesOthers);
        }
    }

    public List<ClothingItem> GetClothingItemsAdd(string pack)
    {
        AddClothingEntries(pack);
        // Adding goes by the beginning of the text, but listing needs the exact pack:
        // "MoonlightSuitPack2" adds garments and returns none. Garments that were there before the
        // call are returned too.
        List<ClothingItem> items = [.. clothingItems.Values.Where(i => pack == AllPacks ? packs.Contains(i.Pack) : i.Pack == pack && pack != Basic)];
        foreach (var item in items)
        {
            Log.Info("Item added: " + item.Name);
        }

        return items;
    }

    /// <summary>
    /// Adds nothing itself, so a pack that isn't in the wardrobe yet gives an empty list.
    /// CheckForMissingClothingOnLoad relies on this and covers only packs added before it.
    /// </summary>
    public List<ClothingItem> GetClothingItems(string pack) => [.. clothingItems.Values.Where(i => i.Pack == pack && pack != Basic)];

    public List<ClothingItem> GetAllClothingItems()
    {
        // Unlike the lists by pack, this one includes the basic garments and what the installers
        // brought.
        EnsureClothingItemsInitialized();
        AddClothingEntries(AllPacks);
        return [.. clothingItems.Values];
    }

    /// <summary>Every garment of a pack belongs to the player from now on.</summary>
    public void GrantPack(string pack) => Own(GetClothingItemsAdd(pack.Replace(" ", "")));

    /// <summary>Careers that are older than a pack get its garments too.</summary>
    public void CheckForMissingClothingOnLoad() => Own(packs.SelectMany(GetClothingItems));

    /// <summary>Everybody has what came in a pack.</summary>
    internal static bool IsOfPack(ClothingItem item) => packs.Contains(item.Pack);

    private static void Own(IEnumerable<ClothingItem> items)
    {
        var db = Db;
        foreach (var item in items)
        {
            // Looks for the title alone, so granting a garment again adds no second row, whatever
            // category the first one has.
            if (db.QueryFirstRecord<Inventory>("SELECT itemTitle FROM Inventory WHERE itemTitle = ?", item.Name) is null)
            {
                db.Execute("INSERT INTO Inventory (itemTitle, Category) VALUES (?, ?)", item.Name, item.Category);
            }
        }
    }
}
