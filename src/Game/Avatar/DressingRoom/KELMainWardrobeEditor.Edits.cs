/*
 * Carries out the player's choices on the live character and keeps garments, eyes and tattoos
 * consistent with each other. Choose is the gate for options: it checks the room's state and the
 * option's block, runs the action, and turns an InvalidOperationException into a notice. Clothes
 * go through EquipDressing, which remembers the separate pieces and brings them back when a dress
 * or outfit makes way, and then through Equip, which checks ownership. The colour readers and
 * writers at the end serve the swatch rows.
 */
namespace KEL;

/// <summary>What a choice does to the figure.</summary>
public sealed partial class KELMainWardrobeEditor
{
    private const float NoticeTime = 4.5f;

    // What goes back on when a dress or an outfit is taken off.
    private string separateTop = "", separateBottom = "", separateShoes = "";

    private void Choose(DressingOption option, Action action)
    {
        if (ViewModel.IsSaving || !IsCurrentCharacter)
            return;
        // The reason is worked out at the click, because what is worn may have changed since the
        // tab was filled.
        if (option.Blocked?.Invoke() is { Length: > 0 } reason)
        {
            Notice(reason);
            return;
        }
        try
        {
            // Changed runs only if the action did not throw, so a refused garment does not count
            // as an edit by itself.
            action();
            Changed(invalidateThumbnails: false);
        }
        catch (InvalidOperationException failure)
        {
            Notice("This item couldn't be applied. " + failure.Message);
        }
    }

    private void Notice(string text)
    {
        ViewModel.ShowNotice(text);
        // Runs on real time, and a later notice starts the 4.5 seconds again.
        noticeUntil = FrameClock.Real + NoticeTime;
    }

    /// <summary>Puts on something that the player has. Nothing is saved.</summary>
    public void Equip(string name, string category)
    {
        if (!IsCurrentCharacter)
            throw new InvalidOperationException("The loaded character changed; reopen the Dressing Room.");
        // A skirt is worn in place of trousers, a guitar beside the clothes.
        category = legwear.Contains(category) ? "Pants" : beside.Contains(category) ? "Accessories" : category;
        // A category without a list gets an empty one, so it ends in the same exception as a
        // garment the player lacks.
        var allowed = category switch { "Shirt" => shirts, "Pants" => pants, "Shoes" => shoes, _ => extraCategories.GetValueOrDefault(category, []) };
        if (!allowed.Contains(name))
            throw new InvalidOperationException("Garment is not owned or equipped: " + name);
        if (!character.EquipClothing(name, category, false, true))
            throw new InvalidOperationException("Unable to equip " + name);
        // Recorded after EquipClothing has succeeded, so the record does not name something that
        // could not be put on.
        character.UpdateActiveClothingRecord(category, name);
    }

    private void EquipDressing(string name, string category)
    {
        var worn = character.activeShirt;
        // A dress fills top and bottoms, so before a new shirt goes on the old separates return,
        // or the legs would be left without their pants. Shoes bring them back only when the
        // outfit is recorded as the shoes too; with a plain dress they just change.
        if (IsComposite(worn) && (IsComposite(name) || category == "Shirt" || legwear.Contains(category) || category == "Shoes" && character.activeShoes == worn))
            RestoreSeparates();
        Equip(name, category);
        // Remembered after Equip, which throws on failure, so a piece that did not go on is not
        // kept. Composites match none of these and leave the separates as they were.
        if (category == "Shirt")
            separateTop = name;
        else if (legwear.Contains(category))
            separateBottom = name;
        else if (category == "Shoes")
            separateShoes = name;
        if (IsComposite(name))
            Notice(category == "Full Body" ? "Covers top, bottoms and shoes." : "Covers top and bottoms. Your shoes stay on.");
    }

    private void RestoreSeparates()
    {
        // Each piece passes the ownership check again. The first that fails throws, and the ones
        // after it are not put on.
        Equip(separateTop, "Shirt");
        Equip(separateBottom, "Pants");
        Equip(separateShoes, "Shoes");
        Notice("Your separates are back on.");
    }

    private string? AccessoryBlock(ClothingItem item)
    {
        // What is already worn is never blocked, so that it can be taken off again.
        if (character.AcccessoriesListgo.Contains(item.Name))
            return null;
        // Two accessories are in each other's way when they share a scene object. The parts for
        // both bodies are compared, whichever is being edited.
        var parts = PartsOf(item).ToHashSet();
        return wardrobe.Values.FirstOrDefault(worn => worn != item && character.AcccessoriesListgo.Contains(worn.Name)
            && PartsOf(worn).Any(parts.Contains)) is { } inTheWay ? $"Take off {inTheWay.Name} first." : null;

        static IEnumerable<SceneObject> PartsOf(ClothingItem item) => item.SceneObjects.Concat(item.MaleVariant).Concat(item.FemaleVariant);
    }

    private void Equip(BaseItem item, List<SceneObject> parts)
    {
        // Index -1 means nothing worn. It may reach only the default case, since SelectEyes and
        // SelectEyeBase use the index to read from their lists.
        var index = item.setNull ? -1 : parts.IndexOf(item.objectReference);
        switch (item.objectType)
        {
            case "Eyes":
                SelectEyes(index);
                break;
            case "Eye Shape":
                SelectEyeBase(index);
                break;
            default:
                Select(parts, index);
                break;
        }
    }

