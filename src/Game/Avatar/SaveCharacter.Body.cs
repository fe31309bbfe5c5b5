/*
 * Shows the male or female body, bends its shapes, colours skin, hair and eyes, and brings a
 * character back to the look everybody begins with. SetShape writes a value to the parts that have
 * the shape and remembers it in a field such as skinny or fat, from which ApplyShape bends the
 * parts again. resetCharacter ties it together: it hides the parts, shows the first face, resets
 * colours and build, then dresses the person through EquipClothingCore. Only for a new game does
 * it also grant the packs and save. TryOn changes a copy, whereas Resemble changes this character.
 */
namespace KEL;

/// <summary>Which body is shown, its build, and the look everybody begins with.</summary>
public sealed partial class SaveCharacter
{
    /// <summary>
    /// A group whose name contains one of these stays on in resetCharacter; the other groups are
    /// switched off.
    /// </summary>
    private static readonly string[] clothes = ["_fitems", "_mitems", "_unisex"];
    private static readonly string[] instruments = ["MicrophoneR", "bassGuitar", "guitarStrapsF", "guitarStrapsM", "popHeadset"];
    private static readonly string[] faceShapes = ["SkinnyFace", "FatFace", "Angle"];

    // The list of the default look holds one face for all.
    private static readonly string[] hisFace = ["HeadHair47", "eyes3", "eyesbase3"], herFace = ["HeadHair3", "eyes1", "eyesbase1"];
    // Out of the packs that everybody owns.
    private static readonly (string Shirt, string Pants, string Shoes) hisFirst = ("Red Button-Up", "Washed Black Jeans", "Azure Sneakers"),
        herFirst = ("Bassline Crop Top", "Leather Capris", "Haze Sneakers");
    private static readonly Rgba firstHair = new(0.165f, 0.1f, 0.11f), firstEyes = new(0.48f, 0.29f, 0.16f);

    /// <summary>The parts of the body that is shown.</summary>
    public List<SceneObject> BodyParts => Gender == "Male" ? MaleBodyList : FemaleBodyList;

    public bool SetFemaleBody(Rgba currentSkinColor, bool isNPC) => SetBody(FemaleBodyList, currentSkinColor);
    public bool SetMaleBody(Rgba currentSkinColor, bool isNPC) => SetBody(MaleBodyList, currentSkinColor);

    /// <summary>
    /// Shows these parts without hiding those of the other sex. Skin goes to the first material
    /// slot of each part, so a part needs a renderer with at least one material.
    /// </summary>
    private bool SetBody(List<SceneObject> parts, Rgba skin)
    {
        foreach (var part in parts)
        {
            part.Active = true;
            SkinColorSelect.ApplySkinMaterialColor(part.Get<SkinnedRenderer>()!.Shared[0], skin);
        }
        // Garments that name BodyMaterial get this same material in AddPack, so the skin they show
        // has to be coloured along with the body.
        SkinColorSelect.ApplySkinMaterialColor(BodyMaterial, skin);
        return true;
    }

    /// <summary>Bends whatever has the shape; faces only heads and what sits on them.</summary>
    public void SetShape(string shape, float value)
    {
        foreach (var part in Object.Below<SkinnedRenderer>(true))
        {
            if (faceShapes.Contains(shape) && !part.Name.Contains("Head"))
                continue;
            var at = part.Shape(shape);
            // A negative index means that the part lacks the shape. The second try adds a 1:
            // "Skinny" also bends parts that know it only as "Skinny1".
            if (at < 0)
                at = part.Shape(shape + "1");
            if (at >= 0)
                part.Weights[at] = value;
        }
        // Only these exact names are remembered. "Fat" could bend a part through its "Fat1", but
        // the fat field would keep its old value, and the next ApplyShape would bend by that.
        switch (shape)
        {
            case "Skinny": skinny = value; break;
            case "Fat1": fat = value; break;
            case "Muscle1": muscle = value; break;
            case "Obese1": obese = value; break;
            case "FatFace": wideHead = value; break;
            case "SkinnyFace": narrowHead = value; break;
            case "Angle": angleHead = value; break;
        }
        WardrobeFit.RefreshFor(this);
    }

