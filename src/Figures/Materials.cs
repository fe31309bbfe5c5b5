/*
 * Lists the surfaces as data: a name, a shader, hex colours and a few numbers for each. All is the
 * way in; it yields skins, eyes, clothes, marks, hair and face parts in turn. Nearly everything
 * runs through Of, which turns its arguments into shader properties, with Cloth and Skin as thin
 * layers over it for their own kinds. What _X to _W mean depends on the shader, so a number can
 * only be judged together with the shader named beside it.
 */
using KEL.Engine;

namespace KEL.Figures;

/// <summary>Every surface the figures show, by the name that saved looks and the wardrobe use.</summary>
internal static class Materials
{
    /// <summary>
    /// An iterator: each new pass over it builds the entries again with dictionaries of their own,
    /// so a change made to an entry from one pass does not appear in the next.
    /// </summary>
    public static IEnumerable<RigPlan.Surfacing> All()
    {
        yield return Skin("DefaultSkin", "F0B391");
        string[] skins =
        [
            "F7C9B0", "D99973", "B97A52", "8C573D", "6B4230",
            "FFDCBC", "E2A06A", "A9683C", "FBE0DA", "C98A7C", "7A4A44", "4A2C22", "9FC3E0", "A9D19A", "C7A6E0",
        ];
        // Names count from 1, so the list runs from Skin1 to Skin15. They follow from the
        // position: a colour put in the middle renames all after it, and saved looks would then
        // show another skin. Add new ones at the end.
        for (var i = 0; i < skins.Length; i++)
            yield return Skin("Skin" + (i + 1), skins[i]);
        yield return Of("EyeWhite", "White", "FFFFFF", outline: false);
        string[] irises = ["7A4A2A", "3F7FB8", "5A3A22", "3E8A5A", "6A4A8A", "2F6FC0", "4A3020", "8A6A3A", "3A6A7A"];
        float[] size = [15.8f, 14.6f, 13.2f, 14.6f, 13.8f, 16.4f, 12.6f, 13.6f, 14.6f];
        // irises and size are read with the same index and need equal lengths. Iris and pupil of
        // one number share their size, since each is drawn by its own surface: Iris3 and Pupil3
        // both get 13.2 as _X. As with skins, the position makes the name.
        for (var i = 0; i < irises.Length; i++)
        {
            yield return Of("Iris" + (i + 1), "Iris", irises[i], x: size[i], y: 1, outline: false);
            yield return Of("Pupil" + (i + 1), "Pupil", "17121C", x: size[i], y: 1, outline: false);
        }
        foreach (var cloth in Clothes())
            yield return cloth;
        foreach (var mark in Marks())
            yield return mark;
        // Hair, HairTips and Stubble start from the same colour, 5A2C20, written out three times;
        // to keep them matching, change all three.
        yield return Of("Hair", "Hair", "5A2C20", x: 1, thin: true);
        yield return Of("HairTips", "Hair", "5A2C20", x: 1, thin: true);
        yield return Of("Lash", "Flat", "2A1C24", outline: false);
        yield return Of("Brow", "Flat Dim", "6B3A22", outline: false);
        yield return Of("Lips", "Flat Soft", "C4524E", outline: false);
        yield return Of("MouthDark", "Flat", "55202A", outline: false);
        yield return Of("Teeth", "Flat", "FFF6F0", outline: false);
        // The zero for x has no effect of its own, because Of leaves zeros out and no _X is
        // written.
        yield return Of("Stubble", "Hair Soft", "5A2C20", x: 0, outline: false);
    }

    /// <summary>Skin has one more layer, on which muscles are drawn.</summary>
    private static RigPlan.Surfacing Skin(string name, string colour)
    {
        // Of returns an entry whose dictionaries are still open to change, and the loops below add
        // the layer's properties to them. The layer starts switched off and blank, but every
        // property of it listed here is present by name.
        var skin = Of(name, "Skin", colour);
        const string Layer = "_BaseMapStackingLayer1";
        foreach (var number in new[]
        {
            "Enable", "MasterStrength", "ColorBlendMode", "TexUVIndex", "TexIgnoreAlpha", "TexUVRotatedAngle", "TexUVRotateSpeed", "ApplytoFaces",
            "MaskUVIndex", "MaskTexAsIDMap", "MaskTexExtractFromID", "MaskInvertColor", "MaskRemapStart", "MaskRemapEnd",
        })
        {
            // Zeros are written out here, unlike in Of, which drops them: the first key is
            // _BaseMapStackingLayer1Enable with 0.
            skin.Numbers[Layer + number] = 0;
        }

        // These take eight digits, so that the last pair, the alpha, is zero too; the colours
        // elsewhere in the class have six.
        foreach (var colours in new[] { "TexUVScaleOffset", "TexUVCenterPivotScalePos", "TexUVAnimSpeed", "MaskTexChannel", "TintColor" })
            skin.Colours[Layer + colours] = "00000000";
        // The copy made by with shares the dictionaries filled above, so nothing set there is
        // lost. It only adds the names of the two picture slots.
        return skin with { Pictures = [Layer + "Tex", Layer + "MaskTex"] };
    }