    /// <summary>
    /// Leaves one part active at most, and none if the index is outside the list.
    /// </summary>
    private static void Select(List<SceneObject> parts, int index)
    {
        for (var at = 0; at < parts.Count; at++)
            parts[at].Active = at == index;
    }

    // Eyes with lids of their own fit everybody.
    private string? EyeBlock(SceneObject eyes) =>
        LidsOf(eyes) is { Length: > 0 } lids && character.EyebaseListgo.Find(shape => shape.Active) is { } shown && !lids.Contains(shown.Name)
            ? "Choose a compatible eye shape first." : null;

    private void SelectEyes(int index)
    {
        Select(character.EyeListgo, index);
        // Eyes without listed lids need no shape, so all shapes go off. Otherwise a shape already
        // on stays, as EyeBlock has refused unsuitable ones before this, and with none on the
        // first listed lid is taken.
        var lids = LidsOf(character.EyeListgo[index]);
        var shapes = character.EyebaseListgo;
        if (lids.Length == 0)
            Select(shapes, -1);
        else if (!shapes.Exists(shape => shape.Active))
            Select(shapes, shapes.FindIndex(shape => shape.Name == lids[0]));
    }

    private void SelectEyeBase(int index)
    {
        var shape = character.EyebaseListgo[index];
        Select(character.EyebaseListgo, index);
        // The eyes stay if they go with the new shape; if not, the first that do are put on. Where
        // none fit, the eyes are left as they are.
        if (character.EyeListgo.Exists(eyes => eyes.Active && LidsOf(eyes).Contains(shape.Name)))
            return;
        if (character.EyeListgo.FindIndex(eyes => LidsOf(eyes).Contains(shape.Name)) is >= 0 and var fitting)
            Select(character.EyeListgo, fitting);
    }

    /// <summary>
    /// Eyes without an entry give an empty array, which EyeBlock reads as no restriction. The plan
    /// must be loaded by now.
    /// </summary>
    private static string[] LidsOf(SceneObject eyes) => Figures.Plan!.Lists.GetValueOrDefault("lids of " + eyes.Name, []);

    /// <summary>
    /// A style with one slot answers the secondary colour with its first, and no hair at all gives
    /// black.
    /// </summary>
    private Rgba CurrentHairColor(bool secondary) => character.HairListgo.Find(hair => hair.Active)?.Get<SkinnedRenderer>()?.Shared is { Length: > 0 } slots
        ? SelectHairColor.GetHairMaterialColor(slots[secondary && slots.Length > 1 ? 1 : 0]) : new(0, 0, 0);

    private Rgba CurrentEyeColor() => character.EyeListgo.Find(eyes => eyes.Active) is { } shown
        ? SelectHairColor.GetHairMaterialColor(SaveCharacter.Iris(shown)) : new(0, 0, 0);

    private bool SupportsTwoTone() => character.HairListgo.Exists(hair => hair.Active && hair.Get<SkinnedRenderer>() is { Shared.Length: > 1 });

    private void SetHairTone(Rgba colour, bool secondary)
    {
        // Every style is coloured, not just the one worn, so the colour stays when the player
        // changes hair. Secondary means all slots after the first.
        foreach (var hair in character.HairListgo.Select(hair => hair.Get<SkinnedRenderer>()!.Shared))
        {
            foreach (var material in secondary ? hair.Skip(1) : hair.Take(1))
                SelectHairColor.ApplyHairMaterialColor(material, colour);
        }

        if (secondary)
            return;
        // Beard and brows follow the primary tone, including those not worn at the moment.
        foreach (var material in character.BeardListgo.Concat(character.EyebrowListgo).SelectMany(part => part.Get<SkinnedRenderer>()!.Shared))
            SelectHairColor.ApplyHairMaterialColor(material, colour);
    }

    private void ColorEyes(Rgba colour) => character.ColourEyes(colour);

    private void ApplySkinTone(Material skin) => SkinColorSelect.Wear(character, skin);

    /// <summary>
    /// Compared as written text, so colours that come out as the same hex code count as one.
    /// </summary>
    private static bool ColorMatches(Rgba a, Rgba b) => HexColor.Write(a) == HexColor.Write(b);

    /// <summary>One tattoo a region; none takes it off.</summary>
    private void SetTattoo(string region, Material? tattoo)
    {
        // Both arms share one kind of part, as do both hands: "LeftArm" and "RightArm" lead to
        // "Arms", the hands to "Hands".
        var on = region switch { "Chest" => "Body", "Face" => "Head", _ => region.EndsWith("Arm") ? "Arms" : "Hands" };
        // Just the materials named for this region go, so the tattoo on the other arm stays on the
        // shared part. The new one goes last, which keeps the skin in the first slot, where the
        // thumbnails look for it.
        foreach (var part in character.BodyParts.Where(part => part.Name.Contains(on, StringComparison.OrdinalIgnoreCase)).Select(part => part.Get<SkinnedRenderer>()!))
            part.Shared = [.. part.Shared.Where(material => material is null || !IsOn(material, region)), .. tattoo is null ? [] : new[] { tattoo }];
        // This list decides which tattoo option is marked, so it has to change together with the
        // materials.
        character.TattooListgo.RemoveAll(worn => IsOn(worn, region));
        if (tattoo is not null)
            character.TattooListgo.Add(tattoo);
    }
}
