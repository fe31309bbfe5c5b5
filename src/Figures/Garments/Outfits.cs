/*
 * Puts whole costumes together from the garments made elsewhere. All describes each costume with
 * its materials and a delegate, so nothing is sewn until Make is called. High and Catsuit make the
 * pieces that only costumes need.
 */
namespace KEL.Figures;

/// <summary>Stage costumes from neck to foot, each one object.</summary>
internal static class Outfits
{
    public sealed record Outfit(string Name, bool Male, Func<Sculpt> Make, params string[] Materials);

    public static IEnumerable<Outfit> All()
    {
        // The number beside a piece is added to its own slots. The skirt has two and starts at 1,
        // so its cloth takes "DivaSkirt" and its waistband the second "DivaTop"; the boots follow
        // at 3. Changing a number or the order of materials recolours the costume.
        yield return new("fCyberDivaEnsemble", false, () => Sculpt.Join((Tops.Crop(1000), 0), (Dresses.Skirt(742, 190, 10, 6), 1), (High(false, 430), 3)),
            "DivaTop", "DivaSkirt", "DivaTop", "DivaBoots");
        yield return new("fRedMetallicCatsuit", false, () => Sculpt.Join((Catsuit(), 0), (Extras.Belt(false), 1), (High(false, 150, 34), 3)),
            "CatsuitRed", "CatsuitTrim", "Gold", "CatsuitTrim");
        yield return new("fPoisonPinkCostume", false,
            () => Sculpt.Join((Tops.Camisole(978, 1188), 0), (Dresses.Skirt(706, 222, 22, 20), 1), (Extras.Gloves(), 1), (High(false, 400), 3)),
            "PoisonDress", "PoisonTulle", "PoisonDress", "PoisonBoots");
        yield return new("mNightshadeTribute", true,
            () => Sculpt.Join((Jackets.Sew(true, Jackets.Leather), 0), (Bottoms.Trousers(true, Bottoms.Slim), 1), (High(true, 210), 1)),
            "NightShirt", "NightLeather");
        yield return new("mChromeEraAttire", true,
            () => Sculpt.Join((Jackets.Sew(true, Jackets.Open), 0), (Bottoms.Trousers(true), 2), (Shoes.Sneakers(true), 3)),
            "BasicBlack", "ChromeJacket", "ChromePants", "ChromeJacket", "DefaultSole");
        // Pieces may share slots: the trousers use the jacket's 1, and the sneakers start again at
        // 0.
        yield return new("mMoonlightAttire", true,
            () => Sculpt.Join((Jackets.Sew(true, Jackets.Tuxedo), 0), (Bottoms.Trousers(true), 1), (Shoes.Sneakers(true), 0)),
            "MoonShirt", "MoonWhite");
        yield return new("fRodeoStageOutfit", false,
            () => Sculpt.Join((Jackets.Sew(false, Jackets.Leather), 0), (Dresses.Skirt(744, 184, 8, 3), 2), (High(false, 330, 24), 1)),
            "BasicWhite", "RodeoJacket", "RodeoSkirt", "RodeoJacket");
    }

    private static Sculpt High(bool male, float high, float heel = 0)
    {
        var t = new Tailor(male) { Feet = true, Hands = true };
        var boot = Shoes.Boot(t, high, heel, 7);
        // One boot is made and its mirror image added, so both feet match.
        boot.Append(boot.Mirrored());
        return t.Worn(boot);
    }

    private static Sculpt Catsuit()
    {
        var t = new Tailor(false) { Off = _ => 5, Sleeve = _ => 5, Leg = _ => 5, Cell = 13 };
        // The suit ends at 60 and leaves the feet to the boots joined to it.
        t.Edges.AddRange([t.Above(60), t.SleeveTo(424), Tailor.Neck(58, 60, 1334, 60), p => Tops.V(p, 1320, 1190, 26)]);
        return t.Worn(t.Sew());
    }
}
