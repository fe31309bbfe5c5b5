/*
 * Lists the garments and props as Items, each with its name, its group, a function that makes it,
 * its materials and its drawing layer. Items yields the clothes itself and passes on what Props
 * and Outfits.All supply. Most entries go through Of, which reads from the name what the garment
 * covers and which morph it presses on others, so a name here is more than a label. Entries built
 * with new skip that and state such settings themselves. Listing makes no sculpt, because the
 * makers are only handed over as functions.
 */
namespace KEL.Figures;

/// <summary>Every garment by the name the wardrobe knows it under.</summary>
internal static class Wardrobe
{
    /// <summary>
    /// Of chooses between the first two by sex. Props for everybody are built directly with the
    /// third.
    /// </summary>
    public const string Men = "clothes_mitems", Women = "clothes_fitems", Any = "props_unisex";

    /// <summary>The shape of tops below a belt.</summary>
    public const string Belted = "Belted";

    // How near a garment is drawn: what is worn over something lies above it in every pose.
    private const float Low = 0.003f, Trousers = 0.005f, Under = 0.007f, Top = 0.010f, Over = 0.013f;

    /// <summary>
    /// This is an iterator, so entries come into being as the caller walks through them, and a
    /// second walk creates new Items.
    /// </summary>
    public static IEnumerable<Item> Items()
    {
        // Each round has its own male, so the lambdas below keep the right sex even when they run
        // long after the loop.
        foreach (var male in new[] { true, false })
        {
            var sex = male ? "Male" : "Female";
            yield return Of(male, "Shirt1" + sex, Top, () => Tops.Tee(male), "DefaultShirt");
            if (!male)
                yield return Of(false, "DefaultBra", Under, Tops.Bra, "DefaultShirt");
            // Jackets.Sew is handed the tuxedo's pattern here; the materials that follow are given
            // in the order of the garment's slots.
            yield return Of(male, "Tux" + sex, Over, () => Jackets.Sew(male, Jackets.Tuxedo), "BasicWhite", "BasicBlack");
            yield return Of(male, "Dress1" + sex, Top, () => Dresses.Two(male), "BasicBlack", "BasicWhite");
            yield return Of(male, "Dress2" + sex, Top, () => Dresses.Mini(male), "BasicBlack");
            yield return Of(male, "Pants1" + sex, Trousers, () => Bottoms.Trousers(male), "DefaultPants");
            yield return Of(male, "Shoes" + sex, Low, () => Shoes.Sneakers(male), "DefaultShoes", "DefaultSole");
        }
        yield return Of(false, "fshirt4", Top, () => Tops.LongSleeve(false), "HeatherLongSleeve");
        yield return Of(false, "ftop1", Top, () => Tops.Crop(), "BasslineCrop");
        yield return Of(false, "ftop2", Top, () => Tops.Camisole(), "SparkleCrop");
        // The three numbers loosen the tee, lengthen its sleeves and lower its hem: the sleeve
        // ends at 128 + 34 = 162 and the hem at 885 - 18 = 867.
        yield return Of(false, "fshirt7", Top, () => Tops.Tee(false, 14, 34, 18), "SavannahTee");
        yield return Of(false, "fpants1", Trousers, () => Bottoms.Banded(false, Bottoms.Slim), "CorduroyPants", "SlateCorduroyPants");
        yield return Of(false, "fshorts2", Trousers, () => Bottoms.Shorts(false, 706), "SparkleShorts");
        yield return Of(false, "fskirt", Trousers, () => Dresses.Skirt(), "VarsitySkirt", "MetallicSkirt");
        // Materials follow the slots Heels fills: bare foot, straps, then sole and heel. The last
        // two share a material but still need an entry each.
        yield return Of(false, "fheels1", Low, () => Shoes.Heels(), "DefaultSkin", "GlitteringHeels", "GlitteringHeels");
        yield return Of(false, "fboots2", Low, () => Shoes.Boots(false), "DefaultSkin", "StormRiderBoots");
        // For women Designed puts the shoe in slot 0 and skin in 1 and 2, for men skin in 0 and
        // the shoe in 1. The materials here and at mshoes1_design must keep to that.
        yield return Of(false, "fshoes1_design", Low, () => Shoes.Designed(false), "HazeSneakers", "DefaultSkin", "DefaultSkin");
        yield return Of(true, "mshirt2", Top, () => Tops.Tank(true), "BlackTank");
        yield return Of(true, "mshirt3", Top, () => Tops.LongSleeve(true), "NoirLongSleeve");
        yield return Of(true, "mshirt5", Top, () => Tops.ButtonUp(true), "SlateButtonUp");
        yield return Of(true, "mpants1", Trousers, () => Bottoms.Trousers(true, Bottoms.Slim), "WashedBlackJeans");
        yield return Of(true, "mshort1", Trousers, () => Bottoms.Shorts(true, 560), "GoldShorts");
        yield return Of(true, "mBoots", Low, () => Shoes.Boots(true, 200), "DefaultSkin", "SteelGlideBoots");
        yield return Of(true, "mshoes1_design", Low, () => Shoes.Designed(true), "DefaultSkin", "AzureSneakers");
        yield return Of(false, "fSilverHalterMiniDress", Top, Dresses.Halter, "SilverHalterDress");
        yield return Of(false, "fBlackOperaGloves", Low, Extras.Gloves, "BasicBlack");
        yield return Of(false, "fBlackAnkleStrapHeels", Low, () => Shoes.Heels(), "DefaultSkin", "BasicBlack", "BasicBlack");
        foreach (var prop in Props())
            yield return prop;
        // Outfits take the Over layer whatever they consist of, and Of still works out from their
        // names what they cover.
        foreach (var outfit in Outfits.All())
            yield return Of(outfit.Male, outfit.Name, Over, outfit.Make, outfit.Materials);
        foreach (var sex in new[] { "Male", "Female" })
        {
            // Prints lie 0.001 above the tops they decorate and still below Over. Their names
            // match none of the words in Covering, so they cover nothing and press nothing.
            foreach (var print in new[] { "RockSkull", "VudovEzezer", "Global", "BustedMedia", "Empire", "PopSounds" })
                yield return Of(sex == "Male", print + sex, Top + 0.001f, () => Extras.Print(sex == "Male"), print + "Print") with { Shadow = false };
        }

        // These two are also listed without a sex at the end of the name, for men only.
        foreach (var print in new[] { "RockSkull", "VudovEzezer" })
            yield return Of(true, print, Top + 0.001f, () => Extras.Print(true), print + "Print") with { Shadow = false };
    }

