/*
 * Keeps what a pack wardrobe wears in a JSON file, with a developer tool around it. In Created the
 * tool makes a figure, groups its garments by pack and hands them to a WardrobeManager; Started
 * then loads the file and puts the saved garments on again. EquipItem changes the manager's
 * record, and OnSaveButtonPressed writes that record through SaveSystem. Where Figures.Plan is
 * null no manager is made, and these steps do nothing.
 */
using System.Text.Json;

namespace KEL;

/// <summary>The wardrobe's own file, beside those of the careers.</summary>
public static class SaveSystem
{
    private static readonly JsonSerializerOptions format = new(Json.Plain) { WriteIndented = true };

    public static void SaveWardrobeData(CharacterWardrobeData data, string fileName)
    {
        var path = PathOf(fileName);
        File.WriteAllText(path, JsonSerializer.Serialize(data, format));
        Log.Info("Wardrobe data saved to: " + path);
    }

    /// <summary>
    /// Null means that there is no file, or that its JSON is a plain null. Text that is not valid
    /// JSON throws a JsonException to the caller.
    /// </summary>
    public static CharacterWardrobeData? LoadWardrobeData(string fileName)
    {
        var path = PathOf(fileName);
        if (!File.Exists(path))
        {
            Log.Warn("File not found at: " + path);
            return null;
        }
        var data = JsonSerializer.Deserialize<CharacterWardrobeData>(File.ReadAllText(path), format);
        Log.Info("Wardrobe data loaded from: " + path);
        return data;
    }

    /// <summary>
    /// Only the last part of the name counts: "a/b.json" becomes b.json directly in the data
    /// folder.
    /// </summary>
    private static string PathOf(string fileName) => Path.Combine(Folders.Data, Path.GetFileName(fileName));
}

/// <summary>A wardrobe of packs on a figure of its own. It begins with what was worn last.</summary>
public sealed class WardrobeSaveLoadExample : DeveloperTool
{
    private const string FileName = "wardrobeData.json";

    private WardrobeManager? wardrobeManager;
    private SaveCharacter? figure;

    /// <summary>What is put on next.</summary>
    public string Item { get; set; } = "Red Long Sleeve";

    public string Worn => wardrobeManager is null ? "" : string.Join(", ", wardrobeManager.GetCurrentWardrobeData().currentEquippedItems.Values);
    public ImageSource? Picture => FigureBench.Picture(figure?.Object);

    public void EquipItem() => wardrobeManager?.EquipClothing(Item, false);

    public void OnSaveButtonPressed()
    {
        if (wardrobeManager is { } manager)
            SaveSystem.SaveWardrobeData(manager.GetCurrentWardrobeData(), FileName);
    }

    protected override void Created()
    {
        if (Figures.Plan is null)
            return;
        figure = FigureBench.Man("Pack wardrobe", Object);
        // The manager reads Packs once, in its own Created, so they are handed over in the
        // callback of Add and not afterwards.
        wardrobeManager = Object.Add<WardrobeManager>(manager => manager.Packs = [.. figure.GetAllClothingItems()
            .GroupBy(item => item.Pack).Select(pack => new ClothingPackDefinition
            {
                PackName = pack.Key, Items = [.. pack.Select(Of)],
            })]);
    }

    protected override void Started()
    {
        if (wardrobeManager is not { } manager)
            return;
        if (SaveSystem.LoadWardrobeData(FileName) is not { } data)
        {
            Log.Info("No saved data found, using default / empty wardrobe.");
            return;
        }
        // The loaded object becomes the manager's live record, so later calls of EquipItem write
        // into it.
        manager.SetCurrentWardrobeData(data);
        manager.ReEquipFromData();
    }

    /// <summary>
    /// The lists of parts are passed on and not copied, so the manager switches the figure's own
    /// garments. Missing materials become an empty list, which Dress treats the same way.
    /// </summary>
    private static ClothingItemDefinition Of(ClothingItem item) => new()
    {
        ItemName = item.Name, Category = item.Category, IsFeaturedItem = item.isFeaturedItem, HideAllOtherClothing = item.hidesAllOtherClothing,
        IsAccessory = item.IsAccessory, GenderSpecific = item.GenderSpecific, SceneObjects = item.SceneObjects,
        Materials = item.Materials ?? [], MaleVariant = item.MaleVariant, FemaleVariant = item.FemaleVariant,
        AdditionalParts = item.AdditionalParts, SecondaryMaterial = item.SecondaryMaterial,
    };
}
