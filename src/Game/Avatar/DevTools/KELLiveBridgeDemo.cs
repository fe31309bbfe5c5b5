/*
 * Builds a test figure and changes its hair, clothes, shape and colours through the calls of the
 * character itself. Created makes the character, then its fit, then puts on the first outfit and
 * last makes the wardrobe. Changes to the look end in Synchronize, which passes them on to the
 * fit's bridge. A look can be written out as JSON and read back, either applied directly or first
 * sent through a temporary file in the career format. Without figures Character stays null, and
 * most actions then do nothing.
 */
using System.Text.Json;

namespace KEL;

/// <summary>Dresses a figure through the same parts, fit and record as the player's, saves that as text and loads it through the game's own file.</summary>
public sealed class KELLiveBridgeDemo : DeveloperTool
{
    /// <summary>
    /// Hair 47 needs a character with at least 48 haircuts; otherwise Apply throws while the tool
    /// is being created.
    /// </summary>
    private static readonly KELLiveOutfitPreset initialOutfit = new("street", 47, "Black Tank", "Default Pants", "Default Shoes");

    private WardrobeFit? fit;
    private KELLiveXamlAdapter? wardrobe;
    private string pose = "breathing";

    internal static string AppearancePath => Path.Combine(Folders.Data, "kel-live-bridge-appearance.json");

    public SaveCharacter? Character { get; private set; }

    public string Status { get; set; } = "Live character compatibility test; career saves are not used.";

    /// <summary>A look is reloaded as a career's is, from a file of that kind.</summary>
    public bool LoadsLikeACareer { get; set; }

    /// <summary>
    /// Reads 0 while there is no character. Setting goes through SetShape, which limits the value
    /// to 0 to 100.
    /// </summary>
    public float Skinny { get => Character?.skinny ?? 0; set => SetShape(BodyShapeSlider.BodyShapeKey.Skinny, value); }
    public float Fat { get => Character?.fat ?? 0; set => SetShape(BodyShapeSlider.BodyShapeKey.Fat1, value); }
    public float Muscle { get => Character?.muscle ?? 0; set => SetShape(BodyShapeSlider.BodyShapeKey.Muscle1, value); }
    public float Obese { get => Character?.obese ?? 0; set => SetShape(BodyShapeSlider.BodyShapeKey.Obese1, value); }

    public ImageSource? Picture => FigureBench.Picture(Character?.Object, pose);

    public void OpenXamlWardrobe() => wardrobe?.Open();
    public void ModularHair() => SelectHair(0);
    public void OtherLegacyHair() => SelectHair(1);
    public void BlackTank() => Equip("Black Tank", "Shirt");
    public void LavenderTank() => Equip("Lavender Tank", "Shirt");
    public void DefaultShirt() => Equip("Default Shirt", "Shirt");
    public void NoShirt() => Equip("No Shirt", "Shirt");
    public void SecondOutfit() => wardrobe?.WearSecondOutfit();
    public void GoldHair() => SetHairColor(new(0.6f, 0.4f, 0.12f));
    public void CrossedArmPose() => pose = "armsCrossed";
    public void BreathingPose() => pose = "breathing";
    /// <summary>
    /// Takes the opposite of the fit object's present state, so it stays right if something else
    /// has switched it.
    /// </summary>
    public void ToggleModularBridge() => fit?.SetEnabled(!fit.Object.Active);

    public void SaveTestAppearance() => Status = FigureBench.Try(() => File.WriteAllText(AppearancePath, CaptureJson()), "Saved test appearance.");
    public void ReloadTestAppearance() => Status = FigureBench.Try(() => RestoreJson(File.ReadAllText(AppearancePath)), "Restored test appearance.");

    public void SelectHair(int index)
    {
        if (Character is not { } rig)
            return;
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(index, rig.HairListgo.Count);
        // Goes through the whole list so that exactly one haircut is active, whichever was on
        // before.
        for (var at = 0; at < rig.HairListgo.Count; at++)
            rig.HairListgo[at].Active = at == index;
        Synchronize();
    }

    /// <returns>Whether the wardrobe has it.</returns>
    public bool Equip(string name, string category)
    {
        // The record is changed only after the garment was put on, so a refused name leaves the
        // old entry. False also comes back when there is no character.
        if (Character is not { } rig || !rig.EquipClothing(name, category, false, isReset: true))
            return false;
        rig.UpdateActiveClothingRecord(category, name);
        Synchronize();
        return true;
    }