    private static IEnumerable<Item> Props()
    {
        // Both lie well above Over at 0.013, so jewels and hats are drawn over clothing, and
        // jewels over hats.
        const float Jewel = 0.038f, Hat = 0.030f;
        yield return new("SingleChain", Any, Jewels.Single, "Gold") { Layer = Jewel };
        yield return new("KELChain", Any, Jewels.Letters, "Gold") { Layer = Jewel };
        yield return new("DeepNecklace", Any, Jewels.Deep, "Gold") { Layer = Jewel };
        yield return new("MultipleChain", Any, Jewels.Several, "Gold") { Layer = Jewel };
        yield return new("Pearls", Any, Jewels.Pearls, "BasicWhite") { Layer = Jewel };
        // Built without Of, so the morph it presses has to be named here.
        yield return new("SantaHat", Any, HeadWear.Santa, "Default") { Layer = Hat, Shadow = false, Presses = "UnderHat" };
        yield return new("Glasses4", Any, () => HeadWear.Glasses(areClear: false), "BasicBlack") { Layer = Low, Shadow = false };
        yield return new("popHeadset", Any, HeadWear.Headset, "BasicBlack") { Layer = 0.012f, Shadow = false };
        // A small m in front would keep them from women: accessories are told apart by it.
        yield return new("MicrophoneL", Any, () => Instruments.Hand(true), "MicGrip", "Silver");
        yield return new("MicrophoneR", Any, () => Instruments.Hand(false), "MicGrip", "Silver");
        yield return new("MicStand", Any, () => Instruments.Stand(false), "MicGrip", "Silver") { Shadow = false };
        yield return new("MicStandEmpty", Any, () => Instruments.Stand(true), "MicGrip") { Shadow = false };
        yield return new("bassGuitar", Any, Instruments.Bass, "BassBody", "BassNeck", "Silver") { Layer = 0.020f };
        yield return Of(true, "guitarStrapsM", 0.018f, () => Instruments.Strap(true), "BlackBelt");
        yield return Of(false, "guitarStrapsF", 0.018f, () => Instruments.Strap(false), "BlackBelt");
        // At 0.0065 a belt lies between trousers at 0.005 and the lowest top layer at 0.007. Its
        // name ends in belt, so Of has it press the Belted morph.
        yield return Of(false, "fbelt", 0.0065f, () => Extras.Belt(false), "StuddedBelt", "StuddedBeltBuckle");
        yield return Of(true, "mBelt", 0.0065f, () => Extras.Belt(true), "BlackBelt", "SilverBuckle");
        yield return Of(false, "fheadphones", Hat, () => HeadWear.Headphones(true), "GoldCatEarphones") with { Shadow = false };
        yield return Of(true, "mHeadphones", Hat, () => HeadWear.Headphones(false), "BlackHeadphones") with { Shadow = false };
        // Pressing finds nothing for a hat, because Covering returns None, so the with expression
        // sets UnderHat afterwards.
        foreach (var male in new[] { true, false })
            yield return Of(male, (male ? "m" : "f") + "MoonlightAttireHat", Hat, () => HeadWear.Brimmed(108, 44, 12, 34), "MoonWhite", "BasicBlack") with { Shadow = false, Presses = "UnderHat" };
        yield return Of(false, "fRodeoStageHat", Hat, () => HeadWear.Brimmed(120, 74, 62, 44).WithBuilds(), "RodeoHat", "Silver") with
        {
            Shadow = false,
            Presses = "UnderHat"
        };
        // Nobody can buy them: they belong to a face.
        yield return new("Glasses5", Any, () => HeadWear.Glasses(areClear: true), "BasicBlack") { Layer = Low, Shadow = false };
    }