    /// <summary>
    /// The arguments after the pattern are the first, second and third colour, and a missing one
    /// gets no property at all. Patterns such as Plaid are given three, Stripes two and Plain one.
    /// </summary>
    private static IEnumerable<RigPlan.Surfacing> Clothes()
    {
        yield return Cloth("DefaultShirt", "Heather", "B9B4C6");
        yield return Cloth("DefaultPants", "Plain", "3A3848");
        yield return Cloth("DefaultShoes", "Shoe", "E5335A", "F4EEF6");
        yield return Cloth("DefaultSole", "Plain", "F4EEF6");
        yield return Cloth("DefaultToon", "Plain", "C9C4D6");
        yield return Cloth("YellowShirt", "Plain", "FFC93C");
        yield return Cloth("BlueJeans", "Denim", "35528F", "D9A45A");
        // Worked through Cloth and Of, this becomes shader "Cloth Stripes" with _BaseColor F2EEF6,
        // _SecondColor 2C2A38, _X 26 and _Y 1; _ThirdColor, _Z and _W are absent.
        yield return Cloth("StripePants1", "Stripes", "F2EEF6", "2C2A38", x: 26, y: 1);
        yield return Cloth("BluePlaidPants", "Plaid", "2C4FA8", "1B2C66", "F2EEF6", x: 44);
        yield return Cloth("PurpleStripedPants", "Stripes", "7A4AE0", "3A2170", x: 26, y: 1);
        foreach (var (name, colour) in new[]
        {
            ("Black", "26232E"), ("Blue", "3D7BFF"), ("Gray", "8A8796"), ("Green", "35B878"), ("Pink", "FF3FA0"),
            ("Purple", "8A4DFF"), ("Red", "E0283C"), ("White", "F3EFF8"), ("Yellow", "FFC93C"),
        })
        {
            // Gives BasicBlack to BasicYellow, so a new colour needs only a pair in the list
            // above.
            yield return Cloth("Basic" + name, "Plain", colour);
        }

        yield return Cloth("Default", "Trim", "D92638", "F7F2FA", x: 10);
        yield return Cloth("Gold", "Metal", "F2B632");
        yield return Cloth("Silver", "Metal", "C9CCD8");
        yield return Cloth("Bronze", "Metal", "B87444");

        yield return Cloth("StuddedBelt", "Leather", "2A2630", "C9CCD8");
        yield return Cloth("StuddedBeltBuckle", "Metal", "C9CCD8");
        yield return Cloth("HeatherLongSleeve", "Heather", "9A8CC8");
        yield return Cloth("BasslineCrop", "Trim", "FF3FA0", "FF8AC8", x: 9);
        yield return Cloth("MelodyCrop", "Stripes", "FFF1F7", "3D7BFF", x: 30);
        yield return Cloth("LeatherCapris", "Leather", "2A2630");
        yield return Cloth("GlitteringHeels", "Glitter", "D9A6D8");
        yield return Cloth("GoldCatEarphones", "Metal", "F2B632");
        yield return Cloth("CorduroyPants", "Cord", "B5703C");
        yield return Cloth("SlateCorduroyPants", "Cord", "56627A");
        yield return Cloth("SparkleCrop", "Sequins", "F06AB8");
        yield return Cloth("SparkleShorts", "Sequins", "8A6AF0");
        yield return Cloth("StormRiderBoots", "Leather", "2E2A3A", "8A87A0", w: 1);
        yield return Cloth("PinkCatEarphones", "Plain", "FF5FB0");
        yield return Cloth("VarsitySkirt", "Plaid", "D92B55", "3A1838", "F6D6E4", x: 52);
        yield return Cloth("MetallicSkirt", "Gloss", "B9A6E8");
        yield return Cloth("ZebraJoggers", "Zebra", "F4F0F8", "26232E");
        yield return Cloth("SavannahTee", "Leopard", "E2A85C", "4A2A1C", "B5763A");
        yield return Cloth("HazeSneakers", "Shoe", "C9A6FF", "FFF3FA");
        // The strap is brown leather; the gold is in GoldBuckle, an entry of its own. The other
        // belts are split the same way, so recolouring one takes two entries.
        yield return Cloth("GoldBelt", "Leather", "5A3A22");
        yield return Cloth("GoldBuckle", "Metal", "F2B632");
        yield return Cloth("SteelGlideBoots", "Leather", "3A4250", "9AA6B8", w: 1);
        yield return Cloth("NoirLongSleeve", "Plain", "26232E");
        yield return Cloth("TealLongSleeve", "Heather", "2E8AA0");
        yield return Cloth("WashedBlackJeans", "Denim", "3A3A46", "8A8796");
        yield return Cloth("BlackHeadphones", "Plain", "2A2832");
        yield return Cloth("BlackBelt", "Leather", "26232E");
        yield return Cloth("SilverBuckle", "Metal", "C9CCD8");
        yield return Cloth("AzureSneakers", "Shoe", "2F9BE8", "F4F6FA");
        yield return Cloth("GoldShorts", "Trim", "FF9A0A", "FFF3DC", x: 8);
        yield return Cloth("LavenderTank", "Plain", "B9A0F0");
        yield return Cloth("BlackTank", "Plain", "26232E");
        yield return Cloth("RedLongSleeve", "Plain", "D0283C");
        yield return Cloth("RedHeadphones", "Plain", "E0283C");
        yield return Cloth("ExpressoSneakers", "Shoe", "6A432E", "EADFD2");
        yield return Cloth("SlateButtonUp", "Plain", "6A7490");
        yield return Cloth("RedButtonUp", "Plaid", "C8283C", "6A1624", "F2B632", x: 48);
        yield return Cloth("LeatherPants", "Leather", "26232E");
        yield return Cloth("CasualBlueJeans", "Denim", "4A74B8", "E8C07A");
        yield return Cloth("MicGrip", "Plain", "2A2832");
        yield return Cloth("BassBody", "Plain", "E0283C");
        yield return Cloth("BassNeck", "Plain", "C98A52");
        yield return Cloth("MoonWhite", "Plain", "F1EDF8");
        yield return Cloth("RodeoHat", "Glitter", "F6D9EA");
        // The full outfits wear their own.
        yield return Cloth("DivaTop", "Gloss", "E66AC0");
        yield return Cloth("DivaSkirt", "Sequins", "6A5AF0");
        yield return Cloth("DivaBoots", "Leather", "EDE6FA", "8A6AF0", w: 1);
        yield return Cloth("CatsuitRed", "Gloss", "D81E3A");
        yield return Cloth("CatsuitTrim", "Leather", "26232E");
        yield return Cloth("PoisonDress", "Glitter", "FF3FA0");
        yield return Cloth("PoisonTulle", "Plain", "FF9AD2");
        yield return Cloth("PoisonBoots", "Leather", "C81E7A");
        yield return Cloth("NightLeather", "Leather", "242029", "A7A4B8", w: 1);
        yield return Cloth("NightShirt", "Plain", "4A3A6A");
        yield return Cloth("ChromeJacket", "Gloss", "C4C8D8");
        yield return Cloth("ChromePants", "Leather", "2A2833");
        yield return Cloth("MoonShirt", "Plain", "2C2A4A");
        yield return Cloth("RodeoJacket", "Glitter", "F6D9EA");
        yield return Cloth("RodeoSkirt", "Denim", "4A74B8", "F6D9EA");
        yield return Cloth("SilverHalterDress", "Sequins", "D6D2E4");
    }