    /// <summary>How strongly the first part that has the shape is bent by it.</summary>
    public float GetShape(string shape)
    {
        // The exact name is asked for, and the first match answers for the whole figure. A result
        // of 0 means either an unbent shape or that no part has it.
        foreach (var part in Object.Below<SkinnedRenderer>(true))
        {
            if ((!faceShapes.Contains(shape) || part.Name.Contains("Head")) && part.Shape(shape) is >= 0 and var at)
                return part.Weights[at];
        }

        return 0;
    }

    /// <summary>Bends all parts by the build that is remembered.</summary>
    public void ApplyShape()
    {
        foreach (var (shape, value) in (ReadOnlySpan<(string, float)>)
            [("Skinny", skinny), ("Muscle1", muscle), ("Fat1", fat), ("Obese1", obese),
                ("FatFace", wideHead), ("SkinnyFace", narrowHead), ("Angle", angleHead)])
        {
            SetShape(shape, value);
        }
    }

    public void ResetBodyModifiers()
    {
        // The fields alone move nothing; ApplyShape has to carry the zeros to the parts.
        skinny = fat = muscle = obese = wideHead = narrowHead = angleHead = 0;
        ApplyShape();
    }

    /// <summary>The look that everybody begins with.</summary>
    /// <param name="isStartingNewGame">The look is remembered and saved.</param>
    public void resetCharacter(bool isStartingNewGame)
    {
        // Without a plan nothing is touched, not even the worn accessories.
        if (Figures.Plan is not { } plan)
            return;
        EnsureClothingItemsInitialized();
        AcccessoriesListgo.Clear();
        foreach (var group in Object.Children.Where(IsGroup))
        {
            // Clothing groups stay on while their parts go off, because Wear switches parts and
            // not the groups that hold them.
            group.Active = clothes.Any(group.Name.Contains);
            foreach (var part in group.Children)
                part.Active = false;
        }
        foreach (var part in resetChar.Where(part => part.Parent?.Name is not ("Hair" or "Irises" or "Lids")))
            part.Active = true;
        foreach (var part in IsFemale ? herFace : hisFace)
            Part(part).Active = true;
        getNormalSmile();

        ColourHair(firstHair, firstHair);
        ColourEyes(firstEyes);
        ClearTattoos();
        ResetBodyModifiers();
        if (DefaultSkin is { } skin)
            SkinColorSelect.Wear(this, skin);
        // With isReset true, EquipClothingCore returns before it records, fills gaps or saves. The
        // plain clothes therefore leave activeShirt, activePants and activeShoes as they were.
        EquipClothingCore(DefaultShirt, "Shirt", false, true, false);
        EquipClothingCore(DefaultPants, "Pants", false, true, false);
        EquipClothingCore(DefaultShoes, "Shoes", false, true, false);
        if (!isStartingNewGame)
            return;
        GrantPack(AllPacks);
        (activeShirt, activePants, activeShoes) = IsFemale ? herFirst : hisFirst;
        // These calls pass isReset too, so the three active fields are set by hand above, and a
        // single save follows once the whole outfit is on.
        EquipClothingCore(activeShirt, "Shirt", false, true, false);
        EquipClothingCore(activePants, "Pants", false, true, false);
        EquipClothingCore(activeShoes, "Shoes", false, true, false);
        save();
    }