    /// <summary>
    /// Renaming a garment can change what it covers and presses, since both come from the name.
    /// Callers may override them using with.
    /// </summary>
    private static Item Of(bool male, string name, float layer, Func<Sculpt> make, params string[] materials) =>
        new(name, male ? Men : Women, make, materials) { Layer = layer, Covers = Covering(name), Presses = Pressing(name) };

    /// <summary>
    /// Names the morph that other pieces take on while this one is worn; the strings must match
    /// those given to the Morphs. The first match wins: Pants1Male gives UnderTrousers, fbelt gives
    /// Belted, and fshirt4 and Dress1Male give UnderTop. The ftop pieces and DefaultBra cover the
    /// top but press nothing, and neither do shorts and skirts.
    /// </summary>
    private static string? Pressing(string name) =>
        name.Contains("pants", StringComparison.OrdinalIgnoreCase) ? "UnderTrousers"
        : name.EndsWith("belt", StringComparison.OrdinalIgnoreCase) ? Belted
        : Covering(name).HasFlag(Covers.Top) && !name.StartsWith("ftop") && name != "DefaultBra" ? "UnderTop"
        : null;

    /// <summary>
    /// Tests parts of the name in order, ignoring case, and the first hit decides.
    /// </summary>
    private static Covers Covering(string name)
    {
        bool Is(params string[] parts) => parts.Any(p => name.Contains(p, StringComparison.OrdinalIgnoreCase));
        // Must come first: fMoonlightAttireHat also contains Attire and would otherwise count as a
        // whole outfit.
        if (Is("Hat"))
            return Covers.None;
        if (Is("Ensemble", "Catsuit", "Costume", "Nightshade", "Attire", "Outfit"))
            return Covers.Top | Covers.Bottom | Covers.Feet;
        if (Is("Dress", "Tux"))
            return Covers.Top | Covers.Bottom;
        if (Is("Shirt", "ftop", "Bra"))
            return Covers.Top;
        if (Is("Pants", "short", "skirt"))
            return Covers.Bottom;
        // What matches nothing, such as gloves, belts and headphones, covers nothing.
        return Is("Shoes", "Boots", "heels") ? Covers.Feet : Covers.None;
    }
}