    private static IEnumerable<RigPlan.Surfacing> Marks()
    {
        foreach (var (name, sign, one, two) in new[]
        {
            ("RockSkull", "Skull", "2A2432", "6A4AD0"), ("VudovEzezer", "Sketch", "2A2432", "C8283C"), ("Global", "Globe", "2F6FE0", "35B8C8"),
            ("BustedMedia", "Broken", "E0283C", "FF8A3C"), ("Empire", "Crown", "E8A21A", "FFD45A"), ("PopSounds", "Wave", "FF3FA0", "8A4DFF"),
        })
        {
            // The sign picks the shader and the name stays separate: RockSkull becomes
            // RockSkullPrint on "Print Skull". All prints share one size and height, 55 and 1122,
            // so moving one alone needs a further value in the list.
            yield return Of(name + "Print", "Print " + sign, one, two, x: 55, y: 1122, outline: false, thin: true);
        }

        // One name never begins another: the game tells worn tattoos by a part of their names.
        foreach (var sex in "mf")
        {
            // The arm and hand tattoos take this as _W, the one number that differs between the
            // sexes. Chest and face use the same places for both.
            float arm = sex == 'm' ? 160 : 132;
            foreach (var (name, shader, size, x, y) in new[]
            {
                ("Chest_Wings", "OnChest Wings", 78f, 0f, 1236f), ("Chest_Heart", "OnChest Heart", 20f, 52f, 1216f),
                ("Chest_Rose", "OnChest Rose", 27f, -56f, 1214f), ("Face_Star", "OnFace Star", 8.5f, 70f, -46f),
                ("Face_Dots", "OnFace Dots", 9f, -68f, -44f), ("Face_Bolt", "OnFace Bolt", 11f, 62f, 44f),
            })
            {
                // The columns shift by one: size goes to _X, the list's x to _Y and its y to _Z.
                // Face_Star gets 8.5, 70 and -46. Chest_Wings has x 0, so it ends up without _Y.
                yield return Of($"{sex}_{name}", "Tattoo " + shader, "2B2A48", x: size, y: x, z: y, outline: false);
            }

            foreach (var side in new[] { "Left", "Right" })
            {
                foreach (var (name, shader, size, along) in new[]
                {
                    ("Arm_Band", "Round Band", 30f, 96f), ("Arm_Skull", "Skull", 25f, 70f), ("Arm_Rose", "Rose", 25f, 300f), ("Arm_Moon", "Moon", 20f, 160f),
                })
                {
                    // The side enters both the name and the shader. For f, Left and Arm_Skull this
                    // gives f_LeftArm_Skull on "Tattoo OnLeft Skull" with _X 25, _Z 70 and _W 132.
                    yield return Of($"{sex}_{side}{name}", $"Tattoo On{side} {shader}", "2B2A48", x: size, z: along, w: arm, outline: false);
                }

                // Hands use the same measure as the arm, only further along it: 486 against 70 to
                // 300 above.
                foreach (var (name, shader, size, along) in new[] { ("Hand_Star", "Star", 14f, 486f), ("Hand_Heart", "Heart", 12f, 486f) })
                    yield return Of($"{sex}_{side}{name}", $"Tattoo On{side} {shader}", "2B2A48", x: size, z: along, w: arm, outline: false);
            }
        }
    }