    public void SetShape(BodyShapeSlider.BodyShapeKey key, float value)
    {
        Character?.SetShape(key.ToString(), Math.Clamp(value, 0, 100));
        Synchronize();
    }

    public void SetHairColor(Rgba color)
    {
        Character?.ColourHair(color, color);
        Synchronize();
    }

    /// <summary>
    /// Needs a character, so call it only once Created has made one.
    /// </summary>
    internal SaveObjects Capture() => Character!.Capture(AppearanceSaveStore.Player, 1);

    public string CaptureJson() => JsonSerializer.Serialize(Capture(), Json.Plain);

    public void RestoreJson(string json)
    {
        if (Character is not { } rig)
            return;
        // Checks come before any change, so a refused look leaves the figure as it was. The look
        // may list fewer haircuts than the character has, but not more, and text without a hair
        // list is refused too.
        if (JsonSerializer.Deserialize<SaveObjects>(json, Json.Plain) is not { hairObjects: { } hair } look || hair.Count > rig.HairListgo.Count)
            throw new InvalidOperationException("Incompatible legacy appearance");
        var known = rig.GetAllClothingItems().ConvertAll(item => item.Name);
        // Shirt, pants and shoes must each be known by name. One unknown garment refuses the whole
        // look.
        if (!known.Contains(look.activeShirt ?? "") || !known.Contains(look.activePants ?? "") || !known.Contains(look.activeShoes ?? ""))
            throw new InvalidOperationException("Unknown legacy clothing selection");
        if (LoadsLikeACareer)
            LoadCopy(look);
        else
            rig.Apply(look);
        Synchronize();
    }

    protected override void Created()
    {
        // Returns before anything is made, so Character, fit and wardrobe stay null together.
        if (Figures.Plan is null)
        {
            Status = "The program came without its figures.";
            return;
        }
        Character = FigureBench.Man("Live character", Object);
        // Made before the outfit, because each step of the outfit calls Synchronize, which does
        // nothing without a fit.
        fit = KELCharacterFit.EnsureMale(Character);
        initialOutfit.Apply(this);
        wardrobe = new(this);
    }

    protected override void Destroyed() => wardrobe?.Close();

    private void Synchronize() => fit?.Bridge.Synchronize();

    /// <summary>Through a file as careers have it.</summary>
    private void LoadCopy(SaveObjects look)
    {
        // A new Guid in the name keeps two runs from sharing a file.
        var copy = Path.Combine(Path.GetTempPath(), $"kel-appearance-{Guid.NewGuid():N}.kel");
        try
        {
            // Changes the look that was passed in, so that it is stored under the player's
            // reference.
            look.charReference = AppearanceSaveStore.Player;
            AppearanceSaveStore.WritePlayer(copy, look);
            var looks = AppearanceSaveStore.Read(copy);
            // Validated before Apply, so a look that fails here never reaches the character.
            // Single also throws unless the file holds exactly one.
            AppearanceSaveStore.ValidatePlayer(looks, Character!);
            Character!.Apply(looks.Single());
        }
        finally
        {
            // Runs after a failure as well, so no copy is left behind; File.Delete accepts a file
            // that was never written.
            File.Delete(copy);
        }
    }
}

/// <summary>A haircut and three garments that go together.</summary>
public sealed record KELLiveOutfitPreset(string stableId, int legacyHairIndex, string shirt, string pants, string shoes)
{
    public void Apply(KELLiveBridgeDemo demo)
    {
        var known = demo.Character!.GetAllClothingItems().ConvertAll(item => item.Name);
        // Tests all four choices first, so an outfit that doesn't fit is refused before the hair
        // changes.
        if (legacyHairIndex < 0 || legacyHairIndex >= demo.Character.HairListgo.Count || !known.Contains(shirt) || !known.Contains(pants) || !known.Contains(shoes))
            throw new InvalidOperationException("Outfit preset is incompatible with this character: " + stableId);
        demo.SelectHair(legacyHairIndex);
        // Stops at the first garment that is refused. The hair and the garments before it stay on,
        // since nothing is undone.
        if (!demo.Equip(shirt, "Shirt") || !demo.Equip(pants, "Pants") || !demo.Equip(shoes, "Shoes"))
            throw new InvalidOperationException("Could not equip outfit preset: " + stableId);
    }
}