    /// <summary>Somebody who looks like this person, in a plain shirt of this colour where one is given.</summary>
    public Node TryOn(string? shirt, bool hasLongSleeves)
    {
        // From here on the lists of this character serve only for names and for the sex; Of finds
        // the part of that name in the copy, so the character keeps its clothes.
        var model = Figures.Copy((Node)Object);
        if (shirt is null || Figures.Plan is not { } plan)
            return model;
        foreach (var part in TopList.Concat(LogoList))
            Of(part.Name).Object.Active = false;
        // Hiding the tops can bare the legs: the parts of a stage dress are in both TopList and
        // BottomList, so they are off by now and plain trousers step in. Shoes are checked
        // likewise for garments that cover the feet.
        if (!BottomList.Exists(part => Of(part.Name).Object.Active))
            Of(IsFemale ? "Pants1Female" : "Pants1Male").Object.Active = true;
        if (!FootwearList.Exists(part => Of(part.Name).Object.Active))
            Of(IsFemale ? "ShoesFemale" : "ShoesMale").Object.Active = true;
        // The colour is set on a copy, since BasicWhite itself may be worn elsewhere.
        var cloth = plan.Material("BasicWhite").Copy();
        cloth.Set("_BaseColor", RigPlan.Parse(shirt));
        var worn = Of((IsFemale, hasLongSleeves) switch
        {
            (false, true) => "mshirt3",
            (true, true) => "fshirt4",
            (false, _) => "Shirt1Male",
            _ => "Shirt1Female"
        });
        (worn.Shared, worn.Object.Active) = ([cloth], true);
        return model;

        SkinnedRenderer Of(string name) => Figures.Part(model, name);
    }

    /// <summary>Takes on the face that somebody's portraits show.</summary>
    public void Resemble(Likeness like)
    {
        // Skin is the closest of the materials on offer, not the exact colour of the portrait,
        // while hair and eyes take their colours as given.
        SkinColorSelect.Wear(this, SkinColorSelect.Nearest(SkinMatList, RigPlan.Parse(like.Skin)));
        ColourHair(RigPlan.Parse(like.Hair), RigPlan.Parse(like.Hair));
        ColourEyes(RigPlan.Parse(like.Eyes));
        // No hair part in the likeness leaves the present hair on, and the same holds for the
        // beard.
        if (like.HairPart is { } hair)
            Choose(HairListgo, hair);
        if (like.BeardPart is { } beard)
            Choose(BeardListgo, beard);

        static void Choose(List<SceneObject> parts, string name)
        {
            // Exactly the parts of this name are shown. A name that the list lacks hides them all.
            foreach (var part in parts)
                part.Active = part.Name == name;
        }
    }

    /// <summary>
    /// The armature and a child that carries WardrobeFit are no groups of parts, so resetCharacter
    /// must not switch off what is below them.
    /// </summary>
    private static bool IsGroup(SceneObject child) => child.Name != "Armature" && child.Get<WardrobeFit>() is null;

    /// <summary>Hair, beard and brows; tips and bands take the second colour.</summary>
    public void ColourHair(Rgba first, Rgba second)
    {
        foreach (var part in HairListgo.Concat(BeardListgo).Concat(EyebrowListgo))
        {
            var slots = part.Get<SkinnedRenderer>()!.Shared;
            // Slot 0 takes the first colour, slots 1 and 2 the second. A fourth slot and beyond
            // keep theirs.
            for (var slot = 0; slot < Math.Min(slots.Length, 3); slot++)
                SelectHairColor.ApplyHairMaterialColor(slots[slot], slot == 0 ? first : second);
        }
    }

    public void ColourEyes(Rgba colour)
    {
        foreach (var eyes in EyeListgo)
            SelectHairColor.ApplyHairMaterialColor(Iris(eyes), colour);
    }

    /// <summary>
    /// With three slots or more the iris is the second, otherwise the first: two slots give slot 0.
    /// An empty array would throw.
    /// </summary>
    internal static Material? Iris(SceneObject eyes) => eyes.Get<SkinnedRenderer>()!.Shared is var slots && slots.Length > 2 ? slots[1] : slots[0];
}