    /// <summary>
    /// Cloth is thin, so its inside shows where a hem or sleeve is open, and it keeps the outline
    /// that Of gives by default.
    /// </summary>
    private static RigPlan.Surfacing Cloth(string name, string pattern, string colour, string? second = null, string? third = null,
        float x = 0, float y = 0, float z = 0, float w = 0) => Of(name, "Cloth " + pattern, colour, second, third, x, y, z, w, thin: true);

    /// <summary>
    /// The one place where entries are put together. Colours are hex digits without a leading sign,
    /// and only the first is required. outline and thin are independent: prints are thin without an
    /// outline, cloth is thin with one, skin has an outline and is not thin.
    /// </summary>
    private static RigPlan.Surfacing Of(string name, string shader, string colour, string? second = null, string? third = null,
        float x = 0, float y = 0, float z = 0, float w = 0, bool outline = true, bool thin = false)
    {
        var colours = new Dictionary<string, string> { ["_BaseColor"] = colour };
        if (second is not null)
            colours["_SecondColor"] = second;
        if (third is not null)
            colours["_ThirdColor"] = third;
        // 0 turns culling off, so both faces are drawn; 2 hides back faces. Both keys are always
        // written, unlike the numbers below.
        var numbers = new Dictionary<string, float> { ["_RenderOutline"] = outline ? 1 : 0, ["_Cull"] = thin ? 0 : 2 };
        foreach (var (key, value) in new[] { ("_X", x), ("_Y", y), ("_Z", z), ("_W", w) })
        {
            // Zero means not given, so a caller cannot set a property to 0 through these
            // arguments; Skin writes its zeros into the dictionary afterwards.
            if (value != 0)
                numbers[key] = value;
        }

        return new(name, shader, colours, numbers);
    }
}
