/*
 * Turns a figure's look into a SaveObjects record and puts such a record back on. Capture stores
 * parts and skins as flags by their place in the lists, but clothes, accessories and tattoos by
 * name. Apply resets the figure and then builds it up step by step. When it throws, the steps
 * already done stay on the figure, so the look must not be saved from there.
 */
namespace KEL;

/// <summary>The whole look as a record, and back.</summary>
public sealed partial class SaveCharacter
{
    public SaveObjects Capture(string charRef, int memberNo)
    {
        KELNewHairInstaller.Ensure(this);
        // This changes the figure too, not just the record.
        if (activeShoes == "")
            activeShoes = DefaultShoes;
        // Brows and beard of somebody without hair have its colour too.
        var hair = (HairListgo.FindLast(part => part.Active) ?? HairListgo.FirstOrDefault())?.Get<SkinnedRenderer>()!.Shared;
        // With no hair parts at all both hair colours stay null, and Apply then reads black.
        return new()
        {
            charReference = charRef, memberNo = memberNo,
            skinny = skinny, muscle = muscle, fat = fat, obese = obese, wideHead = wideHead, narrowHead = narrowHead, angleHead = angleHead,
            skinMatObjects = [.. SkinMatList.Select(skin => skin == currentSkin)],
            hairObjects = Shown(HairListgo), beardObjects = Shown(BeardListgo), eyebrowObjects = Shown(EyebrowListgo), noseObjects = Shown(NoseListgo),
            eyebaseObjects = Shown(EyebaseListgo), eyesObjects = Shown(EyeListgo), bodyObjects = Shown(BodyListgo),
            hairColor = hair is null ? null : ColourOf(hair[0]),
            hairColorSecondary = hair is { Length: > 1 } ? ColourOf(hair[1]) : null,
            eyeColor = EyeListgo.FindLast(part => part.Active) is { } eyes ? ColourOf(Iris(eyes)) : null,
            activeShirt = activeShirt, activePants = activePants, activeShoes = activeShoes,
            accessoriesObjects = [.. AcccessoriesListgo], tattooObjects = [.. TattooListgo.Select(tattoo => tattoo.Name)],
        };

        static List<bool> Shown(List<SceneObject> parts) => [.. parts.Select(part => part.Active)];
        static string ColourOf(Material? material) => HexColor.WriteWithAlpha(SelectHairColor.GetHairMaterialColor(material));
    }

    /// <summary>Puts a saved look on. What it wears and isn't there any more ends it with an error.</summary>
    public void Apply(SaveObjects look)
    {
        resetCharacter(false);
        (skinny, muscle, fat, obese) = (look.skinny, look.muscle, look.fat, look.obese);
        (wideHead, narrowHead, angleHead) = (look.wideHead, look.narrowHead, look.angleHead);
        ApplyShape();

        // The last flag set wins: false, true, true picks the third skin. Skins beyond the end of
        // the flags count as not chosen, and with none chosen the default is worn.
        var skin = SkinMatList.Where((_, at) => look.skinMatObjects!.ElementAtOrDefault(at)).LastOrDefault() ?? DefaultSkin ?? currentSkin;
        var first = HexColor.Read(look.hairColor ?? "") ?? new Rgba(0, 0, 0);
        ColourHair(first, HexColor.Read(look.hairColorSecondary ?? "") ?? first);
        if (HexColor.Read(look.eyeColor ?? "") is { } iris)
            ColourEyes(iris);
        Choose(HairListgo, look.hairObjects);
        Choose(BeardListgo, look.beardObjects);
        Choose(EyebrowListgo, look.eyebrowObjects);
        Choose(NoseListgo, look.noseObjects);
        Choose(EyebaseListgo, look.eyebaseObjects);
        Choose(EyeListgo, look.eyesObjects);
        if (skin is not null)
            SkinColorSelect.Wear(this, skin);

        AcccessoriesListgo.Clear();
        // Only the career that is played has an inventory; whoever is merely shown wears what was saved.
        var isPlayed = this == OfPlayer;
        foreach (var title in look.accessoriesObjects ?? [])
        {
            // For the player, an accessory that is neither a stage item nor in the inventory is
            // passed over without an error. For others the inventory isn't asked.
            if (title == "" || isPlayed && !KELStageLookCatalog.IsStageItem(title, "Accessories") && !IsOwned(title))
                continue;
            if (!RestoreAccessory(title, "Accessories"))
                throw new InvalidDataException("Saved accessory unavailable: " + title);
            // Keeps a title from standing in the list twice, be it named twice in the record or
            // already entered while it was restored.
            if (!AcccessoriesListgo.Contains(title))
                AcccessoriesListgo.Add(title);
        }

        (activeShirt, activePants) = (look.activeShirt ?? "", look.activePants ?? "");
        activeShoes = look.activeShoes is { Length: > 0 } shoes ? shoes : DefaultShoes;
        // The first garment that fails ends the chain. During a load the exception reaches
        // LoadGameObjects, which leaves the slot marked as failed, and TrySaveGameObjects then
        // refuses to write over the file.
        if (!EquipClothing(activeShirt, "Shirt", false, true) || !EquipClothing(activePants, "Pants", false, true) || !EquipClothing(activeShoes, "Shoes", false, true))
            throw new InvalidDataException("A saved garment is unavailable; appearance was not resaved.");

        // Clearing cuts the body parts back to their first material, on which WearTattoo stacks
        // the saved ones in their order.
        ClearTattoos();
        foreach (var tattoo in look.tattooObjects ?? [])
            WearTattoo(tattoo);
        WardrobeFit.RefreshFor(this);

        static void Choose(List<SceneObject> parts, List<bool>? flags)
        {
            // Runs over the rig's parts, not the flags: with 3 flags for 5 parts the last two are
            // switched off. The flags must not be null, which ValidatePlayer checks before a load.
            for (var at = 0; at < parts.Count; at++)
                parts[at].Active = flags!.ElementAtOrDefault(at);
        }
    }

    private static bool IsOwned(string title) => Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM Inventory WHERE ItemTitle = ?)", title) == 1;
}
